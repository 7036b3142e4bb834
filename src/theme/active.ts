import { Appearance } from 'react-native';
import { getTheme, type Mode, type Theme } from './tokens';

export type ThemePref = 'light' | 'dark' | 'auto';

/** What the user chose; "auto" follows the device, and is light where the device doesn't say. */
export const modeFor = (pref: unknown, deviceScheme: unknown): Mode =>
  pref === 'light' || pref === 'dark' ? pref : deviceScheme === 'dark' ? 'dark' : 'light';

/** The preference as start-up published it, before anything was drawn. */
export function publishedThemePref(): ThemePref {
  const pref = (globalThis as { __GAVRO_THEME_PREF__?: unknown }).__GAVRO_THEME_PREF__;
  return pref === 'light' || pref === 'dark' ? pref : 'auto';
}

/** One theme a mode for the life of the app, so that styles made from it are made once. */
const built: Partial<Record<Mode, Theme>> = {};
export function themeOf(mode: Mode): Theme {
  built[mode] ??= getTheme(mode);
  return built[mode];
}

let active = themeOf(modeFor(publishedThemePref(), Appearance.getColorScheme()));

/** The theme on screen, for plain functions that build styles or colours. They ask at the moment of use. */
export const getActiveTheme = (): Theme => active;
export const getActiveColors = () => active.colors;

/** Called by the provider alone. */
export function setActiveTheme(theme: Theme): void {
  if (theme?.colors) active = theme;
}
