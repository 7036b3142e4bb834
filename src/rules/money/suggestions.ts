/*
 * Turns a planner suggestion into something the user can carry out: goals and payments to add or
 * change, or a tool to open. The kind decides the path: those listed in PLACES lead to a sheet,
 * four others are worked into mutations from the amount, the key, the upcoming trips and the
 * signals. Nothing is stored here; the caller gets the mutations as data. Where there is nothing
 * to write the answer is { applicable: false }, so that flag has to be checked before the other
 * fields are read.
 */
import { addMonths, dayKey } from '#/core/days';
import { listOr, recordOr, round, textOr } from '#/core/read';
import type { HouseholdPayment } from '#/rules/household/record';
import { readPositive } from './amount';
import { type Now, present } from './month';
import type { FinanceGoal } from './record';
import { type InLanguage, sayIn } from './say';
import type { FinancialState } from './state';

/** What the planner can suggest. */
export type SuggestionKind =
  | 'tripSavingNeeded'
  | 'goalBehind'
  | 'fundEmergency'
  | 'moveSurplus'
  | 'cutSubscriptions'
  | 'priceIncrease'
  | 'attackDebt'
  | 'netWorthNegative'
  | 'idleCashInflation'
  | 'staleAccounts'
  | 'coupleShared'
  | 'cashflowRunOut'
  | 'cashflowDeficit';

export type MoneySuggestion = {
  kind: SuggestionKind;
  /** "trip_<destination>", "goal:<title>", else the kind. */
  key: string;
  title: string;
  detail: string;
  /** A monthly amount or a gap; 0 for none. */
  amount: number;
  /** 1 is urgent. */
  priority: number;
};

type NewGoal = Omit<FinanceGoal, 'id' | 'downPaymentPct'>;
type NewPayment = Pick<HouseholdPayment, 'name' | 'amount' | 'dueISO' | 'recurrence' | 'category' | 'source'>;

/** What a suggestion writes into the user's tools. */
export type SuggestionMutations = {
  goalsAdd?: NewGoal[];
  /**
   * The title is cut from the suggestion’s key, so a goal is found by its title and not by an id.
   * Only its monthly contribution changes.
   */
  goalsUpdate?: { matchTitle: string; monthlyContribution: number }[];
  paymentsAdd?: NewPayment[];
};

/**
 * The two applicable shapes are told apart by actionType: 'apply' carries mutations, 'sheet' a
 * tool and its route.
 */
export type PlannerAction =
  | { applicable: false }
  | { applicable: true; actionType: 'apply'; icon: string; label: string; mutations: SuggestionMutations }
  | { applicable: true; actionType: 'sheet'; icon: string; label: string; sheet: string; route: string };

/** What the money section knows beside the state. */
export type PlannerSignals = { emergencyFund?: unknown; hasAccounts?: boolean; accountsCount?: number };
export type PlannerOptions = InLanguage & Now & { signals?: PlannerSignals | null; currency?: string | null };

type Place = { sheet: string; route: string; icon: string };
const BUDGET: Place = { sheet: 'budget', route: 'Budget', icon: 'pie-chart-outline' };
const DEBTS: Place = { sheet: 'debt', route: 'Debt', icon: 'flash-outline' };
const SUBSCRIPTIONS: Place = { sheet: 'subs', route: 'Subscriptions', icon: 'repeat-outline' };
const ACCOUNTS: Place = { sheet: 'accounts', route: 'Accounts', icon: 'wallet-outline' };

/** Suggestions that lead to the tool which deals with them. */
const PLACES = {
  cutSubscriptions: SUBSCRIPTIONS,
  priceIncrease: { ...SUBSCRIPTIONS, icon: 'trending-up-outline' },
  attackDebt: DEBTS,
  netWorthNegative: DEBTS,
  idleCashInflation: ACCOUNTS,
  staleAccounts: { ...ACCOUNTS, icon: 'refresh-outline' },
  coupleShared: { sheet: 'couple', route: 'CoupleFinance', icon: 'heart-circle-outline' },
  cashflowRunOut: BUDGET,
  cashflowDeficit: BUDGET,
} satisfies Partial<Record<SuggestionKind, Place>>;

/**
 * Looks at the own keys only, so an inherited name such as "toString" is no place. A kind that
 * passes is a valid index into PLACES.
 */
const isPlace = (kind: unknown): kind is keyof typeof PLACES => Object.keys(PLACES).includes(String(kind));

