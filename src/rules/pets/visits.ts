import { remember } from '#/core/remember';
import { fold } from '#/core/text';
import type { AgendaEvent } from '#/rules/agenda/record';
import type { Pet, PetAppointment } from './record';

/**
 * The visits to the vet as the agenda has them. A visit that was filed there takes its time from its event, and is gone
 * when somebody deletes that.
 */
export const visitsOf = remember(
  (visits: readonly PetAppointment[], agenda: readonly AgendaEvent[]): PetAppointment[] =>
    visits.flatMap((visit) => {
      if (!visit.agendaId) return [visit];
      const event = agenda.find(({ id }) => id === visit.agendaId);
      if (!event) return [];
      const whenISO = event.date || null;
      return [whenISO === visit.whenISO ? visit : { ...visit, whenISO }];
    }),
);

/** Whose visit it is: the first pet of that name, or the only one there is. */
export function matchPetId(name: string, pets: readonly Pick<Pet, 'id' | 'name'>[]): string | null {
  const named = pets.find((pet) => fold(pet.name) === fold(name));
  return named?.id ?? (pets.length === 1 ? pets[0]!.id : null);
}
