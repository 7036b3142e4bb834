/*
 * Runs the registry with real owners of records against a pretended phone. Two sets stand for the
 * device: `phone` holds what is scheduled, `showing` the notices on the screen. The first test
 * moves the clock past two alarms and looks at which stay scheduled; the second puts a notice on
 * the screen and looks at whether `arm` takes it away. Both keep their records in a variable that
 * the source reads anew, so replacing it is how a record gets deleted.
 */
import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { type AgendaEvent, normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { readMedication } from '#/rules/health/medicationRecord';
import { normalizePayment } from '#/rules/household/payments';
import { readSchoolPayment } from '#/rules/household/school';
import { readPetAppointment, readPetMedication } from '#/rules/pets/record';
import { createStored } from '#/storage/stored';
import { habits } from './habits';
import { medications } from './health';
import { payments, schoolPayments } from './household';
import { type Owner, ofRecords } from './owners';
import { petAppointments, petMedications } from './pets';
import { nextMs, ReminderRegistry } from './registry';
import { events, ownReminders } from './time';

/** A phone that is slow to deliver: what was due is still listed. */
const phone = vi.hoisted(() => new Set<string>());
// Vitest moves this above the imports, so the factory can use `phone` only because `vi.hoisted`
// made it earlier still.
vi.mock('#/services/notifications/schedule', () => ({
  scheduleAt: async (when: Date) => {
    // The id is the time to the minute, such as `May 12 2026 12:00`, so the test can read from the
    // ids what is scheduled. Two reminders of the same minute would share one.
    const id = when.toString().slice(4, 21);
    phone.add(id);
    return id;
  },
  cancel: async (id: string) => phone.delete(id),
  listScheduled: async () => [...phone].map((id) => ({ id })),
}));

const showing = vi.hoisted(() => [] as { data: Record<string, unknown>; at: number }[]);
vi.mock('#/platform/notifications', async (original) => ({
  ...(await original<object>()),
  shownNotices: async () => [...showing],
  // Changes the array in place, as the other mock and the tests hold the same one. The filter has
  // run before `splice` removes anything.
  dismissNotices: async (isMeant: (data: object) => boolean) =>
    void showing.splice(0, 9, ...showing.filter(({ data }) => !isMeant(data))),
}));

test('an alarm that the phone delivers late is left alone for an hour, while its event stands', async () => {
  vi.stubGlobal('Notification', { permission: 'granted' });
  const registry = new ReminderRegistry(
    createStored({ key: 'ledger', initial: {}, read: (stored) => stored as never }),
  );
  let agenda: AgendaEvent[] = [];
  registry.register(
    'agenda',
    ofRecords(
      () => agenda,
      (update) => {
        // The registry files the new ids through this, and the next run has to see those records.
        agenda = update(agenda);
      },
      events(
        () => [],
        () => [],
      ),
    ),
  );
  const armedAt = async (time: string) => {
    vi.setSystemTime(new Date(`2026-05-12T${time}`));
    await registry.arm();
    return [...phone].sort();
  };
  // Only the date is pretended: real timers go on, so whatever waits for one while arming is not
  // held up.
  vi.useFakeTimers({ toFake: ['Date'] });
  const recur = { freq: 'weekly', interval: 1, count: 2 };
  const yoga = normalizeEvent({ id: 'y', title: 'Yoga', date: '2026-05-12T12:05', recur })!;
  const dentist = normalizeEvent({ id: 'd', title: 'Dentista', date: '2026-05-12T12:00' })!;

  agenda = [dentist, yoga];
  const both = ['May 12 2026 12:00', 'May 12 2026 12:05', 'May 19 2026 12:05'];
  expect(await armedAt('11:00')).toEqual(both);
  // Both alarms are past but less than an hour old. Asked as of 11:10, their events still wish for
  // them, so they are kept.
  expect(await armedAt('12:10')).toEqual(both);
  agenda = agenda.filter(({ id }) => id === 'y');
  // The dentist's event is deleted, so nothing asks for its alarm any more and it is cancelled at
  // once, late or not.
  expect(await armedAt('12:11')).toEqual(both.slice(1));
  // An hour back is now 12:06, and the alarm of 12:05 falls outside it. The one of next week is
  // not touched.
  expect(await armedAt('13:06')).toEqual(both.slice(2));
});

const none = () => [];
const daily = { repeat: 'daily', recurrence: 'monthly', remindOn: true, remindAt: '09:00', times: ['09:00'] };
/**
 * Every record here must have a reminder at nine on 12 May 2026, as the test looks for exactly
 * that one. The school payment due on the 13th has it as its notice of the day before, the weekly
 * event as its third date from 28 April.
 */
const ASKING = [
  ['an event', events(none, none), normalizeEvent({ id: 'r', title: 'Yoga', date: '2026-05-12T09:00' })],
  [
    'a weekly event',
    events(none, none),
    normalizeEvent({
      id: 'r',
      title: 'Yoga',
      date: '2026-04-28T09:00',
      recur: { freq: 'weekly', interval: 1 },
    }),
  ],
  [
    'a daily reminder',
    ownReminders,
    normalizeReminder({ id: 'r', title: 'Basura', dateISO: '2026-05-01T09:00', ...daily }),
  ],
  [
    'a birthday',
    ownReminders,
    normalizeReminder({ id: 'r', kind: 'birthday', title: 'Ana', month: 5, day: 12 }),
  ],
  ['a habit', habits, readHabit({ id: 'r', name: 'Leer', ...daily })],
  ['a school payment', schoolPayments(String, none), readSchoolPayment({ id: 'r', dueDate: '2026-05-13' })],
  [
    'the rent',
    payments(none),
    normalizePayment({ id: 'r', name: 'Alquiler', dueISO: '2026-05-15', ...daily }),
  ],
  [
    'a dose',
    medications(),
    readMedication({ id: 'r', name: 'Sintrom', times: [{ hour: 9, minute: 0 }], timesPerDay: 1 }),
  ],
  [
    'the dose of a course',
    medications(),
    readMedication({
      id: 'r',
      name: 'Amoxicilina',
      times: [{ hour: 9, minute: 0 }],
      timesPerDay: 1,
      startDate: '2026-05-12',
      durationDays: 7,
    }),
  ],
  ['the dose of a pet', petMedications(none), readPetMedication({ id: 'r', name: 'Apoquel', ...daily })],
  [
    'a visit to the vet',
    petAppointments(none, none),
    readPetAppointment({ id: 'r', reason: 'Vacuna', whenISO: '2026-05-13T09:00', status: 'confirmed' }),
  ],
] as unknown as [string, Owner<{ id: string }>, { id: string }][];

test.each(ASKING)('%s is asked for on the screen until its record is gone', async (_, owner, record) => {
  vi.useFakeTimers({ now: new Date('2026-05-12T08:00'), toFake: ['Date'] });
  vi.stubGlobal('Notification', { permission: 'granted' });
  const registry = new ReminderRegistry(createStored({ key: 'own', initial: {}, read: () => ({}) }));
  let records = [record];
  const source = ofRecords(
    () => records,
    () => undefined,
    owner,
  );
  // The name must be the `by` of the notice below: by it the registry finds the source to ask.
  registry.register('own', source);
  const at = new Date('2026-05-12T09:00').getTime();
  const due = (await source.wishes(new Date()))?.find((wish) => nextMs(wish, new Date()) === at);
  // Half a second after it was due. The registry asks what was wished for a day before that, on 11
  // May just after nine, from where a daily reminder next comes on the 12th at nine.
  showing.splice(0, 9, { data: { ...due!.request.data, by: 'own' }, at: at + 500 });
  // The question is put as of the day before the notice, not as of now, so the answer must stay
  // the same however late it gets.
  for (const later of ['2026-05-12T09:01', '2026-05-12T21:00', '2026-05-13T08:00']) {
    vi.setSystemTime(new Date(later));
    await registry.arm();
    expect(showing).toHaveLength(1);
  }
  // An empty list says that the record is gone, and its notice is dismissed; null would mean that
  // the records are not read yet, and leave it there.
  records = [];
  await registry.arm();
  expect(showing).toEqual([]);
});
