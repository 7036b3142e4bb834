import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { normalizeFreeTime } from '#/rules/freeday/record';
import { readCleaningTask } from '#/rules/household/chore';
import { readMealPrep } from '#/rules/meals/prep';
import { readShoppingItem } from '#/rules/meals/shopping';
import { fmtMinutes } from './day';
import { buildDayPlan, type DayPlan, type DayPlanOptions } from './dayPlan';
import { buildRangePlan } from './rangePlan';
import { normalizeReminder } from './record';
import type { DayPlanState } from './tasks';

/** A Tuesday. */
const now = new Date(2026, 2, 10, 10);
const workout = { mar: { type: 'gym', focus: 'Pierna', duration: 45 } };
const shopping = [readShoppingItem({ id: 's', name: 'Pan' })!];
const habits = [{ id: 'h', name: 'Leer', done: false }];
const office = { personalization: { workHours: { enabled: true, startMin: 480, endMin: 1200 } } };

const shown = (blocks: DayPlan['blocks']) =>
  blocks.map((block) => `${fmtMinutes(block.startMin)}-${fmtMinutes(block.endMin)} ${block.id}`).join(', ');
const plan = (state: DayPlanState, options: DayPlanOptions = {}) =>
  buildDayPlan(state, { date: dayKey(now), ...options });

test('a day with nothing due is free from eight to ten at night', () => {
  expect(plan({})).toEqual({
    hasData: false,
    blocks: [],
    unplaced: [],
    freeMinBefore: 840,
    energyBand: null,
  });
  expect(plan({}, { minStartMin: 600 }).freeMinBefore).toBe(720);
});

test.each<[string, DayPlanState, DayPlanOptions, string]>([
  [
    'the workout, then the longest',
    { exercise: workout, shopping, todayItems: { habits } },
    {},
    '08:00-08:45 ex:2026-03-10, 08:55-09:40 shopping:run, 09:50-10:10 habit:h',
  ],
  [
    'the order that was asked for',
    { exercise: workout, shopping, todayItems: { habits } },
    { orderIds: ['habit:h', 'ex:2026-03-10', 'habit:h'] },
    '08:00-08:20 habit:h, 08:30-09:15 ex:2026-03-10, 09:25-10:10 shopping:run',
  ],
  [
    'around doses, reminders and events',
    {
      shopping,
      todayItems: {
        agenda: [
          { id: 'e', name: 'Cita', time: '2026-03-10T09:00', category: 'other', done: false },
          { id: 'd', name: 'Hecha', time: '2026-03-10T12:00', category: 'other', done: true },
        ],
        meds: [{ id: 'm', medId: 'm', name: 'Hierro', sortKey: 480, time: '08:00', done: false }],
      },
      reminders: [
        { id: 'r', title: 'Llamar', dateISO: '2026-03-10T18:30' },
        { id: 'daily', repeat: 'daily', dateISO: '2026-03-01T21:00' },
        { id: 'b', kind: 'birthday', month: 3, day: 10 },
        { id: 'x', dateISO: '2026-03-11' },
      ].map((reminder) => normalizeReminder(reminder)!),
    },
    {},
    '08:00-08:05 med:m, 09:00-10:00 ev:e, 10:10-10:55 shopping:run, 18:30-18:45 reminder:r, 21:00-21:15 reminder:daily',
  ],
  [
    'what has its hour in the agenda only once',
    {
      shopping,
      todayItems: {
        habits,
        agenda: [
          { id: 'e', name: 'Recado de compras', time: '2026-03-10T09:00', category: 'other', done: false },
        ],
      },
    },
    {},
    '08:00-08:20 habit:h, 09:00-10:00 ev:e',
  ],
  ['after work', { ...office, shopping }, {}, '20:10-20:55 shopping:run'],
  [
    'on a free weekday',
    { ...office, shopping, freeTime: normalizeFreeTime({ mode: 'fixed', fixedDays: [2] }) },
    {},
    '08:00-08:45 shopping:run',
  ],
  [
    'on a public holiday',
    { ...office, shopping, profile: { country: 'Estados Unidos' } },
    { date: '2025-07-04' },
    '08:00-08:45 shopping:run',
  ],
  ['without what another day has taken', { shopping }, { skipTaskIds: new Set(['shopping:run']) }, ''],
  [
    'cooking ahead on its weekday',
    {
      mealPrep: [
        { id: 'a', title: 'Lentejas', days: ['mar'], totalMinutes: 90 },
        { id: 'b', days: ['sab'], totalMinutes: 90 },
        { id: 'c', done: true, totalMinutes: 90 },
      ].map((prep) => readMealPrep(prep)!),
    },
    {},
    '08:00-09:30 mealprep:a',
  ],
  ['nothing for a workout that is done', { exercise: { mar: { ...workout.mar, completed: true } } }, {}, ''],
])('a day plan holds %s', (_, state, options, blocks) => {
  expect(shown(plan(state, options).blocks)).toBe(blocks);
});

