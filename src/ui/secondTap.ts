import { useCallback, useEffect, useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

// People often tap twice. The second tap must not repeat the action, nor hit something else that has appeared under the
// finger.

/** The usual time between two taps. */
const SECOND_TAP_MS = 300;

/** A finger that taps twice hits nearly the same place. */
const SAME_PLACE_PX = 24;

/** Longer than that, because repeating an action does more harm than ignoring a tap. */
const SAME_DEED_MS = 500;

/** The last tap that counted, until another one is meant for what is there now. */
let last: { x: number; y: number; thing: unknown } | null = null;

/**
 * Whether this is the second tap of somebody who taps twice, and now hits something else: a row that is done leaves its
 * list, and the next one moves under the finger. `name` is the spoken name of what was hit; without one, another control
 * is something else. A second tap on the same thing counts, so a tick can be taken back at once.
 */
export function isSecondTap(event: GestureResponderEvent, name?: string): boolean {
  // Keys and screen readers press what is meant, wherever it is. They give no place, or in browsers no `detail`.
  const press = (event.nativeEvent ?? event) as { pageX?: number; pageY?: number; detail?: number };
  const { pageX: x, pageY: y, detail } = press;
  if (x === undefined || y === undefined || detail === 0) return false;
  const thing = name ?? event.currentTarget;
  if (last && last.thing !== thing && Math.hypot(x - last.x, y - last.y) <= SAME_PLACE_PX) return true;
  const tap = { x, y, thing };
  last = tap;
  const forget = () => {
    if (last === tap) last = null;
  };
  // The time is counted from the next render, because on a slow phone the second tap only arrives after it.
  setTimeout(() => setTimeout(forget, SECOND_TAP_MS));
  return false;
}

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
      // Counted from the next render, as above.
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
