import { fold } from '#/core/text';
import { t } from '#/i18n/t';
import type { Outside } from './state';

export type Sky = 'rain' | 'storm' | 'snow' | 'clear' | 'cloudy' | 'fog' | 'wind' | 'unknown';

/** The words of weather services in both languages; the first that is found tells. */
const WORDS: readonly [Sky, RegExp][] = [
  ['storm', /storm|thunder|torment/],
  ['rain', /rain|lluv|shower|drizzle|llovizna/],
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

export const SKY_ICONS: Readonly<Record<Sky, string>> = {
  rain: 'rainy',
  storm: 'thunderstorm',
  snow: 'snow',
  clear: 'sunny',
  cloudy: 'cloudy',
  fog: 'cloud',
  wind: 'cloudy',
  unknown: 'partly-sunny',
};

const [HOT, COLD, POLLEN, BAD_AIR] = [30, 5, 4, 100];

/** From here on (90 °F) effort in the heat is dangerous. */
const TOO_HOT = 32;

/** Whether nobody should run, walk or cycle outside now. Rain alone keeps no runner in. */
export const isUnsafeOutside = (outside: Outside | null): boolean =>
  outside !== null &&
  ((outside.tempC ?? 0) >= TOO_HOT || (outside.aqi ?? 0) > BAD_AIR || skyOf(outside.condition) === 'storm');

type Outdoors = {
  weather: { tempC: number | null; condition: string } | null;
  air: { aqi: number | null } | null;
  pollen: { level: number | null; topAllergen: string | null } | null;
};

/** The one thing to mind outside today. */
export function skyTip({ weather, pollen, air }: Outdoors): string {
  const [degrees, level] = [weather?.tempC ?? null, pollen?.level ?? null];
  if (isWet(weather?.condition ?? '')) return t('home.weather.rain');
  if (degrees !== null && degrees >= HOT) return t('home.weather.hot');
  if (degrees !== null && degrees <= COLD) return t('home.weather.cold');
  if (level !== null && level >= POLLEN) {
    return t('home.weather.pollen', { allergen: pollen?.topAllergen || t('home.weather.plants') });
  }
  return t(air?.aqi && air.aqi > BAD_AIR ? 'home.weather.air' : 'home.weather.good');
}
