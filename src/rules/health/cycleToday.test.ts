/*
 * Checks where `cycleToday` says the user stands on a given day, and what the calendar and the
 * ring may still show then. The date, the number of known periods, the days on which the app was
 * used and the limits tip the state. The state in turn decides whether the next period, the delay
 * and the fertile days are passed on.
 */
import { expect, test } from 'vitest';
import { limitsOf, NO_LIMITS } from '#/rules/profile/safety';
import { readCycle } from './cycle';
import { cycleRing, cycleToday, shownAhead } from './cycleToday';
import { readMedication } from './medicationRecord';

/**
 * 28 days apart, so the next one is expected on 27 April.
 */
const THREE = ['2026-02-02', '2026-03-02', '2026-03-30'];

// A single start leaves a guess of 28 days, here 11 May, with 3 days of grace: 12 May is still
// `soon`, 15 May is 4 days late. With three starts, 25 June is 59 days past 27 April, beyond the
// 21 after which a period counts as lost.
test.each([
  ['three periods, and the next one is near', THREE, '2026-04-20', 'coming', '2026-04-27', true, 0],
  ['a late one: what would follow from it isn’t shown', THREE, '2026-05-12', 'late', '2026-05-25', false, 15],
  ['none for months', THREE, '2026-06-25', 'lost', null, false, 0],
  [
    'one period only: a day after the guess nobody is late',
    ['2026-04-13'],
    '2026-05-12',
    'soon',
    null,
    true,
    0,
  ],
  ['one period only: days after it they are', ['2026-04-13'], '2026-05-15', 'late', null, false, 4],
])('%s', (_, periods, today, state, next, showsFertile, daysLate) => {
  const now = cycleToday(readCycle({ periods }), today, NO_LIMITS);
  expect([now.state, now.prediction.daysLate]).toEqual([state, daysLate]);
  // A null beside any state but `lost` only means that the row doesn't check this date.
  if (next || state === 'lost') expect(now.prediction.nextPeriodISO).toBe(next);
  expect(shownAhead(now).fertileStartISO !== null).toBe(showsFertile);
});

// Today's own visit proves nothing. A period is lost if there was a visit before it could begin
// and none from then until yesterday.
test.each([
  ['a period that could begin while the app was closed is asked for', ['2026-05-08', '2026-04-20'], 'lost'],
  ['who was there is late', ['2026-05-08', '2026-04-29', '2026-04-20'], 'late'],
  ['so is who only begins', ['2026-05-08'], 'late'],
])('%s', (_, activeDays, state) => {
  expect(cycleToday(readCycle({ periods: THREE }), '2026-05-08', NO_LIMITS, activeDays).state).toBe(state);
});

test('during a pregnancy no period is waited for; one that is noted afterwards counts again', () => {
  const stateOn = (periods: string[], today: string) =>
    cycleToday(readCycle({ periods }), today, { ...NO_LIMITS, isPregnant: true }).state;
  expect(stateOn(THREE, '2026-04-28')).toBe('lost');
  expect(stateOn(['2027-01-20', ...THREE], '2027-01-25')).toBe('coming');
});

test('with a contraceptive there are neither fertile days nor phases, but the next period is still foretold', () => {
  const cycle = readCycle({ periods: THREE });
  const meds = [readMedication({ name: 'Yasmin', durationDays: 21, startDate: '2026-03-30' })!];
  const limits = limitsOf({ profile: null, miplanIntake: null, meds });
  const on = (today: string) => cycleToday(cycle, today, limits);
  const midway = on('2026-04-12');
  expect(midway).toMatchObject({ phase: null, state: 'coming', expected: '2026-04-27' });
  expect(midway.prediction).toMatchObject({ isFertileToday: false, nextPeriodISO: '2026-04-27' });
  expect(new Set(cycleRing(cycle, midway, '2026-04-12').map(({ kind }) => kind))).toEqual(
    new Set(['period', 'plain', 'next']),
  );
  expect(on('2026-03-31').phase).toBe('menstrual');
  // Without the limit the same day, 13 days after the start, is in the ovulation phase, so the
  // null above comes from the contraceptive.
  expect(cycleToday(cycle, '2026-04-12', NO_LIMITS)).toMatchObject({ phase: 'ovulation' });
});
