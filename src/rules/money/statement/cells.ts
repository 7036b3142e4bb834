import { addDays, type DayKey, dayKey, isDayKey } from '#/core/days';
import { fold } from '#/core/text';
import { deviceRegion } from '#/i18n/countryLines';
import { SUPPORTED } from '#/i18n/language';
import { tList } from '#/i18n/t';
import { readMoney } from '../amount';

// Statements come as tables that every bank writes in its own way. Nothing here fails: what can't be read is null.

/** An amount as banks sign it: "-15,99", "$-15.99", "15.99-", "(15.99)". Null where there is none. */
export function readSigned(value: unknown): number | null {
  const text = String(value ?? '')
    .trim()
    .replace(/[−–—]/g, '-');
  if (!/\d/.test(text)) return null;
  const isNegative = !text.startsWith('+') && /^[^\d]*[-(]|-[^\d]*$/.test(text);
  const amount = Math.abs(readMoney(text.replace(/[^\d.,]/g, '')));
  return isNegative ? -amount : amount;
}

/** Years with two figures are those around us: "70" is 1970, "69" is 2069. */
const fullYear = (year: number): number => (year >= 100 ? year : year < 70 ? 2000 + year : 1900 + year);

function dayFrom(year: number, month: number, day: number): DayKey | null {
  const two = (part: number) => String(part).padStart(2, '0');
  const key = `${fullYear(year)}-${two(month)}-${two(day)}`;
  return isDayKey(key) ? key : null;
}

/** "ene", "sept" and "January" by their number; 0 for what isn't a month. */
const monthNamed = (word: string): number =>
  word === ''
    ? 0
    : Math.max(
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
  const iso = (/^(\d{4})[-/.](\d{1,2})[-/.](\d{1,2})/.exec(text) ?? /^(\d{4})(\d\d)(\d\d)$/.exec(text))
    ?.slice(1)
    .map(Number);
  if (iso) return dayFrom(iso[0]!, iso[1]!, iso[2]!);
  // "Mon, 05 Jan 2026" begins with another word than its month.
  const [word = '', next = ''] = text.match(/[a-z]{3,}/g) ?? [];
  const month = monthNamed(word) || (/\d{4}/.test(text) ? monthNamed(next) : 0);
  if (month) {
    const figures = (text.match(/\d{1,4}/g) ?? []).map(Number);
    const at = figures.findIndex((figure) => figure >= 1 && figure <= 31);
    const year = figures.find((_, other) => other !== at) ?? now.getFullYear();
    return at < 0 ? null : dayFrom(year, month, figures[at]!);
  }
  const parts = /^(\d{1,2})[-/.](\d{1,2})[-/.](\d{1,4})/.exec(text)?.slice(1).map(Number);
  if (!parts) return null;
  const [a, b, year] = parts as [number, number, number];
  return a <= 12 && (b > 12 || isMonthFirst) ? dayFrom(year, a, b) : dayFrom(year, b, a);
}

const MONTH_FIRST = /^\s*(?:0?\d|1[0-2])[-/.](?:1[3-9]|[23]\d)[-/.]/;
const DAY_FIRST = /^\s*(?:1[3-9]|[23]\d)[-/.]\d{1,2}[-/.]/;

/** How far ahead of today a bank may book a movement. */
const BOOKED_AHEAD = 7;

/**
 * Whether dates such as 05/06/2026 begin with their month. One that can only be read one way, like 05/15, tells it of
 * all beside it; where there is none, the phone's region does, unless that would put a movement into the future.
 */
export function beginWithMonth(cells: readonly (string | undefined)[], now = new Date()): boolean {
  const latest = addDays(dayKey(now), BOOKED_AHEAD);
  const isDayFirst = (cell = '') =>
    DAY_FIRST.test(cell) || (readStatementDay(cell, { isMonthFirst: true, now }) ?? '') > latest;
  return (
    cells.some((cell) => MONTH_FIRST.test(cell ?? '')) || (deviceRegion() === 'US' && !cells.some(isDayFirst))
  );
}

const DELIMITERS = [',', ';', '\t', '|'];
/** What stands above the table, and enough of its rows to tell it by. */
const SAMPLE = 40;

/** The one that the first lines hold most of, outside their quotes. */
function delimiterOf(text: string): string {
  const lines = text
    .split(/\r?\n|\r/, SAMPLE)
    .join('\n')
    .replace(/"[^"\n]*"/g, '');
  const count = (delimiter: string) => lines.split(delimiter).length;
  return DELIMITERS.reduce((best, next) => (count(next) > count(best) ? next : best));
}

/**
 * Pasted rows as cells. Quotes hold what they enclose together, line ends too; one within a cell is an inch mark, as in
 * 'TV 55"'.
 */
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
    if (isQuoted && sign === '"' && text[at + 1] === '"') {
      cell += sign;
      at++;
    } else if (isQuoted && sign === '"') isQuoted = false;
    else if (isQuoted) cell += sign;
    else if (sign === '"' && cell.trim() === '') isQuoted = true;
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
export type StatementColumns = Record<'date' | 'desc' | 'amount' | 'debit' | 'credit' | 'balance', number>;

/**
 * The words of a header. The first that fits says what a column holds, so that "Saldo disponible" and "Fecha valor"
 * aren't taken for amounts.
 */
const HEADERS: readonly (readonly [keyof StatementColumns, RegExp])[] = [
  ['balance', /saldo|balance|disponible/],
  ['date', /fecha|date|\bfec|\bf\. ?(?:valor|oper|cont)|posted(?! amount)|\bdia\b/],
  ['debit', /debito|debit|\bdebe\b|cargo|retiro|salida|withdrawal|gasto|pago|(?:paid|money) out/],
  ['credit', /credito|credit|\bhaber\b|abono|deposito|deposit|ingreso|entrada|(?:paid|money) in/],
  ['amount', /monto|importe|amount|valor|cantidad|total/],
  [
    'desc',
    /descripcion|description|concepto|detalle|detail|memo|merchant|comercio|referencia|reference|payee|partner name|narration|beneficiario/,
  ],
];
/** Beside one of these, "Details" only says whether it was a debit. */
const DESCRIPTION = /descripcion|description|concepto/;

const NOWHERE: StatementColumns = { date: -1, desc: -1, amount: -1, debit: -1, credit: -1, balance: -1 };

const isDay = (cell: string) => readStatementDay(cell) !== null;
/** Figures with what may stand around them: "RD$ 1,500.00", "−15,99 €", "15.99 DR". */
const isAmount = (cell: string) =>
  /^[-+−–(\s]*[a-z]{0,3}\p{Sc}?[-+−–(\s]*[.,]?\d[\d\s.,’']*[-−)\s]*\p{Sc}?(?:[a-z]{2,3})?$/iu.test(
    cell.trim(),
  ) && !isDay(cell);
/** "0,00" stands for nothing: many banks write it where a line has no debit, or no credit. */
const holdsMoney = (cell = '') => isAmount(cell) && readSigned(cell) !== 0;

const isWhatItSays: Partial<Record<keyof StatementColumns, (cell: string) => boolean>> = {
  date: isDay,
  amount: holdsMoney,
  debit: holdsMoney,
  credit: holdsMoney,
};

/** What the cells of a header name. "Forma de pago" sounds like money: `below` says what really stands under it. */
function columnsNamed(row: readonly string[], below?: readonly string[][]): StatementColumns {
  const columns = { ...NOWHERE };
  row.forEach((cell, at) => {
    const name = HEADERS.find(([, word]) => word.test(fold(cell)))?.[0];
    if (!name || columns[name] >= 0) return;
    const fits = isWhatItSays[name];
    if (!below || !fits || below.some((under) => fits(under[at] ?? ''))) columns[name] = at;
  });
  const description = row.findIndex((cell) => DESCRIPTION.test(fold(cell)));
  return description < 0 ? columns : { ...columns, desc: description };
}

const hasMoney = ({ amount, debit, credit }: StatementColumns) => amount >= 0 || debit >= 0 || credit >= 0;

/** Pay comes once a month: fewer rows may not show that there is a column for what comes in. */
const LOOKED_AT = 400;

/** The row that names the columns. Many banks write some lines about the account above it. */
function headerOf(rows: readonly string[][]): number {
  return rows.slice(0, SAMPLE).findIndex((row) => {
    const columns = columnsNamed(row);
    return (
      hasMoney(columns) &&
      (columns.date >= 0 || columns.desc >= 0) &&
      !row.some((cell) => cell.trim() && (isAmount(cell) || isDay(cell)))
    );
  });
}

/** The rows of movements, and what their columns hold: as the header names them, else as they look. */
export function readTable(text: string): { rows: string[][]; columns: StatementColumns } {
  const all = readCells(text);
  const header = headerOf(all);
  const rows = all.slice(header + 1);
  const columns = header < 0 ? { ...NOWHERE } : columnsNamed(all[header]!, rows);

  const sample = rows.slice(0, LOOKED_AT);
  const width = Math.max(0, ...sample.map((row) => row.length));
  const holding = (test: (cell: string) => boolean, but: readonly number[] = []) =>
    Array.from({ length: width }, (_, at) => {
      const cells = sample.map((row) => row[at]?.trim() ?? '').filter(Boolean);
      return { at, count: cells.filter(test).length, all: cells.length };
    })
      .filter(({ at, count }) => count > 0 && !but.includes(at))
      .sort((a, b) => b.count - a.count);

  if (columns.date < 0) columns.date = holding(isDay)[0]?.at ?? -1;
  if (columns.desc < 0)
    columns.desc = holding((cell) => !isAmount(cell) && !isDay(cell), [columns.date])[0]?.at ?? -1;
  if (!hasMoney(columns)) {
    const taken = [columns.date, columns.desc, columns.balance];
    const money = holding(isAmount, taken)
      .filter(({ count, all }) => count >= all / 2)
      .map(({ at }) => at)
      .sort((a, b) => a - b);
    // A column that has a figure beside every amount, and never 0, holds the balance.
    const paid = sample.filter((row) => money.some((at) => holdsMoney(row[at])));
    const balance = money.findLast((at) => paid.every((row) => holdsMoney(row[at])));
    if (columns.balance < 0 && money.length > 1 && balance !== undefined) columns.balance = balance;
    const [one = -1, other = -1] = money.filter((at) => at !== columns.balance);
    if (other < 0) columns.amount = one;
    else Object.assign(columns, { debit: one, credit: other });
  }
  return { rows, columns };
}
