import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { keyValue } from '#/platform/keyValue';
import { writeEverything } from '#/storage/device';
import { runTasks } from './externalEvents';
import { resolveOnboarding } from './firstRoute';
import { invitation, planToken } from './links';

test.each([
  ['tolvex://plan/ABC?t=XYZ', 'XYZ'],
  ['https://a.test/?x=1&t=a%20b#end', 'a b'],
  ['https://a.test/PLAN//abc/more', 'abc'],
  ['https://a.test/plans/abc', null],
  ['https://a.test/?token=abc', null],
  ['https://a.test/?t=%E0%A4%A', null],
  [null, null],
])('the link %s contains the token %s of a shared plan', (link, token) => {
  expect(planToken(link)).toBe(token);
});

test.each([
  ['https://a.test/Community?code=abc2345', 'ABC2345'],
  ['tolvex://Community?x=1&code=2E34567', '2E34567'],
  ['https://a.test/Community?code=ABC10', null],
  ['https://a.test/viaje.html?code=ABC2345', null],
])('the link %s is an invitation with the code %s', (link, code) => {
  expect(invitation(link)?.code ?? null).toBe(code);
});

test.each([
  ['nothing', {}, true],
  ['an empty profile and a blank name', { profile: {}, user: { name: '   ' } }, true],
  ['a profile with one answer', { profile: { onboarded: false } }, false],
  ['a name', { user: { name: 'Ana' } }, false],
  ['a glass of water', { water_log: { '2026-05-12': 1 } }, false],
  ['an income, typed', { budget: { income: '1200', expenses: [], categories: [], setup: false } }, false],
  ['an untouched budget', { budget: { income: 0, expenses: [], categories: [], setup: false } }, true],
])('whether a device with %s counts as new', async (_, stored: Record<string, unknown>, isNew) => {
  await keyValue.write({ clear: [''] });
  await writeEverything(
    Object.fromEntries(
      Object.entries(stored).map(([name, value]) => [`@velmora:${name}`, JSON.stringify(value)]),
    ),
  );
  expect(await resolveOnboarding()).toBe(isNew);
});

test('if the device can’t be read, the user doesn’t count as new', async () => {
  vi.spyOn(keyValue, 'getMany').mockRejectedValue(new Error('The disk is full'));
  expect(await resolveOnboarding()).toBe(false);
});

test('what the app does after the start doesn’t wait for a task that takes long', async () => {
  const next = vi.fn(async () => undefined);
  void runTasks([() => new Promise(() => undefined), next]);
  await vi.waitFor(() => expect(next).toHaveBeenCalled());
});
