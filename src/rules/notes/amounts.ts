import { fold, wordsOf } from '#/core/text';
import { NUMBERS_SAID } from '#/data/agenda/dateWords';
import { OTHER_KEY } from '#/data/money/categories';
import { categoryMatching, isPricedThing } from '#/data/notes/expenseWords';
import { NUMBERED } from '#/rules/agenda/dayReading';
import { CURRENCY_WORDS, MEASURES, money, readMoney, total } from '#/rules/money/amount';
import { isDepartmentStore, merchantCategory } from '#/rules/money/statement/merchant';
import { isMoneyIn, PAY } from './moneyIn';
import { ownShare } from './notSpent';

/** An amount of money as a sentence names it; several that were added up. */
export type SaidAmount = {
  amount: number;
  /** As it was written: "€", "euros". Null where the sentence names none. */
  currency: string | null;
  /** What each thing cost, and how that stands in the sentence: in "gasoil 58,20 y cena 17" there are two. */
  parts: readonly { written: string; amount: number; thing: string }[];
};

const NUMBER = '(?<![\\d.,:/])\\d(?:[\\d.,]*\\d)?';
/** "80 mil", "2 millones", "25 lucas". */
const THOUSANDS = '\\s?(?:mil|lucas|mill[oó]n(?:es)?)(?!\\p{L})';
/** "€", "$", "COL$", "S/". */
const SIGN = '(?:(?<!\\p{L})(?:\\p{L}{0,3}\\$|S/\\.?|Bs\\.?(?=\\s?\\d))|[€£¥])';
const WITH_SIGN = `${SIGN}\\s?\\d[\\d.,]*(?:${THOUSANDS}|k(?!\\p{L}))?|${NUMBER}(?:${THOUSANDS}|k)?(?:\\s(?:de\\s)?)?(?:${SIGN}|${CURRENCY_WORDS})(?![\\p{L}\\d])`;
/** "50p", "5 pence"; "5p" is an hour. */
const PENCE = `(?<![\\d.,:/])(?:\\d{1,3}\\s?pence|(?:1[3-9]|[2-9]\\d)p)(?![\\p{L}\\d])`;
/** "A fiver", "tenner" */
const NOTES: Readonly<Record<string, number>> = { fiver: 5, tenner: 10 };
const NOTE = `(?<!\\p{L})(?:a )?(?:${Object.keys(NOTES).join('|')})(?!\\p{L})`;
/** What prices are made of, as they are dictated. */
const PRICES_SAID: Readonly<Record<string, number>> = {
  ...Object.fromEntries(Object.entries(NUMBERS_SAID).filter(([name]) => !name.includes(' '))),
  ...{ un: 1, uno: 1, cincuenta: 50, sesenta: 60, setenta: 70, ochenta: 80, noventa: 90 },
  ...{ cien: 100, ciento: 100, doscientos: 200, trescientos: 300, cuatrocientos: 400, quinientos: 500 },
  ...{ fifty: 50, sixty: 60, seventy: 70, eighty: 80, ninety: 90 },
};
const TIMES_SAID: Readonly<Record<string, number>> = { hundred: 100, thousand: 1000, mil: 1000 };
/** With the accents of "veintidós" and "dieciséis". */
const NUMBER_SAID = `(?:${[...Object.keys(PRICES_SAID), ...Object.keys(TIMES_SAID)].join('|').replace(/([eo])s(?=\||$)/g, '[$1éó]s')})`;
/** "Cuarenta y cinco euros", "twenty dollars" */
const IN_WORDS = `(?<!\\p{L})${NUMBER_SAID}(?:[\\s-](?:(?:y|and)\\s)?${NUMBER_SAID})*\\s(?:${CURRENCY_WORDS})(?!\\p{L})`;
/** "12,50", "24.90", "1.250,00": only amounts are written with two decimals. */
const WITH_CENTS = `(?<![\\d.,:/])\\d{1,3}(?:[.,\\s]?\\d{3})*[.,]\\d{2}(?![\\d:/]|[.,]\\d|\\s*(?:%|(?:${MEASURES})(?!\\p{L})))`;
/** Behind a price comes nothing, or a small word: "20 for pizza". */
const ENDS =
  '(?=\\s*(?:$|[.,;!+)])|\\s+(?:en|del?|por|para|el|la|al?|con|y|n|on|for|at|in|to|with|and|back)(?!\\p{L}))';
