import { useState } from 'react';
import { Image, Linking, StyleSheet, useWindowDimensions, View } from 'react-native';
import { capitalise, fold } from '#/core/text';
import { recipeWord } from '#/data/meals/recipeWords';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { avoidedIn } from '#/rules/food/avoided';
import { compareWithPantry, type Recipe, type RecipeIngredient, savedFrom } from '#/rules/meals/recipes';
import { useDishImage } from '#/services/meals/images';
import { showToast } from '#/services/toast';
import { ingredientsToShopping, removeRecipe, saveRecipe } from '#/state/actions/kitchen';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tally } from '#/ui/charts/Progress';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';

/** The diameter of the round photo that is half hidden behind the hill. */
const PLATE = 292;

const Fact = ({ icon, children }: { icon: string; children: string }) => (
  <View style={styles.fact}>
    <Icon name={icon} size={18} color="#FFFFFF" />
    <Words as="h4">{children}</Words>
  </View>
);

function Ingredient({ name, measure, note, home }: RecipeIngredient & { note?: string; home?: boolean }) {
  const { ink } = useAccentColours();
  return (
    <View style={[styles.ingredient, home && styles.close]} accessible>
      {home ? (
        <Icon name="checkmark" size={18} color={ink} />
      ) : (
        <View style={[styles.dot, { backgroundColor: ink }]} />
      )}
      <View style={styles.name}>
        <Words as="h4" tone={home ? 'secondary' : undefined} style={styles.shrink}>
          {capitalise(name)}
        </Words>
        {note ? (
          <Words as="caption" tone="warning">
            {note}
          </Words>
        ) : null}
      </View>
      <Words as="bodySmall" tone="secondary" style={styles.measure}>
        {measure}
      </Words>
    </View>
  );
}

function Plate({ recipe }: { recipe: Recipe }) {
  const { soft, ink } = useAccentColours();
  const found = useDishImage(recipe.name);
  const [isMissing, setMissing] = useState(false);
  const uri = isMissing ? null : (recipe.thumb ?? found);
  return (
    <View style={styles.sky}>
      <View style={[styles.plate, { backgroundColor: soft }]}>
        {uri ? (
          <Image source={{ uri }} alt="" onError={() => setMissing(true)} style={styles.photo} />
        ) : (
          <Icon name="restaurant" size={72} color={ink} />
        )}
      </View>
    </View>
  );
}

