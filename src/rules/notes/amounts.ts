import { fold, wordsOf } from '#/core/text';
import { NUMBERS_SAID } from '#/data/agenda/dateWords';
import { OTHER_KEY } from '#/data/money/categories';
import { categoryMatching, isPricedThing } from '#/data/notes/expenseWords';
import { NUMBERED } from '#/rules/agenda/dayReading';
import { CURRENCY_WORDS, MEASURES, money, readMoney } from '#/rules/money/amount';
import { isDepartmentStore, merchantCategory } from '#/rules/money/statement/merchant';
import { isMoneyIn } from './moneyIn';
import { ownShare } from './notSpent';

/** An amount of money as a sentence names it; several that were added up. */
export type SaidAmount = {
  amount: number;
  /** As it was written: "€", "euros". Null where the sentence names none. */
  currency: string | null;
  /** Each amount as it stands in the sentence. */
  written: readonly string[];
};

const NUMBER = '(?<![\\d.,:/])\\d[\\d.,]*';
/** "80 mil", "2 millones", "25 lucas". */
const THOUSANDS = '\\s?(?:mil|lucas|mill[oó]n(?:es)?)(?!\\p{L})';
/** "€", "$", "COL$", "S/". */
const SIGN = '(?:(?<!\\p{L})(?:\\p{L}{0,3}\\$|S/\\.?|Bs\\.?(?=\\s?\\d))|[€£])';
const WITH_SIGN = `${SIGN}\\s?\\d[\\d.,]*(?:${THOUSANDS}|k(?!\\p{L}))?|${NUMBER}(?:${THOUSANDS}|k)?(?:\\s(?:de\\s)?)?(?:${SIGN}|${CURRENCY_WORDS})(?![\\p{L}\\d])`;
/** "50p", "5 pence"; "5p" is an hour. */
const PENCE = `(?<![\\d.,:/])(?:\\d{1,3}\\s?pence|(?:1[3-9]|[2-9]\\d)p)(?![\\p{L}\\d])`;
/** "A fiver", "tenner" */
const NOTES: Readonly<Record<string, number>> = { fiver: 5, tenner: 10 };
const NOTE = `(?<!\\p{L})(?:${Object.keys(NOTES).join('|')})(?!\\p{L})`;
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
/** Whatever is counted stands behind its number ("10.000 pasos"): behind a price comes nothing, or a small word. */
const ENDS = '(?=[\\s.!]*$|\\s+(?:en|del?|por|para|el|la|a|al|on|for|at|in|to)(?!\\p{L}))';
/** Behind "30 euros", "20 de mayo" is a day. */
const CENTS = `\\d{2}(?![\\d.,:/]|\\s+del?\\s)${ENDS}`;
/** "3€50", "3 euros 50", "3 pounds 50" */
const AND_CENTS = `${NUMBER}(?:[€£]|\\s(?:${CURRENCY_WORDS}|pounds?)\\s(?:con\\s)?)${CENTS}`;
/** "54 con 30" */
const WITH_CENTS_SAID = `${NUMBER}\\scon\\s${CENTS}`;
/** "Sala 2.000": the number is a name. */
const NOT_A_NAME = `(?<!(?<!\\p{L})${NUMBERED}s?\\.? )`;
/** Where nothing has cents, nobody writes a sign: "gasolina 80.000", "renta 15 mil". Nine digits are a telephone. */
const LARGE = `${NOT_A_NAME}(?<![\\d.,:/])(?!\\d{3}[.,]\\d{3}[.,]\\d{3})(?:\\d{1,3}(?:[.,]\\d{3})+(?![\\d.,:/]*\\d)|\\d[\\d.,]*${THOUSANDS})${ENDS}`;

