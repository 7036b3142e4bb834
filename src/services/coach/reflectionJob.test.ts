import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE } from '#/core/days';
import { getCoachJournal } from './dailyCoach';
import { reconcileReflectionJob, reflecting, reflectionFlag } from './reflecting';
import { runReflectionJob } from './reflectionJob';

let write: (text: string) => void;
vi.mock('#/services/ai/prompts/reflection', () => ({
  aiReflection: () =>
    new Promise<string>((resolve) => {
      write = resolve;
    }),
}));
vi.mock('#/services/speech', () => ({ synthesizeToFile: async (_: string, name: string) => `kept/${name}` }));

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 4, 12, 8) }));
afterEach(() => void vi.useRealTimers());

test('a reflection may take its time: nobody begins a second one, and it lies in the journal with its sound', async () => {
  const startedAt = Date.now();
  const job = runReflectionJob({ shareable: true });
  await vi.advanceTimersByTimeAsync(4 * MINUTE);
  expect(await runReflectionJob({})).toEqual({ ok: false, reason: 'inFlight' });
  expect(await reconcileReflectionJob()).toBe(true);
  // What another window would read.
  expect(Date.now() - (reflectionFlag.peek()?.aliveAt ?? 0)).toBeLessThan(MINUTE);
  write('Respira.');
  const audioUri = `kept/refl_${startedAt}`;
  expect(await job).toEqual({ ok: true, text: 'Respira.', audioUri, shareable: true });
  expect(await getCoachJournal()).toMatchObject([
    { kind: 'reflection', text: 'Respira.', audioUri, shareable: true },
  ]);
  expect([await reflectionFlag.get(), reflecting.peek()]).toEqual([null, 'nobody']);
});

test('one that ended with the app is forgotten, and the next may begin', async () => {
  vi.setSystemTime(new Date(2026, 4, 13, 8));
  const lost = { startedAt: Date.now() - 1000, dayKey: '2026-05-13' };
  await reflectionFlag.set(lost);
  expect(await runReflectionJob({})).toEqual({ ok: false, reason: 'inFlight' });
  expect(await reflectionFlag.get()).toEqual(lost);
  vi.setSystemTime(Date.now() + 2 * MINUTE);
  expect(await reconcileReflectionJob()).toBe(false);
  const job = runReflectionJob({});
  await vi.advanceTimersByTimeAsync(10);
  write('');
  expect(await job).toEqual({ ok: false, reason: 'empty' });
});
