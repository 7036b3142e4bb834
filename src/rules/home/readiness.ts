import { type DayKey, dayKey } from '#/core/days';
import { rememberNamed } from '#/core/remember';
import { isEN } from '#/i18n/language';
import { countedFast } from '#/rules/fasting/running';
import type { CyclePhase } from '#/rules/health/cyclePhase';
import { cycleToday } from '#/rules/health/cycleToday';
import { hoursAsleep, nightOn, readingOf } from '#/rules/health/lastNight';
import { isBadNight, isDoubted, isShortNight } from '#/rules/health/night';
import { type Readiness, type ReadinessLabel, readinessToday } from '#/rules/health/readiness';
import { type ReadinessEstimate, readinessEstimate, readinessPresent } from '#/rules/health/readinessShown';
import { sleepNeed } from '#/rules/health/sleepNeed';
import { energyOn } from '#/rules/mood/day';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import type { HomeState } from './state';

type Body = Pick<
  HomeState,
  'healthDaily' | 'healthLive' | 'sleep' | 'mood' | 'cycle' | 'fasting' | 'profile' | 'limits'
>;

type Known = Omit<Body, 'cycle' | 'fasting' | 'limits'> & {
  cyclePhase: CyclePhase | null;
  takesBetaBlockers: boolean;
  fastingHours: number;
  today: DayKey;
  en: boolean;
};

const reckon = rememberNamed(
  ({
    healthDaily,
    healthLive,
    sleep,
    mood,
    cyclePhase,
    profile,
    takesBetaBlockers,
    fastingHours,
    today,
    en,
  }: Known): Readiness | ReadinessEstimate | null => {
    const measuredOne = readinessToday({
      healthDaily,
      healthLive,
      sleep,
      profile,
      fastingHours,
      isEN: en,
      ...wellnessAnalysisOpts(profile),
      limits: { takesBetaBlockers },
      today,
      cyclePhase,
    });
    if (measuredOne) return measuredOne;
    const night = nightOn(sleep, today);
    const watched = hoursAsleep({ healthDaily, healthLive }, today);
    return readinessEstimate({
      sleepHours: night?.hours,
      isNightBad: isBadNight(night),
      isNightDoubted: isDoubted(night, watched, sleepNeed({ healthDaily, sleep, profile }, today) / 60),
      energy: energyOn(mood, today),
      en,
    });
  },
);

/** Whether the home can say how rested the user is. Until then it asks for the mood in that place. */
export const knowsEnergy = (state: Body, now: Date): boolean =>
  readinessPresent(homeReadiness(state, now)).score !== null;

/** Whether today's workout had better be a softer one: on a tired day, or after a short night. */
export const needsGentle = (label: ReadinessLabel | undefined, asleep: number | null): boolean =>
  label === 'cansado' || isShortNight(asleep);

/**
 * How rested the user is, for the whole app: measured, or estimated from what they said of themselves. A good night says
 * nothing of somebody with chest pain or a fever.
 */
export function homeReadiness(state: Body, now: Date): Readiness | ReadinessEstimate | null {
  const { healthDaily, healthLive, sleep, mood, cycle, fasting, profile, limits } = state;
  if (limits.mustRest) return null;
  // Who has eaten since doesn't feel the hours.
  const fastingHours = Math.floor(countedFast(fasting, now)?.hours ?? 0);
  const today = dayKey(now);
  return reckon({
    healthDaily,
    healthLive: readingOf(healthLive, today),
    sleep,
    mood,
    cyclePhase: cycleToday(cycle, today, limits).phase,
    profile,
    takesBetaBlockers: limits.takesBetaBlockers,
    fastingHours,
    today,
    en: isEN(),
  });
}
