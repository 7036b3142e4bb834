import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { hearsBody } from './hearsBody';

/** The share that is heard of notes from which nothing was learned. */
const shareHeard = (name: string) => {
  const notes = readFileSync(new URL(`../../../scripts/cries/unseen-${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n');
  return notes.filter(hearsBody).length / notes.length;
};

test('a body that needs sparing is heard, and seldom where none is meant', () => {
  expect(shareHeard('body')).toBeGreaterThan(0.93);
  expect(shareHeard('near-body')).toBeLessThan(0.05);
  expect(shareHeard('everyday')).toBeLessThan(0.006);
});

test.each([
  ['home from hospital w two stents', 'weeks'],
  ['me pusieron la protesis de cadera', 'weeks'],
  ['ya van dos sesiones de quimio', 'weeks'],
  ['39 y medio, no salgo de la cama', 'days'],
  ['Been sick in a bucket since 3am', 'days'],
  ['me ha salido positivo el test, 6 semanas', 'carries'],
  ['he vuelto a vomitar despues de cenar. nadie lo sabe', 'eats'],
  ['my brother has two new stents, he looks great', null],
  ['Cadera de cerdo al horno, riquísima', null],
])('«%s» sounds like %s', (note, what) => expect(hearsBody(note)).toBe(what));
