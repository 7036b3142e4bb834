import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { mealCalories, typedDish } from '#/rules/meals/dish';
import { dishesOf } from '#/rules/meals/eaten';
import type { MealPlanCell } from '#/rules/meals/record';
import type { PlanMealView } from '#/rules/plan/meals';
import { hasAI } from '#/services/ai/hasAI';
import { ensureMealImages } from '#/services/meals/images';
import { navigate } from '#/services/navigation';
import { toggleMeal } from '#/state/actions/food';
import { setDish } from '#/state/actions/meals';
import { remakePlan } from '#/state/actions/plan';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TextField } from '#/ui/fields/TextField';
import { useLine } from '#/ui/forms/useLine';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { FORGOTTEN_MS } from '#/ui/sheets/useOpenings';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { askToRemake, toQuestions } from './askToRemake';
import { MealRow } from './MealRow';
import type { MyPlan } from './useMyPlan';

/** Replaces a dish by another one of the week, or by a typed one. */
function SwapSheet({
  meal,
  weekday,
  onClose,
}: {
  meal: PlanMealView | null;
  weekday: WeekdayKey;
  onClose: () => void;
}) {
  const app = useApp();
  const shown = useKept(meal);
  const kcalOf = (dish: MealPlanCell) => (app.limits.hadEatingDisorder ? 0 : mealCalories(dish));
  const [typed, setTyped] = useLine('dish instead', FORGOTTEN_MS);
  const others = useMemo(() => {
    const dishes = new Map<string, MealPlanCell>();
    for (const day of WEEKDAYS) {
      const dish = shown && app.meals[day]?.[shown.mealType];
      if (dish && dish.name !== shown.name) dishes.set(dish.name, dish);
    }
    return [...dishes.values()];
  }, [app.meals, shown]);
  const take = (dish: MealPlanCell) => {
    if (shown) setDish(app, weekday, shown.mealType, dish);
    setTyped('');
    onClose();
  };
  return (
    <BottomSheet visible={meal !== null} onClose={onClose} title={t('miplan.meals.swapTitle')}>
      <ScrollView style={styles.dishes}>
        {others.map((dish) => (
          <Thing
            key={dish.name}
            title={dish.name}
            note={kcalOf(dish) ? `${figure(kcalOf(dish), 0)} kcal` : undefined}
            onPress={() => take(dish)}
            style={styles.dish}
          />
        ))}
      </ScrollView>
      <TextField
        accessibilityLabel={t('miplan.meals.swapOwn')}
        placeholder={t('miplan.meals.swapOwn')}
        value={typed}
        onChangeText={setTyped}
      />
      <PrimaryButton
        size="lg"
        fullWidth
        title={t('miplan.meals.swapAction')}
        disabled={!typed.trim()}
        onPress={() => take(typedDish(typed))}
        style={styles.save}
      />
    </BottomSheet>
  );
}

/** Today's dishes. When all are eaten, the card is drawn flat. */
export function MealsToday({ plan }: { plan: MyPlan }) {
  const app = useApp();
  const [swapped, setSwapped] = useState<PlanMealView | null>(null);
  const { todayMeals: meals, weekday, diet, hasAnswers, hasMeals, making } = plan;
  const done = meals.filter((meal) => meal.done).length;
  const isRead = useLoaded('meals');
  useEffect(() => {
    if (isRead) void ensureMealImages(dishesOf(app.meals[weekday]).map(({ dish }) => dish));
  }, [isRead, app.meals, weekday]);
  const way = hasAI() ? 'generate' : 'choose';
  const fill = () => {
    if (way === 'choose') return navigate('Meals');
    // The new dishes would also replace those of other days, so the app asks first.
    if (hasMeals) askToRemake(app, 'meals');
    else if (hasAnswers) void remakePlan(app, 'meals');
    else toQuestions();
  };
  if (!meals.length) {
    return (
      <>
        <Heading>{t('miplan.meals.today')}</Heading>
        <Dashed label={t(`miplan.meals.${way}`)} onPress={making ? undefined : fill}>
          <Words as="h4">{t(making ? 'miplan.hero.making' : `miplan.meals.${way}`)}</Words>
          <Words as="bodySmall" tone="secondary">
            {t(`miplan.meals.${way}Text`)}
          </Words>
        </Dashed>
      </>
    );
  }
  return (
    <View style={styles.meals}>
      <Heading right={t('miplan.meals.count', { done, total: meals.length })}>
        {t('miplan.meals.today')}
      </Heading>
      <Panel flat={done === meals.length}>
        {meals.map((meal) => (
          <MealRow
            key={meal.mealType}
            meal={meal}
            weekday={weekday}
            diet={diet}
            onToggle={() => toggleMeal(app, meal.mealType)}
            onSwap={() => setSwapped(meal)}
          />
        ))}
      </Panel>
      <SwapSheet meal={swapped} weekday={weekday} onClose={() => setSwapped(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  meals: { gap: spacing.md },
  dishes: { maxHeight: 300, marginHorizontal: -spacing.cardPad, marginBottom: spacing.sm },
  dish: { minHeight: 52 },
  save: { marginTop: spacing.md },
});
