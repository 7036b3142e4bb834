import { expect, test } from 'vitest';
import { addDays, dayKey, daysBetween } from '#/core/days';
import { normalizeEvent } from '#/rules/agenda/record';
import { readPet } from './record';
import { dueVaccines, vaccineReminderItems } from './vaccines';

const TODAY = '2026-05-12';

test.each([
  ['Vacuna de Lola', 20, {}, true],
  ['Vacunar al perro', 20, {}, true],
  ['Vacuna de Lola', -20, {}, false],
  ['Vacuna de la gripe', 20, {}, false],
  ['Seguro anual de Lola', 20, {}, false],
  ['Pedir cita para vacunar a Lola', 20, {}, false],
])('with “%s” in %i days (%j) the agenda has the yearly dose: %s', (title, days, more, isThere) => {
  const lola = readPet({ id: 'l', name: 'Lola', species: 'dog', birthdateISO: addDays(TODAY, -810) })!;
  const agenda = [normalizeEvent({ title, date: `${addDays(TODAY, days)}T10:00`, ...more })!];
  const doses = vaccineReminderItems({ pets: [lola], agenda }, TODAY);
  expect(doses.some(({ name }) => name === 'Refuerzo anual')).toBe(!isThere);
});

test.each([
  ['a year after the last one', [['Revisión anual de Lola', -217, true]], 148],
  ['still when that is over', [['Vacuna de Lola', -390, true]], -25],
  ['by its age once that is long over', [['Vacuna de Lola', -396, true]], 12],
  ['by its age if nothing was ticked', [['Vacuna de Lola', -217, false]], 12],
  [
    'never while the next appointment is there',
    [
      ['Vacuna de Lola', -350, true],
      ['Vacuna de Lola', 20, false],
    ],
    null,
  ],
] as const)('a dog is due for its yearly dose %s', (_, events, days) => {
  const lola = readPet({ id: 'l', name: 'Lola', species: 'dog', birthdateISO: addDays(TODAY, -810) })!;
  const agenda = events.map(
    ([title, on, done]) => normalizeEvent({ title, date: `${addDays(TODAY, on)}T10:00`, done })!,
  );
  const due = vaccineReminderItems({ pets: [lola], agenda }, TODAY).find(
    ({ name }) => name === 'Refuerzo anual',
  );
  expect(due ? daysBetween(TODAY, dayKey(due.dueMs)) : null).toBe(days);
  const page = dueVaccines(lola, TODAY, { pets: [lola], agenda }).find(({ key }) => key === 'dog-annual');
  expect(page?.status).toBe(days === null || days > 31 ? 'fine' : days > 0 ? 'soon' : 'due');
});
