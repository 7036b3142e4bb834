import { rank } from '#/core/stats';
import { HOUR_OF_PART, NUMBERS_SAID, type PartOfDay, ROUGH_HOURS } from '#/data/agenda/dateWords';
import { anyOf, type Found, type PhraseReader, phrase, readPhrases } from '#/rules/agenda/phrases';
import { readTime, type SaidTime } from '#/rules/agenda/timeReading';
import { MEDICINE, usualHour } from '#/rules/agenda/usualHours';
import { BEDTIME, MEALS } from '#/rules/health/medicationTimes';

// At what hours somebody takes a medicine: "a las 8, 14 y 21", "with breakfast and dinner", "1-0-1". All are minutes after
// midnight.

/** "8 de la noche", "at 8 in the morning": there it belongs to the hour. */
const ALONE = '(?<!\\d de la |at \\S+ (?:in the|at) )';
/** Parts of the day, and what is meant by them. "With food" tells no hour. */
const PARTS: readonly (readonly [words: string, ...minutes: number[]])[] = [
  ['(?<=(?:con|de) )comida|food'],
  ['comidas|cada comida|meals|(?:each|every) meal', ...MEALS],
  ['desayun(?:o|ar)|ayunas|breakfast', MEALS[0]],
  ['comida|comer|almuerzo|almorzar|mediodia|lunch|noon', MEALS[1]],
  ['cenar?|dinner|supper', MEALS[2]],
  ['acostar(?:me|se)|dormir|bed(?:time)?', BEDTIME],
  [`${ALONE}(?:(?<=la )manana|morning)`, 60 * HOUR_OF_PART.morning],
  [`${ALONE}(?:(?<=la )tarde|afternoon)`, 60 * HOUR_OF_PART.afternoon],
  [`${ALONE}(?:noche|evening|night)`, 60 * HOUR_OF_PART.night],
];
const NAME = `(?:${PARTS.map(([words]) => words).join('|')})`;
const BESIDE = '(?:con|antes del?|despues del?|por|en|al?|with|before|after|at|in)';
const PART = `(?:${anyOf(Object.keys(ROUGH_HOURS))}|(?:(?:${BESIDE}|del?) )?(?:(?:el|las?|esta|the|this) )?${NAME})`;
/** "Pills 8.30 with breakfast" */
export const TOLD_BY_PART = phrase(`cada|every|${BESIDE} (?:(?:el|las?|the) )?${NAME}`);

const AND = '(?:,? (?:y|and) (?!media|cuarto)|, ?|-)';
const each = (said: string): string[] => said.split(new RegExp(AND));

/** "Desayuno, comida y cena", "with breakfast and dinner" */
const IN_PARTS = phrase(`${PART}(?:${AND}${PART})*`);
const partsOf = ({ said }: Found): number[] =>
  each(said).flatMap((part) => {
    const known = PARTS.find(([words]) => phrase(words).test(part));
    return known ? known.slice(1).map(Number) : 60 * ROUGH_HOURS[part]!;
  });

const AT = '(?:(?:a|sobre) las?|at|by)';
const IN_WORDS = anyOf(Object.keys(NUMBERS_SAID).filter((name) => NUMBERS_SAID[name]! < 24));
/** What shows that a number is an hour. */
const MARK = '(?: ?(?:hs?|hrs|[ap]\\.? ?m\\.?|(?<=\\d)[ap])| de la (?:manana|tarde|noche))';
const HOUR = `(?:(?:half|quarter)(?: past| to)? )?(?:(?:1?\\d|2[0-4])(?:[:.h][0-5]\\d)?|${IN_WORDS})(?: (?:y media|y cuarto|menos cuarto))?(?:${MARK}| in the (?:morning|afternoon|evening)| at night)?`;
/** "A las 8, 14 y 21", "8 y 20h", "8am"; but not "at 8, 2 tablets" */
const HOURS = phrase(`(?:${AT} )?${HOUR}(?:${AND}(?:${AT} )?${HOUR}(?! ?(?!(?:y|and) )[a-z]))*`);
const IS_HOUR = phrase(`${AT}(?! night)|half|quarter|\\d{1,2}[:h]\\d\\d|(?:\\d\\d?|${IN_WORDS})${MARK}`);
/** "Eutirox todos los días 7.30"; beside another hour it is a price. */
const DOTTED = phrase('[1-9]\\d?\\.(?:00|15|30|45)');
const hourOf = ({ said }: Pick<Found, 'said'>): SaidTime[] =>
  each(said).flatMap((hour) => readTime(readPhrases(`at ${hour.replace(new RegExp(`^${AT} `), '')}`)) ?? []);
