import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { addYears, dayKey } from '#/core/days';
import { readNumber } from '#/core/read';
import { readFigure } from '#/i18n/figure';
import { changeLang } from '#/i18n/language';
import { readMove } from '#/rules/agenda/move';
import { type AgendaEvent, momentOf, type RecurrenceRule } from '#/rules/agenda/record';
import { occurrencesBetween } from '#/rules/agenda/recurrence';
import { readTypedEvent } from '#/rules/agenda/typedEvent';
import { readTypedEvents } from '#/rules/agenda/typedEvents';
import { timeKey } from '#/rules/health/medicationTimes';
import { parseQty } from '#/rules/meals/quantity';
import { splitProducts } from '#/rules/meals/shopping';
import { readMoney } from '#/rules/money/amount';
import { taskEvent } from '#/rules/notes/recording';
import { readSaid } from '#/rules/notes/said';
import { readVisit } from '#/rules/pets/visits';
import { parseRideNote } from '#/rules/records/rideNote';
import { parseTherapyUtterance } from '#/rules/therapy/utterance';
import { isDaily, reminderAsSaid, seriesAsSaid } from './event/draft';

type Row = { reader: string; lang: string; now: string; text: string; want: Record<string, unknown> };

const rows: Row[] = readFileSync(new URL('typed.jsonl', import.meta.url), 'utf8')
  .split('\n')
  .filter(Boolean)
  .map((line) => JSON.parse(line));

const AGENDA = [
  ['Dentista', '2026-05-14T17:00'],
  ['Reunión con Marta', '2026-05-13T10:00'],
  ['Yoga', '2026-05-15T18:00'],
  ['Haircut', '2026-05-16T11:00'],
].map(
  ([title, date], at) =>
    ({ id: `${at}`, title, date, category: 'other', location: '', notes: '' }) as AgendaEvent,
);

type Dated = { date: string; recur?: RecurrenceRule | null };

/** The day on which a series ends; null where it has no end. */
function lastOf(event: Dated): string | null {
  if (!event.recur?.until && !event.recur?.count) return null;
  const first = momentOf(event.date)!;
  const days = occurrencesBetween(event, first, momentOf(addYears(dayKey(first), 1))!);
  return dayKey(days.at(-1)!);
}

/** What was read of an event, in the words of the table. */
function told({ date, recur, ...rest }: Dated & Record<string, unknown>) {
  const own = date ? momentOf(date)!.getDay() : 0;
  return {
    ...rest,
    date,
    time: date.slice(11),
    half: date.slice(11) < '12:30' ? 'am' : 'pm',
    days: recur?.byweekday,
    recur: recur
      ? {
          freq: recur.freq,
          interval: recur.interval,
          ...(recur.freq === 'weekly' && { byweekday: recur.byweekday ?? [own] }),
          last: lastOf({ date, recur }),
        }
      : null,
  };
}

const course = (text: string, now: Date) => {
  const said = readSaid(text, now).course;
  return {
    isCourse: said !== null,
    asks: said?.rhythm === null,
    name: said?.name,
    days: said?.durationDays,
    times: said?.rhythm?.times.map(timeKey),
  };
};

const READERS: Record<string, (text: string, now: Date) => Record<string, unknown>> = {
  readTypedEvent: (text, now) => told(readTypedEvent(text, now)),
  readTypedEvents: (text, now) => {
    const events = readTypedEvents(text, now);
    return {
      events: events.map(({ title, date }) => `${date} ${title}`),
      often: events.map(({ recur }) => recur?.freq ?? 'once'),
      minutes: events.map(({ durationMin }) => durationMin ?? null),
    };
  },
  taskEvent: (text, now) => told(taskEvent(text, now.toISOString(), dayKey(now))),
  readVisit: (text, now) => readVisit(text, now),
  readSaid: (text, now) => {
    const { event, expense, isExpense, isIncome, spentOn } = readSaid(text, now);
    return {
      ...told(event),
      kind: isExpense ? 'expense' : 'event',
      amount: expense?.amount,
      spentOn,
      isIncome,
    };
  },
  course,
  readSaidExpense: (text, now) => ({ amount: readSaid(text, now, { isExpense: true }).expense?.amount }),
  reminder: (text) => {
    const initial = { title: '', date: '2026-05-12T10:00', repeat: 'none' };
    const repeat = isDaily(readTypedEvent(text).recur) ? 'daily' : 'none';
    const draft = { ...initial, title: text, repeat } as const;
    return told({ ...reminderAsSaid(draft, initial), ...seriesAsSaid(draft, initial) });
  },
  shopping: (text) => ({
    items: splitProducts(text)
      .map(parseQty)
      .map(({ qty, unit, name }) => [qty, unit, name]),
  }),
  readMove: (text, now) => {
    const move = readMove(text, AGENDA, now);
    return move && 'event' in move
      ? { event: move.event.title, date: 'date' in move && move.date }
      : { event: null };
  },
  parseRideNote: (text) => ({
    days: Object.fromEntries(
      parseRideNote(text, { year: 2026, month: 5 }).map(({ dateISO, price }) => [dateISO, price]),
    ),
  }),
  readMoney: (text) => ({ number: readMoney(text) }),
  readFigure: (text) => ({ number: readNumber(readFigure(text, { thousands: true })) }),
  parseTherapyUtterance: (text) => parseTherapyUtterance(text),
};

/** The fields that matter, as they were read: of a date and a title as much as the table names. */
function asWanted(want: Row['want'], got: Record<string, unknown>) {
  return Object.fromEntries(
    Object.keys(want).map((key) => {
      const [wanted, found] = [want[key], got[key]];
      if (
        (key === 'date' || key === 'title') &&
        typeof wanted === 'string' &&
        wanted &&
        typeof found === 'string'
      )
        return [key, found.slice(0, wanted.length)];
      if (key === 'recur' && wanted && found)
        return [
          key,
          Object.fromEntries(Object.keys(wanted).map((field) => [field, (found as Row['want'])[field]])),
        ];
      return [key, found];
    }),
  );
}

test.each(rows)('$reader $now $text', ({ reader, lang, now, text, want }) => {
  vi.useFakeTimers({ now: new Date(now) });
  changeLang(lang.slice(0, 2));
  // "en-GB": the country decides how some things are read.
  vi.stubGlobal('navigator', { languages: [lang] });
  const got = READERS[reader]!(text, new Date(now));
  expect(asWanted(want, got)).toEqual(want);
});
