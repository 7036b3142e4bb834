/*
 * Runs the actions that book, pay and remove money against a fresh app state and checks the amount
 * that is left of the month. Records go into the state, the clock is set to a day in 2026, an
 * action runs, and the amount is read again through the month's rules. The tests rest on one idea:
 * money that is due is already taken off before it is paid, so paying it must not take it off
 * twice. Since the rules read the current day from the clock, a test has to set the day before it
 * reads or books.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { addDays, type DayKey, dayKey, lastDays, parseDay } from '#/core/days';
import { moneyWith } from '#/rules/money/advice/records.fixture';
import { canBePaid, type Due, duesOf } from '#/rules/money/bills/dues';
import { linesOfText } from '#/rules/money/statement/lines';
import { matchLines } from '#/rules/money/statement/match';
import { monthNow } from '#/rules/money/thisMonth/now';
import { goalsNow } from '#/rules/money/thisMonth/pocket';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { fundGoal, payDebt, removeSavingsGoal } from './debtsAndGoals';
import { bookExpenses, mayHavePaid, payCharge, payPayment, paySchool, removeMovement } from './money';
import { removeTrip } from './travel';
import { saveDebt } from './wealth';

// The tests replace the global Date; without this reset a later test would start on the day that
// the last one chose.
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Takes over just these four lists. Goals or trips in the records would be dropped here, so the
 * tests that need them set them on the state themselves. The income of 2000 is the number that the
 * expected amounts start from.
 */
function appWith(records: Parameters<typeof moneyWith>[0]): AppState {
  const { state } = newApp();
  const { payments, school, subscriptions, debts } = moneyWith(records);
  state.setBudget((budget) => ({ ...budget, income: 2000, setup: true }));
  state.setPayments(() => [...payments]);
  state.setSchool(() => [...school]);
  state.setSubscriptions(() => [...subscriptions]);
  state.setDebts(() => [...debts]);
  return state;
}

/**
 * Ten hours past the parsed start of the day keep the clock well away from midnight. Date alone is
 * faked, so real timers go on running. The day is returned because a non-empty string is truthy,
 * which lets a caller chain with &&.
 */
const goTo = (day: DayKey) => {
  vi.useFakeTimers({ now: parseDay(day)!.getTime() + 10 * 3_600_000, toFake: ['Date'] });
  return day;
};
/**
 * Reads the day from the clock, so its answer depends on the last goTo.
 */
const left = (app: AppState) => monthNow(app, dayKey()).availableAfterCommitted;

/**
 * Picks the action by the kind of due. A bill is told which of its days is meant, since a
 * repeating one can have several open; what is neither school nor bill goes through payCharge.
 */
function pay(app: AppState, due: Due): void {
  if (due.kind === 'school') paySchool(app, due.id);
  else if (due.kind === 'bill') payPayment(app, due.id, { due: due.day ?? '' });
  else payCharge(app, due);
}

/**
 * Twenty days that end on the 31st, so 12 to 31 May: most due days in the table fall inside this
 * stretch and are crossed while the test runs.
 */
const FROM_THE_12TH = lastDays('2026-05-31', 20);

/**
 * What is in more wins over the defaults, also an explicit undefined: that is how the table turns
 * the monthly bill into one without a recurrence.
 */
const bill = (dueISO: string, more: object = {}) => ({
  payments: [{ id: 'b', name: 'Limpieza', amount: 50, dueISO, recurrence: 'monthly', ...more }],
});
const subscription = (anchorISO: string, more: object = {}) => ({
  subscriptions: [{ id: 's', name: 'Gimnasio', amount: 30, cadence: 'monthly', anchorISO, ...more }],
});
const loan = (more: object = {}) => ({
  debts: [{ id: 'd', name: 'Coche', balance: 5000, minPayment: 165, dueDay: 15, ...more }],
});

