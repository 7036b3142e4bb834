import { expect, test } from 'vitest';
import { readInsight, type StatementInsight } from '../record';
import { dismiss, lastAmountByKey, markActioned, mergeInsights } from './insights';

const DAY = 86_400_000;
const rise = {
  type: 'price-increase',
  key: 'netflix',
  name: 'Netflix',
  amount: 12.99,
  meta: { previous: 9.99, current: 12.99, pct: 30 },
};

test('a finding is told once, and keeps what the user decided when a later statement reports it again', () => {
  const first = mergeInsights([], [rise], { now: new Date(DAY) });
  expect(first).toEqual([
    {
      id: 'price-increase:netflix',
      type: 'price-increase',
      key: 'netflix',
      status: 'nuevo',
      firstSeenMs: DAY,
      lastSeenMs: DAY,
      payload: {
        type: 'price-increase',
        key: 'netflix',
        name: 'Netflix',
        amount: 12.99,
        cadence: null,
        pct: 30,
        prev: 9.99,
        current: 12.99,
        day: null,
        names: null,
        keep: null,
      },
      text: { es: '', en: '' },
    },
  ]);
  const again = mergeInsights(dismiss(first, first[0]!.id), [{ ...rise, amount: 13 }], {
    now: new Date(8 * DAY),
  });
  expect(again).toMatchObject([
    { status: 'descartado', firstSeenMs: DAY, lastSeenMs: 8 * DAY, payload: { amount: 13 } },
  ]);
  const risenAgain = { ...rise, meta: { previous: 12.99, current: 14.99, pct: 15 } };
  expect(mergeInsights(again, [risenAgain])).toMatchObject([{ status: 'nuevo', payload: { prev: 12.99 } }]);
});

test.each([
  ['descartado', 90, 1],
  ['descartado', 91, 0],
  ['accionado', 400, 1],
])('a finding "%s" last seen %d days ago: %d left', (status, days, left) => {
  const [stored] = mergeInsights([], [rise], { now: new Date(DAY) });
  const list = [{ ...stored!, status: status as StatementInsight['status'] }];
  expect(mergeInsights(list, [], { now: new Date((days + 1) * DAY) })).toHaveLength(left);
});

test.each([
  ['NETFLIX!', 'accionado'],
  ['Netflix 4K', 'nuevo'],
])('a proposed subscription is closed once it is kept, here as %s', (name, status) => {
  const found = { type: 'new-subscription', key: 'netflix', name: 'Netflix' };
  expect(mergeInsights([], [found], { existingSubs: [{ name }] })[0]!.status).toBe(status);
});

test('an older statement that is imported later brings back no old price', () => {
  const charged = (amount: number, day: string) => ({
    type: 'new-subscription',
    key: 'netflix',
    name: 'Netflix',
    amount,
    meta: { current: amount, day },
  });
  const both = mergeInsights(mergeInsights([], [charged(12.99, '2026-05-14')]), [
    charged(11.49, '2026-04-14'),
  ]);
  expect(both).toMatchObject([{ payload: { amount: 12.99, day: '2026-05-14' } }]);
  expect([lastAmountByKey(both, '2026-04-01'), lastAmountByKey(both, '2026-06-01')]).toEqual([
    {},
    { netflix: 12.99 },
  ]);
});

test('what is new stands first, then what was seen last', () => {
  const alert = (key: string) => ({ type: 'annual-charge', key, name: key });
  const old = mergeInsights([], [alert('b'), alert('a'), alert('c')], { now: new Date(DAY) });
  const merged = mergeInsights(markActioned(old, 'annual-charge:a'), [alert('d')], {
    now: new Date(2 * DAY),
  });
  expect(merged.map(({ key }) => key)).toEqual(['d', 'b', 'c', 'a']);
  expect(dismiss(old, '')).toEqual(old);
});

test('the last price of a charge is the latest one, and the better known of two', () => {
  const seen = (lastSeenMs: number, payload: object) =>
    readInsight({ type: `${lastSeenMs}`, key: 'gym', lastSeenMs, payload })!;
  expect(
    lastAmountByKey([seen(2, { current: 12.99 }), seen(2, { amount: 15 }), seen(1, { current: 99 })]),
  ).toEqual({ gym: 12.99 });
});
