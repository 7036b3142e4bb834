/*
 * Draws foods, the bag and the bowl as SVG groups without an Svg of their own. A name goes through
 * `drawingOf`, which folds it and tries the patterns in the order of DRAWN; the first match gives
 * a component, not an element. The bowl is separate from this: it builds its heap from HEAPS and
 * marks the front with a sign for the species. All drawings are plain functions without state, and
 * later shapes cover earlier ones.
 */
import { Circle, G, Path } from 'react-native-svg';
import { fold } from '#/core/text';

// Drawings of foods, 64 wide and centred at 0, 0.

const LEAF = '#4E9A57';
const STALK = '#6B4A2B';

/**
 * The centre of each grape and its index in PURPLES. The rows overlap, so the order matters: lower
 * rows are painted over the upper ones. The position is also the React key and must be unique.
 */
const GRAPES = [
  [-26, -58, 1],
  [0, -62, 0],
  [26, -58, 1],
  [-38, -38, 0],
  [-13, -40, 2],
  [13, -40, 1],
  [38, -38, 0],
  [-25, -20, 1],
  [0, -20, 0],
  [25, -20, 2],
  [-12, -3, 0],
  [13, -3, 1],
] as const;
/**
 * From dark to light. The third number in GRAPES selects one, so it has to stay between 0 and 2.
 */
const PURPLES = ['#5B2A6E', '#7B3F92', '#9A5CB0'];

/**
 * Drawn larger and then reduced. The tip of the stalk moves from -100 to -100 * 0.64 + 28 = -36,
 * and the bottom of the lowest grapes from 12.5 to 36, so the bunch is centred at the height 0.
 */
const Grapes = () => (
  <G transform="translate(0 28) scale(0.64)">
    <Path d="M0 -76C0 -88 6 -96 14 -100" stroke={STALK} strokeWidth={5} strokeLinecap="round" fill="none" />
    <Path d="M4 -80C14 -98 38 -98 48 -84C38 -72 16 -68 4 -80Z" fill={LEAF} />
    {GRAPES.map(([x, y, shade]) => (
      <G key={`${x} ${y}`}>
        <Circle cx={x} cy={y} r={15.5} fill={PURPLES[shade]} />
        <Circle cx={x - 5} cy={y - 5} r={3.2} fill="#FFFFFF" opacity={0.45} />
      </G>
    ))}
  </G>
);

/**
 * The darker side repeats the right half of the outline point by point. Change both paths
 * together, or the edges no longer meet.
 */
const Apple = () => (
  <G>
    <Path
      d="M0 -14C8 -24 30 -22 30 2C30 22 14 32 4 28C1 27 -1 27 -4 28C-14 32 -30 22 -30 2C-30 -22 -8 -24 0 -14Z"
      fill="#D8433B"
    />
    <Path d="M0 -14C8 -24 30 -22 30 2C30 22 14 32 4 28C16 14 16 -6 0 -14Z" fill="#B9322C" />
    <Path d="M0 -13C0 -20 2 -26 6 -30" stroke={STALK} strokeWidth={4} strokeLinecap="round" fill="none" />
    <Path d="M5 -20C10 -30 22 -31 28 -25C23 -17 12 -14 5 -20Z" fill={LEAF} />
  </G>
);

/**
 * Drawn upright and then turned as a whole, which moves the tip from (0, 34) to about (-21, 27),
 * at the lower left. The leaves come first so that the root covers their lower ends.
 */
const Carrot = () => (
  <G transform="rotate(38)">
    <Path
      d="M-3 -18C-14 -30 -10 -38 -5 -40C-3 -36 0 -34 0 -30C0 -36 3 -42 8 -41C11 -35 10 -26 4 -18Z"
      fill={LEAF}
    />
    <Path d="M-15 -12C-15 -22 15 -22 15 -12C15 8 6 28 0 34C-6 28 -15 8 -15 -12Z" fill="#EE8A32" />
    <Path d="M15 -12C15 8 6 28 0 34C2 18 6 0 5 -19C11 -18 15 -16 15 -12Z" fill="#D8741F" />
    <Path d="M-14 -4H-5M-11 8H-4" stroke="#C4651A" strokeWidth={2.6} strokeLinecap="round" />
  </G>
);

/**
 * `as const` keeps each entry a tuple. Otherwise `x` and `y` could be strings for TypeScript, and
 * the arithmetic below wouldn't compile.
 */
