import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import type { Habit } from '#/rules/habits/record';
import { storage } from '#/storage/storage';
import { eraseEverything } from './erase';
import { running } from './running';
import { slots } from './slots';

test('what fails is said, and everything else is gone from the device and from memory', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const { state, store } = running;
  await store.load();
  state.setHabits([{ id: 'a' } as Habit]);
  await store.keeper.flush();
  state.setUser({ name: 'Ana' });
  slots.cancelAllNotices = () => Promise.reject(new Error('The phone refused'));

  expect(await eraseEverything()).toEqual(['notices']);
  expect([state.habits, state.user]).toEqual([[], { name: '' }]);
  expect([await storage.get('habits'), await storage.get('user')]).toEqual([null, null]);
});
