/*
 * Holds small vector drawings under a name and shows the one asked for. An entry in the table
 * pairs a tilt in degrees with a function that returns the shapes, and Drawing applies the tilt to
 * the finished picture. The shapes are made when a drawing is rendered, not when the module loads.
 * The type of the names is derived from the table, so a new entry can be used at once and a
 * misspelt name doesn't compile.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';

// Drawings of the objects that a tool is for. They have three colours, which are the same in both modes.

const W = '#FFFFFF';
/**
 * The middle tone: it stands out from white as well as from the dark colour, so it serves for
 * parts in the background and for lesser lines on either.
 */
const P = '#B7BBF1';
/**
 * The darkest tone, for what should catch the eye first, such as the heading of the receipt or the
 * paw on the pet label.
 */
const D = '#444AA8';

/**
 * A line of text, drawn as a bar with round ends: at the usual height of 3.6 the corners have a
 * radius of 1.8. The height comes last, so a thicker bar has to name its colour too, as in bar(25,
 * 47, 9, D, 5). The key is made of the position, so two bars in one list mustn't start at the same
 * point.
 */
const bar = (x: number, y: number, w: number, c = P, h = 3.6) => (
  <Rect key={`${x} ${y}`} x={x} y={y} width={w} height={h} rx={h / 2} fill={c} />
);

/**
 * All shapes are placed in a square of 72 by 72, and later ones cover earlier ones, so the paper
 * comes before its writing. Lists inside a drawing need distinct keys: the counter uses x alone,
 * so no two of its circles may share an x. In the QR drawing a corner at 16 gets a square from
 * 17.5 to 28.5, and its stroke of 3 reaches 1.5 further out, so the mark covers 16 to 30.
 * `satisfies` checks the pairs but keeps the exact names, which a plain type annotation would
 * widen to string.
 */
