import { uses24h } from '#/i18n/time';
import { useTextGrowth } from '#/ui/text/textGrowth';

/** The width of a column of times, which depends on their format: "18:45" or "12:45 p. m." */
export function useTimeWidth(): number {
  const growth = useTextGrowth();
  return Math.round((uses24h() ? 48 : 74) * growth);
}
