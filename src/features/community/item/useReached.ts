import { useEffect, useRef, useState } from 'react';

/** Tells once that a group has arrived while somebody was looking, not each time that they come back to it. */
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
