import { clamp } from '#/core/read';
import { BACK, type DrawnPart, EDGE, FRONT, type Point } from './drawing';

// The human figure: its outlines, the parts it is made of and where each of them lies. One drawing of half a body
// gives both halves, and him and her.

export type Gender = 'male' | 'female';
export type Side = 'front' | 'back';

/** The measures of the picture: whoever draws over a figure takes the same box. */
const FRAMES = {
  male: { viewBox: '0 0 724 1448', top: 168, height: 1183, axis: 363 },
  female: { viewBox: '-50 -40 734 1538', top: 88, height: 1345, axis: 320 },
} as const;

/** Where a figure stands in the picture: its middle, and from where to where it reaches. */
export const standOf = (gender: Gender): { axis: number; top: number; height: number } => FRAMES[gender];

/** At a scale of 1 a figure stands in a box of these points. */
export const BOX = { width: 200, height: 400 };

/** How the picture lies in its box: which of its points is in the corner, and how large a unit of it is shown. */
export function fitOf(gender: Gender, scale: number) {
  const [left, top, width, height] = FRAMES[gender].viewBox.split(' ').map(Number) as Box;
  const size = scale * Math.min(BOX.width / width, BOX.height / height);
  return {
    size,
    left: left + width / 2 - (scale * BOX.width) / 2 / size,
    top: top + height / 2 - (scale * BOX.height) / 2 / size,
  };
}
type Box = [left: number, top: number, width: number, height: number];

type Curve = readonly (readonly [down: number, value: number])[];

/** How much narrower or wider she is than he, at each height. */
const HER_WIDTH: Curve = [
  [0, 0.94],
  [100, 0.92],
  [140, 0.84],
  [200, 0.87],
  [262, 0.9],
  [330, 0.86],
  [400, 0.86],
  [450, 0.98],
  [510, 1.1],
  [560, 1.07],
  [640, 1],
  [735, 0.95],
  [820, 0.94],
  [930, 0.92],
  [1000, 0.9],
];

/** The middle line of his arm. Hers is closer to the body, and slimmer. */
const ARM: Curve = [
  [170, 112],
  [290, 129],
  [375, 146],
  [470, 167],
  [570, 178],
];
const HER_ARM_CLOSER = 17;
const HER_ARM_WIDTH = 0.82;

function at(curve: Curve, down: number): number {
  const next = curve.findIndex(([height]) => height >= down);
  if (next <= 0) return (next < 0 ? curve.at(-1) : curve[0])![1];
  const [from, low] = curve[next - 1]!;
  const [to, high] = curve[next]!;
  return low + ((high - low) * (down - from)) / (to - from);
}

function asHers(out: number, down: number, arm?: boolean): number {
  const middle = at(ARM, down);
  return arm ? middle - HER_ARM_CLOSER + (out - middle) * HER_ARM_WIDTH : out * at(HER_WIDTH, down);
}

type Placed = { x: number; y: number; corner: boolean };

function place(points: readonly Point[], gender: Gender, arm?: boolean): Placed[] {
  const { top, height, axis } = FRAMES[gender];
  return points.map(([out, down, corner]) => ({
    x: axis + ((gender === 'female' ? asHers(out, down, arm) : out) * height) / 1000,
    y: top + (down * height) / 1000,
    corner: corner === 1,
  }));
}

const mirrored = (points: readonly Placed[], gender: Gender): Placed[] =>
  points.map((point) => ({ ...point, x: 2 * FRAMES[gender].axis - point.x }));

/** Both halves of a line that begins and ends in the middle. */
const closed = (half: readonly Placed[], gender: Gender): Placed[] => [
  ...half,
  ...mirrored(half.slice(1, -1).reverse(), gender),
];

const short = (value: number) => Math.round(value * 10) / 10;

/** A closed outline that bends softly through all its points. */
function outline(points: readonly Placed[]): string {
  const near = (index: number) => points[(index + points.length) % points.length]!;
  /** The control point of the curve that leaves a point (1), or that arrives at it (-1). */
  const aim = (index: number, way: 1 | -1) => {
    const { x, y, corner } = near(index);
    const [before, after] = corner ? [near(index), near(index)] : [near(index - 1), near(index + 1)];
    return `${short(x + (way * (after.x - before.x)) / 6)} ${short(y + (way * (after.y - before.y)) / 6)}`;
  };
  const start = near(0);
  const bends = points.map((_, index) => {
    const end = near(index + 1);
    return `C${aim(index, 1)} ${aim(index + 1, -1)} ${short(end.x)} ${short(end.y)}`;
  });
  return `M${short(start.x)} ${short(start.y)}${bends.join('')}Z`;
}

