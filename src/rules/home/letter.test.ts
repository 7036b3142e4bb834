/*
 * Tests the home letter from end to end: a state of the day and a history go into
 * buildHomeOrchestration, and out come the action put first, those behind it, a sentence on the
 * day in brief and something to be glad about. The helpers at the top build events, moods, trips
 * and the like around one fixed day, and ask lays them over a base state. The clock is always
 * passed in, so the hour of each case decides which rules apply. Later tests take the chosen
 * action on to the functions that word it, explain it or check whether it is settled.
 */
import { expect, test } from 'vitest';
import { addDays, type DayKey, lastDays, weekdayKey } from '#/core/days';
import { normalizeEvent } from '#/rules/agenda/record';
import { readFasting } from '#/rules/fasting/record';
import { readHabit } from '#/rules/habits/habit';
import { markPaid, readPayment } from '#/rules/household/payments';
import { readMealPlan } from '#/rules/meals/eaten';
import { readBudget, readFinanceGoal } from '#/rules/money/record';
import { readMoodEntry } from '#/rules/mood/record';
import { DEFAULT_BLUEPRINT } from '#/rules/profile/blueprint';
import { NO_LIMITS } from '#/rules/profile/safety';
import { recordActionDismissed, recordActionDone, recordActionShown } from '#/rules/today/history';
import { normalizeActivity, normalizeHistory } from '#/rules/today/record';
import { readTrip } from '#/rules/travel/record';
import { explainWhy, letterWords, verifyNoInventedNumbers } from './letterWords';
import { type ActionId, type Choice, settledSince } from './nextActions';
import { BRIEF, buildHomeOrchestration, saysOverlap } from './orchestration';
import type { HomeState } from './state';
import { stateWith } from './state.fixture';

const TODAY = '2026-05-12';
/**
 * Without a zone in the string the time is local, which is what the rules read through getHours.
 */
const at = (time: string, day: DayKey = TODAY) => new Date(`${day}T${time}`);

const NONE = normalizeHistory(null, at('00:00'));

/**
 * The same now goes to the state and to the orchestration, so that both speak of one moment.
 * Unless a history is given, nothing has been shown, done or dismissed yet.
 */
const ask = (given: Partial<HomeState>, now: Date, history = NONE) =>
  buildHomeOrchestration({ ...stateWith(given, now), userBlueprint: null }, history, { now });

/**
 * Scores run from the earliest day to today: moods(4, 4, 4, 3, 3, 3) is a falling mood that ends
 * today. Where a case wants today without an entry, it cuts off the last one with slice(0, -1).
 */
const moods = (...scores: number[]) =>
  lastDays(TODAY, scores.length).map((date, ago) => readMoodEntry({ date, score: scores[ago] })!);
/**
 * Ticked on the six days up to yesterday but not today, which puts the streak at risk. That is
 * above the three days streakRescue asks for.
 */
const reading = readHabit({
  id: 'r',
  name: 'Leer',
  recurrence: 'daily',
  dates: lastDays(addDays(TODAY, -1), 6),
})!;
const running = { ...reading, name: 'Salir a correr' };
/**
 * The time serves as id and title as well, so two meetings at the same time would share an id.
 */
const meeting = (time: string, category = 'meeting') =>
  normalizeEvent({ id: time, title: time, date: `${TODAY}T${time}`, category })!;
/**
 * Something that can be put off. With it a low mood leads to lowMoodSoftenDay; without it
 * canSoften fails and highStressBreathe takes over.
 */
const padel = [meeting('18:00', 'activity')];
/**
 * Ten hours from 22:00 end at 08:00 the next day. Cases that play during or after the shift
 * therefore move its start to yesterday: at 00:40 it is still going on, at 08:30 it has been over
 * for half an hour.
 */
const shift = normalizeEvent({
  id: 'n',
  title: 'Turno de noche',
  date: `${TODAY}T22:00`,
  durationMin: 600,
})!;
const funeral = { ...meeting('12:00'), title: 'Funeral del abuelo' };
/**
 * Starts at 22:00 like the shift, but takes 20 minutes and comes back daily. It must not pass for
 * a night of work, so the evening still ends with closeDayReflection.
 */
