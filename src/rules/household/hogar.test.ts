import { expect, test } from 'vitest';
import type { AgendaEvent } from '#/rules/agenda/record';
import { readPet, readPetAppointment } from '#/rules/pets/record';
import { buildHogarState } from './hogar';

test('a visit to the vet is what a pet needs next, until its day has passed', () => {
  const pets = [readPet({ id: 'p', name: 'Toby', species: 'dog' })!];
  const visits = [
    readPetAppointment({ id: 'v', petId: 'p', reason: 'Vacuna', whenISO: '2026-05-18T10:00' })!,
  ];
  const next = (day: string) =>
    buildHogarState({ cleaning: [], vehicles: [], agenda: [], school: [], pets, visits }, day).nextPetCare;
  expect(next('2026-05-16')).toEqual({ title: 'Vacuna', daysLeft: 2 });
  expect(next('2026-05-19')).toBeNull();
  const typed = { id: 'e', title: 'Veterinario', date: '2026-05-15T10:00' } as AgendaEvent;
  expect(
    buildHogarState({ cleaning: [], vehicles: [], agenda: [typed], school: [], pets, visits }, '2026-05-12')
      .nextPetCare,
  ).toEqual({ title: 'Veterinario', daysLeft: 3 });
});
