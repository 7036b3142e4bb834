/** A source of numbers in [0, 1). */
export type Rng = () => number;

/**
 * Numbers that look random and are the same for the same seed on every device (xmur3 and mulberry32).
 * Seeded with the day, a pick made by chance stays the same all day.
 */
export function seededRng(text: string): Rng {
  let hash = 1779033703 ^ text.length;
  for (let at = 0; at < text.length; at++) {
    hash = Math.imul(hash ^ text.charCodeAt(at), 3432918353);
    hash = (hash << 13) | (hash >>> 19);
  }
  return () => {
    hash = (hash + 0x6d2b79f5) | 0;
    let mixed = Math.imul(hash ^ (hash >>> 15), hash | 1);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

function aboveZero(rng: Rng): number {
  for (;;) {
    const drawn = rng();
    if (drawn > 0) return drawn;
  }
}

/** Box and Muller's way to a normal variate. */
function sampleNormal(rng: Rng): number {
  const [length, angle] = [aboveZero(rng), aboveZero(rng)];
  return Math.sqrt(-2 * Math.log(length)) * Math.cos(2 * Math.PI * angle);
}

const MOST_ATTEMPTS = 64;

/** Marsaglia and Tsang's way to a gamma variate of unit scale. */
function sampleGamma(shape: number, rng: Rng): number {
  if (shape < 1) {
    const drawn = rng();
    return sampleGamma(shape + 1, rng) * drawn ** (1 / shape);
  }
  const d = shape - 1 / 3;
  const c = 1 / Math.sqrt(9 * d);
  for (let attempt = 0; attempt < MOST_ATTEMPTS; attempt++) {
    let x = sampleNormal(rng);
    while (1 + c * x <= 0) x = sampleNormal(rng);
    const v = (1 + c * x) ** 3;
    const u = rng();
    if (u < 1 - 0.0331 * x ** 4 || Math.log(u) < x ** 2 / 2 + d * (1 - v + Math.log(v))) return d * v;
  }
  return d;
}

/** How likely a success is, drawn from what `a` successes and `b` failures leave possible. */
export function sampleBeta(a: number, b: number, rng: Rng): number {
  const won = sampleGamma(Math.max(1e-6, a), rng);
  const lost = sampleGamma(Math.max(1e-6, b), rng);
  return won + lost > 0 ? won / (won + lost) : 0.5;
}
