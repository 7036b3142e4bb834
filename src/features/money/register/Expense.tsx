import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey, monthOf } from '#/core/days';
import { withinSentence } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { money } from '#/rules/money/amount';
import { mostUsed, usualCategory } from '#/rules/money/budget/usual';
import { catDisplayLabel, findCategory } from '#/rules/money/category';
import { leftIn, type MonthNow, standingOf } from '#/rules/money/thisMonth/now';
import { beyondPlans } from '#/rules/money/thisMonth/planned';
import { saveMerchantRule } from '#/services/merchantRules';
import { flagEnabled, routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { isProxyConfigured } from '#/services/proxy';
import { type BookedExpenses, bookExpenses } from '#/state/actions/money';
import { useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Bar } from '#/ui/charts/Progress';
import { DateTimeField } from '#/ui/fields/DateTimeField';
import { Strong, Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { categoryFace } from '../categoryFace';
import { Choices, Kept, NoteField } from './Choices';
import type { EntryForm } from './entry';
import { ReceiptLines } from './ReceiptLines';
import type { ReadReceipt } from './useReceipt';

/** The category of an expense and what it leaves of the month. Note, day and other ways in are folded away. */
export function Expense({
  entry,
  amount,
  currency,
  change,
  onAdd,
  month,
  receipt,
  pad,
  onPhoto,
  onReckon,
  onClose,
  onBooked,
}: EntryForm & {
  month: MonthNow;
  receipt: ReadReceipt | null;
  pad: ReactNode;
  /** Takes another photo of the receipt. */
  onPhoto: () => void;
  /** Opens the calculator instead of the number pad. */
  onReckon: () => void;
  onClose: () => void;
  onBooked: (booked: BookedExpenses) => void;
}) {
  const app = useAppLater();
  const today = useToday();
  const [hasMore, setMore] = useState(false);
  const usual = mostUsed(app.budget, today);
  const category = entry.category ?? usualCategory(app.budget, today);
  const { note, day } = entry;

  const add = () => {
    if (receipt?.merchant && category) void saveMerchantRule(receipt.merchant, category);
    onBooked(bookExpenses(app, [{ amount, category, note, date: day === today ? null : day }]));
  };
  return (
    <>
      <Choices
        label={t('budget.log.category')}
        options={usual.map((one) => {
          const { name, icon } = categoryFace(one);
          return { key: one.key, label: name, icon };
        })}
        most={MOST_AT_ONCE}
        value={category}
        onChange={(key) => change({ category: key })}
        hasMore={hasMore}
        onMore={() => setMore(!hasMore)}
        more={t('budget.register.more')}
      />
      {day && monthOf(day) !== monthOf(today) ? (
        <Words tone="secondary">{t('budget.register.otherMonth', { date: formatDate(day) })}</Words>
      ) : (
        <WhatFollows
          month={month}
          category={category}
          amount={amount}
          {...beyondPlans(app, { note, amount, category }, today)}
          currency={currency}
        />
      )}
      {hasMore || receipt ? null : (
        <Kept told={[day && day !== today && formatDate(day), note]} onPress={() => setMore(true)} />
      )}
      {receipt ? <ReceiptLines receipt={receipt} onAgain={onPhoto} /> : null}
      {hasMore ? (
        <>
          <NoteField note={note} onChange={(text) => change({ note: text })} />
          <DateTimeField
            mode="date"
            value={day ?? today}
            onChange={(date) => change({ day: dayKey(date) })}
          />
          <OtherWays
            onReckon={() => {
              setMore(false);
              onReckon();
            }}
            onLeave={onClose}
          />
        </>
      ) : (
        pad
      )}
      <PrimaryButton
        size="lg"
        fullWidth
        leadingIcon="checkmark"
        title={t('budget.register.addExpense')}
        onPress={() => onAdd(add)}
      />
    </>
  );
}

/** The calculator, and the screens that read many expenses at once. */
function OtherWays({ onReckon, onLeave }: { onReckon: () => void; onLeave: () => void }) {
  const leaveFor = (open: () => void) => () => {
    onLeave();
    open();
  };
  return (
    <View style={styles.ways}>
      <PillButton icon="calculator-outline" title={t('budget.register.reckon')} onPress={onReckon} />
      <PillButton
        icon="document-text-outline"
        title={t('budget.register.statement')}
        onPress={leaveFor(() => navigate('Budget', { openImport: true }))}
      />
      {routeVisible('Debt') ? (
        <PillButton
          icon="scan-outline"
          title={t('budget.register.installments')}
          onPress={leaveFor(() => navigate('Debt', { scan: true }))}
        />
      ) : null}
      {isProxyConfigured() && flagEnabled('server.inbox') ? (
        <PillButton
          icon="mail-outline"
          title={t('budget.inbox.title')}
          onPress={leaveFor(() => navigate('Budget', { openInbox: true }))}
        />
      ) : null}
    </View>
  );
}

/** As many as fit on two lines, together with the button that shows all. */
const MOST_AT_ONCE = 5;

/**
 * What the entry leaves of its category's limit, or of the whole month if the category has none. Always one line: the keys
 * below stay where they are while somebody types.
 */
function WhatFollows({
  month,
  category: key,
  amount,
  ofMonth,
  ofCategory,
  currency,
}: {
  month: MonthNow;
  category: string | null;
  amount: number;
  /** What of it isn't set aside yet. */
  ofMonth: number;
  ofCategory: number;
  currency: string;
}) {
  const category = findCategory(month.categories, key);
  const isLimited = category !== undefined && category.limit > 0;
  const [limit, spent] = isLimited
    ? [category.limit, money(category.limit - leftIn(month, category))]
    : [month.availBase, money(month.availBase - month.availableAfterCommitted)];
  if (limit <= 0) return null;
  const added = isLimited ? ofCategory : ofMonth;
  const left = money(limit - spent - added);
  const unspent = isLimited ? money(limit - category.spent) : month.available;
  const standing = standingOf({ available: money(unspent - amount), availableAfterCommitted: left });
  const where = isLimited
    ? t('budget.register.in', { name: withinSentence(catDisplayLabel(category)) })
    : t('budget.register.inMonth');
  return (
    <View style={styles.follows}>
      <Bar share={spent / limit} next={Math.max(0, added) / limit} pace={month.pace} />
      <Words tone={left < 0 ? 'danger' : 'secondary'} lines={1} aria-live="polite">
        {t(`budget.register.${standing === 'left' && !amount ? 'now' : standing}`)}{' '}
        <Strong>{fmtMoney(Math.abs(left), currency)}</Strong> {where}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  follows: { gap: spacing.sm },
});
