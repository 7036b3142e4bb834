import { inDecimals, own, readNumber, round } from '#/core/read';
import { sum } from '#/core/stats';
import { NUMBERS_SAID } from '#/data/agenda/dateWords';
import { figure } from '#/i18n/figure';

export type UnitFamily = 'mass' | 'vol' | 'unit';
export type UnitInfo = {
  family: UnitFamily;
  base: 'g' | 'ml' | 'u';
  /** How many of the base unit one of it is. */
  k: number;
};
export type Quantity = { qty: number; unit: string };
export type ParsedQty = { qty: number | null; unit: string | null; name: string };

const mass = (k: number): UnitInfo => ({ family: 'mass', base: 'g', k });
const volume = (k: number): UnitInfo => ({ family: 'vol', base: 'ml', k });

const UNIT_TABLE: Record<string, UnitInfo> = {
  mg: mass(0.001),
  g: mass(1),
  gr: mass(1),
  kg: mass(1000),
  lb: mass(453.592),
  libra: mass(453.592),
  oz: mass(28.3495),
  'fl oz': volume(29.5735),
  gal: volume(3785.41),
  qt: volume(946.353),
  pt: volume(473.176),
  ml: volume(1),
  l: volume(1000),
  lt: volume(1000),
  litro: volume(1000),
  taza: volume(240),
  cup: volume(240),
  cda: volume(15),
  cdta: volume(5),
  tbsp: volume(15),
  tsp: volume(5),
  u: { family: 'unit', base: 'u', k: 1 },
};

type Code = string | null | undefined;

export const unitInfo = (code: Code): UnitInfo | null => own(UNIT_TABLE, code?.toLowerCase()) ?? null;

/** What one tap on plus or minus changes: 100 g or 100 ml, else one piece, kilo or litre. */
export function stepOf(unit: Code): number {
  const known = unitInfo(unit);
  return known && known.family !== 'unit' && known.k === 1 ? 100 : 1;
}

/** Words that people write out. */
const WRITTEN_OUT: Record<string, string> = {
  ud: 'u',
  gr: 'g',
  kilo: 'kg',
  gramo: 'g',
  gram: 'g',
  pound: 'lb',
  ounce: 'oz',
  floz: 'fl oz',
  gallon: 'gal',
  quart: 'qt',
  pint: 'pt',
  tablespoon: 'tbsp',
  teaspoon: 'tsp',
  libra: 'lb',
  litro: 'l',
  liter: 'l',
  litre: 'l',
};

/** The code that a written word stands for: "tazas" are "taza", and "ud" counts pieces. */
export function unitCode(word: string): string | null {
  const written = word.toLowerCase().replace(/^fl\.?\s+oz$/, 'fl oz');
  const one = written.replace(/s$/, '');
  return own(WRITTEN_OUT, one) ?? [written, one].find(unitInfo) ?? null;
}

const AMOUNT = String.raw`(?:\d+\s+)?\d+\s*/\s*\d+|\d{1,3}(?:[.,]\d{3})+(?:[.,]\d+)?|\d+(?:[.,]\d+)?`;
const WORD =
  'litros|libras|gramos|pounds|ounces|lit(?:er|re)s|gallons?|(?:table|tea)spoons?|fl\\.?\\s+oz|[a-záéíóúñ]{1,6}';
const LINE = new RegExp(String.raw`^(${AMOUNT})\s*(${WORD})?\.?\s+(.+)$`, 'i');

/** "1/2", "1 1/2", "1,5"; "1.000 g" is a thousand, but "1,500 kg" a kilo and a half, as scales print it. */
function readAmount(text: string, unit: UnitInfo | null): number {
  const fraction = /^(?:(\d+)\s+)?(\d+)\s*\/\s*(\d+)$/.exec(text);
  if (!fraction) return readNumber(text, { thousands: !unit || unit.k <= 1 }) ?? 0;
  const [, whole = '0', above, below] = fraction;
  return Number(whole) + Number(above) / (Number(below) || 1);
}

/** Larger ones are written in figures. */
const LARGEST_IN_WORDS = 10;
const NUMBERS: Readonly<Record<string, number>> = {
  un: 1,
  a: 1,
  an: 1,
  ...Object.fromEntries(Object.entries(NUMBERS_SAID).filter(([, number]) => number <= LARGEST_IN_WORDS)),
};
const NUMBER = `(?:${Object.keys(NUMBERS).join('|')})`;
const numberIn = (word = 'a'): number => NUMBERS[word.toLowerCase()] ?? Number(word);

