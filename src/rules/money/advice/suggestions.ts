/*
 * Turns one suggestion about the user's money into what a button can do: records to write, or a
 * tool to open. suggestionToAction takes the kind, key and amount, with the trips, goals and
 * emergency fund of the financial state. Kinds that have an entry in PLACES are settled first and
 * open a sheet; a switch handles the others, building mutations or answering that nothing applies.
 * Nothing is stored here: the mutations are only described in the returned action.
 */
import { addMonths, type DayKey, dayKey, firstOfMonth } from '#/core/days';
import { round } from '#/core/read';
import type { HouseholdPayment } from '#/rules/household/record';
import type { FinanceGoal } from '../record';
import { type InLanguage, sayIn } from '../say';
import { isEmergencyGoal } from '../wealth/emergency';
import type { FinancialState, PlannerGoal } from './state';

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

/**
 * The key carries data too: the destination or goal title is cut back out of it when the
 * suggestion is applied, so its prefix has to keep its form.
 */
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
   * The goal is named by its title because the suggestion's key holds no id.
   */
  goalsUpdate?: { matchTitle: string; monthlyContribution: number }[];
  paymentsAdd?: NewPayment[];
  /** Save for a trip that is known. */
  tripSaving?: { tripId: string; share: number };
};

/**
 * Check applicable first, then actionType: mutations exist only on 'apply', sheet and route only
 * on 'sheet'.
 */
export type PlannerAction =
  | { applicable: false }
  | { applicable: true; actionType: 'apply'; icon: string; label: string; mutations: SuggestionMutations }
  | { applicable: true; actionType: 'sheet'; icon: string; label: string; sheet: string; route: string };

/** What a suggestion is carried out with. */
type Known = Pick<FinancialState, 'tripsUpcoming' | 'goals' | 'emergencyFund'>;

type Place = { sheet: string; route: string; icon: string };
const BUDGET: Place = { sheet: 'budget', route: 'Budget', icon: 'pie-chart-outline' };
const DEBTS: Place = { sheet: 'debt', route: 'Debt', icon: 'flash-outline' };
const SUBSCRIPTIONS: Place = { sheet: 'subs', route: 'Subscriptions', icon: 'repeat-outline' };
const ACCOUNTS: Place = { sheet: 'accounts', route: 'Accounts', icon: 'wallet-outline' };

/**
 * Kept out of PLACES because an emergency suggestion leads here only when a fund exists; otherwise
 * it creates one.
 */
const GOALS: Place = { sheet: 'goals', route: 'FinanceGoals', icon: 'shield-checkmark-outline' };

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
 * Narrows the kind so that PLACES can be indexed with it, and leaves the switch only the kinds
 * without a fixed place.
 */
const isPlace = (kind: SuggestionKind): kind is keyof typeof PLACES => Object.hasOwn(PLACES, kind);

const MONTHS_TO_UNKNOWN_TRIP = 6;
/** An emergency fund is begun within half a year. */
const MONTHS_TO_FUND = 6;

type Say = ReturnType<typeof sayIn>;

/**
 * The check expects a title where a planner goal has a name, and a goal without a kind is judged
 * as a plain 'fund'.
 */
const isFund = ({ name, kind = 'fund' }: PlannerGoal) => isEmergencyGoal({ kind, title: name });

