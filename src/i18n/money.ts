import { numberOr, round } from '#/core/read';
import { currencyOfRegion } from './countryLines';
import { figure, fixedFigure } from './figure';
import { getLang, type Lang } from './language';

export type Currency = {
  code: string;
  symbol: string;
  name: string;
  nameEN: string;
  /** The symbol stands after the amount. */
  suffix?: boolean;
  /** Amounts are shown without cents. */
  zeroDecimals?: boolean;
};

export const CURRENCIES: readonly Currency[] = [
  { code: 'USD', symbol: '$', name: 'Dólar (USD)', nameEN: 'US Dollar (USD)' },
  { code: 'EUR', symbol: '€', name: 'Euro (EUR)', nameEN: 'Euro (EUR)' },
  { code: 'GBP', symbol: '£', name: 'Libra (GBP)', nameEN: 'Pound (GBP)' },
  { code: 'MXN', symbol: 'MX$', name: 'Peso mexicano (MXN)', nameEN: 'Mexican Peso (MXN)' },
  { code: 'DOP', symbol: 'RD$', name: 'Peso dominicano (DOP)', nameEN: 'Dominican Peso (DOP)' },
  { code: 'COP', symbol: 'COL$', name: 'Peso colombiano (COP)', nameEN: 'Colombian Peso (COP)' },
  { code: 'ARS', symbol: 'AR$', name: 'Peso argentino (ARS)', nameEN: 'Argentine Peso (ARS)' },
  { code: 'BRL', symbol: 'R$', name: 'Real (BRL)', nameEN: 'Real (BRL)' },
  { code: 'CAD', symbol: 'CA$', name: 'Dólar canadiense (CAD)', nameEN: 'Canadian Dollar (CAD)' },
  { code: 'CHF', symbol: 'CHF', name: 'Franco suizo (CHF)', nameEN: 'Swiss Franc (CHF)', suffix: true },
  { code: 'JPY', symbol: '¥', name: 'Yen (JPY)', nameEN: 'Yen (JPY)', zeroDecimals: true },
  { code: 'INR', symbol: '₹', name: 'Rupia (INR)', nameEN: 'Rupee (INR)' },
  {
    code: 'CLP',
    symbol: 'CLP$',
    name: 'Peso chileno (CLP)',
    nameEN: 'Chilean Peso (CLP)',
    zeroDecimals: true,
  },
  { code: 'CNY', symbol: 'CN¥', name: 'Yuan (CNY)', nameEN: 'Yuan (CNY)' },
  { code: 'AUD', symbol: 'AU$', name: 'Dólar australiano (AUD)', nameEN: 'Australian Dollar (AUD)' },
];

/** The currency of a stored setting, which may be a code, a symbol, or a name the user has typed. */
export function resolveCurrency(value?: unknown): Currency {
  const text = typeof value === 'string' ? value.trim() : '';
  if (!text) return CURRENCIES[0]!;
  return (
    CURRENCIES.find(({ code }) => code === text.toUpperCase()) ??
    CURRENCIES.find(({ symbol }) => symbol === text) ?? {
      code: 'CUSTOM',
      symbol: text.slice(0, 4),
      name: text,
      nameEN: text,
    }
  );
}

const currencyOf = (value: unknown): Currency =>
  typeof value === 'object' && value !== null && (value as Currency).symbol
    ? (value as Currency)
    : resolveCurrency(value);

/** The sign that says which currency it is, also where it is stored and read again. People see `drawnSign`. */
export const currencySymbol = (value?: unknown): string => resolveCurrency(value).symbol;

/**
 * How the budget's currency is stored once somebody has chosen it. "$" alone was also stored for those who never chose,
 * so it may be their own country's.
 */
export const chosenCurrency = (value: unknown): string => {
  const { code, symbol } = resolveCurrency(value);
  return code === 'USD' ? code : symbol;
};

/** The country's currency if people there write it as "$". Stored, because asking for the region is slow. */
let ownDollar: string | null | undefined;

function findOwnDollar(): string | null {
  const { code, symbol } = resolveCurrency(currencyOfRegion());
  // In Brazil everybody writes "R$".
  return symbol.endsWith('$') && symbol !== 'R$' ? code : null;
}

