import { expect, test } from 'vitest';
import type { QuoteEntry } from '#/data/home/quotes';
import { nextQuote } from './quote';

const table: QuoteEntry[] = [
  { id: 1, es: 'a', en: 'a', moment: 'morning' },
  { id: 2, es: 'b', en: 'b', moment: 'midday' },
  { id: 3, es: 'c', en: 'c' },
];
const at = (hour: number) => new Date(2026, 4, 12, hour);

test('a saying stays for its part of the day, and then gives way to one not shown yet', () => {
  const morning = nextQuote(table, null, at(9));
  expect([1, 3]).toContain(morning.quote?.id);
  expect(nextQuote(table, morning.state, at(10))).toEqual(morning);
  const midday = nextQuote(table, { slotKey: 'x', quoteId: 3, recent: [3] }, at(12));
  expect(midday).toMatchObject({ quote: { id: 2 }, state: { recent: [3, 2] } });
  // All that fit were shown: they begin anew, and the one shown moves to the end.
  expect(nextQuote(table, { slotKey: 'y', quoteId: 2, recent: [2, 3] }, at(13)).state?.recent).toHaveLength(
    2,
  );
});
