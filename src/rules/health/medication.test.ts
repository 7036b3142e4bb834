/*
 * Runs the medicine rules together, from an edit to what is due, taken or missed on a day. Plans
 * are built by the same reader that takes stored ones, then changed by spreading the result of an
 * edit or a tick over them, since those functions return only the changed fields. What comes out
 * is read back through the day's times, the dose list or the adherence figures. Days are counted
 * from one fixed today, and the moment of an edit is handed in, so no result hangs on the real
 * clock.
 */
import { expect, test } from 'vitest';
import { addDays, lastDays } from '#/core/days';
import { dosesOn } from '#/rules/today/doses';
import { courseOn, timesOn, wasBeforeAdded } from './medication';
import { adherence } from './medicationAdherence';
import { changesOf, gapAfter, rescheduled } from './medicationEdit';
import { readMedication } from './medicationRecord';
import { isTaken, takenKey, withDose } from './medicationTaken';
import {
  finalizeTimes,
  generateTimes,
  reconcileTimes,
  rhythmOf,
  rhythmSaid,
  timeKey,
  withFrequency,
  withTimeAt,
} from './medicationTimes';
import type { Medication } from './record';

const TODAY = '2026-05-12';
/**
 * Without a zone the text is read as local time, so the clock says 12:00 wherever the tests run.
 */
const noonOf = (day: string) => new Date(`${day}T12:00`);
const keys = (times: Parameters<typeof finalizeTimes>[0]) => times.map(timeKey).join(' ');
/**
 * `custom` marks an hour as set by hand, which is what keeps it from being worked out anew.
 */
const at = (hour: number, minute = 0) => ({ hour, minute, notifId: null, custom: true as const });

/**
 * Fields are spread last, so a test can replace the id and the name too. The `!` holds because
 * both are there by default.
 */
const med = (fields: object): Medication => readMedication({ id: 'm', name: 'Amoxicilina', ...fields })!;
/**
 * Builds a log from days counted back: `[1, '08:00']` is yesterday's dose, on 2026-05-11. The id
 * must be that of the medicine, as it is part of each key.
 */
const taken = (id: string, ...doses: [daysAgo: number, time: string][]) =>
  Object.fromEntries(doses.map(([ago, time]) => [takenKey(id, addDays(TODAY, -ago), time), true]));

// Only whole steps that fit into a day give a dose: four of 5 hours, as a fifth would pass 24, and
// just one of 13.
test.each([
  ['everyHours', 8, null, false, '08:00 16:00 00:00'],
  ['everyHours', 5, null, false, '08:00 13:00 18:00 23:00'],
  ['everyHours', 13, null, false, '08:00'],
  ['timesPerDay', null, 1, false, '09:00'],
  ['timesPerDay', null, 4, false, '08:00 13:00 17:00 22:00'],
  ['timesPerDay', null, 2, true, '08:30 20:30'],
  ['timesPerDay', null, 12, true, '08:00 09:00 11:00 12:00 13:00 14:00 16:00 17:00 18:00 19:00 21:00 22:00'],
] as const)('doses by %s (%s, %s, with food: %s) are due at %s', (mode, hours, count, withFood, due) => {
  expect(keys(generateTimes(mode, hours, count, withFood))).toBe(due);
});

test('the others follow the first dose; one that was set by hand stays', () => {
  expect(keys(reconcileTimes([at(7, 30)], 'everyHours', 8, null))).toBe('07:30 15:30 23:30');
  // 14:00 was chosen by hand and isn't pulled to 15:30; only the missing third dose is added, 16
  // hours after the first.
  expect(keys(reconcileTimes([at(7, 30), at(14)], 'timesPerDay', null, 3))).toBe('07:30 14:00 23:30');
  // Sorted by the clock, and 23:00, given twice, is kept once.
  expect(keys(finalizeTimes([at(23), at(1, 30), at(23)]))).toBe('01:30 23:00');
});

test('an earlier breakfast moves no dinner, and a breakfast in the evening moves all', () => {
  const withMeals = rhythmSaid({ name: '', everyHours: null, timesPerDay: 3, withFood: true, times: [] });
  expect(keys(withTimeAt(withMeals, 0, { hour: 8, minute: 0 }).times)).toBe('08:00 14:00 20:30');
  // From 18:00 the doses go on in steps of 8 hours past midnight. They stay in the order in which
  // they follow the first, not in that of the clock.
  expect(keys(withTimeAt(withMeals, 0, { hour: 18, minute: 0 }).times)).toBe('18:00 02:00 10:00');
});

