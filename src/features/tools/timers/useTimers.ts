import { useEffect } from 'react';
import { remainingMs } from '#/rules/tools/timer';
import { useApp } from '#/state/app';
import { useSeconds } from '#/ui/useSeconds';
import { watchTimers } from './watchTimers';

/** The timers, ordered by their remaining time, and the current time. */
export function useTimers() {
  const { timers } = useApp();
  const isRunning = timers.some(({ endsAt }) => endsAt !== null && endsAt > Date.now() - 2000);
  const now = useSeconds(isRunning);
  useEffect(() => {
    if (isRunning) void watchTimers();
  }, [isRunning]);
  const byTime = timers.toSorted((a, b) => remainingMs(a, now) - remainingMs(b, now));
  return { timers: byTime, now };
}
