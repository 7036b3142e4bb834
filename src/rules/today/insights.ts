import { DAY, readDate } from '#/core/days';
import { numberOr } from '#/core/read';
import { rank } from '#/core/stats';
import type { Insight } from './record';

/** An insight says less with every day: after a month about a third of what it did. */
const FADING_DAYS = 30;

export type RankedInsight = Insight & { effectiveSalience: number };

export function topInsights(insights: readonly Insight[], most = 3, now: Date = new Date()): RankedInsight[] {
  const weighed = insights.map((insight): RankedInsight => {
    const made = readDate(insight.createdISO) ?? now;
    const age = Math.max(0, now.getTime() - made.getTime()) / DAY;
    return { ...insight, effectiveSalience: numberOr(insight.salience, 0) * Math.exp(-age / FADING_DAYS) };
  });
  return rank(weighed, ({ effectiveSalience }) => effectiveSalience, { most });
}
