import { attempt, isRecord, readNumber, recordOr } from '#/core/read';
import {
  flagKeyForRoute,
  isDiscoverable,
  isRouteVisibleWith,
  MODULE_FLAGS,
  shouldBlockRouteWith,
} from '#/data/modules';
import { keyValue } from '#/platform/keyValue';
import { settings } from '#/platform/settings';
import { isProxyConfigured, proxyGet } from './proxy';

export { flagKeyForRoute, MODULE_FLAGS };

/** Which parts of the app are on for this device: what the build says, until a server has answered. */
type Flags = Record<string, unknown>;

const FLAGS_KEY = 'gavro.flags';
const FRESH_MS = 6 * 60 * 60 * 1000;

let flags: Flags = settings.flags;

export const getFlags = (): Flags => ({ ...flags });

/** Everything but false counts as on; what nobody has switched takes the fallback. */
export const flagEnabled = (key: string, fallback = true): boolean =>
  Object.hasOwn(flags, key) ? flags[key] !== false : fallback;

/** Asks the server at once. An answer that is no map changes nothing. */
export async function refreshFlags(): Promise<Flags> {
  if (!isProxyConfigured()) return getFlags();
  const answer = await proxyGet('/flags', ({ deviceId }) => ({ deviceId }));
  if (answer.ok && isRecord(answer.data)) {
    flags = answer.data;
    await keyValue.set(FLAGS_KEY, JSON.stringify({ at: Date.now(), flags })).catch(() => {});
  }
  return getFlags();
}

/** Takes the last answer as it was kept, and asks again where that has grown old. */
export async function loadFlags(): Promise<Flags> {
  if (!isProxyConfigured()) return getFlags();
  const text = await keyValue.get(FLAGS_KEY).catch(() => null);
  const kept = attempt(
    () => recordOr(JSON.parse(text ?? '')),
    () => ({}) as Flags,
  );
  if (isRecord(kept.flags)) flags = kept.flags;
  const age = Date.now() - (readNumber(kept.at) ?? 0);
  return age >= 0 && age < FRESH_MS ? getFlags() : refreshFlags();
}

let activated: ReadonlySet<string> = new Set();

/** Called by the app state with every list it loads or changes. */
export function setUserActivatedModules(list: unknown): void {
  activated = new Set(Array.isArray(list) ? list.filter(isDiscoverable) : []);
}

export const isUserActivated = (route: unknown): boolean => activated.has(route as string);

const isOn = (flag: string) => flagEnabled(flag, false);

/** Whether a menu, a search or a widget may offer this route. */
export const routeVisible = (route?: string | null): boolean =>
  isRouteVisibleWith(route, isOn) || isUserActivated(route);

export const shouldBlockRoute = (route?: string | null): boolean =>
  shouldBlockRouteWith(route, isOn) && !isUserActivated(route);

export const hiddenModuleRoutes = (): Set<string> =>
  new Set(Object.keys(MODULE_FLAGS).filter((route) => !routeVisible(route)));
