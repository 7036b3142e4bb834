import { expect, test, vi } from 'vitest';
import { onNewDay } from './newDay';

test('a new day is noticed at midnight, after a sleep, and when the clock is set back', () => {
  vi.useFakeTimers({ now: new Date('2026-05-12T23:59:50') });
  const run = vi.fn();
  const stop = onNewDay(run);
  vi.advanceTimersByTime(9_999);
  expect(run).toHaveBeenCalledTimes(0);
  vi.advanceTimersByTime(1);
  expect(run).toHaveBeenCalledTimes(1);
  for (const now of ['2026-05-14T08:00:00', '2026-05-12T08:00:00']) {
    vi.setSystemTime(new Date(now));
    vi.advanceTimersByTime(60_000);
  }
  expect(run).toHaveBeenCalledTimes(3);
  stop();
  vi.advanceTimersByTime(86_400_000);
  expect(run).toHaveBeenCalledTimes(3);
});
