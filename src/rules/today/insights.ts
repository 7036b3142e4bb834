import { DAY, readDate } from '#/core/days';
import { isRecord, listOr } from '#/core/read';
import { rank } from '#/core/stats';
import type { Insight } from './record';

/** An insight says less with every day: after a month about a third of what it did. */
const FADING_DAYS = 30;

export type RankedInsight = Insight & { effectiveSalience: number };

export function topInsights(
  insights: unknown,
  count: unknown = 3,
  nowMs: number = Date.now(),
): RankedInsight[] {
  const most = typeof count === 'number' && count >= 1 ? Math.floor(count) : 3;
  const weighed = listOr(insights)
    .filter(isRecord)
    .map((insight): RankedInsight => {
      const salience =
        typeof insight.salience === 'number' && Number.isFinite(insight.salience) ? insight.salience : 0;
      const age = Math.max(0, nowMs - (readDate(insight.createdISO)?.getTime() ?? nowMs)) / DAY;
      return { ...insight, effectiveSalience: salience * Math.exp(-age / FADING_DAYS) };
    });
  return rank(weighed, ({ effectiveSalience }) => effectiveSalience, { most });
}
