import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { refreshMarket } from '#/services/market/kept';
import type { MarketReport } from '#/services/market/proxy';
import { useI18n } from '#/ui/language';
import { useNow } from '#/ui/useNow';

/**
 * The market report of the day. Undefined until it is known whether there is one. While the screen is open, the report
 * and the prices of these stocks are loaded again when they may have changed.
 */
export function useMarket(symbols: readonly string[]): MarketReport | null | undefined {
  const [report, setReport] = useState<MarketReport | null>();
  const isFocused = useIsFocused();
  const { lang } = useI18n();
  const now = useNow();
  const wanted = symbols.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the report is written in one language
  useEffect(() => {
    if (!isFocused) return;
    let isHere = true;
    void refreshMarket(wanted ? wanted.split(',') : [], now).then((latest) => isHere && setReport(latest));
    return () => {
      isHere = false;
    };
  }, [wanted, isFocused, lang, now]);
  return report;
}
