import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { ScannedFood } from '#/rules/food/record';
import { userFoodToScannerFood } from '#/rules/food/scanned';
import { ownVersionOf } from '#/rules/food/userFood';
import { recentItems } from '#/services/food/identify';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { FoodSign } from '../FoodSign';

/** The foods identified last. The list is read each time it is shown, as the latest result is part of it. */
export function RecentsRail({ onPick }: { onPick: (food: ScannedFood) => void }) {
  const colors = useColors();
  const { userFoods } = useApp();
  const [recent, setFoods] = useState<ScannedFood[]>([]);
  // If the user has corrected a food since, the corrected values are shown.
  const foods = recent.map((food) => {
    const own = ownVersionOf(userFoods, food);
    return own ? userFoodToScannerFood(own) : food;
  });
  useEffect(() => void recentItems().then(setFoods, () => {}), []);
  if (!foods.length) return null;
  return (
    <>
      <Heading>{t('food.scanner.recents.title')}</Heading>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.rail}
        contentContainerStyle={styles.row}
      >
        {foods.map((food, at) => (
          <ScalePressable
            key={`${food.code ?? food.name} ${at}`}
            accessibilityLabel={food.name}
            onPress={() => onPick(food)}
            style={[styles.food, { backgroundColor: colors.surface, borderColor: colors.border }]}
          >
            <FoodSign icon="restaurant-outline" image={food.image} size={52} />
            <Words as="caption" lines={2}>
              {food.name}
            </Words>
            {food.kcalPer100g === null ? null : (
              <Words as="caption" tone="secondary">
                {t('food.scanner.recents.kcal100g', { kcal: figure(food.kcalPer100g, 0) })}
              </Words>
            )}
          </ScalePressable>
        ))}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  // The row scrolls up to the edges of the screen.
  rail: { marginHorizontal: -spacing.screenPad, flexGrow: 0 },
  row: { gap: spacing.sm, paddingHorizontal: spacing.screenPad },
  food: { width: 140, gap: spacing.xs, padding: spacing.md, borderRadius: radius.lg, borderWidth: 1 },
});
