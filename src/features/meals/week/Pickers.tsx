import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { capitalise, facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { splitItems } from '#/rules/meals/macros';
import type { MealPlanCell, SavedRecipe } from '#/rules/meals/record';
import { MEAL_TEMPLATES, PLAN_MEAL_TYPES } from '#/rules/meals/week';
import { setDish } from '#/state/actions/meals';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { AvoidedPill } from '#/ui/food/AvoidedPill';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { dayLabel, type Place, placeName } from './place';

/** A dish to choose, with its ingredients and a warning if the user avoids one of them. */
function Choice({
  name,
  ingredients,
  kcal = 0,
  icon,
  onPress,
}: {
  name: string;
  ingredients: string;
  kcal?: number;
  icon: string;
  onPress: () => void;
}) {
  return (
    <Thing
      icon={icon}
      title={name}
      note={facts(ingredients, kcal > 0 && t('meals.kcal', { kcal: figure(kcal, 0) })) || undefined}
      onPress={onPress}
      style={styles.choice}
    >
      <AvoidedPill name={name} ingredients={splitItems(ingredients)} />
    </Thing>
  );
}

const cellOf = ({
  steps,
  calories,
  carbs_g,
  protein_g,
  fat_g,
  name,
  ingredients,
  isOwn,
}: SavedRecipe): MealPlanCell => ({
  name,
  ingredients,
  ...(calories > 0 && { calories: Math.round(calories) }),
  ...(carbs_g > 0 && { carbs_g }),
  ...(protein_g > 0 && { protein_g }),
  ...(fat_g > 0 && { fat_g }),
  ...(steps.length > 0 && { steps, stepsDone: steps.map(() => false) }),
  ...(isOwn && { isOwn }),
});

/** Ready-made dishes and the user's own recipes. */
export function Ideas({ onPick }: { onPick: (dish: MealPlanCell) => void }) {
  const { savedRecipes } = useApp();
  return (
    <View style={styles.list}>
      {savedRecipes.map((recipe) => (
        <Choice
          key={recipe.id}
          icon="bookmark-outline"
          name={recipe.name}
          ingredients={recipe.ingredients}
          kcal={recipe.calories}
          onPress={() => onPick(cellOf(recipe))}
        />
      ))}
      {MEAL_TEMPLATES.map(({ key, name, ingredients }) => (
        <Choice
          key={key}
          icon="restaurant-outline"
          name={name}
          ingredients={ingredients}
          onPress={() => onPick({ name, ingredients })}
        />
      ))}
    </View>
  );
}

/** Opened by a long press on a meal of the week: dishes that can be put there. */
export function IdeasSheet({ place, onClose }: { place: Place | null; onClose: () => void }) {
  const app = useApp();
  const shown = useKept(place);
  const put = (dish: MealPlanCell) => {
    onClose();
    if (!place) return;
    const choose = () => setDish(app, place.day, place.slot, dish);
    const isTaken = Boolean(app.meals[place.day]?.[place.slot]);
    if (isTaken) withUndo(app, t('meals.recipe.appliedToast', { name: dish.name }), choose);
    else choose();
  };
  return (
    <BottomSheet
      visible={place !== null}
      onClose={onClose}
      accessibilityLabel={t('meals.templatesTitle')}
      head={
        <View style={styles.head}>
          <Words as="h3">{t('meals.templatesTitle')}</Words>
          <Words as="bodySmall" tone="secondary">
            {shown && placeName(shown)}
          </Words>
        </View>
      }
    >
      <Ideas onPick={put} />
    </BottomSheet>
  );
}

type Cooked = { name: string; ingredients: string };

/** Puts a dish that was cooked in advance into the week: first the dish is chosen, then the meal. */
export function CookedSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useApp();
  const { mealPrep } = app;
  const [dish, setChosen] = useState<Cooked | null>(null);
  const cooked = useMemo(() => {
    const dishes = mealPrep.flatMap((plan) => plan.dishes);
    return [
      ...new Map(
        dishes.map(({ name, ingredients }) => [name, { name, ingredients: ingredients.join(', ') }]),
      ).values(),
    ];
  }, [mealPrep]);
  const close = () => {
    setChosen(null);
    onClose();
  };
  return (
    <BottomSheet
      visible={visible}
      onClose={close}
      accessibilityLabel={t('meals.plan.btn.addFromPrep')}
      head={
        <View style={styles.head}>
          <Words as="h3">{t(dish ? 'meals.plan.prep.chooseSlot' : 'meals.plan.prep.chooseDish')}</Words>
          {dish && (
            <Words as="bodySmall" tone="secondary">
              {dish.name}
            </Words>
          )}
        </View>
      }
    >
      {dish ? (
        <View style={styles.days}>
          {DAYS.map(({ key: day, label }) => (
            <View key={day} style={styles.day}>
              <Words as="h4" style={styles.name}>
                {capitalise(label)}
              </Words>
              {PLAN_MEAL_TYPES.map(({ key: slot, label: meal }) => (
                <PillButton
                  key={slot}
                  title={meal}
                  label={`${meal}, ${label}`}
                  onPress={() => {
                    const message = t('meals.plan.toast.dishAdded', {
                      name: dish.name,
                      meal: meal.toLowerCase(),
                      day: dayLabel(day),
                    });
                    withUndo(app, { tone: 'success', message }, () => setDish(app, day, slot, dish));
                    close();
                  }}
                />
              ))}
            </View>
          ))}
          <PillButton icon="chevron-back" title={t('common.back')} onPress={() => setChosen(null)} />
        </View>
      ) : cooked.length ? (
        <View style={styles.list}>
          {cooked.map((one) => (
            <Choice key={one.name} icon="fast-food-outline" {...one} onPress={() => setChosen(one)} />
          ))}
        </View>
      ) : (
        <Words tone="secondary">{t('meals.plan.prep.none')}</Words>
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  head: { marginBottom: spacing.sm },
  /** The rows extend beyond the text, as in a panel. */
  list: { marginHorizontal: -spacing.cardPad },
  choice: { minHeight: 56, paddingVertical: spacing.sm },
  days: { gap: spacing.md, alignItems: 'flex-start' },
  day: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  name: { width: 92 },
});
