/*
 * Pins the numbers a profile turns into: a day's energy and macros, their split over meals, the
 * energy of exercise and the room left to eat less. Computing daily targets runs resting energy,
 * activity, goal and macros as one chain, so a change to an early step moves the later figures
 * too. Two base profiles are spread into many rows and overridden there, which makes their values
 * part of the expected results.
 */
import { expect, test } from 'vitest';
import type { UserProfile } from '#/rules/profile/record';
import { NO_LIMITS } from '#/rules/profile/safety';
import {
  computeDailyTargets,
  dailyCaloriesGoal,
  exerciseKcal,
  isHypertension,
  netCarbs,
  perMealTargets,
  roomToEatLess,
} from './targets';

/**
 * At rest 10 * 80 + 6.25 * 180 - 5 * 30 + 5 = 1780 kcal, times 1.55 gives the 2759 of upkeep. Half
 * a kilo a week takes off 0.5 * 7700 / 7 = 550, hence 2209.
 */
const man: UserProfile = { sex: 'm', age: 30, heightCm: 180, weightKg: 80, jobActivity: 'moderate' };
/**
 * Her body mass index is 34.9, above 30, so a known 40% of fat switches the resting formula: 370 +
 * 21.6 * 57 = 1601 kcal.
 */
const woman: UserProfile = { sex: 'f', age: 40, heightCm: 165, weightKg: 95, jobActivity: 'light' };

// Several rows sit on a limit. Two kilos a week would take 2200 kcal a day, is held to 1100, and
// the resulting 1659 is lifted to the resting 1780. With ill kidneys the reference weight is 81
// kg, the top of the healthy range, and 81 * 0.8 gives 65 g.
test.each([
  [
    'a man who loses half a kilo a week',
    { ...man, primaryGoal: 'loseFat', goalRateKgPerWeek: 0.5 },
    { maintenanceKcal: 2759, kcal: 2209, proteinG: 192, fatG: 64, carbG: 216, deficitKcal: 550 },
  ],
  [
    'the same man in full',
    { ...man, primaryGoal: 'loseFat', goalRateKgPerWeek: undefined },
    {
      fiberG: 31,
      addedSugarG: 55,
      sodiumMg: 2300,
      proteinPerKg: 2.4,
      hydrationMl: 2650,
      netCarbCeilingG: null,
    },
  ],
  [
    'a heavy woman on keto, whose protein is for the body underneath',
    { ...woman, bodyFatPct: 40, primaryGoal: 'loseFat', dietStyle: 'keto' },
    {
      maintenanceKcal: 2201,
      kcal: 1651,
      proteinG: 163,
      carbG: 20,
      fatG: 102,
      netCarbCeilingG: 20,
      hydrationMl: 3150,
    },
  ],
  [
    'a light woman who stays as she is',
    { sex: 'f', age: 25, heightCm: 160, weightKg: 55, jobActivity: 'sedentary', primaryGoal: 'maintain' },
    { kcal: 1517, proteinG: 99, fatG: 44, carbG: 181, deficitKcal: 0 },
  ],
  [
    'a woman with little energy to share out, who still gets the carbohydrate that a body needs',
    { sex: 'f', age: 45, heightCm: 162, weightKg: 70, jobActivity: 'sedentary', primaryGoal: 'loseFat' },
    { kcal: 1327, carbG: 130 },
  ],
  ['more than a kilo a week', { ...man, primaryGoal: 'loseFat', goalRateKgPerWeek: 2 }, { kcal: 1780 }],
  [
    'keto for somebody trained and moving',
    { ...man, trainingExperience: 'intermediate', dietStyle: 'keto', ketoNetCarbG: 65 },
    { netCarbCeilingG: 50 },
  ],
  [
    'ill kidneys',
    { ...man, age: 45, weightKg: 90, primaryGoal: 'loseFat', conditions: ['kidney'] },
    { proteinG: 65 },
  ],
  ['pills for the pressure', { ...man, meds: ['Enalapril (BP)'] }, { sodiumMg: 1500 }],
  ['a record of them in Spanish', { ...man, meds: [{ category: 'Presión' }] }, { sodiumMg: 1500 }],
  ['pills for heartburn', { ...man, meds: ['Omeprazole, heartburn'] }, { sodiumMg: 2300 }],
  ['somebody who still grows', { ...man, age: 15, primaryGoal: 'loseFat' }, { deficitKcal: 0 }],
  ['somebody who weighs little', { ...man, weightKg: 58, primaryGoal: 'loseFat' }, { deficitKcal: 0 }],
  ['a body of 300 kg, whose thirst has a limit', { ...man, weightKg: 300 }, { hydrationMl: 4000 }],
] satisfies [string, UserProfile, object][])('the targets of %s', (_, profile, targets) => {
  // Only the fields a row names are compared, so each row can stay with the figures its case is
  // about.
  expect(computeDailyTargets(profile)).toMatchObject(targets);
});