const MONTHS_TO_UNKNOWN_TRIP = 6;
const DAYS_IN_MONTH = 30;
/** An emergency fund is begun within half a year. */
const MONTHS_TO_FUND = 6;

/** What applying a suggestion does: records to write, or the tool to open. */
export function suggestionToAction(
  suggestion?: Partial<MoneySuggestion> | null,
  state?: Partial<FinancialState> | null,
  options: PlannerOptions = {},
): PlannerAction {
  const { kind, key } = recordOr(suggestion) as Partial<MoneySuggestion>;
  const say = sayIn(options);
  const amount = round(readPositive(suggestion?.amount));
  // The cast only satisfies the type of the label’s key. At run time the real kind is put in, so a
  // new kind that is applied needs its own budget.action text.
  const apply = (icon: string, mutations: SuggestionMutations): PlannerAction => ({
    applicable: true,
    actionType: 'apply',
    icon,
    label: say(`budget.action.${kind as 'goalBehind'}`),
    mutations,
  });

  // Comes before the kinds that need numbers: opening a tool needs no amount. The spread brings
  // sheet, route and icon.
  if (isPlace(kind))
    return { applicable: true, actionType: 'sheet', label: say(`budget.action.${kind}`), ...PLACES[kind] };

  if (kind === 'tripSavingNeeded') {
    const place = textOr(key).replace(/^trip_/, '');
    const trip = listOr<FinancialState['tripsUpcoming'][number]>(state?.tripsUpcoming).find(
      ({ dest }) => dest === place,
    );
    // A trip that is found counts with its own budget, even if that is 0; the suggestion’s amount
    // only stands in when no trip has this destination.
    const target = trip ? round(readPositive(trip.budget)) : amount;
    // Started months count whole: 45 days are 2 months. At least 1 keeps a trip of today or the
    // past from dividing by zero or less.
    const months = trip ? Math.max(1, Math.ceil(trip.daysUntil / DAYS_IN_MONTH)) : MONTHS_TO_UNKNOWN_TRIP;
    // Rounded up so that the goal is reached in time: 1000 over 6 months is 167, not 166.
    const monthly = Math.ceil(target / months);
    if (!target) return { applicable: false };
    // The goal and its monthly payment belong together and carry the same amount. The payment is
    // first due on the 1st of next month, counted from the 1st of this one, so the length of the
    // month doesn’t matter.
    return apply('airplane-outline', {
      goalsAdd: [
        {
          title: say('budget.action.tripGoal', { place }),
          target,
          saved: 0,
          deadlineISO: trip?.startISO || null,
          monthlyContribution: monthly,
          kind: 'travel',
        },
      ],
      paymentsAdd: [
        {
          name: say('budget.action.tripPayment', { place }),
          amount: monthly,
          dueISO: addMonths(`${dayKey(present(options.nowMs)).slice(0, 7)}-01`, 1),
          recurrence: 'monthly',
          category: 'travel',
          source: 'goal',
        },
      ],
    });
  }
  if (kind === 'goalBehind') {
    const matchTitle = textOr(key).replace(/^goal:/, '');
    return matchTitle && amount
      ? apply('trending-up-outline', { goalsUpdate: [{ matchTitle, monthlyContribution: amount }] })
      : { applicable: false };
  }
  if (kind === 'fundEmergency') {
    // It begins with what stands in the emergency accounts. What is saved for other goals stays with them.
    const saved = round(readPositive(options.signals?.emergencyFund));
    // The amount is what is still lacking, so the target is both together: with 500 saved and 2500
    // lacking it is 3000, at 417 a month.
    if (!(saved + amount)) return { applicable: false };
    return apply('shield-checkmark-outline', {
      goalsAdd: [
        {
          title: say('budget.action.emergencyGoal'),
          target: saved + amount,
          saved,
          deadlineISO: null,
          monthlyContribution: Math.max(1, Math.ceil(amount / MONTHS_TO_FUND)),
          kind: 'emergency',
        },
      ],
    });
  }
  // The amount is a monthly surplus and the target a year of it: 150 a month makes 1800. Without
  // an amount it falls through to the end.
  if (kind === 'moveSurplus' && amount)
    return apply('wallet-outline', {
      goalsAdd: [
        {
          title: say('budget.action.surplusGoal'),
          target: amount * 12,
          saved: 0,
          deadlineISO: null,
          monthlyContribution: amount,
          kind: 'fund',
        },
      ],
    });
  return { applicable: false };
}
