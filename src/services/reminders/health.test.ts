import { expect, test } from 'vitest';
import { readCycle } from '#/rules/health/cycle';
import { readMedication } from '#/rules/health/medication';
import { NO_LIMITS } from '#/rules/profile/safety';
import { medications, nextPeriod } from './health';

// A Tuesday.
const now = new Date(2026, 4, 12, 12);

test.each([
  ['each Sunday', 168, { when: { hour: 7, minute: 0, weekday: 0 } }],
  ['every two weeks', 336, { when: new Date(2026, 4, 24, 7) }],
  ['each day', 24, { when: { hour: 7, minute: 0 } }],
])('a medicine for %s is reminded of on its own days', (_, everyHours, first) => {
  const med = readMedication({ id: 'm', name: 'X', everyHours, times: ['07:00'], startDate: '2026-05-10' })!;
  expect(medications.wants(med, now)[0]).toMatchObject(first);
});

test('a weekly medicine whose first day is unknown keeps its weekday, whenever the reminders are set', () => {
  const med = readMedication({ id: 'm', name: 'X', everyHours: 168, times: ['07:00'] })!;
  const weekdays = [12, 13, 18, 19].map((day) => medications.wants(med, new Date(2026, 4, day, 12))[0]!.when);
  expect(weekdays).toEqual(Array(4).fill({ hour: 7, minute: 0, weekday: 1 }));
});

test('no period is announced to who is months late', () => {
  const cycle = readCycle({ periods: ['2026-02-02', '2026-03-02'], remind: { period: true } });
  const wantsOn = (day: Date) => nextPeriod(() => NO_LIMITS).wants({ ...cycle, id: '' }, day);
  expect(wantsOn(new Date(2026, 2, 10))).toHaveLength(1);
  expect(wantsOn(now)).toEqual([]);
});
