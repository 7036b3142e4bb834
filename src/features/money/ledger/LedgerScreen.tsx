import { createContext, memo, useCallback, useContext, useDeferredValue, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, parseDay } from '#/core/days';
import { facts } from '#/core/text';
import { categoryLook } from '#/data/money/categories';
import type { ScreenProps } from '#/data/routes';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { formatDate, monthNames, writeDate } from '#/i18n/time';
import {
  type BalanceProjection,
  earnedIn,
  LEDGER_RANGES,
  type LedgerFilter,
  type LedgerRange,
  monthsIn,
  movementDay,
  movementsIn,
  projectedBalance,
  selected,
  spentIn,
  type TapePiece,
  tapeOf,
} from '#/rules/money/budget/ledger';
import type { Movement } from '#/rules/money/budget/movements';
import { catDisplayLabel } from '#/rules/money/category';
import type { Budget } from '#/rules/money/record';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { DayListScreen } from '#/ui/lists/DayListScreen';
import { type Filter, FilterLine } from '#/ui/lists/FilterLine';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { movementGroup, movementIcon, movementName } from '../movement';
import { MovementSheet } from './MovementSheet';
import { Tape } from './Tape';

const NO_FILTER: LedgerFilter = { kind: 'all', category: null, search: '' };
const keyOf = ({ kind, entry }: Movement) => `${kind === 'income' ? 'in' : 'out'} ${entry.id}`;
const isFiltered = ({ kind, category, search }: LedgerFilter) =>
  kind !== 'all' || category !== null || search.trim() !== '';

/** "mayo", "2026", "los últimos 3 meses". */
function whenOf(range: LedgerRange, today: DayKey): string {
  if (range === 'last3' || range === 'all') return t(`ledger.when.${range}`);
  const [from] = monthsIn(range, today);
  return range === 'thisYear' ? from.slice(0, 4) : (monthNames('long')[Number(from.slice(5)) - 1] ?? '');
}

type Chosen = { range: LedgerRange; filter: LedgerFilter };
type Choice = Chosen & { choose: (part: Partial<Chosen>) => void };

/** The filters read the choice from here and change at once, while the list below follows a moment later. */
const ChoiceContext = createContext<Choice | null>(null);

/**
 * All movements of the budget: their total, a bar divided by movement, and the list. The list is drawn with low
 * priority, so that a tap on a filter responds at once even with ten years of movements.
 */
export function LedgerScreen(_: ScreenProps<'Ledger'>) {
  const { budget } = useApp();
  const isRead = useLoaded('budget');
  const [chosen, setChosen] = useState<Chosen>({ range: 'thisMonth', filter: NO_FILTER });
  const [open, setOpen] = useState<Movement | null>(null);
  const choice = useMemo<Choice>(
    () => ({ ...chosen, choose: (part) => setChosen((known) => ({ ...known, ...part })) }),
    [chosen],
  );
  const clear = useCallback(() => setChosen({ range: 'all', filter: NO_FILTER }), []);
  return (
    <ChoiceContext.Provider value={choice}>
      <Ledger
        {...useDeferredValue(chosen)}
        budget={useDeferredValue(budget)}
        // Follows as late as the movements do: until then, an empty list is untrue.
        isRead={useDeferredValue(isRead)}
        onOpen={setOpen}
        onClear={clear}
      />
      <MovementSheet of={open} budget={budget} onClose={() => setOpen(null)} />
    </ChoiceContext.Provider>
  );
}

