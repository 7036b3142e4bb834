/*
 * Draws the dog, the cat and the den as SVG groups that a caller places inside its own Svg. Animal
 * passes its props on to Dog or Cat, which paint from back to front: neck, ears, head, patch,
 * muzzle, eyes, mouth. Each of the two takes an id from useSvgId and shares it with Neck, so that
 * the clip paths of one pet don't mix with those of another. PetSign is the exception that brings
 * its own Svg, and it leaves out the neck. OverHill draws the pets behind the edge of the hill and
 * Paw in front of it.
 */
import Svg, { Circle, ClipPath, Defs, Ellipse, G, Path } from 'react-native-svg';
import type { PetSpecies } from '#/rules/pets/record';
import { mix } from '#/theme/colour';
import { useSvgId } from '#/ui/useSvgId';

// Drawings of the pets. The eyes are at the height 0 and the chin is at 70. The faces show the answer to a question.

/** "no" for forbidden food or a visit to the vet; "calm" has a closed mouth. */
export type Mood = 'happy' | 'calm' | 'no';

/**
 * The props that Dog and Cat have in common. Animal spreads them unchanged, so an undefined value
 * still gets the default of the drawing.
 */
type Look = {
  /**
   * A missing mood counts as "happy" for dogs and cats.
   */
  mood?: Mood;
  /** The direction of the eyes: positive numbers are right and down. */
  look?: readonly [number, number];
  /**
   * True by default. It has no effect with `headOnly`, because the collar is part of the neck.
   */
  collar?: boolean;
  /** Only the head, for icons. */
  headOnly?: boolean;
};

const COAT = '#DE9455';
const DEEP = '#A85F30';
const CREAM = '#FFF0DB';
/**
 * Used for pupils, lines and the entrance of the den. The lids in the den rely on it being the
 * same colour as the entrance.
 */
const NIGHT = '#33201A';
const FAR_EAR = mix(DEEP, NIGHT, 0.18);
const FUR = '#7F8A97';
const DARK_FUR = '#56616F';
const MILK = '#FBF4EA';
const EYE = '#F2C94C';

/**
 * Used twice for each dog: as the filled head, and as the clip path that keeps the dark patch
 * inside the outline.
 */
const DOG_HEAD = 'M0 -76C46 -76 72 -46 74 -8C76 34 46 70 0 70C-46 70 -76 34 -74 -8C-72 -46 -46 -76 0 -76Z';
/**
 * The lowest point is 62, so this head ends 8 higher than the dog's. The cat's collar sits higher
 * for the same reason.
 */
const CAT_HEAD = 'M0 -62C44 -62 74 -40 78 -4C81 32 48 62 0 62C-48 62 -81 32 -78 -4C-74 -40 -44 -62 0 -62Z';
/**
 * The top edge at 44 is hidden by the head, which is painted later. The straight bottom at 190 has
 * to be covered by something in front. For size 1 without a collar, OverHill puts it at 25 - 86 +
 * 190 = 129 below the edge line, behind the hill.
 */
const NECK = 'M-58 44C-74 76 -84 120 -84 190H84C84 120 74 76 58 44Z';

/** A unique id for gradients. In the browser all drawings share their ids, so two pets need different ones. */
function Neck({
  name,
  color,
  collar,
  high,
}: {
  /**
   * The id of the pet. Neck appends "n" and the head appends "h", so both clip paths can exist in
   * one drawing.
   */
  name: string;
  color: string;
  collar: boolean;
  /**
   * For the cat: the neck is a tenth narrower and the collar is 8 higher. The middle of the collar
   * is then at 72 instead of 80, which leaves it just visible below the chin at 62.
   */
  high: boolean;
}) {
  // The ends of the collar are at -84 and 84, wider than the neck at that height. Without the clip
  // path they would stick out at the sides.
  return (
    <G transform={high ? 'scale(0.9 1)' : undefined}>
      <Defs>
        <ClipPath id={`${name}n`}>
          <Path d={NECK} />
        </ClipPath>
      </Defs>
      <Path d={NECK} fill={color} />
      {collar && (
        <G clipPath={`url(#${name}n)`}>
          <Path
            d={high ? 'M-84 36C-50 84 50 84 84 36' : 'M-84 44C-50 92 50 92 84 44'}
            stroke="#FFFFFF"
            strokeWidth={13}
            fill="none"
          />
        </G>
      )}
    </G>
  );
}

