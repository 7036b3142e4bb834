import { StyleSheet, View } from 'react-native';
import Svg, { Defs, G, Line, LinearGradient, Path, Stop } from 'react-native-svg';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import { useAccentColours } from '#/ui/accent';
import { useScene } from '#/ui/screen/scene';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type Stone = { id: string; name: string; amount: number; written: string; isMe: boolean };

const HEIGHT = 422;
const BASE = 366;
/** The height of the complete pile with its flag. */
const WHOLE = 310;
const MIDDLE = 186;
const WIDTHS = [176, 154, 138, 118, 102, 84, 64, 54];
const SHIFT = [4, -5, 3, -2, 3, -2, 2, 0];
const GREYS = [
  ['#6E8C8E', '#54726F'],
  ['#8CA6A3', '#6B8885'],
  ['#A3B5AF', '#7F9792'],
] as const;
/** The colours of the user's own stone. */
const AMBER = ['#FFC465', '#F0973A'] as const;

/** With more people than this, the smallest contributions share the last stone. */
const MOST = 5;
const GHOST = 38;
const LINE = 22;
/** The width of a name with its amount beside the stones. */
const LABEL = 98;

/** The outline of a stone. `x` and `y` are its top left corner. */
const boulder = (x: number, y: number, w: number, h: number, at: number) => {
  const top = at % 2 ? 0.42 : 0.58;
  return `M${x + w * 0.03} ${y + h * 0.62}C${x - w * 0.02} ${y + h * 0.2} ${x + w * 0.14} ${y} ${x + w * top} ${y}S${x + w * 1.03} ${y + h * 0.16} ${x + w * 0.985} ${y + h * 0.6}C${x + w * 0.96} ${y + h * 0.96} ${x + w * 0.86} ${y + h} ${x + w * 0.5} ${y + h}S${x + w * 0.06} ${y + h * 0.98} ${x + w * 0.03} ${y + h * 0.62}Z`;
};

type Laid = { x: number; y: number; w: number; h: number };

/** Places stones of these heights on top of each other. */
function pile(heights: readonly number[], from: number, before: number): Laid[] {
  let y = from;
  return heights.map((h, index) => {
    const at = Math.min(before + index, WIDTHS.length - 1);
    const w = WIDTHS[at]!;
    y -= h;
    return { x: MIDDLE - w / 2 + SHIFT[at]!, y, w, h };
  });
}

/** The vertical positions of the names. They are moved apart if their stones are too thin. */
function spread(middles: readonly number[]): number[] {
  let last = Number.POSITIVE_INFINITY;
  return middles.map((middle) => {
    last = Math.min(middle, last - LINE);
    return last;
  });
}

