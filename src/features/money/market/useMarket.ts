import { useIsFocused } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import { holdings, refreshMarket, watchlist } from '#/services/market/kept';
import type { MarketReport } from '#/services/market/proxy';
import { useStored } from '#/storage/stored';
import { useI18n } from '#/ui/language';
import { useNow } from '#/ui/useNow';

/** Whether the user follows shares or has bought some. */
export const useHasShares = (): boolean =>
  [useStored(watchlist), useStored(holdings)].some((list) => list.length > 0);

/**
 * The market report of the day, undefined until it is known whether there is one, and why the server refuses prices.
 * While the screen is open, the report and the prices of these stocks are loaded again when they may have changed.
 */
export function useMarket(symbols: readonly string[]): {
  report: MarketReport | null | undefined;
  refused: string;
} {
  const [report, setReport] = useState<MarketReport | null>();
  const [refused, setRefused] = useState('');
  const isFocused = useIsFocused();
  const { lang } = useI18n();
  const now = useNow();
  const wanted = symbols.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the report is written in one language
  useEffect(() => {
    if (!isFocused) return;
    let isHere = true;
    let why = '';
    void refreshMarket(wanted ? wanted.split(',') : [], now, (said) => {
      why = said;
    }).then((latest) => {
      if (!isHere) return;
      setReport(latest);
      setRefused(why);
    });
    return () => {
      isHere = false;
    };
  }, [wanted, isFocused, lang, now]);
  return { report, refused };
}
