import { StyleSheet, View } from 'react-native';
import { categoryLook } from '#/data/money/categories';
import { currencySymbol, fmtMoney, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { money, readMoney, total } from '#/rules/money/amount';
import { categoryName } from '#/rules/money/category';
import type { BudgetCategory } from '#/rules/money/record';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { AmountField } from '#/ui/fields/LargeAmount';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { keysWithAmount, type OwnAmounts } from './questions';

/** What the user spends in each category; savings are whatever the income leaves. */
export function AmountRows({
  income,
  expected,
  currency,
  categories,
  amounts,
  onChange,
}: {
  income: number;
  /** The monthly spending that the amounts were suggested from, or 0. */
  expected: number;
  currency: string;
  /** Those of the present budget. */
  categories: readonly BudgetCategory[];
  amounts: OwnAmounts;
  onChange: (part: OwnAmounts) => void;
}) {
  const { ink } = useAccentColours();
  const keys = keysWithAmount(categories);
  const spent = total(keys.map((key) => readMoney(amounts[key])));
  const isOver = income > 0 && spent > income;
  return (
    <>
      <View style={styles.words}>
        <Words as="h3">{t('budget.amounts.question')}</Words>
        <Words tone="secondary">
          {expected
            ? t('budget.amounts.suggested', { amount: fmtWhole(expected, currency) })
            : t('budget.amounts.help')}
        </Words>
      </View>
      <Panel>
        {keys.map((key) => {
          const label = categoryName(categories, key);
          return (
            <Inset key={key} style={styles.row}>
              <Icon name={categoryLook(key).icon} size={20} color={ink} />
              <Words as="h4" style={styles.grow}>
                {label}
              </Words>
              <AmountField
                size="numeric"
                thousands
                value={amounts[key]}
                onChange={(amount) => onChange({ [key]: amount })}
                unit={currencySymbol(currency)}
                label={t('budget.amounts.spoken', { label })}
              />
            </Inset>
          );
        })}
      </Panel>
      <View style={styles.words}>
        <Sum title={t('budget.amounts.total')} value={fmtMoney(spent, currency)} />
        <Sum
          title={t('budget.amounts.left')}
          value={fmtMoney(money(Math.max(0, income - spent)), currency)}
          isOver={isOver}
        />
        {isOver ? (
          <Words as="bodySmall" tone="danger">
            {t('budget.amounts.over')}
          </Words>
        ) : null}
      </View>
    </>
  );
}

function Sum({ title, value, isOver = false }: { title: string; value: string; isOver?: boolean }) {
  return (
    <View accessible style={styles.row}>
      <Words tone="secondary" style={styles.grow}>
        {title}
      </Words>
      <Words as="h4" tone={isOver ? 'danger' : undefined}>
        {value}
      </Words>
    </View>
  );
}

export const CreateButton = ({ onPress }: { onPress: () => void }) => (
  <PrimaryButton
    size="lg"
    fullWidth
    leadingIcon="checkmark"
    title={t('budget.amounts.create')}
    onPress={onPress}
  />
);

const styles = StyleSheet.create({
  words: { paddingHorizontal: spacing.cardPad, gap: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.xs },
  grow: { flex: 1 },
});
