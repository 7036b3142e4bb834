import { addDays, type DayKey, dayKey, lastDays } from '#/core/days';
import { median } from '#/core/stats';
import { ALERT_WORDS } from '#/data/health/alertWords';
import type { TextPair } from '#/i18n/pick';
import { moodOn } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import { measured } from './day';
import type { HealthDays } from './record';
import { robustZ } from './statistics';

export type AlertKey = keyof typeof ALERT_WORDS;

/** Something that has changed for some days, in the direction that matters. */
export type GentleAlert = {
  key: AlertKey;
  severity: 'watch' | 'info';
  dir: 'up' | 'down';
  msg: string;
  detail: string;
  suggestion: string;
  /** Days in a row. */
  streak: number;
};

type Records = { healthDaily?: HealthDays | null; mood?: readonly MoodEntry[] | null };

const RULES: readonly {
  key: AlertKey;
  dir: 'up' | 'down';
  read: (records: Records, day: DayKey, today: DayKey) => number | null | undefined;
}[] = [
  { key: 'sleep', dir: 'down', read: ({ healthDaily }, day) => healthDaily?.[day]?.sleepMin },
  {
    key: 'steps',
    dir: 'down',
    // Today isn't over: its few steps of the morning are no sign of moving less.
    read: ({ healthDaily }, day, today) => (day === today ? 0 : healthDaily?.[day]?.steps),
  },
  { key: 'mood', dir: 'down', read: ({ mood }, day) => mood && moodOn(mood, day, 'best')?.score },
  {
    key: 'restHR',
    dir: 'up',
    // The last pulse of a day says nothing about rest.
    read: ({ healthDaily }, day) =>
      healthDaily?.[day]?.restHRSource === 'real' ? healthDaily[day]?.restHR : 0,
  },
];

const [RECENT_DAYS, BASE_DAYS] = [3, 7];
const [LEAST_RECENT, LEAST_BASE] = [2, 4];
/**
 * How far a value must be from the user's usual one to be mentioned, and to be called a clear change. Measured in usual
 * deviations.
 */
const [NOTICED, CLEAR] = [2, 3.5];
const LONG = 3;

/** What has moved away from this person's own usual over the last days, the strongest first. */
export function gentleAlerts({
  today = dayKey(),
  isEN = false,
  mayWalk = true,
  ...records
}: Records & { today?: DayKey; isEN?: boolean; mayWalk?: boolean }): GentleAlert[] {
  const say = ({ es, en }: TextPair) => (isEN ? en : es);

  const alerts = RULES.flatMap(({ key, dir, read }): GentleAlert[] => {
    const valuesOf = (until: DayKey, days: number) =>
      lastDays(until, days)
        .map((day) => measured(read(records, day, today)))
        .filter(Boolean);
    const [recent, base] = [valuesOf(today, RECENT_DAYS), valuesOf(addDays(today, -RECENT_DAYS), BASE_DAYS)];
    const [now, usual] = [median(recent), median(base)];
    if (recent.length < LEAST_RECENT || base.length < LEAST_BASE || !usual || now === null) return [];
    // The advice is to walk: not for who mustn't, nor after a day on the move.
    if (key === 'steps' && (!mayWalk || measured(records.healthDaily?.[today]?.steps) >= usual)) return [];
    const z = robustZ(now, base);
    if (z === null || (z < 0 ? 'down' : 'up') !== dir || Math.abs(z) < NOTICED) return [];

    // A day without a value neither counts nor ends the run.
    const all = valuesOf(today, RECENT_DAYS + BASE_DAYS).reverse();
    const end = all.findIndex((value) => (dir === 'down' ? value >= usual : value <= usual));
    const streak = end < 0 ? all.length : end;
    const severity = Math.abs(z) >= CLEAR ? 'watch' : 'info';
    const words = ALERT_WORDS[key];
    return [
      {
        key,
        severity,
        dir,
        streak,
        msg: say(words[severity]),
        detail: say(
          dir === 'down'
            ? {
                es: 'Un poco más bajo que lo habitual estos últimos días',
                en: 'A bit lower than your usual these past few days',
              }
            : {
                es: 'Un poco más alto que lo habitual estos últimos días',
                en: 'A bit higher than your usual these past few days',
              },
        ),
        suggestion: say(streak >= LONG ? words.still : words.idea),
      },
    ];
  });
  const rankOf = ({ severity, streak }: GentleAlert) => (severity === 'watch' ? 1000 : 0) + streak;
  return alerts.sort((a, b) => rankOf(b) - rankOf(a));
}
