import { type DayKey, dayKey, dayOf, lastDays, parseDay } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { type TextKey, t, weekdays } from '#/i18n/t';

export const RECURRENCE = { DAILY: 'daily', WEEKDAYS: 'weekdays', WEEKLY: 'weekly' } as const;

export type RoutineKind = (typeof RECURRENCE)[keyof typeof RECURRENCE];

type Rhythm = {
  /** Every day when it is missing. */
  recurrence?: string | null;
  /** Weekly ones: 0 for Sunday to 6 for Saturday. */
  days?: readonly number[] | null;
};

/** What repeats by weekday and is ticked off day by day: a habit, a self-care step. */
export type RoutineRecurrence = Rhythm & {
  /** The rhythms that it had before these days, the oldest first. */
  earlier?: readonly (Rhythm & { before: DayKey })[];
  /** The moment from which on it is due. */
  createdAt?: string;
};

const LABELS: Record<RoutineKind, TextKey> = {
  daily: 'recurrence.everyDay',
  weekdays: 'recurrence.monToFri',
  weekly: 'recurrence.specificDays',
};

/** The names of the kinds, in the language of the moment they are read. */
export const RECURRENCE_LABELS: Readonly<Record<string, string>> = new Proxy(LABELS, {
  get: (keys, kind) => (Object.hasOwn(keys, kind) ? t(keys[kind as RoutineKind]) : ''),
});

/** Each day is judged by the rhythm that it had: who runs daily from today on hasn't missed last Tuesday. */
export function isDueOn(item: RoutineRecurrence, day: DayKey = dayKey()): boolean {
  const { recurrence, days } = item.earlier?.find(({ before }) => day < before) ?? item;
  const weekday = parseDay(day)?.getDay();
  if (recurrence === RECURRENCE.WEEKDAYS) return weekday !== undefined && weekday >= 1 && weekday <= 5;
  if (recurrence === RECURRENCE.WEEKLY) return weekday !== undefined && !!days?.includes(weekday);
  return true;
}

/** The weekdays on which it is due, 0 for Sunday. */
export const dueWeekdays = ({ recurrence, days }: Rhythm): readonly number[] => {
  if (recurrence === RECURRENCE.WEEKDAYS) return [1, 2, 3, 4, 5];
  return recurrence === RECURRENCE.WEEKLY ? (days ?? []) : [0, 1, 2, 3, 4, 5, 6];
};

export function recurrenceText(item: RoutineRecurrence): string {
  switch (item.recurrence || RECURRENCE.DAILY) {
    case RECURRENCE.DAILY:
      return t('recurrence.everyDay');
    case RECURRENCE.WEEKDAYS:
      return t('recurrence.monToFriShort');
    case RECURRENCE.WEEKLY: {
      const days = [...new Set(item.days)].sort((a, b) => a - b);
      if (days.length === 7) return t('recurrence.everyDay');
      const names = days.map((day) => weekdays('short')[day]).filter(Boolean);
      return names.join(' · ') || t('recurrence.noDays');
    }
    default:
      return '';
  }
}

/** The done days with this one added, or taken out where it was among them. */
export function toggleDate(done: readonly DayKey[], day: DayKey = dayKey()): DayKey[] {
  const days = new Set(done);
  if (!days.delete(day)) days.add(day);
  return [...days].sort();
}

/** The done days of ten years, ready to be asked about each of them. */
export const doneDays = rememberFor((done: readonly DayKey[]): ReadonlySet<DayKey> => new Set(done));

export const isDoneOn = (done: readonly DayKey[] | undefined, day: DayKey = dayKey()): boolean =>
  done !== undefined && doneDays(done).has(day);

/** The day on which it was made, or that of its first tick if that is earlier. Empty where nobody knows. */
export const beganOn = ({ createdAt }: RoutineRecurrence, done: readonly DayKey[]): DayKey =>
  [dayOf(createdAt) ?? '', ...done].sort()[0]!;

/**
 * How many of the days on which it was due it was done, over the last `days`. Today counts once it is ticked: in the
 * morning nothing is missed yet.
 */
export function adherence(
  item: RoutineRecurrence,
  done: readonly DayKey[],
  days = 30,
  today: DayKey = dayKey(),
  countsToday = isDoneOn(done, today),
): { done: number; due: number; pct: number } {
  const first = beganOn(item, done);
  const due = lastDays(today, days).filter(
    (day) => day >= first && isDueOn(item, day) && (day !== today || countsToday),
  );
  const kept = due.filter((day) => isDoneOn(done, day)).length;
  return { done: kept, due: due.length, pct: due.length ? round((kept / due.length) * 100) : 0 };
}

/** The same for several of them together. Today counts once all of it is ticked: one of two isn't "100 %". */
export function adherenceOfAll(
  items: readonly (RoutineRecurrence & { dates: readonly DayKey[] })[],
  days: number,
  today: DayKey = dayKey(),
): { done: number; due: number; pct: number } {
  const isAllDone = items.every((item) => !isDueOn(item, today) || isDoneOn(item.dates, today));
  const each = items.map((item) => adherence(item, item.dates, days, today, isAllDone));
  const [done, due] = [sum(each.map((one) => one.done)), sum(each.map((one) => one.due))];
  return { done, due, pct: due ? round((done / due) * 100) : 0 };
}

export type WeekDay = { iso: DayKey; label: string; due: boolean; done: boolean };

/** The last seven days, today last, under the initials of the weekdays. */
export function last7Days(
  item: RoutineRecurrence,
  done: readonly DayKey[],
  today: DayKey = dayKey(),
): WeekDay[] {
  return lastDays(today, 7).map((iso) => ({
    iso,
    label: weekdays('narrow')[parseDay(iso)!.getDay()]!,
    due: isDueOn(item, iso),
    done: isDoneOn(done, iso),
  }));
}
