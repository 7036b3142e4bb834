import { afterAll, expect, test, vi } from 'vitest';
import { dayKey, dayOf, MINUTE, weekdayKey } from '#/core/days';
import { groupedBy } from '#/core/remember';
import { lookAtZone } from '#/core/zone';
import { writeDate } from '#/i18n/time';
import { readHabit } from '#/rules/habits/habit';
import { caredOn } from '#/rules/habits/selfCare';
import { readMedication } from '#/rules/health/medicationRecord';
import { zoneText } from '#/rules/health/medicationWords';
import { zoneGaps } from '#/rules/health/medicationZone';
import { readCleaningTask } from '#/rules/household/chore';
import { daysDone } from '#/rules/today/feed';
import { trainedDays } from '#/rules/training/day';
import { startSession } from '#/rules/training/session';
import { newApp } from '../newApp.fixture';
import { logActivity } from './activity';
import { startFast } from './fasting';
import { toggleHabit } from './habits';
import { toggleChore } from './household';
import { bookIncome } from './ledger';
import { toggleDose } from './medication';
import { bookExpenses } from './money';
import { toggleStep } from './selfCare';
import { toggleWorkout } from './workoutTick';
import { clock, followClock } from './zone';

const home = process.env.TZ;
vi.useFakeTimers({ toFake: ['Date'] });
afterAll(() => {
  process.env.TZ = home;
});

const ZONES = {
  mad: 'Europe/Madrid',
  lis: 'Europe/Lisbon',
  lon: 'Europe/London',
  mex: 'America/Mexico_City',
  la: 'America/Los_Angeles',
  tok: 'Asia/Tokyo',
};
type Zone = keyof typeof ZONES;

/** The hands of the clock at a place: "mex 06-03 16:50". */
function goTo(place: string): Date {
  const [zone, day, time] = place.split(' ');
  process.env.TZ = ZONES[zone as Zone];
  vi.setSystemTime(new Date(`2026-${day}T${time}`));
  return new Date();
}

test.each([
  // The last dose by the clock on the plane, where the phone has its new hour, and what is said some time later.
  [
    '20:00 on the plane is noon in Mexico',
    '8 20',
    'mad 06-03 20:00',
    'mex 06-03 16:50',
    'mex 06-03 21:00',
    20,
  ],
  ['until the next one is due', '8 20', 'mad 06-03 20:00', 'mex 06-03 16:50', 'mex 06-04 08:00', null],
  ['an antibiotic every eight hours', '0 8 16', 'mad 06-03 16:00', 'mex 06-03 16:50', 'mex 06-03 17:00', 16],
  ['once a day, 32 hours do no harm', '8', 'mad 06-03 08:00', 'mex 06-03 16:50', 'mex 06-03 17:00', null],
  ['but of insulin they do', '22', 'mad 06-02 22:00', 'mex 06-03 16:50', 'mex 06-03 17:00', 32, 'Lantus'],
  ['much too soon after the last one', '8 20', 'la 06-14 20:00', 'mad 06-15 07:30', 'mad 06-15 07:40', 3],
  ['which is over some hours later', '8 20', 'la 06-14 20:00', 'mad 06-15 07:30', 'mad 06-15 11:30', null],
  ['an hour is no flight', '8 20', 'mad 06-03 20:00', 'lis 06-03 21:00', 'lis 06-03 21:10', null],
])('the dose after a flight: %s', async (_, hours, taken, landed, later, gap, name = 'Keppra') => {
  const app = newApp();
  await app.store.load('meds');
  const times = hours.split(' ').map((hour) => ({ hour: Number(hour), minute: 0 }));
  app.state.setMeds([readMedication({ id: 'a', name, times, startDate: '2026-05-01' })!]);
  await clock.set({ offset: null, taken: {} });
  await followClock(app, goTo(taken));
  toggleDose(app.state, 'a', taken.split(' ')[2]!);
  await followClock(app, goTo(landed));
  const now = goTo(later);
  const gaps = zoneGaps(app.state.meds, clock.peek().taken, now.getTime() / MINUTE);
  expect(gaps).toEqual(gap === null ? [] : [{ name, hours: gap }]);
  if (gap) expect(zoneText(gaps)).toContain(`${gap} horas`);
});

