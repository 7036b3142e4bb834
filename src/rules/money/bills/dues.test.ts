import { expect, test } from 'vitest';
import { lastDays } from '#/core/days';
import { normalizePayment } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { moneyWith } from '../advice/records.fixture';
import { duesOf, monthOfDues, stillToPay } from './dues';

const TODAY = '2026-05-12';
const bill = (id: string, dueISO: string, more: object = {}) =>
  normalizePayment({
    id,
    name: id,
    amount: 100,
    dueISO,
    recurrence: 'monthly',
    createdAtISO: '2026-01-02T10:00:00Z',
    ...more,
  });
const school = (id: string, dueDate: string, paid = false) =>
  ({ id, title: id, amount: 40, dueDate, paid }) as SchoolPayment;
const withBills = (payments: HouseholdPayment[], school: SchoolPayment[] = []) => ({
  ...moneyWith({}),
  payments,
  school,
});

test('what is late comes first, what has no day last, and the bill of next year is there too', () => {
  const payments = [
    bill('insurance', '2027-04-10', { recurrence: 'yearly' }),
    bill('in time', '2026-09-09'),
    bill('late', '2025-05-01'),
    bill('paid', '2026-05-13', { recurrence: 'once', status: 'paid' }),
  ];
  const list = duesOf(withBills(payments, [school('some day', ''), school('trip', '2028-05-01')]), TODAY);
  expect(list.map(({ name }) => name)).toEqual(['late', 'late', 'in time', 'insurance', 'trip', 'some day']);
  expect(list.map(({ left }) => left)).toEqual([-376, -11, 120, 333, 720, null]);
});

test('a paid bill leaves its mark on the day it was due, if it existed then', () => {
  const payments = [
    bill('open', '2026-05-20'),
    bill('paid, of the 31st', '2026-06-30', { dueAnchor: 31 }),
    bill('new, first due in June', '2026-06-08', { createdAtISO: '2026-05-10T10:00:00Z' }),
    bill('paid each week', '2026-05-18', {
      recurrence: 'weekly',
      createdAtISO: '2026-05-03T10:00:00Z',
      paidISO: '2026-05-11T09:00:00Z',
    }),
    bill('made today for next week', '2026-05-19', {
      recurrence: 'weekly',
      createdAtISO: '2026-05-12T10:00:00Z',
    }),
    bill('once', '2026-05-02', { recurrence: 'once', status: 'paid' }),
    bill('late since April', '2026-04-20'),
  ];
  const { days, open, all } = monthOfDues(withBills(payments, [school('lunch', '2026-05-20')]), TODAY);
  expect(Object.fromEntries(days)).toEqual({
    '2026-05-20': { open: 240, paid: 0 },
    '2026-05-25': { open: 100, paid: 0 },
    '2026-05-26': { open: 100, paid: 0 },
    '2026-05-31': { open: 0, paid: 100 },
    '2026-05-18': { open: 100, paid: 0 },
    '2026-05-19': { open: 100, paid: 0 },
    '2026-05-11': { open: 0, paid: 100 },
    '2026-05-04': { open: 0, paid: 100 },
    '2026-05-02': { open: 0, paid: 100 },
  });
  expect([open, all]).toEqual([640, 1040]);
});

