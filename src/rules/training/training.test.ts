/*
 * Pins the training rules with worked numbers, from reading plan text to logged sessions, targets,
 * records and scores. The set and session builders make log entries at a chosen distance from one
 * fixed evening, and several tests pass that day on as today, so that their windows don't move
 * with the real date. Small helpers reduce results to names, counts or minutes, which leaves the
 * other fields open. The expectations on the suggested week are in Spanish while no language is
 * set, so they rest on what pickText picks by default.
 */
import { describe, expect, test } from 'vitest';
import { addDays, DAY, dayKey } from '#/core/days';
import { NO_LIMITS } from '#/rules/profile/safety';
import { emptyBodyCare, trainingAdjustments, upsertRegion } from '#/rules/therapy/bodyCare';
import type { BodyCare } from '#/rules/therapy/record';
import {
  dayExercises,
  exerciseDoneThisWeek,
  isWorkoutDone,
  type PlannedExercise,
  readExercisePlan,
  toggleDayCompleted,
} from './day';
import { readEquipment } from './equipment';
import { loadDisplay, loadToKg } from './exercise';
import { bestE1RM, e1RM, e1rmSeries, isPR, lastEntryFor, lastSetHint, prSummary } from './history';
import type { WorkoutSession, WorkoutSet } from './record';
import { saveSession, sessionMinutes, startSession, withTick } from './session';
import { loadsOnly, notFor, sparing, sparingOwn } from './spare';
import { workoutStreak } from './streak';
import { muscleGroupsFor as scoreGroupsFor, strengthScore } from './strength';
import { buildSuggestedPlan } from './suggestedWeek';
import { nextTarget, parseRepRange, plateBreakdown, restSuggestion } from './target';
import { muscleGroupsFor, weeklyMuscleVolume } from './volume';
import { exerciseSoFar, expectedSet, isNewRecord } from './workout';

// A Wednesday.
const now = new Date(2026, 2, 4, 18);
const today = dayKey(now);

const set = (weightKg: number | null, reps: number | null, rpe: number | null = null): WorkoutSet => ({
  weightKg,
  reps,
  rpe,
});
/**
 * The id comes from the age alone, so two sessions of the same age share it, and dayKey stays
 * 'mie' however old the session is; date is what carries the age.
 */
const session = (daysAgo: number, exercises: Record<string, WorkoutSet[]>): WorkoutSession => ({
  id: `wk_${daysAgo}`,
  date: new Date(now.getTime() - daysAgo * DAY).toISOString(),
  dayKey: 'mie',
  focus: '',
  durationMin: 45,
  entries: Object.entries(exercises).map(([name, sets]) => ({ name, restSec: 0, sets })),
});

