import { addDays, type DayKey, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { measured } from './day';
import type { HealthDay, HealthDays, HealthReading } from './record';
import { robustZ } from './statistics';

const SIGNALS = [
  { key: 'restHR', dir: 'up' },
  { key: 'sleepMin', dir: 'down' },
  { key: 'hrv', dir: 'down' },
] as const;

const BASELINE_DAYS = 30;
const LEAST_BASELINE = 14;
/** A value stands out if it is this many usual deviations away from the user's usual one. */
const STANDS_OUT = 1.5;

export type CheckinDeviation = {
  signal: (typeof SIGNALS)[number]['key'];
  dir: 'up' | 'down';
  z: number;
};

type Key = CheckinDeviation['signal'];

/** A pulse that was only the last one of the day says nothing about rest. */
const measuredOn = (day: HealthDay | undefined, key: Key): number =>
  key === 'restHR' && day?.restHRSource === 'proxy' ? 0 : measured(day?.[key]);

/** What stands out today against this person's own last month, the worst first; nothing on an ordinary day. */
export function checkinDeviation(
  healthDaily: HealthDays,
  healthLive: HealthReading | null,
  today: DayKey,
): CheckinDeviation | null {
  const before = lastDays(addDays(today, -1), BASELINE_DAYS).map((day) => healthDaily[day]);
  let worst: CheckinDeviation | null = null;
  let badness = STANDS_OUT;
  for (const { key, dir } of SIGNALS) {
    const value = measured(healthLive?.[key]) || measuredOn(healthDaily[today], key);
    const baseline = before.map((day) => measuredOn(day, key)).filter(Boolean);
    const z = value && baseline.length >= LEAST_BASELINE ? robustZ(value, baseline) : null;
    if (z === null) continue;
    const bad = dir === 'up' ? z : -z;
    if (bad > badness || (!worst && bad >= badness)) {
      worst = { signal: key, dir, z: round(z, 2) };
      badness = bad;
    }
  }
  return worst;
}
