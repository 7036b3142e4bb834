import { addDays, type DayKey } from '#/core/days';
import { clamp } from '#/core/read';
import { remember } from '#/core/remember';
import { median } from '#/core/stats';
import { ADULT } from '#/rules/profile/health';
import { measured } from './day';
import type { HealthDay, HealthDays } from './record';
import { durationScore, weightedScore } from './scoring';
import { CAL_GATES, madScaled } from './statistics';

/** The share of a night that a stage usually takes, in percent. */
export type StageBand = { lo: number; hi: number; personal: boolean };

export type SleepScoreLabel = 'excelente' | 'bien' | 'regular' | 'flojo';

/** How good one night was, 0 to 100: its length, and its deep and REM sleep where a device knows them. */
export type SleepScore = {
  score: number;
  label: SleepScoreLabel;
  hasStages: boolean;
  /** Whether a band is this person's own. */
  personalBands: boolean;
  ideals: { deep: StageBand | null; rem: StageBand | null };
};

/** In minutes. Who still grows needs more. */
const IDEAL = { adult: 450, minor: 540 };
const STAGES = {
  deep: { centre: 18, half: 5, span: 18, whenOld: 0.5 },
  rem: { centre: 22.5, half: 2.5, span: 22, whenOld: 0.8 },
} as const;

/** Older people sleep less deeply, and that is fine. */
const ageFactor = (age: number, whenOld: number): number =>
  age ? 1 - (clamp(age - 20, 0, 45) / 45) * (1 - whenOld) : 1;

type Shares = readonly (number | null)[];

function bandOf(stage: keyof typeof STAGES, age: number, before: Shares): StageBand & { span: number } {
  const { centre, half, span, whenOld } = STAGES[stage];
  const known = before.filter((share) => share !== null && share > 0) as number[];
  const [middle, spread] =
    known.length < CAL_GATES.baseline ? [null, null] : [median(known), madScaled(known)];
  if (middle === null || spread === null) {
    const ideal = centre * ageFactor(age, whenOld);
    return { lo: ideal - half, hi: ideal + half, span, personal: false };
  }
  const own = Math.max(1.2 * spread, half);
  return { lo: middle - own, hi: middle + own, span: Math.max(span, 2 * own), personal: true };
}

const bandSub = (share: number, { lo, hi, span }: StageBand & { span: number }): number =>
  clamp(1 - Math.max(0, lo - share, share - hi) / span, 0, 1);

function labelOf(score: number): SleepScoreLabel {
  if (score >= 80) return 'excelente';
  if (score >= 60) return 'bien';
  return score >= 40 ? 'regular' : 'flojo';
}

export function sleepScore({
  sleepMin,
  deepMin,
  remMin,
  profile,
  deepPctBaseline = [],
  remPctBaseline = [],
}: {
  sleepMin?: number;
  deepMin?: number;
  remMin?: number;
  profile?: { age?: number } | null;
  deepPctBaseline?: Shares;
  remPctBaseline?: Shares;
}): SleepScore | null {
  const asleep = measured(sleepMin);
  if (!asleep) return null;
  const age = measured(profile?.age);
  const judge = (stage: keyof typeof STAGES, minutes: number | undefined, before: Shares) => {
    if (!measured(minutes)) return null;
    const band = bandOf(stage, age, before);
    return { band, sub: bandSub((measured(minutes) / asleep) * 100, band) };
  };
  const deep = judge('deep', deepMin, deepPctBaseline);
  const rem = judge('rem', remMin, remPctBaseline);
  const { score } = weightedScore(
    { duration: 0.5, deep: 0.25, rem: 0.25 },
    {
      duration: durationScore(asleep, age && age < ADULT ? IDEAL.minor : IDEAL.adult),
      deep: deep?.sub ?? null,
      rem: rem?.sub ?? null,
    },
  )!;
  const told = (judged: typeof deep): StageBand | null =>
    judged && { lo: judged.band.lo, hi: judged.band.hi, personal: judged.band.personal };
  return {
    score,
    label: labelOf(score),
    hasStages: Boolean(deep ?? rem),
    personalBands: Boolean(deep?.band.personal || rem?.band.personal),
    ideals: { deep: told(deep), rem: told(rem) },
  };
}

export type ScoredNight = SleepScore & {
  dateISO: DayKey;
  sleepMin: number;
  deepPct: number | null;
  remPct: number | null;
};

const shareOf = (day: HealthDay, field: 'sleepDeep' | 'sleepRem'): number | null => {
  const [stage, all] = [measured(day[field]), measured(day.sleepMin)];
  return stage && all ? (stage / all) * 100 : null;
};

/** The last night that a device measured, against all before it; null when it lies more than a week back. */
export const lastNightScore = remember(
  (healthDaily: HealthDays, age: number | undefined, today: DayKey): ScoredNight | null => {
    const nights = Object.keys(healthDaily)
      .filter((day) => measured(healthDaily[day]?.sleepMin) && day <= today)
      .sort();
    const dateISO = nights.pop();
    if (!dateISO || dateISO < addDays(today, -7)) return null;
    const night = healthDaily[dateISO]!;
    const before = (field: 'sleepDeep' | 'sleepRem') =>
      nights.map((day) => shareOf(healthDaily[day]!, field));
    const scored = sleepScore({
      sleepMin: night.sleepMin,
      deepMin: night.sleepDeep,
      remMin: night.sleepRem,
      profile: { age },
      deepPctBaseline: before('sleepDeep'),
      remPctBaseline: before('sleepRem'),
    });
    return (
      scored && {
        ...scored,
        dateISO,
        sleepMin: measured(night.sleepMin),
        deepPct: shareOf(night, 'sleepDeep'),
        remPct: shareOf(night, 'sleepRem'),
      }
    );
  },
);
