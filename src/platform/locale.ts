import { getCalendars, getLocales } from 'expo-localization';
import { noteFailure } from '#/core/failure';
import { watchAppPhase } from './appState';

export type DeviceLocale = {
  language: string;
  region: string | null;
  temperature: 'celsius' | 'fahrenheit' | null;
};

/** The languages and regions the device is set to, the preferred one first. */
export function deviceLocales(): DeviceLocale[] {
  try {
    return getLocales().map((locale) => ({
      language: (locale.languageCode ?? '').toLowerCase(),
      region: locale.regionCode?.toUpperCase() ?? null,
      temperature: locale.temperatureUnit ?? null,
    }));
  } catch (error) {
    noteFailure(error);
    return [];
  }
}

let uses24h: boolean | null = null;
// Whoever changes the setting leaves the app for it.
watchAppPhase(() => {
  uses24h = null;
});

/** Whether the device shows 24-hour times; false where it doesn't say. Asked for every time of day on a screen. */
export const deviceUses24h = (): boolean => (uses24h ??= read24h());

function read24h(): boolean {
  try {
    return getCalendars()[0]?.uses24hourClock === true;
  } catch (error) {
    noteFailure(error);
    return false;
  }
}
