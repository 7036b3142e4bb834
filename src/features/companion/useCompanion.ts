import { useMemo } from 'react';
import { deedsOf, vazuDailyMessage } from '#/rules/companion/message';
import { type Highest, highestOf, petState, readHighest } from '#/rules/companion/state';
import { hasBaby } from '#/rules/companion/truth';
import { hasJustLapsed } from '#/rules/habits/lapse';
import { fittingHabits, mayCountDays } from '#/rules/habits/unfit';
import { liesAwake } from '#/rules/health/sleepStats';
import { dailyMomentum, eveningRecap, streakToSave } from '#/rules/today/day';
import { lifeScoreOf } from '#/rules/today/lifeScore';
import { useAppLater, useDaysDone, useLivedLater } from '#/state/app';
import { createStored, useStored } from '#/storage/stored';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';

/** The highest stage and level. They are stored because the activity log drops old entries, which must not lower them. */
const highest = createStored<Highest>({
  key: '@velmora:companion',
  initial: highestOf(0, 0),
  read: readHighest,
});

/**
 * Stores how far it has come. Returns true if it should be celebrated: only for the first caller, and not if several stages
 * were reached at once, which happens when the companion is opened for the first time after months of use.
 */
export async function noteGrowth({ stageIndex, xp }: { stageIndex: number; xp: number }): Promise<boolean> {
  const { maxStageIndex: before, maxXp } = await highest.get();
  if (stageIndex <= before && xp <= maxXp) return false;
  void highest.set((now) => highestOf(Math.max(stageIndex, now.maxStageIndex), Math.max(xp, now.maxXp)));
  return stageIndex === before + 1;
}

/** Vazu's current state, for its screen and for the home. */
export function useCompanion() {
  const app = useAppLater();
  const { activityLog, doneThisWeek } = app;
  const today = useToday();
  const days = useDaysDone(today);
  const { maxStageIndex, maxXp } = useStored(highest);
  const lifeScore = lifeScoreOf(app, today);
  const done = eveningRecap(doneThisWeek, today);
  const todayActions = done.count;
  const state = useMemo(
    () =>
      petState(activityLog, {
        streak: dailyMomentum(days, today).streak,
        todayActions,
        lifeScore,
        maxStageIndex,
        maxXp,
      }),
    [activityLog, days, todayActions, today, lifeScore, maxStageIndex, maxXp],
  );
  return {
    ...state,
    // Nobody is beamed at on the day of a funeral, whatever was done.
    mood: app.dayNow.isHard ? ('tierno' as const) : state.mood,
    streak: mayCountDays(app.limits, app.dayNow) ? state.streak : 0,
    mayBeSaved: streakToSave(days, fittingHabits(app.habits, app.limits), today) > 0,
    /** The week of a loss, or the day of a drink too many: nothing is cheered. */
    isQuiet: app.dayNow.isHardWeek || hasJustLapsed(app.limits.lapses, today),
    lifeScore,
    deeds: deedsOf(done),
    reached: Math.max(maxStageIndex, state.stageIndex),
  };
}

/** What Vazu says now, on its screen and on the home. */
export function useLine({
  todayActions,
  deeds,
  streak,
  mayBeSaved,
  isQuiet,
}: Pick<
  ReturnType<typeof useCompanion>,
  'todayActions' | 'deeds' | 'streak' | 'mayBeSaved' | 'isQuiet'
>): string {
  const today = useToday();
  const { agenda, dayNow, limits, sleep, profile } = useLivedLater(today);
  const { isNightBad, wasUpAllNight } = dayNow;
  return vazuDailyMessage({
    todayActions,
    deeds,
    streak,
    mayBeSaved,
    isHard: isQuiet,
    isNightBad,
    isOftenAwake: hasBaby({ profile, limits }) || liesAwake(sleep, limits, today),
    agenda,
    now: useNow(),
    hasWorkedAllNight: wasUpAllNight,
  });
}
