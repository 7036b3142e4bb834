import { type DayKey, dayOf, parseDay, readDate } from '#/core/days';
import { uid } from '#/core/ids';
import { readText } from '#/core/read';
import { pickText } from '#/i18n/pick';
import { choreNames, readCleaningTask, zoneOf } from './chore';
import { isStillDone } from './cleaningState';
import type { CleaningTask } from './record';

/** What a tick changes on the shared plan, and the only thing that can be changed there. */
export type Tick = {
  done: boolean;
  done_by?: string | null;
  done_at: string | null;
  /** When it was made, or taken back. */
  changed_at: string;
};

/** A chore of a plan that is shared by a link, as the backend keeps it. */
export type SharedPlanTask = Tick & {
  id: string;
  /** Its id in the list of whoever shares the plan. */
  local_id: string;
  title_es: string;
  title_en: string;
  zone: string;
  freq: string;
  day: string | null;
  assignee: string | null;
};

/** The chores as they go to the plan. */
export const toShare = (tasks: readonly CleaningTask[]) =>
  tasks.map((task, place) => ({
    local_id: task.id,
    place,
    title_es: choreNames(task).es,
    title_en: choreNames(task).en,
    zone: zoneOf(task),
    freq: task.frequency,
    day: task.day,
    assignee: readText(task.assignee),
    done: task.done,
    done_at: task.done_at,
    changed_at: task.changed_at ?? null,
  }));

/** The chores without their ticks, to notice when the list has changed since it was sent. */
export const planText = (tasks: readonly CleaningTask[]): string =>
  JSON.stringify(toShare(tasks).map(({ done, done_at, changed_at, ...chore }) => chore));

/** A chore of the plan as one of a list of one's own, which knows nothing of the plan. */
export const toOwn = (task: SharedPlanTask): CleaningTask => asListed(task, { id: uid() });

/** The same as it stands in the list of whoever shares the plan, with its last tick. */
export const asTheirs = (task: SharedPlanTask): CleaningTask =>
  asListed(task, { id: task.local_id, done: task.done, done_at: task.done_at });

const asListed = (
  { title_es, title_en, zone, freq, day, assignee }: SharedPlanTask,
  own: Partial<CleaningTask>,
): CleaningTask =>
  readCleaningTask({
    ...own,
    title: pickText({ es: title_es, en: title_en }),
    name: { es: title_es, en: title_en },
    zone,
    frequency: freq,
    effortMin: 10,
    day,
    assignee,
    source: 'shared',
  })!;

const asChore = ({ freq, day, done, done_at }: SharedPlanTask) =>
  ({ frequency: freq, day, done, done_at }) as CleaningTask;

/** Whether a chore of the plan is done, until it is due again. */
export const isTicked = (task: SharedPlanTask, today?: DayKey): boolean => isStillDone(asChore(task), today);

const UNASSIGNED = '';

/** The chores by the person who does them, in the order in which they first come up. */
export function byPerson(tasks: readonly SharedPlanTask[]): { name: string; tasks: SharedPlanTask[] }[] {
  const groups = new Map<string, SharedPlanTask[]>();
  for (const task of tasks) {
    const name = readText(task.assignee) ?? UNASSIGNED;
    groups.set(name, [...(groups.get(name) ?? []), task]);
  }
  return [...groups].map(([name, own]) => ({ name, tasks: own }));
}

// The owner's list and the plan

const changeOf = ({ changed_at }: { changed_at?: string | null }) => readDate(changed_at)?.getTime() ?? 0;

/** A chore of the list after somebody has ticked it on the plan, or has taken back the tick that counted until then. */
function ticked(task: CleaningTask, { done, done_at, changed_at }: Tick): CleaningTask {
  const day = dayOf(done_at);
  if (done && day) {
    return { ...task, done, done_at, dates: [...new Set([...task.dates, day])].sort(), changed_at };
  }
  const isCounting = isStillDone(task, dayOf(changed_at) ?? undefined);
  const dates = isCounting ? task.dates.filter((date) => date !== dayOf(task.done_at)) : task.dates;
  return { ...task, done: dates.length > 0, done_at: noonOf(dates.at(-1)), dates, changed_at };
}

const noonOf = (day: DayKey | undefined) => parseDay(day)?.toISOString() ?? null;

/**
 * Of each chore that is in both, the later change counts, also a tick taken back. Answers the list with what has changed
 * on the plan, and what the plan doesn't know yet, by its ids there.
 */
export function mergeTicks(
  tasks: readonly CleaningTask[],
  plan: readonly SharedPlanTask[],
): { tasks: CleaningTask[]; toSend: { id: string; tick: Tick }[] } {
  const shared = new Map(plan.map((row) => [row.local_id, row]));
  const toSend: { id: string; tick: Tick }[] = [];
  const merged = tasks.map((task) => {
    const row = shared.get(task.id);
    if (!row || changeOf(row) === changeOf(task)) return task;
    if (changeOf(row) > changeOf(task)) return ticked(task, row);
    const { done, done_at } = task;
    toSend.push({ id: row.id, tick: { done, done_at, changed_at: task.changed_at! } });
    return task;
  });
  return {
    tasks: merged.some((task, at) => task !== tasks[at]) ? merged : (tasks as CleaningTask[]),
    toSend,
  };
}
