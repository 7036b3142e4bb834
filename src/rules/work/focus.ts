import { type DayKey, dayKey, MINUTE } from '#/core/days';
import { FOCUS_PRESETS } from '#/data/work/focus';
import { type FocusDay, type FocusRun, NO_RUN } from './record';

// Only the start and the end of a block are kept, so it goes on while the app sleeps or is closed.

export const presetOf = (run: Pick<FocusRun, 'preset'>) => FOCUS_PRESETS.find(({ id }) => id === run.preset)!;

/** What a block leaves in the log of a day. */
export type FocusDone = { day: DayKey; minutes: number; sessions: number };

/** How much is left of what runs; nothing where nothing does. */
export const msLeft = ({ phase, endsAt, pausedAt }: FocusRun, now: Date): number =>
  phase ? Math.max(0, endsAt - (pausedAt ?? now.getTime())) : 0;

const lengthOf = (run: FocusRun) => presetOf(run)[run.phase === 'rest' ? 'rest' : 'work'] * MINUTE;

/** How far it has come, from 0 to 1, also when the clock was set back meanwhile. */
export const runShare = (run: FocusRun, now: Date): number =>
  run.phase ? Math.max(0, 1 - msLeft(run, now) / lengthOf(run)) : 0;

const begin = (run: FocusRun, phase: 'work' | 'rest', startedAt: number): FocusRun => {
  const next = { ...run, phase, startedAt, pausedAt: null };
  return { ...next, endsAt: startedAt + lengthOf(next) };
};

export const startBlock = (run: FocusRun, now: Date): FocusRun => begin(run, 'work', now.getTime());

export const pauseOrResume = (run: FocusRun, now: Date): FocusRun =>
  run.pausedAt === null
    ? { ...run, pausedAt: now.getTime() }
    : { ...run, pausedAt: null, endsAt: run.endsAt + Math.max(0, now.getTime() - run.pausedAt) };

type Next = { run: FocusRun; done: FocusDone | null };

const stopped = ({ preset, purpose }: FocusRun): FocusRun => ({ ...NO_RUN, preset, purpose });

/** The run as it is now: after a block comes its break, and after that nothing until the user starts another. */
export function followClock(run: FocusRun, now: Date): Next {
  if (!run.phase || msLeft(run, now) > 0) return { run, done: null };
  if (run.phase === 'rest') return { run: stopped(run), done: null };
  const done = { day: dayKey(run.endsAt), minutes: presetOf(run).work, sessions: 1 };
  return { run: followClock(begin(run, 'rest', run.endsAt), now).run, done };
}

/** Ends a block or a break before its time. The minutes of a block count; from half of it on it counts as a block. */
export function endEarly(run: FocusRun, then: 'rest' | null, now: Date): Next {
  const next = then ? begin(run, then, now.getTime()) : stopped(run);
  const share = runShare(run, now);
  const minutes = Math.floor(share * presetOf(run).work);
  if (run.phase !== 'work' || !minutes) return { run: next, done: null };
  return { run: next, done: { day: dayKey(run.pausedAt ?? now), minutes, sessions: share >= 0.5 ? 1 : 0 } };
}

export const focusOn = (
  days: readonly FocusDay[],
  day: DayKey,
): Pick<FocusDay, 'sessions' | 'minutes' | 'lastEnd'> =>
  days.findLast(({ dateISO }) => dateISO === day) ?? { sessions: 0, minutes: 0 };
