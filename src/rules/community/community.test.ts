import { expect, test } from 'vitest';
import { lastDays } from '#/core/days';
import { DECK_CATEGORIES } from '#/data/community/deck';
import { readSavedPlan } from '#/rules/plan/record';
import { type Limits, NO_LIMITS } from '#/rules/profile/safety';
import {
  challengeAutoDone,
  challengesFor,
  pendingAutoTicks,
  staleAutoTicks,
  ticksItself,
} from './challenges';
import { decodeShare, encodeShare, readJoinCode, sharedPlanFromSavedPlan, shortJoinCode } from './codes';
import { deckCard, questionOf } from './deck';
import { findFeedItem, momentsFeed } from './moments';
import { coupleStreak, daysOfDeeds, dormantMembers, partnerSky, teamStreak, weeklyDigest } from './pulse';
import type { CommunityCheer, CommunityItem, CommunityItemEntry, CommunityMembership } from './record';
import { applyConsent, assertNoRawText, buildProgressSnapshot, hash } from './snapshot';
import {
  challengeFromPlan,
  challengeStatus,
  fastCircleStatus,
  goalProgress,
  partyRsvp,
  planMerge,
  potSplit,
  reunionStatus,
  spendFromPot,
} from './together';

const TODAY = '2026-05-12';
const NOON = new Date(`${TODAY}T12:00`);

const item = (payload: object, more: object = {}) =>
  ({
    id: 'i',
    type: 'challenge',
    status: 'active',
    title: '',
    created_by: 'ana',
    payload,
    ...more,
  }) as CommunityItem;

let count = 0;
const entry = (
  user_id: string,
  kind: string,
  value: object,
  created_at = `2026-05-12T10:00:00.${100 + count}Z`,
) => ({ id: `e${++count}`, item_id: 'i', user_id, kind, value, created_at }) as CommunityItemEntry;

// ---------- codes ----------

test('codes have seven letters that nobody confuses, and are found in whatever is pasted', () => {
  const codes = Array.from({ length: 300 }, () => shortJoinCode()).join('');
  expect([codes.length, /[ILO01]/.test(codes)]).toEqual([2100, false]);
  for (const text of [' abc-2345 ', 'gavro:join:ABC2345', 'Ven: https://a.test/Community?code=abc2345'])
    expect(readJoinCode(text)).toBe('ABC2345');
  expect([readJoinCode('ABC10'), readJoinCode('HELLO OL')]).toEqual([null, null]);
  expect(readJoinCode('Vente a «Casa» en TOLVEX. El código es XRR28T2.')).toBe('XRR28T2');
});

test.each([
  [null, 'bnVsbA'],
  [{ a: 1 }, 'eyJhIjoxfQ'],
  ['ñ', 'IsOxIg'],
  [[1, 2, 3], 'WzEsMiwzXQ'],
])('%j is shared as %s, and read again', (value, code) => {
  expect(encodeShare(value)).toBe(code);
  expect(decodeShare(` ${code}== `)).toEqual(value);
});

test('a shared plan says what is to be done, and nothing about its owner', () => {
  const plan = readSavedPlan({
    id: 'p',
    title: 'Plan',
    steps: ['Walk', { task: 'Run', minutes: 13, done: true }],
    sections: [{ heading: 'A', items: [] }],
    meta: { planName: 'x', level: ' hard ', weeks: 6, done: false, startWeightKg: 70, extra: {} },
  })!;
  expect(sharedPlanFromSavedPlan(plan)).toEqual({
    kind: 'selfcare',
    title: 'Plan',
    steps: [{ task: 'Walk' }, { task: 'Run', minutes: 13 }],
    sections: [{ heading: 'A', items: [] }],
  });
});

// ---------- what a group may see ----------

test('a snapshot holds figures alone, and only those that are allowed', () => {
  expect([hash(''), hash('abc'), hash('ñ')]).toEqual(['811c9dc5', '1a47e90b', '740b78dc']);
  const mood = [2, 3, 3].map((score, at) => ({ date: `2026-05-0${at + 1}`, score }));
  const snapshot = buildProgressSnapshot(
    { mood } as never,
    { id: 'p', steps: [true, false, false].map((done, at) => ({ id: `${at}`, task: 'x', done })) },
    { streak: { current: 4, best: 9 } },
  );
  expect(snapshot).toMatchObject({
    effort: { stepsDone: 1, stepsDue: 3, adherencePct: 33 },
    streak: { current: 4, best: 9 },
    mood: { trend: 'up' },
    lifeScoreBand: null,
  });
  expect(Object.keys(applyConsent(snapshot, { streak: true }))).toEqual([
    'v',
    'memberRef',
    'planRef',
    'period',
    'streak',
  ]);
  expect(assertNoRawText(snapshot)).toBe(true);
  expect(() => assertNoRawText({ effort: { Notes: 1 } })).toThrow('"Notes" must never leave');
  expect(() => assertNoRawText({ tags: ['x'.repeat(65)] })).toThrow('at "tags"');
});

