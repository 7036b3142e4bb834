import { addDays, type DayKey, dayKey, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { groupedBy, rememberFor } from '#/core/remember';
import { mean } from '#/core/stats';
import { emojiOf, type MoodEntry } from './record';
import { normalizeTags } from './tags';

type Moods = readonly MoodEntry[];

const byDay = groupedBy(({ date }: MoodEntry) => date);

/** The days on which a mood or a note was left, the newest first. */
export const moodDays = (moods: Moods): DayKey[] => [...byDay(moods).keys()].sort().reverse();

/** What was noted on a day, in the order of writing. */
export const moodsOn = (moods: Moods, day: DayKey): readonly MoodEntry[] => byDay(moods).get(day) ?? [];

/**
 * The mood of a day. Old days may hold several: the last one tells how the day ended, the best one how it was at
 * its best.
 */
export function moodOn(moods: Moods, day: DayKey, which: 'last' | 'best' = 'last'): MoodEntry | null {
  const felt = moodsOn(moods, day).filter(({ score }) => score !== undefined);
  if (which === 'last') return felt.at(-1) ?? null;
  return felt.reduce<MoodEntry | null>(
    (best, next) => (best && best.score! >= next.score! ? best : next),
    null,
  );
}

/** Whether somebody feels bad: on such a day nobody asks for a streak, a workout or anything new. */
export const isBadMood = (score: number | null | undefined): boolean => (score ?? 3) <= 2;

/** Until then a bad evening still counts, if nothing was noted since. */
const NOON = 12;

/** How somebody feels now, as far as they have told. Grief doesn't end at midnight. */
export function moodNow(moods: Moods, now: Date): number | null {
  const today = dayKey(now);
  const score = moodOn(moods, today)?.score ?? null;
  if (score !== null || now.getHours() >= NOON) return score;
  const lastNight = moodOn(moods, addDays(today, -1))?.score ?? null;
  return isBadMood(lastNight) ? lastNight : null;
}

/** The moods of these days, one for each day that has any: what every average is made of. */
export const scoresOn = (moods: Moods, days: readonly DayKey[]): number[] =>
  days.flatMap((day) => moodOn(moods, day)?.score ?? []);

/** The energy noted on a day, 1 to 5. */
export const energyOn = (moods: Moods, day: DayKey): number | null =>
  moodsOn(moods, day).findLast(({ energy }) => energy !== undefined)?.energy ?? null;

/** All that was noted on a day, as one entry. */
export function wholeMood(moods: Moods, day: DayKey): MoodEntry {
  const known = moodsOn(moods, day);
  const notes = new Set(known.map(({ note }) => note).filter(Boolean));
  return {
    ...Object.assign({ date: day, emoji: '' }, ...known),
    note: [...notes].join('\n'),
    tags: normalizeTags(known.flatMap((entry) => entry.tags)),
  };
}

/**
 * The list with something new said about a day. A day has one entry: a face keeps its note, tags and energy, and the
 * energy its face.
 */
export function withMood(
  moods: Moods,
  day: DayKey,
  { score, energy, tags }: { score?: number; energy?: number; tags?: readonly string[] },
): MoodEntry[] {
  const known = moodsOn(moods, day);
  const before = wholeMood(moods, day);
  return [
    ...moods.filter((entry) => !known.includes(entry)),
    {
      ...before,
      ...(score && { score, emoji: emojiOf(score) }),
      ...(energy && { energy }),
      tags: normalizeTags([...before.tags, ...(tags ?? [])]),
    },
  ];
}

/** The same, but note and tags replace the old ones: for a screen that showed all of them. */
export function withWholeMood(
  moods: Moods,
  day: DayKey,
  { score, note, tags }: { score?: number; note: string; tags: readonly string[] },
): MoodEntry[] {
  const next = withMood(moods, day, { score });
  const entry = next.pop()!;
  return [...next, { ...entry, note: note.trim(), tags: normalizeTags(tags) }];
}

export type MoodTrend = 'up' | 'flat' | 'down';

const WEEK = 7;
/** By how much the mean of a week has to move before it counts as a change. */
const CHANGE = 0.4;
/** The moods of one week are few, and have to differ by more. */
const EARLY_CHANGE = 0.6;

/** Where the mean has gone, if it has moved by as much as `least`; null where there is no mood before or after. */
function trendFrom(before: readonly number[], after: readonly number[], least: number): MoodTrend | null {
  const [was, is] = [mean(before), mean(after)];
  if (was === null || is === null) return null;
  const change = round(is - was, 6);
  return Math.abs(change) < least ? 'flat' : change > 0 ? 'up' : 'down';
}

/** Whether the seven days up to `until` were better than the seven before them; null where either has no mood. */
export function weekTrend(moods: Moods, until: DayKey = dayKey()): MoodTrend | null {
  const days = lastDays(until, 2 * WEEK);
  return trendFrom(scoresOn(moods, days.slice(0, WEEK)), scoresOn(moods, days.slice(WEEK)), CHANGE);
}

/** A trend that the newest mood speaks against isn't told: after 4, 1, 2 and 4 nobody is going down. */
export function unlessOver(trend: MoodTrend | null, before: readonly number[], newest = 0): MoodTrend | null {
  const was = mean(before) ?? 0;
  const isOver = (trend === 'down' && newest >= was) || (trend === 'up' && newest <= was);
  return isOver ? null : trend;
}

/** How much better the newer half of some moods is than the older one. */
export const changeWithin = (felt: readonly number[]): number => {
  const half = Math.floor(felt.length / 2);
  return round((mean(felt.slice(half)) ?? 0) - (mean(felt.slice(0, half)) ?? 0), 6);
};

/**
 * The same for who sees the faces beside it; null where the week itself tells more. After 2, 2, 3 and 5 nobody is going down,
 * though the week before was better.
 */
export function weekTrendShown(moods: Moods, until: DayKey = dayKey()): MoodTrend | null {
  const days = lastDays(until, 2 * WEEK);
  const [before, after] = [scoresOn(moods, days.slice(0, WEEK)), scoresOn(moods, days.slice(WEEK))];
  const trend = unlessOver(trendFrom(before, after, CHANGE), before, after.at(-1));
  const within = changeWithin(after);
  const own = Math.abs(within) < EARLY_CHANGE ? 'flat' : within > 0 ? 'up' : 'down';
  const isOther = own !== 'flat' && own !== trend;
  return trend && isOther && Math.abs(within) > Math.abs(mean(after)! - mean(before)!) ? null : trend;
}

/** The days with a mood, oldest first, as one score each. */
const scores = rememberFor((moods: Moods): readonly { day: DayKey; score: number }[] =>
  [...byDay(moods).keys()].sort().flatMap((day) => {
    const score = moodOn(moods, day)?.score;
    return score === undefined ? [] : [{ day, score }];
  }),
);

/** Each day with a mood, at its best. */
export const bestMoods = rememberFor(
  (moods: Moods): ReadonlyMap<DayKey, number> =>
    new Map(
      [...byDay(moods).keys()].flatMap((day) => {
        const score = moodOn(moods, day, 'best')?.score;
        return score === undefined ? [] : [[day, score] as const];
      }),
    ),
);

const LOW_DAYS = 14;
const LOW_TOLD = 10;

/** Two weeks of bad days are more than a bad patch: a doctor should know of them. */
export function isLowForLong(moods: Moods, today: DayKey = dayKey()): boolean {
  const told = scoresOn(moods, lastDays(today, LOW_DAYS));
  return told.length >= LOW_TOLD && mean(told)! <= 2;
}

/** How many days with a mood the app needs to know what is usual for somebody. */
export const FIRST_DAYS = 14;

/** How somebody has been up to the newest mood: the mean of the last three, and how its week compares with the one before. */
export function recentMoods(moods: Moods): {
  newest: DayKey | null;
  average: number | null;
  trend: MoodTrend | null;
  count: number;
} {
  const all = scores(moods);
  const newest = all.at(-1)?.day ?? null;
  const felt = all.slice(-6).map(({ score }) => score);
  const [before, after] = [felt.slice(-6, -3), felt.slice(-3)];
  return {
    newest,
    average: mean(after),
    trend:
      newest === null
        ? null
        : (weekTrendShown(moods, newest) ??
          unlessOver(trendFrom(before, after, EARLY_CHANGE), before, after.at(-1))),
    count: all.length,
  };
}
