/*
 * Shows one form for adding, editing and deleting a subscription. What it is given decides the
 * mode: only a value with an id counts as an existing record, which enables deletion and, if the
 * caller offers it, the guide for cancelling. Stored values are turned into a draft of plain form
 * values, and onSave turns them back, which is where the days and the unused switch need care.
 * Deleting closes the form first and then asks a question whose answer goes along with the
 * removal.
 */
import { StyleSheet, View } from 'react-native';
import { at, dayOf } from '#/core/days';
import { isEN } from '#/i18n/language';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { Subscription } from '#/rules/money/record';
import {
  type Cadence,
  cadenceLabel,
  monthlyFromCadence,
  normalizeCadence,
} from '#/rules/money/subscriptions/cadence';
import { isUnused } from '#/rules/money/subscriptions/subscriptions';
import { chooseOption } from '#/services/optionSheet';
import { removeSubscription, saveSubscription } from '#/state/actions/wealth';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { PillButton } from '#/ui/buttons/PillButton';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useCanRemind } from '#/ui/useCanRemind';
import { useLatest } from '#/ui/useKept';

const CADENCES: readonly Cadence[] = ['monthly', 'yearly', 'weekly', 'biweekly', 'quarterly'];

type Draft = {
  name: string;
  amount: number | null;
  cadence: string;
  isUnused: boolean;
  chargedDay: string | null;
  trialDay: string | null;
};

/** Asks whether a deleted subscription was cancelled. Only then does it count as saved money. */
async function askToRemove(
  app: AppState,
  subscription: Subscription,
  write: (amount: number) => string,
): Promise<void> {
  const { name, amount, cadence } = subscription;
  const monthly = monthlyFromCadence(amount, cadence);
  const told = { name: name || t('subscriptions.cancelled.some'), amount: write(monthly) };
  // The question is only asked if there is a monthly cost to save. A subscription that costs
  // nothing is removed at once and counts as not cancelled.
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
  // Null means that no option was chosen, so nothing is removed. The comparison has to be strict,
  // because false is a real answer: remove it, but don't count it as cancelled.
  if (isCancelled === null) return;
  withUndo(app, t('subscriptions.cancelled.removed', told), () =>
    removeSubscription(app, subscription, { isCancelled }),
  );
}

/** The form of a subscription: "new" or a suggestion without an id creates one. */
export function SubscriptionSheet({
  of,
  onClose,
  onCancel,
}: {
  /**
   * Null hides the form, "new" opens it blank, a suggestion without an id fills it in but still
   * creates a record, and a value with an id edits that record.
   */
  of: Partial<Subscription> | 'new' | null;
  onClose: () => void;
  /** Opens the guide for cancelling it. */
  onCancel?: (subscription: Subscription) => void;
}) {
  const app = useAppNow();
  const { budget, activeDays, subscriptions } = useApp();
  const { canRemind } = useCanRemind();
  const shown = useLatest(of, subscriptions);
  const given = shown && shown !== 'new' ? shown : null;
  // The cast relies on callers passing an id only with a complete record.
  const known = given?.id ? (given as Subscription) : null;
  // This comes from the activity as well as the record, so the switch can start on although nobody
  // ever set it. onSave compares against it to see whether the user changed anything.
  const wasOff = known !== null && isUnused(known, activeDays);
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
      // Zero counts as missing, just like null, and a stored zero starts as an empty field.
      problem: ({ amount }) => (amount ? null : t('subscriptions.form.missingAmount')),
    },
    {
      key: 'cadence',
      kind: 'choice',
      label: t('subscriptions.form.cadence'),
      options: CADENCES.map((key) => ({ key, label: cadenceLabel(key, isEN()) })),
    },
    {
      key: 'chargedDay',
      kind: 'day',
      clearable: true,
      icon: 'calendar-outline',
      label: t('subscriptions.form.charged'),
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
  // The switch has three outcomes on saving. Left on, it keeps the stored "used" value; newly
  // turned on, it stores false; off, it stores undefined, and if it was on before, the current
  // time becomes the last use. The trial's end is saved as 12:00 on the chosen day, or null
  // without one. Suggestions have no id, so "edited" tells them apart by name.
  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={{
        name: given?.name ?? '',
        amount: given?.amount || null,
        cadence: normalizeCadence(given?.cadence) ?? 'monthly',
        isUnused: wasOff,
        chargedDay: dayOf(given?.anchorISO),
        trialDay: dayOf(given?.trialEndsISO),
      }}
      draftName="subscription"
      edited={given && (given.id ?? `new ${given.name}`)}
      intro={
        known && onCancel
          ? () => (
              <View style={styles.cancel}>
                <PillButton
                  icon="power"
                  title={t('subscriptions.guide.title')}
                  onPress={() => {
                    onClose();
                    onCancel(known);
                  }}
                />
              </View>
            )
          : undefined
      }
      follows={({ chargedDay, trialDay }) =>
        canRemind && (chargedDay || trialDay) ? t('subscriptions.form.reminders') : null
      }
      action={t(known ? 'common.save' : 'subscriptions.add')}
      onSave={({ name, amount, cadence, isUnused: isOff, chargedDay, trialDay }) =>
        saveSubscription(app, known?.id ?? null, {
          name: name.trim(),
          amount: amount ?? 0,
          cadence,
          // Still off because nobody has said for weeks that it is used: that isn't the same as saying that it isn't.
          used: isOff ? (wasOff ? known?.used : false) : undefined,
          anchorISO: chargedDay,
          trialEndsISO: trialDay ? (at(trialDay, '12:00')?.toISOString() ?? null) : null,
          // If the user says that they use it, this counts as its last use.
          ...(wasOff && !isOff && { lastUsedISO: new Date().toISOString() }),
        })
      }
      onDelete={
        known
          ? () => {
              // The form closes before the question appears. The removal doesn't depend on it
              // staying open, because askToRemove gets the record and the app as arguments.
              onClose();
              void askToRemove(app, known, (amount) => fmtMoney(amount, budget.currency));
            }
          : undefined
      }
    />
  );
}

const styles = StyleSheet.create({ cancel: { flexDirection: 'row' } });
