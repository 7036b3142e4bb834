import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg';
import { figure } from '#/i18n/figure';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { linePath, onScale } from './line';
import { type Spoken, spoken, useMarks } from './marks';

type Props = Spoken & {
  /** One value per week or month, the oldest first. Unknown ones are null; the line passes over them. */
  values: readonly (number | null)[];
  goal?: number;
  /** The name of the goal, shown at its line. */
  goalName?: string;
  /** Formats a value. The last one and the extremes are shown. */
  write?: (value: number) => string;
  /** The texts below the start and the end of the line. */
  from?: string;
  to?: string;
  color?: string;
  height?: number;
};

const LABEL = 18;
const DOT = 5;

/** A line chart of a value over weeks, with its goal as a thin line. */
export function WeekLine({
  values,
  goal,
  goalName,
  write = (value) => figure(value, 1),
  from,
  to,
  color,
  height = 96,
  label,
  style,
}: Props) {
  const name = useSvgId();
  const white = useOnHill();
  const { text } = useColors();
  const { ink } = useAccentColours(color);
  const { full, paper } = useMarks(color);
  const { width: window, gutter } = useFrame();
  // An estimate for the first render; `onLayout` gives the exact width.
  const [width, setWidth] = useState(window - 2 * (gutter + spacing.cardPad));
  const { points, lowest, highest, goalAt } = onScale(values, goal, {
    width,
    height,
    inset: DOT + 2,
    above: LABEL,
    below: LABEL,
  });
  const last = points.at(-1);
  // If the labels of the last value and of an extreme would overlap, only the last one is shown.
  const isApart = (point: { x: number }) => !last || point === last || last.x - point.x >= FIGURE;
  const named = [...new Set([last, highest, lowest])].filter((point) => point !== undefined).filter(isApart);
  const now = white ? onHill.now : full;
  return (
    <View
      {...spoken(label)}
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
      style={[styles.chart, style]}
    >
      <Svg width={width} height={height}>
        <Defs>
          <LinearGradient id={name} x1={0} y1={0} x2={0} y2={1}>
            <Stop offset={0} stopColor={full} stopOpacity={0.22} />
            <Stop offset={1} stopColor={full} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        {points.length > 1 ? (
          <>
            <Path d={`${linePath(points)}V${height}H${points[0]!.x}Z`} fill={`url(#${name})`} />
            <Path d={linePath(points)} fill="none" stroke={full} strokeWidth={3} strokeLinecap="round" />
          </>
        ) : null}
        {goalAt === undefined ? null : (
          <Line
            x1={0}
            x2={width}
            y1={goalAt}
            y2={goalAt}
            stroke={white ? onHill.outline : text}
            strokeWidth={1}
          />
        )}
        {last ? <Circle cx={last.x} cy={last.y} r={DOT} fill={now} stroke={paper} strokeWidth={2} /> : null}
      </Svg>
      {goalAt !== undefined && goalName ? (
        <Words as="caption" tone="secondary" style={[styles.goal, { top: goalAt + 2 }]}>
          {goalName}
        </Words>
      ) : null}
      {named.map((point) => (
        <View
          key={point.at}
          style={[
            styles.figure,
            { left: Math.min(Math.max(point.x - FIGURE / 2, 0), width - FIGURE) },
            point.x < FIGURE / 2 && styles.begin,
            point.x > width - FIGURE / 2 && styles.end,
            {
              top:
                point === lowest && point !== highest && point !== last ? point.y + 6 : point.y - LABEL - 6,
            },
          ]}
        >
          <Words
            as="caption"
            maxFontSizeMultiplier={1.1}
            color={point === last ? (white ? onHill.now : ink) : undefined}
          >
            {write(point.value)}
          </Words>
        </View>
      ))}
      {from || to ? (
        <View style={styles.ends}>
          <Words as="caption" tone="secondary">
            {from}
          </Words>
          <Words as="caption" tone="secondary">
            {to}
          </Words>
        </View>
      ) : null}
    </View>
  );
}

const FIGURE = 60;

const styles = StyleSheet.create({
  chart: { alignSelf: 'stretch' },
  goal: { position: 'absolute', left: 0 },
  figure: { position: 'absolute', width: FIGURE, alignItems: 'center' },
  begin: { alignItems: 'flex-start' },
  end: { alignItems: 'flex-end' },
  ends: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 4 },
});
