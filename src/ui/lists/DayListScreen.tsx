import { type ComponentProps, type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { dayName } from '#/i18n/dayName';
import { isMotionReduced } from '#/platform/reducedMotion';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { ListScreen } from '#/ui/screen/Screen';
import { PanelContext } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { byDay } from './byDay';

/** Enough for a few months of rows. */
const MOST_TRIES = 60;

type Props<Item> = Omit<
  ComponentProps<typeof ListScreen<undefined>>,
  'data' | 'renderItem' | 'keyExtractor' | 'ref' | 'stickyHeaderIndices'
> & {
  items: readonly Item[];
  dayOf: (item: Item) => DayKey;
  keyOf: (item: Item) => string;
  /** At the right of the day ("21,05 €"). A day with one row has none: it would say the same twice. */
  sumOf?: (items: readonly Item[], day: DayKey) => string | undefined;
  /** A row, mostly a `Thing`. `day` is given where no heading says it, for the second line of the row. */
  renderRow: (item: Item, day?: string) => ReactNode;
  /** Search and filters: they stay under the status bar while the list scrolls. */
  bar?: ReactNode;
  /** The key of a row to bring into view, some months back at most. */
  jumpTo?: string | null;
};

/** A long list by days, newest first: the day and its sum stand on open ground, its rows share a sheet. */
export function DayListScreen<Item>({
  items,
  dayOf,
  keyOf,
  sumOf,
  renderRow,
  bar,
  jumpTo,
  above,
  ...screen
}: Props<Item>) {
  const today = useToday();
  const list = useRef<FlatList<undefined>>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: how a row tells its day does not change
  const days = useMemo(() => byDay(items, dayOf), [items]);
  // The bar is the first cell of the list.
  const begin = bar ? 1 : 0;
  // The list asks for its cells by their place alone, so ten years of them are never all there.
  const places = useMemo<ArrayLike<undefined>>(() => ({ length: days.length + begin }), [days, begin]);

  const tries = useRef(0);
  const [isSeeking, setSeeking] = useState(false);
  const jump = () => {
    const place = jumpTo ? days.find((item) => keyOf(item) === jumpTo) : -1;
    if (place < 0) return;
    const animated = tries.current === 0 && !isMotionReduced();
    list.current?.scrollToIndex({ index: place + begin, viewPosition: 0.35, animated });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another row is jumped to
  useEffect(() => {
    tries.current = 0;
    jump();
  }, [jumpTo]);

  return (
    <ListScreen<undefined>
      {...screen}
      above={
        <>
          {above}
          {/* Leaves the foot of a hill its room. */}
          <View />
        </>
      }
      gap={0}
      ref={list}
      data={places}
      // What stands above the list counts as well.
      stickyHeaderIndices={bar ? [1] : undefined}
      keyExtractor={(_, index) => {
        if (index < begin) return 'bar';
        const cell = days.at(index - begin);
        return cell.kind === 'day' ? `day ${cell.day}` : keyOf(cell.item);
      }}
      // Rows that were never drawn have no place yet: the list goes as far as it can, draws, and looks again.
      onScrollToIndexFailed={({ highestMeasuredFrameIndex }) => {
        tries.current += 1;
        setSeeking(tries.current <= MOST_TRIES);
        if (tries.current > MOST_TRIES) return;
        list.current?.scrollToIndex({ index: Math.max(0, highestMeasuredFrameIndex), animated: false });
        setTimeout(jump, 50);
      }}
      // While nobody reads on the way, many rows are drawn at once.
      maxToRenderPerBatch={isSeeking ? 80 : undefined}
      onMomentumScrollBegin={() => setSeeking(false)}
      onScrollBeginDrag={() => setSeeking(false)}
      renderItem={({ index }) => {
        if (index < begin) return <Bar>{bar}</Bar>;
        const cell = days.at(index - begin);
        if (cell.kind === 'day') {
          return (
            <Day
              name={dayName(cell.day, today)}
              sum={cell.items.length > 1 ? sumOf?.(cell.items, cell.day) : undefined}
            />
          );
        }
        return (
          <Sheet isFirst={cell.isFirst} isLast={cell.isLast} isBelowBar={begin > 0 && cell.saysDay}>
            {renderRow(cell.item, cell.saysDay ? dayName(cell.day, today) : undefined)}
          </Sheet>
        );
      }}
    />
  );
}

/** Once it stays at the top, rows pass behind it. */
function Bar({ children }: { children: ReactNode }) {
  const { gutter } = useFrame();
  const { background } = useColors();
  const room = { marginHorizontal: -gutter, paddingHorizontal: gutter };
  return <View style={[styles.bar, room, { backgroundColor: background }]}>{children}</View>;
}

function Day({ name, sum }: { name: string; sum?: string }) {
  return (
    <View style={styles.day}>
      <Words as="h3" role="heading" aria-level={2} style={styles.name}>
        {name}
      </Words>
      {sum ? (
        <Words as="numeric" tone="secondary">
          {sum}
        </Words>
      ) : null}
    </View>
  );
}

/** A piece of the sheet on which the rows of a day lie. */
function Sheet({
  isFirst,
  isLast,
  isBelowBar,
  children,
}: {
  isFirst: boolean;
  isLast: boolean;
  /** No heading keeps it apart from the filters. */
  isBelowBar: boolean;
  children: ReactNode;
}) {
  const { lying } = useAccentColours();
  return (
    <View
      style={[
        { backgroundColor: lying },
        isFirst && styles.first,
        isFirst && isBelowBar && styles.below,
        isLast && styles.last,
      ]}
    >
      <PanelContext.Provider value="lying">{children}</PanelContext.Provider>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingTop: spacing.sm, paddingBottom: spacing.xs },
  day: {
    flexDirection: 'row',
    alignItems: 'baseline',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    paddingTop: spacing.lg,
    paddingBottom: spacing.sm,
  },
  name: { flex: 1 },
  first: { borderTopLeftRadius: radius.xl, borderTopRightRadius: radius.xl, paddingTop: spacing.xs },
  below: { marginTop: spacing.md },
  last: { borderBottomLeftRadius: radius.xl, borderBottomRightRadius: radius.xl, paddingBottom: spacing.xs },
});
