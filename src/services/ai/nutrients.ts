import { readAmount } from '#/core/read';

/**
 * Reads a nutrient whose field name tells the unit: "protein_g", "sodium_mg", "kcal". Some models write the unit into
 * the value; any other unit than that of the name is refused.
 */
export function readNutrient(answer: Record<string, unknown>, field: string): number | null {
  const said = answer[field];
  const unit = /_(m?g)$/.exec(field)?.[1] ?? 'k?cal';
  return readAmount(typeof said === 'string' ? said.replace(new RegExp(`\\s*${unit}$`, 'i'), '') : said);
}
