import {
  CommonActions,
  createNavigationContainerRef,
  type ParamListBase,
  StackActions,
} from '@react-navigation/core';
import { isTabRoute, type RouteName, type RouteParams } from '#/data/routes';
import { t } from '#/i18n/t';
import { showToast } from './toast';

/** The navigator on screen, for whoever opens a screen: a button, a tapped notification, the assistant. */
export const navigationRef = createNavigationContainerRef<ParamListBase>();

/** Names that stored shortcuts and the assistant still use. */
const ALIASES: Record<string, RouteName> = {
  Home: 'Inicio',
  WellnessTab: 'HabitsTab',
  Wellness: 'HabitsTab',
  AISettings: 'Profile',
};

type ParamsArgument<Name extends RouteName> =
  object extends RouteParams<Name> ? [params?: RouteParams<Name>] : [params: RouteParams<Name>];

/** Opens a screen: `navigate('PetDetail', { petId })`. False while there is no navigator to open it in. */
export const navigate = <Name extends RouteName>(name: Name, ...[params]: ParamsArgument<Name>): boolean =>
  open(name, params);

/** The same for a name that comes from a record or an answer and may be no screen at all: then nothing happens. */
export function open(name: string, params?: object): boolean {
  if (!navigationRef.isReady()) return false;
  const route = ALIASES[name] ?? name;
  navigationRef.dispatch(
    isTabRoute(route)
      ? CommonActions.navigate('Tabs', { screen: route, params }, { pop: true })
      : CommonActions.navigate(route, params, { pop: route === 'Tabs' }),
  );
  return true;
}

/** The visit of a screen, to tell later whether the user is still there. */
export const visitNow = (): string | undefined => navigationRef.getCurrentRoute()?.key;

/** Opens what took a while to make. Somebody who has gone on to something else isn't called away: a message offers it. */
export function openAwaited(isAwaited: boolean, message: string, openIt: () => void): void {
  if (isAwaited) openIt();
  else showToast({ message, tone: 'success', action: { label: t('transfer.open'), onPress: openIt } });
}

/** Back to a screen that lies below this one, or to a new one where there is none. */
export function returnTo(name: string, params?: object): boolean {
  if (isTabRoute(name) || !navigationRef.isReady()) return open(name, params);
  navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
  return true;
}

export const canGoBack = (): boolean => navigationRef.isReady() && navigationRef.canGoBack();

/** To the screen before. Where there is none, the tabs take this one's place: no way leads back to it. */
export function goBack(): void {
  if (canGoBack()) navigationRef.goBack();
  else if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace('Tabs'));
}

/** Closes a screen when its work is done, unless the user has left it meanwhile: that would close the one below. */
export function leave(name: RouteName): void {
  if (navigationRef.getCurrentRoute()?.name === name) goBack();
}

/** Makes a screen the first one: what was open before is left, and no way leads back to it. */
export function startOver(name: 'Tabs' | 'MasterOnboarding' = 'Tabs'): void {
  if (navigationRef.isReady()) navigationRef.resetRoot({ index: 0, routes: [{ name }] });
}

// ---------- what arrives from outside ----------

type Visit = { name: RouteName; params?: object };

/** The device reports one tap or alarm in several ways, all within moments. */
const SAME_EVENT_MS = 5000;

let waiting: Visit[] = [];
const opened = new Map<string, number>();

function isRepeat({ name, params }: Visit): boolean {
  const event = JSON.stringify([name, { ...params, ts: undefined }]);
  const before = opened.get(event);
  opened.set(event, Date.now());
  return before !== undefined && Date.now() - before < SAME_EVENT_MS;
}

/**
 * Opens a screen for an event from outside the app (a tapped notification, an alarm, a link), or keeps it until
 * there is a navigator. An event that is told twice opens its screen once.
 */
export function openWhenReady<Name extends RouteName>(name: Name, ...[params]: ParamsArgument<Name>): void {
  const visit = { name, params };
  if (isRepeat(visit)) return;
  waiting.push(visit);
  openWaiting();
}

/** Called when the navigator has its first screen. */
export function openWaiting(): void {
  if (!navigationRef.isReady()) return;
  const visits = waiting;
  waiting = [];
  for (const { name, params } of visits) open(name, params);
}
