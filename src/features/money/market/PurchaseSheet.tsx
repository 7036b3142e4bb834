/*
 * Leads through a purchase in two steps that are never visible together: a search while no stock
 * is known, then a form for the number and the price. A purchase that already has a symbol skips
 * the search. The form takes its suggested price and currency from a quote, kept or newly
 * requested, and guesses the currency if no quote tells it. On saving, the draft is completed to a
 * holding, and it is kept only if readHolding accepts it.
 */
import { useEffect, useState } from 'react';
import { figure } from '#/i18n/figure';
import { CURRENCIES } from '#/i18n/money';
import { t } from '#/i18n/t';
import { ownCurrency } from '#/rules/money/currency';
import { isOutdated } from '#/rules/money/market/hours';
import { type Holding, type KeptQuote, type Quote, readHolding } from '#/rules/money/market/record';
import { holdings, keepHolding, quotesKept, removeHolding } from '#/services/market/kept';
import { getQuotes } from '#/services/market/proxy';
import { useApp } from '#/state/app';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useKept } from '#/ui/useKept';
import { removeFrom } from './removeFrom';
import { StockSearch } from './StockSearch';
import { moneyIn, priceText } from './words';

/** For a new purchase, the stock may already be known. */
export type Purchase = Holding | ({ id?: undefined } & Partial<Pick<Holding, 'symbol' | 'name'>>);

/**
 * The numbers are null while their fields are empty. A price with either the shares or the amount
 * is enough. Without a currency, the usual one of the stock applies.
 */
type Draft = {
  shares: number | null;
  buyPrice: number | null;
  amount: number | null;
  currency?: string;
};

/**
 * The current price of a stock, as the suggested price of a new purchase, and the currency it is traded in. An old price
 * still tells the currency; a quote without a price doesn't.
 */
function usePriceToday(symbol: string | undefined): { price: number | null; currency?: string } {
  // The symbol is kept with the answer, so that the answer for one stock is never used for the
  // next.
  const [asked, setAsked] = useState<{ symbol: string; quote?: Quote }>();
  useEffect(() => {
    // A quote that was asked for recently enough saves the request.
    if (!symbol || isCurrent(quotesKept.peek()[symbol])) return;
    const request = new AbortController();
    // An answer can still arrive after the stock has changed or the form is gone. The check for
    // the abort drops it.
    void getQuotes([symbol], request.signal).then(
      (quotes) => request.signal.aborted || setAsked({ symbol, quote: quotes?.[symbol] }),
    );
    return () => request.abort();
  }, [symbol]);
  if (!symbol) return { price: null };
  const kept = quotesKept.peek()[symbol];
  // An answer for this symbol wins over the kept quote, even if it contains no quote. Until it
  // arrives, an outdated kept quote gives no price.
  const fresh = asked?.symbol === symbol ? asked.quote : isCurrent(kept) ? kept : undefined;
  // If the kept quote says 40 EUR but is outdated, and the answer has no price, the result is a
  // price of null with the currency EUR.
  const told = [fresh, kept].find((quote) => quote?.price != null);
  return { price: fresh?.price ?? null, currency: told?.currency };
}

/**
 * Counts the age from the request instead of from the price. Otherwise, an old price could count
 * as outdated right after it was asked for.
 */
const isCurrent = (quote: KeptQuote | undefined): boolean =>
  quote !== undefined && !isOutdated({ ...quote, at: quote.askedAt }, new Date());

/** Adds a purchase of stocks: first the stock, then the number and the price. */
export function PurchaseSheet({ of, onClose }: { of: Purchase | null; onClose: () => void }) {
  const [found, setFound] = useState<Pick<Holding, 'symbol' | 'name'> | null>(null);
  const close = () => {
    // Without this, the next new purchase would skip the search and start with the stock found
    // last.
    setFound(null);
    onClose();
  };
  // A symbol in `of` goes before a found stock. If `of` is null, so is this, and both sheets are
  // hidden.
  const chosen = of?.symbol ? (of as Holding) : of && found;
  return (
    <>
      <BottomSheet visible={of !== null && !chosen} onClose={close} title={t('market.buy.stock')}>
        <StockSearch onPick={setFound} />
      </BottomSheet>
      <Details of={chosen} onClose={close} />
    </>
  );
}

