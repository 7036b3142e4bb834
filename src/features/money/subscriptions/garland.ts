/** What hangs from the cable: a subscription, or several small ones together. */
export type Light = {
  id: string;
  /** What it costs in a year. */
  annual: number;
  /** Lights with the same one hang from one fork. */
  fork?: string;
};

export type Lamp<T extends Light> = T & {
  x: number;
  /** The middle of the bulb. */
  y: number;
  radius: number;
  /** Where its cord begins, if not above it. */
  from: number;
};

const LARGEST = 43;
const LEAST = 15;
const EDGE = 6;
const GAP = 8;
/** The cords take turns, so that neighbouring prices stand at different heights. */
const CORDS = [34, 22, 56, 26, 58, 24];
const FORKED = 56;
/** The room that a price takes below its bulb. */
const PRICE = { width: 50, height: 18 };

const CABLE = 12;
const SAG = 26;
/** The height of the cable, which hangs through. */
export const cableAt = (x: number, width: number): number => CABLE + SAG * (1 - (x / (width / 2) - 1) ** 2);
export const cablePath = (width: number): string =>
  `M0 ${CABLE}Q${width / 2} ${CABLE + 2 * SAG} ${width} ${CABLE}`;

/** The dearest first from the left, each as large as its price in a year; those of a fork side by side. */
function inOrder<T extends Light>(lights: readonly T[]): T[] {
  const sorted = [...lights].sort((a, b) => b.annual - a.annual);
  return [
    ...new Set(sorted.flatMap((one) => (one.fork ? sorted.filter(({ fork }) => fork === one.fork) : one))),
  ];
}

function radiiOf(lights: readonly Light[], width: number): number[] {
  const dearest = Math.max(...lights.map(({ annual }) => annual), 1);
  const room = width - 2 * EDGE - GAP * (lights.length - 1);
  for (let largest = LARGEST; ; largest -= 1) {
    const radii = lights.map(({ annual }) => Math.max(LEAST, largest * Math.sqrt(annual / dearest)));
    if (largest <= LEAST || 2 * radii.reduce((all, radius) => all + radius, 0) <= room) return radii;
  }
}

/** Hangs lights from a cable as wide as its hill. */
export function hang<T extends Light>(all: readonly T[], width: number): Lamp<T>[] {
  const lights = inOrder(all);
  const radii = radiiOf(lights, width);
  const taken = 2 * radii.reduce((sum, radius) => sum + radius, 0);
  const gap = (width - taken) / (lights.length + 1);
  let edge = 0;
  const xs = radii.map((radius) => {
    edge += gap + 2 * radius;
    return edge - radius;
  });
  const lamps: Lamp<T>[] = [];
  lights.forEach((light, at) => {
    const [x, radius] = [xs[at]!, radii[at]!];
    const forked = xs.filter((_, other) => light.fork && lights[other]!.fork === light.fork);
    const from = forked.length > 1 ? (forked[0]! + forked.at(-1)!) / 2 : x;
    const cord = forked.length > 1 ? FORKED : CORDS[at % CORDS.length]!;
    let y = cableAt(x, width) + cord + 8 + radius;
    const touches = (other: Lamp<T>) =>
      Math.abs(other.x - x) < PRICE.width && Math.abs(other.y + other.radius - y - radius) < PRICE.height;
    while (lamps.some(touches)) y += 6;
    lamps.push({ ...light, x, y, radius, from });
  });
  return lamps;
}
