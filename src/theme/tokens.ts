import type { TextStyle } from 'react-native';
import { darker, readable } from './colour';
import { fontFamilyForWeight } from './fonts';
import { alwaysDark, darkPalette, lightPalette, type ModulePalette, type Palette } from './palettes';

export type Mode = 'light' | 'dark';

// ---------- sizes, the same in both modes ----------

export const spacing = {
  xxs: 2,
  xs: 4,
  sm: 8,
  md: 12,
  lg: 20,
  xl: 28,
  xxl: 40,
  /** The distance of cards from the edge of the window … */
  screenPad: 12,
  /** … and the padding inside them. Together they place all text at the distance `xl`. */
  cardPad: 16,
  cardInner: 12,
  betweenSections: 28,
};

export const radius = { sm: 10, md: 14, lg: 18, xl: 24, xxl: 28, xxxl: 32, pill: 999, full: 999 };

export const dimensions = {
  hitSlop: 8,
  hitSlopLarge: 14,
  touchMin: 44,
  screenPadding: 12,
  tabBarClearance: 104,
  heroSheenWidth: 412,
  /** The maximum width of text in wide windows. */
  columnMax: 560,
};

export const motion = { duration: { fast: 160, base: 320 }, scale: { pressed: 0.97, rest: 1 } };

export const a11y = { focusRingWidth: 2 };

/** Text and marks on a hill, which is dark in both modes. Amber marks today. */
export const onHill = {
  text: '#FFFFFF',
  textSoft: 'rgba(255,255,255,0.88)',
  pill: 'rgba(255,255,255,0.14)',
  track: 'rgba(255,255,255,0.24)',
  outline: 'rgba(255,255,255,0.5)',
  now: '#FFD489',
};

/** For each mood from worst to best, its colour and its background colour. */
export const MOOD_COLOURS = [
  { c: '#E5484D', s: '#FCE9EA' },
  { c: '#F2711C', s: '#FDEEE2' },
  { c: '#E8A93B', s: '#FBF2E0' },
  { c: '#6FA82A', s: '#EEF5E2' },
  { c: '#22A06B', s: '#E2F2EB' },
] as const;

// ---------- colours ----------

/** A background for white text: the colour itself if white is readable on it, otherwise a darker one. */
const fillOf = (colour: string) => readable(colour, '#FFFFFF', darker);

const withFill = (name: keyof Palette['modules'], module: ModulePalette) => ({
  ...module,
  // The bright colours of the dark mode are too light for white text, so both modes use this one.
  fill: fillOf(lightPalette.modules[name].from),
});

export type ModuleColours = ReturnType<typeof withFill>;

function buildModules(modules: Palette['modules']) {
  const colours = {} as Record<keyof Palette['modules'], ModuleColours>;
  for (const name of Object.keys(modules) as (keyof Palette['modules'])[]) {
    colours[name] = withFill(name, modules[name]);
  }
  return { ...colours, budget: colours.economy, habits: colours.wellness };
}

export function buildColors(palette: Palette, modules: Palette['modules'], mode: Mode) {
  const { textSec, textTer, modules: _raw, ...plain } = palette;
  return {
    ...plain,
    theme: mode,
    isDark: mode === 'dark',
    textPrimary: palette.text,
    textSecondary: textSec,
    textTertiary: textTer,
    line: palette.border,
    error: palette.danger,
    modules: buildModules(modules),
    dark: alwaysDark,
  };
}

export type Colors = ReturnType<typeof buildColors>;
export type ModuleKey = keyof Colors['modules'];

// ---------- text ----------

export function buildTypography(palette: Palette) {
  const style = (
    fontSize: number,
    weight: number,
    lineHeight: number,
    letterSpacing: number,
    more?: TextStyle,
  ): TextStyle => ({
    fontFamily: fontFamilyForWeight(weight),
    fontSize,
    lineHeight,
    letterSpacing,
    color: palette.text,
    ...more,
  });
  const capitals = { color: palette.textSec, textTransform: 'uppercase' } as const;
  const digits: TextStyle = { fontVariant: ['tabular-nums'] };

  return {
    displayHuge: style(40, 900, 44, -1.5),
    displayLarge: style(32, 900, 36, -1),
    displayMedium: style(26, 800, 32, -0.6),
    h1: style(26, 800, 32, -0.6),
    h2: style(20, 800, 26, -0.4),
    h3: style(17, 700, 22, -0.2),
    h4: style(15, 700, 20, -0.1),
    bodyLarge: style(16, 500, 24, 0),
    body: style(14, 500, 22, 0),
    bodySmall: style(13, 500, 20, 0),
    caption: style(12, 600, 16, 0.1),
    label: style(11, 700, 14, 0.4, capitals),
    pill: style(12, 700, 14, 0.5, { color: palette.textSec }),
    eyebrow: style(10, 800, 14, 1.4, capitals),
    overline: style(10, 700, 12, 1.4, { ...capitals, color: palette.textTer }),
    numericGiga: style(48, 900, 48, -2, digits),
    numericHuge: style(32, 900, 34, -1, digits),
    numericLarge: style(22, 800, 26, -0.4, digits),
    numeric: style(16, 700, 20, 0, digits),
    linkText: style(15, 600, 22, 0, { color: palette.link, textDecorationLine: 'underline' }),
  };
}

