import { expect, test, vi } from 'vitest';
import { dayKey } from '#/core/days';
import { setClockPref } from '#/i18n/time';
import { formOf } from '#/rules/habits/goal';
import type { Habit } from '#/rules/habits/record';
import { readMedication } from '#/rules/health/medicationRecord';
import type { Medication } from '#/rules/health/record';
import { readCleaningTask, zoneOf } from '#/rules/household/chore';
import { generateCleaningPlan } from '#/rules/household/cleaningPlan';
import { normalizePayment } from '#/rules/household/payments';
import type { Pet } from '#/rules/pets/record';
import { flattenDetail } from '#/rules/today/activity';
import { isWorkoutDone } from '#/rules/training/day';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { forgetAdded, logActivity } from './activity';
import { logWeight, removeWeight } from './body';
import { addEntry, addRegistro, removeEntry } from './books';
import { noteShared, removeShared } from './couple';
import { clearCycleDay, logCycleDay, removePeriod, savePeriod } from './cycle';
import { advanceGoal, saveGoal } from './goals';
import { noteInGroup } from './groups';
import { toggleHabit } from './habits';
import { acceptPlan, changeChore, toggleChore } from './household';
import { toggleDose } from './medication';
import { payPayment } from './money';
import { addDocSummary, addRecording } from './notes';
import { addReminder, removeReminder, updateReminder } from './reminders';
import { resetRoutine, toggleStep } from './selfCare';
import { removeWorkout, saveWorkout } from './training';
import { addFuel, addMaintenance, addVehicle } from './vehicles';

const newState = (): AppState => newApp().state;
const logged = ({ activityLog }: AppState) =>
  activityLog.map(({ kind, title, subtitle }) => [kind, title, subtitle]);

test('a reminder is completed, comes first and is noted in words of both languages', () => {
  const state = newState();
  const first = addReminder(state, {
    id: 'r1',
    title: '  Llamar a Ana ',
    dateISO: '2026-05-12T08:00',
  });
  addReminder(state, { kind: 'birthday', month: 3, day: 14 });
  addReminder(state, { ...first, title: 'Llamar a Eva' });
  expect(state.reminders.map(({ title }) => title)).toEqual(['Llamar a Eva', '']);
  expect(state.reminders[1]).toMatchObject({ kind: 'birthday', repeat: 'none', notifId: null, done: false });
  expect(logged(state)).toEqual([
    ['reminder.add', 'Llamar a Eva', '2026-05-12T08:00'],
    ['reminder.birthday', { es: 'Cumpleaños', en: 'Birthday' }, { es: '14 de marzo', en: 'March 14' }],
    ['reminder.add', 'Llamar a Ana', '2026-05-12T08:00'],
  ]);
  updateReminder(state, 'r1', { done: true });
  expect(state.reminders[0]).toMatchObject({ id: 'r1', done: true });
  removeReminder(state, 'r1');
  expect(state.reminders).toHaveLength(1);
});

test('a daily reminder that is set up after its hour begins tomorrow', () => {
  vi.useFakeTimers({ now: new Date('2026-05-12T20:34'), toFake: ['Date'] });
  const app = newState();
  const add = (dateISO: string) => addReminder(app, { title: 'Vitamina', repeat: 'daily', dateISO })!;
  expect(add('2026-05-12T18:30').dateISO).toBe('2026-05-13T18:30');
  const { id } = add('2026-05-12T21:00');
  const change = (patch: object) => {
    updateReminder(app, id, patch);
    return app.reminders[0]!.dateISO;
  };
  expect(change({ title: 'Vitamina D' })).toBe('2026-05-12T21:00');
  expect(change({ dateISO: '2026-05-12T18:30' })).toBe('2026-05-13T18:30');
  // A day later, after its hour, another name changes nothing else.
  vi.setSystemTime(new Date('2026-05-13T20:34'));
  expect(change({ title: 'Vitamina', dateISO: '2026-05-13T18:30' })).toBe('2026-05-13T18:30');
  vi.useRealTimers();
});

test('a birthday is not dropped for thousands of later reminders', () => {
  const state = newState();
  const birthday = addReminder(state, { kind: 'birthday', month: 3, day: 14 })!;
  const later = Array.from({ length: 2000 }, (_, at) => ({ ...birthday, id: `${at}`, done: true }));
  state.setReminders((list) => [...later, ...list]);
  addReminder(state, { title: 'Llamar a Ana' });
  expect(state.reminders).toHaveLength(2001);
  expect(state.reminders.at(-1)).toBe(birthday);
});

