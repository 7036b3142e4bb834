import type { CoachKey } from '#/data/coach/coaches';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { isBeyondPlan } from '#/rules/fasting/notices';
import type { RunningFast } from '#/rules/fasting/running';

/** What of today's plan is done. */
export type TeamDay = {
  meals: { done: number; total: number };
  /** Also where none of its meals is for today, as on a trip. */
  hasMealPlan: boolean;
  /** Null without a plan. */
  workout: { isRest: boolean; completed: boolean } | null;
  /** They feel bad, or have a funeral or a treatment: nobody asks for anything, nor praises. */
  isHard: boolean;
  /** Something serious was told: nobody offers exercise until a professional has looked at it. */
  mustRest: boolean;
  /** No push to train harder: see `useExertion`. */
  isGentle: boolean;
  /** No calories, and no praise for meals. */
  hadEatingDisorder: boolean;
  fast: Pick<RunningFast, 'hours' | 'goalHours' | 'phase'> | null;
  /** "16:8", where fasting is part of the plan. */
  protocol: string | null;
  /** Fasting would harm them: nobody offers it. */
  isFastingUnsafe: boolean;
  habits: { done: number; total: number };
  /** Also where none of them is for today. */
  hasHabits: boolean;
};

function countedGreeting(who: 'lia' | 'vera', { done, total }: { done: number; total: number }): string {
  if (total <= 0) return t(`coach.team.greet.${who}.none`);
  return t(`coach.team.greet.${who}.${done < total ? 'some' : 'all'}`, { done, total, count: total });
}

/** What a coach says first, by what is done today. */
export function teamGreeting(coach: CoachKey, day: TeamDay): string {
  const { meals, workout, mustRest, isGentle, fast, protocol, isFastingUnsafe, habits } = day;
  if (day.isHard) return t('coach.team.greet.hard');
  switch (coach) {
    case 'lia':
      return day.hasMealPlan && (day.hadEatingDisorder || !meals.total)
        ? t('coach.team.greet.lia.calm')
        : countedGreeting('lia', meals);
    case 'vera':
      return day.hasHabits && !habits.total
        ? t('coach.team.greet.vera.resting')
        : countedGreeting('vera', habits);
    case 'rodad':
      if (mustRest) return t('therapy.restFirst');
      if (!workout) return t('coach.team.greet.rodad.none');
      if (workout.isRest) return t('coach.team.greet.rodad.rest');
      if (isGentle) return t(`coach.team.greet.rodad.${workout.completed ? 'doneGently' : 'gentle'}`);
      return t(`coach.team.greet.rodad.${workout.completed ? 'done' : 'today'}`);
    case 'sol':
      if (isFastingUnsafe) return t('coach.team.greet.sol.unsafe');
      // So long after its goal nobody is kept at it.
      if (fast && isBeyondPlan(fast.hours, fast.goalHours)) return t('coach.team.greet.sol.over');
      if (fast) {
        const phase = pickText(fast.phase.name).toLowerCase();
        return t('coach.team.greet.sol.running', { hours: Math.floor(fast.hours), phase });
      }
      return protocol ? t('coach.team.greet.sol.idle', { code: protocol }) : t('coach.team.greet.sol.none');
  }
}
