/*
 * Checks the training engine with small inputs and exact results: how many days and sets a week
 * gets, which exercises fill it, and how one week leads to the next. Plans from buildWorkoutPlan
 * are also handed on to weekOfSessions and isWeekOf, so the engine and the week made out of it are
 * tested together. Some tests use a tiny library written here, whose picks can be worked out by
 * hand. Others use the real library and landmarks, so a change to that data can change their
 * expected names and numbers. The language is shared state: the test that switches it also
 * switches it back.
 */
import { expect, test } from 'vitest';
import { WEEKDAYS } from '#/core/days';
import { EXERCISE_LIBRARY, type ExerciseLibrary } from '#/data/training/library';
import { VOLUME_LANDMARKS_BY_GROUP as landmarks } from '#/data/training/plans';
import { changeLang } from '#/i18n/language';
import type { HealthEvent } from '#/rules/health/record';
import { limitsOf, NO_LIMITS } from '#/rules/profile/safety';
import { emptyBodyCare } from '#/rules/therapy/bodyCare';
import {
  adaptVolume,
  buildWorkoutPlan,
  classifyPerformance,
  equipmentIn,
  focusLabelFor,
  incKgFor,
  needsDeload,
  normEquip,
  pickExercises,
  planNextWeek,
  targetRIR,
  targetVolume,
  weeklySplit,
} from './engine';
import { betweenDays, isWeekOf, weekOfSessions } from './planWeek';
import { startSession } from './session';
import { isHardOnHeart, needsClearance, notFor, type Trainee, weekToTell } from './spare';

/**
 * Without a name_en, so that planExercise has to fall back on the Spanish name.
 */
const exercise = (name_es: string, equipment = 'none') => ({ name_es, equipment });
/**
 * A tuple without a second entry passes undefined, which makes exercise() use its default 'none'.
 */
const muscle = (withEquipment: string[], noEquipment: [string, string?][]) => ({
  name_es: '',
  name_en: '',
  withEquipment: withEquipment.map((name) => exercise(name, 'barbell')),
  noEquipment: noEquipment.map(([name, equipment]) => exercise(name, equipment)),
});
/**
 * There is no "back" here on purpose of the plan test below: a muscle can be asked for and get a
 * weekly volume, yet have no exercises and so no block. "low" has nothing without equipment, which
 * leaves it out for someone with bodyweight alone.
 */
const library: ExerciseLibrary = {
  groups: {
    chest: {
      name_es: 'Pecho',
      name_en: 'Chest',
      submuscles: {
        upper: muscle(['Press inclinado'], [['Flexión declinada']]),
        mid: muscle(['Press de banca'], [['Aperturas con banda', 'band'], ['Flexiones']]),
        low: muscle(['Fondos'], []),
      },
    },
    quads: { name_es: '', name_en: '', submuscles: { all: muscle(['Sentadilla'], [['Zancadas']]) } },
  },
};

// Days are rounded first and then held between 1 and 6: 0 becomes 1, 2.6 becomes 3 and 7 becomes
// 6. The foci repeat when there are more days than foci, so the sixth day of a three-part split is
// its third focus again.
test.each([
  [0, 'fullbody', 1, 'Cuerpo completo'],
  [2.6, 'fullbody', 3, 'Cuerpo completo'],
  [4, 'upperlower', 4, 'Tren inferior'],
  [7, 'ppl', 6, 'Pierna'],
])('%d days a week are a split of %s', (days, split, daysPerWeek, last) => {
  const week = weeklySplit({ days });
  expect(week).toMatchObject({ split, daysPerWeek });
  expect(week.sessions.at(-1)).toEqual({ day: daysPerWeek, focus: last });
});

test.each([
  ['chest', 'beginner', 'hypertrophy', 11],
  ['chest', 'advanced', 'hypertrophy', 20],
  ['chest', 'beginner', 'health', 8],
  ['back', 'advanced', 'hypertrophy', 23],
  ['triceps', 'advanced', 'hypertrophy', 18],
] as const)('%s of a %s for %s gets %i sets a week', (group, level, goalKey, sets) => {
  expect(targetVolume(landmarks[group], { level, goalKey })).toBe(sets);
});

