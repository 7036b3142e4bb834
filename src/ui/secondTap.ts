import { useCallback, useEffect, useRef, useState } from 'react';

// People tap twice where once would do. The second tap must neither do the same thing again nor fall on what has
// come under the finger meanwhile.

/** As long as a finger takes for its second tap. */
const SECOND_TAP_MS = 300;

/** A deed that was done twice costs more than a tap that came too early: the slowest fingers count as well. */
const SAME_DEED_MS = 500;

/**
 * Whether what has just come into sight (a sheet, the next question) takes taps already: at first they are meant for
 * what stood there before. `shown` is another value with everything new; nothing is in sight while it is false.
 */
export function useSettled(shown: unknown): boolean {
  const [settled, setSettled] = useState<unknown>();
  useEffect(() => {
    if (shown === false) return;
    const timer = setTimeout(() => setSettled(shown), SECOND_TAP_MS);
    return () => {
      clearTimeout(timer);
      setSettled(undefined);
    };
  }, [shown]);
  return shown !== false && settled === shown;
}

/**
 * Deeds that are done once, however often they are tapped: `onPress={() => once(() => addToPlan(food))}`. All deeds
 * that share a guard wait for each other, also for one that takes its time (a promise); meanwhile `busy` is true.
 */
export function useOnce() {
  const [busy, setBusy] = useState(false);
  const closedUntil = useRef(0);
  const once = useCallback((deed: () => unknown): void => {
    if (Date.now() < closedUntil.current) return;
    closedUntil.current = Number.POSITIVE_INFINITY;
    let running: unknown;
    try {
      running = deed();
    } finally {
      // On a slow phone the second tap waits until the first is drawn: the time counts from there.
      if (!(running instanceof Promise))
        setTimeout(() => {
          closedUntil.current = Date.now() + SAME_DEED_MS;
        });
    }
    if (!(running instanceof Promise)) return;
    setBusy(true);
    const end = () => {
      closedUntil.current = 0;
      setBusy(false);
    };
    running.then(end, (error) => {
      end();
      console.warn('A deed failed', error);
    });
  }, []);
  return { once, busy };
}
