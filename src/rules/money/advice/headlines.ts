import { round } from '#/core/read';
import { fmtWhole } from '#/i18n/money';
import { sayIn } from '../say';
import { MOST_LINES, shortfall } from './advice';
import type { MoneyState } from './overview';

/** What the rules of a section page are given. */
type Context = { state: Partial<MoneyState>; answers?: { lang?: string } };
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
  | 'debtApr'
  | 'subsUnused'
  | 'coupleOwesMe'
  | 'coupleOwes'
  | 'teQueda';

const line = (
  { state, answers }: Context,
  key: LineKey,
  amount: number | undefined,
  values: Record<string, string | number> = {},
  currency = state.currency,
) =>
  sayIn({ isEN: answers?.lang === 'en' })(`budget.headline.${key}`, {
    amount: fmtWhole(amount ?? 0, currency),
    ...values,
  });

/** Credit cards charge this much, mortgages don't. */
const DEAR_APR_PCT = 20;

/** The headlines of the money section: the first of them stands above everything else. */
export const MONEY_SECTION_CONFIG: { maxHero: number; hero: HeroRule[] } = {
  maxHero: MOST_LINES,
  hero: [
    {
      id: 'insOverdraftRisk',
      when: ({ state }) => state.signals?.overdraftRisk === true && !state.budget?.overspending,
      text: (context) =>
        line(context, 'overdraftRisk', context.state.signals && shortfall(context.state.signals)),
      tone: 'bad',
      urgency: 96,
    },
    {
      id: 'overspend',
      when: ({ state }) => state.budget?.overspending === true && state.budget.income > 0,
      text: (context) => line(context, 'overspend', -(context.state.budget?.netMonth ?? 0)),
      tone: 'bad',
      urgency: 92,
    },
    {
      id: 'insTeQuedaNeg',
      when: ({ state }) =>
        Number(state.signals?.teQueda) < 0 &&
        !state.budget?.overspending &&
        Number(state.signals?.income) > 0,
      text: (context) => line(context, 'teQuedaNeg', -(context.state.signals?.teQueda ?? 0)),
      tone: 'warn',
      urgency: 84,
    },
    {
      id: 'debtApr',
      when: ({ state }) => Number(state.debts?.dearest?.aprPct) >= DEAR_APR_PCT,
      text: (context) => {
        const { name = '', aprPct = 0 } = context.state.debts?.dearest ?? {};
        return line(context, 'debtApr', 0, { name, rate: round(aprPct) });
      },
      tone: 'warn',
      urgency: 72,
    },
    {
      id: 'goalBehind',
      when: ({ state }) => Boolean(state.goals?.behind),
      text: (context) => {
        const { title = '', monthly = 0 } = context.state.goals?.behind ?? {};
        return line(context, 'goalBehind', monthly, { name: title });
      },
      tone: 'info',
      urgency: 58,
    },
    {
      id: 'subsUnused',
      when: ({ state }) => Number(state.subs?.unusedCount) > 0,
      text: (context) =>
        line(context, 'subsUnused', context.state.subs?.unusedMonthlyTotal, {
          count: context.state.subs?.unusedCount ?? 0,
        }),
      tone: 'info',
      urgency: 50,
    },
    {
      id: 'coupleOwes',
      when: ({ state }) => Number(state.couple?.owe) > 0,
      text: (context) =>
        line(
          context,
          context.state.couple?.whoOwes === 'me' ? 'coupleOwes' : 'coupleOwesMe',
          context.state.couple?.owe,
          {},
          context.state.couple?.currency,
        ),
      tone: 'info',
      urgency: 46,
    },
    {
      id: 'teQueda',
      when: ({ state }) =>
        Number(state.signals?.teQueda) > 0 &&
        Number(state.signals?.income) > 0 &&
        !state.signals?.overdraftRisk,
      text: (context) => line(context, 'teQueda', context.state.signals?.teQueda),
      tone: 'good',
      urgency: 20,
    },
  ],
};
