import { useMemo, useState } from 'react';
import { t } from '#/i18n/t';
import {
  applyOverrides,
  type CostEstimate,
  estimateGroceryCost,
  priceKeyFor,
  withAiPrices,
} from '#/rules/meals/cost';
import type { ShoppingItem } from '#/rules/meals/record';
import { aiEstimateGroceryCost } from '#/services/ai/prompts/kitchen';
import { getCityRegion } from '#/services/location';
import { ownPrices, shoppingRegion } from '#/services/meals/prices';
import { showToast } from '#/services/toast';
import { useStored } from '#/storage/stored';
import { useNewest } from '#/ui/useNewest';

/** The estimated cost of the shopping list in the user's city. */
export function useCost(items: readonly ShoppingItem[]) {
  const region = useStored(shoppingRegion);
  const overrides = useStored(ownPrices);
  const [isLocating, setLocating] = useState(false);
  /** Prices estimated by the AI. They are kept only while this screen is open. */
  const [asked, setAsked] = useState<{ name: string; price: number }[]>([]);
  const { busy: isAsking, ask } = useNewest();
  const estimate: CostEstimate = useMemo(
    () => applyOverrides(withAiPrices(estimateGroceryCost(items, region), asked), overrides),
    [items, region, asked, overrides],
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
      message: t('locationCost.aiUnavailableBody'),
    });
  }

  const setPrice = (name: string, price: number | null) =>
    ownPrices.set(({ [priceKeyFor(name)]: _, ...others }) =>
      price === null ? others : { ...others, [priceKeyFor(name)]: price },
    );

  const setCity = (typed: string) => {
    const city = typed.trim();
    void shoppingRegion.set(
      city ? { city, region: '', country: region?.city === city ? region.country : '' } : null,
    );
  };
  return { estimate, region, isLocating, isAsking, findCity, refine, setPrice, setCity };
}
