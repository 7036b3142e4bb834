import { memo } from 'react';
import Svg, { G, Path } from 'react-native-svg';
import { bodyOutline, type Gender, type Side } from '#/data/body/figure';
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
const NONE: readonly never[] = [];

/** The neutral look of a figure. */
export const bodyFigureTones = (isDark: boolean) =>
  isDark
    ? { muscle: '#44545C', outline: '#5E7079', hair: '#1B252B' }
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
  const { viewBox, edge, parts } = bodyOutline(gender, side);
  // What is seen between the muscles: a shade of the muscles themselves, or nothing where they are see-through.
  const between = mix(defaultFill, border, 0.36);
  const looks = new Map([...data].reverse().map((look) => [look.slug, look]));

  return (
    <Svg width={200 * scale} height={400 * scale} viewBox={viewBox} aria-hidden>
      <Path d={edge} fill={between} stroke={border} strokeWidth={GAP} strokeLinejoin="round" />
      {parts.map(({ slug, paths }) => {
        if (hiddenParts.includes(slug)) return null;
        const { intensity = 0, color, styles } = looks.get(slug) ?? {};
        const step = colors[Math.min(intensity, colors.length) - 1];
        const press =
          onBodyPartPress && !disabledParts.includes(slug) ? () => onBodyPartPress({ slug }) : undefined;
        return (
          <G
            key={slug}
            fill={styles?.fill ?? color ?? step ?? defaultFill}
            stroke={styles?.stroke ?? defaultStroke ?? between}
            strokeWidth={styles?.strokeWidth ?? defaultStrokeWidth}
            onPress={press}
          >
            {paths.map((path) => (
              <Path key={path} d={path} />
            ))}
          </G>
        );
      })}
    </Svg>
  );
});
