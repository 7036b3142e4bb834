import { useMemo, useRef, useState } from 'react';
import { fractionLine } from '#/i18n/countryLines';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { readMoney } from '#/rules/money/amount';
import { monthlyBills } from '#/rules/money/bills/dues';
import {
  aiSetupToBudget,
  buildBudgetFromAmounts,
  buildLocalBudget,
  expectedSpending,
  usualAmounts,
  withRoomForBills,
} from '#/rules/money/budget/budget';
import { usualName } from '#/rules/money/category';
import type { Budget } from '#/rules/money/record';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { setUpBudget } from '#/state/actions/budget';
import { useApp } from '#/state/app';
import { useAccent } from '#/ui/accent';
import { useDraft } from '#/ui/forms/useDraft';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { useOnce } from '#/ui/secondTap';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { AmountRows, CreateButton } from './AmountsPage';
import { keysWithAmount, type OwnAmounts, type SetupOutcome, setupSpec } from './questions';

type Typed = { answers: QuestionnaireAnswers; step: string; amounts: OwnAmounts };

/** The form starts with the amounts of the present budget or, before there is one, with the spending the user expects. */
function known(budget: Budget): Typed {
  const { income, categories } = budget;
  const expected = expectedSpending(budget);
  return {
    answers: income > 0 ? { income } : {},
    step: '',
    amounts: expected
      ? usualAmounts(expected)
      : Object.fromEntries(categories.map(({ key, limit }) => [key, limit || null])),
  };
}

/**
 * Creates the month's budget from a few answers or from the user's own amounts. If there is one already, it is
 * replaced, but its movements stay. `onDone` gets a text that explains how the limits were chosen.
 */
export function BudgetSetup({
  visible,
  onClose,
  onDone,
}: {
  visible: boolean;
  onClose: () => void;
  onDone?: (note: string) => void;
}) {
  const app = useApp();
  const { currency } = app.budget;
  const expected = expectedSpending(app.budget);
  const { accent } = useAccent();
  // New questions on each render would count as changed answers and render the page again.
  const spec = useMemo(() => setupSpec(currency, expected), [currency, expected]);
  const { draft, change, clear } = useDraft<Typed>(known(app.budget), 'budget-setup');
  const { once } = useOnce();
  const [isTyping, setTyping] = useState(false);
  const [isReady, setReady] = useState(false);
  const note = useRef('');
  const income = readMoney(draft.answers.income);

  function make(budget: Budget, words: string) {
    setUpBudget(app, budget);
    note.current = words;
    clear();
    setTyping(false);
    onClose();
    setReady(true);
  }

  function take(outcome: SetupOutcome | null) {
    if (!outcome) return onClose();
    if (outcome.kind === 'amounts') {
      setTyping(true);
      return;
    }
    const proposed = aiSetupToBudget(outcome.proposal, outcome.income, { currency });
    const made = proposed ?? buildLocalBudget(outcome.income, usualName, { currency, ...outcome.known });
    make(
      withRoomForBills(made, monthlyBills(app.payments, made.categories)),
      outcome.proposal?.summary?.trim() ||
        t(proposed || outcome.known?.savePct ? 'budget.note.proposed' : 'budget.note.balanced'),
    );
  }

  const create = () => {
    const amounts = Object.fromEntries(
      keysWithAmount(app.budget.categories).map((key) => [key, draft.amounts[key]]),
    );
    make(buildBudgetFromAmounts(income, amounts, usualName, { currency }), t('budget.note.fromAmounts'));
  };

  return (
    <>
      {isTyping ? (
        <PageSheet
          visible={visible}
          onClose={() => setTyping(false)}
          title={t('budget.amounts.title')}
          footer={<CreateButton onPress={() => once(create)} />}
        >
          <AmountRows
            income={income}
            expected={expected}
            currency={currency}
            categories={app.budget.categories}
            amounts={draft.amounts}
            onChange={(part) => change({ amounts: { ...draft.amounts, ...part } })}
          />
        </PageSheet>
      ) : (
        <PageSheet visible={visible} onClose={onClose} bare>
          <QuestionnaireRunner
            spec={spec}
            title={t('budget.setup.title')}
            accent={accent}
            doneLabel={draft.answers.spendMode === 'byCategory' ? t('budget.amounts.open') : undefined}
            initialAnswers={draft.answers}
            startAt={draft.step}
            onProgress={change}
            onCancel={onClose}
            onComplete={take}
          />
        </PageSheet>
      )}
      <CelebrationOverlay
        visible={isReady}
        emoji="🎉"
        title={t('budget.ready.title')}
        message={`${t('budget.ready.message')} ${fractionLine({
          en: isEN(),
          activityEs: 'lleva un presupuesto mensual',
          activityEn: 'keep a monthly budget',
        })}`}
        onClose={() => {
          setReady(false);
          onDone?.(note.current);
        }}
      />
    </>
  );
}
