import { noteFailure } from '#/core/failure';
import type { DeviceLocale } from './locale';

export type { DeviceLocale };

/** The browser's languages, the preferred one first. It knows no temperature setting: the region decides. */
export function deviceLocales(): DeviceLocale[] {
  const tags = typeof navigator === 'undefined' ? [] : (navigator.languages ?? [navigator.language]);
  return tags.filter(Boolean).map((tag) => {
    const [language = '', ...rest] = tag.split('-');
    const region = rest.find((part) => /^([a-z]{2}|\d{3})$/i.test(part));
    return { language: language.toLowerCase(), region: region?.toUpperCase() ?? null, temperature: null };
  });
}

let uses24h: boolean | null = null;

/** Asked for every time of day on a screen, and slow to find out. */
export const deviceUses24h = (): boolean => (uses24h ??= read24h());

function read24h(): boolean {
  try {
    return new Intl.DateTimeFormat(undefined, { hour: 'numeric' }).resolvedOptions().hour12 === false;
  } catch (error) {
    noteFailure(error);
    return false;
  }
}
