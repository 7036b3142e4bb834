import { useEffect, useState } from 'react';

/** A part of the app that is loaded when it is first drawn, or before, so that a tap finds it there. */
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
 * React's own way of waiting for code holds back what arrives early, so that a page doesn't flicker. Here a part
 * shows the moment it is there. One that can't be loaded throws where it would be drawn.
 */
export function useCode<T>(code: Code<T>): T | undefined {
  const [{ part, problem }, setState] = useState<{ part?: T; problem?: unknown }>(() => ({
    part: code.peek(),
  }));
  useEffect(() => {
    if (part) return;
    let isHere = true;
    const settle = (state: { part?: T; problem?: unknown }) => isHere && setState(state);
    code.load().then(
      (loaded) => settle({ part: loaded }),
      (error) => settle({ problem: error ?? new Error('A part of the app could not be loaded') }),
    );
    return () => {
      isHere = false;
    };
  }, [code, part]);
  if (problem) throw problem;
  return part;
}
