import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { fold, withinSentence } from '#/core/text';
import { recipeWord } from '#/data/meals/recipeWords';
import type { ScreenProps } from '#/data/routes';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { spoilingSoon, usable } from '#/rules/meals/pantry';
import { compareWithPantry, type Recipe, recipeOfSaved } from '#/rules/meals/recipes';
import { categorize } from '#/rules/meals/shopping';
import { hasAI } from '#/services/ai/hasAI';
import { recipesFromExpiring } from '#/services/meals/pantryRecipes';
import {
  type Found,
  filterByCategory,
  lastRecipes,
  listCategories,
  mealById,
  noteOpened,
  randomMeal,
  searchMeals,
} from '#/services/meals/recipes';
import { translated, withNames } from '#/services/meals/translations';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { TextField } from '#/ui/fields/TextField';
import { FilterLine } from '#/ui/lists/FilterLine';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNewest } from '#/ui/useNewest';
import { useToday } from '#/ui/useToday';
import { FullPot } from './FullPot';
import { ImportLink } from './ImportLink';
import { RecipeGrid } from './RecipeCard';
import { RecipeSheet } from './RecipeSheet';

/** The search starts after this pause in typing. */
const PAUSE_MS = 450;

type Opened = { recipe: Recipe; isAi?: boolean; isLoading?: boolean } | null;

/** Searches recipes by name or category. Only the answer to the last change counts. */
function useSearch() {
  const [query, setQuery] = useState('');
  const [category, setCategory] = useState<string | null>(null);
  const [categories, setCategories] = useState<string[]>([]);
  const asked = JSON.stringify([query.trim(), category]);
  const [answered, setAnswered] = useState<{ asked: string; found: Found } | null>(null);
  const { busy, ask } = useNewest();

  useEffect(() => void listCategories().then(setCategories), []);
  useEffect(() => {
    const timer = setTimeout(
      async () => {
        const told = await ask((signal) =>
          category && !query.trim() ? filterByCategory(category, signal) : searchMeals(query, signal),
        );
        if (!told) return;
        const answer = told.answer ?? { recipes: [], isOld: true };
        setAnswered({ asked, found: answer });
        const named = await ask((signal) => withNames(answer.recipes, { signal }));
        if (named?.answer) setAnswered({ asked, found: { ...answer, recipes: named.answer } });
      },
      query ? PAUSE_MS : 0,
    );
    return () => clearTimeout(timer);
  }, [query, category, asked, ask]);
  // What was found for the question before would stand under this one.
  const isCurrent = answered?.asked === asked;
  const found = isCurrent ? answered.found : null;
  return { query, setQuery, category, setCategory, categories, found, busy: busy || !isCurrent };
}

/** What expires soon in the pantry, with a button that finds recipes for it. */
function Expiring({ embedded, onOpen }: { embedded: boolean; onOpen: (opened: Opened) => void }) {
  const { pantry } = useApp();
  const today = useToday();
  const soon = useMemo(() => spoilingSoon(usable(pantry, today), today), [pantry, today]);
  const count = usable(pantry, today).length;
  const [ideas, setIdeas] = useState<Awaited<ReturnType<typeof recipesFromExpiring>> | null>(null);
  const { busy, ask } = useNewest();

  async function cook() {
    const told = await ask((signal) => recipesFromExpiring(pantry, { signal }));
    if (told?.answer) setIdeas(told.answer);
  }
  return (
    <>
      <Hill embedded={embedded}>
        {!embedded && <FullPot kinds={soon.map(({ name }) => categorize(name))} />}
        <Words as="displayMedium" role="heading" aria-level={2} style={!embedded && styles.beside}>
          {soon.length ? t('recipes.expiring.section') : t('recipes.home')}
        </Words>
        <Words style={!embedded && styles.beside}>
          {soon.length
            ? listed(soon.slice(0, 3).map(({ name }, at) => (at ? withinSentence(name) : name)))
            : count
              ? t('recipes.widget.pantry', { count })
              : t('recipes.expiring.needPantry')}
        </Words>
        {count === 0 && (
          <View style={styles.buttons}>
            <PrimaryButton
              tone="white"
              leadingIcon="basket-outline"
              title={t('recipes.expiring.openPantry')}
              onPress={() => navigate('Pantry')}
            />
          </View>
        )}
        {hasAI() && count > 0 && (
          <View style={styles.buttons}>
            <AIButton
              tone="white"
              loading={busy}
              title={t(busy ? 'recipes.expiring.loading' : 'recipes.expiring.cta')}
              accessibilityHint={t('recipes.expiring.hint')}
              onPress={() => void cook()}
            />
          </View>
        )}
      </Hill>
      {ideas && (
        <>
          <Heading
            note={
              ideas.recipes.length
                ? t('recipes.expiring.using', { names: listed(ideas.usedNames.slice(0, 5)) })
                : undefined
            }
          >
            {t('pantry.recipes.title')}
          </Heading>
          {ideas.recipes.length ? (
            <Panel>
              {ideas.recipes.map((recipe) => (
                <Thing
                  key={recipe.id}
                  icon="restaurant"
                  title={recipe.name}
                  note={recipe.area || recipe.category || undefined}
                  onPress={() => onOpen({ recipe: { ...recipe, thumb: null }, isAi: true })}
                />
              ))}
            </Panel>
          ) : (
            <InColumn>
              <Words tone="secondary">{ideas.problem || t('recipes.expiring.failed')}</Words>
            </InColumn>
          )}
        </>
      )}
    </>
  );
}

const MOST_MINE = 4;

