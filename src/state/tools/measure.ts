import { inDecimals, readNumber, round } from '#/core/read';
import { fold } from '#/core/text';
import { deviceRegion } from '#/i18n/countryLines';
import { KG_PER_LB, MI_PER_KM, ML_PER_OZ } from '#/i18n/units';

// Numbers with their units, as an AI may hand them over: "1 hora", "86,400 miles".

type Family = 'time' | 'weight' | 'distance' | 'volume' | 'energy' | 'share';

const STONE = /^(?:st|stones?)$/;

/** Each with the words for it, and with how many of the first of its family it is. */
const UNITS: readonly (readonly [Family, number, RegExp])[] = [
  ['time', 1, /^(?:min|mins|minutos?|minutes?)$/],
  ['time', 60, /^(?:h|hs|hrs?|horas?|hours?)$/],
  ['weight', 1, /^(?:kg|kgs|kilos?|kilogramos?|kilograms?)$/],
  ['weight', KG_PER_LB, /^(?:lbs?|libras?|pounds?)$/],
  ['weight', 14 * KG_PER_LB, STONE],
  ['weight', 0.001, /^(?:g|gr|gramos?|grams?)$/],
  ['distance', 1, /^(?:kms?|kilometros?|kilomet(?:re|er)s?)$/],
  ['distance', 1 / MI_PER_KM, /^(?:mi|miles?|millas?)$/],
  ['volume', 1, /^(?:ml|mililitros?|millilit(?:re|er)s?)$/],
  ['volume', 10, /^cl$/],
  ['volume', 1000, /^(?:l|litros?|lit(?:re|er)s?)$/],
  ['volume', ML_PER_OZ, /^(?:oz|onzas?|ounces?)$/],
  ['volume', 8 * ML_PER_OZ, /^(?:cups?|tazas?)$/],
  // A British one is larger.
  ['volume', deviceRegion() === 'GB' ? 568 : 16 * ML_PER_OZ, /^(?:pints?|pintas?)$/],
  ['energy', 1, /^(?:k?cal|k?calorias?|calories?)$/],
  ['share', 1, /^(?:%|percent|por ciento)$/],
];

export type Unit = 'min' | 'h' | 'kg' | 'lb' | 'km' | 'mi' | 'ml' | 'kcal' | '%';

const unitOf = (word = '') => UNITS.find(([, , form]) => form.test(word));

/** Amounts so large that they are written with their thousands: "85.000 km", "1.200 kcal". */
const WITH_THOUSANDS: readonly (Family | undefined)[] = ['distance', 'volume', 'energy'];

const PART = /([+-]?\d(?:[\d.,]*\d|(?: \d{3}(?!\d))+)*)\s*(%|por ciento|[a-z]+)?/g;

/** What a number without a unit counts behind another one: "1h30", "12 st 4". */
function unitAfter(word: string | undefined, own: (typeof UNITS)[number] | undefined) {
  if (STONE.test(word ?? '')) return unitOf('lb');
  return word && own?.[0] === 'time' ? unitOf('min') : undefined;
}

/**
 * The number in the unit that is wanted; null where it can't be told, as with another unit or a second number. "7:30" and
 * "1 h 30" are lengths of time. Words that are no unit don't matter: "2 adultos".
 */
export function measured(value: unknown, wanted?: Unit): number | null {
  if (typeof value !== 'string') return readNumber(value);
  const own = unitOf(wanted);
  const text = fold(inDecimals(value))
    .replace(/^(\d{1,2}):(\d{2})$/, own?.[0] === 'time' ? '$1 h $2 min' : '$&')
    .replace(/^(?:medi[oa]|half an?) /, '0.5 ')
    .replace(/^(?:una?|an?) /, '1 ')
    .replace(/(\d)( ?[a-z]+)? (?:y medi[oa]|and a half)(?![a-z])/, '$1.5$2')
    .replace(/fl\.? ?oz/, 'oz');
  const parts = [...text.matchAll(PART)].map(([, digits, word], at, all) => ({
    number: readNumber(digits, { thousands: WITH_THOUSANDS.includes((unitOf(word) ?? own)?.[0]) }),
    unit: unitOf(word) ?? (word ? undefined : unitAfter(all[at - 1]?.[2], own)),
  }));
  const [first] = parts;
  if (!first || parts.some(({ number }) => number === null)) return null;
  if (parts.length === 1 && !first.unit) return first.number;
  if (!own || parts.some(({ unit }) => unit?.[0] !== own[0])) return null;
  // "1 h 30 min", but not "2 h 3 h".
  if (parts.some(({ unit }, at) => at > 0 && unit![1] >= parts[at - 1]!.unit![1])) return null;
  return round(parts.reduce((sum, { number, unit }) => sum + number! * unit![1], 0) / own[1], 2);
}
