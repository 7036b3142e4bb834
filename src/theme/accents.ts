import { rememberText } from '#/core/remember';
import { brighter, channelsOf, contrast, darker, mix, opaque, readable, shade, withAlpha } from './colour';
import type { Theme } from './tokens';

export type SectionId = 'inicio' | 'miplan' | 'economia' | 'bienestar' | 'herramientas' | 'hogar';
export type AccentPair = { light: string; dark: string };

/** If two sections share a colour, it counts as that of the first one here. */
export const SECTION_ACCENTS: Record<SectionId, AccentPair> = {
  inicio: { light: '#0F766E', dark: '#0F8074' },
  miplan: { light: '#D94A5C', dark: '#FB7185' },
  economia: { light: '#1E804F', dark: '#34D399' },
  bienestar: { light: '#0E8A99', dark: '#22D3EE' },
  herramientas: { light: '#5B5FC7', dark: '#7C80E8' },
  hogar: { light: '#C2410C', dark: '#F0A868' },
};

export const isSection = (value: unknown): value is SectionId =>
  typeof value === 'string' && Object.hasOwn(SECTION_ACCENTS, value);

const inMode = (pair: AccentPair, isDark?: boolean) => (isDark ? pair.dark : pair.light);
export const defaultAccent = (isDark?: boolean) => inMode(SECTION_ACCENTS.inicio, isDark);

// ---------- which section a route belongs to ----------

/**
 * A route is found with or without "Tab" at its end. Screens of the household name their section in their parameters.
 */
const ROUTE_SECTIONS = new Map<string, SectionId>([
  ['Inicio', 'inicio'],
  ['Home', 'inicio'],
  ['MiPlan', 'miplan'],
  ['MyPlan', 'miplan'],
  ['Economia', 'economia'],
  ['Budget', 'economia'],
  ['Bienestar', 'bienestar'],
  ['Wellness', 'bienestar'],
  ['Habits', 'bienestar'],
  ['Herramientas', 'herramientas'],
  ['Tools', 'herramientas'],
]);

export const sectionForRouteName = (name?: string | null): SectionId =>
  ROUTE_SECTIONS.get(String(name ?? '').replace(/Tab$/, '')) ?? 'inicio';

export const tabAccent = (name: string | null | undefined, isDark?: boolean): string =>
  inMode(SECTION_ACCENTS[sectionForRouteName(name)], isDark);

type RouteLike = { name?: string; params?: unknown } | null;
const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

export function resolveAccent({
  route,
  isDark,
  fallback,
}: {
  route?: RouteLike;
  isDark?: boolean;
  fallback?: string | null;
} = {}): string {
  const { accent, section } = (route?.params ?? {}) as { accent?: unknown; section?: unknown };
  if (isText(accent)) return accent;
  if (isSection(section)) return inMode(SECTION_ACCENTS[section], isDark);
  return isText(fallback) ? fallback : defaultAccent(isDark);
}

export function sectionForAccentHex(hex?: string | null): SectionId | undefined {
  const wanted = String(hex ?? '').toLowerCase();
  const sections = Object.keys(SECTION_ACCENTS) as SectionId[];
  return sections.find((id) =>
    Object.values(SECTION_ACCENTS[id]).some((value) => value.toLowerCase() === wanted),
  );
}

type State = { index?: number; routes?: readonly unknown[] } | undefined;
export type FocusedRoute = { name?: string; params?: { section?: unknown; accent?: unknown } };

/** The route on screen, at most twelve navigators deep. */
export function focusedRoute(state: unknown): FocusedRoute | undefined {
  let route: FocusedRoute | undefined;
  let at = state as State;
  for (let level = 0; level < 12 && at?.routes?.length; level += 1) {
    route = (at.routes[at.index ?? 0] ?? at.routes[0]) as FocusedRoute;
    at = (route as { state?: State }).state;
  }
  return route;
}

// ---------- colours derived from an accent ----------

export type AccentTokens = { from: string; to: string; soft: string; ink: string };

/** The four colours that a module's palette also has. For text on a hill, a chip or a button use `accentColoursOf`. */
export function accentTokens(accent?: string | null, isDark?: boolean): AccentTokens {
  const from = isText(accent) ? accent : SECTION_ACCENTS.inicio.light;
  return {
    from,
    to: shade(from, 0.12),
    soft: withAlpha(from, '1A'),
    ink: shade(from, isDark ? -0.28 : 0.24),
  };
}

