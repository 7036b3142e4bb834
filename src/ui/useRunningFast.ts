import { useMemo } from 'react';
import { type RunningFast, runningFast } from '#/rules/fasting/running';
import { useApp } from '#/state/app';
import { useNow } from './useNow';

/** The running fast, or null. */
export function useRunningFast(): RunningFast | null {
  const { fasting } = useApp();
  const now = useNow();
  // `now` only changes once a minute, but a new fast has to appear at once.
  return useMemo(() => runningFast(fasting, new Date(Math.max(now.getTime(), Date.now()))), [fasting, now]);
}
