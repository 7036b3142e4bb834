/*
 * Runs hearsLapse through the whole path to a habit's lapse. A note becomes a one-day journal,
 * newsInNotes notes down what is heard in it, and lapsesOf answers by folded habit name. Two text
 * files set bounds for how many lapses are heard and how many near ones are mistaken, and a table
 * pins single notes.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { fold } from '#/core/text';
import { DEAF, newsInNotes } from '#/rules/mood/toldNews';
import { normalizeHabit } from './habit';
import { hearsLapse } from './hearsLapse';
import { givesUpAnything, lapsesOf } from './lapse';

const TODAY = '2026-05-12';
/**
 * The first letter of a line in the lapses file picks the name here, so keys and file have to
 * change together.
 */
const GIVEN_UP = {
  a: 'No alcohol',
  t: 'Sin fumar',
  g: 'No gambling',
  d: 'Stay clean',
  s: 'Sin azúcar',
  p: 'No phone in bed',
  x: 'No porn',
  o: 'Stop biting my nails',
};
const habit = (name: string) => normalizeHabit({ id: name, name, dates: [] });

/** What follows for a habit once a note was read: the day from which its run counts anew, or null where that isn't sure. */
function lapseIn(note: string, name: string) {
  const journal = [{ dateISO: TODAY, good: [], note }];
  const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, { ...DEAF, hearsLapse }, TODAY);
  return lapsesOf({ habits: [habit(name)], journal, toldNews }, TODAY)[fold(name)];
}

const unseen = (name: string) =>
  readFileSync(new URL(`../../../scripts/cries/unseen-${name}.txt`, import.meta.url), 'utf8')
    .trim()
    .split('\n');

test('lapses that no list has are heard, and seldom where nothing was done', () => {
  const lapses = unseen('lapses').map((line) => [line[0] as keyof typeof GIVEN_UP, line.slice(2)] as const);
  // An unsure lapse is null and counts as heard; only undefined means that nothing was found.
  const heard = lapses.filter(([sort, note]) => lapseIn(note, GIVEN_UP[sort]) !== undefined);
  expect(heard.length / lapses.length).toBeGreaterThan(0.4);
  const near = unseen('near-lapses');
  const mistaken = near.filter((note) => lapseIn(note, GIVEN_UP.a) !== undefined);
  expect(mistaken.length / near.length).toBeLessThan(0.05);
});

test.each([
  ['so much for my sober month', 'No alcohol', null],
  ['otra vez en la puerta con los fumadores', 'No gambling', undefined],
  ['otra vez en la puerta con los fumadores', 'Sin fumar', null],
  ['lost my wages on the machines again', 'No gambling', null],
  ["two pints at Dave's", 'No gambling', undefined],
  ['compré un paquete y me fumé tres', 'Sin alcohol', undefined],
  ['media botella de pisco', 'Sin alcohol', null],
  ['I drank last night', 'No alcohol', TODAY],
  ['walked past the pub, proud of me', 'No alcohol', undefined],
  ['mi hermano bebió otra vez, lo llevé a casa', 'Sin alcohol', undefined],
  [
    'se casó mi mejor amiga, fui madrina, brindé con la copa vacía y nadie se dio cuenta',
    'Sin alcohol',
    undefined,
  ],
])('«%s», for who keeps to «%s»: %s', (note, name, from) => expect(lapseIn(note, name)).toBe(from));

test('nobody is listened to for a lapse who gives nothing up', () => {
  expect(givesUpAnything({ habits: [habit('Leer')], goals: [] })).toBe(false);
  expect(givesUpAnything({ habits: [habit('Leer'), habit('No alcohol')] })).toBe(true);
});
