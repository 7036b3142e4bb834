/*
 * Checks what somebody is asked or told after writing of a loss, from the note in the journal to
 * the list that toSettle gives and the reminders that fall silent. The tests share one set of
 * lists and change copies of it: a note is added as heard, then an answer or the mere fact of
 * having been asked is recorded, and in some tests more is written. In the expected lists, titles
 * in brackets are silent already, and plain ones are asked about.
 */
import { expect, test } from 'vitest';
import { djb2 } from '#/core/ids';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { readMedication } from '#/rules/health/medication';
import { withAnswer, withAsked } from '#/rules/mood/answers';
import { DEAF, newsInNotes, type ToldNews } from '#/rules/mood/toldNews';
import { readPet } from '#/rules/pets/record';
import { medsThatRing } from '#/rules/travel/away';
import { isReminderOfGone } from './aboutGone';
import { toSettle } from './toSettle';

const TODAY = '2026-05-12';
const remind = (title: string) =>
  normalizeReminder({ id: title, title, dateISO: '2026-05-14T10:00', createdAt: '2026-04-01' })!;
/**
 * The dates lie within the 30 days that toSettle looks ahead from TODAY, or they wouldn't come up.
 * "Pay the rent" and the habit name nobody, so they must stay out of every result.
 */
const LISTS = {
  agenda: [normalizeEvent({ id: 'e', title: 'Dinner with Frank', date: '2026-05-16T20:00' })!],
  reminders: ['Text Jake', 'Ring mum', 'Collect Leo', 'Pay the rent', 'Vet for Milo'].map(remind),
  habits: [readHabit({ id: 'h', name: 'Read' })!],
  pets: [readPet({ id: 'p', name: 'Milo', species: 'cat' })!],
  meds: ['Ácido fólico', 'Sintrom'].map((name) => readMedication({ id: name, name, times: ['09:00'] })!),
  children: [{ id: 'c', name: 'Leo' }],
};

/** Somebody who has written this, on a day that was heard as a loss. */
const after = (note: string, day = TODAY) => ({
  ...LISTS,
  journal: [{ dateISO: day, good: [], note, mood: null }],
  mood: [],
  toldNews: { [djb2(note)]: 'lasts' } as ToldNews,
});
const read = (records: Parameters<typeof toSettle>[0], day = TODAY) =>
  toSettle(records, day).map(({ title, isSilent }) => (isSilent ? `(${title})` : title));

// What is asked comes before what is silent, and events before reminders, hence Frank before Jake.
// "He hit me" names nobody, so the first names on the lists are asked about, but not mum. Once mum
// is known to have died, Frank in the same note isn't asked about; nor is Leo, who is the writer's
// child.
test.each([
  ['Frank had a heart attack last night. They did all they could.', ['Dinner with Frank']],
  ['Found Milo by the road. I can’t stop crying.', ['Vet for Milo']],
  ['My husband hit me last night.', ['Dinner with Frank', 'Text Jake']],
  ['He hit me again.', ['Dinner with Frank', 'Text Jake']],
  ['Mum died this morning. Frank drove me there.', ['(Ring mum)']],
  // She may only have gone home.
  ['Mamá se fue ayer, ya la echo de menos', ['Ring mum']],
  ['Mamá se fue anoche para siempre, ya la echo de menos', ['(Ring mum)']],
  ['Nan is gone. Leo won’t stop crying.', []],
  ['They let me go today, after nine years.', []],
  ['Aborto diferido, ocho semanas', ['(Ácido fólico)']],
])('after “%s” somebody is asked about %j', (note, asked) => {
  expect(read(after(note))).toEqual(asked);
});

test('what was answered holds until another loss is told, and nobody is asked twice', () => {
  const [told, mum] = [after('We lost Mum yesterday.'), remind('Ring mum')];
  expect([read(told), isReminderOfGone(mum, told, TODAY)]).toEqual([['(Ring mum)'], true]);

  // A yes makes the reminder ring again and also takes it off the list of what is silent.
  const wanted = { ...told, toldNews: withAnswer(told, 'Ring mum', true, TODAY) };
  expect([read(wanted), isReminderOfGone(mum, wanted, TODAY)]).toEqual([[], false]);
  // The news is gathered anew from the notes, and the answer has to survive that.
  const kept = newsInNotes({ ...wanted, user: null as never }, DEAF, TODAY);
  expect(isReminderOfGone(mum, { ...wanted, toldNews: kept }, TODAY)).toBe(false);

  const later = { dateISO: '2026-05-20', good: [], note: 'Mum died this morning.', mood: null };
  const mourning = { ...wanted, journal: [...wanted.journal, later] };
  expect(isReminderOfGone(mum, mourning, '2026-05-20')).toBe(true);
  const [page] = wanted.journal;
  // The longer page has another hash than the one stored in toldNews, and the second death still
  // outdoes the yes given that same day.
  const sameDay = { ...wanted, journal: [{ ...page!, note: `${page!.note}\nMum died.` }] };
  expect(isReminderOfGone(mum, sameDay, TODAY)).toBe(true);

  const jake = remind('Text Jake');
  const unwanted = { ...told, toldNews: withAnswer(told, 'Text Jake', false, TODAY) };
  // A no counts from the day it was given: not yet on the day before, and still 50 days later.
  expect(['2026-05-11', '2026-07-01'].map((day) => isReminderOfGone(jake, unwanted, day))).toEqual([
    false,
    true,
  ]);
  const years = newsInNotes({ ...unwanted, user: null as never }, DEAF, '2029-05-12');
  expect(isReminderOfGone(jake, { ...unwanted, toldNews: years }, '2029-05-12')).toBe(true);
  // A reminder made after the no is a new wish, so the old answer doesn't silence it.
  expect(isReminderOfGone({ ...jake, createdAt: '2026-06-01' }, unwanted, '2026-07-01')).toBe(false);
});

