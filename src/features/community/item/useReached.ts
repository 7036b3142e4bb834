import { useEffect, useRef, useState } from 'react';

/** True once if the goal is reached while the user is looking, to celebrate it. Not on later visits. */
export function useReached(isDone: boolean, isFresh: boolean) {
  const before = useRef<boolean | null>(null);
  const [isReached, setReached] = useState(false);
  useEffect(() => {
    if (!isFresh) return;
    if (before.current === false && isDone) setReached(true);
    before.current = isDone;
  }, [isDone, isFresh]);
  return { isReached, close: () => setReached(false) };
}
