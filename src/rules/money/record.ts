import { type DayKey, dayKey, dayOf, readDate } from '#/core/days';
import {
  clamp,
  fieldsOf,
  isRecord,
  oneOf,
  readFlag,
  readMap,
  readNumber,
  readRecord,
  readText,
  round,
  textList,
  textOr,
} from '#/core/read';
import { OTHER_KEY } from '#/data/money/categories';
import { currencyOfRegion } from '#/i18n/countryLines';
import { currencySymbol } from '#/i18n/money';
import type { TextPair } from '#/i18n/pick';
import { corrected, type Reader, readRecords, withOwnIds } from '#/rules/readOnce';
import { readMoney, readPositive } from './amount';
import { categoryKey } from './category';

// The budget and its movements

/** "transfer" moves money between one's own accounts: it is listed, and is neither spent nor earned. */
export type Flow = 'expense' | 'transfer' | 'income';

/** Which feature posted a movement, and for which of its records. */
export type AutoFlowOrigin = {
  source: string;
  sourceId: string | null;
  cycleId: string | null;
  label: TextPair;
  note?: TextPair;
};

/** Says more about an expense than its category, for example that it is essential. */
export type ExpenseMarks = {
  isEssential?: boolean;
  isRecurring?: boolean;
  isSubscription?: boolean;
  isSavings?: boolean;
};

/** What a statement or an e-mail said about a movement, kept as it came. */
type Detail = Record<string, unknown>;

export type Expense = ExpenseMarks & {
  id: string;
  amount: number;
  /** The key of one of the budget's categories. */
  category: string;
  note: string;
  /** The instant of the movement, or a bare day. */
  date: string;
  /** Absent on older entries, which are all spending. */
  flow?: Flow;
  origin?: AutoFlowOrigin | Detail;
  autoKey?: string;
  /** The bill that the user has paid with this movement: the `autoKey` that an automatic payment would have. */
  billKey?: string;
  /** The channel it came through: "email", "statement", "coach". */
  source?: string;
  detail?: Detail;
  accountId?: string;
  transferPairId?: string;
  /** So much of it was paid by a savings goal. It had been taken off the month in which it was put aside. */
  fromGoal?: number;
  importId?: string;
};

export const INCOME_SOURCE_KEYS = [
  'salary',
  'extra',
  'freelance',
  'sale',
  'gift',
  'refund',
  'interest',
  'other',
] as const;
export type IncomeSource = (typeof INCOME_SOURCE_KEYS)[number];

export type IncomeEntry = {
  id: string;
  amount: number;
  source: IncomeSource;
  note: string;
  date: string;
  /** Comes every month, whatever its date. */
  recurring: boolean;
  origin?: AutoFlowOrigin | Detail | string;
  autoKey?: string;
  detail?: Detail;
  accountId?: string;
  importId?: string;
};

export type BudgetCategory = {
  key: string;
  label: string;
  /** For a month; 0 where there is no limit. */
  limit: number;
  /** In the current month. */
  spent: number;
  /** Why the assistant chose this limit. */
  why?: string;
  /** The user named it: this name then stands in every language. */
  customLabel?: boolean;
  prevSpent?: number;
  color?: string;
  emoji?: string;
};

export type Budget = {
  /** The income every month begins with. */
  income: number;
  currency: string;
  setup: boolean;
  categories: BudgetCategory[];
  /** Newest first. */
  expenses: Expense[];
  /** Newest first. Absent until the first one is posted. */
  incomes?: IncomeEntry[];
  /** The cap of the whole month: the sum of the limits, or the user's own. */
  monthlyLimit: number;
};

/** Which features post their money into the budget by themselves; what is not named does. */
export type EconFlows = Record<string, boolean | { enabled?: boolean }>;

// Accounts, debts, savings goals and subscriptions

export type DebtPayment = {
  id: string;
  amount: number;
  dateISO: string | null;
  /** The due day that it was for, where the user has named it. */
  dueISO?: DayKey;
  /** A movement has shown it, and nobody has logged it on the debt yet: whoever does hasn't paid a second time. */
  isFound?: boolean;
};

