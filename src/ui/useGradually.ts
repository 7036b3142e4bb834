import { startTransition, useEffect, useState } from 'react';
import { whenIdle } from '#/platform/idle';

/** The first moments belong to whoever reads and taps what they see. */
const FIRST_MOMENTS_MS = 700;

/**
 * How many of the parts of a page are drawn by now: each waits until nothing else does. What lies below the first
 * window, after `inSight` parts, comes once the first moments are over.
 */
export function useGradually(total: number, inSight = 0): number {
  const [drawn, setDrawn] = useState(1);
  useEffect(() => {
    if (drawn >= total) return;
    let stop = () => {};
    const next = () => {
      stop = whenIdle(() => startTransition(() => setDrawn(drawn + 1)));
    };
    if (drawn !== inSight) {
      next();
      return () => stop();
    }
    const timer = setTimeout(next, FIRST_MOMENTS_MS);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [drawn, total, inSight]);
  return drawn;
}