/** Products whose names begin with a number. */
const NAMES =
  /^(?:7[ -]?up|seven[ -]?up|tres (?:leches|delicias|quesos)|cuatro (?:quesos|estaciones)|cinco (?:jotas|especias)|five spice|(?:three|four) cheese|three bean|half and half|media (?:crema|luna|noche))(?!\p{L})/iu;

const MEASURE = Object.keys({ ...UNIT_TABLE, ...WRITTEN_OUT })
  .map((word) => `${word}s?`)
  .sort((a, b) => b.length - a.length)
  .join('|');

/** "Kilo y medio": behind this "and" the same amount goes on. */
export const AND_A_HALF = `(?<=(?<!\\p{L})(?:${MEASURE})) (?:y medi[oa]|and a half)(?!\\p{L})`;

type Way = readonly [form: RegExp, write: (...found: string[]) => string];

/** Other ways to say how much, each with how it is written in figures. The first that fits counts. */
const AT_BEGINNING: readonly Way[] = (
  [
    ['(\\d+)\\s*x\\s+(?=\\S)', (_, many) => `${many} `],
    ['(?:half a dozen|media docena)(?: de| of)? ', () => '6 '],
    [`(?:(${NUMBER}|\\d+) )?(?:docenas?|dozens?)(?: de| of)? `, (_, many) => `${12 * numberIn(many)} `],
    ['(?:(?:a )?couple of|un par de) ', () => '2 '],
    [`(?:un |a )?(?:cuarto(?: de)?|quarter(?: of a)?) (${MEASURE}) `, (_, unit) => `0.25 ${unit} `],
    [`(?:tres cuartos de|three quarters of a) (${MEASURE}) `, (_, unit) => `0.75 ${unit} `],
    [`(?:half(?: an?)?|medi[oa]) (${MEASURE}) `, (_, unit) => `0.5 ${unit} `],
    // Of ham, but not of a chicken.
    ['(?:un )?cuarto y mitad de ', () => '0.375 kg '],
    ['(?:(?:un )?cuarto|1/4) de (?!pollo|cordero|sandia|calabaza|repollo)', () => '0.25 kg '],
    ['(?:half an?|medi[oa]) ', () => '0.5 '],
    [
      `(?:(${NUMBER}|\\d+) )?(${MEASURE}) (?:y medi[oa]|and a half) `,
      (_, many, unit) => `${numberIn(many) + 0.5} ${unit} `,
    ],
    [`(${MEASURE}) (?=(?:de|of) )`, (_, unit) => `1 ${unit} `],
    [`(${NUMBER}) (?!la )(?=\\S)`, (_, many) => `${numberIn(many)} `],
  ] as const satisfies readonly (readonly [string, Way[1]])[]
).map(([form, write]) => [new RegExp(`^${form}`, 'i'), write]);

const AT_END: readonly Way[] = [
  // "Leche x6", "eggs (12)"
  [
    /^(.*\p{L}.*?)[\s:,-]*(?:\(?x\s?(\d+)\)?|\((\d+)\))$/iu,
    (_, name, x, brackets) => `${x ?? brackets} ${name}`,
  ],
  // "Tomates 2 kg"
  [
    new RegExp(`^(.*\\p{L}.*?)[\\s:,(-]+((?:\\d+[.,])?\\d+\\s*(?:${MEASURE}))\\)?$`, 'iu'),
    (_, name, amount) => `${amount} ${name}`,
  ],
  // "Huevos 12", but not "omega 3"
  [/^(\p{L}+s) (\d{1,2})$/iu, (_, name, many) => `${many} ${name}`],
];

/** "Half a pound of ham" and "ham, 0.5 lb" as "0.5 lb ham". */
function inFigures(line: string): string {
  const ways = NAMES.test(line) ? AT_END : [...AT_BEGINNING, ...(/^\d/.test(line) ? [] : AT_END)];
  const way = ways.find(([form]) => form.test(line));
  return way ? line.replace(way[0], way[1]) : line;
}

/** Whether a text begins with an amount. */
export const beginsWithAmount = (text: string): boolean =>
  !NAMES.test(text) && (/^[\d¼⅓½⅔¾]/.test(text) || AT_BEGINNING.some(([form]) => form.test(text)));

