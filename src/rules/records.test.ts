import { expect, test } from 'vitest';
import { isRecord } from '#/core/read';
import { normalizeChild, normalizeEvent, normalizeReminder } from './agenda/record';
import { normalizeWorkHours } from './agenda/workHours';
import { normalizeMemory } from './assistant/record';
import { readBody } from './body/record';
import { readFasting } from './fasting/record';
import { readFoodEntry, readFoodLog } from './food/entry';
import { normalizeUserFood } from './food/userFood';
import { readWaterLog } from './food/water';
import { normalizeInterests } from './freeday/interests';
import { normalizeFreeDayPlan } from './freeday/plan';
import { normalizeFreeTime } from './freeday/record';
import { readHabit } from './habits/habit';
import { readCycle } from './health/cycle';
import { readHealthDays, readHealthReading, readSleepNight } from './health/day';
import { readHealthEvent } from './health/event';
import { readMedication } from './health/medication';
import { normAffinity } from './home/record';
import { readCleaningTask } from './household/chore';
import { readPayment } from './household/payments';
import { readServicePro } from './household/pro';
import { readSchoolPayment } from './household/school';
import { readMealCell } from './meals/dish';
import { readEatenDay, readMealPlan } from './meals/eaten';
import { readPantryItem } from './meals/pantry';
import { normalizePrep, readMealPrep } from './meals/prep';
import { readSavedRecipe } from './meals/recipe';
import { readShoppingItem } from './meals/shopping';
import * as money from './money/record';
import * as pets from './pets/record';
import { readMiPlanIntake, readSavedPlan } from './plan/record';
import { readGraph } from './profile/graph';
import { readPersonalization, readProfile, readUser, readUserBlueprint } from './profile/record';
import { normalizeActiveDays } from './today/activeDays';
import { normalizeHistory, readActivity } from './today/record';
import { readExercisePlan } from './training/day';
import { readTrainingIntake, readWorkoutPlan } from './training/plan';
import { readWorkoutSession } from './training/session';
import { normalizeVehicle } from './vehicles/record';

/** One line for each kind of record: everything that reads one out of old data, an AI's answer, another phone. */
const READERS: Record<string, (value: unknown) => unknown> = {
  account: money.readAccount,
  'active days': normalizeActiveDays,
  activity: readActivity,
  'assistant memory': normalizeMemory,
  body: readBody,
  'budget category': money.readCategory,
  budget: money.readBudget,
  child: normalizeChild,
  chore: readCleaningTask,
  blueprint: readUserBlueprint,
  'cooking session of an AI': normalizePrep,
  'couple budget': money.readCoupleBudget,
  'couple ledger entry': money.readCoupleEntry,
  cycle: readCycle,
  'days of health': readHealthDays,
  debt: money.readDebt,
  dish: readMealCell,
  'eaten day': (value) => (isRecord(value) ? readEatenDay(value) : null),
  event: normalizeEvent,
  'exercise week': readExercisePlan,
  expense: money.readExpense,
  fasting: readFasting,
  'finance goal': money.readFinanceGoal,
  'food entry': readFoodEntry,
  'food log': readFoodLog,
  'free day of an AI': normalizeFreeDayPlan,
  'free time': normalizeFreeTime,
  habit: readHabit,
  'health event': readHealthEvent,
  'health reading': readHealthReading,
  'life graph': readGraph,
  'home affinity': normAffinity,
  'household payment': readPayment,
  income: money.readIncome,
  interests: normalizeInterests,
  'meal plan': readMealPlan,
  'meal prep': readMealPrep,
  medication: readMedication,
  'net worth': money.readSnapshot,
  'next actions': normalizeHistory,
  'night of sleep': readSleepNight,
  'pantry item': readPantryItem,
  'pet appointment': pets.readPetAppointment,
  'pet medication': pets.readPetMedication,
  'pet symptom': pets.readPetSymptom,
  pet: pets.readPet,
  'plan intake': readMiPlanIntake,
  personalization: readPersonalization,
  professional: readServicePro,
  profile: readProfile,
  reminder: normalizeReminder,
  'saved plan': readSavedPlan,
  'saved recipe': readSavedRecipe,
  'school payment': readSchoolPayment,
  'shopping item': readShoppingItem,
  'statement insight': money.readInsight,
  subscription: money.readSubscription,
  'training intake': readTrainingIntake,
  'training plan': readWorkoutPlan,
  user: readUser,
  'user food': normalizeUserFood,
  vehicle: normalizeVehicle,
  water: readWaterLog,
  'work hours': normalizeWorkHours,
  'workout session': readWorkoutSession,
};

