import { daysOfWeek, meditationStreak } from '#/rules/meditation/log';
import { meditationLog } from '#/services/meditation/log';
import { useAppLater } from '#/state/app';
import { useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

/** The current streak, of which nobody hears in a hard week, and the number of days with a meditation in the last week. */
export function useWeek() {
  const log = useStored(meditationLog);
  const today = useToday();
  const { isHardWeek } = useAppLater().dayNow;
  return { streak: isHardWeek ? 0 : meditationStreak(log, today), week: daysOfWeek(log, today) };
}
