import { WEEKDAYS } from '#/core/days';
import { readText } from '#/core/read';
import { capitalise } from '#/core/text';
import { ZONES } from '#/data/household/zones';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { zoneOf } from './chore';
import { weekdayName } from './choreWords';
import type { CleaningTask } from './record';

export type ChoreGroup = { key: string; label: string; tasks: CleaningTask[] };

/** The chores as they are listed: from the kitchen to what belongs to the whole home. */
export const byZone = (tasks: readonly CleaningTask[]): CleaningTask[] =>
  [...tasks].sort((a, b) => ZONES.indexOf(zoneOf(a)) - ZONES.indexOf(zoneOf(b)));

function byDay(tasks: readonly CleaningTask[]): ChoreGroup[] {
  const others = tasks.filter(({ frequency }) => frequency !== 'daily');
  return [
    {
      key: 'daily',
      label: t('cleaning.group.everyday'),
      tasks: tasks.filter(({ frequency }) => frequency === 'daily'),
    },
    ...WEEKDAYS.map((day) => ({
      key: day as string,
      label: capitalise(weekdayName(day)),
      tasks: others.filter((task) => task.day === day),
    })),
    { key: 'none', label: t('cleaning.group.noday'), tasks: others.filter(({ day }) => !day) },
  ];
}

function byPerson(tasks: readonly CleaningTask[]): ChoreGroup[] {
  const nameOf = ({ assignee }: CleaningTask) => readText(assignee) ?? '';
  const names = [...new Set(tasks.map(nameOf))].filter(Boolean);
  return [...names.sort((a, b) => a.localeCompare(b, getLang())), ''].map((name) => ({
    key: name,
    label: name || t('cleaning.group.unassigned'),
    tasks: tasks.filter((task) => nameOf(task) === name),
  }));
}

export const groupChores = (tasks: readonly CleaningTask[], by: 'day' | 'person'): ChoreGroup[] =>
  (by === 'day' ? byDay : byPerson)(byZone(tasks)).filter((group) => group.tasks.length);
