import { expect, test, vi } from 'vitest';
import { readPet } from './record';
import { ageMonths } from './vaccines';

test('a pet keeps its weight to the gram, and every field that is not known here', () => {
  const weightLog = [{ dateISO: '2026-05-12', kg: 0.035 }];
  expect(readPet({ id: 'p', name: 'Piolín', weightLog, colour: 'yellow' })).toMatchObject({
    species: 'other',
    weightLog,
    colour: 'yellow',
  });
});

test('a puppy has an age from its first day on, whatever the hour', () => {
  vi.setSystemTime(new Date('2026-05-12T09:00'));
  expect(ageMonths('2026-05-12')).toBe(0);
  vi.useRealTimers();
});
