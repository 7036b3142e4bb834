import { clamp, round } from '#/core/read';
import { capitalise } from '#/core/text';
import {
  DEFAULT_ACTION,
  DOUBTED_NIGHT,
  ESTIMATE_TIPS,
  FACTOR_ACTIONS,
  FACTOR_PHRASES,
  type ReadinessAction,
} from '#/data/health/readinessWords';
import { isEN } from '#/i18n/language';
import { listed } from '#/i18n/listed';
import { type Pair, pickText } from '#/i18n/pick';
import { measured } from './day';
import { isShortNight } from './night';
import {
  GOOD,
  isGood,
  mostAfterShortNight,
  type Readiness,
  type ReadinessFactor,
  restedBy,
  weakestOf,
} from './readiness';
import { durationScore, weightedScore } from './scoring';

/** Between seven and eight hours are enough for most. */
const USUAL_NEED = 450;

/** An energy of four or five. */
const LIVELY = 4;

/** A bad night of ten hours has rested somebody as little as one of eight, and a good one has rested them. */
function restedIn(minutes: number, isNightBad: boolean): number {
  const byLength = durationScore(minutes, USUAL_NEED);
  if (minutes < USUAL_NEED) return isNightBad ? byLength / 2 : byLength;
  return isNightBad ? 0.5 : Math.max(GOOD, byLength);
}

/** A readiness out of what somebody said themselves, where no device knows enough. */
export type ReadinessEstimate = Readiness & { estimated: true };

export function readinessEstimate({
  sleepHours,
  isNightBad = false,
  isNightDoubted = isNightBad,
  energy,
  en = isEN(),
}: {
  sleepHours?: number | null;
  /** Whoever calls their night bad hasn't rested by its length: it counts half. */
  isNightBad?: boolean;
  /** It isn't praised, if only because it was an hour short. */
  isNightDoubted?: boolean;
  /** 1 to 5 */
  energy?: number | null;
  en?: boolean;
}): ReadinessEstimate | null {
  const [hours, felt] = [measured(sleepHours), measured(energy)];
  const scored = weightedScore(
    { sleep: 0.6, energy: 0.4 },
    {
      sleep: hours ? restedIn(hours * 60, isNightBad) : null,
      energy: felt ? (clamp(felt, 1, 5) - 1) / 4 : null,
    },
  );
  if (!scored) return null;
  const { parts } = scored;
  const isShort = isShortNight(hours * 60);
  const score = isShort ? Math.min(scored.score, mostAfterShortNight(felt >= LIVELY)) : scored.score;
  const label = restedBy(score);
  return {
    score,
    label,
    factors: parts.map(({ key, sub }) => ({ key, sub: round(sub, 2) })),
    tip: en ? ESTIMATE_TIPS[label].en : ESTIMATE_TIPS[label].es,
    ...(isNightDoubted && (label !== 'cansado' || hours * 60 >= USUAL_NEED) && { isDoubted: true }),
    estimated: true,
  };
}

export type ReadinessBand = 'green' | 'amber' | 'red' | 'gray';

const BANDS = { descansado: 'green', normal: 'amber', cansado: 'red' } as const;

/** What a card shows of a readiness. */
export type ReadinessPresentation = {
  score: number | null;
  band: ReadinessBand;
  /** At most three: what helped most, and what weighs most. */
  top3: { key: string; phrase: Pair; dir: 'good' | 'bad' }[];
  action: ReadinessAction;
  estimated: boolean;
};

export function readinessPresent(
  readiness: Readiness | ReadinessEstimate | null | undefined,
): ReadinessPresentation {
  if (!readiness) return { score: null, band: 'gray', top3: [], action: DEFAULT_ACTION, estimated: false };
  const parts = readiness.factors.filter(
    (factor): factor is Extract<ReadinessFactor, { sub: number }> => 'sub' in factor,
  );
  const sorted = [...parts].sort((a, b) => b.sub - a.sub);
  const shown = sorted.length > 3 ? [...sorted.slice(0, 2), sorted.at(-1)!] : sorted;
  const weakest = weakestOf(parts);
  return {
    score: readiness.score,
    band: BANDS[readiness.label],
    top3: shown.map((part) => {
      if (part.key === 'sleep' && readiness.isDoubted) {
        return { key: part.key, phrase: DOUBTED_NIGHT, dir: 'bad' };
      }
      const dir = isGood(part) ? 'good' : 'bad';
      return { key: part.key, phrase: FACTOR_PHRASES[part.key][dir], dir };
    }),
    action: weakest ? FACTOR_ACTIONS[weakest.key] : DEFAULT_ACTION,
    estimated: 'estimated' in readiness,
  };
}

/** What helped in one sentence, and what weighs in another: "Dormiste bien. Ayer llevaste mucha carga." */
export function factorsInWords(factors: ReadinessPresentation['top3']): string {
  const sentence = (dir: 'good' | 'bad') => {
    const clauses = factors.filter((factor) => factor.dir === dir).map(({ phrase }) => pickText(phrase));
    return clauses.length ? `${capitalise(listed(clauses))}.` : '';
  };
  return [sentence('good'), sentence('bad')].filter(Boolean).join(' ');
}
