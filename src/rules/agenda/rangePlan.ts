/*
 * Plans a run of consecutive days, starting today, from a single reading of the records.
 * buildDayPlan makes each day in calendar order, and the ids of standing blocks that were
 * placeable are handed on to the days after it. That shared set makes the order matter: a later
 * day depends on the ones before it. The totals are summed from the finished days.
 */
import { addDays, type DayKey, dayKey, minuteOfDay, parseDay, WEEKDAYS } from '#/core/days';
import { clamp } from '#/core/read';
import { sum } from '#/core/stats';
import type { DueItems } from '#/rules/today/checklist';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import { buildDayPlan, type DayPlan, type DayPlanOptions, isPlaceable } from './dayPlan';
import { type DayPlanState, planRecords, type TaskOptions } from './tasks';

export type RangePlanDay = Pick<DayPlan, 'blocks' | 'unplaced'> & {
  dayKey: DayKey;
  /** 0 for Sunday. */
  weekday: number;
  placeableCount: number;
};

export type RangePlan = {
  /**
   * True as soon as there is a block of either sort, so totalPlaceable can still be 0.
   */
  hasData: boolean;
  days: RangePlanDay[];
  totalBlocks: number;
  totalPlaceable: number;
};

export type RangePlanOptions = Omit<TaskOptions, 'date'> & {
  agenda?: DayPlanOptions['agenda'];
  /** From 1 to 31. */
  days?: number;
  /** What a day asks for. */
  dueItemsFor?: (day: DayKey) => Partial<DueItems>;
  now?: Date;
};

/** This week's ticks say nothing of the same weekdays to come. */
const withoutTicks = (exercise: WeeklyExercisePlan = {}): WeeklyExercisePlan =>
  Object.fromEntries(WEEKDAYS.map((day) => [day, exercise[day] && { ...exercise[day], completed: false }]));

/** A plan for each of several days, from today on. What stays open until it is done finds its place once. */
export function buildRangePlan(
  state: DayPlanState,
  { days: length = 7, dueItemsFor, now = new Date(), ...options }: RangePlanOptions = {},
): RangePlan {
  // A fraction is cut and the range is held: 2.9 gives 2 days, 0 gives 1 and 40 gives 31.
  const count = clamp(Math.floor(length), 1, 31);
  const today = dayKey(now);
  const known = planRecords(state);
  const coming = { ...known, exercise: withoutTicks(known.exercise) };
  const placedOnce = new Set<string>();

  const days = Array.from({ length: count }, (_, at): RangePlanDay => {
    const day = addDays(today, at);
    // Day keys compare as text in calendar order, so only days after today get the records without
    // ticks.
    const { blocks, unplaced } = buildDayPlan(
      { ...(day > today ? coming : known), todayItems: dueItemsFor?.(day) },
      {
        ...options,
        now,
        date: day,
        skipTaskIds: placedOnce,
        minStartMin: day === today ? minuteOfDay(now) : null,
      },
    );
    const placeable = blocks.filter(isPlaceable);
    // A standing block that isn't placeable is not noted, so later days may still propose it.
    for (const block of placeable) if (block.standing) placedOnce.add(block.id);
    return {
      dayKey: day,
      weekday: parseDay(day)!.getDay(),
      blocks,
      unplaced,
      placeableCount: placeable.length,
    };
  });
  const totalBlocks = sum(days.map((day) => day.blocks.length));
  return {
    hasData: totalBlocks > 0,
    days,
    totalBlocks,
    totalPlaceable: sum(days.map((day) => day.placeableCount)),
  };
}
