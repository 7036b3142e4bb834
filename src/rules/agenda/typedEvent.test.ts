import { expect, test } from 'vitest';
import { readTypedEvent } from './typedEvent';

const tuesday = new Date(2026, 4, 12, 9, 41);
const weekly = { freq: 'weekly', interval: 1 };

test.each([
  ['Clase con Mateo todos los jueves a las 7', 'Clase con Mateo', '2026-05-14T19:00', weekly],
  ['Yoga every Thursday at 7 pm', 'Yoga', '2026-05-14T19:00', weekly],
  ['Yoga el jueves a las 19:00', 'Yoga', '2026-05-14T19:00', undefined],
  [
    'Recoger a los niños a las 17:15 todos los días de lunes a viernes',
    'Recoger a los niños',
    '2026-05-12T17:15',
    { ...weekly, byweekday: [1, 2, 3, 4, 5] },
  ],
  ['Parent teacher evening Wednesday 6 to 8:30', 'Parent teacher evening', '2026-05-13T18:00', undefined],
])('%s', (line, title, date, recur) => {
  expect(readTypedEvent(line, tuesday)).toEqual({ title, date, ...(recur && { recur }) });
});
