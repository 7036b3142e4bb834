import { dayKey } from '#/core/days';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { isEN as inEnglish } from '#/i18n/language';
import { t } from '#/i18n/t';
import type { EventLike } from './calendar';
import { fmtMinutes, minutesOfDay, restedFrom } from './day';
import { freeTimeOn } from './freeTime';
import { besidesLunch } from './gaps';
import { DAY_START } from './load';
import { fillSlots } from './placement';
import { hasHourAhead } from './standIn';
import {
  type AgendableTask,
  collectAgendableTasks,
  type DayPlanState,
  type TaskOptions,
  type TaskSource,
} from './tasks';

export type PlanBlock = {
  id: string;
  title: string;
  source: TaskSource | 'agenda';
  startMin: number;
  endMin: number;
  durationMin: number;
  /** At a set time, which no plan moves. */
  fixed: boolean;
  standing?: boolean;
};

/** What the plan found a place for, and the user may take into the agenda. */
export const isPlaceable = (block: PlanBlock): boolean => !block.fixed && block.source !== 'agenda';

export type DayPlan = {
  hasData: boolean;
  blocks: PlanBlock[];
  unplaced: { title: string; source: TaskSource }[];
  /** What was free before anything was placed. */
  freeMinBefore: number;
  energyBand: string | null;
};

export type DayPlanOptions = TaskOptions & {
  /** "low" asks for four tasks at most. */
  energyBand?: string | null;
  /** The ids of tasks in the order in which they are to be done. */
  orderIds?: readonly string[];
  skipTaskIds?: ReadonlySet<string> | null;
  /** The earliest minute for a task: on the day itself, the present one. */
  minStartMin?: number | null;
  /** The whole agenda: what began the day before may go on. */
  agenda?: readonly EventLike[];
  now?: Date;
};

const MOST_WHEN_TIRED = 4;

const RANKS: Readonly<Partial<Record<TaskSource, number>>> = {
  exercise: 0,
  chore: 1,
  mealprep: 2,
  shopping: 3,
  habit: 4,
};

/** Which tasks go first when not all can: an urgent chore even before the workout. */
const rankOf = ({ source, urgent }: AgendableTask): number => (urgent ? -0.5 : (RANKS[source] ?? 9));

const comesFirst = ({ source, urgent }: AgendableTask): boolean => source === 'exercise' || urgent === true;

/** The order in which tasks look for room: as told, else the important ones, the longest first. */
function inOrder(tasks: readonly AgendableTask[], ids: readonly string[]): AgendableTask[] {
  if (!ids.length) {
    const isLater = (task: AgendableTask) => Number(!comesFirst(task));
    return [...tasks].sort((a, b) => isLater(a) - isLater(b) || b.durationMin - a.durationMin);
  }
  const placeOf = ({ id }: AgendableTask) => (ids.includes(id) ? ids.indexOf(id) : ids.length);
  return [...tasks].sort((a, b) => placeOf(a) - placeOf(b));
}

const blockAt = (
  { id, title, source }: Pick<PlanBlock, 'id' | 'title' | 'source'>,
  startMin: number,
  durationMin: number,
): PlanBlock => ({ id, title, source, startMin, endMin: startMin + durationMin, durationMin, fixed: true });

/** The day's events and whatever else has a set time. */
function fixedBlocks(state: DayPlanState, tasks: readonly AgendableTask[], untitled: string): PlanBlock[] {
  const events = (state.todayItems?.agenda ?? []).flatMap(({ id, name, time, done, durationMin = 60 }) => {
    const start = done ? null : minutesOfDay(time);
    if (start === null) return [];
    return blockAt({ id: `ev:${id}`, title: name || untitled, source: 'agenda' }, start, durationMin);
  });
  const timed = tasks.flatMap((task) =>
    task.fixedMin === null ? [] : blockAt(task, task.fixedMin, task.durationMin),
  );
  return [...events, ...timed];
}

/** Lays what is due on a day around its events, its doses and the hours of work. */
export function buildDayPlan(state: DayPlanState, options: DayPlanOptions = {}): DayPlan {
  const {
    date = dayKey(),
    isEN = inEnglish(),
    energyBand = null,
    orderIds = [],
    skipTaskIds,
    minStartMin,
    now = new Date(),
  } = options;
  const tasks = collectAgendableTasks(state, options);
  const fixed = fixedBlocks(state, tasks, t('agenda.event.untitled', { lng: isEN ? 'en' : 'es' }));

  const agenda = fixed.map(
    ({ title, startMin, durationMin }): EventLike => ({
      title,
      date: `${date}T${fmtMinutes(startMin)}`,
      durationMin,
    }),
  );
  const slots = freeTimeOn(
    { ...state, agenda },
    // From which hour on is told: a plan may be made for the whole of today.
    {
      date,
      wholeDay: true,
      dayStart: Math.max(DAY_START, minStartMin ?? 0, restedFrom(options.agenda, date)),
    },
  );

  const standing = new Set(fixed.map(({ title }) => fold(title)));
  const flexible = tasks
    .filter(({ id, fixedMin }) => fixedMin === null && !skipTaskIds?.has(id))
    // Of an earlier plan it has its hour already, that day or on another one.
    .filter(({ title }) => !standing.has(fold(title)))
    .filter((task) => !(task.standing && hasHourAhead(options.agenda ?? [], task.id, now)))
    .sort((a, b) => rankOf(a) - rankOf(b));
  const most = energyBand === 'low' ? MOST_WHEN_TIRED : flexible.length;
  const { placed, unplaced } = fillSlots(
    inOrder(flexible.slice(0, most), orderIds),
    besidesLunch(slots, agenda),
    (task) => task.durationMin,
  );
  const blocks = [
    ...fixed,
    ...placed.map(({ item, startMin, durationMin }) => ({
      ...blockAt(item, startMin, durationMin),
      fixed: false,
      standing: item.standing,
    })),
  ].sort((a, b) => a.startMin - b.startMin);
  return {
    hasData: blocks.length > 0,
    blocks,
    unplaced: [...unplaced, ...flexible.slice(most)].map(({ title, source }) => ({ title, source })),
    freeMinBefore: sum(slots.map((slot) => slot.lengthMin)),
    energyBand,
  };
}
