import { expect, test } from 'vitest';
import { readExercisePlan } from '#/rules/training/day';
import type { Want } from './owners';
import { exerciseReminders } from './training';

// A Tuesday.
const now = new Date(2026, 4, 12, 12);
const clock = { hour: 9, minute: 30 };
const said = (wants: Want[]) => wants.slice(0, 3).map(({ part, request }) => `${part} ${request.body}`);

test('a workout that is done today is reminded of next week', () => {
  const gym = { type: 'gym', focus: 'Pierna' };
  const done = { ...gym, completed: true, completed_at: now.toISOString() };
  expect(said(exerciseReminders(readExercisePlan({ mar: done, mie: gym }), clock, now))).toEqual([
    '2026-05-13 Pierna',
    '2026-05-19 Pierna',
    '2026-05-20 Pierna',
  ]);
});

test('a workout that was done a day early is only reminded of in its next week', () => {
  const mie = { type: 'gym', focus: 'Pierna', completed: true, completed_at: now.toISOString() };
  expect(said(exerciseReminders(readExercisePlan({ mie }), clock, now))).toEqual(['2026-05-20 Pierna']);
});

test('a workout that is for one day only is reminded of on that day, and the usual one a week later', () => {
  const jue = { type: 'yoga', focus: 'Yoga', onlyOn: '2026-05-14', usual: { type: 'gym', focus: 'Pierna' } };
  expect(said(exerciseReminders(readExercisePlan({ jue }), clock, now))).toEqual([
    '2026-05-14 Yoga',
    '2026-05-21 Pierna',
  ]);
});

test('nobody whose heart bears no strain is sent to a run', () => {
  const week = readExercisePlan({
    mie: { type: 'cardio', focus: 'Correr 5 km' },
    jue: { type: 'cardio', focus: 'Caminar' },
  });
  expect(said(exerciseReminders(week, clock, now, { mustNotMoveMore: true }))[0]).toBe('2026-05-14 Caminar');
});