describe('the exercises of a planned day', () => {
  test('are its blocks, else what its text names; how they are done is no exercise', () => {
    const text = [
      'Calentamiento: movilidad, remo suave',
      'Sentadilla — 4×8-12 · RPE 8 · 90s',
      'Press banca 3x10, RPE 7, Plancha 1,5 min; Remo (RPE 8-9)',
      'Remate: cuerda',
    ].join('\n');
    // Warm-up and finisher lines give no exercise. The comma before "RPE 7" adds to the exercise
    // in front of it instead of starting a new one, and the one inside "1,5" splits nothing.
    expect(dayExercises({ blocks: [], exercises: text })).toEqual([
      { name: 'Sentadilla', sets: '4', reps: '8-12', rpe: '8', restSec: 90 },
      { name: 'Press banca', sets: '3', reps: '10', rpe: '7', restSec: 0 },
      { name: 'Plancha 1,5 min', sets: '', reps: '', rpe: '', restSec: 0 },
      { name: 'Remo', sets: '', reps: '', rpe: '8-9', restSec: 0 },
    ]);
    // Blocks win over the text as long as one has a name: the blank one is dropped, and numbers
    // and numeric strings end up in one form.
    const blocks = [{ name: 'Dominadas', sets: 3, reps: '5', restSec: '90' }, { name: ' ' }];
    expect(dayExercises(readExercisePlan({ lun: { blocks, exercises: text } }).lun!)).toMatchObject([
      { name: 'Dominadas', sets: '3', restSec: 90 },
    ]);
  });

  // Sets may stand before or after the name. A part with sets and no name belongs to the exercise
  // before it, so "4x6 por lado" replaces the 3 x 45 s of the plank; "10x100 m" has nothing before
  // it and becomes its own name.
  test.each([
    ['4x8 sentadillas, 3 x 45 s plancha, 4x6 por lado', ['sentadillas 4×8', 'plancha 4×6 por lado']],
    ['1. Remo: 4x8\n2. Yoga · 45 min', ['Remo 4×8', 'Yoga']],
    ['10x100 m', ['10x100 m 10×100 m']],
    ['Flexiones 4 series de 12, Squats 3 sets of 12', ['Flexiones 4×12', 'Squats 3×12']],
    ['Press de banca 4x8 60kg', ['Press de banca 4×8']],
    ['Press banca 62,5 kg 4x8, Curl con mancuernas de 10 kg', ['Press banca 4×8', 'Curl con mancuernas']],
    ['Correr 5 km', ['Correr 5 km']],
    [
      ['Plancha', { name: 'Remo', sets: 3, reps: 10 }],
      ['Plancha', 'Remo 3×10'],
    ],
  ])('are found however %j writes them down', (exercises, found) => {
    const written = ({ name, sets, reps }: PlannedExercise) => (sets ? `${name} ${sets}×${reps}` : name);
    expect(dayExercises(readExercisePlan({ lun: { exercises } }).lun!).map(written)).toEqual(found);
  });

  // Pounds are stored as kilograms to three decimals: 60 × 0.45359237 is 27.2155, so 27.216.
  // Seconds are no load, hence undefined.
  test.each([
    ['Sentadilla 3x5 120 kilos', 120],
    ['Sentadilla 3x5 60 libras', 27.216],
    ['Squat 3x5 60 pounds', 27.216],
    ['Plancha 3x30 s', undefined],
  ])('%s is planned with %s kg', (exercises, weightKg) => {
    expect(dayExercises({ exercises })[0]!.weightKg).toBe(weightKg);
  });

  // A range takes its upper end, more than ten is held at ten, and zero or nothing falls back to
  // three.
  test.each([
    ['3-4', 4],
    ['12', 10],
    ['0', 3],
    ['', 3],
  ])('with "%s" sets become %i sets to fill in', (sets, count) => {
    const started = startSession(
      { blocks: [{ name: 'Remo', sets, reps: '8-12', rpe: '', restSec: 0, source: 'plan' }] },
      { now: new Date('2024-05-01T10:20:30.123Z') },
    );
    // These are the last ten digits of the timestamp: the final digit of the day, then hour,
    // minute, second and milliseconds, 1-10-20-30-123.
    expect(started.id).toBe('wk_1102030123');
    expect(started.entries[0]?.sets).toHaveLength(count);
    expect(started.entries[0]?.sets[0]).toMatchObject({ repsTarget: '8-12', weightKg: null, done: false });
  });
});

test('a walk is one tick with its planned minutes, and planned sets stay sets', () => {
  const walk = startSession({ type: 'cardio', focus: 'Caminar', duration: 30, exercises: 'Caminar 30 min' });
  expect(walk).toMatchObject({ isTimed: true, durationMin: 30, entries: [{ sets: [{ done: false }] }] });
  // The planned 30 minutes count here, not the time on the clock. Below, burpees show that the
  // cardio type alone doesn't make a session timed: written sets prevent it.
  expect(sessionMinutes(walk, now)).toBe(30);
  walk.entries[0]!.sets[0]!.done = true;
  expect(saveSession([], walk)[0]).not.toHaveProperty('isTimed');
  const burpees = startSession({ type: 'cardio', exercises: 'Burpees 4x15' });
  expect([burpees.isTimed, burpees.entries[0]?.sets.length]).toEqual([undefined, 4]);
});

