/*
 * Checks what is concluded from a list of subscriptions: which are unused, which double up, what
 * could cost less and what is charged next. Today is fixed and passed in, and the records are bare
 * objects with only the fields that the rules read.
 */
import { expect, test } from 'vitest';
import { adviceFor, isUnused, overlapsOf, upcoming } from './subscriptions';

const TODAY = '2026-05-12';
const one = (name: string, amount: number, more = {}) => ({
  id: name,
  name,
  amount,
  cadence: 'monthly',
  ...more,
});

// The limit is exclusive: 12 March is 61 days ago and counts as unused, 13 March is exactly 60 and
// does not.
test.each([
  ['marked so', { used: false, lastUsedISO: '2026-05-12' }, true],
  ['not for 61 days', { lastUsedISO: '2026-03-12' }, true],
  ['two months ago', { lastUsedISO: '2026-03-13' }, false],
  ['never said', { lastUsedISO: null }, false],
])('unused: %s', (_, told, unused) => expect(isUnused(told, [], TODAY)).toBe(unused));

test('weeks without the app don’t make a subscription unused', () => {
  const unused = (...used: string[]) => isUnused({ lastUsedISO: '2026-01-31' }, used, TODAY);
  expect([unused(TODAY, '2026-02-02'), unused('2026-02-02'), unused(TODAY, '2026-04-20')]).toEqual([
    false,
    false,
    true,
  ]);
});

test('of services that do the same the dearest stays; two for series are no luxury', () => {
  const music = [one('Apple Music', 10.99), one('Spotify', 11.99)];
  const series = [one('Netflix', 12.99), one('Cine en casa', 9)];
  expect(overlapsOf([...music, ...series])).toEqual([
    { kind: 'music', keep: music[1], drop: [music[0]], annualSavings: 132 },
  ]);
  // Netflix stays as the dearest; 9 and 5 a month are 108 and 60 a year, together 168.
  expect(overlapsOf([...series, one('Disney+', 5)])).toMatchObject([
    { kind: 'streaming', annualSavings: 168 },
  ]);
});

test('what could cost less is told where the usual prices hold', () => {
  const apple = [one('Apple Music', 10.99), one('iCloud+', 2.99), one('Apple TV+', 9.99)];
  expect(adviceFor([one('Netflix', 22), one('Spotify', 13)], '€')).toEqual([
    { type: 'dear', name: 'Netflix', monthly: 22, usual: 15.49, annualSavings: 78.12 },
  ]);
  expect(adviceFor(apple, 'USD')).toMatchObject([
    { type: 'bundle', name: 'Apple One', annualSavings: 48.24 },
  ]);
  // Two parts cost 13.98 together, less than the bundle, so there is nothing to save.
  expect(adviceFor(apple.slice(0, 2), '$')).toEqual([]);
  expect(adviceFor([one('Netflix', 299)], 'MXN')).toEqual([]);
});

test('what is charged next: today’s too, and a trial before its first charge', () => {
  const all = [
    one('A', 1, { anchorISO: '2026-04-12' }),
    one('B', 1, { anchorISO: '2026-04-20', trialEndsISO: '2026-05-13T10:00:00Z' }),
    one('C', 1, { lastUsedISO: '2026-05-01' }),
    one('D', 1, { trialEndsISO: '2026-05-09' }),
    one('E', 1, { trialEndsISO: '2026-05-08' }),
  ];
  // D’s trial ended 3 days ago and is still told. E’s ended a day earlier, so its end serves as
  // billing date and leads to 8 June. C has neither date and drops out.
  expect(upcoming(all, TODAY).map(({ day, isTrial }) => [day, isTrial])).toEqual([
    ['2026-05-09', true],
    ['2026-05-12', false],
    ['2026-05-13', true],
    ['2026-06-08', false],
  ]);
});
