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
import { sayScan } from './voice';

const DIGITS = { 3: 'three', 2: 'two', 1: 'one' } as const;

export type Seen = { issue: FramingIssue; offset: number; fill: number; progress: number };
const NOBODY: Seen = { issue: 'no-person', offset: 0, fill: 0, progress: 0 };

/**
 * Takes the photo by itself once somebody stands right and still. Until then it says what to change; whoever stays
 * stuck is offered another way.
 */
export function useAutoScan({
  camera,
  enabled,
  capture,
  step,
}: {
  camera: RefObject<Camera | null>;
  enabled: boolean;
  /** Answers whether a photo was taken. */
  capture: () => Promise<boolean>;
  /** Front and side are judged anew. */
  step: string;
}) {
  const [seen, setSeen] = useState(NOBODY);
  const [rescue, setRescue] = useState<FramingIssue | null>(null);
  const isTaken = useRef(false);
  const judges = useRef({ tracker: framingTracker(), hint: hintStabilizer(), watch: rescueWatch() }).current;

  const { digit, start, stop } = useCountdown(
    () => {
      isTaken.current = true;
      void capture().then((taken) => {
        isTaken.current = taken;
      });
    },
    (left) => {
      vibrate(12);
      void sayScan(DIGITS[left as 1 | 2 | 3], { urgent: true });
    },
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: another step begins anew
  useEffect(() => {
    isTaken.current = false;
    judges.tracker.reset();
    judges.hint.reset();
    judges.watch.reset();
    setSeen(NOBODY);
    setRescue(null);
    return stop;
  }, [step, stop]);
  useEffect(() => {
    if (!enabled) stop();
  }, [enabled, stop]);

  useGlances(camera, enabled, (scene) => {
    // The last second of the countdown isn't interrupted any more.
    if (!scene || isTaken.current || digit === 1) return;
    const framing = judges.tracker.push(scene);
    const isCounting = digit !== null;
    const breaks = isCounting && severity(framing.issue) >= severity('off-center');
    if (isCounting && !breaks) return;
    if (breaks) judges.hint.reset();
    const issue = judges.hint.push(framing.issue);
    setSeen({ issue, offset: framing.offset, fill: framing.fill, progress: framing.progress });
    const stuck = judges.watch.push(issue, framing.ready);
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
      judges.watch.snooze();
      setRescue(null);
    },
  };
}
