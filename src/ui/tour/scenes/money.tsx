import { Animated, StyleSheet, View } from 'react-native';
import { mix } from '#/theme/colour';
import { useVoices } from '#/ui/accent';
import { Icon } from '#/ui/Icon';
import { along } from '#/ui/motion';
import { useTheme } from '#/ui/theme';
import { Check, Column, Flow, Line, Paper, Row, reach, Sign, seg, TINTS, useRise, useStory } from './pieces';

const CATEGORIES = [
  { icon: 'cart', color: TINTS.money, share: 0.7 },
  { icon: 'car', color: TINTS.road, share: 0.45 },
  { icon: 'home', color: TINTS.energy, share: 0.85 },
];

/** How much of each category is spent, and that it is all right. */
export function Budget() {
  const { ink, soft } = useVoices();
  const rise = useRise();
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

/** The days side by side, today in full colour. */
export function Chart() {
  const { accent } = useVoices();
  const { surface } = useTheme().colors;
  const rise = useRise();
  return (
    <Paper style={styles.chart}>
      <Row style={styles.apart}>
        <Line width={64} height={9} />
        <Icon name="trending-up" size={22} color={accent} />
      </Row>
      <Row style={styles.columns}>
        {[28, 42, 36, 60, 80].map((to, at) => (
          <Column
            key={to}
            driver={rise}
            to={to}
            width={24}
            color={at === 4 ? accent : mix(surface, accent, 0.4)}
          />
        ))}
      </Row>
    </Paper>
  );
}

/** Month by month there is less to pay, until nothing is left. */
export function Debt() {
  const { accent } = useVoices();
  const { surface } = useTheme().colors;
  const sink = useRise();
  const paid = seg(sink, 0.9, 1);
  return (
    <Paper style={styles.chart}>
      <Row style={styles.apart}>
        <Line width={64} height={9} />
        <Icon name="trending-down" size={22} color={accent} />
      </Row>
      <Row style={styles.columns}>
        {[80, 62, 44, 26, 0].map((to, at) => (
          <Column
            key={to}
            driver={sink}
            from={80}
            to={to}
            width={24}
            color={at === 4 ? accent : mix(surface, accent, 0.4)}
          />
        ))}
        <Animated.View style={[styles.paid, { opacity: paid, transform: [{ scale: paid }] }]}>
          <Check size={26} />
        </Animated.View>
      </Row>
    </Paper>
  );
}

const SUBSCRIPTIONS = [
  { icon: 'musical-notes', color: '#EC4899', width: 92 },
  { icon: 'film', color: TINTS.night, width: 74 },
  { icon: 'cloud', color: '#0EA5E9', width: 84 },
];

/** The one that nobody uses is cut. */
export function Subs() {
  const { accent } = useVoices();
  const { textTertiary } = useTheme().colors;
  const story = useStory(3000);
  const cut = along(story, [
    [0.36, 0],
    [0.46, 1],
    [0.93, 1],
    [1, 0],
  ]);
  const gone = along(seg(story, 0.48, 0.56), [
    [0, 1],
    [1, 0.35],
  ]);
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
  paid: { position: 'absolute', right: 0, bottom: 0 },
  subs: { width: 244, paddingRight: 10 },
  sub: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  end: { width: 24, alignItems: 'center' },
});
