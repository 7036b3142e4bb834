import { useMemo } from 'react';
import { MINUTE } from '#/core/days';
import { petsGone } from '#/rules/pets/gone';
import { inTime, needsOf, type PetNeed } from '#/rules/pets/next';
import type { Pet, PetAppointment } from '#/rules/pets/record';
import { visitsOf } from '#/rules/pets/visits';
import { useApp } from '#/state/app';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';

/** The next needs of each pet by its id, and those of all pets in order of time. */
export function useNeeds(): {
  /** Those that have died. Their records stay, and nothing asks for them. */
  gone: readonly Pet[];
  needs: ReadonlyMap<string, readonly PetNeed[]>;
  all: readonly PetNeed[];
  visits: readonly PetAppointment[];
} {
  const { pets, petMeds, petAppointments, agenda, journal, mood } = useApp();
  const today = useToday();
  const minute = Math.floor(useNow().getTime() / MINUTE);
  return useMemo(() => {
    const visits = visitsOf(petAppointments, agenda);
    const now = new Date(minute * MINUTE);
    const gone = petsGone({ pets, journal, mood }, today);
    const needs = new Map(
      pets.map((pet) => [
        pet.id,
        gone.includes(pet) ? [] : needsOf(pet, { pets, agenda, meds: petMeds, visits }, now),
      ]),
    );
    return { gone, needs, all: inTime([...needs.values()].flat()), visits };
  }, [pets, petMeds, petAppointments, agenda, journal, mood, today, minute]);
}
