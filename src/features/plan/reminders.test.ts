import { expect, test, vi } from 'vitest';
import { makePlan } from '#/rules/plan/saved';
import { nextMs } from '#/services/reminders/registry';
import { savePlan, togglePlanStep } from '#/state/actions/savedPlans';
import { newApp } from '#/state/newApp.fixture';
import { reminders } from './reminders';

test('a routine rings at its hour, but not on a day on which all its steps are ticked', async () => {
  const now = new Date('2026-05-12T18:42');
  vi.useFakeTimers({ now, toFake: ['Date'] });
  const app = newApp();
  await app.store.load();
  const steps = ['Limpiar', 'Crema'].map((task) => ({ id: task, task }));
  savePlan(app.state, { ...makePlan({ kind: 'selfcare', steps }), remindAt: '20:00' });
  const { id } = app.state.savedPlans[0]!;
  const nextAfter = async (...ticked: string[]) => {
    for (const step of ticked) togglePlanStep(app.state, id, step);
    const wishes = await reminders.sources(app).savedPlans!.wishes(now);
    return new Date(Math.min(...wishes!.map((wish) => nextMs(wish, now)))).getDate();
  };
  expect([await nextAfter('Limpiar'), await nextAfter('Crema'), await nextAfter('Crema')]).toEqual([
    12, 13, 12,
  ]);
});
