/*
 * Counts down in whole seconds with one interval, and clears it before the final callback runs.
 */
import { useCallback, useEffect, useRef, useState } from 'react';

/** Counts down the seconds, then calls `onZero`. `onDigit` is called with each number. */
export function useCountdown(from: number, onZero: () => void, onDigit: (digit: number) => void) {
  const [digit, setDigit] = useState<number | null>(null);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const callbacks = useRef({ onZero, onDigit });
  // Replaced with each render, so a running interval calls the newest callbacks.
  callbacks.current = { onZero, onDigit };

  const stop = useCallback(() => {
    clearInterval(timer.current);
    timer.current = undefined;
    setDigit(null);
  }, []);
  const start = useCallback(() => {
    // A running countdown isn't restarted. From 3, the digits come after 0, 1 and 2 seconds, and
    // `onZero` after 3.
    if (timer.current) return;
    let left = from;
    const show = () => {
      setDigit(left);
      callbacks.current.onDigit(left);
    };
    show();
    timer.current = setInterval(() => {
      left--;
      if (left > 0) return show();
      stop();
      callbacks.current.onZero();
    }, 1000);
  }, [from, stop]);
  useEffect(() => stop, [stop]);
  return { digit, start, stop };
}
