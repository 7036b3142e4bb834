import { useNow } from '#/ui/useNow';

/** Drawn anew each minute, but exact: a card that was made a second ago is due already. */
export function useThisMoment(): number {
  useNow();
  return Date.now();
}
