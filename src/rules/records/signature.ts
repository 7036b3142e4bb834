import { clamp } from '#/core/read';
import type { RideBilling, SignatureStyle } from './record';

/** How each hand writes: its typeface, its size on paper, its slant in degrees and the stroke below the name. */
export const HANDS: Readonly<
  Record<
    SignatureStyle,
    { font: string; size: number; slant: number; flourish: 'curl' | 'wide' | 'short' | 'line' }
  >
> = {
  clasica: { font: 'Dancing Script', size: 34, slant: -4, flourish: 'curl' },
  elegante: { font: 'Great Vibes', size: 42, slant: 0, flourish: 'wide' },
  casual: { font: 'Caveat', size: 37, slant: -3, flourish: 'short' },
  formal: { font: 'Sacramento', size: 38, slant: 0, flourish: 'line' },
};

export const INK_COLOURS: Readonly<Record<RideBilling['signatureInk'], string>> = {
  azul: '#1B3A6B',
  negro: '#14181F',
};

/** The stroke below a name of this width. */
export function flourishPath(kind: (typeof HANDS)[SignatureStyle]['flourish'], width: number): string {
  const x = (share: number) => Math.round(share * width);
  switch (kind) {
    case 'wide':
      return `M0 4C${x(0.22)} 13 ${x(0.5)} -7 ${x(0.78)} 8S${width + 8} -3 ${width + 14} 5`;
    case 'short':
      return `M${x(0.16)} 4C${x(0.32)} 11 ${x(0.56)} -3 ${x(0.72)} 6`;
    case 'line':
      return `M0 4H${width}`;
    default:
      return `M0 4C${x(0.26)} 12 ${x(0.56)} -5 ${x(0.86)} 7S${width + 8} -1 ${width + 14} 5`;
  }
}

/** About how wide a name gets in a hand. */
export const nameWidth = (name: string, size: number): number =>
  clamp(Math.round(name.length * size * 0.56), 140, 360);
