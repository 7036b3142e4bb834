import { type RefObject, useEffect, useRef, useState } from 'react';
import { vibrate } from '#/platform/haptics';
import {
  type FramingIssue,
  framingTracker,
  hintStabilizer,
  rescueWatch,
  severity,
} from '#/rules/body/framing';
import type { Camera } from '#/ui/camera/LiveCamera';
import { useCountdown } from './useCountdown';
import { useGlances } from './useGlances';
import { sayDigit, sayScan } from './voice';

/** The seconds of the countdown. It is short, because the user is already in place. */
const COUNTED = 3;

export type Seen = { issue: FramingIssue; offset: number; fill: number; progress: number };
const NOBODY: Seen = { issue: 'no-person', offset: 0, fill: 0, progress: 0 };

/**
 * Takes the photo automatically when the user stands in the right place and doesn't move. Until then it says what to
 * change. If that doesn't help for some time, `rescue` is set, to offer another way.
 */
export function useAutoScan({
  camera,
  enabled,
  capture,
  step,
}: {
  camera: RefObject<Camera | null>;
  enabled: boolean;
  /** Resolves to whether a photo was taken. */
  capture: () => Promise<boolean>;
  /** The current photo (front or side). A change starts again. */
  step: string;
}) {
  const [seen, setSeen] = useState(NOBODY);
  const [rescue, setRescue] = useState<FramingIssue | null>(null);
  const isTaken = useRef(false);
  const trackers = useRef({
    tracker: framingTracker(),
    hint: hintStabilizer(),
    watch: rescueWatch(),
  }).current;

  const { digit, start, stop } = useCountdown(
    COUNTED,
    () => {
      isTaken.current = true;
      void capture().then((taken) => {
        isTaken.current = taken;
      });
    },
    sayDigit,
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: starts again with each step
  useEffect(() => {
    isTaken.current = false;
    trackers.tracker.reset();
    trackers.hint.reset();
    trackers.watch.reset();
    setSeen(NOBODY);
    setRescue(null);
    return stop;
  }, [step, stop]);
  useEffect(() => {
    if (!enabled) stop();
  }, [enabled, stop]);

  useGlances(camera, enabled, (scene) => {
    // During the last second of the countdown, a small movement no longer stops it.
    if (!scene || isTaken.current || digit === 1) return;
    const framing = trackers.tracker.push(scene);
    const isCounting = digit !== null;
    const breaks = isCounting && severity(framing.issue) >= severity('off-center');
    if (isCounting && !breaks) return;
    if (breaks) trackers.hint.reset();
    const issue = trackers.hint.push(framing.issue);
    setSeen({ issue, offset: framing.offset, fill: framing.fill, progress: framing.progress });
    const stuck = trackers.watch.push(issue, framing.ready);
    if (stuck && !rescue) void sayScan('rescue', { urgent: true });
    else void sayScan(issue, { urgent: breaks });
    setRescue(stuck);
    if (breaks) {
      stop();
      vibrate(60);
    } else if (framing.ready) start();
  });

  return {
    ...seen,
    digit,
    rescue,
    cancel: stop,
    keepTrying() {
      trackers.watch.snooze();
      setRescue(null);
    },
  };
}
