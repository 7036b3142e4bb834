import { daysOfWeek, meditationStreak } from '#/rules/meditation/log';
import { meditationLog } from '#/services/meditation/log';
import { useAppLater } from '#/state/app';
import { useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

/** The current streak, of which nobody hears on a hard day, and the number of days with a meditation in the last week. */
export function useWeek() {
  const log = useStored(meditationLog);
  const today = useToday();
  const { isHard } = useAppLater().dayNow;
  return { streak: isHard ? 0 : meditationStreak(log, today), week: daysOfWeek(log, today) };
}