test('what one trains with decides the exercises; a person without equipment is not sent to the gym', () => {
  const mid = library.groups.chest!.submuscles.mid!;
  // A count of 1 shows only the head of the list, so this tests the order as well as the filter.
  // Bands alone put the band exercise before the push-ups; "home" drops it, because a band must be
  // named. With nothing named, the barbell counts as being at hand.
  const picked = (equipment: string[]) => pickExercises(mid, equipment, 1)[0]?.name_es;
  expect([['home'], ['band'], ['gym'], ['bodyweight'], []].map(picked)).toEqual([
    'Flexiones',
    'Aperturas con banda',
    'Press de banca',
    'Flexiones',
    'Press de banca',
  ]);
  expect(normEquip(['bands', 'dumbbells'])).toEqual(['band', 'gym']);
  // Dumbbells belong to "gym", which stays, so the word is kept and "gym" isn't added beside it.
  // Bands belong to a place that wasn't chosen and go; "home" is covered by nothing kept and is
  // appended.
  expect(equipmentIn(['gym', 'home'], ['dumbbells', 'bands'])).toEqual(['dumbbells', 'home']);
});

test('a plan trains what was asked for, where it belongs, and spares what hurts', () => {
  const targets = [{ group: 'chest' }, { group: 'quads' }, { group: 'back' }];
  const plan = (bodyCare = {}) => buildWorkoutPlan({ days: 4, targets, bodyCare }, { library, landmarks });
  // Four days are two for the upper and two for the lower body, so 16 weekly sets of chest become
  // 8 a session and 14 of quads become 7. Back keeps its 18 in weeklyVolume, which is worked out
  // before muscles without exercises are dropped.
  const { weeklyVolume, sessions } = plan();
  expect(weeklyVolume).toEqual({ chest: 16, quads: 14, back: 18 });
  expect(sessions.map(({ blocks }) => blocks.map((block) => [block.group, block.setsPerSession]))).toEqual([
    [['chest', 8]],
    [['quads', 7]],
    [['chest', 8]],
    [['quads', 7]],
  ]);
  // A block takes one exercise from each submuscle and stops at two, so "low" no longer gets its
  // turn.
  expect(sessions[0]?.blocks[0]?.exercises.map(({ name, name_en }) => [name, name_en])).toEqual([
    ['Press inclinado', 'Press inclinado'],
    ['Press de banca', 'Press de banca'],
  ]);
  // Reducing caps the weekly sets at the maintenance amount before they are divided among the
  // sessions.
  expect(plan({ reduceGroups: ['chest'] }).sessions[0]?.blocks[0]?.setsPerSession).toBe(3);
  // Avoiding wins over reducing: the group leaves the targets before volumes are computed, while
  // careAdjustments still reports it under both. toMatchObject ignores further keys, so the volume
  // of back needn't be listed.
  expect(plan({ avoidGroups: ['chest'], reduceGroups: ['chest'] })).toMatchObject({
    weeklyVolume: { quads: 14 },
    careAdjustments: { avoided: ['chest'], reduced: ['chest'] },
  });
});

test.each([
  ['Sentadilla búlgara', 5],
  ['Jalón de tríceps', 2.5],
  ['Face pull', 1.25],
  ['Algo nuevo', 2.5],
])('%s grows by %d kg', (name, kg) => {
  // A name that matches no load step falls back to 2.5 kg.
  expect(incKgFor(name)).toBe(kg);
});

// The order of the checks matters. A missing set decides before progress is looked at, so a trend
// of 1 doesn't help the first row. An RPE of 9 leaves 10 − 9 = 1 repetition in reserve, short of
// the target 2, and 8 leaves exactly enough. An empty week has a trend of 0, which counts as no
// progress.
test.each([
  [{ targetSets: 4, completedSets: 3, e1rmTrend: 1 }, 'MISSED'],
  [{ e1rmTrend: 0.01, hitTopReps: true, avgRpe: 9, targetRir: 2 }, 'ON_TRACK'],
  [{ e1rmTrend: 0.01, hitTopReps: true, avgRpe: 8, targetRir: 2 }, 'CRUSHED'],
  [{}, 'GRIND'],
])('a week of %o was %s', (week, performance) => {
  expect(classifyPerformance(week)).toBe(performance);
});

test('whose doctor limits their exercise gets the next one of a muscle instead of pike push-ups', () => {
  // Called without an argument this passes undefined, for which buildWorkoutPlan uses its default
  // that leaves nothing out.
  const shoulders = (isLeftOut?: (name: string) => boolean) =>
    buildWorkoutPlan(
      { days: 3, equip: ['bodyweight'], targets: [{ group: 'shoulders' }], isLeftOut },
      { library: EXERCISE_LIBRARY, landmarks },
    ).sessions[0]!.blocks.flatMap(({ exercises }) => exercises.map(({ name }) => name));
  expect(shoulders()).toContain('Flexiones en pica');
  const gentle = shoulders(isHardOnHeart);
  expect(gentle).not.toContain('Flexiones en pica');
  // An empty list would also pass the check above; this makes sure that another exercise took the
  // place.
  expect(gentle.length).toBeGreaterThan(0);
});

