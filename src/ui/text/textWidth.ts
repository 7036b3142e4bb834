import { isValidElement, type ReactNode } from 'react';
import { PixelRatio, useWindowDimensions } from 'react-native';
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

/** The average width of a letter in a word with many wide ones, such as "Cumpleaños". */
const WIDE_LETTER = 0.68;

/**
 * The width that the texts within an element need so that no word of them is broken. It follows nothing: rows that ask
 * for it are drawn again anyway when the text size changes.
 */
export function useWordRoom(): (node: ReactNode, as?: keyof Typography) => number {
  const { typography } = useTheme();
  return function roomOf(node, as = 'body'): number {
    if (Array.isArray(node)) return Math.max(0, ...node.map((one) => roomOf(one, as)));
    if (typeof node === 'string') {
      const size = typography[as].fontSize ?? 0;
      const grown = size * Math.min(PixelRatio.getFontScale(), mostGrowth(size));
      return longestWord(node).length * WIDE_LETTER * grown;
    }
    if (!isValidElement<{ as?: keyof Typography; children?: ReactNode }>(node)) return 0;
    return roomOf(node.props.children, node.props.as ?? as);
  };
}

/** How far a text can grow until its longest word is wider than `room`. */
export const growthWithin = (room: number, text: ReactNode, fontSize: number): number =>
  typeof text === 'string'
    ? Math.max(1, room / (longestWord(text).length * WIDE_LETTER * fontSize))
    : Infinity;
