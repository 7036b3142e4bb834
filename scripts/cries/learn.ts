/**
 * Learns from examples what a cry for help sounds like, and writes `src/data/mood/cryWeights.ts`:
 *
 *     npx tsx scripts/cries/learn.ts
 *
 * With `--try` it writes nothing, but learns five times without a fifth of the examples, and tells how many of those it
 * then hears: that shows whether a change of the groups or of the code is any good.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { CRY_GROUPS } from '#/data/mood/cryGroups';
import {
  plainWords,
  SHORT,
  SLOTS,
  SURE,
  sentencesOf,
  shareOf,
  slotFinder,
  writeWeights,
} from '#/rules/mood/cries';

type Example = { isCry: boolean; slots: Int32Array; share: number; place: number };

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const linesOf = (file: string) => readFileSync(at(file), 'utf8').trim().split('\n');
const slotsOf = slotFinder(CRY_GROUPS);

function exampleOf(text: string, isCry: boolean, place = -1): Example {
  const words = plainWords(text);
  return { isCry, slots: Int32Array.from(slotsOf(words)), share: shareOf(words), place };
}

const EXAMPLES = [
  ...linesOf('cries.txt')
    .filter((text) => text.length <= SHORT)
    .map((text, place) => exampleOf(text, true, place)),
  // Of a page in a diary each sentence is harmless. Of one with a cry for help nobody knows which sentence it is.
  ...linesOf('harmless.txt').flatMap((text, place) =>
    (text.length <= SHORT ? [text] : sentencesOf(text)).map((one) => exampleOf(one, false, place)),
  ),
  // Short texts of the app itself. Without them everything neutral would be a little suspicious.
  ...linesOf('neutral.txt').map((text) => exampleOf(text, false)),
];

/** The same examples always lead to the same weights. */
function dice(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

type Learned = { bias: number; weights: Float64Array };

const scoreOf = ({ slots, share }: Example, { bias, weights }: Learned): number =>
  bias + share * slots.reduce((sum, slot) => sum + weights[slot]!, 0);

const ROUNDS = 15;
const SPEED = 0.5;
/** Weights shrink a little all the time. Only what many examples agree on keeps a large one. */
const FADING = 0.0005;

/** Logistic regression. A slot that has already changed much changes less from then on (AdaGrad). */
function learn(examples: readonly Example[], isUsed: Uint8Array): Learned {
  const learned = { bias: 0, weights: new Float64Array(SLOTS) };
  const changes = new Float64Array(SLOTS).fill(1e-4);
  let biasChanges = 1e-4;
  const used = examples.map((one) => ({ ...one, slots: one.slots.filter((slot) => isUsed[slot]) }));
  const random = dice(7);
  for (let round = 0; round < ROUNDS; round++) {
    for (let left = used.length - 1; left > 0; left--) {
      const other = Math.floor(random() * (left + 1));
      [used[left], used[other]] = [used[other]!, used[left]!];
    }
    for (const example of used) {
      const error = 1 / (1 + Math.exp(-scoreOf(example, learned))) - Number(example.isCry);
      const change = error * example.share;
      for (const slot of example.slots) {
        const own = change + FADING * learned.weights[slot]!;
        changes[slot]! += own ** 2;
        learned.weights[slot]! -= (SPEED * own) / Math.sqrt(changes[slot]!);
      }
      biasChanges += error ** 2;
      learned.bias -= (SPEED * error) / Math.sqrt(biasChanges);
    }
  }
  return learned;
}

/** So many slots fit into the file: two characters each. */
const MOST = 28_000;

/** Learns twice, the second time only with the slots that mattered most. What one example alone has says nothing. */
function learnBriefly(examples: readonly Example[]): Learned {
  const counts = new Uint32Array(SLOTS);
  for (const { slots } of examples) for (const slot of new Set(slots)) counts[slot]!++;
  const { weights } = learn(
    examples,
    Uint8Array.from(counts, (count) => Number(count > 1)),
  );
  const matters = weights.map((weight, slot) => Math.abs(weight) * Math.sqrt(counts[slot]!));
  const least = matters.toSorted().at(-MOST)!;
  return learn(
    examples,
    Uint8Array.from(matters, (one) => Number(one > 0 && one >= least)),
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

function tryOut(): void {
  const FOLDS = 5;
  /** Neighbours in the files resemble each other: so they are learned, or left out, together. */
  const foldOf = ({ place }: Example) => (place < 0 ? -1 : Math.floor(place / 135) % FOLDS);
  const scores = [...Array(FOLDS).keys()].flatMap((fold) => {
    const learned = learnBriefly(EXAMPLES.filter((one) => foldOf(one) !== fold));
    return EXAMPLES.filter((one) => foldOf(one) === fold).map(
      (one) => [one.isCry, scoreOf(one, learned)] as const,
    );
  });
  const above = (isCry: boolean, least: number) => {
    const some = scores.filter(([is]) => is === isCry);
    return `${((100 * some.filter(([, score]) => score > least).length) / some.length).toFixed(1)} %`;
  };
  for (const least of [SURE.short, 0.6, 0.8, 1, 1.2, 1.4, 1.6])
    console.log(
      `Above ${least}: ${above(true, least)} of the cries, ${above(false, least)} of the harmless lines`,
    );
}

function write(): void {
  const { bias, weights } = learnBriefly(EXAMPLES);
  const step = stepOf(weights);
  const written = writeWeights(weights, step);
  writeFileSync(
    at('../../src/data/mood/cryWeights.ts'),
    [
      '// Written by scripts/cries/learn.ts, which learns it from examples.',
      'export const CRY_WEIGHTS = {',
      `  bias: ${bias.toFixed(4)},`,
      `  step: ${step.toFixed(5)},`,
      '  weights:',
      `    "${written}",`,
      '};\n',
    ].join('\n'),
  );
  console.log(`Learned from ${EXAMPLES.length} examples: ${Math.round(written.length / 1000)} kB`);
}

if (process.argv.includes('--try')) tryOut();
else write();
