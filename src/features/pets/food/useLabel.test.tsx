// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useLabel } from './useLabel';

vi.mock('#/services/petProduct', () => ({ lookupPetProduct: () => Promise.resolve(null) }));

test('a list that is being copied survives a closed app, and is shown for no other bag', async () => {
  vi.useFakeTimers();
  const later = () => act(() => vi.advanceTimersByTimeAsync(1000));
  const open = async () => {
    const opened = renderHook(useLabel);
    await later();
    return opened;
  };
  const first = await open();
  await act(() => first.result.current.scan('8410700021458'));
  act(() => first.result.current.write('cordero, arroz'));
  first.unmount();

  const again = await open();
  act(() => again.result.current.type());
  expect(again.result.current).toMatchObject({
    typed: 'cordero, arroz',
    asking: expect.stringContaining('8410700021458'),
  });
  await act(() => again.result.current.scan('8410700021458'));
  expect(again.result.current.typed).toBe('cordero, arroz');
  await act(() => again.result.current.scan('3254560000018'));
  expect(again.result.current.typed).toBe('');
});
