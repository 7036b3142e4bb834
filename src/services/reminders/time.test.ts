import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { normalizeReminder } from '#/rules/agenda/record';
import { EMPTY_FREE_TIME, type FreeTime } from '#/rules/freeday/record';
import { ownReminders, weeklyQuestion } from './time';

test.each([
  ['Ana', 'Felicita a Ana'],
  ['Mi cumpleaños 🎂', 'Que hoy sea un día bonito para ti.'],
  ['My birthday', 'Que hoy sea un día bonito para ti.'],
])('nobody is told to congratulate themselves: on the birthday “%s” the phone says “%s”', (title, said) => {
  const birthday = normalizeReminder({ id: 'b', kind: 'birthday', title, month: 5, day: 12 })!;
  expect(ownReminders.wants(birthday, new Date('2026-05-12T08:00'))[0]?.request.body).toBe(said);
});

test('a daily reminder that begins later rings for weeks, also if nobody opens the app', () => {
  const later = normalizeReminder({
    id: 'd',
    repeat: 'daily',
    title: 'Vitamina',
    dateISO: '2026-05-20T20:00',
  })!;
  expect(ownReminders.wants(later, new Date('2026-05-12T08:00'))).toHaveLength(26);
});

test('who doesn’t open the app is asked for their days off on four Mondays, but not for a week that is told', () => {
  const freeTime: FreeTime & { id: string } = {
    ...EMPTY_FREE_TIME,
    id: '',
    mode: 'varies',
    weeklyReminderOn: true,
    weekOverrides: { '2026-05-25': [] },
  };
  const asked = weeklyQuestion.wants(freeTime, new Date('2026-05-12T08:00'));
  expect(asked.map(({ when }) => dayKey(when as Date))).toEqual([
    '2026-05-18',
    '2026-06-01',
    '2026-06-08',
    '2026-06-15',
  ]);
  expect(weeklyQuestion.wants({ ...freeTime, weeklyReminderOn: false }, new Date())).toEqual([]);
});
