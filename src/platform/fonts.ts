import { type FontSource, useFonts } from 'expo-font';

/** Whether words can be drawn. Typefaces that fail to load hold nothing up: the system's stands in. */
export function useTypeface(families: Record<string, FontSource>): boolean {
  const [areLoaded, problem] = useFonts(families);
  return areLoaded || problem !== null;
}
