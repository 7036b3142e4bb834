import { expect, test, vi } from 'vitest';
import { djb2, uid } from '#/core/ids';
import { readHabit } from '#/rules/habits/habit';
import { readMedication } from '#/rules/health/medication';
import { asLived } from '#/rules/travel/away';
import { habitsLeft } from './aboutGone';
import {
  isEventForLost,
  isForLost,
  isHabitForLost,
  isReminderForLost,
  isTripWithLost,
  isWithLost,
} from './forLost';
import { isLost } from './lost';
import { withoutTheirMeds } from './medsOfDead';

const DAY = '2026-05-12';

test.each([
  ['Mi mamá murió anoche', 'Llamar a mamá', true],
  ['Dan broke up with me', 'Run with Dan', true],
  ['No heartbeat. We lost the baby', 'Prenatal yoga', true],
  ['Mum’s gone. She died at 4am', 'Ring Mum', true],
  ['Laura y yo hemos roto', 'Correr con Laura', true],
  ['Ana ha tenido un aborto', 'Prenatal yoga', false],
  ['Ana had a miscarriage', 'Prenatal yoga', false],
  ['Ana ha perdido al bebé', 'Prenatal yoga', false],
  ['Scared of a miscarriage, 6 weeks', 'Prenatal yoga', false],
  ['Missed miscarriage, D&C on Friday', 'Prenatal yoga', true],
  ['Era un embarazo ectópico', 'Hablarle al bebé', true],
  ['Had a miscarriage last night', 'Talk to the baby', true],
  ['Miscarried at 11 weeks', 'Paint the nursery', true],
  ['Tuve un aborto espontáneo anoche', 'Hablarle al bebé', true],
  ['Our baby was stillborn', 'Buy baby clothes', true],
  ['Our baby was stillborn', '20 week scan', true],
  ['scan today. baby stopped growing at 8 weeks', 'Save for the pram', true],
  ['No había latido', 'Mirar cochecitos', true],
  ['No había latido', 'Take Leo to nursery', false],
  ['Álvaro me ha dejado. Nos casábamos en septiembre', 'Dieta para la boda', true],
  ['Álvaro me ha dejado. Nos casábamos en septiembre', 'Regalo para la boda de Ana', false],
  ['he left me', 'Date Night with Mark', true],
  ['he left me a lovely note', 'Date night with Mark', false],
  ['nos separamos', 'Boda con Álvaro', true],
  ['nos separamos en el aeropuerto', 'Boda con Álvaro', false],
  ['my parents are getting divorced', 'Date night', false],
  ['Mi madre ha muerto, papá me ha dejado sus llaves', 'Wedding diet', false],
  ['They couldn’t find a heartbeat', 'Finish the nursery', true],
  ['Mum took her last breath at 4am', 'Take Mum to Cornwall', true],
  ['My boyfriend Nico hit me again', 'Surprise for Nico', true],
  ['Se ha quitado la vida Unai', 'Entrenar con Unai', true],
  ['Salí a correr y al volver había muerto mi abuela', 'Correr', false],
  ['Salí a correr y al volver había muerto mi abuela', 'Llamar a mamá', false],
])('weeks after "%s", "%s" is for somebody who is gone: %s', (note, habit, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }], toldNews: { [djb2(note)]: 'lasts' } as const };
  expect(isForLost({ title: habit }, notes, '2026-06-12')).toBe(isGone);
});

test.each([
  ['Manolo está en la UCI', 'lo han desconectado', true],
  ['Manolo está en la UCI', 'se ha ido a las 4 y 10', true],
  ['Manolo está en la UCI', 'ya esta mas tranquilo, dormido', false],
  ['Manolo en paliativos', 'ya esta. a las 4 y 10, dormido', true],
  ['Manolo en paliativos', 'no ha llegado mi hermano', false],
  ['Manolo está en la UCI', 'ha muerto luis', false],
  ['Manolo ya está en casa', 'ha muerto esta tarde', false],
  ['Manolo en la uci, un ictus', 'ya no esta. se fue a las 5 con todos alli', true],
  ['Manolo en la uci, un ictus', 'a las 5 ha dejado de respirar', true],
  ['Manolo en la uci, un ictus', 'se acabo. a las 5 de la mañana', true],
  ['Manolo en la uci, un ictus', 'se acabó a las 5 la reunión', false],
  ['Manolo en la uci, un ictus', 'ya no está en la uci', false],
  ['Manolo in icu, a stroke', 'it was over by five', true],
  ['Al cine con mi marido Manolo', 'mi marido ha muerto', true],
])('after "%s" and then "%s", he has died: %s', (before, note, isGone) => {
  const journal = [
    { dateISO: '2026-05-09', good: [], note: before },
    { dateISO: DAY, good: [], note },
  ];
  expect(isForLost({ title: 'Paseo con Manolo' }, { journal }, '2026-05-20')).toBe(isGone);
  expect(isForLost({ title: 'Paseo con Manolo' }, { journal }, '2026-07-20')).toBe(isGone);
});

