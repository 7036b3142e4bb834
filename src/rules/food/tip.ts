import { isRecord, readAmount, readNumber, readText, recordOr, round } from '#/core/read';

export type Tip = { es: string; en: string };

/** A day's row of energy or protein, as far as the tip reads it. */
type Row = { consumed?: unknown; target?: unknown; remaining?: unknown; over?: unknown };
export type TipInputs = {
  flags?: unknown;
  macros?: { kcal?: Row; protein?: Row } | null;
  nextMeal?: { name?: unknown; proteinG?: unknown } | null;
};

const MEAL_NAME_LENGTH = 40;

/** "1,850", in both languages. */
const fmt = (value: unknown): string =>
  String(round(readNumber(value) ?? 0)).replace(/\B(?=(\d{3})+$)/g, ',');

function tooFast(flags: Record<string, unknown>): Tip {
  const [target, least, upkeep] = [flags.kcalTarget, flags.kcalSafeMin, flags.maintenanceKcal].map(
    (value) => readAmount(value) ?? 0,
  ) as [number, number, number];
  if (target > 0 && target < least) {
    const clause = upkeep
      ? {
          es: ` — súbelo gradualmente hacia tu mantenimiento (~${fmt(upkeep)} kcal)`,
          en: ` — raise it gradually toward your maintenance (~${fmt(upkeep)} kcal)`,
        }
      : { es: ' — conviene subirlo, no bajarlo', en: ' — it should go up, not down' };
    return {
      es: `Tu objetivo de ${fmt(target)} kcal quedó por debajo del mínimo seguro${clause.es}.`,
      en: `Your ${fmt(target)} kcal goal is below the safe floor${clause.en}.`,
    };
  }
  const clause = upkeep
    ? {
        es: `: come tu plan completo y acércate a tu mantenimiento (~${fmt(upkeep)} kcal)`,
        en: `: eat your full plan and move closer to your maintenance (~${fmt(upkeep)} kcal)`,
      }
    : { es: ': conviene comer un poco más, no menos', en: ': you should eat a bit more, not less' };
  return {
    es: `Estás bajando de peso más rápido de lo seguro — no recortes nada${clause.es}.`,
    en: `You're losing weight faster than what's safe — don't cut anything${clause.en}.`,
  };
}

function perfectDay(kcal: Row): Tip {
  const left = readAmount(kcal.remaining);
  return {
    es: `Día redondo: comidas y entreno de hoy completos.${left ? ` Aún tienes ${fmt(left)} kcal de margen si las necesitas.` : ''}`,
    en: `Perfect day: today's meals and workout are done.${left ? ` You still have ${fmt(left)} kcal of headroom if you need it.` : ''}`,
  };
}

function ordinaryDay(kcal: Row, protein: Row, nextMeal: TipInputs['nextMeal']): Tip {
  const left = fmt(readAmount(kcal.remaining));
  const missing = readAmount(protein.remaining) ?? 0;
  const over = (readNumber(kcal.consumed) ?? 0) - (readNumber(kcal.target) ?? 0);
  if (kcal.over === true && over > 0) {
    return {
      es: `Hoy te pasaste por ${fmt(over)} kcal — sin drama: mañana tu plan te reequilibra solo.`,
      en: `You went ${fmt(over)} kcal over today — no drama: tomorrow your plan rebalances you.`,
    };
  }
  if (missing <= 0) {
    return {
      es: `Proteína del día cubierta y ${left} kcal de margen — vas muy bien.`,
      en: `Protein target covered with ${left} kcal to spare — you're doing great.`,
    };
  }
  const meal = readText(nextMeal?.name, MEAL_NAME_LENGTH);
  const closesDay = meal !== null && (readAmount(nextMeal?.proteinG) ?? 0) >= missing;
  return {
    es: `Te quedan ${left} kcal y ${fmt(missing)} g de proteína — ${closesDay ? `${meal} de tu plan te cierra el día` : 'dale prioridad a la proteína en tu próxima comida'}.`,
    en: `You have ${left} kcal and ${fmt(missing)} g of protein left — ${closesDay ? `${meal} from your plan closes out your day` : 'make protein the priority of your next meal'}.`,
  };
}

/** The tip of the day without an AI: from what the plan notices and what is left of the day. */
export function liaTipFallback({ flags, macros, nextMeal }: TipInputs): Tip | null {
  const signals = recordOr(flags);
  const { kcal, protein } = recordOr(macros);
  const atLeast0 = (field: string) => readAmount(signals[field]) ?? 0;
  switch (signals.flag || null) {
    case null:
      return null;
    case 'deficitExcesivo':
      return tooFast(signals);
    case 'plateau': {
      const [weeks, share] = [fmt(atLeast0('weeksStable')), fmt(atLeast0('adherenceMeals14'))];
      return {
        es: `Peso estable ${weeks} semanas con ${share}% de adherencia — buen momento para recalcular tu plan con tu peso actual.`,
        en: `Weight steady for ${weeks} weeks at ${share}% adherence — a good time to recalculate your plan with your current weight.`,
      };
    }
    case 'abandonoRiesgo': {
      const share = fmt(atLeast0('adherenceMeals7'));
      return {
        es: `Esta semana marcaste el ${share}% de tus comidas del plan — hoy basta con registrar UNA para retomar el hilo.`,
        en: `You logged ${share}% of your plan meals this week — today, logging just ONE gets you back on track.`,
      };
    }
    case 'diaRedondo':
      return isRecord(kcal) ? perfectDay(kcal) : null;
    default:
      return isRecord(kcal) && isRecord(protein) ? ordinaryDay(kcal, protein, nextMeal) : null;
  }
}
