/*
 * Turns one day of a forecast into a single kind of weather. weatherHintFor folds the condition
 * text and hands it to kindOf, which asks the words first, then the chance of rain, and the
 * temperature last. The hint carries the figures along, and isBadWeather looks at nothing but its
 * kind.
 */
import { fold } from '#/core/text';

export type WeatherKind = 'storm' | 'snow' | 'rain' | 'hot' | 'cold' | 'nice';

/** A day's weather as far as it matters to a plan. */
export type WeatherHint = { kind: WeatherKind; tempC: number | null; rainPct: number | null };

/**
 * Order decides: "tormenta con lluvia" holds words of two rows and comes out as 'storm'. The words
 * are found inside longer ones too, and must stand here as fold leaves them.
 */
const SIGNS: readonly [WeatherKind, readonly string[]][] = [
  ['storm', ['tormenta', 'storm', 'thunder', 'electrica']],
  ['snow', ['nieve', 'nevada', 'aguanieve', 'snow', 'sleet']],
  ['rain', ['lluvia', 'llovizna', 'chubasco', 'rain', 'shower', 'drizzle']],
];

const LIKELY_RAIN_PCT = 50;
const HOT_C = 32;
const COLD_C = 5;

function kindOf(condition: string, rainPct: number | null, tempC: number | null): WeatherKind | null {
  const sign = SIGNS.find(([, words]) => words.some((word) => condition.includes(word)));
  if (sign && sign[0] !== 'rain') return sign[0];
  if (sign || (rainPct !== null && rainPct >= LIKELY_RAIN_PCT)) return 'rain';
  if (tempC === null) return null;
  // Both limits count themselves: 32 is 'hot', 5 is 'cold', 6 is 'nice'.
  if (tempC >= HOT_C) return 'hot';
  return tempC <= COLD_C ? 'cold' : 'nice';
}

type Forecast = { condition: string; rainPct: number | null; maxC: number | null };

/** What a day of the forecast means for a plan; null where it says too little. */
export function weatherHintFor(day: Partial<Forecast> | undefined): WeatherHint | null {
  const { condition, rainPct = null, maxC: tempC = null } = day ?? {};
  const kind = kindOf(fold(condition), rainPct, tempC);
  return kind && { kind, tempC, rainPct };
}

export const isBadWeather = (hint: Partial<WeatherHint> | null | undefined): boolean =>
  ['rain', 'storm', 'snow'].includes(hint?.kind ?? '');
