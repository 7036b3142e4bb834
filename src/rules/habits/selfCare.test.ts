import { expect, test } from 'vitest';
import { isStepDone } from './selfCare';

// Today is 12 May. A tick at 00:20 counts for the evening before; a weekly one holds at six days
// and lapses at seven. "daily" is no known routine and falls back to daily care.
test.each([
  ['face_night', '2026-05-12T21:50:00', true],
  ['face_night', '2026-05-11T23:59:00', false],
  ['face_night', '2026-05-12T00:20:00', false],
  ['face_night', '2026-05-13T00:20:00', true],
  ['body_weekly', '2026-05-06T20:00:00', true],
  ['body_weekly', '2026-05-05T20:00:00', false],
  ['daily', '2026-05-11T20:00:00', false],
  ['', '2026-05-01T20:00:00', true],
])('a step of «%s» ticked at %s: %s', (routine, done_at, isDone) => {
  expect(isStepDone({ routine, done: true, done_at }, '2026-05-12')).toBe(isDone);
});