const BERRIES = [
  [-13, 10, '#3F5FA8'],
  [14, 12, '#34508F'],
  [1, -10, '#4C6FBE'],
] as const;

/**
 * The x position alone is the key, so two berries can't share it. The upper berry is last in the
 * list and lies over the other two.
 */
const Berries = () => (
  <G>
    {BERRIES.map(([x, y, color]) => (
      <G key={x}>
        <Circle cx={x} cy={y} r={16} fill={color} />
        <Path
          d={`M${x - 5} ${y - 7}L${x} ${y - 4}L${x + 5} ${y - 7}L${x + 3} ${y - 1}L${x} ${y + 2}L${x - 3} ${y - 1}Z`}
          fill="#22376A"
        />
      </G>
    ))}
  </G>
);

/**
 * Each x occurs with both values of y, so the key of a square needs both numbers.
 */
const Chocolate = () => (
  <G transform="rotate(-12)">
    <Path
      d="M-26 -30H26C29 -30 30 -28 30 -26V26C30 29 28 30 26 30H-26C-29 30 -30 28 -30 26V-26C-30 -29 -28 -30 -26 -30Z"
      fill="#5A3220"
    />
    {[-19, 1].map((x) =>
      [-19, 1].map((y) => <Path key={`${x} ${y}`} d={`M${x - 6} ${y - 6}h16v16h-16Z`} fill="#7A4A31" />),
    )}
  </G>
);

const Pumpkin = () => (
  <G>
    <Path
      d="M0 -14C10 -24 32 -16 32 8C32 26 16 30 0 28C-16 30 -32 26 -32 8C-32 -16 -10 -24 0 -14Z"
      fill="#E8872E"
    />
    <Path
      d="M0 -14C8 -4 8 18 0 28C-8 18 -8 -4 0 -14ZM-14 -17C-24 -4 -24 18 -14 28M14 -17C24 -4 24 18 14 28"
      stroke="#C66A1C"
      strokeWidth={2.6}
      fill="none"
    />
    <Path d="M0 -14C-1 -22 2 -28 8 -30" stroke={LEAF} strokeWidth={6} strokeLinecap="round" fill="none" />
  </G>
);

/**
 * The light surface is painted second and hides the straight upper edge of the water.
 */
const Water = () => (
  <G>
    <Path d="M-28 -6H28L22 24C21 28 18 30 14 30H-14C-18 30 -21 28 -22 24Z" fill="#4C8FC0" />
    <Path d="M-28 -6C-20 -12 20 -12 28 -6C20 0 -20 0 -28 -6Z" fill="#BFE3F2" />
  </G>
);

/**
 * The bone comes first, so the meat covers its upper end. The rotation brings the other end to
 * about (14, 29), at the lower right.
 */
const Meat = () => (
  <G transform="rotate(-30)">
    <Path d="M-2 6L-2 30" stroke="#FFF6E6" strokeWidth={7} strokeLinecap="round" />
    <Circle cx={-6} cy={32} r={5} fill="#FFF6E6" />
    <Circle cx={3} cy={32} r={5} fill="#FFF6E6" />
    <Path
      d="M0 -32C18 -32 26 -14 20 2C16 14 8 18 -2 18C-12 18 -20 14 -24 2C-30 -14 -18 -32 0 -32Z"
      fill="#C9773E"
    />
    <Path d="M8 -30C22 -24 25 -10 20 2C16 14 8 18 -2 18C10 8 14 -14 8 -30Z" fill="#A95C2B" />
  </G>
);

/** The words for each drawing, in both languages. */
const DRAWN = [
  [Chocolate, 'chocolate|cacao|cocoa|brownie|bombon'],
  [Grapes, 'uva|pasa|grape|raisin'],
  [Apple, 'manzana|apple'],
  [Carrot, 'zanahoria|carrot'],
  [Berries, 'arandano|blueberr'],
  [Pumpkin, 'calabaza|pumpkin'],
  [Water, 'agua|water'],
  [Meat, 'pollo|pavo|chicken|turkey'],
] as const;

/**
 * The boundary is only at the start of a word, so endings are free: "blueberr" finds
 * "blueberries", but "apple" doesn't find "pineapple". The words are in lower case without accents
 * and there is no `i` flag, so they depend on `fold`. Don't add a `g` flag: `test` would then
 * remember its position between calls. If several match, the earlier entry of DRAWN wins:
 * "chocolate raisins" gets the chocolate.
 */
