import { beforeEach, expect, test, vi } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readCleaningTask } from '#/rules/household/chore';
import { readTrip } from '#/rules/travel/record';
import { setNotifPrefs } from '#/services/notifications/prefs';
import { choreReminders } from '#/services/reminders/household';
import { newApp } from './newApp.fixture';
import { remindDaily } from './reminding';

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 4, 12, 8), toFake: ['Date'] }));

test('on the days of a trip the phone doesn’t call for what waits at home, on that of a funeral it does', async () => {
  const app = newApp();
  await app.store.load();
  await setNotifPrefs({ cleaningDaily: true });
  app.state.setCleaning([readCleaningTask({ id: 'c', title: 'Baño', frequency: 'daily' })!]);
  app.state.setTrips([readTrip({ id: 't', dest: 'Lisboa', startISO: '2026-05-13', endISO: '2026-05-20' })!]);
  app.state.setAgenda([
    normalizeEvent({ id: 'f', title: 'Funeral de la abuela', date: '2026-05-23T12:00' })!,
  ]);
  const source = remindDaily(app, 'cleaning', 'cleaningDaily', (clock, now) =>
    choreReminders(app.state.cleaning, clock, now),
  );
  const days = (await source.wishes(new Date()))!.map(({ when }) => (when as Date).getDate());
  expect(days).toEqual([12, 21, 22, 23, 24, 25]);
});
