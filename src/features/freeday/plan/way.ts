/** A point of the path with its width, which grows towards the front. */
export type WayPoint = readonly [x: number, y: number, width: number];

const STEPS = 14;

/** A smooth curve through four numbers (Catmull-Rom): its value between `b` (t = 0) and `c` (t = 1). */
const between = (a: number, b: number, c: number, d: number, t: number): number =>
  0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3);

/** The outline of the path, to be filled. */
export function wayPath(points: readonly WayPoint[]): string {
  const at = (index: number) => points[Math.max(0, Math.min(points.length - 1, index))]!;
  const line: WayPoint[] = points.slice(1).flatMap((_, index) =>
    Array.from({ length: STEPS }, (_, step): WayPoint => {
      const [a, b, c, d] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
      const t = step / STEPS;
      return [0, 1, 2].map((part) =>
        between(a[part]!, b[part]!, c[part]!, d[part]!, t),
      ) as unknown as WayPoint;
    }),
  );
  line.push(at(points.length - 1));
  const sides = line.map(([x, y, width], index) => {
    const [beforeX, beforeY] = line[Math.max(0, index - 1)]!;
    const [afterX, afterY] = line[Math.min(line.length - 1, index + 1)]!;
    const length = Math.hypot(afterX - beforeX, afterY - beforeY) || 1;
    const [across, along] = [
      (-(afterY - beforeY) / length) * (width / 2),
      ((afterX - beforeX) / length) * (width / 2),
    ];
    return { left: [x + across, y + along], right: [x - across, y - along] };
  });
  const write = (point: readonly number[]) => point.map((value) => value.toFixed(1)).join(' ');
  return `M${[...sides.map(({ left }) => write(left)), ...sides.reverse().map(({ right }) => write(right))].join('L')}Z`;
}
