import { expect, test, vi } from 'vitest';
import { WEEKDAYS } from '#/core/days';
import { settings } from '#/platform/settings';
import { foodIntakeOf } from '#/rules/food/diet';
import { markMealEaten } from '#/rules/meals/eaten';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { normalizeAnswers } from '#/rules/plan/intake';
import { avoidedThings } from '#/rules/profile/avoids';
import { mustNotFast } from '#/rules/profile/safety';
import { optionSheetSlot } from '#/services/optionSheet';
import { type ToastRequest, toastSlot } from '#/services/toast';
import { newApp } from '../newApp.fixture';
import { saveMedication } from './medication';
import { finishIntake, planFastingOf, planMade, remakePlan } from './plan';
import { tuneSection } from './profile';

const weekOf = (name: string) =>
  Object.fromEntries(
    WEEKDAYS.map((day) => [day, { breakfast: { name, ingredients: '2 zanahorias', calories: 400 } }]),
  ) as unknown as WeeklyMealPlan;

/** What the AI says to whoever asks for meals and for workouts; an error stands for a lost connection. */
function scriptAI(meals: object | Error, trainsOn = 'Lunes'): { asked: number; body: string } {
  const heard = { asked: 0, body: '' };
  settings.proxyUrl = 'https://proxy.test';
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    if (meals instanceof Error) throw meals;
    const isMeals = body.includes('calorieTargetPerDay');
    if (isMeals) {
      heard.asked++;
      heard.body = body;
    }
    const trainer = { days: [{ day: trainsOn, exercises: [{ name: 'Sentadillas', sets: 3, reps: '10' }] }] };
    return Response.json({ text: JSON.stringify(isMeals ? meals : trainer) });
  });
  return heard;
}

const healthy = { edHistory: 'no', sulfonylureas: 'no' };

test('a week gives way to a whole new one only, and what was eaten stays', async () => {
  const { state } = newApp();
  state.setMiplanIntake(() =>
    normalizeAnswers({ goal: 'maintain', mealsPerDay: 3, days: 2, experience: 'beginner' }),
  );
  state.setMeals(() => markMealEaten(weekOf('Avena'), '2026-03-02', 'breakfast', true));
  const before = state.meals;

  scriptAI(new TypeError('Failed to fetch'));
  expect(await remakePlan(state), 'the training is worked out without an AI').toBe('meals');
  expect([state.meals, state.exercise.lun?.type]).toEqual([before, 'home']);
  expect(await remakePlan(state)).toBe('network');
  expect(state.meals).toBe(before);
  expect(planMade.peek().problem).toBe('network');

  const heard = scriptAI(weekOf('Tortilla'));
  const [first, second] = [remakePlan(state), remakePlan(state)];
  expect(first, 'whoever asks twice gets the same week').toBe(second);
  expect(await first).toBeNull();
  expect(heard.asked).toBe(2);
  expect(state.meals.lun?.breakfast?.name).toBe('Tortilla');
  expect(JSON.stringify(state.meals), 'what was eaten before').toContain('Avena');
  expect(state.shopping.map(({ name, qty }) => [name, qty])).toEqual([['zanahorias', 14]]);
  expect(state.savedPlans.map(({ kind }) => kind)).toEqual(['program', 'exercise']);

  await remakePlan(state);
  expect(state.shopping, 'the groceries of the new week take the place of the old').toHaveLength(1);
  expect(state.savedPlans).toHaveLength(2);

  scriptAI({}, 'Martes');
  expect(await remakePlan(state), 'only the missing part is told, and asked for again').toBe('meals');
  expect(state.meals.lun?.breakfast?.name).toBe('Tortilla');
  expect(state.exercise.mar?.blocks).toHaveLength(1);
  scriptAI(weekOf('Gachas'), 'Jueves');
  expect(await remakePlan(state, 'meals')).toBeNull();
  expect([state.meals.lun?.breakfast?.name, state.exercise.mar?.type]).toEqual(['Gachas', 'home']);
  expect(state.savedPlans).toHaveLength(2);
});

