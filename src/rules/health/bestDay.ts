/*
 * Compares the days on which somebody's mood was good with their other days and tells in which
 * signals the two groups differ. The profile is asked for with a bundle of records; moods split
 * the days, each signal becomes a function from a day to a number, and the two lists of numbers
 * are reduced to a usual value, a lift and a direction. What remains is put into a sentence and
 * sorted by the size of its lift. Zero stands for both "unknown" and "nothing happened", so the
 * comparison has to decide what a zero means for the kind of signal at hand.
 */
import type { DayKey } from '#/core/days';
import { round } from '#/core/read';
import { remember } from '#/core/remember';
import { median } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { fmtMoney } from '#/i18n/money';
import type { TextPair } from '#/i18n/pick';
import { isDoneOn } from '#/rules/agenda/routine';
import type { FastingState } from '#/rules/fasting/record';
import { foodDay } from '#/rules/food/history';
import type { FoodLog, WaterLog } from '#/rules/food/record';
import type { Habit } from '#/rules/habits/record';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { storedDay } from '#/rules/moment';
import { isPutAside } from '#/rules/money/category';
import { spendingOf } from '#/rules/money/month';
import type { Budget } from '#/rules/money/record';
import { moodOn } from '#/rules/mood/day';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { Limits } from '#/rules/profile/safety';
import type { WorkoutSession } from '#/rules/training/record';
import { measured } from './day';
import type { HealthDays } from './record';
import { roughCount, roughSleep } from './rough';
import { isSayable, unsaidTo } from './unsaid';

export const BEST_DAY_SIGNALS = ['sleepMin', 'steps', 'activeKcal', 'restHR'] as const;
/**
 * The order matters: factors of equal rank keep it, as sorting is stable. A new key also needs an
 * entry in `signalsOf` and in the sentences of `phraseFor`, which their Record types enforce.
 */
export const BEST_DAY_KEYS = [
  ...BEST_DAY_SIGNALS,
  'water',
  'habitsDone',
  'workoutVol',
  'fasted',
  'spend',
  'kcalIn',
  'proteinIn',
  'journaled',
] as const;
export type BestDayKey = (typeof BEST_DAY_KEYS)[number];

export type BestDayFactor = {
  key: BestDayKey;
  /** On the best days: the usual value, or for what is done or not the percentage of days. */
  topMedian: number;
  /**
   * Null if no other day has a value to compare with.
   */
  restMedian: number | null;
  /** Percent more or less than on other days. */
  lift: number | null;
  /**
   * Flat also covers a lift that isn't known, not just one too small to mention.
   */
  dir: 'up' | 'down' | 'flat';
  phrase: string;
  /**
   * If true, the two medians above are percentages of days, as with 50 for a fast on every second
   * day.
   */
  binary: boolean;
};

/** What the days on which somebody felt best have in common. */
export type BestDayProfile = { available: boolean; topDays: number; factors: BestDayFactor[] };

/**
 * A record may be missing or null; its signals are then 0 on every day and yield no factor. A new
 * field must be named in `RECORDS` too, or its `satisfies` check fails.
 */
export type BestDayInput = {
  healthDaily?: HealthDays | null;
  mood?: readonly MoodEntry[] | null;
  water?: WaterLog | null;
  habits?: readonly Habit[] | null;
  workoutLog?: readonly WorkoutSession[] | null;
  fasting?: FastingState | null;
  budget?: Budget | null;
  foodLog?: FoodLog | null;
  meals?: WeeklyMealPlan | null;
  journal?: readonly JournalEntry[] | null;
};

const GOOD_MOOD = 4;
/**
 * Applied twice: to the number of good days, and for each signal to the good days on which it is
 * above zero.
 */
const LEAST_DAYS = 5;
/** A smaller difference, in percent, is none. */
const NOTICEABLE = 6;

/** Of these, more is always better. */
const WORTH_DOING: readonly BestDayKey[] = ['sleepMin', 'water', 'habitsDone', 'journaled'];

const isBinary = (key: BestDayKey) => key === 'fasted' || key === 'journaled';

