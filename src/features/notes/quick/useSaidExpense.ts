import { useEffect, useMemo, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { withinSentence } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { money } from '#/rules/money/amount';
import { lastNamed, mostUsed, usualCategory } from '#/rules/money/budget/usual';
import {
  catDisplayLabel,
  categoriesToChoose,
  findCategory,
  resolveBudgetCategory,
  usualName,
} from '#/rules/money/category';
import { codeOf, currencySaid } from '#/rules/money/currency';
import { incomeSource } from '#/rules/money/statement/merchant';
import type { Said } from '#/rules/notes/said';
import { getRate, rateIn, useRates } from '#/services/money/rates';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { bookExpenses, namingPaid } from '#/state/actions/money';
import { useApp } from '#/state/app';
import { keepDraft } from '#/ui/forms/useDraft';
import { useToday } from '#/ui/useToday';
import type { Reading } from './reading';

type Corrections = { category?: string; amount?: number | null };

/** The money that a sentence speaks of. */
export function useSaidExpense({ sentence, said, saidNow, clear }: Reading) {
  const app = useApp();
  const today = useToday();
  const { budget } = app;
  const [corrections, setCorrections] = useState<Corrections>({});
  const categories = useMemo(() => categoriesToChoose(budget), [budget]);
  const rates = useRates();
  const own = budget.currency;
  const foreign = currencySaid(said.expense?.currency ?? null, own);
  useEffect(() => {
    if (foreign && foreign !== own) void getRate(codeOf(foreign), codeOf(own)).catch(noteFailure);
  }, [foreign, own]);

  /** What was said, in the budget's currency: the whole, and what each thing cost. Null without a rate. */
  const worthOf = (spoken: Said['expense']): { amount: number; parts: number[] } | null => {
    const currency = spoken && currencySaid(spoken.currency, own);
    const rate = currency ? rateIn(rates, codeOf(currency), codeOf(own)) : null;
    if (!spoken || !rate) return null;
    const worth = ({ amount }: { amount: number }) => money(amount * rate);
    return { amount: worth(spoken), parts: spoken.parts.map(worth) };
  };

  const expenseOf = (text: string, { expense: spoken, spentOn }: Said) => {
    const note = spoken?.note ?? text.trim();
    // Only an amount without a name is counted as what is bought most.
    const unknown = note ? OTHER_KEY : usualCategory(budget, today);
    const category = resolveBudgetCategory(
      categories,
      corrections.category ?? lastNamed(budget, note)?.category ?? spoken?.category ?? unknown,
    );
    const { amount, parts = [] } = worthOf(spoken) ?? {};
    return {
      note,
      category,
      // The field for the amount is only there while the sentence names none.
      amount: amount ?? corrections.amount ?? null,
      date: spentOn,
      // The bank may tell of each by itself.
      detail: parts.length > 1 ? { parts } : null,
    };
  };
  const { note, category, amount } = expenseOf(sentence, said);

  /** Answers whether it was saved. */
  function saveExpense(text: string): boolean {
    const { amount, category, ...expense } = expenseOf(text, saidNow());
    if (!amount) return false;
    const withPaid = namingPaid(app);
    const takeBack = app.undoable(() => bookExpenses(app, [{ amount, category, ...expense }]));
    const known = findCategory(categories, category);
    clear();
    showToast({
      tone: 'success',
      message: withPaid(
        t('quickAdd.noted', {
          amount: fmtMoney(amount, own),
          category: withinSentence(known ? catDisplayLabel(known) : usualName(category)),
        }),
      ),
      action: { label: t('common.undo'), onPress: takeBack },
    });
    return true;
  }

  /** Where an income comes from is chosen in its own form, which opens with what was said. */
  function openIncome(): void {
    const { expense, spentOn } = saidNow();
    const earned = worthOf(expense)?.amount;
    const note = expense?.note ?? '';
    const source = incomeSource(note);
    keepDraft('money-income', {
      typed: earned ? String(earned) : '',
      note,
      day: spentOn,
      ...(source !== 'other' && { source }),
    });
    clear();
    navigate('Budget', { quickAdd: 'income' });
  }

  return {
    amount,
    /** Whether the user has to type the amount, because the sentence names none that can be booked. */
    needsAmount: worthOf(said.expense) === null,
    setAmount: (next: number | null) => setCorrections((now) => ({ ...now, amount: next })),
    note,
    category,
    setCategory: (next: string) => setCorrections((now) => ({ ...now, category: next })),
    forgetCategory: () => setCorrections({}),
    usual: mostUsed(budget, today),
    saveExpense,
    openIncome,
  };
}
