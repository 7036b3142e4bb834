import { dayKey } from '#/core/days';
import { isRecord, readText, textOr } from '#/core/read';
import { rank } from '#/core/stats';
import { cut, facts, fold } from '#/core/text';
import {
  TRAVEL_BUDGET_LEVEL,
  TRAVEL_FOODIE,
  TRAVEL_INTERESTS,
  TRAVEL_MOBILITY,
  TRAVEL_PACE,
  TRIP_TYPES,
  type TravelOption,
} from '#/data/travel/options';
import { dayName, dayWithin, onDay } from '#/i18n/dayName';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { inOrder, isPast } from '#/rules/travel/order';
import { readTrip, type Trip } from '#/rules/travel/record';
import { addLooseStop, addTrip, isSamePlace } from '../actions/travel';
import { type Asked, done, refuse, type WriteTool } from './tool';

/** What a trip keeps as one of a few words. */
const CHOICES = {
  tripType: TRIP_TYPES,
  pace: TRAVEL_PACE,
  foodieLevel: TRAVEL_FOODIE,
  budgetLevel: TRAVEL_BUDGET_LEVEL,
  mobility: TRAVEL_MOBILITY,
} as const satisfies Record<string, readonly TravelOption[]>;

const LISTS = ['packing', 'checklist'] as const;
const PLACES = ['hotels', 'restaurants', 'attractions'] as const;
const RECORDS = ['budget', 'aiItinerary', 'placeReasons'] as const;

const idsOf = (options: readonly TravelOption[]) => options.map(({ id }) => id).join('|');

/** "Relajado" is "relaxed": an AI may hand over the word of the user. */
const idTold = (options: readonly TravelOption[], told: unknown): string =>
  options.find(({ labelKey }) =>
    (['es', 'en'] as const).some((lng) => fold(t(labelKey, { lng })) === fold(told)),
  )?.id ?? textOr(told);

const withName = (place: unknown) => (isRecord(place) ? place : { name: readText(place) });
const withTitle = (stop: unknown) => (isRecord(stop) ? stop : { title: readText(stop) });
const nameOf = (thing: unknown) => {
  const { title, place, name } = isRecord(thing) ? thing : { name: thing };
  return textOr(title, textOr(place, textOr(name)));
};

/** What was said of a trip, without the fields that were left open. What is none of a trip's words goes to its notes. */
function saidOf(asked: Asked): Record<string, unknown> {
  const those = (names: readonly string[], read: (name: string) => unknown) =>
    Object.fromEntries(names.filter((name) => asked.has(name)).map((name) => [name, read(name)]));
  const choices = those(Object.keys(CHOICES), (name) =>
    idTold(CHOICES[name as keyof typeof CHOICES], asked.text(name)),
  );
  const interests = asked.list('interests').map((one) => idTold(TRAVEL_INTERESTS, one));
  const read = readTrip(choices)!;
  const others = [
    ...Object.keys(choices).flatMap((name) => (read[name as keyof typeof CHOICES] ? [] : choices[name])),
    ...interests.filter((one) => !readTrip({ interests: [one] })!.interests.length),
  ];
  const notes = [asked.text('notes'), others.join(', ')].filter(Boolean).join('\n');
  return {
    ...those(['transport', 'accommodation'], (name) => asked.text(name)),
    ...choices,
    ...(interests.length && { interests }),
    ...(notes && { notes }),
    ...those(['travelers'], (name) => asked.number(name)),
    ...those(['budgetTarget'], (name) => asked.money(name)),
    ...those(LISTS, (name) => asked.list(name)),
    ...those(PLACES, (name) => asked.list(name).map(withName)),
    ...those(['itinerary'], (name) => asked.list(name).map(withTitle)),
    ...those(RECORDS, (name) => asked.record(name)),
  };
}

/** More of a list isn't written out on the card. */
const MOST_NAMED = 4;
const LONGEST_NOTE = 80;

const named = (list: readonly unknown[]): string => {
  const names = list.map(nameOf).filter(Boolean);
  return names.slice(0, MOST_NAMED).join(', ') + (names.length > MOST_NAMED ? '…' : '');
};