// ---------- the pulse of a group ----------

const days = (who: string, ...ago: number[]) =>
  ago.map((days) => ({ user_id: who, date_key: `2026-05-${String(12 - days).padStart(2, '0')}` }));

test.each([
  ['both yesterday, one today', [...days('a', 0, 1, 2), ...days('b', 1, 2)], 2, false],
  ['both today', [...days('a', 0), ...days('b', 0)], 1, true],
  ['nobody since the day before yesterday', [...days('a', 2), ...days('b', 2)], 0, false],
])('the streak of a pair: %s', (_, checkins, current, bothToday) => {
  expect(coupleStreak(checkins, ['a', 'b'], TODAY)).toEqual({
    current,
    bothToday,
    alive: current > 0,
  });
});

test('a team is forgiven one day in its streak, not two', () => {
  const crew = ['a', 'b', 'c', 'd', 'e'];
  const here = (...ago: number[]) => ['a', 'b', 'c'].flatMap((who) => days(who, ...ago));
  const streak = (checkins: ReturnType<typeof days>, graceMisses = 1) =>
    teamStreak(checkins, crew, { graceMisses, today: TODAY });
  expect(streak(here(0, 2, 3))).toMatchObject({ current: 3, longest: 3, graceLeft: 0 });
  expect(streak(here(0, 2, 3), 0).current).toBe(1);
  expect(streak(here(0, 2, 4, 6))).toMatchObject({ current: 2, longest: 4 });
  expect(streak(days('a', 0, 1))).toMatchObject({ current: 0, graceLeft: 1 });
});

test('who has gone quiet is named, newcomers and oneself are not', () => {
  const member = (user_id: string, joined_at = '2026-01-01') =>
    ({ user_id, display_name: user_id, joined_at }) as CommunityMembership;
  const never = member('never', '2026-05-02');
  const members = [
    member('me'),
    member('a'),
    member('b'),
    member('here'),
    member('new', '2026-05-11'),
    never,
  ];
  const checkins = [...days('a', 3), ...days('b', 2), ...days('here', 0)];
  const quiet = dormantMembers(members, checkins, { myUid: 'me', now: NOON });
  expect(quiet.map(({ userId, idleDays }) => [userId, idleDays])).toEqual([
    ['never', 10],
    ['a', 3],
  ]);
});

test('who cheers, calls a meeting or ticks something was here', () => {
  const ids = ['cheering', 'calling', 'ticking', 'silent'];
  const members = ids.map((user_id) => ({ user_id, joined_at: '2026-01-01' }) as CommunityMembership);
  const at = `${TODAY}T09:00`;
  const deeds = daysOfDeeds({
    entries: [entry('ticking', 'tick', {}, at)],
    items: [item({}, { type: 'reunion', created_by: 'calling', created_at: at })],
    cheers: [{ from_user: 'cheering', to_user: 'silent', created_at: at } as CommunityCheer],
  });
  expect(dormantMembers(members, deeds, { now: NOON }).map(({ userId }) => userId)).toEqual(['silent']);
});

test('a week in words, and none for a week without anyone', () => {
  const rows = [...days('a', 0, 1, 2), ...days('b', 1)];
  expect(weeklyDigest({ kind: 'group' }, rows, { now: NOON })).toMatchObject({
    highlight: '3 días seguidos apareciendo juntos.',
    achievements: [{ text: 'Racha de 3 días' }, { icon: 'people' }],
  });
  const told = (memberIds: string[], streak: number, lang: 'es' | 'en' = 'es') =>
    weeklyDigest({ kind: 'group' }, days('a', 0).concat(days('b', 1)), {
      now: NOON,
      memberIds,
      streak,
      lang,
    });
  expect(told(['a', 'b'], 0)?.highlight).toBe('Todos aparecieron — 2 mantuvisteis el ritmo.');
  expect(told(['a', 'b', 'c'], 0)?.highlight).toMatch('Una chispa');
  expect(told([], 1)?.shareText).toMatch('2 check-ins y racha de 1 día.');
  expect(weeklyDigest({ kind: 'pair' }, days('a', 7), { now: NOON })).toBeNull();
  expect(partnerSky('Asia/Tokyo', new Date(Date.UTC(2026, 4, 12)))).toMatchObject({
    hhmm: '09:00',
    phase: 'morning',
  });
  expect(partnerSky('Nowhere/Land')).toBeNull();
});

