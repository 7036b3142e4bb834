import { useCallback, useEffect, useRef, useState } from 'react';

const FROM = 3;

/** Counts three seconds down, then does what it was for. `onDigit` is told each of them. */
export function useCountdown(onZero: () => void, onDigit?: (digit: number) => void) {
  const [digit, setDigit] = useState<number | null>(null);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const told = useRef({ onZero, onDigit });
  told.current = { onZero, onDigit };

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
      told.current.onDigit?.(left);
    };
    show();
    timer.current = setInterval(() => {
      left--;
      if (left > 0) return show();
      stop();
      told.current.onZero();
    }, 1000);
  }, [stop]);
  useEffect(() => stop, [stop]);
  return { digit, start, stop };
}
