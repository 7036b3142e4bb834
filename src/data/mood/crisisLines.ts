import { own } from '#/core/read';
import { fold } from '#/core/text';
import { COUNTRY } from '#/i18n/countryLines';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { deviceLocales } from '#/platform/locale';

export type CrisisLine = {
  name: string;
  /** How to reach it, in a sentence. */
  label: string;
  phone?: string;
  sms?: string;
  url?: string;
  hours?: string;
};

export type CrisisLines = {
  /** Null where the number isn't known: then the note names none. */
  emergency: string | null;
  /** Where that number only sends ambulances: whom to call for a fire, and after an attack. */
  others?: { fire: string; police: string };
  lines: readonly CrisisLine[];
};

const DAY_AND_NIGHT = '24/7';

/** The same number in Ireland and the United Kingdom. */
const samaritans = (emergency: string) => (): CrisisLines => ({
  emergency,
  lines: [
    {
      name: 'Samaritans',
      label: pick('Llama gratis a Samaritans: 116 123 (hablan inglés).', 'Call Samaritans free on 116 123.'),
      phone: '116123',
      hours: DAY_AND_NIGHT,
    },
  ],
});

const LINES: Record<string, () => CrisisLines> = {
  US: () => ({
    emergency: '911',
    lines: [
      {
        name: '988 Suicide & Crisis Lifeline',
        label: pick(
          'Llama o envía SMS al 988 (línea de crisis y prevención del suicidio).',
          'Call or text 988 (Suicide & Crisis Lifeline).',
        ),
        phone: '988',
        sms: '988',
        hours: DAY_AND_NIGHT,
      },
      {
        name: 'Crisis Text Line',
        label: pick(
          'Envía HOLA (o HOME) al 741741 para chatear con un consejero.',
          'Text HOME to 741741 to chat with a counselor.',
        ),
        sms: '741741',
        hours: DAY_AND_NIGHT,
      },
    ],
  }),
  CA: () => ({
    emergency: '911',
    lines: [
      {
        name: '9-8-8: Suicide Crisis Helpline',
        label: pick(
          'Llama o envía SMS al 988 (línea de prevención del suicidio, en inglés y francés).',
          'Call or text 988, in English or French.',
        ),
        phone: '988',
        sms: '988',
        hours: DAY_AND_NIGHT,
      },
    ],
  }),
  MX: () => ({
    emergency: '911',
    lines: [
      {
        name: 'SAPTEL',
        label: pick(
          'Llama a SAPTEL: 55 5259-8121 (apoyo psicológico en crisis).',
          'Call SAPTEL: 55 5259-8121 (psychological crisis support).',
        ),
        phone: '5552598121',
        hours: DAY_AND_NIGHT,
      },
      {
        name: 'Línea de la Vida',
        label: pick('Llama a la Línea de la Vida: 800 911 2000.', 'Call Línea de la Vida: 800 911 2000.'),
        phone: '8009112000',
        hours: DAY_AND_NIGHT,
      },
    ],
  }),
  ES: () => ({
    emergency: '112',
    lines: [
      {
        name: 'Línea 024',
        label: pick(
          'Llama al 024 (línea de atención a la conducta suicida).',
          'Call 024 (suicidal-behavior support line).',
        ),
        phone: '024',
        hours: DAY_AND_NIGHT,
      },
      {
        name: 'Teléfono de la Esperanza',
        label: pick(
          'Llama al Teléfono de la Esperanza: 717 003 717.',
          'Call Teléfono de la Esperanza: 717 003 717.',
        ),
        phone: '717003717',
        hours: DAY_AND_NIGHT,
      },
    ],
  }),
  IE: samaritans('112'),
  GB: samaritans('999'),
};

const hurtAtHome = (number: string, orElse = '') =>
  pick(
    `Llama al ${number} si alguien te hace daño en casa${orElse}. Después borra la llamada del móvil.`,
    `Call ${number} if somebody hurts you at home${orElse}. Delete the call from your phone afterwards.`,
  );

