import { HOUR } from '#/core/days';
import { recordId } from '#/core/ids';
import { withLast, withoutId, withPatch } from '#/core/lists';
import type { Timer } from '#/rules/tools/record';
import { pauseOrStart, resetTimer } from '#/rules/tools/timer';
import type { Live } from '../store';

/** A timer that ended so long ago is of no use to anybody. */
const KEPT_MS = 12 * HOUR;

/** Starts a new countdown, and clears away old ones that have ended. */
export function startTimer(
  app: Live,
  { label, ms, preset = null }: { label: string; ms: number; preset?: string | null },
): string {
  const now = Date.now();
  const id = recordId('tmr', now);
  const timer: Timer = { id, label, preset, totalMs: ms, endsAt: now + ms, leftMs: ms };
  app.setTimers((timers) =>
    withLast(
      timers.filter(({ endsAt }) => endsAt === null || endsAt > now - KEPT_MS),
      timer,
    ),
  );
  return id;
}

export function toggleTimer(app: Live, id: string): void {
  const now = new Date();
  app.setTimers((timers) => withPatch(timers, id, (timer) => pauseOrStart(timer, now)));
}

export const restartTimer = (app: Live, id: string): void =>
  app.setTimers((timers) => withPatch(timers, id, resetTimer));

export const removeTimer = (app: Live, id: string): void => app.setTimers((timers) => withoutId(timers, id));
