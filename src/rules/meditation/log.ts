import { addDays, type DayKey, HOUR, isDayKey } from '#/core/days';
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

/** On how many of the last days there was one: a day counts while its noon is less than a week ago. */
export const daysThisWeek = (log: MeditationLog, now: number): number =>
  Object.keys(log).filter(
    (day) => log[day] && isDayKey(day) && Date.parse(`${day}T12:00:00`) >= now - 7 * 24 * HOUR,
  ).length;
