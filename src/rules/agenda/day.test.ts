import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import type { EventLike } from './calendar';
import { durationOf, liveEventsOn, mergeIntervals, minutesOfDay, shownOn, statusOf } from './day';
import { getDayLoad, getFreeSlots } from './load';
import { placeDay, placeWaiting, planDay, waitsForPlace } from './placement';
import {
  fmtWorkHours,
  normalizeWorkHours,
  setWorkHoursEnabled,
  setWorkHoursRange,
  setWorkLunch,
  workBusyIntervals,
} from './workHours';

const DAY = '2026-03-10';
const at = (time: string, more: EventLike = {}): EventLike => ({
  title: time,
  date: `${DAY}T${time}`,
  ...more,
});

test('an event stored as an instant belongs to its local day', () => {
  const late = { title: 'x', date: '2026-03-09T23:30:00.000Z' };
  expect(liveEventsOn([late], '2026-03-09')).toEqual([]);
  expect(liveEventsOn([late], DAY)).toEqual([late]);
  expect(statusOf({ ...late, completedToday: '2026-03-10' })).toBe('done');
  expect(minutesOfDay(late.date)).toBe(30);
});

test('an event is live unless it is done, put off or ticked off on that day', () => {
  const weekly: EventLike = { id: 'w', date: '2026-03-03T09:00', recur: { freq: 'weekly', interval: 1 } };
  const events = [
    at('08:00', { done: true }),
    at('09:00', { deferred: true }),
    at('10:00', { completedToday: DAY }),
    weekly,
    at('07:00'),
  ];
  expect(liveEventsOn(events, DAY).map((event) => event.date)).toEqual([`${DAY}T09:00`, `${DAY}T07:00`]);
  const ticked = [{ ...weekly, completedToday: DAY }];
  expect([liveEventsOn(ticked, DAY), liveEventsOn(ticked, '2026-03-17')]).toEqual([
    [],
    [{ ...weekly, completedToday: DAY, date: '2026-03-17T09:00' }],
  ]);
  expect(liveEventsOn(null, DAY)).toEqual([]);
});

test.each<[string, EventLike[], string]>([
  ['an empty day', [], '08:00–22:00'],
  ['an hour in the morning', [at('10:00')], '08:00–09:50 11:10–22:00'],
  [
    'two events whose pauses meet',
    [at('10:00'), at('11:15', { durationMin: 30 })],
    '08:00–09:50 11:55–22:00',
  ],
  ['45 minutes between two events', [at('08:00'), at('09:45', { durationMin: 735 })], ''],
  ['50 minutes between two events', [at('08:00'), at('09:50', { durationMin: 730 })], '09:10–09:40'],
  ['a milestone at noon', [at('12:00', { isMilestone: true })], '08:00–11:50 12:10–22:00'],
  ['an event at night', [at('23:00')], '08:00–22:00'],
])('the free slots of %s', (_, events, slots) => {
  expect(
    getFreeSlots(events, { date: DAY })
      .map(({ start, end }) => `${start}–${end}`)
      .join(' '),
  ).toBe(slots);
});

test.each<[EventLike[], object]>([
  [[], { bookedMin: 0, level: 'ok', collisions: 0, suggestion: null }],
  [[at('08:00', { durationMin: 359 })], { level: 'ok' }],
  [[at('08:00', { durationMin: 360 })], { level: 'heavy', suggestion: 'rebalance' }],
  [[at('05:00', { durationMin: 480 })], { level: 'overloaded', ratio: 1 }],
  [[at('06:00', { title: 'Turno de mañana', durationMin: 480 })], { level: 'ok', bookedMin: 480 }],
  [[at('12:00', { isMilestone: true })], { bookedMin: 10, count: 1 }],
  [[at('09:00', { source: 'travel', durationMin: 600 })], { level: 'ok', count: 1 }],
  [[at('21:00', { durationMin: 600 })], { level: 'ok', bookedMin: 180 }],
  [
    [at('10:00', { durationMin: 180 }), at('10:30', { durationMin: 30 }), at('12:00', { durationMin: 30 })],
    { collisions: 1 },
  ],
])('the load of %j', (events, load) => {
  expect(getDayLoad(events, { date: DAY })).toMatchObject(load);
  expect(getDayLoad(events, { date: DAY, capacityMin: 0 }).level).toBe('ok');
});

