import glyphs from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json';
import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { useColors } from '#/ui/theme';

export type IconName = keyof typeof glyphs;

/** Icon names are ASCII; anything else is an emoji. */
export const isEmoji = (icon: string): boolean => /[^\p{ASCII}]/u.test(icon);

const isIcon = (name: unknown): name is IconName => typeof name === 'string' && Object.hasOwn(glyphs, name);

/** The icons are a little higher than the font size, and Android cuts off what is outside of the line. */
const LINE = 1.03;

/**
 * An icon, ignored by screen readers. Its name often comes from stored data, so it may be any text; unknown names show
 * a sparkle. The icons are a font that is loaded at the start of the app.
 */
export const Icon = memo(function Icon({
  name,
  size = 20,
  color,
  style,
}: {
  name: IconName | (string & {});
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}) {
  const { text } = useColors();
  return (
    <Text
      allowFontScaling={false}
      selectable={false}
      aria-hidden
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
      style={[
        styles.glyph,
        { fontSize: size, lineHeight: Math.ceil(size * LINE), color: color ?? text },
        style,
      ]}
    >
      {String.fromCodePoint(glyphs[isIcon(name) ? name : 'sparkles'])}
    </Text>
  );
});

const styles = StyleSheet.create({
  glyph: { fontFamily: 'ionicons', fontWeight: 'normal', includeFontPadding: false },
});
