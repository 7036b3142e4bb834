import { readNumber, round } from '#/core/read';
import { deviceLocales } from '#/platform/locale';
import { deviceRegion } from './countryLines';

export type TempUnit = 'c' | 'f';

const FAHRENHEIT_REGIONS = 'US BS BZ KY PW FM MH LR PR GU VI AS MP'.split(' ');

export function deviceTempUnit(): TempUnit {
  const locale = deviceLocales()[0];
  if (locale?.temperature) return locale.temperature === 'fahrenheit' ? 'f' : 'c';
  return FAHRENHEIT_REGIONS.includes(deviceRegion() ?? '') ? 'f' : 'c';
}

export const resolveTempUnit = (pref?: unknown): TempUnit =>
  pref === 'c' || pref === 'f' ? pref : deviceTempUnit();

export const cToF = (celsius: number): number => (celsius * 9) / 5 + 32;

export function formatTemp(celsius: unknown, unit: TempUnit = 'c'): string {
  const degrees = readNumber(celsius);
  if (degrees === null) return '—';
  return unit === 'f' ? `${round(cToF(degrees))}°F` : `${round(degrees)}°C`;
}
