import { Image, StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { avoidsNothing, type ProductCheck } from '#/rules/food/avoided';
import { personalScore } from '#/rules/food/fit';
import type { ScannedFood } from '#/rules/food/record';
import type { FoodScore } from '#/rules/food/score';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { Ring } from '#/ui/charts/Progress';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

// The parts of a scanner result that stand on its hill.

/** The product's picture, name and brand. */
export function Product({ food }: { food: ScannedFood }) {
  const colors = useColors();
  const name = food.name || t('food.scanner.fallback.food');
  return (
    <View style={styles.product}>
      {food.image ? (
        <Image
          source={{ uri: food.image }}
          resizeMode="contain"
          accessibilityLabel={t('food.scanner.result.imageA11y', { name })}
          style={[styles.picture, { backgroundColor: '#FFFFFF' }]}
        />
      ) : (
        <View style={[styles.picture, { backgroundColor: colors.dark.hover }]}>
          <Icon name="restaurant" size={26} color="#FFFFFF" />
        </View>
      )}
      <View style={styles.words}>
        <Words as="h3" lines={2} role="heading" aria-level={2}>
          {name}
        </Words>
        <Words as="bodySmall" tone="secondary" lines={2}>
          {facts(food.brand, food.servingSize)}
        </Words>
      </View>
    </View>
  );
}

/** "Contiene gluten. Puede llevar soja." */
export const inWords = ({ has, traces }: Pick<ProductCheck, 'has' | 'traces'>): string =>
  [
    has.length && t('food.scanner.warning.contains', { labels: has.join(', ') }),
    traces.length && t('food.scanner.warning.mayHave', { labels: traces.join(', ') }),
  ]
    .filter(Boolean)
    .join(' ');

/** The food contains, or may contain, something that the user must not eat: the largest text of the card. */
export function Warning({ has, traces }: Pick<ProductCheck, 'has' | 'traces'>) {
  const title = t(has.length ? 'food.scanner.warning.title' : 'food.scanner.warning.traces');
  const sentence = inWords({ has, traces });
  return (
    <View style={styles.product} accessible role="alert" aria-label={`${title}. ${sentence}`}>
      <View style={styles.hand}>
        <Icon name="hand-left" size={56} color="#FFFFFF" />
      </View>
      <View style={styles.words}>
        <Words as="displayHuge" style={styles.stop}>
          {title}
        </Words>
        <Words as="bodyLarge">{sentence}</Words>
      </View>
    </View>
  );
}

/** Says that nothing the user avoids was found, or that it can't be known because the ingredients are missing. */
function Reassurance({ check }: { check: ProductCheck }) {
  const { avoidedFood } = useApp();
  if (avoidsNothing(avoidedFood)) return null;
  if (check.isKnown) return <Words as="bodyLarge">{t('food.scanner.warning.nothing')}</Words>;
  return (
    <View style={styles.unknown} accessible role="alert">
      <Icon name="help-circle" size={22} color="#FFFFFF" />
      <Words as="h3" style={styles.words}>
        {t('food.scanner.warning.unknown')}
      </Words>
    </View>
  );
}

/** The food's score, and how it changes for this user. */
export function Verdict({
  food,
  score,
  check,
}: {
  food: ScannedFood;
  score: FoodScore;
  check: ProductCheck;
}) {
  const { safeProfile, dailyTargets, limits } = useApp();
  const fit = personalScore(score.score, food, safeProfile, dailyTargets, limits);
  const reason = isEN() ? fit.reasonEN : fit.reason;
  return (
    <>
      <View style={styles.product}>
        <Ring enter size={84} thickness={8} share={score.score / 100} label={`${score.score} / 100`}>
          <Words as="numericHuge">{score.score}</Words>
        </Ring>
        <View style={styles.words}>
          <Words as="displayLarge">{t(`food.scanner.quality.band.${score.band}`)}</Words>
          {check.isKnown ? <Reassurance check={check} /> : null}
          {fit.delta ? (
            <Words as="bodySmall">
              {t('food.scanner.quality.forYou', { score: fit.adjusted })}
              {reason ? `. ${reason}.` : ''}
            </Words>
          ) : null}
        </View>
      </View>
      {check.isKnown ? null : <Reassurance check={check} />}
    </>
  );
}

/** Stands in place of the score for a food that can't be rated. */
export function Energy({ food, check }: { food: ScannedFood; check: ProductCheck }) {
  const { kcalPerServing, kcalPer100g } = food;
  const kcal = kcalPerServing ?? kcalPer100g;
  const unit = t(
    kcalPerServing === null ? 'food.scanner.result.kcal100g' : 'food.scanner.result.kcalServing',
  );
  return (
    <>
      {kcal === null ? (
        <Words as="h3">{t('food.scanner.result.noCalories')}</Words>
      ) : (
        <BigNumber unit={unit}>{figure(kcal, 0)}</BigNumber>
      )}
      <Reassurance check={check} />
    </>
  );
}

const styles = StyleSheet.create({
  product: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: 56, height: 56, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
  hand: { width: 56, alignItems: 'center' },
  stop: { fontSize: 38, lineHeight: 42 },
  unknown: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