// The fourth value is needed only where paying changes the result. The weekly bill falls on 12, 19
// and 26 May: 2000 − 3 × 50 = 1850. The weekly subscription falls on 8, 15, 22 and 29 May: 2000 −
// 4 × 30 = 1880. The bill open since February counts twice while it waits, 1900, but ticking
// February to May costs 4 × 50, so 1800. A debt of 100 with a reminder of 165 takes off 100, once.
test.each<[string, Parameters<typeof moneyWith>[0], leftOver: number, paid?: number]>([
  ['a monthly bill', bill('2026-05-20'), 1950],
  ['a bill that comes once', bill('2026-05-20', { recurrence: undefined }), 1950],
  ['the school', { school: [{ id: 'e', title: 'Comedor', amount: 96, dueDate: '2026-05-20' }] }, 1904],
  ['a weekly bill', bill('2026-05-12', { recurrence: 'weekly' }), 1850],
  ['a bill that is open since April', bill('2026-04-20'), 1900],
  // Each tick uncovers the month after it; nobody's rent counts four times before.
  ['a bill that is open since February', bill('2026-02-20'), 1900, 1800],
  ['a subscription', subscription('2026-03-15'), 1970],
  ['a weekly subscription', subscription('2026-05-08', { cadence: 'weekly' }), 1880],
  ['a subscription after its trial', subscription('', { trialEndsISO: '2026-05-14' }), 1970],
  ['a trial that ends in June', subscription('2026-04-20', { trialEndsISO: '2026-06-01' }), 2000],
  ['a debt', loan(), 1835],
  ['the rest of an instalment', loan({ payments: [{ id: 'p', amount: 65, dateISO: '2026-05-02' }] }), 1900],
  [
    'an instalment that was paid without its cents',
    loan({ minPayment: 165.43, payments: [{ id: 'p', amount: 165, dateISO: '2026-05-02' }] }),
    2000,
  ],
  [
    'a debt whose last payment is missing',
    loan({ payments: [{ id: 'p', amount: 165, dateISO: '2026-03-15' }] }),
    1670,
  ],
  [
    'the end of a debt with a reminder',
    { ...loan({ balance: 100 }), ...bill('2026-05-15', { amount: 165, source: 'debt', debtId: 'd' }) },
    1900,
  ],
])(
  'what %s leaves of 2000 € changes neither by a day that passes nor by paying it',
  (_, records, leftOver, paid = leftOver) => {
    const waiting = appWith(records);
    // Nothing is paid here, so only the clock moves. The Set folds equal amounts together: one
    // value left means that no day changed it.
    expect([...new Set(FROM_THE_12TH.map((day) => goTo(day) && left(waiting)))]).toEqual([leftOver]);

    const app = appWith(records);
    const seen = FROM_THE_12TH.map((day) => {
      goTo(day);
      // The dues are read again after every payment, because a tick can bring up the next open
      // one. The loop ends when nothing payable is due up to this day, so it relies on each
      // payment taking its due out of that search.
      for (let open = true; open; ) {
        const due = duesOf(app, day).find((one) => one.day && one.day <= day && canBePaid(one));
        if (due) pay(app, due);
        open = due !== undefined;
      }
      return left(app);
    });
    expect(seen.at(-1)).toBe(paid);
    // Where ticking uncovers older months the amount falls on the way, so there only the last day
    // is compared.
    if (paid === leftOver) expect([...new Set(seen)]).toEqual([leftOver]);
  },
);

test('a charge is paid by the movement that the user names, or by a new one', () => {
  const today = goTo('2026-05-16');
  const app = appWith(subscription('2026-03-15', { amount: 45 }));
  bookExpenses(app, [{ amount: 45, note: 'gym', category: 'salud', date: '2026-05-15' }]);
  const [due] = duesOf(app, today);
  // The typed 45 and the open charge of 45 both count for now: 2000 − 90 = 1910.
  expect([due, left(app)]).toMatchObject([{ day: '2026-05-15', isTaken: true }, 1910]);

  const said = mayHavePaid(app, due!);
  expect(said?.note).toBe('gym');
  // Naming the movement settles the charge without a second expense, so 45 come back: 1955 with
  // one movement. It runs inside undoable so that the other way can be tried from the same start.
  const takeBack = app.undoable(() => payCharge(app, due!, new Date(), said!));
  expect([left(app), app.budget.expenses.length, duesOf(app, today)[0]?.day]).toEqual([
    1955,
    1,
    '2026-06-15',
  ]);
  takeBack();
  payCharge(app, due!);
  expect([left(app), app.budget.expenses.length, duesOf(app, today)[0]?.day]).toEqual([
    1910,
    2,
    '2026-06-15',
  ]);
  // This due was read before it was paid. Paying it again has to be refused, or a second tap would
  // book the charge twice.
  expect(payCharge(app, due!)).toBe(false);
});

