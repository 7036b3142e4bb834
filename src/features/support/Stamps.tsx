import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { t, tx } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { CATEGORIES, type Category } from './send';

export const ICONS: Record<Category, string> = {
  idea: 'bulb-outline',
  bug: 'bug-outline',
  module: 'add-circle-outline',
  other: 'chatbubbles-outline',
};

const WIDTH = 82;
const HEIGHT = 88;

/** The centres of the holes around a stamp. */
const HOLES = [
  ...Array.from({ length: 10 }, (_, at) => (at * WIDTH) / 9).flatMap((x) => [
    [x, 0],
    [x, HEIGHT],
  ]),
  ...Array.from({ length: 9 }, (_, at) => ((at + 1) * HEIGHT) / 10).flatMap((y) => [
    [0, y],
    [WIDTH, y],
  ]),
] as [number, number][];

/**
 * The topic of a message as a stamp. The selected one is coloured. `under` is the background colour, visible through
 * its holes.
 */
const Stamp = memo(function Stamp({
  category,
  isChosen,
  under,
  paper,
  width = WIDTH,
}: {
  category: Category;
  isChosen: boolean;
  under: string;
  paper?: string;
  width?: number;
}) {
  const { isDark, surface } = useColors();
  const { fill, ink, soft } = useAccentColours();
  const colour = isChosen ? '#FFFFFF' : ink;
  return (
    <View style={[styles.stamp, { width }, isChosen && styles.chosen]}>
      <Svg
        width={width}
        height={HEIGHT}
        viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
        preserveAspectRatio="none"
        style={styles.print}
      >
        <Rect width={WIDTH} height={HEIGHT} fill={paper ?? (isDark ? '#33444A' : surface)} />
        <Rect x={6} y={6} width={WIDTH - 12} height={HEIGHT - 12} rx={3} fill={isChosen ? fill : soft} />
        {HOLES.map(([x, y]) => (
          <Circle key={`${x} ${y}`} cx={x} cy={y} r={2.6} fill={under} />
        ))}
      </Svg>
      <View style={styles.face}>
        <Icon name={ICONS[category]} size={26} color={colour} />
        <Words
          as="caption"
          center
          color={colour}
          maxFontSizeMultiplier={width < WIDTH ? 1 : 1.1}
          style={width < WIDTH ? styles.small : styles.name}
        >
          {tx(`suggestions.categories.${category}`)}
        </Words>
      </View>
    </View>
  );
});

export function StampChoice({
  value,
  onPick,
}: {
  value: Category | null;
  onPick: (category: Category) => void;
}) {
  const { nearHill } = useAccentColours();
  const { width, gutter } = useFrame();
  const room = width - 2 * (gutter + spacing.cardPad);
  return (
    <View role="radiogroup" aria-label={t('suggestions.categoryLabel')} style={styles.row}>
      {CATEGORIES.map((category) => (
        <ScalePressable
          key={category}
          role="radio"
          aria-checked={category === value}
          accessibilityLabel={tx(`suggestions.categories.${category}`)}
          onPress={() => onPick(category)}
        >
          <Stamp
            category={category}
            isChosen={category === value}
            under={nearHill}
            width={Math.min(WIDTH, (room - 3 * 6) / CATEGORIES.length)}
          />
        </ScalePressable>
      ))}
    </View>
  );
}

const TICKET = 124;

/**
 * Shown at the end of a conversation with support: the stamp and the ticket number. It has a dashed outline until it
 * was sent.
 */
export function Ticket({
  category,
  number,
  note,
}: {
  category: Category;
  number: string | number | null;
  note: string;
}) {
  const { surface } = useColors();
  const { accent, rim, soft } = useAccentColours();
  const { width, gutter } = useFrame();
  const end = width - 2 * gutter - 1;
  const line = rim ?? accent;
  return (
    <View style={styles.ticket}>
      <Svg width={end + 1} height={TICKET} style={styles.print} aria-hidden>
        <Path
          d={`M24 1H108A10 10 0 0 0 128 1H${end - 23}Q${end} 1 ${end} 24V100Q${end} 123 ${end - 23} 123H128A10 10 0 0 0 108 123H24Q1 123 1 100V24Q1 1 24 1Z`}
          fill={surface}
          stroke={line}
          strokeWidth={1.3}
          strokeDasharray={number === null ? '6 5' : undefined}
        />
        <Path d="M118 20V106" stroke={line} strokeWidth={2} strokeDasharray="0.1 7" strokeLinecap="round" />
      </Svg>
      <View style={styles.stub}>
        <Stamp category={category} isChosen under={surface} paper={soft} />
      </View>
      <View style={styles.words}>
        <Words as="bodySmall" tone="secondary">
          {t('suggestions.chat.ticket')}
        </Words>
        {number !== null && (
          <Words as="numericHuge" lines={1} adjustsFontSizeToFit>
            {`#${number}`}
          </Words>
        )}
        <Words as="bodySmall" tone="secondary">
          {note}
        </Words>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: spacing.cardPad },
  stamp: { height: HEIGHT },
  chosen: { transform: [{ rotate: '-4deg' }] },
  print: { position: 'absolute', left: 0, top: 0 },
  face: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 6 },
  name: { fontSize: 12 },
  small: { fontSize: 10.5 },
  ticket: { minHeight: TICKET, flexDirection: 'row', alignItems: 'center' },
  stub: { width: 118, alignItems: 'center' },
  words: { flex: 1, paddingLeft: 20, paddingRight: spacing.md, gap: 2 },
});
