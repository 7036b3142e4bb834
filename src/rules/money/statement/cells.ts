import { type DayKey, dayKey, isDayKey } from '#/core/days';
import { fold } from '#/core/text';
import { SUPPORTED } from '#/i18n/language';
import { tList } from '#/i18n/t';
import { readMoney } from '../amount';

// Statements come as tables that every bank writes in its own way. Nothing here fails: what can't be read is null.

/** An amount as banks sign it: "-15,99", "15.99-", "(15.99)". Null where there is none. */
export function readSigned(value: unknown): number | null {
  const text = String(value ?? '').trim();
  if (!/\d/.test(text)) return null;
  const bare = text.replace(/^\((.*)\)$/, '$1').trim();
  const isNegative = !text.startsWith('+') && (bare !== text || /^-|-$/.test(bare));
  const amount = Math.abs(readMoney(bare.replace(/[^\d.,]/g, '')));
  return isNegative ? -amount : amount;
}

/** Years with two figures are those around us: "70" is 1970, "69" is 2069. */
const fullYear = (year: number): number => (year >= 100 ? year : year < 70 ? 2000 + year : 1900 + year);

function dayFrom(year: number, month: number, day: number): DayKey | null {
  const two = (part: number) => String(part).padStart(2, '0');
  const key = `${fullYear(year)}-${two(month)}-${two(day)}`;
  return isDayKey(key) ? key : null;
}

/** "ene", "sept" and "January" by their number; 0 for what is no month. */
const monthNamed = (word: string): number =>
  Math.max(
    ...SUPPORTED.map(
      (lng) => tList('date.months.long', { lng }).findIndex((name) => fold(name).startsWith(word)) + 1,
    ),
  );

/** The day of a line: "2026-06-01", "01/06/2026", "5 ene 24". Where both could be the month, the day comes first. */
export function readStatementDay(
  value: unknown,
  { isMonthFirst = false, now = new Date() }: { isMonthFirst?: boolean; now?: Date } = {},
): DayKey | null {
  const text = fold(value);
  const iso = /^(\d{4})[-/.](\d{1,2})[-/.](\d{1,2})/.exec(text)?.slice(1).map(Number);
  if (iso) return dayFrom(iso[0]!, iso[1]!, iso[2]!);
  const word = /[a-z]{3,}/.exec(text)?.[0];
  const month = word ? monthNamed(word) : 0;
  if (month) {
    const figures = (text.match(/\d{1,4}/g) ?? []).map(Number);
    const at = figures.findIndex((figure) => figure >= 1 && figure <= 31);
    const year = figures.find((_, other) => other !== at) ?? now.getFullYear();
    return at < 0 ? null : dayFrom(year, month, figures[at]!);
  }
  const parts = /^(\d{1,2})[-/.](\d{1,2})[-/.](\d{1,4})/.exec(text)?.slice(1).map(Number);
  if (parts) {
    const [a, b, year] = parts as [number, number, number];
    return a <= 12 && (b > 12 || isMonthFirst) ? dayFrom(year, a, b) : dayFrom(year, b, a);
  }
  const date = text && !/^\d+$/.test(text) ? new Date(String(value)) : null;
  return date && !Number.isNaN(date.getTime()) ? dayKey(date) : null;
}

/** Whether a date can only begin with its month: "06/15/2026". All others beside it then do too. */
export const beginsWithMonth = (cell: string | undefined): boolean =>
  /^\s*(?:0?\d|1[0-2])[-/.](?:1[3-9]|[23]\d)[-/.]/.test(cell ?? '');

const DELIMITERS = [',', ';', '\t', '|'];

/** The one that the first line holds most of, outside its quotes. */
function delimiterOf(text: string): string {
  const line = (text.split('\n', 1)[0] ?? '').replace(/"[^"]*"/g, '');
  const count = (delimiter: string) => line.split(delimiter).length;
  return DELIMITERS.reduce((best, next) => (count(next) > count(best) ? next : best));
}