/** A trip nobody knows any more is saved for with the amount that was suggested. */
function tripSaving(
  say: Say,
  place: string,
  { amount, trips, today }: { amount: number; trips: Known['tripsUpcoming']; today: DayKey },
): SuggestionMutations | null {
  // The name must match exactly. gatherFinancialState lists only trips that start in 1 to 180
  // days, nearest first, so the nearest of two trips to one place is taken, and one further off
  // counts as unknown.
  const trip = trips.find(({ dest }) => dest === place);
  // A known trip is saved for by its own budget, not by the suggested amount. Without a budget the
  // answer is null; it does not fall through to a new goal.
  if (trip) return trip.budget > 0 ? { tripSaving: { tripId: trip.id, share: round(trip.budget) } } : null;
  // Rounded up so that six payments cover the sum: 1000 / 6 gives 167, and 6 × 167 is 1002.
  const monthly = Math.ceil(amount / MONTHS_TO_UNKNOWN_TRIP);
  if (!amount) return null;
  // The goal and the monthly payment share one sum and belong together. The payment first falls
  // due on the first of next month.
  return {
    goalsAdd: [
      {
        title: say('budget.action.tripGoal', { place }),
        target: amount,
        saved: 0,
        deadlineISO: null,
        monthlyContribution: monthly,
        kind: 'travel',
      },
    ],
    paymentsAdd: [
      {
        name: say('budget.action.tripPayment', { place }),
        amount: monthly,
        dueISO: addMonths(firstOfMonth(today), 1),
        recurrence: 'monthly',
        category: 'travel',
        source: 'goal',
      },
    ],
  };
}

/** It begins with what there is for emergencies already. What is saved for other goals stays with them. */
const emergencySaving = (say: Say, saved: number, amount: number): SuggestionMutations => ({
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

/**
 * The target is a year of the surplus: 150 a month makes a goal of 1800.
 */
const surplusSaving = (say: Say, amount: number): SuggestionMutations => ({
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

/** What applying a suggestion does: records to write, or the tool to open. */
export function suggestionToAction(
  { kind, key, ...suggestion }: Pick<MoneySuggestion, 'kind' | 'key' | 'amount'>,
  { tripsUpcoming: trips, goals, emergencyFund }: Known,
  options: InLanguage & { today?: DayKey } = {},
): PlannerAction {
  const { today = dayKey() } = options;
  const say = sayIn(options);
  // Rounded before any branch looks at it, so a sum that rounds to 0 is treated as none.
  const amount = round(suggestion.amount);
  // Null and false both mean that nothing applies, which lets the branches below write a condition
  // and its mutations in one expression. The cast only satisfies the type of the text key; the
  // label is looked up under the real kind.
  const apply = (icon: string, mutations: SuggestionMutations | null | false): PlannerAction =>
    mutations
      ? {
          applicable: true,
          actionType: 'apply',
          icon,
          label: say(`budget.action.${kind as 'goalBehind'}`),
          mutations,
        }
      : { applicable: false };

  // The spread comes last and supplies the sheet, route and icon of the place.
  if (isPlace(kind))
    return { applicable: true, actionType: 'sheet', label: say(`budget.action.${kind}`), ...PLACES[kind] };

  switch (kind) {
    case 'tripSavingNeeded': {
      // "trip_Rome" gives "Rome". Only a prefix at the start is removed, so the rest of the name
      // stays as it was.
      const place = key.replace(/^trip_/, '');
      return apply('airplane-outline', tripSaving(say, place, { amount, trips, today }));
    }
    case 'goalBehind': {
      const matchTitle = key.replace(/^goal:/, '');
      // A bare "goal:" leaves an empty title, which could match no particular goal. Whether the
      // title is among the goals is not checked here.
      const isKnown = matchTitle !== '' && amount > 0;
      return apply(
        'trending-up-outline',
        isKnown && { goalsUpdate: [{ matchTitle, monthlyContribution: amount }] },
      );
    }
    case 'fundEmergency': {
      // One that is there already wants money, not a second fund beside it.
      if (goals.some(isFund))
        return { applicable: true, actionType: 'sheet', label: say('budget.action.addToFund'), ...GOALS };
      const saved = round(emergencyFund);
      // With 500 saved and 1000 suggested, the new fund starts at 500, aims for 1500 and asks 167
      // a month. With an amount of 0 but something saved, a fund is still made, at the least
      // contribution of 1.
      return apply('shield-checkmark-outline', saved + amount > 0 && emergencySaving(say, saved, amount));
    }
    case 'moveSurplus':
      return apply('wallet-outline', amount > 0 && surplusSaving(say, amount));
    default:
      return { applicable: false };
  }
}
