import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { DayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { isDoneOn, isDueOn, recurrenceText } from '#/rules/agenda/routine';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { formatStreak, type HeatmapCell, heatmapData } from '#/rules/habits/streak';
import { streakToTell } from '#/rules/habits/unfit';
import { useApp } from '#/state/app';
import { mix } from '#/theme/colour';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Pill } from '#/ui/choices/Pill';
import { Inset } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const HEATMAP_WEEKS = 26;
const LEVELS = [0, 1, 2, 3] as const;

type ShieldProps = { icon: string; value: number; label: string; tint: string; soft: string };

function StreakShield({ icon, value, label, tint, soft }: ShieldProps) {
  return (
    <View style={[styles.shield, { backgroundColor: soft }]}>
      <Icon name={icon} size={14} color={tint} />
      <Words as="h4" color={tint} lines={1}>
        {value}
      </Words>
      <Words as="caption" color={tint} lines={1}>
        {label}
      </Words>
    </View>
  );
}

/** All squares of one colour as a single path, because drawing 182 separate squares is slow. */
function squaresOf(weeks: readonly (readonly HeatmapCell[])[], level: number): string {
  const squares = weeks.flatMap((week, column) =>
    week.map(({ intensity, inRange }, row) =>
      inRange && intensity === level ? `M${column + 0.1} ${row + 0.1}h.8v.8h-.8z` : '',
    ),
  );
  return squares.join('');
}

function useHeat() {
  const { accent, track } = useAccentColours();
  const { surface } = useColors();
  return [track, mix(surface, accent, 0.45), mix(surface, accent, 0.72), accent] as const;
}

/** The last half year with a square for each day. The longer the streak, the darker its colour. */
function HabitHeatmap({ habit, today }: { habit: Habit; today: DayKey }) {
  const heat = useHeat();
  const { weeks } = useMemo(() => heatmapData(habit, HEATMAP_WEEKS, today), [habit, today]);
  return (
    <View aria-hidden>
      <View style={{ aspectRatio: weeks.length / 7 }}>
        <Svg width="100%" height="100%" viewBox={`0 0 ${weeks.length} 7`}>
          {LEVELS.map((level) => (
            <Path key={level} d={squaresOf(weeks, level)} fill={heat[level]} />
          ))}
        </Svg>
      </View>
      <View style={styles.legend}>
        <Words as="caption" tone="secondary">
          {t('habits.heatmap.legendLess')}
        </Words>
        {heat.map((color) => (
          <View key={color} style={[styles.square, { backgroundColor: color }]} />
        ))}
        <Words as="caption" tone="secondary">
          {t('habits.heatmap.legendMore')}
        </Words>
      </View>
    </View>
  );
}

/** A habit in the list of all habits, with its streaks and its last half year. A tap opens the form. */
export const HabitManageRow = memo(function HabitManageRow({
  habit,
  today,
  onEdit,
}: {
  habit: Habit;
  today: DayKey;
  onEdit: (habit: Habit) => void;
}) {
  const { ink, soft } = useAccentColours();
  const { warningInk, warningLight } = useColors();
  const { limits } = useApp();
  const { current, best } = useMemo(() => streakToTell(habit, limits, today), [habit, limits, today]);
  const isDue = isDueOn(habit, today);
  const done = isDoneOn(habit.dates, today);
  const name = seedDisplayName(habit) || t('habits.unnamed');
  const recurrence = recurrenceText(habit);
  return (
    <View>
      <Thing
        icon={`${habit.icon || 'sparkles'}-outline`}
        title={name}
        note={recurrence}
        label={[
          t('habits.a11y.rowBase', { name, recurrence }),
          isDue && t(done ? 'habits.a11y.statusDone' : 'habits.a11y.statusDueToday'),
          current > 0 && t('habits.a11y.streak', { streak: formatStreak(current) }),
          best > 0 && t('habits.a11y.record', { streak: formatStreak(best) }),
        ]
          .filter(Boolean)
          .join(', ')}
        onPress={() => onEdit(habit)}
        onLongPress={() => onEdit(habit)}
        trailing={
          isDue ? (
            <Pill
              label={t(done ? 'habits.pill.done' : 'habits.pill.today')}
              tone={done ? 'success' : 'tinted'}
            />
          ) : undefined
        }
      />
      {best > 0 && (
        <Inset style={styles.more}>
          <View style={styles.shields}>
            <StreakShield
              icon="flame"
              value={current}
              label={t('habits.shield.current')}
              tint={ink}
              soft={soft}
            />
            <StreakShield
              icon="trophy"
              value={best}
              label={t('habits.shield.record')}
              tint={warningInk}
              soft={warningLight}
            />
          </View>
          <HabitHeatmap habit={habit} today={today} />
        </Inset>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  more: { gap: spacing.md, paddingTop: 0 },
  shields: { flexDirection: 'row', gap: spacing.sm },
  shield: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 32,
    paddingHorizontal: 11,
    borderRadius: radius.pill,
  },
  legend: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 4, marginTop: 6 },
  square: { width: 10, height: 10, borderRadius: 2 },
});
