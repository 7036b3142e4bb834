import { addDays, type DayKey, dayKey, dayNumber, dayOfNumber, weekdayOfNumber } from '#/core/days';
import { clamp } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { t } from '#/i18n/t';
import { beganOn, dueWeekdays, isDueOn } from '#/rules/agenda/routine';

import type { Habit } from './record';

export type Streak = { current: number; longest: number; lastDate: DayKey | null };
export type StreakInfo = { current: number; best: number };
export type HeatmapCell = {
  iso: DayKey;
  weekday: number;
  inRange: boolean;
  done: boolean;
  due: boolean;
  intensity: 0 | 1 | 2 | 3;
};
export type HeatmapData = { weeks: HeatmapCell[][]; total: number; dueTotal: number; maxStreak: number };

const inOrder = (days: Iterable<number>): number[] => [...new Set(days)].sort((a, b) => a - b);

/** Each day once. Remembered for each list, as ten years of days are many. */
const numbersOf = rememberFor((dates: readonly DayKey[]): readonly number[] => {
  const days = dates.map(dayNumber);
  // As nearly every list is kept: sorting ten years of days takes longer than reading them.
  const isInOrder = days.every((day, at) => (at ? day > days[at - 1]! : !Number.isNaN(day)));
  return isInOrder ? days : inOrder(days.filter((day) => !Number.isNaN(day)));
});

/** Days in a row up to today, or up to yesterday while today is still open. Every calendar day counts. */
export function computeStreak(dates: readonly DayKey[], today: DayKey = dayKey()): Streak {
  const days = numbersOf(dates);
  if (!days.length) return { current: 0, longest: 0, lastDate: null };
  const done = new Set(days);
  const last = dayNumber(today);
  const start = done.has(last) ? last : last - 1;
  let current = 0;
  while (done.has(start - current)) current++;
  let longest = 0;
  let run = 0;
  days.forEach((day, at) => {
    run = days[at - 1] === day - 1 ? run + 1 : 1;
    longest = Math.max(longest, run);
  });
  return { current, longest, lastDate: dayOfNumber(days.at(-1)!) };
}

export const formatStreak = (days: number): string => t('streaks.days', { count: days });

/** Whether one missed day, yesterday, can still be covered. The caller notes that the freeze is spent. */
export function spendStreakFreeze(
  dates: readonly DayKey[],
  used: number,
  allowance: number,
  today: DayKey = dayKey(),
): boolean {
  if (used >= allowance) return false;
  const done = (ago: number) => dates.includes(addDays(today, -ago));
  return !done(0) && !done(1) && done(2);
}

type Tracked = Pick<Partial<Habit>, 'dates' | 'frozenDates' | 'recurrence' | 'days' | 'earlier'>;

/** The days on which it was done, and those that a freeze covered. */
function keptDays({ dates = [], frozenDates = [] }: Tracked): readonly number[] {
  const done = numbersOf(dates);
  return frozenDates.length ? inOrder([...done, ...numbersOf(frozenDates)]) : done;
}

/** As `isDueOn`, but the weekdays of each rhythm are found once: a walk over years asks for thousands of days. */
function dueDays(habit: Tracked): (day: number) => boolean {
  const rhythms = [
    ...(habit.earlier ?? []).map((one) => ({ end: dayNumber(one.before), weekdays: dueWeekdays(one) })),
    { end: Number.POSITIVE_INFINITY, weekdays: dueWeekdays(habit) },
  ];
  return (day) => rhythms.find(({ end }) => day < end)!.weekdays.includes(weekdayOfNumber(day));
}

/**
 * How long the run was on each day, from the first one kept to today. Days on which nothing is due neither break a run
 * nor lengthen it, and today stays open until it is over.
 */
function runsOf(kept: readonly number[], isDue: (day: number) => boolean, until: number): number[] {
  const runs: number[] = [];
  let [run, at] = [0, 0];
  for (let day = kept[0] ?? until + 1; day <= until; day++) {
    if (kept[at] === day) {
      run++;
      at++;
    } else if (day < until && isDue(day)) run = 0;
    runs.push(run);
  }
  return runs;
}

/** How long a habit has been kept, and how long at best. */
export function streakInfo(habit: Tracked, today: DayKey = dayKey()): StreakInfo {
  const runs = runsOf(keptDays(habit), dueDays(habit), dayNumber(today));
  return { current: runs.at(-1) ?? 0, best: runs.reduce((best, run) => Math.max(best, run), 0) };
}

/** On how many days in a row any of the habits was done, without those on which none was due. */
export function streakOfAll(habits: readonly Habit[], today: DayKey = dayKey()): number {
  const each = habits.map((habit) => ({ habit, began: beganOn(habit, habit.dates) }));
  const isAnyDue = (day: DayKey) => each.some(({ habit, began }) => day >= began && isDueOn(habit, day));
  const kept = inOrder(habits.flatMap(keptDays));
  return runsOf(kept, (day) => isAnyDue(dayOfNumber(day)), dayNumber(today)).at(-1) ?? 0;
}

/** The last weeks as columns from Sunday to Saturday; the longer the run behind a day, the deeper its colour. */
export function heatmapData(habit: Tracked, weeks = 16, today: DayKey = dayKey()): HeatmapData {
  const columns = clamp(weeks, 1, 53);
  const last = dayNumber(today);
  const first = last - weekdayOfNumber(last) - (columns - 1) * 7;
  const done = new Set(numbersOf(habit.dates ?? []));
  const isDue = dueDays(habit);
  const kept = keptDays(habit);
  const runs = runsOf(kept, isDue, last);
  const cell = (day: number): HeatmapCell & { run: number } => {
    const inRange = day <= last;
    const isDone = inRange && done.has(day);
    const run = isDone ? runs[day - kept[0]!]! : 0;
    return {
      iso: dayOfNumber(day),
      weekday: weekdayOfNumber(day),
      inRange,
      done: isDone,
      due: inRange && isDue(day),
      intensity: run >= 4 ? 3 : run >= 2 ? 2 : run === 1 ? 1 : 0,
      run,
    };
  };
  const cells = Array.from({ length: columns * 7 }, (_, at) => cell(first + at));
  return {
    weeks: Array.from({ length: columns }, (_, week) =>
      cells.slice(week * 7, week * 7 + 7).map(({ run: _, ...shown }) => shown),
    ),
    total: cells.filter((day) => day.done).length,
    dueTotal: cells.filter((day) => day.due).length,
    maxStreak: Math.max(0, ...cells.map((day) => day.run)),
  };
}
