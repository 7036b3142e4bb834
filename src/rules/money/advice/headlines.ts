import { fmtMoney, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { sayIn } from '../say';
import { dearestOf, rateText } from '../wealth/debts';
import { MOST_LINES } from './advice';
import type { FinancialState } from './state';

/** What the rules of a section page are given. */
type Context = { state: FinancialState; answers: { lang?: string } };
type HeroRule = {
  id: string;
  when: (context: Context) => boolean;
  text: (context: Context) => string;
  tone: 'neutral' | 'good' | 'warn' | 'bad' | 'info';
  urgency: number;
};

type LineKey =
  | 'overdraftRisk'
  | 'overspend'
  | 'teQuedaNeg'
  | 'goalBehind'
  | 'goalNeeds'
  | 'debtApr'
  | 'subsUnused'
  | 'coupleOwesMe'
  | 'coupleOwes'
  | 'teQueda';

const line = (
  { state, answers }: Context,
  key: LineKey,
  amount: number,
  values: Record<string, string | number> = {},
) =>
  sayIn({ isEN: answers.lang === 'en' })(`budget.headline.${key}`, {
    amount: fmtWhole(amount, state.currency),
    ...values,
  });

/** Whether more was spent than came in: a plan that is exceeded isn't that. */
const hasSpentMore = ({ overspending, livesOnIncome }: FinancialState['month']) =>
  overspending && livesOnIncome;

/** Credit cards charge this much, mortgages don't. */
const DEAR_APR_PCT = 20;

/** The headlines of the money section: the first of them stands above everything else. */
export const MONEY_SECTION_CONFIG: { maxHero: number; hero: HeroRule[] } = {
  maxHero: MOST_LINES,
  hero: [
    {
      id: 'insOverdraftRisk',
      when: ({ state: { overdraftRisk, month } }) => overdraftRisk && !hasSpentMore(month),
      text: (context) => line(context, 'overdraftRisk', -context.state.forecast.endBalance),
      tone: 'bad',
      urgency: 96,
    },
    {
      id: 'overspend',
      when: ({ state: { month } }) => hasSpentMore(month),
      text: (context) => line(context, 'overspend', -context.state.month.available),
      tone: 'bad',
      urgency: 92,
    },
    {
      id: 'insTeQuedaNeg',
      when: ({ state: { month } }) =>
        month.availableAfterCommitted < 0 && !hasSpentMore(month) && month.availBase > 0,
      text: (context) => line(context, 'teQuedaNeg', -context.state.month.availableAfterCommitted),
      tone: 'warn',
      urgency: 84,
    },
    {
      id: 'debtApr',
      when: ({ state }) => (dearestOf(state.debts)?.aprPct ?? 0) >= DEAR_APR_PCT,
      text: (context) => {
        const { name, aprPct } = dearestOf(context.state.debts)!;
        return line(context, 'debtApr', 0, { name: name || t('debts.unnamed'), rate: rateText(aprPct) });
      },
      tone: 'warn',
      urgency: 72,
    },
    {
      id: 'goalBehind',
      when: ({ state }) => state.goalsBehind.length > 0,
      text: (context) => {
        const { name, monthly, isNew } = context.state.goalsBehind[0]!;
        return line(context, isNew ? 'goalNeeds' : 'goalBehind', monthly, { name });
      },
      tone: 'info',
      urgency: 58,
    },
    {
      id: 'subsUnused',
      when: ({ state }) => state.subs.unusedCount > 0,
      text: (context) => {
        const { unusedMonthlyTotal, unusedCount: count } = context.state.subs;
        return line(context, 'subsUnused', unusedMonthlyTotal, { count });
      },
      tone: 'info',
      urgency: 50,
    },
    {
      id: 'coupleOwes',
      when: ({ state }) => state.couple.amount > 0,
      text: (context) => {
        const { whoOwes, amount, currency } = context.state.couple;
        // Among two people, 28.50 isn't 28.
        const told = { amount: fmtMoney(amount, currency) };
        return line(context, whoOwes === 'me' ? 'coupleOwes' : 'coupleOwesMe', amount, told);
      },
      tone: 'info',
      urgency: 46,
    },
    {
      id: 'teQueda',
      when: ({ state: { month, overdraftRisk } }) =>
        month.availableAfterCommitted > 0 && month.availBase > 0 && !overdraftRisk,
      text: (context) => line(context, 'teQueda', context.state.month.availableAfterCommitted),
      tone: 'good',
      urgency: 20,
    },
  ],
};
