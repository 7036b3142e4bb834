import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { withoutId } from '#/core/lists';
import { clamp } from '#/core/read';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import type { CoupleRecurringBill } from '#/rules/money/record';
import { recurringDueSoon, recurringMonthlyTotal } from '#/rules/money/withOthers/couple';
import { billEntryId, dueToShow, isBooked, splitOf } from '#/rules/money/withOthers/coupleSpace';
import { changeCoupleBudget, newPlanId, noteShared } from '#/state/actions/couple';
import { offerUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useCanRemind } from '#/ui/useCanRemind';
import { useToday } from '#/ui/useToday';
import { NEW_SHARING, type Sharing, shareInWords, sharingFields } from './forms';
import { type CoupleLook, partnerName } from './useCouple';

type Draft = Sharing & { label: string; dueDay: number | null };

function BillSheet({
  look,
  bill,
  visible,
  onClose,
}: {
  look: CoupleLook;
  bill: CoupleRecurringBill | null;
  visible: boolean;
  onClose: () => void;
}) {
  const { amount, rest } = sharingFields(look);
  const change = (next: (bills: CoupleRecurringBill[]) => CoupleRecurringBill[]) =>
    changeCoupleBudget(look.app, { recurring: next(look.app.coupleBudget.recurring) });
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      draftName="coupleBill"
      edited={bill?.id}
      initial={bill ?? { ...NEW_SHARING, label: '', dueDay: 1 }}
      fields={[
        { ...(amount as RecordField<Draft>), label: t('couple.bills.amount') },
        {
          key: 'label',
          kind: 'text',
          icon: 'pricetag-outline',
          label: t('couple.bills.name'),
          placeholder: t('couple.bills.name'),
        },
        { key: 'dueDay', kind: 'number', icon: 'calendar-outline', label: t('couple.bills.day') },
        ...(rest as RecordField<Draft>[]),
      ]}
      action={t(bill ? 'common.save' : 'couple.bills.add')}
      follows={(draft) => shareInWords(look, draft)}
      onSave={(draft) => {
        const label = draft.label.trim() || t('couple.bills.unnamed');
        const saved: CoupleRecurringBill = {
          ...(bill ?? { since: dayKey() }),
          ...draft,
          id: bill?.id ?? newPlanId(look.app, 'bill', label),
          amount: draft.amount!,
          label,
          dueDay: clamp(Math.round(draft.dueDay || 1), 1, 31),
          category: draft.category || 'otros',
        };
        change((bills) =>
          bills.some(({ id }) => id === saved.id)
            ? bills.map((one) => (one.id === saved.id ? saved : one))
            : [...bills, saved],
        );
      }}
      onDelete={
        bill
          ? () => {
              const place = look.app.coupleBudget.recurring.findIndex(({ id }) => id === bill.id);
              change((bills) => withoutId(bills, bill.id));
              onClose();
              offerUndo(t('couple.bills.removed', { name: bill.label }), () =>
                change((bills) => {
                  const others = withoutId(bills, bill.id);
                  return [...others.slice(0, place), bill, ...others.slice(place)];
                }),
              );
            }
          : undefined
      }
    />
  );
}

/** "Vence hoy", "En 3 días", "Venció ayer". */
const whenDue = (days: number): string =>
  days === 0
    ? t('couple.bills.today')
    : t(days > 0 ? 'couple.bills.in' : 'couple.bills.ago', { count: Math.abs(days) });

/**
 * Regular bills such as rent and electricity: who pays them, and a button that adds one as a shared expense when it is
 * due.
 */
export function Bills({ look }: { look: CoupleLook }) {
  const { app, write, groupId } = look;
  const { recurring } = app.coupleBudget;
  const today = useToday();
  const { canRemind, allow } = useCanRemind();
  const { ink } = useAccentColours();
  const { textSecondary } = useColors();
  const [edited, setEdited] = useState<CoupleRecurringBill | 'new' | null>(null);
  // The partner may change it while its sheet is open.
  const opened = edited === 'new' ? null : (recurring.find(({ id }) => id === edited?.id) ?? edited);
  const monthly = recurringMonthlyTotal(recurring);
  // Bills that are due come first, followed by the next ones.
  const bills = recurringDueSoon(recurring, { today })
    .map((bill) => {
      const isBookedOn = (day: DayKey) => isBooked(app.coupleLedger, groupId, bill, day, recurring);
      const due = dueToShow(bill, today, isBookedOn);
      return { bill, due, away: daysBetween(today, due), booked: isBookedOn(due) };
    })
    .sort((a, b) => Number(a.booked) - Number(b.booked) || (a.booked ? 0 : a.away - b.away));
  const book = ({ bill, due }: (typeof bills)[number]) => {
    const { label, amount, paidBy, splitMode, category } = bill;
    const split = splitOf(splitMode, amount, paidBy, app.coupleBudget);
    noteShared(app, { label, amount, paidBy, split, category, date: due }, billEntryId(groupId, bill, due));
  };
  return (
    <>
      <Heading right={monthly > 0 ? t('couple.bills.monthly', { amount: write(monthly) }) : undefined}>
        {t('couple.bills.title')}
      </Heading>
      <Panel>
        {recurring.length ? null : (
          <Inset>
            <Words tone="secondary">{t('couple.bills.why')}</Words>
          </Inset>
        )}
        {bills.map((one) => {
          const { bill, away, booked } = one;
          const pays = t(`couple.pays.${bill.paidBy}`, { name: partnerName(look) });
          const note = facts(booked ? null : whenDue(away), `${pays}, ${t(`couple.how.${bill.splitMode}`)}`);
          return (
            <Thing
              key={bill.id}
              leading={
                <Words as="numeric" lines={1} center color={booked ? textSecondary : ink} style={styles.day}>
                  {bill.dueDay}
                </Words>
              }
              title={bill.label}
              label={`${bill.label}, ${write(bill.amount)}, ${note}`}
              note={note}
              trailing={null}
              action={
                <View style={styles.end}>
                  <Words as="numeric">{write(bill.amount)}</Words>
                  {!booked && (
                    <PillButton
                      filled
                      title={t('couple.bills.log')}
                      label={t('couple.bills.logNamed', { name: bill.label })}
                      onPress={() => book(one)}
                    />
                  )}
                </View>
              }
              onPress={() => setEdited(recurring.find(({ id }) => id === bill.id) ?? null)}
            />
          );
        })}
        <Thing icon="add" title={t('couple.bills.add')} trailing={null} onPress={() => setEdited('new')} />
      </Panel>
      {recurring.length > 0 && !canRemind && (
        <Remark icon="notifications-off-outline" onPress={() => allow()}>
          {t('couple.bills.silent')}
        </Remark>
      )}
      <BillSheet look={look} bill={opened} visible={edited !== null} onClose={() => setEdited(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  day: { minWidth: 24, fontSize: 18 },
  /** A large amount is placed above the button. */
  end: {
    maxWidth: 150,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: spacing.md,
    rowGap: spacing.xs,
  },
});
