import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { recipeWord } from '#/data/meals/recipeWords';
import { t } from '#/i18n/t';
import { avoidedIn } from '#/rules/food/avoided';
import { compareWithPantry, type Recipe } from '#/rules/meals/recipes';
import { useDishImage } from '#/services/meals/images';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { DishWindow } from './Dish';

const GAP = 12;

/** A dish with its photo, and a warning if it contains something the user avoids. */
const RecipeCard = memo(function RecipeCard({
  recipe,
  width,
  onPress,
}: {
  recipe: Recipe;
  width: number;
  onPress: (recipe: Recipe) => void;
}) {
  const { avoidedFood, pantry } = useApp();
  const { dangerInk } = useColors();
  const { name, original = '', ingredients, thumb, area, category } = recipe;
  const found = useDishImage(name);
  const { home } = compareWithPantry(recipe, pantry, useToday());
  const labels = avoidedIn(
    avoidedFood,
    `${name} · ${original}`,
    ingredients.map((one) => one.name),
  );
  return (
    <ScalePressable dim={0.85} onPress={() => onPress(recipe)} style={[styles.card, { width }]}>
      <DishWindow recipe={recipe} uri={thumb ?? found} width={width} />
      <View style={styles.words}>
        <Words as="h4" lines={2}>
          {name}
        </Words>
        {labels.length > 0 ? (
          <View style={styles.warning}>
            <Icon name="hand-left" size={14} color={dangerInk} />
            <Words as="caption" tone="danger" style={styles.shrink}>
              {t('food.avoided', { labels: labels.join(', ') })}
            </Words>
          </View>
        ) : (
          <Words as="bodySmall" tone="secondary" lines={1}>
            {home.length > 0
              ? t('recipes.atHome', { home: home.length, all: ingredients.length })
              : recipeWord(area || category)}
          </Words>
        )}
      </View>
    </ScalePressable>
  );
});

/** Recipe cards in a grid, two in a row on a phone. */
export function RecipeGrid({
  recipes,
  onPress,
}: {
  recipes: readonly Recipe[];
  onPress: (recipe: Recipe) => void;
}) {
  const [room, setRoom] = useState(388);
  const isLarge = useIsTextLarge();
  const columns = isLarge ? Math.max(1, Math.floor(room / 330)) : Math.max(2, Math.round(room / 220));
  const width = Math.floor((room - GAP * (columns - 1)) / columns);
  return (
    <View
      style={styles.grid}
      onLayout={({ nativeEvent }) => setRoom((last) => nativeEvent.layout.width || last)}
    >
      {recipes.map((recipe) => (
        <RecipeCard key={recipe.id} recipe={recipe} width={width} onPress={onPress} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', columnGap: GAP, rowGap: 16 },
  card: { gap: spacing.sm },
  words: { gap: 2, paddingHorizontal: spacing.cardPad },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  shrink: { flexShrink: 1 },
});
