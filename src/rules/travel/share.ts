import { round } from '#/core/read';
import type { Lang } from '#/i18n/language';
import { type TripEstimate, targetOf } from './cost';
import { nightsBetween, type Trip } from './record';
import { daysOfTrip } from './route';

// A trip as others get it: a page that anybody can open, and the fund that its companions pay into.

/** A day of the shared page, counted over the whole trip. One of a list made by hand has only its day and title. */
type SharedDay = { d: number; t: string; a?: string[] };

export type SharedTrip = {
  v: 1;
  lang: Lang;
  dest: string;
  start: string;
  nights: number;
  pax: number;
  budget?: {
    total: number;
    cur: string;
    totalUser: number;
    userCur: string;
    flights: number;
    lodging: number;
    food: number;
    activities: number;
  };
  it?: SharedDay[];
  pack?: string[];
};

const MOST_DAYS = 15;
const MOST_STOPS = 5;
const MOST_PACKED = 24;
const cut = (text: string, most: number) => text.trim().slice(0, most);

function sharedDays(trip: Trip): SharedDay[] {
  const planned = daysOfTrip(trip).map(({ number, theme, blocks }) => ({
    d: number,
    t: cut(theme, 80),
    a: blocks
      .map(({ title, placeQuery }) => cut(title || placeQuery, 70))
      .filter(Boolean)
      .slice(0, MOST_STOPS),
  }));
  const byHand = [...trip.itinerary]
    .sort((a, b) => a.day - b.day)
    .map(({ day, title }) => ({ d: day, t: cut(title, 80) }));
  const days: SharedDay[] = planned.length ? planned : byHand;
  return days.slice(0, MOST_DAYS).filter(({ t, a }) => t || a?.length);
}

export type Sharing = {
  lang: Lang;
  /** In the user's money. */
  estimate?: TripEstimate | null;
  /** The sign of the user's money. */
  symbol?: string;
};

export function sharedTrip(trip: Trip, { lang, estimate, symbol = '$' }: Sharing): SharedTrip {
  const days = sharedDays(trip);
  const pack = trip.packing.map(({ label }) => label.trim()).filter(Boolean);
  const { total = 0, currency = '', flights = 0, lodging = 0, food = 0, activities = 0 } = estimate ?? {};
  return {
    v: 1,
    lang,
    dest: trip.dest.slice(0, 80),
    start: trip.startISO,
    nights: nightsBetween(trip.startISO, trip.endISO),
    pax: trip.travelers || 1,
    ...(total > 0 && {
      budget: {
        total: round(total),
        cur: currency,
        totalUser: round(total),
        userCur: symbol,
        flights: round(flights),
        lodging: round(lodging),
        food: round(food),
        activities: round(activities),
      },
    }),
    ...(days.length > 0 && { it: days }),
    ...(pack.length > 0 && { pack: pack.slice(0, MOST_PACKED) }),
  };
}

/** Longer addresses are refused by servers on the way. */
const LONGEST_LINK = 8000;

/**
 * The link to a page that shows the trip. All of it stands behind the "#", which browsers don't send: the site's logs would
 * otherwise tell when nobody is at home. A long one loses the end of its packing list first, then activities.
 */
export function shareLink(site: string, trip: Trip, sharing: Sharing): string {
  const shared = sharedTrip(trip, sharing);
  const written = () =>
    `${site.replace(/\/+$/, '')}/viaje.html#d=${encodeURIComponent(JSON.stringify(shared))}`;
  const isLong = () => written().length > LONGEST_LINK;
  while (shared.pack?.length && isLong()) shared.pack.pop();
  if (!shared.pack?.length) delete shared.pack;
  while (isLong()) {
    const longest = Math.max(0, ...(shared.it ?? []).map(({ a }) => a?.length ?? 0));
    const day = longest > 1 && shared.it?.findLast(({ a }) => a?.length === longest);
    if (day) day.a?.pop();
    else if (!shared.it?.pop()) break;
  }
  return written();
}

/** The fund that those who travel together pay into. */
export const fundOf = (trip: Trip, currency: string) => ({
  title: trip.dest.trim() || 'Viaje',
  payload: {
    budgetTarget: round(targetOf(trip), 2),
    currency,
    dest: trip.dest.trim(),
    startISO: trip.startISO,
    endISO: trip.endISO,
    travelers: trip.travelers || 1,
    fromTripId: trip.id,
  },
});

export const isShared = ({ communityItemId, communityGroupId }: Trip): boolean =>
  Boolean(communityItemId && communityGroupId);
