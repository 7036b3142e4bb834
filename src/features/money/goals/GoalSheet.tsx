/*
 * Creates, edits and removes a savings goal in one form. The goal passed in is turned into a draft
 * in which an empty number is null, and the draft feeds the fields, the projected month and
 * finally the save, where null becomes 0 again. The down payment has three states, unchosen, none
 * or a percentage, and `downOf` resolves them the same way for the display, the projection and the
 * save.
 */
import { StyleSheet, View } from 'react-native';
import { dayKey, parseDay } from '#/core/days';
import { percentText } from '#/i18n/figure';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { FinanceGoal, FinanceGoalKind } from '#/rules/money/record';
import {
  downPayment,
  goalProjection,
  hasDownPayment,
  toSave,
  USUAL_DOWN_PAYMENT,
} from '#/rules/money/wealth/goals';
import { removeSavingsGoal } from '#/state/actions/debtsAndGoals';
import { saveSavingsGoal } from '#/state/actions/wealth';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { Words } from '#/ui/text/Words';
import { useLatest } from '#/ui/useKept';

/**
 * The Record type demands an icon for each kind, so a new kind fails to compile until it is added
 * here. The order of the keys is also the order of the choices in the form.
 */
export const GOAL_ICONS: Record<FinanceGoalKind, string> = {
  fund: 'wallet-outline',
  emergency: 'shield-checkmark-outline',
  travel: 'airplane-outline',
  car: 'car-outline',
  house: 'home-outline',
};
const KINDS = Object.keys(GOAL_ICONS) as FinanceGoalKind[];

/**
 * Null is a choice of its own, meaning no down payment, and gets its own label instead of a
 * percentage.
 */
const DOWN_PAYMENTS = [10, 20, 30, null] as const;

type Draft = Pick<FinanceGoal, 'title' | 'kind' | 'deadlineISO'> & {
  target: number | null;
  saved: number | null;
  monthlyContribution: number | null;
  /** Undefined while the user hasn't chosen. */
  downPaymentPct?: number | null;
};

/** The values that the form of a new goal starts with: "{ title: 'Fondo de emergencia', target: 5400 }". */
export type NewGoal = { id?: undefined } & Partial<FinanceGoal>;

/**
 * A day that is missing or that `parseDay` turns into null falls back to the current month, so
 * callers that must not show that have to check the day first.
 */
export const monthName = (day: string | null | undefined): string =>
  writeDate(parseDay(day) ?? new Date(), { month: 'long', year: 'numeric' });

