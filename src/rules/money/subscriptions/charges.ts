import { readDate } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { mean } from '#/core/stats';
import { fold } from '#/core/text';
import { isExpenseFlow, type MonthKey, monthKey, monthsOf } from '../month';
import type { Expense } from '../record';
import { normLabel } from './catalog';

/** An expense with what is needed to compare prices and to find charges that recur. */
export type Charge = {
  amount: number;
  time: number;
  month: MonthKey;
  /** What it is called: its note, else its category. */
  name: string;
  note: string;
  category: string;
  /** The letters of its name: the same service every month, whatever number the bill has. */
  nameKey: string;
  /** Letters and digits of its note: two contracts of one firm are two prices. */
  noteKey: string;
};

const noteKeyOf = (note: string) =>
  fold(note)
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();

function chargeOf(movement: Expense): Charge | null {
  const { amount, category } = movement;
  const date = readDate(movement.date);
  if (amount <= 0 || !date || !isExpenseFlow(movement)) return null;
  const note = movement.note.trim();
  const name = note || category;
  return {
    amount,
    time: date.getTime(),
    month: monthKey(date),
    name,
    note,
    category,
    nameKey: normLabel(name),
    noteKey: noteKeyOf(note),
  };
}

/** The charges of one month in the order of time. When a movement is added, only its own month is read again. */
const chargesOf = rememberFor((movements: readonly Expense[]): Charge[] =>
  movements
    .map(chargeOf)
    .filter((charge) => charge !== null)
    .sort((a, b) => a.time - b.time),
);

/** What was spent in these months, the earliest first, by a key that charges share. Each series is in the order of time. */
export function seriesOf(
  expenses: readonly Expense[],
  months: readonly MonthKey[],
  key: 'nameKey' | 'noteKey',
): Map<string, Charge[]> {
  const series = new Map<string, Charge[]>();
  for (const month of months)
    for (const charge of chargesOf(monthsOf(expenses).get(month) ?? [])) {
      const charges = series.get(charge[key]);
      if (charges) charges.push(charge);
      else if (charge[key]) series.set(charge[key], [charge]);
    }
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
