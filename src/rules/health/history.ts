import type { DayKey } from '#/core/days';
import { round } from '#/core/read';
import { DAY_FIELDS, readFields } from './day';
import type { HealthDay, HealthDays, HealthReading } from './record';

/** Half a year of days: what the scores compare today with. */
const MOST_DAYS = 180;

/** They only grow in the course of a day, so a smaller reading is an older one. */
const GROWING = ['steps', 'activeKcal', 'distanceKm'] as const;

/** What a live reading adds to its day: only what was measured. */
export function readingFromLive(live: HealthReading): HealthDay {
  const { deep, rem, light } = live.sleepStages;
  const restHR = round(live.restHR);
  const heartRate = restHR ? 0 : round(live.heartRate);
  const fields = {
    steps: round(live.steps),
    activeKcal: round(live.activeKcal),
    distanceKm: round(live.distanceKm, 1),
    sleepMin: round(live.sleepMin ?? 0),
    restHR,
    restHRProxy: heartRate,
    hrv: round(live.hrv),
    spo2: round(live.spo2, 1),
    weightKg: round(live.weightKg, 1),
    sleepDeep: round(deep),
    sleepRem: round(rem),
    sleepLight: round(light),
  };
  return {
    ...readFields(fields),
    ...(restHR > 0 && { restHRSource: 'real' as const }),
    ...(heartRate > 0 && { restHRSource: 'proxy' as const }),
  };
}

function merged(known: HealthDay, { restHRSource: source, ...added }: HealthDay): HealthDay {
  const day: HealthDay = { ...known, ...added };
  for (const field of GROWING) if (added[field]) day[field] = Math.max(known[field] ?? 0, added[field]);
  if (source === 'real') {
    delete day.restHRProxy;
    day.restHRSource = 'real';
  }
  if (source === 'proxy' && !known.restHR) day.restHRSource = 'proxy';
  return day;
}

const isSameDay = (a: HealthDay, b: HealthDay): boolean =>
  a.restHRSource === b.restHRSource && DAY_FIELDS.every((field) => a[field] === b[field]);

/** The days with what is new of one of them; the same ones where nothing is. */
export function upsertDay(days: HealthDays, key: DayKey, added: HealthDay): HealthDays {
  const known = days[key] ?? {};
  const day = merged(known, added);
  if (isSameDay(known, day)) return days;
  const keys = Object.keys({ ...days, [key]: day })
    .sort()
    .slice(-MOST_DAYS);
  if (!keys.includes(key)) return days;
  return Object.fromEntries(keys.map((each) => [each, each === key ? day : days[each]!]));
}

/** The days with those that the health store remembers. */
export const mergeHistory = (days: HealthDays, remembered: HealthDays): HealthDays =>
  Object.entries(remembered).reduce((history, [day, added]) => upsertDay(history, day, added), days);
