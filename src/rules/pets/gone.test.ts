import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { normalizeReminder } from '#/rules/agenda/record';
import { asLived } from '#/rules/travel/away';
import { tellsDeathOf } from './gone';
import { readPet } from './record';

test.each([
  ['Hemos tenido que dormir a Luna', true],
  ['Día horrible. Tuvimos que sacrificar a Luna esta mañana, y los niños aún no lo saben', true],
  ['We had to put Luna down this morning', true],
  ['Luna died in my arms', true],
  ['Anoche murió Luna.', true],
  ['Hemos tenido que dormir a Luna para la radiografía', false],
  ['We had to put Luna down for a nap', false],
  ['Luna casi se muere del susto', false],
  ['I dreamt that Luna died', false],
  ['El padre de Luna ha muerto', false],
  ['La dueña de Luna murió', false],
  ['Ha muerto la abuela. Luna no come', false],
  ['We had to put Rex down', false],
])('“%s” tells that Luna has died: %s', (written, isGone) => {
  expect(tellsDeathOf(written, [{ name: 'Luna' }])).toBe(isGone);
});

test('nobody is reminded of what it needs, nor to celebrate it, but it is still known by its name', () => {
  const pets = ['Luna', 'Rex'].map((name) => readPet({ id: name, name, birthdateISO: '2019-05-14' })!);
  const reminders = ['Luna', 'Marta'].map(
    (title) => normalizeReminder({ id: title, kind: 'birthday', title, month: 5, day: 14 })!,
  );
  const journal = [{ dateISO: dayKey(), good: [], note: 'Hemos tenido que dormir a Luna' }];
  const state = { pets, reminders, journal, mood: [] };
  const lived = asLived(state, dayKey());
  expect(lived.pets.map(({ name, birthdateISO }) => [name, birthdateISO !== ''])).toEqual([
    ['Luna', false],
    ['Rex', true],
  ]);
  expect(lived.reminders.map(({ title }) => title)).toEqual(['Marta']);
  // Screens would be drawn again and again for new lists.
  const again = asLived({ ...state }, dayKey());
  expect(again.pets).toBe(lived.pets);
  expect(again.reminders).toBe(lived.reminders);
});
