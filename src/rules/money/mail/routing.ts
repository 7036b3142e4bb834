import { DAY, type DayKey, dayOf, readDate } from '#/core/days';
import { uid } from '#/core/ids';
import { withPatch } from '#/core/lists';
import { oneOf, readText, textOr } from '#/core/read';
import { hasAnyWord, hasWord } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { KINDS, LENDERS, LENDING_WORDS, SOMETIMES_LENDERS } from '#/data/money/mail';
import type { HouseholdPayment } from '#/rules/household/record';
import { money, readMoney, toCents } from '../amount';
import { isPartOf, priceOf } from '../bills/bills';
import { bnplDisplayName } from '../bills/bnpl';
import { isForeign } from '../currency';
import type { Budget, Debt } from '../record';
import { importIdOf, type StatementLine } from '../statement/lines';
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
  /** Bought with a lender's money: a new debt, or one that grows. */
  | { kind: 'owed'; provider: string; debtId: string; debtName: string; isMore: boolean }
  /** Paid back, or sent back: the debt gets smaller. It may be one that the same reading has told of. */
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

/** The debt to a lender: of this purchase, else the only one there is. Where no shop is named, the sum tells which it is. */
function debtTo(lender: string, name: string, amount: number, debts: readonly Debt[]): Debt | undefined {
  const his = debts.filter((debt) => debt.provider === lender || hasWord(debt.name, lender));
  const alike = his.filter((debt) => areAlike(debt.name, name));
  const isIts = (debt: Debt) => isPartOf(priceOf(debt), amount);
  return alike.find(isIts) ?? alike[0] ?? (his.length === 1 ? his[0] : undefined);
}

/** What an e-mail tells, as it is understood. */
type Told = {
  line: StatementLine;
  messageId: string;
  type: (typeof TYPES)[number];
  /** Who has lent the money. */
  lender: string | null;
};

const isOwed = ({ type, lender }: Told) => type === 'purchase' && lender !== null;

/** Where a movement goes, and whether that is known there already. */
function targetOf(
  { line: { description, amount, day }, type, lender }: Told,
  { debts, payments }: Pick<Kept, 'debts' | 'payments'>,
): { target: MailTarget; isKnown: boolean } {
  const debtName = lender ? bnplDisplayName(lender, description) : description;
  const isSame = (other: number) => toCents(other) === toCents(amount);
  // A shop that gives money back doesn't say who lent it: just what is owed for it went to the lender.
  const isGivenBack = ({ provider, balance, name }: Debt) =>
    type === 'refund' && provider && isSame(balance) && areAlike(name, description);
  const debt = lender ? debtTo(lender, debtName, amount, debts) : debts.find(isGivenBack);
  const isPaid = debt?.payments.some((paid) => isSame(paid.amount) && areNear(paid.dateISO, day)) ?? false;
  if (type === 'installment' && day)
    return {
      target: { kind: 'bill', provider: lender ?? '', ...(debt && { debtId: debt.id }) },
      isKnown:
        isPaid || payments.some((bill) => isSame(bill.amount) && areNear(bill.dueISO.slice(0, 10), day)),
    };
  if (lender && type === 'purchase') {
    const own = debt && areAlike(debt.name, debtName) ? debt : undefined;
    const debtId = own?.id ?? uid();
    return {
      target: { kind: 'owed', provider: lender, debtId, debtName, isMore: own !== undefined },
      // Another e-mail, or a schedule that was photographed, may have told of this purchase, or of what is left of it.
      isKnown: own !== undefined && (isPartOf(priceOf(own), amount) || isPartOf(amount, own.minPayment)),
    };
  }
  if (debt && (type === 'payment' || type === 'refund'))
    return {
      target: { kind: type === 'payment' ? 'repaid' : 'returned', debtId: debt.id, debtName: debt.name },
      isKnown: isPaid,
    };
  return { target: { kind: 'budget' }, isKnown: false };
}

/** The debts with what was bought: a new one, or one that grows. */
export function withPurchase(
  debts: readonly Debt[],
  { debtId: id, debtName: name, provider }: Extract<MailTarget, { kind: 'owed' }>,
  amount: number,
): Debt[] {
  if (debts.some((debt) => debt.id === id))
    return withPatch(debts, id, ({ balance }) => ({ balance: money(balance + amount) }));
  const debt = {
    id,
    name,
    balance: amount,
    aprPct: 0,
    minPayment: 0,
    dueDay: null,
    payments: [],
    source: 'bnpl',
    provider,
  };
  return [debt, ...debts];
}

type Find = { line: StatementLine; messageId: string; target: MailTarget };

/**
 * Whether another e-mail tells of the same: a shop confirms the order, and whoever paid it sends a receipt. What is owed
 * for it comes first, since it will be spent as it is paid back; so does what isn't owed any more, since nobody got it.
 */
const isToldBefore = (find: Find, finds: readonly Find[]): boolean =>
  finds.some(
    (other, at) =>
      other.messageId !== find.messageId &&
      (other.target.kind === find.target.kind
        ? at < finds.indexOf(find)
        : find.target.kind === 'budget' && ['owed', 'returned'].includes(other.target.kind)) &&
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
  const told = movements.flatMap((movement): Told[] => {
    const email = emails.find(({ id }) => id === readText(movement.messageId));
    const amount = money(Math.abs(readMoney(movement.amount)));
    if (!email || !amount) return [];
    const name = textOr(movement.merchant) || textOr(movement.provider) || email.subject;
    const type = kindOf(movement, email);
    const isRefund = type === 'refund';
    const flow = isRefund ? 'in' : isMoneyMove(name) ? 'transfer' : 'out';
    const line = {
      id: uid(),
      day: dayOf(movement.date) ?? email.day,
      description: name,
      amount,
      flow: flow as StatementLine['flow'],
      category: flow === 'out' ? merchantCategory(name) : OTHER_KEY,
      ...(isRefund && { source: 'refund' as const }),
      currency: textOr(movement.currency),
      detail: { from: email.from, raw: [email.subject] },
    };
    return [{ line, messageId: email.id, type, lender: lenderOf(movement, email) }];
  });
  // What is owed comes first: what was paid back or sent back of it may be told in the same reading.
  let { debts } = kept;
  const routed = new Map<Told, ReturnType<typeof targetOf>>();
  for (const one of [...told.filter(isOwed), ...told.filter((other) => !isOwed(other))]) {
    const found = targetOf(one, { ...kept, debts });
    const { target, isKnown } = found;
    routed.set(one, found);
    if (target.kind === 'owed' && !isKnown) debts = withPurchase(debts, target, one.line.amount);
  }
  const finds = told.map((one) => ({ ...one, ...routed.get(one)! }));
  const again = new Set(finds.filter((find) => isToldBefore(find, finds)));
  // What is told twice is compared with the budget once: a note of it is one movement there.
  const spent = finds.filter((find) => find.target.kind === 'budget' && !again.has(find));
  const matched = new Map(
    matchLines(
      spent.map(({ line }) => line),
      kept.budget,
      null,
      { areFromBank: false },
    ).map((line) => [line.id, line]),
  );
  return finds.map((find) => {
    const { line, messageId, target, isKnown } = find;
    const one = matched.get(line.id) ?? {
      ...line,
      importId: target.kind === 'budget' ? importIdOf(line) : '',
      known: null,
      isForeign: isForeign(line, kept.budget),
    };
    return { ...one, known: one.known ?? (isKnown || again.has(find) ? 'likely' : null), messageId, target };
  });
}
