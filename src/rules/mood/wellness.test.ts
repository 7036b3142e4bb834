/*
 * Checks what the daily coach says, and which sections a page shows for somebody's interests. Most
 * tests lay a few values over an empty wellness state, hand it over with an hour and flags, and
 * compare the Spanish sentence word for word, so a changed translation fails here as well as a
 * changed rule.
 */
import { expect, test } from 'vitest';
import { buildWellnessState } from '#/rules/health/wellnessState';
import { defaultSectionLayout } from '#/rules/profile/sectionLayout';
import { arrangeByInterests } from './intake';
import { coachLine, coachWords } from './wellness';

const EMPTY = buildWellnessState({});
type Part = { [Key in keyof typeof EMPTY]?: Partial<(typeof EMPTY)[Key]> };
/**
 * Merges one level deep: a section that `part` leaves out keeps its empty values, and a top-level
 * value that is no object can't be overridden.
 */
const state = (part: Part) =>
  Object.fromEntries(
    Object.entries(EMPTY).map(([key, value]) => [
      key,
      typeof value === 'object' ? { ...value, ...(part[key as keyof Part] as object) } : value,
    ]),
  ) as typeof EMPTY;

/**
 * Enough for praise: 7.4 is at least 7 hours, and a debt of 1 is below DEBT_HOURS.
 */
const slept = { loggedToday: true, avgHours: 7.4, debtHours: 1 };

// The streak of 9 would earn praise too, but only the first two parts are said. A debt of exactly
// 3 already counts as too little sleep.
test.each([
  ['nothing is known', state({}), 'calm', /^Veamos cómo estás hoy.*minuto de respiración/],
  [
    'all is well',
    state({ sleep: slept, meds: { total: 1 }, habits: { total: 1, bestStreak: 9 } }),
    '',
    /^Dormiste bien y tu medicación va al día\. Lo demás va en orden\.$/,
  ],
  [
    'something is left to do',
    state({ sleep: { ...slept, debtHours: 3 }, exercise: { planned: true } }),
    'x',
    /^Hoy te falta moverte un poco y descansar más\.$/,
  ],
])('the coach, when %s', (_, known, goal, line) => {
  expect(coachLine(known, { goal, hour: 17 })).toMatch(line);
});

// Each row closes another way to the advice. In the last one a habit is pending, but
// `isMovePending` stays as in the empty state.
test.each([
  ['at night', { hour: 23 }, { exercise: { planned: true } }],
  ['on a day of rest', { hour: 17, hasMoved: true }, { exercise: { planned: true } }],
  ['on a bad day', { hour: 17, isBadDay: true }, { exercise: { planned: true } }],
  ['for who only has to read', { hour: 17 }, { habits: { total: 1, pendingToday: 1 } }],
])('nobody is told to move %s', (_, options, known) => {
  expect(coachWords(state(known), options).open).toBeNull();
});

test('nobody is told in the morning to move, nor to sleep more once that was put off', () => {
  const known = state({ sleep: { ...slept, debtHours: 3 }, exercise: { planned: true } });
  expect(coachWords(known, { hour: 7 }).open).toBe('Hoy te falta descansar más.');
  expect(coachWords(known, { hour: 7, isSleepPutOff: true }).open).toBeNull();
});

test('nobody who feels bad is told that all is well', () => {
  // The good night is still praised; the bad day removes the calming sentence behind it and makes
  // `isWell` false, though the debt is only 1.
  const { others, isWell } = coachWords(state({ sleep: slept }), { hour: 10, isBadDay: true });
  expect([others, isWell]).toEqual(['Dormiste bien.', false]);
});

test('nobody who has missed a dose is told that all were taken', () => {
  const known = state({ sleep: slept, meds: { total: 1 } });
  expect(coachWords(known, { hour: 10, isDoseMissed: true }).others).toBe(
    'Dormiste bien. Lo demás va en orden.',
  );
});

test('who has to rest isn’t told to move', () => {
  const known = state({ sleep: { ...slept, debtHours: 3 }, exercise: { planned: true } });
  // Resting also silences the wish that belongs to the goal "fitness", so nothing may follow this
  // sentence.
  expect(coachLine(known, { goal: 'fitness', isResting: true, hour: 17 })).toBe(
    'Hoy te falta descansar más.',
  );
});

test('the page keeps in sight what somebody cares about', () => {
  const layout = defaultSectionLayout('bienestar');
  expect(arrangeByInterests({ reminders: ['meds'] }, layout)).toBe(layout);
  const next = arrangeByInterests({ focusAreas: ['sleep'], reminders: ['meds'] }, layout);
  const shown = next.filter(({ visible }) => visible).map(({ id }) => id);
  expect(shown).toEqual(expect.arrayContaining(['health-summary', 'my-routines', 'meds', 'sleep']));
  expect(shown).not.toContain('journal');
  // Arranging twice must return the very same array, not an equal copy.
  expect(arrangeByInterests({ focusAreas: ['sleep'], reminders: ['meds'] }, next)).toBe(next);
});