function Details({
  of,
  onClose,
}: {
  of: Pick<Holding, 'symbol' | 'name'> | Holding | null;
  onClose: () => void;
}) {
  const { budget } = useApp();
  const shown = useKept(of);
  // Only a stored purchase has an id. It decides between saving and adding, and whether the form
  // can delete.
  const known = shown && 'id' in shown && shown.id ? shown : null;
  const quote = usePriceToday(of?.symbol);
  const name = shown?.name ?? '';
  const own = ownCurrency(budget);
  // "SAN.MC" is traded outside the United States, most likely where the user lives.
  const likely = shown?.symbol.includes('.') && own !== 'CUSTOM' ? own : 'USD';
  // The stored currency goes first, so that opening an old purchase doesn't change it. The guess
  // only holds until a quote tells the currency.
  const usual = known?.currency ?? quote.currency ?? likely;
  const currencyOf = ({ currency = usual }: Draft) => currency;
  // Repeats the currency picked in the draft, because the fields below get their sign outside of
  // the draft's reach. Both must change together.
  const [unit, setUnit] = useState<string | null>(null);
  const sign = moneyIn(unit ?? usual).symbol;
  // An amount of 500 at a price of 40 gives 12.5 shares. A typed 0 stays 0 and doesn't fall back
  // to the amount.
  const sharesOf = ({ shares, amount, buyPrice }: Draft) =>
    shares ?? (amount && buyPrice ? amount / buyPrice : null);

  const fields: RecordField<Draft>[] = [
    {
      key: 'shares',
      kind: 'amount',
      thousands: false,
      unit: '',
      label: t('market.buy.sharesOf', { name }),
      // An amount can replace the shares only if their field is empty: 0 shares are refused even
      // with an amount.
      problem: (draft) =>
        draft.shares || (draft.shares === null && draft.amount) ? null : t('market.buy.noShares'),
    },
    {
      key: 'buyPrice',
      kind: 'number',
      icon: 'pricetag-outline',
      unit: sign,
      thousands: true,
      label: t('market.buy.price'),
      problem: ({ buyPrice }) => (buyPrice ? null : t('market.buy.noPrice')),
    },
    {
      key: 'amount',
      kind: 'number',
      icon: 'wallet-outline',
      unit: sign,
      thousands: true,
      label: t('market.buy.amount'),
      when: ({ shares }) => shares === null,
    },
    {
      key: 'currency',
      kind: 'own',
      icon: 'cash-outline',
      more: true,
      label: t('market.buy.currency'),
      // Each stock is traded in one currency. The form only asks for it if it is unknown, or was noted wrongly.
      when: () => quote.currency === undefined || (known !== null && known.currency !== quote.currency),
      render: (_, change, form) => (
        <PillChoice
          label={t('market.buy.currency')}
          options={[...new Set(['USD', 'EUR', 'GBP', own, quote.currency ?? usual, usual])]
            .filter((code) => CURRENCIES.some((one) => one.code === code))
            .map((code) => ({ key: code, label: code }))}
          value={currencyOf(form as Draft)}
          onChange={(code) => {
            setUnit(code);
            change(code);
          }}
        />
      ),
    },
  ];

  /** The value that results from the number of stocks, or from the amount paid. */
  const follows = (draft: Draft) => {
    // Shows the counterpart of what was typed: the total for a number of shares, or the number for
    // an amount.
    const shares = sharesOf(draft);
    if (!shares || !draft.buyPrice) return null;
    const amount = priceText(shares * draft.buyPrice, currencyOf(draft));
    return draft.shares
      ? t('market.buy.total', { amount })
      : t('market.buy.count', { amount, count: shares, shares: figure(shares, 3) });
  };
  const save = (draft: Draft) => {
    // The order matters: a stored purchase brings its own `addedAt`, which replaces the new one,
    // and the values of the form then replace the stored ones.
    const holding = readHolding({
      addedAt: new Date().toISOString(),
      ...shown,
      buyPrice: draft.buyPrice,
      shares: sharesOf(draft),
      currency: currencyOf(draft),
    });
    if (holding) void keepHolding(holding);
  };
  const remove = (holding: Holding) => {
    onClose();
    removeFrom(holdings, holding, t('market.purchases.removed', { name }), () => removeHolding(holding.id));
  };
  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={() => {
        setUnit(null);
        onClose();
      }}
      fields={fields}
      initial={{
        shares: known?.shares ?? null,
        buyPrice: known?.buyPrice ?? quote.price,
        amount: null,
      }}
      draftName={shown ? `purchase ${shown.symbol}` : undefined}
      edited={known?.id}
      action={t(known ? 'common.save' : 'market.buy.add')}
      follows={follows}
      onSave={save}
      onDelete={known ? () => remove(known) : undefined}
    />
  );
}