test('after a night at work nothing is planned before it was slept, nor what hangs on a moment', () => {
  const ward = { title: 'Guardia', date: '2026-03-09T21:00', durationMin: 13 * 60 };
  const anchored = { id: 'dim', name: 'Bajar las luces', done: false, isAnchored: true };
  const state = { exercise: workout, todayItems: { habits: [...habits, anchored] } };
  expect(shown(plan(state, { agenda: [ward] }).blocks)).toBe(
    '18:00-18:45 ex:2026-03-10, 18:55-19:15 habit:h',
  );
});

test('who sleeps each night from eleven to seven can begin at eight', () => {
  const sleep = { title: 'Dormir', date: '2026-03-01T23:00', durationMin: 480 };
  const agenda = [{ ...sleep, recur: { freq: 'daily' as const, interval: 1 } }];
  expect(shown(plan({ shopping }, { agenda }).blocks)).toBe('08:00-08:45 shopping:run');
  const shift = agenda.map((one) => ({ ...one, title: 'Turno de noche' }));
  expect(shown(plan({ shopping }, { agenda: shift }).blocks)).toBe('15:00-15:45 shopping:run');
});

test.each([
  ['is still to come', '2026-03-13T18:00', ''],
  ['has passed without a tick', '2026-03-09T18:00', '10:00-10:45 ex:2026-03-10, 10:55-11:40 shopping:run'],
])('what has an hour on another day that %s is proposed: %s → %s', (_, date, blocks) => {
  const agenda = ['shopping:run', 'ex:2026-03-10'].map((source) => ({ title: source, date, source }));
  const { days } = buildRangePlan({ shopping, exercise: workout }, { days: 4, now, agenda });
  expect(days.map((day) => shown(day.blocks)).join('')).toBe(blocks);
});

test('an urgent chore goes before the workout, and a tired day has four tasks', () => {
  const name = { es: 'Ventanas', en: 'Windows' };
  const cleaning = [
    { id: 'windows', name, frequency: 'weekly', day: 'mar', effortMin: 60 },
    { id: 'tomorrow', title: 'Terraza', frequency: 'weekly', day: 'mie', effortMin: 60 },
  ].map((chore) => readCleaningTask(chore)!);
  const many = Array.from({ length: 4 }, (_, at) => ({ id: `h${at}`, name: `H${at}`, done: false }));
  const state = { cleaning, exercise: workout, todayItems: { habits: many } };
  const { blocks, unplaced } = plan(state, { energyBand: 'low', isEN: true });
  expect(blocks.map((block) => block.title)).toEqual(['Windows', 'Pierna', 'H0', 'H1']);
  expect(unplaced.map((task) => task.title)).toEqual(['H2', 'H3']);
});

test('over several days, what stays open is placed once and the workout every week', () => {
  const state: DayPlanState = { shopping, exercise: { mar: { ...workout.mar, completed: true } } };
  const { days, totalPlaceable } = buildRangePlan(state, { days: 8.9, now });
  expect(days.map((day) => shown(day.blocks))).toEqual([
    '10:00-10:45 shopping:run',
    ...Array(6).fill(''),
    '08:00-08:45 ex:2026-03-17',
  ]);
  expect(totalPlaceable).toBe(2);

  const full = buildRangePlan(
    { shopping },
    {
      days: 2,
      now,
      dueItemsFor: (day) => ({
        agenda: [
          {
            id: 'e',
            name: 'Viaje',
            time: `${day}T00:00`,
            durationMin: day === dayKey(now) ? 1400 : 60,
            category: 'other',
            done: false,
          },
        ],
      }),
    },
  );
  expect(full.days.map((day) => day.placeableCount)).toEqual([0, 1]);
});

test('a range keeps the lessons and the lunch after them free, and leaves out the chores of others', () => {
  const ofHugo = { id: 'c', title: 'Ventanas', assignee: 'Hugo', frequency: 'weekly', day: 'mar' };
  const state: DayPlanState = {
    user: { name: 'Ana' },
    courses: [{ name: 'Física', schedule: [{ day: 'mar', start: '10:00', end: '13:00' }] }],
    cleaning: [readCleaningTask(ofHugo)!],
    shopping,
  };
  expect(shown(buildRangePlan(state, { days: 1, now }).days[0]!.blocks)).toBe('13:50-14:35 shopping:run');
});

test('a range follows the calendar when the clocks change, and has one day at least', () => {
  const { days } = buildRangePlan({}, { days: 3, now: new Date(2026, 2, 28, 23) });
  expect(days.map((day) => [day.dayKey, day.weekday])).toEqual([
    ['2026-03-28', 6],
    ['2026-03-29', 0],
    ['2026-03-30', 1],
  ]);
  expect([0, 45].map((length) => buildRangePlan({}, { days: length }).days.length)).toEqual([1, 31]);
});