/** What some records add up to on each of their days. */
function sumByDay<T>(
  records: readonly T[],
  dayOfOne: (one: T) => DayKey | null,
  amountOf: (one: T) => number,
) {
  // Filled once when the signals are built, so that asking about a day is a single lookup. Several
  // records of one day add up: two workouts of 1000 and 500 make 1500.
  const days = new Map<DayKey, number>();
  for (const one of records) {
    const [day, amount] = [dayOfOne(one), measured(amountOf(one))];
    // Records without a readable day or with no amount are left out, and their day answers 0
    // unless another record fills it.
    if (day && amount) days.set(day, (days.get(day) ?? 0) + amount);
  }
  return (day: DayKey) => days.get(day) ?? 0;
}

/** Every signal as a question about a day; 0 where nothing is known, or nothing happened. */
function signalsOf(records: BestDayInput): Record<BestDayKey, (day: DayKey) => number> {
  const { healthDaily, water, habits, workoutLog, fasting, budget, foodLog, meals, journal } = records;
  const eatenOn = (day: DayKey) => foodDay(foodLog ?? {}, meals ?? {}, day).totals;
  // A missing record gives an empty set here, so each day counts as one without a fast; the same
  // holds for the journal below.
  const fasts = new Set(fasting?.log.map(({ dateISO }) => dateISO));
  const pages = new Set(journal?.map(({ dateISO }) => dateISO));
  const body = (field: (typeof BEST_DAY_SIGNALS)[number]) => (day: DayKey) =>
    measured(healthDaily?.[day]?.[field]);
  return {
    sleepMin: body('sleepMin'),
    steps: body('steps'),
    activeKcal: body('activeKcal'),
    restHR: body('restHR'),
    water: (day) => measured(water?.[day]),
    // The number of habits kept that day, not the share of those that were due.
    habitsDone: (day) => (habits ?? []).filter(({ dates }) => isDoneOn(dates, day)).length,
    workoutVol: sumByDay(
      workoutLog ?? [],
      ({ date }) => storedDay(date),
      ({ volume }) => volume ?? 0,
    ),
    fasted: (day) => Number(fasts.has(day)),
    spend: sumByDay(
      spendingOf(budget?.expenses ?? []).filter((one) => !isPutAside(one)),
      ({ date }) => storedDay(date),
      ({ amount }) => amount,
    ),
    kcalIn: (day) => eatenOn(day).kcal,
    proteinIn: (day) => eatenOn(day).proteinG,
    journaled: (day) => Number(pages.has(day)),
  };
}

type Compared = Omit<BestDayFactor, 'phrase' | 'key'>;

function directionOf(lift: number | null): Compared['dir'] {
  // A lift of 5 is flat, 6 is up and -6 is down.
  if (lift === null || Math.abs(lift) < NOTICEABLE) return 'flat';
  return lift > 0 ? 'up' : 'down';
}

/**
 * Null means that the signal says too little to be a factor. `best` and `others` hold one number
 * per day, zeros included.
 */
function compared(key: BestDayKey, best: readonly number[], others: readonly number[]): Compared | null {
  const happened = best.filter((value) => value > 0);
  if (happened.length < LEAST_DAYS) return null;
  if (isBinary(key)) {
    // Here a zero is a real "no", so the rate is taken over all days. Five of 10 good days against
    // 4 of 16 others are 50 and 25 percent, a lift of 100. The check above guarantees that `best`
    // isn't empty.
    const rateOf = (days: readonly number[]) => days.filter((value) => value > 0).length / days.length;
    const [top, rest] = [rateOf(best), others.length ? rateOf(others) : null];
    // If it never happened on the other days there is no rate to divide by, so the lift is set to
    // 100 and the direction is up.
    const lift = rest === null ? null : rest ? round((100 * (top - rest)) / rest) : 100;
    return {
      topMedian: round(top * 100),
      restMedian: rest === null ? null : round(rest * 100),
      lift,
      dir: directionOf(lift),
      binary: true,
    };
  }
  const decimals = key === 'water' || key === 'proteinIn' ? 1 : 0;
  // Zeros are left out on both sides, so a day without a record doesn't pull the usual value down.
  // A median of 480 minutes of sleep against 420 gives a lift of 14. `happened` has at least five
  // values, which is why its median can't be null.
  const [top, rest] = [median(happened)!, median(others.filter((value) => value > 0))];
  const lift = rest ? round((100 * (top - rest)) / rest) : null;
  return {
    topMedian: round(top, decimals),
    restMedian: rest === null ? null : round(rest, decimals),
    lift,
    dir: directionOf(lift),
    binary: false,
  };
}

