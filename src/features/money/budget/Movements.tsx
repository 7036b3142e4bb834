import { StyleSheet, View } from 'react-native';
import { isRecord } from '#/core/read';
import { facts } from '#/core/text';
import { categoryLook } from '#/data/money/categories';
import { fmtMoney } from '#/i18n/money';
import { pickText } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { catDisplayLabel, findCategory } from '#/rules/money/category';
import type { Movement } from '#/rules/money/movements';
import type { Budget } from '#/rules/money/record';
import { showOptionSheet } from '#/services/optionSheet';
import { removeMovement } from '#/state/actions/money';
import { useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Lying } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const wordsOf = (value: unknown) => (isRecord(value) ? pickText(value as { es?: string; en?: string }) : '');

/** What a movement is called: by its note, by the feature that booked it, or by its category. */
function nameOf({ kind, entry }: Movement, { categories }: Budget): string {
  const origin = isRecord(entry.origin) ? wordsOf(entry.origin.note) || wordsOf(entry.origin.label) : '';
  const usual =
    kind === 'income'
      ? tx(`budget.income.src.${entry.source}`)
      : catDisplayLabel(findCategory(categories, entry.category)) || entry.category;
  return entry.note || origin || usual;
}

const iconOf = ({ kind, entry }: Movement): string => {
  if (kind === 'transfer') return 'swap-horizontal';
  return kind === 'income' ? 'arrow-down' : categoryLook(entry.category).icon;
};

/** Movements that lie behind, one a row; a tap tells more of one and can take it out. */
export function Movements({ items, budget }: { items: readonly Movement[]; budget: Budget }) {
  return (
    <Lying>
      {items.map((item) => (
        <Row key={`${item.kind}-${item.entry.id}`} item={item} budget={budget} />
      ))}
    </Lying>
  );
}

function Row({ item, budget }: { item: Movement; budget: Budget }) {
  const app = useAppNow();
  const { divider } = useColors();
  const { ink } = useAccentColours();
  const { kind, entry } = item;
  const name = nameOf(item, budget);
  const isIncome = kind === 'income';
  const amount = `${isIncome ? '+' : ''}${fmtMoney(entry.amount, budget.currency)}`;
  const remove = () =>
    withUndo(app, t('budget.ledger.removed', { name }), () =>
      removeMovement(app, isIncome ? 'income' : 'expense', entry.id),
    );
  const open = () =>
    showOptionSheet({
      title: name,
      message: facts(
        amount,
        formatDate(entry.date),
        kind === 'income' ? '' : catDisplayLabel(findCategory(budget.categories, entry.category)),
      ),
      icon: iconOf(item),
      options: [
        { label: t('budget.ledger.remove'), icon: 'trash-outline', tone: 'destructive', onPress: remove },
      ],
    });
  return (
    <Tappable
      onPress={open}
      accessibilityLabel={facts(name, amount, formatDate(entry.date))}
      ripple={divider}
      scaleTo={0.98}
      style={styles.row}
    >
      <Icon name={iconOf(item)} size={20} color={ink} style={styles.icon} />
      <Words as="h4" lines={1} style={styles.name}>
        {name}
      </Words>
      <Words as="h4" color={isIncome ? ink : undefined}>
        {amount}
      </Words>
    </Tappable>
  );
}

/** What the month's movements add up to. */
export function Totals({ income, spent, currency }: { income: number; spent: number; currency: string }) {
  return (
    <View style={styles.totals}>
      <Words as="bodySmall" tone="secondary">
        {t('budget.ledger.totals', {
          income: fmtMoney(income, currency),
          spent: fmtMoney(spent, currency),
          net: fmtMoney(income - spent, currency),
        })}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 46,
    paddingHorizontal: spacing.cardPad,
  },
  icon: { width: 24 },
  name: { flex: 1 },
  totals: { paddingHorizontal: spacing.cardPad },
});
