import { expect, test, vi } from 'vitest';
import { onDay } from './dayName';
import { changeLang } from './language';
import { fmtMoney, resolveCurrency } from './money';
import { formatTemp } from './temperature';
import { DAYS, fmtHM, fmtTime, formatDate, greeting, setClockPref } from './time';
import {
  cmToFtIn,
  fmtDistance,
  fmtHeight,
  ftInToCm,
  volumeDisplay,
  weightDisplay,
  weightToKg,
} from './units';

test.each([
  [[7, 5], '07:05', '7:05 a. m.'],
  [['8:30'], '08:30', '8:30 a. m.'],
  [[{ hour: 12 }], '12:00', '12:00 p. m.'],
  [[-1, 75], '23:15', '11:15 p. m.'],
  [[new Date(2026, 0, 1, 0, 30)], '00:30', '12:30 a. m.'],
  [['24:00'], '', ''],
  [[null], '', ''],
])('%j on both clocks', (value, on24, on12) => {
  setClockPref('24h');
  expect(fmtTime(...(value as [unknown]))).toBe(on24);
  setClockPref('12h');
  expect(fmtTime(...(value as [unknown]))).toBe(on12.replaceAll(' ', '\u00a0'));
  setClockPref('24h');
  expect(fmtHM('x', 'y')).toBe('00:00');
});

test('dates, day names and greetings follow the language', () => {
  expect(formatDate('2026-03-01')).toContain('1 mar');
  expect(formatDate('mañana')).toBe('mañana');
  expect(DAYS[6]?.label).toBe('domingo');
  changeLang('en');
  expect(DAYS[6]?.label).toBe('Sunday');
  expect(greeting(new Date(2026, 0, 1, 19))).toBe('Good evening');
});

test.each([
  ['2026-05-14', 'hoy', 'today'],
  ['2026-05-15', 'mañana', 'tomorrow'],
  ['2026-05-21', 'el jueves 21 de mayo', 'on Thursday, May 21'],
  ['2027-09-11', 'el 11 de septiembre de 2027', 'on September 11, 2027'],
])('%s as part of a sentence', (day, spanish, english) => {
  // At night the next day goes by its date.
  vi.useFakeTimers({ now: new Date(2026, 4, 14, 12), toFake: ['Date'] });
  changeLang('es');
  expect(onDay(day, '2026-05-14')).toBe(spanish);
  changeLang('en');
  expect(onDay(day, '2026-05-14')).toBe(english);
  changeLang('es');
});

test.each([
  [12, undefined, '$12'],
  [1234.5, 'usd', '$1234,50'],
  [2.5, 'JPY', '¥3'],
  [50, 'chf', '50\u00a0CHF'],
  [-12.5, 'USD', '−\u2060$12,50'],
  ['x', 'R$', 'R$0'],
  [3, 'Bs.S.', 'Bs.S3'],
])('%s in %s is %s', (amount, currency, text) => {
  expect(fmtMoney(amount, currency)).toBe(text);
});

test('measurements can be typed and shown in both systems', () => {
  expect(weightToKg('72,5', 'metric')).toBe(72.5);
  expect(weightDisplay(weightToKg('154', 'imperial'), 'imperial')).toBe(154);
  expect([weightToKg('0'), weightToKg(''), weightToKg('abc')]).toEqual([null, null, null]);
  expect(cmToFtIn(182.88)).toEqual({ ft: 6, inch: 0 });
  expect(fmtHeight(181.5, 'imperial')).toBe('5 pies 11 pulg');
  expect([ftInToCm(0, 0), ftInToCm(5, 0)]).toEqual([null, 152.4]);
  expect(volumeDisplay(250, 'imperial')).toBe(9);
  expect([fmtDistance(10, 'imperial'), fmtDistance(-1)]).toEqual(['6,2 mi', '']);
  expect([formatTemp(21.6, 'f'), formatTemp(21.5), formatTemp('x')]).toEqual(['71°F', '22°C', '—']);
  expect(resolveCurrency('').code).toBe('USD');
});
