import { readDate } from '#/core/days';
import { readText } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { mean } from '#/core/stats';
import { fold } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { readMoney } from './amount';
import { categoryKey } from './category';
import { isExpenseFlow, type MonthKey, monthsOf } from './month';
import type { Expense } from './record';

/** Money that was spent, as one looks at it who compares prices and rhythms. */
export type Charge = {
  amount: number;
  time: number;
  month: MonthKey;
  note: string;
  category: string;
  /** The note without case, accents and marks. Its digits stay: two contracts of one firm are two prices. */
  noteKey: string;
};

const keyOfNote = (note: string) =>
  fold(note)
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();

/** The charges of one month. When a movement is added, only its own month is read again. */
const chargesOf = rememberFor((movements: readonly Expense[]): Omit<Charge, 'month'>[] => {
  const keys = new Map<string, string>();
  return movements.flatMap((movement) => {
    const amount = readMoney(movement.amount);
    const time = readDate(movement.date)?.getTime();
    if (amount <= 0 || time === undefined || !isExpenseFlow(movement)) return [];
    const note = readText(movement.note) ?? '';
    const noteKey = keys.get(note) ?? keyOfNote(note);
    keys.set(note, noteKey);
    return { amount, time, note, category: categoryKey(movement.category) || OTHER_KEY, noteKey };
  });
});

/** What was spent in these months, by a name that charges share, each series in the order of time. */
export function seriesOf(
  expenses: readonly Expense[],
  months: readonly MonthKey[],
  nameOf: (charge: Charge) => string,
): Map<string, Charge[]> {
  const series = new Map<string, Charge[]>();
  for (const month of months)
    for (const found of chargesOf(monthsOf(expenses).get(month) ?? [])) {
      const charge = { ...found, month };
      const name = nameOf(charge);
      const charges = series.get(name);
      if (charges) charges.push(charge);
      else if (name) series.set(name, [charge]);
    }
  for (const charges of series.values()) charges.sort((a, b) => a.time - b.time);
  return series;
}

/** Standard deviation against the mean. */
export function spreadOf(amounts: readonly number[]): number {
  const middle = mean(amounts) ?? 0;
  return middle ? Math.sqrt(mean(amounts.map((amount) => (amount - middle) ** 2))!) / middle : 0;
}

/** The text that occurs most often, the first of equals. */
export function mostFrequent(texts: readonly string[]): string {
  const counts = new Map<string, number>();
  for (const text of texts) counts.set(text, (counts.get(text) ?? 0) + 1);
  const most = Math.max(...counts.values());
  return texts.find((text) => counts.get(text) === most) ?? '';
}
