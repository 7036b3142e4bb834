/*
 * Runs the pet prompts against scripted answers in place of the real model. Each object given to
 * scriptProxy answers one request, in order, and `{ status: 500 }` makes that request fail. The
 * array it returns collects what was sent, so a test can also prove that nothing was asked. The
 * import of fake-indexeddb comes first because it puts an IndexedDB in place before the other
 * modules load.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { scriptProxy } from '../proxy.fixture';
import { _matchPetName, aiPetAppointment, aiPetCallScript, aiPetFoodInfo } from './pets';

/**
 * The leading space checks that names are trimmed: the results say "Luna".
 */
const luna = { name: ' Luna', species: 'dog' } as const;

test('a sentence becomes an appointment; adjusting it changes only what is said', async () => {
  // The second answer holds a time that can't be read and a blank doctor; neither may replace what
  // the draft already knows.
  const sent = scriptProxy(
    { petName: 'LUNA', reason: 'Vacunas', whenISO: '2026-06-12T17:00:00' },
    { clinic: 'Vet Sur', whenISO: 'cuando puedan', doctor: ' ' },
    { status: 500 },
  );
  const draft = await aiPetAppointment('Vacunas de Luna el viernes a las 5', [luna, { name: 'Tom' }]);
  expect(draft).toMatchObject({
    petName: 'Luna',
    reason: 'Vacunas',
    whenISO: '2026-06-12T17:00',
    clinic: '',
  });
  const priorAppt = { ...draft, doctor: 'Dra. Gil' };
  const moved = await aiPetAppointment('Mejor en Vet Sur', [luna], { priorAppt });
  expect(moved).toEqual({ ...priorAppt, clinic: 'Vet Sur' });
  expect(JSON.stringify(sent[1]?.body.messages)).toContain('Cita actual (ajústala');
  expect(await aiPetAppointment('Otro día', [luna], { priorAppt })).toEqual({
    ...priorAppt,
    isUnread: true,
    problem: expect.stringContaining('500'),
  });
});

test('an empty request is about the only pet, and the AI is not asked', async () => {
  const sent = scriptProxy();
  expect(await aiPetAppointment(' ', [luna])).toMatchObject({ petName: 'Luna', reason: '', whenISO: null });
  expect((await aiPetAppointment('', [luna, { name: 'Tom' }])).petName).toBe('');
  expect(sent).toHaveLength(0);
});

test.each([
  ['luna', 'Luna'],
  ['la gata Luna', 'Luna'],
  ['Lun', 'Luna'],
  [' Rex ', 'Rex'],
  [null, ''],
])('the name %j means %j', (name, pet) => {
  // "Lun" is part of "luna", and "la gata luna" contains it. "Rex" matches no pet and comes back
  // trimmed.
  expect(_matchPetName(name, [{ name: 'Tom' }, luna])).toBe(pet);
});

test('there is a script for the call also without an AI', async () => {
  // Nine lines are cut to six, with the opening filled in. The second answer has only a closing
  // line, which is too little, so the plain script is used whole.
  scriptProxy({ lines: Array(9).fill('Hola') }, { confirm: 'Gracias' });
  const visit = { petName: 'Luna', clinic: 'Vet Sur' };
  const own = await aiPetCallScript(visit);
  expect([own.lines.length, own.opening]).toEqual([
    6,
    'Hola, buenos días. Quisiera agendar una cita en Vet Sur.',
  ]);
  expect((await aiPetCallScript(visit)).lines).toEqual([
    'Es para Luna.',
    'Quisiera una revisión.',
    '¿Con qué veterinario tienen disponibilidad?',
    '¿Qué días y horas tienen libres esta semana?',
  ]);
});

test('the AI is not asked about a food that the app knows; an unclear answer means "caution"', async () => {
  // "Uvas" is removed before the cut to four, so "d" still gets in. "fine" is no known level and
  // ends as "caution".
  const sent = scriptProxy(
    { level: 'fine', alternatives: ['Uvas', 'a', 'b', 'c', 'd', 'e'] },
    { status: 500 },
    { level: 'Tóxico' },
  );
  expect((await aiPetFoodInfo('Chocolate', 'parrot')).level).toBe('toxic');
  expect(sent).toHaveLength(0);
  expect(await aiPetFoodInfo('Rambután', 'cat')).toMatchObject({
    level: 'caution',
    alternatives: ['a', 'b', 'c', 'd'],
  });
  expect((await aiPetFoodInfo('Rambután', 'cat')).note).toContain('No pude verificar');
  expect((await aiPetFoodInfo('Rambután', 'cat')).level).toBe('toxic');
});
