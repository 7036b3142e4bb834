import { DAY, HOUR, nextAt } from '#/core/days';
import { instead, noteFailure } from '#/core/failure';
import { djb2 } from '#/core/ids';
import { fieldsOf, isRecord, readMap, readNumber, readText, textOr } from '#/core/read';
import type { OpenRoute } from '#/data/routes';
import { getLang } from '#/i18n/language';
import { dismissNotices, shownNotices } from '#/platform/notifications';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { getNotifPrefs } from '#/services/notifications/prefs';
import {
  cancel,
  listScheduled,
  type NotificationId,
  type NotificationRequest,
  scheduleAt,
  scheduleDaily,
  scheduleDailyAlarm,
  scheduleWeekly,
} from '#/services/notifications/schedule';
import { createStored, type Stored } from '#/storage/stored';

// Screens and actions neither schedule nor cancel reminders. Each source tells from its records which reminders should
// come; the registry compares that with what is scheduled, and schedules or cancels the difference. It does so after a
// change, a start or a restore, in another language or time zone, and when notifications are switched on again.

export type ClockTime = { hour: number; minute: number };

/** What a phone repeats for ever by itself: a clock time of every day, or of one weekday, 0 for Sunday. */
type Repeating = ClockTime & { weekday?: number };

/** What a reminder says, and the screen that a tap on it opens. */
export type ReminderRequest = NotificationRequest & { data: { opens: OpenRoute } };

/** One reminder that should come: once at a moment, or every day or week at a clock time. */
export type Wish = {
  /** Unique within its source, and the same tomorrow. */
  key: string;
  when: Date | Repeating;
  /** A single date of a reminder that otherwise repeats. */
  isOfSeries?: boolean;
  request: ReminderRequest;
  /** What it is about, in a word or two. */
  about?: string;
  /** As loud as an alarm clock. */
  alarm?: boolean;
};

export type ReminderSource = {
  /** All that should come from now on; null while the records are still being read. */
  wishes(now: Date): readonly Wish[] | null | Promise<readonly Wish[] | null>;
  /** Whether nobody knows if this one should still come, as its record can't be worked out: it then stays scheduled. */
  isUnknown?(key: string): boolean;
  /** Files which of them are scheduled, by their keys, where the user sees it. */
  keep?(ids: ReadonlyMap<string, NotificationId>): unknown;
};

/** What is scheduled and when it is due, with a hash of its time and text: when that changes, it is scheduled anew. */
type Armed = { id: NotificationId; as: string; at?: number };
type Ledger = Record<string, Armed>;

/** Android refuses an app's 501st alarm. The dates that are farthest ahead wait until nearer ones have come. */
const MOST = 400;

/** Some phones deliver an alarm late: so long it is left alone, while its record stands. */
const LATE_MS = HOUR;

const repeats = (when: Wish['when']): when is Repeating => !(when instanceof Date);

const nextOf = ({ hour, minute, weekday }: Repeating, now: Date): Date => nextAt(hour, minute, now, weekday);

export const nextMs = ({ when }: Pick<Wish, 'when'>, now: Date): number =>
  repeats(when) ? nextOf(when, now).getTime() : when.getTime();

/**
 * Includes what the backend has to be told when it changes: the language in which it announces a reminder, and for one
 * that repeats the offset from UTC, in which it counts.
 */
function signOf({ when, request, alarm }: Wish, now: Date): string {
  const next = repeats(when) && nextOf(when, now);
  const time = next
    ? [next.getHours(), next.getMinutes(), next.getTimezoneOffset(), when.weekday]
    : [Number(when)];
  const { title, body, data } = request;
  return djb2(JSON.stringify([...time, title, body, data.kind, data.opens, alarm, getLang()]));
}

/** Which record a notice asks for, and for which of its times; null for news, such as the end of a timer. */
function askedBy({ ref, medId, petMedId, time, slot, day }: Record<string, unknown>): string | null {
  const record = ref ?? medId ?? petMedId;
  return record ? [record, time, slot, day].join('|') : null;
}

function schedule({ when, alarm, isOfSeries, ...wish }: Wish, by: string): Promise<NotificationId | null> {
  const request = { ...wish.request, data: { ...wish.request.data, by } };
  if (!repeats(when)) return scheduleAt(when, request, { isOfSeries, isAlarm: alarm });
  const { hour, minute, weekday } = when;
  if (weekday !== undefined) return scheduleWeekly(weekday, hour, minute, request, alarm);
  return (alarm ? scheduleDailyAlarm : scheduleDaily)(hour, minute, request);
}

