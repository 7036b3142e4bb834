import { useMemo } from 'react';
import { type RunningFast, runningFast } from '#/rules/fasting/running';
import { useApp } from '#/state/app';
import { useNow } from './useNow';

/** The fast that goes on now, the same one wherever it is shown. */
export function useRunningFast(): RunningFast | null {
  const { fasting } = useApp();
  const now = useNow();
  // It begins between two minutes, and is there at once.
  return useMemo(() => runningFast(fasting, new Date(Math.max(now, Date.now()))), [fasting, now]);
}
