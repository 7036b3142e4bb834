import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settings } from '#/platform/settings';
import { logError, scrub } from './errorReport';

vi.mock('./device', () => ({ getDeviceId: async () => 'device-1' }));

const fetched = vi.fn(async (_url: string, _init: RequestInit) => new Response(''));
const reports = () => fetched.mock.calls.map(([, init]) => JSON.parse(String(init.body)));

beforeEach(() => {
  settings.proxyUrl = 'https://p.test';
  fetched.mockClear();
  vi.stubGlobal('fetch', fetched);
  vi.useFakeTimers();
});
afterEach(() => vi.unstubAllGlobals());

test.each([
  ['de 612345678@correo.es a Ana', 'de [email] a Ana'],
  ['llama al 612 345 678 ya', 'llama al [number] ya'],
  ['(555) 123-4567', '([number]'],
  ['1234567 veces', '1234567 veces'],
  [undefined, ''],
])('%s leaves the device as %s', (text, left) => {
  expect(scrub(text)).toBe(left);
});

test('an error in a loop is told every 15 seconds, by what it says first and where it happened', async () => {
  const long = 'x'.repeat(600);
  expect(await logError({ message: long, context: 'a' })).toBe(true);
  await logError({ message: `${long}!`, context: 'a' });
  await logError({ message: long, context: 'b', fatal: 1 });
  vi.advanceTimersByTime(10_000);
  await logError({ message: long, context: 'a' });
  vi.advanceTimersByTime(10_000);
  await logError({ message: long, context: 'a' });
  expect(reports().map(({ context }) => context)).toEqual(['a', 'b', 'a']);
  expect(reports()[1]).toMatchObject({ message: 'x'.repeat(500), fatal: true, deviceId: 'device-1' });
});

test('a report that is lost, or has nothing to say, disturbs nobody', async () => {
  fetched.mockRejectedValueOnce(new Error('offline'));
  expect(await logError(null)).toBe(false);
  vi.advanceTimersByTime(20_000);
  await logError({ message: '' });
  expect(reports()[1].message).toBe('Error');
});
