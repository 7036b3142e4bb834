import { type DayKey, daysInMonth, two } from '#/core/days';
import { readAmount, readNumber } from '#/core/read';
import { fold } from '#/core/text';
import type { ParsedDay } from './rides';

// Reads the days out of a note as people keep it: "Junio: 3, 4 y 5 a 25, del 9 al 11".

const MONTHS: Readonly<Record<string, number>> = Object.fromEntries(
  [
    'enero january',
    'febrero february',
    'marzo march',
    'abril april',
    'mayo may',
    'junio june',
    'julio july',
    'agosto august',
    'septiembre setiembre september',
    'octubre october',
    'noviembre november',
    'diciembre december',
  ].flatMap((names, at) => names.split(' ').map((name) => [name, at + 1])),
);

const NAMES = `(?<![a-z])(?:${Object.keys(MONTHS).join('|')})(?![a-z])`;
const YEAR = '(?:19|20)\\d\\d(?!\\d)';
const MONTH = new RegExp(`${NAMES}(?:\\s*(?:de |of |,)?\\s*${YEAR})?`, 'g');
const HEADING = new RegExp(`(?<![\\d/-])(\\d{1,2})\\s*[/-]\\s*(${YEAR})`);
const FULL_DATE = new RegExp(`(?<!\\d)(${YEAR})-(\\d{1,2})-(\\d{1,2})(?!\\d)`, 'g');
const DAY_FIRST = /(?<!\d)(\d{1,2})\s*\/\s*(\d{1,2})(?:\s*\/\s*(\d{4}|\d{2}))?(?!\d)/g;

const AMOUNT = '(\\d{1,3}(?:[.,]\\d{3})+(?!\\d)|\\d+(?:[.,]\\d{1,2})?)(?!\\d)';
/** "$25", "25 €", "25 c/u": whatever stands before them. */
const PRICES = [
  new RegExp(`(?:(?<![a-z])(?:a|x|por|at|for)\\s*)?[$€£]\\s*${AMOUNT}`),
  new RegExp(
    `(?:(?<![a-z])(?:a|x|por|at|for)\\s*)?(?<!\\d)${AMOUNT}\\s*(?:[$€£]|c\\s*/?\\s*u(?![a-z])|each|cada)`,
  ),
];
/** "a 25", "x30": a price, unless "a" leads from a single day to another, as in "9 a 11". */
const WORD_PRICE = new RegExp(`(?<![a-z])(a|x|por|at|for)\\s*${AMOUNT}`, 'g');
const JOIN = '(?:[,;&+]|y|e|and|-|al?|hasta|to|until)';
const SINGLE_DAY = /(?<!\d)\d{1,2}\s*$/;
const SEVERAL_DAYS = new RegExp(`\\d\\s*${JOIN}(?:\\s*(?:y|and))?\\s*\\d{1,2}\\s*$`);

const RANGE = /(?<!\d)(\d{1,2})\s*(?:-|–|al?|hasta|to|until|till?|through)\s*(\d{1,2})(?!\d)/g;

const withoutMatch = (line: string, { 0: found, index }: RegExpMatchArray) =>
  `${line.slice(0, index)} | ${line.slice((index ?? 0) + found.length)}`;

/** The price that a line names, and the line without it. */
function takePrice(line: string): { price: number | null; rest: string } {
  const isPrice = ({ 1: word, index }: RegExpMatchArray) => {
    const before = line.slice(0, index);
    return word !== 'a' || !SINGLE_DAY.test(before) || SEVERAL_DAYS.test(before);
  };
  const found = PRICES.map((form) => line.match(form)).find(Boolean);
  const worded = found ? undefined : [...line.matchAll(WORD_PRICE)].find(isPrice);
  const match = found ?? worded;
  if (!match) return { price: null, rest: line };
  const price = readAmount(readNumber(match[found ? 1 : 2], { thousands: true }));
  return { price, rest: withoutMatch(line, match) };
}

/** "Junio: 3, 4. Julio: 1" names two months, and so do "3 de junio, 1 de julio": a part for each. */
function byMonth(line: string): string[] {
  const names = [...line.matchAll(MONTH)];
  if (names.length < 2) return [line];
  const daysComeFirst = /\d[\s,a-z]*$/.test(line.slice(0, names[0]!.index));
  const cuts = daysComeFirst
    ? names.slice(0, -1).map(({ 0: name, index }) => index + name.length)
    : names.slice(1).map(({ index }) => index);
  return [0, ...cuts].map((from, at) => line.slice(from, cuts[at]));
}

/** The days of a note by their date. A month without a year or a day without a month are those that came before. */
export function parseRideNote(note: string, reference: { year: number; month: number }): ParsedDay[] {
  let { year, month } = reference;
  const found = new Map<DayKey, number | null>();
  const add = (day: number, price: number | null, isExplicit = false) => {
    if (day < 1 || day > daysInMonth(year, month)) return;
    const key = `${year}-${two(month)}-${two(day)}`;
    if (!found.has(key)) found.set(key, price);
    else if (isExplicit && price !== null) found.set(key, price);
  };

  for (const whole of note
    .split(/[\r\n]+/)
    .map(fold)
    .flatMap(byMonth)) {
    let line = whole;
    const [name] = line.match(MONTH) ?? [];
    if (name) {
      month = MONTHS[/[a-z]+/.exec(name)![0]]!;
      year = Number(/\d{4}/.exec(name)?.[0] ?? year);
      line = line.replace(name, ' | ');
    }
    const dates: { year: number; month: number; day: number }[] = [];
    const takeDate = (y: number, m: number, day: number) => {
      if (m >= 1 && m <= 12) dates.push({ year: y, month: m, day });
      return ' | ';
    };
    line = line.replace(FULL_DATE, (_, y, m, d) => takeDate(Number(y), Number(m), Number(d)));
    const heading = HEADING.exec(line);
    if (heading && Number(heading[1]) >= 1 && Number(heading[1]) <= 12) {
      [month, year] = [Number(heading[1]), Number(heading[2])];
      line = withoutMatch(line, heading);
    }
    line = line.replace(DAY_FIRST, (_, d, m, y) =>
      takeDate(y ? Number(y.length === 2 ? `20${y}` : y) : year, Number(m), Number(d)),
    );
    const { price, rest } = takePrice(line);
    for (const date of dates) {
      ({ year, month } = date);
      add(date.day, price, true);
    }
    const singles = rest.replace(RANGE, (_, from, to) => {
      for (let day = Number(from); day <= Number(to); day++) add(day, price);
      return Number(from) <= Number(to) ? ' | ' : `${from} | ${to}`;
    });
    for (const [day] of singles.matchAll(/(?<![\d.,])\d{1,2}(?!\d)/g)) {
      if (!dates.some((date) => date.day === Number(day))) add(Number(day), price);
    }
  }
  return [...found]
    .map(([dateISO, price]) => ({ dateISO, price }))
    .toSorted((a, b) => (a.dateISO < b.dateISO ? -1 : 1));
}