const walk = { ...shift, title: 'Sacar al perro', durationMin: 20, recur: { freq: 'daily' } as never };
const slept = (hours: number) => [{ dateISO: TODAY, hours, quality: 3 }];
/**
 * The plan is kept by weekday, so the key is derived from the day to make the workout fall on it.
 */
const exercise = { [weekdayKey(TODAY)]: { type: 'gym', duration: 45 } };
/**
 * The window opens at 12:00. At 11:40 there are 20 minutes left and at 11:20 there are 40;
 * fastingWindowEat holds only above 30 and up to 60.
 */
const daily = readFasting({ enabled: true, protocol: '16:8' });
const notice = { ...meeting('09:00'), isMilestone: true };
/**
 * Without a date it waits for a day, which is what agendaFreeSlotForTask needs besides a free half
 * hour.
 */
const errand = normalizeEvent({ id: 'w', title: 'Cambiar la bombilla' })!;
/**
 * Nothing is saved yet, so the whole 500 is missing. Ten days ahead lies within the 14 that
 * tripToBudget looks at, three is already too late to save, and a negative number gives a trip
 * that has begun.
 */
const trip = (days: number) =>
  readTrip({ id: 't', dest: 'Lisboa', startISO: addDays(TODAY, days), budgetTarget: 500 })!;

/**
 * An entry counts as just written for six hours. At 20:40 the page of 20:30 is ten minutes old and
 * silences the evening's reflection; that of 09:00 is nearly twelve hours old and doesn't.
 */
const written = (time: string) => [
  normalizeActivity({ module: 'journal', kind: 'journal.add', createdAt: at(time).toISOString() })!,
];
const dinner = readMealPlan({
  [weekdayKey(TODAY)]: { dinner: { name: 'Cena', ingredientsDetailed: [{ name: 'Salmón', grams: 100 }] } },
});