/** Behind "30 euros", "20 de mayo" is a day. */
const CENTS = `\\d{2}(?![\\d:/]|[.,]\\d|\\s+del?\\s)${ENDS}`;
/** "3€50", "3 euros 50", "3 pounds 50", "3 dollars and 50 cents" */
const AND_CENTS = `${NUMBER}(?:[€£]|\\s(?:${CURRENCY_WORDS}|pounds?)\\s)(?:(?:con\\s)?${CENTS}|(?:(?:con|y|and)\\s)?\\d{1,2}\\s(?:c[eé]ntimos|centavos|cents?)(?!\\p{L}))`;
/** "54 con 30" */
const WITH_CENTS_SAID = `${NUMBER}\\scon\\s${CENTS}`;
/** "Paid 18 pounds"; "2 pounds of flour" are no money. */
const ALONE = `${NUMBER}(?:${THOUSANDS}|k(?!\\p{L})|\\spounds?(?!\\p{L}|\\sof\\s))?(?![\\p{L}\\d:/%]|[.,]\\d)`;

const SPENT =
  '(?<!\\p{L})(?:(?:(?:me|nos|les?) )?(?:he(?:mos)? (?:gasta|paga)d?o|gast[eé]|gastamos|pagu[eé]|pagamos)|(?:me |nos )?(?:han? costado|cost[oó]|costaron)|(?:(?:me|nos) )(?:han? cobrado|cobr[oó]|cobraron)|(?:i |we )?(?:spent|paid|tipped)|cost (?:me|us)|les? (?:di|prest[eé]|mand[eé]|envi[eé]|transfer[ií])|(?:i |we )?(?:gave|lent|sent|(?:venmo|zelle|paypal).?e?d)(?! (?:me|us)(?!\\p{L}))|(?:les? )?(?:he hecho|hice) (?:un )?bizum|(?:les? )?(?:mand[eé]|envi[eé]|transfer[ií]|deposit[eé]|pas[eé])(?=\\s[€$]?\\d[\\d.,]{2}))';
/** The verb says nothing of what was bought. */
export const SPENT_WORDS = new RegExp(`${SPENT}(?!\\p{L})`, 'iu');

