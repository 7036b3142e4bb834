import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { textList } from '#/core/read';
import { figure, fixedFigure } from '#/i18n/figure';
import { CURRENCIES } from '#/i18n/money';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { isOutdated, priceTime, usMarketOpenAt } from '#/rules/money/market/hours';
import { computePortfolio } from '#/rules/money/market/portfolio';
import { getSectionAnswers } from '#/rules/questionnaire/section';
import { holdings, quotesKept, watchlist } from '#/services/market/kept';
import type { MarketReport, Rate, Stock } from '#/services/market/proxy';
import { isProxyConfigured } from '#/services/proxy';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { radius, spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Fold } from '#/ui/surfaces/Fold';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { Followed } from './Followed';
import { MarketHill } from './MarketHill';
import { type Purchase, PurchaseSheet } from './PurchaseSheet';
import { Purchases } from './Purchases';
import { StockRow } from './StockRow';
import { type OpenStock, StockSheet } from './StockSheet';
import { useHasShares, useMarket } from './useMarket';
import { percentText, priceText } from './words';

const MOST_GAINERS = 5;
const MOST_RATES = 4;

/** From this daily change on, in percent, a stock is mentioned to users who want that. */
const MUCH_PCT = 5;

/** The age of the prices, and whether new ones are being loaded. */
function Status({ report, now }: { report: MarketReport | null | undefined; now: Date }) {
  const colors = useColors();
  const isOpen = usMarketOpenAt(now.getTime());
  const age =
    !report || isOutdated(report.asked, now)
      ? report && t('market.asOf', { time: fmtTime(new Date(priceTime(report.asked))) })
      : report.delayMin !== null && t('market.delayed', { min: Math.round(report.delayMin) });
  return (
    <View style={styles.status}>
      {age ? (
        <View style={styles.age}>
          <Icon name="time-outline" size={18} color={colors.textSecondary} />
          <Words as="bodySmall" tone="secondary">
            {age}
          </Words>
        </View>
      ) : null}
      <View style={styles.age}>
        <View style={[styles.dot, { backgroundColor: isOpen ? colors.success : colors.textTertiary }]} />
        <Words as="bodySmall">{t(isOpen ? 'market.status.open' : 'market.status.closed')}</Words>
      </View>
    </View>
  );
}

