import { addMonths, DAY, type DayKey, dayKey, dayOf, daysBetween, monthOf } from '#/core/days';
import { isRecord, readNumber } from '#/core/read';
import { remember, rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { money, readMoney } from '../amount';
import { costOf, isExpenseFlow, type MonthKey, monthsOf, spendingOf } from '../month';
import type { Budget, Expense, IncomeEntry } from '../record';
import { STALE_ACCOUNT_DAYS } from '../wealth/accounts';
import type { Movement } from './movements';

// The days of movements

/** For one UTC day: the UTC time at which the local date changes ("22:00"), and the local dates before and after it. */
type DateChange = { before: DayKey; after: DayKey; at: string };
const dateChanges = remember(() => new Map<string, DateChange>());

function dateChangeOn(utcDay: string): DateChange {
  const begin = Date.parse(`${utcDay}T00:00:00Z`);
  const [before, after] = [dayKey(begin), dayKey(begin + DAY - 1)];
  const [year = 0, month = 1, day = 1] = after.split('-').map(Number);
  const at = before === after ? '' : new Date(year, month - 1, day).toISOString().slice(11, 16);
  return { before, after, at };
}

/** The local day of a movement. Ten years of movements are sorted at once, so the time zone is asked once a day. */
export function movementDay({ entry: { date } }: Movement): DayKey {
  if (date.length === 10) return date;
  if (!date.endsWith('Z')) return dayOf(date) ?? '';
  const utcDay = date.slice(0, 10);
  let change = dateChanges().get(utcDay);
  if (!change) {
    if (Number.isNaN(Date.parse(date))) return '';
    change = dateChangeOn(utcDay);
    dateChanges().set(utcDay, change);
  }
  return date.slice(11, 16) < change.at ? change.before : change.after;
}

// What is looked at

export const LEDGER_RANGES = ['thisMonth', 'lastMonth', 'last3', 'thisYear', 'all'] as const;
export type LedgerRange = (typeof LEDGER_RANGES)[number];

/** The first and the last month of a range. */
export function monthsIn(range: LedgerRange, today: DayKey): [MonthKey, MonthKey] {
  const now = monthOf(today);
  const last = monthOf(addMonths(today, -1));
  return {
    thisMonth: [now, now],
    lastMonth: [last, last],
    last3: [monthOf(addMonths(today, -2)), now],
    thisYear: [`${now.slice(0, 4)}-01`, `${now.slice(0, 4)}-12`],
    all: ['', '~'],
  }[range] as [MonthKey, MonthKey];
}

/** Each entry is wrapped once: the same object for the same entry, so that its row isn't drawn again. */
const spending = rememberFor(
  (entry: Expense): Movement => ({ kind: entry.flow === 'transfer' ? 'transfer' : 'expense', entry }),
);
const earning = rememberFor((entry: IncomeEntry): Movement => ({ kind: 'income', entry }));
const spentOf = rememberFor((expenses: readonly Expense[]): readonly Movement[] => expenses.map(spending));
const earnedOf = rememberFor((incomes: readonly IncomeEntry[]): readonly Movement[] => incomes.map(earning));

/** All movements of a range, in the order in which they were booked, the newest first. */
export function movementsIn(
  { expenses, incomes = [] }: Pick<Budget, 'expenses' | 'incomes'>,
  range: LedgerRange,
  today: DayKey,
): readonly Movement[] {
  if (range === 'all') return [...spentOf(expenses), ...earnedOf(incomes)];
  const [from, to] = monthsIn(range, today);
  const within = <T extends Expense | IncomeEntry>(entries: readonly T[]): T[][] =>
    [...monthsOf(entries)]
      .filter(([month]) => month !== '' && month >= from && month <= to)
      .map(([, movements]) => movements);
  return [...within(expenses).flatMap(spentOf), ...within(incomes).flatMap(earnedOf)];
}

export type LedgerFilter = { kind: 'all' | 'expense' | 'income'; category: string | null; search: string };

const isSpent = ({ kind, entry }: Movement) => kind !== 'income' && isExpenseFlow(entry);

/** Remembers the answer for each name, because the same shops come up thousands of times. */
function matching(search: string, isWhole = false): (name: string) => boolean {
  const wanted = fold(search.trim());
  const known = new Map<string, boolean>();
  return (name) => {
    let isFound = known.get(name);
    if (isFound === undefined) {
      isFound = isWhole ? fold(name.trim()) === wanted : fold(name).includes(wanted);
      known.set(name, isFound);
    }
    return isFound;
  };
}

/** Those that pass the filters. A transfer is neither spent nor earned, and has no category. */
export function selected(
  movements: readonly Movement[],
  { kind, category, search }: LedgerFilter,
  /** What a movement can be found by: its name, and that of its category. */
  namesOf: (movement: Movement) => readonly string[],
): readonly Movement[] {
  if (kind === 'all' && !category && !search.trim()) return movements;
  const isCategory = matching(category ?? '', true);
  const isNamed = search.trim() ? matching(search) : null;
  return movements.filter(
    (movement) =>
      (kind === 'all' || (kind === 'income' ? movement.kind === 'income' : isSpent(movement))) &&
      (!category || (isSpent(movement) && isCategory((movement.entry as Expense).category))) &&
      (!isNamed || namesOf(movement).some(isNamed)),
  );
}

export const spentIn = (movements: readonly Movement[]): number =>
  money(sum(movements.filter(isSpent).map(({ entry }) => Math.abs(costOf(entry)))));
export const earnedIn = (movements: readonly Movement[]): number =>
  money(sum(movements.filter(({ kind }) => kind === 'income').map(({ entry }) => Math.abs(entry.amount))));

/** A piece of the tape: what was spent at once, or in a month or year of a longer range. */
export type TapePiece = { key: string; amount: number; movement: Movement | null; when: string };

/** The spending of a range in the order of its days; beyond a month its months, beyond two years its years. */
export function tapeOf(
  { expenses }: Pick<Budget, 'expenses'>,
  range: LedgerRange,
  today: DayKey,
): TapePiece[] {
  const [from, to] = monthsIn(range, today);
  const months = [...monthsOf(expenses)].filter(([month]) => month !== '' && month >= from && month <= to);
  const inOrder = (a: { when: string }, b: { when: string }) =>
    a.when < b.when ? -1 : a.when > b.when ? 1 : 0;
  if (range === 'thisMonth' || range === 'lastMonth') {
    return months
      .flatMap(([, entries]) => entries)
      .map(spending)
      .filter(isSpent)
      .reverse()
      .map((movement) => ({
        key: movement.entry.id,
        movement,
        when: movementDay(movement),
        amount: Math.abs(costOf(movement.entry)),
      }))
      .sort(inOrder);
  }
  const length = months.length > 24 ? 4 : 7;
  const pieces = new Map<string, number>();
  for (const [month, entries] of months) {
    const when = month.slice(0, length);
    pieces.set(when, (pieces.get(when) ?? 0) + spentInMonth(entries));
  }
  return [...pieces]
    .map(([when, amount]) => ({ key: when, when, amount: money(amount), movement: null }))
    .sort(inOrder);
}

/** The months of a long range are added up once. */
const spentInMonth = rememberFor((entries: readonly Expense[]): number =>
  sum(spendingOf(entries).map(({ amount }) => Math.abs(amount))),
);

// What the bank says

export type BalanceProjection = {
  /** The last balances that statements told, added up, and the earliest of their days. */
  anchor: { balance: number; dateISO: DayKey };
  /** Movements since then. */
  movesAfter: number;
  estimatedToday: number;
};

const balanceIn = ({ entry: { detail } }: Movement): number | null =>
  isRecord(detail) && detail.balance != null
    ? (readNumber(detail.balance) ?? readMoney(detail.balance))
    : null;

/**
 * About how much lies in the bank: the last balance that a statement told of each account, and everything entered for later
 * days. Of several balances on one day the lowest counts. Null where no statement was read for long.
 */
export function projectedBalance(
  { expenses, incomes = [] }: Pick<Budget, 'expenses' | 'incomes'>,
  today: DayKey = dayKey(),
): BalanceProjection | null {
  const movements = [...spentOf(expenses), ...earnedOf(incomes)];
  const last = new Map<string, BalanceProjection['anchor']>();
  for (const movement of movements) {
    const balance = balanceIn(movement);
    const dateISO = balance === null ? '' : movementDay(movement);
    if (balance === null || !dateISO || daysBetween(dateISO, today) >= STALE_ACCOUNT_DAYS) continue;
    const account = movement.entry.accountId ?? '';
    const known = last.get(account);
    if (!known || dateISO > known.dateISO || (dateISO === known.dateISO && balance < known.balance))
      last.set(account, { balance, dateISO });
  }
  // A statement that names no account is probably one of those that are known by name.
  if (last.size > 1) last.delete('');
  const anchors = [...last.values()];
  if (!anchors.length) return null;
  const dateISO = anchors.map((anchor) => anchor.dateISO).sort()[0]!;
  const balance = money(sum(anchors.map((anchor) => anchor.balance)));
  const after = movements.filter((movement) => {
    const { accountId } = movement.entry;
    const since = accountId && !last.has('') ? last.get(accountId)?.dateISO : dateISO;
    return since !== undefined && movementDay(movement) > since;
  });
  const change = sum(after.map(({ kind, entry }) => (kind === 'income' ? 1 : -1) * Math.abs(entry.amount)));
  return {
    anchor: { balance, dateISO },
    movesAfter: after.length,
    estimatedToday: money(balance + change),
  };
}