function Page({
  recipe,
  isAi,
  isLoading,
  onClose,
}: {
  recipe: Recipe;
  isAi: boolean;
  isLoading: boolean;
  onClose: () => void;
}) {
  const app = useApp();
  const { modules } = useColors();
  const { width } = useWindowDimensions();
  const [isAdded, setAdded] = useState(false);
  const { name, ingredients, steps, area, category, calories, servings } = recipe;
  const { home, missing } = compareWithPantry(recipe, app.pantry, useToday());
  const knowsKitchen = home.length > 0;
  const wanted = knowsKitchen ? missing : ingredients;
  const saved = app.savedRecipes.find((one) => fold(one.name) === fold(name));
  const warning = avoidedIn(
    app.avoidedFood,
    [name, recipe.original].filter(Boolean).join(' · '),
    ingredients.map((one) => one.name),
  );

  const buy = () => {
    ingredientsToShopping(app, wanted);
    setAdded(true);
  };
  const keep = () => {
    if (saved) return withUndo(app, t('recipes.detail.removed', { name }), () => removeRecipe(app, saved.id));
    saveRecipe(app, savedFrom(recipe));
    showToast({ tone: 'success', message: t('meals.recipe.savedToast') });
  };

  return (
    <Screen
      section="miplan"
      accent={modules.meals.from}
      title=" "
      onBack={onClose}
      sun={{ x: width / 2, y: 118 }}
      right={
        <RoundButton
          icon={saved ? 'bookmark' : 'bookmark-outline'}
          label={t(saved ? 'recipes.detail.saved' : 'recipes.detail.save')}
          onPress={keep}
        />
      }
    >
      <Plate recipe={recipe} />
      <Hill>
        <Words as="displayMedium" role="heading">
          {name}
        </Words>
        <View style={styles.facts}>
          {calories ? (
            <Fact icon="flame-outline">{t('meals.kcal', { kcal: figure(calories, 0) })}</Fact>
          ) : null}
          {servings ? <Fact icon="people-outline">{t('process.people', { count: servings })}</Fact> : null}
          {category ? <Fact icon="pricetag-outline">{recipeWord(category)}</Fact> : null}
          {area ? <Fact icon="globe-outline">{recipeWord(area)}</Fact> : null}
        </View>
        {warning.length > 0 && (
          <View style={styles.warning} role="alert">
            <Icon name="hand-left" size={22} color="#FFFFFF" />
            <Words as="h3" style={styles.shrink}>
              {t('food.avoided', { labels: warning.join(', ') })}
            </Words>
          </View>
        )}
        {knowsKitchen && (
          <>
            <Tally done={home.length} total={ingredients.length} />
            <Words>
              {missing.length
                ? t('recipes.detail.have', { home: home.length, all: ingredients.length })
                : t('recipes.detail.haveAll')}
            </Words>
          </>
        )}
        {wanted.length > 0 && (
          <View style={styles.action}>
            <PrimaryButton
              tone="white"
              leadingIcon={isAdded ? 'checkmark' : 'cart'}
              disabled={isAdded}
              title={
                isAdded
                  ? t('recipes.detail.added')
                  : knowsKitchen
                    ? t('recipes.detail.addMissing', { count: missing.length })
                    : t('recipes.detail.addAll')
              }
              onPress={buy}
            />
          </View>
        )}
      </Hill>
      {wanted.length > 0 && (
        <>
          <Heading right={String(wanted.length)}>
            {t(knowsKitchen ? 'recipes.detail.missing' : 'recipes.detail.ingredients')}
          </Heading>
          <Panel>
            {wanted.map((one, at) => (
              <Ingredient key={`${at} ${one.name}`} {...one} />
            ))}
          </Panel>
        </>
      )}
      {knowsKitchen && (
        <>
          <Heading right={String(home.length)}>{t('recipes.detail.atHome')}</Heading>
          <FlatPanel>
            {home.map(({ isUrgent, ...one }, at) => (
              <Ingredient
                key={`${at} ${one.name}`}
                home
                {...one}
                note={isUrgent ? t('recipes.detail.forToday') : undefined}
              />
            ))}
          </FlatPanel>
        </>
      )}
      {!ingredients.length && (
        <InColumn>
          <Words tone="secondary" aria-live="polite">
            {t(isLoading ? 'recipes.detail.loading' : 'recipes.detail.noIngredients')}
          </Words>
        </InColumn>
      )}
      {!isLoading && (
        <Heading right={steps.length ? String(steps.length) : undefined}>{t('recipes.detail.steps')}</Heading>
      )}
      {steps.map((step, at) => (
        <Step key={`${at} ${step}`} at={at + 1}>
          {step}
        </Step>
      ))}
      <InColumn>
        {!steps.length && !isLoading && <Words tone="secondary">{t('recipes.detail.noSteps')}</Words>}
        {isAi && (
          <Words as="bodySmall" tone="secondary">
            {t('recipes.detail.aiNote')}
          </Words>
        )}
        {recipe.sourceUrl && (
          <View style={styles.pills}>
            <PillButton
              icon="open-outline"
              title={t('recipes.detail.source')}
              onPress={() => void Linking.openURL(recipe.sourceUrl!)}
            />
          </View>
        )}
      </InColumn>
    </Screen>
  );
}

/** Large text, to be read while cooking. */
function Step({ at, children }: { at: number; children: string }) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.step} accessible>
      <Words as="numericLarge" color={ink} style={styles.number}>
        {at}
      </Words>
      <Words as="bodyLarge" style={styles.shrink}>
        {children}
      </Words>
    </View>
  );
}

/** A recipe with its ingredients and steps. */
export function RecipeSheet({
  recipe,
  isAi = false,
  isLoading = false,
  onClose,
}: {
  recipe: Recipe | null;
  /** Written by an AI, so a note advises to check amounts and times. */
  isAi?: boolean;
  /** Only its name and photo are there yet. */
  isLoading?: boolean;
  onClose: () => void;
}) {
  const shown = useKept(recipe);
  return (
    <PageSheet visible={recipe !== null} onClose={onClose} bare>
      {shown && <Page key={shown.id} recipe={shown} isAi={isAi} isLoading={isLoading} onClose={onClose} />}
    </PageSheet>
  );
}

const styles = StyleSheet.create({
  sky: { alignItems: 'center', marginTop: -60, marginBottom: -92, pointerEvents: 'none' },
  plate: {
    width: PLATE,
    height: PLATE,
    borderRadius: PLATE / 2,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  photo: { width: PLATE, height: PLATE },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 20, rowGap: 6, marginBottom: 6 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  action: { flexDirection: 'row', marginTop: 4 },
  ingredient: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    minHeight: 52,
    paddingVertical: 6,
  },
  close: { minHeight: 44 },
  dot: { width: 8, height: 8, borderRadius: 4, marginHorizontal: 5 },
  name: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.sm },
  shrink: { flexShrink: 1 },
  measure: { maxWidth: '40%', textAlign: 'right' },
  step: { flexDirection: 'row', gap: spacing.lg, paddingHorizontal: spacing.cardPad, paddingVertical: 6 },
  number: { width: 22 },
  pills: { flexDirection: 'row' },
});
