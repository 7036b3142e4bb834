import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { SunriseWindow } from '#/ui/surfaces/SunriseWindow';
import { useColors } from '#/ui/theme';

type Look = { x: number; y: number; size: number; turn: number; paper?: string; shade: string; fold: string };

/** A paper plane that flies to the right. */
const Plane = ({ x, y, size, turn, paper = '#FFFFFF', shade, fold }: Look) => (
  <G transform={`translate(${x} ${y}) rotate(${turn}) scale(${size}) translate(-50 -30)`}>
    <Path d="M100 12L30 40L37 62L50 45Z" fill={fold} />
    <Path d="M100 12L0 22L30 40Z" fill={paper} />
    <Path d="M100 12L37 62L40 44Z" fill={shade} />
    <Path d="M100 12L50 45L76 58Z" fill={paper} />
  </G>
);

function useWhitePaper() {
  const { accent } = useAccentColours();
  const { isDark } = useColors();
  return isDark
    ? { shade: '#C9B3B8', fold: '#9A7F86' }
    : { shade: '#F3D9DA', fold: mix('#FFFFFF', accent, 0.42) };
}

type Spot = readonly [number, number];
type Curve = readonly [Spot, Spot, Spot, Spot];

/** The flight path up to the plane, with a loop, and the rest up to the sun. */
const FLOWN: readonly Curve[] = [
  [
    [-8, 186],
    [22, 184],
    [58, 170],
    [66, 144],
  ],
  [
    [66, 144],
    [72, 122],
    [38, 118],
    [42, 142],
  ],
  [
    [42, 142],
    [46, 168],
    [78, 162],
    [104, 148],
  ],
];
const AHEAD: readonly Curve[] = [
  [
    [232, 112],
    [256, 138],
    [290, 142],
    [312, 120],
  ],
  [
    [312, 120],
    [326, 104],
    [334, 94],
    [342, 80],
  ],
];
const LAST: readonly Curve[] = [
  ...FLOWN,
  [
    [104, 148],
    [150, 128],
    [190, 150],
    [236, 120],
  ],
];

function pointOn([a, b, c, d]: Curve, share: number): Spot {
  const rest = 1 - share;
  const at = (axis: 0 | 1) =>
    rest ** 3 * a[axis] +
    3 * rest ** 2 * share * b[axis] +
    3 * rest * share ** 2 * c[axis] +
    share ** 3 * d[axis];
  return [at(0), at(1)];
}

/** Points on the path at equal distances. */
function along(way: readonly Curve[], count: number): Spot[] {
  const fine = way.flatMap((curve) => Array.from({ length: 80 }, (_, at) => pointOn(curve, at / 80)));
  const far = [0];
  for (let at = 1; at < fine.length; at++)
    far.push(far[at - 1]! + Math.hypot(fine[at]![0] - fine[at - 1]![0], fine[at]![1] - fine[at - 1]![1]));
  return Array.from(
    { length: count },
    (_, at) => fine[far.findIndex((one) => one >= (far.at(-1)! * at) / (count - 1) - 0.01)]!,
  );
}
const DOTS = { flown: along(FLOWN, 28), ahead: along(AHEAD, 17), last: along(LAST, 42) };

/** Which dots of the path stand for a step, evenly distributed. */
const marks = (steps: number, dots: number) =>
  new Set(Array.from({ length: steps }, (_, at) => Math.floor(((at + 0.5) * dots) / steps)));

/** The maximum number of steps that are drawn. */
const MOST = 8;
const WIDTH = 412;

/**
 * A plan as a paper plane on its way to the sun. Filled dots are completed steps, rings are open ones. At the end the
 * plane has reached the sun.
 */
export const Flight = memo(function Flight({ done, total }: { done: number; total: number }) {
  const { accent, nearHill } = useAccentColours();
  const { isDark } = useColors();
  const { width, gutter } = useFrame();
  const paper = useWhitePaper();
  const line = isDark ? mix(nearHill, '#FFFFFF', 0.66) : accent;
  const share = total > MOST ? MOST / total : 1;
  const [gone, all] = [Math.round(done * share), Math.round(total * share)];
  const hasArrived = done >= total;
  const flown = hasArrived ? DOTS.last : DOTS.flown;
  const full = marks(gone, flown.length);
  const open = marks(Math.max(0, all - gone - 1), DOTS.ahead.length);
  return (
    <View style={[styles.sky, { marginHorizontal: -gutter, width }]} aria-hidden>
      <Svg width={WIDTH} height={214} style={styles.flight}>
        {flown.map(([x, y], at) => (
          <Circle key={at} cx={x} cy={y} r={full.has(at) ? 4.6 : 1.8} fill={line} />
        ))}
        {!hasArrived &&
          DOTS.ahead.map(([x, y], at) =>
            open.has(at) ? (
              <Circle key={at} cx={x} cy={y} r={3.6} stroke={line} strokeWidth={1.7} fill="none" />
            ) : (
              <Circle key={at} cx={x} cy={y} r={1.2} fill={line} opacity={0.7} />
            ),
          )}
        <Plane x={hasArrived ? 292 : 166} y={hasArrived ? 96 : 120} size={1.3} turn={-8} {...paper} />
      </Svg>
    </View>
  );
});

const FAR = 84;

/** The progress of a plan, for a row. There is a ring at the end until it is completed. */
export function Far({ share }: { share: number }) {
  const { accent } = useAccentColours();
  const { background } = useColors();
  const x = 14 + (FAR - 27) * share - (share < 1 ? 8 * share : 0);
  const pale = mix(accent, background, 0.35);
  return (
    <Svg width={FAR} height={26} aria-hidden>
      {share < 1 && <Circle cx={FAR - 5} cy={9} r={3.6} stroke={pale} strokeWidth={1.6} fill="none" />}
      {x > 16 && (
        <Path
          d={`M2 21Q${x / 2} 20 ${x - 12} 15`}
          stroke={accent}
          strokeWidth={2}
          strokeDasharray="0.5 5"
          strokeLinecap="round"
          fill="none"
        />
      )}
      <Plane
        x={x}
        y={11}
        size={0.24}
        turn={-8}
        paper={accent}
        shade={pale}
        fold={mix(accent, '#000000', 0.25)}
      />
    </Svg>
  );
}

/** The paper plane before the start, on a hill before sunrise. */
export function WaitingPlane() {
  const paper = useWhitePaper();
  return (
    <View style={styles.window}>
      <SunriseWindow size={284} />
      <Svg width={284} height={284} viewBox="0 0 264 264" style={styles.over} aria-hidden>
        <Plane x={124} y={166} size={1.12} turn={10} {...paper} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  sky: { height: 144, pointerEvents: 'none' },
  flight: { position: 'absolute', right: 0, top: -36 },
  window: { alignSelf: 'center' },
  over: { position: 'absolute', left: 0, top: 0 },
});
