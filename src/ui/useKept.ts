import { useRef } from 'react';
import { recordOr } from '#/core/read';

/** The last value that wasn't null, so that a sheet keeps its content while it closes. */
export function useKept<T>(value: T | null | undefined): T | null {
  const kept = useRef<T | null>(null);
  if (value != null) kept.current = value;
  return kept.current;
}

/**
 * The record of a form as it is now. A debt may be paid in another window while its name is changed here, and saving the
 * name mustn't bring the old balance back.
 */
export function useLatest<Opened, Stored extends { id: string }>(
  opened: Opened | null | undefined,
  records: readonly Stored[],
): Opened | Stored | null {
  const shown = useKept(opened);
  const { id } = recordOr(shown);
  return records.find((record) => record.id === id) ?? shown;
}
