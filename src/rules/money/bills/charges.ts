import { addDays, addMonths, type DayKey, dayKey, dayOf, firstOfMonth, monthOf } from '#/core/days';
import { uidTime } from '#/core/ids';
import { remember } from '#/core/remember';
import { rank } from '#/core/stats';
import { fold } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { fromDebts, fromSubscriptions, isPending } from '#/rules/household/payments';
import type { HouseholdPayment } from '#/rules/household/record';
import { money, total } from '../amount';
import { flowKeyFor } from '../budget/flowKey';
import { monthsOf } from '../month';
import type { Budget, BudgetCategory, Debt, Expense, Subscription } from '../record';
import { merchantCategory } from '../statement/merchant';
import { matchCatalogEntry } from '../subscriptions/catalog';
import { nextRenewal } from '../subscriptions/renewal';
import { openDebts } from '../wealth/debts';
import {
  countsAlready,
  debtPaidBy,
  isAbout,
  isPartOf,
  isReceived,
  paidBefore,
  paymentsOf,
  priceOf,
  SAME,
  TOLERANCE,
} from './bills';
import { bestFirst, movementOf, type Paid } from './movementOf';

// What subscriptions and debts take by themselves, and which movements show it.

/** The records that tell of it. The app state will do as it is. */
export type ChargeRecords = {
  budget: Pick<Budget, 'expenses' | 'categories'>;
  payments: readonly HouseholdPayment[];
  subscriptions: readonly Subscription[];
  debts: readonly Debt[];
};

/** What a record without a known beginning takes counts from the 1st. */
function sinceOf(id: string, today: DayKey): DayKey {
  const made = uidTime(id);
  return [firstOfMonth(today), made === null ? '' : dayKey(made)].sort()[1]!;
}

/** A day on which a subscription or a debt takes money, and what its movement is found by. */
type Charge = {
  /** Of its record; `kind` tells in which list that is. */
  id: string;
  kind: 'subscription' | 'debt';
  name: string;
  amount: number;
  day: DayKey;
  next: DayKey;
  recurrence: HouseholdPayment['recurrence'];
  /** Of the budget. */
  category: string;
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
 * month, still owes that: what they pay next is for it, until all of it is paid.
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
  const sumOf = (paid: readonly { amount: number }[]) => total(paid.map(({ amount }) => amount));
  const { minPayment } = debt;
  /** Who pays 165 of 165,43 has paid it. */
  const restOf = (rest: number) => (rest < SAME ? 0 : money(rest));
  const isMissed = paidFor(-2).length > 0 && paidFor(-1).every(({ dueISO }) => dueISO);
  const missing = isMissed ? restOf(minPayment - sumOf(paidFor(-1))) : 0;
  const late = Math.min(missing, sumOf(paidFor(0).filter(({ dueISO }) => !dueISO)));
  const openIn = (months: number) => {
    if (months < 0) return restOf(missing - late);
    return restOf(minPayment - sumOf(paidFor(months)) + (months === 0 ? late : 0));
  };
  const since = sinceOf(id, today);
  let owed = balance;
  return [-1, 0, 1, 2].flatMap((months): Charge[] => {
    const day = dayIn(months);
    if (months >= 0 && day < since) return [];
    const rest = openIn(months);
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
        whole: minPayment,
        recurrence: payment.recurrence,
        category: 'debt',
        day,
        next: dayIn(months + 1),
        key: '',
      },
    ];
  });
}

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

export type Charges = { open: Charge[]; shown: Shown };

/**
 * The subscriptions that are paid as a bill: an open one has their name, or that of their service. Of two
 * subscriptions to Netflix a bill stands for one only, the nearest in price: the other is still to be paid.
 */
export function billedAmong<R extends { name: string; amount: number }>(
  records: readonly R[],
  payments: readonly HouseholdPayment[],
): ReadonlySet<R> {
  const known = records.map((record) => ({
    record,
    name: fold(record.name),
    service: matchCatalogEntry(record.name),
  }));
  const billed = new Set<R>();
  for (const bill of payments.filter(isPending)) {
    const [name, service] = [fold(bill.name), matchCatalogEntry(bill.name)];
    const its = known.filter(
      (one) =>
        !billed.has(one.record) && (one.name === name || (service !== null && one.service === service)),
    );
    const [nearest] = rank(its, ({ record }) => -Math.abs(record.amount - bill.amount));
    if (nearest) billed.add(nearest.record);
  }
  return billed;
}

