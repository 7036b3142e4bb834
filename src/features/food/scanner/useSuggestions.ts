import { useEffect, useMemo, useState } from 'react';
import { instead } from '#/core/failure';
import type { ScannedFood } from '#/rules/food/record';
import { userFoodToScannerFood } from '#/rules/food/scanned';
import { searchUserFoods } from '#/rules/food/userFood';
import { searchFoods } from '#/services/food/identify';
import { useApp } from '#/state/app';

const LEAST_LETTERS = 3;
const PAUSE_MS = 350;
const MOST_OWN = 5;
const MOST_FOUND = 6;

const identity = ({ code, name }: ScannedFood) => (code || name).toLowerCase();

type Found = { text: string; foods: ScannedFood[] };

/** Foods that match a typed name: the user's own at once, others from the database after a short pause in typing. */
export function useSuggestions(typed: string): { foods: ScannedFood[]; isSearching: boolean } {
  const { userFoods } = useApp();
  const text = typed.trim();
  const [found, setFound] = useState<Found>({ text: '', foods: [] });
  const own = useMemo(
    () =>
      text.length < LEAST_LETTERS
        ? []
        : searchUserFoods(userFoods, text)
            .slice(0, MOST_OWN)
            .map(userFoodToScannerFood)
            .filter((food) => food !== null),
    [userFoods, text],
  );

  useEffect(() => {
    if (text.length < LEAST_LETTERS) return;
    const search = new AbortController();
    const timer = setTimeout(async () => {
      const foods = await searchFoods(text, { limit: MOST_FOUND, signal: search.signal }).catch(instead([]));
      if (!search.signal.aborted) setFound({ text, foods });
    }, PAUSE_MS);
    return () => {
      clearTimeout(timer);
      search.abort();
    };
  }, [text]);

  const isFound = found.text === text;
  const known = own.map(identity);
  const others = isFound ? found.foods.filter((food) => !known.includes(identity(food))) : [];
  return { foods: [...own, ...others], isSearching: text.length >= LEAST_LETTERS && !isFound };
}
