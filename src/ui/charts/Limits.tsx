import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { clamp } from '#/core/read';
import { motion, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { percent, useGrownValues, useMarks } from './marks';
import { Bar } from './Progress';

export type Limit = {
  key: string;
  name: string;
  icon?: IconName | (string & {});
  /** The used share of the limit: 1.2 is 20 % too much. */
  share: number;
  /** What is left, or by how much the limit is exceeded ("−15 €"). */
  left: string;
  /** What is still to be paid takes more than is left: the amount is red before the limit is reached. */
  isShort?: boolean;
  color?: string;
  onPress?: () => void;
};

/** The limit is at this share of the width on every bar. What exceeds it extends further to the right. */
const END = 0.88;
const ROW = 44;
const MIN_FIGURE = 62;
/** With larger text than this, name and value have their own line above the bar. */
const LARGE_TEXT = 1.15;

/**
 * A bar for each limit, the most used first. A vertical line through all of them marks how much would be used by today
 * at an even pace. Name it in the heading with `NeedleNote`.
 */
export function Limits({ items, pace }: { items: readonly Limit[]; pace?: number }) {
  const isLarge = useWindowDimensions().fontScale > LARGE_TEXT;
  // All amounts are as wide as the widest, so that the bars between them can be compared.
  const [widest, setWidest] = useState(MIN_FIGURE);
  const fullestFirst = [...items].sort((one, other) => other.share - one.share);
  return (
    <Panel>
      <View style={styles.lanes}>
        {fullestFirst.map((limit) => (
          <Lane
            key={limit.key}
            limit={limit}
            pace={pace}
            isLarge={isLarge}
            figureWidth={widest}
            onFigure={(width) => setWidest((now) => Math.max(now, Math.ceil(width)))}
          />
        ))}
      </View>
    </Panel>
  );
}

function Lane({
  limit,
  pace,
  isLarge,
  figureWidth,
  onFigure,
}: {
  limit: Limit;
  pace?: number;
  isLarge: boolean;
  figureWidth: number;
  onFigure: (width: number) => void;
}) {
  const { name, icon, left, isShort, color, onPress } = limit;
  const colors = useColors();
  const { ink } = useAccentColours(color);
  const isOver = limit.share > 1;
  const words = (
    <>
      {icon ? <Icon name={icon} size={18} color={isOver ? colors.danger : ink} /> : null}
      <Words as="h4" lines={isLarge ? 2 : 1} tone={isOver ? 'danger' : undefined} style={styles.grow}>
        {name}
      </Words>
    </>
  );
  const figure = (
    <View
      style={isLarge ? null : { minWidth: figureWidth }}
      onLayout={({ nativeEvent }) => onFigure(nativeEvent.layout.width)}
    >
      <Words as="h4" tone={isOver || isShort ? 'danger' : undefined} style={styles.figure}>
        {left}
      </Words>
    </View>
  );
  return (
    <Tappable
      accessibilityLabel={`${name}, ${left}`}
      onPress={onPress}
      scaleTo={0.98}
      ripple={colors.divider}
      style={[styles.lane, isLarge && styles.tall]}
    >
      {isLarge ? (
        <View style={styles.line}>
          {words}
          {figure}
        </View>
      ) : (
        <View style={styles.name}>{words}</View>
      )}
      <Track share={limit.share} pace={pace} color={color} isLarge={isLarge} />
      {isLarge ? null : figure}
    </Tappable>
  );
}

function Track({
  share,
  pace,
  color,
  isLarge,
}: {
  share: number;
  pace?: number;
  color?: string;
  isLarge: boolean;
}) {
  const { danger } = useColors();
  const { full, track, needle, paper } = useMarks(color);
  const [grown = 0] = useGrownValues([Number.isFinite(share) ? Math.max(0, share) : 0], {
    ms: motion.duration.base,
  });
  const isOver = share > 1;
  return (
    <View style={[styles.track, isLarge ? styles.low : styles.grow]} aria-hidden>
      <View style={[styles.bar, { width: percent(END), backgroundColor: track }]} />
      <View
        style={[
          styles.bar,
          styles.used,
          isOver && styles.cut,
          { width: percent(Math.min(1, grown) * END), backgroundColor: full },
        ]}
      />
      {isOver ? (
        <View
          style={[
            styles.bar,
            styles.over,
            { width: percent(clamp((grown - 1) * END, 0.04, 1 - END)), backgroundColor: danger },
          ]}
        />
      ) : null}
      {pace === undefined ? null : (
        <View style={[styles.needle, { left: percent(pace * END) }]}>
          <View style={[styles.gap, { backgroundColor: paper }]} />
          <View style={[styles.mark, { backgroundColor: needle }]} />
        </View>
      )}
    </View>
  );
}

/**
 * A row of a panel with a progress bar: a budget, a debt, a nutrient. `pace` marks an expected value, `next` what the
 * entry being edited would add.
 */
export function BarRow({
  title,
  value,
  trend,
  icon,
  color,
  share,
  pace,
  next,
  note,
  rightNote,
  onPress,
}: {
  title: string;
  /** At the right of the title. */
  value?: string;
  /** A change, before the value: "▲12%", and how a screen reader says it. */
  trend?: { text: string; label: string };
  icon?: IconName | (string & {});
  color?: string;
  share: number;
  pace?: number;
  next?: number;
  note?: string;
  rightNote?: string;
  onPress?: () => void;
}) {
  const colors = useColors();
  const { ink } = useAccentColours(color);
  const tone = share > 1 ? 'danger' : undefined;
  return (
    <Tappable
      accessibilityLabel={[title, value, trend?.label, note, rightNote].filter(Boolean).join(', ')}
      onPress={onPress}
      scaleTo={0.98}
      ripple={colors.divider}
    >
      <Inset style={styles.row}>
        <View style={styles.line}>
          {icon ? <Icon name={icon} size={18} color={tone ? colors.danger : ink} /> : null}
          <Words as="h4" style={styles.grow}>
            {title}
          </Words>
          {trend ? (
            <Words as="caption" tone="tertiary">
              {trend.text}
            </Words>
          ) : null}
          {value ? (
            <Words as="h4" tone={tone}>
              {value}
            </Words>
          ) : null}
        </View>
        <Bar share={share} pace={pace} next={next} color={color} />
        {note || rightNote ? (
          <View style={styles.line}>
            <Words as="bodySmall" tone={tone ?? 'secondary'} style={styles.grow}>
              {note}
            </Words>
            <Words as="bodySmall" tone={tone ?? 'secondary'}>
              {rightNote}
            </Words>
          </View>
        ) : null}
      </Inset>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  lanes: { paddingVertical: spacing.sm },
  lane: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: ROW,
    paddingHorizontal: spacing.cardPad,
  },
  tall: { flexDirection: 'column', alignItems: 'stretch', gap: spacing.xs, paddingVertical: spacing.xs },
  name: { width: 116, flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginRight: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  grow: { flex: 1 },
  figure: { textAlign: 'right' },
  track: { alignSelf: 'stretch', justifyContent: 'center' },
  low: { height: 26 },
  bar: { height: 10, borderRadius: radius.full },
  used: { position: 'absolute', left: 0 },
  cut: { borderTopRightRadius: 0, borderBottomRightRadius: 0 },
  over: {
    position: 'absolute',
    left: percent(END),
    marginLeft: 1,
    borderTopLeftRadius: 0,
    borderBottomLeftRadius: 0,
  },
  needle: { position: 'absolute', top: 0, bottom: 0, width: 6, marginLeft: -3, justifyContent: 'center' },
  gap: { height: 14 },
  mark: { position: 'absolute', top: 0, bottom: 0, left: 2, width: 2 },
  row: { gap: 7 },
});
