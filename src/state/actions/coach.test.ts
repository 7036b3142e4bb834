import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { running } from '../running';
import { coachContext } from './coach';

test('the coach is told what no advice may overlook', async () => {
  const app = running.state;
  await running.store.load();
  expect((await coachContext(app)).limits).toBe('');
  app.setProfile({ pregnant: true, restrictions: ['cacahuetes'] });
  await running.store.keeper.flush();
  const { limits } = await coachContext(app);
  expect(limits).toMatch(/cacahuetes.*Salud: embarazo.*no debe ayunar/s);
});