test('services and record-book entries are added to their owner', () => {
  const state = newState();
  addVehicle(state, { id: 'car', name: 'Ibiza' });
  addVehicle(state, { id: 'bike' });
  addMaintenance(state, 'car', { id: 'm1', type: 'oil' });
  addMaintenance(state, 'car', { type: 'tires' });
  addMaintenance(state, 'car', { id: 'm1', type: 'brakes' });
  addFuel(state, 'nobody', { cost: 50 });
  const [car, bike] = state.vehicles;
  expect(car?.maintenance).toMatchObject([
    { type: 'tires', id: expect.stringMatching(/^mnt/) },
    { type: 'brakes' },
  ]);
  expect(bike).toMatchObject({ id: 'bike', name: '', maintenance: [], createdAt: expect.any(String) });
});

test('a document and a recording are filed whole, whatever came in', () => {
  const state = newState();
  const doc = addDocSummary(state, { title: 'Contrato', summary: 'a text' as never });
  expect(doc).toMatchObject({ kind: 'pdf', fileName: '', summary: null, podcastScript: null });
  expect(addDocSummary(state, 'nothing' as never)).toBeNull();
  addRecording(state, { id: 'a', createdAt: '2026-01-01', title: 'One' });
  addRecording(state, { title: 'Two' });
  addRecording(state, { id: 'a', createdAt: '2027-01-01', transcript: 'words' });
  expect(state.recordings).toMatchObject([
    { id: 'a', createdAt: '2026-01-01', title: 'One', transcript: 'words' },
    { id: expect.stringMatching(/^rec_\d+_\w{6}$/), title: 'Two' },
  ]);
});

test('what the app learns of somebody is kept', () => {
  const state = newState();
  state.rememberPref('tone', 'short');
  for (const accepted of [false, true]) state.recordActionOutcome('rule', accepted);
  state.dismissRule('rule');
  state.dismissRule('rule');
  expect(state.brainMemory).toMatchObject({
    prefs: { tone: 'short' },
    acceptedActions: [
      { toolId: 'rule', accepted: false },
      { toolId: 'rule', accepted: true },
    ],
    dismissedRules: ['rule'],
    rules: [],
  });
  for (const route of ['Pets', 'Budget', 'Pets']) state.activateModule(route);
  expect(state.activatedModules).toEqual(['Pets']);
  logActivity(state, { module: 'water' });
  logActivity(state, { kind: 'water.glass.add', source: 'assistant' });
  expect(state.activityLog).toMatchObject([{ title: 'water.glass.add', source: 'coach' }]);
  expect(state.activeDays).toHaveLength(1);
});

test('a tick is the same from every screen, and a second one takes it back', () => {
  const state = newState();
  const day = '2026-05-12';
  state.setHabits([{ id: 'h', dates: ['2026-05-11'] } as unknown as Habit]);
  state.setMeds([{ id: 'm', takenLog: {} } as unknown as Medication]);
  state.setCleaning([
    readCleaningTask({ id: 'c', title: 'Barrer', done: true, done_at: '2026-05-01T10:00:00.000Z' })!,
  ]);
  state.setPayments([
    normalizePayment({
      id: 'p',
      name: 'Luz',
      amount: 30,
      dueISO: '2026-01-31',
      recurrence: 'monthly',
    }),
  ]);
  toggleHabit(state, 'h', day);
  toggleDose(state, 'm', '08:00', day);
  toggleChore(state, 'c');
  payPayment(state, 'p');
  expect(logged(state).map(([kind]) => kind)).toEqual([
    'budget.expense.add',
    'chore.done',
    'meds.dose.taken',
    'habits.complete',
  ]);
  expect(state.habits[0]?.dates).toEqual(['2026-05-11', day]);
  expect(state.meds[0]?.takenLog).toEqual({ 'm:2026-05-12:08:00': true });
  expect(state.cleaning[0]).toMatchObject({ done: true, done_at: expect.not.stringContaining('2026-05-01') });
  expect(state.payments[0]).toMatchObject({ dueISO: '2026-02-28', status: 'pending' });
  toggleHabit(state, 'h', day);
  toggleDose(state, 'm', '08:00', day);
  toggleChore(state, 'c');
  expect([state.habits[0]?.dates, state.meds[0]?.takenLog]).toEqual([['2026-05-11'], {}]);
  expect(logged(state).map(([kind]) => kind)).toEqual(['budget.expense.add']);
  expect(state.cleaning[0]).toMatchObject({ done: true, done_at: '2026-05-01T10:00:00.000Z' });
});