test('subscriptions and debts take their money on their day, unless it is booked or a bill tells of it', () => {
  const monthly = (name: string, anchorISO: string) => ({
    id: name,
    name,
    amount: 10,
    cadence: 'monthly',
    anchorISO,
  });
  const debt = (name: string, dueDay: number, more: object = {}) => ({
    id: name,
    name,
    balance: 500,
    minPayment: 60,
    dueDay,
    ...more,
  });
  const records = moneyWith({
    budget: {
      expenses: [
        { id: 'e', amount: 10, note: 'Cine en casa', category: 'ocio', date: '2026-05-12' },
        {
          id: 'f',
          amount: 10,
          note: 'Netflix.com',
          category: 'ocio',
          date: '2026-05-12',
          source: 'statement',
        },
      ],
    },
    payments: [bill('Gimnasio', '2026-05-18', { amount: 10 })],
    subscriptions: [
      monthly('Música', '2026-03-30'),
      monthly('Cine en casa', '2026-04-13'),
      monthly('Netflix', '2026-04-14'),
      monthly('Gimnasio', '2026-04-18'),
      monthly('Prensa', '2026-05-11'),
    ],
    debts: [
      debt('Ortodoncia', 12, { balance: 45 }),
      debt('Tarjeta', 20),
      debt('Coche', 25, { payments: [{ id: 'p', amount: 60, dateISO: '2026-05-08' }] }),
      debt('Sofá', 5),
      debt('Saldada', 15, { balance: 0 }),
    ],
  });
  expect(duesOf(records, TODAY).map(({ name, day, amount }) => [name, day, amount])).toEqual([
    ['Sofá', '2026-05-05', 60],
    ['Prensa', '2026-05-11', 10],
    ['Ortodoncia', '2026-05-12', 45],
    ['Gimnasio', '2026-05-18', 10],
    ['Tarjeta', '2026-05-20', 60],
    ['Música', '2026-05-30', 10],
    ['Cine en casa', '2026-06-13', 10],
    ['Netflix', '2026-06-14', 10],
    ['Coche', '2026-06-25', 60],
  ]);
  expect(stillToPay(records, TODAY).all).toBe(195);
  const marks = [...monthOfDues(records, TODAY).days].filter(([, { paid }]) => paid);
  expect(marks.map(([day, { paid }]) => [day, paid])).toEqual([
    ['2026-05-13', 10],
    ['2026-05-14', 10],
    ['2026-05-25', 60],
  ]);
});

test('a bill stands for one subscription or debt of its name: the other is still to be paid', () => {
  const two = (amounts: number[], more: (amount: number) => object) =>
    amounts.map((amount) => ({ id: `${amount}`, ...more(amount) }));
  const records = moneyWith({
    payments: [
      bill('Netflix', '2026-05-20', { amount: 14 }),
      bill('Visa', '2026-05-21', { amount: 60, debtId: '60', source: 'debt' }),
    ],
    subscriptions: two([5, 13], (amount) => ({
      name: 'Netflix',
      amount,
      cadence: 'monthly',
      anchorISO: '2026-04-20',
    })),
    debts: two([60, 30], (minPayment) => ({ name: 'Visa', balance: 500, minPayment, dueDay: 21 })),
  });
  expect(duesOf(records, TODAY).map(({ name, amount }) => [name, amount])).toEqual([
    ['Netflix', 14],
    ['Netflix', 5],
    ['Visa', 60],
    ['Visa', 30],
  ]);
});

test.each([
  ['the bank’s name for it', { note: 'BASIC FIT SPAIN', category: 'salud' }, ['Coche']],
  ['the bank’s name for it, a few cents dearer', { note: 'BASIC FIT', amount: 45.4 }, ['Coche']],
  [
    'its own name among other words',
    { note: 'letra del coche', amount: 165.43, source: undefined },
    ['Gimnasio'],
  ],
  ['a supermarket', { note: 'LIDL', category: 'comida' }, ['Coche', 'Gimnasio']],
  ['other words that somebody typed', { note: 'gym', source: undefined }, ['Coche', 'Gimnasio']],
  ['another firm before its day', { note: 'PADEL CLUB', date: '2026-05-13' }, ['Coche', 'Gimnasio']],
  ['a transfer, which isn’t spent', { note: 'Gimnasio', flow: 'transfer' }, ['Coche', 'Gimnasio']],
])('after a movement with %s, what was taken and isn’t noted: %3$s', (_, more, open) => {
  const movement = {
    id: 'e',
    amount: 45,
    category: 'otros',
    date: '2026-05-15',
    source: 'statement',
    ...more,
  };
  const categories = ['comida', 'salud', 'otros'].map((key) => ({ key, label: key, limit: 0, spent: 0 }));
  const records = moneyWith({
    budget: { categories, expenses: [movement] },
    subscriptions: [{ id: 's', name: 'Gimnasio', amount: 45, cadence: 'monthly', anchorISO: '2026-04-15' }],
    debts: [{ id: 'd', name: 'Coche', balance: 900, minPayment: 165, dueDay: 15 }],
  });
  const taken = duesOf(records, '2026-05-20').filter(({ isTaken }) => isTaken);
  expect(taken.map(({ name }) => name).sort()).toEqual(open);
});

