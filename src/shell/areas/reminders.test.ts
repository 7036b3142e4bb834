import { toggleHabit } from '#/state/actions/habits';
import { toggleDose } from '#/state/actions/medication';
import { addReminder, removeReminder, toggleReminder } from '#/state/actions/reminders';
import { addVehicle, removeVehicle, updateVehicle } from '#/state/actions/vehicles';
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { setClockPref } from '#/i18n/time';
import { keyValue } from '#/platform/keyValue';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import type { Habit } from '#/rules/habits/record';
import { readCycle } from '#/rules/health/cycle';
import { readMedication } from '#/rules/health/medicationRecord';
import { normalizePayment } from '#/rules/household/payments';
import { readSchoolPayment } from '#/rules/household/school';
import { readBudget, readSubscription } from '#/rules/money/record';
import { readTrip } from '#/rules/travel/record';
import { readCourse } from '#/rules/work/record';
import { navigationRef } from '#/services/navigation';
import { setNotifPrefs } from '#/services/notifications/prefs';
import { cancelAll, listScheduled } from '#/services/notifications/schedule';
import { ofRecords } from '#/services/reminders/owners';
import { ReminderRegistry, reminders } from '#/services/reminders/registry';
import { selfCareWanted } from '#/services/reminders/selfCare';
import { toggleStep } from '#/state/actions/selfCare';
import { createRunningApp, type RunningApp } from '#/state/running';
import { Store } from '#/state/store';
import { createStored } from '#/storage/stored';
import { vault } from '#/storage/vault';
import { routeFromData } from '../links';
import { everyArea } from '.';

let app: RunningApp;
let leave: (() => void)[];

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-12T08:00:00') });
  setClockPref('24h');
  vi.stubGlobal('Notification', { permission: 'granted' });
  app = createRunningApp(new Store(vault));
  await app.store.load();
  const areas = await Promise.all(everyArea.map(({ reminders: load }) => load?.()));
  const sources = areas.flatMap((area) => Object.entries(area?.sources(app) ?? {}));
  leave = sources.map(([name, source]) => reminders.register(name, source));
});

afterEach(async () => {
  const { setAgenda, setReminders, setMeds, setHabits, setSchool, setPayments } = app.state;
  for (const clear of [setAgenda, setReminders, setMeds, setHabits, setSchool, setPayments]) clear(() => []);
  await setNotifPrefs({ masterEnabled: true, agendaEvents: true, exerciseDaily: false });
  await reminders.arm();
  for (const stop of leave) stop();
  await vault.flush();
  await keyValue.write({ clear: [''] });
});

/** The reminders scheduled on the device, as "day time words"; "each 3" is every Wednesday. */
async function armed(): Promise<string[]> {
  await reminders.arm();
  const when = (trigger: unknown) => {
    const { at, hour, minute, weekday } = trigger as Partial<Record<string, number>>;
    if (at) return new Date(at).toString().slice(4, 21).replace(' 2026', '');
    return `${weekday === undefined ? 'daily' : `each ${weekday}`} ${hour}:${minute}`;
  };
  return (await listScheduled()).map(({ trigger, content }) => `${when(trigger)} ${content.body}`);
}

const event = (fields: object) => normalizeEvent({ id: 'e', title: 'Dentista', ...fields })!;

test('a class is announced when it begins, but not on a trip, nor twice where it is in the agenda too', async () => {
  const { state } = app;
  const schedule = [{ day: 'mie', start: '19:00', end: '21:00' }];
  state.setCourses(() => [readCourse({ id: 'c', name: 'Estadística', schedule })!]);
  state.setAgenda(() => [event({ title: 'Estadística', date: '2026-05-13T19:00' })]);
  state.setTrips(() => [
    readTrip({ id: 't', dest: 'Lisboa', startISO: '2026-05-19', endISO: '2026-05-21' })!,
  ]);
  expect((await armed()).slice(0, 3)).toEqual([
    'May 13 19:00 Estadística · 19:00',
    'May 27 19:00 Estadística · 19:00',
    'Jun 03 19:00 Estadística · 19:00',
  ]);
  state.setCourses(() => []);
  state.setTrips(() => []);
});