/** A factor in words: how much more or less, where that is known, else what is usual. */
function phraseFor(
  key: BestDayKey,
  { topMedian, restMedian, dir }: Pick<Compared, 'topMedian' | 'restMedian' | 'dir'>,
  { en, currency }: { en: boolean; currency: string | undefined },
): string {
  const isMore = dir === 'up';
  const more = {
    es: isMore ? 'más' : 'menos',
    en: isMore ? 'more' : 'less',
    count: isMore ? 'more' : 'fewer',
  };
  // The difference of the rounded values, in the unit of the signal: 480 against 420 minutes gives
  // 60. It is null if there is nothing to compare or too small a difference, and `of` then names
  // the usual value instead.
  const by = dir === 'flat' || restMedian === null ? null : Math.abs(topMedian - restMedian);
  const lang = en ? 'en' : 'es';
  const number = (value: number, decimals = 0) => figure(value, decimals, lang);
  const of = (usual: TextPair, different: (amount: number) => TextPair) =>
    by === null ? usual : different(by);
  // For signals told by direction alone, without an amount.
  const ways = (up: TextPair, down: TextPair, flat: TextPair) => ({ up, down, flat })[dir];
  const top = topMedian;

  // Each sentence is a function, so that only the one asked for is built.
  const sentences: Record<BestDayKey, () => TextPair> = {
    sleepMin: () =>
      of({ es: `~${roughSleep(top, lang)} de sueño`, en: `~${roughSleep(top, lang)} of sleep` }, (diff) => ({
        es: `Duermes ~${roughSleep(diff, lang)} ${more.es}`,
        en: `You sleep ~${roughSleep(diff, lang)} ${more.en}`,
      })),
    steps: () =>
      of({ es: `~${roughCount(top, lang)} pasos`, en: `~${roughCount(top, lang)} steps` }, (diff) => ({
        es: `Das ~${roughCount(diff, lang)} pasos ${more.es}`,
        en: `You take ~${roughCount(diff, lang)} ${more.count} steps`,
      })),
    activeKcal: () =>
      of({ es: `~${number(top)} kcal activas`, en: `~${number(top)} active kcal` }, (diff) => ({
        es: `~${number(diff)} kcal activas ${more.es}`,
        en: `~${number(diff)} ${more.count} active kcal`,
      })),
    restHR: () =>
      of({ es: `~${number(top)} ppm en reposo`, en: `~${number(top)} bpm resting` }, (diff) => ({
        es: `~${number(diff)} ppm ${more.es} en reposo`,
        en: `~${number(diff)} bpm ${isMore ? 'higher' : 'lower'} at rest`,
      })),
    // Says more or less without the amount, so `different` ignores its argument; habits and
    // protein do the same.
    water: () =>
      of({ es: `~${number(top, 1)} vasos de agua`, en: `~${number(top, 1)} glasses of water` }, () => ({
        es: `Bebes ${more.es} agua`,
        en: `You drink ${more.en} water`,
      })),
    habitsDone: () =>
      of({ es: `~${number(top)} hábitos cumplidos`, en: `~${number(top)} habits done` }, () => ({
        es: `Cumples ${more.es} hábitos`,
        en: `You keep ${more.count} habits`,
      })),
    workoutVol: () =>
      ways(
        { es: 'Entrenas más fuerte', en: 'You train harder' },
        { es: 'Entrenas más suave', en: 'You train lighter' },
        { es: 'Sueles entrenar', en: 'You tend to train' },
      ),
    fasted: () =>
      ways(
        { es: 'Sueles ayunar', en: 'You tend to fast' },
        { es: 'Ayunas menos', en: 'You fast less' },
        { es: 'A veces ayunas', en: 'You sometimes fast' },
      ),
    spend: () =>
      of({ es: `~${fmtMoney(top, currency)} de gasto`, en: `~${fmtMoney(top, currency)} spent` }, (diff) => ({
        es: `Gastas ~${fmtMoney(diff, currency)} ${more.es}`,
        en: `You spend ~${fmtMoney(diff, currency)} ${more.en}`,
      })),
    kcalIn: () =>
      of({ es: `~${number(top)} kcal ingeridas`, en: `~${number(top)} kcal eaten` }, (diff) => ({
        es: `Comes ~${number(diff)} kcal ${more.es}`,
        en: `You eat ~${number(diff)} ${more.count} kcal`,
      })),
    proteinIn: () =>
      of({ es: `~${number(top, 1)} g de proteína`, en: `~${number(top, 1)} g protein` }, () => ({
        es: `${isMore ? 'Más' : 'Menos'} proteína`,
        en: `${isMore ? 'More' : 'Less'} protein`,
      })),
    journaled: () =>
      ways(
        { es: 'Sueles escribir en tu diario', en: 'You tend to journal' },
        { es: 'Escribes menos en tu diario', en: 'You journal less' },
        { es: 'A veces escribes en tu diario', en: 'You sometimes journal' },
      ),
  };
  return sentences[key]()[lang];
}