/** Whether it ends with one: "leche x6". */
export const endsWithAmount = (text: string): boolean => AT_END.some(([form]) => form.test(text));

/** Reads a typed line, "2 kg de papas", into what to buy and how much of it. */
export function parseQty(line: string): ParsedQty {
  const typed = line.trim();
  const text = inFigures(inDecimals(typed));
  const plain = { qty: null, unit: null, name: typed };
  if (NAMES.test(text)) return plain;
  const match = LINE.exec(text);
  if (!match) return plain;
  const [, amount, word = '', rest] = match;
  const unit = unitCode(word);
  const qty = readAmount(amount!, unitInfo(unit));
  const named = unit || !word ? rest! : `${word.toLowerCase()} ${rest}`;
  const name = named.replace(/^(?:de|del|of)\s+/i, '').trim();
  return qty > 0 && name ? { qty, unit: unit ?? 'u', name } : plain;
}

/** An amount in the unit that a person would say: 1500 g are 1.5 kg. */
export function prettyFromBase(amount: number, family: UnitFamily): Quantity {
  const big = amount >= 1000 && family !== 'unit';
  const unit = { mass: big ? 'kg' : 'g', vol: big ? 'l' : 'ml', unit: 'u' }[family];
  return { qty: round(big ? amount / 1000 : amount, 2), unit };
}

type Stated = { qty?: number | null; unit?: Code };

/** The sum of two quantities in their own unit, pounds and ounces in pounds; null when their units do not add up. */
export function addQty(a: Stated, b: Stated): Quantity | null {
  const [first, second] = [unitInfo(a.unit), unitInfo(b.unit)];
  if (!first || !second || first.family !== second.family) return null;
  const [x, y] = [a.qty ?? 0, b.qty ?? 0];
  const units = [a.unit, b.unit].map((unit) => unit!.toLowerCase());
  const isPounds = units.every((unit) => unit === 'lb' || unit === 'oz');
  const isMetric = first.k === 1 || first.k === 1000;
  if (!isMetric && (units[0] === units[1] || isPounds)) {
    const unit = isPounds && units.includes('lb') ? 'lb' : units[0]!;
    return { qty: round((x * first.k + y * second.k) / UNIT_TABLE[unit]!.k, 2), unit };
  }
  return prettyFromBase(x * first.k + y * second.k, first.family);
}

/** An amount in the base of its unit; null where nobody knows how much that is. */
function inBase({ qty, unit }: Stated): { family: UnitFamily; amount: number } | null {
  const known = unitInfo(unitCode(unit ?? 'u'));
  return known && qty ? { family: known.family, amount: qty * known.k } : null;
}

/** What shops with pounds and gallons sell by. Nobody buys cups and spoons. */
const SOLD_IN: readonly (string | null)[] = ['lb', 'oz', 'fl oz', 'pt', 'qt', 'gal'];

/**
 * How much of what is needed isn't there, all packs together; null where it is enough, or where the units say nothing of
 * each other: a packet of rice may hold 400 g.
 */
export function lacking(need: Stated, there: readonly Stated[]): Quantity | null {
  const wanted = inBase(need);
  const packs = there.map(inBase).filter((pack) => pack !== null && pack.family === wanted?.family);
  if (!wanted || !packs.length) return null;
  const left = wanted.amount - sum(packs.map((pack) => pack!.amount));
  const unit = unitCode(need.unit ?? 'u');
  const rest = SOLD_IN.includes(unit)
    ? { qty: round(left / unitInfo(unit)!.k, 2), unit: unit! }
    : prettyFromBase(left, wanted.family);
  return rest.qty > 0 ? rest : null;
}

const UNIT_LABELS: Record<string, string> = { l: 'L', lt: 'L', litro: 'L', libra: 'lb', u: '' };
/** Units that are written as words, and so have a plural. */
const COUNTED = ['taza', 'cup'];

/** "1,5 kg", in English "1.5 kg"; "2"; "" without a quantity. */
export function fmtQty({ qty, unit }: Stated): string {
  if (!qty || qty < 0) return '';
  const code = (unit || 'u').toLowerCase();
  const ending = qty > 1 && COUNTED.includes(code) ? 's' : '';
  return `${figure(qty)} ${UNIT_LABELS[code] ?? code}${ending}`.trim();
}