/** The debts that no bill asks for. */
function unbilledDebts(debts: readonly Debt[], bills: readonly HouseholdPayment[]): Debt[] {
  const billed = new Set(bills.map((bill) => debtPaidBy(bill, debts)));
  return debts.filter((debt) => !billed.has(debt));
}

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
    const billed = billedAmong(subscriptions, bills);
    const records = [
      ...subscriptions.filter((one) => !billed.has(one)).map((one) => chargesOfSubscription(one, today)),
      ...unbilledDebts(openDebts(debts), bills).map((debt) => chargesOfDebt(debt, today)),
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

export const chargesIn = (
  { budget, payments, subscriptions, debts }: ChargeRecords,
  today: DayKey,
): Charges => chargesOf(budget.expenses, budget.categories, payments, subscriptions, debts, today);

/** Whether a debt is a purchase on credit of which only the sum is known: an e-mail tells no schedule. */
const isWithoutSchedule = ({ minPayment, provider }: Debt) => !minPayment && !!provider;

/**
 * The instalment that a movement has paid: it is called like the debt, or like what has paid it before, and costs what was
 * agreed or all that is left. What is owed to a friend doesn't fall by a haircut of the same price. Of a purchase on credit
 * whose instalments nobody has told, an equal part that went to the lender is one.
 */
export function instalmentPaidBy(
  { budget, debts }: Pick<ChargeRecords, 'budget' | 'debts'>,
  movement: Expense,
): { id: string; day: DayKey; amount: number } | null {
  const { amount, date, flow } = movement;
  const on = dayOf(date);
  const isOf = (sum: number) => Math.abs(sum - amount) < SAME;
  if (!on || isReceived(movement)) return null;
  // A bank calls a loan's instalment a transfer, too. A whole card that is paid off by one is none: its purchases are in the
  // budget.
  const isMove = flow === 'transfer';
  // The amounts come first: a statement may have thousands of lines.
  const like = openDebts(debts).filter(
    (debt) =>
      isOf(Math.min(debt.minPayment, debt.balance)) ||
      (!isMove && isOf(debt.balance)) ||
      (isWithoutSchedule(debt) && isPartOf(priceOf(debt), amount)),
  );
  const found = like
    .filter((debt) => !countsAlready(debt, movement))
    .flatMap((debt) => {
      const isPart = isWithoutSchedule(debt);
      // Only cents tell that it is the same one again: a haircut may cost what a friend gets.
      const names = isPart
        ? [debt.provider!]
        : [debt.name, Number.isInteger(amount) ? '' : paidBefore(budget, debt.id)];
      const ledger = { expenses: [movement], categories: budget.categories };
      const before = { ...debt, payments: paymentsOf(debt, amount) };
      const charges = isPart
        ? [{ day: on, next: null, category: 'debt' }]
        : // A bank takes on the 1st what was due on the 30th.
          chargesOfDebt(before, addDays(on, -TOLERANCE));
      return charges.flatMap(({ day, next, category }) => {
        const paid = movementOf(ledger, { names, amount, category, day, next, isExact: true });
        return paid?.alike ? [{ debt, day, paid }] : [];
      });
    });
  const [best] = found.sort((a, b) => bestFirst(a.paid, b.paid));
  if (!best) return null;
  const { debt, day } = best;
  return { id: debt.id, day, amount: isOf(debt.balance) ? debt.balance : amount };
}

/** Whether a movement shows that a subscription or a debt was paid for a day. */
export const isCharged = (records: ChargeRecords, id: string, day: DayKey, today: DayKey): boolean =>
  [...chargesIn(records, today).shown.keys()].some((charge) => charge.id === id && charge.day === day);

/** The movements that show no charge yet: one of them may have paid another. */
export function freeMovements(records: ChargeRecords, today: DayKey): Expense[] {
  const used = new Set(chargesIn(records, today).shown.values());
  return records.budget.expenses.filter((movement) => !used.has(movement));
}

/** Under which key each of these movements has paid a subscription. */
export function paidCharges(
  records: ChargeRecords,
  movements: readonly Expense[],
  today: DayKey,
): { id: string; key: string }[] {
  const added = new Set(movements.map(({ id }) => id));
  return [...chargesIn(records, today).shown].flatMap(([{ key }, { id }]) =>
    key && added.has(id) ? [{ id, key }] : [],
  );
}
