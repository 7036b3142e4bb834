/** What everything here is learned with: examples in, weights out. */
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { plainWords, SLOTS, writeWeights } from '#/rules/mood/cries';

export type Example = { isMeant: boolean; weight: number; slots: Int32Array; share: number; place: number };

export function at(path: string): string {
  return fileURLToPath(new URL(path, import.meta.url));
}

/** A line without any letter, "…" or "👍👍", has nothing to learn from, and no length to divide by. */
export function linesOf(file: string): string[] {
  return readFileSync(at(file), 'utf8')
    .split('\n')
    .filter((line) => plainWords(line).length > 0);
}

/** The same examples always lead to the same weights. */
function dice(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

export type Learned = { bias: number; weights: Float64Array };

export const scoreOf = ({ slots, share }: Example, { bias, weights }: Learned): number =>
  bias + share * slots.reduce((sum, slot) => sum + weights[slot]!, 0);

const SPEED = 0.5;

/** How often all examples are looked at, and how fast weights shrink that few examples agree on. */
export type Pace = { rounds: number; fading: number };

/**
 * Logistic regression. A slot that has already changed much changes less from then on (AdaGrad). What comes out is the mean of
 * the later rounds: each alone leans towards the examples that it saw last.
 */
function learn(examples: readonly Example[], isUsed: Uint8Array, { rounds, fading }: Pace): Learned {
  const learned = { bias: 0, weights: new Float64Array(SLOTS) };
  const changes = new Float64Array(SLOTS).fill(1e-4);
  let biasChanges = 1e-4;
  const used = examples.map((one) => ({ ...one, slots: one.slots.filter((slot) => isUsed[slot]) }));
  const random = dice(7);
  const mean = { bias: 0, weights: new Float64Array(SLOTS) };
  const first = Math.floor(rounds / 2);
  for (let round = 0; round < rounds; round++) {
    for (let left = used.length - 1; left > 0; left--) {
      const other = Math.floor(random() * (left + 1));
      [used[left], used[other]] = [used[other]!, used[left]!];
    }
    for (const example of used) {
      const error =
        example.weight * (1 / (1 + Math.exp(-scoreOf(example, learned))) - Number(example.isMeant));
      const change = error * example.share;
      for (const slot of example.slots) {
        const own = change + fading * learned.weights[slot]!;
        changes[slot]! += own ** 2;
        learned.weights[slot]! -= (SPEED * own) / Math.sqrt(changes[slot]!);
      }
      biasChanges += error ** 2;
      learned.bias -= (SPEED * error) / Math.sqrt(biasChanges);
    }
    if (round < first) continue;
    const share = 1 / (rounds - first);
    mean.bias += share * learned.bias;
    for (let slot = 0; slot < SLOTS; slot++) mean.weights[slot]! += share * learned.weights[slot]!;
  }
  return mean;
}

/** Learns twice, the second time only with the slots that mattered most. What one example alone has says nothing. */
export function learnFrom(examples: readonly Example[], pace: Pace, most: number): Learned {
  const counts = new Uint32Array(SLOTS);
  for (const { slots } of examples) for (const slot of new Set(slots)) counts[slot]!++;
  const { weights } = learn(
    examples,
    Uint8Array.from(counts, (count) => Number(count > 1)),
    pace,
  );
  const matters = weights.map((weight, slot) => Math.abs(weight) * Math.sqrt(counts[slot]!));
  const least = matters.toSorted().at(-most)!;
  return learn(
    examples,
    Uint8Array.from(matters, (one) => Number(one > 0 && one >= least)),
    pace,
  );
}

/** The weights are written in so many steps below and above zero; a few larger ones are cut off. */
function stepOf(weights: Float64Array): number {
  const sizes = weights
    .filter((weight) => weight !== 0)
    .map(Math.abs)
    .toSorted();
  return sizes[Math.floor(sizes.length * 0.995)]! / 44;
}

export function written({ bias, weights }: Learned, indent = ''): string {
  const step = stepOf(weights);
  return [
    '{',
    `  bias: ${Number(bias.toFixed(4))},`,
    `  step: ${Number(step.toFixed(5))},`,
    '  weights:',
    `    "${writeWeights(weights, step)}",`,
    '}',
  ].join(`\n${indent}`);
}
