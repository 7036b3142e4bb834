import { expect, test } from 'vitest';
import { readVisit } from './visits';

test.each([
  ['Vacuna de Misi el lunes a las diez', 'Vacuna de Misi', '2026-05-18T10:00'],
  ['No come desde ayer. El jueves a las cinco', null, '2026-05-14T17:00'],
  ['No come desde ayer', null, ''],
  ['Ha comido pasas esta mañana', null, ''],
])('%s', (said, reason, date) => {
  expect(readVisit(said, new Date('2026-05-12T09:41'))).toEqual({ reason: reason ?? said, date });
});
