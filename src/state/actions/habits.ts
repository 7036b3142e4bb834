import { type DayKey, dayKey } from '#/core/days';
import { isDoneOn } from '#/rules/agenda/routine';
import { toggleHabitToday } from '#/rules/habits/habit';
import type { Live } from '../store';
import { noteTick } from './activity';

export function toggleHabit(app: Live, id: string, day: DayKey = dayKey()): void {
  const habit = app.habits.find((known) => known.id === id);
  if (!habit) return;
  app.setHabits((habits) => toggleHabitToday(habits, id, { iso: day }));
  const title = habit.name || { es: 'Hábito', en: 'Habit' };
  const isTicked = !isDoneOn(habit.dates, day);
  noteTick(app, isTicked, `${id}:${day}`, { module: 'habits', kind: 'habits.complete', title, ref: id });
}
