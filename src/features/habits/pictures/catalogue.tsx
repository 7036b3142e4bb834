/*
 * Holds the drawings and movements of the habit pictures as data, looked up by habit key in
 * `HABIT_ANIMATIONS`. Helpers at the top build SVG shapes and loop phases; a picture is an array
 * of parts, several of them made by small local functions. `Picture` renders the parts in array
 * order, so later ones lie on top. Each animated part runs its own loop, so parts stay in step
 * only while their phases add up to the same duration. Loops made by `run` jump from 1 to 0, which
 * stays unseen because both ends look alike or have zero opacity.
 */
import type { ReactNode } from 'react';
import { Easing } from 'react-native';
import {
  Circle,
  Defs,
  Ellipse,
  G,
  Line,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';
import { inOutQuad, inOutSine, type Leg } from '#/ui/motion';
import type { Part } from './Picture';

// Twelve pictures on a square of 30. Each element is a row: how it is drawn, and how it moves.

const outQuad = Easing.out(Easing.quad);
/**
 * The second control point has y = 1, so the curve ends level and the movement slows to a stop at
 * the end of the loop instead of breaking off.
 */
const pace = Easing.bezier(0.45, 0.05, 0.3, 1);

/** From 0 to 1, then back to 0 without a transition. The picture must look the same at both ends. */
const run = (ms: number, easing = inOutSine): Leg[] => [{ to: 1, ms, easing }];
/** To 1 and back to 0. */
const cycle = (up: number, down = up, easing = inOutSine): Leg[] => [
  { to: 1, ms: up, easing },
  { to: 0, ms: down, easing },
];
/** The same with a pause before each round, so that several elements don't move in step. */
const drifting = (ms: number, wait: number): Leg[] => [
  { to: 1, ms, easing: inOutQuad, wait },
  { to: 0, ms, easing: inOutQuad },
];

/**
 * This opacity belongs to the shape and multiplies with the opacity of the part that holds it. A
 * dot of 0.5 in a part at 0.8 shows at 0.4.
 */
const dot = (x: number, y: number, r: number, fill: string, opacity = 1) => (
  <Circle cx={x} cy={y} r={r} fill={fill} opacity={opacity} />
);
/**
 * Unlike `dot`, which takes a centre, this takes the top left corner.
 */
const box = (x: number, y: number, width: number, height: number, rx: number, fill: string, opacity = 1) => (
  <Rect x={x} y={y} width={width} height={height} rx={rx} fill={fill} opacity={opacity} />
);
/**
 * SVG fills open paths with black by default, hence the explicit `fill="none"`. One `d` may hold
 * several separate lines, each starting with its own M.
 */
const stroke = (d: string, colour: string, width: number, opacity = 1) => (
  <Path
    d={d}
    stroke={colour}
    strokeWidth={width}
    strokeLinecap="round"
    strokeLinejoin="round"
    fill="none"
    opacity={opacity}
  />
);

/** A light that fades towards its edge. */
const glow = (id: string, x: number, y: number, rx: number, colour: string, ry = rx) => (
  <>
    <Defs>
      <RadialGradient id={id} cx="50%" cy="50%" r="50%">
        <Stop offset={0} stopColor={colour} />
        <Stop offset={1} stopColor={colour} stopOpacity={0} />
      </RadialGradient>
    </Defs>
    <Ellipse cx={x} cy={y} rx={rx} ry={ry} fill={`url(#${id})`} />
  </>
);

/** A gradient from top to bottom. */
const fade = (id: string, top: string, foot: string, shape: (fill: string) => ReactNode) => (
  <>
    <Defs>
      <LinearGradient id={id} x1={0} y1={0} x2={0} y2={1}>
        <Stop offset={0} stopColor={top} />
        <Stop offset={1} stopColor={foot} />
      </LinearGradient>
    </Defs>
    {shape(`url(#${id})`)}
  </>
);

/** A star with four points. */
const spark = (x: number, y: number, r: number, fill: string) => (
  <Path
    d={`M${x} ${y - r}L${x + r * 0.28} ${y - r * 0.28}L${x + r} ${y}L${x + r * 0.28} ${y + r * 0.28}L${x} ${y + r}L${x - r * 0.28} ${y + r * 0.28}L${x - r} ${y}L${x - r * 0.28} ${y - r * 0.28}Z`}
    fill={fill}
  />
);

// ---------- water ----------

const BOTTLE =
  'M12 6.2V4.2Q12 3.4 13 3.4H17Q18 3.4 18 4.2V6.2Q19.6 7 19.6 8.4V24.2A2.4 2.4 0 0 1 17.2 26.6H12.8A2.4 2.4 0 0 1 10.4 24.2V8.4Q10.4 7 12 6.2Z';
/**
 * Follows the straight sides and the floor of `BOTTLE`: x from 10.4 to 19.6, y down to 26.6, with
 * the same corner radius of 2.4. If the bottle changes, this frame must change too, or water will
 * show outside the glass.
 */
const IN_BOTTLE = { x: 10.4, y: 8.4, width: 9.2, height: 18.2, radius: 2.4 };

/**
 * The clip frame stands still while the bubble moves inside it. A bubble drawn at y = 22 rises 11
 * units to y = 11, and zero opacity at both ends hides its return to the start. `after` delays
 * only the first round, so the three bubbles keep their distance in time. Without animation they
 * stay where they are drawn, at opacity 0.8.
 */
const bubble = (x: number, y: number, r: number, after: number): Part => ({
  draw: dot(x, y, r, '#FFFFFF'),
  clip: IN_BOTTLE,
  legs: run(2600),
  after,
  down: [0, -11],
  opacity: [
    [0, 0],
    [0.2, 0.9],
    [0.8, 0.5],
    [1, 0],
  ],
  rest: { opacity: 0.8 },
});

/**
 * The water is drawn wider and deeper than the bottle, and `IN_BOTTLE` cuts it to shape. Its first
 * phase goes to 0, where the loop already is, so it is a pause of 1500 ms with a full bottle. The
 * level then sinks by 9 units, from about y = 13 to 22, waits 600 ms and rises again. The cap
 * comes last so that it covers the neck.
 */
const water: Part[] = [
  { draw: <Path d={BOTTLE} fill="#F2FAFE" stroke="#8CC6E8" strokeWidth={1} /> },
  {
    clip: IN_BOTTLE,
    draw: (
      <>
        {fade('hb-water-grad', '#6CC3F0', '#1E6FB8', (fill) => box(9, 12.5, 12, 16, 0, fill))}
        <Path d="M9 13Q12 11.6 15 13Q18 14.4 21 13V15H9Z" fill="#A9DEF8" opacity={0.9} />
      </>
    ),
    legs: [
      { to: 0, ms: 1500 },
      { to: 1, ms: 900, easing: inOutSine },
      { to: 1, ms: 600 },
      { to: 0, ms: 1000, easing: inOutSine },
    ],
    down: [0, 9],
  },
  bubble(13, 22, 1, 0),
  bubble(16.5, 24, 1.3, 900),
  bubble(14.5, 23, 0.8, 1700),
  {
    draw: box(12, 9, 1.6, 14, 0.8, '#FFFFFF'),
    legs: cycle(2500, 2500, inOutQuad),
    opacity: [0.35, 0.85],
    rest: { opacity: 0.55 },
  },
  { draw: box(12.4, 2.2, 5.2, 1.8, 0.9, '#3C8FCB') },
];

// ---------- walk ----------

const AROUND = 69.115;
/**
 * Shared by the ring and the bright dot, which therefore have the same duration and easing.
 */
const WALK = run(2600, pace);
/**
 * Dash offsets for the ring. `AROUND` is the circumference for radius 11 (2 × π × 11), so an
 * offset of `AROUND` hides the line, and the smaller the offset, the more of it shows. At 0.9 only
 * 3 units are left open. The last stop equals the first, so the loop restarts without a visible
 * jump.
 */
const FILLED = [
  [0, AROUND],
  [0.08, AROUND],
  [0.82, 5.5],
  [0.9, 3],
  [1, AROUND],
] as const;

/** The value at a moment of the loop, for elements that are drawn again at each step. */
function valueAt(course: readonly (readonly [number, number])[], at: number): number {
  // Finds the first stop at or after the moment. Stops must be in ascending order, or the wrong
  // segment is chosen.
  const next = course.findIndex(([stop]) => stop >= at);
  // Covers the moment 0 or earlier, and also a moment past the last stop, where `findIndex` gives
  // -1. Both return the first value, which suits courses that end where they begin.
  if (next <= 0) return course[0]![1];
  const [[from, low], [to, high]] = [course[next - 1]!, course[next]!];
  // Linear between two stops. For `FILLED` at 0.45 the stops are 0.08 and 0.82, so the share is
  // 0.37 / 0.74 = 0.5 and the result is 69.115 - 63.615 × 0.5, about 37.3. The stop before is
  // strictly earlier than the moment, so the divisor can't be zero.
  return low + ((high - low) * (at - from)) / (to - from);
}

/**
 * The pale track and the arrows have no `legs` and stand still. The ring above them is redrawn
 * through `drawAt`, because a dash offset is no transform. The dot needs no `about`: the default
 * centre (15, 15) is also the centre of the ring.
 */
const walk: Part[] = [
  {
    draw: (
      <>
        {dot(15, 15, 11.2, '#BDEBD6', 0.4)}
        <Circle cx={15} cy={15} r={9.4} fill="#EAF8F1" stroke="#CBEBDC" strokeWidth={0.5} />
        {stroke('M15 3V4.1M15 25.9V27M3 15H4.1M25.9 15H27', '#7CC9A9', 0.8)}
        <Circle cx={15} cy={15} r={11} stroke="#D3F0E3" strokeWidth={2.4} fill="none" />
        {stroke('M12.6 14L15 11.4L17.4 14', '#12805E', 1.3, 0.55)}
        {stroke('M12.6 17.2L15 14.6L17.4 17.2', '#12805E', 1.5)}
      </>
    ),
  },
  {
    legs: WALK,
    // Without animation the moment is -1 and no ring is drawn, which leaves just the pale track.
    // The rotation by -90 degrees makes the line begin at the top, as an SVG circle starts on the
    // right.
    drawAt: (at) =>
      at < 0 ? null : (
        <Circle
          cx={15}
          cy={15}
          r={11}
          stroke="#1D9E75"
          strokeWidth={2.4}
          strokeLinecap="round"
          strokeDasharray={[AROUND, AROUND]}
          strokeDashoffset={valueAt(FILLED, at)}
          transform="rotate(-90 15 15)"
          fill="none"
        />
      ),
  },
  {
    draw: (
      <>
        {dot(15, 4, 3.1, '#8FE3C2', 0.5)}
        {dot(15, 4, 1.35, '#FFFFFF')}
        {dot(15, 4, 0.8, '#8FE3C2')}
      </>
    ),
    legs: WALK,
    turn: [
      [0, -90],
      [0.08, -90],
      [0.82, 196],
      [0.9, 208],
      [1, 208],
    ],
    opacity: [
      [0, 0],
      [0.08, 1],
      [0.82, 1],
      [0.9, 0.85],
      [1, 0],
    ],
    rest: { opacity: 0, turn: -90 },
  },
];

// ---------- run ----------

const ON_BELT = { x: 4.6, y: 20.4, width: 20.8, height: 3.4, radius: 1.2 };
/**
 * Linear, because easing would make the belt slow down and speed up again at each restart. The
 * slats and the rollers share it.
 */
const BELT = run(900, Easing.linear);
/**
 * The slats are 4 units apart and the belt moves by -4 per loop, so each slat ends where its left
 * neighbour began: 9.5 becomes 5.5. The one at 29.5 starts outside `ON_BELT` and fills the right
 * edge at the end. Spacing and travel must stay equal.
 */
const SLATS = [5.5, 9.5, 13.5, 17.5, 21.5, 25.5, 29.5];

/**
 * Moves left, as the belt does: a line from 7 to 11 starts at 10 to 14 and ends at 2 to 6. It is
 * invisible at both ends, and hidden altogether without animation.
 */
const speed = (x1: number, x2: number, y: number, after: number): Part => ({
  draw: <Line x1={x1} x2={x2} y1={y} y2={y} stroke="#6DB9EE" strokeWidth={1.2} strokeLinecap="round" />,
  legs: run(1400, outQuad),
  after,
  right: [3, -5],
  opacity: [
    [0, 0],
    [0.25, 0.9],
    [1, 0],
  ],
  rest: { opacity: 0 },
});

/**
 * A whole turn per loop, so the end matches the start. `about` must be the roller's own centre,
 * otherwise it would circle round the middle of the picture.
 */
const roller = (x: number): Part => ({
  draw: (
    <>
      {dot(x, 22.1, 1.5, '#7C93A8')}
      {stroke(`M${x} 21.1V23.1`, '#DCE6EE', 0.5)}
    </>
  ),
  legs: BELT,
  turn: [0, -360],
  about: [x, 22.1],
});

/**
 * The slats lie in a part of their own, since the frame, the console and the belt's dark bed must
 * not move with them. The order matters: the slats cover the bed, and the rollers cover the slats.
 */
const running: Part[] = [
  {
    draw: (
      <>
        <Ellipse cx={15} cy={25.6} rx={11} ry={1.5} fill="#2F6FA8" opacity={0.18} />
        {stroke('M22 21.6L25.4 9.6M20.1 21.6L23.5 9.6', '#5B7287', 1.2)}
        {box(20.4, 6.2, 7.6, 4.6, 1, '#3F5870')}
        {stroke('M20.4 6.6H17.6M26.4 6.6H28.4', '#3F5870', 1)}
        {box(3.4, 19.4, 23.2, 5.4, 2.4, '#4A7FB0')}
        {box(4.6, 20.4, 20.8, 3.4, 1.2, '#26435E')}
      </>
    ),
  },
  {
    draw: (
      <>
        {box(21.2, 7, 6, 3, 0.5, '#8ED2F7')}
        {box(21.8, 8.4, 0.9, 1.2, 0, '#FFFFFF')}
        {box(23.1, 7.8, 0.9, 1.8, 0, '#FFFFFF')}
        {box(24.4, 8, 0.9, 1.6, 0, '#FFFFFF')}
        {box(25.7, 7.5, 0.9, 2.1, 0, '#FFFFFF')}
      </>
    ),
    legs: cycle(850, 850, inOutQuad),
    opacity: [0.55, 1],
    rest: { opacity: 0.55 },
  },
  {
    clip: ON_BELT,
    draw: (
      <>
        {SLATS.map((x) => (
          <Line key={x} x1={x} x2={x} y1={20.4} y2={23.8} stroke="#5E7E9B" strokeWidth={0.6} />
        ))}
      </>
    ),
    legs: BELT,
    right: [0, -4],
  },
  roller(5.6),
  roller(24.4),
  speed(7, 11, 17.4, 0),
  speed(9, 14, 15.2, 350),
  speed(6.5, 10, 13.4, 700),
];

// ---------- meditate ----------

const ripple = (colour: string, width: number, after: number): Part => ({
  draw: <Circle cx={15} cy={16} r={6} stroke={colour} strokeWidth={width} fill="none" />,
  legs: run(4000, outQuad),
  after,
  scale: [0.55, 2.2],
  about: [15, 16],
  opacity: [
    [0, 0],
    [0.18, 0.7],
    [1, 0],
  ],
  rest: { opacity: 0 },
});

/**
 * Up and down take 4000 ms together, as long as one `ripple`, so the breathing and the rings keep
 * the same relation in each round.
 */
const BREATH = cycle(2000);

/**
 * The delays 0, 1333 and 2666 are thirds of the 4000 ms loop, so the rings follow each other at
 * even distances. Each ring grows from a radius of 3.3 to 13.2, which is 6 times 0.55 and 2.2.
 * Glow, petals and centre share `BREATH` but differ in how far they scale.
 */
const meditate: Part[] = [
  ripple('#7FB3AC', 0.7, 0),
  ripple('#8FBFB8', 0.6, 1333),
  ripple('#A3CCC6', 0.5, 2666),
  {
    draw: glow('hb-med-glow', 15, 16, 10, '#FFD9A0'),
    legs: BREATH,
    scale: [0.9, 1.08],
    about: [15, 16],
    opacity: [0.45, 0.85],
    rest: { opacity: 0.45 },
  },
  {
    draw: (
      <>
        <Path d="M15 21Q7 21.5 4 15Q11 14.6 15 21ZM15 21Q23 21.5 26 15Q19 14.6 15 21Z" fill="#6FAE83" />
        <Path d="M15 20.6Q7.6 16 8 7Q14.4 11 15 20.6ZM15 20.6Q22.4 16 22 7Q15.6 11 15 20.6Z" fill="#F3B5CB" />
        <Path
          d="M15 20.4Q9.6 13 11.5 5.5Q16 11 15 20.4ZM15 20.4Q20.4 13 18.5 5.5Q14 11 15 20.4Z"
          fill="#F7C9D9"
        />
        <Path d="M15 20.4Q11.6 12 15 3.5Q18.4 12 15 20.4Z" fill="#FBDDE7" />
      </>
    ),
    legs: BREATH,
    scale: [0.97, 1.03],
    about: [15, 16],
  },
  {
    draw: (
      <>
        {dot(15, 15, 3.1, '#FFC978')}
        {dot(15, 15, 1.3, '#FFF6DF')}
      </>
    ),
    legs: BREATH,
    scale: [0.88, 1.08],
    about: [15, 15],
    opacity: [0.9, 1],
    rest: { opacity: 0.95 },
  },
];

// ---------- read ----------

const PAGE = 'M15 9Q20.5 6 26.6 8V23Q20.5 21.4 15 24Z';
/**
 * Drawn for the left page. Mirroring with x → 30 - x moves it to the right page, so the line from
 * 6 to 12 then runs between 24 and 18.
 */
const TEXT = 'M6 12Q9 11 12 11.6M6 14.6Q9 13.6 12 14.2M6 17.2Q9 16.2 12 16.8';
/**
 * The first phase holds the page still for 480 ms. The page then turns over and comes back the
 * same way, so there is no jump to hide.
 */
const FLIP: Leg[] = [
  { to: 0, ms: 480 },
  { to: 1, ms: 1520, easing: inOutQuad },
  { to: 0, ms: 1040, easing: inOutQuad },
];

/**
 * `PAGE` is the right page. For side -1 the outer group mirrors it to the left, and the text,
 * mirrored twice, is back in its own place. The turning page narrows about the spine at x = 15 and
 * goes on to a negative width, which flips it over: its edge at 26.6 ends at 15 - 11.6 × 0.95,
 * about 4. The shadow uses the same `FLIP` and is darkest at 0.38, before the page stands on edge.
 */
const read: Part[] = [
  {
    draw: glow('hb-read-glow', 15, 9, 12, '#FFDFA6', 7),
    legs: cycle(2000, 2000, inOutQuad),
    opacity: [0.25, 0.55],
    rest: { opacity: 0.25 },
  },
  {
    draw: (
      <>
        {[1, -1].map((side) => (
          <G key={side} transform={side > 0 ? undefined : 'translate(30 0) scale(-1 1)'}>
            <Path d={PAGE} fill="#FFF9EC" stroke="#D8BD92" strokeWidth={0.6} />
            <G transform="translate(30 0) scale(-1 1)">{stroke(TEXT, '#CDB48B', 0.6)}</G>
          </G>
        ))}
      </>
    ),
  },
  {
    draw: <Path d="M15 9.6Q20 7 25.6 8.8V22.2Q20 20.8 15 23.2Z" fill="#5A3A1E" />,
    legs: FLIP,
    opacity: [
      [0, 0],
      [0.38, 0.28],
      [0.55, 0.1],
      [1, 0],
    ],
    rest: { opacity: 0 },
  },
  {
    draw: fade('hb-read-page', '#FFFFFF', '#F3E6CC', (fill) => (
      <>
        <Path d={PAGE} fill={fill} stroke="#D8BD92" strokeWidth={0.6} />
        <G transform="translate(30 0) scale(-1 1)">{stroke(TEXT, '#CDB48B', 0.6)}</G>
      </>
    )),
    legs: FLIP,
    wide: [
      [0, 1],
      [0.5, 0.04],
      [1, -0.95],
    ],
    about: [15, 15.5],
  },
  { draw: box(14.1, 8.4, 1.8, 15.6, 0.8, '#8A5A34') },
];

// ---------- sleep ----------

const star = (shape: ReactNode, x: number, y: number, wait: number): Part => ({
  draw: shape,
  legs: drifting(1300, wait),
  scale: [0.7, 1.1],
  about: [x, y],
  opacity: [0.25, 1],
  rest: { scale: 0.7, opacity: 0.7 },
});

/**
 * `half` is half the side of the letter: with x = 22.8, y = 9 and half = 1 it spans 21.8 to 23.8
 * and 8 to 10. It grows about its own centre while it drifts up to the right, and the scale
 * doesn't change the distance, because the shift comes first in the transform.
 */
const letterZ = (x: number, y: number, half: number, colour: string, width: number, after: number): Part => ({
  draw: stroke(`M${x - half} ${y - half}H${x + half}L${x - half} ${y + half}H${x + half}`, colour, width),
  legs: run(3000, outQuad),
  after,
  right: [0, 2.5],
  down: [0, -7],
  scale: [0.6, 1],
  about: [x, y],
  opacity: [
    [0, 0],
    [0.25, 1],
    [1, 0],
  ],
  rest: { opacity: 0 },
});

/**
 * The letters start 1000 ms apart in a loop of 3000 ms, so they rise in turn. The stars have
 * different waits, which make their rounds 2600, 3400 and 4100 ms long, so they keep drifting out
 * of step. The cloud fades out before it jumps back from 7 to -4.
 */
const sleep: Part[] = [
  {
    draw: glow('hb-sleep-halo', 15, 14.5, 11, '#CFC6F5'),
    legs: cycle(2000),
    opacity: [0.55, 1],
    rest: { opacity: 0.55 },
  },
  {
    draw: (
      <>
        <Path d="M20.4 8.2A7.6 7.6 0 1 0 21.5 20.8A6.8 6.8 0 0 1 20.4 8.2Z" fill="#8B7FE0" />
        {stroke('M18.6 9.4A7 7 0 0 0 19 19.8', '#C9C1F6', 0.6, 0.7)}
        {dot(14.6, 13, 1, '#7568CE')}
        {dot(13.1, 17, 0.7, '#7568CE')}
        {dot(16.4, 18.4, 0.55, '#7568CE')}
      </>
    ),
    legs: cycle(2000),
    down: [0, -1.3],
  },
  {
    draw: (
      <Path
        d="M4.8 22.4A1.9 1.9 0 0 1 5 18.9A2.7 2.7 0 0 1 9.8 19.2A1.7 1.7 0 0 1 10.2 22.4Z"
        fill="#E4E0FA"
      />
    ),
    legs: run(6000),
    right: [-4, 7],
    opacity: [
      [0, 0],
      [0.25, 0.9],
      [0.75, 0.9],
      [1, 0],
    ],
    rest: { opacity: 0.9 },
  },
  star(spark(24, 8, 2, '#F2E3A8'), 24, 8, 0),
  star(spark(7, 8.6, 1.6, '#F2E3A8'), 7, 8.6, 800),
  star(dot(26, 14, 0.9, '#F2E3A8'), 26, 14, 1500),
  letterZ(22.8, 9, 1, '#9A8FE6', 1, 0),
  letterZ(24.3, 7.2, 0.8, '#B1A8EE', 0.9, 1000),
  letterZ(25.7, 5.8, 0.6, '#C9C2F5', 0.8, 2000),
];

// ---------- gym ----------

const LIFT = run(2400);
/**
 * Holds the low value up to 0.18 and the high one from 0.45 to 0.62, then returns. The stops are
 * on the eased value of `LIFT`, not on elapsed time. Bar and shadow both use it, so they change at
 * the same moments.
 */
const lifted = (low: number, high: number) =>
  [
    [0, low],
    [0.18, low],
    [0.45, high],
    [0.62, high],
    [1, low],
  ] as const;

/**
 * Stays invisible until the loop value reaches 0.4, then flashes, rises by `rise` and shrinks.
 * With the ease-out curve, 0.4 is reached after about 0.23 of the time, or 540 ms. The duration
 * equals that of `LIFT`; a different one would let the flashes wander away from the lift.
 */
const burst = (shape: ReactNode, x: number, y: number, after: number, rise = 4): Part => ({
  draw: shape,
  legs: run(2400, outQuad),
  after,
  about: [x, y],
  down: [
    [0, 3],
    [0.4, 3],
    [0.52, 0],
    [1, -rise],
  ],
  scale: [
    [0, 0.3],
    [0.4, 0.3],
    [0.52, 1.1],
    [0.7, 0.6],
    [1, 0.3],
  ],
  opacity: [
    [0, 0],
    [0.4, 0],
    [0.52, 1],
    [0.7, 0.4],
    [1, 0],
  ],
  rest: { opacity: 0 },
});

/**
 * Positive `down` values lie lower, so the bar goes from 2.6 below its drawn place to 2.4 above
 * it. Meanwhile the shadow shrinks to 0.7 of its width and fades from 0.2 to 0.1, which makes the
 * bar seem to leave the floor.
 */
const gym: Part[] = [
  {
    draw: <Ellipse cx={15} cy={25.2} rx={7.2} ry={1.5} fill="#9A4A12" />,
    legs: LIFT,
    wide: lifted(1, 0.7),
    about: [15, 25.2],
    opacity: lifted(0.2, 0.1),
    rest: { opacity: 0.16 },
  },
  {
    draw: glow('hb-gym-glow', 15, 15, 9, '#FFC58A'),
    legs: LIFT,
    about: [15, 15],
    scale: [
      [0, 0.85],
      [0.18, 0.85],
      [0.5, 1.12],
      [0.62, 1.05],
      [1, 0.85],
    ],
    opacity: [
      [0, 0.35],
      [0.18, 0.35],
      [0.5, 0.8],
      [0.62, 0.6],
      [1, 0.35],
    ],
    rest: { opacity: 0.35 },
  },
  burst(spark(5.4, 9.6, 1.6, '#FFB15C'), 5.4, 9.6, 0, 5),
  burst(spark(24.6, 9.7, 1.6, '#FFB15C'), 24.6, 9.7, 120, 5),
  burst(dot(8.5, 6.2, 0.7, '#FFCB8F'), 8.5, 6.2, 460),
  burst(dot(21.8, 6, 0.6, '#FFCB8F'), 21.8, 6, 560),
  burst(dot(15, 4.6, 0.55, '#FFCB8F'), 15, 4.6, 500),
  {
    draw: (
      <>
        {box(6.6, 14.1, 16.8, 1.8, 0.9, '#8A5A34')}
        {[3.4, 24.4].map((x) => (
          <Rect key={x} x={x} y={12.3} width={2.2} height={5.4} rx={0.8} fill="#C2560F" />
        ))}
        {[5.4, 22].map((x) => (
          <Rect key={x} x={x} y={11} width={2.6} height={8} rx={0.9} fill="#F0801F" />
        ))}
        {stroke('M6.2 12.4V17M22.8 12.4V17M10 14.7H20', '#FFD3A6', 0.5, 0.8)}
      </>
    ),
    legs: LIFT,
    down: lifted(2.6, -2.4),
    wide: [1, 1],
    tall: lifted(0.97, 1.02),
    about: [15, 15],
  },
];

// ---------- stretch ----------

const PULL = cycle(1170, 1430);

/**
 * The sign of `to` gives the direction: the left grip gets -2.7 and the right one 2.7, so they
 * part symmetrically.
 */
const grip = (x: number, to: number): Part => ({
  draw: (
    <>
      {dot(x, 15, 3.1, '#14807A')}
      {dot(x, 15, 1.45, '#CFF1EA')}
      {dot(x - 0.9, 13.9, 0.7, '#FFFFFF', 0.8)}
    </>
  ),
  legs: PULL,
  right: [0, to],
});

/**
 * Grows and brightens with the pull and is fully visible just at its peak. Without animation it is
 * hidden, as the band is then slack.
 */
const strain = (x: number): Part => ({
  draw: (
    <>
      {dot(x, 15, 2.1, '#A6E8C8', 0.5)}
      {stroke(`M${x} 13.2V14M${x} 16V16.8M${x - 1.8} 15H${x - 1}M${x + 1} 15H${x + 1.8}`, '#2E9E6B', 0.6)}
    </>
  ),
  legs: PULL,
  scale: [0.4, 1],
  about: [x, 15],
  opacity: [
    [0, 0],
    [0.5, 0.6],
    [1, 1],
  ],
  rest: { opacity: 0 },
});

/**
 * The band must keep reaching under the grips. At full pull its right end moves from 21.8 to 15 +
 * 6.8 × 1.18, about 23, while the grip's inner edge is at 25.3 - 3.1 = 22.2. More grip travel
 * therefore needs a larger `wide`. The grips come after the band, so they cover its ends, and
 * `tall` thins it as it lengthens.
 */
const stretch: Part[] = [
  {
    draw: glow('hb-str-glow', 15, 15, 11, '#B5F0D6', 6),
    legs: cycle(1170, 1430, inOutQuad),
    wide: [0.92, 1.1],
    about: [15, 15],
    opacity: [0.35, 0.7],
    rest: { opacity: 0.35 },
  },
  {
    draw: (
      <>
        {stroke('M8.2 15.8Q15 13.8 21.8 15.8', '#0B3B36', 3.4, 0.18)}
        {stroke('M8.2 15Q15 13 21.8 15', '#2FAE8A', 3.2)}
        {stroke('M9 14.2Q15 12.4 21 14.2', '#BFF2DE', 0.6)}
      </>
    ),
    legs: PULL,
    wide: [1, 1.18],
    tall: [1, 0.62],
    about: [15, 15],
  },
  grip(7.4, -2.7),
  grip(22.6, 2.7),
  strain(3.4),
  strain(26.6),
];

// ---------- vitamins ----------

const ray = (shape: ReactNode, x: number, y: number, wait: number): Part => ({
  draw: shape,
  legs: drifting(1200, wait),
  scale: [0.6, 1],
  about: [x, y],
  opacity: [0.2, 1],
  rest: { scale: 0.6, opacity: 0.4 },
});

/**
 * The capsule swings between -14 and 14 degrees and stands upright without animation, since it has
 * no `rest`. The gleam is an `inner` part, so it swings along while its own loop changes the
 * opacity. That loop lasts 4000 ms, as long as one swing there and back, so it appears at the same
 * angles each time.
 */
const vitamins: Part[] = [
  {
    draw: glow('hb-vit-glow', 15, 15, 12, '#FFD59A'),
    legs: cycle(2000),
    scale: [0.85, 1.12],
    about: [15, 15],
    opacity: [0.35, 0.9],
    rest: { opacity: 0.35 },
  },
  {
    draw: (
      <>
        <Path d="M11 15V10.4A4 4 0 0 1 19 10.4V15Z" fill="#FFF3DC" />
        <Path d="M11 15V19.6A4 4 0 0 0 19 19.6V15Z" fill="#F0841F" />
        {box(10.4, 14, 9.2, 2, 0.6, '#C9660F')}
        {stroke('M12.8 9.6V13', '#FFFFFF', 0.9, 0.8)}
      </>
    ),
    legs: cycle(2000),
    turn: [-14, 14],
    about: [15, 15],
    inner: [
      {
        draw: box(12.4, 17, 1.6, 4, 0.8, '#FFFFFF'),
        legs: run(4000, inOutQuad),
        opacity: [
          [0, 0],
          [0.4, 0.9],
          [0.8, 0],
          [1, 0],
        ],
        rest: { opacity: 0.4 },
      },
    ],
  },
  ray(spark(15, 4, 1.7, '#F7A63C'), 15, 4, 0),
  ray(dot(25, 9, 1, '#F7A63C'), 25, 9, 800),
  ray(dot(5, 21, 0.9, '#F7A63C'), 5, 21, 1600),
];

// ---------- fruit ----------

const twinkle = (x: number, y: number, r: number, wait: number): Part => ({
  draw: dot(x, y, r, '#A8D86A'),
  legs: drifting(1300, wait),
  down: [0, -1.5],
  scale: [0.6, 1],
  about: [x, y],
  opacity: [0.2, 1],
  rest: { scale: 0.6, opacity: 0.4 },
});

/**
 * The leaf and the highlight are `inner` parts and follow the apple. The angles add up: at the end
 * of the swing the leaf stands at 2 + 8 = 10 degrees. It turns about (16, 6.3), where its path
 * begins, so it stays attached to the stalk.
 */
const fruit: Part[] = [
  {
    draw: (
      <>
        <Path
          d="M15 9.2C12 7.2 7 8.4 7 14C7 18.8 10.4 22 12.6 22C13.8 22 14.2 21.4 15 21.4C15.8 21.4 16.2 22 17.4 22C19.6 22 22.4 18.8 22.4 14C22.4 8.4 18 7.2 15 9.2Z"
          fill="#6DB33F"
        />
        <Path
          d="M15 9.2V21.4C15.8 21.4 16.2 22 17.4 22C19.6 22 22.4 18.8 22.4 14C22.4 8.4 18 7.2 15 9.2Z"
          fill="#2F6B1E"
          opacity={0.18}
        />
        {stroke('M15 9.2Q15.2 7.4 16.1 6.2', '#7A4B25', 1)}
      </>
    ),
    legs: cycle(1700),
    down: [0.8, -1.2],
    turn: [-2, 2],
    about: [15, 17],
    inner: [
      {
        draw: <Path d="M16 6.3Q16.6 3 20.6 3.3Q20 6.8 16 6.3Z" fill="#4C9A2A" />,
        legs: cycle(1700),
        turn: [-6, 8],
        about: [16, 6.3],
      },
      {
        draw: stroke('M11.2 12Q9.7 13 9.6 14.9', '#FFFFFF', 1.5),
        legs: cycle(1700, 1700, inOutQuad),
        opacity: [0.4, 1],
        rest: { opacity: 0.6 },
      },
    ],
  },
  twinkle(23, 8, 0.9, 0),
  twinkle(6, 10, 0.8, 650),
];

// ---------- journal ----------

const WRITING = run(4400, inOutQuad);
/**
 * Must stay shorter than the dash of 38 used below, or the end of the line would fall into the gap
 * and be missing.
 */
const INK = 'M7.5 10.2Q10 9.2 12.5 10Q14.6 11.2 13.4 12.4H8.6Q7 13.2 7.6 14.6';
/**
 * Offset 38 hides the ink and 0 shows all of it. Halfway to the first stop, at 0.275, the offset
 * is 19. The ink stays complete until 0.8 and is then drawn back to nothing, so the restart isn't
 * visible.
 */
const WRITTEN = [
  [0, 38],
  [0.55, 0],
  [0.8, 0],
  [1, 38],
] as const;

/**
 * The right page narrows to 0.55 about the spine and is flat again by 0.4. Ink and pen share
 * `WRITING` and the stops 0.55 and 0.8: the pen moves along while the ink appears, rests while it
 * is complete and returns while it vanishes. Changing a stop in one means changing it in the
 * other.
 */
const journal: Part[] = [
  {
    draw: (
      <>
        <Ellipse cx={15} cy={26.2} rx={10} ry={1.6} fill="#5A3A1E" opacity={0.18} />
        <Path d="M4 6Q15 4.4 26 6V23Q15 24.8 4 23Z" fill="#A56B3A" />
        <Path d="M6 7.6Q15 6.2 24 7.6V21.4Q15 22.8 6 21.4Z" fill="#FFF7E6" />
        {stroke('M15 5.2V22.6', '#D9BE94', 0.6)}
      </>
    ),
  },
  {
    draw: (
      <>
        <Path d="M15 6.9Q19.4 6.6 23.7 7.7V21.3Q19.4 22.2 15 22.1Z" fill="#FFFBF0" />
        {stroke('M16.8 11H22M16.8 13.6H22M16.8 16.2H20.6', '#E0CBA4', 0.6)}
      </>
    ),
    legs: WRITING,
    about: [15, 13],
    wide: [
      [0, 1],
      [0.18, 1],
      [0.28, 0.55],
      [0.4, 1],
      [1, 1],
    ],
  },
  {
    legs: WRITING,
    // Without animation the moment is -1, for which `valueAt` would give 38 and hide the ink. The
    // check sets the offset to 0, so the still picture shows the finished writing.
    drawAt: (at) => (
      <Path
        d={INK}
        stroke="#4A6480"
        strokeWidth={0.85}
        strokeLinecap="round"
        strokeDasharray={[38, 38]}
        strokeDashoffset={at < 0 ? 0 : valueAt(WRITTEN, at)}
        fill="none"
      />
    ),
  },
  {
    draw: (
      <G transform="rotate(-38 7.2 11)">
        {box(6.2, 6.5, 2.1, 9, 1, '#55708C')}
        <Path d="M6.3 15.2H8.2L7.25 17.6Z" fill="#D9A441" />
      </G>
    ),
    legs: WRITING,
    about: [9, 11],
    right: [
      [0, 0],
      [0.25, 2],
      [0.55, 5.5],
      [0.8, 5.5],
      [1, 0],
    ],
    down: [
      [0, 0],
      [0.25, 0.4],
      [0.55, 1],
      [0.8, 1],
      [1, 0],
    ],
    turn: [
      [0, 0],
      [0.25, 2],
      [0.8, 2],
      [1, 0],
    ],
  },
  {
    draw: dot(20.5, 8, 1.1, '#F2C35B'),
    legs: cycle(2200, 2200, inOutQuad),
    opacity: [0.35, 0.7],
    rest: { opacity: 0.35 },
  },
];

// ---------- gratitude ----------

const rising = (x: number, y: number, r: number, after: number): Part => ({
  draw: dot(x, y, r, '#F58BAE'),
  legs: run(2600, outQuad),
  after,
  down: [0, -9],
  about: [x, y],
  scale: [
    [0, 0],
    [0.3, 1],
    [1, 1],
  ],
  opacity: [
    [0, 0],
    [0.3, 1],
    [1, 0],
  ],
  rest: { opacity: 0 },
});

/**
 * Glow, heart and rising dots all last 2600 ms, and the two halves of the heart's highlight add up
 * to the same. The heart beats twice, to 1.13 and then to 1.09, and is back at 1 from 0.6 on. The
 * glow returns from 1.25 to 0.85 while its opacity is 0. The dots start 0, 500 and 900 ms late and
 * keep those gaps.
 */
const gratitude: Part[] = [
  {
    draw: glow('hb-grat-glow', 15, 16, 11, '#FAC3D5'),
    legs: run(2600, outQuad),
    about: [15, 16],
    scale: [
      [0, 0.85],
      [0.3, 0.85],
      [0.5, 1.25],
      [1, 1.25],
    ],
    opacity: [
      [0, 0],
      [0.3, 0.45],
      [0.5, 0],
      [1, 0],
    ],
    rest: { opacity: 0 },
  },
  {
    draw: (
      <Path
        d="M15 23.5C8.6 18.6 5.6 15.4 5.6 12C5.6 7.2 12 5.8 15 11.7C18 5.8 24.4 7.2 24.4 12C24.4 15.4 21.4 18.6 15 23.5Z"
        fill="#E8558A"
      />
    ),
    legs: run(2600, inOutQuad),
    about: [15, 16],
    scale: [
      [0, 1],
      [0.18, 1.13],
      [0.3, 1.02],
      [0.45, 1.09],
      [0.6, 1],
      [1, 1],
    ],
    inner: [
      {
        draw: stroke('M9.2 10.6Q10.8 9.2 12.7 9.9', '#FFDCE8', 1),
        legs: cycle(1300, 1300, inOutQuad),
        opacity: [0.4, 0.95],
        rest: { opacity: 0.4 },
      },
    ],
  },
  rising(9, 9, 1.1, 0),
  rising(21.5, 10, 0.9, 500),
  rising(15, 6.5, 1, 900),
];

/** The kinds of habits that have an animated picture. */
export const HABIT_ANIMATIONS: Readonly<Record<string, readonly Part[]>> = {
  water,
  walk,
  run: running,
  meditate,
  read,
  sleep,
  gym,
  stretch,
  vitamins,
  fruit,
  journal,
  gratitude,
};
