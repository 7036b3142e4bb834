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
