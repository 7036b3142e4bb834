import { expect, test } from 'vitest';
import { csvName, monthPage, registroReportDoc, registroToCsv } from './bookExport';
import { registroFlags, registroLogStats, registroSummary } from './books';
import { type RegistroBook, readRegistro } from './record';

const TODAY = '2026-05-12';
const book = (entries: unknown[], more: object = {}): RegistroBook =>
  readRegistro({ id: 'b', name: 'Caja', entries, ...more });
const line = (date: string, amount: unknown, category = 'Pan', note = '') => ({
  date,
  amount,
  category,
  note,
});
const flags = (of: RegistroBook) => registroFlags(of, TODAY).map(({ kind }) => kind);

test('a period leaves out other entries, but not from the balance', () => {
  const cash = book([line('2026-05-10', 0.1), line('2026-05-04', 0.2), line('2026-04-30', -12.5), 7]);
  expect(registroSummary(cash, { today: TODAY })).toMatchObject({ total: 0.3, count: 2, balance: -12.2 });
  // The 10th is a Sunday, so its week is over.
  expect(registroSummary(cash, { today: TODAY, period: 'week' }).count).toBe(0);
  expect(monthPage(cash, '2026-05')).toMatchObject({ carried: -12.5, entries: [{ amount: 0.2 }, {}] });
});

test.each([
  ['nothing to say', [line('2026-05-10', 20)], []],
  [
    'below zero, one category most of it',
    [line('2026-05-10', -80), line('2026-05-10', 20, 'Té')],
    ['negative', 'dominant-cat'],
  ],
  ['thirty days are no neglect', [line('2026-04-12', 5)], []],
  ['thirty-one are', [line('2026-04-11', 5)], ['stale']],
  [
    'one month above the others',
    [
      ['03', 10],
      ['04', 10],
      ['05', 15.1],
    ].map(([m, sum]) => line(`2026-${m}-01`, sum)),
    ['peak-month'],
  ],
])('warnings: %s', (_, entries, kinds) => {
  expect(flags(book(entries))).toEqual(kinds);
});

test('nobody counted is not the same as nobody came', () => {
  const log = book(
    [
      { date: '2026-05-10', count: 10 },
      { date: '2026-05-09', count: 15 },
      { date: '2026-05-08', count: null },
    ],
    { type: 'log' },
  );
  expect(registroLogStats(log)).toMatchObject({ count: 3, totalAttendance: 25, avgAttendance: 13 });
  expect(registroToCsv(log).split('\r\n')[3]).toBe('2026-05-08,,,,');
});

test('in a spreadsheet numbers are numbers, and a text that looks like a formula stays a text', () => {
  const cash = book([
    line('2026-05-09', -12.5, '=1+1', '- pan, "duro"'),
    line('', 3),
    line('2026-05-10', 150),
  ]);
  expect(registroToCsv(cash).split('\r\n')).toEqual([
    'Fecha,Categoría,Tipo,Monto,Nota',
    '2026-05-10,Pan,Ingreso,150,',
    `2026-05-09,'=1+1,Gasto,-12.50,"'- pan, ""duro"""`,
    ',Pan,Ingreso,3,',
  ]);
  expect(csvName({ ...cash, name: 'Ofrendas (2026)' }, '2026-03-05')).toBe('Ofrendas_2026_-2026-03-05.csv');
  expect(registroReportDoc(cash, '€').fields?.[0]?.value).toBe('140,50\u00a0€');
});
