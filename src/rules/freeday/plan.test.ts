import { expect, test } from 'vitest';
import { FREE_DAY_IDEAS, TASTE_IDEAS } from '#/data/freeday/ideas';
import { changeLang } from '#/i18n/language';
import { readExercisePlan } from '#/rules/training/day';
import { freeDayPlanFallback } from './fallback';
import { hasInterests, interestsPromptLine, interestTermsFor, normalizeInterests } from './interests';
import { normalizeFreeDayPlan, spendTierFor, stillAhead } from './plan';
import { listenLinksFor, mediaQueryFor, planQueryFor, sceneFor } from './theme';
import { type WeatherKind, weatherHintFor } from './weather';
import { workoutRowsFor } from './workout';

test('interests are keys of their own category, each once, at most eight', () => {
  const outdoor = [
    'parks',
    'yoga',
    'parks',
    5,
    'hiking',
    'beach',
    'cycling',
    'picnic',
    'sports',
    'correr',
    'pesca',
    'acampar',
  ];
  expect(normalizeInterests({ outdoor, music: 'rock' })).toMatchObject({
    outdoor: ['parks', 'hiking', 'beach', 'cycling', 'picnic', 'sports', 'correr', 'pesca'],
    music: [],
  });
  const none = normalizeInterests(null);
  expect([hasInterests(none), interestTermsFor(none, 'food'), interestsPromptLine(none)]).toEqual([
    false,
    null,
    '',
  ]);
  const tastes = normalizeInterests({ foodie: ['brunch'], music: ['latina', 'salsa'] });
  expect(interestsPromptLine(tastes, true)).toBe(
    "User's tastes: music (Latin music, Salsa); foodie (Brunch).",
  );
});

test.each([
  ['active', { music: ['rock'], podcasts: ['comedia'] }, ['Rock', null, null]],
  ['culture', { music: ['rock'], podcasts: ['comedia'] }, ['Comedia', null, null]],
  [
    'nature',
    { spirituality: ['yoga', 'meditacion'], podcasts: ['historias'] },
    ['Yoga Meditación', 'Yoga Meditación', null],
  ],
  ['food', { foodie: ['vegano', 'parrilla'] }, [null, null, 'parrilla barbacoa asador']],
])('what to search for on a day of %s with %j', (theme, tastes, terms) => {
  expect(Object.values(interestTermsFor(normalizeInterests(tastes), theme)!)).toEqual(terms);
});

test.each([
  ['', '', 'generic'],
  ['Día de spa', 'spa day spa', 'spa'],
  ['Leer en el jardín', 'parque', 'nature'],
  ['Brunch en el parque', 'parque', 'nature'],
  ['Tu entreno LARGO', '', 'generic'],
  ['Taller de cerámica', 'Taller de cerámica', 'generic'],
])('the idea «%s»', (idea, query, theme) => {
  expect(planQueryFor(idea)).toEqual({ query, theme });
});

test.each([
  [{ condition: 'Thunderstorm', rainPct: 20, maxC: 35 }, 'storm'],
  [{ condition: 'Soleado', rainPct: 60, maxC: 35 }, 'rain'],
  [{ condition: 'Nevada débil' }, 'snow'],
  [{ maxC: 4 }, 'cold'],
  [{ maxC: 32 }, 'hot'],
  [{ maxC: 20, rainPct: null }, 'nice'],
  [{ condition: 'Nublado', maxC: null }, undefined],
  [undefined, undefined],
])('the weather of %j is %s', (day, kind) => {
  expect(weatherHintFor(day)?.kind).toBe(kind);
});

test('today’s money, the scene and the search links', () => {
  const tier = (perDay: number | null, pocket: number, hasData = true) =>
    spendTierFor({ hasData, perDay, pocket });
  expect([tier(19.99, 500), tier(25, 0), tier(20, 5), tier(25, 5, false), tier(null, 5)]).toEqual([
    'tight',
    'broke',
    'comfortable',
    null,
    null,
  ]);
  expect(sceneFor('water', { kind: 'cold' })).toEqual({
    sky: 'clouds',
    overlay: 'waves',
    hot: false,
    cold: true,
  });
  expect(listenLinksFor({ title: 'Jazz & más', by: '' }).youtube).toMatch(
    /search_query=Jazz%20%26%20m%C3%A1s$/,
  );
  expect(mediaQueryFor('active', { goal: 'lose' })).toEqual({
    podcastTerm: 'perder grasa fitness',
    bookTerm: 'fitness motivacion',
  });
});

test('a day of training as a card', () => {
  const exercises = [
    'Plancha',
    { name: 'Press', sets: 3, reps: 10, rpe: 8 },
    { name: 'Remo', reps: 10 },
    { name: 'Curl', rpe: 7 },
    {},
    '',
  ];
  expect(workoutRowsFor(readExercisePlan({ lun: { exercises, duration: 44.6 } }).lun)).toMatchObject({
    rows: [
      { name: 'Plancha', scheme: '' },
      { name: 'Press', scheme: '3×10 · RPE 8' },
      { name: 'Remo', scheme: '' },
      { name: 'Curl', scheme: 'RPE 7' },
    ],
    duration: 45,
  });
  expect(workoutRowsFor({ exercises: 'Press — 3×10 · RPE 8\n\nRemo', blocks: [] })?.rows).toHaveLength(2);
  expect([workoutRowsFor({ type: 'rest', exercises: 'Remo' }), workoutRowsFor({})]).toEqual([null, null]);
});