const PATTERNS = DRAWN.map(([Drawing, words]) => [Drawing, new RegExp(`\\b(${words})`)] as const);

/** The drawing for a food, or undefined if there is none. */
export const drawingOf = (food: string) => PATTERNS.find(([, words]) => words.test(fold(food)))?.[0] ?? null;

/** A bag of pet food, 84 wide, standing at the height 0. */
export const FoodBag = () => (
  <G>
    <Path d="M-40 -112H40L44 -6C44 0 40 3 34 3H-34C-40 3 -44 0 -44 -6Z" fill="#3E8E5A" />
    <Path
      d="M-40 -112L-35 -118L-30 -112L-25 -118L-20 -112L-15 -118L-10 -112L-5 -118L0 -112L5 -118L10 -112L15 -118L20 -112L25 -118L30 -112L35 -118L40 -112V-98H-40.6Z"
      fill="#2F7247"
    />
    <Path d="M-42 -70H42L43.5 -24H-43.5Z" fill="#FFFEF9" />
    <G transform="translate(0 -47) scale(1.5)">
      <Bone color="#DE9455" />
    </G>
  </G>
);

/**
 * Centred at 0, 0, so that the bag and the bowl can place it with a transform. FoodBag may use it
 * although it is defined further up, because the name is only read when the bag is rendered.
 */
const Bone = ({ color }: { color: string }) => (
  <Path
    d="M-11 -4.5C-13 -10 -22 -7 -19 -1C-25 2 -20 10 -14 6.5C-12 5 -11 4.5 -9 4.5H9C11 4.5 12 5 14 6.5C20 10 25 2 19 -1C22 -7 13 -10 11 -4.5Z"
    fill={color}
  />
);

/**
 * Bowl selects a colour with `(at + level) % 3`, so neighbours in a row differ. The 3 has to match
 * the length of this list.
 */
const KIBBLES = ['#B5773F', '#9C6230', '#C98B4F'];
/**
 * The index is `full`. Each entry lists its rows from the bottom up, with the x position of each
 * piece. For 2 there are four pieces at the height -3 and one at -12; for 3 there are 5 + 4 + 3
 * pieces.
 */
const HEAPS = [
  [],
  [[-8, 8]],
  [[-24, -8, 8, 24], [0]],
  [
    [-30, -15, 0, 15, 30],
    [-21, -7, 8, 22],
    [-12, 3, 15],
  ],
];

/** A bowl, 108 wide, with its rim at the height 0. `full` is from 0 to 3. */
export function Bowl({
  full,
  species,
  color,
  foot,
}: {
  /**
   * The type guarantees an entry in HEAPS, which the `!` below relies on. 0 is an empty bowl.
   */
  full: 0 | 1 | 2 | 3;
  /**
   * Any string is accepted, but only "dog", "cat" and "other" get a sign on the bowl.
   */
  species: string;
  color: string;
  /**
   * Also the colour of the rim.
   */
  foot: string;
}) {
  // The food is painted before the bowl. The lowest pieces reach from -11.5 to 5.5, and the bowl
  // hides the part below its rim.
  return (
    <G>
      {HEAPS[full]!.map((row, level) =>
        row.map((x, at) => (
          <Circle key={`${level} ${x}`} cx={x} cy={-3 - level * 9} r={8.5} fill={KIBBLES[(at + level) % 3]} />
        )),
      )}
      <Path d="M-46 0H46L54 34C55 40 52 42 48 42H-48C-52 42 -55 40 -54 34Z" fill={color} />
      <Path d="M-53 30L-54 34C-55 40 -52 42 -48 42H48C52 42 55 40 54 34L53 30Z" fill={foot} />
      <Path d="M-48 0H48" stroke={foot} strokeWidth={5} strokeLinecap="round" />
      <G transform="translate(0 18)">
        {species === 'dog' && <Bone color="#FFFFFF" />}
        {species === 'cat' && (
          <Path d="M-16 0C-8 -10 6 -9 13 -1L21 -7C22 -3 22 3 21 7L13 1C6 9 -8 10 -16 0Z" fill="#FFFFFF" />
        )}
        {species === 'other' && <Circle r={7} fill="#FFFFFF" />}
      </G>
    </G>
  );
}