test('what is taken when needed gets no hours by being edited', () => {
  const rescue = med({ name: 'Lorazepam', times: [] });
  expect(rhythmOf(rescue).times).toEqual([]);
  const daily = { ...rescue, ...changesOf(rescue, rhythmSaid({ ...rescue, times: [] }), noonOf(TODAY)) };
  // The day before the edit keeps its empty list; only from today on does the 09:00 hold that
  // stands in where no hour was said.
  expect(timesOn(daily, addDays(TODAY, -1))).toEqual([]);
  expect(timesOn(daily, TODAY)).toEqual(['09:00']);
});

// Taken at 08:00 and moved to 22:00, today's dose is done, so the next one comes at 22:00
// tomorrow: 14 + 24 = 38 hours. A move by two hours isn't worth a word, and with three doses a day
// the one of 20:00 is still open today.
test.each([
  ['taken, then moved to the evening', ['08:00'], true, ['22:00'], 38],
  ['not taken yet, moved to the evening', ['08:00'], false, ['22:00'], null],
  ['moved by two hours', ['08:00'], true, ['10:00'], null],
  ['once a day instead of three times', ['08:00', '14:00', '20:00'], true, ['20:00'], null],
])('a dose %s leaves a gap of %s', (_, before, isTaken, after, hours) => {
  const old = med({
    times: before,
    startDate: '2026-05-01',
    takenLog: isTaken ? taken('m', [0, '08:00']) : {},
  });
  const now = new Date(`${TODAY}T15:00`);
  const changes = changesOf(old, { times: after.map((time) => at(Number(time.slice(0, 2)))) }, now);
  const gap = gapAfter(old, { ...old, ...changes }, now);
  expect(gap && gap / 60).toBe(hours);
});

// At noon an hour already over is due only in place of an old dose. 11:30 is within three hours of
// 12:30 and takes its place; 08:00 is ten hours from 22:00 and doesn't. Of 08:30 and 11:00 only
// the nearer one stands for 08:00.
test.each([
  ['one that was due stays due', ['08:30'], ['08:00'], ['08:00']],
  ['one that was to come soon is due now', ['12:30'], ['11:30'], ['11:30']],
  ['no hour that was over is missed', ['22:00'], ['08:00'], []],
  [
    'only the one in its place stays due',
    ['08:00', '20:00'],
    ['08:30', '11:00', '20:00'],
    ['08:30', '20:00'],
  ],
])('dose moved at noon: %s', (_, before, after, due) => {
  const old = med({ times: before, startDate: addDays(TODAY, -9) });
  const times = after.map((time) => at(Number(time.slice(0, 2)), Number(time.slice(3))));
  const moved = { ...old, ...changesOf(old, { times }, noonOf(TODAY)) };
  expect(timesOn(moved, TODAY).filter((time) => !wasBeforeAdded(moved, TODAY, time))).toEqual(due);
});

// From 23:30 to 0:00 a dose slips into the next date: the one of the 12th would be that of the
// 13th at 0:00, which is taken, so the 14th comes next. The other way round, 23:00 on the 12th
// stands for 1:00 on the 13th and is still open.
test.each([
  ['23:30', '12T23:40', at(0), '14 00:00'],
  ['23:30', '13T00:05', at(0), '14 00:00'],
  ['23:30', '13T00:05', at(0, 30), '14 00:30'],
  ['01:00', '12T23:50', at(23), '12 23:00'],
  ['00:30', '12T09:00', at(23, 30), '12 23:30'],
])('taken at %s and moved across midnight at %s: the next dose is a day later', (time, now, to, next) => {
  const old = med({ times: [time], startDate: '2026-05-01', takenLog: { [`m:2026-05-12:${time}`]: true } });
  const moved = { ...old, ...changesOf(old, { times: [to] }, new Date(`2026-05-${now}`)) };
  // The days are gone through in order and each has one hour at most, so the first open dose is
  // the next one.
  const open = ['12', '13', '14'].flatMap((day) =>
    dosesOn([moved], `2026-05-${day}`).filter((dose) => !dose.done && !dose.wasBeforeAdded),
  );
  expect(`${open[0]!.day.slice(-2)} ${open[0]!.time}`).toBe(next);
});

// A pack of 21 ends on 21 May and one of 28 on 28 May, yet both begin again 28 days after the
// first day, on the 29th. The same 21 days of an antibiotic simply end.
test.each([
  ['Yasmin', 21, '2026-05-29'],
  ['Microgynon ED', 28, '2026-05-29'],
  ['Cerazette', 28, '2026-05-29'],
  ['Amoxicilina', 21, null],
])('after %s for %d days the next pack begins on %s', (name, durationDays, again) => {
  const pack = med({ name, durationDays, times: ['22:00'], startDate: '2026-05-01' });
  expect(courseOn(pack, '2026-05-20')!.again).toBe(again);
  expect(timesOn(pack, '2026-05-29')).toHaveLength(again ? 1 : 0);
});