test('a movement shows one charge only, and a charge counts from the day on which its record was made', () => {
  const made = (day: number) => `${new Date(2026, 4, day, 9).getTime().toString(36)}000000`;
  const monthly = (id: string, name: string) => ({
    id,
    name,
    amount: 10,
    cadence: 'monthly',
    anchorISO: '2026-04-10',
  });
  const records = moneyWith({
    budget: {
      expenses: [
        { id: 'e', amount: 10, note: 'Netflix', category: 'ocio', date: '2026-05-10', source: 'statement' },
      ],
    },
    subscriptions: [monthly('a', 'Netflix'), monthly('b', 'Netflix niños'), monthly(made(11), 'Prensa')],
  });
  expect(duesOf(records, TODAY).map(({ name, day }) => [name, day])).toEqual([
    ['Netflix niños', '2026-05-10'],
    ['Netflix', '2026-06-10'],
    ['Prensa', '2026-06-10'],
  ]);
});

test.each([
  ['not yet', [], 367],
  ['a part of it', [50], 317],
  ['a part and then the rest', [50, 100], 217],
  ['with this month’s', [300], 67],
])('a missed instalment is owed until it is paid: %s', (_, amounts, toPay) => {
  const payments = [150, ...amounts].map((amount, at) => ({
    id: `${at}`,
    amount,
    dateISO: at ? '2026-02-27' : '2025-12-31',
  }));
  const records = moneyWith({
    payments: [{ id: 'b', name: 'Luz', amount: 67, dueISO: '2026-02-28' }],
    debts: [
      { id: 'd', name: 'Coche', balance: 3000, minPayment: 150, dueDay: 31, payments: payments.reverse() },
    ],
  });
  expect(stillToPay(records, '2026-02-28').all).toBe(toPay);
});

test.each([
  ['is late', ['2026-04-28'], '2026-05-28'],
  ['was paid late', ['2026-04-28', '2026-06-01'], '2026-06-28'],
  ['was paid late, and the next one early', ['2026-04-28', '2026-06-01', '2026-06-02'], '2026-07-28'],
  ['is noted by nobody any more', ['2026-02-28'], '2026-06-28'],
])('the payment of a debt that %s', (_, days, next) => {
  const payments = days.map((dateISO) => ({ id: dateISO, amount: 60, dateISO })).reverse();
  const debts = [{ id: 'd', name: 'Coche', balance: 500, minPayment: 60, dueDay: 28, payments }];
  expect(duesOf(moneyWith({ debts }), '2026-06-02')[0]?.day).toBe(next);
});

test('after weeks without the app only this month’s rent is asked for, and nothing old is taken off it', () => {
  const used = ['2026-05-12', '2026-05-11', '2026-03-05', '2026-03-04'];
  const records = {
    ...withBills([
      bill('rent', '2026-03-20'),
      bill('late before it', '2026-03-03'),
      bill('once', '2026-04-02', { recurrence: 'once' }),
    ]),
    activeDays: used,
  };
  const days = () => duesOf(records, TODAY).map(({ name, day }) => [name, day]);
  expect(days()).toEqual([
    ['late before it', '2026-03-03'],
    ['once', '2026-04-02'],
    ['late before it', '2026-05-03'],
    ['rent', '2026-05-20'],
  ]);
  expect(stillToPay(records, TODAY).all).toBe(300);
  // Who opens it at weekends still owes what was due on a Tuesday.
  records.activeDays = lastDays(TODAY, 90)
    .filter((day) => new Date(`${day}T12:00`).getDay() === 6)
    .reverse();
  expect(days()).toContainEqual(['rent', '2026-03-20']);
});
