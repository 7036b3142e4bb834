import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { eventsOn } from '#/rules/agenda/calendar';
import { statusOf } from '#/rules/agenda/day';
import { Vault } from '#/storage/vault';
import { createRunningApp } from '../running';
import { Store } from '../store';
import { addEvent, addEvents, deferEvent, finishEvent } from './agenda';

const newState = () => createRunningApp(new Store(new Vault({ quiet: 400, most: 2000 }))).state;

test('each day of a series is ticked by itself, also an earlier one', () => {
  vi.setSystemTime('2026-05-12T09:41');
  const app = newState();
  const recur = { freq: 'daily' as const, interval: 1 };
  const gym = addEvent(app, { title: 'Gym', date: '2026-05-01T17:00', recur })!;
  const status = (day: string) => eventsOn(app.agenda, `2026-05-${day}`).map(statusOf);
  finishEvent(app, { id: gym.id, date: '2026-05-12T17:00' });
  finishEvent(app, { id: gym.id, date: '2026-05-11T17:00' });
  deferEvent(app, { id: gym.id, date: '2026-05-13T17:00' });
  expect(['10', '11', '12', '13', '14'].map(status)).toEqual([
    ['live'],
    ['done'],
    ['done'],
    ['deferred'],
    ['live'],
  ]);
});

test('a new event is noted, several at once are not, and an unreadable date is none', () => {
  const app = newState();
  addEvent(app, { title: 'Dentista', date: '2026-05-12T18:00' });
  addEvents(app, [{ title: 'Uno', date: 'algún día' }, { title: '' }, { title: 'Dos' }]);
  expect(app.agenda.map(({ title, date }) => `${title} ${date}`)).toEqual([
    'Dentista 2026-05-12T18:00',
    'Uno ',
    'Dos ',
  ]);
  expect(app.activityLog.map(({ kind, title }) => [kind, title])).toEqual([['agenda.event.add', 'Dentista']]);
});
