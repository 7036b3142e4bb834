import { CURRENCY_WORDS } from '#/rules/money/amount';

/** "12", "$12", "12,50 €" */
const AMOUNT = `(?:[€£$]\\s?)?(?<![\\d.,])\\d(?:[\\d.,]*\\d)?(?![\\d%])(?:\\s?(?:[€£$]|(?:${CURRENCY_WORDS})(?!\\p{L})))?`;
const OFF = '(?:descuento|rebaja|cup[oó]n|vale|discount|coupon|voucher|off)(?!\\p{L})';
const AND = '(?:[,;]\\s*|\\s+)(?:(?:y|pero|and|but|i)\\s+){0,2}';

const every = (...forms: string[]): RegExp[] => forms.map((form) => new RegExp(form, 'giu'));

/** What came back, what was taken off, and what something had cost before. */
const LESS = every(
  `(?<=\\d.*)${AND}(?:me|nos)\\s+(?:devolvi[oó]|devolvieron|han?\\s+devuelto|dieron|dio|reembols(?:[oó]|aron))\\s+${AMOUNT}(?:\\s+de\\s+(?:vuelta|cambio))?`,
  `(?<=\\d.*)${AND}(?:got|received)\\s+${AMOUNT}\\s+(?:back|change|off|refunded)`,
  `(?<=\\d.*)\\s+(?:menos|minus|less)\\s+${AMOUNT}(?:\\s+(?:de\\s+|for\\s+(?:the\\s+)?)?${OFF})?`,
  `(?<=\\d.*)(?:\\s+(?:con|with)(?:\\s+(?:an?|una?))?)?[\\s,]+${AMOUNT}\\s+(?:de\\s+)?${OFF}`,
  `(?<=\\d.*)(?:\\s+(?:con|with)(?:\\s+(?:an?|una?))?)?[\\s,]+${OFF}\\s*:?\\s*(?:de\\s+|of\\s+)?${AMOUNT}`,
  `(?:was|were|antes|costaban?|val[ií]an?|originally|normally|usually)\\s+(?:a\\s+|en\\s+)?${AMOUNT}(?=.*(?:paid|now|pagu[eé]|pagado|ahora|me\\s+(?:ha\\s+)?cost|got))`,
  `(?<=\\d.*)\\s+(?:rebajad[oa]s?|reduced|down)\\s+(?:de|desde|from)\\s+${AMOUNT}`,
  // "Pagué 50 de los 200 que debo"
  `(?<=\\d.*)\\s+(?:de\\s+los|of\\s+the)\\s+${AMOUNT}\\s+(?:que\\s+(?:le\\s+|les\\s+)?deb\\p{L}+|(?:that\\s+)?i\\s+owed?)(?!\\p{L})`,
  `\\s+de\\s+${AMOUNT}\\s+rebajad[oa]s?\\s+(?:a|por)`,
);

/** "Regalo Ana 25 € (me deben 10)": what others will still give. */
const OWED = every(
  `(?<=\\d.*)[,;(]\\s*(?:\\p{L}+\\s+){0,2}(?:me|nos)\\s+deben?\\s+${AMOUNT}\\)?`,
  `(?<=\\d.*)[,;(]\\s*(?:\\p{L}+\\s+){0,2}owes?\\s+(?:me|us)\\s+${AMOUNT}\\)?`,
);

const without = (text: string, forms: readonly RegExp[]): string =>
  /\d.*\d/.test(text) ? forms.reduce((rest, form) => rest.replace(form, ' '), text) : text;

/** "50 € gasolina menos 5 € de descuento" without what is neither added nor taken off. */
export const withoutRefunds = (text: string): string => without(text, LESS);
export const withoutDebts = (text: string): string => without(text, OWED);

const SHARE = new RegExp(
  `(?<!\\p{L})(?:puse|pongo|mi\\s+parte(?:\\s+(?:es|son|fue|fueron))?:?|me\\s+toc(?:a|an|[oó]|aron)|my\\s+(?:share|part|half)(?:\\s+(?:is|was))?:?)\\s+(?:de\\s+)?(?<own>${AMOUNT})`,
  'iu',
);
const SPLIT = /(?<!\p{L})(?:entre\s+\p{L}*\d*|split|shared|between|a medias)(?!\p{L})/iu;
const I_PAID = new RegExp(`(?<!\\p{L})(?:i\\s+paid|(?:yo\\s+)?pagu[eé])\\s+(?<own>${AMOUNT})`, 'iu');

/** "Cena 80 € entre 4, puse 20": the part that somebody has paid themselves, where they name it beside the whole. */
export function ownShare(text: string): string | null {
  const found = SHARE.exec(text) ?? (SPLIT.test(text) ? I_PAID.exec(text) : null);
  return found && /\d/.test(text.replace(found[0], '')) ? found.groups!.own!.trim() : null;
}

/** What is left of a note once its amount is gone: "y", "mi parte". */
export const SHARE_WORDS =
  /[\s,;]*(?<!\p{L})(?:(?:yo\s+)?puse|pongo|mi\s+parte|my\s+(?:share|part|half)(?:\s+(?:is|was))?)[\s:]*$/iu;
