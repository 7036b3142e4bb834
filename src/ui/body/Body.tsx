import { memo } from 'react';
import { type GestureResponderEvent, Pressable, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { BOX, bodyOutline, fitOf, type Gender, partAt, type Side } from '#/data/body/figure';
import { mix } from '#/theme/colour';

/** How one part looks: a step of the palette, a colour of its own, or everything. */
export type BodyPartLook = {
  slug: string;
  /** From 1 on, a place in `colors`. */
  intensity?: number;
  color?: string;
  styles?: { fill?: string; stroke?: string; strokeWidth?: number };
};

type Props = {
  data?: readonly BodyPartLook[];
  onBodyPartPress?: (part: { slug: string }) => void;
  side?: Side;
  gender?: Gender;
  /** At 1 the figure stands in a box of 200 × 400. */
  scale?: number;
  colors?: readonly string[];
  defaultFill?: string;
  defaultStroke?: string;
  defaultStrokeWidth?: number;
  /** The edge of the body. */
  border?: string;
  disabledParts?: readonly string[];
  hiddenParts?: readonly string[];
};

/** The gaps between muscles, in units of the picture. */
const GAP = 4;
/** How far a finger may miss a muscle. */
const REACH = 12;
const NONE: readonly never[] = [];

/** The neutral look of a figure. */
export const bodyFigureTones = (isDark: boolean) =>
  isDark
    ? { muscle: '#566A74', outline: '#2A3840', hair: '#33434C' }
    : { muscle: '#EDF2F1', outline: '#A3B4B4', hair: '#8C9C9D' };

/** The parts that nobody has picked, in their neutral look. */
export function unselectedMuscleData(isDark: boolean, selected: ReadonlySet<string>): BodyPartLook[] {
  const { hair } = bodyFigureTones(isDark);
  return selected.has('hair') ? [] : [{ slug: 'hair', color: hair }];
}

/**
 * A human figure made of parts that can be coloured and pressed. What is drawn over it in a picture of the same size
 * and the `viewBox` of its outline lies exactly where it should.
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
  // What is seen between the muscles: a shade of the muscles themselves, or nothing where they are see-through.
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
  // Whoever doesn't touch the figure finds the muscles by their names beside it.
  return (
    <Pressable onPress={press} focusable={false} tabIndex={-1} accessible={false} style={box}>
      {drawing}
    </Pressable>
  );
});

/** The browser reports a click, the phone a touch. */
export function touchedAt({ nativeEvent }: GestureResponderEvent): [number, number] {
  const { locationX, locationY, offsetX, offsetY } = nativeEvent as typeof nativeEvent & {
    offsetX?: number;
    offsetY?: number;
  };
  return [offsetX ?? locationX, offsetY ?? locationY];
}
