import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { checkProduct } from '#/rules/food/avoided';
import type { ScannedFood } from '#/rules/food/record';
import { scoreFood } from '#/rules/food/score';
import { useApp } from '#/state/app';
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
import { Label } from './Label';
import { NutritionFacts } from './NutritionFacts';
import { QualityMeter } from './QualityMeter';
import { Energy, Product, Verdict, Warning } from './Verdict';

/** Without a grade, a processing group or additives there is nothing to rate. */
const isJudged = ({ nutriscore, novaGroup, additivesTags }: ScannedFood) =>
  !!nutriscore || !!novaGroup || additivesTags.length > 0;

const SOURCES = {
  openfoodfacts: 'leaf-outline',
  usda: 'leaf-outline',
  vision: 'sparkles-outline',
  estimate: 'sparkles-outline',
};

/** Where the information comes from, and how reliable it is. */
function Source({ food }: { food: ScannedFood }) {
  const colors = useColors();
  const known = Object.hasOwn(SOURCES, food.source) ? (food.source as keyof typeof SOURCES) : null;
  const dot = { high: colors.success, medium: colors.warning, low: colors.danger }[food.confidence];
  return (
    <InColumn>
      <View style={styles.source} accessible>
        <Icon name={known ? SOURCES[known] : 'bookmark-outline'} size={16} color={colors.textSecondary} />
        <Words as="caption" tone="secondary">
          {known ? t(`food.scanner.source.${known}`) : t('food.scanner.source.own')}
        </Words>
        <View style={[styles.dot, { backgroundColor: dot }]} />
        <Words as="caption" tone="secondary" style={styles.words}>
          {facts(
            t(`food.scanner.confidence.${food.confidence}`),
            food.code,
            food.isSeenBefore && t('food.scanner.source.seenBefore'),
          )}
        </Words>
      </View>
    </InColumn>
  );
}

type ResultCardProps = {
  food: ScannedFood;
  onAddDay: () => void;
  /** The meal of today that it can still be put into. */
  meal: 'breakfast' | 'lunch' | 'dinner' | null;
  onAddMeals: () => void;
  onAddShopping: () => void;
  /** Lets the user correct the food's values, which are used from then on. */
  onCorrect: () => void;
  onAgain: () => void;
  embedded?: boolean;
};

/** The colour of the hill if the food contains something the user must avoid. */
const HARMFUL_COLOUR = '#B3141F';
/** Five ingredients and the commas between them. */
const FEW_PARTS = 9;

/** The result of the scanner: what the food is, whether it suits the user, and the buttons that add it. */
export function ResultCard({
  food,
  onAddDay,
  meal,
  onAddMeals,
  onAddShopping,
  onCorrect,
  onAgain,
  embedded = false,
}: ResultCardProps) {
  const { avoidedFood } = useApp();
  const judged = isJudged(food) ? scoreFood(food) : null;
  const check = checkProduct(avoidedFood, food);
  const isHarmful = check.has.length > 0 || check.traces.length > 0;
  const isPlain = judged?.band === 'excellent' && check.label.length <= FEW_PARTS;
  return (
    <>
      <Hill embedded={embedded} accent={isHarmful ? HARMFUL_COLOUR : undefined}>
        <Product food={food} />
        {isHarmful ? (
          <Warning {...check} />
        ) : judged ? (
          <Verdict food={food} score={judged} check={check} />
        ) : (
          <Energy food={food} check={check} />
        )}
        {check.label.length ? <Label parts={check.label} code={food.code} isGood={isPlain} /> : null}
        {isHarmful ? (
          <Actions>
            <PrimaryButton
              tone="white"
              title={t('food.scanner.action.scanAnother')}
              leadingIcon="scan"
              onPress={onAgain}
            />
            <PrimaryButton
              variant="secondary"
              title={t('food.scanner.action.addAnyway')}
              onPress={onAddDay}
            />
          </Actions>
        ) : (
          <Actions>
            <PrimaryButton
              tone="white"
              title={t('food.scanner.action.addToMyDay')}
              leadingIcon="add"
              onPress={onAddDay}
            />
            <PrimaryButton
              variant="secondary"
              title={t('food.scanner.action.scanAnother')}
              onPress={onAgain}
            />
          </Actions>
        )}
      </Hill>
      <NutritionFacts food={food} />
      {judged ? <QualityMeter food={food} score={judged} isNamed={isHarmful} /> : null}
      <Panel>
        {meal ? (
          <Thing
            icon="calendar-outline"
            title={t(`food.scanner.action.addTo.${meal}`)}
            note={t('food.scanner.action.addToPlanNote')}
            onPress={onAddMeals}
            trailing={null}
          />
        ) : null}
        <Thing
          icon="cart-outline"
          title={t('food.scanner.action.addShopping')}
          onPress={onAddShopping}
          trailing={null}
        />
        <Thing
          icon="create-outline"
          title={t('food.scanner.action.correct')}
          note={t('food.scanner.action.correctNote')}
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
