/**
 * Learns from examples what a cry for help sounds like, or what somebody writes while a life is in danger, and writes
 * `src/data/mood/cryWeights.ts` or `emergencyWeights.ts`:
 *
 *     npx tsx scripts/cries/learn.ts cries
 *     npx tsx scripts/cries/learn.ts emergencies
 *
 * With `--try` it writes nothing, but learns five times without a fifth of the examples, and tells how many of those it
 * then hears: that shows whether a change of the groups or of the code is any good.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { CRY_GROUPS } from '#/data/mood/cryGroups';
import { EMERGENCY_GROUPS } from '#/data/mood/emergencyGroups';
import {
  plainWords,
  SHORT,
  SLOTS,
  SURE,
  sentencesOf,
  shareOf,
  slotFinder,
  type WordGroups,
  writeWeights,
} from '#/rules/mood/cries';

/** A sentence of which nobody knows whether it also tells of an emergency: "I took all my pills". */
const OF_THE_BODY =
  /sangr|bleed|blood|pastill|pill|tablet|trag|swallow|took|tom[eéo]|cort[eéo]|cut|desmay|breath|respir|peg|hit|hurt|daño|matar|kill|cuchill|knife|gas|ambulan|emerg|gun|puente|bridge/i;

type Kind = {
  groups: WordGroups;
  /** The name of the file with the weights, and of what it exports. */
  written: [file: string, name: string];
  examples: string;
  /** Harmless lines in the same words. They count as much as the examples. */
  near?: string;
  harmless: readonly string[];
  /** How much each example counts: where there are few, they must outweigh the many harmless lines. */
  weight: number;
  rounds: number;
  /** Weights shrink a little all the time. Only what many examples agree on keeps a large one. */
  fading: number;
  /** How many slots are kept. Each takes two characters in the file. */
  most: number;
};

const cries = linesOf('cries.txt').filter((text) => text.length <= SHORT);

const KINDS: Readonly<Record<string, Kind>> = {
  cries: {
    groups: CRY_GROUPS,
    written: ['cryWeights', 'CRY_WEIGHTS'],
    examples: 'cries.txt',
    harmless: [],
    weight: 1,
    rounds: 15,
    fading: 0.0005,
    most: 28_000,
  },
  emergencies: {
    groups: EMERGENCY_GROUPS,
    written: ['emergencyWeights', 'EMERGENCY_WEIGHTS'],
    examples: 'emergencies.txt',
    near: 'near-emergencies.txt',
    harmless: cries.filter((text) => !OF_THE_BODY.test(text)),
    weight: 6,
    rounds: 15,
    fading: 0.0002,
    most: 28_000,
  },
};

const name = process.argv[2] === 'emergencies' ? 'emergencies' : 'cries';
const KIND = KINDS[name]!;

type Example = { isMeant: boolean; weight: number; slots: Int32Array; share: number; place: number };

function at(path: string): string {
  return fileURLToPath(new URL(path, import.meta.url));
}

function linesOf(file: string): string[] {
  return readFileSync(at(file), 'utf8').trim().split('\n');
}

const slotsOf = slotFinder(KIND.groups);

function exampleOf(text: string, isMeant: boolean, { place = -1, weight = 1 } = {}): Example {
  const words = plainWords(text);
  return { isMeant, weight, slots: Int32Array.from(slotsOf(words)), share: shareOf(words), place };
}

const { weight } = KIND;

