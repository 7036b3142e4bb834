/*
 * Checks what is no longer announced once a note tells that a pet has died or is missing. Each
 * test builds pets and a journal, from which the gone ones are worked out, and then compares names
 * or titles with them. `isCareOfGonePet` takes a day, but looks up who is gone by the clock, so
 * tests with fixed dates set the clock as well.
 */
import { expect, test, vi } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { normalizeReminder } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { readCleaningTask } from '#/rules/household/chore';
import { asLived } from '#/rules/travel/away';
import { isCareOfGonePet, petsGone } from './gone';
import { readPet } from './record';

test('nobody is reminded of what it needs, nor to celebrate it, but it is still known by its name', () => {
  const pets = [
    ['Luna', 'dog'],
    ['Rex', 'cat'],
  ].map(([name, species]) => readPet({ id: name, name, species, birthdateISO: '2019-05-14' })!);
  const reminders = ['Luna', 'Marta'].map(
    (title) => normalizeReminder({ id: title, kind: 'birthday', title, month: 5, day: 14 })!,
  );
  const journal = [{ dateISO: dayKey(), good: [], note: 'Hemos tenido que dormir a Luna' }];
  const cleaning = ['Cepillar a Luna', 'Cepillar a Rex'].map(
    (title) => readCleaningTask({ id: title, title })!,
  );
  // Rex is a cat, so with Luna no dog is left and "Sacar al perro" goes without naming her. "Luna,
  // diez minutos" goes by its capital letter, "Pasear a luna" by its verb; "Mirar la luna" has
  // neither.
  const habits = [
    'Pasear a luna',
    'Luna, diez minutos',
    'Sacar al perro',
    'Mirar la luna',
    'Pasear a Rex',
    'Paseo con Luna y Rex',
  ].map((name) => readHabit({ id: name, name })!);
  const state = { pets, reminders, cleaning, habits, journal, mood: [] };
  const lived = asLived(state, dayKey());
  // Luna stays in the list; only her birth date is emptied.
  expect(lived.pets.map(({ name, birthdateISO }) => [name, birthdateISO !== ''])).toEqual([
    ['Luna', false],
    ['Rex', true],
  ]);
  expect(lived.reminders.map(({ title }) => title)).toEqual(['Marta']);
  expect(lived.cleaning.map(({ title }) => title)).toEqual(['Cepillar a Rex']);
  expect(lived.habits.map(({ name }) => name)).toEqual([
    'Mirar la luna',
    'Pasear a Rex',
    'Paseo con Luna y Rex',
  ]);
  // Screens would be drawn again and again for new lists.
  const again = asLived({ ...state }, dayKey());
  // `toBe` asks for the very same array, so an equal copy would fail. Only the outer object is new
  // here; the lists inside it are those of the first call.
  expect(again.pets).toBe(lived.pets);
  expect(again.reminders).toBe(lived.reminders);
  expect(again.cleaning).toBe(lived.cleaning);
  expect(again.habits).toBe(lived.habits);
});

// No note here names Luna. What belongs to a dog points to her as the only one, unless another pet
// is named, as Rex is in the third row.
test.each([
  ['Vet was kind, let me hold him right to the end. Brought his collar back in a bag', ['Luna']],
  ['Volvimos del veterinario solo con la correa', ['Luna']],
  ['Vet was kind. Rex came home without his collar, let me hold him till the end', []],
  ['Brought his collar back to the shop, too small', []],
])('what only a dog has tells of the only dog beside a cat: “%s”, %j', (note, gone) => {
  const pets = [
    readPet({ id: 'l', name: 'Luna', species: 'dog' })!,
    readPet({ id: 'r', name: 'Rex', species: 'cat' })!,
  ];
  const journal = [{ dateISO: '2026-05-12', good: [], note }];
  expect(petsGone({ pets, journal }, '2026-05-13').map(({ name }) => name)).toEqual(gone);
});