const nameOf = (code: string | undefined): string | undefined => {
  const known = CURRENCIES.find((one) => one.code === code);
  return known && pick(known.name, known.nameEN).replace(/ \(.*/, '');
};

/** "EUR/USD" as "Euro, en USD". */
function RateRow({ pair, rate, changePct }: Rate) {
  const [from, to] = pair.split('/');
  const name = to ? nameOf(from) : undefined;
  return (
    <StockRow
      name={name ?? pair}
      note={name && t('market.inCurrency', { currency: to })}
      price={rate}
      priced={rate === null ? '—' : fixedFigure(rate, 4)}
      currency=""
      changePct={changePct}
    />
  );
}

function Stocks({
  title,
  stocks,
  onOpen,
}: {
  title: string;
  stocks: readonly Stock[];
  onOpen: (stock: Stock) => void;
}): ReactNode {
  if (!stocks.length) return null;
  return (
    <Fold title={title} note={String(stocks.length)}>
      <Panel plain>
        {stocks.map((stock) => (
          <StockRow
            key={stock.symbol}
            {...stock}
            note={stock.isTakeoff ? `${stock.symbol} · ${t('market.takeoff')}` : stock.symbol}
            onPress={() => onOpen(stock)}
          />
        ))}
      </Panel>
    </Fold>
  );
}

/** The markets that the user follows. Their own stocks and purchases are shown even without a market report. */
export function MarketPanel({
  assets,
  title = t('market.title'),
}: {
  assets: readonly string[];
  title?: string;
}) {
  const [followed, owned, quotes] = [useStored(watchlist), useStored(holdings), useStored(quotesKept)];
  const hasStocks = assets.includes('stocks');
  const symbols = hasStocks ? [...new Set([...followed, ...owned].map(({ symbol }) => symbol))] : [];
  const { report, refused } = useMarket(symbols);
  const now = useNow();
  const [opened, setOpened] = useState<OpenStock | null>(null);
  const [bought, setBought] = useState<Purchase | null>(null);

  const gold = assets.includes('gold') ? report?.gold : null;
  const forex = assets.includes('forex') ? (report?.forex.slice(0, MOST_RATES) ?? []) : [];
  const gainers = hasStocks ? (report?.gainers.slice(0, MOST_GAINERS) ?? []) : [];
  const watch = hasStocks ? (report?.watch ?? []) : [];
  const hasNews = gold || forex.length || gainers.length || watch.length;
  const main = computePortfolio(owned, quotes);
  const [mover] = assets.includes('alerts')
    ? symbols
        .flatMap((symbol) => quotes[symbol] ?? [])
        .filter((quote) => Math.abs(quote.changePct ?? 0) >= MUCH_PCT && !isOutdated(quote, now))
        .sort((a, b) => Math.abs(b.changePct ?? 0) - Math.abs(a.changePct ?? 0))
    : [];
  const stake = main.stakes.find(({ symbol }) => symbol === opened?.symbol);

  if (!hasStocks && !assets.includes('gold') && !assets.includes('forex')) return null;
  return (
    <>
      <Heading
        right={
          hasStocks ? (
            <RoundButton icon="add" label={t('market.buy.add')} onPress={() => setBought({})} />
          ) : undefined
        }
      >
        {title}
      </Heading>
      <Words as="bodySmall" tone="secondary" lines={4} style={styles.words}>
        {report?.disclaimer ? pickText(report.disclaimer) : t('market.disclaimer')}
      </Words>
      {hasStocks ? (
        <MarketHill
          holdings={owned}
          quotes={quotes}
          now={now}
          onOpen={({ symbol, name }) => setOpened({ ...quotes[symbol], symbol, name })}
          onAdd={() => setBought({})}
        />
      ) : null}
      <Status report={report} now={now} />
      {mover ? (
        <Remark icon="pulse-outline">
          {t((mover.changePct ?? 0) > 0 ? 'market.moved.up' : 'market.moved.down', {
            name: mover.name,
            pct: percentText(mover.changePct ?? 0, 1),
          })}
        </Remark>
      ) : null}
      {hasStocks ? <Followed quotes={quotes} onOpen={setOpened} /> : null}
      {owned.length > 0 && hasStocks ? (
        <Purchases
          holdings={owned}
          quotes={quotes}
          currency={main.totals[0]?.currency ?? 'USD'}
          onEdit={setBought}
        />
      ) : null}
      <Stocks title={t('market.more.gainers')} stocks={gainers} onOpen={setOpened} />
      <Stocks title={t('market.more.watch')} stocks={watch} onOpen={setOpened} />
      {gold || forex.length ? (
        <>
          <Heading>
            {t(!gold ? 'market.forex' : forex.length ? 'market.goldAndForex' : 'market.gold')}
          </Heading>
          <Panel plain>
            {gold ? <StockRow {...gold} name={t('market.gold')} note={t('market.ounce')} /> : null}
            {forex.map((rate) => (
              <RateRow key={rate.pair} {...rate} />
            ))}
          </Panel>
        </>
      ) : null}
      {refused || (report === null && !hasNews) ? (
        <Remark icon="time-outline">
          {refused || t(isProxyConfigured() ? 'market.waiting' : 'request.unconfigured')}
        </Remark>
      ) : null}
      {report?.provider ? (
        <Words as="caption" tone="tertiary" style={styles.words}>
          {t('market.source', { provider: report.provider })}
        </Words>
      ) : null}
      <StockSheet
        of={opened}
        report={report}
        held={
          stake &&
          t('market.sheet.own', {
            shares: figure(stake.shares, 3),
            cost: priceText(stake.cost, stake.currency),
          })
        }
        onBuy={({ symbol, name }) => {
          setOpened(null);
          setBought({ symbol, name });
        }}
        onClose={() => setOpened(null)}
      />
      <PurchaseSheet of={bought} onClose={() => setBought(null)} />
    </>
  );
}

/**
 * The card on the money page. If the user has added it without choosing anything to follow, it shows the stock market.
 */
export function MarketCard({ title }: { title?: string }) {
  const picks = textList(getSectionAnswers(useApp().profile, 'money').market);
  const isStocks = useHasShares() || !picks.length;
  return <MarketPanel assets={isStocks ? [...new Set(['stocks', ...picks])] : picks} title={title} />;
}

const styles = StyleSheet.create({
  words: { paddingHorizontal: spacing.cardPad },
  status: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
  },
  age: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dot: { width: 8, height: 8, borderRadius: radius.pill },
});
