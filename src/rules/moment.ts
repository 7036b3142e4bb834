import { readDate } from '#/core/days';

/** A stored moment as text: as it was written, or the instant that a number of milliseconds means. */
export function momentText(value: unknown): string | null {
  const date = readDate(value);
  return date && (typeof value === 'string' ? value.trim() : date.toISOString());
}