test.each([
  ['a subscription', 'Netflix.com', subscription('2026-05-20', { name: 'Netflix', amount: 13.99 })],
  ['a loan', 'Novuna', loan({ name: 'Cocina', minPayment: 13.99, dueDay: 20 })],
])('%s that is ticked isn’t paid by last month’s charge', (_, note, records) => {
  const today = goTo('2026-06-20');
  const app = appWith(records);
  bookExpenses(app, [{ amount: 13.99, note, date: '2026-05-20', source: 'statement' }]);
  for (const due of duesOf(app, today)) payCharge(app, due);
  // The new movement stands first, and the one from May is still there: equal amounts a month
  // apart are two payments.
  expect(app.budget.expenses.map(({ date }) => dayKey(new Date(date)))).toEqual([today, '2026-05-20']);
});

test('a charge of last month is booked today, and a later one on its own day', () => {
  const today = goTo('2026-05-13');
  const app = appWith(loan({ payments: [{ id: 'p', amount: 165, dateISO: '2026-03-15' }] }));
  // With the last payment in March, the instalments of 15 April and 15 May are open. The later one
  // is paid first, which must leave April open.
  const [, second] = duesOf(app, today);
  payCharge(app, second!);
  expect(duesOf(app, today).map(({ day }) => day)).toEqual(['2026-04-15']);
  payCharge(app, duesOf(app, today)[0]!);
  // The list has the latest booking first, not the latest date: April's instalment, booked on the
  // 13th, stands before May's on the 15th.
  expect(app.budget.expenses.map(({ date }) => dayKey(new Date(date)))).toEqual([today, addDays(today, 2)]);
  expect(duesOf(app, today).map(({ day }) => day)).toEqual(['2026-06-15']);
});

test('the insurance that was ticked as paid doesn’t pay the loan of the same amount', () => {
  goTo('2026-05-16');
  const app = appWith({
    ...loan(),
    ...subscription('2026-05-15', { name: 'Seguro del coche', amount: 165 }),
  });
  for (const due of duesOf(app, '2026-05-16')) payCharge(app, due);
  // Two charges of 165 on the same day need two movements: 2000 − 330 = 1670.
  expect([left(app), app.budget.expenses.length]).toEqual([1670, 2]);
});

test.each([
  [
    'a bill that stands under another category',
    bill('2026-05-15', { name: 'Seguro del hogar', category: 'hogar' }),
    'MAPFRE SEGUROS',
  ],
  ['a subscription that was typed by its name', subscription('2026-04-15', { amount: 50 }), 'BASIC FIT'],
])('the bank’s line for %s is known two days later', (_, records, firm) => {
  const today = goTo('2026-05-15');
  const app = appWith(records);
  app.setBudget((budget) => ({
    ...budget,
    categories: ['hogar', 'servicios', 'salud'].map((key) => ({ key, label: key, limit: 0, spent: 0 })),
  }));
  const [due] = duesOf(app, today);
  // The bill is ticked, while the subscription is typed by hand under its own name. Either way the
  // movement's note shares no full name with the bank's text.
  if (due!.kind === 'bill') pay(app, due!);
  else bookExpenses(app, [{ amount: 50, note: due!.name, category: 'salud' }]);
  const lines = linesOfText(`Fecha;Concepto;Importe\n17/05/2026;${firm};-50,00`);
  expect(matchLines(lines, app.budget)).toMatchObject([{ known: 'likely' }]);
});

/** Somebody who has put money aside for a tax bill that is due on Saturday. */
const taxGoal = { id: 'g', title: 'Tax bill', target: 1200, saved: 1200, deadlineISO: '2026-05-31' };
/**
 * Spread last into bill or subscription, so its name and amount replace the defaults there.
 */
