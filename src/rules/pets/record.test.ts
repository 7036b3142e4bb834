import { expect, test } from 'vitest';
import { readPet } from './record';

test('a pet keeps its weight to the gram, and every field that is not known here', () => {
  const weightLog = [{ dateISO: '2026-05-12', kg: 0.035 }];
  expect(readPet({ id: 'p', name: 'Piolín', weightLog, colour: 'yellow' })).toMatchObject({
    species: 'other',
    weightLog,
    colour: 'yellow',
  });
});
