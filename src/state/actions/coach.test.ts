import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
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
