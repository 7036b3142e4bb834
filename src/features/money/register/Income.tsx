import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { fmtMoney } from '#/i18n/money';
import { t, tx } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { isSalary } from '#/rules/money/budget/monthlies';
import { expectedSalary, isExpected, likelySource } from '#/rules/money/budget/summary';
import { INCOME_SOURCE_KEYS, type IncomeSource } from '#/rules/money/record';
import { bookIncome } from '#/state/actions/ledger';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { DateTimeField } from '#/ui/fields/DateTimeField';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { Words } from '#/ui/text/Words';
import { Choices, Kept, NoteField } from './Choices';
import type { EntryForm } from './entry';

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

/** The usual sources: with the number pad below them, all have room on a small phone. */
const MOST_AT_ONCE = 3;

/** Where an income comes from, and whether it comes every month. */
export function Income({
  entry: { source: chosen, note, day, recurring },
  amount,
  currency,
  change,
  onAdd,
  pad,
}: EntryForm & { pad: ReactNode }) {
  const app = useApp();
  const [hasMore, setMore] = useState(false);
  const expected = expectedSalary(app.budget);
  const source = chosen ?? likelySource(app.budget, { amount, note });
  const entry = { id: '', amount, source, note, recurring, date: day ?? dayKey() };
  const whatItAdds = () => {
    if (isSalary(entry)) return 'budget.register.salary';
    return isExpected(app.budget, entry) ? 'budget.register.known' : 'budget.register.besides';
  };
  return (
    <>
      <Choices
        label={t('budget.log.source')}
        options={INCOME_SOURCE_KEYS.map((key) => ({
          key,
          label: tx(`budget.income.src.${key}`),
          icon: SOURCE_ICONS[key],
        }))}
        most={MOST_AT_ONCE}
        value={source}
        onChange={(other) => change({ source: other })}
        hasMore={hasMore}
        onMore={() => setMore(!hasMore)}
        more={t('budget.register.moreIncome')}
      />
      {expected > 0 ? (
        <Words tone="secondary" aria-live="polite">
          {t(whatItAdds(), { amount: fmtMoney(expected, currency) })}
        </Words>
      ) : null}
      {hasMore ? (
        <>
          <NoteField note={note} onChange={(text) => change({ note: text })} />
          <DateTimeField
            mode="date"
            value={day ?? dayKey()}
            onChange={(date) => change({ day: dayKey(date) })}
          />
          <View style={styles.wide}>
            <SwitchRow
              title={t('budget.register.everyMonth')}
              value={recurring}
              onChange={(isMonthly) => change({ recurring: isMonthly })}
            />
          </View>
        </>
      ) : (
        <>
          <Kept
            told={[
              day && day !== dayKey() && formatDate(day),
              recurring && t('budget.register.everyMonth'),
              note,
            ]}
            onPress={() => setMore(true)}
          />
          {pad}
        </>
      )}
      <PrimaryButton
        size="lg"
        fullWidth
        leadingIcon="checkmark"
        title={t('budget.register.addIncome')}
        onPress={() => onAdd(() => bookIncome(app, { amount, source, note, recurring, dateISO: day }))}
      />
    </>
  );
}

const styles = StyleSheet.create({ wide: { marginHorizontal: -spacing.cardPad } });
