import { useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { watchSight } from '#/platform/inSight';

/** Whether a view is visible, to stop endless animations that nobody sees and that would keep the browser busy. */
export function useInSight() {
  const ref = useRef<View>(null);
  const [isInSight, setInSight] = useState(true);
  useEffect(() => watchSight(ref.current, setInSight) ?? undefined, []);
  return { ref, isInSight };
}
