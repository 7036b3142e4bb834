/*
 * Checks what models are told of somebody's health, both in the questions that are sent and in the
 * facts these are built from. The tests write plan answers, a profile or health events to storage,
 * which `fake-indexeddb` provides, and the code under test reads them back from there. Questions
 * go to a scripted proxy, so their text can be examined without a real answer. No test here clears
 * what it has stored.
 */
import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { instead } from '#/core/failure';
import { readPantryItem } from '#/rules/meals/pantry';
import { readMiPlanIntake } from '#/rules/plan/record';
import { readProfile } from '#/rules/profile/record';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';
import { recipesFromExpiring } from '../meals/pantryRecipes';
import { adjustExerciseDay } from '../training/adjustDay';
import { bodyFact, eatersFact, healthFact, limitsFact } from './person';
import { aiSuggestDestinations } from './prompts/destinations';
import { aiFreeDayIdeas } from './prompts/freeDay';
import { aiFreeDayPlan } from './prompts/freeDayPlan';
import {
  aiBreakdownGoal,
  aiDesignHabit,
  aiHabitMotivation,
  aiHabitPatterns,
  aiSuggestHabits,
} from './prompts/habits';
import { aiTripItinerary } from './prompts/itinerary';
import { aiLeftovers, aiMealSteps, aiModifyMealIngredients } from './prompts/kitchen';
import { aiMealPlanAdvanced } from './prompts/mealPlan';
import { aiMissingMeals } from './prompts/missingMeals';
import { aiCycleAdvice, aiMoodReflection } from './prompts/mood';
import { aiPlanCoach, aiWeeklyNarrative } from './prompts/plans';
import { aiTrainerPlan } from './prompts/training';
import { aiTripPlan } from './prompts/trip';
import { aiTripTips } from './prompts/tripTips';
import { aiMealPrepPlan } from './prompts/weekKitchen';
import { questions, scriptProxy } from './proxy.fixture';
import { storedPlanAnswers, storedProfile } from './storedPerson';

const dest = 'Roma';
/**
 * Functions, not promises: no question may be built before the test has stored the pregnancy.
 */
const FOOD: Record<string, () => Promise<unknown>> = {
  'a week of meals': () => aiMealPlanAdvanced(),
  'missing meals': () => aiMissingMeals([{ day: 'lun', slot: 'lunch' }], { known: [] }),
  'a cooking session': () => aiMealPrepPlan(),
  'the steps of a dish': () => aiMealSteps({ name: 'Sopa' }),
  'another version of a dish': () => aiModifyMealIngredients({ name: 'Sopa' }),
  leftovers: () => aiLeftovers('arroz'),
  'recipes for what spoils': () => recipesFromExpiring([readPantryItem({ id: 'p', name: 'Leche', qty: 1 })!]),
  'advice for the cycle': () => aiCycleAdvice({}),
  'advice on the plan': () => aiPlanCoach({}),
  'a trip': () => aiTripPlan({ destination: dest }),
  'travel tips': () => aiTripTips({ dest }),
  'an itinerary': () => aiTripItinerary({ segments: [{ city: dest }] }),
  'a free day': () => aiFreeDayPlan({ idea: 'Playa' }),
};
/**
 * These must name the pregnancy but need no word on food. An entry moved to `FOOD` also has to
 * mention raw milk.
 */
const OTHERS: Record<string, () => Promise<unknown>> = {
  'ideas for a free day': () => aiFreeDayIdeas(),
  'places to travel to': () => aiSuggestDestinations(),
  'a week of training': () => aiTrainerPlan(),
  'another workout': () =>
    adjustExerciseDay({ day: 'lun', current: {}, change: '', equipment: [], profile: null }),
  'a habit taken up again': () => aiHabitMotivation('Correr', 3),
  'patterns of habits': () => aiHabitPatterns([{ name: 'Correr' }]),
  'the design of a habit': () => aiDesignHabit('Correr'),
  habits: () => aiSuggestHabits('Adelgazar'),
  'a goal in steps': () => aiBreakdownGoal('Perder 10 kilos'),
  'a thought on the last days': () => aiMoodReflection({}),
  'the week in words': () => aiWeeklyNarrative({}),
};

