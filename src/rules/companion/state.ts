import { clamp, own, readNumber, recordOr, round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { rank } from '#/core/stats';
import { ACTION_XP, ACTIVE_DAY_XP, KIND_XP_BONUS } from '#/data/companion/experience';
import { type CompanionMood, MAX_STAGE_INDEX, STAGES } from '#/data/companion/stages';
import { AT_YOUR_PACE, JUST_BORN, type LifePart, REASONS } from '#/data/companion/words';
import type { Pair } from '#/i18n/pick';
import type { LifeScore } from '#/rules/today/lifeScore';
import { type ActivityLogEntry, dayOfActivity } from '#/rules/today/record';

const STREAK_XP = 6;
const XP_PER_LEVEL = 80;

export type CompanionState = {
  stageIndex: number;
  mood: CompanionMood;
  xp: number;
  /** 0 at the last stage. */
  xpToNext: number;
  /** From this stage to the next, 0 to 1. */
  share: number;
  level: number;
  streak: number;
  todayActions: number;
  /** One or two, why it feels as it does. */
  reasons: Required<Pair>[];
};

/** What the log adds up to, whatever the day. */
const earned = rememberFor((log: readonly ActivityLogEntry[]) => {
  const days = new Set<string>();
  let bonus = 0;
  for (const entry of log) {
    const day = dayOfActivity(entry);
    if (!day) continue;
    days.add(day);
    bonus += own(KIND_XP_BONUS, entry.kind) ?? 0;
  }
  return { count: log.length, days: days.size, bonus };
});

function moodOf({ available, score }: LifeScore): CompanionMood {
  if (!available || score === null) return 'tierno';
  if (score >= 78) return 'radiante';
  if (score >= 60) return 'animado';
  return score >= 40 ? 'sereno' : 'descansando';
}

const MOST_REASONS = 2;
/** From so many days in a row on, a streak is one. */
const STREAK_FROM = 2;

function reasonsOf({ available, parts }: LifeScore, hasData: boolean, streak: number): Required<Pair>[] {
  if (!hasData) return [JUST_BORN];
  const known = available ? parts : [];
  const good = rank(
    known.filter(({ value }) => value >= 0.65),
    ({ value }) => value,
  ).map(({ key }) => REASONS[key as LifePart].good);
  const weakest = rank(
    // Who is on a streak needn't be asked for a habit.
    known.filter(({ key, value }) => value < 0.4 && !(key === 'habits' && streak >= STREAK_FROM)),
    ({ value }) => -value,
  )[0];
  const reasons = [
    ...good.slice(0, MOST_REASONS),
    ...(weakest ? [REASONS[weakest.key as LifePart].care] : []),
  ];
  return reasons.length ? reasons.slice(0, MOST_REASONS) : [AT_YOUR_PACE];
}

/** How Vazu is: it grows with everything that is done, and never falls back to an earlier stage. */
export function petState(
  log: readonly ActivityLogEntry[],
  {
    streak,
    todayActions,
    lifeScore,
    maxStageIndex = 0,
    maxXp = 0,
  }: {
    streak: number;
    todayActions: number;
    lifeScore: LifeScore;
    /** The highest stage it has ever reached. */
    maxStageIndex?: number;
    /** The most experience it has ever had: the log forgets its oldest entries. */
    maxXp?: number;
  },
): CompanionState {
  const { count, days, bonus } = earned(log);
  const reached = clamp(round(maxStageIndex), 0, MAX_STAGE_INDEX);
  const xp = Math.max(
    ACTION_XP * count + bonus + STREAK_XP * streak + ACTIVE_DAY_XP * days,
    STAGES[reached]!.xp,
    maxXp,
  );
  const stageIndex = STAGES.findLastIndex((stage) => stage.xp <= xp);
  const [from, next] = [STAGES[stageIndex]!.xp, STAGES[stageIndex + 1]?.xp];
  return {
    stageIndex,
    xp,
    streak,
    todayActions,
    mood: moodOf(lifeScore),
    xpToNext: next === undefined ? 0 : next - xp,
    share: next === undefined ? 1 : (xp - from) / (next - from),
    level: 1 + Math.floor(xp / XP_PER_LEVEL),
    reasons: reasonsOf(lifeScore, lifeScore.available || count > 0, streak),
  };
}

/** The highest that it ever was. A stage counts by its key, for stages may be added between others. */
export type Highest = { maxStageIndex: number; maxStageKey: string; maxXp: number };

export const highestOf = (index: number, xp: number): Highest => {
  const maxStageIndex = clamp(round(index), 0, MAX_STAGE_INDEX);
  return { maxStageIndex, maxStageKey: STAGES[maxStageIndex]!.key, maxXp: Math.max(0, xp) };
};

export function readHighest(stored: unknown): Highest {
  const record = recordOr(stored);
  const named = STAGES.findIndex(({ key }) => key === record.maxStageKey);
  return highestOf(
    named >= 0 ? named : (readNumber(record.maxStageIndex) ?? 0),
    readNumber(record.maxXp) ?? 0,
  );
}
