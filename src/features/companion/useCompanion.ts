import { useMemo } from 'react';
import { type Highest, highestOf, petState, readHighest } from '#/rules/companion/state';
import { dailyMomentum, eveningRecap } from '#/rules/today/day';
import { lifeScoreOf } from '#/rules/today/lifeScore';
import { useAppLater, useDaysDone } from '#/state/app';
import { createStored, useStored } from '#/storage/stored';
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
  const todayActions = eveningRecap(doneThisWeek, today).count;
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
  return { ...state, lifeScore, reached: Math.max(maxStageIndex, state.stageIndex) };
}
