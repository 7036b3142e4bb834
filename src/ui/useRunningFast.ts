import { useMemo } from 'react';
import { type RunningFast, runningFast } from '#/rules/fasting/running';
import { useApp } from '#/state/app';
import { useNow } from './useNow';

/** The fast that goes on now, the same one wherever it is shown. */
export function useRunningFast(): RunningFast | null {
  const { fasting } = useApp();
  const now = useNow();
  // `now` moves once a minute: a fast that began since then has to show at once.
  return useMemo(() => runningFast(fasting, new Date(Math.max(now, Date.now()))), [fasting, now]);
}
