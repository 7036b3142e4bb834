import { type DayKey, isDayKey } from '#/core/days';
import { listOr, numberOr, oneOf, readNumber, readText, recordOr } from '#/core/read';

/** 0 for Sunday to 6 for Saturday. */
export type WeekdayNumber = number;

export const FREE_TIME_MODES = ['fixed', 'varies'] as const;
export type FreeTimeMode = (typeof FREE_TIME_MODES)[number];

/** The days on which the user does not work. */
export type FreeTime = {
  /** The same days every week, or others each week; nothing until the user has been asked. */
  mode: FreeTimeMode | null;
  fixedDays: WeekdayNumber[];
  /** The free days of single weeks, by the Monday each begins on. */
  weekOverrides: Record<DayKey, WeekdayNumber[]>;
  askedAt: number | null;
  weeklyReminderOn: boolean;
  weeklyReminderId: string | null;
  /** The first question stays hidden until then. */
  dismissedUntilMs: number;
};

export const EMPTY_FREE_TIME: Readonly<FreeTime> = Object.freeze({
  mode: null,
  fixedDays: [],
  weekOverrides: {},
  askedAt: null,
  weeklyReminderOn: false,
  weeklyReminderId: null,
  dismissedUntilMs: 0,
});

/** Weekday numbers without repeats, in order. */
export const cleanDays = (value: unknown): WeekdayNumber[] =>
  [...new Set(listOr(value).map((day) => readNumber(day)))]
    .filter((day): day is number => day !== null && Number.isInteger(day) && day >= 0 && day <= 6)
    .sort((a, b) => a - b);

/** Anything as free time. A week counts as answered when it has a list, be it an empty one. */
export function normalizeFreeTime(value: unknown): FreeTime {
  const stored = recordOr(value);
  const weeks = Object.entries(recordOr(stored.weekOverrides)).filter(
    ([week, days]) => isDayKey(week) && Array.isArray(days),
  );
  return {
    ...stored,
    mode: oneOf(stored.mode, FREE_TIME_MODES, null),
    fixedDays: cleanDays(stored.fixedDays),
    weekOverrides: Object.fromEntries(weeks.map(([week, days]) => [week, cleanDays(days)])),
    askedAt: readNumber(stored.askedAt),
    weeklyReminderOn: stored.weeklyReminderOn === true,
    weeklyReminderId: readText(stored.weeklyReminderId),
    dismissedUntilMs: numberOr(stored.dismissedUntilMs, 0),
  };
}
