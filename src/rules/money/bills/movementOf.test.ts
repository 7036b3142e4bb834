import { expect, test } from 'vitest';
import { type Expense, readBudget } from '../record';
import { type BillToFind, movementOf } from './movementOf';

const DUE = '2026-05-12';
const categories = ['hogar', 'servicios', 'transporte', 'comida', 'ocio'].map((key) => ({ key }));

const bill = (
  name: string,
  amount: number,
  category: string,
  more: Partial<BillToFind> = {},
): BillToFind => ({
  ...{ names: [name], amount, category, day: DUE, next: '2026-06-12', key: 'auto:payment:b:2026-05-12' },
  ...more,
});
const light = bill('Luz', 60, 'servicios');
const phone = bill('Móvil', 20, 'servicios');
const lunch = bill('Comedor', 95, 'comida', { next: null });
const rent = bill('Alquiler', 700, 'hogar');
const debt = bill('Préstamo', 50, 'debt', { isExact: true });
const friend = bill('Ana', 50, 'debt', { isExact: true });

const typed = (note: string, amount: number, category: string, more: Partial<Expense> = {}) => ({
  ...{ note, amount, category, date: DUE },
  ...more,
});
const fromBank = (...[note, amount, category, more]: Parameters<typeof typed>) =>
  typed(note, amount, category, { source: 'statement', ...more });

const SENT: Partial<Expense> = { flow: 'transfer', detail: { isSent: true } };

type Row = [string, BillToFind, ReturnType<typeof typed>, byItself: boolean, said: boolean];
test.each<Row>([
  [
    'it was typed by its name, at a little more',
    light,
    typed('recibo de la luz de mayo', 66, 'servicios'),
    true,
    true,
  ],
  [
    'a phone case isn’t the phone bill, unless somebody says so',
    phone,
    typed('Funda del móvil', 20, 'ocio'),
    false,
    true,
  ],
  ['petrol of its sum', bill('Taller', 50, 'transporte'), typed('Gasolina', 50, 'transporte'), false, false],
  ['its sum without a word, where only bills are paid', rent, typed('', 700, 'hogar'), true, true],
  ['a meal without a word', bill('Comedor', 40, 'comida'), typed('', 40, 'comida'), false, true],
  ['fifty spent on nobody knows what', debt, typed('', 50, 'otros'), false, false],
  [
    'a direct debit of its sum, whatever it seems to be',
    bill('Gimnasio', 35, 'ocio'),
    fromBank('RECIBO ALTAFIT', 35, 'otros'),
    true,
    true,
  ],
  ['the firm that the bank names', light, fromBank('IBERDROLA', 60, 'servicios'), true, true],
  [
    'the firm that has sent its bill by e-mail',
    light,
    typed('Iberdrola', 60, 'servicios', { source: 'email' }),
    true,
    true,
  ],
  ['the firm, typed by hand', light, typed('Iberdrola', 60, 'servicios'), false, false],
  ['the same for another sum than expected', light, fromBank('IBERDROLA', 66, 'servicios'), false, true],
  ['a transfer that nobody can name', rent, fromBank('TRANSFERENCIA', 700, 'otros', SENT), false, true],
  [
    'one whose other side is known',
    rent,
    fromBank('TRANSFERENCIA', 700, 'otros', { flow: 'transfer', transferPairId: 'card' }),
    false,
    false,
  ],
  ['a bar with the bill’s name in its own', light, fromBank('LUZ DE LUNA', 55, 'comida'), false, false],
  ['its sum without a word, in another category', rent, typed('', 700, 'servicios'), false, false],
  [
    'a night out that costs what the gym does',
    bill('Gimnasio', 35, 'ocio'),
    fromBank('CINES', 35, 'ocio'),
    false,
    true,
  ],
  ['a train ticket that costs what the rent does', rent, fromBank('RENFE', 700, 'transporte'), false, false],
  ['a shop for the home, for less', rent, fromBank('CASA PLUS', 650, 'hogar'), false, false],
  ['money that only went to another account', rent, fromBank('ANA', 700, 'hogar', SENT), false, true],
  ['what was sent to a friend', friend, fromBank('BIZUM A ANA RUIZ', 50, 'otros', SENT), true, true],
  [
    'what a friend has sent',
    friend,
    fromBank('BIZUM DE ANA RUIZ', 50, 'otros', { flow: 'transfer' }),
    false,
    false,
  ],
  ...['le pagué a Ana', 'he devuelto a Ana', 'paid Ana back'].map(
    (note): Row => [note, friend, typed(note, 50, 'otros'), true, true],
  ),
  ['a present for a friend', friend, typed('regalo a Ana', 50, 'otros'), false, true],
  ['another sum than the one that was agreed', debt, typed('Préstamo', 45, 'otros'), false, false],
  [
    'what has paid another bill',
    light,
    typed('Luz', 60, 'servicios', { billKey: 'auto:payment:x:2026-04-12' }),
    false,
    false,
  ],
  [
    'what was booked by itself',
    light,
    typed('Luz', 60, 'servicios', { autoKey: 'auto:payment:x:2026-04-12' }),
    false,
    false,
  ],
  ['its name, eight days early', rent, typed('Alquiler', 700, 'hogar', { date: '2026-05-04' }), true, false],
  [
    'what comes once, three weeks early',
    lunch,
    typed('Comedor', 95, 'comida', { date: '2026-04-21' }),
    true,
    true,
  ],
  ['last month’s of that name', lunch, typed('Comedor', 95, 'comida', { date: '2026-04-12' }), false, false],
  ['the next month’s', rent, typed('Alquiler', 700, 'hogar', { date: '2026-06-10' }), false, false],
])('what has paid a bill: %s', (_, of, movement, byItself, said) => {
  const budget = readBudget({ categories, expenses: [movement] })!;
  expect([movementOf(budget, of), movementOf(budget, of, DUE)].map(Boolean)).toEqual([
    byItself,
    said || byItself,
  ]);
});