test('every question for something to eat or to do names a pregnancy', async () => {
  await storedPlanAnswers.set(readMiPlanIntake({ pregnant: true }));
  for (const [name, ask] of Object.entries({ ...FOOD, ...OTHERS })) {
    // Every request fails with a 503, since only the question counts. Whatever the call throws
    // because of it is caught.
    const sent = scriptProxy(...Array(9).fill({ status: 503 }));
    await ask().catch(instead(null));
    // Where nothing was sent, the empty text fails the checks below instead of passing unnoticed.
    const question = questions(sent)[0] ?? '';
    // Soft, so that one run reports each question that lacks the word. The text for hard days
    // contains "embarazo" too, but `dayAtHand` says no unless it is filled in.
    expect.soft(question, name).toContain('embarazo');
    if (name in FOOD) expect.soft(question, name).toContain('leche cruda');
  }
});

// The patterns follow the order in which `healthFact` joins its sentences. 49 kg at 165 cm is a
// BMI of 49 / 2.7225, just under 18; 70 kg at 170 cm is about 24 and yields no fact. The kidney
// row is anchored at its start: the flag and the condition share the same words, which may appear
// only once.
test.each([
  [{ edHistory: true }, {}, /nada sobre perder peso.*No le animes a moverse más.*no debe ayunar/],
  [{}, { weightKg: 49, heightCm: 165 }, /peso demasiado bajo.*no debe perder peso/],
  [{}, { age: 16 }, /menor de edad/],
  [
    { conditions: ['kidney', 'hypertension'] },
    {},
    /^Salud: enfermedad de riñón, tensión alta\. Cuánto puede beber lo dice su médico.*no debe ayunar/,
  ],
  [{ parq: [false, true] }, {}, /ningún ejercicio intenso/],
  [{}, { age: 40, weightKg: 70, heightCm: 170 }, null],
])('what %j and %j say of somebody’s health', async (answers, profile, expected) => {
  // Both records are written for every row, even from `{}`, so nothing of the row before remains.
  await storedPlanAnswers.set(readMiPlanIntake({ completedAt: '2026-05-01', ...answers }));
  await storedProfile.set(readProfile(profile));
  const known = await healthFact();
  expect(known ?? '').toMatch(expected ?? /^$/);
});

test('what proposes movement or cooks is told of conditions as they were written, a skin routine isn’t', async () => {
  // The first title is the person's own, the second is about their son and must never read as
  // theirs.
  const noted = ['Hernia discal L5-S1', 'Asma de mi hijo'].map((title, at) => ({
    id: `he_${at}`,
    type: 'condition',
    title,
  }));
  const key = keyOf(STORAGE_KEYS.HEALTH_EVENTS);
  await createStored<unknown>({ key, initial: [], read: (value) => value }).set(noted);
  // The `$` shows that the son's asthma is left out here.
  expect(await bodyFact()).toMatch(/historial de salud: Hernia discal L5-S1\.$/);
  // Holds only while the stored answers and profile raise no flag of their own. A noted condition
  // reaches `bodyFact`, not `healthFact`.
  expect(await healthFact()).toBeNull();
  const all = /L5-S1\. De quienes cuida, no de esta persona: Asma de mi hijo\.$/;
  expect(await limitsFact()).toMatch(all);
  expect(await eatersFact()).toMatch(all);
});

// The bones come before the beta blockers although the medicines are listed the other way round:
// the order is that of `FOR_EXERCISE`.
test('what proposes movement hears what only the medicines tell', async () => {
  await storedProfile.set(readProfile({ meds: ['Bisoprolol', 'Fosamax'] }));
  expect(await bodyFact()).toMatch(/tensión alta.*Al hacer ejercicio: huesos frágiles.*betabloqueantes/);
});
