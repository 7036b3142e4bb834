import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { sum } from '#/core/stats';
import type { CoachJournalEntry } from '#/rules/coach/record';
import { reflectionGate } from '#/rules/coach/record';
import { readFasting } from '#/rules/fasting/record';
import { moneyWith } from '#/rules/money/advice/records.fixture';
import { thingsOfWeek } from '#/rules/mood/week';
import { NO_LIMITS } from '#/rules/profile/safety';
import { readExercisePlan } from '#/rules/training/day';
import { ACTIVITY_LOG_MAX, absTime } from './activity';
import { getTodayItems } from './checklist';
import { eveningRecap } from './day';
import { buildActivity, type FeedState, isDeed, thingsDone } from './feed';
import { relTime } from './moduleHistory';
import { lifeRecap, recapColumns, recapExtras } from './recap';
import type { ActivityLogEntry } from './record';
import { stored } from './state.fixture';
import { buildDayTimeline } from './timeline';

const now = new Date('2026-05-13T10:00:00');
const today = '2026-05-13';

const did = (createdAt: string, module = 'meals') =>
  ({
    id: createdAt + module,
    module,
    kind: 'x',
    title: module,
    source: 'user',
    createdAt,
  }) as ActivityLogEntry;

const NOTHING: FeedState = {
  fasting: readFasting(null),
  body: { weightLog: [], measurements: [] },
  habits: [],
  mood: [],
  meds: [],
  water: {},
  profile: null,
  activityLog: [],
};

/** What a recap is made of. */
const lived = (activityLog: readonly ActivityLogEntry[]) => ({
  activityLog,
  done: thingsDone({ ...NOTHING, activityLog }, 366, today),
  mood: [],
});

const LOG = [
  did('2026-05-13T09:00:00', 'money'),
  did('2026-05-12T09:00:00', 'budget'),
  did('2026-05-12T08:00:00'),
  did('2026-05-06T09:59:00'),
];

test('a recap counts the last seven days to the hour, money and budget as one', () => {
  const recap = lifeRecap({ ...lived(LOG), doneDays: [today, '2026-05-12'] }, { today });
  expect(lifeRecap(lived(LOG.slice(0, 1)), { today }).busiestDay).toBeNull();
  expect(recap).toMatchObject({
    ok: true,
    totalActions: 3,
    activeDays: 2,
    streak: 2,
    busiestDay: '2026-05-12',
  });
  expect(recap.topModules[0]).toEqual({ module: 'budget', count: 2 });
  const days = LOG.map(({ createdAt }) => createdAt.slice(0, 10));
  expect(recapColumns(days, 'week', '2026-05-13').map(({ count }) => count)).toEqual([0, 0, 0, 0, 0, 2, 1]);
  expect(recapColumns(days, 'year', '2026-05-13').at(-1)).toMatchObject({ from: '2026-05-01', count: 4 });
});

test('of a year that is longer than the log, the active days are told', () => {
  const activityLog = Array.from({ length: ACTIVITY_LOG_MAX }, () => did('2026-05-12T09:00:00'));
  const state = { ...lived(activityLog), doneDays: ['2026-05-12', '2026-01-02', '2024-01-02'] };
  expect(lifeRecap(state, { today, period: 'year' })).toMatchObject({ isWhole: false, activeDays: 2 });
  const older = { ...state, activityLog: [...activityLog.slice(1), did('2026-05-01T09:00:00')] };
  expect(lifeRecap(older, { today, period: 'week' }).isWhole).toBe(true);
});

test.each([
  [[2, 3, 4, 5], 3.5, 'up'],
  [[3, 3, 3, 3], 3, 'flat'],
  [[4, 4, 1], 3, null],
  // After a better week: one face tells nothing, a week that rises isn't falling, one that stays low is.
  [[2], 2, null, 4],
  [[2, 2, 3, 5], 3, 'up', 4],
  [[2, 2, 2, 2, 3, 3, 3], 2.4, 'down', 4],
  // Today is as good as any day before.
  [[3, 3, 4, 1, 2, 4], 2.8, null, 3],
])('moods %j average %s and go %s', (scores, moodAvg, moodTrend, before = 0) => {
  const felt = [
    ...(before ? [[before, 8]] : []),
    ...scores.map((score, at) => [score, scores.length - 1 - at]),
  ];
  const mood = felt.map(([score, ago]) => ({
    date: addDays(today, -ago!),
    score,
    emoji: '',
    note: '',
    tags: [],
  }));
  expect(lifeRecap({ ...lived([]), mood }, { today })).toMatchObject({ moodAvg, moodTrend });
});

test('money moved between own accounts or put aside is not spent, and a night without a snack is no fast', () => {
  const expense = (amount: number, flow?: string) => ({
    id: '',
    amount,
    category: '',
    note: '',
    date: '2026-05-12',
    flow,
  });
  const fasting = readFasting({
    log: [
      { id: 'a', type: 'fast', atISO: '2026-05-10T20:00:00' },
      { id: 'b', type: 'eat', atISO: '2026-05-11T03:00:00' },
      { id: 'c', type: 'fast', atISO: '2026-05-11T20:00:00' },
      { id: 'd', type: 'eat', atISO: '2026-05-12T12:00:00' },
    ],
  });
  const state = {
    water: { '2026-05-12': 5, '2026-05-06': 9, __goal: 8 },
    // Two sessions on one day, and the day's tick in the plan.
    workoutLog: [{ date: '2026-05-12T08:00' }, { date: '2026-05-12T19:00' }] as never,
    exercise: { mar: { completed: true, completed_at: '2026-05-12T20:00' } } as never,
    budget: {
      expenses: [
        expense(20),
        expense(500, 'transfer'),
        expense(900, 'income'),
        { ...expense(40), category: 'ahorro' },
      ] as never,
    },
    fasting,
  };
  const window = lifeRecap(lived([]), { today });
  expect(recapExtras(state, window)).toEqual({ water: 5, workouts: 1, spend: 20, fasts: 1 });
});

