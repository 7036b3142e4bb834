/*
 * Lists the shared expenses in a bottom sheet and lets each be removed with a confirmation and an
 * undo. The ledger is sorted once, split into open and settled entries, and both groups draw on
 * one common page limit. Rows change nothing themselves but call the actions on `look.app`.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { parseDay } from '#/core/days';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { CoupleLedgerEntry } from '#/rules/money/record';
import { chooseOption } from '#/services/optionSheet';
import { putBackShared, removeShared, settleShared } from '#/state/actions/couple';
import { withUndo } from '#/state/undo';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { type CoupleLook, faceOf } from './useCouple';

const PAGE = 40;

/**
 * Latest day first. The dates are compared as text, so this depends on a format like
 * year-month-day, whose text order is also its time order. Entries without a date count as empty
 * text and come last.
 */
const byDay = (a: CoupleLedgerEntry, b: CoupleLedgerEntry) => (b.date ?? '').localeCompare(a.date ?? '');

function Row({ entry, look }: { entry: CoupleLedgerEntry; look: CoupleLook }) {
  const { id, label, amount, paidBy, split, category, date, settled } = entry;
  const day = parseDay(date);
  const title = label || t('couple.expense.name');
  // Pressing a row leads here, so the question comes first and dismissing it changes nothing. The
  // extra message appears just when `look.groupId` is set.
  const remove = async () => {
    const isSure = await chooseOption({
      title: `${title}, ${look.write(amount)}`,
      message: look.groupId ? t('couple.ledger.removeWhy') : undefined,
      options: [
        { value: true, label: t('couple.ledger.remove'), icon: 'trash-outline', tone: 'destructive' },
      ],
    });
    if (!isSure) return;
    withUndo(
      look.app,
      t('couple.ledger.removed', { name: title }),
      () => removeShared(look.app, id),
      () => {
        // Uses the entry as it was at removal, under its old id. A settled entry needs the second
        // step too, and in this order: it has to be back in the ledger before it can be settled
        // again.
        putBackShared(look.app, entry, id);
        if (settled) settleShared(look.app, [{ ...entry, settled: false }]);
      },
    );
  };
  return (
    <Thing
      icon={category ? faceOf(category).icon : 'people-outline'}
      title={title}
      done={settled}
      note={facts(
        t(`couple.ledger.paid.${paidBy}`, { name: look.name ?? t('couple.someone') }),
        day && writeDate(day, { day: 'numeric', month: 'short' }),
        !settled && t('couple.ledger.share', { amount: look.write(split.me) }),
      )}
      trailing={
        <Words as="numeric" tone={settled ? 'secondary' : undefined}>
          {look.write(amount)}
        </Words>
      }
      onPress={() => void remove()}
      style={{ paddingHorizontal: 0 }}
    />
  );
}

/** All shared expenses: first the open ones, then those that are settled. */
export function LedgerSheet({
  look,
  visible,
  onClose,
}: {
  look: CoupleLook;
  visible: boolean;
  onClose: () => void;
}) {
  const [shown, setShown] = useState(PAGE);
  // Sorts a copy, because `sort` works in place and would reorder the stored ledger.
  const ledger = [...look.app.coupleLedger].sort(byDay);
  const open = ledger.filter(({ settled }) => !settled);
  const settled = ledger.filter((entry) => entry.settled);
  // What the open entries leave of the limit for settled ones. With 30 open and 15 settled
  // entries, a limit of 40 shows all 30 and 10 of the settled; the next page raises it to 80 and
  // shows everything. With 50 open entries the room is 0, and the settled heading is left out as
  // well.
  const room = Math.max(0, shown - open.length);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('couple.ledger.title')} snapPoints={[780]}>
      {ledger.length ? null : <Words tone="secondary">{t('couple.ledger.none')}</Words>}
      {open.slice(0, shown).map((entry) => (
        <Row key={entry.id} entry={entry} look={look} />
      ))}
      {settled.length > 0 && room > 0 && (
        <View>
          <Words as="h3">{t('couple.ledger.settled')}</Words>
          {settled.slice(0, room).map((entry) => (
            <Row key={entry.id} entry={entry} look={look} />
          ))}
        </View>
      )}
      {ledger.length > shown && (
        <PrimaryButton
          variant="ghost"
          title={t('couple.ledger.more')}
          onPress={() => setShown((now) => now + PAGE)}
        />
      )}
    </BottomSheet>
  );
}
