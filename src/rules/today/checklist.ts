import {
  at,
  clockText,
  type DayKey,
  dayKey,
  minuteOfDay,
  readDate,
  type WeekdayKey,
  weekdayKey,
} from '#/core/days';
import { round, textOr } from '#/core/read';
import { remember, rememberFor } from '#/core/remember';
import { getLang } from '#/i18n/language';
import { uses24h } from '#/i18n/time';
import { eventsOn } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import { type EmptyStomach, mayEatAt } from '#/rules/agenda/emptyStomach';
import { saidMinute } from '#/rules/agenda/filed';
import { type AgendaEvent, localText, momentOf, type Reminder } from '#/rules/agenda/record';
import { isReminderDone, isReminderOn } from '#/rules/agenda/reminder';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import { eachOnce } from '#/rules/agenda/standIn';
import type { WaterLog } from '#/rules/food/record';
import { glassesOn, waterGoal } from '#/rules/food/water';
import type { Habit, SelfCareStep } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { careDay, isStepDone, tickedFor } from '#/rules/habits/selfCare';
import { streakInfo } from '#/rules/habits/streak';
import { isUnfit, type Unfitting } from '#/rules/habits/unfit';
import { dosesNow } from '#/rules/health/medicationDay';
import { doseClock } from '#/rules/health/medicationWords';
import type { Medication } from '#/rules/health/record';
import { choreName, zoneOf } from '#/rules/household/chore';
import { zoneName } from '#/rules/household/choreWords';
import { choresOn } from '#/rules/household/cleaningState';
import type { CleaningTask } from '#/rules/household/record';
import type { MacroGrams } from '#/rules/meals/macros';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { isMealSlot } from '#/rules/meals/slots';
import { MEAL_HOURS } from '#/rules/meals/weekFront';
import { planTodayMeals } from '#/rules/plan/meals';
import type { SavedPlan } from '#/rules/plan/record';
import { stepsOn } from '#/rules/plan/saved';
import type { UserProfile } from '#/rules/profile/record';
import { getActiveColors } from '#/theme/active';
import { dosesOn } from './doses';
import { belongsTo, isDuePlanToday } from './savedPlans';

/** The parts of the app state that contain something to tick off. The whole app state can be passed, too. */
export type TodayState = {
  coachMessage?: string;
  meals?: WeeklyMealPlan;
  habits?: readonly Habit[];
  meds?: readonly Medication[];
  water?: WaterLog;
  selfcare?: readonly SelfCareStep[];
  agenda?: readonly AgendaEvent[];
  savedPlans?: readonly SavedPlan[];
  reminders?: readonly Reminder[];
  cleaning?: readonly CleaningTask[];
  profile?: UserProfile | null;
  /** No streak is told of what would harm somebody. */
  limits?: Unfitting;
  /** Until an appointment is over, no meal is proposed. */
  emptyStomach?: EmptyStomach | null;
};

export const TODAY_TYPES = {
  MEAL: 'meal',
  HABIT: 'habit',
  MED: 'med',
  WATER: 'water',
  SELFCARE: 'selfcare',
  AGENDA: 'agenda',
  PLAN_STEP: 'planStep',
  REMINDER: 'reminder',
  CHORE: 'chore',
} as const;

type Entry<Type extends string, Fields> = Fields & {
  type: Type;
  id: string;
  /** Empty for water, which has a name of its own on every screen. */
  name: string;
  done: boolean;
  accent: string;
};

export type MealEntry = Entry<
  'meal',
  { day: WeekdayKey; mealType: string; kcal: number; macros: MacroGrams | null; ingredients: string }
>;
export type HabitEntry = Entry<
  'habit',
  {
    icon: string;
    streak: number;
    timesDone: number;
    /** It hangs on a moment of the day, "before going to bed", so no plan gives it another hour. */
    isAnchored: boolean;
  }
>;
export type MedEntry = Entry<
  'med',
  {
    medId: string;
    /** The day that it belongs to: last night's are still listed in the early morning. */
    day: DayKey;
    /** "HH:MM" on the 24-hour clock. */
    time: string;
    dose: string;
    timeStr: string;
    notes: string;
    withFood: boolean;
    daysRemaining: number | null;
    sortKey: number;
    /** It was due before the medicine was added. */
    wasBeforeAdded: boolean;
    /** The days until the next day with doses. */
    apart: number;
  }
