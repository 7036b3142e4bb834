import {
  addDays,
  addMonths,
  addYears,
  type DayKey,
  dayKey,
  dayOf,
  daysBetween,
  firstOfMonth,
  monthOf,
} from '#/core/days';
import { uidTime } from '#/core/ids';
import { remember } from '#/core/remember';
import { fold } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { dueDay, fromDebts, fromSubscriptions, isPending, untilDay } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { money, total } from '../amount';
import { flowKeyFor } from '../budget/flows';
import { resolveBudgetCategory } from '../category';
import { monthsOf } from '../month';
import type { Budget, BudgetCategory, Debt, Expense, Subscription } from '../record';
import { merchantCategory } from '../statement/merchant';
import { nextRenewal } from '../subscriptions/renewal';
import { openDebts } from '../wealth/debts';
import { bestFirst, isAbout, isBillOfDebt, movementOf, type Paid, schoolBudgetKey, TOLERANCE } from './bills';

/** The records that tell what has to be paid. The app state will do as it is. */
export type DueRecords = {
  budget: Pick<Budget, 'expenses' | 'categories'>;
  payments: readonly HouseholdPayment[];
  school: readonly SchoolPayment[];
  subscriptions: readonly Subscription[];
  debts: readonly Debt[];
};

/** One time that something takes money: a bill, the school, a subscription or a debt. A record may have several a month. */
export type Due = {
  /** Of its record; `kind` tells in which list that is. */
  id: string;
  kind: 'bill' | 'school' | 'subscription' | 'debt';
  name: string;
  amount: number;
  /** Null where the record has no day. */
  day: DayKey | null;
  /** Days from today, negative when the day has passed. */
  left: number | null;
  recurrence: HouseholdPayment['recurrence'];
  /** Of the budget. */
  category: string;
  /** It is put aside for a goal. */
  isSaving?: boolean;
  /** The money was probably taken on that day, and no movement shows it yet. Nobody is late with this. */
  isTaken?: boolean;
  /** An earlier day of the same record is open: that one is paid first. */
  isLater?: boolean;
};

/** What a subscription or a debt takes by itself: it is looked after on a page of its own. */
export const isCharge = ({ kind }: Pick<Due, 'kind'>): boolean => kind === 'subscription' || kind === 'debt';

/** Whether it can be marked as paid: nobody has paid what a subscription will take in three weeks. */
export const canBePaid = (due: Due): boolean =>
  !due.isLater && (!isCharge(due) || (due.left !== null && due.left <= TOLERANCE));

/** Whether its day has passed, and somebody has to pay it. */
export const isLate = ({ left, isTaken }: Pick<Due, 'left' | 'isTaken'>): boolean =>
  left !== null && left < 0 && !isTaken;

type Row = Omit<Due, 'left' | 'isTaken' | 'isLater'>;

const lastOfMonth = (day: DayKey): DayKey => addDays(addMonths(firstOfMonth(day), 1), -1);

/** What a record without a known beginning takes counts from the 1st. */
function sinceOf(id: string, today: DayKey): DayKey {
  const made = uidTime(id);
  return [firstOfMonth(today), made === null ? '' : dayKey(made)].sort()[1]!;
}

/** A day on which a subscription or a debt takes money, and what its movement is found by. */
type Charge = Row & {
  day: DayKey;
  next: DayKey;
  /** What it takes each time; `amount` may be the rest of it. */
  whole: number;
  /** How a movement is marked that the user has named as this charge. */
  key: string;
};

export const chargeKey = (id: string, day: DayKey): string =>
  flowKeyFor({ source: 'subscription', sourceId: id, cycleId: day });

/** The charge days of this month and the two after them: the next one may have been paid early. */
function chargesOfSubscription(subscription: Subscription, today: DayKey): Charge[] {
  const [payment] = fromSubscriptions([subscription]);
  const { amount, recurrence, category, name } = payment!;
  const known = merchantCategory(subscription.name);
  const { id } = subscription;
  const charges: Charge[] = [];
  let day = nextRenewal(subscription, addDays(sinceOf(id, today), -1));
  for (let later = 0; day && later < 2; ) {
    const next: DayKey = nextRenewal(subscription, day)!;
    charges.push({
      id,
      kind: 'subscription',
      name: subscription.name || name,
      amount,
      whole: amount,
      recurrence,
      category: known === OTHER_KEY ? category : known,
      day,
      next,
      key: chargeKey(id, day),
    });
    if (monthOf(day) > monthOf(today)) later++;
    day = next;
  }
  return charges;
}

/**
 * The same for a debt, without what was paid on it. Whoever noted the payment before the last, and none for the last
 * month, still owes that: the next payment is for it.
 */
