import { useEffect } from 'react';
import { twoDigits } from '#/core/days';
import { msLeft, runShare } from '#/rules/work/focus';
import { catchUpFocus } from '#/state/actions/focus';
import { useApp, useAppNow } from '#/state/app';
import { useSeconds } from '#/ui/useSeconds';

/** "75:00" */
const fmtClock = (seconds: number): string =>
  `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;

/** The running block or break, updated every second. */
export function useFocusRun() {
  const app = useAppNow();
  const { focusRun: run } = useApp();
  const now = new Date(Math.max(useSeconds(run.phase !== null).getTime(), run.startedAt));
  const left = msLeft(run, now);
  const isOver = run.phase !== null && left === 0;
  useEffect(() => {
    if (isOver) catchUpFocus(app);
  }, [isOver, app]);
  return {
    run,
    isPaused: run.pausedAt !== null,
    share: runShare(run, now),
    clock: fmtClock(Math.ceil(left / 1000)),
    /** While it is paused, the end is postponed with every second. */
    endsAt: run.pausedAt === null ? run.endsAt : run.endsAt + Math.max(0, now.getTime() - run.pausedAt),
  };
}