/**
 * Spread this before any prop that should differ, because the later prop wins. The stripes and
 * whiskers of the cat set their own `stroke` after it.
 */
const line = { stroke: NIGHT, strokeLinecap: 'round', strokeLinejoin: 'round', fill: 'none' } as const;

/**
 * Only the highlights follow `look`; the dark eyes stay in place. With the default [1, -1], the
 * highlight of the right eye is at 37 + 3.5 = 40.5 and -9 - 4 = -13.
 */
function Dog({ mood = 'happy', look = [1, -1], collar = true, headOnly = false }: Look) {
  const name = useSvgId();
  // Turns the mouth down, enlarges the eyes and tilts the brows more. "calm" differs from "happy"
  // only by the missing tongue.
  const isNo = mood === 'no';
  // The order of the elements decides what covers what. The right ear is painted before the head
  // when it stands up, and after the head and muzzle when it hangs down for "no".
  return (
    <G>
      <Defs>
        <ClipPath id={`${name}h`}>
          <Path d={DOG_HEAD} />
        </ClipPath>
      </Defs>
      {!headOnly && <Neck name={name} color={COAT} collar={collar} high={false} />}
      {!isNo && (
        <>
          <Path d="M24 -62C34 -96 58 -104 70 -92C82 -78 84 -44 70 -20Z" fill={DEEP} />
          <Path
            d="M58 -98C80 -108 104 -92 104 -66C104 -56 96 -52 88 -58C78 -66 66 -74 56 -74Z"
            fill={FAR_EAR}
          />
        </>
      )}
      <Path d={DOG_HEAD} fill={COAT} />
      <G clipPath={`url(#${name}h)`}>
        <Path
          d="M14 -80C60 -80 90 -40 84 -6C80 12 62 22 46 18C22 14 12 -2 12 -26C12 -44 12 -60 14 -80Z"
          fill={mix(DEEP, COAT, 0.12)}
        />
      </G>
      <Path
        d="M0 -76C10 -76 14 -66 12 -44C10 -24 18 -8 34 6C48 20 46 54 24 64C10 71 -10 71 -24 64C-46 54 -48 20 -34 6C-18 -8 -10 -24 -12 -44C-14 -66 -10 -76 0 -76Z"
        fill={CREAM}
      />
      {isNo && (
        <Path
          d="M42 -64C66 -72 92 -56 100 -28C106 -2 104 24 92 34C80 42 68 26 66 4C64 -20 56 -42 42 -64Z"
          fill={FAR_EAR}
        />
      )}
      <Path
        d="M-40 -66C-66 -76 -92 -60 -100 -30C-106 -4 -102 24 -90 34C-78 42 -66 26 -64 4C-62 -20 -54 -44 -40 -66Z"
        fill={DEEP}
      />
      {[-35, 37].map((x) => (
        <G key={x}>
          <Ellipse cx={x} cy={-9} rx={isNo ? 10 : 9} ry={isNo ? 11.5 : 10.5} fill={NIGHT} />
          <Circle cx={x + 3.5 * look[0]} cy={-9 + 4 * look[1]} r={isNo ? 3.8 : 3.2} fill="#FFFFFF" />
        </G>
      ))}
      <Ellipse
        cx={-37}
        cy={-31}
        rx={6.5}
        ry={3.6}
        fill={CREAM}
        transform={`rotate(${isNo ? -30 : -14} -37 -31)`}
      />
      <Ellipse
        cx={39}
        cy={-31}
        rx={6.5}
        ry={3.6}
        fill={COAT}
        transform={`rotate(${isNo ? 30 : 14} 39 -31)`}
      />
      <Path d="M-17 10C-17 3 -9 1 0 1S17 3 17 10C17 18 7 25 0 25S-17 18 -17 10Z" fill={NIGHT} />
      <Ellipse cx={5} cy={7} rx={5} ry={2.4} fill="#7A5A50" />
      {mood === 'happy' && <Path d="M-10 43C-10 62 10 62 10 43Z" fill="#E9808A" />}
      <Path
        d={
          isNo
            ? 'M0 25V36M-19 47C-15 38 -6 36 0 36S15 38 19 47'
            : 'M0 25V36M-24 36C-20 46 -4 46 0 36C4 46 20 46 24 36'
        }
        strokeWidth={3.4}
        {...line}
      />
    </G>
  );
}

