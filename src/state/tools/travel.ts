import { dayKey } from '#/core/days';
import { dayName } from '#/i18n/dayName';
import { pick } from '#/i18n/pick';
import { inOrder } from '#/rules/travel/order';
import { addLooseStop, addTrip } from '../actions/travel';
import { type Asked, done, ownerOf, type WriteTool } from './tool';

const TEXTS = [
  'tripType',
  'transport',
  'accommodation',
  'notes',
  'pace',
  'foodieLevel',
  'budgetLevel',
  'mobility',
];
const LISTS = ['itinerary', 'packing', 'checklist', 'interests', 'hotels', 'restaurants', 'attractions'];
const RECORDS = ['budget', 'aiItinerary', 'placeReasons'];

/** What was said of a trip, without the fields that were left open. */
function saidOf(asked: Asked): Record<string, unknown> {
  const those = (names: readonly string[], read: (name: string) => unknown) =>
    names.filter((name) => asked.has(name)).map((name) => [name, read(name)] as const);
  return Object.fromEntries([
    ...those(TEXTS, (name) => asked.text(name)),
    ...those(['travelers'], (name) => asked.number(name)),
    ...those(['budgetTarget'], (name) => asked.money(name)),
    ...those(LISTS, (name) => asked.list(name)),
    ...those(RECORDS, (name) => asked.record(name)),
  ]);
}

export const travel: Record<string, WriteTool> = {
  'travel.createTrip': {
    module: 'travel',
    name: { es: 'Crear un viaje', en: 'Create a trip' },
    params: {
      dest: 'string',
      startISO: 'date',
      endISO: 'date',
      tripType: 'string',
      transport: 'string',
      accommodation: 'string',
      notes: 'string',
      pace: 'string',
      foodieLevel: 'string',
      mobility: 'string',
      budgetLevel: 'string',
      budgetTarget: 'money',
      travelers: 'number',
      itinerary: 'list',
      packing: 'list',
      checklist: 'list',
      interests: 'list',
      hotels: 'list',
      restaurants: 'list',
      attractions: 'list',
    },
    plan(asked, app) {
      const dest = asked.need('dest', 'destination required');
      const start = asked.dayOrNone('startISO');
      return {
        say:
          pick(`Crear el viaje a ${dest}`, `Create the trip to ${dest}`) +
          (start ? ` · ${dayName(start)}` : ''),
        run() {
          const trip = addTrip(app, {
            ...saidOf(asked),
            dest,
            startISO: start,
            endISO: asked.dayOrNone('endISO'),
            source: 'coach',
          });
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
      // Of several trips to the same city, and where none is named, the next one is meant.
      const trip = ownerOf(inOrder(app.trips, dayKey()), asked.text('tripId'), ({ dest }) => dest, {
        why: 'no trip to add to',
        unknown: 'trip not found',
      });
      const day = asked.dayOrNone('dayISO');
      return {
        say: `${place} · ${trip.dest}${day ? ` · ${dayName(day)}` : ''}`,
        run() {
          const id = addLooseStop(app, trip.id, { title: place, date: day, note: asked.text('note') });
          return done(`"${place}" añadido al viaje`, `"${place}" added to the trip`, id);
        },
      };
    },
  },
};
