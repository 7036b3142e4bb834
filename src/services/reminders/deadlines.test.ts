import { expect, test } from 'vitest';
import { announcedOn, deadlineReminders } from './deadlines';

test('what can only be seen to at home is not announced on a trip', async () => {
  const day = '2026-05-27';
  const source = deadlineReminders(
    'Vehicles',
    () => [
      { key: 'oil', title: 'Aceite', day, needsHome: true },
      { key: 'itv', title: 'ITV', day },
    ],
    (on) => on >= '2026-05-13' && on <= '2026-05-20',
  );
  const wishes = (await source.wishes(new Date(2026, 4, 12, 8)))!;
  expect(wishes.map(({ about, when }) => [about, (when as Date).getDate()])).toEqual([
    ['Aceite', 12],
    ['Aceite', 26],
    ['ITV', 12],
    ['ITV', 20],
    ['ITV', 26],
  ]);
});

test.each([
  ['before its last day, only after that', '2026-05-21', [26]],
  ['on its last day, as without one', '2026-05-27', [12, 20, 26]],
])('what has an appointment %s is announced', (_, plannedOn, days) => {
  const mornings = announcedOn({ day: '2026-05-27', plannedOn }, new Date(2026, 4, 12, 8));
  expect(mornings.map((when) => when.getDate())).toEqual(days);
});
