import { Appearance } from 'react-native';
import { getTheme, type Mode, type Theme } from './tokens';

export type ThemePref = 'light' | 'dark' | 'auto';

/** The mode for the user's preference. "auto" follows the device, and is light if the device has no preference. */
export const modeFor = (pref: unknown, deviceScheme: unknown): Mode =>
  pref === 'light' || pref === 'dark' ? pref : deviceScheme === 'dark' ? 'dark' : 'light';

/** The preference read at the start of the app, before the first render. */
export function publishedThemePref(): ThemePref {
  const pref = (globalThis as { __GAVRO_THEME_PREF__?: unknown }).__GAVRO_THEME_PREF__;
  return pref === 'light' || pref === 'dark' ? pref : 'auto';
}

/** Each theme is built only once, so that styles made from it can be reused. */
const built: Partial<Record<Mode, Theme>> = {};
export function themeOf(mode: Mode): Theme {
  built[mode] ??= getTheme(mode);
  return built[mode];
}

let active = themeOf(modeFor(publishedThemePref(), Appearance.getColorScheme()));

/** The current theme, for functions outside React. Call it when needed instead of keeping the result. */
export const getActiveTheme = (): Theme => active;
export const getActiveColors = () => active.colors;

/** Only for the theme provider. */
export function setActiveTheme(theme: Theme): void {
  if (theme?.colors) active = theme;
}
