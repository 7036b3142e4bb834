import { expect, test } from 'vitest';
import { answeredMove, readMove, toldMove } from './move';
import { normalizeEvent } from './record';

const now = new Date(2026, 4, 12, 9, 41);
const agenda = [
  { id: 'old', title: 'Dentista', date: '2026-05-11T16:00' },
  { id: 'dentist', title: 'Dentista', date: '2026-05-12T16:00' },
  { id: 'later', title: 'Dentista', date: '2026-05-21T10:00' },
  { id: 'tutor', title: 'Tutoría de Hugo', date: '2026-05-14T17:00' },
  { id: 'run', title: 'Correr', date: '2026-04-06T07:00', recur: { freq: 'weekly', interval: 1 } },
  { id: 'midterm', title: 'Orgo midterm', date: '2026-05-15T10:00' },
  { id: 'doctor', title: 'Médico de cabecera', date: '2026-05-26T10:20' },
  { id: 'work', title: 'Work', date: '2026-05-14T17:30' },
  { id: 'oil', title: 'Cambio de aceite', date: '2026-05-20T09:00' },
  // Their names hide in "mañana", "martes", "tomorrow" and "tarde".
  { id: 'ana', title: 'Cena con Ana', date: '2026-05-12T21:00' },
  { id: 'mar', title: 'Llamar a Mar', date: '2026-05-12T20:00' },
  { id: 'tom', title: 'Call Tom', date: '2026-05-12T19:00' },
  { id: 'cafe', title: 'Café de la tarde', date: '2026-05-12T18:00' },
  { id: 'night', title: 'Night shift', date: '2026-05-13T20:00' },
].map((event) => normalizeEvent(event)!);

test.each([
  ['Mueve el dentista a mañana a las 10', 'dentist 2026-05-13T10:00'],
  ['mueve el dentista a mañana', 'dentist 2026-05-13T16:00'],
  ['¿Puedes mover algo? Pasa la tutoría a las 18:30', 'tutor 2026-05-14T18:30'],
  ['Move my dentist to friday', 'dentist 2026-05-15T16:00'],
  // Of one that repeats, the next day of it.
  ['Pásame correr al miércoles 20', 'run 2026-05-20T07:00'],
  ['Mueve el dentista del jueves 21 al viernes 22 a las 12', 'later 2026-05-22T12:00'],
  ['Move the dentist from today to friday', 'dentist 2026-05-15T16:00'],
  ['Mueve el dentista del martes a las 18:00', 'dentist 2026-05-12T18:00'],
  ['Move the dentist to tomorrow at 12', 'dentist 2026-05-13T12:00'],
  ['Mueve el dentista al jueves por la tarde', 'dentist 2026-05-14T15:00'],
  ['Pasa la cena con Ana a mañana', 'ana 2026-05-13T21:00'],
  ['¿Puedes mover el dentista al viernes?', 'dentist 2026-05-15T16:00'],
  ['Quiero retrasar la tutoría a las 19:00', 'tutor 2026-05-14T19:00'],
  ['Mueve el dentista al 20', 'dentist 2026-05-20T16:00'],
  ['Retrasa el dentista en 20 minutos', 'dentist 2026-05-12T16:20'],
  ['Mueve el dentista una hora', 'when? dentist'],
  ['Mueve el dentista', 'when? dentist'],
  ['Mueve el dentista del jueves 21', 'when? later'],
  ['Pasa la reunión a mañana', 'what?'],
  ['Quiero pasar el viernes con Hugo', null],
  ['Quiero cambiar de dentista', null],
  ['Shift the dentist to friday', 'dentist 2026-05-15T16:00'],
  ['¿Me puedes mover el dentista al viernes?', 'dentist 2026-05-15T16:00'],
  ["I had a long shift today, I'm exhausted", null],
  ['El tiempo pasa volando y mañana toca dentista', null],
  ['Mueve el dentista a hoy a las 16:00', 'when? dentist'],
  ['No sé qué me pasa', null],
  ['No sé qué me pasa hoy, y mañana tengo dentista', null],
  ["I can't move today", null],
  ['I want to change my diet', null],
  ['Mañana tengo dentista', null],
  ['Tutoría de Hugo se pasa al viernes', 'tutor 2026-05-15T17:00'],
  ['night shift moved to friday 9pm', 'night 2026-05-15T21:00'],
  ['La cena con Ana es a las 22, no a las 21', 'ana 2026-05-12T22:00'],
  // Another one, which isn't in the agenda yet.
  ['Cena con Luis el 14, no el 13', null],
  ['Cena con Ana el viernes', null],
  ['el médico pasa al miércoles', 'doctor 2026-05-27T10:20'],
  ['me han adelantado el médico al viernes', 'doctor 2026-05-22T10:20'],
  ['han aplazado el dentista del jueves 21 al martes', 'later 2026-05-26T10:00'],
  ['mueve correr de la semana que viene al viernes', 'run 2026-05-22T07:00'],
  ['move thursday’s work to next thursday', 'work 2026-05-21T17:30'],
  ['work thurs moved to sat 11am', 'work 2026-05-16T11:00'],
  ['work is friday now, not thursday', 'work 2026-05-15T17:30'],
  ['my prof moved the midterm to monday', 'midterm 2026-05-18T10:00'],
  ['my prof wont move the midterm to monday', null],
  ['they moved the midterm to monday?', null],
  ['if they move the midterm to monday', null],
  ['work shift for friday at 5', null],
  ['cambio de aceite a las 10', null],
  ['Ana pasa a las 5', null],
  ['correr pasa a los jueves', null],
  // How long it lasts doesn't say when it begins.
  ['my night shift is now till 10pm', null],
  ['work is 1pm to 10pm now', null],
  ['the midterm is delayed until 5', 'midterm 2026-05-15T17:00'],
  ['la tutoría se retrasa hasta las 6', 'tutor 2026-05-14T18:00'],
  // Somebody has only tried.
  ['I have to move the midterm to Saturday, but nobody answers', null],
  ['move the midterm to Saturday, but tell Laura', 'midterm 2026-05-16T10:00'],
  ['lo siento, pero mueve la tutoría al viernes', 'tutor 2026-05-15T17:00'],
  ['mueve la tutoría al viernes, pero a las 18', 'tutor 2026-05-15T18:00'],
  // On another day at nine in the morning, but in the evening where it was at nine before.
  ['han pasado la tutoría al viernes a las 9', 'tutor 2026-05-15T09:00'],
  ['pasa la cena con Ana a mañana a las 10', 'ana 2026-05-13T22:00'],
  ['correr es mañana a las 6:30 ahora', 'run 2026-05-13T06:30'],
  ['shift 7 to 3 monday', null],
  ['el médico moved up to monday', 'doctor 2026-05-25T10:20'],
  ['esta semana la tutoría es el viernes', 'tutor 2026-05-15T17:00'],
  ['esta semana cena con Ana el viernes', null],
  ['la tutoría de las 5 pasa a las 6', 'tutor 2026-05-14T18:00'],
  ['la tutoría no es a las 5, es a las 6', 'tutor 2026-05-14T18:00'],
  ['la tutoría la han puesto a las 18', 'tutor 2026-05-14T18:00'],
  ['me han puesto el dentista el jueves', null],
  // By a length
  ['retrasa media hora la tutoría', 'tutor 2026-05-14T17:30'],
  ['push the midterm back an hour', 'midterm 2026-05-15T11:00'],
  ['la tutoría, una hora antes', 'tutor 2026-05-14T16:00'],
  ['aplaza la tutoría una semana', 'tutor 2026-05-21T17:00'],
  ['push the midterm back an hour to 11:30', 'midterm 2026-05-15T11:30'],
  ['midterm extended by an hour', null],
  ['midterm extended to 5', null],
  ['mover tutoría a las 19h', 'tutor 2026-05-14T19:00'],
  ['tutoría en una hora', null],
  // In few words
  ['mover tutoría viernes', 'tutor 2026-05-15T17:00'],
  ['change orgo midterm 11:30', 'midterm 2026-05-15T11:30'],
  ['change oil friday', null],
  ['mueve la tutoría del viernes', null],
  ['pasar a correr viernes', null],
  ['la tutoría se pasó al viernes', 'tutor 2026-05-15T17:00'],
  ["can't do the midterm friday, monday instead", 'midterm 2026-05-18T10:00'],
  ["can't do the midterm friday", null],
  ['el jueves no puedo ir a la tutoría, mejor el viernes', 'tutor 2026-05-15T17:00'],
  ['esta tarde no puedo ir al dentista, mejor mañana a las 10', 'dentist 2026-05-13T10:00'],
  ['hoy no puedo ir al dentista, mejor descanso', null],
])('"%s" moves %s', (said, expected) => {
  const read = readMove(said, agenda, now);
  const event = read && 'event' in read ? read.event.id : '';
  const told = read && 'asks' in read ? `${read.asks}? ${event}`.trim() : `${event} ${read?.date}`;
  expect(read && told).toBe(expected);
});

