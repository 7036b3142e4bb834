import { DAY, readDate } from '#/core/days';
import { numberOr } from '#/core/read';
import { rank } from '#/core/stats';
import type { Insight } from './record';

/** An insight says less with every day: after a month about a third of what it did. */
const FADING_DAYS = 30;

export type RankedInsight = Insight & { effectiveSalience: number };

export function topInsights(
  insights: readonly Insight[],
  most = 3,
  nowMs: number = Date.now(),
): RankedInsight[] {
  const weighed = insights.map((insight): RankedInsight => {
    const age = Math.max(0, nowMs - (readDate(insight.createdISO)?.getTime() ?? nowMs)) / DAY;
    return { ...insight, effectiveSalience: numberOr(insight.salience, 0) * Math.exp(-age / FADING_DAYS) };
  });
  return rank(weighed, ({ effectiveSalience }) => effectiveSalience, { most });
}