test('a workout leaves out what loads a sore spot, and spares what hurts a little', () => {
  const session = startSession({ exercises: 'Press militar 3x10, Sentadilla 3x10, Plancha 2x30 s' });
  const spared = sparing(session, { avoidGroups: ['shoulders'], reduceGroups: ['quads'] });
  expect(spared.entries.map(({ name, sets }) => [name, sets.length])).toEqual([
    ['Sentadilla', 2],
    ['Plancha', 2],
  ]);
  // The run goes down by a third, from 45 to 30 minutes, just as the three sets of squats above
  // become two. A walk keeps its length although the same muscle is to be spared.
  const minutes = (focus: string) =>
    sparing(startSession({ type: 'cardio', focus, duration: 45 }), {
      avoidGroups: [],
      reduceGroups: ['quads'],
    }).durationMin;
  expect([minutes('Correr'), minutes('Caminar')]).toEqual([30, 45]);
});

// For back and shoulders the four names and the count of four fix the result: Superman goes in one
// case, Fondos in the other. For calves two of the five must go, but only "Dead bug" is named as
// staying.
test.each([
  ['calves', ['Dead bug'], true],
  ['back', ['Elevación de talones', 'Dead bug', 'Fondos', 'Correr'], false],
  ['shoulders', ['Elevación de talones', 'Dead bug', 'Superman', 'Correr'], false],
] as const)('sore %s leave %j', (group, left, runRests) => {
  const spared = { avoidGroups: [group], reduceGroups: [] };
  const all = 'Elevación de talones 3x15, Dead bug 3x10, Superman 3x12, Fondos 3x8, Correr 3x5';
  const names = sparing(startSession({ exercises: all }), spared).entries.map(({ name }) => name);
  expect(names).toEqual(expect.arrayContaining([...left]));
  expect(names).toHaveLength(group === 'calves' ? 3 : 4);
  expect(loadsOnly({ type: 'cardio', focus: 'Correr 5 km', duration: 30 }, spared)).toBe(runRests);
});

test('a lower back that hurts now leaves out squats, a stiff neck and an old injury don’t', () => {
  const aching = (region: string) =>
    upsertRegion(emptyBodyCare(), { region, severity: 6, now: new Date('2026-05-11T18:00') });
  const session = startSession({ exercises: 'Sentadilla con barra, Press banca, Press militar, Remo' });
  const left = (care: BodyCare, told = {}) =>
    sparing(session, trainingAdjustments(care, told)).entries.map(({ name }) => name);
  // The aching lumbar region takes out squat, military press and row at once. The two expectations
  // after it check just that the squat stays, and say nothing of the other three.
  expect(left(aching('lumbar'))).toEqual(['Press banca']);
  expect(left(aching('cervical'))).toContain('Sentadilla con barra');
  expect(left(emptyBodyCare(), { injuries: ['lowerBack'], isPregnant: true })).toContain(
    'Sentadilla con barra',
  );
});

test('a workout that nobody ended is as long as its sets took', () => {
  const at = (time: string) => new Date(`2026-05-12T${time}`);
  const begun = { ...startSession({ exercises: 'Remo' }), startedAtMs: at('09:41').getTime() };
  const ticked = withTick(begun, at('09:51'));
  // Begun at 09:41 without a tick, the clock simply runs: 120 minutes at 11:41. With a tick at
  // 09:51, half an hour later still counts in full, 40 minutes, but hours later the workout ends
  // at its tick, 10 minutes. A new tick at 13:21 resumes it without the long gap: 10 before and 10
  // after make 20.
  expect(sessionMinutes(begun, at('11:41'))).toBe(120);
  expect(sessionMinutes(ticked, at('10:21'))).toBe(40);
  expect(sessionMinutes(ticked, at('13:21'))).toBe(10);
  expect(sessionMinutes(withTick(ticked, at('13:21')), at('13:31'))).toBe(20);
  // Its three sets are ticked one after the other, when it is long over.
  const sets = begun.entries[0]!.sets.map((one) => ({ ...one, done: true }));
  // Ticks without a time of their own: three sets within one minute can't be how long it took, so
  // the planned 45 stand. After three minutes the clock is believed.
  const afterwards = { ...begun, durationMin: 45, entries: [{ ...begun.entries[0]!, sets }] };
  expect([at('09:42'), at('09:44')].map((time) => sessionMinutes(afterwards, time))).toEqual([45, 3]);
});

