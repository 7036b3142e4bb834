import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import { type DayKey, dayKey, monthOf } from '#/core/days';
import { facts, withinSentence } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t, tx } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { money } from '#/rules/money/amount';
import { type Calculator, calculatorFrom, resultOf } from '#/rules/money/calculator';
import { catDisplayLabel, findCategory } from '#/rules/money/category';
import { type MonthNow, monthNow } from '#/rules/money/now';
import { INCOME_SOURCE_KEYS, type IncomeSource } from '#/rules/money/record';
import { expectedSalary, looksLikeSalary } from '#/rules/money/summary';
import { mostUsed } from '#/rules/money/usual';
import { aiParseMoney } from '#/services/ai/prompts/moneyReading';
import { saveMerchantRule } from '#/services/merchantRules';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { isProxyConfigured } from '#/services/proxy';
import { showToast } from '#/services/toast';
import { type BookedExpenses, bookExpenses, bookIncome } from '#/state/actions/money';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Bar } from '#/ui/charts/Progress';
import { ChoicePill, PillChoice } from '#/ui/choices/PillChoice';
import { Segments } from '#/ui/choices/Segments';
import { DateTimeField } from '#/ui/fields/DateTimeField';
import { LargeAmount } from '#/ui/fields/LargeAmount';
import { NumberPad } from '#/ui/fields/NumberPad';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { useOnce } from '#/ui/secondTap';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useOpenings } from '#/ui/sheets/useOpenings';
import { Fold } from '#/ui/surfaces/Fold';
import { Composer } from '#/ui/talk/Composer';
import { Strong, Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';
import { categoryFace } from '../categoryFace';
import { leftInWords } from '../leftInWords';
import { CalculatorPad } from './CalculatorPad';
import { type ReadReceipt, useReceipt } from './useReceipt';

export type RegisterMode = 'expense' | 'income' | 'voice' | 'receipt';

type Props = {
  /** How to enter the amount; null while the sheet is closed. */
  mode: RegisterMode | null;
  onClose: () => void;
  /** Called with the expenses that were added, to comment on them. */
  onBooked?: (booked: BookedExpenses) => void;
};

/** Adds expenses and incomes: typed, spoken or from the photo of a receipt. */
export function RegisterSheet({ mode, ...props }: Props) {
  const { height } = useWindowDimensions();
  const opened = useOpenings(mode);
  const start = useKept(mode) ?? 'expense';
  return (
    <BottomSheet
      visible={mode !== null}
      onClose={props.onClose}
      accessibilityLabel={t('budget.register.title')}
      snapPoints={[Math.round(height * 0.92)]}
    >
      <Register key={opened} start={start} {...props} />
    </BottomSheet>
  );
}

type Draft = {
  /** The typed digits, with a point as decimal mark. */
  typed: string;
  category: string | null;
  note: string;
  day: DayKey | null;
  sentence: string;
  /** Null until one is chosen. */
  source: IncomeSource | null;
  recurring: boolean;
};

const NOTHING: Draft = {
  typed: '',
  category: null,
  note: '',
  day: null,
  sentence: '',
  source: null,
  recurring: false,
};

function Register({ start, onClose, onBooked }: Omit<Props, 'mode'> & { start: RegisterMode }) {
  const app = useApp();
  const { budget } = app;
  const today = useToday();
  const month = monthNow(app, today);
  const usual = mostUsed(month.categories, budget.expenses, today);
  const { draft, change, clear } = useDraft(NOTHING, 'money-register');
  const { once, busy } = useOnce();
  const [isIncome, setIncome] = useState(start === 'income');
  const [isSaying, setSaying] = useState(start === 'voice');
  const [hasMore, setMore] = useState(false);
  const [receipt, setReceipt] = useState<ReadReceipt | null>(null);
  const [reckoning, setReckoning] = useState<Calculator | null>(null);
  const scan = useReceipt(month.categories, (read) => {
    setReceipt(read);
    setIncome(false);
    change({
      typed: String(read.total),
      category: read.category,
      note: read.merchant ?? t('budget.receipt.name'),
      day: read.date,
    });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once, when the sheet opens
  useEffect(() => {
    if (start === 'receipt') scan.read();
  }, []);

  const { currency } = budget;
  const amount = Number(draft.typed) || 0;
  const chosen = draft.category ?? usual[0]?.key ?? null;
  const expected = expectedSalary(budget);
  const source = draft.source ?? (looksLikeSalary(budget, amount) ? 'salary' : 'extra');

  /** Saves the entry, closes the sheet, and shows what is left of the month with an undo button. */
  function book(deed: () => unknown, message: string) {
    const takeBack = app.undoable(deed);
    clear();
    onClose();
    showToast({
      tone: 'success',
      message: `${message} ${leftInWords(monthNow(app, today), currency)}`,
      action: { label: t('common.undo'), onPress: takeBack },
    });
  }

  function add() {
    if (amount <= 0) {
      showToast({
        title: t('budget.register.noAmount'),
        message: t('budget.register.aboveZero'),
        tone: 'warn',
      });
      return;
    }
    const { note, day, recurring } = draft;
    if (isIncome) {
      book(
        () => bookIncome(app, { amount, source, note, recurring }),
        t('budget.register.noted', { amount: fmtMoney(amount, currency) }),
      );
      return;
    }
    if (receipt?.merchant && chosen) void saveMerchantRule(receipt.merchant, chosen);
    const expense = { amount, category: chosen, note, date: day === today ? null : day };
    book(
      () => {
        const booked = bookExpenses(app, [expense]);
        onBooked?.(booked);
      },
      t('budget.register.noted', { amount: fmtMoney(amount, currency) }),
    );
  }

  /** Finds expenses and incomes in a sentence. If the AI can't read it, the text stays in its field. */
  async function understand() {
    const said = await aiParseMoney(draft.sentence).catch(() => null);
    if (!said) {
      showToast({ message: t('budget.register.unread'), tone: 'error' });
      return;
    }
    const { expenses, incomes } = said;
    const holds = (entry: { amount?: unknown }) => Number(entry.amount) > 0;
    const count = expenses.filter(holds).length + incomes.filter(holds).length;
    if (!count) {
      showToast({ message: t('budget.register.nothing'), tone: 'info' });
      return;
    }
    book(
      () => {
        for (const income of incomes) bookIncome(app, income as object);
        const booked = bookExpenses(app, expenses as object[]);
        if (booked.added.length) onBooked?.(booked);
      },
      t('budget.register.understood', { count }),
    );
  }

  return (
    <View style={styles.form}>
      <Segments
        value={isIncome ? 'income' : 'expense'}
        onChange={(key) => setIncome(key === 'income')}
        segments={[
          { key: 'expense', label: t('budget.log.expense') },
          { key: 'income', label: t('budget.log.income') },
        ]}
      />
      {isSaying ? (
        <Composer
          text={draft.sentence}
          onText={(sentence) => change({ sentence })}
          onSend={() => once(understand)}
          busy={busy}
          placeholder={t('budget.register.sentence')}
        />
      ) : null}
      <LargeAmount
        value={reckoning?.shown ?? draft.typed}
        currency={currency}
        label={t('budget.register.amount')}
        right={
          <View style={styles.ways}>
            {isSaying ? null : (
              <RoundButton
                icon="mic-outline"
                label={t('budget.register.say')}
                onPress={() => setSaying(true)}
              />
            )}
            {isIncome ? null : scan.isReading ? (
              <ActivityIndicator accessibilityLabel={t('budget.receipt.reading')} />
            ) : (
              <RoundButton icon="receipt-outline" label={t('budget.receipt.title')} onPress={scan.read} />
            )}
          </View>
        }
      />
      {isIncome ? (
        <PillChoice
          label={t('budget.log.source')}
          value={source}
          onChange={(chosenSource) => change({ source: chosenSource })}
          options={INCOME_SOURCE_KEYS.map((key) => ({
            key,
            label: tx(`budget.income.src.${key}`),
            icon: SOURCE_ICONS[key],
          }))}
        />
      ) : null}
      {isIncome && source === 'salary' && expected > 0 ? (
        <Words tone="secondary" aria-live="polite">
          {t('budget.register.salary', { amount: fmtMoney(expected, currency) })}
        </Words>
      ) : null}
      {isIncome ? null : (
        <>
          <Categories
            items={usual}
            value={chosen}
            onChange={(category) => change({ category })}
            hasMore={hasMore}
            onMore={() => setMore(!hasMore)}
          />
          {draft.day && monthOf(draft.day) !== monthOf(today) ? (
            <Words tone="secondary">{t('budget.register.otherMonth', { date: formatDate(draft.day) })}</Words>
          ) : (
            <WhatFollows month={month} category={chosen} amount={amount} currency={currency} />
          )}
          {hasMore || receipt ? null : <Kept draft={draft} today={today} onPress={() => setMore(true)} />}
        </>
      )}
      {receipt ? <ReceiptLines receipt={receipt} currency={currency} onAgain={scan.read} /> : null}
      {hasMore || isIncome ? (
        <TextField
          accessibilityLabel={t('budget.log.note')}
          placeholder={t('budget.register.note')}
          value={draft.note}
          onChangeText={(note) => change({ note })}
        />
      ) : null}
      {isIncome ? (
        <View style={styles.wide}>
          <SwitchRow
            title={t('budget.register.everyMonth')}
            value={draft.recurring}
            onChange={(recurring) => change({ recurring })}
          />
        </View>
      ) : null}
      {hasMore && !isIncome ? (
        <DateTimeField
          mode="date"
          value={draft.day ?? today}
          onChange={(date) => change({ day: dayKey(date) })}
        />
      ) : null}
      {hasMore && !isIncome ? (
        <View style={[styles.ways, styles.wrapped]}>
          <PillButton
            icon="calculator-outline"
            title={t('budget.register.reckon')}
            onPress={() => {
              setMore(false);
              setReckoning(calculatorFrom(draft.typed));
            }}
          />
          <PillButton
            icon="document-text-outline"
            title={t('budget.register.statement')}
            onPress={() => {
              onClose();
              navigate('Budget', { openImport: true });
            }}
          />
          {routeVisible('Debt') ? (
            <PillButton
              icon="scan-outline"
              title={t('budget.register.installments')}
              onPress={() => {
                onClose();
                navigate('Debt', { scan: true });
              }}
            />
          ) : null}
          {isProxyConfigured() ? (
            <PillButton
              icon="mail-outline"
              title={t('budget.inbox.title')}
              onPress={() => {
                onClose();
                navigate('Budget', { openInbox: true });
              }}
            />
          ) : null}
        </View>
      ) : null}
      {hasMore ? null : reckoning ? (
        <CalculatorPad
          value={reckoning}
          onChange={(next) => {
            setReckoning(next);
            change({ typed: resultOf(next) });
          }}
          onDone={() => setReckoning(null)}
        />
      ) : (
        <NumberPad value={draft.typed} onChange={(typed) => change({ typed })} />
      )}
      <PrimaryButton
        size="lg"
        fullWidth
        leadingIcon="checkmark"
        title={t(isIncome ? 'budget.register.addIncome' : 'budget.register.addExpense')}
        onPress={() => once(add)}
      />
    </View>
  );
}

/**
 * A day or note kept from an unfinished entry is shown, so that the user doesn't book to another day without noticing.
 */
function Kept({ draft, today, onPress }: { draft: Draft; today: DayKey; onPress: () => void }) {
  const words = facts(draft.day && draft.day !== today && formatDate(draft.day), draft.note);
  return words ? (
    <View style={styles.ways}>
      <ChoicePill chosen role="button" icon="create-outline" label={words} onPress={onPress} />
    </View>
  ) : null;
}

const SOURCE_ICONS: Record<IncomeSource, string> = {
  salary: 'briefcase',
  extra: 'cash',
  freelance: 'laptop',
  sale: 'pricetags',
  gift: 'gift',
  refund: 'return-down-back',
  interest: 'trending-up',
  other: 'ellipsis-horizontal',
};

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
    ? [category.limit, category.spent]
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

const MOST_LINES = 12;

function ReceiptLines({
  receipt,
  currency,
  onAgain,
}: {
  receipt: ReadReceipt;
  currency: string;
  onAgain: () => void;
}) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.receipt}>
      <Words as="h4">{facts(receipt.merchant, receipt.date && formatDate(receipt.date))}</Words>
      {receipt.lines.length ? (
        <Fold lying title={t('budget.receipt.lines', { count: receipt.lines.length })}>
          {receipt.lines.slice(0, MOST_LINES).map(({ concept, amount }, at) => (
            <View key={at} style={styles.line}>
              <Words as="bodySmall" style={styles.grow}>
                {concept}
              </Words>
              <Words as="bodySmall">{amount === null ? '' : fmtMoney(amount, currency)}</Words>
            </View>
          ))}
        </Fold>
      ) : null}
      <Words as="caption" tone="secondary">
        {t('budget.receipt.notKept')}
      </Words>
      <Words as="h4" color={ink} onPress={onAgain}>
        {t('budget.receipt.again')}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.md },
  ways: { flexDirection: 'row', gap: spacing.sm },
  wrapped: { flexWrap: 'wrap' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  follows: { gap: spacing.sm },
  receipt: { gap: spacing.xs },
  line: { flexDirection: 'row', gap: spacing.sm, paddingHorizontal: spacing.cardPad, paddingBottom: 4 },
  grow: { flex: 1 },
  wide: { marginHorizontal: -spacing.cardPad },
});
