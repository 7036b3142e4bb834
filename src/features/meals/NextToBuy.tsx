import { StyleSheet, View } from 'react-native';
import { shoppingAmount } from '#/rules/meals/pantryWords';
import type { ShoppingItem } from '#/rules/meals/record';
import { toggleBought } from '#/state/actions/shopping';
import { useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tick } from '#/ui/choices/Tick';
import { Words } from '#/ui/text/Words';

/** Products that are still to be bought; a tap marks one as bought. */
export function NextToBuy({ items, color }: { items: readonly ShoppingItem[]; color: string }) {
  const app = useAppNow();
  const { ink } = useAccentColours(color);
  return items.map((item) => (
    <View key={item.id} style={styles.row}>
      <Tick done={false} size={28} label={item.name} onPress={() => toggleBought(app, item.id)} />
      <Words as="h4" lines={1} style={styles.name}>
        {item.name}
      </Words>
      <Words as="bodySmall" color={ink}>
        {shoppingAmount(item)}
      </Words>
    </View>
  ));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 32 },
  name: { flex: 1 },
});
