import { useEffect, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { readSymbol } from '#/rules/money/market/record';
import { type StockFound, searchStocks } from '#/services/market/proxy';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { TextField } from '#/ui/fields/TextField';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/** The search starts after this pause in typing. */
const PAUSE_MS = 350;
const MOST = 6;

/** What was found for a text; null if nobody could be asked. */
type Found = { text: string; stocks: StockFound[] | null; refused?: string };

/** Finds stocks by name or symbol. Answers for an older text are ignored. */
function useStockSearch(text: string) {
  const [found, setFound] = useState<Found>({ text: '', stocks: [] });
  useEffect(() => {
    if (!text) return;
    const search = new AbortController();
    const timer = setTimeout(async () => {
      let refused = '';
      const stocks = await searchStocks(text, search.signal, (why) => {
        refused = why;
      });
      if (!search.signal.aborted) setFound({ text, stocks, refused });
    }, PAUSE_MS);
    return () => {
      clearTimeout(timer);
      search.abort();
    };
  }, [text]);
  return found.text === text ? found : null;
}

/** A field for a name or a symbol, and the stocks that match. Those in `taken` can't be selected again. */
export function StockSearch({
  taken = [],
  onPick,
}: {
  taken?: readonly string[];
  onPick: (stock: StockFound) => void;
}) {
  const [typed, setTyped] = useState('');
  const text = typed.trim();
  const found = useStockSearch(text);
  const { accent, ink } = useAccentColours();
  const isFailed = found?.stocks === null;
  // Without a connection, a stock can still be added by its symbol.
  const byHand = { symbol: readSymbol(text), name: readSymbol(text), exchange: t('market.search.byHand') };
  const stocks = isFailed ? [byHand] : (found?.stocks?.slice(0, MOST) ?? []);
  return (
    <View style={{ gap: spacing.sm }}>
      <TextField
        value={typed}
        onChangeText={setTyped}
        icon="search"
        placeholder={t('market.search.placeholder')}
        accessibilityLabel={t('market.search.placeholder')}
        autoFocus
        autoCapitalize="characters"
        autoCorrect={false}
        returnKeyType="search"
        right={text && !found ? <ActivityIndicator color={accent} /> : null}
      />
      {text && stocks.length ? (
        <Panel plain>
          {stocks.map((stock) => {
            const { symbol, name, exchange } = stock;
            const isTaken = taken.includes(symbol);
            return (
              <Thing
                key={symbol}
                title={symbol}
                note={facts(name !== symbol && name, exchange)}
                label={facts(`${symbol} ${name}`, exchange, isTaken && t('market.search.taken'))}
                trailing={
                  <Icon name={isTaken ? 'checkmark-circle' : 'add-circle-outline'} size={22} color={ink} />
                }
                onPress={isTaken ? undefined : () => onPick(stock)}
              />
            );
          })}
        </Panel>
      ) : null}
      {text && found && (isFailed || !stocks.length) ? (
        <Words
          as="bodySmall"
          tone="secondary"
          aria-live="polite"
          style={{ paddingHorizontal: spacing.cardPad }}
        >
          {found.refused || t(isFailed ? 'market.search.failed' : 'market.search.none')}
        </Words>
      ) : null}
    </View>
  );
}
