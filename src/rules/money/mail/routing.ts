import { DAY, type DayKey, dayOf, readDate } from '#/core/days';
import { uid } from '#/core/ids';
import { oneOf, readText, textOr } from '#/core/read';
import { hasAnyWord, hasWord } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { KINDS, LENDERS, LENDING_WORDS, SOMETIMES_LENDERS } from '#/data/money/mail';
import type { HouseholdPayment } from '#/rules/household/record';
import { money, readMoney, toCents } from '../amount';
import { bnplDisplayName } from '../bills/bnpl';
import { isForeign } from '../currency';
import type { Budget, Debt } from '../record';
import type { StatementLine } from '../statement/lines';
import { areAlike, type MatchedLine, matchLines } from '../statement/match';
import { isMoneyMove, merchantCategory } from '../statement/merchant';

// Where the money belongs that an e-mail tells of: most of it was spent, some is owed, some is still to be paid.

/** A movement as whoever has read the e-mail tells it. */
export type ToldMovement = {
  messageId?: unknown;
  type?: unknown;
  merchant?: unknown;
  amount?: unknown;
  currency?: unknown;
  date?: unknown;
  provider?: unknown;
};
export type ToldEmail = { id: string; from: string; subject: string; day: DayKey | ''; body: string };

export type MailTarget =
  | { kind: 'budget' }
  /** An instalment that is still to be paid. */
  | { kind: 'bill'; provider: string; debtId?: string }
  /** Bought with a lender's money: a debt, or one that grows. */
  | { kind: 'owed'; provider: string; debtId?: string; debtName: string }
  /** Paid back, or sent back: the debt gets smaller. */
  | { kind: 'repaid' | 'returned'; debtId: string; debtName: string };

export type MailFind = MatchedLine & { messageId: string; target: MailTarget };

const TYPES = ['purchase', 'payment', 'installment', 'refund'] as const;

/** The lender whose money was spent; null where the shop was simply paid. */
export function lenderOf({ provider, merchant }: ToldMovement, email: ToldEmail | undefined): string | null {
  const said = [textOr(provider), textOr(merchant), email?.from ?? ''].join(' ');
  const lender = LENDERS.find((name) => hasWord(said, name));
  if (lender) return lender;
  const sometimes = SOMETIMES_LENDERS.find((name) => hasWord(textOr(provider) || said, name));
  const text = [textOr(provider), email?.subject, email?.body].join(' ');
  return sometimes && hasAnyWord(text, LENDING_WORDS) ? sometimes : null;
}

function kindOf({ type }: ToldMovement, email: ToldEmail | undefined): (typeof TYPES)[number] {
  const told = oneOf(textOr(type).toLowerCase(), TYPES, null);
  const text = `${email?.subject} ${email?.body}`;
  return told ?? KINDS.find(([, words]) => hasAnyWord(text, words))?.[0] ?? 'purchase';
}

const NEAR = 4 * DAY;
const areNear = (one: unknown, other: unknown) =>
  Math.abs((readDate(one)?.getTime() ?? Number.NaN) - (readDate(other)?.getTime() ?? Number.NaN)) <= NEAR;

type Kept = { budget: Budget; debts: readonly Debt[]; payments: readonly HouseholdPayment[] };

/** The debt to a lender: of this purchase, else the only one there is. */
export function debtTo(lender: string, name: string, debts: readonly Debt[]): Debt | undefined {
  const his = debts.filter((debt) => debt.provider === lender || hasWord(debt.name, lender));
  return his.find((debt) => areAlike(debt.name, name)) ?? (his.length === 1 ? his[0] : undefined);
}