>;
export type WaterEntry = Entry<'water', { count: number; goal: number }>;
export type SelfcareEntry = Entry<'selfcare', { routine: string }>;
export type AgendaEntry = Entry<
  'agenda',
  {
    time: string;
    /** Of the day; null while nobody has said its hour. */
    minutes: number | null;
    durationMin?: number;
    category: string;
    notes: string;
    childName: string;
    /** The record that it was planned for: "habit:ID". */
    source?: string;
  }
>;
export type PlanStepEntry = Entry<
  'planStep',
  {
    planId: string;
    stepId: string;
    planTitle: string;
    kind: string;
    /** The screen that the step is about. */
    route: string | null;
  }
>;

/** `minutes`: of the day; null for a birthday. */
export type ReminderEntry = Entry<'reminder', { minutes: number | null }>;
export type ChoreEntry = Entry<'chore', { zone: string }>;

export type TodayEntry =
  | MealEntry
  | HabitEntry
  | MedEntry
  | WaterEntry
  | SelfcareEntry
  | AgendaEntry
  | PlanStepEntry
  | ReminderEntry
  | ChoreEntry;

export type TodayItems = {
  coach: string;
  meals: MealEntry[];
  habits: HabitEntry[];
  meds: MedEntry[];
  water: WaterEntry;
  selfcare: SelfcareEntry[];
  agenda: AgendaEntry[];
  planSteps: PlanStepEntry[];
  reminders: ReminderEntry[];
  chores: ChoreEntry[];
  totals: { done: number; total: number; pct: number };
};

export function getTodayAccents() {
  const { modules } = getActiveColors();
  return {
    meals: modules.meals.from,
    habits: modules.exercise.from,
    meds: modules.cleaning.from,
    water: modules.cleaning.from,
    selfcare: modules.selfCare.from,
    agenda: modules.agenda.from,
    cleaning: modules.cleaning.from,
    plans: modules.agenda.from,
  };
}

/** A meal that was eaten is listed as it was, even if the week's plan has another dish there now. */
function mealEntries(meals: WeeklyMealPlan, today: DayKey, diet: string | null, accent: string): MealEntry[] {
  const day = weekdayKey(today);
  return planTodayMeals(meals, { diet, today })
    .filter(({ mealType }) => isMealSlot(mealType))
    .map(({ mealType, name, done, kcal, macros, ingredients }) => ({
      type: 'meal',
      id: `${day}:${mealType}`,
      name,
      done,
      accent,
      day,
      mealType,
      kcal,
      macros: macros && { carbs_g: macros.carbG, protein_g: macros.proteinG, fat_g: macros.fatG },
      ingredients,
    }));
}

const isAnchored = ({ anchor, anchorText, remindOn }: Habit): boolean =>
  Boolean(anchor || anchorText || remindOn);

const habitsDueOn = (habits: readonly Habit[], day: DayKey): Habit[] =>
  habits.filter((habit) => isDueOn(habit, day));

/** Worked out once for each habit and day, and only when it is read: a streak may go back ten years. */
const streakOf = rememberFor((habit: Habit) =>
  remember((today: DayKey): number => streakInfo(habit, today).current),
);

function habitEntries(
  habits: readonly Habit[],
  today: DayKey,
  accent: string,
  limits: Unfitting,
): HabitEntry[] {
  return habitsDueOn(habits, today).map((habit) => ({
    type: 'habit',
    id: habit.id,
    name: seedDisplayName(habit),
    done: isDoneOn(habit.dates, today),
    accent,
    icon: habit.icon,
    get streak() {
      return isUnfit(seedDisplayName(habit), limits) ? 0 : streakOf(habit)(today);
    },
    timesDone: habit.dates.length,
    isAnchored: isAnchored(habit),
  }));
}

const medEntries = (meds: readonly Medication[], now: Date, accent: string): MedEntry[] =>
  dosesNow(meds, now).map((dose) => {
    const { id, medId, day, time, name, done, sortKey, daysRemaining, medication, apart } = dose;
    return {
      type: 'med',
      id,
      name,
      done,
      accent,
      medId,
      day,
      time,
      dose: medication.dose,
      timeStr: doseClock(dose),
      notes: medication.notes,
      withFood: medication.withFood,
      daysRemaining,
      sortKey,
      wasBeforeAdded: dose.wasBeforeAdded,
      apart,
    };
  });