test.each([
  ['on the last evening abroad', 'mex 06-30 21:00', 'mad 07-02 12:00'],
  ['an hour further west', 'lon 06-30 23:12', 'mad 07-01 12:00'],
  ['shortly after midnight', 'mad 07-01 00:30', 'mex 07-01 20:00'],
])('what was done %s keeps its day and its month', async (_, done, landed) => {
  const app = newApp();
  const { state } = app;
  await app.store.load();
  await clock.set({ offset: null, taken: {} });
  const now = goTo(done);
  await followClock(app, now);
  const day = dayKey(now);
  bookExpenses(state, [{ amount: 20, category: 'food', note: 'Tacos' }]);
  bookIncome(state, { amount: 20, source: 'extra', note: 'Propina', recurring: false });
  state.setWorkoutLog([startSession({ type: 'strength' })]);
  state.addWeight(70);
  state.setExercise({ [weekdayKey(day)]: { type: 'gym' } });
  toggleWorkout(state, weekdayKey(day));
  state.setCleaning([readCleaningTask({ id: 'c', title: 'Fregar', frequency: 'daily' })!]);
  toggleChore(state, 'c');
  state.setSelfcare([{ id: 's', routine: 'face_night', name: 'Crema', done: false }]);
  toggleStep(state, 's');
  const days = () => [
    ...[...state.budget.expenses, ...state.budget.incomes!, ...state.workoutLog].map(({ date }) =>
      dayOf(date),
    ),
    ...state.body.weightLog.map(({ dateISO }) => dayOf(dateISO)),
    ...trainedDays([], state.exercise),
    ...state.cleaning.map(({ done_at }) => dayOf(done_at)),
  ];
  const cared = caredOn(state.selfcare[0]!);
  expect(days()).toEqual(Array(6).fill(day));
  await followClock(app, goTo(landed));
  expect(days()).toEqual(Array(6).fill(day));
  expect(caredOn(state.selfcare[0]!)).toEqual(cared);
});

test('October’s clocks rewrite nothing at home', async () => {
  const app = newApp();
  await app.store.load();
  await clock.set({ offset: null, taken: {} });
  await followClock(app, goTo('mad 10-24 23:30'));
  bookExpenses(app.state, [{ amount: 20, category: 'food', note: 'Cena' }]);
  const { budget } = app.state;
  await followClock(app, goTo('mad 10-25 12:00'));
  expect(app.state.budget).toBe(budget);
});

test.each([
  ['west, the morning after', 'mad 06-03 08:00', 'mex 06-03 20:00', '2026-06-03'],
  ['west, of what was done after midnight', 'mad 06-03 00:30', 'mex 06-03 20:00', '2026-06-03'],
  ['east, of what was done late in the evening', 'la 06-03 21:00', 'tok 06-05 07:00', '2026-06-03'],
])('a day on which something was done stays the same after a flight %s', async (_, done, landed, day) => {
  const app = newApp();
  const { state } = app;
  await app.store.load();
  const daysNow = () => daysDone([], state.doneThisWeek, `2026-${landed.split(' ')[1]}`);
  for (const deed of [
    () => toggleHabit(state, 'a'),
    () => logActivity(state, { module: 'meals', kind: 'food.log', title: 'Cena' }),
    () => startFast(state),
  ]) {
    await clock.set({ offset: null, taken: {} });
    await followClock(app, goTo(done));
    lookAtZone();
    state.setMeds([]);
    state.setActivityLog([]);
    state.setHabits([readHabit({ id: 'a', name: 'Leer' })!]);
    deed();
    expect(daysNow()).toEqual([day]);
    await followClock(app, goTo(landed));
    expect(daysNow()).toEqual([day]);
    lookAtZone();
    expect(daysNow()).toEqual([day]);
  }
});

test('after a flight the moments kept in memory are told by the clock of the new place', () => {
  const dayIn = groupedBy((moment: Date) => dayOf(moment));
  const told = (moments: readonly Date[]) => [
    ...dayIn(moments).keys(),
    writeDate(moments[0]!, { day: 'numeric' }),
  ];
  const moments = [goTo('mad 06-03 02:00')];
  lookAtZone();
  expect(told(moments)).toEqual(['2026-06-03', '3']);
  goTo('mex 06-03 20:00');
  lookAtZone();
  expect(told(moments)).toEqual(['2026-06-02', '2']);
});