test('an AI’s plan is cleaned, or refused where it has nothing to do', () => {
  const step = { time: '10:00', text: 'Pasear' };
  const plan = normalizeFreeDayPlan({
    titleEn: 'Out',
    steps: [{ time: '9' }, ...Array(10).fill(step)],
    costMin: 80,
    costMax: '20,555',
    book: { title: 'x', author: 'y', whyEs: 'z', url: 'http://x' },
    listen: { kind: 'radio', title: 'x' },
  });
  expect(plan).toMatchObject({
    titleEs: 'Out',
    costMin: 20.56,
    costMax: 80,
    book: { whyEn: 'z', url: null },
    listen: null,
  });
  expect(plan!.steps).toEqual(Array(8).fill(step));
  expect(normalizeFreeDayPlan(plan)).toEqual(plan);
  expect([
    normalizeFreeDayPlan({ titleEs: 'x', steps: [{}] }),
    normalizeFreeDayPlan({ steps: [step] }),
  ]).toEqual([null, null]);
});

test('without an AI each of the app’s own ideas is a day of its own, which goes on in the evening', () => {
  const plans = [...FREE_DAY_IDEAS, ...TASTE_IDEAS].map(({ es }) => freeDayPlanFallback({ idea: es }));
  const days = plans.map(({ steps }) => steps.map(({ text }) => text).join());
  expect(new Set(days).size).toBe(plans.length);
  expect(plans.every(({ steps }) => steps.at(-1)!.time >= '16:30')).toBe(true);
  const walk = (kind: WeatherKind) =>
    freeDayPlanFallback({ idea: 'Hiking: a good trail and fresh air', hint: { kind }, isEN: true });
  expect(walk('nice')).toMatchObject({
    costMax: 0,
    steps: [{ text: expect.stringMatching('trail') }, {}, {}],
  });
  expect(walk('rain').steps[0]!.text).not.toMatch('trail');
});

test('a plan without an AI', () => {
  const places = [
    { name: 'Parque del Retiro' },
    { name: 'Museo del Prado', priceLevel: 1 },
    { name: 'Casa Lucio', priceLevel: 2 },
  ];
  const sunny = freeDayPlanFallback({
    idea: 'Picnic en el parque',
    places,
    hint: { kind: 'hot' },
    tier: 'comfortable',
  });
  expect(sunny).toMatchObject({
    titleEs: 'Día al aire libre',
    titleEn: 'A day outdoors',
    costMin: 25,
    costMax: 60,
  });
  expect(sunny.steps.map((step) => step.time)).toEqual(['09:00', '13:00', '16:30', '19:00']);
  expect(sunny.checklist).toContain('Protector solar y gorra');
  expect(normalizeFreeDayPlan(sunny)).toEqual(sunny);

  changeLang('en');
  const broke = freeDayPlanFallback({ idea: 'cook tacos', places: [{ priceLevel: 4 }], tier: 'broke' });
  expect(broke).toMatchObject({
    costMax: 0,
    placeNames: [],
    listen: { title: 'Upbeat cooking session', whyEs: expect.stringContaining('Música') },
  });
  expect(broke.summary).toContain('Free version');
});

test('bad weather sends nobody to the park', () => {
  const hint = { kind: 'rain' } as const;
  expect(planQueryFor('Picnic en el parque', hint).theme).toBe('culture');
  const plan = freeDayPlanFallback({
    idea: 'Picnic en el parque',
    places: ['Parque del Retiro', 'Jardines de Sabatini', 'Cine Plaza'].map((name) => ({ name })),
    hint,
  });
  expect(plan.titleEs).toBe('Día cultural');
  expect(plan.placeNames).toEqual(['Cine Plaza']);
  expect(JSON.stringify(plan)).not.toMatch(/parque|aire libre/i);
  expect(plan.checklist).toContain('Paraguas o impermeable');
});

test.each([
  ['2026-05-16T07:00', ['09:00', '13:00', '16:30']],
  ['2026-05-16T09:59', ['09:00', '13:00', '16:30']],
  ['2026-05-16T15:10', ['16:30']],
  ['2026-05-16T22:00', ['16:30']],
  ['2026-05-15T22:00', ['09:00', '13:00', '16:30']],
])('a plan for the 16th, opened on %s, begins with what is still ahead', (now, times) => {
  const plan = stillAhead(freeDayPlanFallback(), '2026-05-16', new Date(now));
  expect(plan.steps.map(({ time }) => time)).toEqual(times);
});

test('a day out costs pesos where people pay in pesos', () => {
  const places = [{ name: 'Museo', priceLevel: 1 }];
  expect(freeDayPlanFallback({ places, currency: 'MXN' })).toMatchObject({ costMin: 200, costMax: 600 });
  const pocket = { hasData: true, perDay: 150, pocket: 3000 };
  expect([spendTierFor(pocket), spendTierFor(pocket, 'MXN')]).toEqual(['comfortable', 'tight']);
});
