import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/i18n/t';
import { movedBy } from '#/rules/money/market/portfolio';
import type { Quotes } from '#/rules/money/market/record';
import { follow, unfollow, watchlist } from '#/services/market/kept';
import { useStored } from '#/storage/stored';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { removeFrom } from './removeFrom';
import { StockRow } from './StockRow';
import { StockSearch } from './StockSearch';
import type { OpenStock } from './StockSheet';

/** The stocks that the user follows, in their own order. */
export function Followed({ quotes, onOpen }: { quotes: Quotes; onOpen: (stock: OpenStock) => void }) {
  const list = useStored(watchlist);
  const [isEditing, setEditing] = useState(false);
  const [isSearching, setSearching] = useState(false);
  const edits = isEditing && list.length > 0;
  const move = (symbol: string, direction: -1 | 1) =>
    void watchlist.set((now) => movedBy(now, symbol, direction));
  return (
    <>
      <Heading
        right={list.length ? t(edits ? 'market.list.done' : 'market.list.edit') : undefined}
        onPress={list.length ? () => setEditing(!edits) : undefined}
      >
        {t('market.list.title')}
      </Heading>
      {list.length ? (
        <Panel>
          {list.map((item, at) => {
            const { symbol, name } = item;
            const quote = quotes[symbol];
            return (
              <StockRow
                key={symbol}
                name={name}
                note={name === symbol ? undefined : symbol}
                price={quote?.price}
                currency={quote?.currency ?? 'USD'}
                changePct={quote?.changePct}
                onPress={edits ? undefined : () => onOpen({ ...quote, symbol, name })}
                controls={
                  edits ? (
                    <View style={{ flexDirection: 'row', gap: 4 }}>
                      <RoundButton
                        icon="chevron-up"
                        label={`${t('market.list.up')} ${name}`}
                        disabled={at === 0}
                        onPress={() => move(symbol, -1)}
                      />
                      <RoundButton
                        icon="chevron-down"
                        label={`${t('market.list.down')} ${name}`}
                        disabled={at === list.length - 1}
                        onPress={() => move(symbol, 1)}
                      />
                      <RoundButton
                        icon="close"
                        label={`${t('market.list.remove')} ${name}`}
                        onPress={() =>
                          removeFrom(watchlist, item, t('market.list.removed', { name }), () =>
                            unfollow(symbol),
                          )
                        }
                      />
                    </View>
                  ) : undefined
                }
              />
            );
          })}
        </Panel>
      ) : null}
      {isSearching ? (
        <StockSearch
          taken={list.map(({ symbol }) => symbol)}
          onPick={(stock) => {
            void follow(stock);
            setSearching(false);
          }}
        />
      ) : (
        <Dashed label={t('market.list.add')} onPress={() => setSearching(true)}>
          <Words tone="secondary">{t(list.length ? 'market.list.add' : 'market.list.none')}</Words>
        </Dashed>
      )}
    </>
  );
}
