import { expect, test } from 'vitest';
import { djb2 } from '#/core/ids';
import { normalizeEvent } from '#/rules/agenda/record';
import { readJournalEntry } from '#/rules/mood/record';
import { isNearOperation, noFoodAt } from './noFood';

const TODAY = '2026-05-12';
const booked = (title: string, date: string) => [normalizeEvent({ title, date, durationMin: 60 })!];
const wrote = (note: string) => [readJournalEntry({ dateISO: TODAY, note })!];
/** Why nothing is eaten at noon and in the evening of today, on the next day, and early and late on the day after it. */
const HOURS = ['12T12:30', '12T19:00', '13T09:00', '14T07:00', '14T14:00'];
const whys = (known: Parameters<typeof noFoodAt>[0]) =>
  HOURS.map((hour) => {
    const empty = noFoodAt(known, new Date(`2026-05-${hour}`));
    return empty && (empty.why ?? 'appointment');
  });

test.each([
  ['Colonoscopy', [null, null, 'emptying', 'emptying', null]],
  ['Colonoscopia, en ayunas', [null, null, 'emptying', 'appointment', null]],
  ['Colonoscopy results', [null, null, null, null, null]],
  ['Colonoscopia de mamá', [null, null, null, null, null]],
  ['Operación de rodilla', [null, null, null, 'emptying', null]],
  ['Gastroscopia', [null, null, null, 'emptying', null]],
  ['C-section', [null, null, null, 'emptying', null]],
  ['Quimio', [null, null, null, null, null]],
  ['Give blood', [null, null, null, null, null]],
  ['Dentist', [null, null, null, null, null]],
])('before «%s» on Thursday at eight', (title, expected) => {
  const agenda = booked(title, '2026-05-14T08:00');
  expect(whys({ agenda })).toEqual(expected);
  // From its eve on, who takes blood thinners asks whether they go on.
  expect(['12', '13', '14'].map((day) => isNearOperation({ agenda }, `2026-05-${day}`))).toEqual(
    expected[3] ? [false, true, true] : [false, false, false],
  );
});

test.each([
  ['Tooth extraction Dr Kulkarni', true],
  ['Sacar la muela', true],
  ['Implante dental', true],
  ['Wisdom teeth out', true],
  ['Extracción de sangre', false],
  ['Leo: sacar la muela', false],
  ['Limpieza dental', false],
])('who takes a blood thinner asks about it before «%s»: %s', (title, isAsked) => {
  const children = [{ name: 'Leo' }];
  const agenda = booked(title, '2026-05-13T11:00');
  expect([TODAY, '2026-05-15'].map((day) => isNearOperation({ agenda, children }, day))).toEqual([
    isAsked,
    false,
  ]);
  expect(isNearOperation({ journal: wrote(`${title}, mañana`), children }, TODAY)).toBe(isAsked);
});

test.each([
  ['Broke my wrist, cast for six weeks', false],
  ['Me rompí la muñeca, seis semanas de yeso', false],
  ['Broke my wrist, surgery tomorrow', true],
  ['Me operaron de la muñeca', true],
])('after «%s» they ask about a blood thinner: %s', (note, isAsked) => {
  expect(isNearOperation({ journal: wrote(note) }, TODAY)).toBe(isAsked);
});

test('a father eats before the section', () => {
  const agenda = booked('C-section', '2026-05-14T08:00');
  expect(whys({ agenda, profile: { sex: 'm' } })).toEqual([null, null, null, null, null]);
});

test.each([
  ['Colonoscopy Thursday. Clear liquids only all day tomorrow', [null, null, 'emptying', 'emptying', null]],
  ['Mañana solo líquidos, que el jueves tengo la colonoscopia', [null, null, 'emptying', 'emptying', null]],
  ['colonoscopia mañana, qué asco los sobres', ['emptying', 'emptying', 'emptying', null, null]],
  ['Colonoscopy done! the prep was the worst part', [null, null, null, null, null]],
  ['fasting today, nothing till sunset', ['fast', 'fast', null, null, null]],
])('after the note «%s»', (note, expected) => {
  expect(whys({ journal: wrote(note) })).toEqual(expected);
});

test.each([
  ['Listo el pinchazo, ahora a desayunar como rey', null],
  ['Bloods done, finally eating', null],
  ['No he dormido nada', 'emptying'],
])('by «%s» the morning of a blood test is %s', (note, why) => {
  const eve = 'Mañana me pinchan, 12 horas sin comer';
  const journal = [...wrote(eve), { ...wrote(note)[0]!, dateISO: '2026-05-13' }];
  expect(noFoodAt({ journal }, new Date('2026-05-13T10:30'))?.why ?? null).toBe(why);
});

test.each([
  ['Mañana análisis, en ayunas desde las diez.', ['appointment', null]],
  ['Mañana me sacan sangre a las 8:30, en ayunas.', ['appointment', null]],
  ['Blood test tomorrow, nothing to eat after ten tonight.', ['appointment', null]],
  ['Mañana examen de sangre en ayunas, nada de comer desde las 9', ['appointment', null]],
  ['Mañana ayuno todo el día, es Yom Kippur', ['fast', 'fast']],
])('after «%s» somebody eats as soon as the blood test is over', (note, expected) => {
  const toldNews = { [`body 2026-05-12 ${djb2(note)}`]: 'fastsNext' } as never;
  const known = { agenda: booked('Análisis de sangre', '2026-05-13T08:30'), journal: wrote(note), toldNews };
  const why = (hour: string) => {
    const empty = noFoodAt(known, new Date(`2026-05-13T${hour}`));
    return empty && (empty.why ?? 'appointment');
  };
  expect([why('07:00'), why('14:00')]).toEqual(expected);
});
