import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { questions, scriptProxy } from '../proxy.fixture';
import { aiSuggestDestinations } from './destinations';
import { _normTime, aiTripItinerary } from './itinerary';
import { aiPlaceReasons } from './placeReasons';
import { aiTripPlan } from './trip';
import { aiTripPriceRanges } from './tripPrices';
import { aiTripTips } from './tripTips';

/**
 * A complete visit with a cost of 10; fields in more come last and so replace the defaults.
 */
const block = (placeQuery: string, more = {}) => ({
  time: '9:00',
  title: 'Visita',
  kind: 'sight',
  placeQuery,
  cost: '10 €',
  ...more,
});
/**
 * Each argument after the name is one day's blocks, and the days are numbered from 1.
 */
const city = (name: string, ...days: object[][]) => ({
  segments: [{ city: name, days: days.map((blocks, at) => ({ day: at + 1, blocks })) }],
});

test('a trip is asked for city by city, and no place comes twice', async () => {
  // One answer for packing and costs, then one for each of the three named cities; the last of
  // them fails. The blank city gets no request, so it has no answer here.
  const sent = scriptProxy(
    { packing: ['DNI', ' '], budgetBreakdown: { food: '300', lodging: -1 } },
    city('Madrid', [block('Museo del Prado Madrid'), block('', { kind: 'FOOD ' })], [block('Prado museo')]),
    city(
      'Lisbon',
      [block('Torre de Belém', { kind: 'Museum', cost: 'x' })],
      [block('Alfama')],
      [block('Sintra')],
    ),
    { status: 500 },
  );
  const trip = await aiTripItinerary({
    segments: [
      { city: ' Madrid ', days: 2 },
      { city: 'Lisboa', days: 1.6 },
      { city: 'Oporto' },
      { city: ' ' },
    ],
    avoid: ['Alfama, Lisboa'],
    feature: 'trip-plan',
  });
  // toMatchObject compares the length of arrays, so the missing second day of Madrid is checked
  // too: "Prado museo" is the Prado again in other words. The day budget of 20 is two blocks of 10
  // each, and the cost "x" counts as 0.
  expect(trip?.segments).toMatchObject([
    { city: 'Madrid', days: [{ day: 1, dayBudget: 20, blocks: [{ time: '09:00' }, { kind: 'food' }] }] },
    { city: 'Lisboa', days: [{ day: 1, dayBudget: 0, blocks: [{ kind: 'activity' }] }] },
  ]);
  // The failed request for Oporto marks the trip as partial instead of losing the cities that
  // worked.
  expect(trip).toMatchObject({
    _partial: true,
    packing: ['DNI'],
    budgetBreakdown: { food: 300, lodging: 0 },
  });
  // The question for Lisboa carries the caller's list and what Madrid answered. "Visita" is there
  // because that block has no placeQuery, so its title stands in.
  expect(questions(sent)[2]).toMatch(
    /NO repitas.*Alfama, Lisboa; Museo del Prado Madrid; Visita; Prado museo/s,
  );
  // The feature goes out with the first request only, not once for each city.
  expect(sent.map(({ body }) => body.feature)).toEqual(['trip-plan', undefined, undefined, undefined]);
});

