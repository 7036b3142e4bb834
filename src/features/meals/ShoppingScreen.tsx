import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { foodIntakeOf } from '#/rules/food/diet';
import { isGuess } from '#/rules/meals/cost';
import { dishesFromPlan, filterShoppingByDish, frequentSuggestions } from '#/rules/meals/purchases';
import type { ShoppingItem } from '#/rules/meals/record';
import { missingOn } from '#/rules/meals/shopping';
import { purchaseHistory } from '#/services/meals/purchases';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { addToShopping, addTypedToShopping, clearBought } from '#/state/actions/shopping';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { slots } from '#/state/slots';
import { withUndo } from '#/state/undo';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Aisles, useAisles } from '#/ui/food/Aisles';
import { useLine } from '#/ui/forms/useLine';
import { FilterLine } from '#/ui/lists/FilterLine';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Composer, TalkFoot } from '#/ui/talk/Composer';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHighlightSet } from '#/ui/usePulse';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { CostSheet } from './CostSheet';
import { Shelves } from './Shelves';
import { ShoppingRow } from './ShoppingRow';
import { useCost } from './useCost';

const STAPLES = [
  ['bread', 'panaderia'],
  ['milk', 'lacteos'],
  ['eggs', 'carnes'],
  ['tomato', 'verduras'],
  ['coffee', 'despensa'],
  ['banana', 'frutas'],
] as const;

/** Products that are bought often; if the list is empty, the most common groceries. */
function Ideas({ list }: { list: readonly ShoppingItem[] }) {
  const app = useAppNow();
  const history = useStored(purchaseHistory);
  const frequent = frequentSuggestions({ history, list });
  const staples = STAPLES.map(([key, category]) => ({ name: t(`shopping.staple.${key}`), category }));
  const names = staples.map(({ name }) => name);
  // They stay visible until the list contains something else.
  const isNew = !frequent.length && list.every(({ name }) => names.includes(name));
  const ideas = isNew ? missingOn(list, staples) : frequent;
  if (!ideas.length) return null;
  return (
    <>
      <Heading>{t(frequent.length ? 'shopping.again' : 'shopping.begin')}</Heading>
      <InColumn>
        <View style={styles.ideas}>
          {ideas.map((idea) => (
            <PillButton
              key={idea.name}
              icon="add"
              title={idea.name}
              onPress={() => addToShopping(app, [idea])}
            />
          ))}
        </View>
      </InColumn>
    </>
  );
}

/** The shopping list, ordered by aisle. */
export function ShoppingScreen({ route, embedded = false }: ScreenProps<'Shopping'>) {
  const app = useAppNow();
  const { shopping, meals, profile } = useApp();
  const isRead = useLoaded('shopping');
  const { modules } = useColors();
  const [typed, setTyped] = useLine('shopping');
  const [dishName, setDish] = useState<string | null>(null);
  const [isCostOpen, setCostOpen] = useState(false);
  const highlighted = useHighlightSet(route?.params?.highlight);
  const dishes = useMemo(
    () => dishesFromPlan(meals).filter(({ ingredientKeys }) => ingredientKeys.size),
    [meals],
  );
  const fromPlan = shopping.some(({ fromMeals }) => fromMeals);
  const shown = useMemo(
    () =>
      filterShoppingByDish(
        shopping,
        dishes.find(({ name }) => name === dishName),
      ),
    [shopping, dishes, dishName],
  );
  const list = useAisles(shown, highlighted);
  const cost = useCost(shopping);
  const { total, currency } = cost.estimate;
  const { weeklyBudget } = foodIntakeOf(profile);
  const isPriced = shopping.length > 0 && !isGuess(cost.estimate);

  const left = shown.filter(({ done }) => !done).length;
  const taken = shopping.length - shopping.filter(({ done }) => !done).length;
  const add = () => {
    const known = new Set(app.shopping);
    const added = addTypedToShopping(app, typed);
    if (added.length && added.every((item) => known.has(item)))
      showToast({ message: t('shopping.there', { name: added[0]!.name }), tone: 'info' });
    setTyped('');
    // Makes the new product visible, even if the list was filtered by a dish or its aisle was folded.
    setDish(null);
    list.show(added);
  };
  const clear = () => withUndo(app, t('shopping.cleared', { count: taken }), () => clearBought(app));
  const composer = {
    text: typed,
    onText: setTyped,
    onSend: add,
    placeholder: t('shopping.addPlaceholder'),
    adds: true,
  };

  return (
    <Screen
      embedded={embedded}
      section="hogar"
      accent={route?.params?.accent ?? modules.shopping.from}
      title={t('shopping.title')}
      subtitle={
        isRead && isPriced
          ? t(weeklyBudget ? 'shopping.aboutBudget' : 'shopping.aboutTotal', {
              amount: fmtMoney(total, currency),
              budget: fmtMoney(weeklyBudget, currency),
            })
          : ''
      }
      right={
        <RoundButton
          icon="file-tray-stacked-outline"
          label={t('shopping.tabs.pantry')}
          onPress={() => navigate('Pantry')}
        />
      }
      footer={embedded ? undefined : <TalkFoot {...composer} />}
    >
      {embedded && <Composer {...composer} />}
      {isRead && list.aisles.length > 0 && (
        <Hill embedded={embedded}>
          {/* Screen readers tell the new number when something was added or taken. */}
          <View role="status" aria-live="polite">
            {left ? (
              <BigNumber unit={t('shopping.toTake')}>{left}</BigNumber>
            ) : (
              <Words as="displayMedium">{t('shopping.all')}</Words>
            )}
          </View>
          <Shelves aisles={list.aisles} />
        </Hill>
      )}
      {isRead && !shopping.length && (
        <EmptyState icon="cart-outline" title={t('shopping.empty')} description={t('shopping.emptyWhy')} />
      )}
      {fromPlan && dishes.length > 0 && (
        <FilterLine
          filters={dishes.map(({ name }) => ({
            key: name,
            label: name,
            icon: 'restaurant',
            chosen: name === dishName,
            onPress: () => setDish(name === dishName ? null : name),
          }))}
        />
      )}
      <Aisles
        list={list}
        row={(item) => <ShoppingRow key={item.id} item={item} highlighted={highlighted} />}
      />
      {isRead && <Ideas list={shopping} />}
      {(shopping.length > 0 || slots.openSharedShopping) && (
        <InColumn>
          <View style={styles.ideas}>
            {slots.openSharedShopping && (
              <PillButton
                icon="people-outline"
                title={t('shopping.together')}
                onPress={slots.openSharedShopping}
              />
            )}
            {shopping.length > 0 && (
              <PillButton
                icon="pricetags-outline"
                title={t('locationCost.title')}
                onPress={() => setCostOpen(true)}
              />
            )}
            {taken > 0 && (
              <PillButton icon="close" title={t('shopping.clear', { count: taken })} onPress={clear} />
            )}
          </View>
        </InColumn>
      )}
      <ModuleHistory module="shopping" accent={modules.shopping.from} />
      <CostSheet visible={isCostOpen} onClose={() => setCostOpen(false)} cost={cost} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  ideas: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
