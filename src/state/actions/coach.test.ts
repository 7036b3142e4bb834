import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { addDays, dayKey, lastDays } from '#/core/days';
import { readHabit } from '#/rules/habits/habit';
import { readGoal } from '#/rules/habits/record';
import type { SessionContext } from '#/services/ai/prompts/session';
import { running } from '../running';
import { coachContext, coachTurn } from './coach';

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

test('after an eating disorder the coach isn’t told how much should be eaten', async () => {
  const app = running.state;
  await running.store.load();
  const kcal = async () => JSON.stringify((await coachContext(app)).pack).match(/"kcal":[1-9]\d*/g);
  app.setProfile({ sex: 'f', age: 30, heightCm: 168, weightKg: 62, edHistory: false });
  expect(await kcal()).toHaveLength(1);
  app.setProfile({ edHistory: true });
  expect(await kcal()).toBeNull();
});

test('after hard news in a talk the coach hears of no streak and no goal, and the evening is hushed', async () => {
  const app = running.state;
  await running.store.load();
  const dates = lastDays(addDays(dayKey(), -1), 12);
  app.setHabits([readHabit({ id: 'h', name: 'Leer', dates })!]);
  app.setGoals([readGoal({ title: 'Pintar un mural' })!]);
  const heard = async (said: string) => {
    let context = '';
    const ask = async (told: SessionContext) => {
      context = JSON.stringify([told.pack, told.line]);
      return 'Te leo.';
    };
    await coachTurn(app, { kind: 'chat-coach', said, ask });
    return context;
  };
  expect(await heard('¿Qué ceno hoy?')).toMatch(/"bestStreak":12.*Pintar.*racha: Leer/);
  expect(await heard('me ha dicho que quiere el divorcio')).not.toMatch(/bestStreak":[1-9]|racha|Pintar/);
  expect(app.dayNow.isHard).toBe(true);
});
