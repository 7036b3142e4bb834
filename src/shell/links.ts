import { attempt, readText } from '#/core/read';
import { readJoinCode } from '#/rules/community/codes';
import { openWhenReady } from '#/services/navigation';

/** The token of a shared plan in a link: "…?t=TOKEN", or else "…/plan/TOKEN". */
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
    // In the browser it is the address of a screen like any other.
    if (process.env.EXPO_OS !== 'web') openWhenReady(invited.screen, { code: invited.code });
    return;
  }
  const token = planToken(url);
  if (!token) return;
  console.log(`[deeplink] plan link recibido, len=${token.length}`);
  openWhenReady('SharedPlan', { token, ts: Date.now() });
}

const COACH_KINDS = ['daily-coach', 'daily-coach-alarm'];

/** Opens the screen that a tapped notification or alarm is about. Most kinds only bring the app to the front. */
export function routeFromData(data: { kind?: unknown; planId?: unknown } | null | undefined): void {
  const kind = data?.kind;
  const planId = readText(data?.planId);
  const ts = Date.now();
  if (COACH_KINDS.includes(kind as string)) {
    openWhenReady('DailyCoach', { autoPlay: kind === 'daily-coach-alarm', ts });
  } else if (kind === 'reflection-ready') {
    openWhenReady('DailyCoach', { focus: 'reflection', ts });
  } else if (kind === 'mood') {
    openWhenReady('Mood', {});
  } else if (kind === 'plan' && planId) {
    openWhenReady('PlanDetail', { planId });
  } else if (kind === 'focus') {
    openWhenReady('Focus', {});
  } else if (kind === 'couple') {
    openWhenReady('CoupleFinance', {});
  } else if (kind === 'timer-done') {
    openWhenReady('Timers', {});
  }
}

type Response = { notification?: { request?: { content?: { data?: unknown } } } };

export const routeFromNotification = (response: unknown): void =>
  routeFromData((response as Response | null)?.notification?.request?.content?.data as { kind?: unknown });
