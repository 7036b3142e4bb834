import { clockText, DAY_MINUTES } from '#/core/days';
import { clamp, round } from '#/core/read';
import { isAnyOf, SUGAR_PILLS, WITH_A_MEAL } from '#/data/health/medicines';
import type { Medication, MedTime } from './record';

const isForMeal = isAnyOf(WITH_A_MEAL);
export const isSugarPill = isAnyOf(SUGAR_PILLS);
/** Insulin for a meal, for example: without one it does harm. */
export const needsMeal = (name: string): boolean => isForMeal(name) || isSugarPill(name);

/**
 * Whether its hours are those of the meals, also if nobody says so. A pill for the sugar that is taken once a day goes with
 * the breakfast; the second one, hours after the dinner, would bring a low sugar in the night.
 */
export const goesByMeals = (name: string, { timesPerDay }: Pick<Medication, 'timesPerDay'>): boolean =>
  isForMeal(name) || (isSugarPill(name) && (timesPerDay ?? 1) > 1);

/** Minutes after midnight at which people eat: what goes with food is taken then. */
export const MEALS = [8.5 * 60, 14 * 60, 20.5 * 60] as const;
const [FIRST, LAST, ONLY] = [8, 22, 9];
/** When the last dose of a day is taken. */
export const BEDTIME = LAST * 60;

/** "Once a week" is kept as 168 hours. Below two days it is each day, whatever the hours are. */
const NOT_DAILY = 48;

/** How many days lie between the doses of a medicine: 1 for one that is taken daily. */
export const daysApart = (everyHours: number | null | undefined): number =>
  everyHours && everyHours >= NOT_DAILY ? round(everyHours / 24) : 1;

/** Whether a reminder fits: between one day and two, it would come at another hour each day. */
export const fitsDays = (everyHours: number | null | undefined): boolean =>
  !everyHours || everyHours <= 24 || everyHours % 24 === 0;

export type ClockTime = { hour: number; minute: number };

const minutesOf = ({ hour, minute }: ClockTime): number => hour * 60 + minute;

/** "HH:MM" of a dose, as the log of what was taken names it. */
export const timeKey = (time: ClockTime): string => clockText(minutesOf(time));

const timeAt = (minutes: number): MedTime => {
  const inDay = ((minutes % DAY_MINUTES) + DAY_MINUTES) % DAY_MINUTES;
  return { hour: Math.floor(inDay / 60), minute: inDay % 60, notifId: null };
};

/** The same clock time counts once: the first one stays. */
const distinct = (times: readonly MedTime[]): MedTime[] =>
  times.filter((time, at) => times.findIndex((other) => minutesOf(other) === minutesOf(time)) === at);

function everyFewHours(everyHours: number | null, anchor: ClockTime | null): number[] {
  const step = clamp(round(everyHours || 8), 1, 24);
  const first = anchor ? minutesOf(anchor) : FIRST * 60;
  return Array.from({ length: Math.floor(24 / step) }, (_, at) => first + at * step * 60);
}

function aFewADay(timesPerDay: number | null, withFood: boolean, anchor: ClockTime | null): number[] {
  const count = clamp(round(timesPerDay || 1), 1, 12);
  const all = Array.from({ length: count }, (_, at) => at);
  const meals = !withFood || count > MEALS.length ? [] : count === 2 ? [MEALS[0]!, MEALS[2]!] : MEALS;
  if (anchor) {
    const first = minutesOf(anchor);
    // An earlier breakfast moves no dinner.
    const isBreakfast = meals[1] && Math.abs(first - meals[0]!) < Math.abs(first - meals[1]);
    if (count > 1 && isBreakfast) return [first, ...meals.slice(1)];
    return all.map((at) => first + at * round(DAY_MINUTES / count));
  }
  if (meals.length) return count === 1 ? [MEALS[1]!] : [...meals];
  if (count === 1) return [ONLY * 60];
  return all.map((at) => round(FIRST + ((LAST - FIRST) * at) / (count - 1)) * 60);
}

export type FrequencyMode = 'everyHours' | 'timesPerDay';

/** When the doses of a day are due: through the day, with the meals, or from the first one on. */
export function generateTimes(
  mode: FrequencyMode,
  everyHours: number | null,
  timesPerDay: number | null,
  withFood = false,
  first: ClockTime | null = null,
): MedTime[] {
  const minutes =
    mode === 'everyHours' ? everyFewHours(everyHours, first) : aFewADay(timesPerDay, withFood, first);
  return distinct(minutes.map(timeAt));
}

