/*
 * Shows a diary item in a bottom sheet: its energy, its macronutrients and those of fibre, sugar
 * and sodium that are worth a mention. The sheet is open as long as `item` isn't null, so the
 * caller closes it by clearing the item in `onClose`. `itemNutrition` first brings entries and
 * plan items into one shape, and `contributionOf` then sets that against the day's target. Without
 * a target, plain kilocalories take the place of the percentages. Editing and removing are handed
 * back to the caller.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { round } from '#/core/read';
import { facts } from '#/core/text';
import { foodSource } from '#/data/food/diary';
import { UNITS } from '#/data/food/units';
import { figure, percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { contributionOf, type DiaryItem, itemNutrition, qtyDisplayOf } from '#/rules/meals/diary';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Ring } from '#/ui/charts/Progress';
import { Pill } from '#/ui/choices/Pill';
import { withUnknown } from '#/ui/food/Balance';
import { MACROS } from '#/ui/food/MacroGrams';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { FoodSign } from '../FoodSign';

/** Below 10 g with one decimal; traces below 0.05 g are left out. */
const small = (grams: number): string | null => (grams < 0.05 ? null : figure(grams, grams < 10 ? 1 : 0));

function MacroLine({
  name,
  color,
  grams,
  kcal,
  share,
}: {
  name: string;
  color: string;
  grams: number;
  kcal: number;
  /**
   * A fraction, not a percentage: 0.07 is shown as "7%". Null leaves the column out, which happens
   * if there is no target to compare with.
   */
  share: number | null;
}) {
  // The dot has the plain colour, while the percentage is written in the ink that is derived from
  // it.
  const { ink } = useAccentColours(color);
  return (
    <View style={styles.line}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Words as="h4" style={styles.name}>
        {name}
      </Words>
      <Words as="h4" style={styles.grams}>{`${figure(grams, 0)} g`}</Words>
      <Words as="bodySmall" tone="secondary" style={styles.kcal}>{`${figure(kcal, 0)} kcal`}</Words>
      {share === null ? null : (
        <Words as="caption" color={ink} style={styles.share}>{`${round(share * 100)}%`}</Words>
      )}
    </View>
  );
}

