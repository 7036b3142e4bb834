/*
 * Runs the mood rules on small made-up histories: raw entries go through `readMoodEntry` first,
 * and the readers of a day, a trend or a long low then work on the result. The days and times are
 * written out, so the outcome doesn't hang on when the tests run.
 */
import { expect, test } from 'vitest';
import { isLowForLong, moodNow, moodOn, recentMoods, withMood } from './day';
import { type MoodEntry, readMoodEntry } from './record';

/**
 * The `!` holds only for entries with a readable day: without one `readMoodEntry` gives null.
 */
const read = (...entries: object[]) => entries.map((entry) => readMoodEntry({ ...entry })!);
const felt = (...scores: number[]): MoodEntry[] =>
  read(...scores.map((score, at) => ({ date: `2026-05-0${at + 1}`, score })));

// A score given as text becomes a number, and one beyond the scale is held at 5. Energy alone
// brings no face, since the emoji is derived from the score.
test.each([
  [
    'an entry of the assistant',
    { dateISO: '2026-05-12', score: '4', source: 'coach' },
    { date: '2026-05-12', score: 4, emoji: '🙂' },
  ],
  [
    'a check-in without a face',
    { date: '2026-05-12', energy: 2 },
    { date: '2026-05-12', energy: 2, emoji: '' },
  ],
  ['a score beyond the scale', { date: '2026-05-12', score: 9 }, { score: 5 }],
])('%s is read', (_, raw, expected) => {
  expect(readMoodEntry(raw)).toMatchObject(expected);
});

// Two records of the 12th go in and one comes out, hence the length of 2 together with the 11th.
// The new score replaces the 2, while the new tag joins the old one.
test('a face keeps the note, the tags and the energy of its day, whoever wrote them', () => {
  const moods = read(
    { date: '2026-05-11', score: 3 },
    { date: '2026-05-12', note: 'Café', tags: ['work'], energy: 4 },
    { dateISO: '2026-05-12', score: 2 },
  );
  const next = withMood(moods, '2026-05-12', { score: 5, tags: ['alcohol'] });
  expect(next).toHaveLength(2);
  expect(moodOn(next, '2026-05-12')).toMatchObject({
    score: 5,
    emoji: '😄',
    note: 'Café',
    energy: 4,
    tags: ['work', 'alcohol'],
  });
});

test.each([
  [[3, 3, 4, 3, 3, 2], 'down'],
  [[2, 2, 2, 4, 4, 4], 'up'],
  [[3, 3, 3], null],
  // A week that falls, though its last three days are alike.
  [[4, 4, 4, 4, 4, 4, 4, 2, 2, 2, 2, 3, 3, 3], 'down'],
])('moods %j go %s', (scores, trend) => {
  expect(recentMoods(felt(...scores)).trend).toBe(trend);
});

// The clock always stands on the 12th. A text without a time zone is read as local time, so the
// hours mean the same wherever this runs.
test.each([
  ['a bad evening goes on after midnight', { '2026-05-11': 1 }, '00:40', 1],
  ['until the next mood is noted', { '2026-05-11': 1, '2026-05-12': 4 }, '06:30', 4],
  ['or the morning is over', { '2026-05-11': 1 }, '14:10', null],
  ['a good one says nothing about the next day', { '2026-05-11': 5 }, '06:30', null],
])('%s', (_, scores, time, score) => {
  const moods = Object.entries(scores).map(([date, felt]) => readMoodEntry({ date, score: felt })!);
  expect(moodNow(moods, new Date(`2026-05-12T${time}`))).toBe(score);
});

test.each([
  ['two weeks of bad days', [2, 2, 1, 1, 2, 1, 2, 3, 3], true],
  ['a few bad days', [1, 1, 1, 1], false],
  ['days that are so-so', [2, 3, 2, 3, 2, 3, 2, 3, 2], false],
])('%s need a doctor: %s', (_, scores, isLow) => {
  expect(isLowForLong(felt(1, ...scores), '2026-05-12')).toBe(isLow);
});
