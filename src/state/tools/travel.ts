import { recordId } from '#/core/ids';
import { withFirst } from '#/core/lists';
import { isRecord, readNumber, readText, recordsOf, round, textList, textOr } from '#/core/read';
import { dayName } from '#/i18n/dayName';
import { pick } from '#/i18n/pick';
import type { Trip } from '#/rules/travel/record';
import { type Asked, done, ownerOf, type WriteTool } from './tool';

const ITINERARY_TYPES = ['flight', 'hotel', 'activity', 'food', 'transport'];

const TRIP_TEXTS = [
  'tripType',
  'transport',
  'accommodation',
  'notes',
  'pace',
  'foodieLevel',
  'budgetLevel',
  'mobility',
] as const;

/** A whole trip out of a plan; what a plan leaves open is no field of it. */
function tripOf(asked: Asked, dest: string): Trip {
  const ticks = (name: string) =>
    asked
      .list(name)
      .map((item) => textOr(isRecord(item) ? (item.label ?? item.name) : item))
      .filter(Boolean)
      .map((label) => ({ id: recordId('ck'), label, done: false }));
  const places = (name: string) => asked.records(name).filter((place) => readText(place.name));
  const budget = asked.record('budget');
  const [target, travelers] = [asked.number('budgetTarget'), asked.number('travelers')];
  return {
    id: recordId('trip'),
    dest,
    startISO: asked.dayOrNone('startISO') ?? '',
    endISO: asked.dayOrNone('endISO') ?? '',
    itinerary: asked
      .records('itinerary')
      .map(({ day, type, title }, at) => ({
        id: recordId('itin'),
        day: round(readNumber(day) ?? at + 1),
        type: ITINERARY_TYPES.includes(String(type)) ? String(type) : 'activity',
        title: textOr(title),
      }))
      .filter(({ title }) => title),
    budget: {
      categories: recordsOf(budget.categories).map(({ name, amount }) => ({
        id: recordId('cat'),
        name: textOr(name),
        amount: readNumber(amount) ?? 0,
      })),
    },
    packing: ticks('packing'),
    checklist: ticks('checklist'),
    ...(target && { budgetTarget: target }),
    ...(travelers !== null && { travelers }),
    ...Object.fromEntries(TRIP_TEXTS.flatMap((name) => (asked.text(name) ? [[name, asked.text(name)]] : []))),
    interests: textList(asked.list('interests')),
    place: null,
    segments: [],
    aiItinerary: asked.has('aiItinerary') ? asked.record('aiItinerary') : null,
    hotels: places('hotels'),
    restaurants: places('restaurants'),
    attractions: places('attractions'),
    placeReasons: asked.record('placeReasons'),
    source: 'coach',
    createdAt: new Date().toISOString(),
  };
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
      budgetTarget: 'number',
      travelers: 'number',
      itinerary: 'list',
      packing: 'list',
      checklist: 'list',
      interests: 'list',
      hotels: 'list',
      restaurants: 'list',
      attractions: 'list',
    },
    place: 'Travel',
    plan(asked, app) {
      const dest = asked.need('dest', 'destination required');
      const start = asked.dayOrNone('startISO');
      return {
        say:
          pick(`Crear el viaje a ${dest}`, `Create the trip to ${dest}`) +
          (start ? ` · ${dayName(start)}` : ''),
        run() {
          const trip = tripOf(asked, dest);
          app.setTrips((trips) => withFirst(trips, trip));
          return done(`Viaje a ${dest} creado`, `Trip to ${dest} created`, trip.id);
        },
      };
    },
  },
  'travel.addStop': {
    module: 'travel',
    name: { es: 'Añadir una parada al viaje', en: 'Add a stop to a trip' },
    params: { place: 'string', tripId: 'string', dayISO: 'date', note: 'string' },
    place: 'Travel',
    plan(asked, app) {
      const place = asked.need('place', 'place required');
      const trip = ownerOf(app.trips, asked.text('tripId'), ({ dest }) => dest, {
        why: 'no trip to add to',
        unknown: 'trip not found',
      });
      const day = asked.dayOrNone('dayISO');
      return {
        say: `${place} · ${textOr(trip.dest)}${day ? ` · ${dayName(day)}` : ''}`,
        run() {
          const stop = {
            id: recordId('stop'),
            place,
            note: asked.text('note'),
            source: 'coach',
            ...(day && { dayISO: day }),
          };
          app.setTrips((trips) =>
            trips.map((one) =>
              one.id === trip.id
                ? { ...one, itinerary: [...(Array.isArray(one.itinerary) ? one.itinerary : []), stop] }
                : one,
            ),
          );
          return done(`"${place}" añadido al viaje`, `"${place}" added to the trip`, stop.id);
        },
      };
    },
  },
};
