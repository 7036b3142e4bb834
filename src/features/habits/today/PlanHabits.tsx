import { useState } from 'react';
import { t } from '#/i18n/t';
import type { Habit } from '#/rules/habits/record';
import { toggleHabit } from '#/state/actions/habits';
import { useApp, useAppNow } from '#/state/app';
import { Fold } from '#/ui/surfaces/Fold';
import { Heading } from '#/ui/text/Heading';
import { HabitsSheet, type HabitsSheetPage } from '../discover/HabitsSheet';
import { askToRemove } from '../edit/HabitEditor';
import { HabitsTodayBlock } from './HabitsTodayBlock';

/** The part of My Plan with today's habits. */
export function PlanHabits() {
  const app = useAppNow();
  const { habits } = useApp();
  const [page, setPage] = useState<HabitsSheetPage | null>(null);
  const block = {
    habits,
    onToggle: (id: string) => void toggleHabit(app, id),
    onAdd: () => setPage('own'),
    onDiscover: () => setPage('discover'),
    onEditHabit: setPage,
    onRemoveHabit: (habit: Habit) => askToRemove(app, habit),
  };
  return (
    <>
      <Heading>{t('habits.today.title')}</Heading>
      <HabitsTodayBlock {...block} why={t('habits.today.why')} />
      {habits.length > 0 && (
        <Fold title={t('habits.today.week')}>
          <HabitsTodayBlock {...block} variant="children" />
        </Fold>
      )}
      <HabitsSheet page={page} onPage={setPage} />
    </>
  );
}