test('workouts of one’s own can be put back where only new ones have come, and no meals', async () => {
  const { state } = newApp();
  state.setMiplanIntake(() =>
    normalizeAnswers({ goal: 'maintain', mealsPerDay: 3, days: 2, experience: 'beginner' }),
  );
  const shown: ToastRequest[] = [];
  const leave = toastSlot.host((toast, answer) => {
    shown.push(toast);
    answer(true);
  });
  state.setExercise(() => ({ lun: { type: 'other', focus: 'Escalada', duration: 60 } }));
  scriptAI({}, 'Martes');
  expect(await remakePlan(state)).toBe('meals');
  expect(state.exercise.lun?.focus).not.toBe('Escalada');
  shown.at(-1)?.action?.onPress();
  expect(state.exercise.lun?.focus).toBe('Escalada');
  leave();
});

test('a week is asked for by what holds now: its own workouts, the fast that is kept, the meals last chosen', async () => {
  // A Thursday, on which this person will train and eat more than on a day of rest.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9), toFake: ['Date'] });
  const { state } = newApp();
  const measures = { age: 40, heightCm: 180, weightKg: 80 };
  const answers = {
    sex: 'male',
    measures,
    goal: 'maintain',
    experience: 'beginner',
    mealsPerDay: 3,
    days: 1,
    ...healthy,
  };
  const heard = scriptAI(weekOf('Avena'), 'Jueves');
  await finishIntake(state, { ...normalizeAnswers(answers), completedAt: '2026-03-02T08:00:00.000Z' });
  expect(state.fasting).toMatchObject({ protocol: '12:12', windowStart: '08:00' });

  state.setProfile({ weightKg: 80 });
  state.setExercise(() => ({ vie: { type: 'gym', duration: 60, exercises: 'Sentadillas' } }));
  state.setFasting((fasting) => ({ ...fasting, protocol: '18:6', windowStart: '13:00' }));
  tuneSection(state, 'food', { mealsPerDay: 5, weeklyBudget: 60 });
  const remade = remakePlan(state);
  expect(planMade.peek().problem, 'the app may be closed any moment').toBe('stopped');
  await remade;
  expect(planMade.peek().problem).toBeNull();
  expect(state.dailyTargets!.kcal).toBeGreaterThan(2200);
  const onThursday = `jue ${state.dailyTargets!.kcal} kcal`;
  for (const wish of ['2076 kcal', onThursday, '13:00–19:00', 'snack2', '60'])
    expect(heard.body).toContain(wish);
  expect(heard.body, 'the workout that was replaced').not.toMatch(/vie \d/);

  await finishIntake(state, normalizeAnswers(answers));
  expect(state.miplanIntake?.completedAt, 'other answers don’t begin the plan anew').toContain('2026-03-02');
  expect(state.fasting.protocol).toBe('18:6');
});

test('the questions about fasting decide by themselves, and a reason against it counts until it is taken back', () => {
  const { state } = newApp();
  const answer = (pregnant: string) =>
    planFastingOf(
      state,
      normalizeAnswers({ sex: 'female', fastingExperience: 'never', pregnant, ...healthy }),
    );
  answer('yes');
  expect([state.fasting.enabled, mustNotFast(state.profile)]).toEqual([false, true]);
  answer('no');
  expect([state.fasting.enabled, mustNotFast(state.profile)]).toEqual([true, false]);
});

test.each([
  ['stays', '16:8', {}, '16:8'],
  ['gives way to a shorter one where it would harm', '20:4', { conditions: ['diabetes'] }, '12:12'],
])('a fast of somebody’s own %s', (_, protocol, told, kept) => {
  const { state } = newApp();
  state.setFasting((fasting) => ({ ...fasting, enabled: true, protocol, source: 'manual' }));
  planFastingOf(
    state,
    normalizeAnswers({ goal: 'lose', fastingExperience: 'experienced', ...healthy, ...told }),
  );
  expect(state.fasting.protocol).toBe(kept);
});

