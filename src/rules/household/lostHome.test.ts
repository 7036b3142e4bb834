import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { choresLeft, isEventOfGone, isGoalOfGone, isHabitOfGone } from '#/rules/today/aboutGone';
import { readCleaningTask } from './chore';

const TODAY = '2026-05-16';
const after = (...notes: string[]) => ({
  journal: notes.map((note, at) => ({ dateISO: `2026-05-1${2 + at}`, note, good: [] })),
  mood: [],
  toldNews: {},
});
const chores = [readCleaningTask({ id: 'c', title: 'Mop', frequency: 'daily' })!];

test.each([
  ['Kitchen caught fire last night, the whole downstairs is gone. We’re at my sister’s.', true],
  ['There was a fire at home, we lost everything', true],
  ['The house flooded, we’re staying at Mum’s', true],
  ['We got evicted today', true],
  ['First night in a shelter with the kids', true],
  ['Se nos ha quemado la casa', true],
  ['Nos han echado del piso', true],
  ['Nos hemos quedado en la calle', true],
  ['Estoy en una casa de acogida con los niños', true],
  ['Ana’s house burned down', false],
  ['Se quemó la casa de Ana', false],
  ['Lit the fire at home, cosy evening', false],
  ['Eviction notice came, court in June', false],
  ['Volunteered at the dog shelter', false],
  ['Nos han echado del bar', false],
  ['Estamos en la calle tomando algo', false],
])('after "%s" nobody is asked to do chores: %s', (note, isHomeless) => {
  expect(choresLeft(chores, after(note), TODAY)).toHaveLength(isHomeless ? 0 : 1);
});

test.each(['Back home at last', 'Tenemos otro piso', 'Got the keys'])(
  'after "%s" there is a home to clean again',
  (note) => {
    expect(choresLeft(chores, after('Our house burned down', note), TODAY)).toEqual(chores);
  },
);

test('what is done in a home of one’s own waits, and the rest goes on', () => {
  const notes = after('Our house burned down');
  const lists = (title: string) => [
    isEventOfGone(normalizeEvent({ id: 'e', title, date: `${TODAY}T18:00` })!, notes, TODAY),
    isHabitOfGone(readHabit({ id: 'h', name: title, createdAt: '2026-03-01' })!, notes, TODAY),
    isGoalOfGone({ title, createdAt: '2026-03-01' }, notes, TODAY),
  ];
  const waits =
    'Cook at home, Tidy the kitchen, Hacer la cama, Regar las plantas, Housewarming drinks, Redecorate the living room';
  const goesOn =
    'Loss adjuster, Insurance photos of the kitchen, Parents evening, Clean Mum’s kitchen, Limpieza dental, Buy a house, Buscar piso';
  expect(waits.split(', ').filter((title) => lists(title).includes(false))).toEqual([]);
  expect(goesOn.split(', ').filter((title) => lists(title).includes(true))).toEqual([]);
});
