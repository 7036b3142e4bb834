import { clamp } from '#/core/read';
import { money } from '../amount';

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

const afterYears = (amount: number, inflationPct: number, years: number) =>
  money(amount * (1 + inflationPct / 100) ** years);

/** What an amount will buy after some years, in today's money. */
export const realValue = (amount: number, inflationPct: number, years: number): number =>
  afterYears(amount, inflationPct, -years);

/** What costs this much today will cost after some years. */
export const futureCost = (amount: number, inflationPct: number, years: number): number =>
  afterYears(amount, inflationPct, years);

/** What an amount loses in one year; where prices fall it loses nothing. */
export const annualLoss = (amount: number, inflationPct: number): number =>
  inflationPct > 0 ? money(amount - amount / (1 + inflationPct / 100)) : 0;

/** Years until money buys half, by the rule of 70. */
export const yearsToHalve = (inflationPct: number): number =>
  inflationPct > 0 ? money(70 / inflationPct) : Number.POSITIVE_INFINITY;

/** The real value year by year, today first. */
export const erosionSeries = (amount: number, inflationPct: number, years: number) =>
  Array.from({ length: clamp(Math.round(years), 0, 50) + 1 }, (_, year) => ({
    year,
    realValue: realValue(amount, inflationPct, year),
  }));

export const inflationImpact = (amount: number, inflationPct: number): InflationImpact => ({
  inflationPct: money(inflationPct),
  lossThisYear: annualLoss(amount, inflationPct),
  realIn5: realValue(amount, inflationPct, 5),
  realIn10: realValue(amount, inflationPct, 10),
  halveYears: yearsToHalve(inflationPct),
});

/** What a return is worth after inflation, in percent: the exact form, not the difference of the two. */
export const realReturn = (nominalPct: number, inflationPct: number): number =>
  money(((1 + nominalPct / 100) / (1 + inflationPct / 100) - 1) * 100);