/** Where a movement goes, and whether that is known there already. */
function targetOf(
  told: ToldMovement,
  email: ToldEmail | undefined,
  { name, amount, day }: { name: string; amount: number; day: DayKey | '' },
  { debts, payments }: Kept,
): { target: MailTarget; isKnown: boolean } {
  const [kind, lender] = [kindOf(told, email), lenderOf(told, email)];
  const isSame = (other: number) => toCents(other) === toCents(amount);
  const debtName = lender ? bnplDisplayName(lender, name) : name;
  const debt = lender ? debtTo(lender, debtName, debts) : undefined;
  if (kind === 'installment' && day)
    return {
      target: { kind: 'bill', provider: lender ?? '', ...(debt && { debtId: debt.id }) },
      isKnown: payments.some((bill) => isSame(bill.amount) && areNear(bill.dueISO.slice(0, 10), day)),
    };
  if (lender && kind === 'purchase') {
    const own = debt && areAlike(debt.name, debtName) ? debt : undefined;
    // A schedule that was photographed has made this debt: the e-mail about the same purchase adds nothing to it.
    return {
      target: { kind: 'owed', provider: lender, debtName, ...(own && { debtId: own.id }) },
      isKnown: own !== undefined,
    };
  }
  if (debt && (kind === 'payment' || kind === 'refund'))
    return {
      target: { kind: kind === 'payment' ? 'repaid' : 'returned', debtId: debt.id, debtName: debt.name },
      isKnown: debt.payments.some((paid) => isSame(paid.amount) && areNear(paid.dateISO, day)),
    };
  return { target: { kind: 'budget' }, isKnown: false };
}

type Find = { line: StatementLine; messageId: string; target: MailTarget };

/**
 * Whether another e-mail tells of the same: a shop confirms the order, and whoever paid it sends a receipt. What is owed
 * for it comes first, since it will be spent as it is paid back.
 */
const isToldBefore = (find: Find, finds: readonly Find[]): boolean =>
  finds.some(
    (other, at) =>
      other.messageId !== find.messageId &&
      (other.target.kind === find.target.kind
        ? at < finds.indexOf(find)
        : other.target.kind === 'owed' && find.target.kind === 'budget') &&
      other.line.flow === find.line.flow &&
      toCents(other.line.amount) === toCents(find.line.amount) &&
      areNear(other.line.day, find.line.day) &&
      areAlike(other.line.description, find.line.description),
  );

/** What e-mails tell of, as lines to look through. What is spent is compared with the budget as a statement is. */
export function routeMovements(
  movements: readonly ToldMovement[],
  emails: readonly ToldEmail[],
  kept: Kept,
): MailFind[] {
  const finds = movements.flatMap((told) => {
    const email = emails.find(({ id }) => id === readText(told.messageId));
    const amount = money(Math.abs(readMoney(told.amount)));
    if (!email || !amount) return [];
    const day = dayOf(told.date) ?? email.day;
    const name = textOr(told.merchant) || textOr(told.provider) || email.subject;
    const { target, isKnown } = targetOf(told, email, { name, amount, day }, kept);
    const isRefund = kindOf(told, email) === 'refund';
    const flow = isRefund ? 'in' : isMoneyMove(name) ? 'transfer' : 'out';
    const line = {
      id: uid(),
      day,
      description: name,
      amount,
      flow: flow as StatementLine['flow'],
      category: flow === 'out' ? merchantCategory(name) : OTHER_KEY,
      ...(isRefund && { source: 'refund' as const }),
      currency: textOr(told.currency),
      detail: { from: email.from, raw: [email.subject] },
    };
    return [{ line, messageId: email.id, target, isKnown }];
  });
  const spent = finds.filter(({ target }) => target.kind === 'budget').map(({ line }) => line);
  const matched = new Map(
    matchLines(spent, kept.budget, null, { areFromBank: false }).map((line) => [line.id, line]),
  );
  return finds.map((find) => {
    const { line, messageId, target } = find;
    const one = matched.get(line.id) ?? {
      ...line,
      importId: '',
      known: null,
      isForeign: isForeign(line, kept.budget),
    };
    const isKnown = find.isKnown || isToldBefore(find, finds);
    return { ...one, known: one.known ?? (isKnown ? 'likely' : null), messageId, target };
  });
}
