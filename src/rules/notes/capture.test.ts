/*
 * Follows findings from a photo on their way to the agenda, the budget and other areas: raw
 * analysis to proposals, proposals to the parameters of a deed, and the comparison with what is
 * already noted. Fields are texts throughout, and turn into numbers and dates only in the
 * parameters.
 */
import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readAssignment } from '#/rules/work/record';
import {
  type CaptureDomain,
  type CaptureFields,
  isNoted,
  isValidFields,
  paramsFromFields,
  proposalsFromCapture,
} from './capture';

test('what was read becomes proposals, area by area, without what can’t be added', () => {
  const found = proposalsFromCapture({
    expenses: [{ amount: 12.5 }, { amount: 0 }, { note: 'sin importe' }],
    shopping: [{ name: 'leche' }, {}, { name: 'pan' }],
    events: 'x',
  });
  // The number in an id is the place in the list as read, counted before invalid items are
  // dropped, hence no shopping_1. Shopping comes first because the order of the areas decides, not
  // that of the input.
  expect(found.map(({ id }) => id)).toEqual(['shopping_0', 'shopping_2', 'expenses_0']);
  expect(found[2]).toMatchObject({
    tool: 'budget.addExpense',
    fields: { amount: '12.5', category: 'otros', note: '' },
  });
  expect(proposalsFromCapture(null)).toEqual([]);
});

// The last note tells no hour, so the default time is used.
test.each([
  ['10:30', '2026-11-05T10:30'],
  ['a las 5 de la tarde, con la tarjeta', '2026-11-05T17:00'],
  ['17 h, en ayunas', '2026-11-05T17:00'],
  ['10.30', '2026-11-05T10:30'],
  ['traer la tarjeta', '2026-11-05T09:00'],
])('an appointment with the note "%s" begins at %s', (note, date) => {
  expect(paramsFromFields('events', { title: 'Dentista', date: '2026-11-05', note })).toEqual({
    title: 'Dentista',
    date,
    notes: note,
    category: 'activity',
  });
});

// An hour without a valid day gives no beginning at all. An empty quantity becomes null, not 0. An
// expense keeps its date only if that lies before today, and a typed `timesPerDay` takes the place
// of `everyHours`.
test.each<[CaptureDomain, CaptureFields, object]>([
  ['events', { title: 'Dentista', note: '10:30' }, { date: '' }],
  ['events', { title: 'Dentista', date: '2026-13-01' }, { date: '' }],
  ['expenses', { amount: '12,50', category: '' }, { amount: 12.5, category: 'otros' }],
  ['expenses', { amount: '41.35', date: '2026-04-30' }, { amount: 41.35, date: '2026-04-30' }],
  ['pantry', { name: 'Arroz', qty: '', unit: '' }, { qty: null }],
  ['goals', { title: 'Correr', deadline: '2026-06-01T10:00:00' }, { deadline: '2026-06-01' }],
  ['notes', { note: '  hola ' }, { note: 'hola' }],
  ['meds', { name: 'Ozempic', everyHours: '168' }, { everyHours: '168' }],
  ['meds', { name: 'Ozempic', everyHours: '168', timesPerDay: '1' }, { timesPerDay: 1 }],
])('%s with %o', (domain, fields, params) => {
  expect(paramsFromFields(domain, fields)).toMatchObject(params);
});

// The hour counts only if the note tells one: without it the same title on the same day is enough,
// while 17:00 differs from the 12:30 in the agenda.
test.each<[CaptureDomain, CaptureFields, boolean]>([
  ['events', { title: 'Revisión del gas', date: '2026-06-10' }, true],
  ['events', { title: 'Revisión del gas', date: '2026-06-11' }, false],
  ['events', { title: 'Revisión del gas', date: '2026-06-10', note: '12:30' }, true],
  ['events', { title: 'Revisión del gas', date: '2026-06-10', note: '17:00' }, false],
  ['assignments', { title: 'Ensayo de historia', dueDate: '2026-06-10' }, true],
  ['assignments', { title: 'Ensayo de historia', dueDate: '2026-06-17' }, false],
])('a paper that is photographed twice: %s with %o', (domain, fields, isKnown) => {
  const agenda = [normalizeEvent({ title: 'Revisión del gas', date: '2026-06-10T12:30' })!];
  const assignments = [readAssignment({ title: 'Ensayo de historia', dueISO: '2026-06-10' })!];
  expect(isNoted({ domain, fields }, { agenda, assignments })).toBe(isKnown);
});

test('an amount may be typed with a comma, and must be above nothing', () => {
  // Spaces around the number do no harm, and 0 fails because the amount must be greater than it.
  expect(['12,5', ' 3 ', '0', 'x'].map((amount) => isValidFields('expenses', { amount }))).toEqual([
    true,
    true,
    false,
    false,
  ]);
});
