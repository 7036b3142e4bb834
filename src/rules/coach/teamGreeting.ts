import type { CoachKey } from '#/data/coach/coaches';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { RunningFast } from '#/rules/fasting/running';

/** What of today's plan is done. */
export type TeamDay = {
  meals: { done: number; total: number };
  /** Null without a plan for today. */
  workout: { isRest: boolean; completed: boolean } | null;
  /** Something serious was told: nobody offers exercise until a professional has looked at it. */
  mustRest: boolean;
  fast: Pick<RunningFast, 'hours' | 'phase'> | null;
  /** "16:8", where fasting is part of the plan. */
  protocol: string | null;
  /** Fasting would harm them: nobody offers it. */
  isFastingUnsafe: boolean;
  habits: { done: number; total: number };
};

function countedGreeting(who: 'lia' | 'vera', { done, total }: { done: number; total: number }): string {
  if (total <= 0) return t(`coach.team.greet.${who}.none`);
  return t(`coach.team.greet.${who}.${done < total ? 'some' : 'all'}`, { done, total, count: total });
}

/** What a coach says first, by what is done today. */
export function teamGreeting(coach: CoachKey, day: TeamDay): string {
  const { meals, workout, mustRest, fast, protocol, isFastingUnsafe, habits } = day;
  switch (coach) {
    case 'lia':
      return countedGreeting('lia', meals);
    case 'vera':
      return countedGreeting('vera', habits);
    case 'rodad':
      if (mustRest) return t('therapy.restFirst');
      if (!workout) return t('coach.team.greet.rodad.none');
      return t(`coach.team.greet.rodad.${workout.isRest ? 'rest' : workout.completed ? 'done' : 'today'}`);
    case 'sol':
      if (isFastingUnsafe) return t('coach.team.greet.sol.unsafe');
      if (fast) {
        const phase = pickText(fast.phase.name).toLowerCase();
        return t('coach.team.greet.sol.running', { hours: Math.floor(fast.hours), phase });
      }
      return protocol ? t('coach.team.greet.sol.idle', { code: protocol }) : t('coach.team.greet.sol.none');
  }
}
