import { useEffect, useRef } from 'react';

/** What was written and not saved yet is saved when its writer leaves. */
export function useKeptWords(save: () => void): void {
  const latest = useRef(save);
  latest.current = save;
  useEffect(() => () => latest.current(), []);
}
