import { beforeEach, expect, test, vi } from 'vitest';
import { money, total } from '#/rules/money/amount';
import { earnedIn, movementsIn } from '#/rules/money/budget/ledger';
import { spentForMonth } from '#/rules/money/budget/summary';
import { routeMovements } from '#/rules/money/mail/routing';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { takeMail } from './mail';
import { bookExpenses } from './money';

const TODAY = '2026-06-28';
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(`${TODAY}T10:00`), toFake: ['Date'] });
});

type Mail = [type: string, merchant: string, amount: number, date: string, provider?: string];
/** Reads e-mails, the newest first as they lie in the mailbox, and takes what the page has ticked. */
const read =
  (...mails: Mail[]) =>
  (app: AppState) => {
    const told = mails.map(([type, merchant, amount, date, provider], at) => ({
      ...{ messageId: `${at}`, type, merchant, amount, date, provider },
    }));
    const emails = told.map(({ messageId: id, date: day }) => ({ id, day, from: '', subject: '', body: '' }));
    takeMail(
      app,
      routeMovements(told, emails, app).filter(({ known }) => !known),
    );
  };
const bank =
  (...rows: [note: string, amount: number, date: string][]) =>
  (app: AppState) =>
    bookExpenses(
      app,
      rows.map(([note, amount, date]) => ({ note, amount, date, source: 'statement' })),
    );

const K = 'Klarna';
const ZARA: Mail = ['purchase', 'Zara', 56.19, '2026-06-05', K];
const FNAC: Mail = ['purchase', 'Fnac', 182.28, '2026-06-05', K];

type Figures = { owed?: number; spent?: number; open?: string[] };
test.each<[string, ((app: AppState) => unknown)[], Figures]>([
  [
    'the first instalment, taken with the purchase',
    [read(['payment', 'Zara', 18.73, '2026-06-05', K], ZARA)],
    { owed: 37.46, spent: 18.73 },
  ],
  [
    'the bank’s lines name only the lender',
    [read(ZARA), bank(['KLARNA BANK AB', 18.73, '2026-06-06'], ['KLARNA BANK AB', 18.73, '2026-06-20'])],
    { owed: 18.73, spent: 37.46 },
  ],
  [
    'something else was paid to the lender',
    [read(ZARA), bank(['KLARNA BANK AB', 25, '2026-06-06'])],
    { owed: 56.19, spent: 25 },
  ],
  [
    'a reminder is read together with the payment',
    [
      read(ZARA),
      read(['payment', 'Zara', 18.73, '2026-06-19', K], ['installment', 'Zara', 18.73, '2026-06-19', K]),
    ],
    { owed: 37.46, spent: 18.73 },
  ],
  [
    'a reminder is read after the bank’s line',
    [
      read(ZARA),
      bank(['KLARNA BANK AB', 18.73, '2026-06-19']),
      read(['installment', 'Zara', 18.73, '2026-06-19', K]),
    ],
    { owed: 37.46, spent: 18.73 },
  ],
  [
    'the next reminder is read together with a payment',
    [
      read(ZARA),
      read(['installment', 'Zara', 18.73, '2026-07-03', K], ['payment', 'Zara', 18.73, '2026-06-19', K]),
    ],
    { owed: 37.46, spent: 18.73, open: ['2026-07-03'] },
  ],
  [
    'of two purchases the sum tells which one is paid',
    [read(FNAC), read(ZARA), read(['payment', K, 60.76, '2026-06-19', K])],
    { owed: 177.71, spent: 60.76 },
  ],
  [
    'a second purchase in the same shop',
    [read(ZARA), read(['purchase', 'Zara', 80.4, '2026-06-19', K])],
    { owed: 136.59 },
  ],
  ['the same purchase, told twice', [read(ZARA), read(ZARA)], { owed: 56.19 }],
  [
    'a purchase that is sent back, as the shop and the lender say',
    [read(['refund', 'Zara', 56.19, '2026-06-15'], ['refund', 'Zara', 56.19, '2026-06-15', K], ZARA)],
    {},
  ],
  [
    'the shop takes a purchase back days before the lender says so',
    [
      read(ZARA),
      read(['refund', 'Zara', 56.19, '2026-06-15']),
      read(['refund', 'Zara', 56.19, '2026-06-17', K]),
    ],
    {},
  ],
  [
    'the shop takes back something else, which was paid at once',
    [read(ZARA), read(['refund', 'Zara', 30, '2026-06-15'])],
    { owed: 56.19, spent: -30 },
  ],
  [
    'an order that costs about what an open instalment does',
    [
      read(FNAC),
      read(['installment', 'Fnac', 60.76, '2026-06-19', K]),
      read(['purchase', 'Fnac', 64.1, '2026-06-18']),
    ],
    { owed: 182.28, spent: 64.1, open: ['2026-06-19'] },
  ],
  [
    'an order that was noted by hand, told twice and paid back',
    [
      (app) => bookExpenses(app, [{ note: 'hotel', amount: 146.87, date: '2026-06-05' }]),
      read(
        ['refund', 'Hotel Sol', 146.87, '2026-06-09'],
        ['purchase', 'Hotel Sol', 146.87, '2026-06-06'],
        ['purchase', 'Hotel Sol', 146.87, '2026-06-05'],
      ),
    ],
    {},
  ],
])('what e-mails tell: %s', (_, steps, { owed = 0, spent = 0, open = [] }) => {
  const { state: app } = newApp();
  for (const step of steps) step(app);
  const earned = earnedIn(movementsIn(app.budget, 'thisMonth', TODAY));
  expect({
    owed: total(app.debts.map(({ balance }) => balance)),
    spent: money(spentForMonth(app.budget, TODAY).total - earned),
    open: app.payments.flatMap(({ status, dueISO }) => (status === 'pending' ? dueISO : [])),
  }).toEqual({ owed, spent, open });
});
