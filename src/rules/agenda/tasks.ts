import { type DayKey, dayKey, dayOf, weekdayKey } from '#/core/days';
import { isRecord, listOr, readAbove0, readNumber, readText, recordOr } from '#/core/read';
import { isEN as inEnglish } from '#/i18n/language';
import { type TextKey, t } from '#/i18n/t';
import type { FreeTime } from '#/rules/freeday/record';
import { cleaningItems } from '#/rules/household/cleaningState';
import type { CleaningTask } from '#/rules/household/record';
import { planTodayExercise, shoppingStats } from '#/rules/plan/progress';
import type { DueItems } from '#/rules/today/checklist';
import { minutesOfDay } from './day';
import type { Busy } from './freeTime';

export type TaskSource = 'exercise' | 'chore' | 'shopping' | 'mealprep' | 'habit' | 'meds' | 'reminder';

/** Something that is due on a day and takes its time. */
export type AgendableTask = {
  id: string;
  source: TaskSource;
  title: string;
  durationMin: number;
  /** The minute of the day at which it must happen; null when any will do. */
  fixedMin: number | null;
  done: false;
  /** It stays open on later days until it is done, so a plan of several days holds it once. */
  standing?: boolean;
  /** Chores that are due or overdue. */
  urgent?: boolean;
};

/** What a day asks for, be it today's checklist or the due items of another day. */
export type DayItems = Partial<Omit<DueItems, 'meds'>> & {
  /** When a dose is due stands in its `sortKey`. */
  meds?: readonly (Omit<DueItems['meds'][number], 'time'> & { time?: string })[];
};

/** What the day plan reads of the app state, which will do as it is. */
export type DayPlanState = {
  /** What the day asks for, as the checklist gives it. */
  todayItems?: DayItems | null;
  exercise?: unknown;
  cleaning?: unknown;
  shopping?: unknown;
  mealPrep?: unknown;
  reminders?: unknown;
  profile?: unknown;
  freeTime?: FreeTime;
  personalization?: unknown;
  timeBlocks?: Busy['timeBlocks'];
};

export type TaskOptions = {
  /** Any instant of the day. */
  nowMs?: number;
  isEN?: boolean;
};

type Gather = {
  day: DayKey;
  now: Date;
  /** The stand-in for a record without a name. */
  title: (key: TextKey) => string;
  isEN: boolean;
};

const task = (fields: Omit<AgendableTask, 'done'>): AgendableTask => ({ ...fields, done: false });

function workout(exercise: unknown, { now, title }: Gather): AgendableTask[] {
  const today = planTodayExercise(exercise, now);
  if (!today || today.isRest || today.completed) return [];
  if (!today.focus && !today.duration && !today.exercises && !today.blocks?.length) return [];
  return [
    task({
      id: 'ex:today',
      source: 'exercise',
      title: today.focus || title('agenda.task.exercise'),
      durationMin: readAbove0(today.duration) ?? 30,
      fixedMin: null,
      standing: false,
    }),
  ];
}

/** Those that are due today, or late. */
function chores(cleaning: unknown, { now, title, isEN }: Gather): AgendableTask[] {
  const all = listOr<CleaningTask>(cleaning);
  const effortOf = (id: string) => all.find((chore) => recordOr(chore).id === id)?.effortMin;
  return cleaningItems(all, now.getTime(), 0).map(({ id, title: plain, name, urgent }) =>
    task({
      id: `chore:${id}`,
      source: 'chore',
      title: (isEN ? name?.en || name?.es : name?.es || name?.en) || plain || title('agenda.task.chore'),
      durationMin: readAbove0(effortOf(id)) ?? 30,
      fixedMin: null,
      standing: true,
      urgent,
    }),
  );
}

const shoppingRun = (shopping: unknown, { title }: Gather): AgendableTask[] =>
  shoppingStats(shopping).pending > 0
    ? [
        task({
          id: 'shopping:run',
          source: 'shopping',
          title: title('agenda.task.shopping'),
          durationMin: 45,
          fixedMin: null,
          standing: true,
        }),
      ]
    : [];

function cookingAhead(plans: unknown, { day, title }: Gather): AgendableTask[] {
  return listOr(plans)
    .filter(isRecord)
    .flatMap((plan) => {
      const [days, minutes] = [listOr(plan.days), readAbove0(plan.totalMinutes)];
      if (plan.done || minutes === null || (days.length && !days.includes(weekdayKey(day)))) return [];
      const name = readText(plan.title);
      return task({
        id: `mealprep:${readText(plan.id) ?? name ?? 'prep'}`,
        source: 'mealprep',
        title: name ?? title('agenda.task.mealprep'),
        durationMin: minutes,
        fixedMin: null,
        standing: days.length === 0,
      });
    });
}

const openHabits = (habits: unknown, { title }: Gather): AgendableTask[] =>
  listOr(habits)
    .filter(isRecord)
    .filter((habit) => !habit.done)
    .map((habit) =>
      task({
        id: `habit:${habit.id}`,
        source: 'habit',
        title: readText(habit.name) ?? title('agenda.task.habit'),
        durationMin: 20,
        fixedMin: null,
        standing: false,
      }),
    );

const openDoses = (meds: unknown, { day, title }: Gather): AgendableTask[] =>
  listOr(meds)
    .filter(isRecord)
    // Those left from last night are taken at once, not planned.
    .filter((dose) => !dose.done && (readNumber(dose.sortKey) ?? 0) >= 0)
    .map((dose) =>
      task({
        id: `med:${dose.id}`,
        source: 'meds',
        title: readText(dose.name) ?? title('agenda.task.meds'),
        durationMin: 5,
        fixedMin: readNumber(dose.sortKey) ?? minutesOfDay(`${day}T${dose.time}`),
      }),
    );

/** A daily reminder is due every day from its first on. */
function isDueReminder(
  { done, doneOn, kind, repeat, dateISO }: Record<string, unknown>,
  day: DayKey,
): boolean {
  const first = dayOf(dateISO);
  if (done || doneOn === day || !first || (kind && kind !== 'reminder')) return false;
  return first === day || (repeat === 'daily' && first < day);
}

const datedReminders = (reminders: unknown, { day, title }: Gather): AgendableTask[] =>
  listOr(reminders)
    .filter(isRecord)
    .filter((reminder) => isDueReminder(reminder, day))
    .map((reminder) => {
      const name = readText(reminder.title);
      return task({
        id: `reminder:${readText(reminder.id) ?? name ?? 'rem'}`,
        source: 'reminder',
        title: name ?? title('agenda.task.reminder'),
        durationMin: 15,
        fixedMin: minutesOfDay(reminder.dateISO),
      });
    });

/** What the rest of the app says is due on a day. */
export function collectAgendableTasks(
  state: DayPlanState | null | undefined,
  { nowMs = Date.now(), isEN = inEnglish() }: TaskOptions = {},
): AgendableTask[] {
  const now = new Date(nowMs);
  const { todayItems, exercise, cleaning, shopping, mealPrep, reminders } = state ?? {};
  const gather: Gather = {
    day: dayKey(now),
    now,
    isEN,
    title: (key) => t(key, { lng: isEN ? 'en' : 'es' }),
  };
  return [
    ...workout(exercise, gather),
    ...chores(cleaning, gather),
    ...shoppingRun(shopping, gather),
    ...cookingAhead(mealPrep, gather),
    ...openHabits(todayItems?.habits, gather),
    ...openDoses(todayItems?.meds, gather),
    ...datedReminders(reminders, gather),
  ];
}
