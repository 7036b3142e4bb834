import { useRef, useState } from 'react';
import { createQueue } from '#/core/queue';

type Tick = { done: boolean };

/**
 * Ticks on a shared list. They are shown at once, before the server has confirmed them. Quick taps are sent in their
 * order.
 */
export function useTicks() {
  const [ticks, setTicks] = useState<Readonly<Record<string, Tick>>>({});
  const inTurn = useRef(createQueue()).current;
  const tick = async (id: string, done: boolean, send: () => Promise<unknown>): Promise<void> => {
    const own: Tick = { done };
    setTicks((now) => ({ ...now, [id]: own }));
    try {
      await inTurn(send);
    } finally {
      setTicks(({ [id]: last, ...others }) => (last && last !== own ? { ...others, [id]: last } : others));
    }
  };
  return { isDone: (id: string, done: boolean) => ticks[id]?.done ?? done, tick };
}
