import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { dayKey, weekdayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { readText, round } from '#/core/read';
import { fold } from '#/core/text';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { knownCalories, mealCalories, mealMacros, stepsDoneIn, typedDish } from '#/rules/meals/dish';
import { eatenOn } from '#/rules/meals/eaten';
import { splitItems } from '#/rules/meals/macros';
import type { MealPlanCell } from '#/rules/meals/record';
import { MEAL_HOURS } from '#/rules/meals/weekFront';
import { failureText } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiMealSteps, aiModifyMealIngredients, type ModifiedDish } from '#/services/ai/prompts/kitchen';
import { useDishImage } from '#/services/meals/images';
import { showToast } from '#/services/toast';
import { toggleMeal } from '#/state/actions/food';
import { saveRecipe } from '#/state/actions/kitchen';
import { setDish, toggleRecipeStep } from '#/state/actions/meals';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { AIButton, AIPill } from '#/ui/buttons/AIButton';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { PillChoice } from '#/ui/choices/PillChoice';
import { Tick } from '#/ui/choices/Tick';
import { LargeText } from '#/ui/fields/LargeText';
import { TextField } from '#/ui/fields/TextField';
import { AvoidedPill } from '#/ui/food/AvoidedPill';
import { MacroGrams } from '#/ui/food/MacroGrams';
import { useDraft } from '#/ui/forms/useDraft';
import { useLine } from '#/ui/forms/useLine';
import { Photo } from '#/ui/people/Photo';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useNewest } from '#/ui/useNewest';
import { useToday } from '#/ui/useToday';
import { PhotoSheet } from './PhotoSheet';
import { Ideas } from './Pickers';
import { type Place, placeName } from './place';

const QUICK = ['noDairy', 'cheaper', 'vegetarian', 'lessCalories'] as const;

/** A dish as the AI has changed it. The old energy, amounts and steps are removed, because they no longer apply. */
const madeOf = (
  { name, source, image, isOwn }: MealPlanCell,
  { name: renamed, ...changed }: ModifiedDish,
): MealPlanCell => ({
  name: renamed || name,
  ...changed,
  ...(source && { source }),
  ...(image && { image }),
  ...(isOwn && { isOwn }),
});

type Filled = { place: Place; dish: MealPlanCell };

/** The ingredients as they are being typed. */
const UNCHANGED: { typed: string | null } = { typed: null };