test.each([
  ['He’s gone. Half four this morning', 'Dad', 'Dad’s morphine patch', true],
  ['He’s gone. Half four this morning', 'Dad', 'Sintrom Dad', true],
  ['He’s gone. Half four this morning', 'Mum', 'Mum’s morphine patch', false],
  ['He’s gone. Half four this morning', 'Ana’s dad', 'Ring Dad', false],
  ['Ya está. Ha sido de madrugada', 'Antonio', 'Recoger análisis de Antonio', true],
  ['Ya está. Ha sido un día largo', 'Antonio', 'Recoger análisis de Antonio', false],
])(
  'after “%s”, with %s at an oncologist’s by the agenda, “%s” is left out: %s',
  (note, who, title, isGone) => {
    const notes = {
      journal: [{ dateISO: DAY, good: [], note }],
      toldNews: { [djb2(note)]: 'lasts' } as const,
      agenda: [{ title: `${who}: oncology`, date: '2026-05-14T11:00' }],
    };
    expect(isReminderForLost({ title, createdAt: '2026-04-01' }, notes, '2026-05-13')).toBe(isGone);
    // It may have been a visitor who has gone.
    expect(withoutTheirMeds([{ name: `Sintrom ${who}` }], notes, '2026-05-13')).toHaveLength(1);
  },
);

test.each([
  ['Papá se fue anoche', 'Llamar a papá', true],
  ['Papá se fue anoche', 'Insulina de papá', false],
  ['Papá murió anoche', 'Insulina de papá', true],
])('after "%s", heard as a loss, "%s" is left out: %s', (note, title, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }], toldNews: { [djb2(note)]: 'lasts' } as const };
  const habit = readHabit({ title, createdAt: '2026-05-01' })!;
  expect(isHabitForLost(habit, notes, '2026-05-14')).toBe(isGone);
  expect(isReminderForLost({ title, createdAt: '2026-05-01' }, notes, '2026-05-14')).toBe(isGone);
  expect(isEventForLost({ title, date: '2026-05-14T14:00' }, notes, '2026-05-14')).toBe(isGone);
});

test.each([
  ['Las zapatillas de Carmen siguen en la entrada', true],
  ['Carmen me trajo sopa. Papá ya no está', false],
  ['las zapatillas de carmen siguen aqui. no me lo creo tio', true],
  // Here it is said what has happened.
  ['Iván me ha pegado. Carmen estaba dormida, creo', false],
  ['House burned down last night. We got out, me Carmen and the dog', false],
])('after the hint "%s" nobody is asked for a walk with her: %s', (note, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }], toldNews: { [djb2(note)]: 'lasts' } as const };
  const walk = readHabit({ id: 'w', name: 'Paseo con Carmen', recurrence: 'daily' })!;
  expect(isHabitForLost(walk, notes, '2026-05-14')).toBe(isGone);
  expect(isForLost({ title: 'Llevar ropa a Carmen' }, notes, '2026-05-14')).toBe(false);
});