/** Every record that goes into it. */
const RECORDS = Object.keys({
  healthDaily: null,
  mood: null,
  water: null,
  habits: null,
  workoutLog: null,
  fasting: null,
  budget: null,
  foodLog: null,
  meals: null,
  journal: null,
} satisfies Record<keyof BestDayInput, null>) as (keyof BestDayInput)[];

/**
 * The caller has to say whether somebody must not fast; the other limits may be left out.
 */
type Told = Pick<Limits, 'mustNotFast'> & Partial<Limits>;

/**
 * The records come one by one in the order of `RECORDS`. Their names are put back by position, so
 * the caller below has to go through the same list.
 */
const reckon = remember(
  (en: boolean, unsaid: string, ...records: (BestDayInput[keyof BestDayInput] | undefined)[]) => {
    const input = Object.fromEntries(RECORDS.map((name, at) => [name, records[at]])) as BestDayInput;
    const mood = input.mood ?? [];
    // Each day is taken once, however many moods were noted on it. A day without a score is
    // neither a best day nor another one.
    const felt = [...new Set(mood.map(({ date }) => date))].flatMap((day) => {
      const score = moodOn(mood, day, 'best')?.score;
      return score === undefined ? [] : [{ day, isGood: score >= GOOD_MOOD }];
    });
    // A score of 4 or more makes a best day; 3 or less puts the day among the others.
    const [best, others] = [true, false].map((good) =>
      felt.filter(({ isGood }) => isGood === good).map(({ day }) => day),
    ) as [DayKey[], DayKey[]];
    // The number of good days is still told: four of them give `topDays` 4 and no factors.
    if (best.length < LEAST_DAYS) return { available: false, topDays: best.length, factors: [] };

    const signals = signalsOf(input);
    const factors = BEST_DAY_KEYS.flatMap((key): BestDayFactor[] => {
      const found = compared(key, best.map(signals[key]), others.map(signals[key]));
      const currency = input.budget?.currency;
      // Even if the best days had less sleep or movement, nobody is advised to sleep or move less.
      const isLess = found?.dir === 'down' && WORTH_DOING.includes(key);
      // Nor is anybody to eat less or as little, or to fast who must not.
      const isHarmful = (key === 'kcalIn' && found?.dir !== 'up') || !isSayable(unsaid)(key);
      return found && !isLess && !isHarmful
        ? [{ key, ...found, phrase: phraseFor(key, found, { en, currency }) }]
        : [];
    });
    // What is the same on other days comes last, sleep before money.
    const rankOf = ({ dir, lift }: BestDayFactor) => (dir === 'flat' ? 0 : Math.abs(lift ?? 0));
    // With enough good days the profile can still be unavailable, if no signal passes. Sorting
    // goes by the size of the lift, whatever its sign: -20 comes before 12.
    return {
      available: factors.length > 0,
      topDays: best.length,
      factors: factors.sort((a, b) => rankOf(b) - rankOf(a)),
    };
  },
);

/** Reckoned once for the same records: years of days go into it. */
export const bestDayProfile = (records: BestDayInput, limits: Told, en = isEN()): BestDayProfile =>
  reckon(en, unsaidTo(limits), ...RECORDS.map((name) => records[name]));