function chargesOfDebt(debt: Debt, today: DayKey): Charge[] {
  const { id, dueDay, payments, balance } = debt;
  const [payment] = fromDebts([debt]);
  if (!dueDay || !payment) return [];
  const dayIn = (months: number) => addMonths(firstOfMonth(today), months, dueDay);
  /** From here on a payment is meant for this due day. */
  const beginOf = (due: DayKey) => [firstOfMonth(due), addDays(due, -TOLERANCE)].sort()[0]!;
  const paidFor = (months: number) => {
    const due = dayIn(months);
    return payments.filter(({ dateISO, dueISO }) => {
      const on = dayOf(dateISO) ?? '';
      return dueISO ? dueISO === due : on >= beginOf(due) && on < beginOf(dayIn(months + 1));
    });
  };
  const isMissed = paidFor(-2).length > 0 && !paidFor(-1).length;
  const paidNow = paidFor(0);
  // The newest stand first.
  const late = isMissed ? paidNow.findLast(({ dueISO }) => !dueISO) : undefined;
  const since = sinceOf(id, today);
  let owed = balance;
  return [-1, 0, 1, 2].flatMap((months): Charge[] => {
    const day = dayIn(months);
    if (months < 0 ? !isMissed || late : day < since) return [];
    const paid = months < 0 ? [] : paidFor(months).filter((one) => one !== late);
    const rest = money(debt.minPayment - total(paid.map(({ amount }) => amount)));
    // What lies beyond this month tells when it comes next, and takes nothing yet.
    const amount = Math.min(rest, months > 0 ? balance : owed);
    if (amount <= 0) return [];
    if (months <= 0) owed = money(owed - amount);
    return [
      {
        id,
        kind: 'debt',
        name: debt.name || payment.name,
        amount,
        whole: debt.minPayment,
        recurrence: payment.recurrence,
        category: 'debt',
        day,
        next: dayIn(months + 1),
        key: '',
      },
    ];
  });
}

/** People type 165 for 165,43. */
const SAME = 1;

type Shown = ReadonlyMap<Charge, Expense>;

/**
 * Which movement shows which charge; each shows one. First those that are called like it, then those of its amount from
 * its day on: "BASIC FIT SPAIN" is the gym. A transfer isn't spent, unless its other side is known: a card, with its
 * purchases.
 */
function shownBy(
  charges: readonly Charge[],
  expenses: readonly Expense[],
  categories: BudgetCategory[],
): Shown {
  const shown = new Map<Charge, Expense>();
  const used = new Set<Expense>();
  const movements = expenses.filter(({ flow, transferPairId }) => flow !== 'transfer' || transferPairId);
  const take = (find: (charge: Charge, movement: Expense) => Paid | null) => {
    const pairs = charges.flatMap((charge) =>
      shown.has(charge)
        ? []
        : movements.flatMap((movement) => {
            const paid = used.has(movement) ? null : find(charge, movement);
            return paid ? [{ charge, paid }] : [];
          }),
    );
    for (const { charge, paid } of pairs.sort((a, b) => bestFirst(a.paid, b.paid))) {
      if (shown.has(charge) || used.has(paid.movement)) continue;
      shown.set(charge, paid.movement);
      used.add(paid.movement);
    }
  };
  const bill = ({ name, category, day, next }: Charge) => ({ names: [name], category, day, next });
  take(({ key, name, day, amount }, movement) => {
    const { billKey, note, date } = movement;
    // A tick books it under its name, which may be any word.
    const isTicked = movement.amount === amount && dayOf(date) === day && fold(note) === fold(name);
    return (key && billKey === key) || isTicked ? { movement, alike: 1, away: 0, off: 0 } : null;
  });
  take((charge, movement) => {
    const amount = isAbout(movement.amount, charge.amount) ? charge.amount : charge.whole;
    return isAbout(movement.amount, amount)
      ? movementOf({ expenses: [movement], categories }, { ...bill(charge), amount })
      : null;
  });
  take((charge, movement) => {
    const { amount } = movement;
    const isSame = [charge.amount, charge.whole].some((whole) => Math.abs(amount - whole) < SAME);
    if (!isSame || (dayOf(movement.date) ?? '') < charge.day) return null;
    const typed = { ...bill(charge), amount, isExact: true };
    return movementOf({ expenses: [movement], categories }, typed, charge.day);
  });
  return shown;
}

type Charges = { open: Charge[]; shown: Shown };

/**
 * What subscriptions and debts take this month and no movement shows, unless somebody has made a bill of it. A record
 * with nothing left this month stands there with its next day.
 */