test('another frequency keeps the first dose and the right distances', () => {
  const every8 = med({ everyHours: 8, times: ['07:30', '15:30', '23:30'] });
  expect(keys(withFrequency(rhythmOf(every8), { everyHours: 6, timesPerDay: null }).times)).toBe(
    '07:30 13:30 19:30 01:30',
  );
  expect(keys(withFrequency(rhythmOf(every8), { everyHours: null, timesPerDay: 2 }).times)).toBe(
    '07:30 19:30',
  );
  expect(keys(withTimeAt(rhythmOf(every8), 0, { hour: 9, minute: 0 }).times)).toBe('09:00 17:00 01:00');
});

test('a streak forgives what is still to come today, and passes over days without a dose', () => {
  // The hour is given as `9:5` but ticked as `09:05`: the reader has to bring it to the form of
  // the log's keys, or those ticks would be lost.
  const vitamin = med({
    times: ['9:5', '21:00'],
    takenLog: {
      ...taken('m', [0, '09:05'], [1, '09:05'], [1, '21:00'], [2, '09:05'], [2, '21:00'], [3, '09:05']),
    },
  });
  // Four days have 8 doses, of which 1 + 2 + 2 + 1 = 6 were taken: 75 %. Today is half done and
  // neither adds to the streak nor ends it; the third day back ends it.
  expect(adherence([vitamin], TODAY, 4)).toEqual({
    pct: 75,
    streakDays: 2,
    takenToday: 1,
    totalToday: 2,
  });
  // This course was over two days ago. The empty days since then leave its streak of two standing,
  // and a medicine without hours adds nothing.
  const course = med({
    id: 'c',
    times: ['08:00'],
    startDate: addDays(TODAY, -3),
    durationDays: 2,
    takenLog: taken('c', [3, '08:00'], [2, '08:00']),
  });
  expect(adherence([course, med({ id: 's', name: 'Sin hora' })], TODAY)).toEqual({
    pct: 100,
    streakDays: 2,
    takenToday: 0,
    totalToday: 0,
  });
});

test('moving a dose costs no streak, and what was taken today is not due again', () => {
  const before = med({
    times: ['07:30', '19:30'],
    startDate: addDays(TODAY, -9),
    takenLog: taken(
      'm',
      [0, '07:30'],
      ...[1, 2].flatMap(
        (ago) =>
          [
            [ago, '07:30'],
            [ago, '19:30'],
          ] as [number, string][],
      ),
    ),
  });
  const moved = { ...before, ...rescheduled(before, finalizeTimes([at(8), at(14), at(20)]), noonOf(TODAY)) };
  expect(timesOn(moved, addDays(TODAY, -1))).toEqual(['07:30', '19:30']);
  expect(adherence([moved], TODAY)).toMatchObject({ streakDays: 2, takenToday: 1, totalToday: 3 });
  // The tick of 07:30 moves along to 08:00, the new hour of the same dose; otherwise it would be
  // asked for twice.
  expect(moved.takenLog[takenKey('m', TODAY, '08:00')]).toBe(true);
  expect(readMedication(moved)).toEqual(moved);
});

// The last column is there for the weekly row alone. A midnight dose taken daily leaves this
// evening's open, while one taken weekly covers the whole week.
test.each([
  ['every 12 hours instead of 8: the evening’s is still due', ['00:00', '08:00'], [8, 20], false],
  ['once a day, in the evening from now on: taken', ['08:00'], [20], true],
  ['the one of midnight in the evening: still due', ['00:00'], [20], false],
  ['a weekly one of midnight in the evening: taken', ['00:00'], [20], true, 168],
])('what was taken today, and then %s', (_, times, after, isEveningTaken, everyHours?: number) => {
  // Where two doses were taken, a third at 16:00 is added without a tick: it is the one that 20:00
  // then stands for.
  const before = med({
    everyHours,
    times: times.length > 1 ? [...times, '16:00'] : times,
    startDate: addDays(TODAY, -9),
    takenLog: taken('m', ...times.map((time): [number, string] => [0, time])),
  });
  const now = noonOf(TODAY);
  const moved = { ...before, ...rescheduled(before, finalizeTimes(after.map((hour) => at(hour))), now) };
  expect(isTaken(moved, TODAY, '20:00')).toBe(isEveningTaken);
});

