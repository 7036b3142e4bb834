import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { userFoodRestrictions } from '#/rules/food/diet';
import { personalScore } from '#/rules/food/fit';
import type { ScannedFood } from '#/rules/food/record';
import { foodMatchText, restrictionHits, restrictionLabel } from '#/rules/food/restrictions';
import { type FoodScore, scoreFood } from '#/rules/food/score';
import { radius, spacing } from '#/theme/tokens';
import { useVoices } from '#/ui/accent';
import { BigNumber } from '#/ui/BigNumber';
import { Card } from '#/ui/Card';
import { Hill } from '#/ui/Hill';
import { Icon } from '#/ui/Icon';
import { Actions } from '#/ui/Letter';
import { Inset, Panel } from '#/ui/Panel';
import { PrimaryButton } from '#/ui/PrimaryButton';
import { Ring } from '#/ui/Progress';
import { InColumn } from '#/ui/Screen';
import { Thing } from '#/ui/Thing';
import { useColors } from '#/ui/theme';
import { Words } from '#/ui/Words';
import { amount } from '../amounts';
import { NutritionFacts } from './NutritionFacts';
import { QualityMeter } from './QualityMeter';

/** Without a grade, a group or additives there is nothing to judge a food by. */
const isJudged = ({ nutriscore, novaGroup, additivesTags }: ScannedFood) =>
  !!nutriscore || !!novaGroup || additivesTags.length > 0;

function Product({ food }: { food: ScannedFood }) {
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
          {[food.brand, serving].filter(Boolean).join(' · ')}
        </Words>
      </View>
    </View>
  );
}

/** How good the food is in itself, and what that means for this person. */
function Verdict({ food, score, profile }: { food: ScannedFood; score: FoodScore; profile: unknown }) {
  const fit = personalScore(score.score, food, profile);
  const reason = isEN() ? fit.reasonEN : fit.reason;
  return (
    <View style={styles.product}>
      <Ring size={84} thickness={8} share={score.score / 100} label={`${score.score} / 100`}>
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

function Energy({ food }: { food: ScannedFood }) {
  const { kcalPerServing, kcalPer100g } = food;
  const kcal = kcalPerServing ?? kcalPer100g;
  if (kcal === null) return <Words as="h3">{t('foodScanner.result.noCalories')}</Words>;
  const unit = t(kcalPerServing ? 'foodScanner.result.kcalServing' : 'foodScanner.result.kcal100g');
  return <BigNumber unit={unit}>{amount(kcal)}</BigNumber>;
}

/** What this person must not eat stands first, on paper of its own. */
function Restrictions({ food, profile }: { food: ScannedFood; profile: unknown }) {
  const { dangerInk } = useColors();
  const hits = restrictionHits(userFoodRestrictions(profile), foodMatchText(food));
  if (!hits.length) return null;
  const labels = hits.map((hit) => restrictionLabel(hit, isEN() ? 'en' : 'es')).join(', ');
  return (
    <Panel>
      <Inset style={styles.warning}>
        <View style={styles.product} accessible role="alert">
          <Icon name="alert-circle" size={22} color={dangerInk} />
          <Words as="h4" tone="danger" style={styles.words}>
            {t('foodScanner.result.contains', { labels })}
          </Words>
        </View>
      </Inset>
    </Panel>
  );
}

const SOURCES = {
  cache: 'time-outline',
  openfoodfacts: 'leaf-outline',
  usda: 'leaf-outline',
  vision: 'sparkles-outline',
  estimate: 'sparkles-outline',
};

/** Who says all this, and how far it can be trusted. */
function Source({ food }: { food: ScannedFood }) {
  const colors = useColors();
  const known = Object.hasOwn(SOURCES, food.source) ? (food.source as keyof typeof SOURCES) : null;
  const dot = { high: colors.success, medium: colors.warning, low: colors.danger }[food.confidence];
  return (
    <InColumn>
      <View style={styles.source} accessible>
        <Icon name={known ? SOURCES[known] : 'bookmark-outline'} size={16} color={colors.textSecondary} />
        <Words as="caption" tone="secondary">
          {known ? t(`foodScanner.source.${known}`) : t('foodScanner.source.own')}
        </Words>
        <View style={[styles.dot, { backgroundColor: dot }]} />
        <Words as="caption" tone="secondary" style={styles.words}>
          {t(`foodScanner.confidence.${food.confidence}`)}
        </Words>
      </View>
    </InColumn>
  );
}

/** Within a widget or a sheet there is no window for a hill to span. */
function Stage({ embedded, children }: { embedded: boolean; children: ReactNode }) {
  const { hill, hillFoot } = useVoices();
  if (!embedded) return <Hill>{children}</Hill>;
  return (
    <Card tone="hero" gradient={[hill, hillFoot]}>
      <View style={styles.card}>{children}</View>
    </Card>
  );
}

export type ResultCardProps = {
  food: ScannedFood;
  /** The user's profile, with the limits of their day beside it. */
  personalProfile: unknown;
  dailyTargets: unknown;
  getRemainingForMeal: Parameters<typeof NutritionFacts>[0]['getRemainingForMeal'];
  onAddDay: () => void;
  onAddMeals: () => void;
  onAddShopping: () => void;
  onAgain: () => void;
  embedded?: boolean;
};

/** What a food is, whether it suits this person, and what can be done with it. */
export function ResultCard({
  food,
  personalProfile,
  dailyTargets,
  getRemainingForMeal,
  onAddDay,
  onAddMeals,
  onAddShopping,
  onAgain,
  embedded = false,
}: ResultCardProps) {
  const judged = isJudged(food) ? scoreFood(food) : null;
  return (
    <>
      <Stage embedded={embedded}>
        <Product food={food} />
        <Restrictions food={food} profile={personalProfile} />
        {judged ? <Verdict food={food} score={judged} profile={personalProfile} /> : <Energy food={food} />}
        <Actions>
          <PrimaryButton
            tone="white"
            title={t('foodScanner.action.addToMyDay')}
            leadingIcon="add"
            onPress={onAddDay}
          />
          <PrimaryButton variant="secondary" title={t('foodScanner.action.scanAnother')} onPress={onAgain} />
        </Actions>
      </Stage>
      <NutritionFacts food={food} dailyTargets={dailyTargets} getRemainingForMeal={getRemainingForMeal} />
      {judged ? <QualityMeter food={food} score={judged} /> : null}
      <Panel>
        <Thing
          icon="calendar-outline"
          title={t('foodScanner.action.addToPlan')}
          note={t('foodScanner.action.addToPlanNote')}
          onPress={onAddMeals}
          trailing={null}
        />
        <Thing
          icon="cart-outline"
          title={t('foodScanner.action.addShopping')}
          onPress={onAddShopping}
          trailing={null}
        />
      </Panel>
      <Source food={food} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  product: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: 64, height: 64, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
  source: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dot: { width: 8, height: 8, borderRadius: 4, marginLeft: spacing.xs },
  warning: { paddingVertical: spacing.md },
});
