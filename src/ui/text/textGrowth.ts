import { PixelRatio, type StyleProp, type TextStyle, useWindowDimensions } from 'react-native';

/** Small text grows as far as a phone can ask for. */
const MOST = 2;
/** Larger text can be read anyway, and its words would no longer fit on a line. */
const MOST_MORE = 12;
const LARGE = 34;
const MOST_OF_LARGE = 1.3;

const BODY = 14;

/**
 * How far text of this size grows with the device's text size: from 12 to 24, from 14 to 26, from 20 to 32. Where there
 * is little room, for example in rings or tab names, use 1.1.
 */
export const mostGrowth = (fontSize: number): number =>
  Math.max(MOST_OF_LARGE, Math.min(MOST, Math.min(fontSize + MOST_MORE, LARGE) / fontSize));

/** The size given by a style; of several the last one counts. */
export function sizeOf(style: StyleProp<TextStyle>): number | undefined {
  if (!style) return undefined;
  if (!Array.isArray(style)) return (style as TextStyle).fontSize;
  for (let at = style.length - 1; at >= 0; at--) {
    const size = sizeOf(style[at] as StyleProp<TextStyle>);
    if (size) return size;
  }
  return undefined;
}

/** The same for text of this style, as `maxFontSizeMultiplier`. `fontSize` is for a style without one. */
export const mostGrowthOf = (style: StyleProp<TextStyle>, fontSize = BODY): number =>
  mostGrowth(sizeOf(style) ?? fontSize);

/** The largest text for which two things that stand side by side still fit there. */
const LARGEST_BESIDE = 1.3;

/** Whether text is so large that what stands side by side has to wrap, and a line becomes two. */
export const isTextLarge = (fontScale = PixelRatio.getFontScale()): boolean => fontScale > LARGEST_BESIDE;

export const useIsTextLarge = (): boolean => isTextLarge(useWindowDimensions().fontScale);

/** How much text of a size is enlarged by the device's text size. Multiply the size of its container by it. */
export const useTextGrowth = (fontSize = BODY): number =>
  Math.min(useWindowDimensions().fontScale, mostGrowth(fontSize));
