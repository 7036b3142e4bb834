import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { WeekdayKey } from '#/core/days';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { ingredientLabel, splitItems } from '#/rules/meals/macros';
import { type MealRowMacros, resolveMealMacros } from '#/rules/plan/mealMacros';
import type { PlanMealView } from '#/rules/plan/meals';
import { orToast } from '#/services/ai/ask';
import { aiMealSteps } from '#/services/ai/prompts/kitchen';
import { useDishImage } from '#/services/meals/images';
import { setDish, toggleRecipeStep } from '#/state/actions/meals';
import { useApp } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { AvoidedPill } from '#/ui/food/AvoidedPill';
import { MACROS } from '#/ui/food/MacroGrams';
import { slotName } from '#/ui/food/slotName';
import { FadeInUp } from '#/ui/motion';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';

function Macro({
  grams,
  color,
  name,
  isGuess,
}: {
  grams: number;
  color: string;
  name: string;
  isGuess: boolean;
}) {
  const { ink, soft } = useAccentColours(color);
  return (
    <View style={[styles.macro, { backgroundColor: soft }]}>
      <Words as="caption" color={ink}>
        {`${isGuess ? '~' : ''}${figure(grams, 0)} g ${name}`}
      </Words>
    </View>
  );
}

const Macros = ({ macros }: { macros: MealRowMacros }) => (
  <View style={styles.macros}>
    {MACROS.map(({ field, color, name }) => (
      <Macro
        key={field}
        grams={macros[field]}
        color={color}
        name={t(name).toLowerCase()}
        isGuess={macros.estimated}
      />
    ))}
  </View>
);

const ingredientsOf = ({ ingredientsDetailed, ingredients }: PlanMealView) =>
  ingredientsDetailed?.length ? ingredientsDetailed.map(ingredientLabel) : splitItems(ingredients);

/** The recipe of a dish, or a button that asks the AI for one, and a button that replaces the dish. */
function Recipe({
  meal,
  weekday,
  onSwap,
  readOnly,
}: {
  meal: PlanMealView;
  weekday: WeekdayKey;
  onSwap?: () => void;
  readOnly?: boolean;
}) {
  const app = useApp();
  const { successInk, textTertiary } = useColors();
  const [isAsking, setAsking] = useState(false);
  const canAsk = useHasAI();
  const { mealType: slot, steps, stepsDone } = meal;
  // The recipe is stored with the dish in the weekly plan. If the dish was replaced there after it was eaten, it has no
  // recipe.
  const isInWeek = app.meals[weekday]?.[slot]?.name === meal.name;

  async function ask(): Promise<void> {
    setAsking(true);
    const found = await orToast(async () => {
      const steps = await aiMealSteps({ name: meal.name, ingredients: meal.ingredients });
      return steps.length ? steps : null;
    }, t('miplan.meals.noRecipe'));
    setAsking(false);
    // The dish may have been replaced while the AI was writing.
    const dish = app.meals[weekday]?.[slot];
    if (found && dish?.name === meal.name) setDish(app, weekday, slot, { ...dish, steps: found });
  }

  const actions = readOnly ? null : (
    <View style={styles.actions}>
      {onSwap && <PillButton icon="swap-horizontal" title={t('miplan.meals.swap')} onPress={onSwap} />}
      {canAsk && isInWeek && !steps?.length && (
        <PillButton
          icon="restaurant-outline"
          title={t(isAsking ? 'miplan.meals.findingRecipe' : 'miplan.meals.seeRecipe')}
          onPress={isAsking ? undefined : () => void ask()}
        />
      )}
    </View>
  );
  if (!steps?.length) return actions;
  return (
    <View style={styles.part}>
      {actions}
      <Words as="h4">{t('miplan.meals.recipe')}</Words>
      {steps.map((step, at) => {
        const isDone = Boolean(stepsDone?.[at]);
        return (
          <ScalePressable
            key={at}
            role="checkbox"
            aria-checked={isDone}
            accessibilityLabel={step}
            disabled={readOnly}
            haptic={10}
            onPress={() => toggleRecipeStep(app, weekday, slot, at)}
            style={styles.step}
          >
            <Icon
              name={isDone ? 'checkmark-circle' : 'ellipse-outline'}
              size={20}
              color={isDone ? successInk : textTertiary}
            />
            <Words tone={isDone ? 'tertiary' : undefined} style={styles.grow}>
              {step}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

/** A planned dish with its checkbox. A tap on the name shows ingredients and recipe. */
export function MealRow({
  meal,
  weekday,
  diet,
  onToggle,
  onSwap,
}: {
  meal: PlanMealView;
  weekday: WeekdayKey;
  diet: string | null;
  /** Without it the dish can't be ticked. */
  onToggle?: () => void;
  onSwap?: () => void;
}) {
  const { textSecondary } = useColors();
  const [isOpen, setOpen] = useState(false);
  const { name, mealType, done, eatenAt, image } = meal;
  const macros = resolveMealMacros(meal, diet);
  const kcal = macros?.kcal ?? meal.kcal;
  const said = [slotName(mealType), done && eatenAt ? fmtTime(eatenAt) : ''].filter(Boolean).join(' · ');
  const ingredients = ingredientsOf(meal);
  const found = useDishImage(name);
  const picture = image ?? found;
  return (
    <View>
      <Thing
        leading={onToggle ? <Tick done={done} label={name} onPress={onToggle} /> : undefined}
        title={name}
        note={said}
        done={done}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        label={`${name}. ${said}${kcal ? `. ${figure(kcal, 0)} kcal` : ''}`}
        trailing={
          kcal ? (
            <View style={styles.energy}>
              <Words as="numeric" color={done ? textSecondary : undefined}>
                {figure(kcal, 0)}
              </Words>
              <Words as="caption" tone="secondary">
                kcal
              </Words>
            </View>
          ) : null
        }
      />
      {!done && (
        <View style={styles.harm}>
          <AvoidedPill name={name} ingredients={ingredients} />
        </View>
      )}
      {isOpen && (
        <FadeInUp distance={6} style={styles.detail}>
          {picture ? <Image source={{ uri: picture }} style={styles.photo} /> : null}
          {macros && <Macros macros={macros} />}
          {ingredients.length > 0 && (
            <View style={styles.part}>
              <Words as="h4">{t('miplan.meals.ingredients')}</Words>
              <Words tone="secondary">{ingredients.join(' · ')}</Words>
            </View>
          )}
          <Recipe meal={meal} weekday={weekday} onSwap={onSwap} readOnly={!onToggle} />
        </FadeInUp>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  harm: { paddingHorizontal: spacing.cardPad },
  grow: { flex: 1 },
  energy: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  detail: { gap: spacing.md, paddingHorizontal: spacing.cardPad, paddingBottom: spacing.cardPad },
  photo: { height: 150, borderRadius: radius.md },
  macros: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  macro: { borderRadius: radius.pill, paddingHorizontal: 10, paddingVertical: 4 },
  part: { gap: spacing.xs },
  step: { flexDirection: 'row', gap: spacing.md, minHeight: 44, alignItems: 'center' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
