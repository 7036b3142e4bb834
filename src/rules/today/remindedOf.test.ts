import { expect, test } from 'vitest';
import { djb2 } from '#/core/ids';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { withAnswer, withAsked } from '#/rules/mood/answers';
import { askedNow } from '#/rules/mood/lately';
import { DEAF, newsInNotes, type ToldNews } from '#/rules/mood/toldNews';
import { petsGone } from '#/rules/pets/gone';
import { readPet, readPetMedication } from '#/rules/pets/record';
import { isReminderOfGone } from './aboutGone';
import { remindedOf } from './remindedOf';

const TODAY = '2026-05-12';
const remind = (title: string) =>
  normalizeReminder({ id: title, title, dateISO: '2026-05-14T10:00', createdAt: '2026-04-01' })!;
const LISTS = {
  agenda: [normalizeEvent({ id: 'e', title: 'Dinner with Frank', date: '2026-05-16T20:00' })!],
  reminders: ['Text Jake', 'Ring mum', 'Collect Leo', 'Pay the rent', 'Vet for Milo'].map(remind),
  habits: [readHabit({ id: 'h', name: 'Read' })!],
  pets: [readPet({ id: 'p', name: 'Milo', species: 'cat' })!],
  children: [{ id: 'c', name: 'Leo' }],
};

/** Somebody who has written this, on a day that was heard as a loss. */
const after = (note: string, day = TODAY) => ({
  ...LISTS,
  journal: [{ dateISO: day, good: [], note, mood: null }],
  mood: [],
  toldNews: { [djb2(note)]: 'lasts' } as ToldNews,
});
/** Another day, or the same page with more on it. */
const goingOn = <R extends ReturnType<typeof after>>(records: R, note: string, day: string): R => ({
  ...records,
  journal: [...records.journal.filter(({ dateISO }) => dateISO !== day), ...after(note, day).journal],
  toldNews: { ...records.toldNews, ...after(note, day).toldNews },
});

const read = (records: Parameters<typeof remindedOf>[0], day = TODAY) =>
  remindedOf(records, day).map(({ title, isSilent }) => (isSilent ? `(${title})` : title));

test.each([
  ['Frank had a heart attack last night. They did all they could.', '(Dinner with Frank)'],
  ['Milo didn’t come when I rattled the bowl. I can’t stop crying.', 'Vet for Milo'],
  ['Mum died this morning.', '(Ring mum)'],
  ['Frank died last night.', '(Dinner with Frank)'],
])('after “%s” the first thing of which somebody may want to hear no more is “%s”', (note, first) => {
  const titles = read(after(note));
  expect(titles[0]).toBe(first);
  // All others are there as well: what a note means is never sure.
  expect(titles).toHaveLength(read(LISTS).length);
});

test('what was answered holds until another loss is told', () => {
  const [told, mum] = [after('We lost Mum yesterday.'), remind('Ring mum')];
  expect(isReminderOfGone(mum, told, TODAY)).toBe(true);

  const wanted = { ...told, toldNews: withAnswer(told, 'Ring mum', true, TODAY) };
  expect(isReminderOfGone(mum, wanted, TODAY)).toBe(false);
  const kept = newsInNotes({ ...wanted, user: null as never }, DEAF, TODAY);
  expect(isReminderOfGone(mum, { ...wanted, toldNews: kept }, TODAY)).toBe(false);

  const later = { dateISO: '2026-05-20', good: [], note: 'Mum died this morning.', mood: null };
  const mourning = { ...wanted, journal: [...wanted.journal, later] };
  expect(isReminderOfGone(mum, mourning, '2026-05-20')).toBe(true);
  const [page] = wanted.journal;
  const sameDay = { ...wanted, journal: [{ ...page!, note: `${page!.note}\nMum died.` }] };
  expect(isReminderOfGone(mum, sameDay, TODAY)).toBe(true);

  const jake = remind('Text Jake');
  const unwanted = { ...told, toldNews: withAnswer(told, 'Text Jake', false, TODAY) };
  expect(['2026-05-11', '2026-07-01'].map((day) => isReminderOfGone(jake, unwanted, day))).toEqual([
    false,
    true,
  ]);
  const years = newsInNotes({ ...unwanted, user: null as never }, DEAF, '2029-05-12');
  expect(isReminderOfGone(jake, { ...unwanted, toldNews: years }, '2029-05-12')).toBe(true);
  expect(isReminderOfGone({ ...jake, createdAt: '2026-06-01' }, unwanted, '2026-07-01')).toBe(false);
});