test('an event has a reminder at its start, which moves with it, until it is done or deleted', async () => {
  const { state } = app;
  state.setAgenda([event({ date: '2026-05-12T17:00', location: 'Clínica Sol' })]);
  expect(await armed()).toEqual(['May 12 17:00 Dentista · 17:00 · Clínica Sol']);
  expect(state.agenda[0]!.notificationId).toBe((await listScheduled())[0]!.id);

  state.setAgenda(([dentist]) => [{ ...dentist!, date: '2026-05-13T09:00' }]);
  expect(await armed()).toEqual(['May 13 09:00 Dentista · 09:00 · Clínica Sol']);

  state.setAgenda(([dentist]) => [{ ...dentist!, done: true }]);
  expect(await armed()).toEqual([]);
  expect(state.agenda[0]!.notificationId).toBeNull();
});

test('a repeating event has reminders for three months, except on ticked days', async () => {
  const recur = { freq: 'weekly', interval: 1 };
  app.state.setAgenda([event({ date: '2026-05-05T17:00', recur, completedToday: '2026-05-12' })]);
  const times = await armed();
  expect([times.length, times[0], times.at(-1)]).toEqual([
    12,
    'May 19 17:00 Dentista · 17:00',
    'Aug 04 17:00 Dentista · 17:00',
  ]);
});

test.each([
  [
    'at once',
    () => {
      throw new Error('broken');
    },
  ],
  ['later', () => Promise.reject(new Error('broken'))],
])(
  'if the reminders of an area fail %s, this is logged and all other reminders still work',
  async (_, wishes) => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const stop = reminders.register('broken area', { wishes });
    app.state.setAgenda([event({ date: '2026-05-12T17:00' })]);
    expect(await armed()).toEqual(['May 12 17:00 Dentista · 17:00']);
    expect(reminders.scheduled()).toHaveLength(1);
    expect(warn).toHaveBeenCalledWith(expect.stringContaining('broken area'), expect.any(Error));
    warn.mockRestore();
    stop();
  },
);

test('a record with an error keeps its old reminder, and the other records still get theirs', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const list = [{ id: 'good' }, { id: 'bad' }];
  let isBroken = false;
  const owner: Parameters<typeof ofRecords<{ id: string }>>[2] = {
    wants: ({ id }) => {
      // An invalid time, as it results from a date that can't be read.
      const when = isBroken && id === 'bad' ? (null as never) : { hour: 9, minute: 0 };
      return [{ when, request: { title: 'x', body: id, data: { opens: 'Habits' } } }];
    },
    withIds: (record) => record,
  };
  const stop = reminders.register(
    'list',
    ofRecords(
      () => list,
      () => undefined,
      owner,
    ),
  );
  expect(await armed()).toEqual(['daily 9:0 good', 'daily 9:0 bad']);
  isBroken = true;
  list.push({ id: 'new' });
  expect(await armed()).toEqual(['daily 9:0 good', 'daily 9:0 bad', 'daily 9:0 new']);
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('bad'), expect.any(Error));
  warn.mockRestore();
  list.length = 0;
  expect(await armed()).toEqual([]);
  stop();
});

const WATERING = { title: 'Regar', dateISO: '2026-05-01T19:30:00', repeat: 'daily' };

test('a daily reminder is scheduled on the device, and removed again', async () => {
  const { state } = app;
  const daily = normalizeReminder(WATERING)!;
  addReminder(state, daily);
  expect(await armed()).toEqual(['daily 19:30 Regar']);
  expect(state.reminders[0]!.notifId).toMatch(/^nat:reminder:19-30:/);
  removeReminder(state, daily.id);
  expect(await armed()).toEqual([]);
});