export type Debt = {
  id: string;
  name: string;
  /** Still owed. */
  balance: number;
  /** When the user has last typed that: what was paid before is known in it. */
  balanceISO?: DayKey;
  /** Interest in percent a year. */
  aprPct: number;
  /** Least to pay a month. */
  minPayment: number;
  /** Day of the month, 1 to 31. */
  dueDay: number | null;
  /** Newest first. */
  payments: DebtPayment[];
  /** The balance when the first payment was recorded. */
  startBalance?: number | null;
  startISO?: string | null;
  clearedISO?: string | null;
  /** "bnpl" for a purchase paid in instalments. */
  source?: string;
  provider?: string;
  bnplKey?: string;
};

export type Account = {
  id: string;
  name: string;
  /** "checking", "savings", "cash", "investment", "property", "other", or what is owed: "creditCard", "loan", "mortgage". */
  type: string;
  /** Never negative. Whether it is owned or owed depends on the type. */
  balance: number;
  currency: string;
  institution: string;
  last4?: string;
  /** Counts towards the emergency fund, as savings always do. */
  emergency?: boolean;
  createdAt?: string | number | null;
  updatedAt?: string | number | null;
};

export type FinanceGoalKind = 'fund' | 'car' | 'house' | 'travel' | 'emergency';

export type FinanceGoal = {
  id: string;
  title: string;
  kind: FinanceGoalKind;
  /** 0 where there is no target. */
  target: number;
  saved: number;
  deadlineISO: string | null;
  /** Planned for each month. */
  monthlyContribution: number;
  /** For a car or a house. */
  downPaymentPct: number | null;
  source?: string;
  /** The trip that it is for. */
  tripId?: string;
  /** When its money was spent on what it was for. */
  spentISO?: string;
};

export type Subscription = {
  id: string;
  name: string;
  /** The charge of one cycle. */
  amount: number;
  /** "weekly", "monthly", "quarterly" or "yearly"; other words for them are read by `normalizeCadence`. */
  cadence: string;
  /** False where the user no longer uses it; never true. */
  used?: boolean;
  lastUsedISO: string | null;
  trialEndsISO?: string | null;
  /** A known billing date. */
  anchorISO?: string | null;
};

/** The net worth in the month `t`, "YYYY-MM". */
export type NetWorthSnapshot = { t: string; netWorth: number; assets: number; liabilities: number };

// Findings in bank statements

export type InsightStatus = 'nuevo' | 'accionado' | 'descartado';

export type InsightPayload = {
  type: string;
  key: string;
  name: string | null;
  amount: number | null;
  cadence: string | null;
  pct: number | null;
  prev: number | null;
  current: number | null;
  /** The day of a subscription's last charge. */
  day: DayKey | null;
  names: string[] | null;
  keep: unknown;
};

export type StatementInsight = {
  /** "<type>:<key>". */
  id: string;
  /** "price-increase", "new-subscription", "annual-charge" or "duplicate". */
  type: string;
  key: string;
  status: InsightStatus;
  firstSeenMs: number;
  lastSeenMs: number;
  payload: InsightPayload;
  text: TextPair;
  /** Closed automatically, because the proposed subscription has been added. */
  autoClosed?: boolean;
};

// The money of a couple

export type Partner = 'me' | 'partner';
export type PerPartner = { me: number; partner: number };

export type CoupleLedgerEntry = {
  id: string;
  label: string;
  amount: number;
  paidBy: Partner;
  /** As amounts, percentages or weights. */
  split: PerPartner;
  category: string | null;
  date: string | null;
  /** Whether it is settled, so that nobody owes anything for it. */
  settled: boolean;
};

export type CoupleCategory = { key: string; label: string; planned: number };

export type CoupleRecurringBill = {
  id: string;
  label: string;
  amount: number;
  dueDay: number;
  paidBy: Partner;
  splitMode: 'equal' | 'income' | 'payer';
  category: string;
  /** The day on which it was noted: nothing before it is asked for. */
  since?: DayKey;
};

