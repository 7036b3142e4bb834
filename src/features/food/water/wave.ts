export const WAVELENGTH = 124;
const STEP = 12.4;
const [FROM, TO, FLOOR] = [-120, 320, 320];

/** The outline of water with a wavy surface, wide enough to move sideways by a whole wave behind a window of 200. */
export function buildWavePath(level: number, amplitude: number, phase: number): string {
  const points = [];
  // Multiplying avoids the rounding errors of a running sum, which would lose the last point.
  for (let at = 0; FROM + at * STEP <= TO; at++) {
    const x = FROM + at * STEP;
    const y = level + amplitude * Math.sin(((x - phase) / WAVELENGTH) * 2 * Math.PI);
    points.push(`L ${x.toFixed(2)} ${y.toFixed(2)}`);
  }
  return `M ${FROM} ${level} ${points.join(' ')} L ${TO} ${FLOOR} L ${FROM} ${FLOOR} Z`;
}