test('who is late moves today’s, and later on the next one', () => {
  const at = (minute: number) =>
    toldMove('retrasa correr media hora', agenda, new Date(2026, 4, 18, 7, minute));
  expect(at(4)?.date).toBe('2026-05-18T07:30');
  expect(at(40)?.date).toBe('2026-05-25T07:30');
});

test('what a line says beside the move is left', () => {
  const rest = (line: string) => toldMove(line, agenda, now)?.rest;
  expect(rest('comprar pan, mueve el dentista al viernes')).toBe('comprar pan');
  expect(rest('work is friday now, not thursday')).toBeUndefined();
});

test('an answer completes what the coach has asked about a move', () => {
  const answered = (asked: string, answer: string) => {
    const move = answeredMove(answer, readMove(asked, agenda, now)!, agenda, now);
    return move && `${move.event.id} ${move.date}`;
  };
  expect(answered('Mueve el dentista del jueves 21', 'el viernes 22 a las 12')).toBe(
    'later 2026-05-22T12:00',
  );
  expect(answered('Mueve el dentista', 'mañana')).toBe('dentist 2026-05-13T16:00');
  expect(answered('Pasa la reunión a mañana', 'la tutoría')).toBe('tutor 2026-05-13T17:00');
  expect(answered('Mueve el dentista al viernes', 'mañana')).toBeNull();
  expect(answered('Mueve el dentista', 'déjalo, estoy triste')).toBeNull();
  expect(answered('Move the dentist', 'wait no, my exam is thurs at 10 so im stressed')).toBeNull();
  const moved = agenda.map((event) =>
    event.id === 'dentist' ? { ...event, date: '2026-05-15T16:00' } : event,
  );
  const done = { event: agenda[1]!, date: '2026-05-15T16:00' };
  expect(answeredMove('no, mejor el sábado a las 11', done, moved, now)?.date).toBe('2026-05-16T11:00');
  expect(answeredMove('actually make it 5', done, moved, now)?.date).toBe('2026-05-15T17:00');
  expect(answeredMove('el sábado voy al cine', done, moved, now)).toBeNull();
});
