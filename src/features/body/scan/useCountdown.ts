import { useCallback, useEffect, useRef, useState } from 'react';

const FROM = 3;

/** Counts down from three, then calls `onZero`. `onDigit` is called with each number. */
export function useCountdown(onZero: () => void, onDigit?: (digit: number) => void) {
  const [digit, setDigit] = useState<number | null>(null);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const callbacks = useRef({ onZero, onDigit });
  callbacks.current = { onZero, onDigit };

  const stop = useCallback(() => {
    clearInterval(timer.current);
    timer.current = undefined;
    setDigit(null);
  }, []);
  const start = useCallback(() => {
    if (timer.current) return;
    let left = FROM;
    const show = () => {
      setDigit(left);
      callbacks.current.onDigit?.(left);
    };
    show();
    timer.current = setInterval(() => {
      left--;
      if (left > 0) return show();
      stop();
      callbacks.current.onZero();
    }, 1000);
  }, [stop]);
  useEffect(() => stop, [stop]);
  return { digit, start, stop };
}
