import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { getCoords } from '#/services/location';
import { findNearbyVets, type NearbyVet } from '#/services/nearbyVets';

const RADIUS_KM = 25;
/** Nobody has gone far since then. */
const RECENT_MS = 10 * 60_000;

/**
 * The nearest clinic that takes emergencies and has a phone, for as long as one may be needed. Null until it is found, and
 * where the position isn't known: nobody is asked for it in the middle of an emergency.
 */
export function useEmergencyVet(isNeeded: boolean): NearbyVet | null {
  const [vet, setVet] = useState<NearbyVet | null>(null);
  useEffect(() => {
    if (!isNeeded) return;
    let isHere = true;
    const look = async () => {
      const coords = await getCoords({ ask: false, recent: RECENT_MS });
      const { vets } = coords ? await findNearbyVets({ ...coords, radiusKm: RADIUS_KM }) : { vets: [] };
      if (isHere) setVet(vets.find(({ emergency, phone }) => emergency && phone) ?? null);
    };
    look().catch(noteFailure);
    return () => {
      isHere = false;
    };
  }, [isNeeded]);
  return isNeeded ? vet : null;
}
