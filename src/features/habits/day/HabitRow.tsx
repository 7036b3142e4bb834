import { memo, useMemo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { textOr } from '#/core/read';
import { percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { adherence, isDoneOn, last7Days, recurrenceText } from '#/rules/agenda/routine';
import { detectLostStreak, freezeStatus, LOST_STREAK_MIN } from '#/rules/habits/freeze';
import { identityOf } from '#/rules/habits/habit';
import { type AutoCompletion, sourceIcon } from '#/rules/habits/hints';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { formatStreak } from '#/rules/habits/streak';
import { isUnfit, streakToTell } from '#/rules/habits/unfit';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { DayDots } from '#/ui/charts/Streak';
import { Tick } from '#/ui/choices/Tick';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHighlightPulse } from '#/ui/usePulse';
import { MotivateRow } from './MotivateRow';
import { tickHabit } from './tickHabit';

/** Computed only when the habit or the day changes, because there may be ten years of data. */
function useFigures(habit: Habit, today: DayKey) {
  const { limits } = useApp();
  return useMemo(() => {
    const isPraised = !isUnfit(seedDisplayName(habit), limits);
    const { gapToday, remaining } = freezeStatus(habit, today);
    const isSaved = isPraised && gapToday && remaining > 0;
    return {
      streak: streakToTell(habit, limits, today).current,
      days: last7Days(habit, habit.dates, today).map(({ done, due }) => (done ? true : due ? false : null)),
      share: adherence(habit, habit.dates, 30, today).pct,
      isSaved,
      remaining,
      lost: isSaved || !isPraised ? 0 : detectLostStreak(habit, today),
    };
  }, [habit, today, limits]);
}

type Props = { habit: Habit; today: DayKey; onEdit: (habit: Habit) => void };

function Notes({
  habit,
  done,
  figures,
}: {
  habit: Habit;
  done: boolean;
  figures: ReturnType<typeof useFigures>;
}) {
  const { warningInk, infoInk } = useColors();
  const [identity, tiny] = [identityOf(habit), textOr(habit.tinyVersion)];
  return (
    <>
      <View style={styles.line}>
        <Words as="bodySmall" tone="secondary">
          {recurrenceText(habit)}
        </Words>
        {figures.streak > 0 && (
          <View style={styles.chip}>
            <Icon name="flame" size={12} color={warningInk} />
            <Words as="caption" tone="warning">
              {figures.streak}
            </Words>
          </View>
        )}
        {figures.isSaved && !done && (
          <View
            style={styles.chip}
            accessible
            role="img"
            accessibilityLabel={t('habits.freeze.protectedA11y', { count: figures.remaining })}
          >
            <Icon name="snow" size={12} color={infoInk} />
            <Words as="caption" tone="info">
              {t('habits.freeze.protected')}
            </Words>
          </View>
        )}
      </View>
      {identity ? (
        <Words as="bodySmall" tone="secondary">
          {t('habits.identity.inline', { identity })}
        </Words>
      ) : null}
      {tiny && !done ? (
        <Words as="bodySmall" tone="secondary">
          {t('habits.tiny.inline', { tiny })}
        </Words>
      ) : null}
    </>
  );
}

/** A habit of today. A tap marks it as done, a long press opens the form. */
function Line({ habit, today, onEdit, figures }: Props & { figures: ReturnType<typeof useFigures> }) {
  const app = useAppNow();
  const done = isDoneOn(habit.dates, today);
  const name = seedDisplayName(habit) || t('habits.unnamed');
  const tick = () => tickHabit(app, habit);
  return (
    <Thing
      done={done}
      label={[
        t('habits.a11y.rowBase', { name, recurrence: recurrenceText(habit) }),
        t(done ? 'habits.a11y.statusDone' : 'habits.a11y.statusPending'),
        figures.streak > 0 && t('habits.a11y.streak', { streak: formatStreak(figures.streak) }),
      ]
        .filter(Boolean)
        .join(', ')}
      onPress={tick}
      onLongPress={() => onEdit(habit)}
      leading={<Tick done={done} icon={`${habit.icon || 'ellipse'}-outline`} label={name} onPress={tick} />}
      title={name}
      note={<Notes habit={habit} done={done} figures={figures} />}
      trailing={
        <View style={styles.past} aria-hidden>
          <DayDots days={figures.days} />
          <Words as="caption" tone="secondary">
            {percentText(figures.share)}
          </Words>
        </View>
      }
      style={done ? styles.done : styles.waiting}
    />
  );
}

/** The plain row for a list of habits that are done. */
export const HabitLine = memo((props: Props) => (
  <Line {...props} figures={useFigures(props.habit, props.today)} />
));

/** The row on its own card, with remarks about today's streak. */
export function HabitRow({
  highlighted,
  autoSuggest,
  ...line
}: Props & { highlighted: ReadonlySet<string>; autoSuggest?: AutoCompletion }) {
  const { habit, today } = line;
  const app = useAppNow();
  const { ink, accent } = useAccentColours();
  const { animatedStyle } = useHighlightPulse(habit.id, highlighted, { tint: accent });
  const figures = useFigures(habit, today);
  const done = isDoneOn(habit.dates, today);
  return (
    <Panel flat={done}>
      <Animated.View style={animatedStyle}>
        <Line {...line} figures={figures} />
      </Animated.View>
      {autoSuggest && !done ? (
        <Inset tinted style={styles.offer}>
          <Icon name={sourceIcon(autoSuggest.source)} size={16} color={ink} />
          <Words as="bodySmall" color={ink} lines={2} style={styles.grow}>
            {t('habits.suggest.title', { where: autoSuggest.label })}
          </Words>
          <PillButton
            filled
            icon="checkmark"
            title={t('habits.suggest.tick')}
            label={t('habits.suggest.tickA11y', { where: autoSuggest.label })}
            onPress={() => tickHabit(app, habit)}
          />
        </Inset>
      ) : null}
      {!done && figures.lost >= LOST_STREAK_MIN ? (
        <MotivateRow habit={habit} lostStreak={figures.lost} />
      ) : null}
    </Panel>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 8 },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  past: { alignItems: 'flex-end', gap: 4 },
  done: { paddingVertical: 5 },
  waiting: { paddingVertical: 15 },
  offer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: spacing.sm,
    paddingRight: spacing.sm + 1,
  },
  grow: { flex: 1 },
});
