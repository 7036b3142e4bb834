import { type DayKey, dayKey, lastDays } from '#/core/days';
import { own } from '#/core/read';
import { mean, rank } from '#/core/stats';
import {
  AREA_OF_MODULE,
  NUDGE_ORDER,
  WEEK_BEGINS,
  WEEKLY_AREAS,
  WEEKLY_CORRELATIONS,
  type WeeklyArea,
} from '#/data/companion/words';
import { pick, pickText } from '#/i18n/pick';
import { isShortNight } from '#/rules/health/night';
import { scoresOn } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import { type Limits, NO_LIMITS } from '#/rules/profile/safety';
import { type ActivityLogEntry, dayOfActivity } from '#/rules/today/record';

export type WeeklyReading = {
  highlight: string;
  gentleNudge: string;
  correlations: string[];
  daysActive: number;
  topAreas: { key: WeeklyArea; count: number }[];
};

const WINDOW = 7;
const MOST_CORRELATIONS = 3;

const byKey = <T extends { key: string; count: number }>(list: readonly T[]): T[] =>
  [...list].sort((a, b) => b.count - a.count || (a.key < b.key ? -1 : 1));

type Days = ReadonlyMap<DayKey, ReadonlySet<WeeklyArea>>;

/** Whether somebody felt worse on the days with this area than on the others: then it isn't said to help their mood. */
function feltWorseWith(area: WeeklyArea, days: Days, moods: readonly MoodEntry[], today: DayKey): boolean {
  const has = (day: DayKey) => days.get(day)?.has(area) ?? false;
  const week = lastDays(today, WINDOW);
  const [beside, without] = [week.filter(has), week.filter((day) => !has(day))].map((some) =>
    mean(scoresOn(moods, some)),
  );
  return beside != null && without != null && beside < without;
}

/** Pairs of areas that had good days together at least twice. */
function correlationsOf(days: Days, mustRest: boolean, moods: readonly MoodEntry[], today: DayKey): string[] {
  // "The days you move" are no days for somebody who has to rest.
  const pairs = Object.keys(WEEKLY_CORRELATIONS).filter((key) => !mustRest || !key.includes('cuerpo'));
  const counts = pairs.flatMap((key) => {
    const [one, other] = key.split('|') as [WeeklyArea, WeeklyArea];
    if (one === 'animo' && feltWorseWith(other, days, moods, today)) return [];
    return [{ key, count: [...days.values()].filter((areas) => areas.has(one) && areas.has(other)).length }];
  });
  return byKey(counts.filter(({ count }) => count >= 2))
    .slice(0, MOST_CORRELATIONS)
    .map(({ key }) => pickText(WEEKLY_CORRELATIONS[key]!));
}

/** What the last seven days tell: which area shone, which one wants a wink, and which go together. */
export function weeklyReading(
  log: readonly ActivityLogEntry[],
  today: DayKey = dayKey(),
  limits: Limits = NO_LIMITS,
  /** The minutes of a usual night of these days, if any is known. */
  asleep: number | null = null,
  moods: readonly MoodEntry[] = [],
): WeeklyReading {
  const { mustNotFast, mustRest, mustNotLose } = limits;
  const isSpared = mustRest || limits.mustNotMoveMore || limits.usesWheelchair || limits.hasHurtLeg;
  const window = new Set(lastDays(today, WINDOW));
  const days = new Map<DayKey, Set<WeeklyArea>>();
  const counts = new Map<WeeklyArea, number>();
  let fasts = 0;
  for (const entry of log) {
    const { module, kind } = entry;
    const day = dayOfActivity(entry);
    if (!day || !window.has(day)) continue;
    const area = own(AREA_OF_MODULE, module) ?? 'organizacion';
    // Nobody is praised for how they eat whom eating less would harm.
    if (area === 'alimentacion' && mustNotLose) continue;
    // Seven noted nights of four hours are seven entries, but no rest.
    if (area === 'descanso' && isShortNight(asleep)) continue;
    counts.set(area, (counts.get(area) ?? 0) + 1);
    const together = days.get(day) ?? new Set();
    days.set(day, together);
    // "The days you move" are those of exercise: a pill or a glass of water is no movement. A habit that was only set up isn't
    // kept yet.
    if (area === 'cuerpo' ? module === 'exercise' : kind !== 'habits.add') together.add(area);
    if (kind === 'fasting.completed') fasts++;
  }
  const areas = byKey([...counts].map(([key, count]) => ({ key, count })));
  const [first] = areas;
  // After a single day nobody can tell how a week was.
  if (!first || days.size < 2) {
    return {
      highlight: pickText(WEEK_BEGINS.highlight),
      gentleNudge: pickText(WEEK_BEGINS.nudge),
      correlations: [],
      daysActive: days.size,
      topAreas: areas.slice(0, 3),
    };
  }
  // "A short walk this week" isn't for whom a walk would harm, nor a word on food for whom eating less would harm.
  const unsaid = [isSpared && 'cuerpo', mustNotLose && 'alimentacion'];
  const nudges = NUDGE_ORDER.filter((area) => !unsaid.includes(area));
  const least = rank(nudges, (area) => -(counts.get(area) ?? 0))[0]!;
  return {
    highlight:
      first.key === 'alimentacion' && fasts >= 2 && !mustNotFast
        ? pick(
            `Completaste ${fasts} ayunos en siete días — constancia de verdad.`,
            `You completed ${fasts} fasts in seven days — real consistency.`,
          )
        : pickText(WEEKLY_AREAS[first.key].highlight),
    gentleNudge: pickText(WEEKLY_AREAS[least].nudge),
    correlations: correlationsOf(days, mustRest, moods, today),
    daysActive: days.size,
    topAreas: areas.slice(0, 3),
  };
}
