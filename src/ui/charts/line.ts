export type LinePoint = { at: number; value: number; x: number; y: number };

type Room = { width: number; height: number; inset: number; above: number; below: number };

/**
 * The positions of the values in a chart, with the extremes and the goal. The scale goes from the lowest to the highest
 * value, not from zero, because the difference between 64 and 67 kg is what matters.
 */
export function onScale(
  values: readonly (number | null)[],
  goal: number | undefined,
  { width, height, inset, above, below }: Room,
) {
  const known = values.flatMap((value, at) => (value == null ? [] : [{ at, value }]));
  const all = [...known.map(({ value }) => value), ...(goal === undefined ? [] : [goal])];
  const [least, most] = [Math.min(...all), Math.max(...all)];
  const steps = Math.max(1, values.length - 1);
  const yOf = (value: number) =>
    // A single value, or several equal ones, are in the middle.
    most === least
      ? (above + height - below) / 2
      : above + ((most - value) / (most - least)) * (height - above - below);
  const points: LinePoint[] = known.map(({ at, value }) => ({
    at,
    value,
    x: inset + (at / steps) * (width - 2 * inset),
    y: yOf(value),
  }));
  const by = (better: (one: number, other: number) => boolean) =>
    points.reduce<LinePoint | undefined>(
      (best, point) => (best && !better(point.value, best.value) ? best : point),
      undefined,
    );
  return {
    points,
    highest: by((one, other) => one > other),
    lowest: by((one, other) => one < other),
    goalAt: goal === undefined ? undefined : yOf(goal),
  };
}

const short = (value: number) => Math.round(value * 10) / 10;

/** The slope of the line at each point: flat at peaks and valleys, otherwise between the slopes on both sides. */
function steepness(points: readonly LinePoint[]): number[] {
  const rises = points.slice(1).map(({ x, y }, at) => (y - points[at]!.y) / (x - points[at]!.x));
  return points.map((_, at) => {
    const [before, after] = [rises[at - 1], rises[at]];
    if (before === undefined || after === undefined) return before ?? after ?? 0;
    return before * after <= 0 ? 0 : (2 * before * after) / (before + after);
  });
}

/** A smooth line that never goes beyond its points, so that it doesn't show a lower minimum than there was. */
export function linePath(points: readonly LinePoint[]): string {
  const steep = steepness(points);
  return points
    .map(({ x, y }, at) => {
      const last = points[at - 1];
      if (!last) return `M${short(x)} ${short(y)}`;
      const third = (x - last.x) / 3;
      const [leaves, arrives] = [last.y + steep[at - 1]! * third, y - steep[at]! * third];
      return `C${short(last.x + third)} ${short(leaves)} ${short(x - third)} ${short(arrives)} ${short(x)} ${short(y)}`;
    })
    .join('');
}
