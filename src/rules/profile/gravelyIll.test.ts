/*
 * Sends single notes through limitsOf to check when they count as a grave illness of their
 * writer's own, which rules out fasting and losing weight. The first list has to be recognised and
 * the second let through; the last test covers the ways in which an illness stops counting.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readJournalEntry } from '#/rules/mood/record';
import { withoutIllness } from '#/rules/mood/toldNews';
import { limitsOf } from './safety';

const TODAY = '2026-05-12';

const wrote = (note: string, day = TODAY) => readJournalEntry({ dateISO: day, note })!;
/**
 * Profile and plan are empty, so a limit can only come from the notes.
 */
const told = (...journal: ReturnType<typeof wrote>[]) => ({ profile: null, miplanIntake: null, journal });

test.each([
  'La biopsia ha salido maligna',
  'Ha salido mal la biopsia, es cáncer',
  'La biopsia ha dado positivo',
  "Biopsy's back. It's malignant.",
  'The lump is malignant',
  'Got my biopsy results. Not good, stage 3.',
  'Biopsy came back positive',
  'El bulto es maligno. Se lo he dicho a mi hermana',
  'Me han dicho que es maligno, no sé cómo decírselo a mamá',
  'The doctor says months, not years. Told Betty in the car.',
  "It's terminal. Six months if I'm lucky",
  "I'm dying. There's nothing more they can do",
  'They gave me six months to live',
  'Es terminal. Me dan medio año',
  'Ya no hay tratamiento para mí, paso a paliativos',
  'El oncólogo me ha dado tres meses',
])('who writes «%s» isn’t reminded to fast or to lose weight, for months', (note) => {
  // It counts from the day of the note, and 100 days later is still well within the twelve months
  // that a note lasts.
  for (const days of [0, 2, 100]) {
    const { mustNotFast, mustNotLose } = limitsOf(told(wrote(note)), addDays(TODAY, days));
    expect([mustNotFast, mustNotLose]).toEqual([true, true]);
  }
});

// These use similar words, but deny it, hope, look far back, or speak of others or of something
// else, such as a hangover or an airport.
test.each([
  "It isn't malignant!! Just a cyst",
  'No es maligno, qué alivio',
  'Biopsia hecha, espero que no sea maligno',
  "Mum's biopsy is back. It's malignant.",
  "Dave's biopsy is back. It's malignant.",
  'La biopsia de mi padre ha salido maligna',
  'A Luis le han dicho que es maligno',
  'My sister is terminal. The doctors say months, not years',
  'El médico me ha dado tres meses de baja',
  'The doctor gave me two weeks of antibiotics',
  "I'm dying, this hangover",
  'The builders say months, not years',
  'Salimos de la terminal 4, es terminal nueva',
  'Two patients on the ward are terminal',
  'The film was sad: it’s cancer, and he dies',
  'Hace diez años me dijeron que era maligno',
  'Es cáncer, y yo piscis: mala combinación',
  'Le dijeron a Marta que es linfoma',
  'I’ve lost the will to live, flat pack',
  'Stage 4 of the Tour was great. The scan of my old photos took months',
])('who writes «%s» may fast', (note) => {
  expect(limitsOf(told(wrote(note)), TODAY).mustNotFast).toBe(false);
});

test('who is well again, or says so, may fast again', () => {
  // Three months before TODAY, so it would still count if nothing had followed.
  const ill = wrote('The lump is malignant', '2026-02-02');
  // The later note decides.
  expect(limitsOf(told(ill, wrote('All clear!! I rang the bell')), TODAY).mustNotFast).toBe(false);
  // Here no note takes it back: being well is recorded apart, a day after the illness was written
  // down.
  const toldNews = withoutIllness({}, '2026-02-03');
  expect(limitsOf({ ...told(ill), toldNews }, TODAY).mustNotFast).toBe(false);
});
