import { memo, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { dayName } from '#/i18n/dayName';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import {
  daysUntilExpiry,
  groupByCategory,
  isExpired,
  isLow,
  PANTRY_CATEGORIES,
  runningLow,
  spoilingSoon,
} from '#/rules/meals/pantry';
import { fmtExpiry, pantryAisleName, pantryAmount, pantryUnit, pantryUnits } from '#/rules/meals/pantryWords';
import type { PantryItem, ShoppingItem } from '#/rules/meals/record';
import { estimateExpiry } from '#/rules/meals/shelfLife';
import { categorize } from '#/rules/meals/shopping';
import { type ExpiringRecipes, type PantryRecipe, recipesFromExpiring } from '#/services/meals/pantryRecipes';
import { showToast } from '#/services/toast';
import { showTransferToast } from '#/services/transferToast';
import {
  changePantryAmount,
  emptyPantryItem,
  type PantryDraft,
  removePantryItem,
  savePantryItem,
} from '#/state/actions/pantry';
import { lowToShopping, pantryToShopping } from '#/state/actions/shopping';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { AIButton } from '#/ui/buttons/AIButton';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable, spokenParts } from '#/ui/buttons/ScalePressable';
import { PackSign } from '#/ui/food/Pack';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { Beside } from '#/ui/text/Beside';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useLatest } from '#/ui/useKept';
import { useNewest } from '#/ui/useNewest';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { AmountPill } from './AmountPill';
import { PantryEdge } from './PantryEdge';
import { RecipeSheet } from './recipes/RecipeSheet';

const SOON_DAYS = 5;

/** By expiry date, soonest first. Food without a date keeps its order. */
const bySpoiling = (a: PantryItem, b: PantryItem) => (a.expiresISO ?? '9').localeCompare(b.expiresISO ?? '9');

const NEW: PantryDraft = { name: '', qty: 1, unit: 'ud', category: 'otros', lowAt: 0 };

type Said = { text: string; warns: boolean };

/** The labels of a product: running low, and when it expires. */
function wordsFor(item: PantryItem, today: string): Said[] {
  const left = daysUntilExpiry(item, today);
  const said: Said[] = [];
  if (isLow(item))
    said.push({ text: t(item.qty <= 0 ? 'pantry.badge.out' : 'pantry.badge.low'), warns: true });
  if (left === null) return said;
  if (left < 0) said.push({ text: t('pantry.badge.expired'), warns: true });
  else if (left === 0) said.push({ text: t('pantry.badge.expiresToday'), warns: true });
  else if (left <= SOON_DAYS) said.push({ text: t('pantry.badge.expiresIn', { count: left }), warns: false });
  else said.push({ text: fmtExpiry(item.expiresISO) || dayName(item.expiresISO!, today), warns: false });
  return said;
}

const PantryRow = memo(function PantryRow({
  item,
  today,
  onEdit,
}: {
  item: PantryItem;
  today: string;
  onEdit: (item: PantryItem) => void;
}) {
  const app = useAppNow();
  const colors = useColors();
  const said = wordsFor(item, today);
  const parts = spokenParts({
    accessibilityLabel: [item.name, ...said.map(({ text }) => text), pantryAmount(item)].join(', '),
  });
  return (
    <ScalePressable {...parts.row} onPress={() => onEdit(item)} scaleTo={0.99} style={styles.row}>
      <View {...parts.words} style={styles.name}>
        <Words as="h4" style={styles.shrink}>
          {item.name}
        </Words>
        {said.map(({ text, warns }) => (
          <Words key={text} as="bodySmall" color={warns ? colors.warningInk : colors.textSecondary}>
            {text}
          </Words>
        ))}
      </View>
      <AmountPill
        text={pantryAmount(item)}
        name={item.name}
        onStep={(steps) => changePantryAmount(app, item.id, steps)}
      />
    </ScalePressable>
  );
});

/** Says what was added to the shopping list, with a button that opens it. */
function tellSent(added: readonly ShoppingItem[], embedded: boolean, name?: string): void {
  if (!added.length) {
    showToast({
      tone: 'info',
      title: t('pantry.send.allThereTitle'),
      message: name ?? t('pantry.send.allThereBody'),
    });
    return;
  }
  showTransferToast({
    added: added.length,
    messageKey: 'pantry.send.toast',
    targetRoute: embedded ? undefined : 'Shopping',
    highlight: added.map(({ id }) => id),
  });
}

