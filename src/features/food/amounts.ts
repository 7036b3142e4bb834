import { readNumber, round } from '#/core/read';

/** "1,235", in both languages: energy and grams are read at a glance, and nobody counts their decimals. */
export const amount = (value: unknown): string =>
  round(readNumber(value) ?? 0).toLocaleString('en-US', { useGrouping: 'always' });
