import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { parseNaturalDateTime } from './naturalDate';
import { parseNLEvent } from './naturalEvent';
import { localText } from './record';

/** A Tuesday. */
const tuesday = new Date(2026, 2, 10, 10);
const read = (text: string, now = tuesday) => {
  const { date, title, confidence } = parseNaturalDateTime(text, { now });
  return `${date && localText(date)} | ${title} | ${confidence}`;
};

test.each([
  ['dentista mañana a las 5', '2026-03-11T17:00 | dentista | high'],
  ['dentist tomorrow at 5', '2026-03-11T17:00 | dentist | high'],
  ['vuelo mañana a las 6:15', '2026-03-11T06:15 | vuelo | high'],
  ['reunión el martes', '2026-03-17T10:00 | reunión | medium'],
  ['el próximo viernes cena', '2026-03-13T10:00 | cena | medium'],
  ['cita el 15 de marzo a las 10', '2026-03-15T10:00 | cita | high'],
  ['cita el martes 15 de septiembre a las 18:30', '2026-09-15T18:30 | cita | high'],
  ['cena el sábado 14', '2026-03-14T09:00 | cena | medium'],
  ['a las 8 de la mañana', '2026-03-11T08:00 | a las 8 de la mañana | medium'],
  ['correr mañana a las 8 de la mañana', '2026-03-11T08:00 | correr | high'],
  ['médico mañana por la tarde', '2026-03-11T15:00 | médico | high'],
  ['a las 9 pm', '2026-03-10T21:00 | a las 9 pm | medium'],
  ['llamar a las 9', '2026-03-10T21:00 | llamar | medium'],
  ['llamar a las 10', '2026-03-10T10:00 | llamar | medium'],
  ['fiesta a las 12 de la noche', '2026-03-11T00:00 | fiesta | medium'],
  ['fiesta el sábado a las 12 de la noche', '2026-03-15T00:00 | fiesta | high'],
  ['reunión a las 12 de la mañana', '2026-03-10T12:00 | reunión | medium'],
  ['reunión mañana a las 18 horas', '2026-03-11T18:00 | reunión | high'],
  ['comida a las 12 del mediodía', '2026-03-10T12:00 | comida | medium'],
  ['cena esta noche', '2026-03-10T20:00 | cena | high'],
  ['cena esta noche a las 9', '2026-03-10T21:00 | cena | high'],
  ['comprar regalo de Ana para el viernes', '2026-03-13T10:00 | comprar regalo de Ana | medium'],
  [
    'Llevar el coche eléctrico al taller mañana',
    '2026-03-11T10:00 | Llevar el coche eléctrico al taller | medium',
  ],
  ['llamar mañana a mamá', '2026-03-11T10:00 | llamar a mamá | medium'],
  ['seguro 15/3', '2026-03-15T09:00 | seguro | medium'],
  ['seguro 5/3', '2027-03-05T09:00 | seguro | medium'],
  ['seguro 31/4/26', '2026-05-01T09:00 | seguro | medium'],
  ['revisión dentro de 2 semanas', '2026-03-24T10:00 | revisión | medium'],
  ['revisión dentro de tres días a las 11', '2026-03-13T11:00 | revisión | high'],
  ['reunión mañana 9:00-10:30', '2026-03-11T09:00 | reunión | high'],
  ['taller el jueves de 9 a 10:30', '2026-03-12T09:00 | taller | high'],
  ['clase de 11 a 1 de la tarde', '2026-03-10T11:00 | clase | medium'],
  ['reserva de 4 a las 21:30', '2026-03-10T21:30 | reserva de 4 | medium'],
  ['viaje del 28 al 3 de mayo', '2026-04-28T09:00 | viaje del 28 al 3 de mayo | medium'],
  ['cine el jueves a las 5 y media', '2026-03-12T17:30 | cine | high'],
  ['fiesta el sábado noche', '2026-03-14T20:00 | fiesta | high'],
  ['pagar la luz el día 5', '2026-04-05T09:00 | pagar la luz | medium'],
  ['vuelo a las 06:45 el 2 de mayo', '2026-05-02T06:45 | vuelo | high'],
  ['dentista el 15 a las 10', '2026-03-15T10:00 | dentista | high'],
  ['dentista el 15 del mes que viene a las 10', '2026-04-15T10:00 | dentista | high'],
  ['quedar con Mar a las 5', '2026-03-10T17:00 | quedar con Mar | medium'],
  ['regalo para Mar a las 5', '2026-03-10T17:00 | regalo para Mar | medium'],
  ['cine el vie a las 21', '2026-03-13T21:00 | cine | high'],
  ['cita mié 10:30', '2026-03-11T10:30 | cita | high'],
  ['yoga todos los jueves a las 19:00', '2026-03-12T19:00 | yoga | high'],
  ['reunión hoy martes a las 16', '2026-03-10T16:00 | reunión | high'],
  ['a las diez y media de la mañana llamar', '2026-03-10T10:30 | llamar | medium'],
  ['a la una comida', '2026-03-10T13:00 | comida | medium'],
  ['llamar a las dos hermanas', 'null | llamar a las dos hermanas | low'],
  ['examen 12.04.2026', '2026-04-12T09:00 | examen | medium'],
  ['comprar 5 tomates', 'null | comprar 5 tomates | low'],
  ['cena viernes 21h', '2026-03-13T21:00 | cena | high'],
  ['reunión lunes 9 h', '2026-03-16T09:00 | reunión | high'],
  ['cine mañana 21h30', '2026-03-11T21:30 | cine | high'],
  ['senderismo sábado 3h', '2026-03-14T10:00 | senderismo 3h | medium'],
  ['curso de 20 h el lunes', '2026-03-16T10:00 | curso de 20 h | medium'],
  ['pagar 12.50 el lunes', '2026-03-16T10:00 | pagar 12.50 | medium'],
  ['cena el sábado a las 9', '2026-03-14T21:00 | cena | high'],
  ['cena el sábado de la semana que viene', '2026-03-21T10:00 | cena | medium'],
  ['la próxima semana, el jueves a las 17:30 dentista', '2026-03-19T17:30 | dentista | high'],
  ['ITV el lunes pasado', '2026-03-09T10:00 | ITV | medium'],
  ['vacuna hace dos días', '2026-03-08T10:00 | vacuna | medium'],
  ['hace dos semanas que no hablamos', 'null | hace dos semanas que no hablamos | low'],
  ['antes de ayer dentista', '2026-03-08T10:00 | dentista | medium'],
  ['anoche a las 11 cine', '2026-03-09T23:00 | cine | high'],
  ['revisión en quince días', '2026-03-25T10:00 | revisión | medium'],
  ['el viernes en ocho comida con mi suegra', '2026-03-20T10:00 | comida con mi suegra | medium'],
  ['vacuna de hoy en quince a las 11', '2026-03-24T11:00 | vacuna | high'],
  ['mañana en 8 días dentista', '2026-03-18T10:00 | dentista | medium'],
  ['correr mañana en 15 minutos', '2026-03-11T10:00 | correr en 15 minutos | medium'],
  ['reunión mañana a las quince', '2026-03-11T15:00 | reunión | high'],
  ['dentista mañana a las cinco treinta', '2026-03-11T17:30 | dentista | high'],
  ['dentista mañana a las 5 menos diez', '2026-03-11T16:50 | dentista | high'],
  ['Dentista el 20', '2026-03-20T09:00 | Dentista | medium'],
  ['el 20 por ciento', 'null | el 20 por ciento | low'],
  ['cita 20 mayo', '2026-05-20T09:00 | cita | medium'],
  ['en 20 minutos llamar a mamá', '2026-03-10T10:20 | llamar a mamá | high'],
  ['recoger a Hugo dentro de hora y media', 'null | recoger a Hugo dentro de hora y media | low'],
  ['correr 5 km en 25 minutos', 'null | correr 5 km en 25 minutos | low'],
  ['leer mañana en una hora', '2026-03-11T10:00 | leer en una hora | medium'],
  ['  ', 'null |  | low'],
])('«%s»', (text, expected) => {
  expect(read(text)).toBe(expected);
});

