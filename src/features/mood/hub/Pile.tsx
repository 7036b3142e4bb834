import { Animated, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import type { Stone } from '#/rules/mood/pile';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { mix } from '#/theme/colour';
import { DRAWN_WIDTH, skyAt } from '#/theme/ground';
import { motion, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { useFollowing } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';

/** How much lower the horizon is than on other pages, to leave room for the pile. */
const LOWER = 186;
const HEIGHT = 207;
const BASE = 194;
/** Additional height if the next dose floats above the pile. */
const MORE = 23;
const STEP = 36;
const THICK = 41;
/** How far the top stone floats above the pile. */
const HOVER = 4;

/** The width of each place from the bottom up, and the smallest part of it that a stone covers. */
const PLACES = [156, 140, 124, 108, 92, 78];
const LEAST = 0.4;
const CENTRES = [99, 102, 94, 101, 98, 100];
const SUN = { x: 146, r: 32 };
/** The height of the page header above the pile. */
const TOP = 102;

/** The outlines of the stones, used in turn, so that neighbours differ. */
const SHAPES = [
  'M1 14C1 4 15 0 34 2C60 5 99 13 100 26C100 36 74 41 46 40C18 39 1 30 1 14Z',
  'M0 26C0 13 28 3 56 2C84 0 100 7 100 22C100 35 76 40 48 40C18 40 0 37 0 26Z',
  'M0 12C0 2 18 1 42 3C72 6 100 13 100 26C100 37 76 41 52 40C22 38 0 26 0 12Z',
  'M0 25C2 7 26 0 52 1C82 2 99 7 100 21C101 35 80 40 50 40C20 40 -1 38 0 25Z',
];
const SMOOTH = 'M2 24C2 11 24 5 52 4C80 3 98 9 98 19C98 32 74 37 48 37C22 37 2 34 2 24Z';

/** On narrow phones the pile is drawn smaller, to leave room for the text beside it. */
const useScale = () => Math.min(1, useWindowDimensions().width / DRAWN_WIDTH);

const topOf = (count: number) => BASE - (count - 1) * STEP;

/** The next dose, and the hours until then. */
export type Ahead = { name: string; time: string; hours: number };

/** The distance per hour between the pile and the floating stone, and the maximum number of hours. */
const HOUR = 9;
const MOST_HOURS = 3;
const GAP = 7;
const MOST_LYING = 4;

type Floating = {
  key: string;
  icon: string;
  name: string;
  /** Empty for the dose: its hour stands in the sentence below. */
  value: string;
  spoken?: string;
  hours: number;
  route: Stone['route'];
};

/** Areas without data are placed on top of the others. */
const fromGround = (stones: readonly Stone[]): Stone[] => [
  ...stones.filter(({ share }) => share !== null),
  ...stones.filter(({ share }) => share === null),
];

/** Divides the stones: an open mood question and the next dose float above the pile of the others. */
function inTime(stones: readonly Stone[], ahead: Ahead) {
  const mood = stones.find(({ key, share }) => key === 'mood' && share === null);
  const lying = fromGround(stones.filter((stone) => stone.key !== 'meds' && stone !== mood)).slice(
    0,
    mood ? MOST_LYING - 1 : MOST_LYING,
  );
  const floating: Floating[] = [
    ...(mood ? [{ ...mood, name: t('wellness.stone.mood'), value: t('wellness.atOnce'), hours: 0 }] : []),
    {
      key: 'dose',
      icon: 'medkit',
      name: ahead.name,
      value: '',
      spoken: ahead.time,
      hours: Math.min(MOST_HOURS, ahead.hours),
      route: 'Meds',
    },
  ];
  const yOf = ({ hours }: Floating, at: number) =>
    BASE + MORE - (lying.length + at) * STEP - STEP / 2 - GAP - hours * HOUR;
  return { lying, floating: floating.map((one, at) => ({ ...one, y: yOf(one, at) })) };
}

/** The properties for the screen: a lower horizon, and the sun behind the top of the pile. */
export function roomFor(stones: readonly Stone[], ahead: Ahead | null, width: number) {
  const x = (SUN.x * width) / DRAWN_WIDTH;
  if (!ahead) return { lower: LOWER, sun: { x, y: TOP + topOf(stones.length) + STEP / 2 - HOVER } };
  const { floating } = inTime(stones, ahead);
  return { lower: LOWER + MORE, sun: { x, y: TOP + floating[0]!.y + 12 } };
}

function PileStone({
  stone,
  at,
  isSpoken = false,
  base = BASE,
}: {
  stone: Stone;
  at: number;
  isSpoken?: boolean;
  base?: number;
}) {
  const { isDark, surface } = useColors();
  const { hill, ink } = useAccentColours();
  const scale = useScale();
  const isOpen = isSpoken || stone.share === null;
  const width = scale * PLACES[at]! * (LEAST + (1 - LEAST) * (stone.share ?? 0.5));
  const height = base - at * STEP - (isSpoken ? HOVER : 0);
  const y = useFollowing(height, motion.duration.base, Easing.out(Easing.cubic));
  const name = `stone-${stone.key}`;
  const light = mix(hill, isDark ? '#9FD3D6' : '#E9E2C4', 0.2 + 0.05 * at);
  const line = isDark ? '#FFD489' : ink;
  return (
    <Animated.View
      style={[
        styles.stone,
        {
          left: scale * CENTRES[at]! - width / 2,
          width,
          transform: [{ translateY: Animated.subtract(y, THICK / 2) }],
        },
      ]}
    >
      <Svg width={width} height={THICK} viewBox={`0 0 100 ${THICK}`} preserveAspectRatio="none" aria-hidden>
        <Defs>
          <LinearGradient id={name} x1={0} y1={1} x2={0.8} y2={0}>
            <Stop offset={0} stopColor={mix(hill, light, 0.12 * at)} />
            <Stop offset={1} stopColor={light} />
          </LinearGradient>
        </Defs>
        {isOpen ? (
          <Path
            d={SMOOTH}
            fill={surface}
            fillOpacity={isDark ? 0.55 : 0.7}
            stroke={line}
            strokeWidth={2}
            strokeDasharray="5 4"
            vectorEffect="non-scaling-stroke"
          />
        ) : (
          <Path d={SHAPES[at % SHAPES.length]} fill={`url(#${name})`} />
        )}
      </Svg>
      <Icon name={stone.icon} size={18} color={isOpen ? line : '#FFFFFF'} style={styles.sign} />
    </Animated.View>
  );
}

/**
 * The user's areas as a pile of stones. The better an area goes, the wider its stone, so a bad night at the bottom
 * makes the pile look unstable. The stone that the hill's text is about floats on top.
 */
export function Pile({
  stones,
  spoken,
  ahead,
}: {
  stones: readonly Stone[];
  spoken: Stone['key'] | null;
  ahead: Ahead | null;
}) {
  return ahead ? <SinkingPile stones={stones} ahead={ahead} /> : <Still stones={stones} spoken={spoken} />;
}

function Sun({ at }: { at: { x: number; y: number } }) {
  const { isDark } = useColors();
  const { sun } = skyAt(useHour(), isDark);
  return (
    <Svg
      width={2 * SUN.r}
      height={2 * SUN.r}
      style={[styles.sun, { left: at.x - SUN.r - 12, top: at.y - TOP - SUN.r }]}
      aria-hidden
    >
      <Circle cx={SUN.r} cy={SUN.r} r={SUN.r} fill={sun} />
    </Svg>
  );
}

/** The stone of the next dose. It sinks during the day and reaches the pile when the dose is due. */
function FloatingStone({
  icon,
  y,
  place,
  centre,
}: {
  icon: string;
  y: number;
  place: number;
  centre: number;
}) {
  const { isDark, surface } = useColors();
  const { hill, ink } = useAccentColours();
  const scale = useScale();
  const line = isDark ? '#FFD489' : ink;
  const width = scale * (74 - 8 * place);
  return (
    <View style={[styles.stone, { left: scale * centre - width / 2, width, top: y - THICK / 2 }]}>
      <Svg width={width} height={THICK} viewBox={`0 0 100 ${THICK}`} preserveAspectRatio="none" aria-hidden>
        <Path
          d={SMOOTH}
          fill={mix(surface, hill, isDark ? 0.35 : 0.06)}
          stroke={line}
          strokeWidth={2}
          strokeDasharray="5 4"
          vectorEffect="non-scaling-stroke"
        />
      </Svg>
      <Icon name={icon} size={18} color={line} style={styles.sign} />
    </View>
  );
}

/** The pile, with a dot above it for each whole hour until the next dose. */
function SinkingPile({ stones, ahead }: { stones: readonly Stone[]; ahead: Ahead }) {
  const { isDark } = useColors();
  const { ink } = useAccentColours();
  const { width } = useWindowDimensions();
  const scale = useScale();
  const { lying, floating } = inTime(stones, ahead);
  const dose = floating.at(-1)!;
  const dots = Math.floor(dose.hours);
  const rows = [
    ...lying.map(({ key, value, route }, at) => ({
      key,
      name: t(`wellness.stone.${key}`),
      value: value ?? '–',
      route,
      y: BASE + MORE - at * STEP - STEP / 2,
      spoken: undefined,
      isOpen: false,
    })),
    ...floating.map((one) => ({ ...one, isOpen: true })),
  ];
  return (
    <View style={{ height: HEIGHT + MORE }}>
      <Sun at={roomFor(stones, ahead, width).sun} />
      {lying.map((stone, at) => (
        <PileStone key={stone.key} stone={stone} at={at} base={BASE + MORE - STEP / 2} />
      ))}
      {floating.map(({ key, icon, y }, at) => (
        <FloatingStone key={key} icon={icon} y={y} place={at} centre={CENTRES[lying.length + at] ?? 100} />
      ))}
      {Array.from({ length: dots }, (_, at) => (
        <View
          key={at}
          style={[
            styles.dot,
            {
              left: scale * (CENTRES[lying.length + floating.length - 1] ?? 100) - 14,
              top: dose.y + 20 + at * HOUR,
              backgroundColor: isDark ? '#FFD489' : ink,
            },
          ]}
        />
      ))}
      {rows.map(({ key, name, value, spoken = value, route, y, isOpen }) => (
        <Tappable
          key={key}
          accessibilityLabel={facts(name, spoken)}
          onPress={routeVisible(route) ? () => navigate(route as 'Mood') : undefined}
          style={[styles.row, { top: y - STEP / 2, paddingLeft: 200 * scale }]}
        >
          <Words as={isOpen ? 'h4' : 'body'} style={styles.name} lines={1} maxFontSizeMultiplier={1}>
            {name}
          </Words>
          <Words as="numeric" color={isOpen ? ink : undefined} maxFontSizeMultiplier={1.1}>
            {value}
          </Words>
        </Tappable>
      ))}
    </View>
  );
}

function Still({ stones, spoken }: { stones: readonly Stone[]; spoken: Stone['key'] | null }) {
  const { width } = useWindowDimensions();
  const top = stones.find(({ key }) => key === spoken);
  const pile = [...fromGround(stones.filter((stone) => stone !== top)), ...(top ? [top] : [])];
  const scale = useScale();
  return (
    <View style={styles.pile}>
      <Sun at={roomFor(pile, null, width).sun} />
      {pile.map((stone, at) => (
        <PileStone key={stone.key} stone={stone} at={at} isSpoken={stone === top} />
      ))}
      {pile.map(({ key, value, route }, at) => {
        const name = t(`wellness.stone.${key}`);
        const isTop = key === spoken;
        return (
          <Tappable
            key={key}
            accessibilityLabel={facts(name, value ?? '–')}
            onPress={routeVisible(route) ? () => navigate(route as 'Mood') : undefined}
            style={[
              styles.row,
              { top: BASE - at * STEP - STEP / 2 - (isTop ? HOVER : 0), paddingLeft: 200 * scale },
            ]}
          >
            <Words as={isTop ? 'h4' : 'body'} style={styles.name} lines={1} maxFontSizeMultiplier={1}>
              {name}
            </Words>
            <Words as="numeric" maxFontSizeMultiplier={1.1}>
              {value ?? '–'}
            </Words>
          </Tappable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  pile: { height: HEIGHT },
  dot: { position: 'absolute', width: 4, height: 4, borderRadius: 2 },
  sun: { position: 'absolute' },
  stone: { position: 'absolute', top: 0, height: THICK, marginLeft: -12, alignItems: 'center' },
  sign: { position: 'absolute', top: (THICK - 18) / 2 + 1 },
  /** The whole row can be tapped, not only the stone. */
  row: {
    position: 'absolute',
    left: 0,
    right: spacing.cardPad,
    height: STEP,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
  },
  name: { flex: 1 },
});
