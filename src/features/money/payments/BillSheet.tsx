import { StyleSheet, View } from 'react-native';
import { addDays, dayKey, isDayKey } from '#/core/days';
import { categoryLook, EDUCATION_KEY, OTHER_KEY } from '#/data/money/categories';
import { categoryMatching } from '#/data/notes/expenseWords';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import { dueDay, normalizePayment, paymentToAgendaEvent } from '#/rules/household/payments';
import type { HouseholdPayment, PaymentRecurrence } from '#/rules/household/record';
import { categoryName } from '#/rules/money/category';
import { merchantCategory } from '#/rules/money/statement/merchant';
import { addPayment, changePayment, removePayment } from '#/state/actions/bills';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { FormRow } from '#/ui/forms/FormRow';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useCanRemind } from '#/ui/useCanRemind';
import { useLatest } from '#/ui/useKept';
import { dayAndMonth } from './words';

const CATEGORIES = [OTHER_KEY, EDUCATION_KEY, 'hogar', 'servicios', 'salud'] as const;
const RECURRENCES: readonly PaymentRecurrence[] = ['once', 'weekly', 'monthly', 'yearly'];
const DAYS = [7, 14, 30] as const;

type Draft = {
  name: string;
  amount: number | null;
  dueISO: string | null;
  /** Null until one is chosen: then the name tells it. */
  category: string | null;
  recurrence: PaymentRecurrence;
};

const draftOf = (bill: HouseholdPayment | null): Draft =>
  bill
    ? {
        name: bill.name,
        amount: bill.amount,
        dueISO: dueDay(bill.dueISO),
        category: bill.category,
        recurrence: bill.recurrence,
      }
    : {
        name: '',
        amount: null,
        dueISO: addDays(dayKey(), 7),
        category: null,
        recurrence: 'monthly',
      };

/** The company says it for certain, and otherwise what is paid for: "Iberdrola", "Luz". */
function categoryOfBill(name: string): string {
  const known = merchantCategory(name);
  return known === OTHER_KEY ? (categoryMatching(name) ?? OTHER_KEY) : known;
}

export const deleteBill = (app: AppState, id: string): void =>
  withUndo(app, t('payments.removed'), () => removePayment(app, id));

/** The form of a bill. "new" creates one. */
export function BillSheet({
  of,
  onClose,
  onPay,
}: {
  of: HouseholdPayment | 'new' | null;
  onClose: () => void;
  /** Offers to mark the bill as paid before it is due. */
  onPay?: (bill: HouseholdPayment) => void;
}) {
  const app = useAppNow();
  const { budget, payments } = useApp();
  const { canRemind } = useCanRemind();
  const shown = useLatest(of, payments);
  const bill = shown && shown !== 'new' ? shown : null;
  const before = draftOf(bill);
  const isOther = bill !== null && !CATEGORIES.includes(bill.category as 'otros');
  // A bill created by another feature (a debt, a trip) keeps its category, which can't be chosen here.
  const hasOwnKind = isOther && bill.source !== 'manual';

  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('payments.form.name'),
      placeholder: t('payments.form.placeholder'),
      problem: ({ name }) => (name.trim() ? null : t('payments.form.missingName')),
    },
    {
      key: 'amount',
      kind: 'number',
      icon: 'wallet-outline',
      thousands: true,
      unit: currencySymbol(budget.currency),
      label: t('payments.form.amount'),
    },
    {
      key: 'dueISO',
      kind: 'own',
      label: t('payments.form.due'),
      problem: ({ dueISO }) => (isDayKey(dueISO) ? null : t('payments.form.missingDay')),
      render: (value, change) => (
        <View style={styles.due}>
          <FormRow
            field={{ key: 'day', kind: 'day', icon: 'calendar-outline', label: t('payments.form.due') }}
            value={value}
            onChange={change}
          />
          <PillChoice
            label={t('payments.form.due')}
            options={DAYS.map((count) => ({
              key: addDays(dayKey(), count),
              label: t('payments.form.inDays', { count }),
            }))}
            value={value as string}
            onChange={change}
          />
        </View>
      ),
    },
    {
      key: 'category',
      kind: 'choice',
      label: t('payments.form.category'),
      when: () => !hasOwnKind,
      options: [
        ...CATEGORIES.map((key) => ({ key, label: t(`payments.category.${key}`) })),
        ...(isOther ? [{ key: bill.category, label: categoryName(budget.categories, bill.category) }] : []),
      ].map((option) => ({ ...option, icon: categoryLook(option.key).icon })),
    },
    {
      key: 'recurrence',
      kind: 'choice',
      label: t('payments.form.recurrence'),
      options: RECURRENCES.map((key) => ({ key, label: t(`payments.recurrence.${key}`) })),
    },
  ];
  const reminder = ({ dueISO, name, recurrence }: Draft) => {
    const now = new Date().toISOString();
    const event = paymentToAgendaEvent(
      normalizePayment({
        createdAtISO: now,
        ...bill,
        ...(bill && dueISO !== before.dueISO && { movedAtISO: now }),
        name,
        dueISO,
        recurrence,
      }),
    );
    return canRemind && event && event.whenMs > Date.now()
      ? t('payments.form.reminder', { date: dayAndMonth(event.whenISO.slice(0, 10)) })
      : null;
  };

  const withoutAmount = ({ name, amount }: Draft) =>
    name.trim() && !amount ? t('payments.form.noAmount') : null;

  function save(draft: Draft) {
    const name = draft.name.trim();
    const form = {
      name,
      amount: draft.amount ?? 0,
      dueISO: draft.dueISO ?? '',
      category: draft.category ?? categoryOfBill(name),
      recurrence: draft.recurrence,
    };
    if (bill) {
      const changed = Object.entries(form).filter(([key, value]) => value !== before[key as keyof Draft]);
      if (changed.length) changePayment(app, bill.id, Object.fromEntries(changed));
      return;
    }
    const source = form.category === EDUCATION_KEY ? 'school' : 'manual';
    addPayment(app, { ...form, source }, undefined, { isTyped: true });
  }

  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={before}
      draftName="payment"
      edited={bill?.id}
      intro={
        bill && onPay
          ? () => (
              <View style={styles.pay}>
                <PillButton
                  icon="checkmark"
                  title={t('payments.markPaid')}
                  onPress={() => {
                    onClose();
                    onPay(bill);
                  }}
                />
              </View>
            )
          : undefined
      }
      follows={(draft) => [withoutAmount(draft), reminder(draft)].filter(Boolean).join(' ')}
      action={t(bill ? 'common.save' : 'payments.add')}
      onSave={save}
      onDelete={
        bill
          ? () => {
              onClose();
              deleteBill(app, bill.id);
            }
          : undefined
      }
    />
  );
}

const styles = StyleSheet.create({
  due: { gap: spacing.sm, paddingBottom: spacing.sm },
  pay: { flexDirection: 'row', paddingBottom: spacing.sm },
});