// ---------- challenges that tick themselves ----------

const fast = (from: string, to?: string) => ({
  startedAt: to ? null : from,
  log: [
    { id: '1', type: 'fast', atISO: from, dateISO: from.slice(0, 10) },
    ...(to ? [{ id: '2', type: 'eat', atISO: to, dateISO: to.slice(0, 10) }] : []),
  ],
});

test.each([
  ['water', { water: { '2026-05-12': 8 } }, {}, true],
  ['water', { water: { '2026-05-12': 8, __goal: 9 } }, {}, false],
  // 2 litres in glasses of 375 ml.
  ['water', { water: { '2026-05-12': 5, __goal: 5.33 } }, {}, true],
  ['steps', { healthDaily: { '2026-05-12': { steps: 7000 } } }, {}, true],
  ['steps', { healthDaily: { '2026-05-12': { steps: 7000 } } }, { targetSteps: 8000 }, false],
  ['exercise', { workoutLog: [{ date: '2026-05-12T23:30:00' }] }, {}, true],
  ['habits', { habits: [{ dates: ['2026-05-12'] }] }, {}, true],
  ['fasting', { fasting: fast('2026-05-12T22:00:00', '2026-05-13T07:00:00') }, {}, true],
  ['fasting', { fasting: fast('2026-05-11T22:00:00', '2026-05-12T07:00:00') }, {}, false],
  ['fasting', { fasting: fast('2026-05-12T02:00:00') }, { minFastHours: 12 }, false],
  ['fasting', { fasting: { ...fast('2026-05-12T02:00:00'), ateISO: '2026-05-12T08:00:00' } }, {}, false],
  ['16:8', { fasting: fast('2026-05-12T02:00:00') }, {}, false],
])('%s from %j', (metric, stores, payload, isDone) => {
  expect(challengeAutoDone({ ...payload, metric }, stores as never, '2026-05-12', NOON)).toBe(isDone);
});

test('a day is ticked for who takes part, once, and taken back when its reason is gone', () => {
  const items = [item({ metric: 'habits' })];
  const stores = { habits: [{ dates: ['2026-05-11', '2026-05-12'] }] } as never;
  const pending = (userId: string, entries: CommunityItemEntry[]) =>
    pendingAutoTicks({ items, entries, userId, stores, dateKeys: ['2026-05-11', '2026-05-12'] }).map(
      ({ dateKey }) => dateKey,
    );
  const ticked = entry('eva', 'tick', { dateKey: '2026-05-12' });
  const auto = entry('eva', 'tick', { dateKey: '2026-05-12', auto: true });
  expect([pending('ana', []), pending('eva', []), pending('eva', [auto]), pending('eva', [ticked])]).toEqual([
    ['2026-05-11', '2026-05-12'],
    [],
    [],
    ['2026-05-11'],
  ]);
  const begunToday = [item({ metric: 'habits' }, { created_at: '2026-05-12T08:00:00+00:00' })];
  const dateKeys = ['2026-05-11', '2026-05-12'];
  expect(pendingAutoTicks({ items: begunToday, entries: [], userId: 'ana', stores, dateKeys })).toMatchObject(
    [{ dateKey: '2026-05-12' }],
  );
  const gone = { items, userId: 'eva', stores: {}, dateKey: '2026-05-12' };
  expect(staleAutoTicks({ ...gone, entries: [ticked, auto] })).toEqual([{ entryId: auto.id, itemId: 'i' }]);
  expect([ticksItself(item({ metric: 'habits' })), ticksItself(item({ metric: '4/sem' }))]).toEqual([
    true,
    false,
  ]);
});

// ---------- what a group does together ----------

