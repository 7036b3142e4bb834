import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { readHabit } from '#/rules/habits/habit';
import { readMoodEntry } from '#/rules/mood/record';
import { running } from '../running';
import { coachContext } from './coach';

test('the coach is told what no advice may overlook', async () => {
  const app = running.state;
  await running.store.load();
  expect((await coachContext(app)).limits).toBe('');
  app.setProfile({
    pregnant: true,
    restrictions: ['cacahuetes'],
    primaryGoal: 'loseFat',
    weightKg: 70,
    goalWeightKg: 58,
  });
  await running.store.keeper.flush();
  const context = await coachContext(app);
  expect(JSON.stringify(context)).not.toMatch(/loseFat|bajar grasa|58/);
  const { limits } = context;
  expect(limits).toMatch(/cacahuetes.*Salud: embarazo.*no debe ayunar/s);
});

test('on a hard day the coach is told the streak all the same, and how to speak', async () => {
  const app = running.state;
  await running.store.load();
  const today = dayKey();
  app.setMood([readMoodEntry({ date: today, score: 1 })!]);
  app.setHabits([readHabit({ name: 'Leer', dates: [addDays(today, -1), today] })!]);
  expect((await coachContext(app)).line).toMatch(/hoy es un día difícil.*racha: Leer \(2 días\)/);
});

test('after an eating disorder the coach isn’t told how much should be eaten', async () => {
  const app = running.state;
  await running.store.load();
  const kcal = async () => JSON.stringify((await coachContext(app)).pack).match(/"kcal":[1-9]\d*/g);
  app.setProfile({ sex: 'f', age: 30, heightCm: 168, weightKg: 62, edHistory: false });
  expect(await kcal()).toHaveLength(1);
  app.setProfile({ edHistory: true });
  expect(await kcal()).toBeNull();
});