/** The times laid out anew from the first one. Those that were set by hand keep their place. */
export function reconcileTimes(
  before: readonly MedTime[],
  mode: FrequencyMode,
  everyHours: number | null,
  timesPerDay: number | null,
  withFood = false,
): MedTime[] {
  const anchor = before[0]?.custom ? before[0] : null;
  return generateTimes(mode, everyHours, timesPerDay, withFood, anchor).map((time, at) => {
    const own = before[at];
    if (!own?.custom) return time;
    const { hour, minute } = at === 0 ? time : own;
    return { hour, minute, notifId: null, custom: true };
  });
}

/** As they are kept: by the clock, none twice. */
export const finalizeTimes = (times: readonly MedTime[]): MedTime[] =>
  distinct(
    times
      .map(({ hour, minute, custom }) => ({ hour, minute, notifId: null, ...(custom && { custom }) }))
      .sort((a, b) => minutesOf(a) - minutesOf(b)),
  );

export type Rhythm = Pick<Medication, 'everyHours' | 'timesPerDay' | 'withFood'> & { times: MedTime[] };

type Frequency = Pick<Rhythm, 'everyHours' | 'timesPerDay'>;

/** What is taken only when it is needed has no hours: nothing is due, and nobody is reminded. */
export const AS_NEEDED: Rhythm = { everyHours: null, timesPerDay: null, withFood: false, times: [] };
export const isAsNeeded = ({ everyHours, timesPerDay, times }: Omit<Rhythm, 'withFood'>): boolean =>
  !everyHours && !timesPerDay && !times.length;

const modeOf = ({ everyHours }: Pick<Rhythm, 'everyHours'>): FrequencyMode =>
  everyHours ? 'everyHours' : 'timesPerDay';

const laidOut = (previous: readonly MedTime[], rhythm: Omit<Rhythm, 'times'>): MedTime[] => {
  const { everyHours, timesPerDay, withFood } = rhythm;
  if (!everyHours && !timesPerDay) return [];
  const mode = modeOf(rhythm);
  return reconcileTimes(previous, mode, everyHours, timesPerDay, withFood && mode === 'timesPerDay');
};

/**
 * Another frequency lays the doses out anew from the first one. The others don't stay where they were: from every 8
 * hours to every 6, two of them would be two hours apart.
 */
export const withFrequency = (rhythm: Rhythm, frequency: Frequency): Rhythm => {
  const next = { ...rhythm, ...frequency };
  return { ...next, times: laidOut(rhythm.times.slice(0, 1), next) };
};

/** What goes with food is taken at the meals, where nobody set another time. */
export const withMeals = (rhythm: Rhythm, withFood: boolean): Rhythm => {
  const next = { ...rhythm, withFood };
  return { ...next, times: laidOut(rhythm.times, next) };
};

/** The others follow the first dose, but for those that were moved by hand. */
export function withTimeAt(rhythm: Rhythm, at: number, { hour, minute }: ClockTime): Rhythm {
  const times = rhythm.times.map((time, place) =>
    place === at ? { hour, minute, notifId: null, custom: true as const } : time,
  );
  return { ...rhythm, times: at === 0 ? laidOut(times, rhythm) : times };
}

const isSame = (a: readonly MedTime[], b: readonly MedTime[]) =>
  finalizeTimes(a).map(timeKey).join() === finalizeTimes(b).map(timeKey).join();

/** How a medication is taken, fit to be changed: what merely follows from its frequency is not set by hand. */
export function rhythmOf(
  medication: Pick<Medication, 'everyHours' | 'timesPerDay' | 'withFood' | 'times'>,
): Rhythm {
  const { everyHours, withFood, times } = medication;
  const timesPerDay = medication.timesPerDay ?? (everyHours ? null : times.length || null);
  const rhythm = { everyHours, timesPerDay, withFood };
  const usual = laidOut([], rhythm);
  if (!times.length || isSame(times, usual)) return { ...rhythm, times: usual };
  const byHand = finalizeTimes(times).map((time) => ({ ...time, custom: true as const }));
  const following = laidOut(byHand.slice(0, 1), rhythm);
  return { ...rhythm, times: isSame(byHand, following) ? following : byHand };
}

/**
 * The same as somebody says it: one hour is that of the first dose, and the others follow it. Where nobody said how often,
 * it is once a day.
 */
export function rhythmSaid(said: Parameters<typeof rhythmOf>[0] & Pick<Medication, 'name'>): Rhythm {
  const [first, ...others] = said.times;
  const timesPerDay = said.timesPerDay ?? (said.everyHours ? null : others.length + 1);
  const withFood = said.withFood || goesByMeals(said.name, { timesPerDay });
  const whole = { ...said, timesPerDay, withFood };
  return first && !others.length ? withTimeAt(rhythmOf({ ...whole, times: [] }), 0, first) : rhythmOf(whole);
}
