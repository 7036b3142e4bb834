import { deviceLocales } from '#/platform/locale';

export type Lang = 'es' | 'en';

export const SUPPORTED: readonly Lang[] = ['es', 'en'];
export const FALLBACK: Lang = 'es';

/** The first of the device's languages that the app speaks. */
export function deviceLang(): Lang {
  const spoken = deviceLocales().find((locale) => SUPPORTED.includes(locale.language as Lang));
  return (spoken?.language as Lang | undefined) ?? FALLBACK;
}

/** The preference as published before the first frame. */
const storedPref = () => (globalThis as { __GAVRO_LANG_PREF__?: string }).__GAVRO_LANG_PREF__;

/** "es" and "en" stand; every other preference follows the device. */
export function resolveLang(pref?: string): Lang {
  const wanted = pref || storedPref();
  return SUPPORTED.includes(wanted as Lang) ? (wanted as Lang) : deviceLang();
}

let current: Lang | null = null;

/** The language in force. It is first read when first asked for, after start-up has published the preference. */
export function getLang(): Lang {
  current ??= resolveLang();
  return current;
}

export const isEN = (): boolean => getLang() === 'en';

export const getLocale = (): 'es-ES' | 'en-US' => (isEN() ? 'en-US' : 'es-ES');

/** Every text asked for from now on comes in this language; an unknown code changes nothing. */
export function changeLang(lang: string): Lang {
  if (SUPPORTED.includes(lang as Lang)) current = lang as Lang;
  return getLang();
}