test.each([
  ['Monday, Wednesday and Friday', [0, 2, 4], 0, 6],
  ['moved to Monday and Thursday', [0, 3], 0, 6],
  ['a week later without a workout', [0, 2, 4], 7, 0],
])('workouts in a row: %s', (_, planned, daysLater, count) => {
  // With a plan of Monday, Wednesday and Friday the longest pause is 3 days and one more makes 4;
  // for Monday and Thursday it is 4 and 5. Back from today the gaps are 3, 2, 1, 4, 2, 2 and then
  // 12, so six workouts count and the two in `before` don't. A week later the first gap is already
  // 10, which gives 0.
  const trained = ['2026-04-27', '2026-04-29', '2026-05-01', '2026-05-05', '2026-05-06', '2026-05-08'];
  const before = ['2026-04-13', '2026-04-15'];
  expect(workoutStreak([...before, ...trained], planned, addDays('2026-05-11', daysLater))).toBe(count);
});

test('an injury named in My Plan is spared in what the app proposes, and empties no workout of one’s own', () => {
  const told = { injuries: ['knee'] };
  const care = emptyBodyCare();
  const week = JSON.stringify(buildSuggestedPlan([], true, notFor({ care, told, limits: NO_LIMITS })));
  // The pattern also covers the sumo squat, which has no easier partner in the plan and so has to
  // be dropped, while squat and lunge can be swapped.
  expect(week).not.toMatch(/Sentadilla|Zancadas/);
  expect(week).toContain('Flexiones');
  expect(week).toContain('Caminar');
  expect(JSON.stringify(buildSuggestedPlan(['calves'], false))).not.toContain('Caminar');
  const namesOf = (exercises: string) =>
    sparingOwn(startSession({ type: 'gym', exercises }), emptyBodyCare(), told).entries.map(
      ({ name }) => name,
    );
  expect(namesOf('Sentadilla, Dominadas')).toEqual(['Dominadas']);
  // Sparing both would leave an empty workout, so both stay. In the line above, pull-ups remain
  // and the squat can go.
  expect(namesOf('Sentadilla, Zancadas')).toHaveLength(2);
});

test('a saved session keeps what was done, and nothing done saves nothing', () => {
  const log = [session(7, { Remo: [set(50, 10)] })];
  const running = startSession({ exercises: 'Sentadilla, , Press banca' });
  // toBe asks for the same array, so an unticked workout must hand back the log itself and not a
  // copy.
  expect(saveSession(log, running)).toBe(log);
  running.entries[0]!.sets[0] = { ...set(61.2349, 10), done: true };
  const [saved] = saveSession(log, running);
  // 61.2349 is saved as 61.235, and ten repetitions of it make 612.35, rounded to 612. The new
  // session comes first in the log, and the bench press is gone because none of its sets was
  // ticked.
  expect(saved).toMatchObject({
    volume: 612,
    entries: [{ name: 'Sentadilla', sets: [{ weightKg: 61.235 }] }],
  });
  // Strict equality on the sets: the unticked ones are left out, and so is the done flag, which
  // serves the running workout.
  expect(saved?.entries[0]?.sets).toEqual([set(61.235, 10)]);
});

