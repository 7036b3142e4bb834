import type { DayKey } from '#/core/days';
import { round } from '#/core/read';
import { t } from '#/i18n/t';
import { measured } from '#/rules/health/day';
import { hoursAsleep, readingOf } from '#/rules/health/lastNight';
import type { HomeState } from './state';

/** The body's day so far. 0 is what nobody knows. */
export type BodyToday = {
  steps: number;
  activeKcal: number;
  /** Heartbeats a minute at rest. */
  restHR: number;
  /** Minutes of last night, as its user wrote them down, else measured. */
  asleep: number;
};

/** As the device says it now, or as it was last kept. */
export function bodyToday(
  { healthLive, healthDaily, sleep }: Pick<HomeState, 'healthLive' | 'healthDaily' | 'sleep'>,
  today: DayKey,
): BodyToday {
  const [live, kept] = [readingOf(healthLive, today), healthDaily[today]];
  const read = (name: 'steps' | 'activeKcal' | 'restHR') =>
    round(measured(live?.[name]) || measured(kept?.[name]));
  return {
    steps: read('steps'),
    activeKcal: read('activeKcal'),
    restHR: read('restHR'),
    asleep: round((hoursAsleep({ healthLive, healthDaily, sleep }, today) ?? 0) * 60),
  };
}

/** "6,7 h": how long somebody slept, written the same everywhere. */
export const sleepText = (minutes: number): string => t('sleep.hours', { hours: round(minutes / 60, 1) });
