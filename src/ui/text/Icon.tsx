import glyphs from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json';
import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { useColors } from '#/ui/theme';

export type IconName = keyof typeof glyphs;

const isIcon = (name: unknown): name is IconName => typeof name === 'string' && Object.hasOwn(glyphs, name);

/** The font reaches a little beyond its size, and Android cuts off what stands outside its line. */
const LINE = 1.03;

/**
 * A drawing that accompanies words and is never read aloud. Records and catalogues name their icons as plain
 * texts; one that the set does not know is drawn as a sparkle. The drawings are a font, loaded with the others.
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