function waterEntry(water: WaterLog, today: DayKey, accent: string): WaterEntry {
  const [goal, count] = [waterGoal(water), glassesOn(water, today)];
  return { type: 'water', id: 'water', name: '', done: goal > 0 && count >= goal, accent, count, goal };
}

/** Open steps, and those ticked today. */
const selfcareEntries = (selfcare: readonly SelfCareStep[], today: DayKey, accent: string): SelfcareEntry[] =>
  selfcare
    .map((step) => ({ step, done: isStepDone(step, today) }))
    .filter(({ step, done }) => !done || tickedFor(step) === today)
    .map(({ step: { id, name, routine }, done }) => ({ type: 'selfcare', id, name, done, accent, routine }));

/** Every event's time in the same form, so that they can be sorted by it. */
const timeOf = (date: string): string => {
  const moment = momentOf(date);
  return moment ? localText(moment) : date;
};

/**
 * What is in the calendar of a day, by its time. What was put off is not; what is done is, as done. That a bill falls due
 * in three days is no task of today.
 */
function agendaOn(events: readonly AgendaEvent[], day: DayKey) {
  return eventsOn(events, day)
    .filter((event) => !event.paymentId && statusOf(event) !== 'deferred')
    .map((event) => ({
      id: event.id,
      name: event.title,
      time: timeOf(event.date),
      durationMin: event.durationMin,
      category: event.category,
      done: statusOf(event) === 'done',
      event,
    }))
    .sort((a, b) => a.time.localeCompare(b.time));
}

const agendaEntries = (events: readonly AgendaEvent[], today: DayKey, accent: string): AgendaEntry[] =>
  agendaOn(events, today).map(({ event, ...entry }) => {
    const { childName, child }: Record<string, unknown> = event;
    return {
      ...entry,
      type: 'agenda',
      accent,
      minutes: saidMinute(event),
      source: event.source,
      notes: event.notes,
      childName: textOr(childName) || textOr(child),
    };
  });

const reminderEntries = (reminders: readonly Reminder[], today: DayKey, accent: string): ReminderEntry[] =>
  reminders
    .filter((reminder) => isReminderOn(reminder, today))
    .map((reminder) => {
      const time = reminder.kind === 'birthday' ? null : readDate(reminder.dateISO);
      return {
        type: 'reminder',
        id: reminder.id,
        name: reminder.title,
        done: isReminderDone(reminder, today),
        accent,
        minutes: time && minuteOfDay(time),
      };
    });

/** The chores that were done today, and those that wait. */
function choreEntries(cleaning: readonly CleaningTask[], today: DayKey, accent: string): ChoreEntry[] {
  const { done, open } = choresOn(cleaning, today);
  return [...done, ...open].map((chore) => ({
    type: 'chore',
    id: chore.id,
    name: choreName(chore),
    done: done.includes(chore),
    accent,
    zone: zoneName(zoneOf(chore)),
  }));
}

/** The steps of the plans that are due: those that wait, and those ticked today. */
const planStepEntries = (plans: readonly SavedPlan[], now: Date, accent: string): PlanStepEntry[] =>
  plans
    .filter((plan) => isDuePlanToday(plan, now))
    .flatMap((plan) =>
      stepsOn(plan, dayKey(now))
        .filter((step) => belongsTo(step, dayKey(now)))
        .map(({ id, task, done, route = null }) => ({
          type: 'planStep',
          id: `${plan.id}:${id}`,
          name: task,
          done,
          accent,
          planId: plan.id,
          stepId: id,
          planTitle: plan.title,
          kind: plan.kind,
          route,
        })),
    );

function totalsOf(entries: readonly TodayEntry[]): TodayItems['totals'] {
  const done = entries.filter((entry) => entry.done).length;
  return { done, total: entries.length, pct: round((done / entries.length) * 100) };
}

/** The entries hold names, times and colours, so they are made anew when language, clock or theme change. */
const displaySettings = () => [getLang(), uses24h(), getActiveColors().isDark].join();

