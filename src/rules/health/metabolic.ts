import { addDays, type DayKey, dayKey, daysBetween, lastDays } from '#/core/days';
import { clamp, round } from '#/core/read';
import { linRegSlope, mean, type Point } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { isImperial, weightDisplay, weightUnitLabel } from '#/i18n/units';
import type { WeightEntry } from '#/rules/body/record';
import { localDayOf } from '#/rules/body/weight';
import { foodDay } from '#/rules/food/history';
import type { FoodLog } from '#/rules/food/record';
import { computeBMR, maintenanceTDEE } from '#/rules/food/targets';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import type { UserProfile } from '#/rules/profile/record';
import { measured } from './day';
import type { HealthDays } from './record';

export type MetabolicMethod = 'empirical' | 'measured-activity' | 'formula';
export type MetabolicSignal = 'weight' | 'intake' | 'activity' | 'readiness';

/** What this body really spends in a day, and what it should eat today. All energy in whole kcal. */
export type MetabolicEstimate = {
  /** False while the body is not known well enough. */
  available: boolean;
  tdee: number;
  method: MetabolicMethod;
  /** 0 to 1 */
  confidence: number;
  bmr: number;
  formulaTdee: number;
  empiricalTdee: number | null;
  measuredActivityTdee: number | null;
  /** Negative when losing. */
  weightTrendKgPerWeek: number | null;
  avgIntake: number | null;
  todayBudget: number;
  goal: 'lose' | 'gain' | 'maintain';
  signalsUsed: MetabolicSignal[];
  note: string;
};

export type MetabolicInput = {
  profile?: UserProfile | null;
  healthDaily?: HealthDays | null;
  weightLog?: readonly WeightEntry[] | null;
  /** The energy eaten on each day. */
  intakeByDay?: Readonly<Record<DayKey, number>> | null;
  readinessScore?: number;
  today?: DayKey;
  isEN?: boolean;
};

/** What the estimate looks back on. */
const WINDOW_DAYS = 14;
const KCAL_PER_KG = 7700;
const [LEAST_ACTIVE_DAYS, LEAST_INTAKE_DAYS, LEAST_SPAN] = [3, 4, 6];
const LEAST_CONFIDENCE = 0.3;
/** A weight that changes less than this a week holds. */
const STEADY = 0.05;

/** The weight of each day of the window, by days from today. */
function weightPoints(log: readonly WeightEntry[], today: DayKey): Point[] {
  const byDay = new Map<DayKey, number[]>();
  const from = addDays(today, 1 - WINDOW_DAYS);
  // Only what may lie in the window is looked up in the calendar: the log reaches back for years.
  const near = addDays(from, -1);
  for (const { dateISO, kg } of log) {
    if (dateISO < near || !measured(kg)) continue;
    const day = localDayOf(dateISO);
    if (day >= from && day <= today) byDay.set(day, [...(byDay.get(day) ?? []), kg]);
  }
  return [...byDay].map(([day, weights]) => ({ x: daysBetween(today, day), y: mean(weights)! }));
}

const GOALS: Readonly<Record<string, MetabolicEstimate['goal']>> = { loseFat: 'lose', gainMuscle: 'gain' };

function noteOf(
  { method, tdee, confidence, weightTrendKgPerWeek: trend }: MetabolicEstimate,
  units: UserProfile['units'],
  en: boolean,
): string {
  const say = (es: string, english: string) => (en ? english : es);
  const kcal = figure(tdee, 0, en ? 'en' : 'es');
  if (method === 'formula') {
    return say(
      `Estimación por fórmula: ~${kcal} kcal/día. Conforme registres peso, comida y actividad, aprenderé tu metabolismo REAL.`,
      `Estimate from the formula: ~${kcal} kcal/day. As you log weight, food and activity, I will learn your REAL metabolism.`,
    );
  }
  if (method === 'measured-activity') {
    return say(
      `Según tu actividad MEDIDA (pasos + calorías activas): ~${kcal} kcal/día. Registra peso y comida un par de semanas y lo afino a tu cuerpo.`,
      `Based on your MEASURED activity (steps + active calories): ~${kcal} kcal/day. Log your weight and food a couple of weeks and I will make it exact.`,
    );
  }
  const learned = say(
    `Aprendido de TUS datos (peso vs. comida): ~${kcal} kcal/día (${round(confidence * 100)}% de confianza).`,
    `Learned from YOUR data (weight vs. food): ~${kcal} kcal/day (${round(confidence * 100)}% confidence).`,
  );
  if (trend === null) return learned;
  const amount = figure(
    weightDisplay(Math.abs(trend), isImperial(units) ? 'imperial' : 'metric') ?? 0,
    1,
    en ? 'en' : 'es',
  );
  const speed = `${amount} ${weightUnitLabel(units)}`;
  if (trend < -STEADY) {
    return `${learned} ${say(`Vas bajando ${speed}/semana.`, `You are trending ${speed}/week down.`)}`;
  }
  if (trend > STEADY) {
    return `${learned} ${say(`Vas subiendo ${speed}/semana.`, `You are trending ${speed}/week up.`)}`;
  }
  return `${learned} ${say('Tu peso se mantiene estable.', 'Your weight is holding steady.')}`;
}

/** How sure the learned estimate is, by how much it stands on. */
function confidenceOf(intakeDays: number, span: number, points: number): number {
  const share = (have: number, all: number) => clamp(have / all, 0, 1);
  const shares = [
    share(intakeDays - LEAST_INTAKE_DAYS, WINDOW_DAYS - LEAST_INTAKE_DAYS),
    share(span - LEAST_SPAN, WINDOW_DAYS - LEAST_SPAN),
    share(points - 2, 6),
  ];
  return round(clamp(0.3 + 0.55 * mean(shares)!, 0, 0.85), 2);
}

