import { clamp, readNumber } from '#/core/read';
import { money, readPositive } from '../amount';

/** What a year's rise of prices does to an amount. */
export type InflationImpact = {
  inflationPct: number;
  lossThisYear: number;
  realIn5: number;
  realIn10: number;
  halveYears: number;
};

/** How much prices have risen a year, in percent, until the latest figure is known. */
export const USUAL_INFLATION_PCT = 4.2;

const rateOf = (pct: unknown) => (readNumber(pct) ?? 0) / 100;

const afterYears = (amount: unknown, inflationPct: unknown, years: number) =>
  money(readPositive(amount) * (1 + rateOf(inflationPct)) ** years);

const yearsOf = (years: unknown) => Math.max(0, readNumber(years) ?? 0);

/** What an amount will buy after some years, in today's money. */
export const realValue = (amount: unknown, inflationPct: unknown, years: unknown): number =>
  afterYears(amount, inflationPct, -yearsOf(years));

/** What costs this much today will cost after some years. */
export const futureCost = (amount: unknown, inflationPct: unknown, years: unknown): number =>
  afterYears(amount, inflationPct, yearsOf(years));

/** What an amount loses in one year; where prices fall it loses nothing. */
export const annualLoss = (amount: unknown, inflationPct: unknown): number =>
  rateOf(inflationPct) > 0
    ? money(readPositive(amount) - readPositive(amount) / (1 + rateOf(inflationPct)))
    : 0;

/** Years until money buys half, by the rule of 70. */
export const yearsToHalve = (inflationPct: unknown): number =>
  rateOf(inflationPct) > 0 ? money(70 / (rateOf(inflationPct) * 100)) : Number.POSITIVE_INFINITY;

/** The real value year by year, today first. */
export const erosionSeries = (amount: unknown, inflationPct: unknown, years: unknown) =>
  Array.from({ length: clamp(Math.round(readNumber(years) ?? 0), 0, 50) + 1 }, (_, year) => ({
    year,
    realValue: realValue(amount, inflationPct, year),
  }));

export const inflationImpact = (amount: unknown, inflationPct: unknown): InflationImpact => ({
  inflationPct: money(readNumber(inflationPct) ?? 0),
  lossThisYear: annualLoss(amount, inflationPct),
  realIn5: realValue(amount, inflationPct, 5),
  realIn10: realValue(amount, inflationPct, 10),
  halveYears: yearsToHalve(inflationPct),
});

/** What a return is worth after inflation, in percent: the exact form, not the difference of the two. */
export const realReturn = (nominalPct: unknown, inflationPct: unknown): number =>
  money(((1 + rateOf(nominalPct)) / (1 + rateOf(inflationPct)) - 1) * 100);
