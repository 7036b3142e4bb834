import { createContext, type ReactNode, useCallback, useContext, useEffect, useMemo, useState } from 'react';
import { Appearance } from 'react-native';
import { noteFailure } from '#/core/failure';
import { modeFor, publishedThemePref, setActiveTheme, type ThemePref, themeOf } from '#/theme/active';
import type { Theme } from '#/theme/tokens';

export type PublishedTheme = Theme & { pref: ThemePref; setPref: (pref: ThemePref) => Promise<void> };

export const ThemeContext = createContext<PublishedTheme | null>(null);

/** Sets the mode of native dialogs and the keyboard. */
function setPlatformMode(pref: ThemePref): void {
  try {
    Appearance.setColorScheme(pref === 'auto' ? 'unspecified' : pref);
  } catch {
    // Browsers don't support this.
  }
}

function useDeviceScheme() {
  const [scheme, setScheme] = useState(() => Appearance.getColorScheme());
  useEffect(() => {
    const listening = Appearance.addChangeListener(({ colorScheme }) => setScheme(colorScheme));
    return () => listening?.remove?.();
  }, []);
  return scheme;
}

/** Provides the theme to the whole app. `save` stores the user's choice. */
export function ThemeProvider({
  children,
  save,
}: {
  children?: ReactNode;
  save?: (pref: ThemePref) => Promise<unknown>;
}) {
  const [pref, choosePref] = useState<ThemePref>(publishedThemePref);
  const theme = themeOf(modeFor(pref, useDeviceScheme()));
  setActiveTheme(theme);

  const setPref = useCallback(
    async (wanted: ThemePref) => {
      const next = wanted === 'light' || wanted === 'dark' ? wanted : 'auto';
      choosePref(next);
      await save?.(next).catch(noteFailure);
      setPlatformMode(next);
    },
    [save],
  );
  const published = useMemo(() => ({ ...theme, pref, setPref }), [theme, pref, setPref]);
  return <ThemeContext.Provider value={published}>{children}</ThemeContext.Provider>;
}

const outside: PublishedTheme = { ...themeOf('light'), pref: 'auto', setPref: async () => {} };

export const useThemeContext = () => useContext(ThemeContext);
export const useTheme = (): PublishedTheme => useThemeContext() ?? outside;
export const useColors = () => useTheme().colors;

type Make<Styles> = (theme: PublishedTheme) => Styles;
const made = new WeakMap<Make<unknown>, WeakMap<Theme['colors'], unknown>>();

/**
 * Styles that depend on the theme, built once per mode and shared by all components with the same builder. The builder
 * must be defined outside the component, or memoised.
 */
export function useThemedStyles<Styles>(makeStyles: Make<Styles>): Styles {
  const theme = useTheme();
  const ofBuilder = made.get(makeStyles) ?? new WeakMap<Theme['colors'], unknown>();
  made.set(makeStyles, ofBuilder);
  if (!ofBuilder.has(theme.colors)) ofBuilder.set(theme.colors, makeStyles(theme));
  return ofBuilder.get(theme.colors) as Styles;
}
