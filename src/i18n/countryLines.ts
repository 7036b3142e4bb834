import { deviceLocales } from '#/platform/locale';
import type { TextPair } from './pick';

// With the article where a sentence needs it: every name follows "en" and "in" as it stands.
export const COUNTRY: Record<string, TextPair> = {
  US: { es: 'Estados Unidos', en: 'the United States' },
  CA: { es: 'Canadá', en: 'Canada' },
  ES: { es: 'España', en: 'Spain' },
  MX: { es: 'México', en: 'Mexico' },
  DO: { es: 'República Dominicana', en: 'the Dominican Republic' },
  AR: { es: 'Argentina', en: 'Argentina' },
  CO: { es: 'Colombia', en: 'Colombia' },
  CL: { es: 'Chile', en: 'Chile' },
  PE: { es: 'Perú', en: 'Peru' },
  EC: { es: 'Ecuador', en: 'Ecuador' },
  VE: { es: 'Venezuela', en: 'Venezuela' },
  GT: { es: 'Guatemala', en: 'Guatemala' },
  CR: { es: 'Costa Rica', en: 'Costa Rica' },
  PA: { es: 'Panamá', en: 'Panama' },
  UY: { es: 'Uruguay', en: 'Uruguay' },
  PY: { es: 'Paraguay', en: 'Paraguay' },
  BO: { es: 'Bolivia', en: 'Bolivia' },
  HN: { es: 'Honduras', en: 'Honduras' },
  SV: { es: 'El Salvador', en: 'El Salvador' },
  NI: { es: 'Nicaragua', en: 'Nicaragua' },
  PR: { es: 'Puerto Rico', en: 'Puerto Rico' },
  GB: { es: 'Reino Unido', en: 'the UK' },
  IE: { es: 'Irlanda', en: 'Ireland' },
  FR: { es: 'Francia', en: 'France' },
  DE: { es: 'Alemania', en: 'Germany' },
  IT: { es: 'Italia', en: 'Italy' },
  PT: { es: 'Portugal', en: 'Portugal' },
  NL: { es: 'los Países Bajos', en: 'the Netherlands' },
  BE: { es: 'Bélgica', en: 'Belgium' },
  CH: { es: 'Suiza', en: 'Switzerland' },
  AT: { es: 'Austria', en: 'Austria' },
  SE: { es: 'Suecia', en: 'Sweden' },
  NO: { es: 'Noruega', en: 'Norway' },
  DK: { es: 'Dinamarca', en: 'Denmark' },
  FI: { es: 'Finlandia', en: 'Finland' },
  PL: { es: 'Polonia', en: 'Poland' },
  AU: { es: 'Australia', en: 'Australia' },
  NZ: { es: 'Nueva Zelanda', en: 'New Zealand' },
};

/**
 * In which country somebody lives: that of the first device language that names one. It decides what their labels say,
 * what they pay with, and how they drive. Where they are just now is another question, for emergencies only.
 */
export const deviceRegion = (): string | null =>
  deviceLocales().find(({ region }) => /^[A-Z]{2}$/.test(region ?? ''))?.region ?? null;

/** Where labels give the figures of one serving first. */
export const labelsServings = (): boolean => ['US', 'CA', 'PR'].includes(deviceRegion() ?? '');

const EUROPE =
  'ES IE FR DE IT PT NL BE AT FI GR LU MT CY SK SI EE LV LT HR BG GB CH SE NO DK PL CZ HU RO IS LI'.split(
    ' ',
  );
/** Where labels tell the salt, and not the sodium in it. */
export const labelsSalt = (): boolean => EUROPE.includes(deviceRegion() ?? '');

/** For each currency, the countries that use it. */
const PAID_IN: Record<string, readonly string[]> = {
  EUR: 'ES IE FR DE IT PT NL BE AT FI GR LU MT CY SK SI EE LV LT HR BG'.split(' '),
  USD: ['US', 'PR', 'EC', 'SV', 'PA'],
  MXN: ['MX'],
  GBP: ['GB'],
  DOP: ['DO'],
  COP: ['CO'],
  ARS: ['AR'],
  BRL: ['BR'],
  CAD: ['CA'],
  CHF: ['CH'],
  JPY: ['JP'],
  INR: ['IN'],
  CLP: ['CL'],
  CNY: ['CN'],
  AUD: ['AU'],
};

export const currencyOfRegion = (region: string | null = deviceRegion()): string | null =>
  Object.keys(PAID_IN).find((code) => region && PAID_IN[code]!.includes(region)) ?? null;

export function countryPhrase(english: boolean, region: string | null = deviceRegion()): string {
  const country = region ? COUNTRY[region.toUpperCase()] : undefined;
  if (english) return country?.en ?? 'your country';
  return country?.es ?? 'tu país';
}

export const peopleInCountry = (english: boolean, region?: string | null): string =>
  english ? `people in ${countryPhrase(true, region)}` : `las personas en ${countryPhrase(false, region)}`;

type Line = { en?: boolean; activityEs?: string; activityEn?: string; region?: string | null };

/** "Solo ~1 de cada 3 personas en España lleva un presupuesto mensual. Ya estás en ese grupo." */
export function fractionLine({
  en = false,
  fractionEs = '1 de cada 3',
  fractionEn = '1 in 3',
  activityEs = 'hacen esto',
  activityEn = 'do this',
  region,
}: Line & { fractionEs?: string; fractionEn?: string } = {}): string {
  const country = countryPhrase(en, region);
  return en
    ? `Only ~${fractionEn} people in ${country} ${activityEn}. You're now in that group.`
    : `Solo ~${fractionEs} personas en ${country} ${activityEs}. Ya estás en ese grupo.`;
}

/** "Pocas personas en México logran esto. Tú sí." */
export function fewLine({
  en = false,
  activityEs = 'logran esto',
  activityEn = 'pull this off',
  region,
}: Line = {}): string {
  const country = countryPhrase(en, region);
  return en
    ? `Few people in ${country} ${activityEn}. You just did.`
    : `Pocas personas en ${country} ${activityEs}. Tú sí.`;
}
