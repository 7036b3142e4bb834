import { type DayKey, dayKey, daysBetween, isDayKey, weekdayIndex } from '#/core/days';
import { fold } from '#/core/text';
import { t } from '#/i18n/t';

// Whether it is a good moment to buy the flights: a rule of thumb by the weeks that are left, no price history.

export type FlightAdvice = {
  /** How expensive they tend to be now. */
  level: 'good' | 'ok' | 'high';
  verdict: 'buy' | 'watch' | 'wait';
  weeks: number;
  /** From how many weeks before until how many they cost least. */
  window: readonly [last: number, first: number];
  heading: string;
  reasons: string[];
  body: string;
};

const LAST_DAYS = 6;
const FRIDAY = 4;

const RULES = {
  abroad: { window: [3, 8], far: 22 },
  domestic: { window: [1, 6], far: 17 },
} as const;

const isWeekend = (day: string) => isDayKey(day) && weekdayIndex(day) >= FRIDAY;

/** Null for a trip without a date, and for one that has begun. */
export function flightAdvice(
  { startISO, endISO = '', season = '' }: { startISO: string; endISO?: string; season?: string },
  { isDomestic = false, today = dayKey() }: { isDomestic?: boolean; today?: DayKey } = {},
): FlightAdvice | null {
  const days = isDayKey(startISO) ? daysBetween(today, startISO) : -1;
  if (days < 0) return null;
  const { window, far } = RULES[isDomestic ? 'domestic' : 'abroad'];
  const [last, first] = window;
  const weeks = Math.floor(days / 7);
  const isHigh = ['alta', 'high'].includes(fold(season));
  const isLow = ['baja', 'low'].includes(fold(season));

  const when =
    days <= LAST_DAYS
      ? 'late'
      : weeks < last
        ? 'after'
        : weeks <= first
          ? 'good'
          : weeks >= far
            ? 'far'
            : 'early';
  const looks = {
    late: { level: 'high', verdict: 'buy' },
    after: { level: 'ok', verdict: 'watch' },
    good: { level: 'good', verdict: 'buy' },
    early: { level: 'ok', verdict: isLow ? 'wait' : 'watch' },
    far: { level: 'high', verdict: 'wait' },
  } as const;
  const isWaiting = looks[when].verdict === 'wait';
  const text = when === 'good' && isHigh ? 'goodHigh' : isWaiting ? 'far' : when;
  const leaves = isWeekend(startISO);
  return {
    ...looks[when],
    weeks,
    window,
    heading: t(`travel.flight.heading.${isWaiting ? 'far' : when}`),
    reasons: [
      days <= LAST_DAYS ? t('travel.flight.reason.days') : t('travel.flight.reason.weeks', { count: weeks }),
      isHigh && t('travel.flight.reason.high'),
      isLow && t('travel.flight.reason.low'),
      leaves && t('travel.flight.reason.leaves'),
      isWeekend(endISO) && t('travel.flight.reason.returns'),
    ].filter((reason) => reason !== false),
    body: [
      t(`travel.flight.body.${text}`, { count: weeks, last, first }),
      isWaiting && isLow && t('travel.flight.body.low'),
      leaves && t('travel.flight.body.weekend'),
    ]
      .filter(Boolean)
      .join(' '),
  };
}
