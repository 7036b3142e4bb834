import { withFallbackFont } from '#/platform/fallbackFont';

const FAMILIES: Record<string, string> = {
  '500': 'Lexend_500Medium',
  '600': 'Lexend_600SemiBold',
  '700': 'Lexend_700Bold',
  bold: 'Lexend_700Bold',
  '800': 'Lexend_800ExtraBold',
  '900': 'Lexend_900Black',
};

/** Each weight is a font family of its own, so texts set the family and no weight. */
export const fontFamilyForWeight = (weight?: string | number | null): string =>
  withFallbackFont(FAMILIES[String(weight)] ?? 'Lexend_400Regular');