function Detail({
  item,
  targetKcal,
  onEdit,
  onDelete,
}: {
  item: DiaryItem;
  targetKcal: number;
  onEdit?: (item: DiaryItem) => void;
  onDelete?: (item: DiaryItem) => void;
}) {
  // From here on, `food` supplies what is displayed. The original `item` is still needed for the
  // quantity and for the callbacks, which expect a `DiaryItem`.
  const food = itemNutrition(item);
  const share = contributionOf(food, targetKcal);
  const colors = useColors();
  // An item of the plan can't have its portion edited here, even if `onEdit` is given. The remove
  // button depends on `onDelete` alone.
  const canEdit = onEdit && food.kind !== 'plan';
  // Decides between two ways of reading the sheet. With a target of 2000 kcal, a food of 500 kcal
  // has "25%" in the ring; with a target of 0, the ring says 500 and "kcal", and the macro lines
  // have no percentages.
  const hasTarget = targetKcal > 0;
  // `kcalFrac` is a fraction of the target, so 0.25 becomes 25. The number is shown only if
  // `hasTarget` is true.
  const percentage = round(share.kcalFrac * 100);
  // Plan items are looked up under the fixed key 'plan', because `source` is read from entries
  // only.
  const source = foodSource(food.kind === 'plan' ? 'plan' : food.source);
  // False for a plan item, which has no `entry` to take a quantity from; `facts` gets the false in
  // its place.
  const quantity = item.kind === 'entry' && qtyDisplayOf(item.entry, UNITS);
  // A null value means too little to mention, and the filter below drops it. Sodium is counted in
  // mg and needs at least 1: 0.6 mg disappears, 140 mg becomes a pill. If all three are dropped,
  // the whole row of pills is left out, so that no empty gap remains in the sheet.
  const micros = [
    { name: t('food.diary.fiber'), value: small(food.fiberG), unit: 'g' },
    { name: t('food.diary.sugar'), value: small(food.sugarG), unit: 'g' },
    { name: t('food.diary.sodium'), value: food.sodiumMg >= 1 ? figure(food.sodiumMg, 0) : null, unit: 'mg' },
  ].filter(({ value }) => value !== null);

  return (
    <View style={styles.sheet}>
      <View style={styles.head}>
        <FoodSign icon={source.icon} image={food.image} kind="eaten" size={52} />
        <View style={styles.title}>
          <Words as="h2" lines={2}>
            {food.name || t('food.unnamed')}
          </Words>
          <Words as="bodySmall" tone="secondary">
            {facts(t(source.labelKey), food.time ? fmtTime(food.time) : null, quantity)}
          </Words>
        </View>
      </View>
      <View style={styles.energy}>
        <Ring
          size={116}
          thickness={11}
          enter
          parts={withUnknown(
            MACROS.map(({ part, color }) => ({ color, share: share[`${part}Frac`] })),
            share.kcalFrac,
          )}
        >
          <Words as="numericLarge">{hasTarget ? percentText(percentage) : figure(share.kcal, 0)}</Words>
          <Words as="caption" tone="secondary" maxFontSizeMultiplier={1.1}>
            {hasTarget ? t('food.diary.ofYourDay') : 'kcal'}
          </Words>
        </Ring>
        <View style={styles.title}>
          <BigNumber size="numericHuge" unit="kcal">
            {figure(share.kcal, 0)}
          </BigNumber>
          <Words as="bodySmall" tone="secondary">
            {hasTarget ? t('food.diary.addsToGoal', { percentage }) : t('food.diary.inThisFood')}
          </Words>
        </View>
      </View>
      <View style={[styles.lines, { borderColor: colors.divider }]}>
        {MACROS.map(({ field, part, color, name }) => (
          <MacroLine
            key={field}
            name={t(name)}
            color={color}
            grams={food[field]}
            kcal={share[`${part}Kcal`]}
            share={hasTarget ? share[`${part}Frac`] : null}
          />
        ))}
      </View>
      {micros.length ? (
        <View style={styles.micros}>
          {micros.map(({ name, value, unit }) => (
            <Pill key={name} label={`${name} ${value} ${unit}`} />
          ))}
        </View>
      ) : null}
      {canEdit || onDelete ? (
        <View style={styles.actions}>
          {canEdit ? (
            <PrimaryButton
              title={t('food.diary.editPortion')}
              leadingIcon="create-outline"
              onPress={() => onEdit(item)}
              style={styles.title}
            />
          ) : null}
          {onDelete ? (
            <PrimaryButton
              title={t('food.diary.remove')}
              leadingIcon="trash-outline"
              variant="ghost"
              onPress={() => onDelete(item)}
            />
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

/** All nutrients of one entry, and which share of the day's energy it is. */
export function NutritionDetailSheet({
  item,
  targetKcal = 0,
  onClose,
  ...actions
}: {
  item: DiaryItem | null;
  /**
   * With the default of 0 the sheet counts as having no target.
   */
  targetKcal?: number;
  onClose: () => void;
  /**
   * Both callbacks are gathered in `actions` and passed on to `Detail`. Leaving one out removes
   * its button.
   */
  onEdit?: (item: DiaryItem) => void;
  onDelete?: (item: DiaryItem) => void;
}) {
  const { height } = useWindowDimensions();
  // `visible` follows `item` itself, whereas the contents follow the kept item. The two are
  // separate so that the details needn't vanish at the moment when `item` becomes null and the
  // sheet starts to close.
  const shown = useKept(item);
  return (
    <BottomSheet
      visible={item !== null}
      onClose={onClose}
      accessibilityLabel={t('food.diary.nutrition')}
      snapPoints={[height * 0.84]}
    >
      {shown ? <Detail item={shown} targetKcal={targetKcal} {...actions} /> : null}
    </BottomSheet>
  );
}

/**
 * The minimum widths and the right alignment of `grams`, `kcal` and `share` make the numbers of
 * the macro lines stand in columns. `title` also serves the edit button, which thereby fills the
 * room beside the remove button.
 */
const styles = StyleSheet.create({
  sheet: { gap: spacing.lg, paddingTop: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  title: { flex: 1 },
  energy: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  lines: { borderTopWidth: 1, paddingTop: spacing.md, gap: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dot: { width: 8, height: 8, borderRadius: 4 },
  name: { flex: 1 },
  grams: { minWidth: 44, textAlign: 'right' },
  kcal: { minWidth: 68, textAlign: 'right' },
  share: { minWidth: 36, textAlign: 'right' },
  micros: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  actions: { flexDirection: 'row', gap: spacing.sm },
});
