import { StyleSheet, View } from 'react-native';
import { DIARY_SLOTS } from '#/data/food/diary';
import { t } from '#/i18n/t';
import { PORTION_SLOTS } from '#/rules/food/portionForm';
import { mealOf } from '#/rules/meals/dayMacros';
import type { MealSlot } from '#/rules/meals/record';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The choice of the meal, with an icon for the time of day. */
export function SlotChoice({ value, onChange }: { value: MealSlot; onChange: (slot: MealSlot) => void }) {
  const colors = useColors();
  const colours = useAccentColours();
  return (
    <View role="radiogroup" style={styles.row}>
      {PORTION_SLOTS.map((slot) => {
        const { icon, labelKey } = DIARY_SLOTS[slot];
        const chosen = slot === mealOf(value);
        const ink = chosen ? '#FFFFFF' : colors.textSecondary;
        return (
          <ScalePressable
            key={slot}
            role="radio"
            aria-checked={chosen}
            accessibilityLabel={t(labelKey)}
            haptic={chosen ? 0 : 8}
            onPress={() => onChange(slot)}
            style={[styles.slot, { backgroundColor: chosen ? colours.fill : colors.surfaceMuted }]}
          >
            <Icon name={icon} size={20} color={ink} />
            <Words as="caption" lines={1} color={ink} maxFontSizeMultiplier={1.1}>
              {t(labelKey)}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  slot: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    minHeight: 60,
    borderRadius: radius.md,
  },
});
