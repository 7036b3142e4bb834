import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { clamp } from '#/core/read';
import { FASTING_PHASES, type FastingPhase } from '#/data/fasting/phases';
import { pickText } from '#/i18n/pick';
import { dimensions, onHill } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useMarks } from '#/ui/charts/marks';
import { Words } from '#/ui/text/Words';
import { useSvgId } from '#/ui/useSvgId';

/** The ring has a gap at the bottom, where the start and end of the fast are written. */
const SWEEP = 290;
const FROM = -SWEEP / 2;
const GAP = 6.4;
const RADIUS = 106;
const STROKE = 18;
/** The distance from the ring to the name of a phase. */
const AWAY = 18;
const NAME_WIDTH = 76;
/** The longest word of a name isn't broken. */
const LEAST_NAME = 70;
/** Pieces shorter than this many degrees don't show their name. */
const NAMED_FROM = 40;

/** The colours of the phases, from dusk to sunrise and into the next day. */
const LIGHT: readonly (readonly [string, string])[] = [
  ['#FFA95C', '#FF8D72'],
  ['#FF8B88', '#E996C6'],
  ['#CFA3EA', '#A8B6F7'],
  ['#FFB48C', '#FFD97F'],
  ['#FFE08F', '#C9E7A4'],
  ['#A9E3BF', '#94D4EE'],
  ['#A5C3F8', '#CBB4F4'],
];

const spot = (centre: number, radius: number, degrees: number): [x: number, y: number] => {
  const angle = (degrees * Math.PI) / 180;
  return [centre + radius * Math.sin(angle), centre - radius * Math.cos(angle)];
};

function arc(centre: number, radius: number, from: number, to: number): string {
  const [start, end] = [spot(centre, radius, from), spot(centre, radius, to)];
  return `M${start.join(' ')}A${radius} ${radius} 0 ${to - from > 180 ? 1 : 0} 1 ${end.join(' ')}`;
}

/** One fast of the week as a small ring. */
export function SmallFast({
  share,
  faint = false,
  children,
  size = 42,
}: {
  share: number;
  /** The fast was shorter than planned, so it is drawn paler. */
  faint?: boolean;
  children?: ReactNode;
  size?: number;
}) {
  const { full, track } = useMarks();
  const stroke = Math.round(size / 8.4);
  const [centre, radius] = [size / 2, (size - stroke) / 2];
  const line = { strokeWidth: stroke, strokeLinecap: 'round', fill: 'none' } as const;
  return (
    <View style={[styles.middle, { width: size, height: size }]}>
      <Svg width={size} height={size} style={styles.drawing} aria-hidden>
        <Path d={arc(centre, radius, FROM, -FROM)} stroke={track} {...line} />
        {share > 0.01 && (
          <Path
            d={arc(centre, radius, FROM, FROM + SWEEP * clamp(share, 0, 1))}
            stroke={full}
            strokeOpacity={faint ? 0.5 : 1}
            {...line}
          />
        )}
      </Svg>
      {children}
    </View>
  );
}

/** How far the names may reach into the margins of the page. */
const BEYOND = 14;
const radiusIn = (width: number, isNamed: boolean) =>
  Math.min(RADIUS, width / 2 - (isNamed ? NAME_WIDTH - BEYOND : STROKE));
/** The width available for text inside the ring, if the drawing is `width` wide. */
export const insideArc = (width: number, isNamed: boolean) => 2 * radiusIn(width, isNamed) - STROKE - 16;
/** The same on a phone of average width. */
export const WIDEST_INSIDE = 2 * RADIUS - STROKE - 16;

type Piece = { phase: FastingPhase; from: number; to: number };

function piecesOf(goalHours: number): Piece[] {
  const at = (hours: number) => FROM + (SWEEP * hours) / goalHours;
  return FASTING_PHASES.filter(({ minHours }) => minHours < goalHours).map((phase, index) => ({
    phase,
    from: at(phase.minHours),
    to: at(Math.min(goalHours, FASTING_PHASES[index + 1]?.minHours ?? goalHours)),
  }));
}

/**
 * The fast as a ring with a piece for each phase of the body, and a needle at the current time. If `hours` is null, no
 * fast is running and the ring is empty.
 */