test.each([
  ['call mom next friday at 6pm', '2026-03-13T18:00 | call mom | high'],
  ['meeting at 9', '2026-03-11T09:00 | meeting | medium'],
  ['dinner tonight at 8', '2026-03-10T20:00 | dinner | high'],
  ['tomorrow night at 9 watch The Night Manager', '2026-03-11T21:00 | watch The Night Manager | high'],
  ['at 7', '2026-03-10T19:00 | at 7 | medium'],
  ["run 7 o'clock", '2026-03-10T19:00 | run | medium'],
  ['run at 7am', '2026-03-11T07:00 | run | medium'],
  ['flight 12am', '2026-03-11T00:00 | flight | medium'],
  ['lunch 12pm', '2026-03-10T12:00 | lunch | medium'],
  ['rent 4/15', '2026-04-15T09:00 | rent | medium'],
  ['party march 15th, 2027', '2027-03-15T09:00 | party | medium'],
  ['party on the 15th of march at 10:30', '2026-03-15T10:30 | party | high'],
  ['pay rent on the 1st', '2026-04-01T09:00 | pay rent | medium'],
  ['class tomorrow from 5 to 6pm', '2026-03-11T17:00 | class | high'],
  ['class tomorrow at 5-6pm', '2026-03-11T17:00 | class | high'],
  ['trip may 3-5', '2026-05-03T09:00 | trip may 3-5 | medium'],
  ['call mom fri', '2026-03-13T10:00 | call mom | medium'],
  ['call mom at four in the evening', '2026-03-10T16:00 | call mom | medium'],
  ['buy the 2 books at 5pm', '2026-03-10T17:00 | buy the 2 books | medium'],
  ['sign in tomorrow', '2026-03-11T10:00 | sign in | medium'],
  ['dinner at 8', '2026-03-10T20:00 | dinner | medium'],
  ['dentist 13/05/2026', '2026-05-13T09:00 | dentist | medium'],
  ['dinner on saturday next week', '2026-03-21T10:00 | dinner | medium'],
  ['vet two days ago', '2026-03-08T10:00 | vet | medium'],
  ['check-up in a fortnight', '2026-03-24T10:00 | check-up | medium'],
  ['dentist tomorrow at half past five', '2026-03-11T17:30 | dentist | high'],
  ['a quarter to 6 call mum', '2026-03-10T17:45 | call mum | medium'],
  ['call mum at ten to five', '2026-03-10T16:50 | call mum | medium'],
  ['work from ten to five', '2026-03-10T10:00 | work | medium'],
  ['dentist five thirty', '2026-03-10T17:30 | dentist | medium'],
  ['coffee two fifty', 'null | coffee two fifty | low'],
  ['dentist the 20th', '2026-03-20T09:00 | dentist | medium'],
  ['call mum in two hours', '2026-03-10T12:00 | call mum | high'],
  ['5', 'null | 5 | low'],
])('“%s” in English', (text, expected) => {
  changeLang('en');
  expect(read(text)).toBe(expected);
});