/** The ingredients of a dish, which the AI can change on request. */
function Ingredients({ place, dish }: Filled) {
  const app = useApp();
  const [isOpen, setOpen] = useState(false);
  const [wish, setWish] = useLine(`dish wish ${place.day} ${place.slot} ${dish.name}`);
  const [problem, setProblem] = useState('');
  const { busy, ask, stop } = useNewest();
  const kept = useDraft(UNCHANGED, `ingredients ${place.day} ${place.slot} ${dish.name}`);
  const { typed } = kept.draft;
  const ingredients = splitItems(dish.ingredients);
  const keepTyped = () => {
    const told = typed?.trim();
    kept.clear();
    if (!told || told === ingredients.join(', ')) return;
    // The amounts are of the old ingredients; energy and steps are still about right after a correction.
    const { ingredientsDetailed: _, ...rest } = dish;
    setDish(app, place.day, place.slot, { ...rest, ingredients: told });
  };
  const quick = QUICK.map((key) => t(`meals.modal.assistant.quick.${key}`));

  const close = () => {
    stop();
    setOpen(false);
    setWish('');
    setProblem('');
  };
  async function change() {
    if (!wish.trim()) return setProblem(t('meals.modal.assistant.empty'));
    setProblem('');
    const diet = readText(app.profile?.dietStyle);
    const told = await ask(() =>
      aiModifyMealIngredients({
        name: dish.name,
        ingredients: dish.ingredients,
        calories: round(mealCalories(dish)),
        request: wish,
        diet,
      }),
    );
    if (!told) return;
    // Without new ingredients in the answer, the dish stays as it is.
    if (!told.answer?.ingredients)
      return setProblem(failureText(told.problem, t('meals.modal.assistant.failed')));
    const changed = told.answer;
    const now = app.meals[place.day]?.[place.slot];
    if (now?.name !== dish.name) return close();
    close();
    withUndo(app, { tone: 'success', message: t('meals.modal.assistant.applied') }, () =>
      setDish(app, place.day, place.slot, madeOf(now, changed)),
    );
  }

  return (
    <>
      <Heading
        right={
          !isOpen ? (
            <AIPill
              title={t('meals.modal.assistant.button')}
              label={`${t('meals.modal.assistant.button')}: ${t('meals.modal.ingredientsTitle')}`}
              onPress={() => setOpen(true)}
            />
          ) : null
        }
      >
        {t('meals.modal.ingredientsTitle')}
      </Heading>
      <InColumn>
        {ingredients.length && typed === null ? (
          <Tappable
            accessibilityLabel={`${t('common.edit')}: ${ingredients.join(', ')}`}
            dim={0.6}
            onPress={() => kept.change({ typed: ingredients.join(', ') })}
          >
            <Words as="bodyLarge">{ingredients.join(' · ')}</Words>
          </Tappable>
        ) : (
          <TextField
            autoFocus={typed !== null}
            label={t(ingredients.length ? 'meals.modal.ingredientsTitle' : 'meals.modal.noIngredients')}
            placeholder={t('meals.modal.ingredientsPlaceholder')}
            value={typed ?? ''}
            onChangeText={(text) => kept.change({ typed: text })}
            onSubmitEditing={keepTyped}
            onBlur={keepTyped}
          />
        )}
      </InColumn>
      {isOpen && (
        <Panel>
          <Inset style={styles.assistant}>
            <PillChoice
              options={quick.map((label) => ({ key: label, label }))}
              value={wish.trim()}
              onChange={(label) => {
                setWish(label);
                setProblem('');
              }}
              label={t('meals.modal.assistant.question')}
            />
            <TextField
              multiline
              editable={!busy}
              accessibilityLabel={t('meals.modal.assistant.question')}
              placeholder={t('meals.modal.assistant.placeholder')}
              value={wish}
              error={problem}
              onChangeText={(text) => {
                setWish(text);
                setProblem('');
              }}
            />
            <AIButton
              fullWidth
              loading={busy}
              title={t(busy ? 'meals.modal.assistant.working' : 'meals.modal.assistant.apply')}
              onPress={() => void change()}
            />
            <PrimaryButton fullWidth variant="ghost" title={t('common.cancel')} onPress={close} />
          </Inset>
        </Panel>
      )}
    </>
  );
}

/** The cooking steps, to be ticked off one by one. */
function Steps({ place, dish }: Filled) {
  const app = useApp();
  const [problem, setProblem] = useState('');
  const { busy, ask } = useNewest();
  const { steps = [] } = dish;
  const stepsDone = stepsDoneIn(dish, useToday());
  const done = stepsDone.filter(Boolean).length;

  async function write() {
    setProblem('');
    const told = await ask(() =>
      aiMealSteps({
        name: dish.name,
        ingredients: splitItems(dish.ingredients),
        diet: readText(app.safeProfile?.dietStyle),
      }),
    );
    if (!told) return;
    if (!told.answer?.length)
      return setProblem(
        failureText(told.problem, t(told.problem ? 'meals.prep.failed' : 'meals.prep.empty')),
      );
    const now = app.meals[place.day]?.[place.slot];
    if (now?.name !== dish.name) return;
    const written = { ...now, steps: told.answer, stepsDone: told.answer.map(() => false) };
    const put = () => setDish(app, place.day, place.slot, written);
    if (now.steps?.length) withUndo(app, { tone: 'success', message: t('meals.prep.changed') }, put);
    else put();
  }

  if (!steps.length && !hasAI()) return null;
  return (
    <>
      <Heading right={steps.length ? `${done}/${steps.length}` : undefined}>{t('meals.prep.label')}</Heading>
      {steps.length > 0 && (
        <Panel flat={done === steps.length}>
          {steps.map((step, at) => {
            const tick = () => toggleRecipeStep(app, place.day, place.slot, at);
            return (
              <Thing
                key={`${at} ${step}`}
                leading={<Tick done={Boolean(stepsDone[at])} label={step} onPress={tick} />}
                done={Boolean(stepsDone[at])}
                title={step}
              />
            );
          })}
        </Panel>
      )}
      {problem ? (
        <InColumn>
          <Words tone="danger" role="alert">
            {problem}
          </Words>
        </InColumn>
      ) : null}
      {hasAI() && (
        <InColumn>
          <View style={styles.pills}>
            <PillButton
              icon={steps.length ? 'refresh' : 'book-outline'}
              title={t(
                busy ? 'meals.prep.loading' : steps.length ? 'meals.prep.regenerate' : 'meals.prep.cta',
              )}
              onPress={busy ? undefined : () => void write()}
            />
          </View>
        </InColumn>
      )}
    </>
  );
}

