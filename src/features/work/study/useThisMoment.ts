import { useNow } from '#/ui/useNow';

/** Updates each minute, but gives the exact time: a card that was added a second ago is due already. */
export function useThisMoment(): Date {
  useNow();
  return new Date();
}
