/**
 * Learns from examples what a cry for help sounds like, what somebody writes while a life is in danger, how hard news are told
 * in a diary, how somebody's own illness, or that they did what they had given up. Writes `src/data/mood/cryWeights.ts`,
 * `emergencyWeights.ts` and so on:
 *
 *     npx tsx scripts/cries/learn.ts cries
 *     npx tsx scripts/cries/learn.ts emergencies
 *     npx tsx scripts/cries/learn.ts news
 *     npx tsx scripts/cries/learn.ts body
 *     npx tsx scripts/cries/learn.ts lapses
 *
 * With `--try` it writes nothing, but learns five times without a fifth of the examples, and tells how many of those it
 * then hears: that shows whether a change of the groups or of the code is any good.
 */
import { writeFileSync } from 'node:fs';
import { BODY_GROUPS } from '#/data/mood/bodyGroups';
import { CRY_GROUPS } from '#/data/mood/cryGroups';
import { EMERGENCY_GROUPS } from '#/data/mood/emergencyGroups';
import { LAPSE_GROUPS } from '#/data/mood/lapseGroups';
import { NEWS_GROUPS } from '#/data/mood/newsGroups';
import { lapseSlots, lapseWords } from '#/rules/habits/lapseSlots';
import {
  clausesOf,
  passagesOf,
  plainWords,
  SHORT,
  SURE,
  sentencesOf,
  shareOf,
  slotFinder,
  type WordGroups,
  wordsApart,
} from '#/rules/mood/cries';
import type { LapseSort } from '#/rules/mood/toldNews';
import { at, type Example, type Learned, learnFrom, linesOf, scoreOf, written } from './learning';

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
  /**
   * The same of those who are the hardest to tell apart: nurses who write of their patients and of themselves, or a few plain
   * words beside an odd detail, "Dave has moved out. took the air fryer". They are few, so each counts more.
   */
  hardest?: readonly { examples: string; near: string; weight: number }[];
  /** Ordinary notes, and how much each of them counts: people write them every day, so hardly one may be taken for news. */
  everyday?: [file: string, weight: number];
  harmless: readonly string[];
  /** Harmless lines that sound like the examples are left out: a death in the family is no cry for help, but hard news. */
  isChoosy?: boolean;
  /** Often told in a few words among others, so clauses are learned as well: how much each counts beside its whole text. */
  clauses?: number;
  /** How much each example counts: where there are few, they must outweigh the many harmless lines. */
  weight: number;
  rounds: number;
  /** Weights shrink a little all the time. Only what many examples agree on keeps a large one. */
  fading: number;
  /** How many slots are kept. Each takes two characters in the file. */
  most: number;
  /**
   * By the letter with which each example begins: what it is an example of. That is learned from the examples alone, after they
   * were told from the harmless lines.
   */
  sorts?: { written: string; most: number; letters: Readonly<Record<string, string>> };
  /**
   * The same where the question itself is another one for each sort: "bought a pack" is a lapse of who gives up smoking, and of
   * nobody else. `others`: how much an example counts as none of the other sorts, as some may be several.
   */
  asked?: { others: number; letters: Readonly<Record<LapseSort, string>> };
};

const cries = linesOf('cries.txt').filter((text) => text.length <= SHORT);