/** Pasted rows as cells. Quotes hold what they enclose together, line ends too. */
export function readCells(text: string): string[][] {
  const delimiter = delimiterOf(text);
  const rows: string[][] = [[]];
  let cell = '';
  let isQuoted = false;
  const endCell = () => {
    rows.at(-1)!.push(cell);
    cell = '';
  };
  for (let at = 0; at < text.length; at++) {
    const sign = text[at]!;
    if (sign === '"' && isQuoted && text[at + 1] === '"') {
      cell += sign;
      at++;
    } else if (sign === '"') isQuoted = !isQuoted;
    else if (isQuoted) cell += sign;
    else if (sign === delimiter) endCell();
    else if (sign === '\n' || sign === '\r') {
      endCell();
      rows.push([]);
    } else cell += sign;
  }
  endCell();
  return rows.filter((row) => row.some((one) => one.trim() !== ''));
}

/** Where each thing stands; -1 where no column holds it. */
export type StatementColumns = Record<'date' | 'desc' | 'amount' | 'debit' | 'credit' | 'balance', number> & {
  hasHeader: boolean;
};

/** The words of a header, in the order in which they are asked: "Saldo disponible" is no amount. */
const HEADERS: readonly (readonly [keyof Omit<StatementColumns, 'hasHeader'>, RegExp])[] = [
  ['balance', /saldo|balance|disponible/],
  ['debit', /debito|debit|cargo|retiro|salida|withdrawal|gasto|pago/],
  ['credit', /credito|credit|abono|deposito|deposit|ingreso|entrada/],
  ['date', /fecha|date|\bfec|posted|\bdia\b/],
  ['amount', /monto|importe|amount|valor|cantidad|total/],
  [
    'desc',
    /descripcion|description|concepto|detalle|detail|memo|merchant|comercio|referencia|reference|payee|narration|beneficiario/,
  ],
];

const SAMPLE = 25;
const isAmount = (cell: string) => /^[\s\d.,()+\-$€£rdbs]+$/i.test(cell) && readSigned(cell) !== null;
const isDay = (cell: string) => readStatementDay(cell) !== null;

export function findColumns(rows: readonly string[][]): StatementColumns {
  const columns: StatementColumns = {
    date: -1,
    desc: -1,
    amount: -1,
    debit: -1,
    credit: -1,
    balance: -1,
    hasHeader: false,
  };
  const first = (rows[0] ?? []).map((cell) => cell.trim()).filter(Boolean);
  columns.hasHeader = first.length > 1 && !first.some((cell) => isAmount(cell) || isDay(cell));
  if (columns.hasHeader) {
    rows[0]!.forEach((cell, at) => {
      const found = HEADERS.find(([name, word]) => columns[name] < 0 && word.test(fold(cell)));
      if (found) columns[found[0]] = at;
    });
  }

  const sample = rows.slice(columns.hasHeader ? 1 : 0).slice(0, SAMPLE);
  const width = Math.max(0, ...rows.slice(0, SAMPLE).map((row) => row.length));
  const holding = (test: (cell: string) => boolean, but: readonly number[] = []) =>
    Array.from({ length: width }, (_, at) => {
      const cells = sample.map((row) => row[at]?.trim() ?? '').filter(Boolean);
      return { at, count: cells.filter(test).length, all: cells.length };
    })
      .filter(({ at, count }) => count > 0 && !but.includes(at))
      .sort((a, b) => b.count - a.count);

  if (columns.date < 0) columns.date = holding(isDay)[0]?.at ?? -1;
  if (columns.desc < 0) columns.desc = holding((cell) => !isAmount(cell), [columns.date])[0]?.at ?? -1;
  if (columns.amount < 0 && columns.debit < 0 && columns.credit < 0) {
    const taken = [columns.date, columns.desc, columns.balance];
    const [one, other] = holding(isAmount, taken).filter(({ count, all }) => count >= all / 2);
    if (one && other) {
      columns.debit = Math.min(one.at, other.at);
      columns.credit = Math.max(one.at, other.at);
    } else if (one) columns.amount = one.at;
  }
  return columns;
}
