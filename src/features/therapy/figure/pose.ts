// The geometry of the figure that shows the exercises.

/** A position in the drawing. A standing figure is 200 high. The ground is at 0 and up is negative. */
export type At = readonly [x: number, y: number];
export type Pair = readonly [near: At, far: At];

/**
 * A pose as a list of joints. The positions can be approximate, because the bones keep their length: an elbow or knee
 * only says to which side it bends, and a hand or foot that is too far away is moved closer.
 */
export type Pose = {
  head: At;
  neck: At;
  shoulders: Pair;
  elbows: Pair;
  hands: Pair;
  /** The point where the back bends, if it does. */
  waist?: At;
  hips: Pair;
  knees: Pair;
  feet: Pair;
  toes: Pair;
  /** The direction of the nose: [1, 0] is to the right, [0, 0] towards the viewer. */
  look?: At;
  /** Where the exercise is felt, and the radius of that area. */
  felt?: readonly [x: number, y: number, r: number];
  /**
   * Objects that the figure lies on or leans against, each as a list of circles: one for a ball, two for a wall. They
   * are drawn behind the figure.
   */
  things?: readonly (readonly (readonly [x: number, y: number, r: number])[])[];
  /** Seen from the front: both sides have the same brightness, and the joints stay exactly where they are given. */
  front?: boolean;
  /**
   * For an arm or leg that points towards the viewer and therefore looks shorter: all joints stay exactly where they
   * are given.
   */
  loose?: boolean;
};

export const BONES = { upperArm: 32, foreArm: 29, thigh: 46, shin: 43 };

export type Disc = readonly [x: number, y: number, r: number];

/** The outline around several circles, like a rubber band. All parts of the body are drawn like this. */
export function band(discs: readonly Disc[]): string {
  const points = discs.flatMap(([x, y, r]) =>
    Array.from({ length: 36 }, (_, at) => {
      const turn = (at * Math.PI) / 18;
      return [x + r * Math.cos(turn), y + r * Math.sin(turn)] as const;
    }),
  );
  points.sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  const half = (list: readonly At[]) => {
    const hull: At[] = [];
    for (const point of list) {
      while (hull.length > 1) {
        const [o, a] = [hull[hull.length - 2]!, hull[hull.length - 1]!];
        if ((a[0] - o[0]) * (point[1] - o[1]) - (a[1] - o[1]) * (point[0] - o[0]) > 0) break;
        hull.pop();
      }
      hull.push(point);
    }
    return hull.slice(0, -1);
  };
  const hull = [...half(points), ...half([...points].reverse())];
  return `M${hull.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}Z`;
}

/** The joint between two bones, on the side of `hint`, and the end of the second bone. */
export function bend(from: At, to: At, hint: At, first: number, second: number): [joint: At, end: At] {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
  const far = Math.hypot(dx, dy) || 1;
  const reach = Math.min(far, first + second - 0.5);
  const [ux, uy] = [dx / far, dy / far];
  const along = (first ** 2 - second ** 2 + reach ** 2) / (2 * reach);
  const out = Math.sqrt(Math.max(0, first ** 2 - along ** 2));
  const side = Math.sign(ux * (hint[1] - from[1]) - uy * (hint[0] - from[0])) || 1;
  return [
    [from[0] + ux * along - uy * out * side, from[1] + uy * along + ux * out * side],
    [from[0] + ux * reach, from[1] + uy * reach],
  ];
}

export const between = (a: At, b: At, share: number): At => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
];

/** A pose between two others, for animations, and for the figures of a program. */
export function tween(a: Pose, b: Pose, share: number): Pose {
  const pair = (x: Pair, y: Pair): Pair => [between(x[0], y[0], share), between(x[1], y[1], share)];
  const midA = between(a.neck, a.hips[0], 0.55);
  const midB = between(b.neck, b.hips[0], 0.55);
  return {
    head: between(a.head, b.head, share),
    neck: between(a.neck, b.neck, share),
    shoulders: pair(a.shoulders, b.shoulders),
    elbows: pair(a.elbows, b.elbows),
    hands: pair(a.hands, b.hands),
    waist: between(a.waist ?? midA, b.waist ?? midB, share),
    hips: pair(a.hips, b.hips),
    knees: pair(a.knees, b.knees),
    feet: pair(a.feet, b.feet),
    toes: pair(a.toes, b.toes),
    look: between(a.look ?? [1, 0], b.look ?? [1, 0], share),
    front: a.front && b.front,
  };
}

/** The part of the drawing that contains all these poses, with some space around it. */
export function frameOf(poses: readonly Pose[]): { x: number; y: number; width: number; height: number } {
  const points = poses.flatMap(({ head, shoulders, elbows, hands, hips, knees, feet, toes }) => [
    head,
    ...[shoulders, elbows, hands, hips, knees, feet, toes].flat(),
  ]);
  const xs = points.map(([x]) => x);
  const top = Math.min(-70, ...points.map(([, y]) => y)) - 18;
  const [left, right] = [Math.min(...xs) - 14, Math.max(...xs) + 14];
  return { x: left, y: top, width: right - left, height: 8 - top };
}