/**
 * The left ear. The right one is its mirror image, so a change here affects both sides. The lower
 * end reaches under the head, which is painted later.
 */
const CAT_EAR = 'M-72 -18C-80 -52 -78 -86 -70 -98C-66 -104 -58 -102 -52 -97C-38 -86 -24 -70 -16 -58Z';
const CAT_EAR_INSIDE = 'M-64 -40C-68 -60 -67 -76 -63 -84C-52 -77 -42 -66 -36 -56Z';

function Cat({ mood = 'happy', look = [-1, -1], collar = true, headOnly = false }: Look) {
  const name = useSvgId();
  const isNo = mood === 'no';
  // -1 is the left ear and gives scale(1 1); 1 is the right ear and gives scale(-1 1). The
  // mirroring stands first in the transform, so the shift and the rotation for "no" are written
  // for the left ear only, and both ears lean outwards.
  const ear = (side: 1 | -1) => (
    <G transform={`scale(${-side} 1)${isNo ? ' translate(-8 8) rotate(-24 -44 -56)' : ''}`}>
      <Path d={CAT_EAR} fill={side > 0 ? DARK_FUR : FUR} />
      <Path d={CAT_EAR_INSIDE} fill={side > 0 ? '#D98F8C' : '#EBA9A4'} />
    </G>
  );
  // Also the colour of the right eyelid, so that the lid blends into the patch around that eye.
  // The left lid uses FUR.
  const patch = mix(DARK_FUR, FUR, 0.25);
  // The lids for "no" must come after the eyes, because they are pieces of fur that cover the
  // upper part of each eye.
  return (
    <G>
      <Defs>
        <ClipPath id={`${name}h`}>
          <Path d={CAT_HEAD} />
        </ClipPath>
      </Defs>
      {!headOnly && <Neck name={name} color={FUR} collar={collar} high />}
      {ear(-1)}
      {ear(1)}
      <Path d={CAT_HEAD} fill={FUR} />
      <G clipPath={`url(#${name}h)`}>
        <Path d="M16 -70C70 -70 92 -30 86 2C80 22 58 26 42 16C24 6 16 -8 15 -30Z" fill={patch} />
        <Path
          d="M-28 -66C-28 -52 -26 -44 -23 -38M-44 -62C-44 -52 -42 -46 -39 -41M-84 -6C-76 -3 -69 -3 -63 -5M-84 9C-76 11 -69 11 -63 9"
          {...line}
          stroke={DARK_FUR}
          strokeWidth={5.8}
        />
      </G>
      <Path
        d="M0 -62C7 -62 10 -52 9 -36C8 -18 16 -4 30 8C46 22 42 48 22 57C9 63 -9 63 -22 57C-42 48 -46 22 -30 8C-16 -4 -8 -18 -9 -36C-10 -52 -7 -62 0 -62Z"
        fill={MILK}
      />
      {[-37, 37].map((x) => (
        <G key={x}>
          <Ellipse cx={x} cy={-7} rx={13} ry={12} fill={EYE} />
          <Ellipse cx={x} cy={-7} rx={6.6} ry={10.5} fill={NIGHT} />
          <Circle cx={x + 2.6 * look[0]} cy={-7 + 4 * look[1]} r={2.8} fill="#FFFFFF" />
        </G>
      ))}
      {isNo && (
        <>
          <Path d="M-54 -24H-20V-4L-54 -13Z" fill={FUR} />
          <Path d="M54 -24H20V-4L54 -13Z" fill={patch} />
          <Path d="M-51 -12L-23 -4.5M51 -12L23 -4.5" strokeWidth={3.2} {...line} />
        </>
      )}
      <Path d="M-10 13C-10 8 10 8 10 13C10 18 4 22 0 22S-10 18 -10 13Z" fill="#E58C8C" />
      <Path
        d={
          isNo
            ? 'M0 22V32M-16 39C-11 33 -4 32 0 32C4 32 11 33 16 39'
            : 'M0 22V30M-18 31C-14 39 -3 39 0 30C3 39 14 39 18 31'
        }
        strokeWidth={3.2}
        {...line}
      />
      <Path
        d="M-50 25L-73 21M-49 34L-69 37M50 25L73 21M49 34L69 37"
        {...line}
        stroke="#FFFFFF"
        strokeWidth={2}
        opacity={0.85}
      />
    </G>
  );
}

