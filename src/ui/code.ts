import { startTransition, useEffect, useState } from 'react';

/** A part of the app that is loaded when it is first drawn, or earlier with `load`. */
export type Code<T> = { peek: () => T | undefined; load: () => Promise<T> };

export function createCode<T>(importPart: () => Promise<T>): Code<T> {
  let loaded: T | undefined;
  return {
    peek: () => loaded,
    load: async () => {
      loaded ??= await importPart();
      return loaded;
    },
  };
}

/**
 * The loaded part, or undefined until then. Unlike React's `lazy` and `Suspense`, which may delay a part that has
 * already arrived, it appears at once. If it can't be loaded, this throws, so that an error boundary can handle it. With
 * null nothing is loaded.
 * With `isLater` the part is drawn in slices, and a tap doesn't have to wait for it.
 */
export function useCode<T>(code: Code<T> | null, isLater = false): T | undefined {
  const [{ part, problem }, setState] = useState<{ part?: T; problem?: unknown }>(() => ({
    part: code?.peek(),
  }));
  useEffect(() => {
    if (part || !code) return;
    let isHere = true;
    const settle = (state: { part?: T; problem?: unknown }) => {
      if (!isHere) return;
      if (isLater) startTransition(() => setState(state));
      else setState(state);
    };
    code.load().then(
      (loaded) => settle({ part: loaded }),
      (error) => settle({ problem: error ?? new Error('A part of the app could not be loaded') }),
    );
    return () => {
      isHere = false;
    };
  }, [code, part, isLater]);
  if (problem) throw problem;
  return part;
}