export class ReminderRegistry {
  private readonly sources = new Map<string, ReminderSource>();
  private ledger: Ledger | null = null;
  /**
   * What was scheduled since the app started. A phone forgets the alarms of an app that is stopped by force, and goes
   * on listing them: what an earlier run has scheduled is scheduled again.
   */
  private readonly placed = new Set<string>();
  private unasked = false;
  private armed: readonly Wish[] | null = null;
  private readonly listeners = new Set<() => void>();
  private last: Promise<void> = Promise.resolve();
  private next: Promise<void> | null = null;

  constructor(private readonly stored: Stored<Ledger>) {}

  /** Returns a function that unregisters it. What it has scheduled stays until its name is registered again. */
  register(name: string, source: ReminderSource): () => void {
    this.sources.set(name, source);
    return () => {
      if (this.sources.get(name) === source) this.sources.delete(name);
    };
  }

  /**
   * Schedules what is wished for and cancels what no longer is, then notes the ids in the records. A call while it runs
   * is answered by one more run, which sees the latest change.
   */
  arm(): Promise<void> {
    this.next ??= this.last.then(() => {
      this.next = null;
      this.last = this.run().catch((error) => console.warn('Reminders could not be put in order', error));
      return this.last;
    });
    return this.next;
  }

  /** What is scheduled now. */
  ids(): Set<NotificationId> {
    return new Set(Object.values(this.ledger ?? {}).map(({ id }) => id));
  }

  /** Whether something should come for which the user would first have to be asked to allow notices. */
  isUnasked = (): boolean => this.unasked;

  /** What is scheduled, as it was wished for; null until all records have been looked through. */
  scheduled = (): readonly Wish[] | null => this.armed;

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  /** Without the ledger nothing could be cancelled any more: so this fails rather than begin with an empty one. */
  private async readLedger(): Promise<Ledger> {
    const ledger = await this.stored.get();
    if (!this.stored.isRead()) throw new Error('What is scheduled could not be read');
    return ledger;
  }

  private async wishes(now: Date) {
    const wishes = new Map<string, Wish>();
    const read = new Set<string>();
    const failed = new Set<string>();
    for (const [name, source] of this.sources) {
      try {
        const wanted = await source.wishes(now);
        const coming = wanted?.filter((wish) => nextMs(wish, now) > now.getTime());
        for (const wish of coming ?? []) wishes.set(`${name}/${wish.key}`, wish);
        if (wanted) read.add(name);
      } catch (error) {
        // What is scheduled for this source stays, and the other sources go on.
        console.warn(`The reminders of "${name}" could not be worked out`, error);
        failed.add(name);
      }
    }
    const place = (wish: Wish) => (repeats(wish.when) ? 0 : wish.when.getTime());
    const nearest = [...wishes].sort(([, a], [, b]) => place(a) - place(b)).slice(0, MOST);
    return { wishes: new Map(nearest), read, failed };
  }

  /** The hashes of what was due a moment ago and may still come: its records wish for it as they did before. */
  private async late(now: Date): Promise<ReadonlySet<string>> {
    const before = new Date(now.getTime() - LATE_MS);
    const due = Object.entries(this.ledger ?? {}).filter(
      ([, { at }]) => at !== undefined && at > before.getTime() && at <= now.getTime(),
    );
    const signs = new Set<string>();
    for (const name of new Set(due.map(([key]) => sourceOf(key)))) {
      // A source that fails here fails again in a moment, and is named then.
      const ask = async () => this.sources.get(name)?.wishes(before);
      for (const wish of (await ask().catch(instead(null))) ?? [])
        if (!repeats(wish.when) && wish.when <= now) signs.add(signOf(wish, now));
    }
    return signs;
  }

  /**
   * Takes away what still shows though its record no longer asks for it: the partner has paid the rent, the appointment
   * was moved, the medicine deleted.
   */
  private async dismissSettled(): Promise<void> {
    const settled = new Set<string>();
    for (const { data, at } of await shownNotices()) {
      const asked = askedBy(data);
      // A day before it came, it was still to come, whether it repeats or not.
      const before = new Date(at - DAY);
      const wishes = asked && (await this.sources.get(textOr(data.by))?.wishes(before));
      const isSame = (wish: Wish) => askedBy(wish.request.data) === asked && nextMs(wish, before) <= at;
      if (wishes && !wishes.some(isSame)) settled.add(asked);
    }
    if (settled.size) await dismissNotices((data) => settled.has(askedBy(data) ?? ''));
  }

