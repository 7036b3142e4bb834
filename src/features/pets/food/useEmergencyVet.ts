import { useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { getCoords } from '#/services/location';
import { findNearbyVets, type NearbyVet } from '#/services/nearbyVets';

const RADIUS_KM = 25;
/** A location from this time is still good enough. */
const RECENT_MS = 10 * 60_000;

/**
 * The nearest emergency vet with a phone number. Null until one is found. If the location is unknown, the app doesn't
 * ask for it, because that would cost time in an emergency.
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
