/*
 * Draws animated cards about money: bars filling to a share, columns growing or shrinking, and a
 * list in which one row fades. A single driver per card moves all its parts, so they stay in step.
 * The two column charts differ only in the values they pass to `Columns`, which leaves the
 * movement to `Column`.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { type Moving, useSweep } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { useTheme } from '#/ui/theme';
import { Check, Column, Flow, Line, Paper, Row, reach, Sign, seg, TINTS, useSwing } from './pieces';

/**
 * `share` is the part of the bar that ends up filled. With a width of 158, 0.7 shifts the fill by
 * (0.7 - 1) * 158 = -47.4, which leaves 110.6 visible.
 */
const CATEGORIES = [
  { icon: 'cart', color: TINTS.money, share: 0.7 },
  { icon: 'car', color: TINTS.road, share: 0.45 },
  { icon: 'home', color: TINTS.energy, share: 0.85 },
];

/** The spending in each category, and a check mark. */
export function Budget() {
  const { ink, soft } = useAccentColours();
  // Rises slowly and falls back fast. With reduced motion it rests at 1, so the bars show their
  // full share.
  const rise = useSwing(1400, 500);
  return (
    <View style={styles.budget}>
      <Paper style={styles.rows}>
        {CATEGORIES.map(({ icon, color, share }) => (
          <Row key={icon} gap={12}>
            <Sign icon={icon} color={color} size={28} />
            <Flow driver={rise} to={share} width={158} height={9} color={color} />
          </Row>
        ))}
      </Paper>
      <View style={[styles.chip, { backgroundColor: soft }]}>
        <Check size={17} />
        <Line width={64} color={ink} />
      </View>
    </View>
  );
}

/** Five columns that grow or shrink to their final height. The last one is highlighted. */
function Columns({
  icon,
  driver,
  from,
  heights,
  color,
}: {
  icon: string;
  driver: Moving;
  /**
   * The common starting height. Below a column's final height the column grows, above it the
   * column sinks, and when equal it stands still, like the first one of `Debt`.
   */
  from: number;
  /**
   * Needs five different values: the highlight goes to index 4, and each height is also a key.
   * Neither these nor `from` should exceed 80, the height of the `columns` style.
   */
  heights: readonly number[];
  /**
   * Colours only the icon and the last column; the other columns stay a blend of surface and
   * accent.
   */
  color?: string;
}) {
  const { accent } = useAccentColours();
  const { surface } = useTheme().colors;
  return (
    <Paper style={styles.chart}>
      <Row style={styles.apart}>
        <Line width={64} height={9} />
        <Icon name={icon} size={22} color={color ?? accent} />
      </Row>
      <Row style={styles.columns}>
        {heights.map((to, at) => (
          <Column
            key={to}
            driver={driver}
            from={from}
            to={to}
            width={24}
            color={at === 4 ? (color ?? accent) : mix(surface, accent, 0.4)}
          />
        ))}
      </Row>
    </Paper>
  );
}

/** Columns for the last days, today's in full colour. */
export const Chart = () => (
  <Columns icon="trending-up" driver={useSwing(1500, 500)} from={6} heights={[28, 42, 36, 60, 80]} />
);

/** A debt that gets smaller every month. */
export const Debt = () => (
  <Columns
    icon="trending-down"
    driver={useSwing(1600, 500)}
    from={80}
    heights={[80, 62, 44, 26, 9]}
    color={TINTS.money}
  />
);

/**
 * The order matters: the entry at index 1 is the one that gets crossed out.
 */
const SUBSCRIPTIONS = [
  { icon: 'musical-notes', color: '#EC4899', width: 92 },
  { icon: 'film', color: TINTS.night, width: 74 },
  { icon: 'cloud', color: '#0EA5E9', width: 84 },
];

/** The unused subscription is crossed out. */
export function Subs() {
  const { accent } = useAccentColours();
  const { textTertiary } = useTheme().colors;
  const sweep = useSweep(2600);
  const cut = seg(sweep, 0.45, 0.55);
  // Starts when the scissors are half visible and ends together with them at 0.55. At 0.525 the
  // row has an opacity of 0.65.
  const gone = reach(seg(sweep, 0.5, 0.55), 1, 0.3);
  // The scissors sit outside the fading view, so they keep their full strength. The `end` box is
  // drawn in every row, even when empty, to keep the repeat icons in one line.
  return (
    <Paper style={[styles.rows, styles.subs]}>
      {SUBSCRIPTIONS.map(({ icon, color, width }, at) => (
        <Row key={icon}>
          <Animated.View style={[styles.sub, at === 1 && { opacity: gone }]}>
            <Sign icon={icon} color={color} size={32} />
            <Line width={width} />
            <View style={styles.grow} />
            <Icon name="repeat" size={16} color={textTertiary} />
          </Animated.View>
          <View style={styles.end}>
            {at === 1 && (
              <Animated.View style={{ opacity: cut, transform: [{ translateX: reach(cut, 10, 0) }] }}>
                <Icon name="cut" size={22} color={accent} />
              </Animated.View>
            )}
          </View>
        </Row>
      ))}
    </Paper>
  );
}

/**
 * `columns` overrides the centring of `Row`, so that columns of different heights share a base
 * line.
 */
const styles = StyleSheet.create({
  apart: { justifyContent: 'space-between' },
  grow: { flex: 1 },
  budget: { alignItems: 'center', gap: 12 },
  rows: { gap: 12, padding: 16 },
  chip: {
    height: 32,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
  },
  chart: { width: 212, gap: 14, padding: 18 },
  columns: { height: 80, alignItems: 'flex-end', justifyContent: 'space-between' },
  subs: { width: 244, paddingRight: 10 },
  sub: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  end: { width: 24, alignItems: 'center' },
});
