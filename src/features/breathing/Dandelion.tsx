import { memo, useMemo } from 'react';
import Svg, { Path } from 'react-native-svg';

const HAIRS = 9;
/** How far the hairs of a seed are spread, in degrees to each side. */
const SPREAD = 78;
const SEEDS = 30;
const GRAIN = '#F7C4B2';

/** The three layers of seeds from outside to inside: their distance from the centre and the length of their hairs. */
const LAYERS = [
  { reach: 0.8, hair: 0.2, opacity: 0.95 },
  { reach: 0.64, hair: 0.18, opacity: 0.5 },
  { reach: 0.5, hair: 0.15, opacity: 0.26 },
] as const;

/** A direction in degrees, clockwise from the top, as a vector of this length. */
const towards = (degrees: number, length: number): [x: number, y: number] => {
  const angle = (degrees * Math.PI) / 180;
  return [Math.sin(angle) * length, -Math.cos(angle) * length];
};

/** A pseudo-random number from 0 to 1 that is always the same for the same seed. */
const uneven = (seed: number) => {
  const value = Math.sin(seed * 127.1 + 11.7) * 43758.5453;
  return value - Math.floor(value);
};

const short = (value: number) => value.toFixed(1);

/** A seed with its hairs, at the distance `length` from its lower end. */
function seedPath(x: number, y: number, degrees: number, length: number, hair: number): string {
  const [stemX, stemY] = towards(degrees, length);
  const hairs = Array.from({ length: HAIRS }, (_, at) => {
    const angle = -SPREAD + (2 * SPREAD * at) / (HAIRS - 1);
    const [bendX, bendY] = towards(degrees + angle * 0.5, hair * 0.55);
    const [endX, endY] = towards(degrees + angle * 0.88, hair);
    return `M${short(x + stemX)} ${short(y + stemY)}q${short(bendX)} ${short(bendY)} ${short(endX)} ${short(endY)}`;
  });
  return `M${short(x)} ${short(y)}l${short(stemX)} ${short(stemY)}${hairs.join('')}`;
}

type Seed = { degrees: number; hairs: string; grain: string };

/** Scales the drawing down a little, because the hairs of the outer seeds extend beyond the head. */
const WITHIN = 0.94;

/** All seeds of a flower, layer by layer. */
function headOf(radius: number, core: number): Seed[][] {
  const own = WITHIN * radius;
  return LAYERS.map(({ reach, hair }, layer) =>
    Array.from({ length: SEEDS }, (_, at) => {
      const degrees = (360 / SEEDS) * (at + layer / 3) + (uneven(at + layer * 50) - 0.5) * 5;
      const length = reach * own * (0.97 + 0.08 * uneven(at * 3 + layer)) - core;
      const [x, y] = towards(degrees, core);
      const [grainX, grainY] = towards(degrees, core + 2);
      const [endX, endY] = towards(degrees, 5);
      return {
        degrees: (degrees + 360) % 360,
        hairs: seedPath(radius + x, radius + y, degrees, Math.max(4, length), own * hair),
        grain: `M${short(radius + grainX)} ${short(radius + grainY)}l${short(endX)} ${short(endY)}`,
      };
    }),
  );
}

/** The head of a dandelion. `flown` is the share of its seeds that are gone, clockwise from the top. */
export const Dandelion = memo(function Dandelion({
  radius,
  core,
  flown = 0,
}: {
  radius: number;
  /** The radius of the centre, which the caller draws. */
  core: number;
  flown?: number;
}) {
  const head = useMemo(() => headOf(radius, core), [radius, core]);
  const left = head.map((layer) => layer.filter(({ degrees }) => degrees >= flown * 360));
  return (
    <Svg width={2 * radius} height={2 * radius} aria-hidden>
      {LAYERS.map(({ opacity, reach }, layer) => (
        <Path
          key={reach}
          d={left[layer]!.map(({ hairs }) => hairs).join('') || 'M0 0'}
          fill="none"
          stroke="#FFFFFF"
          strokeOpacity={opacity}
          strokeWidth={0.95}
          strokeLinecap="round"
        />
      )).reverse()}
      <Path
        d={
          left
            .slice(0, 2)
            .flat()
            .map(({ grain }) => grain)
            .join('') || 'M0 0'
        }
        stroke={GRAIN}
        strokeWidth={2.4}
        strokeLinecap="round"
      />
    </Svg>
  );
});

/** The position of a flying seed, its direction, and its length. */
export type Flying = readonly [x: number, y: number, degrees: number, length: number];

/** Flying seeds. */
export const FlyingSeeds = memo(function FlyingSeeds({
  seeds,
  width,
  height,
}: {
  seeds: readonly Flying[];
  width: number;
  height: number;
}) {
  return (
    <Svg width={width} height={height} aria-hidden>
      <Path
        d={seeds.map(([x, y, degrees, length]) => seedPath(x, y, degrees, length, length * 0.79)).join('')}
        fill="none"
        stroke="#FFFFFF"
        strokeOpacity={0.92}
        strokeWidth={1.05}
        strokeLinecap="round"
      />
      <Path
        d={seeds
          .map(([x, y, degrees, length]) => {
            const [endX, endY] = towards(degrees, length * 0.26);
            return `M${x} ${y}l${short(endX)} ${short(endY)}`;
          })
          .join('')}
        stroke={GRAIN}
        strokeWidth={2.3}
        strokeLinecap="round"
      />
    </Svg>
  );
});
