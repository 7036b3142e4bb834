/*
 * Lists movements as rows and opens the tapped one in a details sheet. The list component holds
 * the opened movement: a tap sets it, and closing the sheet sets it back to null. Rows keep no
 * state of their own and only turn a movement into an icon, a name and an amount.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { facts } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { formatDate } from '#/i18n/time';
import type { Movement } from '#/rules/money/budget/movements';
import type { Budget } from '#/rules/money/record';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { FlatPanel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { MovementSheet } from '../ledger/MovementSheet';
import { movementIcon, movementName } from '../movement';

/** A list of movements. A tap opens one with all details, where it can also be deleted. */
export function Movements({ items, budget }: { items: readonly Movement[]; budget: Budget }) {
  const [opened, setOpened] = useState<Movement | null>(null);
  // The row key joins kind and id, so entries of different kinds may share an id without clashing.
  return (
    <>
      <FlatPanel>
        {items.map((item) => (
          <Row
            key={`${item.kind}-${item.entry.id}`}
            item={item}
            budget={budget}
            onPress={() => setOpened(item)}
          />
        ))}
      </FlatPanel>
      <MovementSheet of={opened} budget={budget} onClose={() => setOpened(null)} />
    </>
  );
}

/**
 * The date is only spoken, as part of the accessibility label. On screen a row shows just icon,
 * name and amount.
 */
function Row({ item, budget, onPress }: { item: Movement; budget: Budget; onPress: () => void }) {
  const { divider } = useColors();
  const { ink } = useAccentColours();
  const { kind, entry } = item;
  const name = movementName(item, budget.categories);
  const isIncome = kind === 'income';
  // Only income gets a sign added. Other kinds show the formatted amount as it is.
  const amount = `${isIncome ? '+' : ''}${fmtMoney(entry.amount, budget.currency)}`;
  return (
    <Tappable
      onPress={onPress}
      accessibilityLabel={facts(name, amount, formatDate(entry.date))}
      ripple={divider}
      scaleTo={0.98}
      style={styles.row}
    >
      <Icon name={movementIcon(item)} size={20} color={ink} style={styles.icon} />
      <Words as="h4" lines={1} style={styles.name}>
        {name}
      </Words>
      <Words as="h4" color={isIncome ? ink : undefined}>
        {amount}
      </Words>
    </Tappable>
  );
}

/**
 * The fixed icon width lines the names up, and the flexible name takes the remaining width, which
 * pushes the amounts to the right edge.
 */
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
});
