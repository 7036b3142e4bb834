import { useEffect } from 'react';
import { secondsText } from '#/core/days';
import { msLeft, runShare } from '#/rules/work/focus';
import { catchUpFocus } from '#/state/actions/focus';
import { useApp, useAppNow } from '#/state/app';
import { useSeconds } from '#/ui/useSeconds';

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
    // Always five places, so that it stands still while it runs: "05:00".
    clock: secondsText(Math.ceil(left / 1000)).padStart(5, '0'),
    /** While it is paused, the end is postponed with every second. */
    endsAt: run.pausedAt === null ? run.endsAt : run.endsAt + Math.max(0, now.getTime() - run.pausedAt),
  };
}
