import { WEEKDAYS } from '#/core/days';
import { getLang } from '#/i18n/language';
import { listed } from '#/i18n/listed';
import { t, tx } from '#/i18n/t';
import { avoidedLabel } from '#/rules/food/restrictions';
import { holdsWeight } from '#/rules/profile/pace';
import { type Limits, NO_LIMITS } from '#/rules/profile/safety';
import { emptyBodyCare, trainingAdjustments } from '#/rules/therapy/bodyCare';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import { startSession } from '#/rules/training/session';
import { isLeftOut } from '#/rules/training/spare';
import { FASTING_LADDER, type PlanInputs } from './inputs';
import { chosen } from './intake';
import type { MiPlanIntake } from './record';

/** Why the plan is as it is, in a line and in full. */
export type Why = { short: string; long: string };
export type PlanWhys = { strategy: string; nutrition: Why; training: Why | null; fasting: Why | null };

const sentences = (...said: readonly (string | false)[]) => said.filter(Boolean).join(' ');

/** The plan with the energy that somebody really uses, and without the promise of a loss where it brings none. */
export function withLearntEnergy(inputs: PlanInputs, learntTdee: number | null): PlanInputs {
  const { nutrition: plan } = inputs;
  if (learntTdee === null || !plan.deficitKcal) return inputs;
  const isHeld = holdsWeight(plan.kcal, learntTdee);
  const deficitKcal = isHeld ? 0 : learntTdee - plan.kcal;
  const weeks = deficitKcal && plan.weeks && Math.ceil((plan.weeks * plan.deficitKcal) / deficitKcal);
  return {
    ...inputs,
    nutrition: { ...plan, tdee: learntTdee, deficitKcal, weeks: weeks || null, holdsWeight: isHeld },
  };
}

function nutrition(intake: MiPlanIntake, { nutrition: plan }: PlanInputs, limits: Limits): Why {
  const { goal, kcal, tdee, deficitKcal, surplusKcal, macros } = plan;
  const aim = t(`miplan.goalWords.${goal}`);
  const avoided = chosen(intake.allergies).map((key) => avoidedLabel(key, getLang()));
  const { sugarMedicine } = limits;
  const warned =
    (deficitKcal > 0 || plan.holdsWeight) && sugarMedicine && t(`profile.you.sugar.${sugarMedicine}`);
  const change = plan.holdsWeight
    ? t('miplan.why.holds', { kcal, tdee })
    : deficitKcal
      ? t('miplan.why.less', { goal: aim, kcal, change: deficitKcal })
      : surplusKcal
        ? t('miplan.why.more', { goal: aim, kcal, change: surplusKcal })
        : limits.isPregnant || limits.isBreastfeeding
          ? t('miplan.why.nourishing', { kcal })
          : t('miplan.why.same', { goal: aim, kcal });
  return {
    short: sentences(
      deficitKcal || surplusKcal ? t('miplan.why.energy', { kcal, tdee, goal: aim }) : change,
      warned || false,
    ),
    long: sentences(
      !plan.holdsWeight && t('miplan.why.spent', { tdee }),
      change,
      warned || false,
      t('miplan.why.macros', { protein: macros.proteinG, fat: macros.fatG, carbs: macros.carbG }),
      plan.isFloored && t('miplan.why.floored'),
      plan.weeks !== null && t('miplan.why.weeks', { count: plan.weeks }),
      avoided.length > 0 && t('miplan.why.avoided', { foods: listed(avoided) }),
    ),
  };
}

/**
 * The plan with the training that is really done: the days of the running week, and its kind only where the week is the
 * plan's own. Somebody may have made another one since.
 */
export function withRunningWeek(inputs: PlanInputs, week: WeeklyExercisePlan): PlanInputs {
  const days = WEEKDAYS.map((day) => week[day]).filter((day) => day?.type && day.type !== 'rest');
  if (!days.length) return inputs;
  const isOwn = days.every((day) => day!.planSource?.toLowerCase() === 'miplan');
  const { training } = inputs;
  return {
    ...inputs,
    training: { ...training, isUnasked: false, days: days.length, split: isOwn ? training.split : '' },
  };
}

/** Whether a week has no exercise that isn't for what somebody has injured. */
function isSpared(injury: string, week: WeeklyExercisePlan): boolean {
  const spared = trainingAdjustments(emptyBodyCare(), { injuries: [injury] });
  return WEEKDAYS.every((day) =>
    startSession(week[day] ?? {}).entries.every(({ name }) => !isLeftOut(name, spared)),
  );
}

function training(intake: MiPlanIntake, { training: plan }: PlanInputs, week: WeeklyExercisePlan): Why {
  const injuries = chosen(intake.injuries).filter((injury) => isSpared(injury, week));
  const spared = injuries.map((key) => tx(`miplan.injury.${key}`, { defaultValue: key }));
  const others = (...said: readonly (string | false)[]) =>
    sentences(
      ...said,
      spared.length > 0 && t('miplan.why.spared', { parts: listed(spared) }),
      plan.isSoftened && t('miplan.why.softened'),
    );
  const count = plan.days;
  if (!plan.split) return { short: t('miplan.why.ownDays', { count }), long: others(t('miplan.why.own')) };
  const split = tx(`miplan.split.${plan.split}`, { defaultValue: plan.split });
  return {
    short: t('miplan.why.days', { count, split }),
    long: others(
      t('miplan.why.level', { count, level: t(`miplan.level.${plan.level}`) }),
      t('miplan.why.split', { split }),
    ),
  };
}

function fasting({ fasting: plan }: PlanInputs): Why | null {
  const { protocol, progression } = plan;
  if (plan.isBlocked) {
    return { short: plan.reason, long: sentences(plan.reason, t('miplan.why.noFasting')) };
  }
  if (protocol === 'none') return null;
  const meaning = t('miplan.why.window', { protocol });
  if (!progression.length) return { short: meaning, long: meaning };
  // Only who knows fasting begins with the whole window: the others step up to it.
  const isExperienced = progression[0]!.protocol !== FASTING_LADDER[0];
  const goal = progression.at(-1)!.protocol;
  return {
    short: isExperienced
      ? t('miplan.why.fastDirect', { protocol })
      : protocol === goal
        ? t('miplan.why.fastReached', { protocol })
        : t('miplan.why.fastSlowly', { protocol, goal }),
    long: sentences(plan.reason, meaning, t(isExperienced ? 'miplan.why.longer' : 'miplan.why.stepUp')),
  };
}

/** The reasons, written from the plan's own numbers. They are shown until the AI has written better ones. */
export function explainPlan(
  intake: MiPlanIntake,
  inputs: PlanInputs,
  limits: Limits = NO_LIMITS,
  week: WeeklyExercisePlan = {},
): PlanWhys {
  const { goal, kcal } = inputs.nutrition;
  const hasTraining = !inputs.training.isUnasked && !limits.mustRest;
  const parts = [
    t('miplan.strategy.energy', { goal: t(`miplan.goalWords.${goal}`), kcal }),
    ...(hasTraining ? [t('miplan.strategy.training', { count: inputs.training.days })] : []),
    ...(inputs.fasting.protocol === 'none'
      ? []
      : [t('miplan.strategy.fasting', { protocol: inputs.fasting.protocol })]),
  ];
  return {
    strategy: listed(parts),
    nutrition: nutrition(intake, inputs, limits),
    training: hasTraining ? training(intake, inputs, week) : null,
    fasting: fasting(inputs),
  };
}
