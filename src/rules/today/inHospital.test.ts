import { expect, test } from 'vitest';
import { waitsForPatient } from './inHospital';

const DAY = '2026-05-12';
const children = ['Cian', 'Aoife'].map((name) => ({ name }));
const after = (note: string, title: string, day: string, known = children) =>
  waitsForPatient({ title }, { journal: [{ dateISO: DAY, good: [], note }], children: known }, day);

test.each([
  ['Cian was knocked off his bike coming home from school. He’s in intensive care.', true],
  ['My son Cian is in a coma.', true],
  ['Cian is in ICU after an accident.', true],
  ['Han llevado a Cian a la UCI', true],
  ['Cian had an accident, he is in intensive care', true],
  ['Cian ha tenido un accidente. Está en la UCI', true],
  ['Cian visited grandad in intensive care', false],
  ['Cian visited grandad, he is in intensive care', false],
  ['Cian is home from hospital', false],
  ['Grandad is in intensive care. Cian drew him a card', false],
])('after “%s” his hurling waits: %s', (note, waits) => {
  expect(after(note, 'Cian’s hurling', '2026-05-21')).toBe(waits);
});

test.each([
  ['Sign Cian up for summer camp', true],
  ['Homework with Cian', true],
  ['Visit Cian', false],
  ['Paediatrician Cian', false],
  ['Cian’s antibiotic tablets', false],
  ['Amoxicillin Cian', false],
  ['Take pyjamas to Cian', false],
  ['Aoife’s swimming', false],
  ['Read', false],
])('while Cian is in intensive care “%s” waits: %s', (title, waits) => {
  expect(after('Cian is in intensive care', title, '2026-05-14')).toBe(waits);
});

test.each([
  ['Cian is in a coma', 'Ring Cian', true],
  ['Cian is in a coma', 'Ring Cian’s school', false],
  ['Cian is in a coma. He hasn’t woken up yet', 'Ring Cian', true],
  ['Cian is awake and talking!', 'Ring Cian', false],
  ['Cian is in hospital', 'Ring Cian', false],
  ['Mi madre está en la UCI, sedada', 'Llamar a mamá', true],
  ['Mi madre está en la UCI, sedada', 'Llevar ropa a mamá', false],
])('after “%s” nobody has to “%s”: %s', (note, title, waits) => {
  expect(after(note, title, '2026-05-21')).toBe(waits);
});

test('of a child without a name it is known who is meant where there is only one, and a short stay is soon over', () => {
  const only = children.slice(0, 1);
  expect(after('My son is in a coma', 'Cian’s hurling', '2026-05-14', only)).toBe(true);
  expect(after('My son is in a coma', 'Cian’s hurling', '2026-05-14')).toBe(false);
  const stays = ['2026-05-14', '2026-05-24'].map((day) =>
    after('Cian is in hospital', 'Cian’s hurling', day),
  );
  expect(stays).toEqual([true, false]);
});

test('what was noted since somebody is in hospital is meant as it is', () => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Cian is in hospital' }], children };
  const waits = ['2026-05-10', '2026-05-13'].map((createdAt) =>
    waitsForPatient({ title: 'Pick up Cian at noon', createdAt }, notes, '2026-05-14'),
  );
  expect(waits).toEqual([true, false]);
});