/** A dish of the week and everything that can be done with it. */
function Dish({ place, dish, onPhoto, onClose }: Filled & { onPhoto: () => void; onClose: () => void }) {
  const app = useApp();
  const { once } = useOnce();
  const { day, slot } = place;
  const { name, ingredients, steps = [] } = dish;
  const today = dayKey();
  const isToday = weekdayKey(today) === day;
  const isEaten = isToday && eatenOn(app.meals, today).some((meal) => meal.slot === slot);
  const macros = mealMacros(dish, { diet: readText(app.profile?.dietStyle) });
  // After an eating disorder no figure says beforehand what a dish will hold.
  const isFigured = isEaten || !app.limits.hadEatingDisorder;
  const kcal = isFigured ? mealCalories(dish) : 0;
  const isSaved = app.savedRecipes.some((recipe) => fold(recipe.name) === fold(name));
  const found = useDishImage(name);
  const wide = Math.min(useWindowDimensions().width, dimensions.columnMax) - 2 * spacing.md;

  const keep = () => {
    const { carbs_g = 0, protein_g = 0, fat_g = 0 } = macros?.estimated ? {} : (macros ?? {});
    saveRecipe(app, {
      id: uid(),
      name,
      ingredients,
      calories: knownCalories(dish) ?? 0,
      carbs_g,
      protein_g,
      fat_g,
      steps,
      createdAt: new Date().toISOString(),
      ...(dish.isOwn && { isOwn: true }),
    });
    showToast({ tone: 'success', message: t('meals.recipe.savedToast') });
  };
  const remove = () => {
    onClose();
    withUndo(app, t('meals.modal.removed', { name }), () => setDish(app, day, slot, null));
  };

  return (
    <>
      <View style={styles.photo}>
        <Photo
          uri={dish.image ?? found}
          hour={MEAL_HOURS[slot] ?? 12}
          width={wide}
          height={180}
          round={radius.xl}
        />
      </View>
      <InColumn>
        <Words as="displayMedium" role="heading">
          {name}
        </Words>
        <View style={styles.facts}>
          {kcal > 0 && (
            <BigNumber size="numericLarge" unit="kcal">
              {figure(kcal, 0)}
            </BigNumber>
          )}
          {isFigured && macros && (
            <MacroGrams proteinG={macros.protein_g} carbG={macros.carbs_g} fatG={macros.fat_g} />
          )}
          {isFigured && macros?.estimated && (
            <Words as="caption" tone="secondary">
              {t('meals.macros.estimatedTag')}
            </Words>
          )}
        </View>
        <AvoidedPill name={name} ingredients={splitItems(ingredients)} />
      </InColumn>
      {isToday && (
        <PrimaryButton
          size="lg"
          fullWidth
          variant={isEaten ? 'secondary' : 'primary'}
          leadingIcon={isEaten ? 'close' : 'checkmark'}
          title={t(isEaten ? 'meals.modal.notEaten' : 'meals.modal.ateIt')}
          onPress={() =>
            once(() => {
              toggleMeal(app, slot, today);
              if (!isEaten) onClose();
            })
          }
        />
      )}
      <Ingredients place={place} dish={dish} />
      <Steps place={place} dish={dish} />
      <Panel plain>
        <RowActions
          actions={[
            {
              title: t(isSaved ? 'meals.recipe.saved' : 'meals.recipe.save'),
              icon: isSaved ? 'bookmark' : 'bookmark-outline',
              onPress: keep,
            },
            ...(hasAI() ? [{ title: t('meals.vision.cta'), icon: 'camera-outline', onPress: onPhoto }] : []),
            { title: t('meals.modal.remove'), icon: 'close', onPress: remove },
          ]}
        />
      </Panel>
    </>
  );
}