export type CoupleGoal = {
  id: string;
  name: string;
  target: number;
  deadline: string | null;
  contributions: PerPartner;
};

export type CoupleBudget = {
  /** Empty text until it is typed. */
  incomeMe: number | '';
  incomePartner: number | '';
  categories: CoupleCategory[];
  recurring: CoupleRecurringBill[];
  goals: CoupleGoal[];
  /** The currency of the partner who created the shared budget. Without one, the user's own is used. */
  currency?: string;
};

// The costs of an event, and who pays for them

export const EVENT_KINDS = ['wedding', 'trip', 'party', 'move', 'purchase', 'custom'] as const;
export type EventKind = (typeof EVENT_KINDS)[number];
export const EVENT_SPLITS = ['equal', 'manual', 'income'] as const;
export type EventSplitMode = (typeof EVENT_SPLITS)[number];

export type EventItem = {
  key: string;
  label: TextPair;
  amount: number;
  /** Whether the amount is an estimate that nobody has confirmed. */
  estimated?: boolean;
};
export type EventPerson = {
  id: string;
  name: string;
  /** A month. */
  income: number;
};

export type EventBudget = {
  id: string;
  type: EventKind;
  title: string;
  /** Empty without a day. */
  dateISO: DayKey;
  guests: number | null;
  currency: string;
  items: EventItem[];
  people: EventPerson[];
  splitMode: EventSplitMode;
  /** Shares that were set by hand, by the id of the person. */
  shares: Record<string, number>;
  contributions: { personId: string; amount: number }[];
};

// Reading them

const textOrNull = (value: unknown) => readText(value);
const dayOfMonth = (value: unknown) => {
  const day = Math.trunc(readNumber(value) ?? 0);
  return day >= 1 && day <= 31 ? day : null;
};
/** A moment as text; older entries hold it in milliseconds. */
const moment = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) && Math.abs(value) < 8.64e15
    ? new Date(value).toISOString()
    : textOr(value);

const FLOWS: readonly unknown[] = ['expense', 'transfer', 'income'] satisfies Flow[];

/** A quick check that most stored movements pass: tens of thousands are read when the app starts. */
const isValidExpense = ({ id, amount, category, note, date, flow }: Record<string, unknown>) =>
  typeof id === 'string' &&
  id !== '' &&
  Number.isFinite(amount) &&
  typeof note === 'string' &&
  typeof date === 'string' &&
  FLOWS.includes(flow) &&
  category !== '' &&
  categoryKey(category) === category;

const movement = {
  origin: readRecord,
  autoKey: readText,
  detail: readRecord,
  accountId: readText,
  importId: readText,
};

const expenseDetails = fieldsOf<Partial<Expense>>({
  ...movement,
  isEssential: readFlag,
  isRecurring: readFlag,
  isSubscription: readFlag,
  isSavings: readFlag,
  billKey: readText,
  source: readText,
  transferPairId: readText,
  fromGoal: readNumber,
});

export const readExpense: Reader<Expense> = (stored, position = 0) => {
  const value: Record<string, unknown> = expenseDetails(stored);
  return isValidExpense(value)
    ? (value as Expense)
    : corrected(value, {
        id: textOr(value.id, `expense_${position}`),
        amount: readMoney(value.amount),
        category: categoryKey(value.category) || OTHER_KEY,
        note: textOr(value.note),
        date: moment(value.date ?? value.dateISO ?? value.createdAt ?? value.ts),
        flow: oneOf(value.flow, FLOWS, 'expense') as Flow,
      });
};

const incomeDetails = fieldsOf<Partial<IncomeEntry>>({
  ...movement,
  origin: (value) => readRecord(value) ?? readText(value),
});

export const readIncome: Reader<IncomeEntry> = (value, position = 0) =>
  corrected(incomeDetails(value), {
    id: textOr(value.id, `income_${position}`),
    amount: readMoney(value.amount),
    source: oneOf<IncomeSource>(value.source, INCOME_SOURCE_KEYS, 'other'),
    note: textOr(value.note),
    date: moment(value.date ?? value.dateISO ?? value.createdAt ?? value.ts),
    recurring: value.recurring === true,
  });

