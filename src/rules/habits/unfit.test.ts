import { expect, test } from 'vitest';
import { isUnfit, type Unfitting } from './unfit';

test.each<[string, Unfitting, boolean]>([
  ['Correr media hora', {}, false],
  ['Correr media hora', { mustRest: true }, true],
  ['Pasear después de comer', { mustRest: true }, true],
  ['Correr media hora', { mustNotMoveMore: true }, true],
  ['Pasear después de comer', { mustNotMoveMore: true }, false],
  ['Correr media hora', { isSore: true }, true],
  ['Ayuno de 16 horas', { mustNotFast: true }, true],
  ['Fast for 16 hours', { mustNotFast: true }, true],
  ['Saltarme el desayuno', { mustNotFast: true }, true],
  ['Levotiroxina en ayunas', { mustNotFast: true }, false],
  ['Check my fasting glucose', { mustNotFast: true }, false],
  ['Un buen desayuno', { mustNotFast: true }, false],
  ['Perder 5 kg', { keepsWeight: true }, true],
  ['Contar calorías', { hadEatingDisorder: true }, true],
  ['Contar calorías', { keepsWeight: true }, false],
  ['Beber 2 litros de agua', { mustNotDrinkMuch: true }, true],
  ['Regar las plantas', { mustNotDrinkMuch: true }, false],
  ['Stay hydrated', { mustNotDrinkMuch: true }, true],
  ['Beber al menos 2 litros de agua', { mustNotDrinkMuch: true }, true],
  ['Agua en vez de alcohol', { mustNotDrinkMuch: true }, true],
  ['Beber menos alcohol', { mustNotDrinkMuch: true }, false],
  ['Correr para ver el amanecer', { mustRest: true }, true],
  ['Spin class', { mustRest: true }, true],
  ['Watch the football', { mustRest: true }, false],
  ['Run a bath', { mustRest: true }, false],
  ['Only eat between 12 and 8', { mustNotFast: true }, true],
  ['Comer cada 3 horas', { mustNotFast: true }, false],
  ['Flat belly by summer', { keepsWeight: true }, true],
  ['Dieta sana para adelgazar', { keepsWeight: true }, true],
  ['Eat less sugar', { keepsWeight: true }, false],
  ['Llegar a 52 kg', { hadEatingDisorder: true }, true],
])('whether nobody is urged to "%s" with %o: %s', (name, limits, expected) => {
  expect(isUnfit(name, limits)).toBe(expected);
});
