import 'fake-indexeddb/auto';
import { afterEach, expect, test, vi } from 'vitest';
import { uses24h } from '#/i18n/time';
import { keyValue } from '#/platform/keyValue';
import type { Habit } from '#/rules/habits/record';
import { readMedication } from '#/rules/health/medication';
import { isUserActivated } from '#/services/modules';
import { storage } from '#/storage/storage';
import { Vault } from '#/storage/vault';
import { startJobs } from './jobs';
import { createRunningApp } from './running';
import { slots } from './slots';
import { Store } from './store';

const empty = { ...slots };
afterEach(async () => {
  Object.assign(slots, empty);
  await keyValue.write({ clear: [''] });
});

async function start() {
  const app = createRunningApp(new Store(new Vault({ quiet: 400, most: 2000 })));
  const stop = startJobs(app);
  await app.store.load();
  return { ...app, stop };
}

test('a first picture of a life is drawn once, when there is something to draw', async () => {
  const seedGraph = vi.fn(() => ({ nodes: { habit: {} }, edges: {} }) as never);
  slots.seedGraph = seedGraph;
  const { state, stop } = await start();
  expect(seedGraph).not.toHaveBeenCalled();
  state.setHabits([{ id: 'a' } as Habit]);
  state.setHabits([{ id: 'b' } as Habit]);
  expect(seedGraph).toHaveBeenCalledTimes(1);
  expect(Object.keys(state.graph.nodes as object)).toEqual(['habit']);
  stop();
});

test('the layout is made to fit as soon as the profile says what the user wants', async () => {
  const orchestrate = vi.fn(() => null);
  slots.orchestrate = orchestrate;
  const { state, stop } = await start();
  state.setProfile({ name: 'Ana' });
  expect(orchestrate).not.toHaveBeenCalled();
  state.setProfile({ intents: ['sleep'] });
  state.setProfile({ intents: ['sleep', 'money'] });
  expect(orchestrate).toHaveBeenCalledTimes(1);
  stop();
});

const medication = (id: string) => readMedication({ id, name: id })!;

test('after three quick edits the notices of medications are put in order once', async () => {
  const sweep = vi.fn(async () => undefined);
  slots.sweepMedicationNotices = sweep;
  const { state, stop } = await start();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  for (const id of ['a', 'b', 'c']) {
    state.setMeds([medication(id)]);
    vi.advanceTimersByTime(1000);
  }
  vi.advanceTimersByTime(2900);
  expect(sweep).not.toHaveBeenCalled();
  vi.advanceTimersByTime(200);
  expect(sweep.mock.calls).toEqual([[[medication('c')]]]);
  stop();
});

test('what others mirror follows the records: modules, the clock, the days of use', async () => {
  await storage.set('activated_modules', ['Pets']);
  await storage.set('profile', { clock: '12h' });
  await storage.set('activity_log', [{ id: 'a', kind: 'x', createdAt: '2026-03-01T10:00:00.000Z' }]);
  const { state, stop } = await start();
  expect([isUserActivated('Pets'), uses24h()]).toEqual([true, false]);
  expect(state.activeDays).toEqual([expect.any(String), '2026-03-01']);
  state.setProfile({ clock: '24h' });
  expect(uses24h()).toBe(true);
  stop();
});
