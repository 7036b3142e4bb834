import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { sum } from '#/core/stats';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useSvgId } from '#/ui/useSvgId';
import { divide } from '../divide';

export type FlowLine = {
  key: string;
  icon: string;
  name: string;
  note: string;
  /** Shown after the note in a warning colour: the age of an outdated balance. */
  alarm?: string;
  /** Null while the user hasn't entered it. */
  value: number | null;
  written: string;
  label?: string;
  onPress: () => void;
};

export const LINE = 67;
const BAR = 52;
const GAP = 3;
const LEAST = 4;
/** A part of the bar shows its icon from this height on. */
const ICON_FROM = 24;
const FLOW_END = 134;
/** How high a coloured band is where it reaches its line. */
const MEETS = 42;

/** A bar divided by amount, with a coloured band from each part to the line of text that explains it. */
export function Flow({
  lines,
  height,
  colour,
  sign,
  alarm,
  amount,
}: {
  lines: readonly FlowLine[];
  /** The height of the bar. */
  height: number;
  colour: string;
  /** The colour of the icons on the bar. */
  sign: string;
  /** The colour of `FlowLine.alarm`. */
  alarm: string;
  /** The colour of the amounts, if it isn't that of normal text. */
  amount?: string;
}) {
  const fade = useSvgId();
  const parts = divide(
    height,
    lines.map(({ value }) => value ?? 0),
    { gap: GAP, least: LEAST },
  );
  // A line grows with its text, so the bands need the measured heights.
  const [highs, setHighs] = useState<Record<string, number>>({});
  const highOf = ({ key }: FlowLine) => highs[key] ?? LINE;
  const topOf = (at: number) => sum(lines.slice(0, at).map(highOf));
  const whole = Math.max(height, topOf(lines.length));
  const middle = (BAR + FLOW_END) / 2;
  return (
    <View>
      <Svg width={FLOW_END} height={whole} style={styles.drawing} aria-hidden>
        <Defs>
          <LinearGradient id={fade} x1={0} y1={0} x2={1} y2={0}>
            <Stop offset={0} stopColor={colour} stopOpacity={0.42} />
            <Stop offset={1} stopColor={colour} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        {parts.map(({ start: top, size: high }, at) => {
          const line = lines[at]!;
          const isEmpty = line.value === null;
          const middleOfLine = topOf(at) + highOf(line) / 2;
          const [meets, leaves] = [middleOfLine - MEETS / 2, middleOfLine + MEETS / 2];
          const bottom = top + high;
          return [
            isEmpty ? null : (
              <Path
                key={`${line.key} flow`}
                fill={`url(#${fade})`}
                d={`M${BAR} ${top}C${middle} ${top} ${middle} ${meets} ${FLOW_END} ${meets}V${leaves}C${middle} ${leaves} ${middle} ${bottom} ${BAR} ${bottom}Z`}
              />
            ),
            <Rect
              key={line.key}
              x={isEmpty ? 0.75 : 0}
              y={top}
              width={isEmpty ? BAR - 1.5 : BAR}
              height={high}
              rx={Math.min(8, high / 2)}
              fill={isEmpty ? 'none' : colour}
              stroke={isEmpty ? colour : 'none'}
              strokeOpacity={0.5}
              strokeWidth={1.5}
              strokeDasharray="5 5"
            />,
          ];
        })}
      </Svg>
      {parts.map(({ start: top, size: high }, at) =>
        high >= ICON_FROM ? (
          <View key={lines[at]!.key} style={[styles.icon, { top, height: high }]}>
            <Icon name={lines[at]!.icon} size={20} color={lines[at]!.value === null ? colour : sign} />
          </View>
        ) : null,
      )}
      <View style={{ minHeight: whole }}>
        {lines.map(({ key, name, note, alarm: late, written, label, onPress }) => (
          <ScalePressable
            key={key}
            haptic={8}
            dim={0.7}
            accessibilityLabel={label ?? [name, written, note, late].filter(Boolean).join(', ')}
            onPress={onPress}
            onLayout={({ nativeEvent: { layout } }) => {
              if (Math.abs((highs[key] ?? LINE) - layout.height) > 1)
                setHighs((known) => ({ ...known, [key]: layout.height }));
            }}
            style={styles.line}
          >
            <View style={styles.name}>
              <Words as="h4" lines={1} style={styles.words}>
                {name}
              </Words>
              <Words
                as="numeric"
                color={amount}
                lines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.5}
                style={styles.amount}
              >
                {written}
              </Words>
            </View>
            {note || late ? (
              <Words as="bodySmall" tone="secondary" lines={2}>
                {note}
                {late ? (
                  <Words as="h4" color={alarm} style={styles.alarm}>
                    {` · ${late}`}
                  </Words>
                ) : null}
              </Words>
            ) : null}
          </ScalePressable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  drawing: { position: 'absolute', top: 0, left: 0 },
  icon: { position: 'absolute', left: 0, width: BAR, alignItems: 'center', justifyContent: 'center' },
  line: {
    justifyContent: 'center',
    minHeight: LINE,
    paddingLeft: FLOW_END + 2,
  },
  name: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.sm },
  words: { flexGrow: 1 },
  /** Millions in large text are written smaller, and never end outside of the window. */
  amount: { maxWidth: '100%' },
  alarm: { fontSize: 13 },
});
