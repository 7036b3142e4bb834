/*
 * Checks the calendar's day lookup and the routine rules against fixed dates in March 2026. The
 * first test takes a list long enough for the calendar to reuse its last sorting; the others cover
 * due days, ticks, adherence and labels. They run in order and share the language, which the last
 * one changes.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { changeLang } from '#/i18n/language';
import { type EventLike, eventsBetween, eventsOn } from './calendar';
import {
  adherence,
  adherenceOfAll,
  isDueOn,
  last7Days,
  RECURRENCE_LABELS,
  recurrenceText,
  toggleDate,
} from './routine';

test('a long list answers right after every change to it', () => {
  const event = (id: number, day = id % 7): EventLike => ({
    id: String(id),
    date: `${addDays('2026-03-09', day)}T09:00`,
  });
  const ids = (events: readonly EventLike[], day: string) => eventsOn(events, day).map(({ id }) => id);
  /** Short lists are sorted anew each time, so asked in pieces they tell what the long one should. */
  const expected = (events: readonly EventLike[], day: string) =>
    Array.from({ length: Math.ceil(events.length / 100) }, (_, at) =>
      ids(events.slice(at * 100, at * 100 + 100), day),
    ).flat();

  let events = Array.from({ length: 1000 }, (_, id) => event(id));
  const daily: EventLike = { id: 'daily', date: '2026-03-01T08:00', recur: { freq: 'daily', interval: 1 } };
  // The first six leave few places different, so the earlier sorting is reused. Putting an event
  // in front, dropping place 500 or copying every event shifts or replaces more than 100 places,
  // which forces a new sorting.
  const changes: ((list: EventLike[]) => EventLike[])[] = [
    (list) => [...list, event(7001, 1)],
    (list) => list.with(8, event(8, 3)),
    (list) => list.with(9, { ...event(9), date: '' }),
    (list) => list.with(10, daily),
    (list) => list.with(10, event(10, 1)),
    (list) => list.slice(0, -2),
    (list) => [event(7002, 1), ...list],
    (list) => list.filter((_, at) => at !== 500),
    (list) => list.map((item) => ({ ...item })),
  ];
  for (const change of changes) {
    const before = events;
    events = change(events);
    for (const day of ['2026-03-10', '2026-03-12']) {
      expect(ids(events, day)).toEqual(expected(events, day));
      // The older list must keep its own answers. In the first round the list of 1001 is sorted
      // first and the one of 1000 is answered from it, so place 1000, filed under 2026-03-10, has
      // to be left out.
      expect(ids(before, day)).toEqual(expected(before, day));
    }
  }
  expect(eventsBetween([daily, event(1)], '2026-03-10', '2026-03-11').map(({ date }) => date)).toEqual([
    '2026-03-10T08:00',
    '2026-03-10T09:00',
    '2026-03-11T08:00',
  ]);
});

test('a routine is due by its weekdays and ticked day by day', () => {
  const [friday, saturday] = ['2026-03-13', '2026-03-14'];
  const due = (recurrence: string | null, days?: number[]) =>
    [friday, saturday, 'x'].map((day) => isDueOn({ recurrence, days }, day));
  expect(due(null)).toEqual([true, true, true]);
  expect(due('weekdays')).toEqual([true, false, false]);
  expect(due('weekly', [6])).toEqual([false, true, false]);
  expect(toggleDate(['2026-03-02', '2026-03-01'], '2026-03-03')).toEqual([
    '2026-03-01',
    '2026-03-02',
    '2026-03-03',
  ]);
  expect(toggleDate(['2026-03-02'], '2026-03-02')).toEqual([]);

  const today = '2026-03-30';
  const done = ['2026-03-24', '2026-03-27', '2026-03-29', '2026-03-30'];
  // The seven days run from Tuesday 24 to Monday 30 and hold five weekdays. Three of those are
  // ticked; the tick on Sunday 29 doesn't count.
  expect(adherence({ recurrence: 'weekdays' }, done, 7, today)).toEqual({ done: 3, due: 5, pct: 60 });
  // With no day chosen nothing is due, and the share is 0 instead of a division by zero.
  expect(adherence({ recurrence: 'weekly', days: [] }, done, 7, today).pct).toBe(0);
  const born = { createdAt: '2026-03-29T12:00:00Z' };
  expect(adherence(born, done.slice(2), 30, today).pct).toBe(100);
  // A tick older than the routine moves the start back: from the 24th to the 30th makes seven
  // days, though it was created on the 29th.
  expect(adherence(born, done, 30, today)).toMatchObject({ done: 4, due: 7 });
  // One of today's two isn't all of them, nor is the other one missed yet.
  const ofToday = (dates: string[]) => ({ createdAt: today, dates });
  expect(adherenceOfAll([ofToday([today]), ofToday([])], 7, today)).toMatchObject({ due: 0 });
  expect(adherenceOfAll([ofToday([today]), ofToday([today])], 7, today)).toMatchObject({ due: 2, pct: 100 });
  expect(last7Days({}, done, today).map(({ label }) => label)).toEqual(['M', 'X', 'J', 'V', 'S', 'D', 'L']);
});

test('how often a routine comes is said in the language of the moment', () => {
  const text = (recurrence: string, days?: number[]) => recurrenceText({ recurrence, days });
  expect([text('weekly', [3, 1]), text('weekly', [0, 1, 2, 3, 4, 5, 6]), text('yearly')]).toEqual([
    'lun · mié',
    'Todos los días',
    '',
  ]);
  // Nothing sets the language back, so tests that expect Spanish must stand above this.
  changeLang('en');
  expect([text('weekly', []), text('weekdays'), RECURRENCE_LABELS.weekly, RECURRENCE_LABELS.never]).toEqual([
    'No days chosen',
    'Mon to Fri',
    'Specific days',
    '',
  ]);
  expect(Object.keys(RECURRENCE_LABELS)).toEqual(['daily', 'weekdays', 'weekly']);
});
