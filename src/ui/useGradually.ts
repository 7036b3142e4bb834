import { startTransition, useEffect, useState } from 'react';
import { whenIdle } from '#/platform/idle';

/** How many of the parts of a page are drawn by now: each waits until nothing else does. */
export function useGradually(total: number): number {
  const [drawn, setDrawn] = useState(1);
  useEffect(
    () => (drawn < total ? whenIdle(() => startTransition(() => setDrawn(drawn + 1))) : undefined),
    [drawn, total],
  );
  return drawn;
}