test.each([
  ['Llamar a mamá', '2026-05-01', true],
  ['Mom’s pills', '2026-05-01', true],
  ['Funeral de mamá', '2026-05-01', false],
  ['Dar de baja el teléfono de mamá', '2026-05-01', false],
  ['Llamar a mamá', '2026-05-14', false],
  ['Regalo cumple mamá', '2026-05-01', true],
  ['Llevar a mamá al médico', '2026-05-01', true],
  ['Llamar al médico de mamá', '2026-05-01', false],
  ['Llevar flores a mamá', '2026-05-01', false],
  ['Text Sara about mum', '2026-05-01', false],
  ['Mum’s morphine patch', '2026-05-01', true],
  ['Llevarle los tuppers a mamá', '2026-05-01', true],
  ['Return mum her charger', '2026-05-01', true],
  ['Return mum’s wheelchair', '2026-05-01', false],
  ['Pagar la residencia de mamá', '2026-05-01', false],
  ['Call mum’s bank', '2026-05-01', false],
  ['Regar las plantas de mamá', '2026-05-01', false],
  ['Misa por mamá', '2026-05-01', false],
  ['Pick hymns for mum', '2026-05-01', false],
  ['Tomar mi pastilla, la de mamá es azul', '2026-05-01', false],
  ['Comida con mamá y papá', '2026-05-01', false],
])('after her death the reminder "%s" of %s is left out: %s', (title, createdAt, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Mi mamá murió anoche' }] };
  expect(isReminderForLost({ title, createdAt }, notes, '2026-05-16')).toBe(isGone);
});

test.each([
  ['Pastillas de Antonio', 'Carmen', true],
  // His father was called like him.
  ['Pastillas de Antonio', 'Antonio', false],
])('after Antonio died the reminder “%s” of %s is left out: %s', (title, name, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Antonio murió anoche' }], user: { name } };
  expect(isReminderForLost({ title, createdAt: '2026-05-01' }, notes, '2026-05-16')).toBe(isGone);
});

test.each([
  ['Dinner with Jim and the Millers', true],
  ['Dinner with Jim and Sue', true],
  ['Jim & Pat golf', true],
  ['Dinner with Jim and the kids', true],
  ['Pick up the kids with Jim', false],
  ['Swimming with Jim and the kids', false],
  ['Lunch with Jim and Mum', false],
  ['Dinner with Jim and Emma', false],
  ['Pick up Jim and Pat from golf', false],
  ['Cook dinner for Jim and Sue', false],
  ['Golf with Pat', false],
])('after her husband Jim died nobody is called to “%s”: %s', (title, isGone) => {
  const notes = {
    journal: [{ dateISO: DAY, good: [], note: 'My husband Jim passed away last night' }],
    children: [{ name: 'Emma' }],
  };
  expect(isEventForLost({ title, date: '2026-05-16T14:00' }, notes, '2026-05-16')).toBe(isGone);
  expect(isReminderForLost({ title, createdAt: '2026-05-01' }, notes, '2026-05-16')).toBe(isGone);
});

test.each([
  ['Story with Cian', true],
  ['Cian’s inhaler', true],
  ['Cian college application fee', true],
  ['Cian SAT registration', true],
  ['Pay for Cian prom ticket', true],
  ['Pay Cian’s phone bill', false],
  ['Collect Cian and Róisín from school', false],
  ['BBQ with Cian and the boys', true],
])('after one of two children died nobody is called to “%s”: %s', (title, isGone) => {
  const notes = {
    journal: [{ dateISO: DAY, good: [], note: 'Cian died on Tuesday' }],
    children: [{ name: 'Cian' }, { name: 'Róisín' }],
  };
  const habit = readHabit({ title, createdAt: '2026-05-01' })!;
  expect(isHabitForLost(habit, notes, '2026-05-16')).toBe(isGone);
  expect(isEventForLost({ title, date: '2026-05-16T14:00' }, notes, '2026-05-16')).toBe(isGone);
  expect(isReminderForLost({ title, createdAt: '2026-05-01' }, notes, '2026-05-16')).toBe(isGone);
});

test.each([
  'My sister Emma lost her baby today. She was 33 weeks.',
  'Emma lost the baby.',
  'Emma’s baby was stillborn',
  'La Emma perdió la guagua',
  'A mi hermana se le murió el bebé',
  'My best friend miscarried',
])('after "%s" nothing is prepared for that child, and she is called', (note) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }], toldNews: { [djb2(note)]: 'lasts' } as const };
  const isGone = (title: string) =>
    isReminderForLost({ title, createdAt: '2026-05-01' }, notes, '2026-05-13') &&
    isEventForLost({ title, date: '2026-05-16T14:00' }, notes, '2026-05-13');
  const titles = ['Emma’s baby shower', 'Finish the baby blanket', 'Comprar cuna para Emma'];
  expect(titles.filter(isGone)).toEqual(titles);
  expect(['Baby swimming', 'My baby shower', '20 week scan', 'Dinner with Emma'].filter(isGone)).toEqual([]);
  const habit = { ...readHabit({ name: 'Text Emma' })!, createdAt: '2026-05-01' };
  expect(isHabitForLost(habit, notes, '2026-05-13')).toBe(false);
});

