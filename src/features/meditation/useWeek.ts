import { daysOfWeek, meditationStreak } from '#/rules/meditation/log';
import { meditationLog } from '#/services/meditation/log';
import { useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

/** Days in a row, and days of the last week on which somebody meditated. */
export function useWeek() {
  const log = useStored(meditationLog);
  const today = useToday();
  return { streak: meditationStreak(log, today), week: daysOfWeek(log, today) };
}
