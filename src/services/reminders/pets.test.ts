import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readPetAppointment } from '#/rules/pets/record';
import { petAppointments } from './pets';

test.each([
  ['filed days before: at its own hour', '2026-05-12T09:00', {}, '2026-05-17T10:00'],
  ['filed that afternoon: in the evening', '2026-05-17T15:00', {}, '2026-05-17T20:00'],
  ['filed at night: not any more', '2026-05-17T22:00', {}, '2026-05-17T10:00'],
  ['put off in the agenda', '2026-05-12T09:00', { deferred: true }, null],
  ['ticked in the agenda', '2026-05-12T09:00', { done: true }, null],
])('a visit on Monday at ten is announced on Sunday, %s', (_, filedISO, state, announced) => {
  const whenISO = '2026-05-18T10:00';
  const visit = readPetAppointment({ id: 'v', agendaId: 'e', status: 'confirmed', whenISO, filedISO })!;
  const event = normalizeEvent({ id: 'e', title: 'Veterinario', date: whenISO, ...state })!;
  const wants = petAppointments(
    () => [],
    () => [event],
  ).wants(visit, new Date(filedISO));
  expect(wants.map(({ when }) => when)).toEqual(announced ? [new Date(announced)] : []);
});
