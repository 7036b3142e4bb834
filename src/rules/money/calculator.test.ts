import { expect, test } from 'vitest';
import { amountOf, type CalculatorKey, calculatorFrom, press, resultOf } from './calculator';

test.each([
  ['2 + 3 × 4 =', '20'],
  ['1 0 ÷ 0 =', '0'],
  ['1 ÷ 3 =', '0.33'],
  ['0 . 1 + 0 . 2 =', '0.3'],
  ['5 + =', '10'],
  ['8 × 2', '16'],
  ['8 × 2 = + 4', '20'],
  ['8 × + 2', '10'],
  ['8 × 2 = 4', '4'],
  ['1 2 back', '1'],
  ['1 back back', '0'],
  ['. 5 . 5', '0.55'],
  ['2 − 5 = + 4', '1'],
  ['9 + 9 C 4', '4'],
])('%s is %s', (keys, result) => {
  const end = keys.split(' ').reduce((state, key) => press(state, key as CalculatorKey), calculatorFrom(''));
  expect(resultOf(end)).toBe(result);
});

test.each([
  ['1 2 +', '12'],
  ['1 2 + 3', '15'],
  ['5 + =', '10'],
])('after %s, %s is booked', (keys, amount) => {
  const end = keys.split(' ').reduce((state, key) => press(state, key as CalculatorKey), calculatorFrom(''));
  expect(amountOf(end)).toBe(amount);
});

test.each([
  ['12.50', '12.5'],
  ['1.2.3', '0'],
  ['', '0'],
])('it begins with what is typed already: "%s"', (typed, result) => {
  expect(resultOf(calculatorFrom(typed))).toBe(result);
});
