import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { tellsHardNews } from './hardNews';
import { soundsLikeHardNews } from './soundsLikeHardNews';

/** Notes from which nothing was learned. */
const unseen = (name: string) =>
  readFileSync(new URL(`../../../scripts/cries/unseen-${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n');

const shareHeard = (notes: readonly string[]) =>
  notes.filter((note) => tellsHardNews(note) || soundsLikeHardNews(note)).length / notes.length;

test('of hard news that are only hinted at, half are heard', () => {
  expect(shareHeard(unseen('news'))).toBeGreaterThan(0.48);
});

test.each([
  ['harmless notes in the same words', 'near-news', 0.045],
  ['tasks, expenses and shopping', 'tasks', 0.01],
])('%s seldom silence the app', (_, name, most) => {
  expect(shareHeard(unseen(name))).toBeLessThanOrEqual(most);
});

test.each([
  ['Hoy me ha pedido que me vaya de casa', true],
  ['Tom moved out today', true],
  ['Mi hermano se estrelló con la moto', true],
  ['Me ha pedido que me quede a cenar', false],
  ['We moved out of the sun', false],
  ['Se me estrelló el celular contra el piso', false],
])('«%s» is hard news: %s', (note, isHard) => expect(soundsLikeHardNews(note)).toBe(isHard));