test.each([
  [10, 100],
  [3, 100],
  [2, 93],
])(
  '%d days without the app leave %d %% of the doses taken: after more than two nobody knows',
  (away, pct) => {
    // Days ticked and days with the app open are the same here, so each dose missed falls into the
    // pause. Two days away still count as missed: 28 of 30 is 93 %.
    const days = Array.from({ length: 60 }, (_, ago) => ago).filter((ago) => ago === 0 || ago > away);
    const daily = med({
      times: ['08:00'],
      takenLog: taken('m', ...days.map((ago): [number, string] => [ago, '08:00'])),
    });
    const activeDays = days.map((ago) => addDays(TODAY, -ago));
    expect(adherence([daily], TODAY, 30, activeDays).pct).toBe(pct);
  },
);

test('a tick folds up the doses of earlier months, and none of them is lost', () => {
  const days = Array.from({ length: 900 }, (_, ago) => ago + 1);
  const doses = days.map((ago): [number, string] => [ago, '08:00']);
  const before = med({ times: ['08:00'], takenLog: taken('m', ...doses) });
  const after = { ...before, ...withDose(before, TODAY, '08:00', true, TODAY) };
  // 901 doses are ticked by now, so fewer than 50 keys means that the older ones are kept in a
  // shorter form.
  expect(Object.keys(after.takenLog).length).toBeLessThan(50);
  expect(readMedication(JSON.parse(JSON.stringify(after)))).toEqual(after);
  expect(adherence([after], TODAY)).toMatchObject({ pct: 100, streakDays: 901 });

  // Taking back a tick must also reach a dose that was folded up. The streak then holds today and
  // the 299 days before the gap.
  const regretted = { ...after, ...withDose(after, addDays(TODAY, -300), '08:00', false, TODAY) };
  expect(isTaken(regretted, addDays(TODAY, -300), '08:00')).toBe(false);
  expect(adherence([regretted], TODAY).streakDays).toBe(300);
});

test('a said hour is that of the first dose', () => {
  const said = (everyHours: number | null, ...hours: number[]) =>
    keys(
      rhythmSaid({
        name: '',
        everyHours,
        timesPerDay: null,
        withFood: false,
        times: hours.map((hour) => ({ hour, minute: 0, notifId: null })),
      }).times,
    );
  expect(said(168, 7)).toBe('07:00');
  expect(said(8, 7)).toBe('07:00 15:00 23:00');
  expect(said(null, 7, 21)).toBe('07:00 21:00');
  expect(said(null)).toBe('09:00');
});

test('a medicine for once a week is due once a week, also after its hour or its rhythm was changed', () => {
  const weekly = med({ everyHours: 168, times: ['07:00'], startDate: addDays(TODAY, -21) });
  // Days -8, -1 and 1 aren't due in a weekly plan: they would show up if the count slipped by a
  // day.
  const dueOn = (medication: Medication) =>
    [-21, -14, -8, -7, -1, 0, 1, 7].filter((day) => timesOn(medication, addDays(TODAY, day)).length);
  expect(dueOn(weekly)).toEqual([-21, -14, -7, 0, 7]);
  const moved = { ...weekly, ...rescheduled(weekly, finalizeTimes([at(8)]), noonOf(addDays(TODAY, -1))) };
  expect(dueOn(moved)).toEqual([-21, -14, -7, 0, 7]);
  expect(timesOn(moved, addDays(TODAY, -7))).toEqual(['07:00']);
  // Changed to daily today, the plan gains day 1, but -8 and -1 stay empty: days gone by keep the
  // rhythm they had.
  const daily = { ...weekly, everyHours: 24, ...rescheduled(weekly, weekly.times, noonOf(TODAY), 24) };
  expect(dueOn(readMedication(JSON.parse(JSON.stringify(daily)))!)).toEqual([-21, -14, -7, 0, 1, 7]);
});

const eachDay = { times: ['08:00'] };
/**
 * Noted at 10:00, its first dose of 08:00 was over already, so it comes on the day after the
 * seventh: that shifted end must outlast the edit as well.
 */
const aWeek = {
  everyHours: 12,
  times: ['08:00', '20:00'],
  durationDays: 7,
  notedAt: `${addDays(TODAY, -20)}T10:00`,
};
const aPack = { name: 'Yasmin', times: ['22:00'], durationDays: 21 };

