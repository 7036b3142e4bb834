import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { fmtMoney } from '#/i18n/money';
import { t, tx } from '#/i18n/t';
import { expectedSalary, isExpected, looksLikeSalary } from '#/rules/money/budget/summary';
import { INCOME_SOURCE_KEYS, type IncomeSource } from '#/rules/money/record';
import { bookIncome } from '#/state/actions/money';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { TextField } from '#/ui/fields/TextField';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { Words } from '#/ui/text/Words';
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

/** Where an income comes from, and whether it comes every month. */
export function Income({
  entry: { source: chosen, note, recurring },
  amount,
  currency,
  change,
  onAdd,
  pad,
}: EntryForm & { pad: ReactNode }) {
  const app = useApp();
  const expected = expectedSalary(app.budget);
  const source =
    chosen ?? (looksLikeSalary(app.budget, amount, undefined, { orPart: true }) ? 'salary' : 'extra');
  const entry = { id: '', amount, source, note, recurring, date: dayKey() };
  const whatItAdds = () => {
    if (source === 'salary') return 'budget.register.salary';
    return isExpected(app.budget, entry) ? 'budget.register.known' : 'budget.register.besides';
  };
  return (
    <>
      <PillChoice
        label={t('budget.log.source')}
        value={source}
        onChange={(other) => change({ source: other })}
        options={INCOME_SOURCE_KEYS.map((key) => ({
          key,
          label: tx(`budget.income.src.${key}`),
          icon: SOURCE_ICONS[key],
        }))}
      />
      {expected > 0 ? (
        <Words tone="secondary" aria-live="polite">
          {t(whatItAdds(), { amount: fmtMoney(expected, currency) })}
        </Words>
      ) : null}
      <TextField
        accessibilityLabel={t('budget.log.note')}
        placeholder={t('budget.register.note')}
        value={note}
        onChangeText={(text) => change({ note: text })}
      />
      <View style={styles.wide}>
        <SwitchRow
          title={t('budget.register.everyMonth')}
          value={recurring}
          onChange={(isMonthly) => change({ recurring: isMonthly })}
        />
      </View>
      {pad}
      <PrimaryButton
        size="lg"
        fullWidth
        leadingIcon="checkmark"
        title={t('budget.register.addIncome')}
        onPress={() => onAdd(() => bookIncome(app, { amount, source, note, recurring }))}
      />
    </>
  );
}

const styles = StyleSheet.create({ wide: { marginHorizontal: -spacing.cardPad } });
