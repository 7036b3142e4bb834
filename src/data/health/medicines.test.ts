/*
 * Checks isMedicine against short notes in both languages, each with its expected answer.
 */
import { expect, test } from 'vitest';
import { isMedicine } from './medicines';

// "Zeclar" is in no list and counts through "500 mg"; "concertar" doesn't, since the dot in
// "concerta." asks for the whole word.
test.each([
  ['Sintrom 20h', true],
  ['dar el jarabe a Leo', true],
  ['take the tablets at 9', true],
  ['Novo Rapid', true],
  ['Epi-Pen', true],
  ['enalapril', true],
  ['pay the April rent', false],
  ['Zeclar 500 mg', true],
  ['pastillas para la tos', true],
  ['pastillas de freno', false],
  ['pastilla de caldo', false],
  ['dishwasher tablets', false],
  ['charge the tablet', false],
  ['concertar cita', false],
  ['comprar golosinas', false],
  ['cumple de Remedios', false],
])('«%s» is a medicine: %s', (words, expected) => {
  expect(isMedicine(words)).toBe(expected);
});
