import { textList } from '#/core/read';
import { facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { readPositive } from '#/rules/money/amount';
import { aiTripItinerary } from '#/services/ai/prompts/itinerary';
import { aiPlaceReasons } from '#/services/ai/prompts/placeReasons';
import { geocode, hotelsNear, rentalsNear, topRatedNear } from '#/services/places';
import { count, deed, inDays, type ProcessBlueprint, picked, shifted, tried, word } from './blueprint';
import { choices, question } from './questions';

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
const inWords = (places: readonly Rated[]): string =>
  facts(
    ...places
      .slice(0, 3)
      .map(({ name, rating }) => (name && rating ? `${name} ★${figure(rating, 1)}` : name)),
  );

/** Hotels, restaurants and car rentals near a city; whatever can't be found is left out. */
async function placesOf(city: string, lodging: string | undefined, byCar: boolean) {
  const point = await tried(() => geocode(city));
  const where = { city, ...point };
  const [hotels, restaurants, rentals] = await Promise.all([
    tried(() => hotelsNear({ ...where, interest: lodging, limit: 6 })),
    tried(() => topRatedNear({ ...where, type: 'restaurant', limit: 6 })),
    byCar ? tried(() => rentalsNear({ ...where, limit: 4 })) : null,
  ]);
  return { hotels: hotels ?? [], restaurants: restaurants ?? [], rentals: rentals ?? [] };
}

export const trip = (currency: string): ProcessBlueprint => ({
  id: 'trip',
  title: t('process.bp.trip.title'),
  modules: ['Travel', 'Agenda', 'Budget'],
  place: 'Travel',
  steps: [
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
  ],
  async generate(answers) {
    const dest = word(answers.dest, t('process.bp.trip.fallback.dest'));
    const [nights, travelers] = [count(answers.nights, 2), count(answers.travelers, 2)];
    const start = word(answers.start) || inDays(7, '08:00');
    const end = word(answers.start) ? shifted(start, nights) : inDays(7 + nights, '18:00');
    const interests = picked(answers.interests);
    const [pace, budgetLevel] = [word(answers.pace, 'balanced'), word(answers.budget, 'mid')];
    const mobility = word(answers.mobility, 'transit');
    const way = Object.hasOwn(MOBILITY, mobility) ? mobility : 'walk';
    const foodieLevel = interests.includes('gastronomy') ? 'high' : 'medium';
    const lodging =
      budgetLevel === 'budget'
        ? 'budget'
        : ['beachRelax', 'wellness'].find((interest) => interests.includes(interest));
    const [ai, { hotels, restaurants, rentals }] = await Promise.all([
      tried(() =>
        aiTripItinerary({
          ...{ segments: [{ city: dest, days: nights + 1 }], interests, pace, foodieLevel, budgetLevel },
          ...{ travelers, mobility: MOBILITY[way]!() },
        }),
      ),
      placesOf(dest, lodging, mobility === 'car'),
    ]);
    const places = [...hotels, ...restaurants];
    const reasons = places.length
      ? await tried(() => aiPlaceReasons({ places: places.slice(0, 12), destination: dest, interests }))
      : null;

    const days = ai?.segments[0]?.days ?? [];
    const packing = [
      ...picked(answers.pack).map((item) => tx(`process.bp.trip.pack.${item}`, { defaultValue: item })),
      ...textList(ai?.packing),
    ].slice(0, MOST_PACKED);
    const categories = BUDGET_PARTS.map((part) => ({
      name: t(`process.bp.trip.budgetCat.${part}`),
      amount: readPositive(ai?.budgetBreakdown[part]),
    })).filter(({ amount }) => amount > 0);
    const total = categories.reduce((sum, { amount }) => sum + amount, 0);
    const checklist = CHECKS.filter((check) => check !== 'apps' || mobility === 'transit').map((check) =>
      tx(`process.bp.trip.check.${check}`),
    );
    const note = tx(`process.bp.trip.transportNote.${way}`);
    const transport = facts(
      note,
      rentals
        .slice(0, 2)
        .map(({ name }) => name)
        .join(', '),
    );
    const tips = textList(ai?.tips);
    const costs = categories.map(({ name, amount }) => `${name} ${fmtMoney(amount, currency)}`);

    return {
      title: dest,
      summary: facts(
        t('process.bp.trip.nights', { count: nights }),
        t('process.bp.trip.travelers', { count: travelers }),
        total ? `≈ ${fmtMoney(total, currency)}` : '',
      ),
      path: [
        deed('travel.createTrip', {
          ...{
            dest,
            startISO: start,
            endISO: end,
            packing,
            checklist,
            hotels,
            restaurants,
            transport,
            travelers,
          },
          ...{
            tripType: word(answers.tripType, 'city'),
            interests,
            pace,
            budgetLevel,
            foodieLevel,
            mobility,
          },
          aiItinerary: ai?.segments.length ? { ...ai, generatedAt: Date.now() } : null,
          itinerary: days.flatMap(({ day, blocks }, at) =>
            blocks
              .filter(({ title }) => title)
              .map(({ kind, time, title }) => ({
                day: day || at + 1,
                type: kind === 'food' ? 'food' : kind === 'transit' ? 'transport' : 'activity',
                title: facts(time, title),
              })),
          ),
          placeReasons: reasons?.reasons ?? {},
          accommodation: hotels[0]?.name ?? '',
          notes: [
            note,
            tips
              .slice(0, 6)
              .map((tip) => `• ${tip}`)
              .join('\n'),
            costs.join(' · '),
          ]
            .filter(Boolean)
            .join('\n\n'),
          budget: { categories },
          ...(total > 0 && { budgetTarget: total }),
        }),
        {
          title: t('process.bp.trip.step.checklist'),
          detail: facts(...checklist.slice(0, 6)),
          icon: 'checkbox',
        },
        ...(packing.length
          ? [{ title: t('process.bp.trip.step.pack'), detail: packing.slice(0, 10).join(', '), icon: 'bag' }]
          : []),
        deed('agenda.addEvent', {
          title: t('process.bp.trip.event.depart', { dest }),
          date: start,
          category: 'activity',
        }),
        { title: t('process.bp.trip.step.transport'), detail: transport, icon: 'bus' },
        ...(hotels.length
          ? [{ title: t('process.bp.trip.step.hotels'), detail: inWords(hotels), icon: 'bed' }]
          : []),
        ...(restaurants.length
          ? [{ title: t('process.bp.trip.step.eats'), detail: inWords(restaurants), icon: 'restaurant' }]
          : []),
        ...days.slice(0, MOST_DAYS_SHOWN).map(({ day, theme, blocks }) => ({
          title: theme || t('process.bp.trip.day', { count: day }),
          detail: facts(...blocks.slice(0, 4).map(({ title }) => title)),
          icon: 'sunny',
          when: shifted(start, day - 1),
        })),
        ...(tips.length
          ? [{ title: t('process.bp.trip.step.tips'), detail: facts(...tips.slice(0, 3)), icon: 'bulb' }]
          : []),
        deed('agenda.addEvent', {
          title: t('process.bp.trip.event.return', { dest }),
          date: end,
          category: 'activity',
        }),
      ],
    };
  },
});
