import { useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { watchSight } from '#/platform/inSight';

/** Whether a view is in the window: an endless movement that nobody sees keeps the browser busy for nothing. */
export function useInSight() {
  const ref = useRef<View>(null);
  const [isInSight, setInSight] = useState(true);
  useEffect(() => watchSight(ref.current, setInSight) ?? undefined, []);
  return { ref, isInSight };
}
