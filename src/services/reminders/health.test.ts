import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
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

test('the contraceptive pill is reminded of again after seven days without one', () => {
  const med = readMedication({
    id: 'm',
    name: 'Yasmin',
    durationDays: 21,
    times: ['22:00'],
    startDate: '2026-05-01',
  })!;
  const wants = medications.wants(med, now);
  const days = wants.flatMap(({ when }) =>
    when instanceof Date && when.getHours() === 22 ? [dayKey(when)] : [],
  );
  expect(days.slice(9, 11)).toEqual(['2026-05-21', '2026-05-29']);
  expect(wants.at(-2)!.request.body).toContain('La siguiente empieza el viernes 29 de mayo');
});

test('a weekly medicine taken a day early is announced for half a year, also if the app stays closed', () => {
  const med = readMedication({
    id: 'm',
    name: 'X',
    everyHours: 168,
    times: ['07:00'],
    startDate: '2026-05-13',
    takenLog: { 'm:2026-05-13:07:00': true },
  })!;
  expect(medications.wants(med, now)).toHaveLength(26);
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