type Display = string;
/** Each list is remembered separately. So a tick in one doesn't render the others again. */
const LISTS = {
  meals: remember(
    (
      _: Display,
      today: DayKey,
      meals: WeeklyMealPlan,
      diet: string | null,
      emptyStomach: EmptyStomach | null,
    ) =>
      mealEntries(meals, today, diet, getTodayAccents().meals).filter(
        ({ mealType, done }) => done || mayEatAt(MEAL_HOURS[mealType], emptyStomach),
      ),
  ),
  habits: remember((_: Display, today: DayKey, habits: readonly Habit[], limits: Unfitting) =>
    habitEntries(habits, today, getTodayAccents().habits, limits),
  ),
  meds: remember((_: Display, today: DayKey, hour: number, meds: readonly Medication[], isEmpty: boolean) =>
    medEntries(meds, at(today, clockText(hour * 60))!, getTodayAccents().meds).map((dose) =>
      // What to take without food, the doctor has said.
      isEmpty ? { ...dose, withFood: false } : dose,
    ),
  ),
  agenda: remember((_: Display, today: DayKey, agenda: readonly AgendaEvent[]) =>
    agendaEntries(agenda, today, getTodayAccents().agenda),
  ),
  selfcare: remember((_: Display, day: DayKey, selfcare: readonly SelfCareStep[]) =>
    selfcareEntries(selfcare, day, getTodayAccents().selfcare),
  ),
  reminders: remember((_: Display, today: DayKey, reminders: readonly Reminder[]) =>
    reminderEntries(reminders, today, getTodayAccents().agenda),
  ),
  chores: remember((_: Display, today: DayKey, cleaning: readonly CleaningTask[]) =>
    choreEntries(cleaning, today, getTodayAccents().cleaning),
  ),
};

// What is missing counts as empty. These are always the same objects, so that the lists above are remembered.
const NONE: readonly never[] = [];
const EMPTY = {};

/** Everything that can be ticked off today. */
export function getTodayItems(state: TodayState | null = {}, now: Date = new Date()): TodayItems {
  const {
    coachMessage = '',
    meals = EMPTY,
    habits = NONE,
    meds = NONE,
    water = EMPTY,
    selfcare = NONE,
    agenda = NONE,
    savedPlans = NONE,
    reminders = NONE,
    cleaning = NONE,
    profile,
    limits = EMPTY,
    emptyStomach = null,
  } = state ?? {};
  const today = dayKey(now);
  const accents = getTodayAccents();
  const display = displaySettings();
  const lists = {
    meals: LISTS.meals(display, today, meals, profile?.dietStyle ?? null, emptyStomach),
    habits: LISTS.habits(display, today, habits, limits),
    meds: LISTS.meds(display, today, now.getHours(), meds, emptyStomach !== null),
    water: waterEntry(water, today, accents.water),
    selfcare: LISTS.selfcare(display, careDay(now), selfcare),
    agenda: LISTS.agenda(display, today, agenda),
    planSteps: planStepEntries(savedPlans, now, accents.plans),
    reminders: LISTS.reminders(display, today, reminders),
    chores: LISTS.chores(display, today, cleaning),
  };
  return {
    coach: coachMessage,
    ...lists,
    totals: totalsOf(
      // Without a goal, water is nothing to tick off.
      eachOnce(Object.values(lists).flat(), lists.agenda).filter(
        (entry) => entry.type !== 'water' || entry.goal,
      ),
    ),
  };
}

/** What is due on a day, with the fields that a plan needs. */
export type DueItems = {
  habits: { id: string; name: string; done: boolean; isAnchored?: boolean }[];
  meds: { id: string; medId: string; name: string; sortKey: number; time: string; done: boolean }[];
  agenda: {
    id: string;
    name: string;
    time: string;
    durationMin?: number;
    category: string;
    done: boolean;
  }[];
};

export function dueItemsForDate(state: TodayState | null, day: DayKey): DueItems {
  return {
    habits: habitsDueOn(state?.habits ?? [], day).map((habit) => ({
      id: habit.id,
      name: seedDisplayName(habit),
      done: isDoneOn(habit.dates, day),
      isAnchored: isAnchored(habit),
    })),
    meds: dosesOn(state?.meds ?? [], day).map(({ id, medId, name, sortKey, time, done }) => ({
      id,
      medId,
      name,
      sortKey,
      time,
      done,
    })),
    agenda: agendaOn(state?.agenda ?? [], day).map(({ event: _, ...entry }) => entry),
  };
}
