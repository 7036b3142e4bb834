import { createContext, type ReactNode, useCallback, useContext, useEffect, useMemo, useState } from 'react';
import { Appearance } from 'react-native';
import { noteFailure } from '#/core/failure';
import { modeFor, publishedThemePref, setActiveTheme, type ThemePref, themeOf } from '#/theme/active';
import type { Theme } from '#/theme/tokens';

export type PublishedTheme = Theme & { pref: ThemePref; setPref: (pref: ThemePref) => Promise<void> };

const ThemeContext = createContext<PublishedTheme | null>(null);

/** Forces native dialogs and the keyboard into the chosen mode, or hands them back to the device. */
function tellPlatform(pref: ThemePref): void {
  try {
    Appearance.setColorScheme(pref === 'auto' ? 'unspecified' : pref);
  } catch {
    // The browser has no such switch; the app itself is already in the chosen mode.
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

/** Mounted once, by the root. `save` keeps the user's choice on the device. */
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
      tellPlatform(next);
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
 * Styles made once a mode for all components that share the builder.
 * So the builder stands at module level, or is memoised on its own parameters.
 */
export function useThemedStyles<Styles>(makeStyles: Make<Styles>): Styles {
  const theme = useTheme();
  const ofBuilder = made.get(makeStyles) ?? new WeakMap<Theme['colors'], unknown>();
  made.set(makeStyles, ofBuilder);
  if (!ofBuilder.has(theme.colors)) ofBuilder.set(theme.colors, makeStyles(theme));
  return ofBuilder.get(theme.colors) as Styles;
}
