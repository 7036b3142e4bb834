import { useCallback, useEffect, useRef, useState } from 'react';

export type Told<T> = { answer: T; problem?: undefined } | { problem: Error; answer?: undefined };

/**
 * Runs one request at a time. A new one cancels the last, whose `ask` then returns null, as it does after unmounting.
 * An error is returned as `problem`, not thrown. `busy` is true until the newest request has ended.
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
