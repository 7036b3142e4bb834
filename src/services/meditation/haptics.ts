import { chime, impact } from '#/platform/haptics';
import type { Cue, HapticTimeline } from '#/rules/meditation/haptics';

const cue = (kind: Cue) => (kind === 'bell' ? chime() : impact(kind));

/** Timers are never quite on time. A cue that is later than this has been missed. */
const LATE_MS = 100;

export type HapticPlayback = { stop: () => void };

/**
 * Lets a timeline be felt, from the given moment on. Times are counted from its start, so a busy phone delays single cues
 * and never the rest. With `loop` it begins anew at its end.
 */
export function playHapticTimeline(
  { events, totalMs }: HapticTimeline,
  { loop = false, fromMs = 0 }: { loop?: boolean; fromMs?: number } = {},
): HapticPlayback {
  const timers = new Set<ReturnType<typeof setTimeout>>();
  const later = (moment: number, deed: () => void) => {
    const timer = setTimeout(
      () => {
        timers.delete(timer);
        deed();
      },
      Math.max(0, moment - Date.now()),
    );
    timers.add(timer);
  };
  function pass(start: number) {
    for (const { atMs, kind } of events)
      if (start + atMs > Date.now() - LATE_MS) later(start + atMs, () => cue(kind));
    if (loop && totalMs > 0) later(start + totalMs, () => pass(start + totalMs));
  }
  pass(Date.now() - (loop && totalMs > 0 ? fromMs % totalMs : fromMs));
  return {
    stop() {
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
    },
  };
}