test('the plan of a whole free day makes the day no fuller than an hour would', () => {
  const plan = at('09:00', { source: 'freeday:2026-03-10:x', durationMin: 510 });
  expect(getDayLoad([plan, at('13:00')], { date: DAY })).toMatchObject({ bookedMin: 120, collisions: 0 });
});

test('undated events find their place by priority, then length, in the first slot with room besides lunch', () => {
  const items: EventLike[] = [
    at('10:00'),
    { id: 'low', title: 'low', priority: 'low', durationMin: 120 },
    { id: 'short', title: 'short', priority: 'high', durationMin: 30 },
    { id: 'long', title: 'long', priority: 'high', durationMin: 90 },
    { id: 'huge', title: 'huge', priority: 'high', durationMin: 900 },
    { id: 'blank', title: '' },
    { id: 'done', title: 'done', done: true },
  ];
  const { placed, unplaced } = placeDay({ agenda: items }, { date: DAY });
  expect(placed.map(({ id, dateISO }) => [id, dateISO])).toEqual([
    ['long', `${DAY}T08:00`],
    ['short', `${DAY}T11:10`],
    ['low', `${DAY}T13:40`],
  ]);
  expect(unplaced).toEqual([{ id: 'huge', title: 'huge' }]);
  const agenda: EventLike[] = [
    { title: 'a', isMilestone: true },
    { title: 'b', durationMin: 5 },
  ];
  const lengths = placeDay({ agenda }, { date: DAY });
  expect(lengths.placed.map((event) => event.durationMin)).toEqual([15, 60]);
  const [late] = placeDay({ agenda: [{ title: 'a' }] }, { date: DAY, now: new Date(`${DAY}T17:02`) }).placed;
  expect(late?.start).toBe('17:05');
});

test('the overview of a day too full offers to put off what can wait', () => {
  const events = [
    at('12:00', { source: 'chore:wash', durationMin: 300 }),
    at('13:00', { category: 'meeting', durationMin: 0 }),
    at('08:00', { category: 'medical', durationMin: 200 }),
  ];
  const today = planDay({ agenda: events }, { date: DAY, now: new Date(2026, 2, 10, 9) });
  expect(today.ordered.map((event) => event.title)).toEqual(['08:00', '12:00', '13:00']);
  expect(today.summary).toMatchObject({
    nextTitle: '12:00',
    nextTime: '12:00',
    deferableTitles: ['12:00'],
    count: 3,
  });
  expect(planDay({ agenda: events }, { date: DAY, now: new Date(2026, 2, 10, 13) }).deferable).toEqual([]);
  expect(planDay({ agenda: events }, { date: DAY, now: new Date(2026, 2, 9, 20) }).next?.title).toBe('08:00');
  expect(planDay({}, { date: DAY }).summary).toMatchObject({ nextTitle: null, nextTime: null });
});

test('an event of unknown length takes an hour, a milestone none; spans that touch are one', () => {
  expect([{}, { durationMin: 0 }, { isMilestone: true, durationMin: 5 }].map(durationOf)).toEqual([60, 0, 0]);
  // Homework that is due a minute before midnight doesn't go on the next morning.
  expect([at('23:59'), at('23:00', { durationMin: 120 })].map(durationOf)).toEqual([1, 120]);
  expect(
    mergeIntervals([
      [5, 6],
      [1, 3],
      [3, 4],
    ]),
  ).toEqual([
    [1, 4],
    [5, 6],
  ]);
});

test('work hours hold a lunch break that lies within them, and none on a day off', () => {
  const hours = { enabled: true, startMin: 540, endMin: 1020, lunchStartMin: 780, lunchEndMin: 840 };
  const none = normalizeWorkHours(null);
  expect(workBusyIntervals(hours)).toEqual([
    [540, 780],
    [840, 1020],
  ]);
  expect(workBusyIntervals(hours, { isFreeDay: true })).toEqual([]);
  expect(workBusyIntervals(normalizeWorkHours({ ...hours, enabled: 'true' }))).toEqual([]);
  expect(workBusyIntervals(normalizeWorkHours({ ...hours, endMin: 500 }))).toEqual([]);
  expect(workBusyIntervals(setWorkLunch(hours, 990, 1050))).toEqual([[540, 1020]]);
  expect(fmtWorkHours(setWorkHoursRange(none, 480, 960))).toBe('8:00–16:00');
  expect(fmtWorkHours(setWorkHoursRange(none, 960, 480))).toBe('');
  expect(fmtWorkHours(setWorkHoursEnabled(none, true))).toBe('9:00–17:00');
});

