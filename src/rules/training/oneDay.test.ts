import { expect, test } from 'vitest';
import {
  comingDate,
  editedDay,
  editedOnce,
  nextWorkout,
  readExercisePlan,
  restedWeek,
  resumedWeek,
  toggleDayCompleted,
  trainedDays,
  withTicksOf,
  withUsualDays,
} from './day';
import { restedDays, weekdaysFrom } from './weekdays';

const legs = { type: 'gym', focus: 'Pierna', duration: 60, exercises: 'Sentadilla 4x8' };
const soft = { type: 'pilates', focus: 'Movilidad suave', duration: 20, exercises: '' };
const [tuesday, wednesday] = ['2026-05-12', '2026-05-13'];

test('a week that has to rest keeps its workouts, and they come back', () => {
  const rested = restedWeek({ mar: legs, jue: { type: 'rest' } }, undefined, tuesday);
  expect(readExercisePlan(JSON.parse(JSON.stringify(rested)))).toMatchObject({
    mar: { type: 'rest', onlyOn: tuesday, usual: legs },
  });
  expect(resumedWeek(rested)).toEqual({ mar: legs, jue: { type: 'rest' } });
});

test('a softer workout holds for its day; after it the usual one is back, and its tick stays', () => {
  const adjusted = { mar: editedOnce(editedOnce(legs, soft, tuesday), { duration: 15 }, tuesday) };
  expect(adjusted.mar).toMatchObject({ focus: 'Movilidad suave', duration: 15 });
  const stored = readExercisePlan(JSON.parse(JSON.stringify(adjusted)));
  expect(withUsualDays(stored, tuesday)).toBe(stored);
  expect(withUsualDays(stored, wednesday)).toEqual({ mar: legs });
  const tick = { completed: true, completed_at: '2026-05-12T18:00:00.000Z' };
  expect(withUsualDays({ mar: { ...stored.mar, ...tick } }, wednesday)).toEqual({
    mar: { ...legs, ...tick },
  });
  expect(withUsualDays({ mar: editedOnce(undefined, soft, tuesday) }, wednesday)).toEqual({});
});

test('a ticked workout is still known weeks later, and a tick that is taken back isn’t', () => {
  const ticks = ['2026-04-28', '2026-05-05', tuesday].map((day) => new Date(`${day}T12:00`));
  const week = ticks.reduce(
    (plan, at) => toggleDayCompleted(plan, 'mar', at),
    readExercisePlan({ mar: legs }),
  );
  const next = withTicksOf(readExercisePlan(JSON.parse(JSON.stringify(week))), { mar: soft }, tuesday);
  expect(trainedDays([], next)).toEqual(['2026-04-28', '2026-05-05', tuesday]);
  expect(trainedDays([], toggleDayCompleted(next, 'mar', ticks[2]))).toEqual(['2026-04-28', '2026-05-05']);
});

test('the next workout is the first that isn’t done, and next week’s counts anew', () => {
  const done = { ...legs, completed: true, completed_at: '2026-05-12T18:00:00.000Z' };
  expect(nextWorkout({ mie: legs, vie: soft }, tuesday)).toBe('mie');
  expect(nextWorkout({ mie: done, vie: soft }, tuesday)).toBe('vie');
  expect(nextWorkout({ lun: done, mie: { type: 'rest' } }, tuesday)).toBe('lun');
  expect(nextWorkout({ mar: legs }, tuesday)).toBeNull();
});

test('what somebody types on that day for every week stays', () => {
  const typed = editedDay(editedOnce(legs, soft, tuesday), { exercises: 'Remo 3x10' });
  expect(withUsualDays({ mar: typed }, wednesday).mar).toMatchObject({ exercises: 'Remo 3x10' });
});

test('another week is taken whole, and what was trained this week stays ticked', () => {
  const tick = { completed: true, completed_at: '2026-05-11T18:00:00.000Z' };
  const old = {
    lun: { ...legs, ...tick },
    mar: { ...legs, completed: true, completed_at: '2026-05-05T10:00:00Z' },
  };
  const next = { mar: soft, vie: legs };
  expect(withTicksOf(old, next, '2026-05-15')).toMatchObject({ ...next, lun: { type: 'rest', ...tick } });
});

test('a weekday is meant as it comes next, and added workouts leave rest between', () => {
  expect([comingDate('mar', tuesday), comingDate('lun', tuesday)]).toEqual([tuesday, '2026-05-18']);
  expect(weekdaysFrom('sab')).toEqual(['sab', 'dom', 'lun', 'mar', 'mie', 'jue', 'vie']);
  expect(restedDays(['mar', 'jue', 'vie', 'sab', 'dom'], ['lun', 'mie'], 1)).toEqual(['vie']);
  expect(restedDays(weekdaysFrom('mar'), [], 3)).toHaveLength(3);
});
