import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import {
  Platform,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { sum } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { onTypefaceLoaded } from '#/platform/fonts';
import { spacing, type Typography } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { useTheme } from '#/ui/theme';
import { mostGrowth } from './textGrowth';
import { Words } from './Words';

const SIZES = ['numericGiga', 'numericHuge', 'numericLarge', 'numeric'] as const;
export type NumberSize = (typeof SIZES)[number];

const UNIT: Record<NumberSize, keyof Typography> = {
  numericGiga: 'h3',
  numericHuge: 'bodyLarge',
  numericLarge: 'caption',
  numeric: 'caption',
};

/** The average width of digits in the font Lexend, relative to their size. */
const DIGIT = 0.62;
const POINT = 0.28;

/** The average width of a letter of the unit, and the space before it. */
const LETTER = 0.58;
const UNIT_GAP = 8;

/**
 * Returns a function that finds the largest size, from `size` down, in which a number fits with its unit. It must not be
 * wrapped or cut off.
 */
export function useFitting() {
  const { typography } = useTheme();
  const { fontScale } = useWindowDimensions();
  const sizeOf = (kind: keyof Typography) => {
    const fontSize = typography[kind].fontSize ?? 0;
    return fontSize * Math.min(fontScale, mostGrowth(fontSize));
  };
  return (size: NumberSize, text: string, room: number, unit = ''): NumberSize => {
    const ems = sum([...text].map((sign) => (/[.,:\s]/.test(sign) ? POINT : DIGIT)));
    const widthOf = (one: NumberSize) =>
      ems * sizeOf(one) + (unit ? UNIT_GAP + unit.length * LETTER * sizeOf(UNIT[one]) : 0);
    return SIZES.slice(SIZES.indexOf(size)).find((one) => widthOf(one) <= room) ?? 'numeric';
  };
}

type Box = { scrollWidth: number; clientWidth: number; firstElementChild: Box | null };
const isCut = (box: Box | null) => box !== null && box.scrollWidth > box.clientWidth + 1;

/**
 * In the browser, measures whether the number fits and otherwise chooses the next smaller style. The phone shrinks the
 * text by itself.
 */
function useMeasured(estimate: NumberSize, of: string) {
  const row = useRef<View>(null);
  const [measured, setMeasured] = useState({ of, estimate, size: estimate });
  const size = measured.of === of && measured.estimate === estimate ? measured.size : estimate;
  useLayoutEffect(() => {
    if (Platform.OS !== 'web' || size === 'numeric') return;
    const measure = () => {
      const box = row.current as unknown as Box | null;
      if (isCut(box) || isCut(box?.firstElementChild ?? null))
        setMeasured({ of, estimate, size: SIZES[SIZES.indexOf(size) + 1]! });
    };
    // Asked at once, the browser would lay out the whole page in the middle of answering a tap.
    const frame = requestAnimationFrame(measure);
    const stop = onTypefaceLoaded(measure);
    return () => {
      cancelAnimationFrame(frame);
      stop();
    };
  }, [size, of, estimate]);
  return { row, size };
}

/**
 * A large number with its unit. Use the size `numericGiga` only once per screen. It takes a smaller style where it
 * doesn't fit; `room` is for rings, whose inner width the layout doesn't know.
 */
export function BigNumber({
  children,
  unit,
  size = 'numericGiga',
  color,
  room,
  style,
}: {
  children: string | number;
  unit?: ReactNode;
  size?: NumberSize;
  color?: string;
  room?: number;
  style?: StyleProp<ViewStyle>;
}) {
  const text = typeof children === 'number' ? figure(children) : children;
  const fitting = useFitting();
  const { width, gutter } = useFrame();
  const { fontScale } = useWindowDimensions();
  const column = room ?? width - 2 * (gutter + spacing.cardPad);
  const estimate = fitting(size, text, column, typeof unit === 'string' ? unit : '');
  const { row, size: fits } = useMeasured(estimate, `${text} ${unit} ${column} ${fontScale}`);
  return (
    <View
      ref={row}
      style={[styles.row, UNIT[fits] === 'caption' && styles.near, !unit && styles.alone, style]}
      accessible
    >
      <Words
        as={fits}
        color={color}
        lines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.5}
        style={styles.whole}
      >
        {text}
      </Words>
      {unit ? (
        <Words as={UNIT[fits]} tone={fits === 'numericGiga' ? 'text' : 'secondary'} lines={1}>
          {unit}
        </Words>
      ) : null}
    </View>
  );
}

const WIDER = 4;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'baseline',
    columnGap: UNIT_GAP - WIDER,
    flexShrink: 1,
    maxWidth: '100%',
  },
  near: { columnGap: 1 },
  // Text on one line is cut off at its edges, which would hide the end of the last digit and the lower end of a comma.
  whole: { paddingRight: WIDER, paddingBottom: 6, marginBottom: -6, flexShrink: 0, maxWidth: '100%' },
  alone: { marginRight: -WIDER },
});