const KINDS: Readonly<Record<string, Kind>> = {
  cries: {
    groups: CRY_GROUPS,
    written: ['cryWeights', 'CRY_WEIGHTS'],
    examples: 'cries.txt',
    near: 'near-cries.txt',
    everyday: ['everyday.txt', 1],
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
    everyday: ['everyday.txt', 2],
    harmless: cries.filter((text) => !OF_THE_BODY.test(text)),
    weight: 6,
    rounds: 15,
    fading: 0.0002,
    most: 28_000,
  },
  news: {
    groups: NEWS_GROUPS,
    written: ['newsWeights', 'NEWS_WEIGHTS'],
    examples: 'hard-news.txt',
    near: 'near-news.txt',
    hardest: [{ examples: 'plain-news.txt', near: 'near-plain-news.txt', weight: 8 }],
    everyday: ['everyday.txt', 5],
    harmless: [],
    isChoosy: true,
    clauses: 0.5,
    weight: 2,
    rounds: 16,
    fading: 0.0003,
    most: 100_000,
  },
  body: {
    groups: BODY_GROUPS,
    written: ['bodyWeights', 'BODY_WEIGHTS'],
    examples: 'body.txt',
    near: 'near-body.txt',
    hardest: [
      { examples: 'carers-body.txt', near: 'carers-near-body.txt', weight: 15 },
      { examples: 'plain-body.txt', near: 'near-plain-body.txt', weight: 8 },
    ],
    everyday: ['everyday.txt', 3],
    // Pages of ordinary days.
    harmless: linesOf('near-news.txt').filter((text) => text.length <= SHORT * 2),
    isChoosy: true,
    clauses: 0.5,
    weight: 2,
    rounds: 16,
    fading: 0.0005,
    most: 45_000,
    sorts: {
      written: 'BODY_SORTS',
      most: 8_000,
      letters: { days: 'd', weeks: 'w', legs: 'l', carries: 'p', eats: 'e', fasts: 'f', fastsNext: 'v' },
    },
  },
  lapses: {
    groups: LAPSE_GROUPS,
    written: ['lapseWeights', 'LAPSE_WEIGHTS'],
    examples: 'lapses.txt',
    near: 'near-lapses.txt',
    // Somebody else's beer with friends is an ordinary day, but not here: what sounds like a lapse is left out.
    harmless: linesOf('everyday.txt').filter((text) => text.length <= SHORT),
    isChoosy: true,
    weight: 8,
    rounds: 8,
    fading: 0.0005,
    most: 45_000,
    asked: {
      others: 0.8,
      letters: {
        alcohol: 'a',
        tobacco: 't',
        gambling: 'g',
        drugs: 'd',
        sweets: 's',
        phone: 'p',
        porn: 'x',
        other: 'o',
      },
    },
  },
};

const name =
  (['emergencies', 'news', 'body', 'lapses'] as const).find((one) => one === process.argv[2]) ?? 'cries';
const KIND = KINDS[name]!;

const slotsOf = slotFinder(KIND.groups, KIND.clauses !== undefined);
const wordsOf = KIND.clauses ? wordsApart : plainWords;

function exampleOf(text: string, isMeant: boolean, { place = -1, weight = 1 } = {}): Example {
  const words = wordsOf(text);
  return { isMeant, weight, slots: Int32Array.from(slotsOf(words)), share: shareOf(words), place };
}

const ASKED = Object.entries(KIND.asked?.letters ?? {}).map(([sort, letter]) => ({
  letter,
  slotsOf: lapseSlots(sort as LapseSort),
}));

/** Asks of a text for each sort whether it is an example. Of ordinary lines, which are many, each is asked for one sort only. */
function examplesOf(text: string, letter: string | null, { place = -1, weight = 1 } = {}): Example[] {
  if (!KIND.asked) return [exampleOf(text, letter !== null, { place, weight })];
  const { others } = KIND.asked;
  const words = lapseWords(text);
  const asked = letter === null && weight === 1 ? [ASKED[text.length % ASKED.length]!] : ASKED;
  return asked.map((sort) => ({
    isMeant: sort.letter === letter,
    weight: letter === null || sort.letter === letter ? weight : others,
    slots: Int32Array.from(sort.slotsOf(words)),
    share: shareOf(words),
    place,
  }));
}

const learnBriefly = (examples: readonly Example[], most = KIND.most): Learned =>
  learnFrom(examples, KIND, most);

const { weight } = KIND;

/** A page is heard a few sentences at a time. */
const harmlessIn = (file: string, each: number): Example[] =>
  linesOf(file).flatMap((text, place) => [
    ...(text.length <= SHORT ? [text] : [...sentencesOf(text), ...passagesOf(text)]).flatMap((one) =>
      examplesOf(one, null, { place, weight: each }),
    ),
    ...partsOf(text).map((one) => exampleOf(one, false, { place, weight: each * (KIND.clauses ?? 0) })),
  ]);

/** The clauses of a text that has more than one. */
function partsOf(text: string): string[] {
  const clauses = KIND.clauses ? clausesOf(text) : [];
  return clauses.length > 1 ? clauses.filter((one) => wordsOf(one).length > 0) : [];
}

/** Of sorted examples the first two characters only say of which sort they are. */
const toldIn = (line: string): string => (KIND.sorts || KIND.asked ? line.slice(2) : line);

