import { useCallback, useEffect, useRef, useState } from 'react';

export type Told<T> = { answer: T; problem?: undefined } | { problem: Error; answer?: undefined };

/**
 * Questions that take a while, asked one at a time: a new one cancels the one before, and what arrives late, or after
 * the screen has gone, is nobody's answer (null). `busy` ends with the newest, however that ends.
 */
export function useNewest() {
  const running = useRef<AbortController | null>(null);
  const [busy, setBusy] = useState(false);

  const stop = useCallback(() => {
    running.current?.abort();
    running.current = null;
    setBusy(false);
  }, []);

  const ask = useCallback(
    async <T>(question: (signal: AbortSignal) => Promise<T>): Promise<Told<T> | null> => {
      running.current?.abort();
      const own = new AbortController();
      running.current = own;
      setBusy(true);
      const told = await question(own.signal).then(
        (answer) => ({ answer }),
        (problem) => ({ problem: problem instanceof Error ? problem : new Error(String(problem ?? '')) }),
      );
      if (running.current !== own) return null;
      running.current = null;
      setBusy(false);
      return told;
    },
    [],
  );

  useEffect(
    () => () => {
      running.current?.abort();
      running.current = null;
    },
    [],
  );
  return { busy, ask, stop };
}
