import { sum } from '#/core/stats';

/** The path from the bottom of the hill to the sun, in a drawing of 412 by 290. */
const POINTS = [
  [70, 261],
  [192, 180],
  [452, 270],
  [300, 2],
] as const;
export const WAY_HEIGHT = 290;

const onWay = (t: number, axis: 0 | 1) =>
  (1 - t) ** 3 * POINTS[0][axis] +
  3 * (1 - t) ** 2 * t * POINTS[1][axis] +
  3 * (1 - t) * t * t * POINTS[2][axis] +
  t ** 3 * POINTS[3][axis];

/** The size at a position of the path. It gets smaller with the distance. */
const sizeAt = (t: number) => 1.86 - 1.36 * t;

/** The last step is this far along the path, below the sun. */
const END = 0.93;
const PIECES = 400;

/** For each part of the path, the distance covered so far, measured in steps, which get shorter towards the sun. */
const GONE: readonly number[] = (() => {
  const gone = [0];
  for (let at = 1; at <= PIECES; at++) {
    const [from, to] = [((at - 1) / PIECES) * END, (at / PIECES) * END];
    const long = Math.hypot(onWay(to, 0) - onWay(from, 0), onWay(to, 1) - onWay(from, 1));
    gone.push(gone[at - 1]! + long / sizeAt(from));
  }
  return gone;
})();
const LENGTH = GONE[PIECES]!;

/** The length of a full-size footprint on the path. */
const PRINT = 52;
/** With more steps than this, only the next ten are footprints and the others are dots. */
const MOST_PRINTS = 12;
const NEXT_PRINTS = 10;
const DOT = 0.25;

export type Footprint = { x: number; y: number; size: number; angle: number; isDot: boolean };

/** The positions of all steps. `next` is the index of the first open one. */
export function footprints(count: number, next: number): Footprint[] {
  const from = Math.min(next, count - NEXT_PRINTS);
  const steps = Array.from({ length: count }, (_, at) => ({
    isDot: count > MOST_PRINTS && (at < from || at >= from + NEXT_PRINTS),
  }));
  const strides = steps.slice(1).map(({ isDot }) => (isDot ? DOT : 1));
  const stride = LENGTH / Math.max(1, sum(strides));
  const fit = Math.min(1, stride / PRINT);
  let gone = 0;
  return steps.map(({ isDot }, at) => {
    if (at) gone += strides[at - 1]! * stride;
    const t = (GONE.findIndex((far) => far >= gone - 0.001) / PIECES) * END;
    const [dx, dy] = [onWay(t + 0.01, 0) - onWay(t - 0.01, 0), onWay(t + 0.01, 1) - onWay(t - 0.01, 1)];
    const long = Math.hypot(dx, dy);
    const size = sizeAt(t) * fit;
    const isRight = at % 2 === 1;
    const side = (isRight ? 8 : -8) * size;
    return {
      x: onWay(t, 0) - (dy / long) * side,
      y: onWay(t, 1) + (dx / long) * side,
      size,
      angle: (Math.atan2(dx, -dy) * 180) / Math.PI + (isRight ? 4 : -4),
      isDot,
    };
  });
}