/** Products that are running low, with a button that adds them to the shopping list. */
function Low({ items, embedded }: { items: readonly PantryItem[]; embedded: boolean }) {
  const app = useAppNow();
  const { ink } = useAccentColours();
  if (!items.length) return null;
  const send = () => tellSent(lowToShopping(app), embedded);
  return (
    <InColumn>
      <View style={styles.low}>
        <Icon name="cart-outline" size={22} color={ink} />
        <Beside end={<PillButton icon="add" title={t('pantry.send.button')} onPress={send} />}>
          <Words as="h4">{t('pantry.low')}</Words>
          <Words as="bodySmall" tone="secondary">
            {listed(items.map(({ name }) => name))}
          </Words>
        </Beside>
      </View>
    </InColumn>
  );
}

/** Recipes that use the food that expires soon. */
function Recipes({
  found,
  onOpen,
  onAgain,
  busy,
}: {
  found: ExpiringRecipes;
  onOpen: (recipe: PantryRecipe) => void;
  onAgain: () => void;
  busy: boolean;
}) {
  const { recipes, usedNames, reason, problem } = found;
  return (
    <>
      <Heading
        note={recipes.length ? t('pantry.recipes.with', { names: listed(usedNames.slice(0, 5)) }) : undefined}
      >
        {t('pantry.recipes.title')}
      </Heading>
      {recipes.length > 0 ? (
        <Panel>
          {recipes.map((recipe) => (
            <Thing
              key={recipe.id}
              icon="restaurant"
              title={recipe.name}
              note={recipe.area || recipe.category}
              onPress={() => onOpen(recipe)}
            />
          ))}
        </Panel>
      ) : (
        <InColumn>
          <Words as="body" tone="secondary">
            {problem || t(reason === 'empty' ? 'pantry.recipes.empty' : 'pantry.recipes.failed')}
          </Words>
        </InColumn>
      )}
      <InColumn>
        <View style={styles.pills}>
          <PillButton
            icon="refresh"
            title={t(
              busy
                ? 'pantry.recipes.thinking'
                : recipes.length
                  ? 'pantry.recipes.others'
                  : 'pantry.recipes.again',
            )}
            onPress={busy ? undefined : onAgain}
          />
        </View>
      </InColumn>
    </>
  );
}

/** How long a food is likely to keep, while no date is given. */
const lifeOf = ({ name, expiresISO, category }: PantryDraft) =>
  expiresISO || !name.trim() ? null : estimateExpiry(name, { category });

function Form({ draft, onClose }: { draft: PantryDraft | null; onClose: () => void }) {
  const app = useAppNow();
  const initial = useLatest(draft, useApp().pantry) ?? NEW;
  const isNew = !initial.id;
  const remove = () => {
    onClose();
    if (initial.id) {
      withUndo(app, t('pantry.removed', { name: initial.name }), () => removePantryItem(app, initial.id!));
    }
  };
  const ranOut = () => {
    onClose();
    withUndo(app, t('pantry.isOut', { name: initial.name }), () => emptyPantryItem(app, initial.id!));
  };
  const buy = () => {
    onClose();
    const { pantry } = app;
    tellSent(
      pantryToShopping(
        app,
        pantry.filter(({ id }) => id === initial.id),
      ),
      false,
      initial.name,
    );
  };
  return (
    <RecordSheet<PantryDraft>
      visible={draft !== null}
      onClose={onClose}
      initial={initial}
      draftName="pantry"
      edited={initial.id}
      action={t(isNew ? 'common.add' : 'common.save')}
      fields={[
        {
          key: 'name',
          kind: 'title',
          label: t('pantry.form.name'),
          missing: t('pantry.alert.missingName.message'),
        },
        { key: 'qty', kind: 'number', label: t('pantry.form.qty') },
        {
          key: 'unit',
          kind: 'choice',
          label: t('pantry.form.unit'),
          options: pantryUnits(app.profile?.units, initial.unit).map((key) => ({
            key,
            label: pantryUnit(key),
          })),
        },
        { key: 'expiresISO', kind: 'day', label: t('pantry.form.expires'), icon: 'calendar-outline' },
        {
          key: 'expiresISO',
          kind: 'own',
          label: '',
          when: (typed) => lifeOf(typed) !== null,
          render: (_, change, form) => {
            const day = lifeOf(form as PantryDraft)?.expiresISO;
            return (
              <View style={styles.pills}>
                <PillButton
                  icon="add"
                  title={t('pantry.form.usual', { day: fmtExpiry(day) })}
                  onPress={() => change(day)}
                />
              </View>
            );
          },
        },
        {
          key: 'category',
          kind: 'choice',
          label: t('pantry.form.category'),
          more: true,
          options: PANTRY_CATEGORIES.map((key) => ({ key, label: pantryAisleName(key) })),
        },
        { key: 'lowAt', kind: 'number', label: t('pantry.form.lowAt'), more: true },
        {
          key: 'id',
          kind: 'own',
          label: '',
          when: () => !isNew,
          render: () => (
            <RowActions
              actions={[
                { title: t('pantry.toList'), icon: 'cart-outline', onPress: buy },
                { title: t('pantry.ranOut'), icon: 'refresh-outline', onPress: ranOut },
              ]}
            />
          ),
        },
      ]}
      onSave={({ category, ...typed }) => {
        const shelf = isNew && category === 'otros' ? categorize(typed.name) : category;
        const saved = savePantryItem(app, { ...typed, category: shelf, id: initial.id });
        return saved ? undefined : t('pantry.alert.missingName.message');
      }}
      onDelete={isNew ? undefined : remove}
    />
  );
}

