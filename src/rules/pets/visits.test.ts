import { expect, test } from 'vitest';
import type { AgendaEvent } from '#/rules/agenda/record';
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
