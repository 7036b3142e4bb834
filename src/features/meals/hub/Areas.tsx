import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { t, weekdays } from '#/i18n/t';
import { daysUntilExpiry } from '#/rules/meals/pantry';
import type { Recipe } from '#/rules/meals/recipes';
import type { PantryItem } from '#/rules/meals/record';
import { useDishImage } from '#/services/meals/images';
import { navigate } from '#/services/navigation';
import { mix } from '#/theme/colour';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Pack } from '#/ui/food/Pack';
import { Photo } from '#/ui/people/Photo';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const MOST_PACKS = 5;
const FADING = [1, 0.72, 0.6, 0.5, 0.42];

/** The food that expires next, soonest first. The later it expires, the paler it is drawn. */
export function PantryShelf({ items }: { items: readonly PantryItem[] }) {
  const { surface, textSecondary, modules } = useColors();
  const { accent, ink, track } = useAccentColours(modules.shopping.from);
  const shown = items.slice(0, MOST_PACKS);
  const dayOf = (item: PantryItem) => {
    const left = daysUntilExpiry(item) ?? 0;
    if (left < 0) return t('pantry.badge.expired');
    if (left === 0) return t('common.today').toLowerCase();
    return weekdays('short')[parseDay(item.expiresISO)!.getDay()] ?? '';
  };
  return (
    <ScalePressable
      accessibilityLabel={shown.map((item) => `${item.name}, ${dayOf(item)}`).join('. ')}
      onPress={() => navigate('Pantry')}
    >
      <View style={styles.shelf}>
        {shown.map((item, at) => (
          <View key={item.id} style={styles.pack}>
            <Pack kind={item.category} color={mix(surface, accent, FADING[at]!)} line={surface} size={40} />
          </View>
        ))}
      </View>
      <View style={[styles.board, { backgroundColor: track }]} />
      <View style={styles.shelf}>
        {shown.map((item, at) => (
          <View key={item.id} style={styles.pack}>
            <Words as="caption" color={at ? textSecondary : ink}>
              {dayOf(item)}
            </Words>
          </View>
        ))}
      </View>
    </ScalePressable>
  );
}

function DishPhoto({ recipe }: { recipe: Recipe }) {
  const { modules } = useColors();
  const found = useDishImage(recipe.name);
  return (
    <Photo
      uri={recipe.thumb ?? found}
      icon="restaurant"
      accent={modules.meals.from}
      width={140}
      height={74}
      round={radius.md}
    />
  );
}

/** Three recipes, or two with large text: saved ones and those opened last. */
export function RecipeRow({
  recipes,
  onPress,
}: {
  recipes: readonly Recipe[];
  onPress: (recipe: Recipe) => void;
}) {
  const shown = useIsTextLarge() ? recipes.slice(0, 2) : recipes;
  return (
    <View style={styles.recipes}>
      {shown.map((recipe) => (
        <ScalePressable key={recipe.id} onPress={() => onPress(recipe)} style={styles.recipe}>
          <View style={styles.photo}>
            <DishPhoto recipe={recipe} />
          </View>
          <Words as="caption" lines={2}>
            {recipe.name}
          </Words>
        </ScalePressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  shelf: { flexDirection: 'row', justifyContent: 'space-between' },
  pack: { flex: 1, alignItems: 'center' },
  board: { height: 6, borderRadius: 3, marginBottom: 6 },
  recipes: { flexDirection: 'row', gap: spacing.sm },
  recipe: { flex: 1, gap: 4 },
  photo: { overflow: 'hidden', borderRadius: radius.md, alignItems: 'center' },
});
