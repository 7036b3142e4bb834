import { StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { MACRO } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';

export type Grams = { proteinG: number; carbG: number; fatG: number };

/**
 * Protein, carbohydrates and fat: for each one its field in a food, its key in the day's totals, its colour and its
 * names.
 */
export const MACROS = [
  {
    field: 'proteinG',
    part: 'protein',
    color: MACRO.protein,
    letter: 'macros.proteinShort',
    name: 'food.diary.macro.protein',
  },
  {
    field: 'carbG',
    part: 'carb',
    color: MACRO.carbs,
    letter: 'macros.carbsShort',
    name: 'food.diary.macro.carb',
  },
  { field: 'fatG', part: 'fat', color: MACRO.fat, letter: 'macros.fatShort', name: 'food.diary.macro.fat' },
] as const;

function Part({ grams, color, letter }: { grams: number; color: string; letter: string }) {
  const { ink } = useAccentColours(color);
  return (
    <Words as="caption" color={ink}>
      {`${figure(grams, 0)}${letter}`}
    </Words>
  );
}

/** "24P 41C 9G". Nothing for a food of which only the energy was typed. */
export function MacroGrams(grams: Grams) {
  if (!MACROS.some(({ field }) => round(grams[field]) > 0)) return null;
  const spoken = MACROS.map(({ field, name }) => `${t(name)} ${figure(grams[field], 0)} g`).join(', ');
  return (
    <View style={styles.row} accessible role="img" aria-label={spoken}>
      {MACROS.map(({ field, color, letter }) => (
        <Part key={field} grams={grams[field]} color={color} letter={t(letter)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: spacing.sm, marginTop: 1 } });