/**
 * The spread comes last, so a given `limits` replaces the whole object; that is why the rows start
 * from NO_LIMITS and change one field.
 */
const trainee = (told: Partial<Trainee>) => notFor({ care: emptyBodyCare(), limits: NO_LIMITS, ...told });
const gentle = { ...NO_LIMITS, mustGoGently: true };

test.each([
  ['cardio', 'Correr 5 km', true],
  ['cardio', 'HIIT 20 min', true],
  ['cardio', 'Brisk walk 30 min', false],
  ['pilates', 'Movilidad de cadera y espalda 30 min', false],
  ['gym', 'Sentadilla con barra 3x5, Prensa 3x8', true],
  ['home', 'Bodyweight squat 3x12, Incline push-up 3x8', false],
])(
  'with an ill heart a doctor has to allow this first, and nobody is sent to it (%s, %s): %s',
  (type, exercises, expected) => {
    const limits = limitsOf({
      profile: null,
      miplanIntake: null,
      healthEvents: [{ id: 'h', type: 'condition', title: 'Infarto' } as HealthEvent],
    });
    const session = startSession({ type, exercises });
    expect(needsClearance(session, { care: emptyBodyCare(), limits })).toBe(expected);
    // The same session without limits needs no clearance, so the answer above comes from the
    // condition and not from the exercise alone.
    expect(needsClearance(session, { care: emptyBodyCare(), limits: NO_LIMITS })).toBe(false);
    const told = weekToTell({ mie: { type, exercises } }, { care: emptyBodyCare(), limits });
    // A day that needs clearance is told as rest, and another day keeps its type.
    expect(told.mie!.type).toBe(expected ? 'rest' : type);
  },
);

test.each<[title: string, expected: string]>([
  ['Knee replacement', ''],
  ['Gripe', 'Caminar 30 min'],
  ['Sprained ankle', 'Press militar 3x10, Nadar 20 min'],
  ['Esguince de muñeca', 'Press militar 3x10, Caminar 30 min, Correr 5 km, Nadar 20 min'],
])('after "%s" in Salud a notice and the home call to: %s', (title, expected) => {
  const healthEvents = [{ id: 'h', type: 'condition', title, whenISO: '2026-05-10' } as HealthEvent];
  // The day is passed in, two days after the event, so that the result doesn't depend on when the
  // test runs. weekToTell below gets the same day.
  const limits = limitsOf({ profile: null, miplanIntake: null, healthEvents }, '2026-05-12');
  const cardio = (exercises: string) => ({ type: 'cardio', exercises });
  const week = {
    mie: { type: 'home', exercises: 'Press militar 3x10' },
    jue: cardio('Caminar 30 min'),
    vie: cardio('Correr 5 km'),
    sab: cardio('Nadar 20 min'),
  };
  const told = weekToTell(week, { care: emptyBodyCare(), limits }, '2026-05-12');
  // Rest days add nothing, and going through WEEKDAYS keeps what is left in the order of the week.
  const called = WEEKDAYS.flatMap((day) =>
    told[day] && told[day].type !== 'rest' ? told[day].exercises : [],
  );
  expect(called.join(', ')).toBe(expected);
});

