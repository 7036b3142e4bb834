import { fold } from '#/core/text';
import type { ItineraryBlock, Trip, TripPlace } from './record';

// Which names may leave the device to look for a photo: those that a map or the AI has for a place. What the user typed
// may be anything, the street of a friend included.

/** A city that a map has found. A point is found for addresses, too; those have a number in them. */
export function knownCity(trip: Trip, city: string): string | null {
  if (!city || /\d/.test(city)) return null;
  const own = trip.segments.find((one) => fold(one.city) === fold(city));
  const isFound = Boolean(own?.place) || (Boolean(trip.place) && fold(trip.dest) === fold(city));
  return isFound ? city : null;
}

export type Named = { name: string; city?: string };

/** A stop is looked for by the AI's own words. */
export const namedStop = (trip: Trip, { placeQuery }: ItineraryBlock, city: string): Named | null =>
  placeQuery ? { name: placeQuery, city: knownCity(trip, city) ?? undefined } : null;

export const namedPlace = (trip: Trip, { name, isOwn, lat }: TripPlace): Named | null =>
  isOwn || !Number.isFinite(lat) ? null : { name, city: knownCity(trip, trip.dest) ?? undefined };

export const namedTrip = (trip: Trip): Named | null => {
  const city = knownCity(trip, trip.dest);
  return city ? { name: city } : null;
};
