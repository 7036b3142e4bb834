import { sum } from '#/core/stats';

export type Part = { start: number; size: number };

/**
 * Divides a length in proportion to amounts, with a gap between the parts. Every part has at least the size `least`, so
 * that a small one stays visible. If all amounts are 0, the parts are equal.
 */
export function divide(
  length: number,
  amounts: readonly number[],
  { gap, least }: { gap: number; least: number },
): Part[] {
  const total = sum(amounts);
  const room = Math.max(0, length - gap * (amounts.length - 1) - least * amounts.length);
  let start = 0;
  return amounts.map((amount) => {
    const size = least + room * (total > 0 ? amount / total : 1 / amounts.length);
    const part = { start, size };
    start += size + gap;
    return part;
  });
}
