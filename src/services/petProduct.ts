import { normalizeBarcode, type PetFoodProduct, readPetProduct } from '#/rules/pets/product';
import { AIError } from './ai/transport';
import { request, whyUnanswered } from './request';

/** All serve the same database; where one is down or slow, the next is asked. */
const SITES = ['world', 'es', 'fr'].map((site) => `https://${site}.openpetfoodfacts.org`);
const FIELDS =
  'code,product_name,product_name_es,product_name_en,brands,ingredients_text,ingredients_text_es,ingredients_text_en,image_front_url,image_url';
const SITE_TIMEOUT_MS = 9000;

/** The pet food with this barcode; null when nobody knows it. It fails, and says why, where nobody has answered. */
export async function lookupPetProduct(
  code: string,
  { timeoutMs, hosts }: { timeoutMs?: number; hosts?: readonly string[] } = {},
): Promise<PetFoodProduct | null> {
  const barcode = normalizeBarcode(code);
  if (!/^\d{6,18}$/.test(barcode)) return null;
  let [isAnswered, why] = [false, ''];
  for (const site of hosts?.length ? hosts : SITES) {
    const answer = await request(`${site}/api/v2/product/${barcode}.json?fields=${FIELDS}`, {
      headers: { Accept: 'application/json', 'User-Agent': 'TOLVEX/1.0 (pet food safety scanner)' },
      timeoutMs: timeoutMs && timeoutMs > 0 ? timeoutMs : SITE_TIMEOUT_MS,
    });
    const product = answer.ok ? readPetProduct(answer.data, barcode) : null;
    if (product) return product;
    const trouble = whyUnanswered(answer);
    if (trouble === null) isAnswered = true;
    else why ||= trouble;
  }
  if (!isAnswered) throw new AIError(why);
  return null;
}