test.each<[string, Partial<Trainee>, string[], string[]]>([
  [
    'a bad wrist',
    { told: { injuries: ['wrist'] } },
    ['Flexiones', 'Plancha', 'Pike push-ups'],
    ['Sentadilla', 'Dead bug'],
  ],
  [
    'a bad lower back',
    { told: { injuries: ['lowerBack'] } },
    ['Peso muerto rumano', 'Barbell row', 'Press militar', 'Good morning con banda', 'Plank'],
    ['Sentadilla', 'Jalón al pecho', 'Seated cable row', 'Side plank', 'Dead bug'],
  ],
  [
    'a bad knee',
    { told: { injuries: ['knee'] } },
    ['Sentadilla con banda', 'Lunges'],
    ['Prensa', 'Leg curl', 'Puente de glúteo', 'Chair stands'],
  ],
  [
    'a pregnancy',
    { told: { isPregnant: true }, limits: { ...NO_LIMITS, isPregnant: true } },
    ['Glute bridge', 'Dead bug', 'Plancha', 'Press de banca'],
    ['Bird dog', 'Plancha lateral', 'Seated cable row', 'Bodyweight squat'],
  ],
  [
    'a bad shoulder',
    { told: { injuries: ['shoulder'] } },
    ['Overhead press', 'Jalón al pecho', 'Flexiones inclinadas'],
    ['Remo con mancuerna', 'Lunges'],
  ],
  [
    'a wheelchair',
    { limits: { ...NO_LIMITS, usesWheelchair: true } },
    ['Prensa', 'Puente de glúteo', 'Plank', 'Barbell row'],
    ['Press militar', 'Lat pulldown', 'Press Pallof', 'Curl con banda'],
  ],
  [
    'a beginner',
    { isBeginner: true },
    ['Flexiones', 'Push-up 3x8-12', 'Flexiones en pica', 'Single-leg deadlift'],
    ['Flexiones inclinadas', 'Kneeling close push-ups', 'Zancadas'],
  ],
  ['who must go gently', { limits: gentle }, ['Remo con barra', 'Fondos en silla'], ['Prensa', 'Plancha']],
  ['a chest that hurts', { limits: { ...NO_LIMITS, mustRest: true } }, ['Plancha', 'Prensa'], []],
  ['somebody trained', {}, [], ['Flexiones en pica', 'Peso muerto', 'Dominadas']],
])('%s: which exercises are not for them, in both languages', (_, told, unfit, fit) => {
  const isUnfit = trainee(told);
  // One comparison proves both lists: filter keeps the order, so the result equals `unfit` only if
  // each name in it is flagged and no name of `fit` is.
  expect([...unfit, ...fit].filter((name) => isUnfit(name))).toEqual(unfit);
  // The tool is given apart from the name here, as the library stores it. This doesn't use the
  // row, so it gives the same answer for each.
  expect(trainee({ limits: gentle })('Sentadilla', 'barbell')).toBe(true);
});

test.each([
  [['barbell'], ['Sentadilla', 'Remo con barra']],
  [['dumbbells'], ['Sentadilla goblet', 'Remo con mancuerna']],
  [
    ['machines', 'cables'],
    ['Prensa', 'Jalón al pecho'],
  ],
  [['bodyweight'], ['Sentadilla con peso corporal', 'Remo invertido bajo la mesa']],
])('with %j alone nobody is sent to other equipment', (equip, first) => {
  const plan = buildWorkoutPlan(
    { days: 3, equip, targets: [{ group: 'quads' }, { group: 'back' }] },
    { library: EXERCISE_LIBRARY, landmarks },
  );
  // Blocks keep the order of the targets, so the first name is for quads and the second for back.
  expect(plan.sessions[0]!.blocks.map(({ exercises }) => exercises[0]!.name)).toEqual(first);
});

// The number after a focus is how many muscles have a block that day. Legs on four days would fill
// only two, so the plan falls back to three full-body days. For the upper body, six days lose
// their two leg days and five lose one, which leaves four both times. Core doesn't count when
// deciding whether a day is filled.
test.each([
  ['legs', 4, ['glutes', 'quads', 'core'], ['Cuerpo completo 3', 'Cuerpo completo 3', 'Cuerpo completo 3']],
  ['the upper body', 6, ['chest', 'back', 'core'], ['Empuje 1', 'Tirón 2', 'Empuje 1', 'Tirón 2']],
  ['the upper body', 5, ['chest', 'back'], ['Empuje 1', 'Tirón 1', 'Empuje 1', 'Tirón 1']],
])('whoever trains only %s on %i days has none with crunches alone', (_, days, groups, expected) => {
  const targets = groups.map((group) => ({ group }));
  const plan = buildWorkoutPlan({ days, targets }, { library: EXERCISE_LIBRARY, landmarks });
  expect(plan.sessions.map(({ focus, blocks }) => `${focus} ${blocks.length}`)).toEqual(expected);
  const week = weekOfSessions(plan);
  // A weekday without an entry would count as training here, so days off have to be present with
  // the type "rest".
  expect(WEEKDAYS.filter((day) => week[day]?.type !== 'rest')).toHaveLength(expected.length);
});

