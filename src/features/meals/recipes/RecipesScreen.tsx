import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { isExpiringSoon } from '#/rules/meals/pantry';
import { type Recipe, recipeOfSaved } from '#/rules/meals/recipes';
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
import { isProxyConfigured } from '#/services/proxy';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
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
import { ImportLink } from './ImportLink';
import { RecipeGrid } from './RecipeCard';
import { RecipeSheet } from './RecipeSheet';

/** As long as somebody needs for the next letter. */
const PAUSE_MS = 450;

type Opened = { recipe: Recipe; isAi?: boolean } | null;

/** What was looked for, by name or by kind. What was typed last wins. */
function useSearch() {
  const [query, setQuery] = useState('');
  const [category, setCategory] = useState<string | null>(null);
  const [categories, setCategories] = useState<string[]>([]);
  const [found, setFound] = useState<Found | null>(null);
  const { busy, ask } = useNewest();

  useEffect(() => void listCategories().then(setCategories), []);
  useEffect(() => {
    const timer = setTimeout(
      async () => {
        const told = await ask((signal) =>
          category && !query.trim() ? filterByCategory(category, signal) : searchMeals(query, signal),
        );
        if (told?.answer) setFound(told.answer);
      },
      query ? PAUSE_MS : 0,
    );
    return () => clearTimeout(timer);
  }, [query, category, ask]);
  return { query, setQuery, category, setCategory, categories, found, busy };
}

/** The pantry asks first: what spoils, and what can be made of it. */
function Expiring({ embedded, onOpen }: { embedded: boolean; onOpen: (opened: Opened) => void }) {
  const { pantry } = useApp();
  const today = useToday();
  const soon = useMemo(
    () => pantry.filter((item) => item.qty > 0 && isExpiringSoon(item, today)),
    [pantry, today],
  );
  const [ideas, setIdeas] = useState<Awaited<ReturnType<typeof recipesFromExpiring>> | null>(null);
  const { busy, ask } = useNewest();
  const { busy: isRolling, ask: roll } = useNewest();

  async function cook() {
    const told = await ask((signal) => recipesFromExpiring(pantry, { signal }));
    if (told?.answer) setIdeas(told.answer);
  }
  async function surprise() {
    const told = await roll((signal) => randomMeal(signal));
    if (told?.answer) onOpen({ recipe: told.answer });
    else if (told) showToast({ tone: 'error', message: t('recipes.offlineEmpty') });
  }

  const canCook = isProxyConfigured() && pantry.length > 0;
  return (
    <>
      <Hill embedded={embedded}>
        <Words as="displayMedium" role="heading" aria-level={2}>
          {soon.length ? t('recipes.expiring.section') : t('recipes.home')}
        </Words>
        <Words>
          {soon.length
            ? listed(soon.slice(0, 4).map(({ name }) => name))
            : pantry.length
              ? t('recipes.widget.pantry', { count: pantry.length })
              : t('recipes.expiring.needPantry')}
        </Words>
        <View style={styles.buttons}>
          {canCook && (
            <PrimaryButton
              tone="white"
              leadingIcon="sparkles"
              loading={busy}
              title={t(busy ? 'recipes.expiring.loading' : 'recipes.expiring.cta')}
              accessibilityHint={t('recipes.expiring.hint')}
              onPress={() => void cook()}
            />
          )}
          <PrimaryButton
            tone={canCook ? 'default' : 'white'}
            variant={canCook ? 'secondary' : 'primary'}
            leadingIcon="dice-outline"
            loading={isRolling}
            title={t('recipes.random')}
            onPress={() => void surprise()}
          />
        </View>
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
                  label={t('recipes.open', { name: recipe.name })}
                  onPress={() => onOpen({ recipe: { ...recipe, thumb: null }, isAi: true })}
                />
              ))}
            </Panel>
          ) : (
            <InColumn>
              <Words tone="secondary">{t('recipes.expiring.failed')}</Words>
            </InColumn>
          )}
        </>
      )}
    </>
  );
}

/** Something to cook: out of the pantry, out of the user's own recipes, out of a database, out of a link. */
export function RecipesScreen({ route, embedded = false }: ScreenProps<'Recipes'>) {
  const { savedRecipes } = useApp();
  const { modules } = useColors();
  const search = useSearch();
  const { query, category, categories, found, busy } = search;
  const last = useStored(lastRecipes);
  const [opened, setOpened] = useState<Opened>(null);
  const { ask } = useNewest();
  const isSearching = Boolean(query.trim() || category);

  const open = useCallback((next: Opened) => {
    setOpened(next);
    if (next && !next.isAi) void noteOpened(next.recipe);
  }, []);
  /** A list knows only the names: the rest comes as soon as somebody wants to read it. */
  const openFound = useCallback(
    async (recipe: Recipe) => {
      const told = await ask((signal) => mealById(recipe.id, signal));
      if (!told) return;
      const whole = told.answer ?? (recipe.ingredients.length ? recipe : null);
      if (whole) open({ recipe: whole });
      else showToast({ tone: 'error', message: t('recipes.failed') });
    },
    [ask, open],
  );
  const openKnown = useCallback((recipe: Recipe) => open({ recipe }), [open]);

  return (
    <Screen
      embedded={embedded}
      section="miplan"
      accent={route?.params?.accent ?? modules.meals.from}
      title={t('recipes.title')}
    >
      <Expiring embedded={embedded} onOpen={open} />
      <FilterLine
        search={query}
        onSearch={search.setQuery}
        placeholder={t('recipes.search')}
        filters={categories.map((name) => ({
          key: name,
          label: name,
          chosen: name === category,
          onPress: () => search.setCategory(name === category ? null : name),
        }))}
      />
      {!isSearching && savedRecipes.length > 0 && (
        <>
          <Heading right={String(savedRecipes.length)}>{t('recipes.mine')}</Heading>
          <RecipeGrid recipes={savedRecipes.map(recipeOfSaved)} onPress={openKnown} />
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
            {isSearching ? query.trim() || category : t('recipes.ideas')}
          </Heading>
          <RecipeGrid recipes={found.recipes} onPress={openFound} />
        </>
      )}
      {busy && !found && (
        <InColumn>
          <Words tone="secondary">{t('recipes.searching')}</Words>
        </InColumn>
      )}
      {found && !found.recipes.length && !busy && (isSearching || found.isOld) && (
        <EmptyState
          icon="restaurant-outline"
          title={t(found.isOld ? 'recipes.offlineEmpty' : 'recipes.none')}
          description={found.isOld ? undefined : t('recipes.noneWhy')}
        />
      )}
      {!isSearching && <ImportLink onRecipe={openKnown} />}
      <RecipeSheet {...(opened ?? { recipe: null })} onClose={() => setOpened(null)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: 4 },
});
