/*
 * Turns the answers about a trip into a plan that creates the trip, puts both journeys in the
 * agenda and shows what was found as steps to read. The answers are first settled into wishes with
 * defaults, then the AI and the place search are asked, and generate builds one trip record and
 * the path from the results. A lookup that fails leaves null or an empty list, so the plan gets
 * shorter instead of failing. An id made before the path ties the agenda events to the trip.
 */
import { uid } from '#/core/ids';
import { textList } from '#/core/read';
import { sum } from '#/core/stats';
import { facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { fmtMoney, moneyForOthers } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { readPositive } from '#/rules/money/amount';
import { codeOf } from '#/rules/money/currency';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { waysOf } from '#/rules/travel/stops';
import { aiTripItinerary } from '#/services/ai/prompts/itinerary';
import { aiPlaceReasons } from '#/services/ai/prompts/placeReasons';
import { geocode, hotelsNear, rentalsNear, topRatedNear } from '#/services/places';
import {
  count,
  deed,
  inDays,
  type PathStep,
  type ProcessBlueprint,
  picked,
  shifted,
  tried,
  word,
} from './blueprint';
import { choices, question } from './questions';

/**
 * The texts are functions so that the language is read when a plan is made, not when the module
 * loads. The keys are also the ways that wishesOf accepts, and each needs its own transport note
 * among the translations.
 */
const MOBILITY: Record<string, () => string> = {
  transit: () =>
    pick(
      'sin vehículo propio: prioriza transporte público y apps de transporte locales',
      'no vehicle: prefer public transport and local ride apps',
    ),
  car: () => pick('con vehículo: rutas y parking en coche', 'with a car: driving routes and parking'),
  walk: () => pick('a pie: prioriza zonas caminables', 'on foot: prefer walkable areas'),
};

const MOST_PACKED = 24;
const MOST_DAYS_SHOWN = 7;
/**
 * Each name serves twice, as a key of the AI's cost breakdown and as part of a translation key.
 * The order here is the order in the budget and the notes.
 */
const BUDGET_PARTS = ['transport', 'lodging', 'food', 'activities'] as const;
const CHECKS = [
  'docs',
  'lodging',
  'dining',
  'money',
  'data',
  'charger',
  'insurance',
  'apps',
  'checkin',
  'meds',
  'weather',
];

type Rated = { name: string | null; rating: number | null };
/**
 * At most three places are named. One without a rating, or with a rating of 0, stands by its name
 * alone.
 */
const inWords = (places: readonly Rated[]): string =>
  facts(
    ...places
      .slice(0, 3)
      .map(({ name, rating }) => (name && rating ? `${name} ★${figure(rating, 1)}` : name)),
  );

/** Hotels, restaurants and car rentals near a city; whatever can't be found is left out. */
async function placesOf(city: string, lodging: string | undefined, byCar: boolean) {
  // The point has to come first because the searches below take it over. If it can't be found,
  // spreading null adds nothing, and they go by the city's name alone.
  const point = await tried(() => geocode(city));
  const where = { city, ...point };
  // The searches run side by side. Each has its own tried, so one that fails gives null without
  // costing the others their results. Rentals are only looked for when the trip is by car.
  const [hotels, restaurants, rentals] = await Promise.all([
    tried(() => hotelsNear({ ...where, interest: lodging, limit: 6 })),
    tried(() => topRatedNear({ ...where, type: 'restaurant', limit: 6 })),
    byCar ? tried(() => rentalsNear({ ...where, limit: 4 })) : null,
  ]);
  return { hotels: hotels ?? [], restaurants: restaurants ?? [], rentals: rentals ?? [] };
}

/** The answers, with what follows from them. A trip without a date begins in a week. */
function wishesOf(answers: QuestionnaireAnswers) {
  // Both are at least 1, even if the answer was 0 or negative.
  const [nights, travelers] = [count(answers.nights, 2), count(answers.travelers, 2)];
  const start = word(answers.start) || inDays(7, '08:00');
  const interests = picked(answers.interests);
  const budgetLevel = word(answers.budget, 'mid');
  const mobility = word(answers.mobility, 'transit');
  // The end follows from the start: 3 nights from the 10th at 09:00 end on the 13th at 09:00, or
  // at 18:00 if the start has no hour. Without a start the trip runs from day 7 at 08:00 to day 7
  // + nights at 18:00. An unknown mobility becomes "walk" in way, so lookups by way can't miss.
  // For lodging a low budget wins over interests, and "beachRelax" comes before "wellness"
  // whatever the order of the answers; it may stay undefined.
  return {
    nights,
    travelers,
    start,
    interests,
    budgetLevel,
    mobility,
    dest: word(answers.dest, t('process.bp.trip.fallback.dest')),
    end: word(answers.start) ? shifted(start, nights) : inDays(7 + nights, '18:00'),
    pace: word(answers.pace, 'balanced'),
    way: Object.hasOwn(MOBILITY, mobility) ? mobility : 'walk',
    foodieLevel: interests.includes('gastronomy') ? 'high' : 'medium',
    lodging:
      budgetLevel === 'budget'
        ? 'budget'
        : ['beachRelax', 'wellness'].find((interest) => interests.includes(interest)),
  };
}

type Wishes = ReturnType<typeof wishesOf>;

/** The AI's itinerary, and places with a reason for each; whatever can't be had is left out. */
async function lookUp({ dest, lodging, way, ...wishes }: Wishes, currency: string) {
  const { nights, interests, pace, foodieLevel, budgetLevel, travelers, mobility } = wishes;
  // The itinerary and the places don't depend on each other, so they are fetched together. The AI
  // is asked for one day more than there are nights, since 2 nights touch 3 days.
  const [itinerary, { hotels, restaurants, rentals }] = await Promise.all([
    tried(() =>
      aiTripItinerary({
        segments: [{ city: dest, days: nights + 1 }],
        interests,
        pace,
        foodieLevel,
        budgetLevel,
        travelers,
        mobility: MOBILITY[way]!(),
        currency: codeOf(currency),
      }),
    ),
    placesOf(dest, lodging, mobility === 'car'),
  ]);
  // Hotels come first, so they are the last to be cut. The reasons have to wait for this list, and
  // with no places the AI isn't asked at all.
  const places = [...hotels, ...restaurants].slice(0, 12);
  const reasons = places.length
    ? await tried(() => aiPlaceReasons({ places, destination: dest, interests }))
    : null;
  // The itinerary may still be null here, unlike the lists and the reasons, so its readers need
  // the optional access they use.
  return { itinerary, hotels, restaurants, rentals, reasons: reasons?.reasons ?? {} };
}

const tripQuestions = () => [
  question('trip', 'dest', 'text', { isShort: true }),
  question('trip', 'start', 'date', { optional: true }),
  question('trip', 'nights', 'number', { min: 1, max: 30, presets: [2, 3, 7, 14], defaultValue: 2 }),
  question('trip', 'travelers', 'number', { min: 1, max: 20, presets: [1, 2, 4], defaultValue: 2 }),
  question('trip', 'tripType', 'single', {
    options: choices('trip.type', ['city', 'beach', 'nature', 'family']),
  }),
  question('trip', 'interests', 'multi', {
    options: choices('trip.interest', ['gastronomy', 'culture', 'beachRelax', 'wellness', 'outdoors']),
    optional: true,
  }),
  question('trip', 'pace', 'single', { options: choices('trip.pace', ['relaxed', 'balanced', 'packed']) }),
  question('trip', 'budget', 'single', { options: choices('trip.budget', ['budget', 'mid', 'high']) }),
  question('trip', 'mobility', 'single', { options: choices('trip.mobility', ['transit', 'car', 'walk']) }),
  question('trip', 'pack', 'multi', {
    options: choices('trip.pack', ['clothes', 'toiletries', 'charger', 'docs']),
    optional: true,
  }),
];

/** One step of the plan for whatever was found; nothing where that is empty. */
const step = (name: 'pack' | 'hotels' | 'eats' | 'tips', detail: string, icon: string): PathStep[] =>
  detail ? [{ title: t(`process.bp.trip.step.${name}`), detail, icon }] : [];

export const trip = (currency: string): ProcessBlueprint => ({
  id: 'trip',
  title: t('process.bp.trip.title'),
  modules: ['Travel', 'Agenda', 'Budget'],
  steps: tripQuestions(),
  async generate(answers) {
    const wishes = wishesOf(answers);
    const { dest, start, end, nights, travelers, interests, pace, budgetLevel, foodieLevel } = wishes;
    // This is the only wait in generate. Everything after it is built from what came back, without
    // further requests.
    const { itinerary, hotels, restaurants, rentals, reasons } = await lookUp(wishes, currency);

    // One city was asked for, so only the first segment is read.
    const days = itinerary?.segments[0]?.days ?? [];
    // The user's own choices stand before the AI's, so the cap cuts the AI's first. A choice
    // without a translation shows as its bare value.
    const packing = [
      ...picked(answers.pack).map((item) => tx(`process.bp.trip.pack.${item}`, { defaultValue: item })),
      ...textList(itinerary?.packing),
    ].slice(0, MOST_PACKED);
    // Local ride apps only matter without a vehicle, so that check stays for "transit" alone.
    const checklist = CHECKS.filter((check) => check !== 'apps' || wishes.mobility === 'transit').map(
      (check) => tx(`process.bp.trip.check.${check}`),
    );
    // Parts without a cost are dropped. With 200 for transport, 300 for lodging and nothing else,
    // two categories remain and the total is 500. Without an itinerary the list is empty and the
    // total 0, which also leaves out the target and the amount in the summary.
    const categories = BUDGET_PARTS.map((part) => ({
      name: t(`process.bp.trip.budgetCat.${part}`),
      amount: readPositive(itinerary?.budgetBreakdown[part]),
    })).filter(({ amount }) => amount > 0);
    const total = sum(categories.map(({ amount }) => amount));
    const costs = categories.map(({ name, amount }) => `${name} ${moneyForOthers(amount, currency)}`);
    const byWay = tx(`process.bp.trip.transportNote.${wishes.way}`);
    // Empty unless the trip is by car, because the rentals weren't looked up otherwise.
    const hired = rentals.slice(0, 2).map(({ name }) => name);
    const transport = facts(byWay, hired.join(', '));
    const tips = textList(itinerary?.tips);
    const listedTips = tips.slice(0, 6).map((tip) => `• ${tip}`);

    // The id is made here and not when the trip is created, because the two agenda events need
    // their sources while the trip is still only a proposal.
    const newId = uid();
    const [departure, comingBack] = waysOf(newId);
    // The AI's answer goes in twice: whole as aiItinerary, and flattened to one entry per titled
    // block as itinerary. A day without a number takes its place in the list, so the second
    // becomes 2. Kinds other than "food" and "transit" count as activities. The notes skip empty
    // parts, so no blank paragraphs are left between them.
    const created = {
      newId,
      dest,
      startISO: start,
      endISO: end,
      travelers,
      interests,
      pace,
      budgetLevel,
      foodieLevel,
      packing,
      checklist,
      hotels,
      restaurants,
      transport,
      mobility: wishes.mobility,
      tripType: word(answers.tripType, 'city'),
      aiItinerary: itinerary?.segments.length ? { ...itinerary, generatedAt: Date.now() } : null,
      itinerary: days.flatMap(({ day, blocks }, at) =>
        blocks
          .filter(({ title }) => title)
          .map(({ kind, time, title }) => ({
            day: day || at + 1,
            type: kind === 'food' ? 'food' : kind === 'transit' ? 'transport' : 'activity',
            title: facts(time, title),
          })),
      ),
      placeReasons: reasons,
      accommodation: hotels[0]?.name ?? '',
      notes: [byWay, listedTips.join('\n'), costs.join(' · ')].filter(Boolean).join('\n\n'),
      budget: { categories },
      ...(total > 0 && { budgetTarget: total }),
    };
    // The source comes from the new trip's id and differs between the two journeys, so each event
    // has to be given its own.
    const event = (name: 'depart' | 'return', date: string, source: string) =>
      deed('agenda.addEvent', {
        title: t(`process.bp.trip.event.${name}`, { dest }),
        date,
        category: 'activity',
        source,
      });

    // Creating the trip comes first, ahead of the events that refer to it. Steps for packing,
    // hotels, restaurants and tips vanish when they have nothing to show. At most seven days are
    // listed, though the trip record keeps them all. Day 1 falls on the start itself and day 3 two
    // days later at the same hour.
    return {
      title: dest,
      summary: facts(
        t('process.bp.trip.nights', { count: nights }),
        t('process.bp.trip.travelers', { count: travelers }),
        total ? `≈ ${fmtMoney(total, currency)}` : '',
      ),
      path: [
        deed('travel.createTrip', created),
        {
          title: t('process.bp.trip.step.checklist'),
          detail: facts(...checklist.slice(0, 6)),
          icon: 'checkbox',
        },
        ...step('pack', packing.slice(0, 10).join(', '), 'bag'),
        event('depart', start, departure),
        { title: t('process.bp.trip.step.transport'), detail: transport, icon: 'bus' },
        ...step('hotels', inWords(hotels), 'bed'),
        ...step('eats', inWords(restaurants), 'restaurant'),
        ...days.slice(0, MOST_DAYS_SHOWN).map(({ day, theme, blocks }) => ({
          title: theme || t('process.bp.trip.day', { count: day }),
          detail: facts(...blocks.slice(0, 4).map(({ title }) => title)),
          icon: 'sunny',
          when: shifted(start, day - 1),
        })),
        ...step('tips', facts(...tips.slice(0, 3)), 'bulb'),
        event('return', end, comingBack),
      ],
    };
  },
});
