import { AccessibilityInfo } from 'react-native';

let reduced = false;
const watchers = new Set<() => void>();

function learn(value: boolean): void {
  if (value === reduced) return;
  reduced = value;
  for (const tell of watchers) tell();
}

// Asked when the app starts, so that the answer is there before the first animation.
AccessibilityInfo.isReduceMotionEnabled().then(learn, () => {});
AccessibilityInfo.addEventListener('reduceMotionChanged', learn);

/** Whether the user has asked the device for less movement. */
export const isMotionReduced = (): boolean => reduced;

export function watchReducedMotion(tell: () => void): () => void {
  watchers.add(tell);
  return () => watchers.delete(tell);
}
