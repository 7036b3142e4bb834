import { expect, test } from 'vitest';
import type { CleaningTask } from '#/rules/household/record';
import { choreReminders } from './household';
import type { Want } from './owners';

// A Tuesday.
const now = new Date(2026, 4, 12, 12);
const clock = { hour: 9, minute: 30 };
const said = (wants: Want[]) => wants.slice(0, 3).map(({ part, request }) => `${part} ${request.body}`);

test('a chore that is not done is in the next day’s reminder too', () => {
  const chore = (fields: object) =>
    ({ id: 'a', title: 'Platos', frequency: 'daily', ...fields }) as CleaningTask;
  const weekly = chore({ id: 'b', title: 'Baño', frequency: 'weekly', day: 'mie' });
  expect(said(choreReminders([chore({ done_at: now.toISOString() }), weekly], clock, now))).toEqual([
    '2026-05-13 Platos, Baño',
    '2026-05-14 Platos',
    '2026-05-15 Platos',
  ]);
});