const SPENT =
  '(?<!\\p{L})(?:(?:(?:me|nos) )?(?:he(?:mos)? (?:gastado|pagado)|gast[eé]|gastamos)|pagu[eé]|pagamos|(?:me |nos )?(?:han? costado|cost[oó]|costaron)|(?:(?:me|nos) )(?:han? cobrado|cobr[oó]|cobraron)|(?:i |we )?(?:spent|paid)|cost (?:me|us)|les? (?:di|prest[eé]|mand[eé]|envi[eé]|transfer[ií])|(?:i |we )?(?:gave|lent|sent|(?:venmo|zelle|paypal).?e?d)(?! (?:me|us)(?!\\p{L}))|(?:les? )?(?:he hecho|hice) un bizum|(?:les? )?(?:mand[eé]|envi[eé]|transfer[ií]|deposit[eé]|pas[eé])(?=\\s[€$]?\\d[\\d.,]{2}))';
const AFTER_SPENT = `(?<=${SPENT} )\\d[\\d.,]*(?:${THOUSANDS}|k(?!\\p{L}))?${ENDS}`;
/** "Paid 1,250 rent"; fewer digits may count something else. */
const BEFORE_THING = `(?<=(?<!\\p{L})(?:paid|spent) )(?:\\d{1,3},)?\\d{3}(?=\\s\\p{L}+[\\s.!]*$)`;
/** The verb says nothing of what was bought. */
export const SPENT_WORDS = new RegExp(`${SPENT}(?!\\p{L})`, 'iu');

type Way = { form: RegExp; isSure: boolean };
const ways = (isSure: boolean, ...forms: string[]): Way[] =>
  forms.map((form) => ({ form: new RegExp(form, 'giu'), isSure }));

const CENTS_ALONE = new RegExp(WITH_CENTS, 'giu');
/** "Lecture 10:00 Appleton Tower 2.14": beside an hour, such a number may as well be a room. */
const CLOCK = /\d:\d\d/;

/** All ways to write an amount. Those of the first way that is found count. */
const WAYS: readonly Way[] = [
  // With its currency it is money wherever it stands.
  ...ways(true, AND_CENTS, WITH_SIGN, PENCE, NOTE, IN_WORDS),
  // These only count where they weren't read as an hour or a date.
  { form: CENTS_ALONE, isSure: false },
  ...ways(false, WITH_CENTS_SAID, AFTER_SPENT, BEFORE_THING, LARGE),
];

const ANY_NUMBER = new RegExp(`${NUMBER}(?:${THOUSANDS}|k(?!\\p{L}))?(?![\\d:/%])`, 'giu');
/** The only number of a text. */
function onlyNumber(text: string): string | undefined {
  const numbers = text.match(ANY_NUMBER) ?? [];
  return numbers.length === 1 ? numbers[0] : undefined;
}

/** What was bought, by its own name or by that of the shop: "Netflix", "renta". */
export function categoryOf(note: string): string | null {
  const known = categoryMatching(note) ?? merchantCategory(note);
  return known === OTHER_KEY ? null : known;
}

const AT_END = /^(?<thing>.*\p{L}.*?)[\s:,=-]+(?<number>\d[\d.,]*(?:k|\s?mil|\s?lucas)?)[\s.!]*$/iu;
const AT_BEGINNING = /^(?<number>\d[\d.,]*k?)\s+(?:en|de|on|at)\s+(?<thing>.*)$/iu;
const PAID = new RegExp(
  `${SPENT}(?!\\p{L})|(?<!\\p{L})(?:compr[eé]|he(?:mos)? comprado|compramos|bought)(?!\\p{L}).*\\s(?:por|for)$`,
  'iu',
);
/** Still to be done, and things with a number for a name: "Order cake for 30", "bus 42". */
const NO_PRICE =
  /^(?:llamar|pedir|reservar|recoger|llevar|leer|ver|buscar|revisar|renovar|hacer|poner|mirar|estudiar|invitar|call|order|read|book (?!club)|get|renew|check|watch|pick|find|change|invite|ring)(?!\p{L})/u;
const NAMED_BY_NUMBER = new RegExp(
  `(?<!\\p{L})(?:${NUMBERED}|vuelo|flight|tren|train|calle|street|libro)$`,
  'u',
);
/** Up to this number it might be an hour. */
const HOURS = 24;
const isYear = (amount: number) => amount > 1900 && amount < 2100 && amount % 50 !== 0;