test('a day without a year is this year’s until it has passed', () => {
  const named = '17 de diciembre a las ';
  const morning = new Date(2026, 11, 17, 10);
  expect(read(`${named}18:00`, morning)).toMatch('2026-12-17T18:00');
  expect(read(`${named}8:00`, morning)).toMatch('2026-12-17T08:00');
  expect(read('mañana', new Date(2026, 2, 28, 0, 0))).toMatch('2026-03-29T09:00');
  expect(read('29 de febrero', new Date(2027, 11, 1))).toMatch('2028-02-29T09:00');
});

test.each([
  ['cine hoy a las 8', '2026-03-10T20:00'],
  ['llamar hoy a las 11', '2026-03-10T23:00'],
  ['correr hoy a las 08:00', '2026-03-10T08:00'],
  ['correr hoy a las 8 de la mañana', '2026-03-10T08:00'],
  ['correr hoy a las 5', '2026-03-10T17:00'],
])('«%s», said at six in the evening', (text, expected) => {
  expect(read(text, new Date(2026, 2, 10, 18))).toMatch(expected);
});

test('what has passed in both halves of the day was in the morning, and a month ends on its last day', () => {
  expect(read('llamar hoy a las 8', new Date(2026, 2, 10, 21))).toMatch('2026-03-10T08:00');
  expect(read('seguro en un mes', new Date(2026, 0, 31, 10))).toMatch('2026-02-28T10:00');
});

