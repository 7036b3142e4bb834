import { addDays, type DayKey, dayKey, dayOf, daysBetween, monthOf } from '#/core/days';
import { median } from '#/core/stats';
import { money, total } from '../amount';
import { type MonthKey, monthKey, wordsWithoutMonth } from '../month';
import type { Budget, IncomeEntry } from '../record';
import { isExtraPay } from '../statement/merchant';

// What comes in every month, also where it is noted anew each time, or under another name than before.

export type Earned = Pick<Budget, 'income' | 'incomes'>;

export const isSalary = ({ source, note }: Pick<IncomeEntry, 'source' | 'note'>): boolean =>
  source === 'salary' && !isExtraPay(note);
export const earnedFor = ({ note }: Pick<IncomeEntry, 'note'>): string => wordsWithoutMonth(note).join(' ');
const nameOf = (entry: IncomeEntry): string => `${entry.source} ${earnedFor(entry)}`;

/** A salary may differ from the expected one by so much: extra hours, a bonus. */
export const NEAR = 0.2;

/** Where two people earn, or somebody is paid in parts, a part of the salary is at least so much of it. */
export const LEAST_PART = 1 / 3;

/** An income that comes every month. */
type Series = {
  isSalary: boolean;
  /** Under which it was noted, without the months; `words` are those without the kind of income. */
  names: string[];
  words: string[];
  /** What each month brought. */
  sums: Map<MonthKey, number>;
  /** All that it is made of. */
  payments: Payment[];
};

type Payment = { day: DayKey; amount: number };

const monthsOf = ({ sums }: Series): MonthKey[] => [...sums.keys()].sort();
const firstOf = (series: Series): MonthKey => monthsOf(series)[0]!;

function seriesByName(incomes: readonly IncomeEntry[]): Series[] {
  const byName = new Map<string, Series>();
  for (const entry of incomes) {
    if (!entry.recurring) continue;
    const name = nameOf(entry);
    const series: Series = byName.get(name) ?? {
      isSalary: isSalary(entry),
      names: [name],
      words: [earnedFor(entry)],
      sums: new Map(),
      payments: [],
    };
    const month = monthKey(entry.date);
    series.sums.set(month, money((series.sums.get(month) ?? 0) + entry.amount));
    series.payments.push({ day: dayOf(entry.date) ?? '', amount: entry.amount });
    byName.set(name, series);
  }
  return [...byName.values()];
}

/** What an income brought in its first month, and in its last one. */
const began = (one: Series) => one.sums.get(firstOf(one))!;
const ended = (one: Series) => one.sums.get(monthsOf(one).at(-1)!)!;

/**
 * Which of the incomes that begin in a month are `known` under another name: that one has stopped, and they bring as much.
 * First come those that bring just the same.
 */
type Continuing = (known: Series, begun: readonly Series[], isThisMonth: boolean) => Series[];

const bySum: Continuing = (known, begun) => begun.filter((one) => began(one) === ended(known)).slice(0, 1);

/**
 * A salary may differ a little, or come in parts from now on; this month, not all of them have come yet. What was noted
 * only once, for good, goes on: a second job doesn't take its place.
 */
const bySalary: Continuing = (known, begun, isThisMonth) => {
  if (!known.isSalary || known.sums.size < 2) return [];
  const was = ended(known);
  const whole = begun.find((one) => Math.abs(began(one) - was) <= NEAR * was);
  if (whole) return [whole];
  const most = Math.max(...known.payments.map(({ amount }) => amount));
  const least = Math.min(LEAST_PART * was, (1 - NEAR) * most);
  let all = 0;
  const parts = begun.filter((one) => {
    if (began(one) < least || all + began(one) > (1 + NEAR) * was) return false;
    all += began(one);
    return true;
  });
  return isThisMonth || all >= (1 - NEAR) * was ? parts : [];
};

