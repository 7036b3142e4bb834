import { expect, test } from 'vitest';
import { homeIn, waitsForPatient } from './inHospital';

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
  ['Cian had a seizure at the gym. ICU. He’s seven', true],
  ['Cian visited grandad in intensive care', false],
  ['Cian visited grandad, he is in intensive care', false],
  ['Cian is home from hospital', false],
  ['Grandad is in intensive care. Cian drew him a card', false],
  ['My son Cian is missing', true],
  ['Cian hasn’t come home since Friday. The police are looking for him.', true],
  ['Mi hijo Cian ha desaparecido', true],
  ['Cian lleva dos días sin aparecer', true],
  ['El Cian no aparece desde el sábado. La policía no sabe nada.', true],
  ['Nobody has seen Cian since Saturday', true],
  ['Cian woke up at five and climbed into our bed', false],
  ['Me despertó el gallo, y luego Cian', false],
  ['Cian had a stroke this afternoon. He’s in the Royal', true],
  ['A Cian le ha dado un infarto', true],
  ['Cian is on the cardiac ward', true],
  ['Cian had a stroke in 2019', false],
  ['Cian started his new job in intensive care', false],
  ['My son Cian works in the ICU', false],
  ['Cian is missing school today', false],
  ['Cian no aparece, llevo diez minutos en el coche', false],
  ['Cian was missing for an hour. We found Cian at the park', false],
  ['Lost Cian in IKEA. Found him by the meatballs', false],
])('after “%s” his hurling waits: %s', (note, waits) => {
  expect(after(note, 'Cian’s hurling', '2026-05-18')).toBe(waits);
});

test.each([
  ['Sign Cian up for summer camp', true],
  ['Homework with Cian', true],
  ['Visit Cian', false],
  ['Paediatrician Cian', false],
  ['Cian’s antibiotic tablets', false],
  ['Amoxicillin Cian', false],
  ['Take pyjamas to Cian', false],
  ['Order cake for Cian', false],
  ['Aoife’s swimming', false],
  ['Collect Cian and Aoife', false],
  ['Dinner with Cian and Granny', false],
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
  ['Cian had a stroke. Can’t really talk', 'Ring Cian', true],
  ['Mi madre está en la UCI, sedada', 'Llamar a mamá', true],
  ['Mi madre está en la UCI, sedada', 'Llevar ropa a mamá', false],
])('after “%s” nobody has to “%s”: %s', (note, title, waits) => {
  expect(after(note, title, '2026-05-14')).toBe(waits);
});

test('of a child without a name it is known who is meant where it can only be one, and a short stay is soon over', () => {
  const only = children.slice(0, 1);
  expect(after('My son is in a coma', 'Cian’s hurling', '2026-05-14', only)).toBe(true);
  expect(after('My son is in a coma', 'Cian’s hurling', '2026-05-14')).toBe(true);
  expect(after('My child is in a coma', 'Cian’s hurling', '2026-05-14')).toBe(false);
  const stays = ['2026-05-14', '2026-05-24'].map((day) =>
    after('Cian is in hospital', 'Cian’s hurling', day),
  );
  expect(stays).toEqual([true, false]);
  const lifts = ['2026-05-16', '2026-05-17'].map((day) =>
    after('Cian is in hospital', 'Pick up Cian from school', day),
  );
  expect(lifts, 'who is home again, without a note of it, is picked up').toEqual([true, false]);
});

test('who was found isn’t missed any more, and who is operated can’t come to dinner', () => {
  const wrote = (...notes: string[]) => ({
    journal: notes.map((note, at) => ({ dateISO: `2026-05-1${at + 2}`, good: [], note })),
  });
  const waits = (title: string, ...notes: string[]) =>
    waitsForPatient({ title }, wrote(...notes), '2026-05-13');
  expect(waits('Partido con el Nico', 'Mi amigo Nico lleva tres días desaparecido')).toBe(true);
  expect(waits('Partido con el Nico', 'Nico ha desaparecido', '¡¡Apareció!! Estaba en casa de su tía')).toBe(
    false,
  );
  expect(waits('Partido con Nico', 'Nico está en la UCI', 'Nico se ha despertado')).toBe(true);
  expect(waits('Llamar a Nico', 'Nico está en la UCI', 'Nico se ha despertado')).toBe(false);
  expect(waits('Llamar a Nico', 'Nico en la UCI', 'HA DESPERTADO el cabrón. Lo suben a planta mañana')).toBe(
    false,
  );
  expect(waits('Call Nico', 'Nico is in the ICU', 'He squeezed my hand!!')).toBe(false);
  expect(waits('Call Nico', 'Nico is in the ICU', 'He squeezed my hand one last time')).toBe(true);
  expect(waits('Homework with Nico', 'Nico is in hospital', 'He is HOME. Pale and bossy')).toBe(false);
  expect(waits('Homework with Nico', 'Nico is in hospital', 'Nico’s out!! Eating ice cream')).toBe(false);
  expect(waits('Deberes con Nico', 'Nico está en el hospital', '¡¡Ya está en casa!!')).toBe(false);
  expect(waits('Homework with Nico', 'Nico is in hospital', 'He’s home tomorrow, they say')).toBe(true);
  expect(waits('Call grandpa', 'Grandpa has gone missing. The police are out')).toBe(true);
  expect(waits('Call grandpa', 'Grandpa has gone missing', 'We found him, cold but fine')).toBe(false);
  expect(waits('Dinner at Yusuf’s', 'My brother Yusuf was stabbed. He’s still in surgery.')).toBe(true);
  expect(waits('Cena con Luis', 'A Luis le ha dado un infarto. Lo están operando.')).toBe(true);
  expect(waits('Dinner with Tom', 'Tom was in a bike crash. They’re operating on him now.')).toBe(true);
});

test.each([
  ['He’s home!!', ['Cian']],
  ['Cian is home', ['Cian']],
  ['I’m home early', []],
])('a talk with “%s” tells that these are home again: %j', (said, home) => {
  const note = 'Cian’s in hospital, burst appendix. They’re operating now. Aoife is at Granny’s';
  expect(homeIn(said, { journal: [{ dateISO: DAY, good: [], note }], children }, '2026-05-14')).toEqual(home);
});

test('what was noted since somebody is in hospital is meant as it is', () => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Cian is in hospital' }], children };
  const waits = ['2026-05-10', '2026-05-13'].map((createdAt) =>
    waitsForPatient({ title: 'Pick up Cian at noon', createdAt }, notes, '2026-05-14'),
  );
  expect(waits).toEqual([true, false]);
});
