// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useGradualList } from './useGradually';

test('a part that is drawn stays, whatever is put before it later', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook((parts: string[]) => useGradualList(parts, (part) => part), {
    initialProps: ['meals', 'widgets', 'weather'],
  });
  const drawNext = () => act(() => vi.runAllTimers());
  expect(result.current).toEqual({ drawn: ['meals'], isWhole: false });
  drawNext();
  rerender(['agenda', 'meals', 'weather', 'widgets']);
  expect(result.current).toEqual({ drawn: ['agenda', 'meals', 'widgets'], isWhole: false });
  for (let step = 0; step < 4; step++) drawNext();
  rerender(['mood', 'agenda', 'meals', 'weather', 'widgets']);
  expect(result.current).toEqual({ drawn: ['mood', 'agenda', 'meals', 'weather', 'widgets'], isWhole: true });
  vi.useRealTimers();
});
