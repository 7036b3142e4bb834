import { type ReactNode, useEffect, useMemo, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Line } from 'react-native-svg';
import { clamp } from '#/core/read';
import { isMotionReduced } from '#/platform/reducedMotion';
import { mix } from '#/theme/colour';
import { motion, radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ANIMATION_TIMINGS, useAnimatedValue } from '#/ui/motion';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { percent, type Spoken, spoken, useGrownValues, useMarks } from './marks';

// Use `Tally` for things that are counted, `Bar` for amounts, `DayColumns` for days, and `Ring` for a whole with parts.
// The needle on a bar or ring marks what would be reached by now at an even pace.

/** A bar divided into segments: five of seven. */
export function Tally({
  done,
  total,
  color,
  height = 10,
  label,
  style,
}: Spoken & { done: number; total: number; color?: string; height?: number }) {
  const { full, track } = useMarks(color);
  return (
    <View {...spoken(label)} style={[styles.segments, style]}>
      {Array.from({ length: Math.max(0, Math.round(total)) }, (_, at) => (
        <View key={at} style={[styles.segment, { height, backgroundColor: at < done ? full : track }]} />
      ))}
    </View>
  );
}

/** A width that is animated when it changes. */
function useGrowing(share: number) {
  const grown = useAnimatedValue(share);
  const last = useRef(share);
  useEffect(() => {
    if (last.current === share) return;
    last.current = share;
    if (isMotionReduced()) {
      grown.setValue(share);
      return;
    }
    Animated.timing(grown, {
      toValue: share,
      duration: motion.duration.base,
      easing: ANIMATION_TIMINGS.easing,
      useNativeDriver: false,
    }).start();
  }, [grown, share]);
  return useMemo(
    () => grown.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'], extrapolate: 'clamp' }),
    [grown],
  );
}

/**
 * A bar for amounts: money, grams, hours. If `share` is above 1, the full width stands for what was used and the excess
 * is red. `next` is what the entry being edited would add.
 */
export function Bar({
  share,
  pace,
  next = 0,
  color,
  rest,
  height = 6,
  label,
  style,
}: Spoken & {
  share: number;
  pace?: number;
  next?: number;
  color?: string;
  /** The colour of the empty part. */
  rest?: string;
  height?: number;
}) {
  const { full, track, needle, paper } = useMarks(color);
  const { danger, dangerInk } = useColors();
  const { ink } = useAccentColours(color);
  const used = Number.isFinite(share) ? Math.max(0, share) : 0;
  const over = used > 1;
  const scale = over ? 1 / used : 1;
  const width = useGrowing(over ? scale : used);

  return (
    <View {...spoken(label)} style={[styles.bar, { height }, style]}>
      <View style={[styles.track, { backgroundColor: over ? danger : (rest ?? track) }]}>
        <Animated.View
          style={[
            styles.flow,
            over ? null : styles.end,
            { width, backgroundColor: over ? mix(paper, dangerInk, 0.4) : full },
          ]}
        />
        {next > 0 && !over && (
          <View
            style={[
              styles.next,
              styles.end,
              { left: percent(used), width: percent(next), backgroundColor: ink },
            ]}
          />
        )}
      </View>
      {pace !== undefined && <Needle at={pace * scale} color={needle} paper={paper} height={height} />}
    </View>
  );
}

function Needle({ at, color, paper, height }: { at: number; color: string; paper: string; height: number }) {
  return (
    <View style={[styles.needle, { left: percent(at), height: height + 8, backgroundColor: paper }]}>
      <View style={[styles.mark, { backgroundColor: color }]} />
    </View>
  );
}

/** Explains the needle in a heading: "hoy, 14 de 31". */
export function NeedleNote({ children }: { children: string }) {
  const { needle } = useMarks();
  return (
    <View style={styles.note}>
      <View style={[styles.noteMark, { backgroundColor: needle }]} />
      <Words as="caption" tone="secondary">
        {children}
      </Words>
    </View>
  );
}

export type Part = { share: number; color?: string };

/** A ring with one or more parts, and text in its middle. Without data it is empty. */
export function Ring({
  parts,
  share,
  pace,
  color,
  size = 82,
  thickness = Math.round(size / 11),
  enter = false,
  children,
  label,
  style,
}: Spoken & {
  parts?: readonly Part[];
  /** For a ring with only one part, in the colour of the section. */
  share?: number;
  pace?: number;
  color?: string;
  size?: number;
  thickness?: number;
  /** Whether it fills up when it appears. Later changes are always animated. */
  enter?: boolean;
  children?: ReactNode;
}) {
  const { full, track, needle, paper } = useMarks(color);
  const given = parts ?? [{ share: share ?? 0 }];
  const grown = useGrownValues(
    given.map((part) => part.share),
    { fromNothing: enter },
  );
  const r = (size - thickness) / 2;
  const around = 2 * Math.PI * r;
  const centre = size / 2;
  const shown = given
    .map((part: Part, at) => ({ ...part, share: grown[at] ?? part.share }))
    .filter((part) => part.share > 0);
  let from = 0;
  const arcs = shown.map((part) => {
    const arc = { from, share: Math.min(part.share, 1 - from), color: part.color ?? full };
    from = Math.min(1, from + part.share);
    return arc;
  });
  return (
    <View {...spoken(label)} style={[{ width: size, height: size }, styles.ring, style]}>
      <Svg width={size} height={size} style={styles.drawing}>
        <Circle cx={centre} cy={centre} r={r} stroke={track} strokeWidth={thickness} fill="none" />
        {/* The first part is drawn last, so that the round end of each part covers the beginning of the next. */}
        {[...arcs].reverse().map((arc) => (
          <Circle
            key={arc.from}
            cx={centre}
            cy={centre}
            r={r}
            stroke={arc.color}
            strokeWidth={thickness}
            strokeLinecap="round"
            strokeDasharray={[arc.share * around, around]}
            fill="none"
            transform={`rotate(${arc.from * 360 - 90} ${centre} ${centre})`}
          />
        ))}
        {pace !== undefined && (
          <G transform={`rotate(${clamp(pace, 0, 1) * 360} ${centre} ${centre})`}>
            <Line x1={centre} x2={centre} y1={-1} y2={thickness + 1} stroke={paper} strokeWidth={6} />
            <Line
              x1={centre}
              x2={centre}
              y1={1}
              y2={thickness + 3}
              stroke={needle}
              strokeWidth={2}
              strokeLinecap="round"
            />
          </G>
        )}
      </Svg>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  segments: { flexDirection: 'row', gap: 3 },
  segment: { flex: 1, borderRadius: radius.full },
  bar: { justifyContent: 'center' },
  track: { flex: 1, borderRadius: radius.full, overflow: 'hidden', flexDirection: 'row' },
  flow: { height: '100%' },
  end: { borderTopRightRadius: radius.full, borderBottomRightRadius: radius.full },
  next: { position: 'absolute', top: 0, bottom: 0, marginLeft: 2 },
  needle: { position: 'absolute', width: 6, marginLeft: -3, alignItems: 'center' },
  mark: { width: 2, height: '100%', borderRadius: 1 },
  note: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  noteMark: { width: 2, height: 12, borderRadius: 1 },
  ring: { alignItems: 'center', justifyContent: 'center' },
  drawing: { position: 'absolute', top: 0, left: 0 },
});
