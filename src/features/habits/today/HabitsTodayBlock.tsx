import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { round } from '#/core/read';
import { t } from '#/i18n/t';
import { isDoneOn, isDueOn, last7Days } from '#/rules/agenda/routine';
import { goalGradientBoost } from '#/rules/habits/closing';
import type { Habit } from '#/rules/habits/record';
import { kindOf, seedDisplayName } from '#/rules/habits/seeds';
import { streakOfAll } from '#/rules/habits/streak';
import { fittingHabits } from '#/rules/habits/unfit';
import { showOptionSheet } from '#/services/optionSheet';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useExertion } from '#/ui/body/useExertion';
import { MoreButton } from '#/ui/buttons/MoreButton';
import { PillButton } from '#/ui/buttons/PillButton';
import { Ring } from '#/ui/charts/Progress';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { PlanHabitRow } from './PlanHabitRow';

type Props = {
  habits: readonly Habit[];
  onToggle?: (id: string) => void;
  onAdd?: () => void;
  onDiscover?: () => void;
  onEditHabit?: (habit: Habit) => void;
  onRemoveHabit?: (habit: Habit) => void;
  /** "children" shows the last seven days of each habit, and buttons that find or add habits. */
  variant?: 'children';
  /** An explanation of why these habits matter. */
  why?: string;
};

const nameOf = (habit: Habit) => seedDisplayName(habit) || t('habits.unnamed');

function manage(habit: Habit, { onEditHabit, onRemoveHabit }: Props): void {
  showOptionSheet({
    title: nameOf(habit),
    message: t('habits.today.manage'),
    icon: 'options-outline',
    options: [
      ...(onEditHabit
        ? [{ label: t('common.edit'), icon: 'create-outline', onPress: () => onEditHabit(habit) }]
        : []),
      ...(onRemoveHabit
        ? [
            {
              label: t('common.delete'),
              icon: 'trash-outline',
              tone: 'destructive' as const,
              onPress: () => onRemoveHabit(habit),
            },
          ]
        : []),
    ],
  });
}

/** The last seven days of a habit, with the initials of the days. */
function Week7({ habit, today }: { habit: Habit; today: DayKey }) {
  const { accent } = useAccentColours();
  const { border, borderStrong } = useColors();
  return (
    <View style={styles.week} aria-hidden>
      {last7Days(habit, habit.dates, today).map(({ iso, label, due, done }) => (
        <View key={iso} style={styles.day}>
          <View
            style={[
              styles.dot,
              done
                ? { backgroundColor: accent, borderColor: accent }
                : { borderColor: due ? borderStrong : border, opacity: due ? 1 : 0.5 },
            ]}
          />
          <Words as="overline" tone="secondary" maxFontSizeMultiplier={1.1}>
            {label}
          </Words>
        </View>
      ))}
    </View>
  );
}

function Past({ due, today, ...ways }: Props & { due: readonly Habit[]; today: DayKey }) {
  const canManage = ways.onEditHabit || ways.onRemoveHabit;
  return (
    <View style={styles.past}>
      <View style={styles.ways}>
        <PillButton icon="add" title={t('habits.add')} onPress={ways.onAdd} />
        <PillButton icon="bulb-outline" title={t('habits.today.discover')} onPress={ways.onDiscover} />
      </View>
      {due.length > 0 && (
        <Words as="bodySmall" tone="secondary">
          {t('habits.today.lastDays')}
        </Words>
      )}
      {due.map((habit) => (
        <View key={habit.id}>
          <View style={styles.line}>
            <Words as="h4" style={styles.grow}>
              {nameOf(habit)}
            </Words>
            {canManage && (
              <MoreButton
                label={t('habits.today.options', { name: nameOf(habit) })}
                onPress={() => manage(habit, ways)}
              />
            )}
          </View>
          <Week7 habit={habit} today={today} />
        </View>
      ))}
    </View>
  );
}

/** Today's habits as part of another screen, which passes the functions that change them. */
export function HabitsTodayBlock(props: Props) {
  const { habits, onToggle, onDiscover, onEditHabit, onRemoveHabit, variant, why } = props;
  const today = useToday();
  const { ink } = useAccentColours();
  const { limits } = useExertion();
  const due = useMemo(() => habits.filter((habit) => isDueOn(habit, today)), [habits, today]);
  const streak = useMemo(() => streakOfAll(fittingHabits(habits, limits), today), [habits, today, limits]);
  if (variant === 'children') return <Past {...props} due={due} today={today} />;
  if (!due.length) {
    return (
      <Panel>
        <Thing icon="bulb-outline" title={t('habits.today.empty')} onPress={onDiscover} />
      </Panel>
    );
  }
  const done = due.filter(({ dates }) => isDoneOn(dates, today)).length;
  const next = due.find(({ dates }) => !isDoneOn(dates, today));
  return (
    <Panel>
      <Inset style={styles.head}>
        <Ring share={done / due.length} size={72} thickness={7}>
          <Words as="h3" color={ink} maxFontSizeMultiplier={1.1}>{`${done}/${due.length}`}</Words>
        </Ring>
        <View style={styles.grow}>
          <View style={styles.streak}>
            <Icon name="flame" size={16} color={ink} />
            <Words as="h4">
              {streak > 0 ? t('habits.today.streak', { count: streak }) : t('habits.today.startStreak')}
            </Words>
          </View>
          <Words as="bodySmall" tone="secondary">
            {goalGradientBoost(round((done / due.length) * 100)).text}
          </Words>
        </View>
      </Inset>
      {due.map((habit) => (
        <PlanHabitRow
          key={habit.id}
          habit={habit}
          habitKey={kindOf(habit)}
          done={isDoneOn(habit.dates, today)}
          active={habit === next}
          onToggle={onToggle}
          onManage={onEditHabit || onRemoveHabit ? (own) => manage(own, props) : undefined}
        />
      ))}
      {why ? (
        <Inset tinted style={styles.why}>
          <Icon name="leaf" size={16} color={ink} />
          <Words as="bodySmall" color={ink} style={styles.grow}>
            {why}
          </Words>
        </Inset>
      ) : null}
    </Panel>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  grow: { flex: 1 },
  streak: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  why: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.md },
  past: { gap: spacing.md, paddingHorizontal: spacing.cardPad },
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 32 },
  week: { flexDirection: 'row', justifyContent: 'space-between' },
  day: { alignItems: 'center', gap: 3 },
  dot: { width: 14, height: 14, borderWidth: 2, borderRadius: radius.full },
});