test('during a workout only the best ticked set is a record, and an empty one follows the set before it', () => {
  const done = (weightKg: number, reps: number) => ({ ...set(weightKg, reps), done: true });
  const sets = [done(100, 5), done(110, 5), set(200, 5), set(null, null)];
  const best = bestE1RM([session(7, { Press: [set(100, 4)] })], 'Press');
  // The earlier best is 100 × (1 + 4 / 30), about 113.3. The first set beats it with 116.7 but
  // loses to the second with 128.3; 200 kg isn't ticked and doesn't count.
  expect(sets.map((one) => isNewRecord(one, sets, best))).toEqual([false, true, false, false]);
  // Unlike a record, the expectation follows the previous set even when that one isn't ticked.
  expect(expectedSet(sets, 3, null)).toEqual({ weightKg: 200, reps: 5 });
  expect(expectedSet([set(null, null)], 0, { weightKg: 60, reps: 8, note: 'addRep' }).weightKg).toBe(60);
});

test.each([135, 45, 2.5, 227.5])('%d lb are still that after they were logged', (pounds) => {
  expect(loadDisplay(loadToKg(pounds, 'imperial')!, 'imperial')).toBe(pounds);
});

describe('what the log knows of an exercise', () => {
  const log = [
    session(1, { 'Press de banca': [set(null, null)], Remo: [set(60, 10)] }),
    session(3, { 'press-de-banca': [set(80, 8), set(85, 3)], Dominadas: [set(null, 9)] }),
    session(40, { 'PRESS DE BANCA': [set(100, 5)], Sentadilla: [set(120, 5)] }),
  ];

  test('goes by its name, however it is written', () => {
    // Yesterday's entry has just an empty set, so the one from three days ago, with two sets, is
    // the last that counts.
    expect(lastEntryFor(log, 'Press de banca')?.sets).toHaveLength(2);
    expect(lastSetHint(log, 'press de bancá')).toMatchObject({ weightKg: 85, reps: 3 });
    expect(bestE1RM(log, 'Press de Banca')).toMatchObject({ e1rm: 117, weightKg: 100 });
    // Oldest first, one value a session: 100 × 5 gives 116.7, and of the later two sets 80 × 8
    // wins with 101.3 over 85 × 3 with 93.5.
    expect(e1rmSeries(log, 'press de banca').map(({ e1rm }) => e1rm)).toEqual([117, 101]);
    expect([lastEntryFor(log, '¡!'), bestE1RM(log, 'Dominadas')]).toEqual([null, null]);
  });

  test('tells a record from a good day', () => {
    expect(e1RM(100, 0)).toBeNull();
    // Equalling the best is no record: 100 × 5 gives the same 116.7 as before, 101 × 5 gives
    // 117.8. A first set with weight, as for Curl below, is one.
    expect(
      [set(100, 5), set(101, 5), set(null, 20)].map((done) => isPR(log, 'press de banca', done)),
    ).toEqual([false, true, false]);
    expect(isPR(log, 'Curl', set(10, 5))).toBe(true);
    expect(prSummary(log, { today }).map(({ name }) => name)).toEqual(['Remo']);
  });
});

// The default range is 8 to 12 and the step 2.5 kg. In the last row the 57.5 kg set keeps the
// weight from counting as mastered, so 12 + 1 is asked for and clamped to 12.
test.each([
  ['more weight at the top of the range', [set(60, 12), set(60, 12), set(60, 12)], [62.5, 8, 'increaseLoad']],
  ['the same again when it was hard', [set(60, 12), set(60, 12, 9.5)], [60, 12, 'holdRpe']],
  ['one more repetition', [set(60, 10), set(60, 8)], [60, 9, 'addRep']],
  ['one load for all sets first', [set(60, 12), set(57.5, 12)], [60, 12, 'addRep']],
])('the next target is %s', (_, sets, [weightKg, reps, note]) => {
  expect(nextTarget(sets)).toEqual({ weightKg, reps, note });
});