test('planned exercise may be eaten, and adds no deficit', () => {
  const profile: UserProfile = {
    sex: 'm',
    age: 28,
    heightCm: 175,
    weightKg: 70,
    jobActivity: 'active',
    primaryGoal: 'gainMuscle',
    trainingExperience: 'intermediate',
  };
  // Upkeep of 2862 plus 300 of exercise plus the 300 surplus of an intermediate makes 3462.
  const targets = computeDailyTargets(profile, { exerciseKcalToday: 300 });
  expect(targets).toMatchObject({ maintenanceKcal: 2862, kcal: 3462, deficitKcal: 0 });
});

// Sex is checked apart from the rest, because the resting formula has a middle figure for an
// unknown sex and would still return a number.
test.each([null, {}, { ...man, sex: undefined }, { ...man, age: undefined }])(
  'there are no targets for %j',
  (profile) => expect(computeDailyTargets(profile)).toBeNull(),
);

// With three meals the snack's tenth is spread over the others: breakfast gets 0.25 / 0.9 of 2000,
// or 556. Each meal is rounded alone, so the sum may miss the day by a little, here 2001.
test('a day is shared out over its meals', () => {
  const day = { kcal: 2000, proteinG: 0, fatG: 0, carbG: 0, netCarbCeilingG: 20 };
  const kcal = (count?: number) => Object.values(perMealTargets(day, count)).map((meal) => meal.kcal);
  expect(kcal()).toEqual([556, 778, 667, 0]);
  expect(kcal(4)).toEqual([500, 700, 600, 200]);
  expect(perMealTargets(day).lunch.netCarbG).toBe(8);
});

test('exercise counts above resting, whatever it is called', () => {
  // An unknown intensity falls back to moderate, and an unknown type, as in the next line, to the
  // entry for other efforts.
  expect(exerciseKcal({ type: 'strength', intensity: 'brutal', minutes: 45 }, 80)).toBe(240);
  expect(exerciseKcal({ type: 'curling', intensity: 'high', minutes: 45 }, 80)).toBe(300);
  expect(exerciseKcal({ type: 'run', minutes: -5 }, 80)).toBe(0);
});

test('fibre and half of the sugar alcohols are no carbohydrate', () => {
  expect(netCarbs({ totalCarb: 30, fiber: 8, sugarAlcohol: 5 })).toBe(19.5);
  expect(netCarbs({ totalCarb: 5, fiber: 8 })).toBe(0);
});

// Entries that are null, numbers or empty objects must neither throw nor count as a match.
test.each([
  [{ meds: [null, 3, {}] }, false],
  [{ conditions: ['hypertension'] }, true],
  [{ meds: ['para la presión'] }, true],
])('whether %j has to mind the salt: %s', (profile, minds) => expect(isHypertension(profile)).toBe(minds));

test('who has told nothing yet gets a rough goal', () => {
  // With no arguments the defaults describe a woman: 1428.1 kcal at rest times 1.55 is 2214.
  expect(dailyCaloriesGoal()).toBe(2214);
  const person = { sex: 'm', age: 40, weight: 80, height: 180 };
  expect(dailyCaloriesGoal({ ...person, activity: 'sedentary' })).toBe(2156);
});

// The first person would land at 944 kcal but is held at her resting 1245, which is also her
// floor, so no room is left. The second has 2364 - 1880 = 484.
test.each([
  [
    'whose target is the least that is safe',
    { sex: 'f', age: 45, heightCm: 165, weightKg: 60, primaryGoal: 'loseFat' },
    0,
  ],
  ['who loses', { ...man, age: 40, weightKg: 95, primaryGoal: 'loseFat' }, 484],
  ['who keeps their weight', { ...man, primaryGoal: 'maintain' }, 0],
  ['who gains', { ...man, primaryGoal: 'gainMuscle' }, 350],
] as [string, UserProfile, number][])('somebody %s can eat so much less', (_, person, room) =>
  expect(roomToEatLess(computeDailyTargets(person)!, person.primaryGoal)).toBe(room),
);

test('whoever carries a child and ate keto before gets the carbohydrate that it needs', () => {
  const limits = { ...NO_LIMITS, isPregnant: true, needsCarbs: true, keepsWeight: true };
  const day = computeDailyTargets({ ...woman, weightKg: 62, dietStyle: 'keto' }, { limits })!;
  expect(day.carbG).toBeGreaterThanOrEqual(175);
  // Keeping weight makes the day's target its own floor, so there is nothing below it to cut down
  // to.
  expect([day.netCarbCeilingG, day.leastKcal]).toEqual([null, day.kcal]);
});

test('whoever must not lose weight gets what their body really spends', () => {
  const old: UserProfile = { sex: 'f', age: 79, heightCm: 158, weightKg: 60 };
  // The formula alone gives roughly 1240 kcal here; the learnt 1793 replaces it only while weight
  // must be kept.
  const kcal = (keepsWeight: boolean) =>
    computeDailyTargets(old, { limits: { ...NO_LIMITS, keepsWeight }, learntTdee: 1793 })!.kcal;
  expect(kcal(true)).toBe(1793);
  expect(kcal(false)).toBeLessThan(1500);
});
