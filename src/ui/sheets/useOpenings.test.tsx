// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { useDayOpened } from './useOpenings';

afterEach(() => void vi.useRealTimers());

test('a sheet saves for the day on which it was opened, unless it was left open overnight', () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 11, 9) });
  const { result, rerender } = renderHook(useDayOpened, { initialProps: null as string | null });
  const at = (now: Date, open: string | null) =>
    act(() => {
      vi.setSystemTime(now);
      vi.advanceTimersByTime(60_000);
      rerender(open);
    });
  at(new Date(2026, 4, 12, 23, 55), 'dinner');
  at(new Date(2026, 4, 13, 0, 5), 'dinner');
  expect(result.current).toBe('2026-05-12');
  at(new Date(2026, 4, 13, 8), 'dinner');
  expect(result.current).toBe('2026-05-13');
  at(new Date(2026, 4, 13, 23, 55), null);
  at(new Date(2026, 4, 14, 0, 5), 'breakfast');
  expect(result.current).toBe('2026-05-14');
});
