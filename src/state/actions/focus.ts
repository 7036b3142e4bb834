import { withDay } from '#/core/lists';
import { inBoth } from '#/i18n/pick';
import { t } from '#/i18n/t';
import {
  endEarly,
  type FocusDone,
  focusOn,
  followClock,
  pauseOrResume,
  startBlock,
} from '#/rules/work/focus';
import type { FocusRun } from '#/rules/work/record';
import type { Live } from '../store';
import { logActivity } from './activity';

function noteFocus(app: Live, { day, minutes, sessions }: FocusDone, endedAt: number): void {
  app.setFocus((days) => {
    const known = focusOn(days, day);
    if (known.lastEnd === endedAt) return days;
    const sum = { sessions: known.sessions + sessions, minutes: known.minutes + minutes };
    return withDay(days, { ...known, ...sum, dateISO: day, lastEnd: endedAt });
  });
  logActivity(app, {
    module: 'focus',
    kind: 'focus.block',
    id: `focus.block:${endedAt}`,
    title: inBoth(() => t('focus.logged', { count: minutes })),
    createdAt: endedAt,
    source: 'user',
  });
}

function changeRun(app: Live, { run, done }: { run: FocusRun; done: FocusDone | null }, now: Date): void {
  const endedAt = Math.min(app.focusRun.pausedAt ?? now.getTime(), app.focusRun.endsAt);
  if (run !== app.focusRun) app.setFocusRun(() => run);
  if (done) noteFocus(app, done, endedAt);
}

/** A block that has ended since somebody last looked is noted, and its break begins. */
export const catchUpFocus = (app: Live, now = new Date()): void =>
  changeRun(app, followClock(app.focusRun, now), now);

export const chooseFocus = (app: Live, choice: Partial<Pick<FocusRun, 'preset' | 'purpose'>>): void =>
  app.setFocusRun((run) => (run.phase ? run : { ...run, ...choice }));

export function startFocus(app: Live, now = new Date()): void {
  catchUpFocus(app, now);
  app.setFocusRun((run) => (run.phase === 'work' ? run : startBlock(run, now)));
}

export function pauseFocus(app: Live, now = new Date()): void {
  catchUpFocus(app, now);
  app.setFocusRun((run) => (run.phase ? pauseOrResume(run, now) : run));
}

/** Leaves the block or the break before its time, for the break or for good. */
export function endFocus(app: Live, then: 'rest' | null = null, now = new Date()): void {
  catchUpFocus(app, now);
  const { phase } = app.focusRun;
  // The block may have ended by itself just before the tap.
  if (phase && phase !== then) changeRun(app, endEarly(app.focusRun, then, now), now);
}
