import { clockText, type DayKey, dayKey } from '#/core/days';
import type { KidPreset } from '#/data/agenda/categories';
import { t } from '#/i18n/t';
import type { EventPatch } from '#/rules/agenda/change';
import { minutesOfDay } from '#/rules/agenda/day';
import { type Busy, freeTimeOn, type Taken, takenOn } from '#/rules/agenda/freeTime';
import {
  type AgendaEvent,
  DEFAULT_TIME,
  localText,
  momentOf,
  type RecurrenceRule,
  type Reminder,
} from '#/rules/agenda/record';
import { nextOccurrence } from '#/rules/agenda/recurrence';
import { ownCategory } from '#/rules/agenda/titles';
import { countsFrom, nextHour, readTypedEvent, type TypedEvent } from '#/rules/agenda/typedEvent';
import { readTypedEvents } from '#/rules/agenda/typedEvents';
import type { Pet } from '#/rules/pets/record';

/** The fields of the form. All others stay as they are. */
export type EventDraft = Pick<AgendaEvent, 'title' | 'category' | 'date' | 'location' | 'notes'> & {
  durationMin?: number;
  priority?: AgendaEvent['priority'];
  childId: string | null;
  recur: RecurrenceRule | null;
  /** Of a new one: "app" while nobody has named its hour. */
  placedBy?: string;
  /** From when the days in a new title count. */
  typedAt?: number;
};

/** What the form is opened with: a new event, or an existing one on one of its dates. */
export type Editing = {
  draft: EventDraft;
  event?: AgendaEvent;
  /** Opened with an empty form, whose text is kept if the user closes the sheet. */
  isBlank?: boolean;
  /** Called once a new event was saved. */
  onSaved?: () => void;
};

const EMPTY: EventDraft = {
  title: '',
  category: 'other',
  date: '',
  location: '',
  notes: '',
  childId: null,
  recur: null,
};

export const draftOf = (fields: Partial<EventDraft>): EventDraft => ({ ...EMPTY, ...fields });

const AN_HOUR = 60;

/** A new event at the given minute, or at the next full hour that is free. */
export function newOn(day: DayKey, busy: Busy, minute?: number, now: Date = new Date()): Editing {
  const from = minutesOfDay(day === dayKey(now) ? nextHour(now) : `${day}T${DEFAULT_TIME}`) ?? 0;
  const slots = freeTimeOn(busy, { date: day, now, dayStart: from, minBlock: AN_HOUR, buffer: 0 });
  const hours = slots.map(({ startMin, endMin }) => ({
    at: Math.ceil(startMin / AN_HOUR) * AN_HOUR,
    endMin,
  }));
  const free = hours.find(({ at, endMin }) => at + AN_HOUR <= endMin)?.at ?? from;
  return {
    draft: draftOf({ date: `${day}T${clockText(minute ?? free)}` }),
    isBlank: minute === undefined,
  };
}

export function editOf(event: AgendaEvent): Editing {
  const { title, category, location, notes, durationMin, priority, childId, recur } = event;
  // A postponed event has no day, so every selected one counts as a change, even its old one.
  const date = event.deferred ? '' : event.date;
  return {
    event,
    draft: {
      title,
      category,
      date,
      location,
      notes,
      durationMin,
      priority,
      childId: childId ?? null,
      recur: recur ?? null,
    },
  };
}

/** The events of a typed line. */
export const fromLine = (line: string, pets: readonly Pick<Pet, 'name'>[], now?: Date): EventDraft[] =>
  readTypedEvents(line, now).map((typed) => draftOf({ ...typed, category: ownCategory(typed, pets) }));

/** The next day on which the preset's time isn't over yet. */
export function presetDefaultDate({ daysOffset = 0, hour = 9 }: KidPreset, now: Date = new Date()): string {
  const at = (days: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + days, hour);
  const isNear = at(daysOffset).getTime() - now.getTime() <= 60_000;
  return `${dayKey(at(daysOffset + Number(isNear)))}T${clockText(hour * 60)}`;
}

