import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { type AgendaEvent, normalizeEvent } from '#/rules/agenda/record';
import { createStored } from '#/storage/stored';
import { ofRecords } from './owners';
import { ReminderRegistry } from './registry';
import { events } from './time';

/** A phone that is slow to deliver: what was due is still listed. */
const phone = vi.hoisted(() => new Set<string>());
vi.mock('#/services/notifications/schedule', () => ({
  scheduleAt: async (when: Date) => {
    const id = when.toString().slice(4, 21);
    phone.add(id);
    return id;
  },
  cancel: async (id: string) => phone.delete(id),
  listScheduled: async () => [...phone].map((id) => ({ id })),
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
  vi.useFakeTimers({ toFake: ['Date'] });
  const recur = { freq: 'weekly', interval: 1, count: 2 };
  const yoga = normalizeEvent({ id: 'y', title: 'Yoga', date: '2026-05-12T12:05', recur })!;
  const dentist = normalizeEvent({ id: 'd', title: 'Dentista', date: '2026-05-12T12:00' })!;

  agenda = [dentist, yoga];
  const both = ['May 12 2026 12:00', 'May 12 2026 12:05', 'May 19 2026 12:05'];
  expect(await armedAt('11:00')).toEqual(both);
  expect(await armedAt('12:10')).toEqual(both);
  agenda = agenda.filter(({ id }) => id === 'y');
  expect(await armedAt('12:11')).toEqual(both.slice(1));
  expect(await armedAt('13:06')).toEqual(both.slice(2));
});
