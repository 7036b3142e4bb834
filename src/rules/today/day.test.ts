import { expect, test } from 'vitest';
import { addDays, lastDays } from '#/core/days';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readFasting } from '#/rules/fasting/record';
import { readHabit } from '#/rules/habits/habit';
import { readMedication } from '#/rules/health/medicationRecord';
import { NO_LIMITS } from '#/rules/profile/safety';
import { dailyMomentum, dayAgenda, dayPhase, dayTimeline, streakToSave, type TimedState } from './day';
import { daysDone, type FeedState, thingsDone, withFrozen } from './feed';
import { normalizeActivity } from './record';

const TODAY = '2026-05-12';
const at = (time: string) => new Date(`${TODAY}T${time}`);

test.each([
  ['04:59', 'night'],
  ['05:00', 'morning'],
  ['12:00', 'midday'],
  ['18:59', 'afternoon'],
  ['23:00', 'night'],
])('%s is %s', (time, phase) => {
  expect(dayPhase(at(time)).key).toBe(phase);
});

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

const did = (module: string, day = TODAY) =>
  normalizeActivity({ module, kind: 'x', createdAt: `${day}T10:00:00.000Z` })!;

test('days in a row go on while today is still open, and of this week only what is done now counts', () => {
  const activityLog = [did('agenda', addDays(TODAY, -1))];
  const done = thingsDone({ ...NOTHING, activityLog }, 7, TODAY);
  const streak = (...kept: string[]) => dailyMomentum(daysDone(kept, done, TODAY), TODAY).streak;
  expect([streak(), streak(TODAY, addDays(TODAY, -2)), streak(addDays(TODAY, -8))]).toEqual([1, 1, 1]);
  const momentum = dailyMomentum(lastDays(TODAY, 3).slice(0, 2), TODAY);
  expect(momentum).toMatchObject({ streak: 2, todayActive: false });
  expect(momentum.weekMap.map(({ active }) => active)).toEqual([
    true,
    false,
    false,
    false,
    false,
    false,
    false,
  ]);
  expect(momentum.weekMap.findIndex(({ isToday }) => isToday)).toBe(1);
  expect(dailyMomentum(lastDays(TODAY, 400), TODAY).streak).toBe(400);
});

test.each([
  ['a missed yesterday can still be saved, where a habit has a freeze left', { freezesUsed: 2 }, 1, 30],
  ['not without one', { freezesUsed: 3 }, 1, 0],
  ['nor after two missed days', {}, 2, 0],
  ['the freeze that was spent keeps the streak', { frozenDates: [addDays(TODAY, -1)] }, 1, 0, 31],
])('%s', (_, freezes, missed, toSave, streak = 0) => {
  const days = lastDays(addDays(TODAY, -1 - missed), 30);
  const habits = [readHabit({ id: 'a', name: 'Leer', dates: days, ...freezes })!];
  const kept = withFrozen(days, habits);
  expect([streakToSave(kept, habits, TODAY), dailyMomentum(kept, TODAY).streak]).toEqual([toSave, streak]);
});

const state: TimedState = {
  agenda: [
    normalizeEvent({ id: 'a', title: 'Junta', date: `${TODAY}T13:00` })!,
    normalizeEvent({ id: 'b', title: 'Aplazada', date: `${TODAY}T15:00`, deferred: true })!,
  ],
  meds: [
    readMedication({
      id: 'm',
      name: 'Vitamina',
      times: [{ hour: 9, minute: 0 }],
      takenLog: { [`m:${TODAY}:09:00`]: true },
    })!,
  ],
  // Without a number in its name, the protocol still has its hours.
  fasting: readFasting({ startedAt: `${addDays(TODAY, -1)}T16:00:00`, protocol: 'OMAD' }),
  reminders: [
    normalizeReminder({
      id: 'r',
      title: 'Regar',
      dateISO: `${addDays(TODAY, -9)}T18:00:00`,
      repeat: 'daily',
    })!,
  ],
  limits: NO_LIMITS,
};

test('the day from morning to night knows what is done and what comes next', () => {
  const day = dayAgenda(state, at('13:10'));
  expect(day.map(({ minutes, title, past, isNext }) => [minutes / 60, title, past, isNext])).toEqual([
    [9, 'Vitamina', true, false],
    [13, 'Junta', true, false],
    [15, '', false, true],
    [18, 'Regar', false, false],
  ]);
  expect(dayTimeline(state, at('13:10')).map(({ title }) => title)).toEqual(['Junta', '', 'Regar']);
  expect(dayTimeline(state, at('13:16')).map(({ title }) => title)).toEqual(['', 'Regar']);
  const mustEat = { ...state, limits: { ...NO_LIMITS, mustNotFast: true } };
  expect(dayTimeline(mustEat, at('13:16')).map(({ title }) => title)).toEqual(['Regar']);
});
