import { expect, test } from 'vitest';
import { normalizeReminder } from '#/rules/agenda/record';
import { ownReminders } from './time';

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