test('what was put off waits for another day, and finds one after its own', () => {
  const off = { deferred: true, durationMin: 60 };
  const agenda = [
    at('18:00', { id: 'doctor', title: 'Médico', ...off }),
    { id: 'gift', title: 'Regalo', date: '' },
    { id: 'old', title: 'Pintar', date: '2026-03-02T10:00', ...off },
    { id: 'done', title: 'Hecho', date: '2026-03-02T10:00', done: true, ...off },
    at('20:00', { id: 'dinner', title: 'Cena' }),
  ];
  expect(agenda.filter((event) => waitsForPlace(event)).map(({ id }) => id)).toEqual([
    'doctor',
    'gift',
    'old',
  ]);
  expect(shownOn(agenda, DAY).map(({ id }) => id)).toEqual(['dinner']);
  const { placed, unplaced } = placeWaiting({ agenda }, new Date(`${DAY}T09:00`));
  expect(placed.map(({ id, dateISO }) => `${id} ${dateISO}`)).toEqual([
    'doctor 2026-03-11T18:00',
    `old ${DAY}T10:00`,
    `gift ${DAY}T11:10`,
  ]);
  expect(unplaced).toEqual([]);
});

test.each<[string, EventLike, string, string]>([
  ['a night at work', { date: '2026-03-09T22:00', durationMin: 600 }, '16:00', '2026-03-11T10:00'],
  ['a party until three', { date: '2026-03-09T22:00', durationMin: 300 }, '08:00', `${DAY}T10:00`],
  ['a congress of two days', { date: '2026-03-09T09:00', durationMin: 1980 }, '18:10', '2026-03-11T10:00'],
])('after %s the app finds a time once that was slept', (_, night, start, again) => {
  const agenda: EventLike[] = [
    { id: 'night', title: 'Noche', ...night },
    { id: 'car', title: 'Lavar el coche', durationMin: 45 },
  ];
  expect(placeDay({ agenda }, { date: DAY }).placed[0]?.start).toBe(start);
  const putOff = { id: 'off', title: 'Recados', date: '2026-03-09T10:00', deferred: true };
  const { placed } = placeWaiting({ agenda: [agenda[0]!, putOff] }, new Date(`${DAY}T07:00`));
  expect(placed[0]?.dateISO).toBe(again);
});

test.each<[string, EventLike, number[]]>([
  ['without an hour of its own', {}, [1, 2, 14]],
  ['with its own hour', { placedBy: undefined }, []],
  ['at the doctor’s', { category: 'medical' }, []],
  ['that comes again', { recur: { freq: 'weekly', interval: 1 } }, []],
  ['that is ticked', { completedToday: DAY }, []],
])('an event %s is still waited for %j days later', (_, fields, expected) => {
  const event = at('09:00', { placedBy: 'app', ...fields });
  const days = [0, 1, 2, 14, 15];
  expect(days.filter((ahead) => waitsForPlace(event, addDays(DAY, ahead)))).toEqual(expected);
});

test('what was put off fills no other day beyond its hours, and takes another hour where its own is taken', () => {
  const dinner = at('20:00', { id: 'dinner', title: 'Cena', deferred: true, durationMin: 120 });
  const next = (day: number, time: string, durationMin: number): EventLike => ({
    title: 'x',
    date: `2026-03-${day}T${time}`,
    durationMin,
  });
  const dayOfDinner = (others: EventLike[]) =>
    placeWaiting({ agenda: [dinner, ...others] }, new Date(`${DAY}T19:10`)).placed[0]?.dateISO;
  expect(dayOfDinner([next(11, '09:00', 400)])).toBe('2026-03-12T20:00');
  const evenings = Array.from({ length: 14 }, (_, days) => next(11 + days, '20:00', 60));
  expect(dayOfDinner(evenings)).toBe('2026-03-11T08:00');
});
