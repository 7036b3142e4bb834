import { HOUR, MINUTE, twoDigits } from '#/core/days';
import { sum } from '#/core/stats';
import { getPreset, type Interval, type TimerPreset } from '#/data/tools/timers';
import type { Timer } from './record';

/** Nobody counts down for longer. */
const LONGEST = 99 * HOUR;

const whole = (value: number) => Math.max(0, Math.floor(Number.isFinite(value) ? value : 0));

export const parseDuration = (minutes = 0, seconds = 0): number =>
  Math.min(LONGEST, whole(minutes) * MINUTE + whole(seconds) * 1000);

/** "07:00", "1:00:00". A second that has begun counts, so that it says 00:00 only at the end. */
export function formatClock(ms: number): string {
  const seconds = Math.ceil(Math.max(0, Number.isFinite(ms) ? ms : 0) / 1000);
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60)];
  return `${hours ? `${hours}:` : ''}${twoDigits(minutes)}:${twoDigits(seconds % 60)}`;
}

const round = (intervals: readonly Interval[]) => sum(intervals.map(({ durationMs }) => durationMs));

export const presetTotalMs = ({ durationMs, intervals, rounds }: TimerPreset): number =>
  Math.min(LONGEST, intervals?.length ? round(intervals) * Math.max(1, whole(rounds ?? 1)) : durationMs);

export const remainingMs = ({ endsAt, leftMs }: Timer, now: Date): number =>
  endsAt === null ? leftMs : Math.max(0, endsAt - now.getTime());

export type TimerStatus = 'done' | 'running' | 'paused' | 'ready';

export function statusOf(timer: Timer, now: Date): TimerStatus {
  const left = remainingMs(timer, now);
  if (left <= 0) return 'done';
  if (timer.endsAt !== null) return 'running';
  return left < timer.totalMs ? 'paused' : 'ready';
}

/** Starts a timer, goes on with it, or stops it for a while. One that has ended starts anew. */
export function pauseOrStart(timer: Timer, now: Date): Timer {
  const left = remainingMs(timer, now);
  if (left > 0 && timer.endsAt !== null) return { ...timer, endsAt: null, leftMs: left };
  return { ...timer, endsAt: now.getTime() + (left || timer.totalMs), leftMs: left || timer.totalMs };
}

export const resetTimer = (timer: Timer): Timer => ({ ...timer, endsAt: null, leftMs: timer.totalMs });

/** The interval in which a timer with rounds is; null for all others. */
export function phaseOf(
  timer: Timer,
  now: Date,
): { kind: Interval['kind']; round: number; rounds: number; leftMs: number } | null {
  const preset = getPreset(timer.preset);
  const { intervals, rounds = 1 } = preset ?? {};
  if (!intervals?.length || !preset || presetTotalMs(preset) !== timer.totalMs) return null;
  const left = remainingMs(timer, now);
  const length = round(intervals);
  // Counted from the end, where a time that is just over belongs to what begins then.
  const passed = Math.min(timer.totalMs - 1, timer.totalMs - left);
  let inRound = passed % length;
  for (const { kind, durationMs } of intervals) {
    if (inRound < durationMs)
      return { kind, round: Math.floor(passed / length) + 1, rounds, leftMs: durationMs - inRound };
    inRound -= durationMs;
  }
  return null;
}