test.each([
  ['every other day from tomorrow on', eachDay, { everyHours: 48, startDate: addDays(TODAY, 1) }],
  ['every other day, counted from yesterday', eachDay, { everyHours: 48, startDate: addDays(TODAY, -1) }],
  ['an antibiotic that was over, once more', aWeek, { startDate: TODAY }],
  ['the pill, with a new pack from tomorrow on', aPack, { startDate: addDays(TODAY, 1) }],
])('another first day keeps what was due and taken before it: %s', (_, fields, edit) => {
  // Collects what counts up to yesterday, ticked or missed, and leaves out what was excused.
  const behind = (medication: Medication) =>
    lastDays(addDays(TODAY, -1), 30).flatMap((day) =>
      dosesOn([medication], day)
        .filter(({ done, wasBeforeAdded }) => done || !wasBeforeAdded)
        .map(({ id, done }) => [id, done]),
    );
  const plan = med({ startDate: addDays(TODAY, -20), ...fields });
  // One day stays without ticks, so that a missed dose has to survive the edit as well as the
  // taken ones. A dose's id holds its day and is also its key in the log.
  const isTakenOn = ([id]: (string | boolean)[]) => !String(id).includes(addDays(TODAY, -16));
  const ticked = behind(plan).filter(isTakenOn);
  const before = { ...plan, takenLog: Object.fromEntries(ticked.map(([id]) => [id, true as const])) };
  const times = finalizeTimes(before.times);
  const after = { ...before, ...changesOf(before, { times, ...edit }, noonOf(TODAY)) };
  expect(behind(after)).toEqual(behind(before));
  expect(behind(readMedication(JSON.parse(JSON.stringify(after)))!)).toEqual(behind(before));
  // Nobody has missed what was put off before its first dose.
  expect(behind({ ...plan, ...changesOf(plan, { startDate: TODAY }, noonOf(TODAY)) })).toEqual([]);
});

// Noted at 20:00, the three doses of the first day were over and move behind the end, so 21 are
// still ahead. With the one of 16:00 ticked only two move: 20. Noted two days later, nobody knows
// what was taken before, nothing moves, and the four days left have 12.
test.each([
  ['in the morning', '07:00', 0, [], 21],
  ['in the evening', '20:00', 0, [], 21],
  ['in the evening, with one dose ticked', '20:00', 0, ['16:00'], 20],
  ['two days later', '20:00', 2, [], 12],
])('a week of antibiotics noted %s still has its doses', (_, clock, daysLater, ticked, ahead) => {
  const noted = new Date(`${addDays(TODAY, daysLater)}T${clock}`);
  // No `notedAt` is given, so the moment has to be read from the id, which begins with its
  // milliseconds in base 36.
  const id = `${noted.getTime().toString(36)}abcdef`;
  const course = med({
    id,
    everyHours: 8,
    times: ['00:00', '08:00', '16:00'],
    startDate: TODAY,
    durationDays: 7,
    takenLog: taken(id, ...ticked.map((time): [number, string] => [0, time])),
  });
  const doses = Array.from({ length: 12 }, (_, day) => addDays(TODAY, day)).flatMap((day) =>
    timesOn(course, day).filter((time) => !wasBeforeAdded(course, day, time)),
  );
  expect(doses).toHaveLength(ahead);
});

// Moved from 23:30 to 0:00, the last dose falls on the day after the course, the 19th. Moved from
// 0:30 to 23:30, each comes a date earlier, and the last day, the 18th, keeps only its 11:30.
test.each([
  ['to after midnight', ['07:30', '15:30', '23:30'], [at(0), at(8), at(16)]],
  ['to before midnight', ['00:30', '12:30'], [at(11, 30), at(23, 30)]],
])('a week of antibiotics moved %s has no dose more or fewer', (_, times, after) => {
  const doses = (medication: Medication) =>
    Array.from({ length: 12 }, (_, day) => addDays(TODAY, day)).flatMap((day) =>
      dosesOn([medication], day).filter((dose) => dose.done || !dose.wasBeforeAdded),
    );
  let course = med({ times, startDate: TODAY, durationDays: 7, notedAt: `${TODAY}T00:10` });
  // Ticks what was due before the move at 18:00 on the third day: 8 doses in the first row, 6 in
  // the second. The list is made once, before `course` is replaced in the loop.
  for (const { day, time } of doses(course).filter((dose) => `${dose.day}T${dose.time}` < '2026-05-14T18'))
    course = { ...course, ...withDose(course, day, time, true, day) };
  const moved = { ...course, ...changesOf(course, { times: after }, new Date('2026-05-14T18:00')) };
  const taken = Object.keys(course.takenLog).length;
  // Taken before the move and open after it must add up to the full week: 8 + 13 = 21, and 6 + 8 =
  // 14.
  expect(taken + doses(moved).filter(({ done }) => !done).length).toBe(7 * times.length);
});