test('who still wants the folic acid is reminded of it again', () => {
  const told = after('Aborto diferido, ocho semanas');
  // Goes through medsThatRing, so that what really rings is checked and not only what toSettle
  // lists.
  const ringing = (records: typeof told) => medsThatRing(records, TODAY).map(({ name }) => name);
  expect(ringing(told)).toEqual(['Sintrom']);
  const answered = (isWanted: boolean) => ({
    ...told,
    toldNews: withAnswer(told, 'Ácido fólico', isWanted, TODAY),
  });
  expect(ringing(answered(true))).toEqual(['Ácido fólico', 'Sintrom']);
  expect(ringing(answered(false))).toEqual(['Sintrom']);
});

test('whoever is through with the question is asked again after another loss', () => {
  const told = after('Frank had a heart attack last night. They did all they could.');
  // The question is closed without an answer to any title.
  const ended = { ...told, toldNews: withAsked(told, TODAY) };
  expect(read(ended)).toEqual([]);
  const next = 'Found Milo by the road. I can’t stop crying.';
  const again = {
    ...ended,
    journal: [...ended.journal, { dateISO: '2026-05-13', good: [], note: next, mood: null }],
    toldNews: { ...ended.toldNews, [djb2(next)]: 'lasts' as const },
  };
  // Only the cat is new; Frank was asked about the day before and doesn't come back.
  expect(read(again, '2026-05-13')).toEqual(['Vet for Milo']);
});

/** Another day, or the same page with more on it. */
const goingOn = <R extends ReturnType<typeof after>>(records: R, note: string, day: string): R => ({
  ...records,
  journal: [...records.journal.filter(({ dateISO }) => dateISO !== day), ...after(note, day).journal],
  toldNews: { ...records.toldNews, ...after(note, day).toldNews },
});

test.each([
  ['Frank had a heart attack last night. They did all they could.', 'I keep seeing Frank on that floor.'],
  ['Mum died this morning.', 'Mum died and I still reach for the phone.'],
])('who has been asked after “%s” and goes on to write of it isn’t asked again', (note, more) => {
  const told = after(note);
  // Makes sure that there was something to ask or tell at first, or the empty lists below would
  // prove nothing.
  expect(read(told)).toHaveLength(1);
  const ended = { ...told, toldNews: withAsked(told, TODAY) };
  expect(read(goingOn(ended, `${note} Had soup. ${more}`, TODAY))).toEqual([]);
  expect(read(goingOn(ended, more, '2026-05-13'), '2026-05-13')).toEqual([]);
});

// In the first row the same loss is told again with more text, so the yes holds. In the second mum
// was only ill when the yes was given, and her death is news that ends it.
test.each([
  ['Mum has left us. I can’t stop crying.', 'Mum has left us. I can’t stop crying. Had soup.', TODAY, false],
  ['Mum had a heart attack. She is in intensive care.', 'She died at four.', '2026-05-13', true],
])('who wants to ring mum after “%s” and writes “%s”', (note, next, day, isGone) => {
  const told = after(note);
  const wanted = { ...told, toldNews: withAnswer(told, 'Ring mum', true, TODAY) };
  expect(isReminderOfGone(remind('Ring mum'), wanted, TODAY)).toBe(false);
  expect(isReminderOfGone(remind('Ring mum'), goingOn(wanted, next, day), day)).toBe(isGone);
});

test('what has become silent is told for two days', () => {
  const told = after('Mum died this morning.');
  // The note is of 12 May, so the 13th is the last day on which it is told, though the reminder
  // itself is for the 14th.
  expect(['2026-05-13', '2026-05-14'].map((day) => read(told, day))).toEqual([['(Ring mum)'], []]);
});
