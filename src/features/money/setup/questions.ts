import { SAVINGS_KEY, SPEND_CATEGORY_KEYS } from '#/data/money/categories';
import { percentText } from '#/i18n/figure';
import { currencySymbol, fmtWhole, similarSum, standsBefore } from '#/i18n/money';
import { t, tList } from '#/i18n/t';
import { readMoney } from '#/rules/money/amount';
import type { BudgetSetupProposal, KnownParts } from '#/rules/money/budget/budget';
import type { BudgetCategory } from '#/rules/money/record';
import type { OptionSpec, QuestionnaireAnswers, QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { hasAI } from '#/services/ai/hasAI';
import { aiBudgetSetup } from '#/services/ai/prompts/moneyAdvice';

/** Where the limits come from: the AI's proposal, the usual split, or amounts that the user types on the next page. */
export type SetupOutcome = {
  kind: 'ai' | 'local' | 'amounts';
  income: number;
  proposal?: BudgetSetupProposal;
  /** Known amounts that the usual split takes into account. */
  known?: KnownParts;
};

const PRESETS = [500, 1000, 1500, 2000, 3000];

const isOwnAmounts = ({ spendMode }: QuestionnaireAnswers) => spendMode === 'byCategory';
/** Questions about the user's life are only asked if the AI uses the answers for its proposal. */
const isProposed = (answers: QuestionnaireAnswers) => !isOwnAmounts(answers) && hasAI();
const paysForHome = ({ homeKind }: QuestionnaireAnswers) => homeKind === 'renta' || homeKind === 'hipoteca';

const option = (value: string, key: string, icon?: string): OptionSpec => ({
  value,
  icon,
  label: () => t(`budget.q.${key}` as 'budget.q.people.opt.two'),
});

async function outcomeOf(answers: QuestionnaireAnswers, expected: number): Promise<SetupOutcome> {
  const income = readMoney(answers.income);
  if (isOwnAmounts(answers)) return { kind: 'amounts', income };
  const told = { ...answers, ...(expected && { monthlySpending: expected }) };
  const proposal = hasAI() ? await aiBudgetSetup(income, told).catch(() => null) : null;
  if (proposal?.categories?.length) return { kind: 'ai', income, proposal };
  const { rentAmount, savePct } = answers;
  return { kind: 'local', income, known: { savePct, ...(paysForHome(answers) && { rentAmount }) } };
}

/** The currency sign on the side where amounts have it: "$500", "500 €". */
function unitOf(currency: string) {
  const symbol = currencySymbol(currency);
  return standsBefore(symbol) ? { prefix: symbol } : { suffix: symbol };
}

/** `expected` is the monthly spending that the user has named before, or 0. */
export const setupSpec = (currency: string, expected: number): QuestionnaireSpec<SetupOutcome> => ({
  id: 'budget-setup',
  generate: (answers) => outcomeOf(answers, expected),
  generateTitle: () => t('budget.generating.title'),
  generateProgress: () => tList('budget.generating.steps'),
  steps: [
    {
      id: 'income',
      type: 'number',
      q: () => t('budget.q.income.q'),
      help: () => t('budget.q.income.help'),
      ...unitOf(currency),
      presets: PRESETS.map((sum) => similarSum(sum, currency)),
    },
    {
      id: 'spendMode',
      type: 'single',
      q: () => t('budget.q.spendMode.q'),
      help: () => t('budget.q.spendMode.help'),
      options: [
        {
          value: 'balanced',
          icon: 'pie-chart',
          label: () => t('budget.q.spendMode.opt.balanced'),
          hint: () => t('budget.q.spendMode.opt.balancedHint'),
        },
        {
          value: 'byCategory',
          icon: 'create',
          label: () => t('budget.q.spendMode.opt.own'),
          hint: () =>
            expected
              ? t('budget.q.spendMode.opt.ownExpected', { amount: fmtWhole(expected, currency) })
              : t('budget.q.spendMode.opt.ownHint'),
        },
      ],
    },
    {
      id: 'homeKind',
      type: 'single',
      showIf: isProposed,
      q: () => t('budget.q.homeKind.q'),
      help: () => t('budget.q.homeKind.help'),
      options: [
        option('renta', 'homeKind.opt.rent', 'home'),
        option('hipoteca', 'homeKind.opt.mortgage', 'business'),
        option('propia', 'homeKind.opt.owned', 'key'),
        option('familiar', 'homeKind.opt.family', 'people'),
      ],
    },
    {
      id: 'rentAmount',
      type: 'number',
      optional: true,
      showIf: (answers) => isProposed(answers) && paysForHome(answers),
      q: ({ homeKind }) =>
        t(homeKind === 'hipoteca' ? 'budget.q.rentAmount.qMortgage' : 'budget.q.rentAmount.qRent'),
      help: () => t('budget.q.rentAmount.help'),
      ...unitOf(currency),
    },
    {
      id: 'people',
      type: 'single',
      showIf: isProposed,
      q: () => t('budget.q.people.q'),
      options: [
        option('1', 'people.opt.justMe', 'person'),
        option('2', 'people.opt.two', 'people'),
        option('3-4', 'people.opt.threeFour', 'people'),
        option('5+', 'people.opt.fivePlus', 'people-circle'),
      ],
    },
    {
      id: 'dependents',
      type: 'single',
      showIf: (answers) => isProposed(answers) && Boolean(answers.people) && answers.people !== '1',
      q: () => t('budget.q.dependents.q'),
      help: () => t('budget.q.dependents.help'),
      options: [option('0', 'dependents.opt.none'), '1', '2', option('3+', 'dependents.opt.threePlus')],
    },
    {
      id: 'priority',
      type: 'chips',
      showIf: isProposed,
      q: () => t('budget.q.priority.q'),
      help: () => t('budget.q.priority.help'),
      options: [
        option('ahorrar', 'priority.opt.save', 'trending-up'),
        option('deudas', 'priority.opt.debt', 'card'),
        option('control', 'priority.opt.control', 'speedometer'),
        option('gustos', 'priority.opt.guiltFree', 'happy'),
      ],
    },
    {
      id: 'savePct',
      type: 'single',
      showIf: isProposed,
      q: () => t('budget.q.savePct.q'),
      options: ['5', '10', '20', '30'].map((value) => ({ value, label: percentText(value) })),
    },
    {
      id: 'extra',
      type: 'text',
      optional: true,
      showIf: isProposed,
      q: () => t('budget.q.extra.q'),
      help: () => t('budget.q.extra.help'),
      placeholder: () => t('budget.q.extra.placeholder'),
    },
  ],
});

/** What the user spends in a month, by category. */
export type OwnAmounts = Partial<Record<string, number | null>>;

/** The categories that get an amount: the usual ones, and those that the budget has besides. Savings are what is left. */
export const keysWithAmount = (categories: readonly BudgetCategory[]): string[] => [
  ...new Set([
    ...SPEND_CATEGORY_KEYS,
    ...categories.map(({ key }) => key).filter((key) => key !== SAVINGS_KEY),
  ]),
];