// Each row holds a title, the time, what differs from the base state and the action expected
// first. Undefined means that the letter proposes nothing. Many rows come in pairs that differ in
// one fact or in the hour, so a changed threshold shows up as one of the two failing.
test.each<[string, string, Partial<HomeState>, ActionId | undefined]>([
  ['a morning like any other', '10:00', {}, 'planMorning'],
  ['after lunch, with nothing known', '13:00', {}, undefined],
  ['after lunch, with a night known', '13:00', { sleep: slept(8) }, 'logWater'],
  [
    'after lunch, with enough water drunk',
    '13:00',
    { sleep: slept(8), water: { [TODAY]: 8 } } as never,
    undefined,
  ],
  ['a hard day', '10:00', { mood: moods(2), agenda: padel }, 'lowMoodSoftenDay'],
  ['a hard day with nothing to put off', '10:00', { mood: moods(2) }, 'highStressBreathe'],
  [
    'a bad evening with a streak at risk',
    '19:30',
    { mood: moods(2), habits: [reading] },
    'highStressBreathe',
  ],
  ['an ordinary evening', '19:30', {}, 'closeDayReflection'],
  ['an evening before a night shift', '19:30', { agenda: [shift] }, undefined],
  [
    'a night on the ward',
    '00:40',
    { agenda: [{ ...shift, date: `${addDays(TODAY, -1)}T22:00` }] },
    undefined,
  ],
  [
    'a morning after a night shift',
    '08:30',
    { agenda: [errand, { ...shift, date: `${addDays(TODAY, -1)}T22:00` }] },
    undefined,
  ],
  [
    'a sleepless night before a bill',
    '00:40',
    { payments: [readPayment({ id: 'p', name: 'Luz', amount: 54, dueISO: TODAY })!] },
    'breatheAtNight',
  ],
  ['an evening with the dog’s last walk', '19:30', { agenda: [walk] }, 'closeDayReflection'],
  ['a sleepless night after falling moods', '03:10', { mood: moods(4, 4, 4, 3, 3, 3) }, 'breatheAtNight'],
  ['a short night, late in the evening', '21:50', { sleep: slept(5), exercise }, 'closeDayReflection'],
  ['falling moods', '10:00', { mood: moods(4, 4, 4, 3, 3, 3), agenda: padel }, 'lowMoodSoftenDay'],
  ['a good day after worse ones', '10:00', { mood: moods(5, 5, 5, 3, 3, 5) }, 'planMorning'],
  ['the morning after a good day', '10:00', { mood: moods(5, 3, 3, 4, 1).slice(0, -1) }, 'planMorning'],
  ['the morning after worse days', '10:00', { mood: moods(4, 2, 2, 1).slice(0, -1) }, 'highStressBreathe'],
  ['an evening with a page just written', '20:40', { activityLog: written('20:30') }, undefined],
  ['one with a page of the morning', '20:40', { activityLog: written('09:00') }, 'closeDayReflection'],
  ['a dinner that lacks something', '19:30', { meals: dinner }, 'planToShopping'],
  ['the same when its time is over', '23:40', { meals: dinner }, 'closeDayReflection'],
  ['a night without sleep', '03:10', {}, 'breatheAtNight'],
  ['a flight at eight', '04:30', { agenda: [{ ...meeting('08:00'), title: 'Vuelo a Lima' }] }, 'planMorning'],
  [
    'a day in Ramadan',
    '13:00',
    { sleep: slept(8), agenda: [{ ...meeting('05:30'), title: 'Ramadán' }] },
    undefined,
  ],
  ['a day that begins at half past four', '03:40', { agenda: [meeting('04:30')] }, 'planMorning'],
  ['a short night before a workout', '10:00', { sleep: slept(5), exercise }, 'sleepToTraining'],
  ['a short night before a day of rest', '10:00', { sleep: slept(5) }, 'planMorning'],
  ['a streak at risk in the afternoon', '17:00', { habits: [reading] }, 'rescueStreak'],
  ['that of a run, at half past eleven', '23:30', { habits: [running] }, 'closeDayReflection'],
  ['a streak whose day has just begun', '00:20', { habits: [reading] }, 'breatheAtNight'],
  ['a trip in ten days that lacks money', '15:00', { trips: [trip(10)] }, 'tripToBudget'],
  ['a trip for which it is too late to save', '15:00', { trips: [trip(3)] }, 'openTrip'],
  ['the same at midnight', '23:50', { trips: [trip(3)] }, 'closeDayReflection'],
  [
    'a trip that began yesterday',
    '15:00',
    { trips: [{ ...trip(-1), endISO: addDays(TODAY, 3) }] },
    undefined,
  ],
  ['an open eating window', '13:00', { fasting: daily }, 'eatWindowOpen'],
  ['a fast that nearly is over', '11:40', { fasting: daily }, 'logFasting'],
  [
    'a breakfast before the window opens',
    '11:40',
    { fasting: daily, eatenToday: { kcal: 350 } },
    'planMorning',
  ],
  ['a black coffee before it', '11:40', { fasting: daily, eatenToday: { kcal: 2 } }, 'logFasting'],
  ['a dinner in the window', '21:00', { fasting: daily, eatenToday: { kcal: 1800 } }, 'closeDayReflection'],
  ['time for something that waits', '15:00', { agenda: [errand] }, 'agendaFreeSlotForTask'],
  ['half an hour before an appointment', '15:00', { agenda: [errand, meeting('15:30')] }, undefined],
  ['an appointment', '15:20', { agenda: [errand, meeting('15:00')] }, undefined],
  [
    'somebody who must not fast',
    '13:00',
    {
      fasting: daily,
      limits: { ...NO_LIMITS, mustNotFast: true },
    },
    undefined,
  ],
  [
    'a fast that is no part of the plan any more',
    '13:00',
    { fasting: readFasting({ enabled: false, protocol: '16:8' }) },
    undefined,
  ],
])('%s', (_, time, given, id) => {
  expect(ask(given, at(time)).primary?.id).toBe(id);
});

