import { memo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { CATEGORY_ORDER } from '#/data/meals/grocery';
import { t } from '#/i18n/t';
import { avoidedIn } from '#/rules/food/avoided';
import { pantryAisleName, shoppingAmount } from '#/rules/meals/pantryWords';
import { dishesWith } from '#/rules/meals/purchases';
import type { ShoppingItem } from '#/rules/meals/record';
import { navigate } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { changeAmount, moveToAisle, removeFromShopping, toggleBought } from '#/state/actions/shopping';
import { type AppState, useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { MoreButton } from '#/ui/buttons/MoreButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHighlightPulse } from '#/ui/usePulse';
import { AmountPill } from './AmountPill';

const MOST_DISHES = 3;

/** Says which dishes a product is for, moves it to another aisle, or removes it. */
function askWhere(app: AppState, { id, name, category, fromMeals }: ShoppingItem): void {
  const remove = () => withUndo(app, t('shopping.removed', { name }), () => removeFromShopping(app, id));
  showOptionSheet({
    title: name,
    options: [
      ...CATEGORY_ORDER.filter((aisle) => aisle !== category).map((aisle) => ({
        label: pantryAisleName(aisle),
        onPress: () => moveToAisle(app, id, aisle),
      })),
      ...(fromMeals ? dishesWith(app.meals, name) : []).slice(0, MOST_DISHES).map((dish) => ({
        label: t('shopping.forDish', { dish }),
        icon: 'restaurant',
        onPress: () => navigate('Meals'),
      })),
      { label: t('shopping.remove'), icon: 'close', onPress: remove },
    ],
  });
}

/** A product on the list. A tap puts it in the cart, a long press shows more options. */
export const ShoppingRow = memo(function ShoppingRow({
  item,
  highlighted,
}: {
  item: ShoppingItem;
  highlighted: ReadonlySet<string>;
}) {
  const app = useAppNow();
  const { modules } = useColors();
  const { avoidedFood } = useApp();
  const { id, name, done, fromMeals } = item;
  const harm = avoidedIn(avoidedFood, name);
  const { animatedStyle } = useHighlightPulse(id, highlighted, { tint: modules.shopping.from });
  const take = () => toggleBought(app, id);
  return (
    <Animated.View style={animatedStyle}>
      <ScalePressable
        onPress={take}
        onLongPress={() => askWhere(app, item)}
        scaleTo={0.99}
        // The checkbox inside the row does the same, so screen readers and the keyboard skip the row itself.
        role="none"
        style={styles.row}
      >
        <Tick done={done} label={name} onPress={take} />
        <View style={styles.name}>
          <Words as="h3" tone={done ? 'secondary' : undefined} style={styles.words}>
            {name}
          </Words>
          {fromMeals && <Icon name="restaurant" size={16} color={modules.meals.ink} />}
          {harm.length > 0 && !done && (
            <Words as="bodySmall" tone="danger">
              {t('food.avoided', { labels: harm.join(', ') })}
            </Words>
          )}
        </View>
        <AmountPill
          text={shoppingAmount(item)}
          name={name}
          quiet={done}
          onStep={(steps) => changeAmount(app, id, steps)}
        />
        <MoreButton
          label={t('shopping.more', { name })}
          color={modules.shopping.ink}
          onPress={() => askWhere(app, item)}
        />
      </ScalePressable>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 6,
    minHeight: 60,
  },
  name: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.sm },
  words: { flexShrink: 1 },
});
