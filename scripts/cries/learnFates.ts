/**
 * Learns from examples of whom a note tells that they have died, or that a love with them is over: "*Maureen* passed on Sunday.
 * Must ring Derek". Writes `src/data/mood/fateWeights.ts`:
 *
 *     npx tsx scripts/cries/learnFates.ts
 *
 * Each line of `fates.txt` begins with D for a death, L for a love that is over, or N for neither, and whoever it is about
 * stands between asterisks. With `--try` it writes nothing, but learns without a fifth of the examples, and tells how many of
 * those it hears.
 */
import { writeFileSync } from 'node:fs';
import { SHORT } from '#/rules/mood/cries';
import { type FateHeard, fateSlots, SURELY_GONE, whoIsNamed } from '#/rules/today/fateSlots';
import { at, type Example, learnFrom, linesOf, scoreOf, written } from './learning';

const PACE = { rounds: 10, fading: 0.0005 };
const MOST = 24_000;
const LETTERS: Readonly<Record<FateHeard, string>> = { died: 'D', left: 'L' };
/** Few of all people in notes have died, so each of them counts more. */
const GONE = 8;
const MARKED = /\*([^*\n]+)\*/g;

type Named = Example & { line: string; who: string };

function examplesOf(line: string, letter: string, place: number, weight: number, fate: FateHeard): Named[] {
  const gone = [...line.matchAll(MARKED)].flatMap(([, name]) => whoIsNamed(`x ${name}`));
  const text = line.replace(MARKED, '$1');
  return whoIsNamed(text).map((who) => {
    const isMeant = letter === LETTERS[fate] && gone.includes(who);
    return { isMeant, weight: isMeant ? weight * GONE : weight, place, line, who, ...fateSlots(text, who) };
  });
}

const examplesFor = (fate: FateHeard): Named[] => [
  ...linesOf('fates.txt').flatMap((line, place) => examplesOf(line.slice(2), line[0]!, place, 2, fate)),
  ...(
    [
      ['near-news.txt', 1],
      ['near-plain-news.txt', 3],
      ['everyday.txt', 2],
    ] as const
  ).flatMap(([file, weight]) =>
    linesOf(file)
      .filter((line) => line.length <= SHORT)
      .flatMap((line, place) => examplesOf(line, '', place, weight, fate)),
  ),
];

/** Neighbours in the files resemble each other: so they are learned, or left out, together. */
const isLeftOut = ({ place }: Example) => Math.floor(place / 40) % 5 === 0;

function tryOut(fate: FateHeard): void {
  const examples = examplesFor(fate);
  const learned = learnFrom(
    examples.filter((one) => !isLeftOut(one)),
    PACE,
    MOST,
  );
  const tried = examples.filter(isLeftOut).map((one) => ({ ...one, score: scoreOf(one, learned) }));
  for (const least of [0.5, 1, SURELY_GONE[fate], 2, 2.5]) {
    const above = (isMeant: boolean) => {
      const some = tried.filter((one) => one.isMeant === isMeant);
      return `${some.filter(({ score }) => score > least).length} of ${some.length}`;
    };
    console.log(`${fate}, above ${least}: ${above(true)}, and ${above(false)} of whom it isn't told`);
  }
  for (const { isMeant, score, who, line } of tried)
    if (!isMeant && score > SURELY_GONE[fate]) console.log(`  ${who}: ${line}`);
}

const FATES: readonly FateHeard[] = ['died', 'left'];
if (process.argv.includes('--try')) FATES.forEach(tryOut);
else {
  const weights = FATES.map(
    (fate) => `  ${fate}: ${written(learnFrom(examplesFor(fate), PACE, MOST), '  ')},\n`,
  );
  const text = `// Written by scripts/cries/learnFates.ts, which learns it from examples.\nexport const FATE_WEIGHTS = {\n${weights.join('')}};\n`;
  writeFileSync(at('../../src/data/mood/fateWeights.ts'), text);
  console.log(`${Math.round(text.length / 1000)} kB`);
}