/** A den for all other animals. It stands at the height 0 and is 132 wide. */
export function Den({
  isEmpty = false,
  isAsleep = false,
  mood,
}: {
  /**
   * Takes precedence over `isAsleep` and `mood`: an empty den shows no eyes at all.
   */
  isEmpty?: boolean;
  isAsleep?: boolean;
  /**
   * Only "no" changes the drawing, and only while the animal is awake.
   */
  mood?: Mood;
}) {
  // The lids have the colour of the entrance, so they seem to cut off the top of the eyes.
  const lids = mood === 'no';
  return (
    <G>
      <Path d="M-66 0V-46C-66 -86 -38 -112 0 -112S66 -86 66 -46V0Z" fill="#C58A52" />
      <Path d="M14 -111C46 -106 66 -82 66 -46V0H30C44 -40 38 -84 14 -111Z" fill={DEEP} />
      <Path d="M-66 -30H-44M-64 -60H-46M-44 -88H-30" {...line} stroke={DEEP} strokeWidth={4} />
      <Path d="M-38 0V-34C-38 -58 -22 -72 0 -72S38 -58 38 -34V0Z" fill={NIGHT} />
      {!isEmpty &&
        !isAsleep &&
        [-14, 14].map((x) => (
          <G key={x}>
            <Circle cx={x} cy={-36} r={9.5} fill={EYE} />
            <Circle cx={x + 1} cy={-36} r={5.5} fill={NIGHT} />
            <Circle cx={x + 3} cy={-38.5} r={2.2} fill="#FFFFFF" />
            {lids && <Path d={`M${x - 11} -47H${x + 11}V-37L${x - 11 * Math.sign(x)} -41Z`} fill={NIGHT} />}
          </G>
        ))}
      {isAsleep && !isEmpty && (
        <Path
          d="M-22 -36C-18 -31 -10 -31 -6 -36M6 -36C10 -31 18 -31 22 -36"
          {...line}
          stroke={EYE}
          strokeWidth={3}
        />
      )}
    </G>
  );
}

/** Dogs and cats only. The den isn't included, because it is placed differently on the hill. */
export const Animal = ({ species, ...look }: Look & { species: 'dog' | 'cat' }) =>
  species === 'dog' ? <Dog {...look} /> : <Cat {...look} />;

/** A paw that lies over an edge. */
export function Paw({
  x,
  y,
  species,
  size = 1,
}: {
  /**
   * The centre of the paw. It is applied before the scale, so `size` doesn't move it: at 0.8 the
   * paw is 40 wide instead of 50 and still centred on `x`.
   */
  x: number;
  y: number;
  species: 'dog' | 'cat';
  size?: number;
}) {
  const isDog = species === 'dog';
  return (
    <G transform={`translate(${x} ${y}) scale(${size})`}>
      <Path d="M-25 -14C-25 -30 25 -30 25 -14V8C25 22 14 25 0 25S-25 22 -25 8Z" fill={isDog ? CREAM : MILK} />
      <Path
        d="M-8 10V23M8 10V23"
        stroke={isDog ? mix(CREAM, DEEP, 0.5) : '#C9BDB0'}
        strokeWidth={2.6}
        strokeLinecap="round"
      />
    </G>
  );
}

/** The head of a pet as an icon for a row. */
export function PetSign({ species, size = 44 }: { species: PetSpecies; size?: number }) {
  // The den covers -66 to 66 and -112 to 0, so its box leaves 10 at the sides and 8 above and
  // below. The box for heads ends at 84, below the dog's chin at 70; `headOnly` is needed because
  // a neck would be cut off there. Neither box is square, so the drawing is fitted and centred in
  // the square icon.
  return species === 'other' ? (
    <Svg width={size} height={size} viewBox="-76 -120 152 128" aria-hidden>
      <Den />
    </Svg>
  ) : (
    <Svg width={size} height={size} viewBox="-108 -112 216 196" aria-hidden>
      <Animal species={species} headOnly />
    </Svg>
  );
}
