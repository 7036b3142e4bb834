import { beforeEach, expect, test, vi } from 'vitest';
import { dayKey, dayOf, type WeekdayKey } from '#/core/days';
import { figure } from '#/i18n/figure';
import { buildDayPlan } from '#/rules/agenda/dayPlan';
import { eventOfBlock } from '#/rules/agenda/planned';
import { collectAgendableTasks } from '#/rules/agenda/tasks';
import { computeDailyTargets } from '#/rules/food/targets';
import { plannedExerciseKcal } from '#/rules/food/today';
import { isWorkoutDone, trainedDays } from '#/rules/training/day';
import { loadDisplay, loadToKg } from '#/rules/training/exercise';
import type { WorkoutSession } from '#/rules/training/record';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { addEvents, moveEvent, toggleEvent } from './agenda';
import { removeWorkout, replaceTrainingWeek, saveMeasured, saveWorkout } from './training';
import { toggleWorkout } from './workoutTick';

// 12 May 2026 is a Tuesday.
const at = (day: number, hour = 18) => new Date(2026, 4, day, hour);
beforeEach(() => void vi.useFakeTimers({ now: at(12), toFake: ['Date'] }));

const gym = (focus: string) => ({ type: 'gym', focus, duration: 60 });
const WEEK = {
  mar: gym('Pierna'),
  vie: gym('Hombro'),
  dom: { type: 'cardio', focus: 'Correr', duration: 35 },
};

function trainee(): AppState {
  const { state } = newApp();
  state.setProfile({ sex: 'm', age: 30, heightCm: 180, weightKg: 80, jobActivity: 'moderate' });
  replaceTrainingWeek(state, WEEK);
  return state;
}

const session = (more: Partial<WorkoutSession> = {}): WorkoutSession => ({
  id: `wk_${Date.now()}`,
  date: new Date().toISOString(),
  dayKey: '',
  focus: 'Pierna',
  durationMin: 60,
  entries: [{ name: 'Sentadilla', restSec: 90, sets: [{ weightKg: 60, reps: 8, rpe: null, done: true }] }],
  ...more,
});

const tick = (weekday: WeekdayKey) => (app: AppState) => toggleWorkout(app, weekday);
const log = (weekday: WeekdayKey) => (app: AppState) => saveWorkout(app, session({ dayKey: weekday }));
const watch = (app: AppState) =>
  saveMeasured(app, session({ id: 'hc_1', source: 'healthConnect', durationMin: 180 }));
/** Deletes the log of a day; of two the newer. */
const remove = (day: number) => (app: AppState) =>
  removeWorkout(app, app.workoutLog.find(({ date }) => dayOf(date) === dayKey(at(day)))!.id);
const anotherWeek = (app: AppState) => replaceTrainingWeek(app, { lun: gym('Espalda') });

/** What is done on days of May, an hour after the other. */
type Deeds = Record<number, ((app: AppState) => unknown)[]>;

function live(app: AppState, deeds: Deeds): void {
  for (const [day, all] of Object.entries(deeds))
    all.forEach((deed, after) => {
      vi.setSystemTime(at(Number(day), 15 + after));
      deed(app);
    });
}

test.each<[string, Deeds, lines: string[], days: number[]]>([
  ['ticked', { 12: [tick('mar')] }, ['12 tick'], [12]],
  ['ticked, then logged', { 12: [tick('mar'), log('mar')] }, ['12 log'], [12]],
  ['ticked and logged, without that log', { 12: [tick('mar'), log('mar'), remove(12)] }, ['12 tick'], [12]],
  [
    'logged, unticked and ticked again',
    { 12: [log('mar')], 13: [tick('mar'), tick('mar')] },
    ['12 log'],
    [12],
  ],
  ['ticked a day early', { 14: [tick('vie')] }, ['14 tick'], [14]],
  ['ticked a day early and unticked', { 14: [tick('vie')], 15: [tick('vie')] }, [], []],
  ['ticked last week, logged in this', { 5: [tick('mar')], 12: [log('mar')] }, ['12 log', '5 tick'], [5, 12]],
  [
    'logged in two weeks, without the first',
    { 5: [log('mar')], 12: [log('mar'), remove(5)] },
    ['12 log'],
    [12],
  ],
  ['logged by mistake, before another plan', { 10: [log('dom')], 11: [anotherWeek, remove(10)] }, [], []],
  ['logged twice, without one', { 12: [log('mar'), log('mar'), remove(12)] }, ['12 log'], [12]],
  ['logged twice, without both', { 12: [log('mar'), log('mar'), remove(12), remove(12)] }, [], []],
  ['seen by the watch, logged and deleted', { 12: [watch, log('mar'), remove(12)] }, [], []],
])('the history and the days trained tell of a workout that was %s', (_, deeds, lines, days) => {
  vi.setSystemTime(at(4));
  const app = trainee();
  live(app, deeds);
  const lineOf = ({ kind, createdAt }: AppState['activityLog'][number]) =>
    `${Number(dayOf(createdAt)!.slice(-2))} ${kind === 'exercise.session' ? 'log' : 'tick'}`;
  expect(app.activityLog.map(lineOf)).toEqual(lines);
  expect(trainedDays(app.workoutLog, app.exercise).sort()).toEqual(days.map((day) => dayKey(at(day))));
});