const joined = (one: Series, other: Series): Series => {
  const sums = new Map(one.sums);
  for (const [month, amount] of other.sums) sums.set(month, money((sums.get(month) ?? 0) + amount));
  return {
    ...one,
    names: [...one.names, ...other.names],
    words: [...one.words, ...other.words],
    sums,
    payments: [...one.payments, ...other.payments],
  };
};

/** All incomes that come every month, each once: "Sueldo" goes on where "Nómina" ended. */
function seriesOf(incomes: readonly IncomeEntry[], month: MonthKey): Series[] {
  const waiting = seriesByName(incomes);
  let all: Series[] = [];
  for (const start of [...new Set(waiting.map(firstOf))].sort()) {
    let begun = waiting.filter((one) => firstOf(one) === start);
    for (const find of [bySum, bySalary])
      all = all.map((known) => {
        if (monthsOf(known).at(-1)! >= start) return known;
        const ofKind = begun.filter((one) => one.isSalary === known.isSalary);
        const next = find(known, ofKind, start === month);
        begun = begun.filter((one) => !next.includes(one));
        return next.reduce(joined, known);
      });
    all.push(...begun);
  }
  return all;
}

/** The incomes after one that came every month comes no more: in the months in which it came, it stays. */
export function withEndedIncome(incomes: readonly IncomeEntry[], ended: IncomeEntry): IncomeEntry[] {
  const series = seriesOf(incomes, monthOf(dayKey())).find(({ names }) => names.includes(nameOf(ended)));
  return incomes.map((entry) =>
    entry.recurring && series?.names.includes(nameOf(entry)) ? { ...entry, recurring: false } : entry,
  );
}

/**
 * Pay that doesn't follow the months, by how many payments in a row it is known: the 1st and the 15th lie fourteen days
 * apart from February until March, too.
 */
const RHYTHMS = [
  { step: 7, inARow: 3 },
  { step: 14, inARow: 5 },
];

/**
 * What a month brings to who is paid by the week: what has come, and the usual sum on each payday after that. May has five
 * Fridays, June four. Null where somebody is paid by the month.
 */
function paidByWeeks({ payments }: Series, month: MonthKey): number | null {
  const known = payments
    .filter(({ day }) => day !== '' && monthOf(day) <= month)
    .sort((a, b) => (a.day < b.day ? -1 : 1));
  const gaps = known.slice(1).map(({ day }, at) => daysBetween(known[at]!.day, day));
  const rhythm = RHYTHMS.find(
    ({ step, inARow }) =>
      known.length >= inARow && gaps.slice(1 - inARow).every((gap) => Math.abs(gap - step) <= 1),
  );
  if (!rhythm) return null;
  const usual = median(known.slice(-rhythm.inARow).map(({ amount }) => amount)) ?? 0;
  const come = known.filter(({ day }) => monthOf(day) === month).map(({ amount }) => amount);
  let day = addDays(known.at(-1)!.day, rhythm.step);
  for (; monthOf(day) <= month; day = addDays(day, rhythm.step)) if (monthOf(day) === month) come.push(usual);
  return total(come);
}

/** An income that comes every month, as one month sees it. */
export type Monthly = Pick<Series, 'isSalary' | 'words'> & {
  /** As much as in the last month before this one, or what its paydays bring. */
  expected: number;
  /** Noted this month as coming every month. */
  renewed: number;
  /** Noted this month without that. */
  arrived: number;
};

export const monthliesOf = ({ incomes = [] }: Earned, month: MonthKey): Monthly[] =>
  seriesOf(incomes, month).map((series) => {
    const others = monthsOf(series).filter((key) => key !== month);
    const before = others.filter((key) => key < month);
    return {
      isSalary: series.isSalary,
      words: series.words,
      expected:
        paidByWeeks(series, month) ?? series.sums.get((before.length ? before : others).at(-1) ?? '') ?? 0,
      renewed: series.sums.get(month) ?? 0,
      arrived: 0,
    };
  });

/** What a month gets of it: the larger of what was expected and what has come. */
export const countOf = ({ expected, renewed, arrived }: Monthly): number =>
  Math.max(expected, money(renewed + arrived));