test('whatever somebody writes in their diary, all that they have set up rings', async () => {
  const { state } = app;
  state.setAgenda([event({ title: 'Pádel con Juan', date: '2026-05-12T17:00' })]);
  addReminder(state, normalizeReminder({ ...WATERING, title: 'Call mum' })!);
  state.setHabits([{ id: 'h', name: 'Correr', remindOn: true, remindAt: '21:00' } as unknown as Habit]);
  state.setMeds([readMedication({ id: 'm', name: 'Hierro', times: ['08:30'] })!]);
  const setUp = await armed();
  expect(setUp).toHaveLength(4);
  for (const note of [
    'My phone died halfway through the call with mum.',
    'Me torcí el tobillo, nada grave.',
    'Mi madre ha muerto esta mañana.',
    'I’m pregnant! And ill, with a fever.',
  ]) {
    state.setJournal([{ id: 'j', dateISO: '2026-05-12', good: [], note } as never]);
    state.setMood([{ date: '2026-05-12', emoji: '😞', score: 1, tags: [], note }]);
    expect(await armed(), note).toEqual(setUp);
  }
  state.setJournal([]);
  state.setMood([]);
  removeReminder(state, state.reminders[0]!.id);
});

test('turning reminders off cancels all, and turning them on schedules those still needed', async () => {
  const { state } = app;
  state.setAgenda([event({ date: '2026-05-12T17:00' }), event({ id: 'f', date: '2026-05-12T18:00' })]);
  expect(await armed()).toHaveLength(2);
  await setNotifPrefs({ masterEnabled: false });
  await cancelAll();
  expect(await armed()).toEqual([]);
  expect(state.agenda.map(({ notificationId }) => notificationId)).toEqual([null, null]);
  state.setAgenda(([first]) => [first!]);
  await setNotifPrefs({ masterEnabled: true });
  expect(await armed()).toEqual(['May 12 17:00 Dentista · 17:00']);
  await setNotifPrefs({ agendaEvents: false });
  expect(await armed()).toEqual([]);
});

test('a new language updates the texts of all reminders', async () => {
  app.state.setAgenda([event({ date: '2026-05-12T17:00' })]);
  await armed();
  changeLang('en');
  await reminders.arm();
  expect(await listScheduled()).toMatchObject([{ content: { title: 'On your agenda' } }]);
});

test('in another time zone the reminder of an event appears at the same local time', async () => {
  app.state.setAgenda([event({ date: '2026-05-12T17:00' })]);
  await armed();
  const home = process.env.TZ;
  process.env.TZ = 'America/Bogota';
  expect(await armed()).toEqual(['May 12 17:00 Dentista · 17:00']);
  expect(await listScheduled()).toMatchObject([{ trigger: { at: Date.parse('2026-05-12T17:00:00-05:00') } }]);
  process.env.TZ = home;
});

test('after a restore the reminders match the restored records', async () => {
  app.state.setAgenda([event({ date: '2026-05-12T17:00' })]);
  await armed();
  const restored = JSON.stringify([
    event({ id: 'r', title: 'Yoga', date: '2026-05-12T18:00', notificationId: 'x' }),
  ]);
  await vault.rewrite(() => keyValue.write({ clear: [''], set: [['@velmora:agenda_events', restored]] }));
  expect(await armed()).toEqual(['May 12 18:00 Yoga · 18:00']);
  expect(app.state.agenda[0]!.notificationId).toMatch(/^nat:/);
});

test('records that already contain the ids of their reminders aren’t changed', async () => {
  const { state } = app;
  state.setAgenda([event({ date: '2026-05-12T17:00' }), event({ id: 'past', date: '2026-01-12T17:00' })]);
  state.setPayments(
    [
      { name: 'Luz', dueISO: '2026-06-12' },
      { name: 'Agua', dueISO: '' },
    ].map(normalizePayment),
  );
  await armed();
  const [agenda, payments] = [state.agenda, state.payments];
  expect(payments[0]!.notifId).toBeTruthy();
  await armed();
  expect(state.agenda).toBe(agenda);
  expect(state.payments).toBe(payments);
});

