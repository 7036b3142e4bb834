import type { DayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { OTHER_KEY } from '#/data/money/categories';
import { money, toCents } from '../amount';
import {
  beginsWithMonth,
  findColumns,
  readCells,
  readSigned,
  readStatementDay,
  type StatementColumns,
} from './cells';
import { incomeSource, isMoneyMove, merchantCategory, merchantKey } from './merchant';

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

function lineOf(
  day: DayKey | null,
  description: string,
  signed: number,
  detail?: Record<string, unknown>,
): StatementLine | null {
  if (!signed || (!day && !description)) return null;
  const direction = signed > 0 || incomeSource(description) !== 'other' ? 'in' : 'out';
  const flow = isMoneyMove(description) ? 'transfer' : direction;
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

/** What a row says of its money: below 0 what left. */
function signedOf(row: readonly string[], columns: StatementColumns, isSigned: boolean): number {
  const at = (column: number) => (column < 0 ? 0 : (readSigned(row[column]) ?? 0));
  if (columns.debit >= 0 || columns.credit >= 0) {
    const [debit, credit] = [Math.abs(at(columns.debit)), Math.abs(at(columns.credit))];
    return debit >= credit ? -debit : credit;
  }
  // A list without a single minus is a list of charges.
  return isSigned ? at(columns.amount) : -Math.abs(at(columns.amount));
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

/** Pasted rows as movements, the newest first. Empty where there are none to be read. */
export function linesOfText(text: string): StatementLine[] {
  const rows = readCells(text);
  const columns = findColumns(rows);
  const data = rows.slice(columns.hasHeader ? 1 : 0);
  const isSigned = data.some((row) => (readSigned(row[columns.amount]) ?? 0) < 0);
  const isMonthFirst = data.some((row) => beginsWithMonth(row[columns.date]));
  return data
    .map((row) => {
      const description = row[columns.desc]?.trim() ?? '';
      return lineOf(
        readStatementDay(row[columns.date], { isMonthFirst }),
        description,
        signedOf(row, columns, isSigned),
        detailOf(row, columns),
      );
    })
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

/** The movements of a PDF, and by how much they miss its closing balance: 0 where they add up to it. */
export function linesOfReading(
  read: readonly ReadLine[],
  { openingBalance, closingBalance }: { openingBalance?: unknown; closingBalance?: unknown } = {},
): { lines: StatementLine[]; missing: number } {
  const signed = read.map(({ amount, drCr }) => {
    const value = readSigned(amount) ?? 0;
    return drCr ? (drCr === 'D' ? -1 : 1) * Math.abs(value) : value;
  });
  const lines = read.map(({ txnDate, postDate, rawDescription = '', balance }, at) => {
    const after = readSigned(balance);
    return lineOf(readStatementDay(txnDate || postDate), rawDescription.trim(), signed[at]!, {
      raw: [rawDescription.trim()],
      ...(after !== null && { balance: after }),
    });
  });
  const [opening, closing] = [readSigned(openingBalance), readSigned(closingBalance)];
  const sum = signed.reduce((all, one) => all + one, 0);
  const diff = opening === null || closing === null ? 0 : money(closing - opening - sum);
  const isClose = Math.abs(diff) <= Math.max(1, Math.abs(closing ?? 0) / 100);
  return { lines: lines.filter((line) => line !== null), missing: isClose ? 0 : diff };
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