/** Fills an empty meal: type a dish, or choose one. */
function Empty({
  place,
  onDish,
  onPhoto,
}: {
  place: Place;
  onDish: (dish: MealPlanCell) => void;
  onPhoto: () => void;
}) {
  const [name, setName] = useLine(`dish ${place.day} ${place.slot}`);
  const put = () => {
    if (!name.trim()) return;
    onDish(typedDish(name));
    setName('');
  };
  return (
    <>
      <InColumn>
        <LargeText
          label={t('meals.modal.name')}
          placeholder={t('meals.modal.namePlaceholder')}
          value={name}
          onChangeText={setName}
          onSubmitEditing={put}
        />
      </InColumn>
      {name.trim() ? (
        <PrimaryButton size="lg" fullWidth title={t('meals.modal.put')} onPress={put} />
      ) : hasAI() ? (
        <InColumn>
          <View style={styles.pills}>
            <PillButton icon="camera-outline" title={t('meals.vision.cta')} onPress={onPhoto} />
          </View>
        </InColumn>
      ) : null}
      <Heading>{t('meals.templatesTitle')}</Heading>
      <Panel>
        <View style={styles.ideas}>
          <Ideas onPick={onDish} />
        </View>
      </Panel>
    </>
  );
}

/** One meal of the week. It follows the stored week, so it also shows changes made elsewhere. */
export function DishSheet({ place, onClose }: { place: Place | null; onClose: () => void }) {
  const app = useApp();
  const shown = useKept(place);
  const [isPhotoOpen, setPhotoOpen] = useState(false);
  const dish = shown && app.meals[shown.day]?.[shown.slot];
  const put = (next: MealPlanCell) => shown && setDish(app, shown.day, shown.slot, next);
  return (
    <PageSheet visible={place !== null} onClose={onClose} title={shown ? placeName(shown) : ''}>
      {shown && dish && (
        <Dish
          key={`${shown.day} ${shown.slot}`}
          place={shown}
          dish={dish}
          onPhoto={() => setPhotoOpen(true)}
          onClose={onClose}
        />
      )}
      {shown && !dish && (
        <Empty
          key={`${shown.day} ${shown.slot}`}
          place={shown}
          onDish={put}
          onPhoto={() => setPhotoOpen(true)}
        />
      )}
      <PhotoSheet
        visible={isPhotoOpen}
        onClose={() => setPhotoOpen(false)}
        onDish={(next) => {
          const note = {
            tone: 'success',
            message: t('meals.vision.prefilled', { name: next.name }),
          } as const;
          if (shown && app.meals[shown.day]?.[shown.slot]) return withUndo(app, note, () => put(next));
          put(next);
          showToast(note);
        }}
      />
    </PageSheet>
  );
}

const styles = StyleSheet.create({
  photo: { alignItems: 'center', overflow: 'hidden', borderRadius: radius.xl },
  facts: { flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', gap: spacing.md },
  assistant: { gap: spacing.md },
  pills: { flexDirection: 'row' },
  /** The rows extend beyond the text by this padding. */
  ideas: { paddingHorizontal: spacing.cardPad },
});
