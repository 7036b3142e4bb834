import { expect, test, vi } from 'vitest';
import { isGiven, withTick, withTimes } from './medication';
import { readPet, readPetMedication } from './record';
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

test.each([
  ['from once to twice a day', ['09:00'], ['08:00', '20:00'], ['08:00']],
  ['from twice to once', ['08:00'], ['09:00'], ['09:00']],
  ['from twice to once, after the evening’s only', ['20:00'], ['09:00'], []],
  ['from three to four times', ['08:00', '14:00'], ['08:00', '12:00', '16:00', '20:00'], ['08:00', '12:00']],
])('what a pet was given today stays given %s', (_, given, times, still) => {
  const day = '2026-05-12';
  const before = readPetMedication({ id: 'm', name: 'Levotiroxina', times: given })!;
  const med = withTimes(
    given.reduce((one, time) => withTick(one, day, time), before),
    times,
    day,
  );
  expect(times.filter((time) => isGiven(med, day, time))).toEqual(still);
});
