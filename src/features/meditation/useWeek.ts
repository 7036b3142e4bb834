import { daysOfWeek, meditationStreak } from '#/rules/meditation/log';
import { meditationLog } from '#/services/meditation/log';
import { useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

/** The current streak, and the number of days with a meditation in the last week. */
export function useWeek() {
  const log = useStored(meditationLog);
  const today = useToday();
  return { streak: meditationStreak(log, today), week: daysOfWeek(log, today) };
}