test('another mother’s baby shower goes on', () => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Emma lost the baby.' }] };
  const event = { title: 'Lucy’s baby shower', date: '2026-05-16T14:00' };
  expect(isEventForLost(event, notes, '2026-05-13')).toBe(false);
});

test.each([
  ['Jess and I aren’t friends anymore. She blocked me', true],
  ['Jess cut me off', true],
  ['Jess y yo ya no somos amigas', true],
  ['Discutí con Jess. Me ha bloqueado', true],
  ['Jess cut me off in traffic', false],
  ['Jess me ha bloqueado la salida', false],
  ['Jess and Tom aren’t friends anymore', false],
])('after "%s" nobody is sent to brunch with a former friend: %s', (note, isOver) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }] };
  expect(isWithLost('Brunch with Jess', notes, '2026-05-16')).toBe(isOver);
  expect(isLost('Jess', notes, '2026-05-16')).toBe(isOver);
  expect(isWithLost('Review with Jess', notes, '2026-05-16')).toBe(false);
  expect(isReminderForLost({ title: 'Aniversario de boda' }, notes, '2026-05-16')).toBe(false);
});

test.each([
  ['Lucknow to see Nani', true],
  ['Lucknow', false],
])('after her death nobody looks forward to the trip “%s”: %s', (dest, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Nani passed away in the night' }] };
  expect(isTripWithLost({ dest }, notes, '2026-05-16')).toBe(isGone);
});

test.each([
  ['Buy gift for Meeras baby', true],
  ['Buy gift for Saras baby', false],
  ['Return gift for Meeras baby', false],
  ['Ring Meera', false],
])('after the baby of a friend was stillborn "%s" is left out: %s', (title, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'meeras baby was stillborn' }] };
  expect(isReminderForLost({ title, createdAt: '2026-05-01' }, notes, '2026-05-13')).toBe(isGone);
});

test.each([
  ['Comida con Nora', true],
  ['Recoger las cosas de Nora', false],
  ['Cita con el notario', false],
])('nobody is sent to "%s" with the dead: %s', (title, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'El sábado murió Nora' }] };
  expect(isWithLost(title, notes, DAY)).toBe(isGone);
});