/** "Gasolina 50", "rent 1450", "paid the electrician 150": a number alone, where the words tell that it is a price. */
function bareAmount(title: string): string | undefined {
  const { thing, number } = (AT_END.exec(title) ?? AT_BEGINNING.exec(title))?.groups ?? {};
  if (!thing || !number || onlyNumber(title) === undefined || number.replace(/\D/g, '').length > 7) return;
  // "Paid parking until 6"
  if (/(?:hasta(?: las?)?|until|till)$/i.test(thing)) return;
  const amount = amountOf(number);
  // "Nómina 28" may be the day on which it comes.
  if (PAID.test(thing) || (isMoneyIn(thing) && amount > 31)) return number;
  const isShop = merchantCategory(thing) !== OTHER_KEY || isDepartmentStore(thing);
  if (
    NO_PRICE.test(fold(thing)) ||
    NAMED_BY_NUMBER.test(fold(thing)) ||
    isYear(amount) ||
    !(isShop || categoryMatching(thing))
  )
    return;
  return amount > HOURS || isPricedThing(thing) || isShop ? number : undefined;
}

/** "Me pagaron 1200 por la traducción", "got 60 back", "ingreso 200 Wallapop" */
const CAME_IN = new RegExp(
  `${NUMBER}(?:${THOUSANDS}|k)?(?=\\s(?:back|refunded|en|al?|del?|por|from|for|on|in)(?!\\p{L}))|(?<=^(?:ingreso|income):? )${NUMBER}`,
  'iu',
);

const NEXT = /\s*[,;+]\s*|\s+(?:y|and)\s+/iu;

/** The same for several: "pan 3000 y leche 1200". What the first one is, the others are too. */
function bareAmounts(title: string): string[] {
  const whole = bareAmount(title) ?? (isMoneyIn(title) ? CAME_IN.exec(title)?.[0] : undefined);
  if (whole) return [whole];
  const [first, ...more] = title.split(NEXT);
  const all = [bareAmount(first!), ...more.map((piece) => AT_END.exec(piece)?.groups?.number)];
  return more.length && all.every((one) => one !== undefined) ? all : [];
}

/** "Two hundred and fifty": each word adds to what stands before it, or multiplies it. */
const amountInWords = (written: string): number =>
  wordsOf(written).reduce(
    (sum, word) => (TIMES_SAID[word] ? (sum || 1) * TIMES_SAID[word] : sum + (PRICES_SAID[word] ?? 0)),
    0,
  );

function amountOf(written: string): number {
  const note = NOTES[written.toLowerCase()];
  if (note) return note;
  if (!/\d/.test(written)) return money(amountInWords(written));
  const [, whole, cents] = /^([\d.,]*\d)[^\d.,]+(\d{2})$/.exec(written) ?? [];
  if (cents) return money(readMoney(whole) + Number(cents) / 100);
  const times = /mill[oó]n/i.test(written) ? 1e6 : /\d\s?(?:mil|lucas|k)(?!\p{L})/iu.test(written) ? 1000 : 1;
  const isPence = /\d(?:p|\s?pence)$/i.test(written);
  return money((readMoney(/\d[\d.,]*/.exec(written)?.[0]) * times) / (isPence ? 100 : 1));
}

/** What lies between two amounts that are added up: "pan 2 €, leche 1,20 € y huevos 3 €". */
const JOINED = /[,;+\n]|(?<!\p{L})(?:y|e|and|plus|m[aá]s)(?!\p{L})|^\s+\p{L}+(?:\s+\p{L}+)?\s+$/iu;
/** "20 € de los 1600 €", "was £50, now £30", "pan 2 €, leche 1 €, total 3 €" */
const NOT_JOINED =
  /^\s*(?:del?|of|x|al?|to|por|each|cada|c\/u)(?!\p{L})|(?<!\p{L})(?:total|now|ahora|antes|quedan|left|instead|son)(?!\p{L})/iu;

