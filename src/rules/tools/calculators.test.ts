/*
 * Runs typed expressions through the calculator and compares the everyday formulas with sums
 * worked out by hand. An expression ends in a number, in a named trouble, or in neither while it
 * is unfinished.
 */
import { expect, test } from 'vitest';
import { bmi, bmiPart, loan, percentChange, percentOff, ruleOfThree, tip } from './formulas';
import { calculate, formatCalculated } from './scientific';

test.each([
  ['2+3*4', 14],
  ['(2+3)*4', 20],
  ['2^3^2', 512],
  ['-2^2', -4],
  ['2π', 6.28318530718],
  ['3(4)', 12],
  ['√(9', 3],
  ['√9+1', 4],
  ['5!', 120],
  ['100+10%', 110],
  ['100-10%', 90],
  ['200*10%', 20],
  ['50%', 0.5],
  ['sin(30)', 0.5],
  ['sin(180)', 0],
  ['log(1000)+ln(e)', 4],
  ['0.1+0.2', 0.3],
  ['6/2(1+2)', 9],
  ['1.5*10^21', 1.5e21],
  ['2+', null],
  ['sin', null],
  ['', null],
  ['1..2', null],
  ['(2)3', 6],
  ['3)', null],
])('%s = %s', (text, result) => {
  const told = calculate(text, 'deg');
  // Unfinished input must carry no trouble either; toEqual would fail on one.
  if (result === null) expect(told).toEqual({ result: null });
  else expect(told.result).toBeCloseTo(result, 9);
});

test.each([
  ['1/0', 'zero'],
  ['√(-1)', 'domain'],
  ['tan(90)', 'domain'],
  ['171!', 'size'],
  ['10^999', 'size'],
])('%s has no result', (text, trouble) => {
  expect(calculate(text, 'deg')).toEqual({ result: null, trouble });
});

test('a result can be calculated with, however large or small', () => {
  for (const value of [1.5e21, 1e-9, -3.25, 2e100]) {
    // A plain "1e-9" would read e as Euler's number, so the text has to be "1*10^(-9)".
    expect(calculate(formatCalculated(value), 'deg').result).toBeCloseTo(value, 9);
  }
  expect(calculate('cos(π)', 'rad').result).toBe(-1);
});

test('everyday sums', () => {
  expect([bmi(70, 175), bmi(0, 175)]).toEqual([22.9, null]);
  // Each limit belongs to the part above it: 18.5 is already normal.
  expect([18.4, 18.5, 25, 30].map(bmiPart)).toEqual(['underweight', 'normal', 'overweight', 'obese']);
  expect(tip(100, 12.5, 3)).toEqual({ tip: 12.5, total: 112.5, perPerson: 37.5 });
  expect(tip(50, 15, 0)?.perPerson).toBe(57.5);
  // The total comes from the unrounded payment: 36 times 315.68 would be 11364.48.
  expect(loan(10000, 8.5, 36)).toMatchObject({ monthly: 315.68, total: 11364.31, totalInterest: 1364.31 });
  expect(loan(10000, null, 36)).toMatchObject({ monthly: 277.78, total: 10000, totalInterest: 0 });
  expect([ruleOfThree(3, 10, 5), ruleOfThree(0, 1, 1)]).toEqual([16.6667, null]);
  expect(percentOff(19.99, 15)).toEqual({ final: 16.99, saved: 3 });
  // From -50 to -25 is a rise of 25 on 50, so plus 50.
  expect([percentChange(80, 70), percentChange(-50, -25), percentChange(0, 1)]).toEqual([-12.5, 50, null]);
});