const chargesOf = remember(
  (
    expenses: readonly Expense[],
    categories: BudgetCategory[],
    payments: readonly HouseholdPayment[],
    subscriptions: readonly Subscription[],
    debts: readonly Debt[],
    today: DayKey,
  ): Charges => {
    const bills = payments.filter(isPending);
    const isBilled = ({ name }: { name: string }) => bills.some((bill) => fold(bill.name) === fold(name));
    const records = [
      ...subscriptions.filter((one) => !isBilled(one)).map((one) => chargesOfSubscription(one, today)),
      ...openDebts(debts)
        .filter((debt) => !isBilled(debt) && !bills.some(isBillOfDebt(debt)))
        .map((debt) => chargesOfDebt(debt, today)),
    ];
    const months = [-1, 0, 1].map((months) => monthOf(addMonths(firstOfMonth(today), months)));
    const recent = months.flatMap((month) => monthsOf(expenses).get(month) ?? []);
    const shown = shownBy(records.flat(), recent, categories);
    const open = records.flatMap((charges) => {
      const left = charges.filter((charge) => !shown.has(charge));
      const now = left.filter(({ day }) => monthOf(day) <= monthOf(today));
      return now.length ? now : left.slice(0, 1);
    });
    return { open, shown };
  },
);

/** Each bill with its open day, however old, and its later ones of this month. A debt takes no more than is owed. */
function rowsOfBills(payments: readonly HouseholdPayment[], debts: readonly Debt[], today: DayKey): Row[] {
  const owed = new Map(openDebts(debts).map((debt) => [debt, debt.balance]));
  const rows = payments.filter(isPending).flatMap((payment) => {
    const [first = payment, ...later] = untilDay(payment, lastOfMonth(today));
    const days = [first, ...later.filter(({ dueISO }) => monthOf(dueISO) === monthOf(today))];
    const debt = [...owed.keys()].find((one) => isBillOfDebt(one)(payment));
    return days.map((one) => ({ one, debt, day: dueDay(one.dueISO) }));
  });
  return rows
    .sort((a, b) => ((a.day ?? '~') < (b.day ?? '~') ? -1 : 1))
    .flatMap(({ one, debt, day }): Row[] => {
      const { id, name, recurrence, category, source } = one;
      const amount = debt ? Math.min(one.amount, owed.get(debt)!) : one.amount;
      if (debt) owed.set(debt, money(owed.get(debt)! - amount));
      return one.amount && !amount
        ? []
        : [{ id, kind: 'bill', name, amount, day, recurrence, category, isSaving: source === 'goal' }];
    });
}

const allDues = remember(
  (
    payments: readonly HouseholdPayment[],
    school: readonly SchoolPayment[],
    debts: readonly Debt[],
    { open }: Charges,
    today: DayKey,
  ): Due[] => {
    const rows: Row[] = [
      ...rowsOfBills(payments, debts, today),
      ...school
        .filter(({ paid }) => !paid)
        .map((payment) => ({
          id: payment.id,
          kind: 'school' as const,
          name: payment.title,
          amount: payment.amount,
          day: dueDay(payment.dueDate),
          recurrence: 'once' as const,
          category: schoolBudgetKey(payment),
        })),
      ...open.map(({ next: _next, whole: _whole, key: _key, ...row }) => row),
    ];
    const last = Number.POSITIVE_INFINITY;
    const records = new Set<string>();
    return rows
      .map((row) => ({ ...row, left: row.day ? daysBetween(today, row.day) : null }))
      .sort((a, b) => {
        const [one, other] = [a.left ?? last, b.left ?? last];
        return one === other ? 0 : one - other;
      })
      .map((due): Due => {
        const record = `${due.kind}:${due.id}`;
        const isLater = records.has(record);
        records.add(record);
        const isTaken = isCharge(due) && due.left !== null && due.left < 0;
        return { ...due, ...(isTaken && { isTaken }), ...(isLater && { isLater }) };
      });
  },
);

const chargesIn = ({ budget, payments, subscriptions, debts }: DueRecords, today: DayKey): Charges =>
  chargesOf(budget.expenses, budget.categories, payments, subscriptions, debts, today);

/** Every time that something takes money until this month ends, and of all else the next time; the most urgent first. */
export const duesOf = (records: DueRecords, today: DayKey): Due[] =>
  allDues(records.payments, records.school, records.debts, chargesIn(records, today), today);

/** The movements that show no charge yet: one of them may have paid another. */
export function freeMovements(records: DueRecords, today: DayKey): Expense[] {
  const used = new Set(chargesIn(records, today).shown.values());
  return records.budget.expenses.filter((movement) => !used.has(movement));
}

/** Under which key each of these movements has paid a subscription. */
export function paidCharges(
  records: DueRecords,
  movements: readonly Expense[],
  today: DayKey,
): { id: string; key: string }[] {
  const added = new Set(movements.map(({ id }) => id));
  return [...chargesIn(records, today).shown].flatMap(([{ key }, { id }]) =>
    key && added.has(id) ? [{ id, key }] : [],
  );
}

