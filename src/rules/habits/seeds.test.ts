/*
 * Pins down which ready-made habits are proposed for a set of answers, and how these are named,
 * recognised and merged with the habits somebody has. The tables compare joined seed keys, so one
 * string checks choice, order and cap together. Answers with habit areas go through the
 * questionnaire's picks, others through those for older profiles. The app's language is state that
 * the tests share, and the expected names are Spanish unless a test switches it.
 */
import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { emptyBodyCare, mustRest, strained } from '#/rules/therapy/bodyCare';
import { readAssessment } from '#/rules/therapy/record';
import { tombstoneKey } from './habit';
import type { Habit } from './record';
import {
  anchorWords,
  buildSeededHabits,
  kindOf,
  legacyPicks,
  mergeSeededHabits,
  seedDisplayName,
} from './seeds';
import { seedsFor } from './wishes';

const keysOf = (answers: object) => buildSeededHabits(answers).map(({ seedKey }) => seedKey);

// Without a count, areas give at most three habits and an older profile at most six. A strained
// seed is dropped before the cut, so with a sore back the older profile ends at five: nothing is
// left to fill the gap. "Sueño ligero" counts as restless through the fragment "sue".
test.each([
  [
    'each area before a second of any',
    { habitAreas: ['sleep', 'mind'], habitCount: 'few' },
    'sleep breathe noScreen',
  ],
  ['one only', { habitAreas: ['sleep', 'mind'], habitCount: 'one' }, 'sleep'],
  ['no answer at all', {}, 'water walk sleep stretch gratitude sunlight'],
  ['an older profile', { goal: 'recomp', dietStyle: 'keto' }, 'water walk sleep protein veggies stretch'],
  ['an injured knee', { habitAreas: ['energy'], injuries: ['knee'] }, 'walk stretch sunlight'],
  [
    'a sore back',
    { habitAreas: ['energy'], habitCount: 'few', injuries: ['lowerBack'] },
    'walk sunlight water',
  ],
  ['a sore back and an older profile', { injuries: ['lowerBack'] }, 'water walk sleep gratitude sunlight'],
  ['light sleep', { conditions: ['Sueño ligero'] }, 'water walk sleep breathe noScreen gratitude'],
])('the first habits for %s', (_, answers, keys) => {
  expect(keysOf(answers).join(' ')).toBe(keys);
});

test.each([
  ['chest pain', { systemic: ['chest_pain'] }, {}, 'sunlight water gratitude'],
  ['a sore ankle', { region: 'ankle', neuro: ['numbness'] }, {}, 'stretch sunlight water gratitude'],
  ['a pregnancy', null, { isPregnant: true }, 'walk sunlight water gratitude'],
])('with %s no habit is proposed that would harm', (_, stop, told, keys) => {
  // Spreading null adds nothing, so the pregnancy row keeps the empty care and acts through `told`
  // alone.
  const care = {
    ...emptyBodyCare(),
    ...(stop && { stop: { at: '2026-05-11T20:00:00', told: readAssessment(stop) } }),
  };
  const injuries = strained(care, told, { mustGoGently: mustRest(care) });
  expect(keysOf({ habitAreas: ['energy'], habitCount: 'auto', injuries }).join(' ')).toBe(keys);
});

test('who has two minutes gets no walk of ten, unless nothing shorter is left', () => {
  const energy = { habitAreas: ['energy'], habitCount: 'one', habitMinutes: 2 };
  expect(keysOf(energy)).toEqual(['squats']);
  expect(keysOf({ ...energy, habitMinutes: 10 })).toEqual(['walk']);
  // The sore back rules out the squats. The area's own first habit goes before the defaults, so
  // the walk wins although it is too long.
  expect(keysOf({ ...energy, injuries: ['lowerBack'] })).toEqual(['walk']);
});

test('a ready-made habit speaks the language of the app until it is given another name', () => {
  const [walk] = buildSeededHabits({ habitAreas: ['energy'], habitAnchors: ['coffee'], habitCount: 'one' });
  expect([seedDisplayName(walk), anchorWords(walk)]).toEqual([
    'Pasear diez minutos con el café',
    'con el café',
  ]);
  changeLang('en');
  expect(seedDisplayName(walk)).toBe('Walk for ten minutes with my coffee');
  // Without a key the seed is found by its name, which is compared in both languages: the Spanish
  // one still matches.
  expect(seedDisplayName({ ...walk, seedKey: undefined })).toBe('Walk for ten minutes with my coffee');
  expect(seedDisplayName({ ...walk, name: 'Mi paseo' })).toBe('Mi paseo');
  expect(anchorWords({ ...walk, anchorText: 'al salir' })).toBe('al salir');
  // The next test expects a Spanish name.
  changeLang('es');
});

test('a ready-made habit has the picture of what is done, not of the moment it hangs on', () => {
  const answers = { habitAreas: ['mind'], habitAnchors: ['beforeBed'], habitCount: 'one' };
  const [breathe] = buildSeededHabits(answers);
  expect([breathe?.name, kindOf(breathe!)]).toEqual(['Respirar hondo un minuto antes de dormir', 'breathe']);
  // A name that no longer matches the composed one is judged by its own words.
  expect(kindOf({ ...breathe!, name: 'Leer antes de dormir' })).toBe('read');
});

test('a habit comes once, and one that was deleted not again', () => {
  const seeds = buildSeededHabits({});
  // Six seeds: water is there already and gets its key back, walk was deleted, so four are added
  // to one.
  const { habits, added } = mergeSeededHabits([{ ...seeds[0]!, seedKey: undefined }], seeds, [
    tombstoneKey(seeds[1])!,
  ]);
  expect([added, habits.length, habits[0]?.seedKey]).toEqual([4, 5, 'water']);
  expect(mergeSeededHabits(habits, seeds, [tombstoneKey(seeds[1])!]).added).toBe(0);
  const renamed = habits.map((habit): Habit => ({ ...habit, name: `Mi ${habit.seedKey}` }));
  // New names don't hide the five, as their keys still match; only walk comes, now that no
  // tombstone holds it back.
  expect(mergeSeededHabits(renamed, seeds, []).added).toBe(1);
});

test('nobody gets a ready-made habit of a kind that they have already', () => {
  // The name differs from the seed's and there is no key, so only the kind can keep the second
  // water habit out.
  const own = {
    id: 'w',
    name: 'Beber 2 vasos al llegar',
    recurrence: 'daily',
    dates: [],
  } as unknown as Habit;
  const { habits } = mergeSeededHabits([own], buildSeededHabits({}), []);
  expect(habits.filter((habit) => kindOf(habit) === 'water')).toEqual([own]);
});

test('what somebody wishes for comes before what everybody is offered', () => {
  expect(seedsFor(['focus'])[0]?.seedKey).toBe('read');
  expect(legacyPicks({ habitCount: 'one' })).toEqual([{ key: 'water', anchor: 'wake' }]);
});
