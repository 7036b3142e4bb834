import { startTransition, useEffect, useState } from 'react';
import { whenIdle } from '#/platform/idle';

/** What lies below the window waits this long, so that what is in it can be read and tapped first. */
const BELOW_WAITS_MS = 700;

/**
 * How many of the parts of a page are drawn by now: each waits until nothing else does. What lies below the first
 * window, after `inSight` parts, comes a little later.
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
    const timer = setTimeout(next, BELOW_WAITS_MS);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [drawn, total, inSight]);
  return drawn;
}
