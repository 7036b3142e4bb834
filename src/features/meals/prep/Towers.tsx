/*
 * Draws sessions as lunch boxes: `Stack` shows the dishes of one session, and `Towers` shows the
 * number of sessions in each period. Both build on the same small box shape. The last entry of
 * `towers` is treated as the current period, so the order of the list decides the colours, the
 * steam and the names. `Towers` and `TowerNames` get their column width from one hook, which keeps
 * a name under its tower.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { AISLE_COLOURS } from '#/data/meals/aisleColours';
import type { MealPrepPlan } from '#/rules/meals/record';
import { categorize } from '#/rules/meals/shopping';
import { mix } from '#/theme/colour';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** A lunch box with its lid. */
function Box({
  x,
  y,
  w,
  h,
  body,
  lid,
}: {
  x: number;
  y: number;
  w: number;
  h: number;
  body: string;
  lid: string;
}) {
  // The body covers 20% to 94% of the height and the lid the top 32%, so the lid must come second
  // to overlap it. The last 6% stays empty and separates the box from the one below.
  return (
    <G>
      <Rect x={x + 1.6} y={y + h * 0.2} width={w - 3.2} height={h * 0.74} rx={h * 0.2} fill={body} />
      <Rect x={x} y={y} width={w} height={h * 0.32} rx={h * 0.16} fill={lid} />
    </G>
  );
}

const FRESH = '#FFD489';
/**
 * Further dishes are not drawn.
 */
const MOST_DISHES = 4;
const BOX = 12.6;

/**
 * A session as a stack of lunch boxes, one for each dish. The colour depends on its first ingredient, so the same dish
 * always looks the same.
 */
export function Stack({ prep, isFresh = false }: { prep: MealPrepPlan; isFresh?: boolean }) {
  const { accent } = useAccentColours();
  const dishes = prep.dishes.slice(0, MOST_DISHES);
  // A session without dishes still takes up the height of one box. The first dish is at the
  // bottom: with three dishes the height is 37.8 and the first box starts at 25.2.
  const height = Math.max(1, dishes.length) * BOX;
  return (
    <Svg width={34} height={height} aria-hidden>
      {dishes.map(({ name, ingredients }, at) => (
        <Box
          key={at}
          x={0.5}
          y={height - (at + 1) * BOX}
          w={33}
          h={BOX}
          body={isFresh ? FRESH : AISLE_COLOURS[categorize(ingredients[0] ?? name)]}
          lid={accent}
        />
      ))}
    </Svg>
  );
}

/** The sessions of a year, or of a month in the first two years. */
export type Tower = { key: string; name: string; count: number; isFresh: boolean };

/**
 * Free space above the highest possible tower, used by the steam.
 */
const TOP = 26;
const TALLEST = 134;
const TALL = 8.4;
/** If all towers have fewer boxes than this, the boxes are drawn higher. */
const FEW = 6;
/**
 * The y of the foot of the towers and the height of the whole drawing, 26 + 134 = 160.
 */
const BASE = TOP + TALLEST;

const Boxes = memo(function Boxes({
  towers,
  width,
  pitch,
}: {
  /**
   * The drawing is memoized, so a caller that passes a new array on each render makes all boxes be
   * drawn again.
   */
  towers: readonly Tower[];
  width: number;
  pitch: number;
}) {
  const { nearHill, accent } = useAccentColours();
  const { isDark } = useColors();
  // Leaves at least 4 between neighbouring towers.
  const wide = Math.min(26, pitch - 4);
  const most = Math.max(...towers.map(({ count }) => count));
  // The second limit makes the highest tower fit into `TALLEST`. With at most 5 boxes the height
  // is 16.8, with 10 it is 8.4, and with 20 it shrinks to 134 / 20 = 6.7.
  const tall = Math.min(most < FEW ? 2 * TALL : TALL, TALLEST / Math.max(1, most));
  const last = towers.length - 1;
  const steamAt = (last + 0.5) * pitch;
  const top = BASE - (towers[last]?.count ?? 0) * tall;
  return (
    <Svg width={width} height={BASE} aria-hidden>
      <Defs>
        <LinearGradient id="prepSteam" x1={0} y1={top - 38} x2={0} y2={top} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0} />
          <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0.95} />
        </LinearGradient>
      </Defs>
      {towers.map(({ key, count, isFresh }, at) =>
        Array.from({ length: count }, (_, n) => {
          // The colours of earlier years are paler.
          const old = mix(nearHill, accent, (isDark ? 0.16 : 0.14) + (at / Math.max(1, last - 1)) * 0.3);
          // Only the top box of a fresh tower is hot.
          const isHot = isFresh && n === count - 1;
          // The hot box must be tested first, since it can belong to the last tower. For the
          // others the mix share grows with the index: with four towers in the light theme the
          // first three get 0.14, 0.29 and 0.44.
          const [body, lid] = isHot
            ? [FRESH, '#E4572E']
            : at === last
              ? [accent, mix(accent, isDark ? '#FFFFFF' : '#3A1500', 0.28)]
              : [old, mix(old, isDark ? '#FFFFFF' : accent, isDark ? 0.14 : 0.34)];
          // The boxes are shifted by -1, 0 and 1 in turn from the bottom up, so a tower looks
          // stacked by hand. The shift depends on the index and not on chance, so it stays the
          // same on every render.
          return (
            <Box
              key={`${key} ${n}`}
              x={at * pitch + (pitch - wide) / 2 + ((n * 7 + at * 3) % 3) - 1}
              y={BASE - (n + 1) * tall}
              w={wide}
              h={tall}
              body={body}
              lid={lid}
            />
          );
        }),
      )}
      {towers[last]?.isFresh &&
        [-7, 0, 7].map((x, at) => (
          <Path
            key={x}
            d={`M${steamAt + x} ${top - 3}c-4.5 -6 4.5 -9 0 -${at === 1 ? 17 : 14}c-4 -6 3 -7 1 -${at === 1 ? 12 : 8}`}
            stroke="url(#prepSteam)"
            strokeWidth={3}
            strokeLinecap="round"
            fill="none"
          />
        ))}
    </Svg>
  );
});