const taxBill = { name: 'Tax bill', amount: 1200, dueISO: '2026-05-16', recurrence: 'once' };

test.each<[string, Parameters<typeof moneyWith>[0], pay: (app: AppState) => void]>([
  ['typed', {}, (app) => bookExpenses(app, [{ amount: 1200, note: 'HMRC tax bill' }])],
  ['a bill', bill('', taxBill), (app) => pay(app, duesOf(app, dayKey())[0]!)],
  ['a bill, typed', bill('', taxBill), (app) => bookExpenses(app, [{ amount: 1200, note: 'Tax bill' }])],
  [
    'a bill, typed weeks before its day',
    bill('', { ...taxBill, dueISO: '2026-05-30' }),
    (app) => bookExpenses(app, [{ amount: 1200, note: 'Tax bill' }]),
  ],
  [
    'a yearly charge',
    subscription('2025-05-12', { ...taxBill, cadence: 'yearly' }),
    (app) => pay(app, duesOf(app, dayKey())[0]!),
  ],
])('what was saved for isn’t taken off the month again when it is paid: %s', (_, records, payIt) => {
  goTo('2026-05-12');
  const app = appWith(records);
  app.setFinanceGoals(() => [...moneyWith({ financeGoals: [taxGoal] }).financeGoals]);
  const now = () => [left(app), app.financeGoals[0]!.saved, app.financeGoals[0]!.deadlineISO];
  // The open bill of 1200 takes nothing off here, because the goal already covers it.
  expect(now()).toEqual([2000, 1200, '2026-05-31']);
  payIt(app);
  expect([...now(), monthNow(app, dayKey()).committedThisMonth]).toEqual([2000, 0, null, 0]);
  expect(goalsNow(app.financeGoals)).toEqual([]);
  // Deleting the movement must also give the goal back its money and its deadline, which paying
  // had set to 0 and null.
  removeMovement(app, 'expense', app.budget.expenses[0]!.id);
  expect(now()).toEqual([2000, 1200, '2026-05-31']);
});

test.each<[string, amount: number, note: string, category?: string]>([
  ['a small part of it', 80, 'Tax bill adviser'],
  ['something else', 1200, 'Laptop'],
  ['more saving', 1200, 'Tax bill', 'ahorro'],
])('a goal doesn’t pay for %s', (_, amount, note, category) => {
  goTo('2026-05-12');
  const app = appWith({});
  app.setFinanceGoals(() => [...moneyWith({ financeGoals: [taxGoal] }).financeGoals]);
  bookExpenses(app, [{ amount, note, category }]);
  // The goal stays untouched in each case: the first has the name but a small amount, the second
  // the amount but another name, the third both but the category for saving.
  expect([left(app), app.financeGoals[0]!.saved]).toEqual([2000 - amount, 1200]);
});

test('the instalment for a car isn’t paid with what was saved for its insurance', () => {
  goTo('2026-05-12');
  const app = appWith(loan());
  const insurance = { id: 'g', title: 'Seguro coche', target: 200, saved: 200 };
  app.setFinanceGoals(() => [...moneyWith({ financeGoals: [insurance] }).financeGoals]);
  bookExpenses(app, [{ amount: 165, note: 'Coche' }]);
  // The two names share a word, yet the goal keeps its 200. The typed 165 also counts as the
  // loan's instalment, otherwise 1670 would be left.
  expect([left(app), app.financeGoals[0]!.saved]).toEqual([1835, 200]);
});