/** All numbers of a sentence, by how they are written: with a currency, with cents, or alone. */
const NUMBERS = new RegExp(
  `(?<signed>${[AND_CENTS, WITH_SIGN, PENCE, NOTE, IN_WORDS].join('|')})|(?<exact>${WITH_CENTS}|${WITH_CENTS_SAID})|${ALONE}`,
  'giu',
);
const DIGITS = new RegExp(NUMBER, 'g');
/** The number of an invoice is none of its prices: "invoice 1042 paid 880", but "factura 45 y cena 30". */
const INVOICE = /(?<=(?<!\p{L})(?:invoice|inv|factura) #?)\d+(?![.,]?\d| (?:y|and) )/iu;
/** "Lecture 10:00 Appleton Tower 2.14": beside an hour, such a number may as well be a room. */
const CLOCK = /\d:\d\d/;

/** What was bought, by its own name or by that of the shop: "Netflix", "renta". */
export function categoryOf(note: string): string | null {
  const known = categoryMatching(note) ?? merchantCategory(note);
  return known === OTHER_KEY ? null : known;
}

const isShop = (thing: string): boolean => merchantCategory(thing) !== OTHER_KEY || isDepartmentStore(thing);
const isBought = (thing: string): boolean => isShop(thing) || categoryMatching(thing) !== null;

/** Where nothing has cents, nobody writes a sign: "gasolina 80.000", "renta 15 mil". */
const LARGE = /[.,]\d{3}$|\d\s?(?:mil|lucas)/i;
/** Things with a number for a name, sizes, and how many take part: "bus 42", "zapatos del 42", "cena para 4". */
const NAMED_BY_NUMBER = new RegExp(
  `(?<!\\p{L})(?:${NUMBERED}s?\\.?|vuelo|flight|tren|train|calle|street|libro|hasta(?: las?)?|until|till|el|las|del|al|d[ií]a|para|entre|between|con|with)\\s$|\\d(?:-|\\s(?:a|to)\\s)$|\\d{3}\\s$`,
  'iu',
);
/** What is counted is named in the plural: "2 entradas"; or measured: "60 litros". */
const COUNTED = /^\s?(?<thing>\p{L}{2,}[^\P{L}us]s)(?!\p{L})/iu;
const MEASURED = new RegExp(
  `^(?:\\s?(?:${MEASURES}|x|minut[eo]s?|horas?|hours?)(?!\\p{L})|(?:\\s(?:a|to)\\s|[\\s,-]*)\\d)`,
  'iu',
);
/** Still to be done: "order cake for 30". */
const TO_DO =
  /^(?:llamar|pedir|reservar|recoger|llevar|leer|ver|buscar|revisar|renovar|hacer|poner|mirar|estudiar|invitar|call|order|read|book (?!club)|get|renew|check|watch|pick|find|change|invite|ring)(?!\p{L})/iu;
export const BOUGHT = /(?<!\p{L})(?:compr[eé]|he(?:mos)? comprado|compramos|bought)(?!\p{L})/iu;
/** Up to this number it might be an hour. */
const HOURS = 24;
/** "Nómina 28" may be the day on which it comes. */
const DAYS = 31;
/** More digits are those of a telephone. */
const LONGEST = 7;
const isYear = (amount: number) => amount > 1900 && amount < 2100 && amount % 50 !== 0;

/** "Two hundred and fifty": each word adds to what stands before it, or multiplies it. */
const amountInWords = (written: string): number =>
  wordsOf(written).reduce(
    (sum, word) => (TIMES_SAID[word] ? (sum || 1) * TIMES_SAID[word] : sum + (PRICES_SAID[word] ?? 0)),
    0,
  );

function amountOf(written: string): number {
  const note = NOTES[written.toLowerCase().replace('a ', '')];
  if (note) return note;
  if (!/\d/.test(written)) return money(amountInWords(written));
  const [, whole, cents] = /^([\d.,]*\d)[^\d.,]+(\d{1,2})(?:\s\p{L}+)?$/u.exec(written) ?? [];
  if (cents) return money(readMoney(whole) + Number(cents) / 100);
  const times = /mill[oó]n/i.test(written) ? 1e6 : /\d\s?(?:mil|lucas|k)(?!\p{L})/iu.test(written) ? 1000 : 1;
  const isPence = /\d(?:p|\s?pence)$/i.test(written);
  return money((readMoney(/\d[\d.,]*/.exec(written)?.[0]) * times) / (isPence ? 100 : 1));
}

/** "20 € de los 1600 €", "5 € x 3", "pan 2 €, leche 1 €, total 3 €": the second amount isn't added to the first. */
const NOT_ADDED =
  /^\s*(?:del?|of|x|al?|to|por)(?:\s(?:los|las|the|my|mis?))?\s*$|(?<!\p{L})(?:total|now|ahora|antes|quedan|left|instead|son|each|cada|c\/u)(?!\p{L})/iu;

/** "3 cafés a 1,40", "2 tickets at $15", "shoes 2 x £25": the price of one. */
const EACH = /(?<![\d.,:/])(\d{1,2}) ?(?:\p{L}+(?: (?:de )?\p{L}+)? (?:a|at|@|x)|x) ?$/iu;

const CURRENCY = new RegExp(`${SIGN}|${CURRENCY_WORDS}`, 'iu');

/** The sign or the name of its currency. */
const signOf = (written: string): string | null =>
  /\dp$|pence$|pounds?/i.test(written) ? '£' : (CURRENCY.exec(written)?.[0] ?? null);

const ENDED = new RegExp(`^${ENDS}`, 'iu');
/** Whether somebody tells before this place that they have paid. */
const isPaid = (sentence: string, at: number): boolean => (SPENT_WORDS.exec(sentence)?.index ?? at) < at;

/**
 * Whether a number tells how many there are, how much of it, or which one: "2 entradas", "60 litros", "bus 42". Before it
 * stands `thing`, or nothing.
 */
function isCount(number: string, [before, after]: readonly [string, string], thing: string): boolean {
  const counted = COUNTED.exec(after)?.groups?.thing;
  // "Gas 20 groceries 60", "gas 40 snacks 6": between two things stands the price of the first.
  const isBetween =
    counted &&
    isBought(thing) &&
    ((/\d\d/.test(number) && isBought(counted)) ||
      amountOf(number) > readMoney(/\d[\d.,]*/.exec(after)?.[0] ?? number));
  return (
    (counted !== undefined && !isBetween) ||
    // "2 movie tickets 28"
    (!thing && !ENDED.test(after) && /\d\s*$/.test(after)) ||
    MEASURED.test(after) ||
    NAMED_BY_NUMBER.test(before) ||
    isYear(amountOf(number)) ||
    number.replace(/\D/g, '').length > LONGEST
  );
}

/** "€" and "1 euro" are one currency, "$" and "bucks" another. */
const kindOf = (sign: string | null): string | null =>
  sign &&
  fold(sign)
    .replace(/^eur.*/, '€')
    .replace(/^(?:dol|buck).*/, '$')
    .replace(/^(?:quid|gbp)$/, '£');

type Price = {
  written: string;
  amount: number;
  /** Where it begins and ends in the sentence. */
  from: number;
  to: number;
  /** It tells by itself that the sentence is about money. */
  isTelling: boolean;
  /** What it stands beside is known to be bought, as in "pan 2". */
  isOfThing?: boolean;
};

/**
 * The prices of a sentence: its numbers without days, hours, counts and sizes. That of an invoice is only one where there is
 * no other: "factura 130 fontanero 2 horas".
 */
function pricesIn(sentence: string, title: string, invoice = sentence.search(INVOICE)): Price[] {
  const left: string[] = title.match(DIGITS) ?? [];
  const prices: Price[] = [];
  for (const { 0: written, index: from, groups } of sentence.matchAll(NUMBERS)) {
    const to = from + written.length;
    const price = { written, amount: amountOf(written), from, to };
    if (groups!.signed) {
      prices.push({ ...price, isTelling: true });
      continue;
    }
    // What was read as a day or an hour isn't in the title any more.
    const at = left.indexOf(written.match(DIGITS)![0]);
    if (at < 0) continue;
    left.splice(at, 1);
    if (from === invoice) continue;
    if (groups!.exact) {
      prices.push({ ...price, isTelling: !CLOCK.test(sentence) || categoryOf(title) !== null });
      continue;
    }
    const around = [sentence.slice(0, from), sentence.slice(to)] as const;
    const last = around[0].slice(prices.at(-1)?.to ?? 0).split(/[.?!]\s/);
    const before = title.trim().startsWith(written) ? '' : last.at(-1)!.trim();
    if (isCount(written, around, before)) continue;
    const next = /^(?:\s+\p{L}+){0,4}/u.exec(around[1])![0];
    const isTelling =
      LARGE.test(written) ||
      (isPaid(sentence, from) && (price.amount > HOURS || ENDED.test(around[1]) || isBought(next))) ||
      (isMoneyIn(title) && (price.amount > DAYS || !PAY.test(fold(before))));
    // "Eché 40 de gasolina", "groomer 55 + 10 tip"
    const isBefore = !/\p{L}/u.test(before) || /^ (?:de|on|tip)(?!\p{L})/u.test(next);
    // "Curtains 58 target"
    const isInStore = price.amount > HOURS && isDepartmentStore(next);
    const isOfThing = isBought(before) || (isBefore && isBought(next)) || isInStore;
    prices.push({ ...price, isTelling, isOfThing });
  }
  return prices.length === 0 && invoice >= 0 ? pricesIn(sentence, title, -1) : prices;
}

/** What is known beside a sentence. A name under which an expense was noted before has a price: "izzi 589". */
export type Told = { isExpense?: boolean; wasBought?: (name: string) => boolean };

/** "Gasolina 50", "coffee 4 bagel 3": numbers alone, where the words tell that they are prices and no hours. */
const areBare = (prices: readonly Price[], title: string, wasBought: Told['wasBought']): boolean =>
  !TO_DO.test(title) &&
  prices.some(({ isOfThing, written }) => isOfThing || wasBought?.(title.replace(written, '').trim())) &&
  (prices.length > 1 ||
    prices[0]!.amount > HOURS ||
    isShop(title) ||
    isPricedThing(title) ||
    BOUGHT.test(title) ||
    // "2 pizzas 20"
    /^\d.*\d$/.test(title.trim()));

/**
 * The money that a sentence names: its prices, added up. `title` is the sentence without what was read as a day or an hour.
 * In a sentence of which the user has said that it is an expense, any number may be the amount; `isBare` allows
 * "gasolina 50" as well.
 */
export function amountIn(
  sentence: string,
  title: string,
  { isExpense, isBare, wasBought }: Told & { isBare: boolean },
): SaidAmount | null {
  const share = ownShare(sentence);
  if (share) {
    const [amount, currency] = [amountOf(share), signOf(share) ?? signOf(sentence)];
    return { amount, currency, parts: [{ written: share, amount, thing: '' }] };
  }
  const prices = pricesIn(sentence, title);
  const isMoney =
    isExpense || prices.some(({ isTelling }) => isTelling) || (isBare && areBare(prices, title, wasBought));
  if (!isMoney) return null;
  const end = prices.findIndex(
    ({ from }, at) => at > 0 && NOT_ADDED.test(sentence.slice(prices[at - 1]!.to, from)),
  );
  const added = end < 0 ? prices : prices.slice(0, end);
  const currency = added.map(({ written }) => signOf(written)).find((sign) => sign !== null) ?? null;
  const same = added.filter(({ written }) => [kindOf(currency), null].includes(kindOf(signOf(written))));
  // "62 de gasoil y 17 de cena": the names stand behind their prices.
  const isBehind = categoryOf(sentence.slice(0, same[0]?.from)) === null;
  const parts = same.map(({ written, amount, from, to }, at) => ({
    written,
    amount: money(amount * Number(EACH.exec(sentence.slice(0, from))?.[1] ?? 1)),
    thing: isBehind ? sentence.slice(to, same[at + 1]?.from) : sentence.slice(same[at - 1]?.to ?? 0, from),
  }));
  const amount = total(parts.map((part) => part.amount));
  return amount > 0 ? { amount, currency, parts } : null;
}
