import { addDays, type DayKey, dayKey, lastDays } from '#/core/days';
import { clamp, round } from '#/core/read';
import { rememberNamed } from '#/core/remember';
import { mean } from '#/core/stats';
import { moodOn } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import type { Limits } from '#/rules/profile/safety';
import { measured } from './day';
import { type BodyRecords, hoursAsleep, minutesAsleep } from './lastNight';
import type { HealthDay } from './record';
import { roughCount, roughSleep } from './rough';
import { againstUsual, dayLoad, durationScore, usualLoad, weightedScore } from './scoring';
import { calibrationState, mergedSleepDays } from './statistics';

export const DAY_WEIGHTS = { sleep: 0.34, activity: 0.26, mood: 0.26, restHR: 0.14 } as const;
export type DayPart = keyof typeof DAY_WEIGHTS;
export type DayScoreLabel = 'genial' | 'bien' | 'flojo';

/** How the day goes for the body and the mind, 0 to 100. */
export type DayScore = {
  score: number;
  label: DayScoreLabel;
  /** What it is made of, the largest contribution first. */
  breakdown: {
    key: DayPart;
    contributo: number;
    note: string;
    /** A medicine keeps it from counting in full: nothing is wrong with it. */
    isHeld?: true;
  }[];
};

export type DayScoreInput = BodyRecords & {
  mood?: readonly MoodEntry[] | null;
  today?: DayKey;
  isEN?: boolean;
  medsAffectingHR?: readonly string[];
  /**
   * Movement doesn't count for those whom nobody should urge to more of it; beta blockers may also stand among the
   * medicines.
   */
  limits?: Partial<Limits>;
};

const IDEAL_SLEEP = 450;
/** Minutes by which two accounts of one night may differ. */
const SAME_NIGHT = 5;
const STEPS_GOAL = 8000;
const ACTIVE_KCAL_GOAL = 400;
/** So many times the usual load are too much of a good thing. */
const OVERLOAD = 1.5;
const PULSE_ON_BETA_BLOCKERS = 0.6;

/** The first score of each band: "genial" and "bien". */
export const [BAND_GREAT, BAND_LOW] = [72, 45];

export function bandOf(score: number): DayScoreLabel {
  if (score >= BAND_GREAT) return 'genial';
  return score < BAND_LOW ? 'flojo' : 'bien';
}

type Movement = { steps: number | null; activeKcal: number | null };

/** How far the day's movement went towards its goals, 0 to 1. Far more than the usual load costs a little. */
function activitySub({ steps, activeKcal }: Movement, load: number, usual: number | null): number | null {
  const share = (amount: number | null, goal: number) =>
    amount === null ? [] : [clamp(amount / goal, 0, 1)];
  const moved = mean([...share(steps, STEPS_GOAL), ...share(activeKcal, ACTIVE_KCAL_GOAL)]);
  const ratio = usual ? load / usual : 0;
  if (moved === null || ratio <= OVERLOAD) return moved;
  return Math.min(moved, 1 - 0.15 * Math.min(1, (ratio - OVERLOAD) / OVERLOAD));
}

/** What each part says of itself. */
function noteOf(
  key: DayPart,
  {
    asleep,
    isWatched,
    steps,
    activeKcal,
    pulse,
    isHeld,
    felt,
  }: Movement & { asleep: number; isWatched: boolean; pulse: number; isHeld: boolean; felt: number },
  en: boolean,
): string {
  const say = (es: string, english: string) => (en ? english : es);
  if (key === 'sleep') {
    const slept = `~${roughSleep(asleep, en ? 'en' : 'es')} ${say('de sueño', 'sleep')}`;
    return isWatched ? `${slept}, ${say('según tu reloj', 'says your watch')}` : slept;
  }
  if (key === 'activity') {
    if (steps) return `~${roughCount(steps, en ? 'en' : 'es')} ${say('pasos hoy', 'steps today')}`;
    if (activeKcal) return `~${round(activeKcal)} ${say('kcal activas hoy', 'active kcal today')}`;
    return say('aún sin movimiento', 'no movement logged yet');
  }
  if (key === 'restHR') {
    if (isHeld) return say('pulso frenado por tu medicina', 'resting pulse slowed by your medicine');
    if (pulse >= 0.85) return say('pulso en reposo normal', 'resting pulse normal');
    return pulse >= 0.5
      ? say('pulso un poco alto', 'resting pulse a touch high')
      : say('pulso en reposo elevado', 'resting pulse elevated');
  }
  if (felt >= 4) return say('ánimo alto', 'mood high');
  if (felt >= 3) return say('ánimo estable', 'mood steady');
  return felt >= 2 ? say('ánimo bajo', 'mood low') : say('ánimo muy bajo', 'mood very low');
}

