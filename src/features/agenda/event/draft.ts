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
} from '#/rules/agenda/record';
import { nextOccurrence } from '#/rules/agenda/recurrence';
import { categoryOfTitle } from '#/rules/agenda/titles';
import { nextHour, readTypedEvent } from '#/rules/agenda/typedEvent';
import type { Pet } from '#/rules/pets/record';

/** The fields of the form. All others stay as they are. */
export type EventDraft = Pick<AgendaEvent, 'title' | 'category' | 'date' | 'location' | 'notes'> & {
  durationMin?: number;
  priority?: AgendaEvent['priority'];
  childId: string | null;
  recur: RecurrenceRule | null;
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

export function fromLine(line: string, pets: readonly Pick<Pet, 'name'>[], now?: Date): Editing {
  const typed = readTypedEvent(line, now);
  return { draft: draftOf({ ...typed, category: categoryOfTitle(typed.title, pets) }) };
}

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

/**
 * Reads a date in the title: "Dentista mañana a las 5" becomes "Dentista" on the next day at five. A date chosen in the
 * form has priority.
 */
export function asSaid<Draft extends { title: string; date: string; durationMin?: number }>(
  draft: Draft,
  guessed: Draft,
): Draft {
  if (draft.date !== guessed.date || draft.title === guessed.title) return draft;
  const { recur, durationMin, ...said } = readTypedEvent(draft.title);
  if (!said.date) return draft;
  // "Regar cada dos semanas" names no hour, and nobody can be reminded in the past.
  if (!('recur' in draft) && said.placedBy && said.date <= localText(new Date())) said.date = draft.date;
  // What was chosen in the form has priority. A reminder has no such fields and comes once or daily, so its title goes on
  // saying "todos los jueves" or "durante 7 días".
  return {
    ...draft,
    ...said,
    ...(!('recur' in draft) &&
      recur &&
      !(isDaily(recur) && !recur.until && !recur.count) && { title: draft.title }),
    ...('recur' in draft && {
      ...(!draft.recur && recur && { recur }),
      ...(!draft.durationMin && durationMin && { durationMin }),
    }),
  };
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
