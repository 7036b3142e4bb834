import { clamp } from '#/core/read';

// Functions for hex colours. A colour that can't be read is returned unchanged.

type Channels = readonly [red: number, green: number, blue: number];

/** Reads "#0F766E" and "#abc", with or without the "#". */
export function channelsOf(colour: unknown): Channels | null {
  if (typeof colour !== 'string') return null;
  const digits = /^\s*#?([0-9a-f]{3}|[0-9a-f]{6})\s*$/i.exec(colour)?.[1];
  if (!digits) return null;
  const value = Number.parseInt(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits, 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

const byte = (value: number) => clamp(Math.round(value), 0, 255);
const write = ([red = 0, green = 0, blue = 0]: readonly number[]) =>
  `#${((1 << 24) | (byte(red) << 16) | (byte(green) << 8) | byte(blue)).toString(16).slice(1)}`;

/** Mixes `over` into `under` by the given share. The result is opaque. */
export function mix(under: string, over: string, share: number): string {
  const [from, to] = [channelsOf(under), channelsOf(over)];
  return from && to ? write(from.map((value, at) => value + (to[at]! - value) * share)) : under;
}

/** Darker by the given share, or lighter if it is negative. */
export const shade = (colour: string, share: number): string =>
  typeof colour !== 'string' ? '#000000' : mix(colour, share < 0 ? '#ffffff' : '#000000', Math.abs(share));

export const darker = shade;
export const lighter = (colour: string, share: number) => shade(colour, -share);

/** Lighter without getting grey: towards the brightest colour of the same hue. */
export function brighter(colour: string, share: number): string {
  const channels = channelsOf(colour);
  if (!channels) return colour;
  const peak = 255 / Math.max(...channels, 1);
  return mix(colour, lighter(write(channels.map((value) => value * peak)), 0.5), share);
}

/**
 * A colour with transparency: a number is an opacity and gives "rgba(15,118,110,0.55)", two hex digits are appended and
 * give "#0f766e1A".
 */
export function withAlpha(colour: string, alpha: number | string): string {
  const channels = channelsOf(colour);
  if (!channels) return colour;
  return typeof alpha === 'string' ? `${write(channels)}${alpha}` : `rgba(${channels.join(',')},${alpha})`;
}

/** The colour without its transparency. */
export const opaque = (colour: string): string => (colour.startsWith('#') ? colour.slice(0, 7) : '');

/** The same with an opacity and spaces: "rgba(15, 118, 110, 0.16)". */
export const hexAlpha = (colour: string, opacity: number): string =>
  channelsOf(opaque(String(colour))) ? withAlpha(opaque(colour), opacity).replace(/,/g, ', ') : colour;

/** Computed once per channel value, because the theme needs it thousands of times before the first render. */
const LINEAR = Array.from({ length: 256 }, (_, value) =>
  value / 255 <= 0.03928 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4,
);

function luminance(colour: string): number {
  const [red, green, blue] = channelsOf(colour) ?? [0, 0, 0];
  return 0.2126 * LINEAR[red]! + 0.7152 * LINEAR[green]! + 0.0722 * LINEAR[blue]!;
}

const ratio = (a: number, b: number) => (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);

/** The contrast of two colours, from 1 (the same) to 21 (black on white). Text needs at least 4.5. */
export const contrast = (one: string, other: string): number => ratio(luminance(one), luminance(other));

type Step = (colour: string, share: number) => string;

/** Changes a colour with `step` until it can be read on `ground`, starting with `share`. */
export function readable(colour: string, ground: string, step: Step, share = 0, least = 4.8): string {
  const light = luminance(ground);
  for (let at = share; at < 1; at += 0.02) {
    const stepped = step(colour, at);
    if (ratio(luminance(stepped), light) >= least) return stepped;
  }
  return step(colour, 1);
}
