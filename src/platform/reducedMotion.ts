import { AccessibilityInfo } from 'react-native';

let reduced = false;
const watchers = new Set<() => void>();

function learn(value: boolean): void {
  if (value === reduced) return;
  reduced = value;
  for (const tell of watchers) tell();
}

// Asked once for the whole app: by the time the first screen moves, the answer is there.
AccessibilityInfo.isReduceMotionEnabled().then(learn, () => {});
AccessibilityInfo.addEventListener('reduceMotionChanged', learn);

/** Whether the user has asked the device for less movement. */
export const isMotionReduced = (): boolean => reduced;

export function watchReducedMotion(tell: () => void): () => void {
  watchers.add(tell);
  return () => watchers.delete(tell);
}
