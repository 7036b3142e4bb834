import { expect, test } from 'vitest';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { isEventOfGone, isGoalOfGone, isHabitOfGone, isReminderOfGone } from './aboutGone';

const TODAY = '2026-05-16';
const life = (children: readonly { name: string }[] = []) => ({
  journal: [{ dateISO: '2026-05-12', note: 'He perdido al bebé', good: [] }],
  mood: [],
  toldNews: {},
  children,
});

/** On which lists a title is still spoken of. */
const spokenOf = (title: string, notes = life()): string[] => {
  const isOff = {
    event: isEventOfGone(normalizeEvent({ id: 'e', title, date: `${TODAY}T18:00` })!, notes, TODAY),
    reminder: isReminderOfGone(normalizeReminder({ id: 'r', title, createdAt: '2026-05-01' })!, notes, TODAY),
    habit: isHabitOfGone(readHabit({ id: 'h', name: title, createdAt: '2026-03-01' })!, notes, TODAY),
    goal: isGoalOfGone({ title, createdAt: '2026-03-01' }, notes, TODAY),
  };
  return Object.entries(isOff).flatMap(([list, off]) => (off ? [] : list));
};

const listed = (titles: string): string[] => titles.trim().split(/\s*[|\n]\s*/);

const FOR_THE_CHILD = listed(`
  Eco semana 12 | Eco 20 semanas | Eco sem 20 | Semana 12: eco | Eco del bebé | Ecografía morfológica | Eco 4D | Primera eco
  Cribado primer trimestre | Triple screening | Test O'Sullivan | Amniocentesis | Control embarazo | Monitores semana 36 | Monitores
  Visita a la maternidad | Visitar el paritorio | Tour del hospital (maternidad) | Clase preparto | Taller de parto
  Yoga para embarazadas | Curso de porteo | Reunión con la doula | Pelota de parto | Grupo de futuras mamás | Salgo de cuentas
  Fecha probable de parto | Fiesta de revelación | Baby shower de Laura | Foto barriga semanal | Semana 14 🤰 | Cuna colecho
  Lavar la ropita | Lista de nacimiento | Elegir padrinos | Buscar guardería | Contar en el trabajo que estoy embarazada
  12 week scan | 12-week scan | 20wk scan | Scan (12 weeks) | Baby scan | Growth scan | 4D scan | Anatomy ultrasound | NIPT test
  NCT class | Lamaze class | Birthing class | Hospital tour maternity | Tour of the maternity unit | Labour ward visit
  Our due date | Maternity photos | Weekly bump photo | Meet doula | Breastfeeding workshop | Mum-to-be yoga | Raspberry leaf tea
  Apuntar antojos y náuseas | Track morning sickness | Fotos recién nacida | Newborn photos | Pañales talla 0
  Ver cunas con mi mamá | Elegir moisés | Ver coches para la guagua | Comprar carriola | Ajuar del bebé | Look at cots with Mum | Baby carriers
  Pilates for pregnant women | Pack labour bag | Start baby registry | Choose godparents | Order changing table | Read birth book
`);
const GOES_ON = listed(`
  Revisión ginecológica | Revisión tras el legrado | Eco tras el aborto | Ecografía de control | Cita con la matrona | Inducción
  Psicóloga duelo perinatal | Grupo de apoyo duelo gestacional | Revisión posparto | Funeral del bebé | Devolver el carrito
  Caja de recuerdos del bebé | Cancelar clase preparto | Semana 12 del curso | IVA tercer trimestre | Notas del segundo trimestre
  Plan 12 semanas media maratón | Turno en maternidad | Visitar a Ana en la maternidad | Espinacas baby | Pensar nombres para el gato
  Gynae check-up | D&C follow-up | Midwife appointment | Early pregnancy unit follow-up | Pregnancy loss support group
  Memory box for our baby | Return the pram | Cancel 20 week scan | Scan passport | Scan documents this week | Tour of the hospital for work
  Week 12 of Couch to 5K | 12 week review with boss | MRI scan | Heart scan Dad | Rent due date | Car NCT | Maternity cover interview
  Comprar coche | Cumple de Moisés | Carrito de la compra | Crib notes | Return the cots | Birth certificate for passport | Birthday dinner | Labour Party meeting | Buy baby spinach | Take Leo to nursery
`);

test('after a loss no list speaks of the pregnancy, and whatever a body or a grief needs goes on', () => {
  expect(FOR_THE_CHILD.filter((title) => spokenOf(title).length)).toEqual([]);
  expect(GOES_ON.filter((title) => spokenOf(title).length < 4)).toEqual([]);
});

test.each([
  ['Hemos perdido el embarazo, estoy rota', true],
  ['Tuvimos una pérdida a las 9 semanas', true],
  ['We had a loss at nine weeks', true],
  ['Nuestra niña nació ayer sin vida. La llamamos Alba.', true],
  ['Alba nació muerta ayer', true],
  ['Perdimos a la bebé en la semana 36', true],
  ['Our son died during labour', true],
  ['La hija de Marta nació sin vida', false],
  ['Nuestra niña nació ayer, sana y feliz', false],
  ['Mi hermana tuvo una pérdida a las 9 semanas', false],
])('after "%s" nobody speaks of the cot: %s', (note, isOff) => {
  const notes = { ...life(), journal: [{ dateISO: '2026-05-12', note, good: [] }] };
  expect(spokenOf('Cuna colecho', notes)).toHaveLength(isOff ? 0 : 4);
});

test('who has a child at home still buys its nappies', () => {
  const titles = ['Comprar pañales', 'Buy nappies'];
  expect(titles.flatMap((title) => spokenOf(title))).toEqual([]);
  const forNewborn = [
    'Pañales talla 0',
    'Mirar carritos de bebé',
    'Comprar el coche de la guagua',
    'Charla de lactancia',
    'Comprar ropita',
  ];
  expect(forNewborn.flatMap((title) => spokenOf(title, life([{ name: 'Hugo' }])))).toEqual([]);
  expect(titles.map((title) => spokenOf(title, life([{ name: 'Hugo' }])).length)).toEqual([4, 4]);
});

test.each([
  ['Nació Emilia!!', true],
  ['Ha nacido Leo esta madrugada', true],
  ['Baby Noah arrived at 4am', true],
  ['My wife gave birth last night', true],
  ['Emilia is here! 7lb 3oz', true],
  ['Leo nació a las 4:12', true],
  ['We had our baby this morning', true],
  ['Mum is here for lunch', false],
  ['Our neighbours had their baby', false],
  ['Nació mi sobrina Emilia', false],
  ['my sister’s baby arrived', false],
  ['Nació Emilia, la hija de Marta', false],
  ['Baby monitor arrived', false],
])('after "%s" the pregnancy is over: %s', (note, isOver) => {
  const notes = { ...life(), journal: [{ dateISO: '2026-05-12', note, good: [] }] };
  const ends = [
    'Contar patadas',
    'Monitoreo fetal',
    'Armar el bolso de la clínica',
    'Control matrona semana 40',
    'Ultrasonido semana 39',
    'Clase preparto',
    'Induction',
    '41 week scan',
    'Ecografía',
    'Growth scan',
  ];
  const goesOn = [
    'Ecografía de cadera',
    'Matrona',
    'Comprar pañales',
    '6 week check',
    'Vitaminas prenatales',
    'Montar la cuna',
  ];
  expect(ends.flatMap((title) => spokenOf(title, notes))).toHaveLength(isOver ? 0 : 4 * ends.length);
  expect(goesOn.flatMap((title) => spokenOf(title, notes))).toHaveLength(4 * goesOn.length);
});
