import { useEffect, useState } from 'react';
import { ownCurrency } from '#/rules/money/currency';
import { FALLBACK_INFLATION_PCT, getInflation, inflationKept } from '#/services/money/inflation';
import { useApp } from '#/state/app';

/**
 * The yearly inflation in percent: a usual value until the latest one has been loaded. Only that of the United States is
 * known; for any other money it is 0.
 */
export function useInflation(): number {
  const { budget } = useApp();
  const isKnown = ownCurrency(budget) === 'USD';
  const [pct, setPct] = useState(() => inflationKept.peek()?.pct ?? FALLBACK_INFLATION_PCT);
  useEffect(() => {
    if (isKnown) void getInflation().then((reading) => setPct(reading.pct));
  }, [isKnown]);
  return isKnown ? pct : 0;
}
