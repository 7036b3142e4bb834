import { deviceLocales } from '#/platform/locale';

export type Lang = 'es' | 'en';

export const SUPPORTED: readonly Lang[] = ['es', 'en'];
export const FALLBACK: Lang = 'es';

/** The first of the device's languages that the app supports. */
export function deviceLang(): Lang {
  const spoken = deviceLocales().find((locale) => SUPPORTED.includes(locale.language as Lang));
  return (spoken?.language as Lang | undefined) ?? FALLBACK;
}

/** The preference that the start of the app has stored in a global variable, before the first render. */
const storedPref = () => (globalThis as { __GAVRO_LANG_PREF__?: string }).__GAVRO_LANG_PREF__;

/** "es" and "en" are fixed; any other preference follows the device. */
export function resolveLang(pref?: string): Lang {
  const wanted = pref || storedPref();
  return SUPPORTED.includes(wanted as Lang) ? (wanted as Lang) : deviceLang();
}

let current: Lang | null = null;

/**
 * The current language. It is determined at the first call, so that the start of the app can set the preference before.
 */
export function getLang(): Lang {
  current ??= resolveLang();
  return current;
}

export const isEN = (): boolean => getLang() === 'en';

export const getLocale = (): 'es-ES' | 'en-US' => (isEN() ? 'en-US' : 'es-ES');

/** Changes the language of all texts that are read from now on. An unknown code changes nothing. */
export function changeLang(lang: string): Lang {
  if (SUPPORTED.includes(lang as Lang)) current = lang as Lang;
  return getLang();
}