test.each([
  ['Esta madrugada se ha ido Antonio', 'Comida con Antonio', true],
  ['Se me ha ido Antonio', 'Comida con Antonio', true],
  ['Se fue mi Antonio. Anoche, en el hospital', 'Llamar a Antonio', true],
  ['Rompí con Mati', 'Cena con Mati', true],
  ['Rompí con Mati', 'Comida con Mati', false],
  ['Rompí con Mati', 'Asado en lo de los viejos de Mati', true],
  ['Broke up with Dan', 'Lunch at Dan’s parents', true],
  ['Rompí con Mati', 'Aniversario con Mati', true],
  ['Rompí con Mati', 'Almuerzo donde los papás de la Mati', true],
  ['Rompí con Mati', 'Almuerzo donde la Mati', true],
  ['Rompí con Mati', 'Almuerzo donde la Ana', false],
  ['Rompí con Mati', 'Recoger mis cosas donde la Mati', false],
  ['Broke up with Dan', 'Sunday lunch at Dan’s', true],
  ['Greg and I are getting a divorce', 'Couples cooking class', true],
  ['Greg and I are getting a divorce', 'Couples massage', true],
  ['Greg y yo vamos a divorciarnos', 'Masaje en pareja', true],
  ['Greg y yo vamos a divorciarnos', 'Baile en pareja', false],
  ['My parents are getting a divorce', 'Couples massage', false],
  ['Rompí con Mati', 'Reservar mesa para el aniversario', true],
  ['Rompí con Mati', 'Reservar mesa para el aniversario de mis padres', false],
  ['Anoche Julián me volvió a pegar', 'Cena con Julián', true],
  ['Leo hit me again', 'Dinner with Leo', false],
  ['Leo hit me again', 'Call Leo', false],
  ['Anoche mi marido me pegó', 'Llamar a mi marido', true],
  ['Anoche mi marido me pegó', 'Visitar a mi marido', true],
  ['Anoche mi marido me pegó', 'Llamar a mi hermana', false],
  ['Anoche mi marido me pegó', 'Juicio con mi marido', false],
  ['My husband hit me again', 'Lunch with my husband', true],
  ['Mum hit me, the dementia is getting worse', 'Take Mum to the memory clinic', false],
  ['My husband hit me again', 'Call my husband’s lawyer', false],
  ['Rompí con Mati', 'Llamar a Mati', false],
  ['He perdido a mi marido', 'Cena de aniversario', true],
  ['He perdido a mi marido', 'Cena de aniversario de Ana', false],
  ['He perdido a mi marido', 'Boda', false],
  // What had been arranged for a wedding
  ['Hemos cancelado la boda', 'Prueba del vestido de novia', true],
  ['Ya no nos casamos', 'Prueba de menú', true],
  ['Ya no nos casamos', 'Reunión con el DJ de la boda', true],
  ['Ya no nos casamos', 'Florista', true],
  ['The wedding is off', 'Cake tasting with Dan', true],
  ['We’re not getting married any more', 'Hen do', true],
  ['The wedding is off', 'Wedding', true],
  ['Dan and I have decided not to get married', 'Cake tasting', true],
  ['We decided not to get married in a church', 'Cake tasting', false],
  ['The wedding is off', 'Return the wedding dress', false],
  ['The wedding is off', 'Ana’s hen do', false],
  ['Hemos cancelado la boda', 'Boda de Ana', false],
  ['Hemos cancelado la boda', 'Llamar a la florista', false],
  ['Han cancelado la boda de Ana', 'Florista', false],
  ['No nos casamos hasta septiembre', 'Florista', false],
  ['Casi cancelamos la boda, pero la boda sigue adelante', 'Florista', false],
  ['Rompí con Mati', 'Florista', false],
  ['We broke up', 'Dress fitting', true],
  ['The wedding is off', 'Pay caterer advance', true],
  ['The wedding is off', 'Call caterer about refund', false],
  ['The wedding is off', 'Get florist deposit back', false],
  ['The wedding is off', 'Lehenga fitting', true],
  ['The wedding is off', 'Smart meter fitting', false],
  ['Hemos cancelado la boda', 'Pagar señal del catering', true],
  ['Hemos cancelado la boda', 'Mariachi', true],
  // Who calls it off has left
  ['Rohan called off the wedding. On the phone!!', 'Dinner with Rohan and his parents', true],
  ['Rohan called off the wedding. On the phone!!', 'Dinner with Meher and her parents', false],
  ['Álvaro ha cancelado la boda', 'Cena con Álvaro', true],
  ['Con Nico nos separamos. Lo hablamos hoy', 'Noche de peli con Nico', true],
  ['Con Nico nos separamos en el aeropuerto', 'Noche de peli con Nico', false],
  ['Me separé de Nico', 'Noche de peli con Nico', true],
  ['Mark hit me tonight', 'Collect Mark’s suit', true],
  ['Mark hit me tonight', 'Collect my things from Mark', false],
  ['Karan backed out of the wedding last night', 'Dinner with Karan and his mum', true],
  ['Diego me dejó plantada a un mes de la boda', 'Recoger los anillos', true],
  ['Diego me dejó plantada en el bar', 'Recoger los anillos', false],
  ['Diego me dejó el vestido un mes antes de la boda', 'Recoger los anillos', false],
  // Their day, wherever it was to be
  ['Dad died this morning', 'Dad’s 80th in the Ardilaun', true],
  ['Papá murió anoche', 'Los 80 de papá en el Casino', true],
  ['Papá murió anoche', 'Funeral de papá en San Juan', false],
  ['Hoy falleció mi amiga Paty', 'Desayuno con Paty y Lety', true],
])('after the news "%s" nobody is called to "%s": %s', (note, title, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }], toldNews: { [djb2(note)]: 'lasts' } as const };
  const event = { title, date: '2026-05-16T14:00' };
  expect(isEventForLost(event, { ...notes, children: [{ name: 'Leo' }] }, '2026-05-16')).toBe(isGone);
});

test.each([
  ['Oncólogo de Paco', true],
  ['Llevar a Paco al médico', true],
  ['Paco: resonancia', true],
  ['Petanca Paco', true],
  ['Oncólogo', false],
  ['Funeral de Paco', false],
  ['Notaría herencia Paco', false],
  ['Banco: cuenta de Paco', false],
  ['Fontanero Paco', false],
  ['Cena en Casa Paco', false],
  ['Boda de Ana y Paco', false],
])('the appointments of a husband who has died are over: "%s", %s', (title, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Ha muerto mi marido, Paco.' }] };
  expect(isEventForLost({ title, date: '2026-05-14T10:30' }, notes, '2026-05-13')).toBe(isGone);
});

