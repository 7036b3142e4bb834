import { DAY, HOUR } from '#/core/days';
import type { OrchHistory } from '#/rules/today/record';
import { type Facts, hasJustWritten } from './insights';
import type { Signals } from './signals';

/** One short line of warmth above what is proposed: something to celebrate, to look forward to, or the hour. */
export type Delight = {
  kind: 'celebrate' | 'anticipate' | 'timeOfDay';
  id: 'streak' | 'goal' | 'trip' | 'fasting' | 'morning' | 'midday' | 'evening';
  data: Facts;
  /** Celebrated aloud once; the same a second time within a day is only said. */
  intensity: 'full' | 'soft';
  /** Under this it is remembered as shown. */
  key: string;
};

const MILESTONES = [7, 30, 100, 365];

const HOURS = {
  earlyMorning: 'morning',
  morning: 'morning',
  midday: 'midday',
  afternoon: null,
  evening: 'evening',
  night: null,
} as const;

export function pickDelight(signals: Signals, history: OrchHistory['delight']): Delight | null {
  const { streaks, finance, trip, fasting, time, day } = signals;
  const now = signals.now.getTime();
  const shown = (key: string, within: number) =>
    history.shownDelights.some((entry) => entry.key === key && now - entry.ms < within);
  const celebrate = (id: Delight['id'], key: string, data: Facts): Delight => {
    const isOld = history.celebrated.some((entry) => entry.key === key && now - entry.ms <= DAY);
    return { kind: 'celebrate', id, data, key, intensity: isOld ? 'soft' : 'full' };
  };

  // Cheers would only hurt on a bad day.
  const isBad = day.isHard;
  const { longest } = streaks;
  if (!isBad && longest && MILESTONES.includes(longest.current)) {
    const { name, current } = longest;
    return celebrate('streak', `streak.milestone.${current}`, { name, current });
  }
  if (!isBad && finance.goalReached)
    return celebrate('goal', `goal.reached.${finance.goalReached}`, { name: finance.goalReached });

  if (trip && trip.daysUntil >= 1 && trip.daysUntil <= 3) {
    const { name, daysUntil } = trip;
    const key = `trip.countdown.${name || 'trip'}.${daysUntil}`;
    const intensity = daysUntil === 1 ? 'full' : 'soft';
    if (!shown(key, DAY))
      return { kind: 'anticipate', id: 'trip', data: { name, daysUntil }, intensity, key };
  }
  if (fasting?.phase === 'fasting' && fasting.remainingMin > 0 && fasting.remainingMin <= 45) {
    const key = 'fasting.windowSoon';
    const data = { remainingMin: fasting.remainingMin, nextHHMM: fasting.nextHHMM };
    if (!shown(key, 3 * HOUR)) return { kind: 'anticipate', id: 'fasting', data, intensity: 'soft', key };
  }

  const hour = HOURS[time.partOfDay];
  const isOther = {
    morning: day.wasUpAllNight,
    midday: false,
    evening: day.isUpTonight || hasJustWritten(signals),
  };
  if (!hour || isBad || isOther[hour] || shown(`tod.${hour}`, 8 * HOUR)) return null;
  return { kind: 'timeOfDay', id: hour, data: {}, intensity: 'soft', key: `tod.${hour}` };
}
