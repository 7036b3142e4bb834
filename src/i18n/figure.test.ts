import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as locale from '#/platform/locale';
import type { Lang } from './language';

beforeEach(() => void vi.resetModules());
afterEach(() => void vi.resetModules());

/** Sets the country of the device, which decides about decimal points and commas. */
async function inCountry(region: string | null, lang: Lang) {
  vi.doMock('#/platform/locale', () => ({
    ...locale,
    deviceLocales: () => [{ language: lang, region, temperature: null }],
  }));
  const { changeLang } = await import('./language');
  changeLang(lang);
  return { ...(await import('./figure')), ...(await import('./money')), ...(await import('./t')) };
}

test.each([
  ['ES', 'es', ['1428,5', '12.345,68', '999', '12,50'], [1200, 1.2, 72.5]],
  ['MX', 'es', ['1,428.5', '12,345.68', '999', '12.50'], [1.2, 1200, 72.5]],
  ['US', 'en', ['1,428.5', '12,345.68', '999', '12.50'], [1.2, 1200, 72.5]],
  [null, 'es', ['1428,5', '12.345,68', '999', '12,50'], [1200, 1.2, 72.5]],
] as const)('amounts in %s, %s', async (region, lang, written, read) => {
  const { figure, fixedFigure, readFigure, typedForm, t, fmtMoney } = await inCountry(region, lang);
  const amounts = [1428.5, 12345.678, 999.001];
  expect([...amounts.map((amount) => figure(amount)), fixedFigure(12.5, 2)]).toEqual(written);
  expect(['1.200', '1,200', '72.5'].map((typed) => readFigure(typed))).toEqual(read);
  for (const amount of [0.5, 1428.5, 1200, 12345.68, 1234567])
    expect([readFigure(figure(amount)), readFigure(typedForm(amount))]).toEqual([amount, amount]);
  expect(readFigure('1.200', { thousands: true })).toBe(1200);
  expect(readFigure('4.250', { thousands: false })).toBe(4.25);
  expect(fmtMoney(12345.678, 'GBP')).toBe(`£${written[1]}`);
  expect(t('food.diary.gramsLeft', { grams: 12345.678 })).toContain(written[1]);
  expect(t('suggestions.ticket', { number: 12345 })).toContain('12345');
});

test.each([
  ['CO', '$50.000', 'US$12', 'MX$3'],
  ['BR', 'COL$50,000', '$12', 'MX$3'],
  ['ES', 'COL$50.000', '$12', 'MX$3'],
  ['US', 'COL$50,000', '$12', 'MX$3'],
])('in %s 50,000 Colombian pesos are "%s"', async (region, pesos, dollars, others) => {
  const { drawnSign, fmtMoney, moneyForOthers, standsBefore } = await inCountry(region, 'es');
  expect([fmtMoney(50000, 'COP'), fmtMoney(12, 'USD'), fmtMoney(3, 'MXN')]).toEqual([pesos, dollars, others]);
  expect(`${drawnSign('COL$')}${pesos.slice(-6)}`).toBe(pesos);
  expect([drawnSign('kg'), standsBefore('COL$'), standsBefore('kg')]).toEqual(['kg', true, false]);
  // Whoever reads it elsewhere knows "$" as another currency.
  expect(moneyForOthers(5, 'COP')).toBe('COL$5');
  // So is an invoice in English.
  expect(moneyForOthers(1250, 'EUR', 'en')).toBe('€1,250');
});
