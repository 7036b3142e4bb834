import { useMemo } from 'react';
import { dayKey, MINUTE } from '#/core/days';
import { inTime, needsOf, type PetNeed } from '#/rules/pets/next';
import { typedVisits, visitsOf } from '#/rules/pets/visits';
import { useApp } from '#/state/app';
import { useNow } from '#/ui/useNow';

/** The next needs of each pet by its id, and those of all pets in order of time. */
export function useNeeds(): {
  needs: ReadonlyMap<string, readonly PetNeed[]>;
  all: readonly PetNeed[];
} {
  const { pets, petMeds, petAppointments, agenda } = useApp();
  const minute = Math.floor(useNow().getTime() / MINUTE);
  return useMemo(() => {
    const now = new Date(minute * MINUTE);
    const visits = [
      ...visitsOf(petAppointments, agenda),
      ...typedVisits(petAppointments, agenda, pets, dayKey(now)),
    ];
    const needs = new Map(
      pets.map((pet) => [pet.id, needsOf(pet, { pets, agenda, meds: petMeds, visits }, now)]),
    );
    return { needs, all: inTime([...needs.values()].flat()) };
  }, [pets, petMeds, petAppointments, agenda, minute]);
}
