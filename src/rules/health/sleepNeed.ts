import { addDays, type DayKey, lastDays } from '#/core/days';
import { clamp, round } from '#/core/read';
import { remember } from '#/core/remember';
import { median } from '#/core/stats';
import type { UserProfile } from '#/rules/profile/record';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { measured } from './day';
import type { BodyRecords } from './lastNight';

const HISTORY_DAYS = 21;

/** Minutes of sleep that people of an age need: as a rule, at least, at most. */
function needAt(age: number): [ideal: number, least: number, most: number] {
  if (age > 0 && age < 18) return [540, 480, 600];
  return age >= 65 ? [450, 420, 480] : [480, 420, 540];
}

/** Fewer nights tell nothing of what is usual. */
const FEWEST = 7;

/**
 * What somebody usually slept before today, in minutes, by the phone's last weeks and every night that was written down.
 */
const usualBefore = remember(
  (healthDaily: BodyRecords['healthDaily'], sleep: BodyRecords['sleep'], today: DayKey): number | null => {
    const nights = [
      ...lastDays(addDays(today, -1), HISTORY_DAYS).map((day) => measured(healthDaily?.[day]?.sleepMin)),
      ...(sleep ?? []).map((night) => (night.dateISO === today ? 0 : round(measured(night.hours) * 60))),
    ].filter(Boolean);
    return nights.length < FEWEST ? null : median(nights);
  },
);

/**
 * The minutes of sleep that this person needs: their own goal, else what they usually sleep, within what is healthy at
 * their age. Whatever tells somebody how much sleep they lack goes by it.
 */
export function sleepNeed(
  {
    healthDaily,
    sleep,
    profile,
    goalHours = wellnessAnalysisOpts(profile ?? null).sleepGoalHours,
  }: Pick<BodyRecords, 'healthDaily' | 'sleep'> & { profile?: UserProfile | null; goalHours?: number | null },
  today: DayKey,
): number {
  const [ideal, least, most] = needAt(measured(profile?.age));
  if (measured(goalHours)) return clamp(measured(goalHours) * 60, least, most);
  return clamp(usualBefore(healthDaily, sleep, today) ?? ideal, least, most);
}
