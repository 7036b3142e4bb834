import { addDays, at, clockText, type DayKey, dayKey, lastDays, nextAt } from '#/core/days';
import { attempt } from '#/core/read';
import { slices } from '#/core/slices';
import type { NotificationId } from '#/services/notifications/schedule';
import { type ClockTime, nextMs, type ReminderSource, type Wish } from './registry';

/** One reminder of a record. `part` tells it from the record's others. */
export type Want = Omit<Wish, 'key'> & { part?: string };

/** What is scheduled for a record, in the order in which it was wished for. */
export type Scheduled = readonly { part: string; id: NotificationId }[];

/** How the records of one kind own their reminders. */
export type Owner<R> = {
  wants(record: R, now: Date): readonly Want[];
  /** The record with the ids of what is scheduled for it; itself where it holds them already. */
  withIds(record: R, scheduled: Scheduled): R;
};

/**
 * So far ahead are things scheduled one by one that say something else each day, or end. A phone can repeat a reminder
 * every day or week, but not "on workdays until March".
 */
const DAYS_AHEAD = 14;

export const daysAhead = (now: Date, days = DAYS_AHEAD): DayKey[] =>
  lastDays(addDays(dayKey(now), days - 1), days);

export const clockOf = (minutes: number): ClockTime => ({
  hour: Math.floor(minutes / 60),
  minute: minutes % 60,
});

const WEEK = [0, 1, 2, 3, 4, 5, 6];
const WEEKS_AHEAD = 4;

type Series = {
  /** Whether what it reminds of is done already, for the next time at which it would come. */
  isDone(next: Date): boolean;
  now: Date;
  /** 0 for Sunday; every day where they are missing. */
  weekdays?: readonly number[];
  /** For how many weeks one that was done early has single dates. */
  weeksAhead?: number;
};

/**
 * The times of a reminder that the phone repeats for ever, without the next one if that is done. A phone can't leave out a
 * single day: the other weekdays are then repeated one by one, and this one has single dates from the week after on. When
 * the app is opened on another day, it is simply daily again.
 */
export function repeated(
  { hour, minute }: ClockTime,
  { isDone, now, weekdays = WEEK, weeksAhead = WEEKS_AHEAD }: Series,
): Pick<Want, 'part' | 'when' | 'isOfSeries'>[] {
  const next = nextAt(hour, minute, now);
  const days = new Set(weekdays);
  const isLeftOut = days.has(next.getDay()) && isDone(next);
  if (days.size === WEEK.length && !isLeftOut) return [{ when: { hour, minute } }];
  if (isLeftOut) days.delete(next.getDay());
  const later = Array.from({ length: isLeftOut ? weeksAhead : 0 }, (_, week) =>
    addDays(dayKey(next), 7 * (week + 1)),
  );
  return [
    ...[...days].map((weekday) => ({ part: `weekday ${weekday}`, when: { hour, minute, weekday } })),
    ...later.map((day) => ({
      part: day,
      when: at(day, clockText(hour * 60 + minute))!,
      isOfSeries: true,
    })),
  ];
}

/** Of a source that has no records: each of its reminders is told from the others by its `part` alone. */
export const keyed = (wants: readonly Want[]): Wish[] =>
  wants.map(({ part = '', ...wish }) => ({ ...wish, key: part }));

export const firstId = (scheduled: Scheduled, part = ''): NotificationId | null =>
  scheduled.find((known) => known.part.startsWith(part))?.id ?? null;

/** The record with the id in a field; the very same record where it is there, or where both have none. */
export const withId = <R extends object, F extends keyof R>(
  record: R,
  field: F,
  id: NotificationId | null,
): R => ((record[field] || null) === (id || null) ? record : { ...record, [field]: id });

export const withIdList = <R extends object, F extends keyof R>(
  record: R,
  field: F,
  scheduled: Scheduled,
): R => {
  const ids = scheduled.map(({ id }) => id);
  return String(record[field] ?? '') === String(ids) ? record : { ...record, [field]: ids };
};

/**
 * The reminders of a list of records. `read` answers null until the list has been read from the device. A record that
 * can't be worked out is named in the log: its reminders stay as they are, and all other records get theirs.
 */
export function ofRecords<R extends { id: string }>(
  read: () => readonly R[] | null,
  write: (update: (records: R[]) => R[]) => void,
  { wants, withIds }: Owner<R>,
  isWelcome: () => Promise<boolean> = async () => true,
): ReminderSource {
  let parts = new Map<string, { part: string; key: string }[]>();
  let failed = new Set<string>();
  /** What `work` answers for one record, or `otherwise` where that throws. */
  const guarded = <T>(record: R, work: () => T, otherwise: T): T =>
    attempt(work, (error) => {
      console.warn(`The reminders of the record ${record.id} could not be worked out`, error);
      failed.add(record.id);
      return otherwise;
    });
  return {
    async wishes(now) {
      const records = read();
      if (!records) return null;
      const wishes: Wish[] = [];
      const found: typeof parts = new Map();
      const pause = slices();
      failed = new Set();
      for (const record of (await isWelcome()) ? records : []) {
        // Looking at its time also finds out one that has none.
        const isComing = (want: Want) => nextMs(want, now) > now.getTime();
        const wanted = guarded(record, () => wants(record, now).filter(isComing), []);
        const own = wanted.map(({ part = '', ...wish }) => ({ ...wish, part, key: `${record.id}/${part}` }));
        if (own.length) found.set(record.id, own);
        wishes.push(...own);
        await pause();
      }
      parts = found;
      return wishes;
    },
    isUnknown: (key) => failed.has(key.slice(0, key.lastIndexOf('/'))),
    keep(ids) {
      write((records) => {
        const changed = records.map((record) => {
          if (failed.has(record.id)) return record;
          const own = (parts.get(record.id) ?? []).flatMap(({ part, key }) => {
            const id = ids.get(key);
            return id ? [{ part, id }] : [];
          });
          return guarded(record, () => withIds(record, own), record);
        });
        return changed.some((record, at) => record !== records[at]) ? changed : records;
      });
    },
  };
}

/** The same for a record of which there is only one. */
export function ofOne<R extends object>(
  read: () => R | null,
  write: (update: (record: R) => R) => void,
  owner: Owner<R & { id: string }>,
): ReminderSource {
  const named = (record: R) => ({ ...record, id: '' });
  return ofRecords(
    () => {
      const record = read();
      return record && [named(record)];
    },
    (update) =>
      write((record) => {
        const before = named(record);
        const [after = before] = update([before]);
        if (after === before) return record;
        const { id: _, ...whole } = after;
        return whole as unknown as R;
      }),
    owner,
  );
}
