import { round } from '#/core/read';
import { figure } from '#/i18n/figure';

export const CONVERT_CATEGORIES = ['length', 'weight', 'volume', 'temperature', 'currency'] as const;
export type ConvertCategory = (typeof CONVERT_CATEGORIES)[number];
export type UnitCategory = Exclude<ConvertCategory, 'currency'>;

/** How much of the base unit each is. Cups, pints, quarts and gallons are those of the United States. */
const UNIT_DEFS: Readonly<Record<Exclude<UnitCategory, 'temperature'>, Readonly<Record<string, number>>>> = {
  length: { mm: 0.001, cm: 0.01, m: 1, km: 1000, in: 0.0254, ft: 0.3048, yd: 0.9144, mi: 1609.344 },
  weight: { mg: 0.001, g: 1, kg: 1000, oz: 28.349523125, lb: 453.59237, st: 6350.29318 },
  volume: { ml: 0.001, l: 1, cup: 0.2365882365, pt: 0.473176473, qt: 0.946352946, gal: 3.785411784 },
};

export const unitsOf = (category: UnitCategory): string[] =>
  category === 'temperature' ? ['C', 'F', 'K'] : Object.keys(UNIT_DEFS[category]);

const toCelsius: Readonly<Record<string, (value: number) => number>> = {
  C: (value) => value,
  F: (value) => ((value - 32) * 5) / 9,
  K: (value) => value - 273.15,
};
const fromCelsius: Readonly<Record<string, (value: number) => number>> = {
  C: (value) => value,
  F: (value) => value * 1.8 + 32,
  K: (value) => value + 273.15,
};

/** Null for units of another kind. */
export function convertUnit(value: number, from: string, to: string, category: UnitCategory): number | null {
  const known = unitsOf(category);
  if (!known.includes(from) || !known.includes(to)) return null;
  if (from === to) return value;
  const result =
    category === 'temperature'
      ? fromCelsius[to]!(toCelsius[from]!(value))
      : (value * UNIT_DEFS[category][from]!) / UNIT_DEFS[category][to]!;
  return Number.isFinite(result) ? result : null;
}

/** Small results keep more decimals than large ones. Money has cents, and four decimals below 1. */
export function resultDecimals(value: number, category: ConvertCategory): number {
  const size = Math.abs(value);
  if (category === 'currency') return size >= 1 ? 2 : 4;
  return size >= 1000 ? 2 : size >= 1 ? 4 : 6;
}

export const formatResult = (value: number | null, category: ConvertCategory): string =>
  value === null || !Number.isFinite(value) ? '—' : figure(value, resultDecimals(value, category));

// The scale of a measuring thing, on which the typed value stands.

const ROUND = [1, 1.5, 2, 3, 4, 5, 7.5, 10];

/** The next round number above a value, so far that the level stands below the rim: 1.5 gives 2, 9.5 gives 15. */
export function roundAbove(value: number): number {
  if (!(value > 0)) return 1;
  const power = 10 ** Math.floor(Math.log10(value));
  const step = ROUND.find((one) => value <= 0.9 * one * power) ?? 15;
  return round(step * power, 12);
}

/** Round marks between two ends, at most six. */
export function marksBetween(from: number, to: number): number[] {
  const span = to - from;
  if (!(span > 0) || !Number.isFinite(span)) return [];
  const power = 10 ** Math.floor(Math.log10(span / 4));
  const step = ([1, 2, 2.5, 5, 10].find((one) => span / (one * power) <= 5.5) ?? 10) * power;
  const first = Math.ceil(from / step - 1e-9);
  const last = Math.floor(to / step + 1e-9);
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, at) => round((first + at) * step, 12));
}
