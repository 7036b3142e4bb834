// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { type Told, useNewest } from './useNewest';

/** A request that the test answers. */
function asked<T>() {
  let [answer, fail] = [(_: T) => {}, (_: Error) => {}];
  const reply = new Promise<T>((resolve, reject) => {
    [answer, fail] = [resolve, reject];
  });
  return { question: () => reply, answer, fail };
}

test('only the newest request gets its answer, and busy ends even if it fails', async () => {
  const { result } = renderHook(useNewest);
  const [first, second] = [asked<string>(), asked<string>()];
  let told: (Told<string> | null)[] = [];
  await act(async () => {
    const both = [result.current.ask(first.question), result.current.ask(second.question)];
    first.answer('late');
    second.fail(new Error('offline'));
    told = await Promise.all(both);
  });
  expect(told).toEqual([null, { problem: new Error('offline') }]);
  expect(result.current.busy).toBe(false);
});

test('an answer that arrives after unmounting is ignored', async () => {
  const { result, unmount } = renderHook(useNewest);
  const { question, answer } = asked<string>();
  let signal: AbortSignal | undefined;
  const told = act(() =>
    result.current.ask((own) => {
      signal = own;
      return question();
    }),
  );
  unmount();
  answer('late');
  expect(await told).toBeNull();
  expect(signal?.aborted).toBe(true);
});
