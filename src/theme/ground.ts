import { clamp } from '#/core/read';
import { mix } from './colour';

// The sky and the hills behind every screen. The sky shows the time of day, the hills the section.

type Moment = {
  at: number;
  /** The colours at the top of the sky and at the horizon. */
  light: [string, string];
  dark: [string, string];
  sun: string;
  glow: string;
};

const NIGHT = {
  light: ['#B8CCE0', '#DCE7EE'],
  dark: ['#0B1B2E', '#132A3C'],
  sun: '#FBFDFE',
  glow: '#DCEAF4',
};

const DAY = [
  { at: 0, ...NIGHT },
  { at: 5.5, light: ['#B9C6E2', '#F4D9CF'], dark: ['#141B36', '#3A2A3C'], sun: '#FFB08A', glow: '#FFC3A2' },
  { at: 7.5, light: ['#CFE0E6', '#FFD9AE'], dark: ['#182640', '#59392F'], sun: '#FF9A50', glow: '#FFC07E' },
  { at: 10, light: ['#BFE3E6', '#F5F0D6'], dark: ['#10294A', '#2A4458'], sun: '#FFC545', glow: '#FFF0B8' },
  { at: 14, light: ['#B2DDEB', '#E3F2EE'], dark: ['#0E2A48', '#22455A'], sun: '#FFD257', glow: '#FFF7D4' },
  { at: 17.5, light: ['#C3DCE2', '#FFE3AC'], dark: ['#17284A', '#4F3A3C'], sun: '#FFAC3E', glow: '#FFD88F' },
  { at: 19.5, light: ['#C9C8E0', '#FFC9AC'], dark: ['#1A2142', '#5A3034'], sun: '#F8734A', glow: '#FFA27C' },
  { at: 20.7, light: ['#C0C6E2', '#F3C8C5'], dark: ['#141C3A', '#4A2A3A'], sun: '#EE5F4C', glow: '#F59A8E' },
  { at: 21.5, ...NIGHT },
  { at: 24, ...NIGHT },
] as Moment[];

/** The current hour from 0 to 24 in steps of a quarter, so that the sky is drawn again at most four times an hour. */
export const quarterOf = (now: Date = new Date()): number =>
  now.getHours() + Math.floor(now.getMinutes() / 15) / 4;

export function skyAt(hour: number, isDark: boolean) {
  const next = DAY.find((moment) => moment.at > hour) ?? DAY.at(-1)!;
  const last = DAY[DAY.indexOf(next) - 1]!;
  const share = (hour - last.at) / (next.at - last.at);
  const mode = isDark ? 'dark' : 'light';
  return {
    overhead: mix(last[mode][0], next[mode][0], share),
    horizon: mix(last[mode][1], next[mode][1], share),
    sun: mix(last.sun, next.sun, share),
    glow: mix(last.glow, next.glow, share),
    isNight: hour < 5.5 || hour > 20.75,
  };
}

/**
 * The hills of each section: the far one behind the title, lower at the left where the title is, and the upper edge of
 * the near one that carries text. Screens without a section use those of the home.
 */
const SKYLINES: Record<string, readonly [far: string, crest: string]> = {
  inicio: ['M0 126C70 122 128 120 196 100S320 50 412 72', 'M0 26C88 6 152 54 250 38S362 4 412 12'],
  miplan: ['M0 122C96 126 176 120 240 92S338 58 412 92', 'M0 34C62 38 118 6 204 10S346 50 412 30'],
  economia: ['M0 124C104 124 196 118 262 94S372 66 412 50', 'M0 12C74 10 134 40 214 42S346 26 412 4'],
  bienestar: [
    'M0 126C84 118 158 128 232 104S322 72 356 70S396 78 412 84',
    'M0 20C56 8 100 14 158 30S276 48 330 30S392 12 412 18',
  ],
  hogar: [
    'M0 120C90 122 170 122 226 104S304 60 346 62S398 86 412 88',
    'M0 38C60 30 96 8 156 10S252 40 314 38S392 20 412 22',
  ],
  herramientas: ['M0 124C100 126 180 116 250 104S364 60 412 66', 'M0 8C92 4 160 30 240 34S366 30 412 40'],
};

const skyline = (land?: string) => SKYLINES[land ?? ''] ?? SKYLINES.inicio!;

/** All paths are drawn for this window width and stretched. Only the sun stays round. */
export const DRAWN_WIDTH = 412;
/** The drawing assumes a status bar of this height. */
export const DRAWN_STATUS_BAR = 36;
export const GROUND_HEIGHT = 420;

