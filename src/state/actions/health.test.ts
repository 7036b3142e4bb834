import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addDays, DAY, dayKey, MINUTE, weekdayKey } from '#/core/days';
import { statusOf } from '#/rules/agenda/day';
import { avoidedIn } from '#/rules/food/avoided';
import { readHealthReading } from '#/rules/health/day';
import { appointmentsOf, upcoming } from '#/rules/health/events';
import type { HCExerciseSession, HealthReading } from '#/rules/health/record';
import { chooseAfterwards } from '#/services/optionSheet';
import { newApp } from '../newApp.fixture';
import { slots } from '../slots';
import { moveEvent } from './agenda';
import { removeWeight } from './body';
import { addHealthEvent, saveNight, updateHealthEvent } from './health';
import { toggleAvoided } from './profile';
import { removeWorkout, saveWorkout } from './training';

vi.mock('#/services/optionSheet', async (original) => ({
  ...(await original<object>()),
  chooseAfterwards: vi.fn(),
}));
const ask = vi.mocked(chooseAfterwards);
beforeEach(() => void ask.mockReset().mockResolvedValue(null));

const newState = () => newApp().state;
const today = dayKey();

test('a night is one record and one line in the log, however often it is changed', () => {
  const state = newState();
  for (const hours of [7, 7.5, 8]) saveNight(state, { dateISO: today, hours, quality: 4 });
  expect(state.sleep).toEqual([{ dateISO: today, hours: 8, quality: 4 }]);
  expect(state.activityLog.map(({ kind, title }) => [kind, title])).toEqual([['sleep.log', '8 h']]);
  saveNight(state, { dateISO: addDays(today, -1), hours: 6, quality: 0 }, today);
  expect(state.sleep).toEqual([{ dateISO: addDays(today, -1), hours: 6, quality: 3 }]);
  expect(state.activityLog).toHaveLength(1);
});

test('the only weighing, taken back, leaves the profile what it weighed before', () => {
  const state = newState();
  state.setProfile({ weightKg: 70 });
  for (const kg of [67, 76]) {
    state.addWeight(kg);
    state.setProfile({ weightKg: kg });
  }
  removeWeight(state, state.body.weightLog[0]!);
  expect([state.body.weightLog, state.profile?.weightKg]).toEqual([[], 70]);
});

test('edited fields are written into the latest version of the event', () => {
  const state = newState();
  addHealthEvent(state, { title: ' Dentista ', type: 'appt', whenISO: today });
  const { id } = state.healthEvents[0]!;
  updateHealthEvent(state, id, { result: 'Todo bien' });
  updateHealthEvent(state, id, { doctor: ' Dra. Salas' });
  expect(state.healthEvents).toMatchObject([
    { title: 'Dentista', result: 'Todo bien', doctor: 'Dra. Salas', whenISO: today },
  ]);
  expect(state.activityLog).toHaveLength(1);
});

/** A health store that answers this reading. */
const storeWith =
  (
    reading: Partial<HealthReading>,
    readHistory = vi.fn(async () => ({})),
    sessions: HCExerciseSession[] = [],
  ) =>
  async () => ({
    available: async () => true,
    hasAnyPermission: async () => true,
    readToday: async () => readHealthReading({ ...reading, at: Date.now() }),
    readSessions: async () => sessions,
    readHistory,
    requestPermissions: async () => undefined,
    diagnostics: async () => ({ available: true, granted: 1, total: 11, types: [], sources: [] }),
    open: async () => undefined,
  });

afterEach(() => {
  slots.health = null;
});

test('the evening after the app was last open is fetched the next morning', async () => {
  const readHistory = vi.fn(async () => ({ [addDays(today, -1)]: { steps: 9000 } }));
  slots.health = storeWith({ steps: 300 }, readHistory);
  const state = newState();
  state.setHealthLive({ steps: 4000, at: Date.now() - DAY } as HealthReading);
  state.setHealthDaily({ [addDays(today, -1)]: { steps: 4000 } });
  await state.refreshHealth();
  await state.refreshHealth();
  expect(readHistory.mock.calls).toEqual([[2]]);
  expect(Object.values(state.healthDaily)).toMatchObject([{ steps: 9000 }, { steps: 300 }]);
});