test('every start schedules all reminders again, because a phone forgets them if the app was stopped by force', async () => {
  const ledger: ConstructorParameters<typeof ReminderRegistry>[0] = createStored({
    key: 'ledger',
    initial: {},
    read: (stored) => stored as never,
  });
  const start = async () => {
    const registry = new ReminderRegistry(ledger);
    // `null` means that the medications aren't loaded yet.
    registry.register('meds', { wishes: () => null });
    await registry.arm();
    const request = { title: 'Pastilla', data: { opens: 'Meds' as const } };
    const wish = { key: 'a', when: { hour: 9, minute: 0 }, request };
    registry.register('meds', { wishes: () => [wish] });
    return registry;
  };
  const placed = async (registry: ReminderRegistry) => {
    await registry.arm();
    const notices = await listScheduled();
    expect(notices).toHaveLength(1);
    return notices[0]!.content;
  };
  const run = await start();
  const first = await placed(run);
  expect(await placed(run)).toBe(first);
  expect(await placed(await start())).not.toBe(first);
  await cancelAll();
});

test('reminders of records that aren’t loaded yet aren’t cancelled', async () => {
  app.state.setAgenda([event({ date: '2026-05-12T17:00' })]);
  await armed();
  const stop = reminders.register('agenda', { wishes: () => null });
  expect(await armed()).toHaveLength(1);
  stop();
});

test('a medication has reminders on each day of the treatment, and one to refill it', async () => {
  const { state } = app;
  const med = (fields: object) =>
    readMedication({ id: 'm', name: 'Amoxicilina', dose: '500 mg', times: ['08:30'], ...fields })!;
  state.setMeds([med({ startDate: '2026-05-11', durationDays: 4 })]);
  expect(await armed()).toEqual([
    'May 12 08:30 Amoxicilina · 500 mg — 08:30',
    'May 12 10:00 Amoxicilina: quedan ~2 días de tratamiento — recompra si vas a continuar.',
    'May 13 08:30 Amoxicilina · 500 mg — 08:30',
    'May 14 08:30 Amoxicilina · 500 mg — 08:30',
    'May 14 10:00 Amoxicilina: hoy es el último día y dejo de avisarte. Si vas a seguir, quítale los días de tratamiento.',
  ]);
  expect(state.meds[0]!.times[0]!.notifId).toMatch(/^nat:med:/);
  expect(state.meds[0]!.refillNotifId).toMatch(/^nat:medRefill:/);
  // It ends by itself, also if the app isn't opened until then.
  state.setMeds([med({ startDate: '2026-05-12', durationDays: 20 })]);
  const course = (await armed()).filter((line) => line.endsWith('08:30'));
  expect([course.length, course.at(-1)]).toEqual([20, 'May 31 08:30 Amoxicilina · 500 mg — 08:30']);
  state.setMeds([med({ times: ['07:30'], startDate: '2026-05-13' })]);
  expect(await armed()).toEqual(['daily 7:30 Amoxicilina · 500 mg — 07:30']);
  state.setMeds([med({}), med({ id: 'n' })]);
  expect(await armed()).toEqual(['daily 8:30 Amoxicilina · 500 mg — 08:30']);
  // Both medications share one reminder, which the second one still needs.
  state.setMeds(([first]) => [first!]);
  expect(await armed()).toHaveLength(1);
});

test('if turned on, there is a reminder two days before the next expected period', async () => {
  const { state } = app;
  const cycle = (startISO: string) => readCycle({ periods: [startISO], remind: { period: true } });
  state.setCycle(cycle('2026-04-20'));
  expect(await armed()).toEqual(['May 16 09:00 Ten a mano lo que necesites.']);
  expect(state.cycle.remind).toMatchObject({
    notifId: expect.stringMatching(/^nat:/),
    scheduledFor: '2026-05-18',
  });
  state.setCycle(cycle('2026-05-11'));
  expect(await armed()).toEqual([expect.stringMatching('Jun 06 09:00')]);
  state.setCycle(readCycle({ periods: ['2026-05-11'] }));
  expect(await armed()).toEqual([]);
});