test.each<[string, Parameters<typeof moneyWith>[0], pay: (app: AppState) => void]>([
  ['typed', {}, (app) => bookExpenses(app, [{ amount: 1230, note: 'HMRC tax bill' }])],
  ['a bill', bill('', { ...taxBill, amount: 1230 }), (app) => pay(app, duesOf(app, dayKey())[0]!)],
])(
  'of what costs more than was saved for it, only the rest is taken off the month: %s',
  (_, records, payIt) => {
    goTo('2026-05-12');
    const app = appWith(records);
    app.setFinanceGoals(() => [...moneyWith({ financeGoals: [taxGoal] }).financeGoals]);
    payIt(app);
    const { totalSpent } = monthNow(app, dayKey());
    // Of 1230 the goal pays 1200, so 30 count as spent and 1970 are left.
    expect([left(app), totalSpent, app.financeGoals[0]!.saved]).toEqual([1970, 30, 0]);
    const lines = linesOfText('Fecha;Concepto;Importe\n13/05/2026;HMRC TAX BILL;-1230,00');
    // The bank shows the full price, so the match has to work with 1230 and not with the 30 that
    // the month bears.
    expect(matchLines(lines, app.budget)).toMatchObject([{ known: 'likely' }]);
    removeMovement(app, 'expense', app.budget.expenses[0]!.id);
    expect(app.financeGoals[0]!.saved).toBe(1200);
  },
);

test('what was put aside for a trip pays for what is bought on it', () => {
  goTo('2026-05-12');
  const app = appWith({});
  const trip = { id: 't', dest: 'Edimburgo', startISO: '2026-05-14', endISO: '2026-05-17' };
  const goal = { id: 'g', title: 'Viaje', target: 220, saved: 0, tripId: 't' };
  const { trips, financeGoals } = moneyWith({ trips: [trip], financeGoals: [goal] });
  app.setTrips(() => [...trips]);
  app.setFinanceGoals(() => [...financeGoals]);
  fundGoal(app, 'g', 220);
  const buy = (day: DayKey, amount: number, note: string) => {
    goTo(day);
    bookExpenses(app, [{ amount, note, category: 'ocio' }]);
    return left(app);
  };
  // Array items are evaluated in order, so each purchase moves the clock and books before the
  // next. The goal's 220 cover the flight and the dinner, 200 together, then 20 of the souvenirs;
  // the other 30 fall on the month. The coffee comes a day after the trip and costs its full 10.
  expect([
    left(app),
    buy('2026-05-13', 120, 'Vuelo a Edimburgo'),
    buy('2026-05-14', 80, 'Cena'),
    buy('2026-05-17', 50, 'Souvenirs'),
    buy('2026-05-18', 10, 'Café'),
  ]).toEqual([1780, 1780, 1780, 1750, 1740]);
  expect(monthNow(app, dayKey()).totalSpent).toBe(480);
  // It has paid for it, also once somebody tidies up.
  const takeBack = app.undoable(() => removeSavingsGoal(app, 'g'));
  expect([left(app), app.financeGoals]).toEqual([1740, []]);
  takeBack();
  // The undo brought the goal back, so this tests the other way: removing the trip takes its goal
  // along and the amount still stays.
  removeTrip(app, 't');
  expect([left(app), app.financeGoals]).toEqual([1740, []]);
});

test.each([
  ['2026-05-12', 0],
  ['2026-05-31', 50],
])('on %s the new month’s first bills are %i, without what goes into a goal', (day, expected) => {
  goTo(day as DayKey);
  const payments = [
    ...bill('2026-06-01').payments,
    ...bill('2026-06-02', { id: 'g', source: 'goal' }).payments,
    ...bill('2026-06-20', { id: 'late' }).payments,
  ];
  const app = appWith({ payments });
  // On the 31st the bill of 1 June counts; the one that feeds a goal and the one of 20 June don't.
  expect(monthNow(app, dayKey()).dueSoon).toBe(expected);
});

test('a loan with a reminder is due again once its payment was deleted', () => {
  goTo('2026-05-12');
  const app = appWith({});
  const id = saveDebt(
    app,
    null,
    { name: 'Coche', balance: 5000, aprPct: 5, minPayment: 165, dueDay: 15 },
    { remind: true },
  );
  payDebt(app, id, 165);
  removeMovement(app, 'expense', app.budget.expenses[0]!.id);
  // 1835 means that the instalment is taken off once, although the loan was saved with a reminder.
  expect([left(app), app.debts[0]!.balance, duesOf(app, dayKey())[0]?.day]).toEqual([
    1835,
    5000,
    '2026-05-15',
  ]);
});
