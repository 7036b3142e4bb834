// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { dayKey } from '#/core/days';
import { fmtTime, setClockPref } from '#/i18n/time';
import { keyValue } from '#/platform/keyValue';
import type { AgendaEvent } from '#/rules/agenda/record';
import type { Habit, SelfCareStep } from '#/rules/habits/record';
import { readCleaningTask } from '#/rules/household/chore';
import type { MoodEntry } from '#/rules/mood/record';
import type { Trip } from '#/rules/travel/record';
import { keyOf, storage } from '#/storage/storage';
import { AppProvider, drawWhatCameToFront, InFront, useApp, useAppLater, useLived, useLoaded } from './app';
import { COLLECTIONS, type CollectionName } from './collections';
import { newApp } from './newApp.fixture';
import type { RunningApp } from './running';

afterEach(cleanup);

const within = (app: RunningApp) => ({
  wrapper: ({ children }: { children: ReactNode }) => <AppProvider app={app}>{children}</AppProvider>,
});

test('a component is drawn again only when a field that it has read changes', async () => {
  const app = newApp();
  await app.store.load();
  const drawn: number[] = [];
  const { result } = renderHook(() => {
    const state = useApp();
    drawn.push(state.habits.length);
    return state;
  }, within(app));
  const first = result.current;
  act(() => app.state.setFoodLog({ '2026-05-12': [] }));
  expect(drawn).toEqual([0]);
  act(() => {
    app.state.setHabits((habits) => [...habits, { id: 'a', dates: [] as string[] } as Habit]);
    app.state.setHabits((habits) => [...habits, { id: 'b', dates: [] as string[] } as Habit]);
  });
  expect(drawn).toEqual([0, 2]);
  expect(result.current).not.toBe(first);
  expect(result.current.setHabits).toBe(first.setHabits);
});

test('a tick in one list of the day leaves those who show another alone', async () => {
  const app = newApp();
  await app.store.load();
  app.state.setSelfcare([{ id: 'a', name: 'Crema', routine: 'morning' } as SelfCareStep]);
  const { result } = renderHook(() => {
    const { mealsToday, selfcareToday } = useApp();
    return { mealsToday, selfcareToday };
  }, within(app));
  const first = result.current;
  act(() => app.state.setAgenda([{ id: 'b', title: 'Reunión', date: `${dayKey()}T10:00` } as AgendaEvent]));
  expect(app.state.todayItems.agenda).toHaveLength(1);
  expect(result.current).toBe(first);
  act(() => app.state.setSelfcare([]));
  expect(result.current.selfcareToday).toEqual([]);
});

test('what was read again before it was drawn is still drawn', async () => {
  const app = newApp();
  await app.store.load();
  let drawn = 0;
  const { result } = renderHook(() => {
    const state = useAppLater();
    drawn = state.mood.length;
    return state;
  }, within(app));
  act(() => {
    app.state.setMood([{ id: 'a' } as MoodEntry]);
    expect(result.current.mood).toHaveLength(1);
  });
  await vi.waitFor(() => expect(drawn).toBe(1));
});

test('a figure that is worked out stays the same object until its records change', async () => {
  const { store, state } = newApp();
  await store.load();
  state.setProfile({ sex: 'f', age: 40, heightCm: 165, weightKg: 70 });
  expect(state.targetsToTell).not.toBeNull();
  // Otherwise whoever reads it is drawn again without end, which ends the screen.
  const names = Object.keys(state) as (keyof typeof state)[];
  expect(names.filter((name) => !Object.is(state[name], state[name]))).toEqual([]);
});

test('a screen behind another one is drawn again when the app rests, or as soon as it comes to the front', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const app = newApp();
  let isInFront = false;
  const { result, unmount } = renderHook(() => [useApp().mood.length, useAppLater().mood.length], {
    wrapper: ({ children }) => (
      <AppProvider app={app}>
        <InFront.Provider value={() => isInFront}>{children}</InFront.Provider>
      </AppProvider>
    ),
  });
  const add = () =>
    act(() => app.state.setMood((moods) => [...moods, { id: `${moods.length}` } as MoodEntry]));
  add();
  expect(result.current).toEqual([0, 0]);
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(result.current).toEqual([1, 1]);
  add();
  isInFront = true;
  expect(result.current).toEqual([1, 1]);
  act(drawWhatCameToFront);
  expect(result.current).toEqual([2, 2]);
  add();
  expect(result.current).toEqual([3, 3]);
  unmount();
  vi.useRealTimers();
});

test('the records of the day stay the same object on a trip, until one that was read has changed', async () => {
  const app = newApp();
  await app.store.load();
  const today = '2026-05-12';
  app.state.setTrips([{ id: 't', dest: 'Lisboa', startISO: today, endISO: today } as Trip]);
  app.state.setCleaning([readCleaningTask({ id: 'c', title: 'Platos' })!]);
  const { result, rerender } = renderHook(() => useLived(today), within(app));
  const first = result.current;
  expect([first.cleaning, first.todayItems.water.count]).toEqual([[], 0]);
  rerender();
  expect(result.current).toBe(first);
  act(() => app.state.setTrips([]));
  expect(result.current.cleaning).toHaveLength(1);
});

test('a screen that was drawn before the profile was read tells its times by the clock chosen there', async () => {
  setClockPref('24h');
  await storage.set('profile', { clock: '12h' });
  const { result } = renderHook(() => {
    useApp();
    return fmtTime(19, 30);
  }, within(newApp()));
  expect(result.current).toBe('19:30');
  await vi.waitFor(() => expect(result.current).toMatch(/^7:30/));
});

test('every collection starts, whatever lies under its key, and says when it has been read', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const names = Object.keys(COLLECTIONS) as CollectionName[];
  const rubbish = ['{"a":', '7', '"text"', '[[],null,3]', '{"id":{}}', 'true', '[{"id":7,"date":{}}]'];
  for (const [round, text] of rubbish.entries()) {
    await keyValue.write({ set: names.map((name) => [keyOf(COLLECTIONS[name].name), text]) });
    const app = newApp();
    const { result } = renderHook(() => useLoaded('habits'), within(app));
    expect(result.current).toBe(false);
    await act(() => vi.waitUntil(() => app.store.isLoaded()));
    expect(result.current).toBe(true);
    for (const name of names)
      expect(Array.isArray(app.state[name]), `${name}, round ${round}`).toBe(
        Array.isArray(COLLECTIONS[name].initial),
      );
  }
});

test('a profile takes single fields, before it is read too', async () => {
  await storage.set('profile', { name: 'Ana', age: 40 });
  const { state, store } = newApp();
  state.setProfile({ age: 41 });
  await store.load();
  state.setProfile((profile) => ({ ...profile, city: 'León' }));
  expect(state.profile).toEqual({ name: 'Ana', age: 41, city: 'León' });
  expect(await store.keeper.flush()).toBe(true);
  expect(await storage.get('profile')).toEqual(state.profile);
});

test('the state is reached only below its provider', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(() => renderHook(() => useApp())).toThrow('useApp must be used within AppProvider');
});