/** For whoever is hurt by somebody at home: day and night, and in the whole country. */
const HURT_LINES: Readonly<Record<string, () => CrisisLine>> = {
  ES: () => ({
    name: '016',
    label: pick(
      'Llama al 016 si alguien te hace daño en casa. No sale en la factura, pero sí en el móvil: borra la llamada.',
      'Call 016 if somebody hurts you at home. It isn’t on the bill, but it is on your phone: delete the call.',
    ),
    phone: '016',
    hours: DAY_AND_NIGHT,
  }),
  US: () => ({
    name: 'National Domestic Violence Hotline',
    label: hurtAtHome('800-799-7233', pick(', o envía START al 88788', ', or text START to 88788')),
    phone: '8007997233',
    sms: '88788',
    hours: DAY_AND_NIGHT,
  }),
  GB: () => ({
    name: 'National Domestic Abuse Helpline',
    label: hurtAtHome('0808 2000 247'),
    phone: '08082000247',
    hours: DAY_AND_NIGHT,
  }),
  AR: () => ({ name: 'Línea 144', label: hurtAtHome('144'), phone: '144', hours: DAY_AND_NIGHT }),
  CO: () => ({ name: 'Línea 155', label: hurtAtHome('155'), phone: '155', hours: DAY_AND_NIGHT }),
};

/** Where 112 reaches every service, besides Spain. */
const EU = 'AT BE BG HR CY CZ DK EE FI FR DE GR HU IT LV LT LU MT NL PL PT RO SK SI SE'.split(' ');

/**
 * The emergency numbers of other countries, as their own authorities publish them. A wrong one costs the minute that
 * counts, so a country is only added once such a page confirms its number for the whole country. In Argentina it depends
 * on the province.
 */
const EMERGENCY: Readonly<Record<string, string>> = {
  ...Object.fromEntries(EU.map((country) => [country, '112'])),
  AU: '000',
  CL: '131',
  CO: '123',
  CR: '911',
  DO: '911',
  EC: '911',
  NZ: '111',
  PA: '911',
  UY: '911',
};

const OTHERS: Readonly<Record<string, CrisisLines['others']>> = { CL: { fire: '132', police: '133' } };

/** For countries whose help lines the app doesn't know. */
const directories = (country: string): CrisisLines => ({
  emergency: own(EMERGENCY, country) ?? null,
  others: own(OTHERS, country),
  lines: [
    {
      name: 'IASP — Crisis Centres',
      label: pick(
        'Encuentra una línea de ayuda en tu país (directorio internacional IASP).',
        'Find a helpline in your country (IASP international directory).',
      ),
      url: 'https://www.iasp.info/resources/Crisis_Centres/',
    },
    {
      name: 'Befrienders Worldwide',
      label: pick(
        'Directorio mundial de apoyo emocional (Befrienders).',
        'Worldwide emotional-support directory (Befrienders).',
      ),
      url: 'https://www.befrienders.org/',
    },
  ],
});

/** What old backups may call a country, beside its names. */
const SHORT: Readonly<Record<string, string>> = { usa: 'US', uk: 'GB', 'united kingdom': 'GB' };

const bare = (name: string) => fold(name).replace(/^the /, '');

const codeOfName = (name: string) =>
  own(SHORT, bare(name)) ??
  Object.keys(COUNTRY).find((code) =>
    [COUNTRY[code]!.es, COUNTRY[code]!.en].some((known) => bare(known) === bare(name)),
  );

