import { addDays, type DayKey, dayKey, HOUR, lastDays, mondayOf, readDate } from '#/core/days';
import { clamp, round } from '#/core/read';
import { remember, rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import type { FastingLogEvent } from './record';

/** One fast. It belongs to the day on which it ended; a running one, to today. */
export type FastingEpisode = { startISO: string; endISO: string | null; hours: number; dateISO: DayKey };

type Log = readonly FastingLogEvent[];
type Ended = FastingEpisode & { endISO: string };

/** Two weeks. Whoever seems to fast longer forgot to say that they ate. */
const LONGEST_HOURS = 336;

/** In hours. A shorter fast was begun by mistake and doesn't count. */
export const SHORTEST_HOURS = 0.5;

const hoursBetween = (from: number, to: number) => (to - from) / HOUR;

type Event = Pick<FastingLogEvent, 'type' | 'atISO'> & { at: number; day: DayKey };

/**
 * An event with its instant, and its day where it took place: a fast that ended abroad keeps it. Events never change, so
 * years of them are dated once.
 */
const dated = rememberFor(({ type, atISO, dateISO }: FastingLogEvent): Event => {
  const date = readDate(atISO)!;
  return { type, atISO, at: date.getTime(), day: dateISO || dayKey(date) };
});

const ordered = (events: Event[]) =>
  events.some((event, at) => at > 0 && events[at - 1]!.at > event.at)
    ? events.sort((a, b) => a.at - b.at)
    : events;

/** The fasts that ended, and the start of the one that runs. */
const pairsOf = rememberFor((log: Log) => {
  const ended: Ended[] = [];
  let open: Event | null = null;
  for (const event of ordered(log.map(dated))) {
    if (event.type === 'fast') {
      open = event;
      continue;
    }
    const hours = open ? hoursBetween(open.at, event.at) : 0;
    if (open && hours >= SHORTEST_HOURS && hours < LONGEST_HOURS) {
      ended.push({ startISO: open.atISO, endISO: event.atISO, hours: round(hours, 2), dateISO: event.day });
    }
    open = null;
  }
  return { ended, open };
});

function running(log: Log, now: Date): FastingEpisode | null {
  const { open } = pairsOf(log);
  if (!open) return null;
  const hours = Math.max(0, hoursBetween(open.at, now.getTime()));
  return hours < LONGEST_HOURS
    ? { startISO: open.atISO, endISO: null, hours: round(hours, 2), dateISO: dayKey(now) }
    : null;
}

/** Every fast of the log in order, the running one last. */
export function computeEpisodes(log: Log, now: Date = new Date()): FastingEpisode[] {
  const open = running(log, now);
  const { ended } = pairsOf(log);
  return open ? [...ended, open] : ended;
}

/** The place of a fast of this length among all that ended: 1 for the longest. */
export const episodeRank = (log: Log, hours: number): number =>
  1 + pairsOf(log).ended.filter((fast) => fast.hours > hours).length;

export type FastingStats = {
  best: number;
  avg7d: number;
  totalHours: number;
  completedCount: number;
  week: { dateISO: DayKey; hours: number }[];
  streak: number;
  graceUsed: number;
  active: { startISO: string; hours: number } | null;
  minHours: number;
};

export type FastingStatsOptions = {
  now?: Date;
  /** The planned length of a fast. */
  goalHours?: number;
  /** What counts for the streak; by default the planned length within 8 to 12 hours. */
  minHours?: number;
  /** How many single days a week may be missed. */
  graceDays?: number;
};

const LONGEST_STREAK = 3650;

/** Days in a row, up to today or yesterday, with a day forgiven here and there when both its neighbours hold. */
function streakOf(qualifies: (day: DayKey) => boolean, graceDays: number, today: DayKey) {
  const forgiven = new Map<DayKey, number>();
  let day = qualifies(today) ? today : addDays(today, -1);
  let streak = 0;
  let graceUsed = 0;
  while (streak <= LONGEST_STREAK) {
    if (!qualifies(day)) {
      const week = mondayOf(day);
      const used = forgiven.get(week) ?? 0;
      const isBridge = used < graceDays && qualifies(addDays(day, -1)) && qualifies(addDays(day, 1));
      if (!isBridge) break;
      forgiven.set(week, used + 1);
      graceUsed++;
    }
    streak++;
    day = addDays(day, -1);
  }
  return { streak, graceUsed };
}

/** What the fasts that ended add up to on a day: a running clock asks for it every second. */
const settled = remember((ended: readonly Ended[], today: DayKey, minHours: number, graceDays: number) => {
  const hoursOf = (fasts: readonly Ended[]) => sum(fasts.map(({ hours }) => hours));
  const lastWeek = lastDays(today, 7);
  const recent = ended.filter(({ dateISO }) => dateISO >= lastWeek[0]! && dateISO <= today);
  const long = new Set(ended.filter(({ hours }) => hours >= minHours).map(({ dateISO }) => dateISO));
  const best = ended.reduce((longest, { hours }) => Math.max(longest, hours), 0);
  return {
    best: round(best, 1),
    avg7d: round(hoursOf(recent) / (recent.length || 1), 1),
    totalHours: round(hoursOf(ended), 1),
    completedCount: ended.length,
    week: lastWeek.map((dateISO) => ({
      dateISO,
      hours: round(hoursOf(recent.filter((fast) => fast.dateISO === dateISO)), 1),
    })),
    ...streakOf((day) => long.has(day), graceDays, today),
  };
});

export function fastingStats(
  log: Log,
  {
    now = new Date(),
    goalHours = 16,
    minHours = clamp(goalHours, 8, 12),
    graceDays = 1,
  }: FastingStatsOptions = {},
): FastingStats {
  const open = running(log, now);
  return {
    ...settled(pairsOf(log).ended, dayKey(now), minHours, graceDays),
    active: open && { startISO: open.startISO, hours: open.hours },
    minHours,
  };
}

/**
 * When a fast may have begun: not in the future, and not before the last meal, which would have ended it.
 * `log` holds what came before this fast.
 */
export function fastStartWithin(log: Log, start: Date | undefined, now: Date = new Date()): Date {
  const meals = log
    .filter(({ type }) => type === 'eat')
    .map((event) => dated(event).at)
    .filter((at) => at <= now.getTime());
  const lastMeal = meals.reduce((last, at) => Math.max(last, at), 0);
  return new Date(Math.min(now.getTime(), Math.max(lastMeal, (start ?? now).getTime())));
}
