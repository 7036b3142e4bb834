import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DAY } from '#/core/days';
import { settings } from '#/platform/settings';
import { getInflation, inflationKept, rateOf } from './inflation';

const NOW = new Date('2026-01-20T10:00:00');
const daysLater = (days: number) => new Date(NOW.getTime() + days * DAY);
const answer = (...points: [year: number, month: string, value: unknown][]) => ({
  Results: {
    series: [{ data: points.map(([year, month, value]) => ({ year: `${year}`, period: month, value })) }],
  },
});
const reply = (body: unknown) =>
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => new Response(JSON.stringify(body), { status: 200 })),
  );

beforeEach(() => {
  settings.pricesUrl = 'https://prices.test';
});

afterEach(async () => {
  vi.unstubAllGlobals();
  await inflationKept.set(null);
});

test.each([
  [
    'the same month a year before',
    answer([2025, 'M12', '313.5'], [2025, 'M10', '1'], [2024, 'M12', '300.1']),
    4.5,
  ],
  [
    'a month that nobody has published',
    answer([2025, 'M12', '-'], [2025, 'M11', '320'], [2024, 'M11', '307']),
    4.2,
  ],
  ['no year before', answer([2025, 'M12', '320'], [2025, 'M11', '310']), undefined],
  ['a rate that can’t be', answer([2025, 'M12', '150'], [2024, 'M12', '100']), undefined],
  ['nonsense', { Results: 5 }, undefined],
])('prices against %s', (_, data, expected) => {
  expect(rateOf(data)?.pct).toBe(expected);
});

test('asked once a month, and without an answer the usual rate holds', async () => {
  vi.stubGlobal('fetch', vi.fn().mockRejectedValue(new Error('offline')));
  expect(await getInflation(NOW)).toEqual({ pct: 4.2, source: 'fallback', asOf: null });
  reply(answer([2025, 'M12', '313.5'], [2024, 'M12', '300.1']));
  expect(await getInflation(NOW)).toEqual({ pct: 4.5, source: 'bls', asOf: '2025-12' });
  expect(await getInflation(daysLater(29))).toMatchObject({ source: 'cache' });
  expect(fetch).toHaveBeenCalledTimes(1);
  expect(await getInflation(daysLater(30))).toMatchObject({ source: 'bls' });
});
