import { type TextKey, type TextOptions, t } from '#/i18n/t';

/** Whoever keeps or sends a text says in which language; only exactly true is English. */
export type InLanguage = { isEN?: boolean };

/** Texts in the language of whoever asked, whatever the app speaks. */
export const sayIn =
  ({ isEN }: InLanguage = {}) =>
  (key: TextKey, values?: TextOptions): string =>
    t(key, { ...values, lng: isEN === true ? 'en' : 'es' });
