import { at, dayOf } from '#/core/days';
import { isEN } from '#/i18n/language';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { type Cadence, cadenceLabel, monthlyFromCadence, normalizeCadence } from '#/rules/money/cadence';
import type { Subscription } from '#/rules/money/record';
import { chooseOption } from '#/services/optionSheet';
import { removeSubscription, saveSubscription } from '#/state/actions/wealth';
import { useApp } from '#/state/app';
import { running } from '#/state/running';
import { withUndo } from '#/state/undo';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useKept } from '#/ui/useKept';

const CADENCES: readonly Cadence[] = ['monthly', 'yearly', 'weekly', 'biweekly', 'quarterly'];

type Draft = {
  name: string;
  amount: number | null;
  cadence: string;
  isUnused: boolean;
  trialDay: string | null;
};

/** Asks whether a removed subscription was cancelled: only then does it count as money saved. */
async function askToRemove(subscription: Subscription, write: (amount: number) => string): Promise<void> {
  const { name, amount, cadence } = subscription;
  const monthly = monthlyFromCadence(amount, cadence);
  const told = { name: name || t('subscriptions.cancelled.some'), amount: write(monthly) };
  const isCancelled =
    monthly > 0
      ? await chooseOption({
          title: t('subscriptions.cancelled.title'),
          message: t('subscriptions.cancelled.message', told),
          icon: 'cash-outline',
          options: [
            {
              value: true,
              label: t('subscriptions.cancelled.yes', told),
              tone: 'primary',
              icon: 'checkmark-circle-outline',
            },
            { value: false, label: t('subscriptions.cancelled.only'), icon: 'trash-outline' },
          ],
        })
      : false;
  if (isCancelled === null) return;
  withUndo(running.state, t('subscriptions.cancelled.removed', told), () =>
    removeSubscription(running.state, subscription, { isCancelled }),
  );
}

export function SubscriptionSheet({ of, onClose }: { of: Subscription | 'new' | null; onClose: () => void }) {
  const { budget } = useApp();
  const shown = useKept(of);
  const known = shown && shown !== 'new' ? shown : null;
  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('subscriptions.form.name'),
      placeholder: t('subscriptions.form.placeholder'),
      problem: ({ name }) => (name.trim() ? null : t('subscriptions.form.missingName')),
    },
    {
      key: 'amount',
      kind: 'number',
      thousands: true,
      icon: 'cash-outline',
      unit: currencySymbol(budget.currency),
      label: t('subscriptions.form.amount'),
      problem: ({ amount }) => (amount ? null : t('subscriptions.form.missingAmount')),
    },
    {
      key: 'cadence',
      kind: 'choice',
      label: t('subscriptions.form.cadence'),
      options: CADENCES.map((key) => ({ key, label: cadenceLabel(key, isEN()) })),
    },
    {
      key: 'trialDay',
      kind: 'day',
      clearable: true,
      icon: 'gift-outline',
      label: t('subscriptions.form.trial'),
    },
    { key: 'isUnused', kind: 'switch', icon: 'moon-outline', label: t('subscriptions.form.unused') },
  ];
  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={{
        name: known?.name ?? '',
        amount: known?.amount || null,
        cadence: normalizeCadence(known?.cadence) ?? 'monthly',
        isUnused: known?.used === false,
        trialDay: dayOf(known?.trialEndsISO),
      }}
      draftName={known ? undefined : 'subscription'}
      action={t(known ? 'common.save' : 'subscriptions.add')}
      onSave={({ name, amount, cadence, isUnused, trialDay }) =>
        saveSubscription(running.state, known?.id ?? null, {
          name: name.trim(),
          amount: amount ?? 0,
          cadence,
          used: isUnused ? false : undefined,
          trialEndsISO: trialDay ? (at(trialDay, '12:00')?.toISOString() ?? null) : null,
        })
      }
      onDelete={
        known
          ? () => {
              onClose();
              void askToRemove(known, (amount) => fmtMoney(amount, budget.currency));
            }
          : undefined
      }
    />
  );
}
