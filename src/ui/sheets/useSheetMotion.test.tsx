// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { useSheetMotion } from './useSheetMotion';

afterEach(() => void vi.useRealTimers());

test('a sheet that is dragged while it closes disappears, and one that is opened again stays', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook((isOpen: boolean) => useSheetMotion(isOpen, 400), {
    initialProps: true,
  });
  const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
  pass(1000);
  rerender(false);
  pass(50);
  rerender(true);
  pass(1000);
  expect(result.current.shown).toBe(true);
  rerender(false);
  pass(50);
  act(() => result.current.shift.setValue(30));
  pass(1000);
  expect(result.current.shown).toBe(false);
});
