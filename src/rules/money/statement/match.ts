import { DAY, readDate } from '#/core/days';
import { uid } from '#/core/ids';
import { toCents } from '../amount';
import type { Budget } from '../record';
import { importIdOf, type StatementLine } from './lines';
import { merchantKey, merchantName } from './merchant';

// What of a statement the budget knows already, and what of it only went from one account to another.

/** A shop's day and a bank's day differ, and a weekend lies between. */
const TOLERANCE = 4 * DAY;
/** Two names are one shop when they share so much of their words. */
const ALIKE = 0.6;

export type MatchedLine = StatementLine & {
  importId: string;
  /** "exact": this very line came before. "likely": something like it is in the budget. */
  known: 'exact' | 'likely' | null;
  transferPairId?: string;
};

type Other = {
  cents: number;
  isIn: boolean;
  time: number;
  key: string;
  accountId: string | null;
  taken: boolean;
};

const timeOf = (date: unknown) => readDate(date)?.getTime() ?? Number.NaN;

function areAlike(one: string, other: string): boolean {
  const [a, b] = [one, other].map((key) => new Set(key.split(' ').filter(Boolean))) as [
    Set<string>,
    Set<string>,
  ];
  const shared = [...a].filter((word) => b.has(word)).length;
  return shared > 0 && shared / (a.size + b.size - shared) >= ALIKE;
}

/** The budget's own movements around the days of a statement. */
function near(budget: Budget, lines: readonly StatementLine[]): Other[] {
  const times = lines.map(({ day }) => timeOf(day)).filter((time) => !Number.isNaN(time));
  const [from, until] = [Math.min(...times) - TOLERANCE, Math.max(...times) + TOLERANCE];
  const others: Other[] = [];
  const look = (
    entries: readonly { date: string; amount: number; note: string; accountId?: string }[],
    isIn: boolean,
  ) => {
    for (const { date, amount, note, accountId = null } of entries) {
      const time = timeOf(date);
      if (time >= from && time <= until)
        others.push({
          cents: toCents(amount),
          isIn,
          time,
          accountId,
          taken: false,
          key: merchantKey(merchantName(note)),
        });
    }
  };
  look(
    budget.expenses.filter(({ flow }) => flow !== 'transfer'),
    false,
  );
  look(budget.incomes ?? [], true);
  return others;
}

/** The lines of a statement with what is known of each. */
export function matchLines(
  lines: readonly StatementLine[],
  budget: Budget,
  accountId: string | null = null,
): MatchedLine[] {
  const imported = new Set<unknown>();
  for (const { importId } of [...budget.expenses, ...(budget.incomes ?? [])])
    if (importId) imported.add(importId);
  const others = near(budget, lines);
  const matched = lines.map((line): MatchedLine => {
    const importId = importIdOf(line, accountId);
    if (imported.has(importId)) return { ...line, importId, known: 'exact' };
    const [time, key] = [timeOf(line.day), merchantKey(merchantName(line.description))];
    const twin = others.find(
      (other) =>
        !other.taken &&
        other.isIn === (line.flow === 'in') &&
        other.cents === toCents(line.amount) &&
        Math.abs(other.time - time) <= TOLERANCE &&
        areAlike(other.key, key),
    );
    if (twin) twin.taken = true;
    return { ...line, importId, known: twin ? 'likely' : null };
  });
  return withTransfers(matched, others, accountId);
}

/**
 * What left one account and came into another within days is a transfer. Where the account is known the other side has
 * to be another one; a purchase and its refund within one statement also cancel each other out.
 */
function withTransfers(
  lines: readonly MatchedLine[],
  others: readonly Other[],
  accountId: string | null,
): MatchedLine[] {
  const pairs = new Map<string, string>();
  const free = (line: MatchedLine) => line.known === null && line.flow !== 'transfer' && !pairs.has(line.id);
  for (const line of lines) {
    if (!free(line)) continue;
    const time = timeOf(line.day);
    const isNear = (when: number) => Math.abs(when - time) <= TOLERANCE;
    const elsewhere =
      accountId !== null &&
      others.find(
        (other) =>
          !other.taken &&
          other.accountId !== null &&
          other.accountId !== accountId &&
          other.isIn !== (line.flow === 'in') &&
          other.cents === toCents(line.amount) &&
          isNear(other.time),
      );
    const here =
      accountId === null &&
      lines.find(
        (other) =>
          free(other) &&
          other.flow !== line.flow &&
          toCents(other.amount) === toCents(line.amount) &&
          isNear(timeOf(other.day)),
      );
    if (!elsewhere && !here) continue;
    const pair = `xfer_${uid()}`;
    pairs.set(line.id, pair);
    if (elsewhere) elsewhere.taken = true;
    if (here) pairs.set(here.id, pair);
  }
  return lines.map((line) => {
    const transferPairId = pairs.get(line.id);
    return transferPairId ? { ...line, flow: 'transfer', transferPairId } : line;
  });
}
