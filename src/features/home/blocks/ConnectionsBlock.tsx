import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { bodyToday } from '#/rules/home/body';
import { todayConnections } from '#/rules/home/connections';
import { useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { Block, type BlockProps } from './Block';

/** What was done today, and what it means elsewhere. */
export function ConnectionsBlock({ visit }: BlockProps) {
  const { todayItems, activityLog, habits, fasting, dailyTargets, todayFoodTotals, meals, foodLog } =
    useAppLater();
  const { healthLive, healthDaily, sleep } = useAppLater();
  const today = useToday();
  const { ink } = useAccentColours();
  const { steps } = bodyToday({ healthLive, healthDaily, sleep }, today);
  const lines = useMemo(
    () =>
      todayConnections(
        { todayItems, activityLog, habits, fasting, dailyTargets, todayFoodTotals, meals, foodLog },
        steps,
        { now: visit },
      ),
    [todayItems, activityLog, habits, fasting, dailyTargets, todayFoodTotals, meals, foodLog, steps, visit],
  );
  if (!lines.length) return null;
  return (
    <Block id="connections">
      <View style={styles.lines}>
        {lines.map(({ key, icon, text }) => (
          <View key={key} style={styles.line}>
            <Icon name={icon} size={20} color={ink} style={styles.icon} />
            <Words style={styles.words}>{text}</Words>
          </View>
        ))}
      </View>
    </Block>
  );
}

const styles = StyleSheet.create({
  lines: { gap: spacing.md, paddingHorizontal: spacing.cardPad },
  line: { flexDirection: 'row', gap: spacing.md },
  icon: { width: 24 },
  words: { flex: 1 },
});
