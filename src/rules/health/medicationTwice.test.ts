/*
 * Feeds diary notes in Spanish and English to the search for a dose too many and compares the
 * names of the medicines that come back. Names become medications through the reader, and each
 * note becomes a journal of one entry. The first tests ask on the day of the note itself; the last
 * two ask a day later, when the note decides which doses count as missing and which insulin still
 * works.
 */
import { expect, test } from 'vitest';
import { readMedication } from './medication';
import { untickedBefore } from './medicationDay';
import { hasDoubleInsulin, stillWorking, takenTwice, withTwiceBefore } from './medicationTwice';

const DAY = '2026-05-12';
const OWN = ['Enalapril', 'Omeprazol', 'Metformina'];
/**
 * The last one is somebody else's: a note about oneself must never return it, and one about her
 * must return nothing else.
 */
const meds = [...OWN, 'Enalapril de mamá'].map(
  (name) => readMedication({ id: name, name, times: ['09:00', '21:00'] })!,
);
const twice = (note: string, some = meds) =>
  takenTwice({ meds: some, day: DAY, journal: [{ dateISO: DAY, good: [], note }] }).map(({ name }) => name);

// An empty list has several reasons: "al día" after "dos veces" makes it the usual dose, "casi"
// and "ayer" rule the sentence out, and ibuprofen is a medicine by name, so it can't stand for any
// pill in the list. "La medicación" names none and returns all of one's own.
test.each<[note: string, expected: readonly string[]]>([
  ['me he tomado dos veces la pastilla de la tensión', ['Enalapril']],
  ['Esta mañana me he tomado el enalapril y luego otra vez, qué cabeza la mía', ['Enalapril']],
  ['No me acordaba y me he tomado otra vez el enalapril', ['Enalapril']],
  ['I think I took my enalapril twice this morning', ['Enalapril']],
  ['Silly me, double dose of the blood pressure pill', ['Enalapril']],
  ['Took two metformin instead of one', ['Metformina']],
  ['Creo que me he tomado la medicación dos veces', OWN],
  ['Mamá se ha tomado dos veces el enalapril', ['Enalapril de mamá']],
  ['Tomo el enalapril dos veces al día', []],
  ['Casi me tomo dos veces el enalapril', []],
  ['Ayer me tomé dos veces la pastilla de la tensión', []],
  ['The doctor has doubled my dose of enalapril', []],
  ['Forgot my pill twice this week', []],
  ['He tomado la pastilla y he salido a andar dos veces', []],
  ['Took ibuprofen twice today for my back', []],
])('after "%s" nobody is asked for more of %j', (note, expected) => {
  expect(twice(note)).toEqual(expected);
});

test('the pills for the blood pressure are all that are taken for it', () => {
  const names = ['Lisinopril', 'Metoprolol', 'Lexapro'];
  const own = names.map((name) => readMedication({ id: name, name, times: ['08:00'] })!);
  const note = 'pretty sure I had my bp pills at 8 and then again at 9';
  expect(twice(note, own)).toEqual(['Lisinopril', 'Metoprolol']);
});

test('who says that it was a single dose is asked for the next one again', () => {
  // Only a medicine whose goesOnSince lies before the day is looked at, so the same day is enough
  // to leave it out.
  const kept = meds.map((med) => ({ ...med, goesOnSince: DAY }));
  expect(twice('I took my enalapril twice', kept)).toEqual([]);
});

test.each([
  ['Atorvastatina 20', 'me he tomado dos veces la pastilla del colesterol'],
  ['Pastilla del colesterol', 'Took my simvastatin twice'],
  ['Eutirox', 'Silly me, double dose of the thyroid pill'],
  ['Antidepresivo', 'Me he tomado la sertralina dos veces'],
  ['Metoprolol', 'Took my metoprolol twice'],
])('%s is what «%s» means, and no other', (name, note) => {
  // The usual medicines stay in the list, so a match that is too wide fails. Metoprolol shows that
  // a name comes first: Enalapril, also for the blood pressure, isn't added.
  expect(twice(note, [...meds, readMedication({ id: name, name, times: ['21:00'] })!])).toEqual([name]);
});

test('the evening dose that was left out for it is not missing the next morning', () => {
  const journal = [{ dateISO: DAY, good: [], note: 'Me he tomado dos veces el enalapril' }];
  const morning = new Date('2026-05-13T08:00');
  const missed = (notes: typeof journal) =>
    untickedBefore(withTwiceBefore({ meds, day: '2026-05-13', journal: notes }), morning).map(
      ({ name }) => name,
    );
  // Without the note the dose has to be missing, or the next line would prove nothing.
  expect(missed([])).toContain('Enalapril');
  expect(missed(journal)).toEqual(missed([]).filter((name) => name !== 'Enalapril'));
});

test.each([
  ['creo que me puse la Lantus dos veces', ['Lantus'], true],
  ['I took my Humalog twice', [], false],
  ['Me he tomado dos veces el enalapril', [], false],
])('the day after «%s» these still work: %j', (note, working, rests) => {
  const own = ['Lantus', 'Humalog', 'Enalapril'].map(
    (name) => readMedication({ id: name, name, times: [] })!,
  );
  const journal = [{ dateISO: DAY, good: [], note }];
  expect(stillWorking({ meds: own, day: '2026-05-13', journal }).map(({ name }) => name)).toEqual(working);
  // Humalog goes with a meal, so its double dose counts on its own day but no longer on the next.
  expect(hasDoubleInsulin({ journal }, '2026-05-13')).toBe(rests);
});