test('one bad week doesn’t ask for gentle days for ever', () => {
  const bad = moods(4, 4, 4, 2, 2, 2);
  // The entries end on TODAY and this is four days later. The fall they show is too old by then to
  // make the day a gentle one.
  const later = at('10:00', addDays(TODAY, 4));
  expect(ask({ mood: bad }, later).primary?.id).toBe('planMorning');
});

test('a bill due today comes before saving for a trip until it is paid, and the day isn’t called clear', () => {
  const now = at('10:00');
  const rent = readPayment({
    id: 'rent',
    name: 'Alquiler',
    amount: 900.5,
    dueISO: TODAY,
    recurrence: 'monthly',
  })!;
  // Lies nine days ahead, so today is empty while the agenda is in use. With nothing at all in the
  // state the brief is null, not a clear day.
  const other = normalizeEvent({ id: 'e', title: 'Dentista', date: `${addDays(TODAY, 9)}T10:00` })!;
  const given = { budget: readBudget({ income: 2000 })!, trips: [trip(3)], agenda: [other] };
  const seen = recordActionShown(NONE, 'payToday', new Date(now.getTime() - 600_000));
  // A bill neither gives way for having been shown ten minutes ago nor rests for having been
  // marked as done. Only markPaid, further down, settles it, unlike planMorning, which rests once
  // it is done.
  for (const history of [NONE, seen, recordActionDone(seen, 'payToday', now)]) {
    const { primary, brief } = ask({ ...given, payments: [rent] }, now, history);
    expect(letterWords(primary!, '€').headline).toBe('Hoy vence: Alquiler');
    expect(letterWords(primary!, '€').why).toContain('900,50\u00a0€');
    expect(brief).toBeNull();
  }
  // A day later the same bill comes under another id, as it is overdue.
  expect(ask({ ...given, payments: [rent] }, at('10:00', addDays(TODAY, 1))).primary?.id).toBe('payLate');
  const after = ask({ ...given, payments: markPaid([rent], 'rent') }, now);
  expect(after).toMatchObject({ primary: { id: 'planMorning' }, brief: 'Tu día está despejado.' });
});

test.each([
  ['today', TODAY, 'MiPlanTab'],
  ['another day', addDays(TODAY, 2), 'Timeline'],
])('with a single dish, for %s, the morning leads to what there is to see', (_, day, route) => {
  const meals = readMealPlan({ [weekdayKey(day)]: { lunch: { name: 'Lentejas' } } });
  // The lunch is the same in both cases; its day alone decides the route.
  expect(ask({ meals }, at('10:00')).primary).toMatchObject({ id: 'planMorning', route });
});

test('on the day a trip begins, nobody is asked to save for it', () => {
  const { primary } = ask({ trips: [trip(0)] }, at('15:00'));
  expect(primary?.id).toBe('openTrip');
  expect(letterWords(primary!, '€')).toMatchObject({ headline: 'Hoy, Lisboa', why: 'Tu viaje empieza hoy.' });
});

test('a free hour is offered to whatever was put off', () => {
  const event = { id: 'e', title: 'Dentista', date: `${addDays(TODAY, -1)}T10:00`, deferred: true };
  const { primary } = ask({ agenda: [normalizeEvent(event)!] }, at('13:00'));
  expect(primary?.id).toBe('agendaFreeSlotForTask');
  // At night nobody is told of the gap that begins at eight.
  const { primary: atNight, secondary } = ask({ agenda: [normalizeEvent(event)!] }, at('00:15'));
  // The secondary actions are searched too, since the offer might merely have slipped from the
  // first place. The rule wants a slot that contains the present minute, and at 00:15 there is
  // none.
  expect([atNight, ...secondary].map((action) => action?.id)).not.toContain('agendaFreeSlotForTask');
});

test.each([
  ['09:41', { collisions: 1, overloaded: true }],
  ['20:30', { collisions: 0, overloaded: false }],
])('at %s, only what isn’t over yet overlaps and fills the day', (time, expected) => {
  const event = (when: string, durationMin: number) =>
    normalizeEvent({ id: when, title: when, date: `${TODAY}T${when}`, durationMin })!;
  // The first event runs from 10:00 to 17:00 and just touches the second, which is no overlap. The
  // third begins at 17:15, before the second ends at 17:30: that is the one collision. By 20:30
  // all three are over, so neither the overlap nor the 480 minutes count any more.
  const agenda = [event('10:00', 420), event('17:00', 30), event('17:15', 30)];
  expect(ask({ agenda }, at(time)).signals.agenda).toMatchObject(expected);
});

