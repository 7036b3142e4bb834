// Colour arithmetic on hex texts. A colour that cannot be read comes back as it was.

type Channels = readonly [red: number, green: number, blue: number];

/** Reads "#0F766E" and "#abc", with or without the "#". */
export function channelsOf(colour: unknown): Channels | null {
  if (typeof colour !== 'string') return null;
  const digits = /^\s*#?([0-9a-f]{3}|[0-9a-f]{6})\s*$/i.exec(colour)?.[1];
  if (!digits) return null;
  const value = Number.parseInt(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits, 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

const byte = (value: number) => Math.max(0, Math.min(255, Math.round(value)));
const write = ([red = 0, green = 0, blue = 0]: readonly number[]) =>
  `#${((1 << 24) | (byte(red) << 16) | (byte(green) << 8) | byte(blue)).toString(16).slice(1)}`;

/** `over` laid on `under` with the given share, both opaque. */
export function mix(under: string, over: string, share: number): string {
  const [from, to] = [channelsOf(under), channelsOf(over)];
  return from && to ? write(from.map((value, at) => value + (to[at]! - value) * share)) : under;
}

/** Towards black by the share; a negative share goes towards white. */
export const shade = (colour: string, share: number): string =>
  typeof colour !== 'string' ? '#000000' : mix(colour, share < 0 ? '#ffffff' : '#000000', Math.abs(share));

export const darker = shade;
export const lighter = (colour: string, share: number) => shade(colour, -share);

/** Lighter without turning grey: towards the brightest colour of the same hue. */
export function brighter(colour: string, share: number): string {
  const channels = channelsOf(colour);
  if (!channels) return colour;
  const peak = 255 / Math.max(...channels, 1);
  return mix(colour, lighter(write(channels.map((value) => value * peak)), 0.5), share);
}

/**
 * A colour with transparency. A number is an opacity and answers "rgba(15,118,110,0.55)"; two hex digits are
 * appended as they are and answer "#0f766e1A".
 */
export function withAlpha(colour: string, alpha: number | string): string {
  const channels = channelsOf(colour);
  if (!channels) return colour;
  return typeof alpha === 'string' ? `${write(channels)}${alpha}` : `rgba(${channels.join(',')},${alpha})`;
}

/** A colour with transparency counts by its first six digits. */
export const opaque = (colour: string): string => (colour.startsWith('#') ? colour.slice(0, 7) : '');

/** The same as an opacity, written with blanks: "rgba(15, 118, 110, 0.16)". */
export const hexAlpha = (colour: string, opacity: number): string =>
  channelsOf(opaque(String(colour))) ? withAlpha(opaque(colour), opacity).replace(/,/g, ', ') : colour;

/** Of each channel value: a theme asks for this thousands of times before its first frame. */
const LINEAR = Array.from({ length: 256 }, (_, value) =>
  value / 255 <= 0.03928 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4,
);

function luminance(colour: string): number {
  const [red, green, blue] = channelsOf(colour) ?? [0, 0, 0];
  return 0.2126 * LINEAR[red]! + 0.7152 * LINEAR[green]! + 0.0722 * LINEAR[blue]!;
}

const ratio = (a: number, b: number) => (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);

/** From 1 (the same) to 21 (black on white). Words need 4.5. */
export const contrast = (one: string, other: string): number => ratio(luminance(one), luminance(other));

type Step = (colour: string, share: number) => string;

/** The first step from `share` on at which the colour reads on `ground`. */
export function readable(colour: string, ground: string, step: Step, share = 0, least = 4.8): string {
  const light = luminance(ground);
  for (let at = share; at < 1; at += 0.02) {
    const stepped = step(colour, at);
    if (ratio(luminance(stepped), light) >= least) return stepped;
  }
  return step(colour, 1);
}
