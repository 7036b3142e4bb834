import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { useColors } from './theme';

export type IconName = keyof typeof Ionicons.glyphMap;

export const isIcon = (name: unknown): name is IconName =>
  typeof name === 'string' && Object.hasOwn(Ionicons.glyphMap, name);

/**
 * A drawing that accompanies words and is never read aloud. Records and catalogues name their icons as plain
 * texts; one that the set does not know is drawn as a sparkle.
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
    <Ionicons
      name={isIcon(name) ? name : 'sparkles'}
      size={size}
      color={color ?? text}
      style={style}
      allowFontScaling={false}
      aria-hidden
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
    />
  );
});