const categoryDetails = fieldsOf<Partial<BudgetCategory>>({
  why: readText,
  customLabel: readFlag,
  prevSpent: readPositive,
  color: readText,
  emoji: readText,
});

export const readCategory: Reader<BudgetCategory> = (value, position = 0) => {
  const key = categoryKey(value.key) || categoryKey(value.id) || `cat${position}`;
  return corrected(categoryDetails(value), {
    key,
    label: textOr(value.label, textOr(value.name, key)),
    limit: readPositive(value.limit ?? value.budget ?? value.cap),
    spent: readPositive(value.spent ?? value.used),
  });
};

/** Before anybody has set up the budget, "$" is the sign of their country: nobody has chosen dollars. */
function budgetCurrency(value: unknown, isSetUp: boolean): string {
  const currency = textOr(value, '$');
  if (isSetUp || currency !== '$') return currency;
  const local = currencySymbol(currencyOfRegion());
  return local.endsWith('$') ? local : currency;
}

const isSetUp = ({ setup, hasSetup }: Record<string, unknown>) => setup === true || hasSetup === true;

export const readBudget: Reader<Budget> = (value) =>
  corrected(value, {
    income: readPositive(value.income ?? value.incomeMonthly),
    currency: budgetCurrency(value.currency, isSetUp(value)),
    setup: isSetUp(value),
    categories: readRecords(value.categories ?? value.cats, readCategory),
    expenses: withOwnIds(readRecords(value.expenses, readExpense)),
    incomes: withOwnIds(readRecords(value.incomes, readIncome)),
    monthlyLimit: readPositive(value.monthlyLimit),
  });

/** A feature that isn't named books by itself; anything but yes or no is ignored. */
export const readEconFlows: Reader<EconFlows> = (value) =>
  readMap(value, (flow) => (isRecord(flow) ? flowDetails(flow) : readFlag(flow)));
const flowDetails = fieldsOf<{ enabled?: boolean }>({ enabled: readFlag });

const readDebtPayment: Reader<DebtPayment> = (value, position = 0) =>
  readMoney(value.amount) > 0
    ? corrected(value, {
        id: textOr(value.id, `pay_${position}`),
        amount: readMoney(value.amount),
        dateISO: textOrNull(value.dateISO ?? value.date),
      })
    : null;

const debtDetails = fieldsOf<Partial<Debt>>({
  balanceISO: readText,
  startBalance: readNumber,
  startISO: readText,
  clearedISO: readText,
  source: readText,
  provider: readText,
  bnplKey: readText,
});

export const readDebt: Reader<Debt> = (value, position = 0) =>
  corrected(debtDetails(value), {
    id: textOr(value.id, `debt_${position}`),
    name: textOr(value.name),
    balance: readPositive(value.balance),
    aprPct: Math.max(0, readNumber(value.aprPct) ?? 0),
    minPayment: readPositive(value.minPayment),
    dueDay: dayOfMonth(value.dueDay),
    payments: readRecords(value.payments, readDebtPayment),
  });

const timeOrText = (value: unknown) => (typeof value === 'number' ? value : readText(value));

const accountDetails = fieldsOf<Partial<Account>>({
  emergency: readFlag,
  createdAt: timeOrText,
  updatedAt: timeOrText,
});

export const readAccount: Reader<Account> = (value, position = 0) =>
  corrected(accountDetails(value), {
    id: textOr(value.id, `acc_${position}`),
    name: textOr(value.name),
    type: textOr(value.type, 'checking'),
    balance: readPositive(value.balance),
    currency: textOr(value.currency, '$'),
    institution: textOr(value.institution),
    last4: textOr(value.last4).replace(/\D/g, '').slice(-4) || undefined,
  });

const goalDetails = fieldsOf<Partial<FinanceGoal>>({
  source: readText,
  tripId: readText,
  spentISO: readText,
});

