import { memo } from 'react';
import { type GestureResponderEvent, Pressable, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { BOX, bodyOutline, fitOf, type Gender, partAt, type Side } from '#/data/body/figure';
import { mix } from '#/theme/colour';

/** How a body part is drawn: with a colour of `colors`, one of its own, or any styles. */
export type BodyPartLook = {
  slug: string;
  /** The position of its colour in `colors`, from 1 on. */
  intensity?: number;
  color?: string;
  styles?: { fill?: string; stroke?: string; strokeWidth?: number };
};

type Props = {
  data?: readonly BodyPartLook[];
  onBodyPartPress?: (part: { slug: string }) => void;
  side?: Side;
  gender?: Gender;
  /** At 1 the figure is 200 × 400. */
  scale?: number;
  colors?: readonly string[];
  defaultFill?: string;
  defaultStroke?: string;
  defaultStrokeWidth?: number;
  /** The colour of the body's outline. */
  border?: string;
  disabledParts?: readonly string[];
  hiddenParts?: readonly string[];
};

/** The width of the gaps between muscles, in the units of the drawing. */
const GAP = 4;
/** A tap counts for a muscle up to this distance from it. */
const REACH = 12;
const NONE: readonly never[] = [];

/** The colours of a figure without selection. */
export const bodyFigureTones = (isDark: boolean) =>
  isDark
    ? { muscle: '#566A74', outline: '#2A3840', hair: '#33434C' }
    : { muscle: '#EDF2F1', outline: '#A3B4B4', hair: '#8C9C9D' };

/** The parts that aren't selected, in neutral colours. */
export function unselectedMuscleData(isDark: boolean, selected: ReadonlySet<string>): BodyPartLook[] {
  const { hair } = bodyFigureTones(isDark);
  return selected.has('hair') ? [] : [{ slug: 'hair', color: hair }];
}

/**
 * A human figure whose parts can be coloured and tapped. To draw something on top of it, use the same size and the
 * `viewBox` of its outline.
 */
export const Body = memo(function Body({
  data = NONE,
  onBodyPartPress,
  side = 'front',
  gender = 'male',
  scale = 1,
  colors = NONE,
  defaultFill = '#EDF2F1',
  defaultStroke,
  defaultStrokeWidth = GAP,
  border = '#A3B4B4',
  disabledParts = NONE,
  hiddenParts = NONE,
}: Props) {
  const figure = bodyOutline(gender, side);
  const box = { width: BOX.width * scale, height: BOX.height * scale };
  // The colour of the gaps between muscles.
  const between = mix(defaultFill, border, 0.36);
  const looks = new Map([...data].reverse().map((look) => [look.slug, look]));

  const drawing = (
    <View style={[box, { pointerEvents: 'none' }]} aria-hidden>
      <Svg {...box} viewBox={figure.viewBox}>
        <Path d={figure.edge} fill={between} stroke={border} strokeWidth={GAP} strokeLinejoin="round" />
        {figure.parts.map(({ slug, paths }) => {
          if (hiddenParts.includes(slug)) return null;
          const { intensity = 0, color, styles } = looks.get(slug) ?? {};
          return (
            <G
              key={slug}
              fill={styles?.fill ?? color ?? colors[Math.min(intensity, colors.length) - 1] ?? defaultFill}
              stroke={styles?.stroke ?? defaultStroke ?? between}
              strokeWidth={styles?.strokeWidth ?? defaultStrokeWidth}
            >
              {paths.map((path) => (
                <Path key={path} d={path} />
              ))}
            </G>
          );
        })}
      </Svg>
    </View>
  );
  if (!onBodyPartPress) return drawing;

  const press = (event: GestureResponderEvent) => {
    const [x, y] = touchedAt(event);
    const { left, top, size } = fitOf(gender, scale);
    const slug = partAt(figure, left + x / size, top + y / size, REACH / size);
    if (slug && !disabledParts.includes(slug)) onBodyPartPress({ slug });
  };
  // Hidden from screen readers and the keyboard, which use the names of the muscles beside it.
  return (
    <Pressable onPress={press} focusable={false} tabIndex={-1} accessible={false} style={box}>
      {drawing}
    </Pressable>
  );
});

/** The position of a tap. A browser reports it in other fields than a phone. */
export function touchedAt({ nativeEvent }: GestureResponderEvent): [number, number] {
  const { locationX, locationY, offsetX, offsetY } = nativeEvent as typeof nativeEvent & {
    offsetX?: number;
    offsetY?: number;
  };
  return [offsetX ?? locationX, offsetY ?? locationY];
}