const WALK = 320;
const walk = (app: AppState) =>
  saveMeasured(app, session({ id: 'hc_w', source: 'healthConnect', focusKey: 'walking', kcal: WALK }));
const aerobics = (app: AppState) =>
  saveMeasured(app, session({ id: 'hc_a', source: 'healthConnect', focusKey: 'dancing', kcal: 500 }));
const LEGS = plannedExerciseKcal(WEEK, 'mar', 80);
const RUN = plannedExerciseKcal(WEEK, 'dom', 80);

test.each<[string, Deeds, day: number, kcal: number]>([
  ['a workout to come', {}, 12, LEGS],
  ['a ticked workout and a walk', { 12: [tick('mar'), walk] }, 12, LEGS + WALK],
  ['Sunday’s run, done on Saturday', { 16: [tick('dom')] }, 16, RUN],
  ['no run on the Sunday after it', { 16: [tick('dom')] }, 17, 0],
  ['a ticked workout that the watch calls otherwise', { 12: [tick('mar'), aerobics] }, 12, 500],
])('the day’s energy holds that of %s', (_, deeds, day, kcal) => {
  const app = trainee();
  live(app, deeds);
  vi.setSystemTime(at(day, 22));
  const targets = computeDailyTargets(app.safeProfile, { exerciseKcalToday: kcal });
  expect(app.dailyTargets!.kcal + app.earnedKcalToday).toBe(targets!.kcal);
});

test('a record is told in whole pounds of what was lifted', () => {
  const app = trainee();
  const lift = (pounds: number) => {
    const sets = [{ weightKg: loadToKg(pounds, 'imperial'), reps: 1, rpe: null, done: true }];
    const [record] = saveWorkout(
      app,
      session({ id: `${pounds}`, entries: [{ name: 'Sentadilla', restSec: 90, sets }] }),
    )!;
    return [record!.prevKg, record!.newKg].map((kg) => kg && figure(loadDisplay(kg, 'imperial'), 0));
  };
  expect([lift(50), lift(100), lift(135)]).toEqual([
    [null, '50'],
    ['50', '100'],
    ['100', '135'],
  ]);
});

test.each([
  ['a later day of its week', 15, true],
  ['the next week', 19, false],
])('a planned workout that is moved to %s stays itself', (_, day, isOfWeek) => {
  const app = trainee();
  const [task] = collectAgendableTasks(app);
  const block = { ...task!, startMin: 1080, endMin: 1140, fixed: false };
  const [event] = addEvents(app, [eventOfBlock(block, dayKey())]);
  moveEvent(app, event!, `${dayKey(at(day))}T18:00`);
  expect(buildDayPlan(app, { agenda: app.agenda }).blocks).toEqual([]);
  vi.setSystemTime(at(day));
  // The workout of that day is still to be done.
  expect(collectAgendableTasks(app).map(({ title }) => title)).toEqual([isOfWeek ? 'Hombro' : 'Pierna']);
  toggleEvent(app, event!.id);
  expect(app.agenda[0]!.completedToday).toBe(dayKey());
  expect((['mar', 'vie'] as const).map((weekday) => isWorkoutDone(app.exercise, weekday))).toEqual([
    isOfWeek,
    false,
  ]);
  if (!isOfWeek) return;
  toggleWorkout(app, 'mar');
  expect(app.agenda[0]!.completedToday).toBeNull();
  // Ticked on the next morning, it was done all the same.
  vi.setSystemTime(at(day + 1));
  toggleEvent(app, event!.id, dayKey(at(day)));
  expect(isWorkoutDone(app.exercise, 'mar')).toBe(true);
});