export const readFinanceGoal: Reader<FinanceGoal> = (value, position = 0) => {
  const pct = readNumber(value.downPaymentPct);
  return corrected(goalDetails(value), {
    id: textOr(value.id, `fgoal_${position}`),
    title: textOr(value.title, textOr(value.name)),
    kind: oneOf<FinanceGoalKind>(value.kind, ['fund', 'car', 'house', 'travel', 'emergency'], 'fund'),
    target: readPositive(value.target),
    saved: readPositive(value.saved),
    deadlineISO: textOrNull(value.deadlineISO),
    monthlyContribution: readPositive(value.monthlyContribution),
    downPaymentPct: pct === null ? null : clamp(Math.round(pct), 0, 100),
  });
};

const subscriptionDetails = fieldsOf<Partial<Subscription>>({ anchorISO: readText });

export const readSubscription: Reader<Subscription> = (value, position = 0) =>
  corrected(subscriptionDetails(value), {
    id: textOr(value.id, `sub_${position}`),
    name: textOr(value.name),
    amount: readPositive(value.amount),
    cadence: textOr(value.cadence, 'monthly'),
    used: value.used === false ? false : undefined,
    lastUsedISO: textOrNull(value.lastUsedISO),
    trialEndsISO: textOrNull(value.trialEndsISO),
  });

export const readSnapshot: Reader<NetWorthSnapshot> = (value) => {
  const month = readText(value.t);
  return month
    ? corrected(value, {
        t: month,
        netWorth: readMoney(value.netWorth),
        assets: readMoney(value.assets),
        liabilities: readMoney(value.liabilities),
      })
    : null;
};

const amountOrNull = (value: unknown) => (value == null ? null : readMoney(value));

/** The same list where all are texts. */
const readNames = (value: unknown): string[] | null => {
  if (!Array.isArray(value)) return null;
  return value.every((name) => typeof name === 'string') ? value : textList(value);
};

const insightDetails = fieldsOf<Partial<StatementInsight>>({ autoClosed: readFlag });

const readPayload = (value: unknown, type: string, key: string): InsightPayload => {
  const payload = isRecord(value) ? value : {};
  return corrected(payload, {
    type: textOr(payload.type, type),
    key: textOr(payload.key, key),
    name: textOrNull(payload.name),
    amount: amountOrNull(payload.amount),
    cadence: textOrNull(payload.cadence),
    pct: payload.pct == null ? null : (readNumber(payload.pct) ?? 0),
    prev: amountOrNull(payload.prev),
    current: amountOrNull(payload.current),
    day: dayOf(payload.day),
    names: readNames(payload.names),
    keep: payload.keep ?? null,
  });
};

export const readInsight: Reader<StatementInsight> = (value) => {
  const [type, key] = [textOr(value.type), textOr(value.key)];
  const id = textOr(value.id, `${type}:${key}`);
  if (id === ':') return null;
  const text = isRecord(value.text) ? value.text : {};
  return corrected(insightDetails(value), {
    id,
    type,
    key,
    status: oneOf<InsightStatus>(value.status, ['nuevo', 'accionado', 'descartado'], 'nuevo'),
    firstSeenMs: readNumber(value.firstSeenMs) ?? 0,
    lastSeenMs: readNumber(value.lastSeenMs) ?? 0,
    payload: readPayload(value.payload, type, key),
    text: corrected(text, { es: textOr(text.es), en: textOr(text.en) }),
  });
};

const readPerPartner = (value: unknown): PerPartner => {
  const split = isRecord(value) ? value : {};
  return corrected(split, { me: readPositive(split.me), partner: readPositive(split.partner) });
};

const readPartner = (value: unknown): Partner => (value === 'partner' ? 'partner' : 'me');

export const readCoupleEntry: Reader<CoupleLedgerEntry> = (value, position = 0) =>
  corrected(value, {
    id: textOr(value.id, `couple_${position}`),
    label: textOr(value.label),
    amount: readMoney(value.amount),
    paidBy: readPartner(value.paidBy),
    split: readPerPartner(value.split),
    category: textOrNull(value.category),
    date: textOrNull(value.date),
    settled: value.settled === true,
  });