test('who has told of chest pain gets no workouts, and has their week back once that is answered with no', async () => {
  settings.proxyUrl = '';
  const { state } = newApp();
  const legs = { type: 'gym', focus: 'Pierna', duration: 60 };
  const week = Object.fromEntries(WEEKDAYS.map((day) => [day, legs]));
  state.setExercise(() => week);
  const told = { goal: 'maintain', days: 3, experience: 'advanced', equipment: ['gym'], ...healthy };
  await finishIntake(state, normalizeAnswers({ ...told, _parqRaw: ['P3'] }));
  expect(planMade.peek().problem).toBe('unwell');
  expect(WEEKDAYS.filter((day) => state.exercise[day]?.type !== 'rest')).toEqual([]);
  await finishIntake(state, normalizeAnswers({ ...told, _parqRaw: [] }), { isFastingOnly: true });
  expect(state.exercise.lun?.focus).toBe('Pierna');
});

test('a week stays where injuries leave nothing to train, and where only fasting was asked about', async () => {
  settings.proxyUrl = '';
  const { state } = newApp();
  const climbing = { type: 'other', focus: 'Escalada', duration: 60 };
  state.setExercise(() => ({ lun: climbing }));
  const injured = {
    goal: 'maintain',
    days: 3,
    experience: 'beginner',
    injuries: ['shoulder'],
    targetMuscles: ['chest'],
  };
  await finishIntake(state, normalizeAnswers(injured));
  expect([planMade.peek().problem, state.exercise.lun?.focus]).toEqual(['injured', 'Escalada']);

  const fasting = { goal: 'maintain', days: 3, fastingExperience: 'never', ...healthy };
  await finishIntake(state, normalizeAnswers(fasting), { isFastingOnly: true });
  expect([state.fasting.protocol, state.exercise.lun?.focus]).toEqual(['12:12', 'Escalada']);
  state.setFasting(({ log, startedAt }) => ({ log, startedAt }));
  await finishIntake(state, normalizeAnswers(fasting), { isFastingOnly: true });
  expect(state.fasting.protocol, 'the same answers, without a fast').toBe('12:12');
});

test('the newest word on what somebody eats counts everywhere, whoever asked', async () => {
  settings.proxyUrl = '';
  const { state } = newApp();
  const measures = { age: 40, heightCm: 165, weightKg: 70 };
  state.setProfile({ ...measures, sex: 'f', dietStyle: 'keto', restrictions: ['gluten'] });
  const carbs = () => state.dailyTargets!.carbG;
  const ofKeto = carbs();
  tuneSection(state, 'food', { dietStyle: 'balanced', restrictions: ['gluten', 'nuts'] });
  expect([state.profile?.dietStyle, carbs() > 2 * ofKeto]).toEqual(['balanced', true]);
  expect(state.profile?.restrictions).toEqual(['gluten', 'nuts']);
  tuneSection(state, 'food', { dietStyle: 'lowCarb' });
  expect(state.profile?.dietStyle, 'a style that only the food section knows').toBe('balanced');

  const answers = {
    sex: 'female',
    measures,
    goal: 'maintain',
    dietStyle: 'vegan',
    allergies: ['none'],
    days: 2,
  };
  await finishIntake(state, normalizeAnswers(answers));
  expect(foodIntakeOf(state.profile)).toMatchObject({ dietStyle: 'vegan', restrictions: [] });
  expect(avoidedThings(state.profile, state.miplanIntake)).toEqual([]);
});

test.each([
  ['Jardiance 10 mg', 'balanced'],
  ['Paracetamol', 'keto'],
])('who eats keto and notes %s is asked, and may go over to: %s', async (medicine, diet) => {
  const { state } = newApp();
  state.setProfile({ dietStyle: 'keto' });
  const close = optionSheetSlot.host((request, answer) => answer(request.options![0]!));
  saveMedication(state, 'm', { name: medicine });
  await vi.waitFor(() => expect(state.profile?.dietStyle).toBe(diet));
  close();
});
