import { clockText, dayKey, lastDays, weekdayKey } from '#/core/days';
import { listOr, readText, recordOr } from '#/core/read';
import { toggleEventOn } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import type { WaterLog } from '#/rules/food/record';
import { addGlasses } from '#/rules/food/water';
import { toggleHabitToday } from '#/rules/habits/habit';
import type { Habit, SelfCareStep } from '#/rules/habits/record';
import type { Medication } from '#/rules/health/record';
import { toggleMealEaten } from '#/rules/meals/eaten';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import type { SavedPlan } from '#/rules/plan/record';
import type { TodayEntry } from './checklist';
import { withStepToggled } from './savedPlans';

type Setter<T> = (update: (current: T) => T) => void;

/** The setters through which ticks are written. Without its setter a tick does nothing. */
export type TodaySetters = {
  /** Whose diet shapes the grams of a dish that only states its energy. */
  profile?: unknown;
  setMeals?: Setter<WeeklyMealPlan>;
  setHabits?: Setter<Habit[]>;
  setMeds?: Setter<Medication[]>;
  setWater?: Setter<WaterLog>;
  setSelfcare?: Setter<SelfCareStep[]>;
  setAgenda?: Setter<AgendaEvent[]>;
  setSavedPlans?: Setter<SavedPlan[]>;
};

export const dietOf = (profile: unknown): string | null => readText(recordOr(profile).dietStyle);

const changeOne = <T extends { id?: string }>(list: readonly T[], id: string, change: (item: T) => T): T[] =>
  listOr<T>(list).map((item) => (item?.id === id ? change(item) : item));

/** One more, or one less where it was already there. */
function toggleKey(log: Medication['takenLog'], key: string): Medication['takenLog'] {
  const { [key]: taken, ...rest } = log ?? {};
  return taken ? rest : { ...rest, [key]: true };
}

function tickStep(step: SelfCareStep, now: Date): SelfCareStep {
  const done = !step.done;
  return { ...step, done, done_at: done ? now.toISOString() : null };
}

type Checkoff<E extends TodayEntry> = (entry: E, setters: TodaySetters, now: Date) => void;

type Registry = { [Type in TodayEntry['type']]: Checkoff<Extract<TodayEntry, { type: Type }>> };

/** How each kind of entry is ticked off. Each starts from the latest value, so quick taps all count. */
export const TodayCheckoffRegistry: Registry = {
  meal: ({ day, mealType }, { setMeals, profile }, now) => {
    // A dish ticked just after midnight was eaten on the day it stood for.
    const eatenOn = lastDays(dayKey(now), 7).find((key) => weekdayKey(key) === day)!;
    setMeals?.((plan) => toggleMealEaten(plan, eatenOn, mealType, { now, diet: dietOf(profile) }));
  },
  habit: ({ id }, { setHabits }, now) =>
    setHabits?.((habits) => toggleHabitToday(habits, id, { iso: dayKey(now) })),
  med: ({ medId, sortKey }, { setMeds }, now) =>
    setMeds?.((meds) =>
      changeOne(meds, medId, (med) => ({
        ...med,
        takenLog: toggleKey(med.takenLog, `${medId}:${dayKey(now)}:${clockText(sortKey)}`),
      })),
    ),
  water: (_, { setWater }, now) => setWater?.((water) => addGlasses(water, dayKey(now))),
  selfcare: ({ id }, { setSelfcare }, now) =>
    setSelfcare?.((steps) => changeOne(steps, id, (step) => tickStep(step, now))),
  agenda: ({ id }, { setAgenda }, now) =>
    setAgenda?.((events) => changeOne(events, id, (event) => toggleEventOn(event, dayKey(now)))),
  planStep: ({ planId, stepId }, { setSavedPlans }) =>
    setSavedPlans?.((plans) => withStepToggled(plans, planId, stepId)),
};

export function runToggle(
  entry: TodayEntry | null | undefined,
  setters: TodaySetters,
  now: Date = new Date(),
): void {
  if (!entry || !Object.hasOwn(TodayCheckoffRegistry, entry.type)) return;
  (TodayCheckoffRegistry[entry.type] as Checkoff<TodayEntry>)(entry, setters ?? {}, now);
}