test('the feed takes each area from where it knows most, and spending from the log', () => {
  const events = buildActivity(
    {
      ...NOTHING,
      water: { '2026-05-13': 8, '2026-05-11': 9, '2026-05-10': 7 },
      activityLog: [...LOG, did('2026-05-13T09:30:00', 'water')],
    },
    [],
    { today },
  );
  expect(events.map(({ module }) => module)).toEqual([
    'budget',
    'water',
    'budget',
    'meals',
    'water',
    'water',
  ]);
});

test('what was logged for an earlier day has no time', () => {
  const activityLog = [did('2026-05-12')];
  expect(buildActivity({ ...NOTHING, activityLog }, [], { today })).toMatchObject([{ noClock: true }]);
  expect([relTime('2026-05-12', now), absTime('2026-05-12')]).toEqual(['1 d', '12 de mayo de 2026']);
});

test('every screen counts the same things done, whatever each glass and the coach add to the lists', () => {
  const glass = (hour: string) => did(`2026-05-13T${hour}:00`, 'water');
  const activityLog = [glass('09:30'), glass('09:20'), ...LOG, did('2026-05-01T08:00:00')];
  const state = { ...NOTHING, activityLog, water: { '2026-05-13': 2, '2026-05-10': 7 } };
  const said = { id: 'a', kind: 'reflection', text: 'Descansa.', ts: now.getTime() } as CoachJournalEntry;
  const done = thingsDone(state, 7, today);
  const counts = [
    buildActivity(state, [said], { today }).filter(isDeed).length,
    sum(thingsOfWeek(done, { workoutLog: [], exercise: {} }, '2026-05-13').map(({ count }) => count)),
    lifeRecap({ ...lived(activityLog), done }, { today }).totalActions,
  ];
  expect(counts).toEqual([5, 5, 5]);
  expect(eveningRecap(done, '2026-05-13')).toMatchObject({ count: 2, modules: { length: 2 } });
});

test('the day in order: no breakfast during the fast, a dinner before the next, a paid bill nowhere', () => {
  const dish = { name: 'Sopa' };
  const payment = (id: string, status: string) => ({ id, name: id, amount: 5, dueISO: '2026-05-13', status });
  const input = {
    todayItems: getTodayItems(
      stored({ meals: { mie: { breakfast: dish, snack: dish, dinner: dish } } }),
      now,
    ),
    fasting: readFasting({ enabled: true, protocol: '16:8', windowStart: '12:00' }),
    exercise: readExercisePlan({}),
    ...moneyWith({}),
    payments: [payment('Luz', 'pending'), payment('Gas', 'paid')] as never,
    limits: NO_LIMITS,
  };
  const day = buildDayTimeline(input, now);
  expect(day.timed.map(({ id }) => id)).toEqual(['fast:open', 'meal:breakfast', 'meal:dinner', 'fast:close']);
  const ofWhoMustEat = buildDayTimeline({ ...input, limits: { ...NO_LIMITS, mustNotFast: true } }, now);
  expect(ofWhoMustEat.timed.map(({ id, minutes }) => [id, minutes])).toEqual([
    ['meal:breakfast', 8 * 60],
    ['meal:dinner', 20 * 60],
  ]);
  expect(day.anytime.map(({ title }) => title)).toContain('Luz');
  expect(day.anytime.map(({ title }) => title)).not.toContain('Gas');
});

test.each([
  ['two hours later', ['2026-05-13T08:00:00'], true, null],
  ['a minute too early', ['2026-05-13T08:01:00'], false, 'cooldown'],
  [
    'after the third',
    ['2026-05-13T03:00:00', '2026-05-13T02:00:00', '2026-05-13T00:10:00'],
    false,
    'dailyMax',
  ],
  ['after yesterday’s', ['2026-05-12T23:59:00'], true, null],
])('a reflection %s', (_, times, allowed, reason) => {
  const journal = times.map(
    (time) => ({ kind: 'reflection', ts: new Date(time).getTime() }) as CoachJournalEntry,
  );
  expect(reflectionGate(journal, now)).toMatchObject({ allowed, reason });
});

test('a reflection made just before midnight is still there after it, when the next one may be asked for', () => {
  const made = new Date('2026-05-12T23:57:00').getTime();
  const journal = [{ kind: 'reflection', ts: made } as CoachJournalEntry];
  const midnight = new Date('2026-05-13T00:00:00').getTime();
  expect(reflectionGate(journal, new Date('2026-05-12T23:58:00')).nextAt).toBe(midnight);
  expect(reflectionGate(journal, new Date('2026-05-13T00:02:00'))).toMatchObject({
    allowed: true,
    latest: { ts: made },
  });
});