export const farHill = (land?: string) => `${skyline(land)[0]}V200H0Z`;
export const NEAR_HILL = 'M0 124C84 110 166 138 254 126S374 100 412 108V420H0Z';

/** The upper edge of the near hill, 412 × 57. */
export const crest = (land?: string) => `${skyline(land)[1]}V57H0Z`;
/** The y position of that edge at `along`, from 0 at the left to 1 at the right, for something that stands on it. */
export function crestAt(land: string | undefined, along: number): number {
  const numbers = (skyline(land)[1].match(/-?[\d.]+/g) ?? []).map(Number);
  const wanted = along * DRAWN_WIDTH;
  let [x = 0, y = 0] = numbers;
  // The first curve has two control points; the following ones mirror the last control point.
  let [handleX = 0, handleY = 0] = numbers.slice(2);
  for (let at = 4; at < numbers.length; at += 4) {
    const [nearX, nearY, endX, endY] = numbers.slice(at, at + 4) as [number, number, number, number];
    if (wanted <= endX || at + 4 >= numbers.length) {
      const point = (t: number, from: number, one: number, two: number, to: number) =>
        (1 - t) ** 3 * from + 3 * (1 - t) ** 2 * t * one + 3 * (1 - t) * t ** 2 * two + t ** 3 * to;
      let [low, high] = [0, 1];
      for (let step = 0; step < 12; step++) {
        const middle = (low + high) / 2;
        if (point(middle, x, handleX, nearX, endX) < wanted) low = middle;
        else high = middle;
      }
      return point(low, y, handleY, nearY, endY);
    }
    [handleX, handleY, x, y] = [2 * endX - nearX, 2 * endY - nearY, endX, endY];
  }
  return y;
}
export const FOOT = 'M0 4C96 -6 190 22 292 24S384 18 412 20V29H0Z';

const STARS = [
  [122, 16],
  [158, 30],
  [206, 44],
  [240, 14],
  [262, 34],
  [286, 58],
  [318, 12],
  [352, 40],
  [384, 22],
] as const;

/** The ends of a header's title and subtitle, and the end of the free space to the right of them. */
export type HeaderReach = { title: number; subtitle: number; free: number };

/** The heights at which the title and the subtitle begin. */
const TITLE_TOP = 50;
const SUBTITLE_TOP = 80;
const SUN_GAP = 10;

/**
 * Moves the sun to the right of the text if it would be behind it. If there is no room, the sun is placed above the
 * text.
 */
function besideText(sun: { x: number; y: number; r: number }, { title, subtitle, free }: HeaderReach) {
  const foot = sun.y + sun.r;
  const end = foot > SUBTITLE_TOP ? Math.max(title, subtitle) : foot > TITLE_TOP ? title : 0;
  const x = Math.max(sun.x, end + SUN_GAP + sun.r);
  return x + sun.r > free ? { ...sun, y: TITLE_TOP - sun.r - 2 } : { ...sun, x };
}

/**
 * The colours and positions of sun, stars and sky. The sun rises at 6 and sets at 21. On the home it crosses the whole
 * sky, elsewhere it stays to the right of the title.
 */
export function skyPicture(hour: number, isDark: boolean, width: number, home = false, header?: HeaderReach) {
  const sky = skyAt(hour, isDark);
  const day = sky.isNight ? 0.62 : clamp((hour - 6) / 15, 0, 1);
  const [along, horizon] = home ? [40 + 208 * day, 102 - 18 * day] : [266 + 52 * day, 82 - 18 * day];
  const stretch = width / DRAWN_WIDTH;
  const sun = { x: along * stretch, y: horizon - 40 * Math.sin(Math.PI * day), r: sky.isNight ? 12 : 15 };
  return {
    ...sky,
    // A yellow glow would look olive on a dark sky.
    glow: isDark ? mix(sky.sun, '#FF8A66', sky.isNight ? 0 : 0.5) : sky.glow,
    glowOpacity: isDark ? 0.34 : 0.95,
    sunAt: header ? besideText(sun, header) : sun,
    stars: sky.isNight ? STARS.map(([x, y], at) => ({ x: x * stretch, y, r: at % 3 ? 0.9 : 1.5 })) : [],
  };
}

/** The colour of a subtitle. It is a little darker than usual, because the sun may be close behind it. */
export const quietInSky = ({ text, textSecondary }: { text: string; textSecondary: string }) =>
  mix(textSecondary, text, 0.35);
