import { recordId } from '#/core/ids';
import { withFirst, withLast, withoutId, withPatch } from '#/core/lists';
import { isRecord, listOr, readText, recordsOf, textOr } from '#/core/read';
import { normalizeReminder, type Reminder } from '#/rules/agenda/record';
import type { DocSummary, Recording } from '#/rules/notes/record';
import { readRecords } from '#/rules/readOnce';
import type { RegistroBook } from '#/rules/records/record';
import type { BiText } from '#/rules/today/record';
import { normalizeVehicle, type Vehicle } from '#/rules/vehicles/record';
import type { Live } from '../store';
import { logActivity } from './activity';

/** Far more than anybody looks through; beyond that the oldest are dropped. */
const MOST_REMINDERS = 2000;
const MOST_DOCUMENTS = 1000;

/** Only reminders that are over are dropped: a birthday entered ten years ago still comes every year. */
const isOver = ({ done, kind, repeat, dateISO }: Reminder): boolean =>
  done || (kind !== 'birthday' && repeat === 'none' && !(Date.parse(dateISO ?? '') > Date.now()));

type Entry = { id?: string; [field: string]: unknown };
type List<T> = (update: (list: T[]) => T[]) => void;

const withId = <T extends { id?: string }>(record: T, prefix: string): T & { id: string } => ({
  ...record,
  id: readText(record.id) ?? recordId(prefix),
});

/** Adding, changing and removing records of one list by their id. Whatever is no record, or has no id, changes nothing. */
function keyedActions<T extends { id?: string }>(set: List<T>, prefix: string) {
  return {
    add(record: Partial<T>): void {
      if (!isRecord(record)) return;
      const whole = { createdAt: new Date().toISOString(), ...(record as T) };
      set((list) => withLast(list, withId(whole, prefix)));
    },
    update(id: string, patch: Partial<T>): void {
      if (id && isRecord(patch)) set((list) => withPatch(list, id, patch));
    },
    remove(id: string): void {
      if (id) set((list) => withoutId(list, id));
    },
  };
}

/** The same for the entries that a record keeps in one of its own lists: services of a vehicle, lines of a book. */
function entryActions<T extends { id?: string }>(set: List<T>, field: keyof T & string, prefix: string) {
  const change = (ownerId: string, update: (entries: Entry[]) => Entry[]) =>
    set((list) =>
      withPatch(list, ownerId, (owner) => {
        const entries = recordsOf<Entry>(owner[field]);
        return { [field]: update(entries) } as Partial<T>;
      }),
    );
  return {
    add(ownerId: string, entry: Entry): void {
      const whole = isRecord(entry) && withId(entry as Entry, prefix);
      if (ownerId && whole) change(ownerId, (entries) => withLast(entries, whole));
    },
    update(ownerId: string, id: string, patch: Entry): void {
      if (ownerId && id && isRecord(patch)) change(ownerId, (entries) => withPatch(entries, id, patch));
    },
    remove(ownerId: string, id: string): void {
      if (ownerId && id) change(ownerId, (entries) => withoutId(entries, id));
    },
  };
}

const REMINDER_TITLES: Record<Reminder['kind'], BiText> = {
  reminder: { es: 'Recordatorio', en: 'Reminder' },
  birthday: { es: 'Cumpleaños', en: 'Birthday' },
};

/** Adds records in one call: missing fields are filled in, and the history gets its line. */
export function recordActions(live: Live) {
  const setVehicles: List<Vehicle> = (update) =>
    live.setVehicles((list) => readRecords(update(list), normalizeVehicle));
  const vehicles = keyedActions<Vehicle>(setVehicles, 'veh');
  const maintenance = entryActions<Vehicle>(setVehicles, 'maintenance', 'mnt');
  const fuel = entryActions<Vehicle>(setVehicles, 'fuel', 'fuel');
  const books = keyedActions<RegistroBook>(live.setRegistros, 'reg');
  const entries = entryActions<RegistroBook>(live.setRegistros, 'entries', 'ent');
  const recordings = keyedActions<Recording>(live.setRecordings, 'rec');
  const documents = keyedActions<DocSummary>(live.setDocSummaries, 'doc');
  const reminders = keyedActions<Reminder>(live.setReminders, 'rem');

  return {
    addVehicle: vehicles.add,
    updateVehicle: vehicles.update,
    removeVehicle: vehicles.remove,
    addMaintenance: maintenance.add,
    addFuel: fuel.add,

    addRegistro: books.add,
    updateRegistro: books.update,
    removeRegistro: books.remove,
    addEntry: entries.add,
    updateEntry: entries.update,
    removeEntry: entries.remove,

    /** Saved again, a recording keeps what the new version doesn't name, and the moment it was made. */
    addRecording(recording: Recording): void {
      if (!isRecord(recording)) return;
      const whole = withId(recording as Recording, 'rec');
      live.setRecordings((list) => {
        const known = list.find(({ id }) => id === whole.id);
        const createdAt = known?.createdAt ?? whole.createdAt ?? new Date().toISOString();
        return withFirst(list, { ...known, ...whole, createdAt });
      });
    },
    updateRecording: recordings.update,
    removeRecording: recordings.remove,

    addDocSummary(doc: Partial<DocSummary>): DocSummary | null {
      if (!isRecord(doc)) return null;
      const given = doc as Partial<DocSummary>;
      const whole: DocSummary = {
        ...given,
        id: readText(given.id) ?? recordId('doc'),
        kind: textOr(given.kind, 'pdf'),
        title: typeof given.title === 'string' ? given.title : '',
        fileName: typeof given.fileName === 'string' ? given.fileName : '',
        summary: isRecord(given.summary) ? given.summary : null,
        podcastScript: Array.isArray(given.podcastScript) ? given.podcastScript : null,
        createdAt: given.createdAt ?? new Date().toISOString(),
      };
      live.setDocSummaries((list) => withFirst(list, whole, MOST_DOCUMENTS));
      logActivity(live, {
        module: 'documents',
        kind: 'doc.summary',
        title: whole.title || whole.fileName || { es: 'Documento resumido', en: 'Document summarized' },
        subtitle: textOr(whole.summary?.tldr),
        ref: whole.id,
        source: 'module',
        detail: { fileName: whole.fileName, topics: listOr(whole.summary?.topics) },
      });
      return whole;
    },
    updateDocSummary: documents.update,

    addReminder(reminder: Partial<Reminder>): Reminder | null {
      const whole = normalizeReminder(reminder);
      if (!whole) return null;
      live.setReminders((list) =>
        withFirst(list, whole).filter((known, at) => at < MOST_REMINDERS || !isOver(known)),
      );
      const { kind, title, dateISO, month, day, id } = whole;
      logActivity(live, {
        module: 'reminders',
        kind: kind === 'birthday' ? 'reminder.birthday' : 'reminder.add',
        title: title || REMINDER_TITLES[kind],
        subtitle: dateISO ?? (month && day ? `${day}/${month}` : ''),
        ref: id,
        source: 'module',
      });
      return whole;
    },
    updateReminder: reminders.update,
    removeReminder: reminders.remove,
  };
}
