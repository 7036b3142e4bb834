import type { RouteName } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { MONEY_SECTION_CONFIG } from '#/rules/money/advice/headlines';
import { gatherFinancialState } from '#/rules/money/advice/state';
import { buildSection, type HeroLine } from '#/rules/profile/section';
import { routeVisible } from '#/services/modules';
import type { AppState } from '#/state/running';

/** For each notice the screen where its problem can be solved. */
const SCREENS: Readonly<Record<string, RouteName>> = {
  insOverdraftRisk: 'Budget',
  overspend: 'Budget',
  insTeQuedaNeg: 'Budget',
  goalBehind: 'FinanceGoals',
  debtApr: 'Debt',
  subsUnused: 'Subscriptions',
  coupleOwes: 'CoupleFinance',
};

/** The text of the button that opens that screen, if it is more specific than the usual one. */
const BUTTON_TEXTS: Readonly<Record<string, () => string>> = {
  debtApr: () => t('moneyHub.lines.debtApr'),
  goalBehind: () => t('moneyHub.lines.goalBehind'),
};

/** Notices that repeat the number on the hill. */
const ON_THE_HILL = ['teQueda', 'insTeQuedaNeg'];

/** Notices about the user's finances, the most urgent first, each with the screen that deals with it. */
export function moneyLines(app: AppState): HeroLine[] {
  const { hero } = buildSection(MONEY_SECTION_CONFIG, gatherFinancialState(app), { lang: getLang() });
  return hero
    .filter(({ key }) => !ON_THE_HILL.includes(key))
    .map((line) => {
      const route = SCREENS[line.key];
      return route && routeVisible(route)
        ? { ...line, cta: { route, label: BUTTON_TEXTS[line.key]?.() } }
        : line;
    });
}
