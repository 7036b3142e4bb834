import { addDays, type DayKey, dayKey, daysBetween, lastDays } from '#/core/days';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import type { Priority, WorkProject, WorkTask } from './record';

/** An open task as the lists of what comes first show it. */
export type WorkTaskItem = {
  taskId: string;
  projectId: string;
  projectName: string;
  title: string;
  priority: Priority;
  dueISO: DayKey | null;
  /** Negative once it is late; null without a day. */
  daysLeft: number | null;
  urgency: number;
};

const WEIGHT: Record<Priority, number> = { high: 2, normal: 1, low: 0 };

/** "vence mañana", "vencida hace 3 días". */
export function dueLabel(daysLeft: number | null): string {
  if (daysLeft === null) return '';
  if (daysLeft === 0) return t('work.due.today');
  if (daysLeft === 1) return t('work.due.tomorrow');
  return daysLeft > 0 ? t('work.due.inDays', { count: daysLeft }) : t('work.due.late', { count: -daysLeft });
}

export const daysLeftOf = ({ dueISO }: Pick<WorkTask, 'dueISO'>, today: DayKey): number | null =>
  dueISO ? daysBetween(today, dueISO) : null;

/** Late tasks come first, the longest overdue before all; then those with a day, the nearest first; then the others. */
export function taskUrgency(daysLeft: number | null, priority: Priority): number {
  const weight = WEIGHT[priority];
  if (daysLeft === null) return 10 + 10 * weight;
  if (daysLeft < 0) return 1000 + 10 * Math.min(120, -daysLeft) + 4 * weight;
  return Math.max(40, 1000 - 12 * daysLeft) + 4 * weight;
}

const LAST = '9999';

const byUrgency = (a: WorkTaskItem, b: WorkTaskItem) =>
  b.urgency - a.urgency ||
  (a.dueISO ?? LAST).localeCompare(b.dueISO ?? LAST) ||
  a.title.localeCompare(b.title);

/** A project is finished by its status or with its last task. One without any tasks has only begun. */
export const isActive = ({ status, tasks }: WorkProject): boolean =>
  status !== 'done' && (!tasks.length || tasks.some(({ done }) => !done));

export const openTasks = (projects: readonly WorkProject[]): number =>
  sum(projects.filter(isActive).map(({ tasks }) => tasks.filter(({ done }) => !done).length));

function openItems(projects: readonly WorkProject[], today: DayKey): WorkTaskItem[] {
  const items = projects.filter(isActive).flatMap(({ id: projectId, name: projectName, tasks }) =>
    tasks
      .filter(({ done }) => !done)
      .map((task): WorkTaskItem => {
        const { id: taskId, title, priority = 'normal', dueISO = null } = task;
        const daysLeft = daysLeftOf(task, today);
        const urgency = taskUrgency(daysLeft, priority);
        return { taskId, projectId, projectName, title, priority, dueISO, daysLeft, urgency };
      }),
  );
  return items.sort(byUrgency);
}

const HORIZON_DAYS = 60;
const MOST_IN_FOCUS = 3;

const isHot = ({ daysLeft, priority }: WorkTaskItem) =>
  priority === 'high' || (daysLeft !== null && daysLeft <= 1);

/**
 * The few tasks to begin with (`focus`), and all that is due soon (`due`), the most urgent first. As long as something is
 * late, due by tomorrow or of high priority, the focus holds nothing else.
 */
export function workFocusSummary(projects: readonly WorkProject[], today: DayKey = dayKey()) {
  const open = openItems(projects, today);
  const hot = open.filter(isHot);
  const due = open.filter(({ daysLeft }) => daysLeft !== null && daysLeft <= HORIZON_DAYS);
  return {
    focus: (hot.length ? hot : open).slice(0, MOST_IN_FOCUS),
    due,
    overdueCount: due.filter(({ daysLeft }) => daysLeft! < 0).length,
    dueTodayCount: due.filter(({ daysLeft }) => daysLeft === 0).length,
  };
}

export type WorkLoad = {
  overdue: number;
  /** Today and the days after it. */
  days: { day: DayKey; count: number }[];
  /** The fullest day after today. */
  heaviest: { day: DayKey; count: number } | null;
};

const COLUMNS = 8;

/** How much is due on each of the next days. What is late stands before them, in a column of its own. */
export function workLoad(due: readonly WorkTaskItem[], today: DayKey): WorkLoad {
  const overdue = due.filter(({ daysLeft }) => daysLeft! < 0).length;
  const shown = COLUMNS - (overdue ? 1 : 0);
  const days = lastDays(addDays(today, shown - 1), shown).map((day) => ({
    day,
    count: due.filter(({ dueISO }) => dueISO === day).length,
  }));
  const ahead = days.slice(1).filter(({ count }) => count > 0);
  const most = Math.max(0, ...ahead.map(({ count }) => count));
  return { overdue, days, heaviest: ahead.find(({ count }) => count === most) ?? null };
}