const DRAWINGS = {
  receipt: [
    -5,
    () => (
      <>
        <Path d="M19 4H53V66l-4.2-4-4.3 4-4.2-4-4.3 4-4.3-4-4.2 4-4.3-4L19 66Z" fill={W} />
        {bar(25, 12, 22, D)}
        {bar(25, 21, 13)}
        {bar(43, 21, 5)}
        {bar(25, 28, 10)}
        {bar(43, 28, 5)}
        {bar(25, 35, 15)}
        {bar(43, 35, 5)}
        {bar(25, 47, 9, D, 5)}
        {bar(37, 47, 11, D, 5)}
      </>
    ),
  ],
  scanDocument: [
    0,
    () => (
      <>
        <Path d="M22 8H56V62H22Z" fill={P} transform="rotate(9 39 35)" />
        <Path d="M15 6H39L51 18V64H15Z" fill={W} />
        <Path d="M39 6V18H51Z" fill={P} />
        {bar(21, 15, 13, D)}
        {bar(21, 25, 23)}
        {bar(21, 32, 23)}
        {bar(21, 39, 18)}
        {bar(21, 46, 23)}
        {bar(21, 53, 11)}
      </>
    ),
  ],
  food: [
    0,
    () => (
      <>
        <Rect x={21} y={5} width={30} height={10} rx={3} fill={P} />
        <Path
          d="M22 15H50C55 18 57 22 57 27V58a8 8 0 0 1-8 8H23a8 8 0 0 1-8-8V27C15 22 17 18 22 15Z"
          fill={W}
        />
        <Rect x={15} y={29} width={42} height={24} fill={D} />
        {bar(20, 34, 15, W)}
        {bar(20, 41, 20, P)}
        {bar(46, 41, 6, P)}
        {bar(20, 46.5, 16, P)}
        {bar(46, 46.5, 6, P)}
      </>
    ),
  ],
  medLabel: [
    0,
    () => (
      <>
        <G transform="rotate(-9 36 36)">
          <Rect x={9} y={15} width={54} height={42} rx={7} fill={W} />
          {[20, 36, 52].map((x) =>
            [26, 46].map((y) =>
              x === 52 && y === 26 ? (
                <Path
                  key="o"
                  d="M46 26a6 6 0 1 1 12 0a6 6 0 1 1-12 0M49 23l6 6M55 23l-6 6"
                  stroke={P}
                  strokeWidth={2}
                  fill="none"
                />
              ) : (
                <Circle key={`${x}${y}`} cx={x} cy={y} r={6.2} fill={D} />
              ),
            ),
          )}
          {[20, 36].map((x) => (
            <Circle key={x} cx={x - 1.8} cy={24.2} r={1.8} fill={P} />
          ))}
        </G>
      </>
    ),
  ],
  petLabel: [
    4,
    () => (
      <>
        <Path d="M20 5H52L55 14V62a5 5 0 0 1-5 5H22a5 5 0 0 1-5-5V14Z" fill={W} />
        <Path d="M20 5H52L55 14H17Z" fill={P} />
        <Path d="M36 37c6 0 11 5 11 10 0 4-4 6-7 5-3-1-5-1-8 0-3 1-7-1-7-5 0-5 5-10 11-10Z" fill={D} />
        <Ellipse cx={24.5} cy={36} rx={3.2} ry={4.3} fill={D} />
        <Ellipse cx={32} cy={29.5} rx={3.3} ry={4.6} fill={D} />
        <Ellipse cx={40} cy={29.5} rx={3.3} ry={4.6} fill={D} />
        <Ellipse cx={47.5} cy={36} rx={3.2} ry={4.3} fill={D} />
      </>
    ),
  ],
  listToTasks: [
    0,
    () => (
      <>
        <Rect x={13} y={8} width={38} height={56} rx={3} fill={W} />
        {[20, 34, 48].map((y, n) => (
          <G key={y}>
            {n < 2 ? (
              <Path
                d={`M19 ${y}l3 3 5-6`}
                stroke={D}
                strokeWidth={2.8}
                fill="none"
                strokeLinecap="round"
                strokeLinejoin="round"
              />
            ) : (
              <Circle cx={23} cy={y} r={3.4} stroke={P} strokeWidth={2} fill="none" />
            )}
            {bar(31, y - 1.5, 14)}
          </G>
        ))}
        <G transform="rotate(28 56 44)">
          <Rect x={52} y={16} width={8} height={38} fill={P} />
          <Path d="M52 54H60L56 63Z" fill={W} />
          <Path d="M54.6 60H57.4L56 63Z" fill={D} />
          <Rect x={52} y={12} width={8} height={6} rx={2} fill={D} />
        </G>
      </>
    ),
  ],
  qrScan: [
    0,
    () => (
      <>
        <Rect x={9} y={9} width={54} height={54} rx={8} fill={W} />
        {[
          [16, 16],
          [42, 16],
          [16, 42],
        ].map(([x, y]) => (
          <G key={`${x}${y}`}>
            <Rect
              x={x! + 1.5}
              y={y! + 1.5}
              width={11}
              height={11}
              rx={2}
              stroke={D}
              strokeWidth={3}
              fill="none"
            />
            <Rect x={x! + 5} y={y! + 5} width={4} height={4} fill={D} />
          </G>
        ))}
        {[
          [34, 16],
          [34, 28],
          [16, 34],
          [28, 34],
          [34, 34],
          [40, 34],
          [52, 34],
          [40, 40],
          [46, 40],
          [34, 46],
          [52, 46],
          [34, 52],
          [40, 52],
          [46, 52],
        ].map(([x, y]) => (
          <Rect key={`${x} ${y}`} x={x} y={y} width={5} height={5} rx={0.6} fill={D} />
        ))}
      </>
    ),
  ],
  counter: [
    0,
    () => (
      <>
        {(
          [
            [18, 22, 10, W],
            [41, 15, 9, P],
            [58, 31, 9.5, W],
            [31, 40, 10.5, P],
            [51, 52, 10, P],
            [15, 51, 8.5, W],
            [33, 61, 7.5, W],
          ] as [number, number, number, string][]
        ).map(([x, y, r, c]) => (
          <G key={x}>
            <Circle cx={x} cy={y} r={r} fill={c} />
            <Circle cx={x} cy={y} r={r - 3} stroke={c === W ? P : W} strokeWidth={1.3} fill="none" />
            <Circle cx={x - 2} cy={y} r={1.4} fill={D} />
            <Circle cx={x + 2} cy={y} r={1.4} fill={D} />
          </G>
        ))}
      </>
    ),
  ],
  species: [
    0,
    () => (
      <>
        <Path d="M36 50C36 34 37 22 41 8" stroke={W} strokeWidth={2.6} fill="none" strokeLinecap="round" />
        <Path d="M40 12C48 2 60 4 62 6C62 16 52 24 39 20Z" fill={W} />
        <Path d="M37 30C26 30 14 22 13 12C25 8 37 16 38 24Z" fill={P} />
        <Path d="M37 38C46 28 58 30 62 34C58 44 46 48 36 45Z" fill={P} />
        <Path d="M36 46C28 46 17 42 14 34C24 30 34 34 37 41Z" fill={W} />
        <Path d="M22 49H50L46 67H26Z" fill={W} />
        <Rect x={20} y={47} width={32} height={6} rx={2} fill={P} />
      </>
    ),
  ],
} as const satisfies Record<string, readonly [turn: number, draw: () => ReactNode]>;

/**
 * Taken from the keys of the table, so there is no second list to keep up to date. Renaming an
 * entry shows up as a type error wherever the old name is used.
 */
export type ThingName = keyof typeof DRAWINGS;

/**
 * Takes a name and no size or colour: the drawings look the same wherever they are used, and a
 * caller who needs another size has to wrap it or add a prop.
 */
export function Drawing({ of }: { of: ThingName }) {
  // The pair is read by position, first the tilt and then the function. Because the name is a
  // ThingName, the lookup needs no fallback.
  const [turn, draw] = DRAWINGS[of];
  // The box of 72 is shown at 76, so a unit is about 1.06 points. The tilt turns the whole view,
  // on top of any rotation inside the drawing: the receipt leans 5 degrees to the left, the pet
  // label 4 to the right. Screen readers skip the picture, so the words next to it have to say
  // what it is for.
  return (
    <Svg
      width={76}
      height={76}
      viewBox="0 0 72 72"
      style={{ transform: [{ rotate: `${turn}deg` }] }}
      aria-hidden
    >
      {draw()}
    </Svg>
  );
}
