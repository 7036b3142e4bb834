import { Image, StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { personalScore } from '#/rules/food/fit';
import type { ScannedFood } from '#/rules/food/record';
import type { FoodScore } from '#/rules/food/score';
import { radius } from '#/theme/tokens';
import { Ring } from '#/ui/charts/Progress';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

// What stands on the hill of a food that was found.

/** Which product it is. */
export function Product({ food }: { food: ScannedFood }) {
  const colors = useColors();
  const name = food.name || t('foodScanner.fallback.food');
  const serving = food.servingSize && t('foodScanner.result.serving', { size: food.servingSize });
  return (
    <View style={styles.product}>
      {food.image ? (
        <Image
          source={{ uri: food.image }}
          resizeMode="contain"
          accessibilityLabel={t('foodScanner.result.imageA11y', { name })}
          style={[styles.picture, { backgroundColor: '#FFFFFF' }]}
        />
      ) : (
        <View style={[styles.picture, { backgroundColor: colors.dark.hover }]}>
          <Icon name="restaurant" size={26} color="#FFFFFF" />
        </View>
      )}
      <View style={styles.words}>
        <Words as="h2" lines={2} role="heading" aria-level={2}>
          {name}
        </Words>
        <Words as="bodySmall" tone="secondary" lines={2}>
          {facts(food.brand, serving)}
        </Words>
      </View>
    </View>
  );
}

/** How good the food is in itself, and what that means for this person. */
export function Verdict({ food, score, profile }: { food: ScannedFood; score: FoodScore; profile: unknown }) {
  const fit = personalScore(score.score, food, profile);
  const reason = isEN() ? fit.reasonEN : fit.reason;
  return (
    <View style={styles.product}>
      <Ring enter size={84} thickness={8} share={score.score / 100} label={`${score.score} / 100`}>
        <Words as="numericHuge">{score.score}</Words>
      </Ring>
      <View style={styles.words}>
        <Words as="displayMedium">{t(`foodScanner.quality.band.${score.band}`)}</Words>
        {fit.delta ? (
          <Words as="bodySmall">
            {t('foodScanner.quality.forYou', { score: fit.adjusted })}
            {reason ? `. ${reason}.` : ''}
          </Words>
        ) : (
          <Words as="bodySmall" tone="secondary">
            {t('foodScanner.quality.outOf')}
          </Words>
        )}
      </View>
    </View>
  );
}

/** For a food that nobody has judged. */
export function Energy({ food }: { food: ScannedFood }) {
  const { kcalPerServing, kcalPer100g } = food;
  const kcal = kcalPerServing || kcalPer100g;
  if (kcal === null) return <Words as="h3">{t('foodScanner.result.noCalories')}</Words>;
  const unit = t(kcalPerServing ? 'foodScanner.result.kcalServing' : 'foodScanner.result.kcal100g');
  return <BigNumber unit={unit}>{figure(kcal, 0)}</BigNumber>;
}

const styles = StyleSheet.create({
  product: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: 64, height: 64, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
});
