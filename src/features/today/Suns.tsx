/*
 * Draws a recap as suns above a hill, with the name of each part in a row of its own. Suns divides
 * the counts by the highest one, passes these shares through useGrownValues and turns the results
 * into heights. The last column is taken as the current part: it has the full sun colour and a
 * halo, while the others are paler. Suns and SunNames must get the same columns in the same order,
 * since a name belongs to its sun by position alone.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';
import { parseDay } from '#/core/days';
import { figure } from '#/i18n/figure';
import { months } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { RecapColumn, RecapPeriod } from '#/rules/today/recap';
import { mix } from '#/theme/colour';
import { skyAt } from '#/theme/ground';
import { onHill, spacing } from '#/theme/tokens';
import { spoken, useGrownValues } from '#/ui/charts/marks';
import { weekLetters } from '#/ui/charts/Streak';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useHour } from '#/ui/useHour';

const HEIGHT = 172;
/**
 * Both limits are measured from the top, so the higher sun has the smaller number. LOWEST comes to
 * 148, which leaves 108 for the suns to rise.
 */
const HIGHEST = 40;
const LOWEST = HEIGHT - 24;
/** The hill covers this part of the beams. */
const UNDER_CREST = 57;

/**
 * The week starts on Monday here: getDay() gives 0 for Sunday, which becomes 6, and 1 for Monday,
 * which becomes 0. A `from` that can't be parsed isn't handled.
 */
function nameOf({ from }: RecapColumn, period: RecapPeriod): string {
  const date = parseDay(from)!;
  if (period === 'year') return (months('short')[date.getMonth()] ?? '').slice(0, 1).toUpperCase();
  if (period === 'month') return writeDate(date, { day: 'numeric' });
  return weekLetters()[(date.getDay() + 6) % 7] ?? '';
}

/** A sun for each part of the period: the more was done, the higher it is. */
export function Suns({ columns, period }: { columns: readonly RecapColumn[]; period: RecapPeriod }) {
  const { width, gutter } = useFrame();
  const { isDark } = useTheme();
  const hour = useHour();
  // At least 1, so that a period with nothing done gives shares of 0 instead of a division by
  // zero.
  const most = Math.max(1, ...columns.map(({ count }) => count));
  // The memo hands over the same array until the columns change, so a render for another reason
  // brings no new target values.
  const shares = useGrownValues(
    useMemo(() => columns.map(({ count }) => count / most), [columns, most]),
    { ms: 320 },
  );
  const sky = skyAt(hour, isDark);
  const pale = mix(sky.sun, sky.horizon, 0.45);
  // With a width of 350, a gutter of 16 and seven columns, a step is (350 - 32 - 24) / 7 = 42 and
  // the radius 14.28. Twelve columns give 24.5 and 8.33, so neighbours never touch.
  const step = (width - 2 * gutter - 24) / columns.length;
  const radius = Math.min(15, step * 0.34);
  // Of several equal bests the latest gets the number. If all counts are 0, `most` is still 1 and
  // this is -1, which matches no column.
  const best = columns.findLastIndex(({ count }) => count === most);
  const last = columns.length - 1;
  const xOf = (at: number) => gutter + 12 + step * (at + 0.5);
  // A share of 1 gives 148 - 108 = 40, a half gives 94, and a missing share stays at the bottom.
  const yOf = (at: number) => LOWEST - (shares[at] ?? 0) * (LOWEST - HIGHEST);

  return (
    <View
      {...spoken(columns.map((column) => `${nameOf(column, period)} ${figure(column.count, 0)}`).join(', '))}
      style={[styles.sky, { marginHorizontal: -gutter }]}
    >
      <Svg width={width} height={HEIGHT + UNDER_CREST} style={styles.picture}>
        <Defs>
          <RadialGradient id="today">
            <Stop offset="0" stopColor={sky.sun} stopOpacity={0.5} />
            <Stop offset="1" stopColor={sky.sun} stopOpacity={0} />
          </RadialGradient>
          {[pale, sky.sun].map((color, at) => (
            <LinearGradient key={at} id={`beam${at}`} x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={color} stopOpacity={0.75} />
              <Stop offset="1" stopColor={color} stopOpacity={0.12} />
            </LinearGradient>
          ))}
        </Defs>
        <Circle cx={xOf(last)} cy={yOf(last)} r={92} fill="url(#today)" />
        {columns.map(({ from, count }, at) => {
          const isNow = at === last;
          // A part with nothing done has neither sun nor beam, though it keeps its place and its
          // name.
          if (!count) return null;
          return [
            <Rect
              key={`${from} beam`}
              x={xOf(at) - radius}
              y={yOf(at)}
              width={2 * radius}
              height={HEIGHT + UNDER_CREST - yOf(at)}
              fill={`url(#beam${isNow ? 1 : 0})`}
            />,
            <Circle key={from} cx={xOf(at)} cy={yOf(at)} r={radius} fill={isNow ? sky.sun : pale} />,
          ];
        })}
      </Svg>
      {columns.map(({ from, count }, at) =>
        count > 0 && (at === best || at === last) ? (
          <Words
            key={from}
            as="numeric"
            center
            style={[styles.count, { left: xOf(at) - 24, top: yOf(at) - radius - 22 }]}
          >
            {figure(count, 0)}
          </Words>
        ) : null,
      )}
    </View>
  );
}

/** The names of the parts, below their suns. */
export function SunNames({ columns, period }: { columns: readonly RecapColumn[]; period: RecapPeriod }) {
  // Hidden from screen readers because Suns already speaks the names together with their counts.
  return (
    <View style={styles.names} aria-hidden>
      {columns.map((column, at) => (
        <Words
          key={column.from}
          as="label"
          center
          maxFontSizeMultiplier={1.1}
          color={at === columns.length - 1 ? onHill.now : onHill.text}
          style={styles.name}
        >
          {nameOf(column, period)}
        </Words>
      ))}
    </View>
  );
}

/**
 * The picture is 57 higher than `sky` and is positioned absolutely, so the beams reach below it
 * without moving what follows.
 */
const styles = StyleSheet.create({
  sky: { height: HEIGHT, pointerEvents: 'none' },
  picture: { position: 'absolute' },
  count: { position: 'absolute', width: 48 },
  names: { flexDirection: 'row', marginHorizontal: 12 - spacing.cardPad, marginTop: -12, marginBottom: 6 },
  name: { flex: 1 },
});