export function FastArc({
  hours,
  goalHours,
  width,
  shown,
  onPhase,
  children,
}: {
  hours: number | null;
  goalHours: number;
  /** The width of the whole drawing, including the names beside the ring. */
  width: number;
  shown?: string;
  /** Without it no phase has a name: who must not fast doesn't read of burning fat. */
  onPhase?: (phase: FastingPhase) => void;
  children?: ReactNode;
}) {
  const id = useSvgId();
  const isNamed = onPhase !== undefined;
  const radius = radiusIn(width, isNamed);
  const size = 2 * radius + STROKE + 8;
  const centre = size / 2;
  const line = { strokeWidth: STROKE, strokeLinecap: 'round', fill: 'none' } as const;
  const now = hours === null ? null : FROM + (SWEEP * Math.min(hours, goalHours)) / goalHours;
  const pieces = piecesOf(goalHours);
  const needle = now === null ? null : [radius - 15, radius + 15].map((r) => spot(centre, r, now));
  return (
    <View style={{ width, height: size }}>
      <View style={[styles.ring, { left: (width - size) / 2, width: size, height: size }]}>
        <Svg width={size} height={size} style={styles.drawing} aria-hidden>
          <Defs>
            {pieces.map(({ phase, from, to }, at) => {
              const [[x1, y1], [x2, y2]] = [spot(centre, radius, from), spot(centre, radius, to)];
              const [first, last] = LIGHT[at % LIGHT.length]!;
              return (
                <LinearGradient
                  key={phase.id}
                  id={`${id}${at}`}
                  gradientUnits="userSpaceOnUse"
                  {...{ x1, y1, x2, y2 }}
                >
                  <Stop offset={0} stopColor={first} />
                  <Stop offset={1} stopColor={last} />
                </LinearGradient>
              );
            })}
          </Defs>
          {pieces.map(({ phase, from, to }, at) => {
            const isShort = to - from < 2 * GAP + 1;
            const [start, end] = isShort ? [from + 1, to - 1] : [from + GAP, to - GAP];
            const lit = now === null ? start : clamp(now - 3, start, end);
            return [
              lit < end && (
                <Path key={phase.id} d={arc(centre, radius, start, end)} stroke={onHill.track} {...line} />
              ),
              lit > start && (
                <Path
                  key={`${phase.id} lit`}
                  d={arc(centre, radius, start, lit)}
                  stroke={`url(#${id}${at})`}
                  {...line}
                  strokeLinecap={lit < end ? 'butt' : 'round'}
                />
              ),
              // The current piece has a straight end at the needle, so its round start is drawn separately.
              lit > start && lit < end && (
                <Path
                  key={`${phase.id} begins`}
                  d={arc(centre, radius, start, start + 0.1)}
                  stroke={LIGHT[at % LIGHT.length]![0]}
                  {...line}
                />
              ),
            ];
          })}
          {needle && (
            <Path
              d={`M${needle[0]!.join(' ')}L${needle[1]!.join(' ')}`}
              stroke={onHill.text}
              strokeWidth={3}
              strokeLinecap="round"
            />
          )}
        </Svg>
        <View style={[styles.words, { width: insideArc(width, isNamed) }]}>{children}</View>
      </View>
      {pieces.map(({ phase, from, to }, at) => {
        const isShown = phase.id === shown;
        if (!onPhase || (to - from < NAMED_FROM && !isShown)) return null;
        const [x, y] = spot(0, radius + STROKE / 2 + AWAY, (from + to) / 2);
        const isRight = x > 0;
        const side = width / 2 + Math.abs(x);
        return (
          <ScalePressable
            key={phase.id}
            onPress={() => onPhase(phase)}
            accessibilityLabel={pickText(phase.name)}
            hitSlop={dimensions.hitSlopLarge}
            style={[
              styles.name,
              { top: centre + y - 10, maxWidth: Math.max(LEAST_NAME, width - side + 18) },
              isRight ? { left: side - 8 } : { right: side - 8 },
            ]}
          >
            <Words
              as="caption"
              maxFontSizeMultiplier={1.1}
              color={isShown ? LIGHT[at % LIGHT.length]![1] : onHill.text}
              style={!isRight && styles.toRight}
            >
              {pickText(phase.name)}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  drawing: { position: 'absolute', top: 0, left: 0 },
  ring: { position: 'absolute', top: 0, alignItems: 'center', justifyContent: 'center' },
  words: { alignItems: 'center' },
  name: { position: 'absolute' },
  toRight: { textAlign: 'right' },
});
