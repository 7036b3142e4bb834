/*
 * Shows a quote and remembers in storage which state the choice is in. On each new visit the
 * component asks quoteOfNow, which reads the stored state, lets nextQuote choose and saves the new
 * state. Until a quote arrives, or if there is none, only the empty space is shown.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DAILY_QUOTES, type QuoteEntry } from '#/data/home/quotes';
import { pick, pickText } from '#/i18n/pick';
import { type DailyQuoteState, nextQuote, readQuoteState } from '#/rules/home/quote';
import { createStored } from '#/storage/stored';
import { Words } from '#/ui/text/Words';

const stored = createStored<DailyQuoteState | null>({
  key: 'gavro.dailyQuote.v1',
  initial: null,
  read: readQuoteState,
});

async function quoteOfNow(): Promise<QuoteEntry | null> {
  const known = await stored.get();
  const { state, quote } = nextQuote(DAILY_QUOTES, known);
  // nextQuote returns the same object if nothing changed, so comparing by identity saves a
  // needless write. The quote doesn't wait for the write.
  if (state !== known) void stored.set(state);
  return quote;
}

/** A quote that suits the time of day, shown while there is nothing to count yet today. */
export function DailyQuote({ visit }: { visit: Date }) {
  const [quote, setQuote] = useState<QuoteEntry | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each visit may have another quote
  useEffect(() => {
    quoteOfNow().then(setQuote, (error) => console.warn('No quote could be loaded', error));
  }, [visit]);
  return (
    <View style={styles.quote}>
      {quote && (
        <>
          <Words as="bodyLarge" lines={3}>
            {pick(`«${pickText(quote)}»`, `“${pickText(quote)}”`)}
          </Words>
          {quote.author && <Words as="bodySmall" tone="secondary" lines={1}>{`— ${quote.author}`}</Words>}
        </>
      )}
    </View>
  );
}

/**
 * Keeps some height free while the quote loads, so that the content below moves less.
 */
const styles = StyleSheet.create({ quote: { minHeight: 28 } });
