import { expect, test } from 'vitest';
import { addDays, lastDays } from '#/core/days';
import { limitsOf } from '#/rules/profile/safety';
import { type ReadinessInput, readinessToday } from './readiness';
import { checkinDeviation } from './readinessCheckin';
import { factorsInWords, readinessEstimate, readinessPresent } from './readinessShown';
import type { HealthDay, HealthDays } from './record';

const TODAY = '2026-05-12';
const USUAL: HealthDay = {
  sleepMin: 480,
  restHR: 58,
  restHRSource: 'real',
  hrv: 50,
  steps: 6000,
  activeKcal: 250,
};

/** Three weeks like any other, and today as it is said. */
const weeks = (today: HealthDay, yesterday: HealthDay = {}): HealthDays => ({
  ...Object.fromEntries(lastDays(addDays(TODAY, -1), 22).map((day) => [day, USUAL])),
  [addDays(TODAY, -1)]: { ...USUAL, ...yesterday },
  [TODAY]: today,
});

const scored = (input: ReadinessInput) =>
  readinessToday({ healthDaily: weeks(USUAL), today: TODAY, ...input });

test('a morning like every other is a rested one', () => {
  expect(scored({})).toMatchObject({ score: 100, label: 'descansado' });
});

test.each<[string, ReadinessInput, object]>([
  [
    'an hour too little',
    { healthDaily: weeks({ sleepMin: 420 }) },
    {
      factors: [
        { key: 'sleep', sub: 0.86 },
        { key: 'load', sub: 1 },
      ],
    },
  ],
  [
    'twice the usual load',
    { healthDaily: weeks(USUAL, { steps: 12_000, activeKcal: 500 }) },
    { factors: expect.arrayContaining([{ key: 'load', sub: 0 }]) },
  ],
  [
    'a pulse far above the usual',
    { healthDaily: weeks({ ...USUAL, restHR: 70 }) },
    { factors: expect.arrayContaining([{ key: 'restHR', sub: 0 }]) },
  ],
  [
    'beta blockers',
    { medsAffectingHR: ['betaBlocker'] },
    {
      factors: [
        { key: 'sleep', sub: 1 },
        { key: 'restHR', sub: 0.6 },
        { key: 'load', sub: 1 },
      ],
    },
  ],
  [
    'beta blockers among the medicines',
    { limits: limitsOf({ profile: { meds: ['Bisoprolol'] }, miplanIntake: null }) },
    { factors: expect.arrayContaining([{ key: 'restHR', sub: 0.6 }]) },
  ],
  [
    'the luteal phase',
    { cyclePhase: 'Luteal' },
    {
      score: 96,
      factors: [
        { key: 'sleep', sub: 1 },
        { key: 'load', sub: 1 },
        { key: 'cycle', adj: -4 },
      ],
    },
  ],
  ['a long fast', { fastingHours: 18 }, { score: 96 }],
  ['a short fast', { fastingHours: 12.9 }, { score: 100 }],
  [
    'a goal beyond what is healthy',
    { sleepGoalHours: 11, profile: { age: 30 } },
    { factors: expect.arrayContaining([{ key: 'sleep', sub: 0.86 }]) },
  ],
])('%s', (_, input, expected) => {
  expect(scored(input)).toMatchObject(expected);
});

test.each<[string, ReadinessInput]>([
  ['thirteen nights', { healthDaily: Object.fromEntries(lastDays(TODAY, 13).map((day) => [day, USUAL])) }],
  ['nothing but a load', { healthDaily: weeks({}) }],
])('%s are no readiness', (_, input) => {
  expect(scored(input)).toBeNull();
});

test.each([
  [7.5, null, 100, 'descansado'],
  [5, null, 43, 'cansado'],
  [5.5, null, 44, 'cansado'],
  [5.5, 5, 69, 'normal'],
  [10, null, 64, 'normal'],
  [6, 2, 53, 'normal'],
  [4, 4, 39, 'cansado'],
  [null, 3, 50, 'normal'],
] as const)('%s hours and an energy of %s are estimated as %s', (sleepHours, energy, score, label) => {
  expect(readinessEstimate({ sleepHours, energy })).toMatchObject({ score, label });
});

test('a card names what helped and what weighs most, and acts on the latter', () => {
  const factors = [
    { key: 'sleep' as const, sub: 0.9 },
    { key: 'restHR' as const, sub: 0.8 },
    { key: 'hrv' as const, sub: 0.7 },
    { key: 'load' as const, sub: 0.3 },
    { key: 'cycle' as const, adj: -4 },
  ];
  const shown = readinessPresent({ score: 71, label: 'descansado', tip: '', factors });
  expect(shown.top3.map(({ key, dir }) => [key, dir])).toEqual([
    ['sleep', 'good'],
    ['restHR', 'good'],
    ['load', 'bad'],
  ]);
  expect(shown).toMatchObject({ band: 'green', action: { cta: { en: 'Keep today light' } } });
  expect(readinessPresent(null)).toMatchObject({ score: null, band: 'gray', top3: [] });
});

test('a night that was measured as good, but felt bad, is nowhere praised', () => {
  const words = (quality: number) => {
    const readiness = scored({ sleep: [{ dateISO: TODAY, hours: 8, quality }] })!;
    return `${factorsInWords(readinessPresent(readiness).top3)} ${readiness.tip}`;
  };
  expect(words(4)).toMatch(/^Dormiste bien.*exigirte un poco/);
  expect(words(2)).toMatch(/haz caso a cómo te notas\..*ve según cómo te notes/);
  expect(words(2)).not.toMatch(/Dormiste bien|exigirte/);
});

test.each([
  ['ten bad hours', readinessEstimate({ sleepHours: 10, isNightBad: true }), /haz caso/],
  [
    'ten bad hours and no energy',
    readinessEstimate({ sleepHours: 10, isNightBad: true, energy: 1 }),
    /haz caso/,
  ],
  ['eleven good hours', readinessEstimate({ sleepHours: 11 }), /^Dormiste bien/],
  ['five bad hours', readinessEstimate({ sleepHours: 5, isNightBad: true }), /^Dormiste poco/],
  ['fourteen hours on the watch', scored({ healthDaily: weeks({ sleepMin: 840 }) }), /haz caso/],
  ['four hours on the watch', scored({ healthDaily: weeks({ sleepMin: 240 }) }), /Dormiste poco/],
])('only a short night is called one: %s', (_, readiness, words) => {
  expect(factorsInWords(readinessPresent(readiness).top3)).toMatch(words);
});

const pulses = (count: number, today: HealthDay): HealthDays => ({
  ...Object.fromEntries(
    lastDays(addDays(TODAY, -1), count).map((day, at) => [
      day,
      { restHR: 55 + at, restHRSource: 'real' as const },
    ]),
  ),
  [TODAY]: today,
});

test.each<[string, HealthDays, object | null]>([
  ['a pulse that stands out', pulses(14, { restHR: 70 }), { signal: 'restHR', dir: 'up', z: 1.64 }],
  ['one that nearly does', pulses(14, { restHR: 69 }), null],
  ['too few days to compare with', pulses(13, { restHR: 90 }), null],
  ['a pulse that is better than usual', pulses(14, { restHR: 40 }), null],
  ['one that nobody measured at rest', pulses(14, { restHR: 90, restHRSource: 'proxy' }), null],
])('the check-in sees %s', (_, days, expected) => {
  expect(checkinDeviation(days, null, TODAY)).toEqual(expected);
});
