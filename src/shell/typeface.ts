import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { attempt } from '#/core/read';
import { restyleAllText } from '#/platform/typeface';
import { fontFamilyForWeight } from '#/theme/fonts';

export { fontFamilyForWeight };

/** The six weights of the app's font, and the icon font. If they can't be loaded, the app uses the system's font. */
export const FONTS_TO_LOAD = {
  Lexend_400Regular: require('@expo-google-fonts/lexend/400Regular/Lexend_400Regular.ttf'),
  Lexend_500Medium: require('@expo-google-fonts/lexend/500Medium/Lexend_500Medium.ttf'),
  Lexend_600SemiBold: require('@expo-google-fonts/lexend/600SemiBold/Lexend_600SemiBold.ttf'),
  Lexend_700Bold: require('@expo-google-fonts/lexend/700Bold/Lexend_700Bold.ttf'),
  Lexend_800ExtraBold: require('@expo-google-fonts/lexend/800ExtraBold/Lexend_800ExtraBold.ttf'),
  Lexend_900Black: require('@expo-google-fonts/lexend/900Black/Lexend_900Black.ttf'),
  ionicons: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf'),
};

function namesFamily(style: unknown): boolean {
  if (!style) return false;
  return Array.isArray(style) ? style.some(namesFamily) : Boolean((style as TextStyle).fontFamily);
}

/**
 * Each weight is a font family of its own, so a style with a weight gets the matching family. A style that names a
 * family is unchanged. Text within other text inherits the family, unless it sets a weight.
 */
function inFamily(style: StyleProp<TextStyle>, isInText = false): StyleProp<TextStyle> {
  // Handles most texts without the work below. This matters because it runs on every render of every text.
  if (namesFamily(style)) return style;
  const { fontWeight, ...rest } = StyleSheet.flatten(style) ?? {};
  if (isInText && fontWeight == null) return style;
  return { fontFamily: fontFamilyForWeight(fontWeight), ...rest };
}

let isApplied = false;

export function applyGlobalFont(): void {
  if (isApplied) return;
  isApplied = true;
  attempt(
    () => restyleAllText(inFamily),
    (error) => console.warn('[typeface]', error),
  );
}
