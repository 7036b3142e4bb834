import { isEN } from '#/i18n/language';
import { todayScore } from '#/rules/health/dayScore';
import { hoursAsleep, readingOf } from '#/rules/health/lastNight';
import { calibrationState, mergedSleepDays } from '#/rules/health/statistics';
import { homeReadiness } from '#/rules/home/readiness';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { useApp } from '#/state/app';
import { useNights } from '#/ui/health/useNights';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';

/** Today's score, and how many nights have to be logged before there is one. */
export function useDayScore() {
  const { healthDaily, healthLive, sleep, mood, profile, limits } = useApp();
  const today = useToday();
  const { missing } = calibrationState(mergedSleepDays({ healthDaily, sleep }));
  const score = todayScore({
    healthDaily,
    sleep,
    mood,
    isEN: isEN(),
    limits,
    healthLive: readingOf(healthLive, today),
    ...wellnessAnalysisOpts(profile),
  });
  return { score, missing };
}

/** What was written of last night, what the watch says, and whether the two speak against praising it. */
export function useLastNight() {
  const { healthDaily, healthLive, dayNow } = useApp();
  const { nights, today } = useNights();
  // Only last night counts, not the night before.
  const written = nights[0]?.dateISO === today ? nights[0] : undefined;
  const watched = hoursAsleep({ healthDaily, healthLive }, today);
  return { written, watched, isDoubted: dayNow.isNightDoubted };
}

/** How rested the user is, as the home screen shows it: measured, or estimated. */
export function useHomeReadiness() {
  const { healthDaily, healthLive, sleep, mood, cycle, fasting, profile, limits } = useApp();
  const state = { healthDaily, healthLive, sleep, mood, cycle, fasting, profile, limits };
  return homeReadiness(state, useNow());
}

/** The same, but only if it is measured. */
export function useReadiness() {
  const readiness = useHomeReadiness();
  return readiness && !('estimated' in readiness) ? readiness : null;
}
