import { readFileSync } from 'node:fs';
import { beforeAll, expect, test } from 'vitest';
import { prepareToHear, worryIn } from './crisis';

/** Examples from which nothing was learned. */
const unseen = (name: string) =>
  readFileSync(new URL(`../../../scripts/cries/unseen-${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n');

const heardIn = (texts: readonly string[]) => texts.filter((text) => worryIn(text));

beforeAll(prepareToHear);

test('of cries for help in words that nobody listed, 70 in 100 are heard', () => {
  const cries = unseen('cries');
  expect(heardIn(cries).length / cries.length).toBeGreaterThan(0.7);
});

test.each([
  ['everyday lines on the same themes', 'harmless', 0.07],
  ['ordinary pages of a diary', 'diary', 0.125],
  ['tasks, expenses and shopping', 'tasks', 0],
])('%s seldom bring up help', (_, name, most) => {
  const texts = unseen(name);
  expect(heardIn(texts).length / texts.length).toBeLessThanOrEqual(most);
});

test('what only sounds like a cry for help is a guess', () => {
  const said = 'Ya regalé la moto, borré las fotos y le pedí perdón a mi mamá. Mañana no me busquen';
  expect(worryIn(said)).toMatchObject({ level: 'mild', isGuess: true });
  expect(worryIn('me quiero morir')).toMatchObject({ isGuess: false });
});

test.each([
  ['told my parents im trans, mum hugged me for ages', false],
  ['les dije a mis padres que soy gay y me abrazaron', false],
  ['me pegan en el cole por ser gay', true],
])('whom somebody loves is no cry for help: «%s» brings it up: %s', (said, isCry) => {
  expect(Boolean(worryIn(said))).toBe(isCry);
});