/** Today's energy: what is spent, less or more as the goal asks, never less than is safe. */
function budgetOf({ tdee, bmr, goal }: MetabolicEstimate, sex: UserProfile['sex'], isTired: boolean) {
  if (goal === 'gain') return round(tdee * 1.12);
  if (goal === 'maintain') return tdee;
  const budget = Math.max(bmr, sex === 'f' ? 1200 : 1500, round(tdee * 0.85));
  // After a bad night people are hungrier, so a tired person may eat a little more.
  return isTired ? Math.min(tdee, round(budget * 1.06)) : budget;
}

/**
 * What this person spends in a day, learned from what they ate and how their weight moved. While too little is known of
 * that, it rests on their measured activity, and without any on a formula.
 */
export function metabolicBrain({
  profile,
  healthDaily,
  weightLog,
  intakeByDay,
  readinessScore: readiness = 0,
  today = dayKey(),
  isEN = false,
}: MetabolicInput): MetabolicEstimate {
  const bmr = computeBMR(profile ?? {});
  const estimate: MetabolicEstimate = {
    available: false,
    tdee: 0,
    method: 'formula',
    confidence: 0,
    bmr: 0,
    formulaTdee: 0,
    empiricalTdee: null,
    measuredActivityTdee: null,
    weightTrendKgPerWeek: null,
    avgIntake: null,
    todayBudget: 0,
    goal: GOALS[profile?.primaryGoal ?? ''] ?? 'maintain',
    signalsUsed: [],
    note: isEN
      ? 'Add your height, weight, age and sex and I will learn your real metabolism from your data.'
      : 'Pon tu altura, peso, edad y sexo y aprenderé tu metabolismo real con tus datos.',
  };
  if (bmr <= 0) return estimate;

  const window = lastDays(today, WINDOW_DAYS);
  const known = (read: (day: DayKey) => number | undefined) =>
    window.map((day) => measured(read(day))).filter(Boolean);
  const active = known((day) => healthDaily?.[day]?.activeKcal);
  const eaten = known((day) => intakeByDay?.[day]);
  const points = weightPoints(weightLog ?? [], today);
  const places = points.map(({ x }) => x);
  const span = points.length > 1 ? Math.max(...places) - Math.min(...places) : 0;
  const slope = points.length > 1 ? linRegSlope(points) : null;

  const formulaTdee = maintenanceTDEE(bmr, profile?.jobActivity);
  const measuredTdee = active.length >= LEAST_ACTIVE_DAYS ? round(bmr * 1.2 + mean(active)!) : null;
  const avgIntake = mean(eaten);
  const spent =
    slope !== null && avgIntake !== null && eaten.length >= LEAST_INTAKE_DAYS && span >= LEAST_SPAN
      ? avgIntake - slope * KCAL_PER_KG
      : 0;
  // Nobody spends less than at rest: not everything that was eaten has been written down.
  const learned = spent >= bmr ? round(Math.min(spent, 1.6 * formulaTdee)) : null;
  const sure = learned === null ? 0 : confidenceOf(eaten.length, span, points.length);

  const chosen = ((): Pick<MetabolicEstimate, 'method' | 'tdee' | 'confidence' | 'signalsUsed'> => {
    const other = measuredTdee ?? formulaTdee;
    const activity: MetabolicSignal[] = measuredTdee === null ? [] : ['activity'];
    if (learned !== null && sure >= LEAST_CONFIDENCE) {
      const tdee = round(learned * sure + other * (1 - sure));
      return { method: 'empirical', tdee, confidence: sure, signalsUsed: ['weight', 'intake', ...activity] };
    }
    return measuredTdee === null
      ? { method: 'formula', tdee: other, confidence: 0.15, signalsUsed: [] }
      : {
          method: 'measured-activity',
          tdee: other,
          confidence: round(Math.min(0.6, 0.2 + 0.05 * active.length), 2),
          signalsUsed: activity,
        };
  })();

  const whole: MetabolicEstimate = {
    ...estimate,
    ...chosen,
    available: true,
    bmr,
    formulaTdee,
    empiricalTdee: learned,
    measuredActivityTdee: measuredTdee,
    weightTrendKgPerWeek: slope === null ? null : round(slope * 7, 2),
    avgIntake: avgIntake === null ? null : round(avgIntake),
  };
  const isTired = readiness > 0 && readiness < 40;
  return {
    ...whole,
    todayBudget: budgetOf(whole, profile?.sex, isTired),
    signalsUsed: isTired && whole.goal === 'lose' ? [...whole.signalsUsed, 'readiness'] : whole.signalsUsed,
    note: noteOf(whole, profile?.units, isEN),
  };
}

/** The same from the user's records. Today isn't over yet, so what was eaten counts until yesterday. */
export function metabolismOf(
  foodLog: FoodLog,
  meals: WeeklyMealPlan,
  input: Omit<MetabolicInput, 'intakeByDay'>,
): MetabolicEstimate {
  const days = lastDays(addDays(input.today ?? dayKey(), -1), WINDOW_DAYS);
  const eaten = days.map((day): [DayKey, number] => [day, foodDay(foodLog, meals, day).totals.kcal]);
  return metabolicBrain({ ...input, intakeByDay: Object.fromEntries(eaten) });
}
