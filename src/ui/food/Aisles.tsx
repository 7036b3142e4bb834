import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CATEGORY_ORDER } from '#/data/meals/grocery';
import { t } from '#/i18n/t';
import { pantryAisleName } from '#/rules/meals/pantryWords';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Beside } from '#/ui/text/Beside';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { PackSign } from './Pack';

type Product = { id: string; name: string; category: string; done: boolean };
export type Aisle<Item extends Product = Product> = { key: string; items: Item[]; left: number };

const isAisle = (category: string) => (CATEGORY_ORDER as readonly string[]).includes(category);

/** The list divided into aisles, in the order in which they follow in a shop. */
const aislesOf = <Item extends Product>(items: readonly Item[]): Aisle<Item>[] =>
  CATEGORY_ORDER.map((key) => {
    const here = items.filter(({ category }) => (isAisle(category) ? category : 'otros') === key);
    return { key, items: here, left: here.filter(({ done }) => !done).length };
  }).filter((aisle) => aisle.items.length > 0);

/** The aisles of a shopping list. The first one with something to buy is open, and those that are `lit`. */
export function useAisles<Item extends Product>(items: readonly Item[], lit?: ReadonlySet<string>) {
  const aisles = useMemo(() => aislesOf(items), [items]);
  const [touched, setTouched] = useState<Readonly<Record<string, boolean>>>({});
  const isLit = (aisle: Aisle<Item>) => aisle.items.some(({ id }) => lit?.has(id));
  const first = aisles.find(({ left }) => left > 0)?.key;
  const isOpen = (aisle: Aisle<Item>) => touched[aisle.key] ?? (isLit(aisle) || aisle.key === first);
  return {
    aisles,
    isOpen,
    toggle: (aisle: Aisle<Item>) => setTouched((known) => ({ ...known, [aisle.key]: !isOpen(aisle) })),
    /** So that a new product shows, even if its aisle was folded. */
    show: (added: readonly Pick<Item, 'category'>[]) =>
      setTouched((known) => ({
        ...known,
        ...Object.fromEntries(added.map(({ category }) => [category, true])),
      })),
  };
}

const MOST_NAMES = 4;

/** The line of a folded aisle, which names its products, or of one that is done. */
function Line({ aisle, isOpen, onPress }: { aisle: Aisle; isOpen: boolean; onPress: () => void }) {
  const colors = useColors();
  const { ink } = useAccentColours();
  const { key, items, left } = aisle;
  const names = items
    .filter(({ done }) => !done)
    .slice(0, MOST_NAMES)
    .map(({ name }) => name)
    .join(', ');
  return (
    <ScalePressable onPress={onPress} aria-expanded={isOpen} scaleTo={0.99} style={styles.line}>
      <View style={styles.sign}>
        {left ? <PackSign kind={key} size={24} /> : <Icon name="checkmark" size={22} color={ink} />}
      </View>
      <Beside
        end={
          <Words as={left ? 'numeric' : 'bodySmall'} tone="secondary">
            {left || t('shopping.inCart', { count: items.length })}
          </Words>
        }
      >
        <Words as="h4" tone={left ? undefined : 'secondary'}>
          {pantryAisleName(key)}
        </Words>
        {left > 0 && (
          <Words as="bodySmall" tone="secondary" lines={1}>
            {names}
          </Words>
        )}
      </Beside>
      <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={colors.textTertiary} />
    </ScalePressable>
  );
}

/**
 * A shopping list by aisle: the open ones with their products, those ahead with a line each. The finished ones lie on
 * one sheet, above the others or below.
 */
export function Aisles<Item extends Product>({
  list: { aisles, isOpen, toggle },
  row,
  doneBelow = false,
}: {
  list: ReturnType<typeof useAisles<Item>>;
  row: (item: Item) => ReactNode;
  doneBelow?: boolean;
}) {
  const { ink } = useAccentColours();
  const done = aisles.filter(({ left }) => !left);
  const open = aisles.filter((aisle) => aisle.left && isOpen(aisle));
  const ahead = aisles.filter((aisle) => aisle.left && !isOpen(aisle));
  const finished = done.length > 0 && (
    <FlatPanel>
      {done.map((aisle) => (
        <View key={aisle.key}>
          <Line aisle={aisle} isOpen={isOpen(aisle)} onPress={() => toggle(aisle)} />
          {isOpen(aisle) && aisle.items.map(row)}
        </View>
      ))}
    </FlatPanel>
  );
  return (
    <>
      {!doneBelow && finished}
      {open.map((aisle) => {
        const { key, items, left } = aisle;
        return (
          <View key={key} style={styles.open}>
            <ScalePressable
              onPress={() => toggle(aisle)}
              aria-expanded
              scaleTo={0.99}
              hitSlop={6}
              style={styles.here}
            >
              <PackSign kind={key} />
              <Beside
                end={
                  <Words as="caption" color={ink}>
                    {t('shopping.left', { count: left })}
                  </Words>
                }
              >
                <Words as="h3">{pantryAisleName(key)}</Words>
              </Beside>
            </ScalePressable>
            <Panel>{[...items].sort((a, b) => Number(a.done) - Number(b.done)).map(row)}</Panel>
          </View>
        );
      })}
      {ahead.length > 0 && (
        <>
          <Heading>{t('shopping.after')}</Heading>
          <Panel>
            {ahead.map((aisle) => (
              <Line key={aisle.key} aisle={aisle} isOpen={false} onPress={() => toggle(aisle)} />
            ))}
          </Panel>
        </>
      )}
      {doneBelow && finished}
    </>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 6,
    minHeight: 56,
  },
  sign: { width: 36, alignItems: 'center' },
  open: { gap: spacing.sm, marginTop: 8 },
  here: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    minHeight: 32,
  },
});