test('a weight of the health store that somebody removed does not come back', async () => {
  const state = newState();
  const weighed = { weightKg: 80, weightAt: Date.now() - DAY };
  slots.health = storeWith(weighed);
  await state.refreshHealth();
  expect(state.body.weightLog).toMatchObject([{ kg: 80, source: 'healthConnect' }]);
  removeWeight(state, state.body.weightLog[0]!);
  await state.refreshHealth();
  expect(state.body.weightLog).toEqual([]);
  slots.health = storeWith({ weightKg: 79, weightAt: Date.now() });
  await state.refreshHealth();
  expect(state.body.weightLog).toMatchObject([{ kg: 79 }]);
});

test('a workout of the health store that somebody removed does not come back', async () => {
  const state = newState();
  const ran = (id: string) =>
    ({ id, exerciseType: 56, title: '', startMs: Date.now() - 3e6, durationMin: 30 }) as HCExerciseSession;
  slots.health = storeWith({}, undefined, [ran('a')]);
  await state.refreshHealth();
  expect(state.workoutLog).toMatchObject([{ id: 'hc_a' }]);
  removeWorkout(state, 'hc_a');
  slots.health = storeWith({}, undefined, [ran('a'), ran('b')]);
  await state.refreshHealth();
  expect(state.workoutLog).toMatchObject([{ id: 'hc_b' }]);
});

test('an appointment without an hour has none, wherever the agenda has put it', () => {
  const state = newState();
  const day = addDays(today, 2);
  const shown = () => appointmentsOf(state.healthEvents, state.agenda)[0]?.whenISO;
  addHealthEvent(state, { title: 'Dentista', whenISO: day });
  const placed = state.agenda[0]!.date;
  expect(placed).toMatch(`${day}T`);
  expect(shown()).toBe(day);
  updateHealthEvent(state, state.healthEvents[0]!.id, { notes: 'En ayunas' });
  expect([state.agenda[0]!.date, shown()]).toEqual([placed, day]);
  moveEvent(state, state.agenda[0]!, `${day}T10:30`);
  expect(shown()).toBe(`${day}T10:30`);
});

test('what has a result took place: it isn’t filed, and an appointment in the agenda is ticked', () => {
  const state = newState();
  addHealthEvent(state, { title: 'Tensión', type: 'lab', whenISO: today, result: '132/84' });
  expect(state.agenda).toEqual([]);
  addHealthEvent(state, { title: 'Análisis', type: 'lab', whenISO: today });
  updateHealthEvent(state, state.healthEvents[1]!.id, { result: 'Todo bien' });
  expect(state.agenda.map(statusOf)).toEqual(['done']);
  expect(upcoming(appointmentsOf(state.healthEvents, state.agenda))).toEqual([]);
});

const startMs = Date.now() - 50 * MINUTE;
const run = { exerciseType: 56, title: '', startMs, endMs: startMs + 45 * MINUTE, kcal: 290 };
const legs = {
  id: 'own',
  date: new Date(startMs).toISOString(),
  dayKey: '',
  focus: 'Pierna',
  durationMin: 42,
  entries: [{ name: 'Sentadilla', restSec: 90, sets: [{ weightKg: 60, reps: 8, rpe: null, done: true }] }],
};

test.each([['the watch is read first'], ['it is ticked here first']])(
  'a workout that a watch has recorded as well counts once: %s',
  async (first) => {
    const state = newState();
    slots.health = storeWith({}, undefined, [{ ...run, id: first, exerciseType: 70 } as HCExerciseSession]);
    const steps = [() => state.refreshHealth(), async () => saveWorkout(state, legs)];
    for (const step of first.startsWith('the') ? steps : steps.reverse()) await step();
    expect(state.workoutLog).toMatchObject([{ id: 'own', kcal: 290 }]);
    expect(state.activityLog.filter(({ kind }) => kind === 'exercise.session')).toHaveLength(1);
  },
);