test('a trip counts what its savings goal has', () => {
  const goal = readFinanceGoal({
    id: 'g',
    kind: 'travel',
    title: 'Lisboa',
    target: 500,
    saved: 500,
    deadlineISO: addDays(TODAY, 3),
  })!;
  // The goal has the trip's title and starting day. Its 500 saved cover the budget of 500, and
  // with a gap of 0 savesFor no longer holds.
  expect(ask({ trips: [trip(3)], financeGoals: [goal] }, at('10:00')).signals.trip?.budgetGap).toBe(0);
});

test('a goal that was filled today is celebrated', () => {
  const goal = readFinanceGoal({ id: 'g', title: 'Bici', target: 300, saved: 300 })!;
  // The goal is full, and this expense of today carries the goal's id in its autoKey.
  const expenses = [
    { amount: 50, category: 'ahorro', date: `${TODAY}T09:00`, autoKey: 'auto:goal:local:g:1778571600000' },
  ];
  const budget = readBudget({ income: 2000, expenses })!;
  expect(ask({ budget, financeGoals: [goal] }, at('10:00')).signals.finance.goalReached).toBe('Bici');
});

/** Three usual months, and what was spent this month. */
const spent = (income: number, amount: number) =>
  readBudget({
    income,
    expenses: ['2026-02', '2026-03', '2026-04', '2026-05'].map((month) => ({
      amount,
      category: 'comida',
      date: `${month}-08`,
    })),
  })!;

/** Nothing is known of what a student with 450 € a month spent before yesterday. */
const student = readBudget({
  income: 450,
  setup: true,
  expenses: [{ amount: 60, category: 'comida', date: '2026-05-11' }],
})!;

test.each([
  [2000, false],
  [1500, true],
])('after the rent of the 1st, a month of %d is tight: %s', (income, isTight) => {
  const months = ['02', '03', '04'].flatMap((month) => [
    { amount: 900, category: 'hogar', date: `2026-${month}-01` },
    { amount: 500, category: 'comida', date: `2026-${month}-20` },
  ]);
  // In earlier months 500 followed the rent on the 20th. Of 2000 there remain 2000 - 900 - 500 =
  // 600, of 1500 only 100. Stretching the 900 spent in twelve days over the whole month would give
  // about 2300 and make both incomes look tight, so the rent must not be read as a daily pace.
  const budget = readBudget({
    income,
    expenses: [{ amount: 900, category: 'hogar', date: '2026-05-01' }, ...months],
  })!;
  expect(ask({ budget }, at('10:00')).signals.finance.lowBalanceRisk).toBe(isTight);
});

test('what was done or turned away rests', () => {
  const now = at('10:00');
  const before = new Date(now.getTime() - 3_600_000);
  const done = recordActionDone(NONE, 'planMorning', before);
  const dismissed = recordActionDismissed(NONE, 'planMorning', before);
  // In the base state planMorning is the only proposal of the morning, so while it rests there is
  // none at all and primary is null.
  for (const history of [done, dismissed]) expect(ask({}, now, history).primary).toBeNull();
});

test('what was just shown lets others go first, and stays where there are none', () => {
  const now = at('17:00');
  const seen = (id: string) => recordActionShown(NONE, id, new Date(now.getTime() - 600_000));
  const first = ask({ habits: [reading] }, now).primary!;
  expect(ask({ habits: [reading] }, now, seen(first.id)).primary?.id).not.toBe(first.id);
  const morning = at('10:00');
  const shown = recordActionShown(NONE, 'planMorning', new Date(morning.getTime() - 600_000));
  // Shown ten minutes ago as well, but without a rival: being seen only lowers its turn, whereas
  // done or dismissed takes it away.
  expect(ask({}, morning, shown).primary?.id).toBe('planMorning');
});