export const travel: Record<string, WriteTool> = {
  'travel.createTrip': {
    module: 'travel',
    name: { es: 'Crear un viaje', en: 'Create a trip' },
    params: {
      dest: 'string',
      startISO: 'date',
      endISO: 'date',
      tripType: `enum:${idsOf(TRIP_TYPES)}`,
      transport: 'string',
      accommodation: 'string',
      notes: 'string',
      pace: `enum:${idsOf(TRAVEL_PACE)}`,
      foodieLevel: `enum:${idsOf(TRAVEL_FOODIE)}`,
      mobility: `enum:${idsOf(TRAVEL_MOBILITY)}`,
      budgetLevel: `enum:${idsOf(TRAVEL_BUDGET_LEVEL)}`,
      budgetTarget: 'money',
      travelers: 'number',
      itinerary: 'list of {title, dayISO, note}',
      packing: 'list of things',
      checklist: 'list of things to do before',
      interests: `list of ${idsOf(TRAVEL_INTERESTS)}`,
      hotels: 'list of {name, address}',
      restaurants: 'list of {name, address}',
      attractions: 'list of {name, address}',
    },
    plan(asked, app) {
      const dest = asked.need('dest', 'destination required');
      const [start, end] = [asked.dayOrNone('startISO'), asked.dayOrNone('endISO')];
      if (start && end && end < start)
        refuse(
          'the trip ends before it starts',
          pick('El viaje acaba antes de empezar.', 'The trip ends before it begins.'),
        );
      const said = saidOf(asked);
      const trip = readTrip({ ...said, dest })!;
      // A process shows its plan beside the card, and it alone says why it chose each place.
      const isPlanned = asked.has('placeReasons');
      const choices = Object.entries(CHOICES).map(([name, options]) => {
        const chosen = (options as readonly TravelOption[]).find(
          ({ id }) => id === trip[name as keyof typeof CHOICES],
        );
        return chosen && t(chosen.labelKey);
      });
      const known = inOrder(app.trips, dayKey()).find(
        (one) => isSamePlace(one.dest, dest) && !isPast(one, dayKey()),
      );
      const since = known?.startISO && ` (${dayName(known.startISO)})`;
      return {
        // No tool changes a trip: who names other dates for one would get a second one.
        caution:
          known &&
          pick(
            `Ya hay un viaje a ${known.dest}${since}: este se suma. Las fechas se cambian en Viajes.`,
            `There is a trip to ${known.dest} already${since}: this one is added. Dates are changed in Travel.`,
          ),
        say: facts(
          pick(`Crear el viaje a ${dest}`, `Create the trip to ${dest}`),
          start && dayName(start),
          end && pick(`hasta ${onDay(end)}`, `until ${dayWithin(end)}`),
          ...(isPlanned
            ? []
            : [
                trip.travelers && t('travel.travelers', { count: trip.travelers }),
                trip.budgetTarget > 0 && fmtMoney(trip.budgetTarget, app.budget.currency),
                ...choices,
                trip.transport,
                trip.accommodation,
                ...[trip.itinerary, ...PLACES.map((name) => trip[name])].map(named),
                ...LISTS.map((name) => named(trip[name].map(({ label }) => label))),
                trip.interests
                  .map((id) => t(TRAVEL_INTERESTS.find((interest) => interest.id === id)!.labelKey))
                  .join(', '),
                cut(trip.notes, LONGEST_NOTE),
              ]),
        ),
        run() {
          // A process adds the departure and the return beside its trip, which name it by this id.
          const id = asked.text('newId') || undefined;
          const trip = addTrip(app, { ...said, id, dest, startISO: start, endISO: end, source: 'coach' });
          return done(`Viaje a ${dest} creado`, `Trip to ${dest} created`, trip.id);
        },
      };
    },
  },
  'travel.addStop': {
    module: 'travel',
    name: { es: 'Añadir una parada al viaje', en: 'Add a stop to a trip' },
    params: { place: 'string', tripId: 'string', dayISO: 'date', note: 'string' },
    plan(asked, app) {
      const place = asked.need('place', 'place required');
      const day = asked.dayOrNone('dayISO');
      const isOutside = ({ startISO, endISO }: Trip) =>
        day !== null && ((startISO !== '' && day < startISO) || (endISO !== '' && day > endISO));
      // Of several trips to the same city, and where none is named, that of this day is meant, or else the next one.
      const trips = rank(inOrder(app.trips, dayKey()), (one) => -Number(isOutside(one)));
      const trip = asked.ownerOf(trips, ({ dest }) => dest, {
        id: 'tripId',
        why: 'no trip to add to',
        unknown: 'trip not found',
      });
      const note = asked.text('note');
      if (day && isOutside(trip))
        refuse(
          'that day is not part of the trip',
          pick(
            `${dayName(day)} no es un día de este viaje (${trip.dest}).`,
            `${dayName(day)} isn’t a day of this trip (${trip.dest}).`,
          ),
        );
      return {
        say: facts(place, trip.dest, day && dayName(day), note),
        run() {
          const id = addLooseStop(app, trip.id, { title: place, date: day, note });
          return done(`"${place}" añadido al viaje`, `"${place}" added to the trip`, id);
        },
      };
    },
  },
};