/** What a field may well hold, and what it had better not. */
const LIKELY: unknown[] = [
  ...['fast', 'eat', 'x', 'lunch', 'daily', '7', 'Pollo', '2026-03-29', '2026-03-29T23:30:00.000Z', '12:30'],
  ...[true, 3, 2.5, 1_700_000_000_000],
];
const ODD: unknown[] = [
  ...[null, false, 0, -0, -1, 1e12, -1e12, [], {}, [[]], [null]],
  ...['', '  ', ' ñandú 🦤 ', '-3', '1,5', '1.000,25', '25:61', 'NaN', 'null', '[object Object]', 'other'],
  ...['2026-02-30', '2026-03-29T01:30', '__proto__', 'constructor', 'x'.repeat(300)],
];
/** Names that are keys of maps rather than fields. */
const KEYS = [
  'lun',
  'dom',
  'lunch',
  'extra',
  '2026-03-29',
  '2026-02-30',
  '0',
  '',
  '__proto__',
  'constructor',
];

function dice(seed: number) {
  let state = seed;
  const next = () => {
    state = (Math.imul(state, 1664525) + 1013904223) | 0;
    return (state >>> 0) / 2 ** 32;
  };
  return <T>(from: readonly T[]): T => from[Math.floor(next() * from.length)]!;
}

/** The fields that a reader asks for, by where they stand. */
type Shape = Map<string, Set<string>>;

/** Lets a reader read and writes down what it asks for, so that the next values have it. */
function watched(value: unknown, shape: Shape, path = ''): unknown {
  if (typeof value !== 'object' || value === null) return value;
  return new Proxy(value, {
    get(target, field) {
      const inside = Reflect.get(target, field);
      if (typeof field !== 'string' || field in Object.prototype) return inside;
      if (Array.isArray(target)) return watched(inside, shape, path);
      shape.set(path, (shape.get(path) ?? new Set()).add(field));
      return watched(inside, shape, `${path}.${field}`);
    },
  });
}

function oddValue(roll: ReturnType<typeof dice>, shape: Shape, path = ''): unknown {
  const depth = path.split('.').length;
  const kind = roll(depth > 5 ? ['plain'] : depth > 1 ? ['plain', 'plain', 'list', 'record'] : ['record']);
  if (kind === 'plain') return roll(roll([LIKELY, LIKELY, ODD]));
  const record = () => {
    const fields = [...(shape.get(path) ?? [])].filter(() => roll([true, true, true, false]));
    const entries = [...fields, ...(roll([true, false]) ? [roll(KEYS)] : [])];
    return Object.fromEntries(entries.map((field) => [field, oddValue(roll, shape, `${path}.${field}`)]));
  };
  return kind === 'record' ? record() : Array.from({ length: roll([0, 1, 2, 4]) }, record);
}

const stored = (value: unknown) => JSON.parse(JSON.stringify(value ?? null));

test.each(Object.entries(READERS))(
  '%s: whatever comes in, reading it twice is reading it once',
  (_, read) => {
    const roll = dice(20261222);
    const shape: Shape = new Map();
    const values = () => [...ODD, ...LIKELY, ...Array.from({ length: 300 }, () => oddValue(roll, shape))];
    for (const value of values()) read(watched(value, shape));
    for (const value of values()) {
      const text = JSON.stringify(value);
      const once = stored(read(value));
      expect(stored(read(stored(once))), `of ${text.slice(0, 600)}`).toEqual(once);
      expect(JSON.stringify(value), 'what was read is left as it was').toBe(text);
    }
  },
);