const readCoupleCategory: Reader<CoupleCategory> = (value) =>
  corrected(value, {
    key: textOr(value.key, OTHER_KEY),
    label: textOr(value.label, textOr(value.key, OTHER_KEY)),
    planned: readPositive(value.planned),
  });

const billDetails = fieldsOf<Partial<CoupleRecurringBill>>({ since: dayOf });

const readCoupleBill: Reader<CoupleRecurringBill> = (value, position = 0) =>
  corrected(billDetails(value), {
    id: textOr(value.id, `bill_${position}`),
    label: textOr(value.label),
    amount: readPositive(value.amount),
    dueDay: dayOfMonth(value.dueDay) ?? 1,
    paidBy: readPartner(value.paidBy),
    splitMode: oneOf<CoupleRecurringBill['splitMode']>(
      value.splitMode,
      ['equal', 'income', 'payer'],
      'equal',
    ),
    category: textOr(value.category, OTHER_KEY),
  });

const readCoupleGoal: Reader<CoupleGoal> = (value, position = 0) =>
  corrected(value, {
    id: textOr(value.id, `goal_${position}`),
    name: textOr(value.name),
    target: readPositive(value.target),
    deadline: textOrNull(value.deadline),
    contributions: readPerPartner(value.contributions),
  });

const typedIncome = (value: unknown): number | '' => (readNumber(value) === null ? '' : readMoney(value));

const coupleDetails = fieldsOf<Partial<CoupleBudget>>({ currency: readText });

export const readCoupleBudget: Reader<CoupleBudget> = (value) =>
  corrected(coupleDetails(value), {
    incomeMe: typedIncome(value.incomeMe),
    incomePartner: typedIncome(value.incomePartner),
    categories: readRecords(value.categories, readCoupleCategory),
    recurring: readRecords(value.recurring, readCoupleBill),
    goals: readRecords(value.goals, readCoupleGoal),
  });

/** A name the user typed is the same in both languages. */
const readPair = (value: unknown): TextPair => {
  const pair = isRecord(value) ? value : { es: value, en: value };
  const [es, en] = [textOr(pair.es), textOr(pair.en)];
  return corrected(pair, { es: es || en, en: en || es });
};

const itemDetails = fieldsOf<Partial<EventItem>>({ estimated: readFlag });

const readEventItem: Reader<EventItem> = (value, position = 0) =>
  corrected(itemDetails(value), {
    key: textOr(value.key, `item${position}`),
    label: readPair(value.label),
    amount: readPositive(value.amount),
  });

const readEventPerson: Reader<EventPerson> = (value, position = 0) =>
  corrected(value, {
    id: textOr(value.id, `p${position}`),
    name: textOr(value.name),
    income: readPositive(value.income),
  });

const readContribution: Reader<EventBudget['contributions'][number]> = (value) =>
  readText(value.personId)
    ? corrected(value, { personId: textOr(value.personId), amount: readPositive(value.amount) })
    : null;

const readShares = (value: unknown): Record<string, number> => {
  const shares = isRecord(value) ? value : {};
  return corrected(
    shares,
    Object.fromEntries(Object.entries(shares).map(([id, share]) => [id, readPositive(share)])),
  );
};

export const readEventBudget: Reader<EventBudget> = (value, position = 0) => {
  const day = readDate(value.dateISO);
  const guests = round(readNumber(value.guests) ?? 0);
  return corrected(value, {
    id: textOr(value.id, `event_${position}`),
    type: oneOf<EventKind>(value.type, EVENT_KINDS, 'custom'),
    title: textOr(value.title),
    dateISO: day ? dayKey(day) : '',
    guests: guests > 0 ? guests : null,
    currency: textOr(value.currency, '$'),
    items: readRecords(value.items, readEventItem),
    people: readRecords(value.people, readEventPerson),
    splitMode: oneOf<EventSplitMode>(value.splitMode, EVENT_SPLITS, 'equal'),
    shares: readShares(value.shares),
    contributions: readRecords(value.contributions, readContribution),
  });
};
