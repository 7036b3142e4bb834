import { isRecord, recordOr } from '#/core/read';

/** A pet food as the product database knows it. What it doesn't know is empty. */
export type PetFoodProduct = {
  barcode: string;
  name: string;
  /** As the database names them; there may be several. */
  brands: string;
  ingredientsText: string;
  image: string;
  source: 'openpetfoodfacts';
};

export const normalizeBarcode = (code: string): string => code.replace(/\D/g, '');

/** Whether it has the length of the codes that are printed on products. */
export const isLikelyBarcode = (code: string): boolean => /^\d{8,14}$/.test(normalizeBarcode(code));

/** The product in an answer of the database; null where it knows neither a name nor what is in it. */
export function readPetProduct(body: unknown, barcode: string): PetFoodProduct | null {
  const { status, product } = recordOr(body);
  if (!isRecord(product) || (Number(status) !== 1 && !product.code)) return null;
  const first = (...fields: string[]) =>
    fields
      .map((field) => product[field])
      .map((value) => (typeof value === 'string' ? value.trim() : ''))
      .find(Boolean) ?? '';
  const name = first('product_name', 'product_name_es', 'product_name_en', 'generic_name');
  // The table of foods knows Spanish and English, so an ingredient list in another language comes last.
  const ingredientsText = first(
    'ingredients_text_es',
    'ingredients_text_en',
    'ingredients_text',
    'ingredients_text_fr',
  );
  if (!name && !ingredientsText) return null;
  return {
    barcode,
    name,
    brands: first('brands'),
    ingredientsText,
    image: first('image_front_url', 'image_url', 'image_front_small_url'),
    source: 'openpetfoodfacts',
  };
}
