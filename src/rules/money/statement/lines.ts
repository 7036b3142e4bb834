import type { DayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { OTHER_KEY } from '#/data/money/categories';
import { money, toCents } from '../amount';
import { beginWithMonth, readSigned, readStatementDay, readTable, type StatementColumns } from './cells';
import { incomeSource, isMoneyMove, isPaidOff, merchantCategory, merchantKey } from './merchant';

/** A movement as a bank tells it. */
export type StatementLine = {
  id: string;
  /** Empty where the statement names none. */
  day: DayKey | '';
  description: string;
  amount: number;
  /** "transfer" is money that only moves. */
  flow: 'out' | 'in' | 'transfer';
  category: string;
  /** The line as it came. */
  detail?: Record<string, unknown>;
};

/** What a statement says of a movement: of its amount, below 0 what left. */
type RawMovement = {
  day: DayKey | null;
  description: string;
  signed: number;
  detail?: Record<string, unknown>;
  isCard?: boolean;
};

/** What stands below or above a table without being a movement. */
const SUM = /^\s*(?:sub-?total|total|saldo|balance)\b/i;

function lineOf({ day, description, signed, detail, isCard }: RawMovement): StatementLine | null {
  if (!signed || (!day && (!description || SUM.test(description)))) return null;
  const isMove = isMoneyMove(description) || (isCard && signed > 0 && isPaidOff(description));
  const flow = isMove ? 'transfer' : signed > 0 ? 'in' : 'out';
  return {
    id: uid(),
    day: day ?? '',
    description,
    amount: money(Math.abs(signed)),
    flow,
    category: flow === 'out' ? merchantCategory(description) : OTHER_KEY,
    ...(detail && { detail }),
  };
}

const isShop = ({ description }: RawMovement) => merchantCategory(description) !== OTHER_KEY;
const isPay = ({ description, signed }: RawMovement) => signed > 0 && incomeSource(description) === 'salary';
const turned = (told: RawMovement): RawMovement => ({ ...told, signed: -told.signed });

/**
 * Amounts without a column or mark that says which way they went. A list without a single minus is one of charges. A
 * card's has its minus where something was paid off, and known shops stand with a plus.
 */
function directed(told: readonly RawMovement[]): RawMovement[] {
  if (!told.some(({ signed }) => signed < 0))
    return told.map((one) => (incomeSource(one.description) === 'other' ? turned(one) : one));
  const shops = told.filter(isShop);
  const isCard = shops.filter(({ signed }) => signed > 0).length > shops.length / 2 && !told.some(isPay);
  return told.map((one) => (isCard ? { ...turned(one), isCard } : one));
}

/** What a row says of its money. */
function signedOf(row: readonly string[], columns: StatementColumns): number {
  const at = (column: number) => (column < 0 ? 0 : (readSigned(row[column]) ?? 0));
  if (columns.debit < 0 && columns.credit < 0) return at(columns.amount);
  const [debit, credit] = [Math.abs(at(columns.debit)), Math.abs(at(columns.credit))];
  return debit >= credit ? -debit : credit;
}

/** The row as the bank wrote it: its cells, and the figures that the ledger shows of it. */
function detailOf(row: readonly string[], columns: StatementColumns): Record<string, unknown> {
  const at = (column: number) => (column < 0 ? null : readSigned(row[column]));
  const [debit, credit, balance] = [at(columns.debit), at(columns.credit), at(columns.balance)];
  return {
    raw: row.map((cell) => cell.trim()).filter(Boolean),
    ...(debit && { debit: Math.abs(debit) }),
    ...(credit && { credit: Math.abs(credit) }),
    ...(balance !== null && { balance }),
  };
}

/** The rows of a bank's file as movements, the newest first. Empty where there are none to be read. */
export function linesOfText(text: string): StatementLine[] {
  const { rows, columns } = readTable(text);
  const isMonthFirst = beginWithMonth(rows.map((row) => row[columns.date]));
  const told = rows.map((row) => ({
    day: readStatementDay(row[columns.date], { isMonthFirst }),
    description: row[columns.desc]?.trim() ?? '',
    signed: signedOf(row, columns),
    detail: detailOf(row, columns),
  }));
  return (columns.debit < 0 && columns.credit < 0 ? directed(told) : told)
    .map(lineOf)
    .filter((line) => line !== null)
    .sort((a, b) => (a.day < b.day ? 1 : a.day > b.day ? -1 : 0));
}

/** A line as whoever has looked at a PDF tells it. */
export type ReadLine = {
  txnDate?: unknown;
  postDate?: unknown;
  rawDescription?: string;
  amount?: unknown;
  drCr?: 'D' | 'C' | null;
  balance?: unknown;
};

export type ReadHeader = {
  statementType?: string | null;
  openingBalance?: unknown;
  closingBalance?: unknown;
};

/** The movements of a PDF, and by how much they miss its closing balance: 0 where they add up to it. */
export function linesOfReading(
  read: readonly ReadLine[],
  { statementType, openingBalance, closingBalance }: ReadHeader = {},
): { lines: StatementLine[]; missing: number } {
  const isCard = statementType === 'credit_card';
  const told = read.map(({ txnDate, postDate, rawDescription = '', amount, drCr, balance }): RawMovement => {
    const [value, after] = [readSigned(amount) ?? 0, readSigned(balance)];
    return {
      day: readStatementDay(txnDate || postDate),
      description: rawDescription.trim(),
      signed: drCr ? (drCr === 'D' ? -1 : 1) * Math.abs(value) : value,
      detail: { raw: [rawDescription.trim()], ...(after !== null && { balance: after }) },
      isCard,
    };
  });
  const movements = read.some(({ drCr }) => drCr) ? told : directed(told);
  const [opening, closing] = [readSigned(openingBalance), readSigned(closingBalance)];
  const sum = movements.reduce((all, { signed }) => all + signed, 0);
  // The balance of a card is what is owed: spending raises it.
  const grown = isCard ? -sum : sum;
  const diff = opening === null || closing === null ? 0 : money(closing - opening - grown);
  const isClose = Math.abs(diff) <= Math.max(1, Math.abs(closing ?? 0) / 100);
  return { lines: movements.map(lineOf).filter((line) => line !== null), missing: isClose ? 0 : diff };
}

/** Four bytes that stand for a text. Stored ids are made with it. */
function fnv1a(text: string): string {
  let hash = 2166136261;
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 16777619);
  return (hash >>> 0).toString(36);
}

/** Under this a movement is known again when its statement comes a second time. */
export function importIdOf(
  { day, flow, amount, description }: Pick<StatementLine, 'day' | 'flow' | 'amount' | 'description'>,
  accountId?: string | null,
): string {
  const parts = [
    accountId?.trim() || 'none',
    day || 'nodate',
    flow,
    toCents(amount),
    merchantKey(description) || 'nodesc',
  ];
  return `imp1_${fnv1a(parts.join('|'))}`;
}
