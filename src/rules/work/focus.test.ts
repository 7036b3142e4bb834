import { expect, test } from 'vitest';
import { MINUTE } from '#/core/days';
import { endEarly, followClock, msLeft, pauseOrResume, startBlock } from './focus';
import { NO_RUN } from './record';

const after = (minutes: number) => new Date(Date.parse('2026-05-12T09:00') + minutes * MINUTE);
const block = startBlock(NO_RUN, after(0));

test.each([
  ['while it runs', 74, 'work', null],
  ['a block has its break', 76, 'rest', 75],
  ['and after that nothing runs, however long the app was closed', 600, null, 75],
])('by the clock alone: %s', (_, minutes, phase, counted) => {
  const { run, done } = followClock(block, after(minutes));
  expect([run.phase, done?.minutes ?? null]).toEqual([phase, counted]);
});

test('a block that crosses midnight counts on the day on which it ended', () => {
  const late = startBlock(NO_RUN, new Date('2026-05-12T23:30'));
  expect(followClock(late, after(24 * 60)).done).toEqual({ day: '2026-05-13', minutes: 75, sessions: 1 });
});

test('a block that is ended the morning after its pause counts on the day of the pause', () => {
  const paused = pauseOrResume(
    startBlock(NO_RUN, new Date('2026-05-12T22:00')),
    new Date('2026-05-12T23:00'),
  );
  expect(endEarly(paused, null, new Date('2026-05-13T08:00')).done).toMatchObject({
    day: '2026-05-12',
    minutes: 60,
  });
});

test('a pause moves the end on by as long as it takes', () => {
  const paused = pauseOrResume(block, after(15));
  expect(followClock(paused, after(500)).run).toBe(paused);
  expect(msLeft(pauseOrResume(paused, after(100)), after(100))).toBe(60 * MINUTE);
});

test.each([
  [0.5, null],
  [20, { minutes: 20, sessions: 0 }],
  [40, { minutes: 40, sessions: 1 }],
])('left after %d minutes', (minutes, done) => {
  const left = endEarly(block, 'rest', after(minutes));
  expect(left.done && { minutes: left.done.minutes, sessions: left.done.sessions }).toEqual(done);
  expect(left.run).toMatchObject({ phase: 'rest', endsAt: after(minutes + 33).getTime() });
});