test('a tapped reminder opens the matching screen', async () => {
  const { state } = app;
  state.setAgenda([event({ date: '2026-05-12T17:00' })]);
  state.setReminders([normalizeReminder({ title: 'Regar', dateISO: '2026-05-12T18:00' })!]);
  state.setMeds([readMedication({ id: 'm', name: 'Hierro', times: ['08:30'] })!]);
  state.setHabits([{ id: 'h', name: 'Leer', remindOn: true, remindAt: '21:00' } as unknown as Habit]);
  state.setPayments([normalizePayment({ name: 'Luz', dueISO: '2026-06-12' })]);
  state.setSchool([readSchoolPayment({ id: 's', title: 'Excursión', amount: 20, dueDate: '2026-05-13' })!]);
  const expiring = { id: 'd', kind: 'itv' as never, label: 'ITV', expiryISO: '2026-05-14', photoUri: null };
  addVehicle(state, { id: 'v', name: 'Clio', documents: [expiring] });
  await armed();
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  const opened = vi.spyOn(navigationRef, 'dispatch').mockImplementation(() => {});
  for (const { content } of await listScheduled()) routeFromData(content.data);
  const screens = opened.mock.calls.map(([action]) => (action as { payload: { name: string } }).payload.name);
  expect(screens.sort()).toEqual([
    'Agenda',
    'Habits',
    'Meds',
    'Payments',
    'Reminders',
    'SchoolPayments',
    'Vehicles',
  ]);
  vi.restoreAllMocks();
  removeVehicle(state, 'v');
});

test('a habit on some weekdays has no reminders on the others', async () => {
  const days = { recurrence: 'weekly', days: [2, 4] };
  const habit = { id: 'h', name: 'Leer', tinyVersion: 'Leer', dates: [], remindOn: true, remindAt: '21:00' };
  app.state.setHabits([{ ...habit, ...days } as unknown as Habit]);
  expect(await armed()).toEqual(['each 2 21:0 Leer', 'each 4 21:0 Leer']);
  toggleHabit(app.state, 'h');
  expect((await armed()).slice(0, 2)).toEqual(['each 4 21:0 Leer', 'May 19 21:00 Leer']);
});

const EVERY_DAY_BUT_TUESDAYS = ['each 0', 'each 1', 'each 3', 'each 4', 'each 5', 'each 6'];

test.each([
  [
    'a dose',
    () => app.state.setMeds([readMedication({ id: 'm', name: 'Sintrom', times: ['20:00'] })!]),
    () => toggleDose(app.state, 'm', '20:00'),
  ],
  [
    'one’s own',
    () => addReminder(app.state, normalizeReminder({ ...WATERING, id: 'r' })!),
    () => toggleReminder(app.state, 'r'),
  ],
  // Of wellness notices only few may come a day: this is one of them, however it is scheduled.
  [
    'self-care',
    async () => {
      app.state.setSelfcare([{ id: 's', routine: 'face_night', name: 'Crema', done: false }]);
      await setNotifPrefs({ selfcareDailyHour: 22 });
      await selfCareWanted.set('true');
    },
    () => toggleStep(app.state, 's'),
  ],
])('a daily reminder of %s leaves out today once that is done', async (_, add, tick) => {
  const days = async () => (await armed()).map((line) => line.slice(0, 6).trim());
  await add();
  expect(await days()).toEqual(['daily']);
  tick();
  // A dose has further Tuesdays.
  const ahead = [...EVERY_DAY_BUT_TUESDAYS, 'May 19', 'May 26', 'Jun 02', 'Jun 09'];
  expect((await days()).slice(0, ahead.length)).toEqual(ahead);
  vi.setSystemTime(new Date('2026-05-13T08:00:00'));
  expect(await days()).toEqual(['daily']);
  await selfCareWanted.set('false');
});

test('a school payment has three reminders, and none once it is paid', async () => {
  const payment = readSchoolPayment({ id: 's', title: 'Excursión', amount: 20, dueDate: '2026-05-14' })!;
  app.state.setSchool([payment]);
  expect((await armed()).map((line) => line.slice(0, 12))).toEqual(['May 13 09:00', 'May 14 09:00']);
  expect(app.state.school[0]!.notificationIds).toHaveLength(2);
  app.state.setSchool([{ ...payment, paid: true }]);
  expect(await armed()).toEqual([]);
});

