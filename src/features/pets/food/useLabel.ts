import { useState } from 'react';
import { t } from '#/i18n/t';
import { normalizeBarcode, type PetFoodProduct } from '#/rules/pets/product';
import { lookupPetProduct } from '#/services/petProduct';
import { useNewest } from '#/ui/useNewest';

export type Label = { name: string; ingredients: string };

/** The ingredients of a pet food, found by its barcode or copied by the user. */
export function useLabel() {
  const { busy, ask, stop } = useNewest();
  const [label, setLabel] = useState<Label | null>(null);
  const [code, setCode] = useState('');
  /** The reason why the user has to copy the ingredients. Null if they needn't. */
  const [asking, setAsking] = useState<string | null>(null);
  /** The typed text is kept until it was read as a list of ingredients. */
  const [typed, setTyped] = useState('');
  const [product, setProduct] = useState<PetFoodProduct | null>(null);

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
      setTyped(found.ingredientsText);
    } else {
      // What was read before is of another bag. A text that wasn't looked at yet stays.
      setLabel(null);
      setTyped((text) => (text.trim() === label?.ingredients.trim() ? '' : text));
      const name = found?.name;
      setAsking(
        name
          ? t('petFood.label.noIngredients', { name })
          : t(told.problem ? 'petFood.label.unasked' : 'petFood.label.missing', { code: barcode }),
      );
    }
  }

  return {
    label,
    code,
    isLooking: busy,
    asking,
    typed,
    write: setTyped,
    scan,
    type: () => setAsking(''),
    stopTyping: () => setAsking(null),
    check: () => {
      if (typed.trim()) setLabel({ name: product?.name ?? '', ingredients: typed.trim() });
      setAsking(null);
    },
    clear: () => {
      stop();
      setLabel(null);
      setProduct(null);
      setTyped('');
    },
  };
}
