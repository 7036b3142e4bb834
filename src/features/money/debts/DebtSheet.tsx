/*
 * Creates, edits and deletes a debt through one form. The debt is looked up in the current list,
 * its values become the draft, and saving turns the draft back into a record and passes on the
 * wish for a reminder. An existing monthly bill decides whether the reminder starts switched on,
 * and bills of the debt's own kind take that choice away.
 */
import { StyleSheet, View } from 'react-native';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { isMadeForDebt } from '#/rules/money/bills/bills';
import type { Debt } from '#/rules/money/record';
import { paidOf } from '#/rules/money/wealth/debts';
import { removeDebt } from '#/state/actions/debtsAndGoals';
import { monthlyBillOf, saveDebt } from '#/state/actions/wealth';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useCanRemind } from '#/ui/useCanRemind';
import { useLatest } from '#/ui/useKept';

/**
 * Null stands for an empty field. On saving, empty sums and an empty rate become 0, while an empty
 * due day stays null.
 */
type Draft = {
  name: string;
  balance: number | null;
  aprPct: number | null;
  minPayment: number | null;
  dueDay: number | null;
  remind: boolean;
};

/**
 * Accepts whole numbers from 1 to 31, so 0, 32 and 1.5 are refused. An empty field isn't a day
 * either; where it is allowed, the caller checks for null itself.
 */
const isDayOfMonth = (day: number | null): day is number =>
  day !== null && Number.isInteger(day) && day >= 1 && day <= 31;

/** The form of a debt. "new" creates one. */
export function DebtSheet({
  of,
  onClose,
  onScan,
}: {
  of: Debt | 'new' | null;
  onClose: () => void;
  /** Opens the photo reader for a purchase in instalments. */
  onScan: () => void;
}) {
  const app = useAppNow();
  const { budget, payments, debts } = useApp();
  const { canRemind } = useCanRemind();
  // Follows the debt in the list while the form is open, so a payment noted elsewhere isn't
  // overwritten by the balance the form was opened with.
  const shown = useLatest(of, debts);
  const debt = shown && shown !== 'new' ? shown : null;
  const unit = currencySymbol(budget.currency);
  // A new debt has no bill yet, so its reminder starts switched off.
  const bill = debt ? monthlyBillOf({ payments, debts }, debt) : undefined;
  // A purchase in instalments already has a bill for each of them, and a mortgage may stand among the payments.
  const hasOwnBills = debt?.source === 'bnpl' || (debt && bill && !isMadeForDebt(debt)(bill));

  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('debts.form.name'),
      placeholder: t('debts.form.placeholder'),
      problem: ({ name }) => (name.trim() ? null : t('debts.form.missingName')),
    },
    {
      key: 'balance',
      kind: 'number',
      icon: 'wallet-outline',
      unit,
      thousands: true,
      label: t('debts.form.balance'),
      // Only a debt that is already paid off may have no balance.
      problem: ({ balance }) => (balance || debt?.balance === 0 ? null : t('debts.form.missingBalance')),
    },
    {
      key: 'minPayment',
      kind: 'number',
      icon: 'repeat-outline',
      unit,
      thousands: true,
      label: t('debts.form.minPayment'),
    },
    { key: 'aprPct', kind: 'number', icon: 'trending-up-outline', unit: '%', label: t('debts.form.apr') },
    {
      key: 'dueDay',
      kind: 'number',
      icon: 'calendar-outline',
      label: t('debts.form.dueDay'),
      // The day is optional: empty passes, but a number outside the month stops the saving.
      problem: ({ dueDay }) => (dueDay === null || isDayOfMonth(dueDay) ? null : t('debts.form.badDay')),
    },
    {
      key: 'remind',
      kind: 'switch',
      icon: 'notifications-outline',
      label: t('debts.form.remind'),
      hint: canRemind ? undefined : t('agenda.nobodyReminds'),
      // A reminder needs a day and a sum, so the switch appears only once both are filled in.
      when: ({ dueDay, minPayment }) => !hasOwnBills && isDayOfMonth(dueDay) && Boolean(minPayment),
    },
  ];
  // A stored 0 is shown as an empty field and not as a figure to delete first; saving turns it
  // back into 0.
  const initial: Draft = {
    name: debt?.name ?? '',
    balance: debt?.balance || null,
    aprPct: debt?.aprPct || null,
    minPayment: debt?.minPayment || null,
    dueDay: debt?.dueDay ?? null,
    remind: bill !== undefined,
  };
  // The form closes first, so it doesn't stay open on a debt that is gone.
  const remove = (gone: Debt) => {
    onClose();
    withUndo(app, t('debts.form.removed'), () => removeDebt(app, gone.id));
  };
  // Shown only once something has been paid. A share of 0.256 is written as 26 percent.
  const soFar = () => {
    if (!debt?.payments.length) return null;
    const { paid, start, share } = paidOf(debt);
    const [all, done] = [fmtMoney(start, budget.currency), fmtMoney(paid, budget.currency)];
    return t('debts.form.paid', { paid: done, start: all, pct: Math.round(share * 100) });
  };
  // The scan button is offered only for a new debt. On saving, the reminder is dropped for a debt
  // with bills of its own, even if the hidden switch is still on. A falsy result of saveDebt is
  // handed on to the form, and a successful one becomes undefined.
  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={initial}
      draftName="debt"
      edited={debt?.id}
      intro={
        debt
          ? undefined
          : () => (
              <View style={styles.scan}>
                <PillButton icon="scan-outline" title={t('debts.bnpl.scan')} onPress={onScan} />
              </View>
            )
      }
      follows={soFar}
      action={t(debt ? 'common.save' : 'debts.add')}
      onSave={({ remind, ...form }) =>
        saveDebt(
          app,
          debt?.id ?? null,
          {
            name: form.name.trim(),
            balance: form.balance ?? 0,
            aprPct: form.aprPct ?? 0,
            minPayment: form.minPayment ?? 0,
            dueDay: form.dueDay,
          },
          { remind: remind && !hasOwnBills },
        ) && undefined
      }
      onDelete={debt ? () => remove(debt) : undefined}
    />
  );
}

const styles = StyleSheet.create({ scan: { flexDirection: 'row', paddingBottom: spacing.sm } });
