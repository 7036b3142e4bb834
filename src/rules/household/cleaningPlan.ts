import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import { type CatalogTask, CLEANING_CATALOG, type CleaningIntakeAnswers } from '#/data/household/cleaning';
import type { ChoreFrequency } from '#/data/household/frequencies';
import type { CleaningTask } from './record';

const WEEKEND: readonly WeekdayKey[] = ['sab', 'dom'];
/** From so many minutes on a chore is heavy, and falls on the days that the household prefers for those. */
const HEAVY_MIN = 20;

/** Those who keep a home basic do things half as often, those who are thorough do them sooner. */
const FREQUENCY_BY_LEVEL: Record<string, Partial<Record<ChoreFrequency, ChoreFrequency>>> = {
  basic: { weekly: 'biweekly', biweekly: 'monthly' },
  thorough: { biweekly: 'weekly' },
};

const roomsOf = (count = 1): number => Math.max(1, count);

/** How much longer a chore takes in a home of this size. */
function sizeFactor(
  scale: CatalogTask['scale'],
  { home, bedrooms, bathrooms }: CleaningIntakeAnswers,
): number {
  const more = roomsOf(scale === 'bath' ? bathrooms : bedrooms) - 1;
  if (scale === 'bath') return 1 + 0.35 * more;
  if (scale === 'bed') return 1 + 0.3 * more;
  if (scale === 'living') return 1 + 0.15 * more + (home === 'house' ? 0.4 : 0);
  return 1;
}

const minutesOf = ({ effortMin, scale }: CatalogTask, home: CleaningIntakeAnswers): number =>
  scale ? Math.max(2, round(effortMin * sizeFactor(scale, home))) : effortMin;

function choreOf(entry: CatalogTask, home: CleaningIntakeAnswers, en: boolean): CleaningTask {
  const isDeepClean = entry.key === 'deep' && home.level === 'thorough';
  const effortMin = minutesOf(entry, home);
  return {
    id: uid(),
    title: en ? entry.en : entry.es,
    name: { es: entry.es, en: entry.en },
    zone: entry.zone,
    // Done every other week, a deep clean takes less time than once a month.
    frequency: isDeepClean ? 'biweekly' : (FREQUENCY_BY_LEVEL[home.level ?? '']?.[entry.freq] ?? entry.freq),
    effortMin: isDeepClean ? round(effortMin * 0.8) : effortMin,
    day: null,
    assignee: null,
    done: false,
    done_at: null,
    dates: [],
    source: 'ai',
  };
}

const longestFirst = (tasks: readonly CleaningTask[]) => [...tasks].sort((a, b) => b.effortMin - a.effortMin);

/** Whoever has the least to do so far; the first of several. */
const leastBusy = <T>(load: ReadonlyMap<T, number>, of: readonly T[]): T =>
  of.reduce((least, one) => (load.get(one)! < load.get(least)! ? one : least));

/** Spreads the minutes over the week, the heavy chores over the days that have room for them. */
function assignDays(tasks: readonly CleaningTask[], { heavyDay, cleanDays }: CleaningIntakeAnswers): void {
  const wanted = WEEKDAYS.filter((day) => cleanDays?.includes(day));
  const allowed = wanted.length ? wanted : WEEKDAYS;
  const suits = (day: WeekdayKey) =>
    heavyDay === 'weekend' ? WEEKEND.includes(day) : heavyDay !== 'weekday' || !WEEKEND.includes(day);
  const heavy = allowed.filter(suits);
  const load = new Map(allowed.map((day) => [day, 0]));
  for (const task of longestFirst(tasks.filter(({ frequency }) => frequency !== 'daily'))) {
    task.day = leastBusy(load, task.effortMin >= HEAVY_MIN && heavy.length ? heavy : allowed);
    load.set(task.day, load.get(task.day)! + task.effortMin);
  }
}

const MOST_PEOPLE = 20;

const defaultPeopleNames = (count: number, en: boolean): string[] =>
  Array.from({ length: count }, (_, at) => `${en ? 'Person' : 'Persona'} ${at + 1}`);

function peopleOf({ people = 0, peopleNames = [] }: CleaningIntakeAnswers, en: boolean): string[] {
  const names = peopleNames.filter(Boolean);
  const count = clamp(people, 0, MOST_PEOPLE);
  return names.length || count <= 1 ? names : defaultPeopleNames(count, en);
}

/** Shares the minutes out among those who clean. With only one person nobody is named. */
function assignPeople(tasks: readonly CleaningTask[], people: readonly string[]): void {
  if (people.length < 2) return;
  const load = new Map(people.map((_, at) => [at, 0]));
  const all = [...load.keys()];
  for (const task of longestFirst(tasks)) {
    const next = leastBusy(load, all);
    task.assignee = people[next]!;
    load.set(next, load.get(next)! + task.effortMin);
  }
}

/** A whole cleaning plan for a home, from what its people said of it. */
export function generateCleaningPlan(
  home: CleaningIntakeAnswers,
  { en = false }: { en?: boolean } = {},
): CleaningTask[] {
  const tasks = CLEANING_CATALOG.filter(({ need }) => !need || need(home)).map((entry) =>
    choreOf(entry, home, en),
  );
  assignDays(tasks, home);
  assignPeople(tasks, peopleOf(home, en));
  return tasks;
}

const TIMES_A_WEEK: Readonly<Record<string, number>> = { daily: 7, weekly: 1, biweekly: 0.5 };
const ONCE_A_MONTH = 0.25;

/** What a plan asks of a household. */
export function summarizePlan(tasks: readonly CleaningTask[]): {
  count: number;
  weeklyMinutes: number;
  peopleCount: number;
} {
  const minutes = tasks.map(
    ({ effortMin, frequency }) => effortMin * (TIMES_A_WEEK[frequency] ?? ONCE_A_MONTH),
  );
  return {
    count: tasks.length,
    weeklyMinutes: round(sum(minutes)),
    peopleCount: new Set(tasks.map(({ assignee }) => assignee).filter(Boolean)).size,
  };
}
