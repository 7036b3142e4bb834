import { isRecord } from '#/core/read';
import { flagKeyForRoute, isDiscoverable, MODULE_FLAGS, shouldBlockRouteWith } from '#/data/modules';
import { settings } from '#/platform/settings';
import { createStored } from '#/storage/stored';
import { isProxyConfigured, type ProxyOptions, proxyGet } from './proxy';

export { flagKeyForRoute, MODULE_FLAGS };

/** Which parts of the app are on for this device: what the build says, until a server has answered. */
type Flags = Record<string, unknown>;

/** The last answer of the server, so that it holds without a connection. */
const answered = createStored<{ flags: Flags } | null>({
  key: 'gavro.flags',
  initial: null,
  read: (kept) => (isRecord(kept) && isRecord(kept.flags) ? { flags: kept.flags } : null),
});

const flagsNow = (): Flags => (isProxyConfigured() && answered.peek()?.flags) || settings.flags;

export const getFlags = (): Flags => ({ ...flagsNow() });

/** Everything but false counts as on; what nobody has switched takes the fallback. */
export function flagEnabled(key: string, fallback = true): boolean {
  const flags = flagsNow();
  return Object.hasOwn(flags, key) ? flags[key] !== false : fallback;
}

/** Asks the server. Without a connection, or a map for an answer, the last one holds. */
export async function refreshFlags(options?: ProxyOptions): Promise<Flags> {
  const answer = await proxyGet('/flags', ({ deviceId }) => ({ deviceId }), options);
  if (answer.ok && isRecord(answer.data)) await answered.set({ flags: answer.data });
  else await answered.get();
  return getFlags();
}

/** Resolves once the server's last answer has been read from the device. */
export const flagsRead = async (): Promise<void> => void (await answered.get());

/** Calls the listener whenever an answer may have changed. */
export const watchFlags = answered.subscribe;

let activated: ReadonlySet<string> = new Set();

/** Called by the app state with every list it loads or changes. */
export function setUserActivatedModules(list: unknown): void {
  activated = new Set(Array.isArray(list) ? list.filter(isDiscoverable) : []);
}

export const isUserActivated = (route: unknown): boolean => activated.has(route as string);

const isOn = (flag: string) => flagEnabled(flag, false);

export const shouldBlockRoute = (route?: string | null): boolean =>
  shouldBlockRouteWith(route, isOn) && !isUserActivated(route);

/** Optional modules that neither a switch nor the user has turned on. */
export const hiddenModuleRoutes = (): Set<string> =>
  new Set(Object.keys(MODULE_FLAGS).filter(shouldBlockRoute));

let isScreen: (route: string) => boolean = () => true;

/** Set by the table of screens, which this level must not import. */
export const knowScreens = (ask: typeof isScreen): void => {
  isScreen = ask;
};

/** Whether a button may lead here: there is such a screen, and the user has its module. */
export const routeVisible = (route?: string | null): boolean =>
  !shouldBlockRoute(route) && (!route || isScreen(route));
