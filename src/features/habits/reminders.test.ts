import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { newApp } from '#/state/newApp.fixture';
import { reminders } from './reminders';

test('who is expecting is reminded of her son’s football, but not of her own run', async () => {
  const app = newApp();
  await app.store.load();
  app.state.setProfile(() => ({ pregnant: true, pregnantOn: dayKey() }));
  app.state.setChildren([{ id: 'c', name: 'Leo' } as never]);
  const names = ['Fútbol de Leo', 'Correr 5 km'];
  app.state.setHabits(
    names.map((name) => ({ id: name, name, dates: [], remindOn: true, remindAt: '18:00' }) as never),
  );
  const wishes = await reminders.sources(app).habits!.wishes(new Date());
  expect(wishes!.map(({ request }) => request.title)).toEqual(['Fútbol de Leo']);
});