/** The food at home, what expires first, and recipes that use it. */
export function PantryScreen({ route, embedded = false }: ScreenProps<'Pantry'>) {
  const { pantry } = useApp();
  const isRead = useLoaded('pantry');
  const today = useToday();
  const { modules } = useColors();
  const [draft, setDraft] = useState<PantryDraft | null>(null);
  const [found, setFound] = useState<ExpiringRecipes | null>(null);
  const [recipe, setRecipe] = useState<PantryRecipe | null>(null);
  const { busy, ask } = useNewest();

  const soon = useMemo(() => spoilingSoon(pantry, today), [pantry, today]);
  const groups = useMemo(
    () =>
      groupByCategory(pantry)
        .map(({ category, items }) => ({ category, items: [...items].sort(bySpoiling) }))
        .sort((a, b) => bySpoiling(a.items[0]!, b.items[0]!)),
    [pantry],
  );
  const [next] = soon;
  const isPast = next !== undefined && isExpired(next, today);

  async function suggest(others = false) {
    const told = await ask((signal) => recipesFromExpiring(pantry, { others, signal }));
    if (told?.answer) setFound(told.answer);
  }

  const add = <RoundButton icon="add" label={t('pantry.add')} onPress={() => setDraft(NEW)} />;
  return (
    <Screen
      embedded={embedded}
      section="miplan"
      accent={route?.params?.accent ?? modules.shopping.from}
      title={t('pantry.title')}
      subtitle={pantry.length ? t('pantry.hero.itemsCount', { count: pantry.length }) : ''}
      right={add}
    >
      {embedded && <PillButton icon="add" title={t('pantry.add')} onPress={() => setDraft(NEW)} />}
      {isRead && !pantry.length && (
        <EmptyState
          icon="file-tray-stacked-outline"
          title={t('pantry.empty.title')}
          description={t('pantry.empty.description')}
          action={{ label: t('pantry.add'), icon: 'add', onPress: () => setDraft(NEW) }}
        />
      )}
      {isRead && pantry.length > 0 && (
        <Hill embedded={embedded}>
          <View>
            {next && (
              <Words as="h4">
                {isPast
                  ? t('pantry.hill.past')
                  : next.expiresISO === today
                    ? t('pantry.hill.today')
                    : t('pantry.hill.next')}
              </Words>
            )}
            <Words as="displayLarge">{next ? next.name : t('pantry.hill.nothing')}</Words>
          </View>
          {soon.length > 0 && <PantryEdge items={soon} today={today} />}
          <AIButton
            tone="white"
            loading={busy}
            title={t(busy ? 'pantry.recipes.thinking' : 'pantry.recipes.suggest')}
            onPress={() => void suggest()}
            style={styles.button}
          />
        </Hill>
      )}
      {found && <Recipes found={found} onOpen={setRecipe} onAgain={() => void suggest(true)} busy={busy} />}
      <Low items={runningLow(pantry, today)} embedded={embedded} />
      {groups.map(({ category, items }) => (
        <View key={category} style={styles.group}>
          <View style={styles.head}>
            <PackSign kind={category} />
            <Words as="h3" role="heading" aria-level={2} style={styles.grow}>
              {pantryAisleName(category)}
            </Words>
            <Words as="caption" tone="secondary">
              {items.length}
            </Words>
          </View>
          <Panel>
            {items.map((item) => (
              <PantryRow key={item.id} item={item} today={today} onEdit={setDraft} />
            ))}
          </Panel>
        </View>
      ))}
      <ModuleHistory module="pantry" accent={modules.shopping.from} />
      <Form draft={draft} onClose={() => setDraft(null)} />
      <RecipeSheet isAi recipe={recipe && { ...recipe, thumb: null }} onClose={() => setRecipe(null)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 6,
    minHeight: 56,
  },
  name: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.sm },
  shrink: { flexShrink: 1 },
  grow: { flex: 1 },
  low: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  pills: { flexDirection: 'row' },
  button: { alignSelf: 'flex-start' },
  group: { gap: spacing.sm },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: spacing.cardPad,
    marginTop: 8,
  },
});