test('an animal’s medicines stand in the list, too, and one switch ends them with its visits to the vet', () => {
  const told = {
    ...after('A car. He was on the road this morning.'),
    petMeds: [readPetMedication({ id: 'm', petId: 'p', name: 'Metacam', times: ['18:00'], active: true })!],
  };
  expect(read(told)).toContain('Milo');
  const answered = (records: typeof told, isWanted: boolean) => ({
    ...records,
    toldNews: withAnswer(records, 'Milo', isWanted, TODAY),
  });
  expect(petsGone(answered(told, false), TODAY)).toEqual(LISTS.pets);
  const gone = { ...told, ...after('Milo died this morning.') };
  expect(read(gone)).toContain('(Milo)');
  const here = answered(gone, true);
  expect(petsGone(here, TODAY)).toEqual([]);
  expect(petsGone(goingOn(here, 'Milo died last night.', '2026-05-20'), '2026-05-20')).toEqual(LISTS.pets);
});

test('on a hard day the list says what waits for a better one, and a switch brings it back', () => {
  const hard = {
    ...after('Mum died this morning.'),
    habits: ['Read', 'Give Milo his pill'].map(
      (name) => readHabit({ id: name, name, remindOn: true, remindAt: '20:00' })!,
    ),
    dayNow: { isHard: true },
  };
  expect(read(hard)).toEqual(expect.arrayContaining(['(Read)', 'Give Milo his pill']));
  expect(read({ ...hard, toldNews: withAnswer(hard, 'Read', true, TODAY) })).toContain('Read');
});

test('what is only paused is told apart, and what of it is done with somebody from the sad news', () => {
  const habits = ['Read', 'Walk with Rohan'].map((name) => readHabit({ id: name, name, remindOn: true })!);
  const said = 'Rohan is so angry with me. We shouted for hours.';
  const hard = { ...after(said), toldNews: { [djb2(said)]: true }, habits, dayNow: { isHard: true } };
  expect(remindedOf(hard, TODAY)).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ title: 'Read', isPaused: true, isOfThem: false }),
      expect.objectContaining({ title: 'Walk with Rohan', isPaused: true, isOfThem: true }),
    ]),
  );
});

test.each([
  ['Dad is in hospital.', ['Visit dad', '(Walk with dad)']],
  ['Dad is home from hospital.', ['(Visit dad)', '(Walk with dad)']],
])('after “%s” a hard day leaves of dad: %j', (note, left) => {
  const habits = ['Visit dad', 'Walk with dad'].map((name) => readHabit({ id: name, name, remindOn: true })!);
  const hard = { ...after(note), reminders: [], agenda: [], habits, dayNow: { isHard: true } };
  expect(read(hard).sort()).toEqual(left.sort());
});

test('whoever has looked through it is asked again a week later, and not while they cry for help', () => {
  const told = after('Mum died this morning.');
  const asked = { ...told, toldNews: withAsked(told.toldNews, TODAY) };
  const later = goingOn(asked, 'I miss Mum so much, she died and I can’t breathe.', '2026-05-19');
  const cry = goingOn(told, 'I want to kill myself.', TODAY);
  expect([told, asked, cry].map((notes) => askedNow(notes, TODAY))).toEqual(['always', 'never', 'never']);
  expect(askedNow(later, '2026-05-19')).toBe('always');
  const silently = [{ isHard: true }, { isSilenced: true }, {}];
  expect(silently.map((day) => askedNow(told, '2026-05-19', day))).toEqual(['ifSilent', 'ifSilent', 'never']);
  expect(silently.map((day) => askedNow(asked, '2026-05-20', day))).toEqual(['ifSilent', 'never', 'never']);
  const perhaps = {
    ...after('He put the keys on the table.'),
    toldNews: { [djb2('He put the keys on the table.')]: true },
  };
  expect([TODAY, '2026-05-14'].map((day) => askedNow(perhaps, day))).toEqual(['always', 'never']);
});

test.each([
  ['Mum has left us. I can’t stop crying.', 'Mum has left us. I can’t stop crying. Had soup.', TODAY, false],
  ['Mum had a heart attack. She is in intensive care.', 'She died at four.', '2026-05-13', true],
])('who wants to ring mum after “%s” and writes “%s”', (note, next, day, isGone) => {
  const told = after(note);
  const wanted = { ...told, toldNews: withAnswer(told, 'Ring mum', true, TODAY) };
  expect(isReminderOfGone(remind('Ring mum'), wanted, TODAY)).toBe(false);
  expect(isReminderOfGone(remind('Ring mum'), goingOn(wanted, next, day), day)).toBe(isGone);
});
