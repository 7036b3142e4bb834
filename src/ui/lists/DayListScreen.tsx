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

/** How often the list scrolls on to reach a row that isn't drawn yet. Enough for some months. */
const MOST_TRIES = 60;

type Props<Item> = Omit<
  ComponentProps<typeof ListScreen<undefined>>,
  'data' | 'renderItem' | 'keyExtractor' | 'ref' | 'stickyHeaderIndices'
> & {
  items: readonly Item[];
  dayOf: (item: Item) => DayKey;
  keyOf: (item: Item) => string;
  /**
   * The text at the right of a day's heading ("21,05 €"). Not shown for days with one row, where it would repeat the
   * row.
   */
  sumOf?: (items: readonly Item[], day: DayKey) => string | undefined;
  /** Draws a row, usually a `Thing`. `day` is only given if there are no headings, and should be shown in the row. */
  renderRow: (item: Item, day?: string) => ReactNode;
  /** Search and filters, which stay visible at the top while scrolling. */
  bar?: ReactNode;
  /** The key of a row to scroll to. It works for the last few months. */
  jumpTo?: string | null;
};

/** A long list with a heading for each day, the newest first. */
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: `dayOf` doesn't change
  const days = useMemo(() => byDay(items, dayOf), [items]);
  // `bar` is the first cell of the list.
  const begin = bar ? 1 : 0;
  // The list only needs the number of cells. Their content is looked up when they are drawn, which keeps ten years of
  // rows fast.
  const places = useMemo<ArrayLike<undefined>>(() => ({ length: days.length + begin }), [days, begin]);

  const tries = useRef(0);
  const [isSeeking, setSeeking] = useState(false);
  const jump = () => {
    const place = jumpTo ? days.find((item) => keyOf(item) === jumpTo) : -1;
    if (place < 0) return;
    const animated = tries.current === 0 && !isMotionReduced();
    list.current?.scrollToIndex({ index: place + begin, viewPosition: 0.35, animated });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls only when `jumpTo` changes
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
          {/* An empty view, so that there is a gap between a hill and the list. */}
          <View />
        </>
      }
      gap={0}
      ref={list}
      data={places}
      // The header counts as the first child, so the bar is the second.
      stickyHeaderIndices={bar ? [1] : undefined}
      keyExtractor={(_, index) => {
        if (index < begin) return 'bar';
        const cell = days.at(index - begin);
        return cell.kind === 'day' ? `day ${cell.day}` : keyOf(cell.item);
      }}
      // The position of a row is unknown until it is drawn. So this scrolls to the last known row, and tries again.
      onScrollToIndexFailed={({ highestMeasuredFrameIndex }) => {
        tries.current += 1;
        setSeeking(tries.current <= MOST_TRIES);
        if (tries.current > MOST_TRIES) return;
        list.current?.scrollToIndex({ index: Math.max(0, highestMeasuredFrameIndex), animated: false });
        setTimeout(jump, 50);
      }}
      // Draws more rows at once while the list scrolls to a row.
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

/** Has a background, because rows scroll behind it. */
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

/** The background of a row; the rows of a day share one card. */
function Sheet({
  isFirst,
  isLast,
  isBelowBar,
  children,
}: {
  isFirst: boolean;
  isLast: boolean;
  /** Whether the bar is directly above, without a heading between them. */
  isBelowBar: boolean;
  children: ReactNode;
}) {
  const { flat } = useAccentColours();
  return (
    <View
      style={[
        { backgroundColor: flat },
        isFirst && styles.first,
        isFirst && isBelowBar && styles.below,
        isLast && styles.last,
      ]}
    >
      <PanelContext.Provider value="flat">{children}</PanelContext.Provider>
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