test('what is noted with others or in a record book is a deed of the day, until it is taken back', () => {
  const state = newState();
  const book = addRegistro(state, { name: 'Caja' });
  const split = { me: 10, partner: 10 };
  const dinner = { label: 'Cena', amount: 20, paidBy: 'me', split, category: null, date: null } as const;
  noteShared(state, dinner, 'cena');
  addEntry(state, book, { id: 'ent', date: dayKey(), amount: -5, note: 'Tizas' });
  for (let tap = 0; tap < 2; tap++) noteInGroup(state, 'tick', 'reto');
  const all = [
    [
      'community.tick.add',
      { es: 'Algo hecho con tu grupo', en: 'Something done with your group' },
      undefined,
    ],
    ['registros.entry.add', 'Tizas', 'Caja'],
    ['couple.expense.add', 'Cena', '$20'],
  ];
  expect(logged(state)).toEqual(all);
  const undo = state.undoable(() => {
    removeShared(state, 'cena');
    removeEntry(state, book, 'ent');
    forgetAdded(state, 'reto');
  });
  expect(logged(state)).toEqual([]);
  undo();
  expect(logged(state)).toEqual(all);
});

test('what is done again on the same day stays one line, and goes with what it is about', async () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 10), toFake: ['Date'] });
  const state = newState();
  for (const kg of [805, 80.5]) await logWeight(state, kg);
  const id = saveGoal(state, null, { ...formOf(null), title: 'Leer' });
  for (let tap = 0; tap < 3; tap++) advanceGoal(state, id);
  state.setSelfcare([{ id: 's', routine: 'face_night', name: 'Crema', done: false }]);
  toggleStep(state, 's');
  expect(logged(state).map(([kind, title]) => [kind, title])).toEqual([
    ['selfcare.step.complete', 'Crema'],
    ['goal.progress', { es: 'Avance de meta', en: 'Goal progress' }],
    ['goals.add', 'Leer'],
    ['body.weight.add', '80,5 kg'],
  ]);
  resetRoutine(state, 'face_night');
  removeWeight(state, state.body.weightLog[0]!);
  expect(logged(state).map(([kind]) => kind)).toEqual(['goal.progress', 'goals.add']);
  vi.useRealTimers();
});

test.each([
  ['before midnight keeps its hour', new Date(2026, 4, 12, 22), '2026-05-12T'],
  ['after midnight is in the history of the evening before', new Date(2026, 4, 13, 0, 30), '2026-05-12'],
])('a step of the evening that is ticked %s', (_, now, noted) => {
  vi.useFakeTimers({ now, toFake: ['Date'] });
  const state = newState();
  state.setSelfcare([{ id: 's', routine: 'face_night', name: 'Crema', done: false }]);
  toggleStep(state, 's');
  expect(state.activityLog[0]?.createdAt.slice(0, 11)).toBe(noted);
  vi.useRealTimers();
});

test('a period whose second day was noted, too, is one period', () => {
  const state = newState();
  for (const startISO of ['2026-04-14', '2026-05-12', '2026-05-11']) savePeriod(state, { startISO });
  savePeriod(state, { startISO: '2026-04-02', endISO: '2026-04-05' });
  savePeriod(state, { startISO: '2026-05-12', endISO: '2026-05-15' });
  savePeriod(state, { startISO: '2026-04-03' });
  const period = (startISO: string, endISO: string | null) => ({ startISO, endISO });
  expect(state.cycle.periods).toEqual([
    period('2026-05-11', '2026-05-15'),
    period('2026-04-14', null),
    period('2026-04-02', '2026-04-05'),
  ]);
  expect(state.activityLog).toHaveLength(3);
});

test('how a day of the cycle was, and a period, leave nothing in the history once they are deleted', () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 10), toFake: ['Date'] });
  const state = newState();
  logCycleDay(state, { symptoms: ['cramps'] }, '2026-05-12');
  savePeriod(state, { startISO: '2026-05-12' });
  savePeriod(state, { startISO: '2026-05-11' }, '2026-05-12');
  expect(state.activityLog).toHaveLength(2);
  // Not "Ayer": the history is read for years.
  expect(state.activityLog[0]).toMatchObject({ detail: { es: { Inicio: 'Lunes 11 de mayo' } } });
  clearCycleDay(state, '2026-05-12');
  removePeriod(state, '2026-05-11');
  expect(state.activityLog).toEqual([]);
});

test('a chore of the plan that is moved to another area stays there, also with a new plan', () => {
  const state = newState();
  acceptPlan(state, generateCleaningPlan({}));
  const [{ id, title } = { id: '', title: '' }] = state.cleaning;
  changeChore(state, id, { zone: 'outdoor' });
  acceptPlan(state, generateCleaningPlan({}));
  const same = state.cleaning.filter((chore) => chore.title === title);
  expect(same.map((chore) => [chore.id, zoneOf(chore)])).toEqual([[id, 'outdoor']]);
});