/** The form of a savings goal. Without an id it creates a new one. */
export function GoalSheet({ of, onClose }: { of: FinanceGoal | NewGoal | null; onClose: () => void }) {
  const app = useAppNow();
  const { budget, financeGoals } = useApp();
  // The form's content is read from `goal`, while the sheet's visibility depends on `of` itself.
  const goal = useLatest(of, financeGoals);
  const isNew = !goal?.id;
  const unit = currencySymbol(budget.currency);
  // Compares with undefined on purpose: `??` would also replace null and so turn a chosen "none"
  // back into the usual percentage.
  const downOf = ({ downPaymentPct }: Draft) =>
    downPaymentPct === undefined ? USUAL_DOWN_PAYMENT : downPaymentPct;

  const fields: RecordField<Draft>[] = [
    {
      key: 'title',
      kind: 'title',
      label: t('financeGoals.form.title'),
      placeholder: t('financeGoals.form.placeholder'),
      // A title made only of spaces counts as missing, in line with the trimming on save.
      problem: ({ title }) => (title.trim() ? null : t('financeGoals.form.missingTitle')),
    },
    {
      key: 'target',
      kind: 'number',
      icon: 'flag-outline',
      unit,
      thousands: true,
      label: t('financeGoals.form.target'),
      missing: t('financeGoals.form.missingTarget'),
      problem: ({ target }) => (target ? null : t('financeGoals.form.missingTarget')),
    },
    {
      key: 'saved',
      kind: 'number',
      icon: 'wallet-outline',
      unit,
      thousands: true,
      label: t('financeGoals.form.saved'),
    },
    {
      key: 'monthlyContribution',
      kind: 'number',
      icon: 'repeat-outline',
      unit,
      thousands: true,
      label: t('financeGoals.form.monthlyContribution'),
    },
    {
      key: 'deadlineISO',
      kind: 'day',
      clearable: true,
      icon: 'calendar-outline',
      label: t('financeGoals.form.deadline'),
    },
    {
      key: 'kind',
      kind: 'choice',
      label: t('financeGoals.form.kind'),
      options: KINDS.map((key) => ({ key, label: t(`financeGoals.kind.${key}`), icon: GOAL_ICONS[key] })),
    },
    {
      key: 'downPaymentPct',
      kind: 'own',
      label: t('financeGoals.form.down'),
      when: ({ kind }) => hasDownPayment(kind),
      render: (_, change, form) => {
        const draft = form as Draft;
        // The raw value is ignored because it is undefined until the user chooses. Resolving it
        // first shows the usual percentage as already selected, and the amount below is worked out
        // from the same figure.
        const pct = downOf(draft);
        return (
          <View style={styles.down}>
            <Words tone="secondary">{t('financeGoals.form.down')}</Words>
            <PillChoice<number | null>
              label={t('financeGoals.form.down')}
              options={DOWN_PAYMENTS.map((key) => ({
                key,
                label: key === null ? t('financeGoals.form.downNone') : percentText(key),
              }))}
              value={pct}
              onChange={change}
            />
            {pct && draft.target ? (
              <Words as="bodySmall" tone="secondary">
                {t('financeGoals.form.downIs', {
                  amount: fmtMoney(
                    downPayment({ target: draft.target, saved: draft.saved ?? 0, downPaymentPct: pct }),
                    budget.currency,
                  ),
                })}
              </Words>
            ) : null}
          </View>
        );
      },
    },
  ];
  // `||` turns a stored 0 into null, so the field starts empty instead of showing 0. The stored
  // down payment is copied only for kinds that have one; for the others it stays undefined, so
  // switching to such a kind starts from the usual percentage and not from a stored "none".
  const initial: Draft = {
    title: goal?.title ?? '',
    kind: goal?.kind ?? 'fund',
    target: goal?.target || null,
    saved: goal?.saved || null,
    monthlyContribution: goal?.monthlyContribution || null,
    deadlineISO: goal?.deadlineISO ?? null,
    downPaymentPct: goal && hasDownPayment(goal.kind ?? 'fund') ? goal.downPaymentPct : undefined,
  };
  // Works out the line with the month in which the goal would be reached. It needs a target and a
  // monthly contribution, and an empty saved field counts as 0. `toSave` prepares the draft before
  // the projection, using the percentage that saving would store.
  const fullIn = (draft: Draft) => {
    const { kind, target, saved, monthlyContribution, deadlineISO } = draft;
    if (!target || !monthlyContribution) return null;
    const { projectedISO } = goalProjection(
      toSave({
        kind,
        target,
        saved: saved ?? 0,
        monthlyContribution,
        deadlineISO,
        downPaymentPct: downOf(draft),
      }),
    );
    // The days are compared as strings, which relies on both being written year first. A
    // projection that is missing, today or in the past shows no line.
    return projectedISO && projectedISO > dayKey()
      ? t('financeGoals.form.wouldBe', { month: monthName(projectedISO) })
      : null;
  };
  // Closes the sheet itself before removing the goal, and the removal runs through `withUndo` so
  // that it can be taken back. It is offered only for a goal with an id, since a new one has
  // nothing stored.
  const remove = (id: string) => {
    onClose();
    withUndo(app, t('financeGoals.form.removed'), () => removeSavingsGoal(app, id));
  };
  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={initial}
      draftName="savingsGoal"
      edited={goal?.id ?? (goal?.title && `new ${goal.title}`)}
      follows={fullIn}
      action={t(isNew ? 'financeGoals.add' : 'common.save')}
      onSave={(draft) => {
        // A null id stands for a new goal. Empty numbers are stored as 0, and an untouched down
        // payment is stored as the usual percentage. A kind without one stores null, even if a
        // percentage was picked before the kind was changed.
        saveSavingsGoal(app, goal?.id ?? null, {
          title: draft.title.trim(),
          kind: draft.kind,
          target: draft.target ?? 0,
          saved: draft.saved ?? 0,
          monthlyContribution: draft.monthlyContribution ?? 0,
          deadlineISO: draft.deadlineISO,
          downPaymentPct: hasDownPayment(draft.kind) ? downOf(draft) : null,
        });
      }}
      onDelete={goal?.id ? () => remove(goal.id as string) : undefined}
    />
  );
}

const styles = StyleSheet.create({ down: { gap: spacing.sm, paddingVertical: spacing.sm } });