// A single number such as "12" is both ends of the range, so the lateral raise goes up in weight
// and stays at 12 repetitions. After a pause it is the weight that drops, 65 to 50 or 37.5, and
// the 9 repetitions stay; without a weight the repetitions drop, 15 to 12.
test.each([
  ['one more without a weight', 'Flexiones', '8-15', 7, [set(null, 15), set(null, 14)], [0, 15, 'addRep']],
  ['five seconds more of what is held', 'Plancha', '20-40 s', 7, [set(null, 30)], [0, 35, 'addRep']],
  ['a small step for a small muscle', 'Elevación lateral', '12', 7, [set(4, 12)], [5.25, 12, 'increaseLoad']],
  ['less after a month', 'Sentadilla', '8-12', 30, [set(65, 9)], [50, 9, 'afterPause']],
  ['much less after a year', 'Sentadilla', '8-12', 365, [set(65, 9)], [37.5, 9, 'afterPause']],
  ['fewer repetitions after a month', 'Flexiones', '8-15', 30, [set(null, 15)], [0, 12, 'afterPause']],
])('what is proposed next: %s', (_, name, repsTarget, daysAgo, sets, [weightKg, reps, note]) => {
  const log = [session(daysAgo, { [name]: sets })];
  const { target } = exerciseSoFar(log, name, { repsTarget, units: 'metric', today });
  expect(target).toEqual({ weightKg, reps, note });
});

// The written weight is a floor that the log may raise: 60 kg was lifted, so 50 is lifted to 60
// and 65 stands. With isGentle the log is the ceiling, and 65 comes down to 60.
test.each([
  ['more than last time', 65, {}, 65],
  ['what was reached since', 50, {}, 60],
  ['more, while it hurts', 65, { isGentle: true }, 60],
])('of a weight that was written down, %s is proposed as it should be', (_, plannedKg, more, weightKg) => {
  const log = [session(7, { 'Press banca': [set(60, 8)] })];
  const { target } = exerciseSoFar(log, 'Press banca', { units: 'metric', today, plannedKg, ...more });
  expect(target?.weightKg).toBe(weightKg);
});

test('repetitions, rest and plates are read as a lifter would', () => {
  expect(['12 – 8', '10', 'AMRAP'].map(parseRepRange)).toEqual([
    { repMin: 8, repMax: 12 },
    { repMin: 10, repMax: 10 },
    null,
  ]);
  expect([5, 900, 0, 75].map(restSuggestion)).toEqual([10, 600, 120, 75]);
  const plates = (total: number, unit?: 'lb') =>
    plateBreakdown(total, { unit })
      ?.perSide.map(({ plate, count }) => `${count}×${plate}`)
      .join();
  // The bar is taken off and the rest halved: 62.5 kg leaves 21.25 a side, which is 20 and 1.25. A
  // total equal to the bar gives null, hence undefined here.
  expect([plates(100), plates(62.5), plates(135, 'lb'), plates(20)]).toEqual([
    '1×25,1×15',
    '1×20,1×1.25',
    '1×45',
    undefined,
  ]);
  // 41 kg beyond the bar are 20.5 a side. No plate fits the last 0.5, and leftoverKg is counted
  // for one side.
  expect(plateBreakdown(61)).toMatchObject({ achievableKg: 60, leftoverKg: 0.5 });
});

test("a week's sets count for each muscle that they train, by calendar days", () => {
  const sets = Array.from({ length: 8 }, () => set(100, 5));
  const log = [
    session(0, { Sentadilla: sets }),
    session(6, { 'Peso muerto': sets.slice(5) }),
    session(7, { Sentadilla: sets }),
    { ...session(0, { Plancha: [set(null, null)] }), source: 'healthConnect' },
  ];
  // Deadlifts count for legs and back: 8 squat sets and 3 deadlift sets make 11, and the back gets
  // 3. The session seven days back is outside the week, and the imported plank with an empty set
  // adds no row.
  expect(weeklyMuscleVolume(log, { today })).toMatchObject([
    { group: 'piernas', sets: 11, status: 'optimal', mev: 8 },
    { group: 'espalda', sets: 3, status: 'low' },
  ]);
});