test('the hours of the day are written on the clock that the user has just chosen', () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 10), toFake: ['Date'] });
  const state = newState();
  state.setMeds([readMedication({ id: 'm', name: 'Hierro', times: ['20:00'] })!]);
  const hour = () => state.todayItems.meds[0]!.timeStr;
  const written = ['12h', '24h'].map((pref) => {
    setClockPref(pref);
    return hour();
  });
  expect(written).toEqual(['8:00\u00a0p.\u00a0m.', '20:00']);
  expect(state.todayItems).toBe(state.todayItems);
  vi.useRealTimers();
});

test('a day has one weight, and a session without work is none', () => {
  const state = newState();
  for (const kg of [70, 69.44]) state.addWeight(kg);
  state.setPets([{ id: 'dog' } as Pet]);
  for (const kg of [10, 0, 11]) state.addPetWeight('dog', kg);
  expect([state.body.weightLog, state.pets[0]?.weightLog]).toMatchObject([[{ kg: 69.44 }], [{ kg: 11 }]]);
  const session = {
    id: 's',
    date: '2026-05-12T08:00:00.000Z',
    dayKey: 'mar',
    focus: 'Pierna',
    durationMin: 40,
  };
  const sets = [{ weightKg: 50, reps: 8, rpe: null, done: true }];
  expect(state.logWorkoutSession({ ...session, entries: [] })).toBe(false);
  expect(state.logWorkoutSession({ ...session, entries: [{ name: 'Sentadilla', restSec: 90, sets }] })).toBe(
    true,
  );
  expect(logged(state)).toEqual([
    [
      'exercise.session',
      { es: 'Entreno: Pierna', en: 'Workout: Pierna' },
      { es: '1 serie · 400 kg · 40 min', en: '1 set · 400 kg · 40 min' },
    ],
  ]);
  const [inEnglish] = flattenDetail(state.activityLog[0]?.detail, true);
  expect(inEnglish).toEqual({ key: 'Focus', value: 'Pierna' });
});

test('a workout that ends on another day ticks the one it was planned for, once', () => {
  const state = newState();
  state.setExercise({ dom: { type: 'gym', focus: 'Pierna' } });
  const began = new Date(2026, 4, 17, 23, 40);
  const ended = new Date(2026, 4, 18, 0, 20);
  const sets = [{ weightKg: 50, reps: 8, rpe: null, done: true }];
  const session = {
    id: 's',
    date: began.toISOString(),
    startedAtMs: began.getTime(),
    dayKey: 'dom',
    focus: 'Pierna',
    durationMin: 45,
    entries: [{ name: 'Sentadilla', restSec: 90, sets }],
  };
  saveWorkout(state, session, ended);
  expect(state.workoutLog[0]?.durationMin).toBe(40);
  expect([began, ended].map((now) => isWorkoutDone(state.exercise, 'dom', dayKey(now)))).toEqual([
    true,
    false,
  ]);
  expect(state.activityLog).toHaveLength(1);
  // Left lying overnight, it took no eight hours.
  saveWorkout(state, session, new Date(began.getTime() + 8 * 3_600_000));
  expect(state.workoutLog[0]?.durationMin).toBe(45);
  expect(isWorkoutDone(state.exercise, 'dom', dayKey(began))).toBe(true);
});

test('a workout logged by mistake goes with its note and its tick, and comes back whole', () => {
  const state = newState();
  state.setExercise({ dom: { type: 'gym', focus: 'Pierna' } });
  const date = new Date(2026, 4, 17, 18);
  const entries = [
    { name: 'Sentadilla', restSec: 90, sets: [{ weightKg: 50, reps: 8, rpe: null, done: true }] },
  ];
  const session = { date: date.toISOString(), dayKey: 'dom', focus: 'Pierna', durationMin: 45, entries };
  const kept = () => [
    state.workoutLog.map(({ id }) => id),
    state.activityLog.map(({ ref }) => ref),
    isWorkoutDone(state.exercise, 'dom', dayKey(date)),
  ];
  for (const id of ['once', 'twice']) saveWorkout(state, { ...session, id }, date);
  removeWorkout(state, 'twice');
  expect(kept()).toEqual([['once'], ['once'], true]);
  const takeBack = state.undoable(() => removeWorkout(state, 'once'));
  expect(kept()).toEqual([[], [], false]);
  takeBack();
  expect(kept()).toEqual([['once'], ['once'], true]);
});
