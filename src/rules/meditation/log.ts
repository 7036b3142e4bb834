import { addDays, type DayKey, lastDays } from '#/core/days';
import { isRecord } from '#/core/read';

/** How many sessions were finished on each day. Older entries may hold anything: only whether it is there counts. */
export type MeditationLog = Record<DayKey, unknown>;

export const readLog = (value: unknown): MeditationLog => (isRecord(value) ? value : {});

export const withSession = (log: MeditationLog, day: DayKey): MeditationLog => ({
  ...log,
  [day]: (typeof log[day] === 'number' ? log[day] : log[day] ? 1 : 0) + 1,
});

/** Days in a row with a session. Today's may still come. */
export function meditationStreak(log: MeditationLog, today: DayKey): number {
  let day = log[today] ? today : addDays(today, -1);
  let count = 0;
  for (; log[day]; day = addDays(day, -1)) count += 1;
  return count;
}

/** On how many of the last seven days there was one. */
export const daysOfWeek = (log: MeditationLog, today: DayKey): number =>
  lastDays(today, 7).filter((day) => log[day]).length;
