import { describe, expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import {
  bucketOf,
  daysUntil,
  fromDebts,
  fromSchool,
  fromSubscriptions,
  groupByBucket,
  markPaid,
  nextDue,
  normalizePayment,
  overdue,
  paymentToAgendaEvent,
  totalDue,
  upcoming,
} from './payments';

const bill = (id: string, dueISO: string, more: object = {}) =>
  normalizePayment({ id, name: id, amount: 10, dueISO, ...more });

/** A Saturday; the clocks go forward in the next night. */
const TODAY = '2026-03-28';

test.each([
  ['yesterday', '2026-03-27', -1, 'overdue'],
  ['today, whatever the hour', '2026-03-28T01:00:00Z', 0, 'today'],
  ['tomorrow, a day of 23 hours', '2026-03-29', 1, 'week'],
  ['a week from now', '2026-04-04', 7, 'week'],
  ['eight days from now', '2026-04-05', 8, 'month'],
  ['31 days from now', '2026-04-28', 31, 'month'],
  ['32 days from now', '2026-04-29', 32, 'later'],
  ['some day', 'pronto', null, 'later'],
])('a payment due %s', (_, dueISO, days, bucket) => {
  expect([daysUntil(dueISO, TODAY), bucketOf({ dueISO }, TODAY)]).toEqual([days, bucket]);
});

describe('the agenda of payments', () => {
  const payments = [
    bill('undated', ''),
    bill('far', '2026-05-28', { amount: 0.1 }),
    bill('today', '2026-03-28', { amount: 0.2 }),
    bill('old', '2025-03-28', { amount: 0.1 }),
    bill('done', '2026-03-30', { status: 'paid' }),
  ];
  const ids = (list: { id: string }[]) => list.map(({ id }) => id);

  test('holds everything pending that is due in its window, and all that is overdue', () => {
    expect(ids(upcoming(payments, { today: TODAY }))).toEqual(['old', 'today']);
    expect(ids(upcoming(payments, { today: TODAY, days: 61 }))).toEqual(['old', 'today', 'far']);
    expect(ids(overdue(payments, TODAY))).toEqual(['old']);
    expect(nextDue(payments, TODAY)?.id).toBe('today');
    expect(totalDue(payments, { today: TODAY })).toBe(0.3);
    expect(totalDue(payments, { today: TODAY, includeOverdue: false })).toBe(0.2);
  });

  test('groups them by urgency, those without a date last', () => {
    expect(groupByBucket(payments, TODAY)).toMatchObject({
      overdue: [{ id: 'old' }],
      today: [{ id: 'today' }],
      week: [],
      month: [],
      later: [{ id: 'far' }, { id: 'undated' }],
    });
  });
});

test.each([
  ['monthly', '2026-01-31', ['2026-02-28', '2026-03-31', '2026-04-30', '2026-05-31']],
  ['monthly', '2028-01-30', ['2028-02-29', '2028-03-30']],
  ['monthly', '2026-02-28', ['2026-03-28', '2026-04-28']],
  ['yearly', '2028-02-29', ['2029-02-28', '2030-02-28', '2031-02-28', '2032-02-29']],
  ['weekly', '2025-12-29', ['2026-01-05', '2026-01-12']],
])('a %s payment of %s falls due next on %s', (recurrence, first, dues) => {
  let payments = [bill('rent', first, { recurrence, agendaId: 'a', notifId: 'n' })];
  const rolled = dues.map(() => {
    payments = JSON.parse(JSON.stringify(markPaid(payments, 'rent', first)));
    return payments[0]!.dueISO;
  });
  expect(rolled).toEqual(dues);
  expect(payments[0]).toMatchObject({ status: 'pending', agendaId: '', notifId: '' });
});

test('a day the user moved a payment to is the day it keeps', () => {
  const [february] = markPaid([bill('rent', '2026-01-31', { recurrence: 'monthly' })], 'rent');
  const moved = markPaid([{ ...february!, dueISO: '2026-03-05' }], 'rent');
  expect(moved[0]!.dueISO).toBe('2026-04-05');
});

test('a one-off is paid for good, and nobody else is touched', () => {
  const other = bill('other', '2026-03-30');
  const [done, same] = markPaid([bill('tax', '2026-03-30'), other], 'tax', '');
  expect(done).toMatchObject({ status: 'paid', paidISO: '2026-03-30' });
  expect(same).toBe(other);
});

test.each([
  ['the default three days', undefined, '2026-03-28T09:00:00'],
  ['a week, over the change of the clocks', 7, '2026-03-24T09:00:00'],
  ['no day', null, '2026-03-31T09:00:00'],
  ['fewer than none', -2, '2026-03-31T09:00:00'],
])('a reminder %s before the due day rings at nine', (_, remindDaysBefore, whenISO) => {
  const rent = { name: 'Rent', amount: 849.6, currency: 'EUR', dueISO: '2026-03-31', remindDaysBefore };
  expect(paymentToAgendaEvent(normalizePayment(rent))).toMatchObject({
    title: '💳 Rent 849,60\u00a0€',
    whenISO,
    whenMs: new Date(whenISO).getTime(),
  });
});

test.each([
  ['entered two days before it is due', { dueISO: '2026-05-14' }, '2026-05-13'],
  [
    'moved to the day after tomorrow',
    { dueISO: '2026-05-14', createdAtISO: '2026-01-02', movedAtISO: '2026-05-12T08:00:00Z' },
    '2026-05-13',
  ],
  ['entered on its day', { dueISO: '2026-05-12' }, '2026-05-09'],
  [
    'each month, whose last one nobody has ticked',
    { dueISO: '2026-05-01', recurrence: 'monthly' },
    '2026-05-29',
  ],
])('a bill %s is reminded of in time', (_, fields, day) => {
  const now = new Date('2026-05-12T10:00');
  const bill = normalizePayment({ name: 'Luz', createdAtISO: now.toISOString(), ...fields });
  expect(paymentToAgendaEvent(bill, now)?.whenISO).toBe(`${day}T09:00:00`);
});

test('half a record becomes a whole payment', () => {
  expect(
    normalizePayment({ amount: '-12,50', name: 'Luz', status: 'done', category: 'education', note: 'x' }),
  ).toEqual({
    id: 'pay_-1250_3',
    name: 'Luz',
    amount: 12.5,
    currency: '$',
    dueISO: '',
    source: 'manual',
    provider: '',
    category: 'educacion',
    recurrence: 'once',
    status: 'pending',
    remindDaysBefore: 3,
    createdAtISO: '',
    agendaId: '',
    notifId: '',
    paidISO: '',
    debtId: '',
  });
  expect(paymentToAgendaEvent(normalizePayment({ name: 'Luz' }))).toBeNull();
});

test('subscriptions, debts and school costs read as payments in both languages', () => {
  const names = () =>
    [
      ...fromSubscriptions([{ id: 's', amount: 5, cadence: 'anual' } as never]),
      ...fromDebts([
        { id: 'd', minPayment: 20 },
        { id: 'free', minPayment: 0 },
      ] as never),
      ...fromSchool(
        [
          { id: 'x', amount: 9, dueDate: '2026-04-01' },
          { id: 'y', paid: true },
        ],
        true,
      ),
    ].map(({ id, name, recurrence }) => [id, name, recurrence]);
  expect(names()).toEqual([
    ['sub_s', 'Suscripción', 'yearly'],
    ['debt_d', 'Deuda (mínimo)', 'monthly'],
    ['school_x', 'School payment', 'once'],
  ]);
  changeLang('en');
  expect(names()[1]![1]).toBe('Debt (minimum)');
});