// Two functions of the same name are compared, the first from volume and the second from strength.
// They use separate rules and needn't agree, so a change to one table leaves the other column as
// it is.
test.each([
  ['Reverse fly', ['pecho'], ['pecho']],
  ['Curl femoral', ['piernas'], ['piernas']],
  ['Curl de bíceps', ['bíceps'], ['biceps']],
  ['Glute kickback', ['tríceps'], ['piernas']],
  ['Pushup', [], ['pecho']],
])('%s trains %s; the strength score says %s', (name, groups, forScore) => {
  expect([muscleGroupsFor(name), scoreGroupsFor(name)]).toEqual([groups, forScore]);
});

test('the strength score sets what is lifted against body weight, and says what is new', () => {
  const log = [session(2, { 'Press banca': [set(100, 5)] }), session(40, { Prensa: [set(120, 5)] })];
  const score = strengthScore(log, { bodyKg: 80, today });
  // 117 + 140 is 257, over 80 kg that is 321.25, and the second movement adds 4 %: 334. Thirty
  // days ago there was just the leg press, 140 / 80, so 175 without a bonus.
  expect(score).toMatchObject({ score: 334, level: 'intermediate', usesBodyweight: true, delta: 334 - 175 });
  expect(score.lifts.map(({ pattern, name, e1rm }) => [pattern, name, e1rm])).toEqual([
    ['push', 'Press banca', 117],
    ['squat', 'Prensa', 140],
  ]);
  // Without a body weight the lifted total is halved instead: 128.5 × 1.04 is 133.6, so 134.
  expect(strengthScore(log, { today })).toMatchObject({ score: 134, level: 'developing' });
  // A curl matches no movement of the score, so the earlier score is 0 too and delta is null,
  // whatever the real date is.
  expect(strengthScore([session(1, { Curl: [set(10, 5)] })])).toMatchObject({
    score: 0,
    delta: null,
    lifts: [],
  });
});

describe('a ticked workout counts in its own week only', () => {
  const done = (when: Date) => ({ type: 'gym', completed: true, completed_at: when.toISOString() });

  // The week turns at midnight before Monday in local time. completed_at is UTC text, so east of
  // Greenwich the Monday moment may bear Sunday's date and still has to count.
  test.each([
    ['this Monday', new Date(2026, 2, 2, 0, 5), true],
    ['last Sunday night', new Date(2026, 2, 1, 23, 55), false],
  ])('one of %s: %s', (_, when, counts) => {
    expect(isWorkoutDone({ lun: done(when) }, 'lun', today)).toBe(counts);
  });

  test('one without a moment counts unless its day is still to come', () => {
    const day = { completed: true, completed_at: null };
    expect([isWorkoutDone({ lun: day }, 'lun', today), isWorkoutDone({ vie: day }, 'vie', today)]).toEqual([
      true,
      false,
    ]);
    expect(exerciseDoneThisWeek({ completed: false }, 0, 1)).toBe(false);
  });

  test("last week's tick is no tick to take back", () => {
    // The tick is from the week before, so toggling sets a new one with the current time. The
    // second toggle finds a tick of this week and clears it.
    const plan = toggleDayCompleted({ lun: done(new Date(2026, 1, 23, 9)) }, 'lun', now);
    expect(plan.lun).toMatchObject({ completed: true, completed_at: now.toISOString() });
    expect(toggleDayCompleted(plan, 'lun', now).lun).toMatchObject({ completed: false, completed_at: null });
    expect(toggleDayCompleted(plan, 'mar', now)).toBe(plan);
  });
});

test('every word for equipment is read into one vocabulary', () => {
  // Several words may meet in one: barbell and kettlebell both become dumbbells, listed once. An
  // unknown word is dropped, and the order of first mention stays.
  expect(readEquipment(['gym', 'barbell', 'kettlebell', 'band', 'home', 'cohete', 'bike'])).toEqual([
    'fullGym',
    'dumbbells',
    'bands',
    'bodyweight',
    'bike',
  ]);
});