/** A Wednesday. */
const now = new Date(2026, 11, 16, 10);

test.each([
  ['dentista el martes a las 17:30', '2026-12-22T17:30 dentista'],
  ['gym tomorrow 7am', '2026-12-17T07:00 gym'],
  ['cena a las 9 de la noche', '2026-12-16T21:00 cena'],
  ['cena a las 9', '2026-12-16T21:00 cena'],
  ['cena 21.30', '2026-12-16T21:30 cena'],
  ['clase 17 h', '2026-12-16T17:00 clase'],
  ['yoga por la tarde', '2026-12-16T15:00 yoga'],
  ['yoga in the evening', '2026-12-16T20:00 yoga'],
  ['gym a las 7 por la mañana', '2026-12-16T07:00 gym'],
  ['cena esta noche', '2026-12-16T20:00 cena'],
  ['uvas el 31 a las 12 de la noche', '2027-01-01T00:00 uvas'],
  ['llamar al banco el 3', '2027-01-03T09:00 llamar al banco ?'],
  ['pago el 16', '2026-12-16T09:00 pago ?'],
  ['cita el 15 de marzo a las 10', '2027-03-15T10:00 cita'],
  ['el miércoles', '2026-12-16T09:00 Evento ?'],
  ['next wednesday', '2026-12-23T09:00 Evento ?'],
  ['el próximo lunes', '2026-12-28T09:00 Evento ?'],
  ['fotos en el mar', null],
  ['vie cine', '2026-12-18T09:00 cine ?'],
  ['ir al mar el sábado', '2026-12-19T09:00 ir al mar ?'],
  ['en 3 días revisar', '2026-12-19T09:00 revisar ?'],
  ['mañana a comprar pan', '2026-12-17T09:00 comprar pan ?'],
  ['añadir leche mañana', '2026-12-17T09:00 añadir leche ?'],
  ['a las 5 amigos', '2026-12-16T17:00 amigos'],
  ['vuelo a las 6:15', '2026-12-16T06:15 vuelo'],
  ['vuelo a las 06:15', '2026-12-16T06:15 vuelo'],
  ['comprar pan', null],
  ['', null],
])('the event in “%s”', (text, expected) => {
  const event = parseNLEvent(text, { now });
  expect(event && `${event.dateISO} ${event.title}${event.hasTime ? '' : ' ?'}`).toBe(expected);
});

test('the 31st is in a month that has one, and the app’s language settles 3/4', () => {
  const april = new Date(2026, 3, 10);
  expect(parseNLEvent('pago el 31', { now: april })?.dateISO).toBe('2026-05-31T09:00');
  expect(parseNLEvent('3/4', { now })?.dateISO).toBe('2027-04-03T09:00');
  expect(parseNLEvent('3/4', { now, isEN: true })).toMatchObject({
    dateISO: '2027-03-04T09:00',
    title: 'Event',
  });
});
