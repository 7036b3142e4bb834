import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { normalizeEvent } from '#/rules/agenda/record';
import { readPet } from './record';
import { vaccineReminderItems } from './vaccines';

const TODAY = '2026-05-12';

test.each([
  ['Vacuna de Lola', 20, {}, true],
  ['Revisión anual de Lola', -20, { done: true }, true],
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
