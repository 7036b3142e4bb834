// Colour arithmetic on hex texts. A colour that cannot be read comes back as it was.

type Channels = readonly [red: number, green: number, blue: number];

/** Reads "#0F766E" and "#abc", with or without the "#". */
export function channelsOf(colour: unknown): Channels | null {
  const digits = typeof colour === 'string' ? colour.trim().replace(/^#/, '') : '';
  const full = /^[0-9a-f]{3}$/i.test(digits) ? digits.replace(/./g, '$&$&') : digits;
  if (!/^[0-9a-f]{6}$/i.test(full)) return null;
  const at = (start: number) => Number.parseInt(full.slice(start, start + 2), 16);
  return [at(0), at(2), at(4)];
}

const byte = (value: number) => Math.max(0, Math.min(255, Math.round(value)));
const write = (channels: readonly number[]) =>
  `#${channels.map((value) => byte(value).toString(16).padStart(2, '0')).join('')}`;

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

const linear = (value: number) =>
  value / 255 <= 0.03928 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4;

function luminance(colour: string): number {
  const [red, green, blue] = channelsOf(colour) ?? [0, 0, 0];
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
}

/** From 1 (the same) to 21 (black on white). Words need 4.5. */
export function contrast(one: string, other: string): number {
  const [a, b] = [luminance(one), luminance(other)];
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}

type Step = (colour: string, share: number) => string;

/** The first step from `share` on at which the colour reads on `ground`. */
export function readable(colour: string, ground: string, step: Step, share = 0, least = 4.8): string {
  for (let at = share; at < 1; at += 0.02) {
    const stepped = step(colour, at);
    if (contrast(stepped, ground) >= least) return stepped;
  }
  return step(colour, 1);
}
