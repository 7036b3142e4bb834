import { isDayKey } from '#/core/days';
import { attempt, readText } from '#/core/read';
import { moduleOf } from '#/data/modules';
import type { OpenRoute } from '#/data/routes';
import { readJoinCode } from '#/rules/community/codes';
import { openWhenReady } from '#/services/navigation';

/** The token of a shared plan from its link: "…?t=TOKEN" or "…/plan/TOKEN". */
export function planToken(url: unknown): string | null {
  if (typeof url !== 'string') return null;
  const token = /[?&]t=([^&#]+)/.exec(url)?.[1] ?? /plan\/+([^/?#]+)/i.exec(url)?.[1];
  return attempt(
    () => (token ? decodeURIComponent(token) : null),
    () => null,
  );
}

/** An invitation to a group or to a couple's money: "…/Community?code=ABC2345". */
export function invitation(url: unknown) {
  const screen = typeof url === 'string' && /\/(Community|CoupleFinance)\/?\?/.exec(url)?.[1];
  const code = screen ? readJoinCode(url) : null;
  return code ? { screen: screen as 'Community' | 'CoupleFinance', code } : null;
}

export function routeFromDeepLink(url: unknown): void {
  const invited = invitation(url);
  if (invited) {
    // In the browser the router opens this address like any other.
    if (process.env.EXPO_OS !== 'web') openWhenReady(invited.screen, { code: invited.code });
    return;
  }
  const token = planToken(url);
  if (!token) return;
  openWhenReady('SharedPlan', { token, ts: Date.now() });
}

/** The screens of notifications that don't name one, such as those of earlier versions: by their module or kind. */
const SCREENS: Readonly<Record<string, OpenRoute>> = {
  'agenda-reminder': 'Agenda',
  'bienestar-progress': 'Health',
  'fasting-goal': 'Fasting',
  'fasting-milestone': 'Fasting',
  'fasting-phase': 'Fasting',
  'fasting-progress': 'Fasting',
  'fasting-sol': 'Fasting',
  'fasting-window': 'Fasting',
  'school-payment': 'SchoolPayments',
  'subscription-reminder': 'Subscriptions',
  'timer-done': 'Timers',
  'wellness-nudge': 'SelfCare',
  budget: 'Budget',
  cleaning: 'Cleaning',
  community: 'Community',
  couple: 'CoupleFinance',
  cycle: 'Cycle',
  exercise: 'Exercise',
  focus: 'Focus',
  habits: 'Habits',
  med: 'Meds',
  medRefill: 'Meds',
  mood: 'Mood',
  payments: 'Payments',
  petMed: 'Pets',
  pets: 'Pets',
  processes: 'Processes',
  reminders: 'Reminders',
  vehicles: 'Vehicles',
};

type NoticeData = {
  kind?: unknown;
  module?: unknown;
  planId?: unknown;
  groupId?: unknown;
  itemId?: unknown;
  opens?: unknown;
  day?: unknown;
};

/** Opens the screen that belongs to a tapped notification or alarm. */
export function routeFromData(data: NoticeData | null | undefined): void {
  const kind = readText(data?.kind) ?? '';
  const about = readText(data?.module) ?? kind;
  const planId = readText(data?.planId);
  const opens = readText(data?.opens);
  const [groupId, itemId] = [readText(data?.groupId), readText(data?.itemId)];
  const ts = Date.now();
  if (kind === 'daily-coach' || kind === 'daily-coach-alarm') {
    openWhenReady('DailyCoach', { autoPlay: kind === 'daily-coach-alarm', ts });
  } else if (kind === 'reflection-ready') {
    openWhenReady('DailyCoach', { focus: 'reflection', ts });
  } else if (kind === 'free-week') {
    openWhenReady('Agenda', { mode: 'daysOff' });
  } else if (kind === 'budget-log') {
    openWhenReady('Budget', { quickAdd: 'expense' });
  } else if (kind === 'plan' && planId) {
    openWhenReady('PlanDetail', { planId });
  } else if (groupId && itemId) {
    openWhenReady('CommunityItem', { groupId, itemId });
  } else if (kind === 'agenda-reminder' && isDayKey(data?.day)) {
    openWhenReady('Agenda', { day: data.day });
  } else if (moduleOf(opens)) {
    openWhenReady(opens as OpenRoute, {});
  } else if (Object.hasOwn(SCREENS, about)) {
    openWhenReady(SCREENS[about]!, {});
  }
}

type Response = { notification?: { request?: { content?: { data?: unknown } } } };

export const routeFromNotification = (response: unknown): void =>
  routeFromData((response as Response | null)?.notification?.request?.content?.data as { kind?: unknown });
