import { expect, test } from 'vitest';
import { breathedOut, patternFor, patternRhythm, roundsOf, sosPattern, totalCycle } from './breathing';

test.each([
  // An intention, a pattern, the four names of the assistant, and what makes no sense.
  ['sleep', 'sleep-478'],
  ['calm-46', 'calm-46'],
  ['478', 'calm-478'],

  ['box', 'focus-box'],
  ['calm', 'calm-478'],
  ['energize', 'energy-62'],
  ['constructor', 'calm-478'],
  [undefined, 'calm-478'],
])('who asks for %s breathes %s', (protocol, id) => {
  expect(patternFor(protocol).id).toBe(id);
});

test.each([
  // What the app proposes has no long hold. A pattern that was chosen by hand stays.
  [undefined, 'calm-46'],
  ['sleep', 'sleep-deep'],
  ['box', 'focus-55'],
  ['energize', 'energy-62'],
  ['calm-478', 'calm-478'],
])('who must not hold their breath and asks for %s breathes %s', (protocol, id) => {
  expect(patternFor(protocol, true).id).toBe(id);
});

test('panic has a long way out and no holding of the breath', () => {
  expect(patternRhythm(sosPattern())).toBe('4-8');
  expect(totalCycle(sosPattern()) * sosPattern().rounds).toBe(72);
});

test.each([
  [undefined, 4],
  [3, 9],

  [0.1, 1],
  [100_000, 189],
])('%s minutes of 4-7-8 are %i breaths', (minutes, rounds) => {
  expect(roundsOf(patternFor('calm-478'), minutes)).toBe(rounds);
});

test('the last second of the last breath frees the last seed', () => {
  const box = patternFor('box');
  const gone = (at: number, left: number) => breathedOut(box, 2, at, left);
  expect([gone(0, 4), gone(2, 4), gone(2, 1), gone(4, 4), gone(6, 1)]).toEqual([0, 0.125, 0.5, 0.5, 1]);
});
