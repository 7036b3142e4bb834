import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { readCleaningTask } from '#/rules/household/chore';
import { readTrip } from '#/rules/travel/record';
import { setNotifPrefs } from '#/services/notifications/prefs';
import { budgetLogReminder } from '#/services/reminders/budgetLog';
import { habits } from '#/services/reminders/habits';
import { choreReminders } from '#/services/reminders/household';
import { nextMs } from '#/services/reminders/registry';
import { hardAt } from './dayAt';
import { newApp } from './newApp.fixture';
import { remindDaily } from './reminding';

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 4, 12, 8), toFake: ['Date'] }));

test('on the days of a trip, and on that of a funeral, the phone doesn’t call for what waits at home', async () => {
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
  // On its eve nobody is called either.
  expect(days).toEqual([12, 21, 25]);
});

test('after a job is lost, the phone asks neither for a run nor for the day’s money on that evening and the next two', async () => {
  const app = newApp();
  await app.store.load();
  await setNotifPrefs({ budgetLogDaily: true });
  const run = readHabit({ id: 'h', name: 'Correr', remindOn: true, remindAt: '20:00' })!;
  const nextDays = async () => {
    const isHard = hardAt(app);
    const money = await budgetLogReminder(() => app.state, isHard).wishes(new Date());
    const runs = habits((_, when) => isHard(when)).wants(run, new Date());
    return [money!, runs].map((wants) => Math.min(...wants.map((want) => nextMs(want, new Date()))));
  };
  const at = (day: number) => [+new Date(2026, 4, day, 21), +new Date(2026, 4, day, 20)];
  expect(await nextDays()).toEqual(at(12));
  app.state.setJournal([{ dateISO: '2026-05-12', good: [], note: 'Hoy me han despedido' }]);
  expect(await nextDays()).toEqual(at(15));
});