/** What is still to be paid this month. */
export type ToPay = {
  /** All of it, with what is overdue. */
  all: number;
  /** Of that, what is due this month: what is overdue from earlier ones comes on top of what a month usually costs. */
  ofMonth: number;
};

/** What is put aside for a goal isn't among them: the goals themselves tell what they take. */
const untilMonthEnd = (records: DueRecords, today: DayKey): Due[] =>
  duesOf(records, today).filter(
    ({ day, isSaving }) => day !== null && monthOf(day) <= monthOf(today) && !isSaving,
  );

export function stillToPay(records: DueRecords, today: DayKey): ToPay {
  const dues = untilMonthEnd(records, today);
  return {
    all: total(dues.map(({ amount }) => amount)),
    ofMonth: total(dues.filter(({ day }) => monthOf(day!) === monthOf(today)).map(({ amount }) => amount)),
  };
}

/** How much of it comes out of each category of the budget. */
export function toPayByCategory(
  categories: readonly BudgetCategory[],
  records: DueRecords,
  today: DayKey,
): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const { category, amount } of untilMonthEnd(records, today)) {
    const key = resolveBudgetCategory(categories, category);
    sums.set(key, money((sums.get(key) ?? 0) + amount));
  }
  return sums;
}

/** What lies on a day of the month: still to be paid, or paid. */
export type DayOfDues = { open: number; paid: number };

export type MonthOfDues = {
  days: ReadonlyMap<DayKey, DayOfDues>;
  open: number;
  /** With what has been paid. */
  all: number;
  dearest: number;
};

/**
 * The days of this month on which a bill was due that by now waits for a later one. One that is as new as this month
 * has such days only once it was paid: a weekly bill made today for next week was not due today.
 */
function paidDaysOf(payment: HouseholdPayment, month: string): DayKey[] {
  const due = dueDay(payment.dueISO);
  if (!due) return [];
  if (payment.recurrence === 'once') return payment.status === 'paid' && monthOf(due) === month ? [due] : [];
  const anchor = payment.dueAnchor ?? Number(due.slice(8));
  const began = dayOf(payment.createdAtISO) ?? '';
  if (monthOf(began) === month && !payment.paidISO) return [];
  const before = (times: number): DayKey => {
    if (payment.recurrence === 'weekly') return addDays(due, -7 * times);
    if (payment.recurrence === 'yearly') return addYears(due, -times, anchor);
    return addMonths(due, -times, anchor);
  };
  const days: DayKey[] = [];
  for (let times = 1, day = before(1); monthOf(day) >= month && day >= began; day = before(++times))
    if (monthOf(day) === month) days.push(day);
  return days;
}

/**
 * The month with its bills on their days. A bill that comes again leaves its mark on the day it was paid for. What is put
 * aside for a goal lies there too, but isn't in the sums.
 */
export function monthOfDues(records: DueRecords, today: DayKey): MonthOfDues {
  const month = monthOf(today);
  const days = new Map<DayKey, DayOfDues>();
  const sums: DayOfDues = { open: 0, paid: 0 };
  const lay = (day: DayKey | null, kind: keyof DayOfDues, amount: number, isSaving = false) => {
    if (!day || monthOf(day) !== month || amount <= 0) return;
    const there = days.get(day) ?? { open: 0, paid: 0 };
    days.set(day, { ...there, [kind]: money(there[kind] + amount) });
    if (!isSaving) sums[kind] = money(sums[kind] + amount);
  };
  for (const { day, amount, isSaving } of duesOf(records, today)) lay(day, 'open', amount, isSaving);
  for (const payment of records.payments)
    for (const day of paidDaysOf(payment, month)) lay(day, 'paid', payment.amount, payment.source === 'goal');
  for (const { day, amount } of chargesIn(records, today).shown.keys()) lay(day, 'paid', amount);
  for (const debt of records.debts) {
    // A bill of the debt has left its own mark.
    if (records.payments.some(isBillOfDebt(debt))) continue;
    for (const { dateISO, dueISO, amount } of debt.payments) {
      const on = dayOf(dateISO);
      lay(
        dueISO ?? (on && addMonths(firstOfMonth(on), 0, debt.dueDay ?? Number(on.slice(8)))),
        'paid',
        amount,
      );
    }
  }
  for (const { dueDate, paid, amount } of records.school) if (paid) lay(dueDay(dueDate), 'paid', amount);
  return {
    days,
    open: sums.open,
    all: money(sums.open + sums.paid),
    dearest: Math.max(0, ...[...days.values()].map((day) => day.open || day.paid)),
  };
}
