import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { watchAppPhase } from '#/platform/appState';

const SECOND = 1000;

export type Phases = {
  /** The phase that runs, from 0 on. */
  at: number;
  /** Whole seconds that are left of it. */
  left: number;
  /** Seconds since the start, without the pauses. */
  elapsed: number;
  isRunning: boolean;
  start: () => void;
  pause: () => void;
  /** Back to the beginning, at rest. */
  reset: () => void;
};

/** Which phase a moment falls into, and how much of it is left. At the end it is the last one with nothing left. */
export function phaseAt(seconds: readonly number[], elapsed: number): { at: number; left: number } {
  let end = 0;
  for (const [at, length] of seconds.entries()) {
    end += length;
    if (elapsed < end) return { at, left: end - elapsed };
  }
  return { at: Math.max(0, seconds.length - 1), left: 0 };
}

/**
 * Walks through phases of so many seconds each: the holds of an exercise, the parts of a breath. It looks at the time
 * and not at its ticks, so a busy phone is never late. It pauses when the app is left.
 */
export function usePhases(
  seconds: readonly number[],
  { onPhase, onEnd }: { onPhase?: (at: number) => void; onEnd?: () => void } = {},
): Phases {
  const [elapsed, setElapsed] = useState(0);
  const [isRunning, setRunning] = useState(false);
  /** Milliseconds before the last start, and when that was. */
  const time = useRef({ before: 0, since: 0, phase: -1 });
  const latest = useRef({ seconds, onPhase, onEnd });
  latest.current = { seconds, onPhase, onEnd };
  const total = seconds.reduce((sum, one) => sum + one, 0);

  const start = useCallback(() => {
    time.current.since = Date.now();
    setRunning(true);
  }, []);
  const pause = useCallback(() => {
    setRunning((was) => {
      if (was) time.current.before += Date.now() - time.current.since;
      return false;
    });
  }, []);
  const reset = useCallback(() => {
    time.current = { before: 0, since: Date.now(), phase: -1 };
    setElapsed(0);
    setRunning(false);
  }, []);

  useEffect(() => {
    if (!isRunning) return;
    let timer: ReturnType<typeof setTimeout>;
    const look = () => {
      const passed = time.current.before + Date.now() - time.current.since;
      const { seconds: phases, onPhase: begins, onEnd: ends } = latest.current;
      if (passed >= total * SECOND) {
        time.current.before = total * SECOND;
        setElapsed(total);
        setRunning(false);
        ends?.();
        return;
      }
      const { at } = phaseAt(phases, passed / SECOND);
      if (at !== time.current.phase) {
        time.current.phase = at;
        begins?.(at);
      }
      setElapsed(Math.floor(passed / SECOND));
      timer = setTimeout(look, SECOND - (passed % SECOND));
    };
    look();
    return () => clearTimeout(timer);
  }, [isRunning, total]);

  useEffect(() => watchAppPhase((phase) => phase !== 'active' && pause()), [pause]);

  return useMemo(
    () => ({ ...phaseAt(seconds, elapsed), elapsed, isRunning, start, pause, reset }),
    [seconds, elapsed, isRunning, start, pause, reset],
  );
}