/** Where a muscle lies: the middle of its half of the body, and how far it reaches. */
export type Spot = { cx: number; cy: number; w: number; h: number };

function spotOf(points: readonly Placed[]): Spot {
  const xs = points.map(({ x }) => x);
  const ys = points.map(({ y }) => y);
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  return { cx: short((left + right) / 2), cy: short((top + bottom) / 2), w: right - left, h: bottom - top };
}

const cornersOf = (points: readonly Placed[]): Point[] => points.map(({ x, y }) => [x, y]);

export type BodyPart = {
  slug: string;
  /** Its shapes, those of both halves. */
  paths: readonly string[];
  /** One in each half of the body, or one in the middle. */
  spots: readonly Spot[];
  /** The corners of each shape, to tell what lies under a finger. */
  areas: readonly (readonly Point[])[];
};

export type BodyOutline = { viewBox: string; edge: string; parts: readonly BodyPart[] };

function draw(gender: Gender, side: Side): BodyOutline {
  const shapes = new Map<string, { halves: Placed[][]; whole: boolean }>();
  for (const part of side === 'front' ? FRONT : BACK) {
    const points = place((gender === 'female' && part.hers) || part.points, gender, part.arm);
    const known = shapes.get(part.slug) ?? { halves: [], whole: part.whole === true };
    known.halves.push(points);
    shapes.set(part.slug, known);
  }
  const edge = EDGE.flatMap(({ points, arm }) => place(points, gender, arm));
  return {
    viewBox: FRAMES[gender].viewBox,
    edge: outline(closed(edge, gender)),
    parts: [...shapes].map(([slug, { halves, whole }]) => {
      if (whole) {
        const all = halves.map((half) => closed(half, gender));
        return { slug, paths: all.map(outline), spots: [spotOf(all.flat())], areas: all.map(cornersOf) };
      }
      const others = halves.map((half) => mirrored(half, gender));
      return {
        slug,
        paths: [...halves, ...others].map(outline),
        spots: [spotOf(halves.flat()), spotOf(others.flat())],
        areas: [...halves, ...others].map(cornersOf),
      };
    }),
  };
}

const drawn = new Map<string, BodyOutline>();

/** A figure from one side, worked out when it is first shown. */
export function bodyOutline(gender: Gender, side: Side): BodyOutline {
  const name = `${gender} ${side}`;
  const known = drawn.get(name) ?? draw(gender, side);
  drawn.set(name, known);
  return known;
}

/** The parts of a side by their names, in the order in which they are drawn. */
export const partsOf = (side: Side): string[] => [
  ...new Set((side === 'front' ? FRONT : BACK).map((part: DrawnPart) => part.slug)),
];

/** Whether a point lies within an area, and else how far it is from its edge. */
function distanceTo(area: readonly Point[], x: number, y: number): number {
  let isInside = false;
  let nearest = Number.POSITIVE_INFINITY;
  area.forEach(([x1, y1], index) => {
    const [x2, y2] = area[(index + 1) % area.length]!;
    if (y1 > y !== y2 > y && x < x1 + ((y - y1) * (x2 - x1)) / (y2 - y1)) isInside = !isInside;
    const along = ((x - x1) * (x2 - x1) + (y - y1) * (y2 - y1)) / ((x2 - x1) ** 2 + (y2 - y1) ** 2 || 1);
    const share = clamp(along, 0, 1);
    nearest = Math.min(nearest, Math.hypot(x - x1 - share * (x2 - x1), y - y1 - share * (y2 - y1)));
  });
  return isInside ? 0 : nearest;
}

/** The part under a finger, which may miss it by `reach`: some muscles are thinner than a fingertip. */
export function partAt({ parts }: BodyOutline, x: number, y: number, reach = 0): string | null {
  let found: string | null = null;
  let least = reach;
  for (const { slug, areas } of parts) {
    const distance = Math.min(...areas.map((area) => distanceTo(area, x, y)));
    // What is drawn later lies on top.
    if (distance <= least) [found, least] = [slug, distance];
  }
  return found;
}
