import { readAmount } from '#/core/read';

/**
 * What a model says a food holds, under a name that tells the unit: "protein_g", "sodium_mg", "kcal". Asked for a bare
 * number, some write the unit too; a figure in another unit would be another figure.
 */
export function readNutrient(answer: Record<string, unknown>, field: string): number | null {
  const said = answer[field];
  const unit = /_(m?g)$/.exec(field)?.[1] ?? 'k?cal';
  return readAmount(typeof said === 'string' ? said.replace(new RegExp(`\\s*${unit}$`, 'i'), '') : said);
}
