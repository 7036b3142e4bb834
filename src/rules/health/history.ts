import { type DayKey, dayKey, dayOf, isDayKey } from '#/core/days';
import { recordOr, round } from '#/core/read';
import { DAY_FIELDS, measured, measuredFields } from './day';
import type { HealthDay, HealthDays } from './record';

/** Half a year of days: what the scores compare today with. */
const MOST_DAYS = 180;

/** They only grow in the course of a day, so a smaller reading is an older one. */
const GROWING: readonly string[] = ['steps', 'activeKcal', 'distanceKm'];

type Day = Partial<HealthDay>;

/** The local day of a date or an instant; today for whatever is none. */
export const dayKeyOf = (value?: unknown, now: Date = new Date()): DayKey => dayOf(value) ?? dayKey(now);

/** What a live reading adds to its day: only what was measured. */
export function readingFromLive(reading: unknown): HealthDay {
  const live = recordOr(reading);
  const stages = recordOr(live.sleepStages);
  const restHR = round(measured(live.restHR));
  const heartRate = restHR ? 0 : round(measured(live.heartRate));
  const fields = {
    steps: round(measured(live.steps)),
    activeKcal: round(measured(live.activeKcal)),
    distanceKm: round(measured(live.distanceKm), 1),
    sleepMin: round(measured(live.sleepMin)),
    restHR,
    restHRProxy: heartRate,
    hrv: round(measured(live.hrv)),
    spo2: round(measured(live.spo2), 1),
    weightKg: round(measured(live.weightKg), 1),
    sleepDeep: round(measured(stages.deep)),
    sleepRem: round(measured(stages.rem)),
    sleepLight: round(measured(stages.light)),
  };
  return {
    ...measuredFields(fields),
    ...(restHR > 0 && { restHRSource: 'real' as const }),
    ...(heartRate > 0 && { restHRSource: 'proxy' as const }),
  };
}

function merged(known: Day, record: unknown): HealthDay {
  const added = measuredFields(record);
  const day: HealthDay = { ...known, ...added };
  for (const field of DAY_FIELDS) {
    const [old, now] = [measured(known[field]), added[field]];
    if (now && GROWING.includes(field)) day[field] = Math.max(old, now);
  }
  const { restHRSource: source } = recordOr(record);
  if (source === 'real' && added.restHR) {
    delete day.restHRProxy;
    day.restHRSource = 'real';
  }
  if (source === 'proxy' && added.restHRProxy && !measured(known.restHR)) day.restHRSource = 'proxy';
  return day;
}

const isSameDay = (a: Day, b: Day): boolean =>
  a.restHRSource === b.restHRSource && DAY_FIELDS.every((field) => measured(a[field]) === measured(b[field]));

/** The days with what is new of one of them; the same ones where nothing is. */
export function upsertDay(
  days: HealthDays | null | undefined,
  record: unknown,
  { dateLike, dateKey }: { dateLike?: unknown; dateKey?: unknown } = {},
): HealthDays {
  const history = recordOr(days) as HealthDays;
  if (!Object.keys(measuredFields(record)).length) return history;
  const key = isDayKey(dateKey) ? dateKey : dayKeyOf(dateLike);
  const known = recordOr(history[key]) as Day;
  const day = merged(known, record);
  if (isSameDay(known, day)) return history;
  const keys = Object.keys({ ...history, [key]: day })
    .sort()
    .slice(-MOST_DAYS);
  if (!keys.includes(key)) return history;
  return Object.fromEntries(keys.map((each) => [each, each === key ? day : history[each]!]));
}

/** The days with those that the health store remembers. A heart rate at rest that it kept was measured. */
export function mergeHistory(days: HealthDays | null | undefined, patch: unknown): HealthDays {
  return Object.entries(recordOr(patch))
    .filter(([key]) => isDayKey(key))
    .reduce<HealthDays>(
      (history, [dateKey, record]) =>
        upsertDay(history, { restHRSource: 'real', ...recordOr(record) }, { dateKey }),
      recordOr(days) as HealthDays,
    );
}