/** The time zones of the countries whose numbers the app knows, and of those whose phones may be set to one of them. */
const ZONES: Readonly<Record<string, string>> = {
  AR: 'America/Argentina America/Buenos_Aires America/Cordoba America/Mendoza America/Jujuy America/Catamarca America/Rosario',
  AT: 'Europe/Vienna',
  AU: 'Australia',
  BE: 'Europe/Brussels',
  BG: 'Europe/Sofia',
  CA: 'Canada America/Toronto America/Montreal America/Vancouver America/Edmonton America/Winnipeg America/Halifax America/St_Johns America/Regina America/Moncton America/Glace_Bay America/Goose_Bay America/Whitehorse America/Dawson America/Dawson_Creek America/Fort_Nelson America/Creston America/Yellowknife America/Inuvik America/Cambridge_Bay America/Iqaluit America/Rankin_Inlet America/Resolute America/Pangnirtung America/Thunder_Bay America/Nipigon America/Rainy_River America/Swift_Current America/Atikokan America/Coral_Harbour America/Blanc-Sablon',
  CL: 'Chile America/Santiago America/Punta_Arenas America/Coyhaique Pacific/Easter',
  CO: 'America/Bogota',
  CR: 'America/Costa_Rica',
  CY: 'Asia/Nicosia Europe/Nicosia Asia/Famagusta',
  CZ: 'Europe/Prague',
  DE: 'Europe/Berlin Europe/Busingen',
  DK: 'Europe/Copenhagen',
  DO: 'America/Santo_Domingo',
  EC: 'America/Guayaquil Pacific/Galapagos',
  EE: 'Europe/Tallinn',
  ES: 'Europe/Madrid Atlantic/Canary Africa/Ceuta',
  FI: 'Europe/Helsinki Europe/Mariehamn',
  FR: 'Europe/Paris',
  GB: 'Europe/London Europe/Belfast Europe/Jersey Europe/Guernsey Europe/Isle_of_Man',
  GR: 'Europe/Athens',
  HR: 'Europe/Zagreb',
  HU: 'Europe/Budapest',
  IE: 'Europe/Dublin',
  IT: 'Europe/Rome',
  LT: 'Europe/Vilnius',
  LU: 'Europe/Luxembourg',
  LV: 'Europe/Riga',
  MT: 'Europe/Malta',
  MX: 'America/Mexico_City America/Cancun America/Merida America/Monterrey America/Matamoros America/Chihuahua America/Ciudad_Juarez America/Ojinaga America/Mazatlan America/Bahia_Banderas America/Hermosillo America/Tijuana America/Ensenada America/Santa_Isabel',
  NL: 'Europe/Amsterdam',
  NZ: 'Pacific/Auckland Pacific/Chatham',
  PA: 'America/Panama',
  PL: 'Europe/Warsaw',
  PT: 'Europe/Lisbon Atlantic/Madeira Atlantic/Azores',
  RO: 'Europe/Bucharest',
  SE: 'Europe/Stockholm',
  SI: 'Europe/Ljubljana',
  SK: 'Europe/Bratislava',
  US: 'US America/New_York America/Detroit America/Kentucky America/Louisville America/Indiana America/Indianapolis America/Fort_Wayne America/Chicago America/Menominee America/North_Dakota America/Denver America/Boise America/Phoenix America/Los_Angeles America/Anchorage America/Juneau America/Sitka America/Metlakatla America/Yakutat America/Nome America/Adak Pacific/Honolulu America/Puerto_Rico',
  UY: 'America/Montevideo',
};

/**
 * The country whose clocks the phone follows: many phones in Spain are set to "English (United States)". Null in a zone of no
 * place; empty in a country of which the app knows no number.
 */
function countryHere(): string | null {
  const zone = Intl.DateTimeFormat().resolvedOptions().timeZone;
  if (!zone?.includes('/') || zone.startsWith('Etc/')) return null;
  const isIn = (place: string) => zone === place || zone.startsWith(`${place}/`);
  return Object.keys(ZONES).find((country) => ZONES[country]!.split(' ').some(isIn)) ?? '';
}

/** "MX", "es-MX" and "México" are Mexico; "es-419" isn't a country, but it isn't Spain either. */
const countryIn = (place: string) => codeOfName(place) ?? place.split(/[-_]/).at(-1)!.toUpperCase();

/**
 * The help lines of the country that the user has told, else of the one where they are, else of the one the phone is set
 * to. Its language stands in only where nothing names a place. Whoever is hurt by somebody else finds their own line first;
 * where the app only guesses what somebody needs, it comes last.
 */
export function crisisLines(
  told?: unknown,
  { isHurt = false, isGuess = false }: { isHurt?: boolean; isGuess?: boolean } = {},
): CrisisLines {
  const place =
    (typeof told === 'string' && told.trim()) ||
    (countryHere() ?? deviceLocales().find((locale) => locale.region)?.region);
  const country = place == null ? { es: 'ES', en: 'US' }[getLang()] : countryIn(place);
  const found = own(LINES, country)?.() ?? directories(country);
  const line = own(HURT_LINES, country)?.();
  const hurt = line ? [line] : [];
  return { ...found, lines: [...(isHurt ? hurt : []), ...found.lines, ...(isGuess ? hurt : [])] };
}