/** In a country whose own money is "$", that of the United States is "US$". Elsewhere each has its full sign. */
function signOf({ code, symbol }: Currency): string {
  if (ownDollar === undefined) ownDollar = findOwnDollar();
  if (code === ownDollar) return '$';
  return code === 'USD' && ownDollar ? 'US$' : symbol;
}

/** What stands beside a field: a currency as people write it, and any other unit, such as "kg", unchanged. */
export function drawnSign(unit: string): string {
  const currency = CURRENCIES.find(({ symbol }) => symbol === unit);
  return currency ? signOf(currency) : unit;
}

/** Approximately how much of each currency one dollar or euro buys. */
const ROUGH_RATES: Record<string, number> = {
  MXN: 10,
  DOP: 50,
  COP: 4000,
  ARS: 1000,
  BRL: 5,
  JPY: 100,
  INR: 50,
  CLP: 1000,
  CNY: 5,
};

/** Converts a round sum in dollars into a similar round sum, for suggested amounts. Never use it to convert money. */
export const similarSum = (dollars: number, currency?: unknown): number =>
  dollars * (ROUGH_RATES[resolveCurrency(currency).code] ?? 1);

/** Keeps the minus and its amount on one line: a debt that begins the next line without it would look like savings. */
const UNBROKEN_MINUS = '−\u2060';

function write(amount: unknown, currency: Currency, sign: string, lang: Lang, below0 = '−'): string {
  const { code, suffix = code === 'EUR' && lang === 'es', zeroDecimals } = currency;
  const value = round(numberOr(amount, 0), 2);
  const [minus, cents] = [value < 0 ? below0 : '', Math.abs(value)];
  const whole = zeroDecimals || Number.isInteger(cents);
  const number = whole ? figure(cents, 0, lang) : fixedFigure(cents, 2, lang);
  // A non-breaking space keeps the amount and its symbol on one line.
  return suffix ? `${minus}${number}\u00a0${sign}` : `${minus}${sign}${number}`;
}

/** "$1,234.50", "−$12", "50 CHF", in Spanish "12 €": cents only where there are any. */
export function fmtMoney(amount: unknown, currency?: unknown, lang: Lang = getLang()): string {
  const known = currencyOf(currency);
  return write(amount, known, signOf(known), lang, UNBROKEN_MINUS);
}

/**
 * The same for what is printed, shared or told to an AI: "COL$50,000", since "$" alone is another currency to whoever
 * reads it elsewhere. `lang` is for documents in another language than the app's.
 */
export function moneyForOthers(amount: unknown, currency?: unknown, lang: Lang = getLang()): string {
  const known = currencyOf(currency);
  return write(amount, known, known.symbol, lang);
}

/**
 * A sum without cents, for everything except single transactions. The cents are cut off, not rounded, so that the app
 * never shows more money than there is.
 */
export function inWhole(amount: number): number {
  const whole = Math.floor(round(Math.abs(amount), 2));
  return amount < 0 && whole ? -whole : whole;
}

/** An amount where there is no room for its currency: "575", "12k", "1,2M". */
export function shortAmount(amount: number): string {
  if (amount >= 1_000_000) return `${figure(amount / 1_000_000, 1)}M`;
  return amount >= 10_000 ? `${figure(amount / 1000, 0)}k` : figure(Math.floor(amount), 0);
}

export const fmtWhole = (amount: unknown, currency?: unknown, lang?: Lang): string =>
  fmtMoney(inWhole(numberOr(amount, 0)), currency, lang);

/** What is still to be paid, in whole units: never less than it is, or somebody would plan with too little. */
export const fmtOwed = (amount: number, currency?: unknown): string => fmtWhole(Math.ceil(amount), currency);

/**
 * Whether a currency symbol stands before the amount: true for "$", false for "CHF", for "€" in Spanish, and for units
 * such as "kg".
 */
export const standsBefore = (unit = ''): boolean =>
  CURRENCIES.some(({ symbol }) => symbol === unit) && !fmtMoney(1, unit).startsWith('1');
