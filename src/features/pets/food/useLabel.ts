import { useState } from 'react';
import { DAY } from '#/core/days';
import { t } from '#/i18n/t';
import { normalizeBarcode, type PetFoodProduct } from '#/rules/pets/product';
import { lookupPetProduct } from '#/services/petProduct';
import { useDraft } from '#/ui/forms/useDraft';
import { useNewest } from '#/ui/useNewest';

export type Label = { name: string; ingredients: string };

/** What is being copied, and the barcode of its bag: "" where none was scanned. */
const NOTHING = { typed: null as string | null, of: '' };

const missing = (code: string) => t('petFood.label.missing', { code });

/** The ingredients of a pet food, found by its barcode or copied by the user. */
export function useLabel() {
  const { busy, ask, stop } = useNewest();
  const [label, setLabel] = useState<Label | null>(null);
  const [code, setCode] = useState('');
  /** The reason why the user has to copy the ingredients. Null if they needn't. */
  const [asking, setAsking] = useState<string | null>(null);
  /** Kept until it was read as a list of ingredients, also while the app is closed. */
  const { draft, change, clear, isRestored } = useDraft(NOTHING, 'pet-label', { keptFor: DAY });
  const [product, setProduct] = useState<PetFoodProduct | null>(null);

  const typed = draft.typed ?? label?.ingredients ?? '';

  async function scan(text: string) {
    const barcode = normalizeBarcode(text);
    if (!barcode) return;
    setCode(barcode);
    const told = await ask(() => lookupPetProduct(barcode));
    if (!told) return;
    const found = told.answer ?? null;
    setProduct(found);
    if (found?.ingredientsText) {
      setLabel({ name: found.name, ingredients: found.ingredientsText });
      clear();
    } else {
      // What was read before is of another bag, and so is what was copied from one with another code, or some time ago.
      const isOfThis = draft.of ? draft.of === barcode : !label && !isRestored;
      setLabel(null);
      if (!isOfThis) clear();
      else if (draft.typed) change({ of: barcode });
      const name = found?.name;
      setAsking(
        name
          ? t('petFood.label.noIngredients', { name })
          : told.problem
            ? t('petFood.label.unasked', { code: barcode })
            : missing(barcode),
      );
    }
  }

  return {
    label,
    code,
    isLooking: busy,
    asking,
    typed,
    write: (text: string) => change({ typed: text, of: draft.of || code }),
    scan,
    // A text from before the app was closed says which bag it is of.
    type: () => setAsking(isRestored && draft.of ? missing(draft.of) : ''),
    stopTyping: () => setAsking(null),
    check: () => {
      if (typed.trim()) setLabel({ name: product?.name ?? '', ingredients: typed.trim() });
      clear();
      setAsking(null);
    },
    clear: () => {
      stop();
      // Corrections of this label go with it. What is being copied from another bag stays.
      if (label) clear();
      setLabel(null);
      setProduct(null);
    },
  };
}
