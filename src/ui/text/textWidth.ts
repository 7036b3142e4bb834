import { useWindowDimensions } from 'react-native';
import type { Typography } from '#/theme/tokens';
import { useFrame } from '#/ui/screen/frame';
import { useTheme } from '#/ui/theme';
import { mostGrowth } from './textGrowth';

/** The average width of a letter in the font Lexend, relative to the font size, for normal and for bold text. */
const LETTER = 0.56;
const HEAVY_LETTER = 0.61;
const HEAVY: readonly (keyof Typography)[] = ['displayLarge', 'displayMedium', 'h1', 'h2'];

/** Estimates the width of a text on one line, for layouts that need it before the first render. */
export function useTextWidth(): (text: string, as?: keyof Typography) => number {
  const { typography } = useTheme();
  const { fontScale } = useWindowDimensions();
  return (text, as = 'body') => {
    const size = typography[as].fontSize ?? 0;
    const grown = size * Math.min(fontScale, mostGrowth(size));
    return text.length * (HEAVY.includes(as) ? HEAVY_LETTER : LETTER) * grown;
  };
}

/** The part of the screen's width that the end of a row may take. */
const MOST_OF_ROW = 0.36;

/** Tells whether a text at the end of a row would break the words beside it. It then stands below them. */
export function useIsLong(): (text: string, as?: keyof Typography) => boolean {
  const widthOf = useTextWidth();
  const { width } = useFrame();
  return (text, as) => widthOf(text, as) > MOST_OF_ROW * width;
}

/** The longest word. In a narrower column it would be broken. */
export const longestWord = (text: string): string =>
  text.split(/\s+/).reduce((longest, word) => (word.length > longest.length ? word : longest), '');
