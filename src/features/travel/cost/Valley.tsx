import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import type { FlightAdvice } from '#/rules/travel/flights';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { Icon } from '#/ui/text/Icon';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';

const HEIGHT = 196;
/** The width that the labels "today" and "departure" need side by side. */
const ROOM_FOR_BOTH = 80;
/** The height of the land for each week before departure, which stands for the usual price of flights. */
const LAND = [
  [27, 40],
  [23, 41],
  [18, 58],
  [12.5, 96],
  [8.4, 124],
  [5.6, 132],
  [3, 122],
  [1.7, 84],
  [0.6, 26],
  [-0.7, 8],
  [-2.4, 8],
] as const;
const FIRST_WEEK = 24;

/** The height of the land at a given week. */
function landAt(week: number): number {
  const found = LAND.findIndex(([at]) => at <= week);
  const next = Math.max(1, found < 0 ? LAND.length - 1 : found);
  const point = (at: number) => LAND[clamp(at, 0, LAND.length - 1)]!;
  const slope = (at: number) => (point(at + 1)[1] - point(at - 1)[1]) / (point(at - 1)[0] - point(at + 1)[0]);
  const [[from, y0], [until, y1]] = [point(next - 1), point(next)];
  const span = from - until;
  const s = (from - week) / span;
  return (
    (2 * s ** 3 - 3 * s ** 2 + 1) * y0 +
    (s ** 3 - 2 * s ** 2 + s) * span * slope(next - 1) +
    (-2 * s ** 3 + 3 * s ** 2) * y1 +
    (s ** 3 - s ** 2) * span * slope(next)
  );
}

/** The usual price of flights over time as a valley, with a plane at the current week. */
export function Valley({ advice }: { advice: FlightAdvice }) {
  const colors = useColors();
  const { accent } = useAccentColours();
  const { width, gutter } = useFrame();
  const growth = useTextGrowth();
  const id = useSvgId();
  const edge = gutter + spacing.cardPad;
  const x = (week: number) => edge + (FIRST_WEEK - week) * ((width - 2 * edge) / FIRST_WEEK);
  const line = (from: number, to: number) =>
    Array.from({ length: 81 }, (_, at) => from + ((to - from) * at) / 80)
      .map((week, at) => `${at ? 'L' : 'M'}${x(week).toFixed(1)} ${landAt(week).toFixed(1)}`)
      .join('');
  const today = clamp(advice.weeks + 0.3, 0.4, FIRST_WEEK);
  const [last, first] = advice.window;
  const part = {
    good: [first + 0.2, last - 0.1],
    ok: [today + 1.6, Math.max(0.6, today - 1.6)],
    high: [Math.min(FIRST_WEEK, today + 1.6), Math.max(0.4, today - 1.6)],
  } as const;
  const [from, to] = part[advice.level];
  const colour = { good: colors.success, ok: colors.warning, high: colors.danger }[advice.level];
  const [planeX, planeY] = [x(today), landAt(today)];
  const label = (left: number) => ({ left: clamp(left - 60, edge - 4, width - edge - 116) });
  return (
    <View style={{ marginHorizontal: -gutter, height: HEIGHT }} aria-hidden>
      <Svg width={width} height={HEIGHT}>
        <Defs>
          <LinearGradient id={id} x1={0} y1={0} x2={0} y2={HEIGHT} gradientUnits="userSpaceOnUse">
            <Stop offset={0} stopColor={accent} stopOpacity={0.36} />
            <Stop offset={1} stopColor={accent} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Path
          d={`M0 ${HEIGHT}V${landAt(26.4)}${line(26.4, -2.2).replace('M', 'L')}H${width}V${HEIGHT}Z`}
          fill={`url(#${id})`}
        />
        <Path d={line(from, to)} fill="none" stroke={colour} strokeWidth={8} strokeLinecap="round" />
        <Circle cx={planeX} cy={planeY} r={17} fill={colors.text} />
      </Svg>
      <Icon
        name="airplane"
        size={22}
        color={colors.background}
        style={[styles.at, { left: planeX - 11, top: planeY - 11 }]}
      />
      <Words as="caption" tone="secondary" style={[styles.at, { left: edge, top: landAt(22) - 21 }]}>
        {t('travel.flight.dear')}
      </Words>
      {advice.level === 'good' ? (
        <Words
          as="caption"
          tone="success"
          center
          style={[styles.at, styles.label, label(planeX), { top: planeY - 44 }]}
        >
          {t('travel.flight.dips')}
        </Words>
      ) : null}
      {advice.weeks < 18 ? (
        <Words as="caption" tone="secondary" style={[styles.at, { left: edge, top: 162 }]}>
          {t('travel.flight.before')}
        </Words>
      ) : null}
      <Words as="caption" center style={[styles.at, styles.label, label(planeX), { top: 162 }]}>
        {t('travel.flight.today')}
      </Words>
      {width - edge - planeX > ROOM_FOR_BOTH * growth ? (
        <Words as="caption" tone="secondary" style={[styles.at, { right: edge, top: 162 }]}>
          {t('travel.flight.departure')}
        </Words>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ at: { position: 'absolute' }, label: { width: 120 } });