export type Typography = ReturnType<typeof buildTypography>;

// ---------- shadows and gradients ----------

export function buildShadows(palette: Pick<Palette, 'shadowInk' | 'glow'>, isDark: boolean) {
  const shadow = (
    shadowColor: string,
    height: number,
    [light, dark]: [number, number],
    shadowRadius: number,
    elevation: number,
  ) => ({
    shadowColor,
    shadowOffset: { width: 0, height },
    shadowOpacity: isDark ? dark : light,
    shadowRadius,
    elevation,
  });
  const { shadowInk, glow } = palette;
  const highest = shadow(shadowInk, 14, [0.14, 0.6], 32, 14);
  return {
    none: shadow('transparent', 0, [0, 0], 0, 0),
    sm: shadow(shadowInk, 2, [0.06, 0.4], 6, 2),
    md: shadow(shadowInk, 4, [0.08, 0.45], 12, 4),
    lg: shadow(shadowInk, 8, [0.1, 0.55], 22, 8),
    xl: highest,
    glow: shadow(glow, 6, [0.4, 0.55], 14, 10),
    floating: shadow(glow, 10, [0.4, 0.55], 22, 16),
    crisp: shadow(shadowInk, 1, [0.08, 0.4], 3, 2),
    deepFloat: highest,
  };
}

export type Shadows = ReturnType<typeof buildShadows>;

/** White text is readable on every colour of these gradients, in both modes. */
export function buildGradients(palette: Palette, modules: Palette['modules']) {
  const isDark = palette === darkPalette;
  const moduleStops = (name: keyof Palette['modules']) => {
    const { fill } = withFill(name, modules[name]);
    return { colors: [fill, darker(fill, 0.14)] };
  };
  return {
    brand: { colors: ['#0F766E', '#0E6B74', '#0C5560'] },
    brand2: { colors: ['#118177', '#0B625C'] },
    success: { colors: ['#1A8350', '#12673D'] },
    hero: { colors: isDark ? ['#10605A', '#114342'] : ['#0F6963', '#10514F'] },
    module: {
      agenda: moduleStops('agenda'),
      meals: moduleStops('meals'),
      selfCare: moduleStops('selfCare'),
      shopping: moduleStops('shopping'),
    },
  };
}

export type Gradients = ReturnType<typeof buildGradients>;

/** The colours of a gradient in any of the forms that callers use, between two and `max`. */
export function gradientStops(
  value: unknown,
  max = 3,
  fallback: readonly string[] = ['#0F766E', '#0E7490', '#155E63'],
): [string, string, ...string[]] {
  const list = Array.isArray(value) ? value : (value as { colors?: unknown } | null | undefined)?.colors;
  const stops = (Array.isArray(list) ? list : fallback).slice(0, max) as string[];
  const first = stops[0] ?? '#0F766E';
  return [first, stops[1] ?? first, ...stops.slice(2)];
}

// ---------- the theme ----------

export type Theme = {
  mode: Mode;
  isDark: boolean;
  colors: Colors;
  typography: Typography;
  shadows: Shadows;
  gradients: Gradients;
};

/** Builds a theme: the dark one for "dark", otherwise the light one. The theme on screen is in `active.ts`. */
export function getTheme(mode?: unknown): Theme {
  const isDark = mode === 'dark';
  const palette = isDark ? darkPalette : lightPalette;
  return {
    mode: isDark ? 'dark' : 'light',
    isDark,
    colors: buildColors(palette, palette.modules, isDark ? 'dark' : 'light'),
    typography: buildTypography(palette),
    shadows: buildShadows(palette, isDark),
    gradients: buildGradients(palette, palette.modules),
  };
}

/** The light theme, for what is drawn before or outside the provider. */
export const { colors, typography, shadows, gradients } = getTheme('light');
