/*
 * Checks the sentences and units that depend on a country. Sentences get their region as an
 * argument, while the tests of the device's region replace deviceLocales before calling the code.
 */
import { expect, test, vi } from 'vitest';
import * as locale from '#/platform/locale';
import { COUNTRY, deviceRegion, fewLine, fractionLine, labelsSalt, labelsServings } from './countryLines';
import { roadUnit } from './units';

test.each([
  [fewLine({ region: 'MX' }), 'Pocas personas en México logran esto. Tú sí.'],
  [fewLine({ en: true, region: 'JP' }), 'Few people in your country pull this off. You just did.'],
  [
    fractionLine({ activityEs: 'lleva un presupuesto mensual', region: 'ES' }),
    'Solo ~1 de cada 3 personas en España lleva un presupuesto mensual. Ya estás en ese grupo.',
  ],
])('%s', (line, expected) => {
  expect(line).toBe(expected);
});

test('the region is that of the first language with a country, not with a larger area', () => {
  const speaks = (region: string | null) => ({ language: 'es', region, temperature: null });
  // Neither the area code nor the missing region may be chosen, so the third entry has to win.
  vi.spyOn(locale, 'deviceLocales').mockReturnValue([speaks('419'), speaks(null), speaks('DO')]);
  expect(deviceRegion()).toBe('DO');
});

test.each([
  ['GB', 'metric', ['mi', true, false]],
  ['US', undefined, ['mi', false, true]],
  ['US', 'metric', ['km', false, true]],
  ['ES', undefined, ['km', true, false]],
])('who lives in %s with %s units reads the road and labels in their way', (region, units, read) => {
  // Only the road follows the unit setting, and not everywhere: metric turns miles into km for US
  // but not for GB. The labels follow the region alone.
  vi.spyOn(locale, 'deviceLocales').mockReturnValue([{ language: 'en', region, temperature: null }]);
  expect([roadUnit(units), labelsSalt(), labelsServings()]).toEqual(read);
});

test('every country has its name in both languages, none of them twice', () => {
  for (const language of ['es', 'en'] as const) {
    const names = Object.values(COUNTRY).map((country) => country[language]);
    // Keeps blank names and those that occurred earlier in the list, so a failure shows the names
    // at fault.
    expect(names.filter((name, at) => !name.trim() || names.indexOf(name) !== at)).toEqual([]);
  }
});