test.each([
  [
    'strength',
    'Press militar 3-6, Elevación lateral con mancuernas 6-15, Crunch en polea 6-15, Press Pallof 6-15',
  ],
  [
    'endurance',
    'Flexiones en pica 6-15, Elevación lateral con botellas 15-25, Plancha 20-40 s, Plancha lateral 20-40 s',
  ],
] as const)('for %s only what can be done so has its repetitions', (goalKey, expected) => {
  const equip = goalKey === 'strength' ? ['gym'] : ['bodyweight'];
  const targets = ['shoulders', 'core'].map((group) => ({ group }));
  const week = weekOfSessions(
    buildWorkoutPlan({ days: 1, goalKey, equip, targets }, { library: EXERCISE_LIBRARY, landmarks }),
  );
  // buildWorkoutPlan gives each block the one range of the goal. The differing ranges within a
  // muscle, and the seconds for held exercises, are only set by weekOfSessions.
  expect(week.lun!.blocks!.map(({ name, reps }) => `${name} ${reps}`).join(', ')).toBe(expected);
});

test('volume moves between what helps and what one recovers from', () => {
  // 21 + 2 would be 23 and is held at 22; 8 − 1 would be 7 and is held at 8.
  expect([adaptVolume(21, 'CRUSHED', { mev: 8, mrv: 22 }), adaptVolume(8, 'MISSED', { mev: 8 })]).toEqual([
    22, 8,
  ]);
  // Six weeks start from min(4, 6 − 1) = 4 and fall in a straight line: 4, 3.2, 2.4, 1.6, 0.8, 0.
  // Rounding makes weeks three and four both 2.
  expect([1, 2, 3, 4, 5, 6].map((week) => targetRIR(week, 6))).toEqual([4, 3, 2, 2, 1, 0]);
});

// Week 4 reaches the default of four planned weeks. Two stalled weeks count only if recovery isn't
// reported as bad, and a joint ache of 2 is enough for mode B. Without a reason the mode is null
// too.
test.each([
  ['the last planned week', 4, {}, 'planned', 'A'],
  ['two weeks without progress and sore joints', 2, { jointAche: 2, stalledWeeks: 2 }, 'stall', 'B'],
  ['no progress for want of sleep', 2, { stalledWeeks: 2, recoveryOk: false }, null, null],
])('after %s', (_, week, signals, reason, mode) => {
  expect(needsDeload(week, signals)).toEqual({ deload: reason !== null, reason, mode });
});

test('the next week follows from this one', () => {
  const next = (weekIndex: number, chest: number) =>
    planNextWeek({ weekIndex, weeklyVolume: { chest } }, { chest: 'CRUSHED' }, { landmarks });
  // "CRUSHED" is given as a finished class and adds 2 sets. Week 2 of 4 leaves round(3 × 2 / 3) =
  // 2 repetitions in reserve.
  expect(next(1, 16)).toMatchObject({
    weekIndex: 2,
    weeklyVolume: { chest: 18 },
    targetRir: 2,
    notes: ['chest: +2 serie(s) (CRUSHED).'],
  });
  // 22 sets reach the most for chest, which brings on the deload before the planned week. The
  // volume is halved to 11 and the count of weeks starts again at 1.
  expect(next(2, 22)).toMatchObject({
    weekIndex: 1,
    weeklyVolume: { chest: 11 },
    deload: true,
    targetRir: 3,
  });
  expect(next(4, 16).notes[0]).toContain('Deload (planned)');
});

test('a focus is stored in Spanish and shown in either language', () => {
  // A focus without a translation is shown as it is stored, and null becomes an empty text.
  expect([focusLabelFor('Tirón', true), focusLabelFor('Otro', true), focusLabelFor(null, false)]).toEqual([
    'Pull',
    'Otro',
    '',
  ]);
});

test('the library has something for every muscle, at home, with a band and in the gym', () => {
  // Going through the landmarks includes a newly added muscle by itself. If the library has
  // nothing for it, the plan has no block, the length is undefined and the message names the
  // muscle and the equipment.
  for (const group of Object.keys(landmarks)) {
    for (const equip of [['home'], ['band'], ['gym']]) {
      const plan = buildWorkoutPlan(
        { days: 3, equip, targets: [{ group }] },
        { library: EXERCISE_LIBRARY, landmarks },
      );
      expect(plan.sessions[0]?.blocks[0]?.exercises.length, `${group} with ${equip}`).toBeGreaterThan(0);
    }
  }
});

