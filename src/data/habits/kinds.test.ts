/*
 * Checks the kind read from a habit's name alone, without an icon, in Spanish and English.
 */
import { expect, test } from 'vitest';
import { habitKeyFor } from './kinds';

// "Caminar al sol" fits both walk and sunlight: the order of the rows decides.
test.each([
  ['Leer antes de dormir', 'read'],
  ['Caminar al sol', 'walk'],
  ['Walking the dog', 'walk'],
  ['No beber alcohol', 'noalcohol'],
  ['Quit smoking', 'nosmoke'],
  ['Solo diez minutos', 'generic'],
])('"%s" is a habit of the kind %s', (name, kind) => {
  expect(habitKeyFor({ name })).toBe(kind);
});
