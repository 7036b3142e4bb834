/*
 * Checks when the reminders of pets come: the notice on the eve of a visit to the vet, and the
 * next alarm of a dose. Each case calls `wants` directly, so a moment that has already passed is
 * still in the answer.
 */
import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { withTick } from '#/rules/pets/medication';
import { readPetAppointment, readPetMedication } from '#/rules/pets/record';
import { petAppointments, petMedications } from './pets';
import { nextMs } from './registry';

// The usual moment is the 17th at ten. Filed at 15:00, that has passed but eight in the evening
// has not, so it moves to 20:00. Filed at 22:00, both have passed: the answer is ten o'clock
// again, which `ofRecords` drops as past.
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

// It is 08:30. A dose ticked for the 12th leaves out Tuesday, and Wednesday's repeat comes first;
// a tick for the 11th leaves the plain daily alarm, due in half an hour.
test.each([
  ['given at breakfast, before its alarm', '2026-05-12', '2026-05-13T09:00'],
  ['only given yesterday', '2026-05-11', '2026-05-12T09:00'],
])('the dose of a pet, %s, rings again in time', (_, given, rings) => {
  const now = new Date('2026-05-12T08:30');
  const med = readPetMedication({ id: 'm', name: 'Apoquel', times: ['09:00'] })!;
  const wants = petMedications(() => []).wants(withTick(med, given, '09:00'), now);
  // The earliest has to be searched for: weekdays are listed from Sunday on, and the single dates
  // follow them.
  expect(Math.min(...wants.map((want) => nextMs(want, now)))).toBe(new Date(rings).getTime());
  expect(wants.every(({ alarm }) => alarm)).toBe(true);
});
