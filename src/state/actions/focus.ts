import { withDay } from '#/core/lists';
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
    title: t('focus.logged', { count: minutes }),
    createdAt: endedAt,
    source: 'user',
  });
}

function changeRun(app: Live, { run, done }: { run: FocusRun; done: FocusDone | null }, nowMs: number): void {
  const endedAt = Math.min(app.focusRun.pausedAt ?? nowMs, app.focusRun.endsAt);
  if (run !== app.focusRun) app.setFocusRun(() => run);
  if (done) noteFocus(app, done, endedAt);
}

/** A block that has ended since somebody last looked is noted, and its break begins. */
export const catchUpFocus = (app: Live, nowMs = Date.now()): void =>
  changeRun(app, followClock(app.focusRun, nowMs), nowMs);

export const chooseFocus = (app: Live, choice: Partial<Pick<FocusRun, 'preset' | 'purpose'>>): void =>
  app.setFocusRun((run) => (run.phase ? run : { ...run, ...choice }));

export function startFocus(app: Live, nowMs = Date.now()): void {
  catchUpFocus(app, nowMs);
  app.setFocusRun((run) => (run.phase === 'work' ? run : startBlock(run, nowMs)));
}

export function pauseFocus(app: Live, nowMs = Date.now()): void {
  catchUpFocus(app, nowMs);
  app.setFocusRun((run) => (run.phase ? pauseOrResume(run, nowMs) : run));
}

/** Leaves the block or the break before its time, for the break or for good. */
export function endFocus(app: Live, then: 'rest' | null = null, nowMs = Date.now()): void {
  catchUpFocus(app, nowMs);
  const { phase } = app.focusRun;
  // The block may have ended by itself just before the tap.
  if (phase && phase !== then) changeRun(app, endEarly(app.focusRun, nowMs, then), nowMs);
}
