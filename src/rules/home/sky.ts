import { fold } from '#/core/text';

export type Sky = 'rain' | 'storm' | 'snow' | 'clear' | 'cloudy' | 'fog' | 'wind' | 'unknown';

/** The words of weather services in both languages; the first that is found tells. */
const WORDS: readonly [Sky, RegExp][] = [
  ['rain', /rain|lluv|shower|drizzle|llovizna/],
  ['storm', /storm|thunder|torment/],
  ['snow', /snow|nieve|sleet/],
  ['clear', /clear|sun|despej|soleado/],
  ['cloudy', /cloud|nub|overcast/],
  ['fog', /fog|mist|niebla|haze|bruma/],
  ['wind', /wind|viento/],
];

export function skyOf(condition: string): Sky {
  const text = fold(condition);
  return WORDS.find(([, words]) => words.test(text))?.[0] ?? 'unknown';
}

export const isWet = (condition: string): boolean =>
  ['rain', 'storm'].includes(skyOf(condition)) || /snow|nieve/.test(fold(condition));
