import { at, clockText, dayKey, dayOf, isDayKey } from '#/core/days';
import { isRecord, listOr, readText, recordOr, textOr } from '#/core/read';
import { fold } from '#/core/text';
import { eventsOn } from '#/rules/agenda/calendar';
import { readPhrases } from '#/rules/agenda/phrases';
import { type AgendaEvent, DEFAULT_TIME } from '#/rules/agenda/record';
import { readTime } from '#/rules/agenda/timeReading';
import { readMoney } from '#/rules/money/amount';
import type { Assignment } from '#/rules/work/record';

// What was found on a photo, as things that can be added: each to its own area, and corrected before.

type Meta = {
  icon: string;
  /** The deed that adds it, as the assistant knows it. */
  tool: string;
};

const DOMAINS = {
  shopping: { icon: 'cart', tool: 'shopping.addItem' },
  pantry: { icon: 'cube', tool: 'pantry.addItem' },
  events: { icon: 'calendar', tool: 'agenda.addEvent' },
  expenses: { icon: 'wallet', tool: 'budget.addExpense' },
  tasks: { icon: 'checkbox', tool: 'work.addTask' },
  assignments: { icon: 'school', tool: 'university.addAssignment' },
  meds: { icon: 'medkit', tool: 'meds.add' },
  goals: { icon: 'flag', tool: 'goals.add' },
  notes: { icon: 'document-text', tool: 'journal.add' },
} satisfies Record<string, Meta>;

export type CaptureDomain = keyof typeof DOMAINS;

/** The areas in the order in which they are shown. */
export const DOMAIN_META = Object.entries(DOMAINS).map(([key, meta]) => ({
  key: key as CaptureDomain,
  ...meta,
}));

export type FieldKey =
  | 'name'
  | 'qty'
  | 'unit'
  | 'title'
  | 'date'
  | 'note'
  | 'amount'
  | 'category'
  | 'dueDate'
  | 'dose'
  | 'timesPerDay'
  | 'deadline';

export type FieldSpec = {
  key: FieldKey;
  kind: 'text' | 'number' | 'date' | 'textarea';
  /** The one that must be filled. */
  primary?: boolean;
};

/** What can be corrected of each finding. */
export const FIELD_SPECS: Record<CaptureDomain, readonly FieldSpec[]> = {
  shopping: [{ key: 'name', kind: 'text', primary: true }],
  pantry: [
    { key: 'name', kind: 'text', primary: true },
    { key: 'qty', kind: 'number' },
    { key: 'unit', kind: 'text' },
  ],
  events: [
    { key: 'title', kind: 'text', primary: true },
    { key: 'date', kind: 'date' },
    { key: 'note', kind: 'text' },
  ],
  expenses: [
    { key: 'amount', kind: 'number', primary: true },
    { key: 'category', kind: 'text' },
    { key: 'note', kind: 'text' },
    { key: 'date', kind: 'date' },
  ],
  tasks: [{ key: 'title', kind: 'text', primary: true }],
  assignments: [
    { key: 'title', kind: 'text', primary: true },
    { key: 'dueDate', kind: 'date' },
  ],
  meds: [
    { key: 'name', kind: 'text', primary: true },
    { key: 'dose', kind: 'text' },
    { key: 'timesPerDay', kind: 'number' },
  ],
  goals: [
    { key: 'title', kind: 'text', primary: true },
    { key: 'deadline', kind: 'date' },
  ],
  notes: [{ key: 'note', kind: 'textarea', primary: true }],
};

/**
 * What isn't corrected by hand: `currency` is as the photo names it, and the amount is converted before it is shown. A medicine
 * that isn't taken daily is so until somebody types how many times a day.
 */
export type CaptureFields = Partial<Record<FieldKey | 'currency' | 'everyHours' | 'asNeeded', string>>;

export type CaptureProposal = {
  id: string;
  domain: CaptureDomain;
  tool: string;
  icon: string;
  /** All of them texts, numbers as well, so that they can be corrected while they are typed. */
  fields: CaptureFields;
};

/** Where the reading of the photo has a field under another name. */
const READ_FROM: Partial<Record<CaptureDomain, Partial<Record<FieldKey, string>>>> = {
  events: { date: 'dateISO' },
  expenses: { date: 'dateISO' },
  assignments: { dueDate: 'dueDateISO' },
  goals: { deadline: 'deadlineISO' },
  notes: { note: 'text' },
};

const USUAL_CATEGORY = 'otros';

/** A number as it was typed: "12,50", "1.250,00 €". */
const numberIn = (text?: string): number | null => (text?.trim() ? readMoney(text) : null);

