import { useRef } from 'react';

/** The last value that wasn't null, so that a sheet keeps its content while it closes. */
export function useKept<T>(value: T | null | undefined): T | null {
  const kept = useRef<T | null>(null);
  if (value != null) kept.current = value;
  return kept.current;
}
