import { expect, test } from 'vitest';
import type { AgendaEvent } from '#/rules/agenda/record';
import { needsOf } from './next';
import { readPet, readPetAppointment } from './record';
import { readVisit, typedVisits } from './visits';

test.each([
  ['Vacuna de Misi el lunes a las diez', 'Vacuna de Misi', '2026-05-18T10:00'],
  ['No come desde ayer. El jueves a las cinco', null, '2026-05-14T17:00'],
  ['No come desde ayer', null, ''],
  ['Ha comido pasas esta mañana', null, ''],
])('%s', (said, reason, date) => {
  expect(readVisit(said, new Date('2026-05-12T09:41'))).toEqual({ reason: reason ?? said, date });
});

const [luna, max] = ['Luna', 'Max'].map((name) => readPet({ id: name, name, species: 'dog' })!);
test.each<[string, string[], Partial<AgendaEvent>]>([
  ['Veterinario Luna', ['Luna'], {}],
  ['Luna and Max to the vet', ['Luna', 'Max'], {}],
  ['Luna vacuna de la rabia', ['Luna'], {}],
  ['Veterinario', [], {}],
  ['Llamar al veterinario de Luna', [], {}],
  ['Comida con Luna', [], {}],
  ['Veterinario Luna', [], { done: true }],
  ['Veterinario Luna', [], { date: '2026-05-11T17:00' }],
  ['Veterinario Luna', [], { id: 'filed' }],
])('“%s” in the agenda is a visit of %j', (title, whose, more) => {
  const event = { id: 'e', title, date: '2026-05-18T17:00', ...more } as AgendaEvent;
  const filed = [readPetAppointment({ id: 'v', petId: 'Luna', agendaId: 'filed' })!];
  const visits = typedVisits(filed, [event], [luna!, max!], '2026-05-12');
  expect(visits.map(({ petId }) => petId)).toEqual(whose);
});

test.each([
  ['Veterinario', 1],
  ['Vacuna de la gripe', 0],
])('with one pet “%s” is %i of its visits', (title, count) => {
  const event = { id: 'e', title, date: '2026-05-18T17:00' } as AgendaEvent;
  expect(typedVisits([], [event], [luna!], '2026-05-12')).toHaveLength(count);
});

test('a visit whose hour is open has none, and stays until midnight', () => {
  const event = {
    id: 'e',
    title: 'Veterinario Luna',
    date: '2026-05-18T09:00',
    placedBy: 'app',
  } as AgendaEvent;
  const visits = typedVisits([], [event], [luna!], '2026-05-18');
  const records = { pets: [luna!], agenda: [event], meds: [], visits };
  const needs = needsOf(luna!, records, new Date('2026-05-18T18:00'));
  expect(needs).toContainEqual(expect.objectContaining({ kind: 'visit', day: '2026-05-18', minutes: null }));
});
