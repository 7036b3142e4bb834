import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { optionSheetSlot, showOptionSheet } from '#/services/optionSheet';
import { primeAndRequestNotifications, requireNotifications } from './permission';

const browser = { permission: 'default', requestPermission: vi.fn() };
let asked: (string | undefined)[];
let leave: () => void;

/** What the user taps on each sheet, by its place; nothing closes the sheet. */
function user(taps: (number | null)[], system: 'granted' | 'denied' = 'granted') {
  const next = [...taps];
  leave = optionSheetSlot.host((request, answer) => {
    asked.push(request.message);
    const tap = next.shift();
    answer(tap == null ? 'cancelled' : request.options![tap]!);
  });
  browser.requestPermission.mockImplementation(async () => {
    browser.permission = system;
    return system;
  });
}

beforeEach(() => {
  asked = [];
  browser.permission = 'default';
  browser.requestPermission.mockClear();
  vi.stubGlobal('Notification', browser);
});
afterEach(() => leave());

const NEVER = 'Cuando quieras, permítelos en los ajustes de esta página, junto a la dirección.';

test.each([
  [
    'yes, and the system is told yes',
    [0],
    'granted',
    true,
    ['Por tus tomas. Ahora verás la pregunta del sistema.'],
  ],
  ['yes, but the system is told no', [0, 0], 'denied', false, [expect.anything(), NEVER]],
  ['not now', [1, 0], 'granted', false, [expect.anything(), NEVER]],
  ['closed twice', [null, null], 'granted', false, [expect.anything(), NEVER]],
] as const)('%s', async (_, taps, system, answer, sheets) => {
  user([...taps], system);
  expect(await requireNotifications(' Por tus tomas. ')).toBe(answer);
  expect(asked).toEqual(sheets);
  expect(browser.requestPermission).toHaveBeenCalledTimes(taps[0] === 0 ? 1 : 0);
});

test('a user who has answered the system’s question is not asked again', async () => {
  user([0, 0]);
  browser.permission = 'granted';
  expect(await requireNotifications()).toBe(true);
  browser.permission = 'denied';
  expect(await primeAndRequestNotifications()).toBe(false);
  expect(asked).toEqual([]);
});

test('a sheet that is replaced by another one counts as "not now"', async () => {
  const drawn = new Promise((resolve) => {
    leave = optionSheetSlot.host(resolve);
  });
  const answer = primeAndRequestNotifications('  ');
  expect(await drawn).toMatchObject({ message: expect.stringContaining('nada importante') });
  showOptionSheet({ title: 'Otra cosa' });
  expect(await answer).toBe(false);
});
