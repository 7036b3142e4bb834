import { expect, test } from 'vitest';
import { figuresIn } from './figures';

test.each([
  ['1.150 € al mes, antes del día 5', '1.150 € al mes'],
  ['La fianza es de 2.300 €.', '2.300 € fianza'],
  ['The deposit is $2,300', '2,300 $ deposit'],
  ['3 % cada agosto', '3 % cada agosto'],
  ['Dura 12 meses y se renueva el 1 de agosto', undefined],
  ['Si te vas antes del verano pierdes 45,50 €', '45,50 €'],
])('"%s" names %s', (sentence, told) => {
  const [figure] = figuresIn([sentence]);
  expect(figure && `${figure.amount} ${figure.unit} ${figure.note}`.trim()).toBe(told);
});