test('nobody is offered a challenge that would harm them', () => {
  const offered = (limits: Partial<Limits>) =>
    challengesFor({ ...NO_LIMITS, ...limits }).map(({ key }) => key);
  expect(offered({})).toEqual(['water', 'steps', 'move', 'mindful', 'habits', 'fasting']);
  expect(offered({ mustNotFast: true, mustNotDrinkMuch: true, mustNotMoveMore: true })).toEqual([
    'mindful',
    'habits',
  ]);
});

test('a goal waits for everybody at its milestones', () => {
  const goal = item({ target: 100, milestones: [{ at: 50 }, { at: 20, needsAll: false }] });
  const one = [entry('a', 'tick', { amount: 60 })];
  expect(goalProgress(goal, one, ['a', 'b']).milestones).toMatchObject([
    { waitingForAll: true, unlocked: false },
    { unlocked: true },
  ]);
  const both = [...one, entry('b', 'tick', { amount: 0.25 })];
  expect(goalProgress(goal, both, ['a', 'b'])).toMatchObject({
    total: 60.25,
    pct: 60,
    milestones: [{ unlocked: true }, {}],
  });
  expect(goalProgress(goal, [entry('a', 'tick', { amount: 99.7 })], ['a']).pct).toBe(99);
});

test('a pot is shared evenly, but for those who have a share of their own', () => {
  const due = (payload: object) =>
    potSplit(item(payload), [], ['a', 'b', 'c']).perMember.map((member) => member.due);
  expect(due({ budgetTarget: 100 })).toEqual([33.33, 33.33, 33.33]);
  expect(due({ budgetTarget: 300, shares: { a: 150, gone: 50 } })).toEqual([150, 75, 75]);
  expect(due({ budgetTarget: 300, shares: { a: 400 } })).toEqual([400, 0, 0]);
});

test('what an expense takes beyond the pot was put in by who paid it, whatever is corrected later', () => {
  const [nora, ravi] = ['nora', 'ravi'];
  const given = (amount: number) => entry(nora, 'contribution', { amount });
  const spent = [
    entry(ravi, 'expense', spendFromPot(100, 45, 'Taxi')),
    entry(nora, 'expense', spendFromPot(55, 120, 'Hostel')),
  ];
  const pot = (first: number) => {
    const split = potSplit(item({ budgetTarget: 300 }), [...spent, given(first)], [nora, ravi, 'ben']);
    return [split.pot, split.balance, ...split.perMember.map(({ contributed }) => contributed)];
  };
  expect([pot(100), pot(90)]).toEqual([
    [165, 0, 165, 0, 0],
    [155, -10, 155, 0, 0],
  ]);
});

test.each([
  ['who has left has paid their share', 900, ['a', 'b'], [300, 300], [0, 0]],
  ['a full pot asks nobody for more', 900, ['a', 'b', 'c', 'new phone'], [225, 225, 225, 225], [0, 0, 0, 0]],
  ['… also one whose shares were rounded', 900.01, ['a', 'b', 'c', 'd'], [225, 225, 225, 225], [0, 0, 0, 0]],
  ['what is missing is divided', 1500, ['a', 'b'], [600, 600], [300, 300]],
])('in a pot %s', (_, budgetTarget, members, due, short) => {
  const entries = ['a', 'b', 'c'].map((id) => entry(id, 'contribution', { amount: 300 }));
  const { perMember } = potSplit(item({ budgetTarget }), entries, members);
  expect([perMember.map((one) => one.due), perMember.map((one) => one.short)]).toEqual([due, short]);
});

test('who has paid for all with their own card has given the others nothing', () => {
  const entries = [entry('a', 'expense', spendFromPot(0, 600, 'Piso'))];
  const { perMember } = potSplit(item({ budgetTarget: 600 }), entries, ['a', 'b', 'c']);
  expect(perMember.map(({ short }) => short)).toEqual([0, 200, 200]);
});

test.each([
  ['2025-12-25T03:00', 7, false, false],
  ['2025-12-31T23:00', 1, false, false],
  ['2026-01-01T20:00', 0, true, false],
  ['2026-01-02T09:00', 0, true, true],
])('a meeting on 1 January, seen on %s', (now, daysLeft, arrived, isOver) => {
  const meeting = item({ dateISO: new Date('2026-01-01T12:00').toISOString() });
  expect(reunionStatus(meeting, new Date(now))).toMatchObject({ daysLeft, arrived, isOver });
});

