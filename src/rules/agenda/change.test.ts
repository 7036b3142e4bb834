import { expect, test } from 'vitest';
import { eventsOn } from './calendar';
import { type EventPatch, type EventScope, withEventChanged, withoutEvent } from './change';
import { type AgendaEvent, normalizeEvent, type RecurrenceRule } from './record';

const weekly: RecurrenceRule = { freq: 'weekly', interval: 1 };
const gym = (recur: RecurrenceRule = weekly) =>
  [normalizeEvent({ id: 'gym', title: 'Gym', date: '2026-04-28T17:00', durationMin: 45, recur })!] as const;

/** When the gym is in the weeks around 12 May, a Tuesday. */
const times = (events: readonly AgendaEvent[]) =>
  Array.from({ length: 23 }, (_, at) => `2026-05-${String(at + 1).padStart(2, '0')}`)
    .flatMap((day) => eventsOn(events, day))
    .map(({ date }) => date.slice(8));

test.each<[string, EventScope, EventPatch, string[]]>([
  ['one day gets another time', 'day', { date: '2026-05-12T19:00' }, ['05T17:00', '12T19:00', '19T17:00']],
  ['one day goes to another', 'day', { date: '2026-05-14T19:00' }, ['05T17:00', '14T19:00', '19T17:00']],
  ['all get another time', 'all', { date: '2026-05-12T19:00' }, ['05T19:00', '12T19:00', '19T19:00']],
  ['all go to another weekday', 'all', { date: '2026-05-13T08:00' }, ['06T08:00', '13T08:00', '20T08:00']],
])('of a weekly event, %s', (_, scope, patch, expected) => {
  const shown = { id: 'gym', date: '2026-05-12T17:00' };
  const changed = withEventChanged(gym(), shown, patch, scope);
  expect(times(changed)).toEqual(expected);
  expect(changed.every(({ durationMin }) => durationMin === 45)).toBe(true);
});

test.each([
  ['Monday’s is over, and doesn’t come again', '2026-05-12T09:00', ['06', '20']],
  ['Monday’s is still to come, and goes along', '2026-05-11T09:00', ['06', '13', '20']],
])('all Mondays go to Wednesdays: %s', (_, now, expected) => {
  const mondays = [{ ...gym()[0], date: '2026-05-04T17:00' }];
  const shown = { id: 'gym', date: '2026-05-18T17:00' };
  const moved = withEventChanged(mondays, shown, { date: '2026-05-20T17:00' }, 'all', '', new Date(now));
  expect(times(moved).map((at) => at.slice(0, 2))).toEqual(expected);
});

test('a series that ends keeps its last time when it goes to a later weekday', () => {
  const shown = { id: 'gym', date: '2026-05-12T17:00' };
  const moved = (recur: RecurrenceRule) =>
    times(withEventChanged(gym(recur), shown, { date: '2026-05-15T17:00' }, 'all')).map((at) =>
      at.slice(0, 2),
    );
  expect(moved({ ...weekly, until: '2026-05-19T23:59' })).toEqual(['01', '08', '15', '22']);
  expect(moved({ ...weekly, byweekday: [2, 4], until: '2026-05-19T23:59' })).toEqual([
    '01',
    '07',
    '08',
    '14',
    '15',
    '22',
  ]);
});

test('of each month’s 31st, June shows the 30th, and the day to which that is moved counts for all', () => {
  const [rent] = gym({ freq: 'monthly', interval: 1 });
  const series = [{ ...rent!, date: '2026-01-31T09:00' }];
  const shown = { id: 'gym', date: '2026-06-30T09:00' };
  const [moved] = withEventChanged(series, shown, { date: '2026-06-29T09:00' }, 'all');
  expect(moved!.date).toBe('2026-01-29T09:00');
});

test('of two weekdays only the moved one changes', () => {
  const series = gym({ ...weekly, byweekday: [2, 4] });
  const moved = withEventChanged(
    series,
    { id: 'gym', date: '2026-05-12T17:00' },
    { date: '2026-05-11T17:00' },
    'all',
  );
  expect(times(moved)).toEqual(['04', '07', '11', '14', '18', '21'].map((day) => `${day}T17:00`));
});

test('the first of several weekdays can go to an earlier one, and a day that was dropped stays dropped', () => {
  const recur = { ...weekly, byweekday: [2, 4], skip: ['2026-05-12'] };
  const moved = withEventChanged(
    gym(recur),
    { id: 'gym', date: '2026-05-05T17:00' },
    { date: '2026-05-04T17:00' },
    'all',
  );
  expect(moved[0]!.date).toBe('2026-04-27T17:00');
  expect(times(moved)).toEqual(['04', '07', '14', '18', '21'].map((day) => `${day}T17:00`));
});

test.each<[string, RecurrenceRule | null, string[]]>([
  ['no more', null, ['05T17:00', '12T17:00']],
  ['every other week', { ...weekly, interval: 2, count: 4 }, ['05T17:00', '12T17:00']],
  ['every day', { ...weekly, freq: 'daily', count: 4 }, ['05T17:00', '12T17:00', '13T17:00']],
])('from the day on which it is told, a series comes %s', (_, recur, expected) => {
  const shown = { id: 'gym', date: '2026-05-12T17:00' };
  expect(times(withEventChanged(gym({ ...weekly, count: 4 }), shown, { recur }, 'all'))).toEqual(expected);
});

test('one day of a series can be dropped, and the series ends where it did', () => {
  const shown = { id: 'gym', date: '2026-05-05T17:00' };
  expect(times(withoutEvent(gym({ ...weekly, count: 3 }), shown))).toEqual(['12T17:00']);
  expect(withoutEvent(gym(), shown, 'all')).toEqual([]);
});

test('with all of a series goes a day that was moved by itself, which can also go alone', () => {
  const shown = { id: 'gym', date: '2026-05-12T17:00' };
  const moved = withEventChanged(gym(), shown, { date: '2026-05-14T19:00' }, 'day', 'own');
  expect(withoutEvent(moved, { id: 'gym', date: '2026-05-19T17:00' }, 'all')).toEqual([]);
  expect(times(withoutEvent(moved, { id: 'own', date: '2026-05-14T19:00' }, 'all'))).toEqual([
    '05T17:00',
    '19T17:00',
  ]);
  const fortnightly = { recur: { ...weekly, interval: 2 } };
  const slower = withEventChanged(moved, { id: 'gym', date: '2026-05-05T17:00' }, fortnightly, 'all', 'new');
  expect(times(withoutEvent(slower, { id: 'new', date: '2026-05-19T17:00' }, 'all'))).toEqual([]);
});