test('a run that a watch has recorded is the run of the day; a walk isn’t', async () => {
  const weekday = weekdayKey(dayKey(startMs));
  const recorded = async (exerciseType: number, id: string) => {
    const state = newState();
    state.setExercise({ [weekday]: { type: 'cardio', focus: 'Rodaje', duration: 45 } });
    slots.health = storeWith({}, undefined, [{ ...run, id, exerciseType } as HCExerciseSession]);
    await state.refreshHealth();
    return state;
  };
  const ran = await recorded(56, 'run');
  expect(ran.exercise[weekday]?.completed).toBe(true);
  expect(ran.activityLog).toHaveLength(1);
  removeWorkout(ran, 'hc_run');
  expect(ran.exercise[weekday]?.completed).toBe(false);
  expect((await recorded(79, 'walk')).exercise[weekday]?.completed).toBeFalsy();
});

/** What somebody was asked by now, in words. */
async function questions(): Promise<(string | undefined)[]> {
  await vi.dynamicImportSettled();
  return ask.mock.calls.map(([{ title }]) => title);
}

test.each<[string, string, string[], string?]>([
  ['Soy celíaca', '', ['gluten']],
  ['Mi hija es alérgica a los frutos secos', '', ['nuts']],
  ['Alergias', 'huevo', ['eggs']],
  ['Alergia grave al kiwi y al melocotón', '', ['kiwi', 'melocotón']],
  ['Alergia al kiwi, mango y papaya', '', ['kiwi', 'mango', 'papaya']],
  ['Alergias', 'kiwi, níquel, huevo, mango', ['eggs', 'kiwi', 'mango']],
  ['Alergia al polvo y al polen de plátano', '', []],
  ['Alergia al polen, polvo, níquel, látex y amoxicilina', '', []],
  ['Fiebre del heno', '', []],
  ['Alergia al pescado del gato', '', []],
  ['Alergias: huevo, gatos', '', ['eggs']],
  ['Kiwi allergy (severe)', '', ['kiwi']],
  ['Allergies', 'Pollen, and mango', ['mango']],
  ['Alergia a las lentejas desde niña', '', ['lentejas']],
  ['Alergias de papá', 'Kiwi', ['kiwi']],
  ['Alergia a la proteína de la leche de vaca', '', ['milk']],
  ['Alergia a huevo kiwi y mango', '', ['eggs', 'kiwi', 'mango']],
  ['Alergia a frutas', 'melocotón', ['melocotón'], 'frutas'],
  ['Alergia al apio', 'y zanahoria cruda', ['celery'], 'zanahoria'],
  ['Alergia al huebo y a la leche', '', ['milk'], 'huevo'],
  ['Ya no es alérgico al huevo', '', [], 'huevo'],
  ['Mamá', 'alérgica a la penicilina, a los mariscos y al coco', [], 'mariscos y coco'],
  ['Alergia al polen', 'Olivo, plátano de sombra', []],
  ['Alergia al polvo', 'Pastilla por la mañana', []],
  ['Gastritis', 'arroz blanco y manzana', []],
  ['Gastritis', 'nada de café', [], 'café'],
])(
  '"%s", noted with "%s" below it, is kept out of the dishes: %j; asked: %s',
  async (title, notes, avoided, asked) => {
    const state = newState();
    addHealthEvent(state, { type: 'condition', title, notes });
    expect(await questions()).toEqual(asked ? [`¿Te aviso de los platos con ${asked}?`] : []);
    expect(state.profile?.restrictions ?? []).toEqual(avoided);
    // Once it was taken off the list, only other words bring it back.
    for (const thing of avoided) toggleAvoided(state, thing);
    updateHealthEvent(state, state.healthEvents[0]!.id, { doctor: 'Dra. Gil' });
    expect(state.profile?.restrictions ?? []).toEqual([]);
    expect(await questions()).toHaveLength(asked ? 1 : 0);
  },
);

test('after a yes its dishes have a warning, and nobody asks for the same food again', async () => {
  const state = newState();
  ask.mockResolvedValue(true);
  for (const notes of ['allergic, rash', 'hives']) {
    addHealthEvent(state, { type: 'condition', title: 'Coconut', notes });
    await questions();
  }
  expect(ask).toHaveBeenCalledTimes(1);
  expect(avoidedIn(state.avoidedFood, 'Curry con leche de coco')).toEqual(['coconut']);
});

test('an allergy that was left under "appointment" counts, an appointment doesn’t', () => {
  const state = newState();
  addHealthEvent(state, { title: 'Alergia al mango' });
  addHealthEvent(state, { title: 'Prueba de alergia al kiwi', whenISO: today });
  expect(state.profile?.restrictions).toEqual(['mango']);
});