test('a fast has notifications from its start to its goal, never two within an hour', async () => {
  const { state } = app;
  const began = (atISO: string) => ({
    log: [{ id: 'f', type: 'fast' as const, atISO, dateISO: atISO.slice(0, 10) }],
    startedAt: atISO,
    protocol: '16:8',
  });
  const hours = async (start: string) => {
    await armed();
    const at = (trigger: unknown) => (trigger as { at: number }).at;
    return (await listScheduled())
      .map(({ trigger }) => Math.round((at(trigger) - Date.parse(start)) / 36_000) / 100)
      .sort((a, b) => a - b);
  };
  const start = '2026-05-12T03:00:00.000Z';
  state.setFasting(began(start));
  const all = await hours(start);
  expect(all.at(-1)).toBe(16);
  expect(all.every((hour, at) => !at || hour - all[at - 1]! >= 1)).toBe(true);
  expect(state.fasting.notifIds).toHaveLength(all.length);
  expect(new Set((await listScheduled()).map(({ content }) => content.body)).size).toBe(all.length);
  const corrected = '2026-05-11T20:00:00.000Z';
  state.setFasting(began(corrected));
  const left = await hours(corrected);
  expect(left.at(-1)).toBe(16);
  expect(left.every((hour) => hour > 10)).toBe(true);
  state.setFasting((fasting) => ({ ...fasting, startedAt: null }));
  expect(await armed()).toEqual([]);
  expect(state.fasting.notifIds).toEqual([]);
});

test('there are reminders before a trial ends or a subscription renews, also for one only found in the expenses', async () => {
  const { state } = app;
  state.setSubscriptions(
    [
      { id: 'a', name: 'Netflix', amount: 13, anchorISO: '2026-01-31' },
      { id: 'b', name: 'Deezer', amount: 11, trialEndsISO: '2026-05-14T10:00:00Z' },
    ].map((one) => readSubscription(one, 0)!),
  );
  const paid = (note: string) =>
    ['2026-02-14', '2026-03-14', '2026-04-14'].map((date) => ({ note, amount: 10, date }));
  const expenses = [...paid('Spotify'), ...paid('NETFLIX'), ...paid('Alquiler')];
  state.setBudget(readBudget({ expenses, currency: 'EUR' })!);
  expect(await armed()).toEqual([
    'May 13 12:00 Tu prueba de Deezer termina mañana — consérvala o cancélala antes de que te cobren.',
    'May 13 12:00 Spotify se renueva mañana: 10\u00a0€. Cancélala ahora si ya no la quieres.',
    'May 24 12:00 Netflix se renueva en 7 días: 13\u00a0€. Para que no te sorprenda.',
    'May 28 12:00 Netflix se renueva en 3 días: 13\u00a0€. Para que no te sorprenda.',
    'May 30 12:00 Netflix se renueva mañana: 13\u00a0€. Cancélala ahora si ya no la quieres.',
  ]);
  state.setSubscriptions([]);
  state.setBudget(readBudget({})!);
  expect(await armed()).toEqual([]);
});

test('everything with a due date has a reminder, which moves or disappears with the date', async () => {
  const { state } = app;
  const expires = (expiryISO: string) => ({
    documents: [{ id: 'd', kind: 'itv' as never, label: 'ITV', expiryISO, photoUri: null }],
  });
  addVehicle(state, { id: 'v', name: 'Clio', ...expires('2026-05-22') });
  expect(await armed()).toEqual([
    'May 15 09:00 ITV · Clio — faltan 7 días',
    'May 21 09:00 ITV · Clio — vence mañana',
  ]);
  updateVehicle(state, 'v', expires('2026-05-14'));
  expect(await armed()).toEqual(['May 13 09:00 ITV · Clio — vence mañana']);
  removeVehicle(state, 'v');
  expect(await armed()).toEqual([]);
});
