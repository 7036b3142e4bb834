import { type DayKey, dayKey, isDayKey, MINUTE } from '#/core/days';
import { oneOf, recordOr } from '#/core/read';
import { BAND_GREAT, BAND_LOW, type DayPart, type DayScore, type DayScoreLabel } from './dayScore';
import { DAY_SCORE_KEYS } from './labels';

// Once an evening somebody hears that their day has moved into another band. A score that wavers around an edge, or
// that was made of other signals than the day before, says nothing.

/** So many points beyond an edge count as past it. */
export const BAND_MARGIN = 3;
export const [EVAL_START_HOUR, EVAL_END_HOUR] = [18, 21];
export const PUSH_DELAY_MS = 15 * MINUTE;
export const NUDGE_KIND = 'bienestar-progress';

const RANK: Readonly<Record<DayScoreLabel, number>> = { flojo: 0, bien: 1, genial: 2 };

type Parts = Partial<Record<DayPart, number>>;
export type BandSlot = { day: DayKey; band: DayScoreLabel; parts: Parts };

export type ScoreNudgeMemo = {
  /** What the current day is compared with. */
  prev: BandSlot | null;
  /** The latest day that was looked at. */
  cur: BandSlot | null;
  pushedDay: DayKey | null;
};

export type ScoreNudgePlan = {
  /** Say something; or only remember; or neither. */
  action: 'none' | 'record' | 'push';
  reason: string;
  memo: ScoreNudgeMemo;
  band: DayScoreLabel | null;
  prevBand: DayScoreLabel | null;
  dir: 'up' | 'down' | null;
  score: number | null;
  why: { key: DayPart; note: string; delta: number | null } | null;
  whenMs: number | null;
};

function readSlot(value: unknown): BandSlot | null {
  const { day, band, parts } = recordOr(value);
  const known = oneOf(band, DAY_SCORE_KEYS, null);
  return typeof day === 'string' && known ? { day, band: known, parts: recordOr(parts) as Parts } : null;
}

export const readNudgeMemo = (value: unknown): ScoreNudgeMemo => {
  const { prev, cur, pushedDay } = recordOr(value);
  return { prev: readSlot(prev), cur: readSlot(cur), pushedDay: isDayKey(pushedDay) ? pushedDay : null };
};

export function inEvalWindow(now: Date): boolean {
  const hour = now.getHours();
  return hour >= EVAL_START_HOUR && hour < EVAL_END_HOUR;
}

type Breakdown = DayScore['breakdown'];

const partsOf = (breakdown: Breakdown): Parts =>
  Object.fromEntries(breakdown.map(({ key, contributo }) => [key, contributo]));

/** Whether a score has left its band for good, and not just touched the edge of the next one. */
function bandConfirmed(score: number, band: DayScoreLabel, before: DayScoreLabel | undefined): boolean {
  if (!before || band === before) return false;
  const isUp = RANK[band] > RANK[before];
  if (isUp) return score >= (band === 'genial' ? BAND_GREAT : BAND_LOW) + BAND_MARGIN;
  return score <= (band === 'flojo' ? BAND_LOW : BAND_GREAT) - 1 - BAND_MARGIN;
}

/** The part that moved the score most in this direction; the largest or the smallest one where none did. */
function whyOf(parts: Breakdown, before: Parts, dir: 'up' | 'down'): ScoreNudgePlan['why'] {
  const moved = parts
    .map(({ key, note, contributo }) => ({ key, note, delta: contributo - (before[key] ?? Number.NaN) }))
    .filter(({ delta }) => (dir === 'down' ? delta < 0 : delta > 0))
    .sort((a, b) => Math.abs(b.delta) - Math.abs(a.delta));
  if (moved[0]) return moved[0];
  const sorted = [...parts].sort((a, b) => b.contributo - a.contributo);
  const one = sorted.at(dir === 'down' ? -1 : 0);
  return one ? { key: one.key, note: one.note, delta: null } : null;
}

const signature = (parts: Parts): string => Object.keys(parts).sort().join('|');

export function planScoreBandNudge({
  scoreObj,
  memo,
  now,
}: {
  scoreObj: DayScore | null;
  memo: ScoreNudgeMemo;
  now: Date;
}): ScoreNudgePlan {
  const nothing = { band: null, prevBand: null, dir: null, score: null, why: null, whenMs: null };
  const none = (reason: string): ScoreNudgePlan => ({ action: 'none', reason, memo, ...nothing });
  if (!inEvalWindow(now)) return none('outside-window');
  if (!scoreObj) return none('no-score');

  const { score, breakdown, label: band } = scoreObj;
  const [today, parts] = [dayKey(now), partsOf(breakdown)];
  // What yesterday ended with stays the measure for all of today.
  const prev = memo.cur && memo.cur.day !== today ? memo.cur : memo.prev;
  const isConfirmed = bandConfirmed(score, band, prev?.band);
  const next: ScoreNudgeMemo = {
    prev,
    cur: { day: today, band: prev && !isConfirmed ? prev.band : band, parts },
    pushedDay: memo.pushedDay,
  };
  const record = (reason: string): ScoreNudgePlan => ({
    action: 'record',
    reason,
    memo: next,
    ...nothing,
    score,
    band,
    prevBand: prev?.band ?? null,
  });
  if (!prev) return record('first-band');
  if (signature(parts) !== signature(prev.parts)) return record('signals-changed');
  if (!isConfirmed) return record(band === prev.band ? 'same-band' : 'not-confirmed');
  if (memo.pushedDay === today) return record('already-pushed');
  const dir = RANK[band] > RANK[prev.band] ? 'up' : 'down';
  return {
    action: 'push',
    reason: 'band-changed',
    band,
    prevBand: prev.band,
    dir,
    score,
    memo: { ...next, pushedDay: today },
    why: whyOf(breakdown, prev.parts, dir),
    whenMs: now.getTime() + PUSH_DELAY_MS,
  };
}