/** Recipes from the pantry, the user's own, an online database, or a link. */
export function RecipesScreen({ route, embedded = false }: ScreenProps<'Recipes'>) {
  const { savedRecipes, pantry } = useApp();
  const { modules } = useColors();
  const search = useSearch();
  const { query, category, categories, found, busy } = search;
  const last = useStored(lastRecipes);
  const [opened, setOpened] = useState<Opened>(null);
  const { ask, stop } = useNewest();
  const isSearching = Boolean(query.trim() || category);
  const [isWhole, setWhole] = useState(false);
  const today = useToday();
  // The search also covers the user's own recipes, which works without a connection.
  const mine = useMemo(() => {
    const shareAtHome = (recipe: Recipe) =>
      compareWithPantry(recipe, pantry, today).home.length / Math.max(1, recipe.ingredients.length);
    return savedRecipes
      .filter(({ name }) => !query.trim() || fold(name).includes(fold(query)))
      .map(recipeOfSaved)
      .map((recipe) => ({ recipe, share: shareAtHome(recipe) }))
      .sort((one, other) => other.share - one.share)
      .map(({ recipe }) => recipe);
  }, [savedRecipes, pantry, query, today]);

  const isNothing = found && !found.recipes.length && !busy && (isSearching || found.isOld);
  const hasOwn = mine.length > 0 || last.length > 0;

  async function surprise() {
    const told = await ask((signal) => randomMeal(signal));
    if (told?.answer) void openTranslated(told.answer);
    else if (told) showToast({ tone: 'error', message: t('recipes.offlineEmpty') });
  }

  const open = useCallback((next: Opened) => {
    setOpened(next);
    if (next && !next.isAi) void noteOpened(next.recipe);
  }, []);
  /** Opens a recipe at once, and replaces its text when the translation arrives, unless it was closed meanwhile. */
  const openTranslated = useCallback(
    async (recipe: Recipe) => {
      open({ recipe });
      const told = await ask((signal) => translated(recipe, { signal }));
      if (!told?.answer) return;
      const { answer } = told;
      void noteOpened(answer);
      setOpened((now) => (now?.recipe.id === answer.id ? { recipe: answer } : now));
    },
    [ask, open],
  );
  /** Opens a search result. It only contains the name and the photo, so the rest is loaded while these are shown. */
  const openFound = useCallback(
    async (recipe: Recipe) => {
      setOpened({ recipe, isLoading: !recipe.ingredients.length });
      const told = await ask((signal) => mealById(recipe.id, signal));
      if (!told) return;
      const whole = told.answer ?? (recipe.ingredients.length ? recipe : null);
      if (whole) return openTranslated(whole);
      setOpened(null);
      showToast({ tone: 'error', message: t('recipes.failed') });
    },
    [ask, openTranslated],
  );
  /** Closes the recipe and ignores requests that are still running. */
  const close = () => {
    stop();
    setOpened(null);
  };
  const openKnown = useCallback((recipe: Recipe) => open({ recipe }), [open]);
  const openMine = useCallback((recipe: Recipe) => setOpened({ recipe }), []);

  return (
    <Screen
      embedded={embedded}
      section="miplan"
      accent={route?.params?.accent ?? modules.meals.from}
      title={t('recipes.title')}
      right={<RoundButton icon="dice-outline" label={t('recipes.random')} onPress={() => void surprise()} />}
    >
      <Expiring embedded={embedded} onOpen={open} />
      <TextField
        icon="search"
        accessibilityLabel={t('recipes.search')}
        placeholder={t('recipes.search')}
        value={query}
        onChangeText={search.setQuery}
        returnKeyType="search"
      />
      {categories.length > 0 && (
        <FilterLine
          filters={categories.map((name) => ({
            key: name,
            label: recipeWord(name),
            chosen: name === category,
            onPress: () => search.setCategory(name === category ? null : name),
          }))}
        />
      )}
      {!category && mine.length > 0 && (
        <>
          <Heading right={String(mine.length)}>{t('recipes.mine')}</Heading>
          <RecipeGrid recipes={isWhole ? mine : mine.slice(0, MOST_MINE)} onPress={openMine} />
          {mine.length > MOST_MINE && !isWhole && (
            <PrimaryButton
              variant="ghost"
              size="sm"
              title={t('moduleHistory.seeAll', { count: mine.length })}
              trailingIcon="chevron-down"
              onPress={() => setWhole(true)}
            />
          )}
        </>
      )}
      {!isSearching && last.length > 0 && (
        <>
          <Heading>{t('recipes.last')}</Heading>
          <RecipeGrid recipes={last.slice(0, 4)} onPress={openKnown} />
        </>
      )}
      {found && found.recipes.length > 0 && (
        <>
          <Heading note={found.isOld ? t('recipes.offline') : undefined}>
            {isSearching ? query.trim() || recipeWord(category ?? '') : t('recipes.ideas')}
          </Heading>
          <RecipeGrid recipes={found.recipes} onPress={openFound} />
        </>
      )}
      {busy && !found && (
        <InColumn>
          <Words tone="secondary">{t('recipes.searching')}</Words>
        </InColumn>
      )}
      {isNothing && hasOwn && (
        <InColumn>
          <Words tone="secondary">{t(found.isOld ? 'recipes.offlineEmpty' : 'recipes.none')}</Words>
        </InColumn>
      )}
      {isNothing && !hasOwn && (
        <EmptyState
          icon="restaurant-outline"
          title={t(found.isOld ? 'recipes.ideas' : 'recipes.none')}
          description={t(found.isOld ? 'recipes.offlineEmpty' : 'recipes.noneWhy')}
        />
      )}
      {!isSearching && <ImportLink onRecipe={openKnown} />}
      <RecipeSheet {...(opened ?? { recipe: null })} onClose={close} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  /** Leaves room for the pot. */
  beside: { marginRight: 120 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: 4 },
});
