import { useEffect, useState } from 'react';
import { FALLBACK_INFLATION_PCT, getInflation, inflationKept } from '#/services/money/inflation';

/** By how much prices rise a year, in percent: the usual rate until the latest is known. */
export function useInflation(): number {
  const [pct, setPct] = useState(() => inflationKept.peek()?.pct ?? FALLBACK_INFLATION_PCT);
  useEffect(() => {
    let isHere = true;
    void getInflation().then((reading) => isHere && setPct(reading.pct));
    return () => {
      isHere = false;
    };
  }, []);
  return pct;
}
