import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { sum } from '#/core/stats';
import { watchAppPhase } from '#/platform/appState';

const SECOND = 1000;

export type Phases = {
  /** The index of the current phase. */
  at: number;
  /** The remaining whole seconds of the current phase. */
  left: number;
  /** Seconds since the start, without pauses. */
  elapsed: number;
  isRunning: boolean;
  /** Whether it was started and then interrupted, even within the first second. */
  isPaused: boolean;
  start: () => void;
  pause: () => void;
  /** Returns to the beginning and stops. */
  reset: () => void;
};

/** The phase at a given time, and its remaining seconds. After the end this is the last phase with 0. */
export function phaseAt(seconds: readonly number[], elapsed: number): { at: number; left: number } {
  let end = 0;
  for (const [at, length] of seconds.entries()) {
    end += length;
    if (elapsed < end) return { at, left: end - elapsed };
  }
  return { at: Math.max(0, seconds.length - 1), left: 0 };
}

/**
 * Runs through phases of the given lengths in seconds, such as the parts of an exercise or a breath. It uses the clock
 * instead of counting ticks, so it is never late. It pauses when the user leaves the app.
 */
export function usePhases(
  seconds: readonly number[],
  { onPhase, onEnd }: { onPhase?: (at: number) => void; onEnd?: () => void } = {},
): Phases {
  const [elapsed, setElapsed] = useState(0);
  const [isRunning, setRunning] = useState(false);
  const [hasBegun, setBegun] = useState(false);
  /** `before` is the time that ran before the last start, `since` the time of that start. */
  const time = useRef({ before: 0, since: 0, phase: -1 });
  const latest = useRef({ seconds, onPhase, onEnd });
  latest.current = { seconds, onPhase, onEnd };
  const total = sum(seconds);

  const start = useCallback(() => {
    time.current.since = Date.now();
    setBegun(true);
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
    setBegun(false);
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
    () => ({
      ...phaseAt(seconds, elapsed),
      elapsed,
      isRunning,
      isPaused: hasBegun && !isRunning,
      start,
      pause,
      reset,
    }),
    [seconds, elapsed, isRunning, hasBegun, start, pause, reset],
  );
}
