import { addDays, type DayKey } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { t } from '#/i18n/t';
import {
  clampDays,
  costOf,
  type ItineraryBlock,
  type ItineraryDay,
  type ItineraryPlan,
  type ItinerarySegment,
  nightsBetween,
  type PlannedSegment,
  type Trip,
  type TripSegment,
} from './record';

// Which cities a trip leads to, for how many days, and which of those days have a plan.

/** Stands for a trip's only city, which has no entry of its own. */
export const ONLY_CITY = 'synthetic';

/** Whether the only city of a trip has stops on the day after so many nights. */
export const isLastDayPlanned = ({ aiItinerary }: Pick<Trip, 'aiItinerary'>, nights: number): boolean =>
  aiItinerary?.segments[0]?.days.some(({ day, blocks }) => day === nights + 1 && blocks.length > 0) ?? false;

/**
 * The nights of a trip, and the day of departure where it came with one or something is planned for it. Without dates,
 * the days that its plan has.
 */
const daysOf = (trip: Trip): number => {
  if (!trip.startISO || !trip.endISO) return clampDays(trip.aiItinerary?.segments[0]?.days.at(-1)?.day ?? 1);
  const nights = nightsBetween(trip.startISO, trip.endISO);
  return clampDays(nights + (trip.withLastDay || isLastDayPlanned(trip, nights) ? 1 : 0));
};

/** The cities that a trip is planned over. */
export function citiesOf(trip: Trip): TripSegment[] {
  if (trip.segments.length) return trip.segments;
  const { dest: city, startISO, endISO, place } = trip;
  return city ? [{ id: ONLY_CITY, city, days: daysOf(trip), startISO, endISO, place }] : [];
}

export const planOf = (trip: Trip): PlannedSegment[] =>
  citiesOf(trip).map(({ city, days }) => ({ city, days: clampDays(days) }));

export const totalDays = (plan: readonly PlannedSegment[]): number => sum(plan.map(({ days }) => days));

/** The day on which one arrives in a city, by its place in the trip; empty without a date. */
export const arrivalIn = (trip: Trip, at: number): DayKey | '' =>
  trip.segments[at]?.startISO ||
  (trip.startISO && addDays(trip.startISO, totalDays(planOf(trip).slice(0, at))));

/**
 * The city where one is on a day of a trip: the one in whose nights it lies, on the last day the last one. The first one
 * before the trip.
 */
export function cityOn(trip: Trip, day: DayKey): string {
  const cities = citiesOf(trip);
  const here = trip.startISO ? cities.findLast((_, at) => arrivalIn(trip, at) <= day) : null;
  return (here ?? cities[0])?.city ?? trip.dest;
}

/** What a day of a trip is called: by its city, or "Viaje sin destino". */
export const tripNameOn = (trip: Trip, day: DayKey): string => cityOn(trip, day) || t('travel.untitled');

/** A name for each stay. A trip may come back to a city: that is then another stay. */
const staysOf = (cities: readonly { city: string }[]): string[] =>
  cities.map(({ city }, at) => {
    const before = cities.slice(0, at).filter((one) => fold(one.city) === fold(city));
    return `${fold(city)} ${before.length}`;
  });

/** The days of a stay. A city that was renamed keeps its days: they are then found by its place in the order. */
export const segmentAt = (
  itinerary: ItineraryPlan | null,
  plan: readonly { city: string }[],
  at: number,
): ItinerarySegment | undefined => {
  const segments = itinerary?.segments ?? [];
  const [made, planned] = [staysOf(segments), staysOf(plan)];
  const named = segments[made.indexOf(planned[at] ?? '')];
  return named ?? (planned.includes(made[at] ?? '') ? undefined : segments[at]);
};

const plannedDays = (itinerary: ItineraryPlan | null, plan: readonly PlannedSegment[], at: number) =>
  new Set(
    segmentAt(itinerary, plan, at)
      ?.days.filter(({ blocks }) => blocks.length)
      .map(({ day }) => day),
  );

/** Days of one city that are asked for together. */
export type Batch = { at: number; city: string; days: number[] };

/** Few enough for an answer that arrives whole, and soon. */
export const BATCH_DAYS = 2;

/** The days that are still missing, in the order of the trip. */
export function missingBatches(
  itinerary: ItineraryPlan | null,
  plan: readonly PlannedSegment[],
  most = BATCH_DAYS,
): Batch[] {
  return plan.flatMap(({ city, days }, at) => {
    const there = plannedDays(itinerary, plan, at);
    const batches: Batch[] = [];
    for (let day = 1; day <= days; day++) {
      if (there.has(day)) continue;
      const last = batches.at(-1);
      if (last && last.days.length < most && last.days.at(-1) === day - 1) last.days.push(day);
      else batches.push({ at, city, days: [day] });
    }
    return batches;
  });
}

/** How many of the planned days there are. */
export const countMade = (itinerary: ItineraryPlan | null, plan: readonly PlannedSegment[]): number =>
  totalDays(plan) - sum(missingBatches(itinerary, plan).map(({ days }) => days.length));

const nothingYet = (): ItineraryPlan => ({
  segments: [],
  packing: [],
  budgetBreakdown: { transport: 0, lodging: 0, food: 0, activities: 0 },
  tips: [],
  generatedAt: Date.now(),
});