const usePitch = (count: number) => {
  const { width, gutter } = useFrame();
  const room = width - 2 * (gutter + spacing.cardPad);
  return { room, pitch: room / count };
};

/** The sessions as towers of lunch boxes, one tower for each year. A tap on a tower scrolls to its year. */
export function Towers({ towers, onPress }: { towers: readonly Tower[]; onPress: (key: string) => void }) {
  // The drawing takes no touches of its own. A row of equal columns lies over it, each one `pitch`
  // wide and as high as the drawing, so a low tower is as easy to hit as a high one. Periods
  // without sessions are disabled.
  const { room, pitch } = usePitch(towers.length);
  return (
    <View style={[styles.towers, { width: room }]}>
      <Boxes towers={towers} width={room} pitch={pitch} />
      <View style={styles.taps}>
        {towers.map(({ key, name, count }) => (
          <ScalePressable
            key={key}
            disabled={count === 0}
            accessibilityLabel={`${name}, ${count}`}
            onPress={() => onPress(key)}
            style={styles.tap}
          />
        ))}
      </View>
    </View>
  );
}

/** The edge of the worktop on which the towers stand. */
export function Worktop() {
  const { hill } = useAccentColours();
  return <View style={{ height: 9, backgroundColor: mix(hill, '#FFFFFF', 0.2) }} />;
}

/** The names of the first, the highest and the current tower. */
export function TowerNames({ towers }: { towers: readonly Tower[] }) {
  const { pitch } = usePitch(towers.length);
  const last = towers.length - 1;
  const most = Math.max(...towers.map(({ count }) => count));
  // If several towers share the highest count, the first of them is taken.
  const highest = towers.findIndex(({ count }) => count === most);
  // Names closer than this would touch.
  const apart = Math.ceil(44 / pitch);
  // The current tower always keeps its name, and the others give way. With a pitch of 30 `apart`
  // is 2, so with five towers the highest is named only at index 2.
  const named = new Set([last]);
  if (last >= apart) named.add(0);
  if (highest >= apart && last - highest >= apart) named.add(highest);
  return (
    <View style={styles.names} aria-hidden>
      {towers.map(({ key, name }, at) => (
        <View key={key} style={{ width: pitch }}>
          {named.has(at) && (
            <Words
              as="caption"
              center
              lines={1}
              color={at === last ? onHill.now : onHill.textSoft}
              style={[styles.wide, { left: pitch / 2 - 30 }]}
            >
              {name}
            </Words>
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * The negative top margin equals `TOP`, so the space for the steam overlaps what is above. A name
 * is 60 wide and centred on its column, even if the column is narrower.
 */
const styles = StyleSheet.create({
  towers: { alignSelf: 'center', height: BASE, marginTop: -26, marginBottom: -4 },
  taps: { position: 'absolute', left: 0, right: 0, top: 0, bottom: 0, flexDirection: 'row' },
  tap: { flex: 1, height: BASE },
  names: { flexDirection: 'row', height: 18 },
  wide: { position: 'absolute', width: 60, maxWidth: 60 },
});