/** Behind the first amount the sign can be missing: "groceries 96.12 + gas 41", "peaje 7,45 y gasoil 50". */
const ADDED = new RegExp(
  `(?<=(?<plus>\\+)[^+\\d]*|(?:,|\\s(?:y|and))\\s+(?:(?:el|la|un|una|the|an?)\\s)?(?<thing>\\p{L}+)\\s)${NUMBER}(?=\\s*(?:$|[,+]|(?:y|and)\\s))`,
  'giu',
);

/** The amounts from the first one on that are joined to one another. */
function joined(text: string, matches: readonly RegExpExecArray[]): string[] {
  const [first] = matches;
  if (!first) return [];
  const all = [first[0]];
  for (const [at, match] of matches.slice(1).entries()) {
    const before = matches[at]!;
    const between = text.slice(before.index + before[0].length, match.index);
    if (!JOINED.test(between) || NOT_JOINED.test(between)) break;
    all.push(match[0]);
  }
  return all;
}

/** "3 cafés a 1,40", "2 tickets at $15", "shoes 2 x £25": the price of one. */
const EACH = /(?<![\d.,:/])(\d{1,2}) ?(?:\p{L}+(?: (?:de )?\p{L}+)? (?:a|at|@|x)|x) ?$/iu;

const CURRENCY = new RegExp(`${SIGN}|${CURRENCY_WORDS}`, 'iu');

/** The sign or the name of its currency. */
const signOf = (written: string): string | null =>
  /\dp$|pence$/i.test(written) ? '£' : (CURRENCY.exec(written)?.[0] ?? null);

/**
 * The money that a sentence names. `title` is the sentence without what was read as a day or an hour. In a sentence of
 * which the user has said that it is an expense, the only number is the amount; `isBare` allows "gasolina 50" as well.
 */
export function amountIn(
  sentence: string,
  title: string,
  { isExpense, isBare }: { isExpense: boolean; isBare: boolean },
): SaidAmount | null {
  const share = ownShare(sentence);
  if (share) {
    const currency = signOf(share) ?? signOf(sentence);
    return { written: [share], amount: amountOf(share), currency };
  }
  const isHourNamed = CLOCK.test(sentence);
  const found = WAYS.map(({ form, isSure }) => {
    const text = isSure ? sentence : title;
    const [first, ...more] = text.matchAll(form);
    if (!first || (form === CENTS_ALONE && isHourNamed && !categoryOf(title))) return [];
    const added = [...text.matchAll(ADDED)].filter(
      ({ index, groups }) =>
        index > first.index &&
        (groups!.plus || categoryOf(groups!.thing!)) &&
        !more.some((one) => one.index <= index && index < one.index + one[0].length),
    );
    const from = [first, ...more, ...added].toSorted((a, b) => a.index - b.index);
    // "Pan 1,20 y leche 2 €": the sign stands behind the last one only.
    const before = isSure
      ? [...text.matchAll(CENTS_ALONE)].filter(
          ({ index, 0: one }) => index + one.length <= first.index && title.includes(one),
        )
      : [];
    const all = joined(text, [...before, ...from]);
    return all.length > before.length ? all : joined(text, from);
  }).find(({ length }) => length > 0);
  const bare = isBare ? bareAmounts(title) : [];
  const alone = isExpense && !bare.length ? onlyNumber(title) : undefined;
  const written = found ?? (alone ? [alone] : bare);
  const [first] = written;
  if (!first) return null;
  const currency = written.map(signOf).find((sign) => sign !== null) ?? null;
  const same = written.filter((one) => signOf(one) === currency || signOf(one) === null);
  const times = same.length === 1 ? Number(EACH.exec(sentence.split(first)[0]!)?.[1] ?? 1) : 1;
  const amount = money(times * same.reduce((sum, one) => sum + amountOf(one), 0));
  return amount > 0 ? { written: same, amount, currency } : null;
}