const rgba = (colour: string, opacity: number) =>
  channelsOf(opaque(colour)) ? withAlpha(opaque(colour), opacity) : colour;

export function tintedSurface(accent?: string | null, isDark?: boolean): string | undefined {
  if (!isText(accent)) return undefined;
  const channels = channelsOf(opaque(accent));
  if (!isDark || !channels) return rgba(accent, 0.1);
  const dark = [19, 28, 35];
  return `rgb(${channels.map((value, at) => Math.round(dark[at]! * 0.82 + value * 0.18)).join(',')})`;
}

const outlineIn = rememberText((accent) => ({ borderWidth: 1, borderColor: rgba(accent, 0.55) }));

/** The outline of a card in the colour of its section. Cards that are done don't have it. */
export const sectionGlowStyle = (accent?: string | null) => (accent ? outlineIn(accent) : undefined);

/** The colours derived from an accent, each for one use. */
export type AccentColours = {
  /** Shapes: bars, dots, rings, icons, outlines. */
  accent: string;
  /** Text in the accent colour. */
  ink: string;
  /** Backgrounds of white text. */
  fill: string;
  /** Chips, tiles, selected rows. */
  soft: string;
  /** The empty part of bars and rings. */
  track: string;
  /** The flat background of things that are done. */
  flat: string;
  /** The outline of a card. */
  rim: string;
  farHill: string;
  nearHill: string;
  /** The top of the hill that carries text … */
  hill: string;
  /** … and its bottom. */
  hillFoot: string;
};

/** Adds some dark green to a colour, so that hills look like land. */
const earthy = (colour: string, share: number) => mix(colour, '#12262B', share);

function coloursFor(pair: AccentPair, { isDark, colors: { background, surface } }: Theme): AccentColours {
  const accent = inMode(pair, isDark);
  const soft = mix(surface, accent, isDark ? 0.17 : 0.1);
  const nearHill = mix(background, accent, isDark ? 0.26 : 0.25);
  const carriesWhite = isDark && contrast(accent, '#FFFFFF') >= 4.5;
  const fill = carriesWhite ? accent : readable(pair.light, '#FFFFFF', darker);
  return {
    accent,
    ink: isDark ? readable(accent, soft, brighter, 0.28, 6.5) : readable(accent, nearHill, darker, 0.24),
    fill,
    soft,
    track: mix(surface, accent, isDark ? 0.26 : 0.17),
    flat: mix(background, accent, isDark ? 0.1 : 0.08),
    rim: withAlpha(accent, 0.55),
    farHill: mix(background, accent, isDark ? 0.36 : 0.17),
    nearHill,
    hill: readable(fill, '#FFFFFF', earthy, isDark ? 0.36 : 0.12, 6.5),
    hillFoot: earthy(fill, isDark ? 0.68 : 0.46),
  };
}

const mixed = new WeakMap<Theme['colors'], Map<string, AccentColours>>();

/**
 * The colours derived from an accent. A section's accent has a light and a dark value; any other colour (of a trip, a
 * habit) is used in both modes. Nearly every component asks for them on each render, so they are kept in a map.
 */
export function accentColoursOf(accent: string | null | undefined, theme: Theme): AccentColours {
  let known = mixed.get(theme.colors);
  if (!known) {
    known = new Map();
    mixed.set(theme.colors, known);
  }
  const asked = accent ?? '';
  let colours = known.get(asked);
  if (colours) return colours;

  const section = sectionForAccentHex(accent);
  const plain = opaque(asked);
  const colour = channelsOf(plain) ? plain.toLowerCase() : defaultAccent(theme.isDark);
  // "#0F766E" and "#0f766e" return the same object, because memoised components compare it.
  const name = section ?? colour;
  colours =
    known.get(name) ??
    coloursFor(section ? SECTION_ACCENTS[section] : { light: colour, dark: colour }, theme);
  known.set(name, colours).set(asked, colours);
  return colours;
}

// ---------- nutrition ----------

/** Nutrition and body screens belong to My Plan. */
export const CORAL: AccentPair = SECTION_ACCENTS.miplan;
export const coralFor = (isDark?: boolean): string => inMode(CORAL, isDark);
export const coralSoft = (isDark?: boolean): string => `${coralFor(isDark)}${isDark ? '24' : '1A'}`;

export const MACRO = { protein: '#7C3AED', carbs: '#0E7490', fat: '#D4537E' };
export const MACRO_SOFT = {
  protein: `${MACRO.protein}1A`,
  carbs: `${MACRO.carbs}1A`,
  fat: `${MACRO.fat}1A`,
};
