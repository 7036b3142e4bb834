import { StyleSheet, View } from 'react-native';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import type { EventBudget, EventItem } from '#/rules/money/record';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { Icon } from '#/ui/text/Icon';
import { useTextWidth } from '#/ui/text/textWidth';
import { Words } from '#/ui/text/Words';
import { itemName } from './EventSheets';
import { ABOVE, layersOf, STACK_WIDTH, Stack } from './Stack';

/** With more items than this, the cheapest share one layer. */
const MOST_LAYERS = 6;
/** The minimum distance between two lines of text, even if their layers are thinner. */
const LINE = 22;
/** The same where long amounts stand below the names. With more lines than these, the upper one would cover the total. */
const TWO_LINES = 42;
const MOST_OF_TWO = 4;
const BESIDE = 6;
const SPARKLE = 13;
const BESIDE_SPARKLE = 4;

type Line = { key: string; name: string; amount: number; isGuessed: boolean; item: EventItem | null };

/** One line per item, the cheapest on top. */
function linesOf(items: readonly EventItem[], most: number): Line[] {
  const lines = [...items]
    .sort((a, b) => a.amount - b.amount)
    .map(
      (item): Line => ({
        key: item.key,
        name: itemName(item),
        amount: item.amount,
        item,
        isGuessed: item.estimated === true,
      }),
    );
  if (lines.length <= most) return lines;
  const small = lines.slice(0, lines.length - most + 1);
  const rest = {
    key: 'rest',
    name: t('eventBudget.others', { count: small.length }),
    item: null,
    amount: sum(small.map(({ amount }) => amount)),
    isGuessed: false,
  };
  return [rest, ...lines.slice(small.length)];
}

/** The stack of costs with a line of text beside each layer. A tap on either edits the item. */
export function Layers({
  event: { type, items },
  share,
  people,
  label,
  write,
  onItem,
  onRest,
}: {
  event: EventBudget;
  share: number;
  people: readonly number[];
  label: string;
  write: (amount: number) => string;
  onItem: (item: EventItem) => void;
  onRest: () => void;
}) {
  const { width, gutter } = useFrame();
  const widthOf = useTextWidth();
  const room = width - 2 * (gutter + spacing.cardPad) - STACK_WIDTH - spacing.sm;
  const single = linesOf(items, MOST_LAYERS);
  const isBelow = single.some(
    ({ name, amount, isGuessed }) =>
      widthOf(name, 'bodySmall') +
        (isGuessed ? BESIDE_SPARKLE + SPARKLE : 0) +
        BESIDE +
        widthOf(write(amount), 'h4') >
      room,
  );
  const lines = isBelow ? linesOf(items, MOST_OF_TWO) : single;
  const height = isBelow ? TWO_LINES : LINE;
  const layers = layersOf(lines.map(({ amount }) => amount));
  // Each text is centred beside its layer, starting from the bottom; if the one below leaves no room, it moves up.
  let floor = Number.POSITIVE_INFINITY;
  const tops = layers
    .map(({ start, size }) => start + size / 2 - height / 2)
    .reverse()
    .map((top) => {
      floor = Math.min(top, floor - height);
      return floor;
    })
    .reverse();
  return (
    <View style={styles.layers}>
      <View style={styles.lines}>
        {lines.map(({ key, name, amount, isGuessed, item }, at) => {
          const sparkle = isGuessed ? <Icon name="sparkles" size={SPARKLE} color="#FFFFFF" /> : null;
          return (
            <ScalePressable
              key={key}
              haptic={8}
              dim={0.7}
              accessibilityLabel={`${name}, ${write(amount)}`}
              onPress={() => (item ? onItem(item) : onRest())}
              hitSlop={{ top: 4, bottom: 4 }}
              style={[styles.line, isBelow && styles.below, { height, top: ABOVE + (tops[at] ?? 0) }]}
            >
              <View style={[styles.named, isBelow && styles.full]}>
                <Words as="bodySmall" lines={1} maxFontSizeMultiplier={1.1} style={styles.name}>
                  {name}
                </Words>
                {isBelow ? null : sparkle}
              </View>
              <View style={styles.amount}>
                <Words as="h4" maxFontSizeMultiplier={1.1}>
                  {write(amount)}
                </Words>
                {isBelow ? sparkle : null}
              </View>
            </ScalePressable>
          );
        })}
      </View>
      <Stack kind={type} layers={layers} share={share} people={people} label={label} />
    </View>
  );
}

const styles = StyleSheet.create({
  layers: { flexDirection: 'row', gap: spacing.sm, marginTop: -56 },
  lines: { flex: 1 },
  line: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: BESIDE,
  },
  below: { flexDirection: 'column', alignItems: 'flex-start', justifyContent: 'center', gap: 0 },
  full: { flexGrow: 0, flexBasis: 'auto', maxWidth: '100%' },
  named: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: BESIDE_SPARKLE },
  amount: { flexDirection: 'row', alignItems: 'center', gap: BESIDE_SPARKLE },
  name: { flexShrink: 1 },
});