test.each([
  ['Got divorced today', true],
  ['The divorce is final.', true],
  ['Ya estoy divorciado', true],
  ['Nico me cortó anoche', false],
  ['Ana’s divorce is final', false],
  ['Mis padres se han divorciado', false],
  ['Ana ya está divorciada', false],
])('after "%s" nobody is called to a date night or a birthday of two: %s', (note, isOver) => {
  const agenda = [{ title: 'Date night with Laura', date: '2026-05-16T20:00' }];
  const notes = { journal: [{ dateISO: DAY, good: [], note }], agenda };
  expect(isEventForLost(agenda[0]!, notes, '2026-05-16')).toBe(isOver);
  expect(isLost('Laura', notes, '2026-05-16')).toBe(isOver);
});

test('a dinner that was noted after the end of a love is meant', () => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Rompí con Mati' }] };
  const rings = ['2026-05-10', '2026-05-14'].map((noted) => {
    vi.setSystemTime(`${noted}T12:00`);
    return !isEventForLost(
      { id: uid(), title: 'Cena con Mati', date: '2026-05-16T21:00' },
      notes,
      '2026-05-16',
    );
  });
  vi.useRealTimers();
  expect(rings).toEqual([false, true]);
});

test.each([
  ['Llamar a mamá', '2026-04-07', true, true],
  // Noted for the day after it.
  ['Llamar a mamá', '2026-05-13', true, true],
  ['Llamar a mamá', '2026-06-20', false, true],
  ['Visitar a mamá', '2026-04-07', true, true],
  // To her grave.
  ['Visitar a mamá', '2026-05-24', true, false],
  ['Visitar a mamá', '2026-06-20', false, false],
  ['Misa por mamá', '2026-06-20', false, false],
  ['Llamar a la hermana de mamá', '2026-04-07', true, false],
])('after her death "%s" on %s, every week: %s, is left out: %s', (title, date, isWeekly, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Mamá murió anoche' }] };
  const recur = isWeekly ? ({ freq: 'weekly', interval: 1 } as const) : null;
  expect(isEventForLost({ title, date: `${date}T19:00`, recur }, notes, '2026-06-20')).toBe(isGone);
});

test.each([
  ['mark and i are getting divorced', true],
  ['mark and i are splitting up the chores', false],
])('after "%s" no date night is spoken of: %s', (note, isOver) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }] };
  expect(isWithLost('Date night', notes, DAY)).toBe(isOver);
  expect(isWithLost('Lunch with Mark', notes, DAY)).toBe(false);
});

test('a habit with somebody who has died stays away from the home for as long as its notices do', () => {
  const habits = [readHabit({ id: 'c', name: 'Llamar a la yaya', recurrence: 'daily' })!];
  const notes = { journal: [{ dateISO: DAY, good: [], note: 'Ha muerto la yaya' }] };
  expect(habitsLeft(habits, notes, '2026-06-20')).toEqual([]);
});

test.each(['Mi marido ha muerto', 'Antonio murió anoche'])(
  'after "%s" no date night is called to',
  (note) => {
    const habits = [readHabit({ id: 'd', name: 'Noche de pareja', createdAt: '2026-03-01' })!];
    const notes = { journal: [{ dateISO: DAY, good: [], note }] };
    expect(habitsLeft(habits, notes, '2026-05-16')).toEqual([]);
  },
);