test('nothing is proposed that can’t be opened, and nothing twice', () => {
  const now = at('17:00');
  const state = { ...stateWith({ habits: [reading], sleep: slept(8) }, now), userBlueprint: null };
  const all = buildHomeOrchestration(state, NONE, { now });
  expect([all.primary, ...all.secondary].map((action) => action?.route)).toEqual(['Habits', 'Water']);
  // The filter goes by route. With Habits closed, the water moves up to the first place instead of
  // leaving it empty.
  const few = buildHomeOrchestration(state, NONE, { now, canOpen: (route) => route === 'Water' });
  expect(few).toMatchObject({ primary: { id: 'logWater' }, secondary: [] });
});

test('a streak that was kept is no longer at risk, wherever the letter names it', () => {
  const now = at('17:00');
  const { primary, secondary } = ask({ habits: [reading], sleep: slept(8) }, now);
  const kept = { ...reading, dates: [...reading.dates, TODAY] };
  const settled = (habit: typeof reading, choice: Choice) =>
    settledSince(choice, ask({ habits: [habit], sleep: slept(8) }, now).signals, DEFAULT_BLUEPRINT);
  // The streak is put second on purpose: settledSince has to look at the secondary actions too,
  // not just the first.
  const turned = { primary: secondary[0]!, secondary: [primary!] };
  // Before the tick nothing is settled. Once today is among the dates, the id of the streak's
  // action is returned, and that of the water isn't.
  expect([settled(reading, turned), settled(kept, turned)]).toEqual([[], [primary!.id]]);
});

test('the letter gives its reasons, and claims no more than it knows', () => {
  const { primary } = ask({ sleep: slept(5.5), exercise }, at('10:00'));
  expect(letterWords(primary!, '€').why).toBe('Dormiste 5,5 h. Mejor una sesión suave hoy.');
  expect(explainWhy(primary!, '€')).toBe('Lo veo porque dormiste 5,5 h.');
  const water = ask({ sleep: slept(8) }, at('13:05')).primary!;
  // None of the 8 glasses has been drunk, so all 8 are missing.
  expect(explainWhy(water, '€')).toBe('Lo veo porque te faltan 8 vasos para tu meta de hoy.');
  const feeling = ask({ mood: moods(5, 5, 5, 3, 3, 3) }, at('10:00')).primary!;
  expect(explainWhy(feeling, '€')).toBe('Lo veo porque tu ánimo viene bajando.');
  // The fast of this plan ends at noon.
  expect(letterWords(ask({ fasting: daily }, at('11:20')).primary!, '€').why).toMatch(
    /abre a las 12:00\sp\.\sm\.$/,
  );
  const away = ask({ trips: [trip(10)] }, at('15:00')).primary!;
  expect(letterWords(away, '€').why).toBe('Faltan 10 días para Lisboa. Aparta 500\u00a0€.');
});

test.each([
  ['5 days to go, set 312 aside', true],
  ['6 days left', false],
  ['312,4', true],
  ['3 minutes', true],
])('the AI may write “%s”: %s', (text, isTold) => {
  // 5 is a fact and 312 is 312.4 rounded; the same amount may stand with a decimal comma. 6
  // appears in no fact and is refused, while the 3 of the minutes passes without one.
  expect(verifyNoInventedNumbers(text, { daysUntil: 5, budgetGap: 312.4 })).toBe(isTold);
});

test('a morning on which a group meets isn’t called clear', () => {
  const now = at('10:00');
  const state = {
    ...stateWith({ agenda: [{ ...meeting('10:00'), date: '2026-05-20T10:00' }] }, now),
    userBlueprint: null,
  };
  // The only event lies eight days ahead, so the day would be called clear. The flag isMeeting
  // alone takes the sentence away.
  const briefs = [false, true].map(
    (isMeeting) => buildHomeOrchestration(state, NONE, { now, isMeeting }).brief,
  );
  expect(briefs).toEqual(['Tu día está despejado.', null]);
});

