import { type FontSource, useFonts } from 'expo-font';

/** Whether text can be drawn. It can too where a typeface fails to load: the system's is used instead. */
export function useTypeface(families: Record<string, FontSource>): boolean {
  const [areLoaded, problem] = useFonts(families);
  return areLoaded || problem !== null;
}

/** Tells when texts have become wider or narrower, because their typeface came late. Here they are drawn only with it. */
export const onTypefaceLoaded =
  (_look: () => void): (() => void) =>
  () => {};
