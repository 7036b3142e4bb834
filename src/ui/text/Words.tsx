import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import type { Colors, Typography } from '#/theme/tokens';
import { onHill } from '#/theme/tokens';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { useTheme } from '#/ui/theme';
import { isTextLarge, mostGrowth, sizeOf } from './textGrowth';
import { growthWithin } from './textWidth';

type Tone = 'text' | 'secondary' | 'tertiary' | 'primary' | 'danger' | 'success' | 'warning' | 'info';

const TONES: Record<Tone, keyof Colors> = {
  text: 'text',
  secondary: 'textSecondary',
  tertiary: 'textTertiary',
  primary: 'primaryDark',
  danger: 'dangerInk',
  success: 'successInk',
  warning: 'warningInk',
  info: 'infoInk',
};

export type WordsProps = Omit<TextProps, 'style'> & {
  /**
   * The style of the text: `displayMedium` for a sentence to the user, `h3` for a group, `h4` for an item, and so on.
   */
  as?: keyof Typography;
  tone?: Tone;
  /** A text colour derived from an accent (its `ink`). Otherwise use `tone`. */
  color?: string;
  center?: boolean;
  lines?: number;
  /** The width of a narrow place, such as a tile. The text only grows as long as its longest word fits there. */
  room?: number;
  style?: StyleProp<TextStyle>;
  ref?: Ref<Text>;
  children?: ReactNode;
};

const looks = new WeakMap<TextStyle, Map<string, TextStyle>>();

/**
 * The style for a kind of text and a colour, created only once. A screen has hundreds of texts, and the browser can
 * reuse the CSS rules of a known style.
 */
function lookOf(kind: TextStyle, ink: string | undefined, center: boolean): TextStyle {
  let known = looks.get(kind);
  if (!known) {
    known = new Map();
    looks.set(kind, known);
  }
  const name = center ? `${ink} center` : String(ink);
  let look = known.get(name);
  if (!look) {
    const own: TextStyle = { ...kind };
    if (ink) own.color = ink;
    if (center) {
      own.textAlign = 'center';
      // A long word would go over both edges of a centred column.
      own.maxWidth = '100%';
    }
    look = StyleSheet.create({ own }).own;
    known.set(name, look);
  }
  return look;
}

/**
 * Text with a limited number of lines is cut off at its lower edge. The padding keeps the lower part of letters such as
 * "g" visible.
 */
const { tail } = StyleSheet.create({ tail: { paddingBottom: 3, marginBottom: -3 } });
const isTight = ({ fontSize, lineHeight }: TextStyle) => (lineHeight ?? 0) < (fontSize ?? 0) * 1.2;

/**
 * A text that may shrink breaks a word that is too long for it, as on the phone. The browser would push whatever stands
 * beside it out of the row.
 */
const { narrow } = StyleSheet.create({ narrow: { minWidth: 0 } });
const mayShrink = (style: StyleProp<TextStyle>) => {
  const own = style && !Array.isArray(style) ? (style as TextStyle) : undefined;
  return own?.flex === 1 || own?.flexShrink === 1;
};

const isText = (part: unknown) => typeof part === 'string' || typeof part === 'number';

const UNIT = /(\d) (?=(?:kcal|kg|mg|g|ml|l|cm|km|m|lb|oz|min|h|s|bpm|lpm|%|€)(?![\wÀ-ÿ]))/gi;

/** Replaces the space between a number and its unit by a non-breaking one: "62 kg", "6 h 10 min". */
function tied(children: ReactNode): ReactNode {
  const text = Array.isArray(children) && children.every(isText) ? children.join('') : children;
  return typeof text === 'string' ? text.replace(UNIT, '$1\u00a0') : text;
}

/** The component for all text. On a hill it is white. */
export function Words({
  as = 'body',
  tone,
  color,
  center = false,
  lines,
  room,
  style,
  children,
  ...rest
}: WordsProps) {
  const { typography, colors } = useTheme();
  const white = useOnHill();
  const own = typography[as];
  const chosen = color ?? (tone ? (colors[TONES[tone]] as string) : undefined);
  const quiet = tone ? tone !== 'text' : own.color !== colors.text;
  const ink = white ? (color ?? (quiet ? onHill.textSoft : onHill.text)) : chosen;
  const look = lookOf(own, ink, center);
  const isCut = lines !== undefined && isTight(own);
  // What fits on one line needs two when it is twice as large.
  const size = sizeOf(style) ?? own.fontSize ?? 0;
  const most = mostGrowth(size);
  const mayWrap = lines && !rest.adjustsFontSizeToFit && !rest.maxFontSizeMultiplier && isTextLarge();
  return (
    <Text
      maxFontSizeMultiplier={room ? Math.min(most, growthWithin(room, children, size)) : most}
      numberOfLines={mayWrap ? 2 * lines : lines}
      {...rest}
      style={isCut ? [look, tail, style] : style ? [look, mayShrink(style) && narrow, style] : look}
    >
      {tied(children)}
    </Text>
  );
}

/** Emphasised words within a text. */
export function Strong({ children, color }: { children?: ReactNode; color?: string }) {
  const { typography, colors } = useTheme();
  const white = useOnHill();
  const fontFamily = typography.h4.fontFamily;
  return <Text style={{ fontFamily, color: color ?? (white ? onHill.text : colors.text) }}>{children}</Text>;
}
