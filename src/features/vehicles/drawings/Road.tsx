import { StyleSheet, View } from 'react-native';
import Svg, { Defs, Ellipse, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import type { DayKey } from '#/core/days';
import type { VehicleDueItem } from '#/rules/vehicles/due';
import type { Vehicle } from '#/rules/vehicles/record';
import { signWhen } from '#/rules/vehicles/road';
import { dueName } from '#/rules/vehicles/words';
import { mix } from '#/theme/colour';
import { crestAt, DRAWN_WIDTH } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { Photo } from '#/ui/people/Photo';
import { useFrame } from '#/ui/screen/frame';
import { CREST } from '#/ui/surfaces/Hill';
import { useDrawing } from '#/ui/surfaces/useDrawing';
import { Words } from '#/ui/text/Words';
import { Plate } from './Cars';
import { VehicleBehind } from './Vehicles';

/** The position at which the road begins behind the hill, and that of the car. */
const TOP = 26;
const END = 350;
const CAR = 247;
const PHOTO = 104;
const HEIGHT = 410;

/** A position on the road, from 0 at the top of the hill to 1 at the car. */
const at = (t: number) => ({
  y: TOP + (END - TOP) * t,
  width: 3 + 212 * t ** 1.6,
  x: 200 + 200 * Math.sin(t * 5.6 + 1) * Math.max(0, 1 - t) ** 1.3 * (0.25 + t),
});
const STEPS = Array.from({ length: 71 }, (_, step) => 0.012 + step / 60);
const side = (sign: number, inset = 0) =>
  STEPS.map((t) => {
    const { x, y, width } = at(t);
    return `${(x + sign * (width / 2 - inset * width)).toFixed(1)} ${y.toFixed(1)}`;
  });
const between = (left: string[], right: string[]) => `M${left.join('L')}L${right.reverse().join('L')}Z`;
const SURFACE = between(side(-1), side(1));
const EDGES = [-1, 1].map((sign) => between(side(sign, 0.03), side(sign, 0.055)));
const DASHES = [0.08, 0.14, 0.21, 0.29, 0.38, 0.48, 0.59, 0.71].map((t) => {
  const [far, near] = [at(t), at(t + 0.022 + t * 0.05)];
  return `M${far.x - far.width * 0.014} ${far.y}h${far.width * 0.028}L${near.x + near.width * 0.014} ${near.y}h${-near.width * 0.028}Z`;
});
const TREES = [
  [52, 96, 1],
  [70, 100, 0.7],
  [384, 93, 0.75],
  [398, 89, 1],
  [30, 236, 1.5],
  [56, 234, 1.1],
] as const;

/** The signs beside the road, the nearest first: the position of the post, the distance of the board, and the size. */
const SIGNS = [
  { x: 330, y: 302, beside: 14, size: 1.1, most: 124 },
  { x: 100, y: 194, beside: -22, size: 0.96, most: 140 },
  { x: 284, y: 100, beside: 36, size: 0.92, most: 128 },
  { x: 228, y: 76, beside: -34, size: 0.86, most: 122 },
];
export const MOST_SIGNS = SIGNS.length;
/** How far the text on signs grows with the device's text size, because there is little room. */
const MOST_GROWTH = 1.1;

/**
 * The road ahead of a vehicle. Due dates are signs beside it, the nearest first. It must be the first child of a
 * `Hill`.
 */
export function Road({
  dues,
  today,
  vehicle,
}: {
  dues: readonly VehicleDueItem[];
  today: DayKey;
  /** If the vehicle has a photo, it replaces the drawing. */
  vehicle: Vehicle;
}) {
  const { plate, photoUri: photo } = vehicle;
  const { section } = useAccent();
  const { hill, hillFoot } = useAccentColours();
  const { gutter } = useFrame();
  const { scale, left, width } = useDrawing();
  const start = at(0);
  // The road begins at the edge of the hill. Its height has to be computed, because the content of the hill begins
  // lower.
  const top = crestAt(section, (left + start.x * scale) / width) - CREST - start.y * scale;
  const tar = mix(hill, '#0A1A26', 0.42);
  return (
    <View style={{ height: top + (END + 14) * scale, pointerEvents: 'none' }}>
      <View style={[styles.road, { top, width, left: -gutter - spacing.cardPad }]}>
        <Svg
          width={DRAWN_WIDTH * scale}
          height={HEIGHT * scale}
          viewBox={`0 0 ${DRAWN_WIDTH} ${HEIGHT}`}
          style={{ marginLeft: left }}
          aria-hidden
        >
          <Defs>
            <LinearGradient id="tar" x1={0} y1={END - 60} x2={0} y2={END + 12} gradientUnits="userSpaceOnUse">
              <Stop offset={0} stopColor={tar} />
              <Stop offset={1} stopColor={tar} stopOpacity={0} />
            </LinearGradient>
            <LinearGradient
              id="edge"
              x1={0}
              y1={END - 60}
              x2={0}
              y2={END + 12}
              gradientUnits="userSpaceOnUse"
            >
              <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0.55} />
              <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0} />
            </LinearGradient>
          </Defs>
          {TREES.map(([x, y, size]) => (
            <G key={x} transform={`translate(${x} ${y}) scale(${size})`} fill={mix(hill, '#FFFFFF', 0.16)}>
              <Rect x={-1.2} y={-8} width={2.4} height={14} />
              <Ellipse cx={0} cy={-16} rx={8} ry={12} />
            </G>
          ))}
          <Path d={SURFACE} fill="url(#tar)" />
          {EDGES.map((edge) => (
            <Path key={edge} d={edge} fill="url(#edge)" />
          ))}
          {DASHES.map((dash) => (
            <Path key={dash} d={dash} fill="#FFFFFF" opacity={0.85} />
          ))}
          {!photo && (
            <G transform={`translate(${CAR} ${END - 4}) scale(0.76)`}>
              <VehicleBehind vehicle={vehicle} />
            </G>
          )}
        </Svg>
        {photo ? (
          <View
            style={[
              styles.photo,
              { left: left + CAR * scale - PHOTO / 2, top: (END + 2) * scale - PHOTO, width: PHOTO },
            ]}
          >
            <View style={styles.ring}>
              <Photo uri={photo} icon="car-sport" width={PHOTO - 6} round={PHOTO / 2} />
            </View>
            {plate ? (
              <View style={styles.plate}>
                <Svg width={72} height={20} viewBox="-36 -51 72 20" aria-hidden>
                  <Plate plate={plate} />
                </Svg>
              </View>
            ) : null}
          </View>
        ) : null}
        {dues.slice(0, MOST_SIGNS).map((due, place) => {
          const { x, y, beside, size, most } = SIGNS[place]!;
          const board = due.overdue
            ? '#C5262E'
            : mix(hill, '#FFFFFF', Math.min(1, 0.74 + (size - 0.86) * 1.2));
          const ink = due.overdue ? '#FFFFFF' : hillFoot;
          const foot = { left: left + x * scale, top: y * scale };
          return (
            <View
              key={due.id}
              accessible
              role="img"
              aria-label={`${dueName(due)}, ${signWhen(due, today)}`}
              style={[styles.sign, foot]}
            >
              <View style={[styles.shade, { width: 18 * size, left: -9 * size }]} />
              <View
                style={[
                  styles.leg,
                  { width: 4 * size, left: -2 * size, height: 26 * size, backgroundColor: board },
                ]}
              />
              <View
                style={[
                  styles.board,
                  {
                    bottom: 24 * size,
                    left: (beside - most / 2) * scale,
                    width: most * scale,
                  },
                ]}
              >
                <View style={[styles.face, { backgroundColor: board, minWidth: 92 * size }]}>
                  <Words
                    as="h4"
                    center
                    lines={2}
                    color={ink}
                    maxFontSizeMultiplier={MOST_GROWTH}
                    style={{ fontSize: 16.5 * size, lineHeight: 20 * size }}
                  >
                    {dueName(due)}
                  </Words>
                  <Words
                    as="caption"
                    center
                    lines={1}
                    color={ink}
                    maxFontSizeMultiplier={MOST_GROWTH}
                    style={{ fontSize: Math.max(12.5, 13 * size), lineHeight: 16 * size }}
                  >
                    {signWhen(due, today)}
                  </Words>
                </View>
              </View>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  /** Extends beyond the text to the edges of the window. */
  road: { position: 'absolute' },
  photo: { position: 'absolute', alignItems: 'center' },
  ring: { padding: 3, borderRadius: PHOTO / 2, backgroundColor: '#FFFFFF' },
  plate: { marginTop: -16 },
  sign: { position: 'absolute', width: 0, height: 0 },
  shade: { position: 'absolute', top: -2, height: 4, borderRadius: 9, backgroundColor: 'rgba(0,0,0,0.25)' },
  leg: { position: 'absolute', bottom: 0 },
  board: { position: 'absolute', alignItems: 'center' },
  face: { borderRadius: 12, paddingHorizontal: 10, paddingVertical: 5, alignItems: 'center' },
});
