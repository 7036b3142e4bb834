/*
 * Pins which kind of exercise a name or muscle stands for, what energy it takes, and how logged
 * sessions add up to the energy earned on a calendar day.
 */
import { expect, test } from 'vitest';
import type { WorkoutSession } from '#/rules/training/record';
import { caloriesForExercise, earnedKcalForDay, exerciseType, loggedSessionCalories } from './exerciseEnergy';

// Walks grow with their minutes: 20, 30 and 40 give 67, 100 and 133. "1,5 h" is an hour and a
// half, and a run without a time gets a tenth of its 560. A word for running outweighs the
// treadmill, which alone counts as walking.
test.each([
  [{ name: 'Sentadilla', setsReps: '4x8', rest: '90s' }, 'strength', 35],
  [{ name: 'Caminata 30 min' }, 'walk', 100],
  [{ name: 'Plancha', setsReps: '3 series' }, 'strength', 19],
  [{ name: 'Correr 1,5 h' }, 'cardio', 560],
  [{ name: 'Cinta 20 min' }, 'walk', 67],
  [{ name: 'Caminadora 40 min' }, 'walk', 133],
  [{ name: 'Correr en cinta' }, 'cardio', 56],
  [{ name: 'Trotar en la caminadora' }, 'cardio', 56],
  [{ name: 'Estiramientos de isquios' }, 'mobility', 6],
  [{ name: 'Burpees', sessionType: 'hiit' }, 'cardio', 56],
  // Words are words, and what is lifted is no cardio.
  [{ name: 'Crunch abdominal', setsReps: '3x15' }, 'strength', 23],
  [{ name: 'Remo con barra' }, 'strength', 27],
  [{ name: 'Remo' }, 'cardio', 56],
  [{ name: 'Walking lunges' }, 'strength', 27],
  [{ name: 'Extensión de tríceps con cuerda' }, 'strength', 27],
  [{ name: 'Sprints de 100 m' }, 'cardio', 56],
  [{ muscle: 'Core' }, 'strength', 0],
])('%j is %s and takes %i kcal', (exercise, kind, kcal) => {
  expect(exerciseType(exercise)).toBe(kind);
  expect(caloriesForExercise(exercise, 80)).toBe(kcal);
});

test('a day earns what was measured of its sessions, or what their sets tell', () => {
  const set = (reps: number) => ({ weightKg: 60, reps, rpe: null });
  const session: WorkoutSession = {
    id: 's',
    dayKey: 'sab',
    focus: 'Pecho',
    durationMin: 40,
    date: '2026-03-07T23:30:00.000Z',
    entries: [{ name: 'Press banca', restSec: 120, sets: [set(10), set(8), set(0)] }],
  };
  expect(loggedSessionCalories(session, 70)).toBe(26);
  // The measured 310.4 replaces the estimate for the second session, so the day has 26 + 310.4,
  // rounded to 336. The third has no readable date and counts for no day.
  const log = [session, { ...session, kcal: 310.4 }, { ...session, date: 'once' }];
  // Half past midnight in Madrid.
  expect(earnedKcalForDay(log, 70, '2026-03-08')).toBe(336);
  // The stored text says the 7th, but days are counted in local time.
  expect(earnedKcalForDay(log, 70, '2026-03-07')).toBe(0);
});
