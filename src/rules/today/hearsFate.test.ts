/*
 * Follows a journal note the whole way: it is read, kept as told news, and then decides whether a
 * reminder falls silent. A failing row may therefore lie in the reading, in what is kept, or in
 * the rule for reminders. Rows that expect false guard those who are merely named beside a loss.
 */
import { expect, test } from 'vitest';
import { normalizeReminder } from '#/rules/agenda/record';
import { readerOfAll } from '#/rules/mood/readNotes';
import { newNotes, newsInNotes, type ToldNews } from '#/rules/mood/toldNews';
import { readPet } from '#/rules/pets/record';
import { isReminderOfGone } from './aboutGone';

const DAY = '2026-05-12';
const pets = [readPet({ id: 'p', name: 'Pepper', species: 'cat' })!];

/** What the app knows once it has read this note. */
async function lifeWith(note: string, toldNews: ToldNews = {}) {
  const life = { journal: [{ dateISO: DAY, note, good: [], mood: null }], mood: [], pets, toldNews };
  const ears = await readerOfAll(newNotes(life, DAY), life);
  // The new told news takes the place of the old; nothing is merged here, so whatever should last
  // has to come back from newsInNotes.
  return { ...life, toldNews: newsInNotes(life, ears, DAY) };
}

/**
 * The reminder dates from eleven days before the note, so it wasn't written knowing of the loss.
 */
const isGone = (title: string, life: Awaited<ReturnType<typeof lifeWith>>) =>
  isReminderOfGone(normalizeReminder({ id: title, title, createdAt: '2026-05-01' })!, life, DAY);

// Small differences decide in withoutFunerals. “Buried her today” is dropped as a first sentence,
// which leaves Dad without a death beside him; “Buried her” after “Found Pepper” comes second and
// stays. “Maureen passed on Sunday, funeral Friday” names a funeral too, but “passed” says who has
// died, so it is kept.
test.each([
  ['Maureen passed on Sunday. Must ring Derek about the flowers', 'Ring Maureen', true],
  ['Maureen passed on Sunday. Must ring Derek about the flowers', 'Ring Derek', false],
  // A medicine falls silent only where it is said plainly.
  ['Maureen passed on Sunday', 'Maureen’s insulin', false],
  ['Jo rang at six. Nana never woke up', 'Call nan', true],
  ['Jo rang at six. Nana never woke up', 'Call Jo', false],
  ['Tom moved his stuff out while I was at Kate’s', 'Dinner with Tom', true],
  ['Tom moved his stuff out while I was at Kate’s', 'Dinner with Kate', false],
  ['Found Pepper by the side of the road. Buried her', 'Flea drops for Pepper', true],
  ['Nan had a fall, Ben sat with her all night', 'Call nan', false],
  ['He’s gone. Half four this morning. Mam hasnt sat down since', 'Ring Mam', false],
  ['Sara se fue a la uni hoy', 'Llamar a Sara', false],
  ['Dad is in ICU but hanging on', 'Dad’s pills', false],
  ["Ana's mum didn't make it", 'Call Ana', false],
  ['Ha muerto el papá de mi novia', 'Llamar a papá', false],
  ['Ha muerto el Papa', 'Llamar a papá', false],
  ['Maureen passed on Sunday, funeral Friday', 'Ring Maureen', true],
  // Who helps, and who stands at a funeral
  ['Funeral today. Dad in his good coat', 'Call Dad', false],
  ['Buried her today. Dad held my hand', 'Call Dad', false],
  ['Raj is dead tired', 'Call Raj', false],
  ['I can’t stop crying. Kate brought soup. The funeral is on Monday.', 'Call Kate', false],
  ['No paro de llorar. Marta ha traído caldo. El entierro es el lunes', 'Llamar a Marta', false],
  // Somebody else's
  ['Sinéad in work wasnt in, her mam died. Covered her shift', 'Ring Mam', false],
  ['A Paula del trabajo se le ha muerto su padre', 'Llamar a papá', false],
  ['Paula no ha venido, se le ha muerto el padre', 'Llamar a Paula', false],
  ['Truck battery died. RIP Betsy lol', 'Pick up Betsy from the shop', false],
  ['Didi passed!! Driving licence at 36', 'Call Didi', false],
])('after «%s» nobody is reminded of "%s": %s', async (note, title, expected) => {
  expect(isGone(title, await lifeWith(note))).toBe(expected);
});

test('what a note meant is forgotten with it', async () => {
  const { toldNews } = await lifeWith('Maureen passed on Sunday');
  expect(isGone('Ring Maureen', await lifeWith('Maureen passed on Sunday', toldNews))).toBe(true);
  // Same day, other words: what was kept for the first wording must not outlive it once the note
  // is rewritten.
  expect(isGone('Ring Maureen', await lifeWith('Maureen passed her exam on Sunday', toldNews))).toBe(false);
});
