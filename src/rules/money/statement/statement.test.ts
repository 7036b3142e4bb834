import { expect, test } from 'vitest';
import { readBudget } from '../record';
import { readSigned, readStatementDay } from './cells';
import { findingsOf } from './findings';
import { importIdOf, linesOfReading, linesOfText } from './lines';
import { matchLines } from './match';
import { isMoneyMove, merchantCategory, merchantName } from './merchant';

test.each([
  ['1.234,56', 1234.56],
  ['1,234.56', 1234.56],
  ['(15.99)', -15.99],
  ['15.99-', -15.99],
  ['- 15,99', -15.99],
  ['+15.99', 15.99],
  ['RD$1,500.00', 1500],
  ['15.99 DR', 15.99],
  ['abc', null],
])('banks write an amount as %s', (written, amount) => expect(readSigned(written)).toBe(amount));

test.each([
  ['2024/01/05', '2024-01-05'],
  ['2024-02-30', null],
  ['05/01/2024', '2024-01-05'],
  ['01/13/2024', '2024-01-13'],
  ['5/1/70', '1970-01-05'],
  ['5 de enero de 2024', '2024-01-05'],
  ['Jan 5, 2024', '2024-01-05'],
  ['15 sept 24', '2024-09-15'],
  ['13/13/2024', null],
  ['', null],
])('and a day as %s', (written, day) => expect(readStatementDay(written)).toBe(day));

const rowsOf = (text: string) =>
  linesOfText(text).map(({ day, description, amount, flow, category }) => [
    day,
    description,
    amount,
    flow,
    category,
  ]);

test('pasted rows are read whatever their columns', () => {
  expect(
    rowsOf(
      'Fecha;Concepto;Cargo;Abono;Saldo\n01/06/2026;"MERCADONA; 12";40,50;;100\n02/06/2026;Nómina;;2.500,00;2600',
    ),
  ).toEqual([
    ['2026-06-02', 'Nómina', 2500, 'in', 'otros'],
    ['2026-06-01', 'MERCADONA; 12', 40.5, 'out', 'comida'],
  ]);
  expect(rowsOf('01/06/2026,NETFLIX,-15.99\r\n02/06/2026,BIZUM A ANA,-20\r\n03/06/2026,Wallapop,30')).toEqual(
    [
      ['2026-06-03', 'Wallapop', 30, 'in', 'otros'],
      ['2026-06-02', 'BIZUM A ANA', 20, 'transfer', 'otros'],
      ['2026-06-01', 'NETFLIX', 15.99, 'out', 'ocio'],
    ],
  );
  expect(rowsOf('Fecha,Concepto,Importe\n01/06/2026,Cine,9')).toMatchObject([
    ['2026-06-01', 'Cine', 9, 'out', 'ocio'],
  ]);
  expect(rowsOf('Date,Memo,Amount\n06/01/2026,Cinema,-9\n06/15/2026,Cinema,-8').map(([day]) => day)).toEqual([
    '2026-06-15',
    '2026-06-01',
  ]);
  expect(linesOfText('nada que leer')).toEqual([]);
});

test('a PDF has to add up to its closing balance', () => {
  const read = [
    { txnDate: '2026-06-01', rawDescription: 'NOMINA', amount: 500, drCr: 'C' as const },
    { txnDate: '2026-06-02', rawDescription: 'SUPERMERCADO', amount: 250, drCr: 'D' as const },
  ];
  expect(linesOfReading(read, { openingBalance: '1,000.00', closingBalance: 1250 }).missing).toBe(0);
  expect(linesOfReading(read, { openingBalance: 1000, closingBalance: 1300 })).toMatchObject({
    missing: 50,
    lines: [{ flow: 'in' }, { flow: 'out', category: 'comida' }],
  });
});

test.each([
  ['COSTCO GAS #123', 'transporte'],
  ['COSTCO WHOLESALE', 'otros'],
  ['UBER *EATS', 'comida'],
  ['UBER TRIP', 'transporte'],
  ['Transfer to savings', 'ahorro'],
  ['Cajero automático', 'otros'],
])('%s is spent on %s', (description, category) => expect(merchantCategory(description)).toBe(category));

test('names are read behind what machines put around them', () => {
  expect(merchantName('SQ *BLUE BOTTLE COFFEE #123 OAKLAND CA')).toBe('Blue Bottle Coffee');
  expect(merchantName('COMPRA TARJETA MERCADONA 12/05')).toBe('Mercadona');
  expect([isMoneyMove('PAGO SAT 2024'), isMoneyMove('SATURNO')]).toEqual([true, false]);
});

test('a movement keeps its import id for ever', () => {
  const line = { day: '2026-06-01', flow: 'out', amount: 15.99, description: ' Netflix 1234' } as const;
  expect([importIdOf(line), importIdOf({ ...line, day: '2026-06-02' })]).toEqual([
    'imp1_5td5fg',
    'imp1_11ie11f',
  ]);
});

test('what the budget knows already is told, and what only changed accounts', () => {
  const [netflix, cinema, sofa, refund] = linesOfText(
    'Día,Concepto,Importe\n2026-06-04,NETFLIX,-15.99\n2026-06-03,CINE SUR,-9\n2026-06-02,IKEA,-300\n2026-06-01,IKEA,300',
  ) as [never, never, never, never];
  const budget = readBudget({
    expenses: [
      { id: 'a', amount: 15.99, importId: importIdOf(netflix), date: '2026-06-04', note: 'x' },
      { id: 'b', amount: 9, date: '2026-06-02', note: 'Cine Sur' },
    ],
  })!;
  const lines = matchLines([netflix, cinema, sofa, refund], budget);
  expect(lines.map(({ known, flow }) => [known, flow])).toEqual([
    ['exact', 'out'],
    ['likely', 'out'],
    [null, 'transfer'],
    [null, 'transfer'],
  ]);
  expect(lines[2]?.transferPairId).toBe(lines[3]?.transferPairId);
});

test('subscriptions and their price rises are found', () => {
  const lines = linesOfText(
    'Día,Concepto,Importe\n2026-04-05,NETFLIX,-10\n2026-05-05,NETFLIX,-12\n2026-05-06,ACADEMIA LUNA,-30\n2026-04-06,ACADEMIA LUNA,-30\n2026-05-07,PANADERIA,-3',
  );
  const found = (options = {}) => findingsOf(lines, options).alerts.map(({ type, key }) => `${type}:${key}`);
  expect(findingsOf(lines).recurring.map(({ name, amount }) => [name, amount])).toEqual([
    ['Academia Luna', 30],
    ['Netflix', 11],
  ]);
  expect(found()).toEqual([
    'new-subscription:academia luna',
    'price-increase:netflix',
    'new-subscription:netflix',
  ]);
  expect(found({ subscriptions: [{ name: 'Netflix' }, { name: 'Academia Luna' }] })).toEqual([
    'price-increase:netflix',
  ]);
});