test.each<[string, Partial<HomeState>, string | null]>([
  ['10:00', {}, null],
  ['10:00', { sleep: slept(8) }, 'Vienes con buena energía.'],
  [
    '10:00',
    { sleep: slept(4), agenda: ['09:00', '11:00', '13:00'].map((time) => meeting(time)) },
    'Vienes con poca energía y tienes 3 cosas en la agenda.',
  ],
  // The notice of tomorrow's bill is no appointment.
  ['10:00', { agenda: [notice, meeting('11:00'), meeting('13:00')] }, null],
  ['12:00', { sleep: slept(8) }, null],
  // Most of the income will be gone, but there are 60 € for each day.
  ['10:00', { budget: spent(2800, 1400) }, null],
  ['10:00', { budget: spent(1500, 1400) }, 'Hoy queda poco dinero.'],
  ['10:00', { budget: student }, null],
  ['10:00', { trips: [trip(0)], agenda: [{ ...meeting('10:00'), date: '2026-05-20T10:00' }] }, null],
  ['10:00', { budget: spent(1500, 1400), agenda: [funeral] }, null],
])('at %s the day in brief reads as it is', (time, given, brief) => {
  // Null means that no sentence is said. The hour matters as much as the facts: after eight hours
  // of sleep there is a sentence at 10:00 and none at 12:00. With the funeral the remark on money
  // is dropped, though the budget is the one that brings it up two rows before.
  expect(ask(given, at(time)).brief).toBe(brief);
});

test('on the day of a funeral nothing is said of money that can wait', () => {
  const given = { budget: spent(1500, 1400), trips: [trip(10)] };
  const proposed = (agenda: HomeState['agenda']) => {
    const { primary, secondary } = ask({ ...given, agenda }, at('15:00'));
    return [primary, ...secondary].map((action) => action?.id);
  };
  // The order follows the severities in the catalog, 74 before 72.
  expect(proposed([])).toEqual(['lowBalanceEaseSpend', 'tripToBudget']);
  // The pattern matches both ids above. Where nothing is proposed first, the list holds undefined,
  // which is no string and so doesn't match.
  expect(proposed([funeral])).not.toContainEqual(expect.stringMatching(/Balance|Budget/));
});

test('what the letter proposes to mend isn’t in its sentence as well', () => {
  const agenda = [meeting('17:00'), meeting('17:15')];
  expect(ask({ agenda }, at('10:00'))).toMatchObject({ primary: { id: 'agendaOverlap' }, brief: null });
});

test.each<[string, Partial<HomeState>, boolean]>([
  ['proposes to mend it', {}, true],
  ['proposes something else, and names it in its sentence', { mood: moods(1) }, true],
  ['speaks of events that don’t overlap', { agenda: [meeting('17:00')] }, false],
])('the list below the letter is told that events overlap: the letter %s', (_, given, isTold) => {
  // What a case gives is spread last, so the third one replaces the overlapping pair with a single
  // meeting.
  const letter = ask({ agenda: [meeting('17:00'), meeting('17:15')], ...given }, at('10:00'));
  expect(saysOverlap(letter)).toBe(isTold);
});

test('the day in brief stays closed until tomorrow', () => {
  const closed = recordActionDismissed(NONE, BRIEF, at('08:00'));
  // The night is dated on the day asked for, so both days have the same reason for a sentence.
  // What differs is only how long the dismissal of 08:00 lasts.
  const rested = (day: DayKey) =>
    ask({ sleep: [{ dateISO: day, hours: 8, quality: 3 }] }, at('10:00', day), closed);
  expect([TODAY, addDays(TODAY, 1)].map((day) => rested(day).brief)).toEqual([
    null,
    'Vienes con buena energía.',
  ]);
});