/** The choice of the period, and the filters for kind, category and text. */
function Filters() {
  const { categories } = useApp().budget;
  const choice = useContext(ChoiceContext);
  if (!choice) return null;
  const { range, filter, choose } = choice;
  const change = (part: Partial<LedgerFilter>) => choose({ filter: { ...filter, ...part } });
  const askRange = async () => {
    const picked = await chooseOption<LedgerRange>({
      title: t('ledger.range.title'),
      options: LEDGER_RANGES.map((value) => ({ value, label: t(`ledger.range.${value}`) })),
    });
    if (picked) choose({ range: picked });
  };
  const filters: Filter[] = [
    { key: 'range', label: t(`ledger.range.${range}`), menu: true, chosen: true, onPress: askRange },
    ...(['expense', 'income'] as const).map((kind) => ({
      key: kind,
      label: t(`ledger.kind.${kind}`),
      chosen: filter.kind === kind,
      onPress: () => change({ kind: filter.kind === kind ? 'all' : kind }),
    })),
    ...categories.map((category) => ({
      key: `category ${category.key}`,
      label: catDisplayLabel(category),
      icon: categoryLook(category.key).icon,
      chosen: filter.category === category.key,
      onPress: () => change({ category: filter.category === category.key ? null : category.key }),
    })),
  ];
  return (
    <FilterLine
      filters={filters}
      search={filter.search}
      onSearch={(search) => change({ search })}
      placeholder={t('ledger.search')}
    />
  );
}

const FILTERS = <Filters />;

const log = () => navigate('Budget', { quickAdd: 'expense' });

const Ledger = memo(function Ledger({
  budget,
  range,
  filter,
  isRead,
  onOpen,
  onClear,
}: Chosen & {
  budget: Budget;
  isRead: boolean;
  onOpen: (movement: Movement) => void;
  onClear: () => void;
}) {
  const today = useToday();
  const { expenses, incomes, categories, currency } = budget;
  const shown = useMemo(
    () =>
      selected(movementsIn({ expenses, incomes }, range, today), filter, (movement) => [
        movement.entry.note || movementName(movement, categories),
        movement.kind === 'income' ? '' : movement.entry.category,
      ]),
    [expenses, incomes, categories, range, filter, today],
  );
  const tape = useMemo(() => tapeOf({ expenses }, range, today), [expenses, range, today]);
  const bank = useMemo(() => projectedBalance({ expenses, incomes }, today), [expenses, incomes, today]);
  const [jumpTo, setJumpTo] = useState<string | null>(null);

  const write = (amount: number) => fmtMoney(amount, currency);
  const hasAny = expenses.length > 0 || (incomes?.length ?? 0) > 0;
  const isLong = tape.some(({ movement }) => !movement);
  const isDimmed = isFiltered(filter) && !isLong;
  const lit = useMemo(() => new Set(isDimmed ? shown : []), [isDimmed, shown]);
  const press = ({ movement, when }: TapePiece) => {
    const found = movement ?? shown.find((one) => movementDay(one).startsWith(when));
    if (found) setJumpTo(keyOf(found));
  };
  const label = ({ movement, when }: TapePiece) => {
    if (!movement) return when.length === 4 ? when : (monthNames('short')[Number(when.slice(5)) - 1] ?? '');
    const day = parseDay(when);
    if (filter.category && day) return writeDate(day, { weekday: 'short', day: 'numeric' });
    return movementName(movement, categories);
  };

  return (
    <DayListScreen
      title={t('ledger.title')}
      right={
        routeVisible('Budget') ? <RoundButton icon="add" label={t('ledger.add')} onPress={log} /> : undefined
      }
      items={shown}
      dayOf={movementDay}
      keyOf={keyOf}
      jumpTo={jumpTo}
      // Rows are drawn quickly, so one screenful above and below is enough.
      windowSize={5}
      initialNumToRender={12}
      sumOf={(movements) => {
        const spent = spentIn(movements);
        return spent > 0 ? write(spent) : undefined;
      }}
      above={
        hasAny ? (
          <Hill>
            <Answer
              budget={budget}
              filter={filter}
              when={whenOf(range, today)}
              shown={shown}
              bank={!isFiltered(filter) && range === 'thisMonth' ? bank : null}
            />
            {tape.length > 1 && filter.kind !== 'income' ? (
              <Tape
                pieces={tape}
                isDimmed={isDimmed}
                isLit={({ movement }) => movement !== null && lit.has(movement)}
                today={today}
                nameOf={label}
                onPress={press}
              />
            ) : null}
          </Hill>
        ) : null
      }
      bar={hasAny ? FILTERS : undefined}
      renderRow={(movement, day) => (
        <Row movement={movement} day={day} categories={categories} currency={currency} onOpen={onOpen} />
      )}
      ListFooterComponent={
        !isRead || shown.length ? null : hasAny ? (
          <View style={styles.none}>
            <Words tone="secondary" center>
              {t('ledger.none')}
            </Words>
            <PrimaryButton variant="secondary" title={t('ledger.clear')} onPress={onClear} />
          </View>
        ) : (
          <EmptyState
            icon="swap-vertical"
            title={t('ledger.empty.title')}
            description={t('ledger.empty.description')}
            action={
              routeVisible('Budget') ? { label: t('ledger.add'), icon: 'add', onPress: log } : undefined
            }
          />
        )
      }
    />
  );
});

