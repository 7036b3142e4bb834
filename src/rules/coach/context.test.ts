/*
 * Pins down the edges of the coach's context: the mood trend, the quadrant and the budget flag by
 * a table each, then the whole object built from one state. Dates count back from a fixed day, so
 * the clock doesn't change the results.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readHabit } from '#/rules/habits/habit';
import { readGoal } from '#/rules/habits/record';
import { readMoodEntry } from '#/rules/mood/record';
import { _budgetFlags, _moodQuadrant, _moodTrend, buildCoachContext } from './context';

const today = '2026-06-10';
const moods = (...scores: [ago: number, score: number][]) =>
  scores.map(([ago, score]) => readMoodEntry({ date: addDays(today, -ago), score })!);

// Ages 0 to 6 are the last week, 7 to 13 the week before. A mean of 3.4 against 3 counts as
// better, 3.33 against 3 doesn't, and a mood 14 days old falls outside both.
test.each([
  ['better by half a point', moods([0, 4], [6, 4], [7, 3], [13, 4]), 'improving'],
  ['better by four tenths', moods([0, 3], [1, 3], [2, 3], [3, 4], [4, 4], [8, 3]), 'improving'],
  ['nearly the same', moods([0, 3], [1, 3], [2, 4], [8, 3]), 'stable'],
  ['worse', moods([1, 2], [2, 3], [8, 3]), 'declining'],
  ['nothing to compare with', moods([1, 1], [14, 5]), 'stable'],
])('two weeks of moods, %s', (_, entries, trend) => {
  expect(_moodTrend(entries, today)).toBe(trend);
});

test.each([
  [2, 'Mucho estrés en el trabajo', 'lowMoodHighArousal'],
  [2, 'Cansada', 'lowMoodLowArousal'],
  [2.5, 'stress', 'neutral'],
  [4, 'stress', 'positive'],
  [null, 'stress', 'neutral'],
])('a mood of %s with "%s" is %s', (score, note, quadrant) => {
  expect(_moodQuadrant(score, note)).toBe(quadrant);
});

// The shares are 0.7, 0.85 and 1, so a share right on a limit already gets the stricter flag.
test.each([
  ['much is left', 400, 300, 1000, { flag: 'under', pressure: false }],
  ['the open bills take nearly all of it', 400, 450, 1000, { flag: 'near', pressure: true }],
  ['the bills need more than is left', 400, 600, 1000, { flag: 'over', pressure: true }],
  ['nobody knows what there is', 400, 0, 0, { flag: 'unknown', pressure: false }],
])('money in a month in which %s', (_, totalSpent, committedThisMonth, availBase, expected) => {
  expect(_budgetFlags({ totalSpent, committedThisMonth, availBase })).toEqual(expected);
});

test('the coach sees figures and titles, never a note', () => {
  const habit = (name: string, ...ago: number[]) =>
    readHabit({ name, dates: ago.map((days) => addDays(today, -days)) })!;
  const felt = { dateISO: today, score: 1, note: 'Agobiada por Luis', emoji: '😣' };
  // The mood of 20 days ago is past the 14-day window, so 4 and 1 average 2.5. The blank user name
  // gives way to the profile's, trimmed. The note shows only through the quadrant, which "agobi"
  // decides.
  const context = buildCoachContext(
    {
      user: { name: ' ' },
      profile: { name: 'Ana ' },
      mood: [...moods([20, 1], [3, 4]), readMoodEntry(felt)!],
      habits: [habit('Leer', 0, 1, 2), habit('Correr', 0), habit('Pintar')],
      goals: [readGoal({ title: 'Maratón' })!],
    },
    today,
  );
  expect(context).toEqual({
    name: 'Ana',
    lang: 'es',
    mood: { avg: 2.5, count: 2, trend: 'stable', todayScore: 1, todayEmoji: '😣' },
    budget: { flag: 'unknown', pressure: false },
    habits: { doneToday: 2, dueToday: 3, ratio: 0.67, bestStreak: 3 },
    goals: ['Maratón'],
    quadrant: 'lowMoodHighArousal',
  });
  // With no habit due the ratio is null; 0 would mean that none of the due ones was done.
  expect(buildCoachContext({}, today).habits.ratio).toBeNull();
  const goals = ['Perder 5 kg', 'Leer'].map((title) => readGoal({ title })!);
  expect(buildCoachContext({ goals, limits: { keepsWeight: true } }, today).goals).toEqual(['Leer']);
});
