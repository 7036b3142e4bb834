import type { Typography } from '#/theme/tokens';
import { useTheme } from '#/ui/theme';
import { useTextGrowth } from './textGrowth';

/** The average width of a letter in the font Lexend, relative to its size; the heavy letters of titles are wider. */
const LETTER = 0.56;
const HEAVY_LETTER = 0.61;
const HEAVY: readonly (keyof Typography)[] = ['displayLarge', 'displayMedium', 'h1', 'h2'];

/** Estimates how wide a text will be on one line, for layouts that have to decide before they are drawn. */
export function useTextWidth(): (text: string, as?: keyof Typography) => number {
  const { typography } = useTheme();
  const growth = useTextGrowth();
  return (text, as = 'body') =>
    text.length * (HEAVY.includes(as) ? HEAVY_LETTER : LETTER) * growth * (typography[as].fontSize ?? 0);
}

/** The longest word: whatever is narrower than it would break it. */
export const longestWord = (text: string): string =>
  text.split(/\s+/).reduce((longest, word) => (word.length > longest.length ? word : longest), '');
