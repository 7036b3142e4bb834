import { useCallback, useEffect, useRef, useState } from 'react';

// People often tap twice. The second tap must not repeat the action, nor hit something else that has appeared under the
// finger.

/** The usual time between two taps. */
const SECOND_TAP_MS = 300;

/** Longer than that, because repeating an action does more harm than ignoring a tap. */
const SAME_DEED_MS = 500;

/**
 * Whether something that has just appeared (a sheet, the next question) accepts taps. For a short time after appearing
 * it doesn't, because the tap was meant for what was there before. `shown` must change with each new content and be
 * false while nothing is shown.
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
 * Runs an action once, however often it is tapped: `onPress={() => once(() => addToPlan(food))}`. While one action is
 * running, all others with the same `once` are ignored. `busy` is true while an action that returns a promise is
 * running.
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
      // On a slow phone the second tap only arrives after the next render, so the time is counted from then.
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