test('the latest answer and the latest tick count; who comes is seen by who has answered', () => {
  const answers = [entry('a', 'rsvp', { answer: 'yes' }), entry('a', 'rsvp', { answer: 'no' })];
  expect(partyRsvp(item({}), answers, 'b')).toMatchObject({
    unlocked: false,
    counts: { yes: 0, no: 1 },
    lists: { no: [] },
  });
  expect(partyRsvp(item({}), answers, 'a').lists.no).toEqual(['a']);
  const plan = item({ sections: [{ items: [{ id: '1', label: 'x' }] }] });
  // The backend leaves out zeros at the end.
  const checks = [
    entry('b', 'check', { itemId: '1', done: false }, '2026-05-12T10:00:00.5+00:00'),
    entry('a', 'check', { itemId: '1' }, '2026-05-12T10:00:00+00:00'),
  ];
  expect(planMerge(plan, checks).sections[0]!.items[0]).toMatchObject({ done: false, by: 'b' });
});

test('a challenge counts days, not ticks, and nobody’s surplus counts for another', () => {
  const days = ['2026-05-10', '2026-05-11', '2026-05-12', '2026-05-12'];
  const ticks = days.map((dateKey) => entry('a', 'tick', { dateKey }));
  expect(challengeStatus(item({ minPerMember: 2 }), ticks, ['a', 'b'])).toMatchObject({
    perMember: [{ count: 3, met: true }, { count: 0 }],
    teamTotal: 2,
    teamPct: 50,
    allMet: false,
  });
});

test('who begins a new fast isn’t done because of the last one', () => {
  const began = (at: string, created: string) => entry('a', 'tick', { startedAt: at }, created);
  const first = began('2026-05-11T08:00:00Z', '2026-05-11T08:00:00Z');
  const done = entry('a', 'tick', { done: true }, '2026-05-12T00:00:00Z');
  const status = (...entries: CommunityItemEntry[]) =>
    fastCircleStatus(item({ hours: 16 }), entries, ['a', 'b'], new Date('2026-05-12T10:00:00Z')).perMember[0];
  expect(status(first, done)).toMatchObject({ done: true, hoursIn: 16, pct: 100 });
  const again = began('2026-05-12T06:00:00Z', '2026-05-12T06:00:00Z');
  expect(status(first, done, again)).toMatchObject({ done: false, hoursIn: 4, pct: 25 });
  const lastWeek = began('2026-05-05T08:00:00Z', '2026-05-05T08:00:00Z');
  expect(status(lastWeek)).toMatchObject({ joined: false, done: false });
});

test('moments come newest first, with one reaction of each', () => {
  const boards = [
    item({}, { id: 'new', type: 'feed', created_at: '2' }),
    item({}, { type: 'feed', created_at: '1' }),
  ];
  expect(findFeedItem(boards)?.id).toBe('i');
  const moment = entry('a', 'moment', { text: 'Hola' });
  const react = (emoji: unknown) => entry('b', 'react', { momentId: moment.id, emoji });
  expect(momentsFeed(boards, [moment, react('💚'), react('🔥'), react(7)])).toMatchObject([
    { text: 'Hola', emoji: '💫', name: '', reactions: [{ userId: 'b', emoji: '🔥' }] },
  ]);
});

test('a habit is offered before training, and training before fasting', () => {
  const exercise = { lun: { type: 'strength' }, mar: { type: 'rest' }, jue: { focus: 'Pierna' } };
  const fasting = { log: [{}], protocol: '18:6' } as never;
  const habits = [{ name: 'Leer', dates: ['2026-05-01'] }];
  expect(challengeFromPlan({ habits, exercise, fasting }, TODAY)?.title).toBe('30 días de Leer');
  expect(challengeFromPlan({ exercise, fasting }, TODAY)?.title).toBe('Reto de constancia: 2/semana');
  expect(challengeFromPlan({ fasting }, TODAY)?.title).toBe('Reto de ayuno 18:6: 7 días');
  expect(challengeFromPlan({}, TODAY)).toBeNull();
});

test('every card becomes the question of a day', () => {
  const all = DECK_CATEGORIES.reduce((count, { cards }) => count + cards.length, 0);
  const asked = lastDays('2026-05-12', all).map((day) => questionOf(day).es);
  expect(new Set(asked).size).toBe(all);
});

test('every card comes up before one comes again', () => {
  for (const { key, cards } of DECK_CATEGORIES) {
    const drawn = cards.map((_, at) => deckCard(key, at, '2026-05-12').es);
    expect([key, new Set(drawn).size]).toEqual([key, cards.length]);
  }
});
