import { useState } from 'react';
import { attempt } from '#/core/read';
import { t } from '#/i18n/t';
import { adherence, last7Days } from '#/rules/agenda/routine';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { streakInfo } from '#/rules/habits/streak';
import { fittingHabits } from '#/rules/habits/unfit';
import { failureText } from '#/services/ai/ask';
import { aiHabitPatterns, type HabitAggregates } from '#/services/ai/prompts/habits';
import { useApp } from '#/state/app';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Remark } from '#/ui/text/Remark';
import { useNewest } from '#/ui/useNewest';

const MOST_HABITS = 12;
const NO_STREAK = { current: 0, best: 0 };

const aggregatesOf = (habit: Habit): HabitAggregates => {
  const streak = attempt(
    () => streakInfo(habit),
    () => NO_STREAK,
  );
  return {
    name: seedDisplayName(habit),
    recurrence: habit.recurrence,
    adherencePct: adherence(habit, habit.dates, 30).pct,
    currentStreak: streak.current,
    bestStreak: streak.best,
    weekDoneCount: last7Days(habit, habit.dates).filter(({ done }) => done).length,
  };
};

/** Patterns that the AI finds in how regularly the habits are done. It only gets their names and totals. */
export function HabitPatternsCard({ habits }: { habits: readonly Habit[] }) {
  const { limits } = useApp();
  const { busy, ask } = useNewest();
  const [reading, setReading] = useState('');
  const [problem, setProblem] = useState('');

  async function read() {
    setProblem('');
    const told = await ask(() =>
      aiHabitPatterns(fittingHabits(habits, limits).slice(0, MOST_HABITS).map(aggregatesOf)),
    );
    if (!told) return;
    const text = (told.answer ?? '').trim();
    if (text) setReading(text);
    else setProblem(failureText(told.problem, t('habits.patterns.fallback')));
  }

  return (
    <>
      {reading ? <Remark icon="sparkles">{reading}</Remark> : null}
      <Panel plain>
        <Thing
          icon={busy ? 'hourglass-outline' : reading ? 'refresh' : 'analytics-outline'}
          title={t(
            busy ? 'habits.patterns.thinking' : reading ? 'habits.patterns.again' : 'habits.patterns.cta',
          )}
          note={problem || (reading ? undefined : t('habits.patterns.subtitle'))}
          onPress={busy ? undefined : () => void read()}
        />
      </Panel>
    </>
  );
}