// Seven days up to and including today make a streak worth a word. The same seven days pass in
// silence when the habit is one the person's limits speak against, such as fasting for somebody
// who must not fast.
test.each<[string, Partial<HomeState>, string | undefined]>([
  ['07:00', {}, undefined],
  ['13:00', {}, 'midday'],
  ['16:00', {}, undefined],
  ['07:00', { habits: [{ ...reading, dates: lastDays(TODAY, 7) }] }, 'streak'],
  [
    '07:00',
    {
      habits: [{ ...reading, name: 'Ayuno 16:8', dates: lastDays(TODAY, 7) }],
      limits: { ...NO_LIMITS, mustNotFast: true },
    },
    undefined,
  ],
  [
    '07:00',
    {
      habits: [{ ...reading, name: 'Nadar', dates: lastDays(TODAY, 7) }],
      limits: { ...NO_LIMITS, hasSeizures: true },
    },
    undefined,
  ],
  ['16:00', { trips: [trip(1)] }, 'trip'],
  ['20:40', { activityLog: written('20:30') }, undefined],
])('at %s there is something to be glad about', (time, given, id) => {
  expect(ask(given, at(time)).delight?.id).toBe(id);
});

const walked = { ...reading, name: 'Caminar 1 hora', dates: [TODAY] };
/**
 * 900 steps against a usual 8000 are almost 90 percent fewer, far below the fifth that
 * weatherToWalk asks for.
 */
const steps = Object.fromEntries(
  lastDays(TODAY, 8).map((day) => [day, { steps: day === TODAY ? 900 : 8000 }]),
);

test.each<[string, Partial<HomeState>, string | false]>([
  ['on an ordinary afternoon', {}, 'Lo veo porque hace buen tiempo.'],
  ['after few steps', { healthDaily: steps }, 'Lo veo porque hace buen tiempo y hoy caminaste poco.'],
  ['after a ticked walk that no phone has counted', { habits: [walked], healthDaily: steps }, false],
  ['before leaving for a trip', { trips: [trip(0)] }, 'Lo veo porque hace buen tiempo.'],
  [
    'before leaving for a trip, after a workout',
    { trips: [trip(0)], exercise: { [weekdayKey(TODAY)]: { type: 'gym', dates: [TODAY] } } },
    false,
  ],
  ['to whom it would hurt', { mayWalk: false }, false],
  [
    'on the day of a funeral',
    { agenda: [{ ...shift, title: 'Funeral del abuelo', date: `${TODAY}T10:00`, durationMin: 60 }] },
    false,
  ],
  ['on a trip', { trips: [{ ...trip(-1), endISO: addDays(TODAY, 3) }] }, false],
])('whether fine weather proposes a walk %s, and why', (_, given, expected) => {
  // Clear and 20 degrees lie within what the rule wants, 12 to 30, so whatever stops the walk
  // comes from the state of each case.
  const weather = { tempC: 20, condition: 'Despejado', pollen: null, aqi: null };
  const state = { ...stateWith(given, at('13:00')), userBlueprint: null };
  const { primary, secondary } = buildHomeOrchestration(state, NONE, { now: at('13:00'), weather });
  const walk = [primary, ...secondary].find((one) => one?.id === 'weatherToWalk');
  // False stands for no walk proposed. Without counted steps the rule leaves out the fact walked,
  // and the reason then names the weather alone.
  expect(walk ? explainWhy(walk, '€') : false).toBe(expected);
});

test.each([
  ['at 40 °C', { tempC: 40, condition: 'Sunny' }, false],
  ['in the cool evening', { tempC: 24, condition: 'Clear' }, true],
  ['in light rain', { tempC: 14, condition: 'Lluvia ligera' }, true],
  ['in a storm', { tempC: 20, condition: 'Tormenta con lluvia' }, false],
  ['in bad air', { tempC: 20, condition: 'Sunny', aqi: 160 }, false],
])('whether the streak of a run is to be saved %s', (_, sky, isAsked) => {
  const state = { ...stateWith({ habits: [running] }, at('18:00')), userBlueprint: null };
  // The sky is spread last, so the case of bad air replaces the null of aqi with its 160.
  const weather = { pollen: null, aqi: null, ...sky };
  const { primary, secondary } = buildHomeOrchestration(state, NONE, { now: at('18:00'), weather });
  // Looks for the habit's name among the facts in any place, as the question is whether the run is
  // asked for at all, not whether it comes first.
  expect([primary, ...secondary].some((one) => one?.facts.name === running.name)).toBe(isAsked);
});