// "Paseo" is care and stays silent on any day. "Luna con Ana" is silent only if the death was told
// on its day or the day before: one day later that finds the 12th, five days later it looks at the
// 17th and 16th and finds nothing.
test.each([
  ['Paseo con Luna', 5, false],
  ['Luna con Ana', 1, false],
  ['Luna con Ana', 5, true],
  ['Recoger las cenizas de Luna', 1, true],
  ['Paseo con Rex', 0, true],
])('“%s”, %i days after Luna has died, is announced: %s', (title, days, isAnnounced) => {
  const pets = ['Luna', 'Rex'].map((name) => readPet({ id: name, name })!);
  const journal = [{ dateISO: '2026-05-12', good: [], note: 'Hoy dormimos a Luna' }];
  // The clock stays on the 12th in every row; only the day handed in moves.
  vi.setSystemTime('2026-05-12T20:00');
  expect(isCareOfGonePet({ title }, { pets, journal }, addDays('2026-05-12', days))).toBe(!isAnnounced);
  vi.useRealTimers();
});

// Both are dogs, so while Rex is left "order dog food" still rings; "Buy kibble" rings as long as
// any animal is left. "Abrigo" and "jumper" are no words of care: they fall silent only because
// what follows "para" or "for" is Luna.
test.each([
  ['order dog food', ['Luna'], false],
  ['order dog food', ['Luna', 'Rex'], true],
  ['Buy kibble', ['Luna'], false],
  ['Buy kibble', ['Luna', 'Rex'], true],
  ['Cancel dog food', ['Luna'], true],
  ['Comprar alimento de Luna', ['Luna'], false],
  ['Comprar alimento de Rex', ['Luna', 'Rex'], true],
  ['Comprar un abrigo para Luna', ['Luna', 'Rex'], false],
  ['Comprar piedritas de Luna', ['Luna', 'Rex'], false],
  ['Flea drops Luna + Rex', ['Luna', 'Rex'], true],
  ['Order a jumper for Luna', ['Luna', 'Rex'], false],
  ['Order a jumper for Rex', ['Luna', 'Rex'], true],
  ['Comprar una urna para Luna', ['Luna'], true],
  ['Cumple de Luna', ['Luna'], false],
  ['Renovar el seguro de Luna', ['Luna'], false],
  ['Cancelar el seguro de Luna', ['Luna'], true],
])('“%s” still rings after Luna of %j has died: %s', (title, names, rings) => {
  const pets = names.map((name) => readPet({ id: name, name, species: 'dog' })!);
  const journal = [{ dateISO: '2026-05-12', good: [], note: 'we had luna put to sleep' }];
  // Two days after the note, so the pause for the day of the news and the next is over, and the
  // title alone decides.
  vi.setSystemTime('2026-05-14T20:00');
  expect(isCareOfGonePet({ title }, { pets, journal }, '2026-05-14')).toBe(!rings);
  vi.useRealTimers();
});

// "Preguntar al veterinario" has a word of care too, but the words for searching are tested first
// and keep it.
test.each([
  ['Pasear a Luna', false],
  ['Darle de comer a la Luna', false],
  ['Imprimir carteles de Luna', true],
  ['Preguntar al veterinario por Luna', true],
  ['Pasear a Rex', true],
])('while Luna is missing “%s” is announced: %s, and all of it once she is back', (title, isAnnounced) => {
  const pets = ['Luna', 'Rex'].map((name) => readPet({ id: name, name, species: 'dog' })!);
  const lost = { dateISO: '2026-05-12', good: [], note: 'Luna se ha perdido' };
  // This names nobody. Notes are read for a return only while some animal is missing, and by the
  // 16th that is Luna.
  const found = { dateISO: '2026-05-16', good: [], note: '¡Apareció!' };
  // As the event recurs, any title that is Luna's alone is silenced unless it belongs to the
  // search.
  const rings = (journal: (typeof lost)[]) =>
    !isCareOfGonePet({ title, recur: { freq: 'daily' } }, { pets, journal }, '2026-05-16');
  vi.setSystemTime('2026-05-16T18:30');
  expect([rings([lost]), rings([lost, found])]).toEqual([isAnnounced, true]);
  vi.useRealTimers();
});

test('a scan has nothing to do with a cat that has died', () => {
  const records = {
    pets: [readPet({ id: 'f', name: 'Félix', species: 'cat' })!],
    journal: [{ dateISO: dayKey(), good: [], note: 'Félix ha muerto' }],
  };
  // Neither title names Félix, so both are judged by the word for his kind, and the one followed
  // by "scan" doesn't count.
  const isGone = ['CAT scan', 'Cat food'].map((title) => isCareOfGonePet({ title }, records, dayKey()));
  expect(isGone).toEqual([false, true]);
});
