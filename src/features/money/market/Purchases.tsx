/*
 * Shows each purchase on its own, so two purchases of the same stock keep separate costs and
 * gains. The rows are calculated from the holdings and quotes passed in, while the chart below
 * reads its points from storage and covers a single currency. Pressing a row hands its holding to
 * the caller for editing.
 */
import { addDays, dayKey } from '#/core/days';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { priceOf } from '#/rules/money/market/portfolio';
import type { Holding, Quotes } from '#/rules/money/market/record';
import { portfolioHistory } from '#/services/market/kept';
import { useStored } from '#/storage/stored';
import { DayColumns } from '#/ui/charts/DayColumns';
import { Fold } from '#/ui/surfaces/Fold';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { StockRow } from './StockRow';
import { changeText, gainText, priceText } from './words';

const MOST_DAYS = 60;

/** The daily value of the stocks in one currency. The line marks what was paid for them. */
function History({ currency, today }: { currency: string; today: string }) {
  // The points must be in the order of their days: the first one sets where the chart starts, and
  // the last one gives the line for the cost.
  const points = useStored(portfolioHistory).filter((point) => point.currency === currency);
  const [first] = points;
  if (!first || points.length < 2) return null;
  // Runs from 59 days ago to today: the first index gives 0 − 60 + 1 = −59, the last one 59 − 60 +
  // 1 = 0.
  const days = Array.from({ length: MOST_DAYS }, (_, at) => addDays(today, at - MOST_DAYS + 1));
  // Leaves out the days before the first point. Later days without a point stay as gaps, so the
  // columns keep their distance in time.
  const shown = days.filter((day) => day >= first.t);
  return (
    <Inset>
      <Words as="caption" tone="secondary">
        {t('market.purchases.history')}
      </Words>
      <DayColumns
        height={30}
        gap={1}
        values={shown.map((day) => points.find(({ t }) => t === day)?.value ?? null)}
        goal={points.at(-1)?.cost}
        label={t('market.purchases.history')}
      />
    </Inset>
  );
}

/** Each purchase with its price and current value, and a chart of the total value. */
export function Purchases({
  holdings,
  quotes,
  currency,
  onEdit,
}: {
  holdings: readonly Holding[];
  quotes: Quotes;
  /** The currency of most purchases. */
  currency: string;
  onEdit: (holding: Holding) => void;
}) {
  return (
    <Fold title={t('market.purchases.title')} note={figure(holdings.length)}>
      <Panel>
        {holdings.map((holding) => {
          const { id, name, shares, buyPrice } = holding;
          const price = priceOf(holding, quotes);
          const cost = shares * buyPrice;
          // 10 shares bought at 40 cost 400. At a price of 46 they gain 60, which is 15% of the
          // cost. Without a price, the gain is null and the row shows the cost instead of a value.
          const gain = price === null ? null : shares * price - cost;
          return (
            <StockRow
              key={id}
              name={name}
              note={t('market.purchases.each', {
                shares: figure(shares, 3),
                price: priceText(buyPrice, holding.currency),
              })}
              price={price === null ? cost : shares * price}
              currency={holding.currency}
              changePct={gain}
              change={
                gain === null
                  ? t('market.purchases.cost')
                  : `${gainText(gain, holding.currency)} (${changeText((gain / cost) * 100)})`
              }
              onPress={() => onEdit(holding)}
            />
          );
        })}
      </Panel>
      <History currency={currency} today={dayKey()} />
    </Fold>
  );
}