  private async run(): Promise<void> {
    const now = new Date();
    // Read only once: a restore brings the ledger of another phone or day, which must not replace this one.
    this.ledger ??= await this.readLedger();
    const late = await this.late(now);
    await this.dismissSettled().catch(noteFailure);
    // Read before the wishes, which go by the quiet hours.
    const { masterEnabled } = await getNotifPrefs();
    const { wishes, read, failed } = await this.wishes(now);
    const status = await getPermissionStatus();
    const isOff = status === 'denied' || !masterEnabled;
    this.unasked = status === 'undetermined' && masterEnabled && wishes.size > 0;
    const wanted = isOff ? new Map<string, Wish>() : wishes;

    const ledger = await this.cancelOthers(wanted, isOff ? new Set() : late, read, now);
    if (status === 'granted') {
      for (const [key, wish] of wanted) {
        if (Object.hasOwn(ledger, key) && this.placed.has(key)) continue;
        const id = await schedule(wish, sourceOf(key)).catch((error) =>
          console.warn(`The reminder ${key} could not be scheduled`, error),
        );
        if (!id) continue;
        ledger[key] = { id, as: signOf(wish, now), at: nextMs(wish, now) };
        this.placed.add(key);
      }
    }
    const isNew = JSON.stringify(ledger) !== JSON.stringify(this.ledger);
    this.ledger = ledger;
    if (isNew) await this.stored.set(ledger);
    await this.tell(wishes, read, failed);
  }

  /** Cancels what nobody wishes for any more, and answers what stands as it should. */
  private async cancelOthers(
    wanted: ReadonlyMap<string, Wish>,
    late: ReadonlySet<string>,
    read: ReadonlySet<string>,
    now: Date,
  ) {
    const there = new Set((await listScheduled()).map(({ id }) => id));
    const standing: Ledger = {};
    const gone = new Set<NotificationId>();
    for (const [key, armed] of Object.entries(this.ledger ?? {})) {
      const wish = wanted.get(key);
      const name = sourceOf(key);
      // Records that were not read, or could not be worked out, may still want theirs.
      const isUnknown = !read.has(name) || this.sources.get(name)?.isUnknown?.(key.slice(name.length + 1));
      if (isUnknown) standing[key] = armed;
      // Under a key of its own: the record's next reminder may have the same one.
      else if (late.has(armed.as) && there.has(armed.id)) standing[`${name}/late ${armed.id}`] = armed;
      else if (!wish || signOf(wish, now) !== armed.as) gone.add(armed.id);
      else if (there.has(armed.id)) standing[key] = armed;
    }
    // Two records may wish for the same words at the same time, and then share one reminder.
    for (const { id } of Object.values(standing)) gone.delete(id);
    for (const id of gone) await cancel(id);
    return standing;
  }

  private async tell(
    wishes: ReadonlyMap<string, Wish>,
    read: ReadonlySet<string>,
    failed: ReadonlySet<string>,
  ): Promise<void> {
    const ledger = Object.entries(this.ledger ?? {});
    for (const name of read) {
      const own = ledger.filter(([key]) => sourceOf(key) === name);
      const ids = new Map(own.map(([key, { id }]) => [key.slice(name.length + 1), id]));
      try {
        await this.sources.get(name)?.keep?.(ids);
      } catch (error) {
        console.warn(`"${name}" could not note what is scheduled`, error);
      }
    }
    if (!read.size || read.size + failed.size < this.sources.size) return;
    this.armed = ledger.flatMap(([key]) => wishes.get(key) ?? []);
    for (const listener of this.listeners) listener();
  }
}

const sourceOf = (key: string): string => key.slice(0, key.indexOf('/'));

const armedTime = fieldsOf<{ at?: number }>({ at: readNumber });

const readLedger = (value: unknown): Ledger =>
  readMap(value, (entry) => {
    const id = isRecord(entry) ? readText(entry.id) : null;
    return isRecord(entry) && id ? { ...armedTime(entry), id, as: textOr(entry.as) } : null;
  });

/** The reminders of this device. */
export const reminders = new ReminderRegistry(
  createStored({ key: '@gavro:armedReminders', initial: {}, read: readLedger }),
);
