import { useWindowDimensions } from 'react-native';
import { uses24h } from '#/i18n/time';
import { MAX_FONT_SCALE } from '#/ui/text/Words';

/** The width of a column of times, which depends on their format: "18:45" or "12:45 p. m." */
export function useTimeWidth(): number {
  const { fontScale } = useWindowDimensions();
  return Math.round((uses24h() ? 48 : 74) * Math.min(fontScale, MAX_FONT_SCALE));
}
