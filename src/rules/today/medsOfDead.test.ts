/*
 * Checks which medicines are still asked for after a note tells of a death or a lost pregnancy.
 * Each case builds a small journal with one note, runs the filters over a short list of medicines
 * and compares the names that are left.
 */
import { expect, test } from 'vitest';
import { readMedication } from '#/rules/health/medication';
import { medsToAskAbout } from '#/rules/health/medicationInDoubt';
import { asLived } from '#/rules/travel/away';
import { withoutTheirMeds } from './medsOfDead';

const DAY = '2026-05-12';

// "Insulina" stays in each row: a medicine is dropped only if its name has a second word for the
// person who died. Mamá being unwell or moving out is no death, so hers stays too.
test.each([
  ['Mi mamá murió anoche', ['Insulina']],
  ['Murió la abuela, y mamá está fatal', ['Sintrom de mamá', 'Insulina']],
  ['Mamá se fue de casa', ['Sintrom de mamá', 'Insulina']],
])('after "%s" these medicines are asked for: %j', (note, asked) => {
  const meds = ['Sintrom de mamá', 'Insulina'].map((name) => ({ name }));
  const left = withoutTheirMeds(meds, { journal: [{ dateISO: DAY, good: [], note }] }, DAY);
  expect(left.map(({ name }) => name)).toEqual(asked);
});

test('a medicine that is still given was misread as that of somebody who has died', () => {
  const name = 'Sintrom de mamá';
  const givenOn = (day: string) => ({ id: 'm', name, takenLog: { [`m:${day}:20:00`]: true as const } });
  // The death is on the 12th. A dose on that same day proves nothing, but one on the 13th, or a
  // medicine noted on the 14th, is later than the death and keeps the medicine.
  const meds = [givenOn(DAY), givenOn('2026-05-13'), { name, notedAt: '2026-05-14T10:00' }];
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Mamá murió anoche' }] };
  expect(withoutTheirMeds(meds, notes, '2026-05-14')).toEqual(meds.slice(1));
});

test.each([
  ['Aborto diferido, ocho semanas', []],
  // She goes on trying.
  ['Me ha bajado la regla. No estoy embarazada, otra vez', ['Ácido fólico']],
  ['Not pregnant, again. I could scream', ['Ácido fólico']],
  ['Mi padre ha muerto, y yo embarazada de cinco meses', ['Ácido fólico']],
])('after "%s" these vitamins are asked for: %j', (note, asked) => {
  const meds = [readMedication({ id: 'f', name: 'Ácido fólico', times: ['09:00'] })!];
  const lived = asLived({ meds, journal: [{ dateISO: DAY, good: [], note }], mood: [] }, DAY);
  expect(lived.meds.map(({ name }) => name)).toEqual(asked);
  // Even with a sentence saying that the vitamin was stopped, the expected list stays the same, so
  // after a miscarriage nobody is asked about it.
  const stopped = { dateISO: DAY, good: [], note: `${note}. Me han quitado el ácido fólico.` };
  expect(medsToAskAbout({ meds, journal: [stopped] }, DAY).map(({ name }) => name)).toEqual(asked);
});

test.each([
  ['murio manolo', 'Carmen', ['Sintrom', 'Insulina Rápida']],
  // It may be his own: his father was called like him.
  ['murio manolo', 'Manolo', ['Sintrom Manolo', 'Sintrom', 'Insulina Rápida']],
  ['Manolo está en la UCI', 'Carmen', ['Sintrom Manolo', 'Sintrom', 'Insulina Rápida']],
])('after "%s" %s is asked for %j', (note, name, asked) => {
  const meds = ['Sintrom Manolo', 'Sintrom', 'Insulina Rápida'].map((med) => ({ name: med }));
  const notes = { journal: [{ dateISO: DAY, good: [], note }], user: { name } };
  // Three months after the note the death still counts. "Rápida" is struck out as a word of
  // medicine, which leaves "Insulina" alone, so it isn't taken for a name.
  expect(withoutTheirMeds(meds, notes, '2026-08-12').map((med) => med.name)).toEqual(asked);
});
