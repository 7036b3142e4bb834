import {
  addDays,
  type DayKey,
  dayKey,
  dayOf,
  daysBetween,
  isDayKey,
  isStillNight,
  readDate,
} from '#/core/days';
import { djb2 } from '#/core/ids';
import { fieldsOf, oneOf, readText, textOr } from '#/core/read';
import { t, tList } from '#/i18n/t';
import { momentText } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';
import type { SelfCareStep } from './record';

const KEYS = {
  face_morning: 'faceMorning',
  face_night: 'faceNight',
  body_daily: 'bodyDaily',
  body_weekly: 'bodyWeekly',
} as const;

export type RoutineKey = keyof typeof KEYS;
export const ROUTINES = Object.keys(KEYS) as RoutineKey[];

const details = fieldsOf<Partial<SelfCareStep>>({ done_at: momentText, source: readText });

export const readSelfCareStep = readOnce(
  (step): SelfCareStep => ({
    ...details(step),
    id: textOr(step.id) || `care_${djb2(JSON.stringify(step))}`,
    routine: textOr(step.routine),
    name: textOr(step.name),
    done: step.done === true,
    ...(Array.isArray(step.dates) && { dates: step.dates.filter(isDayKey) }),
  }),
);

/** The assistant knows other names for a routine; what it means is care of every day. */
export const routineOf = ({ routine }: { routine?: string }): RoutineKey =>
  oneOf(routine, ROUTINES, 'body_daily');

export const routineName = (routine: string): string => t(`selfCare.routine.${KEYS[routineOf({ routine })]}`);

export const suggestedSteps = (routine: RoutineKey): readonly string[] =>
  tList(`selfCare.suggested.${KEYS[routine]}`);

const HOLDS_DAYS: Partial<Record<RoutineKey, number>> = { body_weekly: 7 };

/** The day of a routine. It lasts until the early morning: who goes to bed after midnight ends the evening before. */
export const careDay = (now: Date): DayKey => (isStillNight(now) ? addDays(dayKey(now), -1) : dayKey(now));

/** The day for which a step was ticked. The moment alone lies in another day after a flight. */
export function tickedFor({
  done_at,
  dates,
}: Pick<Partial<SelfCareStep>, 'done_at' | 'dates'>): DayKey | null {
  if (done_at && dates?.length) return dates.at(-1)!;
  const moment = isDayKey(done_at) ? null : readDate(done_at);
  return moment ? careDay(moment) : dayOf(done_at);
}

/** All days for which a step was ticked. */
export function caredOn(step: Pick<SelfCareStep, 'done' | 'done_at' | 'dates'>): DayKey[] {
  const last = step.done ? tickedFor(step) : null;
  const dates = step.dates ?? [];
  return last && !dates.includes(last) ? [...dates, last] : dates;
}

/**
 * A tick holds for its day, or for a week in the weekly routine: after that the step waits again by itself. What belongs
 * to no routine is done once.
 */
export function isStepDone(
  step: Pick<Partial<SelfCareStep>, 'done' | 'done_at' | 'dates' | 'routine'>,
  today: DayKey,
): boolean {
  if (!step.routine) return step.done === true;
  const day = step.done ? tickedFor(step) : null;
  return day !== null && daysBetween(day, today) < (HOLDS_DAYS[routineOf(step)] ?? 1);
}

/** Whether the routines of a day are done. The weekly one can wait, unless there is no other. */
export function isCareDone(steps: readonly SelfCareStep[], day: DayKey): boolean {
  const daily = steps.filter((step) => !HOLDS_DAYS[routineOf(step)]);
  const due = daily.length ? daily : steps;
  return due.length > 0 && due.every((step) => isStepDone(step, day));
}

/** The last day on which a step of these was ticked. */
export const lastTickOf = (steps: readonly SelfCareStep[]): DayKey | null =>
  steps
    .map((step) => tickedFor(step) ?? '')
    .sort()
    .at(-1) || null;