test.each([
  ['mi novio me ha dejado', 'Comprar regalo de aniversario', true],
  ['my husband died last night', 'Book anniversary dinner', true],
  ['Se me ha ido Antonio esta noche. 34 años juntos', 'Aniversario de boda', true],
  ['Anoche murió mi perro Toby. 12 años juntos', 'Aniversario de boda', false],
  ['My dog Rex died. 12 years together', 'Wedding anniversary', false],
  ['Ha muerto papá. 50 años casados con mamá', 'Aniversario de boda', false],
  // Who Antonio was, nothing says.
  ['Antonio murió anoche', 'Aniversario de boda', true],
  ['murió esta mañana', 'Aniversario de boda', true],
  ['Carmen died last night', 'Book anniversary dinner', true],
  ['Antonio murió anoche', 'Aniversario de mis padres', false],
  ['Antonio murió anoche', 'Boda', false],
  ['Mi hermano Antonio murió anoche', 'Aniversario de boda', false],
  ['Antonio, el vecino, ha muerto', 'Aniversario de boda', false],
  ['Ha muerto Antonio. Mi marido Luis está destrozado', 'Aniversario de boda', false],
  ['Murió Antonio Machado', 'Aniversario de boda', false],
  ['Ha muerto Carlos, de contabilidad', 'Aniversario de boda', false],
  ['Dave from work died', 'Wedding anniversary', false],
  ['Don Antonio ha muerto', 'Aniversario de boda', false],
  ['Antonio ha muerto. Voy con mi marido al tanatorio', 'Aniversario de boda', false],
  ['Voy con mi marido al médico. Antonio ha muerto a las cinco', 'Aniversario de boda', true],
  ['Antonio died at the hospital', 'Wedding anniversary', true],
  // A paramedic's day, and a new hairdresser
  ['Lost him. 40 minutes of compressions', 'Wedding anniversary', false],
  ['Corté con la peluquera de siempre, me siento infiel', 'Aniversario de boda', false],
  ['El cliente se fue con otra agencia', 'Aniversario de boda', false],
  ['Mi marido se fue con otra', 'Aniversario de boda', true],
  ['Kate’s wedding is off till spring', 'Wedding anniversary', false],
  ['El amor de mi vida ha muerto', 'Aniversario de boda', true],
  ['Mi compañero de vida, Antonio, ha muerto', 'Aniversario de boda', true],
  ['we broke up', 'Wedding dress fitting', true],
  ['we broke up', 'Aniversario de mis padres', false],
  ['we broke up', 'Buy wedding gift for Ana', false],
  ['we broke up', 'Ana’s wedding present', false],
  ['we lost the baby', 'Buy maternity jeans', true],
  ['we lost the baby', 'Buy jeans', false],
  ['La tele vieja por fin murió', 'Llamar a mamá', false],
  ['Murió mi vieja', 'Llamar a mamá', true],
  ['El perro de mi abuela murió hace mucho', 'Llamar a la abuela', false],
  ['El padre de mi novio ha muerto', 'Llamar a mi novio', false],
  ['El padre de mi novio ha muerto', 'Aniversario de boda', false],
  ['El móvil de mi madre murió', 'Llamar a mamá', false],
  ['My gran’s dog died', 'Ring my nan', false],
  ['Mi hijo me ha pegado en plena rabieta', 'Recoger a mi hijo', false],
  ['Mi padre ha muerto', 'Llamar a mi padre', true],
  ['Mi padre ha muerto', 'Llamar al padre de Ana', false],
  ['Murió la abuela', 'Ring my nan', true],
  ['murió mi abuelita', 'Llamar a la abue', true],
  ['My old man died last night', 'Ring Dad', true],
  ['Murió mi papá', 'Llamar al jefe', false],
  ['My mother-in-law died', 'Ring Mum', false],
  ['My mother-in-law died', 'Ring my mother-in-law', true],
  ['Mi hermano ha muerto', 'Llamar a mi hermano Luis', true],
  ['Ha muerto mi tía Rosa', 'Llamar a mi tía Carmen', false],
  ['My husband hit me again', 'Call my husband', true],
  ['Jake hit me last night', 'Wedding anniversary', true],
  ['Mi marido me pegó', 'Aniversario de boda', true],
  ['Mi hermano Jake me pegó', 'Aniversario de boda', false],
  ['A car hit me last night', 'Wedding anniversary', false],
  ['29 weeks, she kicked me awake', 'Wedding anniversary', false],
  ['Gran got her new knee and she beat me up the stairs', 'Wedding anniversary', false],
  ['Me dejó Nico anoche', 'Mensajito de buen día a Nico', true],
  ['Me dejó Nico anoche', 'Buenos días a Nico', true],
  ['Me dejó Nico anoche', 'Buenos días a Ana', false],
  ['Me dejó Nico anoche', 'Escribir a Nico sobre el piso', false],
  ['My girlfriend broke up with me', 'Cena con mi novia', true],
  ['My girlfriend broke up with me', 'Call my running partner', false],
  ['Darren hit me last night', 'Book table for me and Darren', true],
  ['Darren hit me last night', 'Buy wine for me and Darren', true],
  ['Sam broke up with me', 'Book a table for Sam', true],
  ['Sam broke up with me', 'Book a table for Sam and Lou', false],
  ['La Cata terminó conmigo', 'Reservar mesa para Cata y yo', true],
  ['La Cata terminó conmigo', 'Reservar mesa para Ana', false],
])('after "%s" the reminder "%s" is left out: %s', (note, title, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }] };
  expect(isReminderForLost({ title, createdAt: '2026-05-01' }, notes, '2026-05-13')).toBe(isGone);
});

