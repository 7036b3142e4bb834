import { addMonths, type DayKey, dayKey } from '#/core/days';
import type { UserProfile } from './record';

/**
 * Only an age is told, no birthday. A full year after it was told somebody is a year older, for sure: both move on together.
 * What changes in the profile; null for nothing.
 */
export function agePatch(profile: UserProfile | null, today: DayKey = dayKey()): Partial<UserProfile> | null {
  const { age, ageTold } = profile ?? {};
  if (!age) return null;
  if (ageTold?.age !== age) return { ageTold: { age, on: today } };
  let years = 0;
  while (addMonths(ageTold.on, 12 * (years + 1)) <= today) years++;
  if (!years) return null;
  const older = age + years;
  return { age: older, ageTold: { age: older, on: addMonths(ageTold.on, 12 * years) } };
}