const meantIn = (file: string, each: number): Example[] =>
  linesOf(file)
    .filter((line) => toldIn(line).length <= SHORT)
    .flatMap((line, place) => examplesOf(toldIn(line), line[0]!, { place, weight: each }));

const { hardest = [] } = KIND;
const TOLD = [
  ...meantIn(KIND.examples, weight),
  ...(KIND.near ? harmlessIn(KIND.near, weight) : []),
  ...hardest.flatMap((one) => [...meantIn(one.examples, one.weight), ...harmlessIn(one.near, one.weight)]),
  ...(KIND.everyday ? harmlessIn(...KIND.everyday) : []),
];

const HARMLESS = [
  // Of a page in a diary each sentence is harmless. Of one with a cry for help nobody knows which sentence it is.
  ...linesOf('harmless.txt').flatMap((text, place) =>
    (text.length <= SHORT ? [text] : sentencesOf(text)).flatMap((one) => examplesOf(one, null, { place })),
  ),
  // Short texts of the app itself. Without them everything neutral would be a little suspicious.
  ...linesOf('neutral.txt').flatMap((text) => examplesOf(text, null)),
  ...KIND.harmless.flatMap((text) => examplesOf(text, null)),
];

/** Above this a line that should be harmless sounds like one of the examples. */
const DOUBTFUL = 0.5;

/** Above this a clause surely tells it. */
const SURELY = 0;

/** Of an example nobody has said which clause tells it: the surest one does. */
function surestClauses(learned: Learned): Example[] {
  const told = [{ examples: KIND.examples, weight }, ...hardest].flatMap((one) =>
    linesOf(one.examples).map((line, place) => ({ line, place, each: one.weight })),
  );
  return told.flatMap(({ line, place, each }) => {
    const [surest] = partsOf(toldIn(line))
      .map((text) => exampleOf(text, true, { place, weight: each * (KIND.clauses ?? 0) }))
      .map((one) => ({ one, score: scoreOf(one, learned) }))
      .sort((a, b) => b.score - a.score);
    return surest && surest.score > SURELY ? [surest.one] : [];
  });
}

const FIRST = KIND.isChoosy || KIND.clauses ? learnBriefly(TOLD) : null;
const EXAMPLES = [
  ...TOLD,
  ...(FIRST && KIND.clauses ? surestClauses(FIRST) : []),
  ...(FIRST && KIND.isChoosy ? HARMLESS.filter((one) => scoreOf(one, FIRST) < DOUBTFUL) : HARMLESS),
];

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
  const isNear = (one: Example) =>
    KIND.near !== undefined &&
    !one.isMeant &&
    [weight, ...hardest.map((some) => some.weight)].includes(one.weight);
  for (const least of [SURE[name].short, 0.6, 0.8, 1, 1.2, 1.4, 1.6])
    console.log(
      `Above ${least}: ${above((one) => one.isMeant, least)} of the ${name}, ${above((one) => !one.isMeant && !isNear(one), least)} of the harmless lines` +
        (KIND.near ? `, ${above(isNear, least)} of those in the same words` : ''),
    );
}

/** Learns to tell the sorts of the examples from each other. */
function writtenSorts({ written: name, most, letters }: NonNullable<Kind['sorts']>): string {
  const lines = [KIND.examples, ...hardest.map((one) => one.examples)].flatMap(linesOf);
  const sorts = Object.entries(letters).map(([sort, letter]) => {
    const examples = lines.map((line) => exampleOf(toldIn(line), line.startsWith(letter)));
    return `  ${sort}: ${written(learnBriefly(examples, most), '  ')},\n`;
  });
  return `export const ${name} = {\n${sorts.join('')}};\n`;
}

function write(): void {
  const [file, exported] = KIND.written;
  const text = [
    '// Written by scripts/cries/learn.ts, which learns it from examples.',
    `export const ${exported} = ${written(learnBriefly(EXAMPLES))};`,
    KIND.sorts ? writtenSorts(KIND.sorts) : '',
  ].join('\n');
  writeFileSync(at(`../../src/data/mood/${file}.ts`), text);
  console.log(`Learned from ${EXAMPLES.length} examples: ${Math.round(text.length / 1000)} kB`);
}

if (process.argv.includes('--try')) tryOut();
else write();