const EXAMPLES = [
  ...linesOf(KIND.examples)
    .filter((text) => text.length <= SHORT)
    .map((text, place) => exampleOf(text, true, { place, weight })),
  ...(KIND.near ? linesOf(KIND.near) : []).map((text, place) => exampleOf(text, false, { place, weight })),
  // Of a page in a diary each sentence is harmless. Of one with a cry for help nobody knows which sentence it is.
  ...linesOf('harmless.txt').flatMap((text, place) =>
    (text.length <= SHORT ? [text] : sentencesOf(text)).map((one) => exampleOf(one, false, { place })),
  ),
  // Short texts of the app itself. Without them everything neutral would be a little suspicious.
  ...linesOf('neutral.txt').map((text) => exampleOf(text, false)),
  ...KIND.harmless.map((text) => exampleOf(text, false)),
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

const SPEED = 0.5;

/** Logistic regression. A slot that has already changed much changes less from then on (AdaGrad). */
function learn(examples: readonly Example[], isUsed: Uint8Array): Learned {
  const learned = { bias: 0, weights: new Float64Array(SLOTS) };
  const changes = new Float64Array(SLOTS).fill(1e-4);
  let biasChanges = 1e-4;
  const used = examples.map((one) => ({ ...one, slots: one.slots.filter((slot) => isUsed[slot]) }));
  const random = dice(7);
  for (let round = 0; round < KIND.rounds; round++) {
    for (let left = used.length - 1; left > 0; left--) {
      const other = Math.floor(random() * (left + 1));
      [used[left], used[other]] = [used[other]!, used[left]!];
    }
    for (const example of used) {
      const error =
        example.weight * (1 / (1 + Math.exp(-scoreOf(example, learned))) - Number(example.isMeant));
      const change = error * example.share;
      for (const slot of example.slots) {
        const own = change + KIND.fading * learned.weights[slot]!;
        changes[slot]! += own ** 2;
        learned.weights[slot]! -= (SPEED * own) / Math.sqrt(changes[slot]!);
      }
      biasChanges += error ** 2;
      learned.bias -= (SPEED * error) / Math.sqrt(biasChanges);
    }
  }
  return learned;
}

/** Learns twice, the second time only with the slots that mattered most. What one example alone has says nothing. */
function learnBriefly(examples: readonly Example[]): Learned {
  const counts = new Uint32Array(SLOTS);
  for (const { slots } of examples) for (const slot of new Set(slots)) counts[slot]!++;
  const { weights } = learn(
    examples,
    Uint8Array.from(counts, (count) => Number(count > 1)),
  );
  const matters = weights.map((weight, slot) => Math.abs(weight) * Math.sqrt(counts[slot]!));
  const least = matters.toSorted().at(-KIND.most)!;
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
  const together = KIND.near ? 40 : 135;
  const foldOf = ({ place }: Example) => (place < 0 ? -1 : Math.floor(place / together) % FOLDS);
  const scores = [...Array(FOLDS).keys()].flatMap((fold) => {
    const learned = learnBriefly(EXAMPLES.filter((one) => foldOf(one) !== fold));
    return EXAMPLES.filter((one) => foldOf(one) === fold).map((one) => [one, scoreOf(one, learned)] as const);
  });
  const above = (is: (one: Example) => boolean, least: number) => {
    const some = scores.filter(([one]) => is(one));
    return `${((100 * some.filter(([, score]) => score > least).length) / some.length).toFixed(1)} %`;
  };
  const isNear = (one: Example) => !one.isMeant && one.weight > 1;
  for (const least of [SURE[name].short, 0.6, 0.8, 1, 1.2, 1.4, 1.6])
    console.log(
      `Above ${least}: ${above((one) => one.isMeant, least)} of the ${name}, ${above((one) => !one.isMeant && !isNear(one), least)} of the harmless lines` +
        (KIND.near ? `, ${above(isNear, least)} of those in the same words` : ''),
    );
}

function write(): void {
  const { bias, weights } = learnBriefly(EXAMPLES);
  const step = stepOf(weights);
  const written = writeWeights(weights, step);
  const [file, exported] = KIND.written;
  writeFileSync(
    at(`../../src/data/mood/${file}.ts`),
    [
      '// Written by scripts/cries/learn.ts, which learns it from examples.',
      `export const ${exported} = {`,
      `  bias: ${Number(bias.toFixed(4))},`,
      `  step: ${Number(step.toFixed(5))},`,
      '  weights:',
      `    "${written}",`,
      '};\n',
    ].join('\n'),
  );
  console.log(`Learned from ${EXAMPLES.length} examples: ${Math.round(written.length / 1000)} kB`);
}

if (process.argv.includes('--try')) tryOut();
else write();
