import { addDays } from '#/core/days';
import { readTrip } from '#/rules/travel/record';
import type { Area } from '.';

/** The days in Edinburgh: a theme for each, and its stops with time, kind, duration and cost. */
const EDINBURGH = [
  [
    ['Llegar sin prisa', 'An easy arrival'],
    ['16:00', 'activity', 60, 0, 'Paseo por la Royal Mile', 'A walk down the Royal Mile', 'Royal Mile'],
    ['20:00', 'food', 90, 24, 'Cena en Grassmarket', 'Dinner in Grassmarket', 'Grassmarket'],
  ],
  [
    ['El castillo', 'The castle'],
    ['10:00', 'sight', 150, 19, 'Castillo de Edimburgo', 'Edinburgh Castle', 'Edinburgh Castle'],
    ['13:30', 'food', 60, 15, 'Comer en Princes Street', 'Lunch in Princes Street', 'Princes Street Gardens'],
    ['16:00', 'culture', 90, 0, 'Museo de la Infancia', 'Museum of Childhood', 'Museum of Childhood'],
  ],
  [
    ['El volcán', 'The volcano'],
    ['10:30', 'activity', 180, 0, 'Subida a Arthur’s Seat', 'Up to Arthur’s Seat', 'Arthur’s Seat'],
    ['13:30', 'rest', 60, 8, 'Picnic en Holyrood', 'Picnic in Holyrood', 'Holyrood Park'],
  ],
  [
    ['Por si llueve', 'In case it rains'],
    ['10:00', 'culture', 150, 0, 'Museo Nacional', 'National Museum', 'National Museum of Scotland'],
    [
      '17:00',
      'food',
      45,
      6,
      'Chocolate en Victoria Street',
      'Hot chocolate in Victoria Street',
      'Victoria Street',
    ],
  ],
  [
    ['El mar', 'The sea'],
    ['11:00', 'photo', 180, 0, 'Playa de Portobello', 'Portobello Beach', 'Portobello Beach'],
  ],
  [
    ['La última vuelta', 'One last walk'],
    ['10:00', 'sight', 90, 0, 'Dean Village', 'Dean Village', 'Dean Village'],
    ['12:00', 'shopping', 45, 12, 'Galletas para la abuela', 'Shortbread for grandma', 'Jenners'],
  ],
] as const;

const PACKING = [
  ['Pasaportes', 'Passports', 1],
  ['Chubasqueros', 'Raincoats', 1],
  ['Botas de agua', 'Wellies', 0],
  ['Adaptador', 'Adapter', 1],
  ['Jerséis', 'Jumpers', 0],
  ['El conejo de Vega', 'Vega’s rabbit', 0],
] as const;

const TO_DO = [
  ['Comprar los vuelos', 'Buy the flights', 0],
  ['Reservar el hotel', 'Book the hotel', 1],
  ['Sacar el pasaporte de Vega', 'Get Vega’s passport', 0],
  ['Pedir los días en el trabajo', 'Ask for the days off', 1],
  ['Dejar a Lola con la abuela', 'Take Lola to grandma’s', 0],
] as const;

export const travel: Area = ({ today, say }) => {
  const ticks = (items: readonly (readonly [string, string, 0 | 1])[]) =>
    items.map(([es, en, done]) => ({ id: `tick_${es}`, label: say(es, en), done: Boolean(done) }));
  const edinburgh = {
    id: 'trip_edinburgh',
    dest: say('Edimburgo', 'Edinburgh'),
    origin: 'Madrid',
    startISO: addDays(today, 44),
    endISO: addDays(today, 49),
    travelers: 3,
    tripType: 'family',
    interests: ['history', 'nature'],
    pace: 'relaxed',
    packing: ticks(PACKING),
    checklist: ticks(TO_DO),
    place: { lat: 55.95, lng: -3.19 },
    aiItinerary: {
      generatedAt: 1,
      segments: [
        {
          city: say('Edimburgo', 'Edinburgh'),
          days: EDINBURGH.map(([theme, ...stops], at) => ({
            day: at + 1,
            theme: say(theme[0], theme[1]),
            blocks: stops.map(([time, kind, durationMin, cost, es, en, placeQuery]) => ({
              time,
              kind,
              durationMin,
              cost,
              title: say(es, en),
              placeQuery,
            })),
          })),
        },
      ],
    },
  };
  const others = [
    {
      id: 'trip_asturias',
      dest: 'Asturias',
      origin: 'Madrid',
      startISO: addDays(today, 88),
      endISO: addDays(today, 97),
      travelers: 4,
      tripType: 'family',
      budgetTarget: 1800,
      packing: ticks([
        ['Bañadores', 'Swimsuits', 1],
        ['Tienda', 'Tent', 0],
      ]),
    },
    {
      id: 'trip_lisbon',
      dest: say('Lisboa', 'Lisbon'),
      startISO: addDays(today, -198),
      endISO: addDays(today, -193),
      travelers: 2,
      tripType: 'city',
    },
  ];
  return { trips: [edinburgh, ...others].flatMap((trip) => readTrip(trip) ?? []) };
};