export const fromPreset = (preset: KidPreset): Editing => ({
  draft: draftOf({
    title: t(`agenda.kidPresets.${preset.key}`),
    category: preset.category,
    date: presetDefaultDate(preset),
  }),
});

type Dated = {
  title: string;
  date: string;
  /** From when the days in the title count. */
  typedAt?: number;
};

/** What a new title changes beside itself: its "mañana" counts from the day on which it is typed. */
export const titled = ({ title, typedAt }: Dated) => ({ typedAt: countsFrom(title, typedAt).getTime() });

/**
 * What the title says: "Dentista mañana a las 5" is "Dentista" on the next day at five. Null where it names no day, or
 * where one was chosen in the form.
 */
function readTitle(draft: Dated, guessed: Dated): TypedEvent | null {
  if (draft.date !== guessed.date || draft.title === guessed.title) return null;
  const typed = readTypedEvent(draft.title, countsFrom(draft.title, draft.typedAt));
  return typed.date ? typed : null;
}

/** An event as its title says. What was chosen in the form has priority. */
export function asSaid(draft: EventDraft, guessed: EventDraft): EventDraft {
  const typed = readTitle(draft, guessed);
  if (!typed) return draft;
  const { recur = null, durationMin, ...said } = typed;
  return {
    ...draft,
    ...said,
    recur: draft.recur ?? recur,
    ...(!draft.durationMin && durationMin && { durationMin }),
  };
}

/** A reminder as its title says. It has no end, so the title goes on telling that: "durante 7 días". */
export function reminderAsSaid<Draft extends Dated>(draft: Draft, guessed: Dated): Draft {
  const typed = readTitle(draft, guessed);
  if (!typed) return draft;
  const { title, date, recur, placedBy } = typed;
  const isAllSaid = !recur?.until && !recur?.count;
  // "Regar hoy" names no hour, and nobody can be reminded in the past.
  const isPast = placedBy && date <= localText(new Date());
  return { ...draft, title: isAllSaid ? title : draft.title, date: isPast ? draft.date : date };
}

/**
 * What the title of a reminder says to come every week or month, as an event of the agenda: a reminder comes once or
 * daily. A day chosen in the form is the one from which it counts, an hour its own.
 */
export function seriesAsSaid(
  draft: Dated & Pick<Reminder, 'repeat'>,
  guessed: Dated,
): (TypedEvent & Required<Pick<TypedEvent, 'recur'>>) | null {
  const { title, date, recur } = readTypedEvent(draft.title, countsFrom(draft.title, draft.typedAt));
  if (!recur || isDaily(recur) || draft.repeat !== 'none') return null;
  if (draft.date === guessed.date) return { title, date, recur };
  const chosen = `${date.slice(0, 10)}T${draft.date.slice(11)}`;
  const first = nextOccurrence({ date: chosen, recur }, momentOf(draft.date)!);
  return { title, date: first ? localText(first) : chosen, recur };
}

/** Whether something is to be done every day, and not every two. */
export const isDaily = (recur?: RecurrenceRule): boolean => recur?.freq === 'daily' && recur.interval === 1;

/** The classes and the work that have their hour on a day. The hour of what is only due on it is made up. */
export const classesOn = (busy: Busy, day: DayKey): Taken[] =>
  takenOn(busy, day).filter(({ kind }) => kind !== 'due');

/** With weekdays of its own, an event begins on the first of them, which needn't be the selected day. */
export function onFirstDay(draft: EventDraft): EventDraft {
  const selected = draft.recur?.byweekday && momentOf(draft.date);
  const first = selected && nextOccurrence(draft, selected);
  return first ? { ...draft, date: localText(first) } : draft;
}

/** The changed fields, so that nothing else is overwritten. */
export function changesOf(draft: EventDraft, before: EventDraft): EventPatch {
  const fields = Object.keys(draft) as (keyof EventDraft)[];
  return Object.fromEntries(
    fields.filter((field) => draft[field] !== before[field]).map((field) => [field, draft[field]]),
  );
}