const hoursOf = (found: Found): SaidTime[] | null => (IS_HOUR.test(found.said) ? hourOf(found) : null);

/** The doses of a day follow each other: "at 7, 3 and 11" ends in the evening. `part` is named beside the first one. */
function inOrder(hours: readonly SaidTime[], part: number | undefined): number[] {
  const times: number[] = [];
  for (const { hour, minute, usual } of hours) {
    const halves = [0, 12, 24].map((half) => 60 * ((hour % 12) + half) + minute);
    const last = times.at(-1);
    const [nearest] = part === undefined ? [] : rank(halves, (one) => -Math.abs(one - part));
    const first = nearest ?? 60 * usualHour(hour, MEDICINE) + minute;
    const next = last === undefined ? first : halves.find((one) => one > last);
    times.push((usual && next) ?? 60 * hour + minute);
  }
  return times;
}

/** "1-0-1" is one with the breakfast and one with the dinner; a fourth number is for bedtime. */
const BY_MEALS = phrase('[0-4](?:/[2-4])?(?:-[0-4](?:/[2-4])?){2,3}');

/** A part of the day is at most so far from its hour: "every morning at 5". */
const FAR = 4 * 60;
const AND_ALONE = phrase('(?<=\\s{2})(?:y|and)(?=\\s{2})');

function readAll<T>(text: PhraseReader, pattern: RegExp, read: (found: Found) => T | null): T[] {
  const all: T[] = [];
  for (let next = text.take(pattern, read); next; next = text.take(pattern, read)) all.push(next);
  return all;
}

export type DoseHours = {
  times: number[];
  /** "1-0-0" is each day. */
  isDaily: boolean;
  /** The line may mean other hours, or more of them. */
  isUnclear: boolean;
};

/** `part` is known already: "cada noche". */
export function readDoseHours(text: PhraseReader, part: PartOfDay | undefined): DoseHours {
  const counts = text.take(BY_MEALS, ({ said }) => said.split('-'));
  const marked = readAll(text, HOURS, hoursOf).flat();
  const hours = marked.length ? marked : (text.take(DOTTED, hourOf) ?? []);
  const groups = readAll(text, IN_PARTS, partsOf);
  const parts = [...(part ? [60 * HOUR_OF_PART[part]] : []), ...groups.flat()];
  const told = counts
    ? [...MEALS, BEDTIME].filter((_, at) => (counts[at] ?? '0') !== '0')
    : // "Cada noche antes de dormir" is one dose, when going to bed.
      (groups.findLast((group) => group.length) ?? parts);
  // "A las 8 y al acostarse" are two, "a las 10 antes de dormir" is one.
  const isFurther = hours.length === 1 && text.has(AND_ALONE);
  const times = hours.length
    ? [...inOrder(hours, isFurther ? undefined : parts[0]), ...(isFurther ? told : [])]
    : told;
  const isFar = parts.some((one) => times.every((time) => Math.abs(time - one) > FAR));
  return {
    times,
    isDaily: counts !== null,
    isUnclear: isFar || (counts?.some((count) => !'01'.includes(count)) ?? false),
  };
}
