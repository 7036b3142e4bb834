import { sum } from '#/core/stats';

/** A bulb on the cable: one subscription, or several small ones together. */
export type Light = {
  id: string;
  /** Its yearly cost. */
  annual: number;
  /** Bulbs with the same value hang from the same point of the cable. */
  fork?: string;
};

export type Lamp<T extends Light> = T & {
  x: number;
  /** The centre of the bulb. */
  y: number;
  radius: number;
  /** The horizontal position of the cord's upper end, if it isn't directly above the bulb. */
  from: number;
};

const LARGEST = 43;
const LEAST = 15;
const EDGE = 6;
const GAP = 8;
/** The lengths of the cords, used in turn, so that neighbouring prices are at different heights. */
const CORDS = [34, 22, 56, 26, 58, 24];
const FORKED = 56;
/** The space for the price below a bulb. */
const PRICE = { width: 50, height: 18 };

const CABLE = 12;
const SAG = 26;
/** The vertical position of the cable, which sags in the middle. */
export const cableAt = (x: number, width: number): number => CABLE + SAG * (1 - (x / (width / 2) - 1) ** 2);
export const cablePath = (width: number): string =>
  `M0 ${CABLE}Q${width / 2} ${CABLE + 2 * SAG} ${width} ${CABLE}`;

/** The most expensive subscription first. Those that hang from the same point are side by side. */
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
    if (largest <= LEAST || 2 * sum(radii) <= room) return radii;
  }
}

/** Computes the positions of all bulbs on a cable of this width. */
export function placeBulbs<T extends Light>(all: readonly T[], width: number): Lamp<T>[] {
  const lights = inOrder(all);
  const radii = radiiOf(lights, width);
  const taken = 2 * sum(radii);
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