const Row = memo(function Row({
  movement,
  day,
  categories,
  currency,
  onOpen,
}: Pick<Budget, 'categories' | 'currency'> & {
  movement: Movement;
  day?: string;
  onOpen: (movement: Movement) => void;
}) {
  const { ink } = useAccentColours();
  const { kind, entry } = movement;
  const group = kind === 'transfer' ? t('ledger.transfer') : movementGroup(movement, categories);
  const part =
    kind === 'expense' &&
    entry.fromGoal &&
    `${t('ledger.detail.fromGoal')}: ${fmtMoney(entry.fromGoal, currency)}`;
  return (
    <Thing
      icon={movementIcon(movement)}
      title={movementName(movement, categories)}
      note={facts(day ?? group, part)}
      trailing={
        <Words
          as="numeric"
          color={kind === 'income' ? ink : undefined}
          tone={kind === 'transfer' ? 'secondary' : undefined}
        >
          {`${kind === 'income' ? '+' : ''}${fmtMoney(entry.amount, currency)}`}
        </Words>
      }
      onPress={() => onOpen(movement)}
    />
  );
});

/** The total of the movements that match the filters. */
function Answer({
  budget: { categories, currency },
  filter,
  when,
  shown,
  bank,
}: {
  budget: Budget;
  filter: LedgerFilter;
  when: string;
  shown: readonly Movement[];
  bank: BalanceProjection | null;
}) {
  const isEarned = filter.kind === 'income';
  const day = bank ? formatDate(bank.anchor.dateISO) : '';
  const category = categories.find(({ key }) => key === filter.category);
  const name = category ? catDisplayLabel(category) : '';
  const amount = isEarned ? earnedIn(shown) : spentIn(shown);
  return (
    <View style={styles.answer}>
      <View style={styles.grow}>
        <Words as="h4">
          {category
            ? t('ledger.inCategory', { category: name.toLowerCase(), Category: name, when })
            : t(isEarned ? 'ledger.earned' : 'ledger.spent', { when })}
        </Words>
        <BigMoney whole={amount >= 100} amount={amount} currency={currency} />
      </View>
      {isFiltered(filter) ? (
        <Words as="h4">{t('ledger.times', { count: shown.length })}</Words>
      ) : bank === null ? null : (
        <ScalePressable
          accessibilityLabel={`${t('ledger.bank')} ${fmtWhole(bank.estimatedToday, currency)}, ${day}`}
          onPress={() =>
            showToast({
              title: `${t('ledger.detail.bank', { day })}: ${fmtMoney(bank.anchor.balance, currency)}`,
              message: `${t('ledger.detail.estimated', { count: bank.movesAfter })}: ${fmtMoney(bank.estimatedToday, currency)}`,
              tone: 'info',
            })
          }
        >
          <Words as="bodySmall" tone="secondary" style={styles.right}>
            {t('ledger.bank')}
          </Words>
          <Words as="numericLarge" style={styles.right}>
            {fmtWhole(bank.estimatedToday, currency)}
          </Words>
          <Words as="caption" tone="secondary" style={styles.right}>
            {day}
          </Words>
        </ScalePressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  answer: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm, marginBottom: spacing.sm },
  grow: { flex: 1 },
  right: { textAlign: 'right' },
  none: { gap: spacing.md, alignItems: 'center', padding: spacing.xl },
});