/** The itinerary with these days of a city. Days that were there are replaced, and cities stay in their order. */
export function withDays(
  itinerary: ItineraryPlan | null,
  plan: readonly PlannedSegment[],
  at: number,
  days: readonly ItineraryDay[],
): ItineraryPlan {
  const before = itinerary ?? nothingYet();
  const target = segmentAt(before, plan, at);
  const fresh = days.filter(({ blocks }) => blocks.length);
  const numbers = new Set(fresh.map(({ day }) => day));
  const segment = {
    city: target?.city ?? plan[at]?.city ?? '',
    days: [...(target?.days ?? []).filter(({ day }) => !numbers.has(day)), ...fresh].sort(
      (a, b) => a.day - b.day,
    ),
  };
  const [made, planned] = [staysOf(before.segments), staysOf(plan)];
  const all = before.segments.map((one, position) => {
    const place = planned.indexOf(made[position]!);
    return { one, place: place < 0 ? position : place };
  });
  const segments = [...all.filter(({ one }) => one !== target), { one: segment, place: at }]
    .sort((a, b) => a.place - b.place)
    .map(({ one }) => one);
  return { ...before, segments, generatedAt: Date.now() };
}

export const blocksIn = (itinerary: ItineraryPlan | null): ItineraryBlock[] =>
  (itinerary?.segments ?? []).flatMap(({ days }) => days.flatMap(({ blocks }) => blocks));

const wordsFor = (blocks: readonly ItineraryBlock[]): string[] =>
  blocks.map(({ placeQuery, title }) => placeQuery || title).filter(Boolean);

/** Every place of an itinerary by the words that find it, so that no other day has it again. */
export const placesIn = (itinerary: ItineraryPlan | null): string[] => wordsFor(blocksIn(itinerary));

/** The places that the user has typed into it. */
export const ownPlacesIn = (itinerary: ItineraryPlan | null): string[] =>
  wordsFor(blocksIn(itinerary).filter(({ isOwn }) => isOwn));

export type DatedDay = ItineraryDay & {
  city: string;
  /** Where it stands in the stored itinerary. */
  at: number;
  /** Which of the trip's cities it belongs to. */
  stay: number;
  /** From 1, over the whole trip. */
  number: number;
  date: DayKey | null;
};

/**
 * The days of the itinerary in their order, each with its date. Those that a shortened trip has no room for any more,
 * at its beginning or its end, are left out; they are there again once it is longer.
 */
export const daysOfTrip = rememberFor((trip: Trip): DatedDay[] => {
  const plan = planOf(trip);
  const segments = trip.aiItinerary?.segments ?? [];
  const [made, planned] = [staysOf(segments), staysOf(plan)];
  // Days of a city that the trip doesn't lead to come last.
  let end = totalDays(plan);
  return segments.flatMap(({ city, days }, at) => {
    const known = planned.indexOf(made[at]!);
    const isTaken = made.includes(planned[at] ?? '');
    const stay = known >= 0 ? known : isTaken ? plan.length : at;
    const room = plan[stay]?.days ?? days.length;
    // Earlier cities take their time also where nothing is planned there.
    const before = stay < plan.length ? totalDays(plan.slice(0, stay)) : end;
    if (stay >= plan.length) end += room;
    const own = trip.segments[stay]?.startISO;
    const first = own || (trip.startISO && addDays(trip.startISO, before));
    return days
      .filter(({ day }) => day >= 1 && day <= room)
      .map((day) => ({
        ...day,
        city,
        at,
        stay,
        number: before + day.day,
        date: first ? addDays(first, day.day - 1) : null,
      }));
  });
});

/** Puts a stop where its time belongs; without one it is the last of its day. */
export function withStop(blocks: readonly ItineraryBlock[], stop: ItineraryBlock): ItineraryBlock[] {
  const next = stop.time ? blocks.findIndex(({ time }) => time > stop.time) : -1;
  const at = next < 0 ? blocks.length : next;
  return [...blocks.slice(0, at), stop, ...blocks.slice(at)];
}

/** A day with other stops. Its budget changes by what they cost. */
export const withBlocks = (day: ItineraryDay, blocks: ItineraryBlock[]): ItineraryDay => ({
  ...day,
  blocks,
  dayBudget: day.dayBudget + costOf(blocks) - costOf(day.blocks),
});

/** A new plan with what stays of the old one: the days that are over and, unless it starts afresh, the user's stops. */
export function withKept(
  trip: Trip,
  fresh: ItineraryPlan,
  { today, isAfresh }: { today: DayKey; isAfresh: boolean },
): ItineraryPlan {
  const plan = planOf(trip);
  return daysOfTrip(trip).reduce((next, { day, date, stay, theme, blocks, dayBudget }) => {
    if (stay >= plan.length) return next;
    if (date && date < today) return withDays(next, plan, stay, [{ day, theme, blocks, dayBudget }]);
    const own = isAfresh ? [] : blocks.filter(({ isOwn }) => isOwn);
    if (!own.length) return next;
    const now = segmentAt(next, plan, stay)?.days.find((one) => one.day === day);
    const kept = {
      day,
      theme: now?.theme ?? '',
      blocks: own.reduce(withStop, now?.blocks ?? []),
      dayBudget: (now?.dayBudget ?? 0) + costOf(own),
    };
    return withDays(next, plan, stay, [kept]);
  }, fresh);
}
