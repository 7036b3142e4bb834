import type { RouteName } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { MONEY_SECTION_CONFIG } from '#/rules/money/headlines';
import { buildMoneyState } from '#/rules/money/overview';
import { buildSection, type HeroLine } from '#/rules/profile/section';
import { routeVisible } from '#/services/modules';
import type { AppState } from '#/state/running';

/** Where each thing that is said is put right. */
const TOOLS: Readonly<Record<string, RouteName>> = {
  insOverdraftRisk: 'Budget',
  overspend: 'Budget',
  insTeQuedaNeg: 'Budget',
  goalBehind: 'FinanceGoals',
  debtApr: 'Debt',
  subsUnused: 'Subscriptions',
  coupleOwes: 'CoupleFinance',
};

/** What is to be done there, where it is more than having a look. */
const DEEDS: Readonly<Record<string, () => string>> = {
  debtApr: () => t('moneyHub.lines.debtApr'),
  goalBehind: () => t('moneyHub.lines.goalBehind'),
};

/** What the hill says itself, in figures. */
const ON_THE_HILL = ['teQueda', 'insTeQuedaNeg'];

/** The user's whole money, put together once for the same records. */
export const moneyStateOf = (app: AppState) =>
  buildMoneyState({
    budget: app.budget,
    debts: app.debts,
    subscriptions: app.subscriptions,
    financeGoals: app.financeGoals,
    payments: app.payments,
    coupleLedger: app.coupleLedger,
    coupleSpace: app.coupleBudget,
    accounts: app.accounts,
    profile: app.profile,
  });

/** What deserves attention now, the most urgent first, with the way to the tool that deals with it. */
export function moneyLines(app: AppState): HeroLine[] {
  const { hero } = buildSection(MONEY_SECTION_CONFIG, moneyStateOf(app), { lang: getLang() });
  return hero
    .filter(({ key }) => !ON_THE_HILL.includes(key))
    .map((line) => {
      const route = TOOLS[line.key];
      return route && routeVisible(route) ? { ...line, cta: { route, label: DEEDS[line.key]?.() } } : line;
    });
}
