import { StyleSheet, View } from 'react-native';
import { sum } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { eatingPace } from '#/rules/food/pace';
import { type DayMacros, type MacroProgress, shareOf } from '#/rules/meals/dayMacros';
import { KCAL_PER_G } from '#/rules/meals/macros';
import { useApp } from '#/state/app';
import { quarterOf } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Bar, NeedleNote, type Part, Ring } from '#/ui/charts/Progress';
import { useFrame } from '#/ui/screen/frame';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { MACROS } from './MacroGrams';

const ENERGY = { proteinG: KCAL_PER_G.protein, carbG: KCAL_PER_G.carbs, fatG: KCAL_PER_G.fat };

/**
 * The eaten share of the day's energy, divided by protein, carbohydrates and fat. Above the target the ring is just
 * full.
 */
export function ringParts({ consumedKcal, targetKcal, ...rows }: DayMacros) {
  const energies = MACROS.map(({ field, part, color }) => ({
    color,
    kcal: rows[part].consumed * ENERGY[field],
  }));
  const known = sum(energies.map(({ kcal }) => kcal));
  const eaten = shareOf(consumedKcal, targetKcal);
  const parts = energies.map(({ color, kcal }) => ({ color, share: known ? (eaten * kcal) / known : 0 }));
  return withUnknown(parts, eaten);
}

/** Where nobody knows what the food is made of, its energy still fills the ring. */
export const withUnknown = (parts: readonly Part[], eaten: number): readonly Part[] => [
  ...parts,
  { share: parts.some(({ share }) => share > 0) ? 0 : eaten },
];

/** The progress of one macronutrient: how much is left, or by how much it is exceeded. */
export function RemainBar({
  name,
  color,
  m,
  pace,
  isNoted = true,
}: {
  name: string;
  color: string;
  m: MacroProgress;
  pace?: number;
  /** Whether any food of the day is. */
  isNoted?: boolean;
}) {
  const { ink } = useAccentColours(color);
  const left = m.over
    ? t('food.diary.gramsOver', { grams: figure(m.consumed - m.target, 0) })
    : m.consumed > m.target
      ? `${figure(m.consumed, 0)} g`
      : t(isNoted ? 'food.diary.gramsLeft' : 'food.diary.gramsGoal', { grams: figure(m.remaining, 0) });
  const eaten = figure(m.consumed, 0);
  const spoken = m.target ? `${eaten} / ${figure(m.target, 0)} g. ${left}` : `${eaten} g`;
  return (
    <View style={styles.macro} accessible role="img" aria-label={`${name}: ${spoken}`}>
      <View style={styles.line}>
        <Words as="caption" color={ink}>
          {name}
        </Words>
        <Words as="caption" tone={m.over ? 'danger' : 'secondary'}>
          {m.target ? left : `${eaten} g`}
        </Words>
      </View>
      <Bar share={m.target ? m.consumed / m.target : 0} pace={m.target ? pace : undefined} color={color} />
    </View>
  );
}

/**
 * The large number: what is left, what was too much, or, where nothing is, what was eaten. With nothing noted it is the
 * goal: nobody knows what is left of it.
 */
function headline({ hasTarget, consumedKcal, kcal }: DayMacros, isLeast: boolean) {
  if (kcal.over) return { number: kcal.consumed - kcal.target, words: t('food.diary.kcalOver') };
  if (!hasTarget || kcal.consumed > kcal.target)
    return { number: consumedKcal, words: t('food.diary.kcalToday') };
  if (!consumedKcal) return { number: kcal.target, words: t('food.diary.kcalGoal') };
  return { number: kcal.remaining, words: t(isLeast ? 'food.diary.kcalAtLeast' : 'food.diary.kcalLeft') };
}

/** What may still be eaten today, and a mark that shows how much is usual by this time. */
export function Balance({ macros }: { macros: DayMacros }) {
  const { dangerInk } = useColors();
  // Draws again when the app is opened, so that the mark shows the current time.
  useHour();
  const pace = eatingPace(quarterOf());
  // On narrow phones the text beside the ring needs more of the width.
  const size = Math.min(148, Math.round(useFrame().width * 0.36));
  const { kcal, hasTarget, consumedKcal, targetKcal } = macros;
  const isLeast = useApp().dailyTargets?.isLeast !== undefined;
  const { number, words } = headline(macros, isLeast);
  const whole = hasTarget ? `, ${figure(consumedKcal, 0)} / ${figure(targetKcal, 0)} kcal` : '';
  return (
    <View style={styles.balance}>
      <Ring
        size={size}
        thickness={13}
        parts={ringParts(macros)}
        pace={hasTarget ? pace : undefined}
        label={`${figure(number, 0)} ${words}${whole}`}
      >
        <BigNumber size="numericHuge" room={size - 40} color={kcal.over ? dangerInk : undefined}>
          {figure(number, 0)}
        </BigNumber>
        <Words as="caption" tone="secondary" maxFontSizeMultiplier={1.1}>
          {words}
        </Words>
      </Ring>
      <View style={styles.macros}>
        {hasTarget ? (
          <View style={styles.note}>
            <NeedleNote>{t('food.diary.byNow')}</NeedleNote>
          </View>
        ) : null}
        {MACROS.map(({ field, part, color, name }) => (
          <RemainBar
            key={field}
            name={t(name)}
            color={color}
            m={macros[part]}
            pace={pace}
            isNoted={consumedKcal > 0}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  balance: { flexDirection: 'row', alignItems: 'center', gap: 18 },
  macros: { flex: 1, gap: 11 },
  note: { alignItems: 'flex-end' },
  macro: { gap: 5 },
  line: { flexDirection: 'row', justifyContent: 'space-between', flexWrap: 'wrap', columnGap: spacing.sm },
});
