import { expect, test } from 'vitest';
import { isHourOpen } from './filed';
import { countsFrom, readTypedEvent } from './typedEvent';

const tuesday = new Date(2026, 4, 12, 9, 41);
const weekly = { freq: 'weekly', interval: 1 };
const daily = { freq: 'daily', interval: 1 };
const monthly = { freq: 'monthly', interval: 1 };
const yearly = { freq: 'yearly', interval: 1 };

test.each([
  ['Clase con Mateo todos los jueves a las 7', 'Clase con Mateo', '2026-05-14T19:00', weekly],
  ['Yoga every Thursday at 7 pm', 'Yoga', '2026-05-14T19:00', weekly],
  ['Yoga el jueves a las 19:00', 'Yoga', '2026-05-14T19:00', undefined],
  [
    'Recoger a los niños a las 17:15 todos los días de lunes a viernes',
    'Recoger a los niños',
    '2026-05-12T17:15',
    { ...weekly, byweekday: [1, 2, 3, 4, 5] },
  ],
  ['Pasear al perro todos los días a las 8', 'Pasear al perro', '2026-05-13T08:00', daily],
  ['Meditar cada mañana a las 7', 'Meditar', '2026-05-13T07:00', daily],
  ['Read every night at 10', 'Read', '2026-05-12T22:00', daily],
  [
    'Gimnasio los lunes y miércoles a las 19',
    'Gimnasio',
    '2026-05-13T19:00',
    { ...weekly, byweekday: [1, 3] },
  ],
  [
    'Feria viernes y sábado a las 10',
    'Feria',
    '2026-05-15T10:00',
    { ...weekly, byweekday: [5, 6], count: 2 },
  ],
  [
    'Preparar la cena de los jueves mañana a las 5',
    'Preparar la cena de los jueves',
    '2026-05-13T17:00',
    undefined,
  ],
  ['Renovar el dominio cada 2 de diciembre a las 10', 'Renovar el dominio', '2026-12-02T10:00', yearly],
  ['Renew the domain every December 2 at 10', 'Renew the domain', '2026-12-02T10:00', yearly],
  ['Seguro el 2 de diciembre de cada año a las 10', 'Seguro', '2026-12-02T10:00', yearly],
  ['Regar cada 2 días a las 10', 'Regar', '2026-05-12T10:00', { ...daily, interval: 2 }],
  ['Pagar el alquiler cada día 5 a las 10', 'Pagar el alquiler', '2026-06-05T10:00', monthly],
  ['Correr cada día 5 km a las 8', 'Correr 5 km', '2026-05-13T08:00', daily],
  ['Vitaminas cada día 1 a las 8', 'Vitaminas 1', '2026-05-13T08:00', daily],
  ['Sacar al perro por las mañanas a las 8', 'Sacar al perro', '2026-05-13T08:00', daily],
  ['Gym at 8am in the mornings', 'Gym', '2026-05-13T08:00', daily],
  ['Yoga por las mañanas a las 8 desde el lunes', 'Yoga', '2026-05-18T08:00', daily],
  ['Inglés el lunes por las tardes a las 7', 'Inglés', '2026-05-18T19:00', weekly],
  [
    'Pilates los martes y jueves por las tardes a las 7',
    'Pilates',
    '2026-05-12T19:00',
    { ...weekly, byweekday: [2, 4] },
  ],
])('%s', (line, title, date, recur) => {
  expect(readTypedEvent(line, tuesday)).toEqual({ title, date, ...(recur && { recur }) });
});

test.each([
  ['Parent teacher evening Wednesday 6 to 8:30', 'Parent teacher evening', '2026-05-13T18:00', 150],
  ['Reunión con Nord el jueves de 10 a 12', 'Reunión con Nord', '2026-05-14T10:00', 120],
  ['cena el viernes de 9 a 11 en casa', 'cena en casa', '2026-05-15T21:00', 120],
  ['Turno de mañana el viernes de 6 a 14', 'Turno de mañana', '2026-05-15T06:00', 480],
  ['Turno de noche mañana de 10 a 6', 'Turno de noche', '2026-05-13T22:00', 480],
  ['Cambio de turno mañana a las 6', 'Cambio de turno', '2026-05-13T18:00', undefined],
  ['desayuno mañana a las 7', 'desayuno', '2026-05-13T07:00', undefined],
])('the hours in «%s»', (line, title, date, durationMin) => {
  expect(readTypedEvent(line, tuesday)).toEqual({ title, date, ...(durationMin && { durationMin }) });
});

test('only what stands beside a day and isn’t counted is an hour', () => {
  const line = 'cena de 5 a 7 personas el viernes';
  expect(readTypedEvent(line, tuesday).title).toBe('cena de 5 a 7 personas');
  expect(readTypedEvent('comprar pan hoy', new Date(2026, 4, 12, 23, 20)).date).toBe('2026-05-12T23:59');
});

test.each([
  ['Dentista mañana a las 5', '2026-05-12T17:00'],
  ['Dentist tomorrow at 5 pm', '2026-05-12T17:00'],
  ['Cena a las 21', '2026-05-12T21:00'],
  ['Yoga todos los jueves a las 7', '2026-05-14T19:00'],
])('«%s», typed last night and read today', (line, date) => {
  const lastNight = new Date(2026, 4, 11, 23, 50).getTime();
  expect(readTypedEvent(line, countsFrom(line, lastNight, tuesday)).date).toBe(date);
});

test.each([
  ['call mom tonight', true],
  ['gimnasio mañana por la tarde', true],
  ['call mom tonight at 8', false],
  ['lunch tomorrow at noon', false],
  ['dinner with Ana last night', false],
])('whether the hour of "%s" is a guess: %s', (line, isGuess) => {
  expect(isHourOpen(readTypedEvent(line, new Date('2026-05-11T14:20:00')))).toBe(isGuess);
});
