import { round } from '#/core/read';

type Located = { lat: number | null; lng: number | null; rating: number | null };
type Point = { lat: number; lng: number };

const EARTH_DIAMETER_KM = 12_742;
const FARTHEST_KM = 15;
const USUAL_RATING = 3.5;
/** Each kilometre takes this much off a place's rating. */
const STARS_A_KM = 0.35;

/** The distance in a straight line, by the haversine formula. */
export function haversineKm(from: Point, to: Point): number {
  const rad = (degrees: number) => (degrees * Math.PI) / 180;
  const half = (a: number, b: number) => Math.sin(rad(b - a) / 2) ** 2;
  const a = half(from.lat, to.lat) + Math.cos(rad(from.lat)) * Math.cos(rad(to.lat)) * half(from.lng, to.lng);
  return EARTH_DIAMETER_KM * Math.asin(Math.sqrt(Math.min(1, a)));
}

/** Places around a point: good ones first, as long as they are near. Those without a position come last. */
export function rankPlacesNear<Place extends Located>(
  places: readonly Place[],
  from: Point,
  maxKm = FARTHEST_KM,
): (Place & { distanceKm: number | null })[] {
  const measured = places.map((place) => {
    const { lat, lng } = place;
    const km = lat === null || lng === null ? null : haversineKm(from, { lat, lng });
    const score = (place.rating ?? USUAL_RATING) - STARS_A_KM * (km ?? 0);
    return { place, km, score };
  });
  const near = measured.filter(({ km }) => km !== null && km <= maxKm);
  const somewhere = measured.filter(({ km }) => km === null);
  return [
    ...near.sort((a, b) => b.score - a.score || a.km! - b.km!),
    ...somewhere.sort((a, b) => (b.place.rating ?? 0) - (a.place.rating ?? 0)),
  ].map(({ place, km }) => ({ ...place, distanceKm: km === null ? null : round(km, 1) }));
}
