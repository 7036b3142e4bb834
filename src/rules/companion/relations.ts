import { type DayKey, dayOf, lastDays, mondayOf } from '#/core/days';
import { grouped } from '#/core/lists';
import { mean, rank, rankCorrelation, sum } from '#/core/stats';
import { AREA_OF_MODULE, WEEKLY_CORRELATIONS, type WeeklyPair } from '#/data/companion/words';
import { pickText } from '#/i18n/pick';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import { fittingHabits } from '#/rules/habits/unfit';
import { hoursAsleep } from '#/rules/health/lastNight';
import { moodOn } from '#/rules/mood/day';
import { dayOfActivity } from '#/rules/today/record';
import { ateWellOn, movedOn, type WeekRecords } from './truth';

// "On the days you rest, your mood breathes easier" is only said to whom it happens.

/** With fewer days, or a weaker relation, it may well be chance. */
const OF_DAYS = { fewest: 21, strong: 0.45 };
const OF_WEEKS = { fewest: 8, strong: 0.65 };
const SPAN = 90;
const MOST = 3;

/** What a day was like in figures; null where nobody knows. */
function measuresOf(records: WeekRecords, from: DayKey) {
  const habits = fittingHabits(records.habits, records.limits);
  const log = grouped(records.activityLog, dayOfActivity);
  // Ten years of movements need not be read as dates.
  const recent = records.budget.expenses.filter(({ date }) => date >= from);
  const expenses = grouped(recent, ({ date }) => dayOf(date));
  const noted = (day: DayKey, is: (module: string) => boolean) =>
    (log.get(day) ?? []).filter(({ module }) => is(module)).length;
  return {
    /** Of a day without any entry nobody knows what it lacked. */
    isKnown: (day: DayKey) => log.has(day),
    slept: (day: DayKey) => hoursAsleep(records, day),
    felt: (day: DayKey) => moodOn(records.mood, day)?.score ?? null,
    moved: (day: DayKey) => Number(movedOn(records, day)),
    ate: (day: DayKey) => (records.foodLog[day]?.length ? Number(ateWellOn(records, day)) : null),
    planned: (day: DayKey) => noted(day, (module) => module === 'shopping' || module === 'pantry'),
    spentLittle: (day: DayKey) => -sum((expenses.get(day) ?? []).map(({ amount }) => amount)),
    notedMoney: (day: DayKey) => expenses.get(day)?.length ?? 0,
    organised: (day: DayKey) => noted(day, (module) => !Object.hasOwn(AREA_OF_MODULE, module)),
    kept: (day: DayKey) => {
      const due = habits.filter((habit) => isDueOn(habit, day));
      return due.length ? due.filter(({ dates }) => isDoneOn(dates, day)).length / due.length : null;
    },
  };
}

/** Two weeks with an expense among eight without any tell nothing: a third has to differ from what is usual. */
const varies = (values: readonly number[]): boolean =>
  Math.max(...[...grouped(values, (value) => value).values()].map(({ length }) => length)) <=
  (values.length * 2) / 3;

type Measure = Exclude<keyof ReturnType<typeof measuresOf>, 'isKnown'>;

const COMPARED: Record<WeeklyPair, readonly [Measure, Measure]> = {
  'cuerpo|descanso': ['slept', 'moved'],
  'alimentacion|cuerpo': ['ate', 'moved'],
  'animo|descanso': ['slept', 'felt'],
  'animo|cuerpo': ['moved', 'felt'],
  'finanzas|habitos': ['kept', 'notedMoney'],
  'alimentacion|finanzas': ['planned', 'spentLittle'],
  'habitos|organizacion': ['organised', 'kept'],
  'animo|habitos': ['kept', 'felt'],
};
/** Its sentence speaks of weeks. */
const BY_WEEKS: WeeklyPair = 'finanzas|habitos';

/** What goes together in somebody's last three months, the strongest first. `isSaid` leaves out what they shouldn't hear of. */
export function relationsIn(
  records: WeekRecords,
  today: DayKey,
  isSaid: (pair: WeeklyPair) => boolean,
): string[] {
  // Today isn't over yet.
  const span = lastDays(today, SPAN).slice(0, -1);
  const measures = measuresOf(records, span[0]!);
  const days = span.filter(measures.isKnown);
  const weeks = [...grouped(days, mondayOf).values()];
  const found = (Object.keys(COMPARED) as WeeklyPair[]).filter(isSaid).flatMap((key) => {
    const isOfWeeks = key === BY_WEEKS;
    const pairs = (isOfWeeks ? weeks : days.map((day) => [day])).flatMap((some) => {
      const [one, other] = COMPARED[key].map((name) =>
        mean(some.flatMap((day) => measures[name](day) ?? [])),
      );
      return one == null || other == null ? [] : [[one, other] as const];
    });
    const { fewest, strong } = isOfWeeks ? OF_WEEKS : OF_DAYS;
    const mayTell =
      pairs.length >= fewest && [0, 1].every((side) => varies(pairs.map((pair) => pair[side]!)));
    const strength = (mayTell && rankCorrelation(pairs)) || 0;
    return strength >= strong ? { key, strength } : [];
  });
  return rank(found, ({ strength }) => strength, { most: MOST }).map(({ key }) =>
    pickText(WEEKLY_CORRELATIONS[key]),
  );
}
