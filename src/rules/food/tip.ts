import { cut } from '#/core/text';
import { figure } from '#/i18n/figure';
import type { Lang } from '#/i18n/language';
import type { TextPair } from '#/i18n/pick';
import type { DayMacros, MacroProgress } from '#/rules/meals/dayMacros';
import { KCAL_PER_G } from '#/rules/meals/macros';
import type { PlanFlags } from '#/rules/plan/flags';

export type Tip = TextPair;

type NextMeal = { name: string; proteinG?: number } | null;

export type TipInputs = {
  flags: PlanFlags | null;
  macros: DayMacros | null;
  /** The planned meal that comes next. */
  nextMeal?: NextMeal;
  /** Dinner was noted: no meal comes after it today. */
  hasDined?: boolean;
  hasKidneyDisease?: boolean;
  /** Whether a workout was planned for today. */
  isTrainingDay?: boolean;
};

const MEAL_NAME_LENGTH = 40;

/** Both sides of a tip, each with its amounts written as its readers do. */
const both = (say: (lang: Lang, write: (amount: number) => string) => string): Tip => ({
  es: say('es', (amount) => figure(amount, 0, 'es')),
  en: say('en', (amount) => figure(amount, 0, 'en')),
});

function tooFast({ kcalTarget, kcalSafeMin, maintenanceKcal }: PlanFlags): Tip {
  const isLow = kcalTarget !== null && kcalTarget < kcalSafeMin;
  return both((lang, write) => {
    // Who carries a child, or weighs too little, has a plan above it.
    const isMore = maintenanceKcal && maintenanceKcal > (kcalTarget ?? 0);
    const upkeep = isMore ? `~${write(maintenanceKcal)} kcal` : null;
    if (isLow && lang === 'es') {
      return `Tu objetivo de ${write(kcalTarget)} kcal quedó por debajo del mínimo seguro — ${
        upkeep ? `súbelo gradualmente hacia tu mantenimiento (${upkeep})` : 'conviene subirlo, no bajarlo'
      }.`;
    }
    if (isLow) {
      return `Your ${write(kcalTarget)} kcal goal is below the safe floor — ${
        upkeep ? `raise it gradually toward your maintenance (${upkeep})` : 'it should go up, not down'
      }.`;
    }
    if (lang === 'es') {
      return `Estás bajando de peso más rápido de lo seguro — no recortes nada: ${
        upkeep
          ? `come tu plan completo y acércate a tu mantenimiento (${upkeep})`
          : 'conviene comer un poco más, no menos'
      }.`;
    }
    return `You're losing weight faster than what's safe — don't cut anything: ${
      upkeep
        ? `eat your full plan and move closer to your maintenance (${upkeep})`
        : 'you should eat a bit more, not less'
    }.`;
  });
}

const perfectDay = ({ remaining }: MacroProgress, isTrainingDay: boolean): Tip =>
  both((lang, write) =>
    lang === 'es'
      ? `Día redondo: comidas ${isTrainingDay ? 'y entreno ' : ''}de hoy ${isTrainingDay ? 'completos' : 'completas'}.${remaining ? ` Aún tienes ${write(remaining)} kcal de margen si las necesitas.` : ''}`
      : `Perfect day: today's meals ${isTrainingDay ? 'and workout ' : ''}are done.${remaining ? ` You still have ${write(remaining)} kcal of headroom if you need it.` : ''}`,
  );

/** Less than this is no meal any more. */
const LEAST_MEAL_KCAL = 150;

function ordinaryDay(
  { kcal, protein }: DayMacros,
  { nextMeal, hasDined, hasKidneyDisease }: TipInputs,
): Tip | null {
  // Who has noted nothing has most likely eaten all the same: what is left of the day isn't known.
  if (!kcal.consumed) return null;
  const over = kcal.consumed - kcal.target;
  const missing = protein.remaining;
  if (kcal.over && over > 0) {
    return both((lang, write) =>
      lang === 'es'
        ? `Hoy te pasaste por ${write(over)} kcal — sin drama: mañana sigues con tu plan de siempre.`
        : `You went ${write(over)} kcal over today — no drama: tomorrow your plan goes on as usual.`,
    );
  }
  // Eaten up, where nothing is too much: there is nothing left to advise.
  if (!kcal.remaining) return null;
  const isLastMealOver = hasDined || kcal.remaining < LEAST_MEAL_KCAL;
  // More protein than the energy left allows can't be eaten any more.
  if (hasKidneyDisease || (missing && isLastMealOver) || missing * KCAL_PER_G.protein > kcal.remaining) {
    return both((lang, write) =>
      lang === 'es'
        ? `Te quedan ${write(kcal.remaining)} kcal para hoy.`
        : `You have ${write(kcal.remaining)} kcal left for today.`,
    );
  }
  if (!missing) {
    return both((lang, write) =>
      lang === 'es'
        ? `Proteína del día cubierta y ${write(kcal.remaining)} kcal de margen — vas muy bien.`
        : `Protein target covered with ${write(kcal.remaining)} kcal to spare — you're doing great.`,
    );
  }
  const meal = nextMeal && cut(nextMeal.name, MEAL_NAME_LENGTH).trim();
  const closesDay = Boolean(meal) && (nextMeal?.proteinG ?? 0) >= missing;
  return both((lang, write) =>
    lang === 'es'
      ? `Te quedan ${write(kcal.remaining)} kcal y ${write(missing)} g de proteína — ${closesDay ? `${meal} de tu plan te cierra el día` : 'dale prioridad a la proteína en tu próxima comida'}.`
      : `You have ${write(kcal.remaining)} kcal and ${write(missing)} g of protein left — ${closesDay ? `${meal} from your plan closes out your day` : 'make protein the priority of your next meal'}.`,
  );
}

/** The tip of the day without an AI: from what the plan notices and what is left of the day. */
export function liaTipFallback(inputs: TipInputs): Tip | null {
  const { flags, macros, isTrainingDay = false } = inputs;
  switch (flags?.flag) {
    case undefined:
      return null;
    case 'deficitExcesivo':
      return tooFast(flags!);
    case 'plateau': {
      const { weeksStable: weeks, adherenceMeals14: share } = flags!;
      return both((lang, write) =>
        lang === 'es'
          ? `Peso estable ${write(weeks)} semanas con ${write(share)}% de adherencia — buen momento para recalcular tu plan con tu peso actual.`
          : `Weight steady for ${write(weeks)} weeks at ${write(share)}% adherence — a good time to recalculate your plan with your current weight.`,
      );
    }
    case 'abandonoRiesgo': {
      const { adherenceMeals7: share } = flags!;
      return both((lang, write) =>
        lang === 'es'
          ? `En siete días marcaste el ${write(share)}% de tus comidas del plan — hoy basta con registrar UNA para retomar el hilo.`
          : `You logged ${write(share)}% of your plan meals in seven days — today, logging just ONE gets you back on track.`,
      );
    }
    case 'diaRedondo':
      if (macros && !macros.kcal.over) return perfectDay(macros.kcal, isTrainingDay);
  }
  return macros && ordinaryDay(macros, inputs);
}
