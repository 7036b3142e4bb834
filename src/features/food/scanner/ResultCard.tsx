import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import type { ScannedFood } from '#/rules/food/record';
import { scoreFood } from '#/rules/food/score';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { InColumn } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Actions } from '#/ui/surfaces/Letter';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Restrictions } from '../Restrictions';
import { NutritionFacts } from './NutritionFacts';
import { QualityMeter } from './QualityMeter';
import { Energy, Product, Verdict } from './Verdict';

/** Without a grade, a group or additives there is nothing to judge a food by. */
const isJudged = ({ nutriscore, novaGroup, additivesTags }: ScannedFood) =>
  !!nutriscore || !!novaGroup || additivesTags.length > 0;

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
          {facts(t(`foodScanner.confidence.${food.confidence}`), food.code)}
        </Words>
      </View>
    </InColumn>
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
  /** Some of it is wrong: what the user writes down instead counts from then on. */
  onCorrect: () => void;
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
  onCorrect,
  onAgain,
  embedded = false,
}: ResultCardProps) {
  const judged = isJudged(food) ? scoreFood(food) : null;
  return (
    <>
      <Hill embedded={embedded}>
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
      </Hill>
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
        <Thing
          icon="create-outline"
          title={t('foodScanner.action.correct')}
          note={t('foodScanner.action.correctNote')}
          onPress={onCorrect}
        />
      </Panel>
      <Source food={food} />
    </>
  );
}

const styles = StyleSheet.create({
  words: { flex: 1 },
  source: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dot: { width: 8, height: 8, borderRadius: 4, marginLeft: spacing.xs },
});
