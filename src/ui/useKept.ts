import { useRef } from 'react';

/** The last value that was there: what a sheet still shows in the moment in which it leaves. */
export function useKept<T>(value: T | null | undefined): T | null {
  const kept = useRef<T | null>(null);
  if (value != null) kept.current = value;
  return kept.current;
}
