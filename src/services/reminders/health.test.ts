import { beforeEach, expect, test, vi } from 'vitest';
import { addDays, at, clockText, dayKey } from '#/core/days';
import { localText } from '#/rules/agenda/record';
import { readCycle } from '#/rules/health/cycle';
import { notedMedication } from '#/rules/health/medicationEdit';
import { readMedication } from '#/rules/health/medicationRecord';
import { rhythmSaid } from '#/rules/health/medicationTimes';
import { NO_LIMITS } from '#/rules/profile/safety';
import { dosesOn } from '#/rules/today/doses';
import { medications, nextPeriod } from './health';
import type { Want } from './owners';
import type { ClockTime } from './registry';

// A Tuesday.
const now = new Date(2026, 4, 12, 12);
beforeEach(() => void vi.useFakeTimers({ now, toFake: ['Date'] }));

test.each([
  ['each Sunday', 168, { when: { hour: 7, minute: 0, weekday: 0 } }],
  ['every two weeks', 336, { when: new Date(2026, 4, 24, 7) }],
  ['each day', 24, { when: { hour: 7, minute: 0 } }],
])('a medicine for %s is reminded of on its own days', (_, everyHours, first) => {
  const med = readMedication({ id: 'm', name: 'X', everyHours, times: ['07:00'], startDate: '2026-05-10' })!;
  expect(medications().wants(med, now)[0]).toMatchObject(first);
});

test.each([
  ['Dalsy', 'Hora de tu medicina'],
  ['Dalsy Leo', 'Hora de su medicina'],
])('%s: "%s"', (name, title) => {
  const med = readMedication({ id: 'm', name, times: ['07:00'] })!;
  const children = [{ name: 'Leo' }];
  expect(medications(() => ({ children })).wants(med, now)[0]!.request.title).toBe(title);
});

test.each([
  ['Lantus', /^Lantus .*m\. Si el azúcar está bajo/],
  ['Gliclazida', /^Solo con una comida\. Gliclazida .*m\. Si el azúcar está bajo/],
  ['Metformina', /^Metformina — 7:00.a\..m\.$/],
])('what lowers the sugar says so in its notice: %s', (name, body) => {
  const med = readMedication({ id: 'm', name, times: ['07:00'] })!;
  expect(medications().wants(med, now)[0]!.request.body).toMatch(body);
});

test.each<[string, object]>([
  ['every 4 hours', { everyHours: 4 }],
  ['every 5 hours', { everyHours: 5 }],
  ['every 8 hours', { everyHours: 8 }],
  ['every 12 hours', { everyHours: 12 }],
  ['once a day', { timesPerDay: 1 }],
  ['three times a day, with meals', { timesPerDay: 3, withFood: true }],
  ['four times a day', { timesPerDay: 4 }],
  ['every other day', { everyHours: 48 }],
  ['once a week', { everyHours: 168 }],
  ['every four weeks', { everyHours: 672 }],
  ['a week of antibiotics', { everyHours: 8, durationDays: 7 }],
  ['the contraceptive pill', { name: 'Yasmin', timesPerDay: 1, durationDays: 21 }],
])('for five weeks the notices are exactly the doses: %s', (_, said) => {
  const noted = new Date(2026, 4, 12, 12, 1);
  const usual = { name: 'X', everyHours: null, timesPerDay: null, withFood: false, times: [] };
  const rhythm = rhythmSaid({ ...usual, ...said });
  const id = `${noted.getTime().toString(36)}abcdef`;
  const med = notedMedication(id, { name: 'X', ...said, ...rhythm }, noted)!;
  const days = Array.from({ length: 35 }, (_, day) => addDays(dayKey(noted), day));
  const momentsOf = ({ when }: Want): Date[] => {
    if (when instanceof Date) return [when];
    const { hour, minute, weekday } = { weekday: null, ...(when as ClockTime) };
    const each = days.map((day) => at(day, clockText(hour * 60 + minute))!);
    return each.filter((moment) => weekday === null || moment.getDay() === weekday);
  };
  const told = medications()
    .wants(med, noted)
    .filter(({ request }) => request.data?.kind === 'med')
    .flatMap(momentsOf)
    .filter((moment) => moment > noted && dayKey(moment) <= days.at(-1)!)
    .map(localText)
    .sort();
  const due = days.flatMap((day) => dosesOn([med], day)).filter((dose) => !dose.wasBeforeAdded);
  expect(told).toEqual(due.map(({ day, time }) => `${day}T${time}`));
  expect(told).not.toEqual([]);
});

test('the contraceptive pill is reminded of again after seven days without one', () => {
  const med = readMedication({
    id: 'm',
    name: 'Yasmin',
    durationDays: 21,
    times: ['22:00'],
    startDate: '2026-05-01',
  })!;
  const wants = medications().wants(med, now);
  const days = wants.flatMap(({ when }) =>
    when instanceof Date && when.getHours() === 22 ? [dayKey(when)] : [],
  );
  expect(days.slice(9, 11)).toEqual(['2026-05-21', '2026-05-29']);
  expect(wants.at(-2)!.request.body).toContain('La siguiente empieza el viernes 29 de mayo');
});

test.each([
  ['a weekly one, for half a year', 168, 26],
  ['a daily one, on six weekdays and for twelve weeks on the seventh', 24, 6 + 12],
])('a medicine taken early is announced again, also if the app stays closed: %s', (_, everyHours, count) => {
  const med = readMedication({
    id: 'm',
    name: 'X',
    everyHours,
    times: ['07:00'],
    startDate: everyHours === 24 ? '2026-05-01' : '2026-05-13',
    takenLog: { 'm:2026-05-13:07:00': true },
  })!;
  expect(medications().wants(med, now)).toHaveLength(count);
});

test('a weekly medicine whose first day is unknown keeps its weekday, whenever the reminders are set', () => {
  const med = readMedication({ id: 'm', name: 'X', everyHours: 168, times: ['07:00'] })!;
  const weekdays = [12, 13, 18, 19].map(
    (day) => medications().wants(med, new Date(2026, 4, day, 12))[0]!.when,
  );
  expect(weekdays).toEqual(Array(4).fill({ hour: 7, minute: 0, weekday: 1 }));
});

test('no period is announced to who is months late', () => {
  const cycle = readCycle({ periods: ['2026-02-02', '2026-03-02'], remind: { period: true } });
  const wantsOn = (day: Date) => nextPeriod(() => NO_LIMITS).wants({ ...cycle, id: '' }, day);
  expect(wantsOn(new Date(2026, 2, 10))).toHaveLength(1);
  expect(wantsOn(now)).toEqual([]);
});
