/*
 * Checks what a week reports, which events come next and how a title is filed. Events and trips
 * are built by the same readers that validate records, and today is handed in, so that no result
 * depends on when the tests run.
 */
import { expect, test } from 'vitest';
import { readTrip } from '#/rules/travel/record';
import { type AgendaEvent, normalizeEvent } from './record';
import { ownCategory } from './titles';
import { monthWeeks, nextEvents, weekDays, weekNews } from './weeks';

const event = (date: string): AgendaEvent => normalizeEvent({ id: date, title: 'Dentista', date })!;

test('a day with a class or on a trip isn’t free, though it has no event', () => {
  const busy = {
    agenda: [event('2026-05-12T17:00'), event('2026-05-13T17:00')],
    courses: [{ name: 'Álgebra', schedule: [{ day: 'jue' as const, start: '09:00', end: '14:00' }] }],
    trips: [readTrip({ dest: 'Lisboa', startISO: '2026-05-15', endISO: '2026-05-17' })!],
  };
  // The 12th is a Tuesday. Monday the 11th is empty too, but already past, so it can't be the free
  // day.
  const news = (part: Partial<typeof busy>) =>
    weekNews(weekDays({ ...busy, ...part }, '2026-05-12'), '2026-05-12');
  expect(news({})).toEqual({ kind: 'plain', count: 2 });
  expect(news({ courses: [] })).toEqual({ kind: 'free', day: '2026-05-14' });
  // Every day is free here, yet a week with nothing in it is reported as empty first.
  expect(news({ agenda: [], courses: [], trips: [] })).toEqual({ kind: 'empty' });
});

test('what has ended today isn’t next', () => {
  const agenda = [event('2026-05-12T09:00'), event('2026-05-12T20:30'), event('2026-05-14T09:00')];
  // At 21:00 the event of 20:30, which names no duration, still counts as going on.
  const next = nextEvents(agenda, new Date(2026, 4, 12, 21), { most: 6 });
  expect(next.map(({ event: { date } }) => date)).toEqual(['2026-05-12T20:30', '2026-05-14T09:00']);
});

test('on a trip neither the month nor what comes next has a shift, but both have the appointments', () => {
  const shifts = { title: 'Turno', durationMin: 480, recur: { freq: 'daily', interval: 1 } };
  const agenda = [normalizeEvent({ ...shifts, date: '2026-05-13T08:00' })!, event('2026-05-14T17:00')];
  const trips = [readTrip({ dest: 'Lisboa', startISO: '2026-05-13', endISO: '2026-05-15' })!];
  const next = nextEvents(agenda, new Date(2026, 4, 12, 9), { most: 3, trips });
  // The shift stays on the 13th, the day of departure, and drops out on the 14th and 15th. Each
  // date is that of the occurrence, though only the 13th is stored.
  const days = ['2026-05-13T08:00', '2026-05-14T17:00', '2026-05-16T08:00'];
  expect(next.map(({ event: { date } }) => date)).toEqual(days);
  const month = monthWeeks(agenda, '2026-05-12', trips).flat();
  // The daily shift runs on through the month, so only the first three are compared.
  expect(month.flatMap(({ blocks }) => blocks.map(({ e }) => e.date)).slice(0, 3)).toEqual(days);
});

test.each([
  ['Vacuna', 'medical'],
  ['Vacuna de Rocky', 'other'],
  ['Vacuna del perro', 'other'],
  ['Cena con Ana', 'other'],
  ['Physiology exam', 'other'],
  ['Clase de Psicología', 'other'],
  ['Surgery lecture', 'other'],
  ['Examen médico', 'medical'],
  ['Physio', 'medical'],
  ['Psychologist', 'medical'],
  ['Heart failure nurse', 'medical'],
  ['GP appointment', 'medical'],
  ['Flu jab', 'medical'],
  ['Cita con la enfermera', 'medical'],
  ['Pick Leo up from nursery', 'other'],
  ['GP de Mónaco', 'other'],
  ['Llamar al pediatra', 'other'],
  ['Turno en la clínica', 'medical'],
  ['Turno en el hospital', 'other', 600],
])('«%s» is filed as %s', (title, category, durationMin?: number) => {
  // A duration can decide: the hospital shift of 600 minutes isn't medical.
  expect(ownCategory({ title, durationMin }, [{ name: 'Rocky' }])).toBe(category);
});