/** The contributions to a savings goal as a pile of stones that grows up to a flag. */
export function Cairn({
  stones,
  target,
  locked,
}: {
  /** The contributions of all members, the largest first. */
  stones: readonly Stone[];
  target: number;
  /** Whether the milestone in the middle isn't reached yet. */
  locked: boolean;
}) {
  const { text, isDark } = useColors();
  const { hill } = useAccentColours();
  const { scale, left, width, box } = useScene();
  const given = stones.filter(({ amount }) => amount > 0);
  const own = given.length > MOST ? given.slice(0, MOST - 1) : given;
  const rest = given.slice(own.length);
  const last = sum(rest.map(({ amount }) => amount));
  const heap: (Stone | null)[] = [...own, ...(last ? [null] : [])];
  const amounts = [...own.map(({ amount }) => amount), ...(last ? [last] : [])];
  const total = sum(amounts);
  const unit = WHOLE / Math.max(target, total, 1);
  const laid = pile(
    amounts.map((amount) => amount * unit),
    BASE,
    0,
  );
  const missing = WHOLE - total * unit;
  const ghosts = Math.min(6, Math.round(missing / GHOST) || (missing > 6 ? 1 : 0));
  const ahead = pile(
    // The outlines for the missing part get smaller towards the top.
    Array.from({ length: ghosts }, (_, at) => (missing / ghosts) * (1 + 0.14 * ((ghosts - 1) / 2 - at))),
    laid.at(-1)?.y ?? BASE,
    laid.length,
  );
  const top = BASE - WHOLE;
  const half = BASE - WHOLE / 2;
  const empty = stones.filter(({ amount }) => amount <= 0).slice(0, 3);
  const places = spread([
    ...laid.map(({ y, h }) => y + h / 2),
    ...empty.map((_, at) => (ahead[at] ? ahead[at].y + ahead[at].h / 2 : top + 40)),
  ]);
  const labels = [
    ...heap.map((stone) =>
      stone
        ? { id: stone.id, name: stone.name, written: stone.written }
        : { id: 'rest', name: t('community.goal.others', { count: rest.length }), written: '' },
    ),
    ...empty.map(({ id, name, written }) => ({ id, name, written })),
  ];
  /** As wide as the phone, in front of and behind the pile. */
  const ridge = (line: string) => (
    <Svg
      width={width}
      height={HEIGHT * scale}
      viewBox={`0 0 412 ${HEIGHT}`}
      preserveAspectRatio="none"
      style={styles.layer}
      aria-hidden
    >
      <Path d={`${line}V${HEIGHT}H0Z`} fill={hill} />
    </Svg>
  );
  // On a narrow phone the stones are scaled down, but the text beside them isn't.
  const wide = LABEL / Math.min(1, scale);
  return (
    <View style={{ height: HEIGHT * scale, marginBottom: -1 }}>
      {ridge('M0 384C60 366 120 364 206 364S340 346 412 370')}
      <Svg
        width={412 * scale}
        height={HEIGHT * scale}
        viewBox={`0 0 412 ${HEIGHT}`}
        style={[styles.layer, { left }]}
        aria-hidden
      >
        <Defs>
          {heap.map((stone, at) => {
            const before = heap.slice(0, at).filter((one) => !one?.isMe).length;
            const [light, dark] = stone?.isMe ? AMBER : GREYS[before % GREYS.length]!;
            return (
              <LinearGradient key={stone?.id ?? 'rest'} id={`stone${at}`} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor={light} />
                <Stop offset="1" stopColor={dark} />
              </LinearGradient>
            );
          })}
        </Defs>
        {locked && (
          <Line
            x1={28}
            x2={MIDDLE - 64}
            y1={half}
            y2={half}
            stroke={text}
            strokeOpacity={0.55}
            strokeWidth={1.5}
            strokeDasharray="3 5"
            strokeLinecap="round"
          />
        )}
        {ahead.map(({ x, y, w, h }, at) => (
          <Path
            key={y}
            d={boulder(x, y + 1.5, w, h - 3, at)}
            fill={isDark ? 'rgba(255,255,255,0.06)' : 'rgba(255,255,255,0.35)'}
            stroke={text}
            strokeOpacity={0.6}
            strokeWidth={1.5}
            strokeDasharray="4 5"
            strokeLinecap="round"
          />
        ))}
        {laid.map(({ x, y, w, h }, at) => (
          <G key={y}>
            <Path d={boulder(x, y + 0.6, w, h + 1, at)} fill={`url(#stone${at})`} />
            {h > 16 && (
              <Path
                d={`M${x + w * 0.2} ${y + h * 0.26}Q${x + w * 0.42} ${y + h * 0.12} ${x + w * 0.62} ${y + h * 0.17}`}
                stroke="#FFFFFF"
                strokeOpacity={0.45}
                strokeWidth={2.5}
                fill="none"
                strokeLinecap="round"
              />
            )}
          </G>
        ))}
        <Line
          x1={MIDDLE}
          x2={MIDDLE}
          y1={top + 2}
          y2={top - 34}
          stroke={text}
          strokeWidth={3}
          strokeLinecap="round"
        />
        <Path
          d={`M${MIDDLE + 1.5} ${top - 34}L${MIDDLE + 28} ${top - 25}L${MIDDLE + 1.5} ${top - 16}Z`}
          fill={isDark ? '#FF9A6B' : '#E2502F'}
        />
      </Svg>
      {ridge('M0 396C70 374 130 368 210 367S340 354 412 380')}
      {labels.map(({ id, name, written }, at) => (
        <View key={id} accessible style={[box(286 + wide / 2, (places[at] ?? top) - 11, wide), styles.label]}>
          <Words
            as="h4"
            color={text}
            lines={1}
            maxFontSizeMultiplier={1.1}
            style={[styles.name, styles.grow]}
          >
            {name}
          </Words>
          <Words
            as="h4"
            color={text}
            lines={1}
            maxFontSizeMultiplier={1.1}
            style={[styles.name, styles.whole]}
          >
            {written}
          </Words>
        </View>
      ))}
      {locked && (
        <View style={[box(75, half - 46, 94)]}>
          <Icon name="lock-closed" size={16} color={text} />
          <Words as="h4" color={text} style={styles.half}>
            {t('community.goal.half')}
          </Words>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0 },
  label: { flexDirection: 'row', justifyContent: 'space-between', gap: 6 },
  name: { fontSize: 14, lineHeight: 22 },
  grow: { flexShrink: 1 },
  whole: { flexShrink: 0 },
  half: { fontSize: 14, marginTop: 4 },
});
