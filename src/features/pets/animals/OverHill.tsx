import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { G } from 'react-native-svg';
import type { PetSpecies } from '#/rules/pets/record';
import { crest, crestAt, DRAWN_WIDTH } from '#/theme/ground';
import { useAccent, useAccentColours } from '#/ui/accent';
import { FILL } from '#/ui/screen/layout';
import { CREST, Edge } from '#/ui/surfaces/Hill';
import { useDrawing } from '#/ui/surfaces/useDrawing';
import { Animal, Den, type Mood, Paw } from './Animals';

export type Standing = {
  id: string;
  species: PetSpecies;
  /** The horizontal centre, in a drawing 412 wide. */
  x: number;
  size: number;
  mood?: Mood;
  look?: readonly [number, number];
  /** The rotation of the head in degrees. */
  tilt?: number;
  isAsleep?: boolean;
  /** Whether this is an empty den, for the first pet. */
  isEmpty?: boolean;
};

/**
 * How far the paws are below the highest point of the hill's edge. The other numbers are the height of the eyes above
 * the paws, with and without a visible collar.
 */
const PAWS = 25;
const EYES_ABOVE = { withCollar: 108, low: 86 };
const PAWS_APART = 52;
/** Extra height, because the ears of the largest pets extend above the drawing, beside the title. */
const EARS = 60;
const DEN = 1.15;

/**
 * Pets that look over the upper edge of a hill. Pass it as the `crest` of the `Hill`. `above` is the space above the
 * edge; `children` are drawn in front of the pets.
 */
export function OverHill({
  pets,
  above,
  collar = false,
  drawn = DRAWN_WIDTH,
  beside,
  hasPaws = true,
  children,
}: {
  pets: readonly Standing[];
  above: number;
  collar?: boolean;
  /** The width of the drawing. */
  drawn?: number;
  /** An object on the edge of the hill, drawn upwards from the height 0. */
  beside?: { x: number; drawing: ReactNode } | null;
  /** False if the pets hold something that covers their paws. */
  hasPaws?: boolean;
  children?: ReactNode;
}) {
  const { section } = useAccent();
  const { hill } = useAccentColours();
  const { scale, left, width } = useDrawing(drawn);
  const height = above + CREST;
  const edgeAt = (x: number) => above + crestAt(section, (left + x * scale) / width);
  const layer = {
    width: drawn * scale,
    height: (height + EARS) * scale,
    viewBox: `0 ${-EARS} ${drawn} ${height + EARS}`,
    style: [styles.layer, { left, top: -EARS * scale }],
  };
  return (
    <View style={{ width, height: height * scale, pointerEvents: 'none' }} aria-hidden>
      <Svg {...layer}>
        {pets.map(({ id, species, x, size, tilt = 0, mood, look, isAsleep, isEmpty }) =>
          species === 'other' ? (
            <G key={id} transform={`translate(${x} ${edgeAt(x) + 4}) scale(${size * DEN})`}>
              <Den mood={mood} isAsleep={isAsleep} isEmpty={isEmpty} />
            </G>
          ) : (
            <G
              key={id}
              transform={`translate(${x} ${above + PAWS - EYES_ABOVE[collar ? 'withCollar' : 'low'] * size}) scale(${size}) rotate(${tilt} 0 70)`}
            >
              <Animal species={species} mood={mood} look={look} collar={collar} />
            </G>
          ),
        )}
      </Svg>
      <View style={styles.edge}>
        <Edge path={crest(section)} color={hill} height={CREST} shown={CREST * scale} />
      </View>
      <Svg {...layer}>
        {pets.flatMap(({ id, species, x, size }) =>
          species === 'other' || !hasPaws
            ? []
            : [-PAWS_APART, PAWS_APART].map((side) => (
                <Paw
                  key={`${id} ${side}`}
                  species={species}
                  x={x + side * size}
                  y={above + PAWS}
                  size={size}
                />
              )),
        )}
        {beside && <G transform={`translate(${beside.x} ${edgeAt(beside.x)})`}>{beside.drawing}</G>}
        {children}
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute' },
  edge: { ...FILL, top: undefined },
});
