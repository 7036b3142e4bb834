/*
 * Checks which section and accent a route gets, how derived colour strings are written, and
 * whether text is readable in both themes. Most tests compare single calls with fixed results. The
 * last one first gathers pairs of text and background from the theme and from `accentColoursOf`,
 * then measures them together with `contrast`.
 */
import { expect, test } from 'vitest';
import {
  accentColoursOf,
  accentTokens,
  coralSoft,
  focusedRoute,
  resolveAccent,
  SECTION_ACCENTS,
  sectionForAccentHex,
  sectionForRouteName,
  sectionGlowStyle,
  tabAccent,
  tintedSurface,
} from './accents';
import { contrast } from './colour';
import { getTheme, onHill } from './tokens';

const light = getTheme('light');
const dark = getTheme('dark');

test.each([
  ['BudgetTab', 'economia'],
  ['Habits', 'bienestar'],
  ['HogarTab', 'inicio'],
  ['toString', 'inicio'],
  [undefined, 'inicio'],
])('the route %s belongs to %s', (name, section) => {
  // "Tab" is cut off before the lookup, so BudgetTab is found as Budget. The lookup is in a Map,
  // so toString finds no inherited member and ends at inicio like a missing name.
  expect(sectionForRouteName(name)).toBe(section);
  expect(tabAccent(name, true)).toBe(SECTION_ACCENTS[sectionForRouteName(name)].dark);
});

test.each([
  [{ section: 'miplan', accent: '#5B5FC7' }, '#5B5FC7'],
  [{ section: 'hogar' }, '#F0A868'],
  [{ section: 'wellness' }, '#123456'],
  [undefined, '#123456'],
])('a route opened with %j is drawn in %s', (params, accent) => {
  // An accent in the parameters wins over a section, and a section over the fallback. "wellness"
  // is no section id, so it is passed over.
  expect(resolveAccent({ route: { params }, isDark: true, fallback: '#123456' })).toBe(accent);
});

test('gradient, tint and ink are derived from a hex accent; any other colour is returned unchanged', () => {
  const [onLight, onDark] = [accentTokens('#0F766E', false), accentTokens('#0F766E', true)];
  // `from` keeps the spelling it was given. `soft` is written anew in lowercase before "1A" is
  // appended, hence the mixed case.
  expect([onLight.from, onLight.soft]).toEqual(['#0F766E', '#0f766e1A']);
  expect(contrast(onLight.ink, light.colors.surface)).toBeGreaterThan(4.5);
  expect(contrast(onDark.ink, dark.colors.surface)).toBeGreaterThan(4.5);
  expect(contrast('#FFFFFF', onLight.to)).toBeGreaterThan(contrast('#FFFFFF', onLight.from));
  expect(accentTokens('red')).toEqual({ from: 'red', to: 'red', soft: 'red', ink: 'red' });
  expect(tintedSurface('#0F766E', false)).toBe('rgba(15,118,110,0.1)');
  expect(contrast(dark.colors.text, tintedSurface('#0F8074', true)!)).toBeGreaterThan(4.5);
  expect(sectionGlowStyle('#abc')?.borderColor).toBe('rgba(170,187,204,0.55)');
  expect(sectionGlowStyle('#0F766E80')?.borderColor).toBe('rgba(15,118,110,0.55)');
  expect(coralSoft(true)).toBe('#FB718524');
  expect([sectionForAccentHex('#fb7185'), sectionForAccentHex('#FFFFFF')]).toEqual(['miplan', undefined]);
});

test('the focused route is found through nested navigators, at most twelve deep', () => {
  // The chain ends at r20, past the limit, so r12 shows that the search stopped after twelve
  // levels.
  const nest = (depth: number): object => ({
    routes: [{ name: `r${depth}`, state: depth < 20 ? nest(depth + 1) : undefined }],
  });
  expect(focusedRoute(nest(1))?.name).toBe('r12');
  expect(focusedRoute({ index: 1, routes: [{ name: 'a' }, { name: 'b' }] })?.name).toBe('b');
  expect(focusedRoute({ routes: [] })).toBeUndefined();
});

/**
 * Both values of a section are tried in both themes, because either one is recognised as that
 * section. The last three belong to no section, so each is its own light and dark value.
 */
const accents = [
  ...Object.values(SECTION_ACCENTS).flatMap((pair) => [pair.light, pair.dark]),
  ...Object.values(light.colors.modules).map((module) => module.from),
  '#FFE600',
  '#101010',
  '#E5484D',
];

test.each([
  ['light', light],
  ['dark', dark],
])('in the %s theme every text has a contrast of at least 4.5 to 1 with its background', (_, theme) => {
  const { colors, gradients } = theme;
  const pairs: [string, string, string][] = [];
  const check = (name: string, text: string, ...grounds: string[]) => {
    for (const ground of grounds) pairs.push([name, text, ground]);
  };
  const papers = [colors.background, colors.surface, colors.surfaceMuted, colors.surfaceAlt];
  for (const key of ['text', 'textSecondary', 'textTertiary', 'link', 'primaryDark'] as const) {
    check(key, colors[key], ...papers);
  }
  check('primaryDark', colors.primaryDark, colors.primarySoft, colors.selectedSoft);
  for (const tone of ['success', 'warning', 'danger', 'info'] as const) {
    check(`${tone}Ink`, colors[`${tone}Ink`], colors[`${tone}Light`], colors.surface, colors.background);
  }
  check('white', '#FFFFFF', colors.primary, colors.success, colors.danger);
  for (const stops of [gradients.brand, gradients.brand2, gradients.success, gradients.hero]) {
    check('white on a gradient', '#FFFFFF', ...stops.colors);
  }
  for (const [name, module] of Object.entries(colors.modules)) {
    check(`${name} ink`, module.ink, module.soft, colors.surface);
    check(`${name} fill`, '#FFFFFF', module.fill);
  }
  for (const accent of accents) {
    // `fill`, `hill` and `ink` are adjusted for contrast, but `ink` only against `soft` in dark
    // mode and `nearHill` in light mode. `flat` and `hillFoot` are plain mixes, so a changed share
    // needs this check.
    const { ink, fill, soft, flat, nearHill, hill, hillFoot } = accentColoursOf(accent, theme);
    check(`${accent} ink`, ink, soft, flat, nearHill, colors.surface, colors.background);
    check(`${accent} under white`, onHill.text, fill, hill, hillFoot);
    check('text on a finished row', colors.text, flat, soft);
    check('second line on a finished row', colors.textSecondary, flat, soft);
  }
  // Filtering first makes a failure list each faint pair by name and colours.
  const tooFaint = pairs.filter(([, text, ground]) => contrast(text, ground) < 4.5);
  expect(tooFaint).toEqual([]);
});