function fieldsOf(domain: CaptureDomain, item: unknown): CaptureFields {
  const found = recordOr(item);
  const fields = FIELD_SPECS[domain].map(({ key }) => [key, textOr(found[READ_FROM[domain]?.[key] ?? key])]);
  const read = Object.fromEntries(fields) as CaptureFields;
  if (domain === 'meds') {
    const [everyHours, asNeeded] = [textOr(found.everyHours), found.asNeeded === true ? 'true' : ''];
    // "1 a week", "3 a day at most": the number alone would be an alarm for each day.
    return { ...read, everyHours, asNeeded, ...((everyHours || asNeeded) && { timesPerDay: '' }) };
  }
  return domain === 'expenses'
    ? { ...read, category: read.category || USUAL_CATEGORY, currency: textOr(found.currency) }
    : read;
}

/** Whether a finding can be added as it stands. */
export function isValidFields(domain: CaptureDomain, fields: CaptureFields): boolean {
  if (domain === 'expenses') return (numberIn(fields.amount) ?? 0) > 0;
  const primary = FIELD_SPECS[domain].find((field) => field.primary)!;
  return readText(fields[primary.key]) !== null;
}

/** Everything of use that was read on a photo, area by area. */
export function proposalsFromCapture(analysis: unknown): CaptureProposal[] {
  if (!isRecord(analysis)) return [];
  return DOMAIN_META.flatMap(({ key, icon, tool }) =>
    listOr(analysis[key])
      .map((item, at) => ({ id: `${key}_${at}`, domain: key, tool, icon, fields: fieldsOf(key, item) }))
      .filter(({ fields }) => isValidFields(key, fields)),
  );
}

/** The hour that a note tells: "10:30, traer la tarjeta", "17 h". Null where it tells none. */
export function hourIn(note = ''): string | null {
  const time = readTime(readPhrases(note.trim()), { isTerse: true });
  return time && clockText((time.hour % 24) * 60 + time.minute);
}

const dayIn = (typed = ''): string | null => {
  const text = typed.trim();
  return /^\d{4}-\d\d-\d\d$/.test(text) ? (isDayKey(text) ? text : null) : dayOf(text);
};

/** When an event begins: the hour stands in its note, because the reading of a photo has days only. Empty without a day. */
export function beginOf({ date, note }: CaptureFields): string {
  const day = dayIn(date);
  const time = hourIn(note) ?? DEFAULT_TIME;
  return day && at(day, time) ? `${day}T${time}` : '';
}

/** Whether the same stands there for the same day, and the same hour if it has one: a paper may be photographed twice. */
export function isNoted(
  { domain, fields }: Pick<CaptureProposal, 'domain' | 'fields'>,
  { agenda, assignments }: { agenda: readonly AgendaEvent[]; assignments: readonly Assignment[] },
): boolean {
  const title = fold(fields.title);
  const isSame = (one: { title: string }) => fold(one.title) === title;
  const begins = beginOf(fields);
  const isThen = ({ date }: AgendaEvent) => !hourIn(fields.note) || date === begins;
  if (domain === 'events')
    return eventsOn(agenda, begins.slice(0, 10)).some((one) => isSame(one) && isThen(one));
  const due = dayIn(fields.dueDate) ?? '';
  return domain === 'assignments' && assignments.some((one) => one.dueISO === due && isSame(one));
}

/** What the deed is told that adds a finding. */
export function paramsFromFields(domain: CaptureDomain, given: CaptureFields): Record<string, unknown> {
  const text = (name: FieldKey) => textOr(given[name]);
  switch (domain) {
    case 'shopping':
      return { name: text('name') };
    case 'pantry':
      return { name: text('name'), qty: numberIn(given.qty), unit: text('unit') };
    case 'events':
      return { title: text('title'), date: beginOf(given), notes: text('note'), category: 'activity' };
    case 'expenses': {
      const day = dayIn(given.date);
      return {
        amount: numberIn(given.amount),
        category: text('category') || USUAL_CATEGORY,
        note: text('note'),
        // Nothing was spent on a day that is still to come.
        ...(day && day < dayKey() && { date: day }),
      };
    }
    case 'tasks':
      return { title: text('title') };
    case 'assignments':
      return { title: text('title'), dueDate: dayIn(given.dueDate) };
    case 'meds': {
      const timesPerDay = numberIn(given.timesPerDay);
      const often = timesPerDay
        ? { timesPerDay }
        : { everyHours: given.everyHours, asNeeded: given.asNeeded };
      return { name: text('name'), dose: text('dose'), ...often };
    }
    case 'goals':
      return { title: text('title'), deadline: dayIn(given.deadline) };
    case 'notes':
      return { note: text('note') };
  }
}
