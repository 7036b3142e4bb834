import { useCallback, useMemo, useState } from 'react';
import { resolveCurrency } from '#/i18n/money';
import { t } from '#/i18n/t';
import { fromDollars } from '#/rules/freeday/plan';
import {
  applyOverrides,
  type CostEstimate,
  type CostRow,
  estimateGroceryCost,
  inCurrency,
  placeOf,
  priceKeyFor,
  withAiPrices,
} from '#/rules/meals/cost';
import type { ShoppingItem } from '#/rules/meals/record';
import { failureText } from '#/services/ai/ask';
import { aiEstimateGroceryCost } from '#/services/ai/prompts/kitchen';
import { getCityRegion } from '#/services/location';
import { ownPrices, shoppingRegion } from '#/services/meals/prices';
import { rateIn, useRates } from '#/services/money/rates';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { useNewest } from '#/ui/useNewest';

/** The estimated cost of the shopping list in the user's city. */
export function useCost(items: readonly ShoppingItem[]) {
  const { currency } = useApp().budgetNormalized;
  const rates = useRates();
  const convert = useCallback(
    (amount: number, from: string) => {
      const [source, own] = [from, currency].map((one) => resolveCurrency(one).code);
      // Approximate exchange rates, used until the phone has loaded current ones.
      const rate = rateIn(rates, source!, own!) ?? fromDollars(1, currency) / fromDollars(1, from);
      return amount * rate;
    },
    [rates, currency],
  );
  const region = useStored(shoppingRegion);
  const overrides = useStored(ownPrices);
  const [isLocating, setLocating] = useState(false);
  /** Prices estimated by the AI. They are only kept while this screen is open. */
  const [asked, setAsked] = useState<{ name: string; price: number }[]>([]);
  const { busy: isAsking, ask } = useNewest();
  const estimate: CostEstimate = useMemo(
    () =>
      applyOverrides(
        inCurrency(withAiPrices(estimateGroceryCost(items, region), asked), currency, convert),
        overrides,
        convert,
      ),
    [items, region, asked, overrides, currency, convert],
  );

  async function findCity() {
    setLocating(true);
    const found = await getCityRegion();
    setLocating(false);
    if (!found) return showToast({ tone: 'info', message: t('locationCost.noCity') });
    const { city, region: area, country } = found;
    await shoppingRegion.set({ city: city ?? '', region: area ?? '', country: country ?? '' });
  }

  async function refine() {
    const unknown = estimate.perItem.filter(({ estimated }) => estimated);
    if (isAsking || !unknown.length) return;
    const told = await ask(() =>
      aiEstimateGroceryCost(
        unknown.map(({ name }) => ({ name })),
        region,
      ),
    );
    if (!told) return;
    const priced = told.answer?.perItem ?? [];
    if (priced.length) return setAsked((known) => [...known, ...priced]);
    showToast({
      tone: 'error',
      title: t('locationCost.aiUnavailableTitle'),
      message: failureText(told.problem, t('locationCost.aiUnavailableBody')),
    });
  }

  /** Stores the typed price per unit, so that it is also valid for other amounts. */
  const setPrice = ({ name, units }: CostRow, price: number | null) =>
    ownPrices.set(({ [priceKeyFor(name)]: _, ...others }) =>
      price === null ? others : { ...others, [priceKeyFor(name)]: { price: price / units, currency } },
    );

  const setPlace = (typed: string) => void shoppingRegion.set(placeOf(typed));
  return { estimate, region, isLocating, isAsking, findCity, refine, setPrice, setPlace };
}