test('the sessions of a plan become a week to train by, until somebody changes it', () => {
  const chest = { days: 3, equip: ['bodyweight'], targets: [{ group: 'chest' }] };
  const plan = buildWorkoutPlan(chest, { library, landmarks });
  const week = weekOfSessions(plan);
  expect(WEEKDAYS.map((day) => week[day]?.type)).toEqual([
    'home',
    'rest',
    'home',
    'rest',
    'home',
    'rest',
    'rest',
  ]);
  const sets = week.lun!.blocks!.map((block) => Number(block.sets));
  // In the week each exercise has a block of its own, so the sets of the muscle's session must be
  // shared out among them and not given to each in full.
  expect(sets.reduce((all, one) => all + one)).toBe(plan.sessions[0]!.blocks[0]!.setsPerSession);
  expect(isWeekOf(week, plan)).toBe(true);
  // The spread makes a copy, so only one day differs from the week that has just matched.
  expect(isWeekOf({ ...week, mie: { type: 'rest' } }, plan)).toBe(false);
});

/**
 * Names no equipment, which the engine takes as a gym.
 */
const wholeBody = (days: number) =>
  buildWorkoutPlan(
    { days, targets: Object.keys(landmarks).map((group) => ({ group })) },
    { library: EXERCISE_LIBRARY, landmarks },
  );

test.each([
  [90, 2, 10],
  [20, 3, 9],
])(
  'in %i minutes fits what is trained on %i days, and the week reaches %i muscles',
  (minutes, days, reached) => {
    // buildWorkoutPlan knows nothing of minutes; they are added to the finished plan, and
    // weekOfSessions makes the sessions fit.
    const week = weekOfSessions({ ...wholeBody(days), minutes });
    const workouts = WEEKDAYS.map((day) => week[day]?.blocks ?? []);
    for (const blocks of workouts) {
      // A set counts as 40 seconds of work plus its rest. With 60 seconds of rest that is 100
      // each, so 20 minutes would hold 12 sets.
      const seconds = blocks.reduce((all, { sets, restSec }) => all + Number(sets) * (40 + restSec), 0);
      expect(seconds).toBeLessThanOrEqual(minutes * 60);
    }
    // Counts different exercise names over the whole week, so repeating one on another day doesn't
    // help to reach the number.
    expect(new Set(workouts.flat().map(({ name }) => name)).size).toBeGreaterThanOrEqual(reached);
  },
);

test('the large muscles come first, held exercises have seconds, and a runner runs between', () => {
  // Core is asked for first although quads are expected first: the engine keeps the order of the
  // targets, and weekOfSessions puts the large muscle ahead.
  const plan = buildWorkoutPlan(
    {
      days: 1,
      goalKey: 'strength',
      equip: ['bodyweight'],
      targets: ['core', 'quads'].map((group) => ({ group })),
    },
    { library: EXERCISE_LIBRARY, landmarks },
  );
  const runner = {
    style: 'cardio',
    days: 3,
    minutes: 30,
    isBeginner: false,
    injuries: [],
    mayWalk: true,
    hasSeizures: false,
  };
  const between = betweenDays(runner)!;
  const week = weekOfSessions({ ...plan, between });
  // With runs between, the only strength session moves to Wednesday and the runs take Monday and
  // Friday.
  expect([week.lun?.focus, week.vie?.exercises]).toEqual(['Correr suave', 'Correr 30 min']);
  expect(week.mie?.blocks?.map(({ name, reps }) => [name, reps])).toEqual([
    ['Sentadilla con peso corporal', '6-15'],
    ['Zancadas', '6-15'],
    ['Plancha', '20-40 s'],
    ['Plancha lateral', '20-40 s'],
  ]);
  // The plan must carry the same `between` as the one that the week was made from.
  expect(isWeekOf(week, { ...plan, between })).toBe(true);
  // Each row changes the runner above in one or two points. A bad knee turns running into
  // swimming, but with seizures as well it becomes mobility. Somebody whose style is strength gets
  // nothing between.
  const kinds = [
    { isBeginner: true },
    { injuries: ['knee'] },
    { injuries: ['knee'], hasSeizures: true },
    { mayWalk: false },
    { style: 'strength' },
  ];
  expect(kinds.map((told) => betweenDays({ ...runner, ...told })?.kind)).toEqual([
    'walk',
    'swim',
    'mobility',
    'mobility',
    undefined,
  ]);
});

test('a week is still the plan’s after a change of language', () => {
  const plan = wholeBody(2);
  const week = weekOfSessions(plan);
  changeLang('en');
  // Shows that the language does change the week's content; without this the next check would
  // prove little.
  expect(weekOfSessions(plan)).not.toEqual(week);
  expect(isWeekOf(week, plan)).toBe(true);
  // The language outlives this test, and the Spanish texts expected elsewhere rely on it.
  changeLang('es');
});
