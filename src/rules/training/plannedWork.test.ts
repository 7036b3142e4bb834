import { expect, test } from 'vitest';
import { exerciseNames, exerciseVolume, splitKcal, workoutKcal } from './energy';
import { buildYouTubeQuery, termsForExercise } from './terms';
import { trainerPlanToWeek } from './trainerWeek';

test.each([
  ['Sentadilla 4x8', 32],
  ['Press banca 3x8-12', 30],
  ['3 series de 12 repeticiones', 36],
  ['Plancha 1,5 min', 4.5],
  ['Caminar', 1],
])('%s is %d of work', (text, work) => {
  expect(exerciseVolume(text)).toBe(work);
});

test('the energy of a day is shared out to the last calorie', () => {
  expect(splitKcal(['Sentadilla 4x8', 'Plancha 1 min', 'Caminar'], 100)).toEqual([89, 8, 3]);
  expect(splitKcal(['a', 'b', 'c'], 100)).toEqual([34, 33, 33]);
  expect(splitKcal([], 100)).toEqual([]);
  expect(exerciseNames({ exercises: 'Press 62,5 kg 3x8,Remo 3x8, Plancha' })).toEqual([
    'Press 62,5 kg 3x8',
    'Remo 3x8',
    'Plancha',
  ]);
  expect([workoutKcal('gym', 45, 70), workoutKcal('rest', 45, 70)]).toEqual([210, 0]);
});

test('a trainer’s days fill the week from Monday on, and what they left free is rest', () => {
  const squat = { name: 'Squat', sets: 4, reps: '8-10', restSec: 90 };
  const days = [
    { focus: 'Legs', durationMin: 200, exercises: [squat, 'Walk'] },
    'x',
    { day: 'Tue', exercises: [] },
  ];
  const week = trainerPlanToWeek({ days }, { equipment: ['bodyweight'] });
  expect(week.lun).toMatchObject({
    type: 'home',
    duration: 20,
    exercises: 'Squat 4x8-10, Walk',
    focus: 'Legs',
  });
  expect(week.lun!.blocks).toEqual([
    { name: 'Squat', sets: '4', reps: '8-10', rpe: '', restSec: 90, source: 'plan' },
  ]);
  expect([week.mar!.focus, week.mar!.duration, week.mie!.type, '__meta' in week]).toEqual([
    'Tue',
    35,
    'rest',
    false,
  ]);
});

test('a beginner is told the words on a card, and shown the exercise in their language', () => {
  const card = { name: 'Press AMRAP', restSec: 90, sets: [{ repsTarget: '3-1-1' }] };
  expect(termsForExercise(card, false).map(({ key }) => key)).toEqual([
    'series',
    'reps',
    'descanso',
    'tempo',
    'amrap',
  ]);
  expect(decodeURIComponent(buildYouTubeQuery('Zancadas búlgaras', 'es'))).toBe('sentadilla bulgara tecnica');
  expect(decodeURIComponent(buildYouTubeQuery('Hollow hold', 'en'))).toBe('Hollow hold proper form');
});
