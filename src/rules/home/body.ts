import type { DayKey } from '#/core/days';
import { round } from '#/core/read';
import { measured } from '#/rules/health/day';
import { readingOf } from '#/rules/health/lastNight';
import type { HomeState } from './state';

/** The body's day so far. 0 is what nobody knows. */
export type BodyToday = {
  steps: number;
  activeKcal: number;
  /** Heartbeats a minute at rest. */
  restHR: number;
  /** Minutes of last night, measured or written down. */
  asleep: number;
};

/** As the device says it now, or as it was last kept. */
export function bodyToday(
  { healthLive, healthDaily, sleep }: Pick<HomeState, 'healthLive' | 'healthDaily' | 'sleep'>,
  today: DayKey,
): BodyToday {
  const [live, kept] = [readingOf(healthLive, today), healthDaily[today]];
  const read = (name: 'steps' | 'activeKcal' | 'restHR' | 'sleepMin') =>
    round(measured(live?.[name]) || measured(kept?.[name]));
  const night = sleep.findLast(({ dateISO }) => dateISO === today);
  return {
    steps: read('steps'),
    activeKcal: read('activeKcal'),
    restHR: read('restHR'),
    asleep: read('sleepMin') || round(measured(night?.hours) * 60),
  };
}

/** "7h 25m", or "7h" on the full hour. */
export function sleepText(minutes: number): string {
  const [hours, rest] = [Math.floor(minutes / 60), Math.round(minutes % 60)];
  return rest ? `${hours}h ${rest}m` : `${hours}h`;
}