type Known = BodyRecords & {
  mood: readonly MoodEntry[];
  today: DayKey;
  onBetaBlockers: boolean;
  mustNotMoveMore: boolean;
  en: boolean;
};

const reckon = rememberNamed(
  ({
    healthDaily,
    healthLive,
    sleep,
    mood,
    today,
    onBetaBlockers,
    mustNotMoveMore,
    en,
  }: Known): DayScore | null => {
    const nights = mergedSleepDays({ healthDaily, sleep });
    if (!calibrationState(nights).ready) return null;

    const before = (days: number) =>
      lastDays(addDays(today, -1), days).map((day): HealthDay | undefined => healthDaily?.[day]);
    const now = healthLive ?? healthDaily?.[today];
    const lastWeeks = before(21);
    // The store says 0 steps after a morning in bed, and also where it may not share steps at all. Only where the last
    // weeks have steps it is the former.
    const moved = (field: 'steps' | 'activeKcal'): number | null =>
      measured(now?.[field]) || (healthLive && lastWeeks.some((day) => measured(day?.[field])) ? 0 : null);
    const movement = { steps: moved('steps'), activeKcal: moved('activeKcal') };

    const asleep = minutesAsleep({ healthDaily, healthLive, sleep }, today);
    const rate = measured(healthLive?.restHR) || measured(healthDaily?.[today]?.restHR);
    const rates = before(30)
      .map((day) => measured(day?.restHR))
      .filter(Boolean);
    const pulse = againstUsual(rate, rates, 'above');
    const felt = moodOn(mood, today, 'last')?.score ?? null;

    const isHeld = onBetaBlockers && pulse !== null && pulse > PULSE_ON_BETA_BLOCKERS;
    const subs = {
      sleep: asleep ? durationScore(asleep, IDEAL_SLEEP) : null,
      activity: mustNotMoveMore
        ? null
        : activitySub(movement, dayLoad(now as HealthDay | undefined), usualLoad(lastWeeks)),
      mood: felt === null ? null : clamp((felt - 1) / 4, 0, 1),
      restHR: isHeld ? PULSE_ON_BETA_BLOCKERS : pulse,
    };
    const scored = weightedScore(DAY_WEIGHTS, subs);
    if (!scored) return null;
    // The score believes the device. Where its user wrote down another night, as every page tells it, the words say whose
    // hours these are.
    const written = (hoursAsleep({ sleep }, today) ?? 0) * 60;
    const isWatched = written > 0 && Math.abs(written - asleep) > SAME_NIGHT;
    const facts = { ...movement, asleep, isWatched, pulse: subs.restHR ?? 0, isHeld, felt: felt ?? 0 };
    return {
      score: scored.score,
      label: bandOf(scored.score),
      breakdown: scored.parts
        .map(({ key, points }) => ({
          key,
          contributo: round(points),
          note: noteOf(key, facts, en),
          ...(isHeld && key === 'restHR' && { isHeld }),
        }))
        .sort((a, b) => b.contributo - a.contributo),
    };
  },
);

const NO_MOODS: readonly MoodEntry[] = [];

/** The score of a day; null while too few nights are known, or nothing of the day. */
export const todayScore = ({
  healthDaily,
  healthLive,
  sleep,
  mood,
  today = dayKey(),
  isEN = false,
  medsAffectingHR,
  limits,
}: DayScoreInput): DayScore | null =>
  reckon({
    healthDaily,
    healthLive,
    sleep,
    mood: mood ?? NO_MOODS,
    today,
    onBetaBlockers: medsAffectingHR?.includes('betaBlocker') || limits?.takesBetaBlockers || false,
    mustNotMoveMore: limits?.mustNotMoveMore ?? false,
    en: isEN,
  });
