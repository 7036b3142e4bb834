export const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);

export const mean = (values: readonly number[]): number | null =>
  values.length ? sum(values) / values.length : null;

export function median(values: readonly number[]): number | null {
  if (!values.length) return null;
  const sorted = [...values].sort((a, b) => a - b);
  const middle = sorted.length >> 1;
  return sorted.length % 2 ? sorted[middle]! : (sorted[middle - 1]! + sorted[middle]!) / 2;
}

/** Pearson's correlation of pairs, −1 to 1; null with fewer than two pairs or where one side never changes. */
export function correlation(pairs: readonly (readonly [number, number])[]): number | null {
  const [mx, my] = [mean(pairs.map(([x]) => x)), mean(pairs.map(([, y]) => y))];
  if (pairs.length < 2 || mx === null || my === null) return null;
  const spread = (of: (pair: readonly [number, number]) => number) => sum(pairs.map(of));
  const both = spread(([x, y]) => (x - mx) * (y - my));
  const [sx, sy] = [spread(([x]) => (x - mx) ** 2), spread(([, y]) => (y - my) ** 2)];
  return sx && sy ? both / Math.sqrt(sx * sy) : null;
}

/** The place of each value among all, from 1; equal ones share the mean of theirs. */
function ranksOf(values: readonly number[]): number[] {
  const first = new Map<number, number>();
  const last = new Map<number, number>();
  [...values]
    .sort((a, b) => a - b)
    .forEach((value, at) => {
      if (!first.has(value)) first.set(value, at + 1);
      last.set(value, at + 1);
    });
  return values.map((value) => (first.get(value)! + last.get(value)!) / 2);
}

/** Spearman's correlation: whether one side tends to rise with the other, however far. */
export function rankCorrelation(pairs: readonly (readonly [number, number])[]): number | null {
  if (pairs.length < 3) return null;
  const [ones, others] = [ranksOf(pairs.map(([one]) => one)), ranksOf(pairs.map(([, other]) => other))];
  return correlation(ones.map((one, at) => [one, others[at]!] as const));
}

/** The best first, equals in their given order, at most `perGroup` of a group and `most` in all. */
export function rank<T>(
  items: readonly T[],
  score: (item: T) => number,
  options: { most?: number; group?: (item: T) => string; perGroup?: number } = {},
): T[] {
  const { most = Number.POSITIVE_INFINITY, group, perGroup = Number.POSITIVE_INFINITY } = options;
  const taken = new Map<string, number>();
  return items
    .map((item) => ({ item, score: score(item) }))
    .sort((a, b) => b.score - a.score)
    .map(({ item }) => item)
    .filter((item) => {
      if (!group) return true;
      const name = group(item);
      const count = (taken.get(name) ?? 0) + 1;
      taken.set(name, count);
      return count <= perGroup;
    })
    .slice(0, most);
}

export type Point = { x: number; y: number };

/** The slope of the straight line that lies closest to the points; null where there is none. */
export function linRegSlope(points: readonly Point[]): number | null {
  const [mx, my] = [mean(points.map(({ x }) => x)) ?? 0, mean(points.map(({ y }) => y)) ?? 0];
  const spread = sum(points.map(({ x }) => (x - mx) ** 2));
  return spread < 1e-9 ? null : sum(points.map(({ x, y }) => (x - mx) * (y - my))) / spread;
}
