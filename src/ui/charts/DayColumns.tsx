import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { clamp } from '#/core/read';
import { mix } from '#/theme/colour';
import { motion, onHill, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { type Spoken, spoken, useGrownValues, useMarks } from './marks';

/** With this many columns, a name is wider than its column. */
const NARROW = 15;
/** The minimum height of a column, so that a small value differs from a day without one. */
const LEAST = 5;
const GAP = 4;
const NAME_WIDTH = 120;

type Props = Spoken & {
  /** Null if a value is unknown; then there is a gap. */
  values: readonly (number | null)[];
  /** The texts below the columns. If there are many, name only the first, today and the last. */
  names?: readonly (string | undefined)[];
  /** The position of today, by default the last value. */
  today?: number;
  /** How many of the last columns are in full colour. */
  bright?: number;
  /** How many columns the chart has room for. */
  days?: number;
  /** The value expected for the coming days, drawn as dots. */
  ahead?: number;
  /** A thin line at this value. Name it in the heading, or with `goalName` at its end. */
  goal?: number;
  goalName?: string;
  color?: string;
  /** If each value has its own colour, for example for moods. */
  colorOf?: (value: number, day: number) => string;
  onPress?: (day: number) => void;
  /** What a screen reader says for a day that can be tapped. */
  spokenDay?: (day: number) => string;
  height?: number;
  gap?: number;
};

/** A column for each day, week or month. Today is marked. */
export function DayColumns({
  values,
  names,
  today = values.length - 1,
  bright = 1,
  days = values.length,
  ahead = 0,
  goal,
  goalName,
  color,
  colorOf,
  onPress,
  spokenDay,
  height = 42,
  gap = 3,
  label,
  style,
}: Props) {
  const white = useOnHill();
  const { text } = useColors();
  const { ink } = useAccentColours(color);
  const { full, track, paper } = useMarks(color);
  const past = white ? 'rgba(255,255,255,0.55)' : mix(paper, full, 0.45);
  const now = white ? onHill.now : full;
  const highest = Math.max(...values.map((value) => value ?? 0), ahead, goal ?? 0, 1e-9);
  const isNarrow = days >= NARROW;

  const columnOf = (day: number) => {
    const value = values[day];
    if (day > today) {
      const marginBottom = Math.max(0, (clamp(ahead, 0, highest) / highest) * height - GAP);
      return <View style={[styles.mark, { backgroundColor: track, marginBottom }]} />;
    }
    if (value == null) return <View style={[styles.mark, { backgroundColor: track }]} />;
    const isBright = day > today - bright;
    const own = colorOf?.(value, day);
    return (
      <Column
        height={Math.max(LEAST, (value / highest) * height)}
        color={own ?? (isBright ? now : past)}
        ringed={own !== undefined && day === today}
      />
    );
  };

  return (
    <View {...(onPress ? null : spoken(label))} style={[styles.chart, style]}>
      <View style={[styles.days, { gap }]}>
        {Array.from({ length: days }, (_, day) => (
          <Tappable
            key={day}
            accessibilityLabel={spokenDay?.(day)}
            onPress={onPress && day <= today ? () => onPress(day) : undefined}
            scaleTo={1}
            dim={0.6}
            hitSlop={{ top: spacing.sm, bottom: spacing.sm, left: gap / 2, right: gap / 2 }}
            style={styles.day}
          >
            <View style={[styles.place, days < 8 && styles.broad, { height }]}>{columnOf(day)}</View>
            {names ? (
              <Name
                side={!isNarrow ? 'own' : day === 0 ? 'left' : day === days - 1 ? 'right' : 'middle'}
                color={day === today ? (white ? onHill.now : ink) : undefined}
              >
                {names[day]}
              </Name>
            ) : null}
          </Tappable>
        ))}
      </View>
      {goal === undefined ? null : (
        <View style={[styles.goal, { top: height - (goal / highest) * height }]}>
          <View style={[styles.line, { backgroundColor: white ? onHill.outline : text }]} />
          {goalName ? (
            <Words as="caption" style={styles.goalName}>
              {goalName}
            </Words>
          ) : null}
        </View>
      )}
    </View>
  );
}

/** A component of its own, so that its animation doesn't render the whole chart. */
const Column = memo(function Column({
  height,
  color,
  ringed,
}: {
  height: number;
  color: string;
  ringed: boolean;
}) {
  const [grown = height] = useGrownValues([height], { ms: motion.duration.base });
  return (
    <View
      style={[
        styles.column,
        { height: grown, backgroundColor: color },
        ringed && { ...styles.ringed, outlineColor: color },
      ]}
    />
  );
});

/** Centred below its column, and possibly wider. */
function Name({
  children,
  side,
  color,
}: {
  children?: string;
  side: 'own' | 'left' | 'middle' | 'right';
  color?: string;
}) {
  return (
    <View style={styles.name}>
      {children ? (
        <View style={[styles.room, styles[side]]}>
          <Words as="caption" lines={1} tone="secondary" color={color} maxFontSizeMultiplier={1.1}>
            {children}
          </Words>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { justifyContent: 'flex-end' },
  days: { flexDirection: 'row' },
  day: { flex: 1 },
  place: { justifyContent: 'flex-end' },
  broad: { paddingHorizontal: '20%' },
  column: { borderRadius: radius.sm },
  ringed: { outlineWidth: 1.5, outlineStyle: 'solid', outlineOffset: 1.5 },
  mark: { height: GAP, borderRadius: radius.full },
  name: { height: 18, marginTop: 6, alignItems: 'center' },
  room: { position: 'absolute', width: NAME_WIDTH },
  /** Wider than its column, but the name of the last column stays within the window. */
  own: { width: '200%', alignItems: 'center' },
  left: { left: 0, alignItems: 'flex-start' },
  middle: { alignItems: 'center' },
  right: { right: 0, alignItems: 'flex-end' },
  goal: { position: 'absolute', left: 0, right: 0, height: 0, justifyContent: 'center' },
  line: { height: 1 },
  goalName: { position: 'absolute', right: 0, bottom: 2 },
});
