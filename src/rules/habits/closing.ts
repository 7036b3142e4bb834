import { clamp, round } from '#/core/read';
import { t, tx } from '#/i18n/t';
import type { UserProfile } from '#/rules/profile/record';

// Lines that cheer the user on while they work through their habits, and that close the day.

/** A line for how much is done: the fuller the percentage, the more it speaks of what is left. */
export function goalGradientBoost(pct: number) {
  const share = clamp(round(pct), 0, 100);
  const band =
    share >= 100
      ? 'complete'
      : share >= 90
        ? 'almost'
        : share >= 60
          ? 'closing'
          : share >= 25
            ? 'building'
            : 'start';
  return { band, text: t(`psychology.goalGradient.${band}`) };
}

/** The last line of a day, by how much of it was done. */
export function peakEndClose({ total, completed }: { total: number; completed: number }) {
  const tone = completed <= 0 ? 'showedUp' : completed < total ? 'progress' : 'win';
  return { tone, text: t(`psychology.peakEndClose.${tone}`, { completed, total }) };
}

const VALUES = {
  loseFat: 'health',
  maintain: 'peace',
  gainMuscle: 'growth',
  recomp: 'health',
} as const;

/** What matters to somebody, said back to them; on a day without a single tick, all the more kindly. */
export function valueAffirmation({ profile, missed }: { profile: UserProfile | null; missed?: boolean }) {
  const valueKey = VALUES[profile?.primaryGoal ?? 'loseFat'];
  const key = missed ? 'psychology.valueAffirmationMissed' : 'psychology.valueAffirmation';
  return { valueKey, text: t(key, { value: tx(`psychology.values.${valueKey}`) }) };
}