test.each([
  ['my son died last night', ['Leo'], true],
  ['we lost our son', ['Leo'], true],
  ['mi hijo ha muerto', ['Leo'], true],
  ['hemos perdido a nuestro hijo', ['Leo'], true],
  ['my boy is gone', ['Leo'], true],
  ['my son was found dead', ['Leo'], true],
  ['we lost our son at the fair', ['Leo'], false],
  ['my son died last night', ['Leo', 'Mia'], true],
  ['our little boy died on Tuesday', ['Leo', 'Mia'], true],
  ['my daughter died last night', ['Leo', 'Mia'], false],
  // Which of them it was, nobody can say: whoever lives has to be picked up.
  ['my son died last night', ['Leo', 'Tom'], false],
  ['my son died last night', ['Leo', 'Alex'], false],
  ['we lost our son', ['Leo', 'Tom'], false],
  // A child that was never at home
  ['nuestro hijo nació muerto', ['Leo'], false],
  ['our son was born sleeping', ['Leo'], false],
  ['my daughter mia died last night', ['Leo', 'Mia'], false],
  ['My son Tom died', ['Leo'], false],
  ['my son’s teacher died', ['Leo'], false],
  ['we lost our son at 20 weeks', ['Leo'], false],
  ['my son is gone to school', ['Leo'], false],
  ['my son hit me again', ['Leo'], false],
  ['Mum died last night. My son is heartbroken', ['Leo'], false],
  ['my son is in the ICU after a crash', ['Leo'], false],
  ['mi hijo ha intentado suicidarse', ['Leo'], false],
])('after "%s" with the children %j homework with Leo is left out: %s', (note, names, isGone) => {
  const notes = { journal: [{ dateISO: DAY, good: [], note }], children: names.map((name) => ({ name })) };
  const reminder = { title: 'Homework with Leo', createdAt: '2026-05-01' };
  expect(isReminderForLost(reminder, notes, '2026-05-13')).toBe(isGone);
  expect(isWithLost('Lunch with Leo', notes, '2026-05-13')).toBe(isGone);
  const meds = [readMedication({ id: 'a', name: 'Amoxicillin Leo', times: ['09:00'] })!];
  const isAsked = !isGone || note === 'my boy is gone';
  expect(asLived({ meds, mood: [], ...notes }, DAY).meds).toEqual(isAsked ? meds : []);
});

test.each(['my son is in the ICU after a crash', 'mi hijo ha intentado suicidarse'])(
  'after "%s" and then "ha muerto esta tarde" the only child is meant',
  (before) => {
    const journal = [
      { dateISO: '2026-05-11', good: [], note: before },
      { dateISO: DAY, good: [], note: 'ha muerto esta tarde' },
    ];
    expect(isForLost({ title: 'Run with Leo' }, { journal, children: [{ name: 'Leo' }] }, DAY)).toBe(true);
  },
);

test.each([
  ['Locked myself in the bathroom till he fell asleep. My wrist is purple.', 'Cook for Mike', true],
  ['Me encerré en el baño hasta que se durmió. Tengo la muñeca morada.', 'Cocinar para Carlos', true],
  ['Locked myself in the bathroom till he fell asleep. My wrist is purple.', 'Cook for Leo', false],
  ['Locked myself in the bathroom to finish my book', 'Cook for Mike', false],
])('after “%s” nobody is asked to “%s”: %s', (note, title, isGone) => {
  const notes = {
    journal: [{ dateISO: DAY, good: [], note }],
    children: [{ name: 'Leo' }],
  };
  const habit = readHabit({ title })!;
  expect(isHabitForLost({ ...habit, createdAt: '2026-05-01' }, notes, '2026-05-16')).toBe(isGone);
  const event = { title: 'Anniversary dinner with Mike', date: '2026-05-13T20:00' };
  expect(isEventForLost(event, notes, '2026-05-13')).toBe(!note.includes('book'));
});
