import { useEffect, useState } from 'react';
import { FALLBACK_INFLATION_PCT, getInflation, inflationKept } from '#/services/money/inflation';

/** The yearly inflation in percent: a usual value until the latest one has been loaded. */
export function useInflation(): number {
  const [pct, setPct] = useState(() => inflationKept.peek()?.pct ?? FALLBACK_INFLATION_PCT);
  useEffect(() => void getInflation().then((reading) => setPct(reading.pct)), []);
  return pct;
}
