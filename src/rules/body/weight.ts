import { addDays, type DayKey, dayKey, dayOf } from '#/core/days';
import { isRecord, listOr, readNumber, recordOr, round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { momentText } from '#/rules/moment';
import type { UserProfile } from '#/rules/profile/record';
import { type Body, inOrder, type WeightEntry } from './record';

type Log = readonly WeightEntry[] | null | undefined;

const weightOf = (value: unknown): number | null => {
  const kg = readNumber(value);
  return kg !== null && kg > 0 ? kg : null;
};

/** The local day of a weighing; for what is no moment, the first ten characters of what it says. */
export const localDayOf = (moment: unknown): string => dayOf(moment) ?? String(moment ?? '').slice(0, 10);

/** The last valid weight of a log in its order. */
export const latestWeightKg = (log: unknown): number | null =>
  weightOf((listOr(log) as { kg?: unknown }[]).findLast((entry) => weightOf(recordOr(entry).kg))?.kg);

/** Whether an entry was weighed on a day. Ten years of them are asked at once, so few look at the calendar. */
export function weighedOn(day: DayKey): (entry: { dateISO?: unknown }) => boolean {
  // Wherever on earth it was written, the text of that day's instants begins with one of these three days.
  const near = [addDays(day, -1), day, addDays(day, 1)];
  return ({ dateISO }) => near.includes(String(dateISO).slice(0, 10)) && localDayOf(dateISO) === day;
}

/**
 * Files a weight in the place of whatever the log held for its day. It keeps two decimals: with one, somebody who
 * weighs 154 pounds would read 154.1. The entry remembers what the profile weighed before it.
 */
export function applyWeightEntry(
  log: Log,
  kg: unknown,
  dateISO: string,
  profileKg?: number | null,
): { log: WeightEntry[]; latestKg: number | null } {
  const known = listOr<WeightEntry>(log);
  const weight = weightOf(kg);
  if (weight === null) return { log: known, latestKg: latestWeightKg(known) };
  const isOfThatDay = weighedOn(localDayOf(dateISO));
  const others = known.filter((entry) => isRecord(entry) && !isOfThatDay(entry));
  const replaced = known.find((entry) => isRecord(entry) && isOfThatDay(entry));
  const before = replaced ? replaced.profileKg : profileKg;
  const next = inOrder([...others, { dateISO, kg: round(weight, 2), ...(before && { profileKg: before }) }]);
  return { log: next, latestKg: latestWeightKg(next) };
}

/** The entries that weigh something at a known moment, oldest first. */
export const validWeights = rememberFor((log: readonly unknown[]): { dateISO: string; kg: number }[] =>
  inOrder(
    log.flatMap((entry) => {
      const { dateISO, kg } = recordOr(entry);
      const weight = weightOf(kg);
      return weight !== null && momentText(dateISO) ? [{ dateISO: String(dateISO), kg: weight }] : [];
    }),
  ),
);

/** What to change in the profile so that it weighs what the log says; null when it does, or nobody knows. */
export function weightSyncPatch(
  profile: unknown,
  body: Partial<Body> | null | undefined,
): { weightKg: number } | null {
  const weightKg = latestWeightKg(body?.weightLog);
  if (!isRecord(profile) || weightKg === null || readNumber(profile.weightKg) === weightKg) return null;
  return { weightKg };
}

export type WeightProgress = {
  hasData: boolean;
  current: number | null;
  startKg: number | null;
  goalKg: number | null;
  deltaKg: number;
  toGoalKg: number | null;
  series: { dateISO: string; kg: number }[];
  min: number;
  max: number;
};

/** The last weighings as a line to draw, and how far it is to the goal. */
export function buildWeightProgress(
  log: unknown,
  { goalKg, points }: { goalKg?: unknown; points?: unknown } = {},
): WeightProgress {
  const goal = weightOf(goalKg);
  const series = validWeights(listOr(log)).slice(-Math.max(2, round(readNumber(points) || 12)));
  const [first, last] = [series.at(0), series.at(-1)];
  if (!first || !last) {
    return {
      hasData: false,
      current: null,
      startKg: null,
      goalKg: goal,
      deltaKg: 0,
      toGoalKg: null,
      series: [],
      min: 0,
      max: 0,
    };
  }
  const weights = series.map(({ kg }) => kg);
  const [min, max] = [Math.min(...weights), Math.max(...weights)];
  // A flat line still needs some height to be drawn in.
  const room = min === max ? 1 : 0;
  return {
    hasData: true,
    current: last.kg,
    startKg: first.kg,
    goalKg: goal,
    deltaKg: last.kg - first.kg,
    toGoalKg: goal === null ? null : last.kg - goal,
    series,
    min: min - room,
    max: max + room,
  };
}

/** A weight that is a tenth away from the last one was mostly typed without its comma, or in the other unit. */
export const isFarFrom = (kg: number, lastKg: number | null): boolean =>
  lastKg !== null && Math.abs(kg - lastKg) > lastKg / 10;

const MOST_WEEKS = 104;

/** The day on which the goal is reached at so many kilograms a week; null where that leads elsewhere, or nowhere soon. */
export function goalDay(kg: number, goalKg: number, gainedPerWeek: number, now = new Date()): DayKey | null {
  const weeks = (goalKg - kg) / gainedPerWeek;
  return weeks > 0 && weeks <= MOST_WEEKS ? addDays(dayKey(now), round(weeks * 7)) : null;
}

/** Kilograms up to the goal. Whoever has lost or gained more than they wanted has reached it. */
export function leftToGoal(kg: number, goalKg: number, wish?: UserProfile['primaryGoal']): number {
  const isPast = (wish === 'loseFat' && kg < goalKg) || (wish === 'gainMuscle' && kg > goalKg);
  return isPast ? 0 : Math.abs(goalKg - kg);
}

const MEMORY = 0.7;

/**
 * The trend of the weight. Single weighings go up and down with every glass of water, so this is a mean in which older
 * ones count less.
 */
export function weightTrend(weights: readonly number[]): number[] {
  let line = weights[0] ?? 0;
  return weights.map((kg) => {
    line = line * MEMORY + kg * (1 - MEMORY);
    return line;
  });
}
