import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, dayKey, monthOf } from '#/core/days';
import { facts, withinSentence } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { money } from '#/rules/money/amount';
import { mostUsed, usualCategory } from '#/rules/money/budget/usual';
import { catDisplayLabel, findCategory } from '#/rules/money/category';
import { leftIn, type MonthNow } from '#/rules/money/thisMonth/now';
import { saveMerchantRule } from '#/services/merchantRules';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { isProxyConfigured } from '#/services/proxy';
import { type BookedExpenses, bookExpenses } from '#/state/actions/money';
import { useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Bar } from '#/ui/charts/Progress';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { DateTimeField } from '#/ui/fields/DateTimeField';
import { TextField } from '#/ui/fields/TextField';
import { Strong, Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { categoryFace } from '../categoryFace';
import type { Entry, EntryForm } from './entry';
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
      <Categories
        items={usual}
        value={category}
        onChange={(key) => change({ category: key })}
        hasMore={hasMore}
        onMore={() => setMore(!hasMore)}
      />
      {day && monthOf(day) !== monthOf(today) ? (
        <Words tone="secondary">{t('budget.register.otherMonth', { date: formatDate(day) })}</Words>
      ) : (
        <WhatFollows month={month} category={category} amount={amount} currency={currency} />
      )}
      {hasMore || receipt ? null : <Kept entry={entry} today={today} onPress={() => setMore(true)} />}
      {receipt ? <ReceiptLines receipt={receipt} onAgain={onPhoto} /> : null}
      {hasMore ? (
        <>
          <TextField
            accessibilityLabel={t('budget.log.note')}
            placeholder={t('budget.register.note')}
            value={note}
            onChangeText={(text) => change({ note: text })}
          />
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
      {isProxyConfigured() ? (
        <PillButton
          icon="mail-outline"
          title={t('budget.inbox.title')}
          onPress={leaveFor(() => navigate('Budget', { openInbox: true }))}
        />
      ) : null}
    </View>
  );
}

/**
 * A day or note kept from an unfinished entry is shown, so that the user doesn't book to another day without noticing.
 */
function Kept({ entry, today, onPress }: { entry: Entry; today: DayKey; onPress: () => void }) {
  const words = facts(entry.day && entry.day !== today && formatDate(entry.day), entry.note);
  return words ? (
    <View style={styles.kept}>
      <ChoicePill chosen role="button" icon="create-outline" label={words} onPress={onPress} />
    </View>
  ) : null;
}

/** As many as fit on two lines, together with the button that shows all. */
const MOST_AT_ONCE = 5;

function Categories({
  items,
  value,
  onChange,
  hasMore,
  onMore,
}: {
  items: MonthNow['categories'] | readonly MonthNow['categories'][number][];
  value: string | null;
  onChange: (key: string) => void;
  hasMore: boolean;
  onMore: () => void;
}) {
  const first = items.slice(0, MOST_AT_ONCE);
  const own = first.some(({ key }) => key === value) ? undefined : findCategory(items, value);
  const shown = hasMore ? items : own ? [...first.slice(0, -1), own] : first;
  return (
    <View role="radiogroup" aria-label={t('budget.log.category')} style={styles.pills}>
      {shown.map((category) => {
        const { name, icon } = categoryFace(category);
        return (
          <ChoicePill
            key={category.key}
            role="radio"
            label={name}
            icon={icon}
            chosen={category.key === value}
            onPress={() => onChange(category.key)}
          />
        );
      })}
      <ChoicePill
        role="button"
        label=""
        spoken={t(hasMore ? 'budget.register.less' : 'budget.register.more')}
        icon={hasMore ? 'chevron-up' : 'ellipsis-horizontal'}
        onPress={onMore}
      />
    </View>
  );
}

/** What the entry leaves of its category's limit, or of the whole month if the category has none. */
function WhatFollows({
  month,
  category: key,
  amount,
  currency,
}: {
  month: MonthNow;
  category: string | null;
  amount: number;
  currency: string;
}) {
  const category = findCategory(month.categories, key);
  const isLimited = category !== undefined && category.limit > 0;
  const [limit, spent] = isLimited
    ? [category.limit, money(category.limit - leftIn(month, category))]
    : [month.availBase, money(month.availBase - month.availableAfterCommitted)];
  if (limit <= 0) return null;
  const left = money(limit - spent - amount);
  const where = isLimited
    ? t('budget.register.in', { name: withinSentence(catDisplayLabel(category)) })
    : t('budget.register.inMonth');
  return (
    <View style={styles.follows}>
      <Bar share={spent / limit} next={amount / limit} pace={month.pace} />
      <Words tone={left < 0 ? 'danger' : 'secondary'} aria-live="polite">
        {t(left < 0 ? 'budget.register.over' : amount > 0 ? 'budget.register.left' : 'budget.register.now')}{' '}
        <Strong>{fmtMoney(Math.abs(left), currency)}</Strong> {where}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  kept: { flexDirection: 'row' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  follows: { gap: spacing.sm },
});