test('a part of a trip is planned with the packing list and costs of the whole', async () => {
  const sent = scriptProxy({}, city('Roma', [block('Coliseo')]));
  const segments = [{ city: 'Roma', days: 2 }];
  await aiTripItinerary({ segments, route: [{ city: 'Roma', days: 9 }] });
  // The first question takes 9 days from the route, the second 2 from the segment.
  expect(questions(sent).map((question) => /Roma \((\d+) día/.exec(question)?.[1])).toEqual(['9', '2']);
});

test('without a city nothing is asked; without a day there is no trip', async () => {
  const sent = scriptProxy();
  expect(await aiTripItinerary({ segments: [{ city: '' }] })).toBeNull();
  expect(sent).toHaveLength(0);
  expect(await aiTripItinerary({ segments: [{ city: 'Roma' }] })).toBeNull();
});

// Covers seconds, 12-hour clocks with midnight as 00, and a range, which gives its start: the "a"
// in "12:30 a 14:00" must not be read as a.m.
test.each([
  ['7:05', '07:05'],
  ['19:45:00', '19:45'],
  ['9:30am', '09:30'],
  ['7:30 PM', '19:30'],
  ['12:15 a.m.', '00:15'],
  ['12:30 a 14:00', '12:30'],
  ['24:00', null],
  ['noon', null],
])('the time %s is %s', (said, time) => expect(_normTime(said)).toBe(time));

test('days numbered on from the city before are numbered from 1 again', async () => {
  const days = [2, 3].map((day) => ({ day, blocks: [block(`Sitio ${day}`)] }));
  scriptProxy({}, { segments: [{ city: 'Sevilla', days }] });
  const trip = await aiTripItinerary({ segments: [{ city: 'Sevilla', days: 2 }] });
  expect(trip?.segments[0]?.days).toMatchObject([
    { day: 1, blocks: [{ placeQuery: 'Sitio 2' }] },
    { day: 2, blocks: [{ placeQuery: 'Sitio 3' }] },
  ]);
});

// Zero days falls back to 3 and 12 is cut to 7. The entry with day "x" has neither title nor items
// and is dropped.
test('a plan is made for one to seven days; a failed connection is told', async () => {
  const sent = scriptProxy(
    { itinerary: [{ title: 'Llegada' }, { day: 'x' }] },
    {},
    { status: 429, body: { error: 'Espera' } },
  );
  expect(await aiTripPlan({ destination: 'Roma', days: 0 })).toMatchObject({
    itinerary: [{ day: 1, title: 'Llegada', items: [] }],
  });
  expect(await aiTripPlan({ destination: 'Roma', days: 12 })).toBeNull();
  expect(questions(sent).map((question) => /(\d+) día\(s\)/.exec(question)?.[1])).toEqual(['3', '7']);
  await expect(aiTripPlan({ destination: 'Roma' })).rejects.toThrow('Espera');
});

// A reversed pair is swapped, while [0, 0], a negative minimum and a single number give null. If
// no range is left, the whole answer is null.
test('price ranges are in order, or none', async () => {
  scriptProxy(
    { currency: ' eur', hotel3: [300, 120], hotel4: [0, 0], foodDay: [-5, 10], airbnb: [80] },
    { hotel3: [] },
  );
  expect(await aiTripPriceRanges({ dest: 'Roma' })).toMatchObject({
    currency: 'EUR',
    hotel3: { min: 120, max: 300 },
    hotel4: null,
    foodDay: null,
    airbnb: null,
  });
  expect(await aiTripPriceRanges({ dest: 'Roma' })).toBeNull();
});

test('tips and destinations are cut to length, and incomplete ones are dropped', async () => {
  const tip = { category: 'Clima', title: 'x'.repeat(100) };
  // The first tip has a known category but no text, so it goes; of the 20 others 14 stay. "Clima"
  // with a capital is not a key and becomes "cultura".
  scriptProxy(
    { tips: [{ category: 'clima' }, ...Array(20).fill(tip)] },
    { suggestions: [{ country: 'Italia' }, { city: 'Roma' }] },
  );
  const tips = await aiTripTips({ dest: 'Roma' });
  expect(tips?.tips).toHaveLength(14);
  expect(tips?.tips[0]).toEqual({ category: 'cultura', title: 'x'.repeat(90), body: '' });
  expect((await aiSuggestDestinations())?.suggestions.map((idea) => idea.city)).toEqual(['Roma']);
  await expect(aiSuggestDestinations(), 'nobody answers').rejects.toThrow();
});

// The first mention of a place wins, so Hotel Vud is listed without its later rating. "CAFÉ"
// doesn't equal "Café", so that reason is left out, and an entry without a name isn't asked about.
test('each place is asked about once, and its reason found by its exact name', async () => {
  const sent = scriptProxy({ reasons: { 'Hotel Vud': ' Vistas al lago ', CAFÉ: 'Tarta' } });
  const places = [
    'Hotel Vud',
    { name: 'Hotel Vud', rating: 4.6 },
    { name: 'Café', rating: 4.2 },
    { rating: 5 },
  ];
  expect(await aiPlaceReasons({ places, lang: 'en' })).toEqual({
    reasons: { 'Hotel Vud': 'Vistas al lago' },
  });
  expect(questions(sent)[0]).toMatch(/- Hotel Vud\n- Café \(rating 4\.2\)\n<\//);
});
