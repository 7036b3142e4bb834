import { useEffect, useRef } from 'react';
import { vibrate } from '#/platform/haptics';
import type { Timer } from '#/rules/tools/record';
import { phaseOf, remainingMs, statusOf } from '#/rules/tools/timer';
import { useApp } from '#/state/app';
import { useSeconds } from '#/ui/useSeconds';

const OVER = [0, 400, 200, 400, 200, 600];
const WORK = [0, 300, 100, 300];
const REST = [0, 250];

/** What is felt at this moment: the end of a timer, or the change between work and rest. */
function stepOf(timer: Timer, now: number): string {
  if (statusOf(timer, now) !== 'running') return statusOf(timer, now);
  const phase = phaseOf(timer, now);
  return phase ? `${phase.kind} ${phase.round}` : 'running';
}

/** The timers by the time they have left, with the clock that moves them. The phone buzzes when something changes. */
export function useTimers() {
  const { timers } = useApp();
  const isRunning = timers.some(({ endsAt }) => endsAt !== null && endsAt > Date.now() - 2000);
  const now = useSeconds(isRunning);
  const steps = useRef(new Map<string, string>());
  useEffect(() => {
    for (const timer of timers) {
      const [before, step] = [steps.current.get(timer.id), stepOf(timer, now)];
      steps.current.set(timer.id, step);
      if (!before || before === step || timer.endsAt === null) continue;
      if (step === 'done') vibrate(OVER);
      else if (step.startsWith('work')) vibrate(WORK);
      else if (step.startsWith('rest')) vibrate(REST);
    }
  }, [timers, now]);
  const byTime = timers.toSorted((a, b) => remainingMs(a, now) - remainingMs(b, now));
  return { timers: byTime, now };
}
