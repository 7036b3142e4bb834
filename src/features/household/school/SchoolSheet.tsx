import { StyleSheet, View } from 'react-native';
import { addDays, type DayKey, dayKey } from '#/core/days';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import { SCHOOL_CATEGORIES, type SchoolPayment } from '#/rules/household/record';
import { remindersInWords } from '#/rules/household/schoolWords';
import { addSchoolPayment, changeSchoolPayment } from '#/state/actions/household';
import { useApp, useAppNow } from '#/state/app';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useCanRemind } from '#/ui/useCanRemind';
import { useLatest } from '#/ui/useKept';
import { DueField } from './DueField';

export const CATEGORY_ICONS: Readonly<Record<SchoolPayment['category'], string>> = {
  tuition: 'school',
  uniform: 'shirt',
  supplies: 'pencil',
  books: 'book',
  trips: 'bus',
  extra: 'football',
  other: 'cash',
};

type Draft = {
  amount: number | null;
  title: string;
  dueDate: DayKey | '';
  category: SchoolPayment['category'];
  child: string;
};
const NOBODY = 'nobody';

const draftOf = (payment: SchoolPayment | null): Draft => ({
  amount: payment?.amount ?? null,
  title: payment?.title ?? '',
  dueDate: payment ? payment.dueDate : addDays(dayKey(), 7),
  category: payment?.category ?? 'other',
  child: payment?.childId ?? NOBODY,
});

/** The form of a school payment. */
export function SchoolSheet({
  of,
  onClose,
  onRemove,
}: {
  of: SchoolPayment | 'new' | null;
  onClose: () => void;
  onRemove: (payment: SchoolPayment) => void;
}) {
  const app = useAppNow();
  const { canRemind } = useCanRemind();
  const { budget, children, school } = useApp();
  const shown = useLatest(of, school);
  const payment = shown === 'new' ? null : shown;
  const fields: RecordField<Draft>[] = [
    {
      key: 'amount',
      kind: 'amount',
      unit: currencySymbol(payment?.currency ?? budget.currency),
      label: t('schoolPayments.form.amount'),
      problem: ({ amount }) => (amount && amount > 0 ? null : t('schoolPayments.form.missingAmount')),
    },
    {
      key: 'title',
      kind: 'text',
      label: t('schoolPayments.form.name'),
      placeholder: t('schoolPayments.form.placeholder'),
    },
    {
      key: 'dueDate',
      kind: 'own',
      label: t('schoolPayments.form.due'),
      render: (value, change, form) => (
        <DueField
          value={value as DayKey}
          name={children.find(({ id }) => id === (form as Draft).child)?.name ?? ''}
          onChange={change}
        />
      ),
    },
    {
      key: 'category',
      kind: 'own',
      label: t('schoolPayments.form.category'),
      render: (value, change) => (
        <View style={styles.categories}>
          <PillChoice
            short
            label={t('schoolPayments.form.category')}
            options={SCHOOL_CATEGORIES.map((key) => ({
              key,
              label: t(`schoolPayments.cat.${key}`),
              icon: CATEGORY_ICONS[key],
            }))}
            value={value as Draft['category']}
            onChange={change}
          />
        </View>
      ),
    },
    {
      key: 'child',
      kind: 'choice',
      label: t('schoolPayments.form.child'),
      when: () => children.length > 0,
      options: [
        ...children.map(({ id, name }) => ({ key: id, label: name })),
        { key: NOBODY, label: t('schoolPayments.form.nobody') },
      ],
    },
  ];

  function save({ amount, title, dueDate, category, child }: Draft) {
    const form = {
      amount: amount ?? 0,
      title: title.trim(),
      dueDate,
      category,
      childId: child === NOBODY ? null : child,
    };
    if (payment) changeSchoolPayment(app, payment.id, form);
    else addSchoolPayment(app, form);
  }

  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={draftOf(payment)}
      draftName="school"
      edited={payment?.id}
      follows={({ dueDate }) => (canRemind && !payment?.paid ? remindersInWords(dueDate) : null)}
      action={t(payment ? 'common.save' : 'schoolPayments.add')}
      onSave={save}
      onDelete={
        payment
          ? () => {
              onClose();
              onRemove(payment);
            }
          : undefined
      }
    />
  );
}

const styles = StyleSheet.create({
  /** Extends to the edges of the sheet, so that all categories fit on one line. */
  categories: { marginHorizontal: -14, paddingVertical: 6 },
});
