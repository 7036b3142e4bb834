import { dayKey, lastDays, weekdayKey } from '#/core/days';
import type { TodayEntry } from '#/rules/today/checklist';
import type { Live } from '../store';
import { toggleEvent } from './agenda';
import { toggleMeal } from './food';
import { toggleHabit } from './habits';
import { toggleChore } from './household';
import { toggleDose } from './medication';
import { toggleReminder } from './reminders';
import { togglePlanStep } from './savedPlans';
import { toggleStep } from './selfCare';
import { drinkWater } from './water';

type Verbs = {
  [Type in TodayEntry['type']]: (app: Live, entry: Extract<TodayEntry, { type: Type }>, now: Date) => void;
};

/** How each kind of entry of the day's list is ticked off: by the same verb as on its own screen. */
const VERBS: Verbs = {
  meal: (app, { day, mealType }, now) => {
    // A dish ticked just after midnight was eaten on the day it stood for.
    const eatenOn = lastDays(dayKey(now), 7).find((key) => weekdayKey(key) === day)!;
    toggleMeal(app, mealType, eatenOn, now);
  },
  habit: (app, { id }, now) => toggleHabit(app, id, dayKey(now)),
  med: (app, { medId, time, day }) => toggleDose(app, medId, time, day),
  water: (app, _, now) => drinkWater(app, 1, dayKey(now)),
  selfcare: (app, { id }, now) => toggleStep(app, id, now),
  agenda: (app, { id }, now) => toggleEvent(app, id, dayKey(now)),
  planStep: (app, { planId, stepId }, now) => togglePlanStep(app, planId, stepId, dayKey(now)),
  reminder: (app, { id }) => toggleReminder(app, id),
  chore: (app, { id }, now) => toggleChore(app, id, now),
};

/** Ticks an entry of the day's list, or takes its tick back; water is one glass more each time. */
export function toggleEntry(app: Live, entry: TodayEntry, now: Date = new Date()): void {
  (VERBS[entry.type] as (app: Live, entry: TodayEntry, now: Date) => void)(app, entry, now);
}
