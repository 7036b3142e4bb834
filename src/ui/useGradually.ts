import { startTransition, useEffect, useState } from 'react';
import { whenIdle } from '#/platform/idle';

/** The parts below the visible area wait this long, so that the user can read and tap the visible ones first. */
const BELOW_WAITS_MS = 700;

/**
 * How many parts of a page to draw. It starts with one and adds the others one by one while the app is idle. Parts
 * after the first `inSight` ones come later.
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
