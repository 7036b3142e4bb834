/*
 * Feeds single journal notes in Spanish and English to the rules that decide what in somebody's
 * plans no longer fits their life, and checks the answer for one day. Mostly a table row gives the
 * note and the title of a plan, `after` turns the note into a journal page dated DAY, a normalizer
 * or reader builds the record, and a rule is asked about it for a day on or after the note. Rows
 * tend to come in near pairs, where one changed word or another title turns the answer round, so a
 * rule that is widened for one row is held back by its neighbour. Several tests leave the journal
 * out and tell the news through a health record, a pet or an appointment. No state is shared
 * between cases; what they have in common is DAY, from which the written-out dates are counted.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { djb2 } from '#/core/ids';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import { readHealthEvent } from '#/rules/health/event';
import { readPet } from '#/rules/pets/record';
import { asLived } from '#/rules/travel/away';
import { readTrip } from '#/rules/travel/record';
import {
  habitsLeft,
  isEventOfGone,
  isGoalOfGone,
  isHabitOfGone,
  isOffOn,
  isReminderOfGone,
  tripsLeft,
} from './aboutGone';

/**
 * The day of the news, a Tuesday. Dates elsewhere are written out as offsets from it, 2026-05-14
 * being two days later, and notes that say "Friday" or "two weeks" are resolved against it. Moving
 * it would mean recounting the expected days of nearly every test.
 */
const DAY = '2026-05-12';
/**
 * Builds the part of the stored data that the rules read: the note on DAY, then further pages with
 * dates of their own. Only the first note gets an entry in `toldNews`, under the hash of its exact
 * text, so pages passed in `others` have to be understood without one. Tests that want the bare
 * text judged override `toldNews` with an empty object after spreading this.
 */
const after = (note: string, others: readonly { dateISO: string; note: string }[] = []) => ({
  journal: [{ dateISO: DAY, note }, ...others].map((page) => ({ ...page, good: [] })),
  mood: [],
  toldNews: { [djb2(note)]: 'lasts' } as const,
});
/**
 * Dated eleven days before the news, so the reminder counts as made for the life before it. The
 * title doubles as the id, which keeps the ids of different titles apart. The `!` only quiets the
 * type check: a title the normalizer turned down would reach the rule as an empty value.
 */
const remind = (title: string) => normalizeReminder({ id: title, title, createdAt: '2026-05-01' })!;

// Each row is a note, the title of a reminder and whether it has to fall silent. What must keep
// ringing matters as much as what must not: after a husband's death "Mi pastilla" stays because it
// is the writer's own, while "Pastillas de mamá" goes after the mother's death. The same title is
// often tried against two notes: "Buy babygrows" goes after "We lost her. Twenty-two weeks" and
// stays after "We lost her. She was my best friend".
test.each([
  // A child that won't be born
  ['Hemos perdido al bebé', 'Elegir nombre con Javi', true],
  ['Hemos perdido al bebé', 'Mirar carritos', true],
  ['Hemos perdido al bebé', 'Comprar body para el bebé', true],
  ['Hemos perdido al bebé', 'Comprar pañales', true],
  ['We lost her. Twenty-two weeks, she was perfect.', 'Buy babygrows', true],
  ['We lost her. She was my best friend', 'Buy babygrows', false],
  ['Alma nació el domingo sin llorar. 38 semanas', 'Maleta del hospital', true],
  ['Rosie was born on Sunday without a sound. 38 weeks', 'Newborn photos', true],
  ['Se paró. Once semanas', 'Mirar carritos', true],
  ['El coche se paró. Tres semanas en el taller', 'Mirar carritos', false],
  ['Alma nació sin llorar, qué susto, y a los dos segundos berreaba', 'Mirar carritos', false],
  ['Hemos perdido al bebé', 'Crema antiestrías', true],
  ['Hemos perdido al bebé', 'Devolver el carrito', false],
  ['Hemos perdido al bebé', 'Llamar a Moisés', false],
  ['Hemos perdido al bebé', 'Comprar body de ciclismo', false],
  ['Mi hermana ha perdido al bebé', 'Mirar carritos', false],
  ['Hemos perdido al bebé', 'Cita con la matrona', false],
  ['Hemos perdido al bebé', 'Preparar la bolsa del hospital', true],
  // Somebody who has died
  ['Mamá murió anoche', 'Pastillas de mamá', true],
  ['Mamá murió anoche', 'Tomar la pastilla con mamá', false],
  ['Mi marido ha muerto', 'Mi pastilla', false],
  ['Mi marido ha muerto', 'Llamar a mi marido', true],
  ['My husband died this morning', 'My inhaler', false],
  ['El abuelo ha muerto', 'Llamar al abuelo', true],
  ['vikram is dead yaar', 'Call vikram', true],
  ['murió jorge', 'comida con jorge', true],
  ['My phone died', 'Run with phone', false],
  ['My phone died', 'Call phone company', false],
  // What two people celebrate
  ['We lost Harold at four this morning', 'Golden wedding party', true],
  ['Mi marido murió anoche', 'Fiesta de las bodas de oro', true],
  ['Sarah wants a divorce', 'Silver wedding party', true],
  ['Mi marido murió anoche', 'Bodas de oro de mis padres', false],
  ['Mamá murió anoche', 'Bodas de oro', false],
  ['My wife left me', 'Cancel silver wedding venue', false],
  ['Kate and I are splitting up', 'Court with Kate', false],
  // A love
  ['Kate and I are splitting up', 'Order flowers for Kate', true],
  ['Kate told me she wants a divorce', 'Order flowers for Kate', true],
  ['Kate and I are splitting up', 'Pick up my things from Kate', false],
  ['Kate and I are splitting up', 'Order flowers for Mum', false],
  ['Kate and I are splitting up', 'Order flowers for Julia', false],
  ['My wife wants to separate', 'Order flowers for Kate', true],
  ['My wife wants to separate', 'Ring Julia', false],
  ['Kate told me she wants a new bike', 'Order flowers for Kate', false],
  ['Seba se llevó la guitarra. Dejó las llaves arriba de la mesa', 'Regalo de aniversario Seba', true],
  ['Seba se llevó la guitarra. Dejó las llaves arriba de la mesa', 'Terapia de pareja', false],
  ['Mi abuela murió. Seba se llevó a los niños', 'Regalo de aniversario Seba', false],
  ['So. No wedding. Olly is at his brother’s', 'Text Olly goodnight', true],
  ['So. No wedding. Olly is at his brother’s', 'Text Jess goodnight', false],
  ['Juan se mudó hoy. Quedó medio placard vacío', 'Regalo para Juan', true],
  ['So. No wedding. Olly is at his brother’s', 'Send out table plan', true],
  ['Grandad died. Olly is at his brother’s', 'Text Olly goodnight', false],
  ['Firmamos el divorcio el mes que viene', 'Valentine’s dinner', true],
  ['Ana se divorcia, qué pena', 'Valentine’s dinner', false],
  ['Firmamos el divorcio el mes que viene', 'Couples counselling', false],
  ['Mi marido murió anoche', 'Couples counselling', true],
  ['Mi marido me pegó anoche', 'Terapia de pareja', true],
  ['Hubo recorte de personal y me quedo', 'Reunión de equipo', false],
  // A job
  ['Me despidieron del trabajo hoy', 'Mandar el reporte semanal', true],
  ['Me despidieron del trabajo hoy', 'Preparar la junta del lunes', true],
  ['Hoy me han echado del trabajo', 'Comprar camisas para el trabajo', true],
  ['Got made redundant today', 'Send weekly report', true],
  ['Me despidieron del trabajo hoy', 'Preparar la daily', true],
  ['Got made redundant today', 'Lunch with my boss', true],
  ['Got made redundant today', 'Stand-up comedy night', false],
  ['Me despidieron del trabajo hoy', 'Mandar el CV', false],
  ['Me despidieron del trabajo hoy', 'Devolver el portátil de la oficina', false],
  ['Me despidieron del trabajo hoy', 'Entrevista de trabajo', false],
  ['Me despidieron del trabajo hoy', 'Junta de vecinos', false],
  ['Me han echado de la oficina a las tres para que descansara', 'Mandar el reporte semanal', false],
  ['Han despedido a mi marido', 'Mandar el reporte semanal', false],
  ['Dad got made redundant today', 'Send weekly report', false],
  ['Got made redundant, last day is the 30th', 'Send weekly report', false],
  ['Me han echado del bar', 'Mandar el informe semanal a la oficina', false],
  ['Me han echado del bar, menos mal que tengo el otro trabajo', 'Mandar el reporte semanal', false],
  ['Got made redundant today', 'Insulin at work', false],
  ['Me despidieron del trabajo hoy', 'Tomar la pastilla en el trabajo', false],
  ['Me despidieron del trabajo hoy', 'Recoger a Ana del trabajo', false],
  ['Me despidieron del trabajo hoy', 'Reunión del equipo de fútbol', false],
  ['Me despidieron del trabajo hoy', 'Marcar tarjeta', true],
  ['Me despidieron del trabajo hoy', 'Devolver la tarjeta de la oficina', false],
  ['Me despidieron del trabajo hoy', 'Ir a la Inspección del Trabajo', false],
  ['Got the sack today', 'Pack lunch for the office', true],
  ['Got the sack today', 'Pack lunch for Leo', false],
  ['Got the sack today', 'Final paycheck from work', false],
  ['Me echaron po. 9 años y me pasaron una caja de cartón', 'Reunión de equipo', true],
  ['They gave me a box for my desk and walked me out', 'Team standup', true],
  ['Me cortaron el acceso al correo. Once años', 'Reunión de equipo', true],
  ['Mi abuela murió. Ya no trabajo esta semana', 'Reunión de equipo', false],
  ['Salí de la oficina temprano porque se murió mi abuela', 'Reunión de equipo', false],
  ['They let forty of us go today', 'Send weekly report', true],
  ['They let two of us go early', 'Send weekly report', false],
  // A job that somebody leaves gladly
  ['Last day at the school after 31 years. Free!', 'Mark year 9 books', true],
  ['I retired today!', 'Staff meeting', true],
  ['Me jubilo hoy', 'Preparar la junta del lunes', true],
  ['Último día de trabajo', 'Preparar la junta del lunes', true],
  ['Último día de trabajo, mañana a la playa', 'Preparar la junta del lunes', false],
  ['Leo’s last day at school', 'Staff meeting', false],
  ['Dad retired today', 'Staff meeting', false],
  // A place at university
  ['Got kicked out of uni today', 'Print lecture notes', true],
  ['Perdí el trabajo de sociales y estaba en la mochila', 'Preparar la junta del lunes', false],
  ['Me han echado de la carrera', 'Pasar apuntes', true],
  ['Me contó lo del hijo, que dejó la carrera', 'Pasar apuntes', false],
  ['Got kicked out of uni today', 'Appeal to the university', false],
  ['Our son got kicked out of uni today', 'Print lecture notes', false],
  ['He dejado la carrera', 'Pasar apuntes', true],
  ['He dejado la carrera, un tirón en el gemelo', 'Pasar apuntes', false],
  ['Hoy dejo la uni a las seis', 'Pasar apuntes', false],
  ['He dejado la carrera', 'Revisión del coche', false],
  // An exam, a home, a car
  ['Suspendido por tres décimas. Dos años a la basura.', 'Reservar mesa para celebrar el aprobado', true],
  ['Suspendido el partido por lluvia', 'Reservar mesa para celebrar el aprobado', false],
  ['House fire last night', 'Redo the bathroom', true],
  ['House fire last night', 'New home', false],
  ['House is gone. Electrical, fire marshal says', 'Mow the lawn', true],
  ['The house is gone quiet since the boys left', 'Mow the lawn', false],
  ['The house is a mess', 'Mow the lawn', false],
  ['Power in the house is gone', 'Mow the lawn', false],
  ['The bank took the house today', 'Mow the lawn', true],
  ['The bank took the house deposit today', 'Mow the lawn', false],
  ['La casa no existe más. El río se la llevó', 'Regar los tomates', true],
  ['La Cruz Roja nos ha metido en un hotel', 'Regar los tomates', true],
  ['House fire last night', 'Furnace filter', true],
  ['House fire last night', 'Cookout at our place', true],
  ['House fire last night', 'Trash to the curb', true],
  ['House fire last night', 'Water mum’s tomatoes', false],
  ['Anoche chocamos. El auto, pérdida total.', 'Cambio de aceite Mazda', true],
  ['El Ford es siniestro total', 'Cambio de aceite Mazda', false],
  ['The car is a write-off', 'Oil change', true],
  ['The car is a write-off', 'Ring the car insurance', false],
  ['Today was a write-off', 'Oil change', false],
  // A graduation
  ["I'm not graduating", 'Order cap and gown', true],
  ["I'm not graduating", 'Book graduation photos', true],
  ["I'm not graduating", 'Emma’s graduation present', false],
  ["I'm not graduating", 'Print lecture notes', false],
  ['No me gradúo este año', 'Alquilar la toga', true],
  ['No me gradúo este año', 'Graduación de Lucía', false],
  ['No me gradúo este año', 'Repasar anatomía', false],
])('after "%s" the reminder "%s" is about what is gone: %s', (note, title, isGone) => {
  // Asked two days after the note. That is why "last day is the 30th" expects false for the weekly
  // report: on the 14th the job still has sixteen days to run.
  expect(isReminderOfGone(remind(title), after(note), '2026-05-14')).toBe(isGone);
});

// The kind of loss decides, not only the title: "Study 2h" stays after a lost job and goes after a
// lost place at university. "Study Spanish" stays even then, since it names a subject of its own.
test.each([
  ['Me han echado del trabajo', 'Llegar temprano a la oficina', true],
  ['Got made redundant today', 'Get to the office early', true],
  ['Got made redundant today', 'Meditate before work', false],
  ['Got made redundant today', 'Study 2h', false],
  ['Got kicked out of uni today', 'Study 2h', true],
  ['They have thrown me off the course', 'Study 2h', true],
  ['Got kicked out of uni today', 'Study Spanish', false],
  ['Got kicked out of uni today', 'Read 20 pages', false],
  ['Hemos perdido al bebé', 'Crema antiestrías', true],
])('after "%s" the habit "%s" is about what is gone: %s', (note, name, isGone) => {
  // `more` is spread last, so a second call can replace `createdAt` and test the same habit as if
  // it had been started later.
  const habit = (more: object) => readHabit({ id: 'h', name, createdAt: '2026-03-01', ...more })!;
  // Started in March, well before the note, and asked four days after it: here the expected value
  // of the row holds as it stands.
  expect(isHabitOfGone(habit({}), after(note), '2026-05-16')).toBe(isGone);
  // The same habit started on the 15th, three days after the news, is taken as part of the new
  // life and stays. The stretch mark cream is the exception and goes whenever it was started. For
  // rows that expect false the `&&` keeps the expectation false, so a later start can never make a
  // habit go.
  expect(isHabitOfGone(habit({ createdAt: '2026-05-15' }), after(note), '2026-05-16')).toBe(
    isGone && name.startsWith('Crema'),
  );
});

// Medical appointments and exams that have nothing to do with the loss are the ones to protect
// here: the midwife is still seen after a pregnancy ends, and a driving test or a child's history
// exam outlives the writer's own degree.
test.each([
  ['No había latido', 'Clase de preparación al parto', true],
  ['No había latido', 'Baby shower', true],
  ['No había latido', 'Cita con la matrona', false],
  ['Me han echado de la carrera', 'Examen de Anatomía', true],
  ['Me han echado de la carrera', 'Examen de historia de mi hijo', false],
  ['Me han echado de la carrera', 'Examen de conducir', false],
  ['Me han echado de la carrera', 'Clase de yoga', false],
  ['Me han echado de la carrera', 'Revisión de oncología', false],
])('after "%s" the appointment "%s" isn’t spoken of: %s', (note, title, isGone) => {
  // The appointment lies eight days after the note and is still ahead on the day the rule is asked
  // about, so it is judged by what it is about and not for being over.
  const event = normalizeEvent({ id: 'e', title, date: '2026-05-20T18:00' })!;
  // Asked on the 16th, between the note on the 12th and the appointment on the 20th.
  expect(isEventOfGone(event, after(note), '2026-05-16')).toBe(isGone);
});

// The first two sentences share a verb with the end of a love, "terminar" and "dejar", but speak
// of a puzzle and of six euros for parking. They must not silence anything.
test.each([
  ['Terminamos el puzzle', false],
  ['Me ha dejado seis euros para el parking', false],
  ['Marta dice que ya no me quiere', true],
])('a note that only hints at the end of a love has to be heard as a loss: "%s", %s', (note, isLoss) => {
  // A row that expects no loss loses its `toldNews` entry, so the sentence is judged by its words
  // alone. The row that expects one keeps the entry made by `after`. Leaving the entry in for all
  // three would test something else, because the harmless notes would then come marked as news
  // that lasts.
  const notes = { ...after(note), ...(!isLoss && { toldNews: {} }) };
  // The title speaks of a couple without naming anyone, so it can only be matched through the kind
  // of loss and not through a name in the note.
  const habit = readHabit({ id: 'd', name: 'Noche de pareja', createdAt: '2026-03-01' })!;
  expect(isHabitOfGone(habit, notes, '2026-05-16')).toBe(isLoss);
});

// Someone who has lost a job but works out their notice still needs what belongs to it. The last
// day is counted from the note on Tuesday the 12th: "Friday" is the 15th, two weeks' notice ends
// on 12 + 14 = 26, and "15 días de preaviso" on 12 + 15 = 27.
test.each([
  ['I’ve been made redundant. My last day is Friday.', '2026-05-15'],
  ['Got made redundant with two weeks’ notice', '2026-05-26'],
  ['Me han despedido. Mi último día es el 29', '2026-05-29'],
  ['Me han despedido con 15 días de preaviso', '2026-05-27'],
])('after “%s” the standup is prepared until %s', (note, last) => {
  // The habit carries an entry for the last working day itself. That entry must not be read as a
  // sign that the person still goes to work afterwards, which is what a later entry means in the
  // test of who still goes there.
  const habit = readHabit({ id: 'h', name: 'Prep standup', createdAt: '2026-03-01', dates: [last] })!;
  // Asks about the last day and the one after it, which pins the border from both sides: a rule
  // that is off by one day in either direction fails.
  const isGone = [last, addDays(last, 1)].map((day) => isHabitOfGone(habit, after(note), day));
  // The last day still belongs to the job; the habit goes from the next morning on.
  expect(isGone).toEqual([false, true]);
});

// Three ways in which the office comes back: a later page that speaks of a day there, a later page
// that tells of a new job, and an entry of the habit itself after the news.
test('who has found another job hears of the office again, and so does who still goes there', () => {
  const habit = readHabit({ id: 'h', name: 'Llegar temprano a la oficina', createdAt: '2026-03-01' })!;
  // "Me echaron del hotel" can mean a job or a guest's room. A page about a long day at the office
  // two days later settles it, on that very day.
  const misread = after('Me echaron del hotel', [{ dateISO: '2026-05-14', note: 'Día largo en la oficina' }]);
  expect(isHabitOfGone(habit, misread, '2026-05-14')).toBe(false);
  // The new job is noted on June 1, and the same journal is asked about twice. On May 20 that page
  // still lies ahead and must not count, so the habit is gone; on June 2 it has been written and
  // the habit is back.
  const found = after('Me han echado del trabajo', [{ dateISO: '2026-06-01', note: '¡Tengo trabajo!' }]);
  expect(isHabitOfGone(habit, found, '2026-05-20')).toBe(true);
  expect(isHabitOfGone(habit, found, '2026-06-02')).toBe(false);
  // No further page this time, only an entry in `dates` three days after the news. Whoever still
  // keeps the habit is not told that it is over. Without a last day in the note, such an entry
  // outweighs the loss.
  const going = { ...habit, dates: ['2026-05-15'] };
  expect(isHabitOfGone(going, after('Me han echado del trabajo'), '2026-05-16')).toBe(false);
});

test.each([
  ['Me despidieron hoy, después de 14 años', 'Camioneta nueva', true],
  ['Andrés me volvió a pegar anoche', 'Mejorar mi matrimonio', true],
  ['My husband hit me again', 'Save our marriage', true],
  ['Mi marido ha muerto', 'Ser mejor esposa', true],
  ['My wife wants to separate', 'Work on our relationship', true],
  ['Mi hijo me pegó anoche', 'Mejorar mi matrimonio', false],
  ['Dan beat me at chess', 'Save our marriage', false],
  ['Andrés me volvió a pegar anoche', 'Mejorar mi inglés', false],
  ['Me despidieron hoy, después de 14 años', 'Ascenso a gerente', true],
  ['Me despidieron hoy, después de 14 años', 'Carnet de camión', false],
  ['Me despidieron hoy, después de 14 años', 'Correr 10 km', false],
  ["Kate's taken the kids to her mum's. She says she wants to separate.", 'Lisbon with Kate', true],
  ['Kate asked for a divorce tonight', 'Lisbon with Kate', true],
  ['My wife wants to separate', 'Lisbon with Kate', true],
  ['My wife wants to separate', 'Lisbon with Mum', false],
  ['Kate wants to separate the recycling', 'Lisbon with Kate', false],
  ["Got kicked out of uni today, didn't pass the resits", 'Pass first year', true],
  ["Got kicked out of uni today, didn't pass the resits", 'Pass my driving test', false],
  ['I had a miscarriage last night', 'Become parents', true],
  ["The embryo didn't take. No more rounds for us.", 'Become parents', true],
  ['Clinic rang. Negative. That was our last round.', 'Paint the nursery', true],
  ['No estoy embarazada. Ha fallado la tercera FIV.', 'Ser padres', true],
  ["Dad's last round of chemo didn't work", 'Become parents', false],
  ['Hemos perdido al bebé', 'Ser mejor padre', false],
  ["I failed my finals, I'm not graduating", 'Graduate in July', true],
  ["Got my results. I've failed the year", 'Graduate in July', true],
  ["Failed two modules so I'm not graduating with everyone else.", 'Graduate in July', true],
  ['He suspendido el curso', 'Graduarme en julio', true],
  ["I'm not graduating", 'Pass my driving test', false],
  ["I'm not graduating", 'Learn Italian', false],
  ['Our son is not graduating', 'Graduate in July', false],
  ['Not graduating until July, plenty of time', 'Graduate in July', false],
  ['I was afraid I failed my finals but I passed', 'Graduate in July', false],
  ['No me gradúo hasta julio', 'Graduarme en julio', false],
  ['Graduating tomorrow, not nervous at all', 'Graduate in July', false],
  ['El ascenso se lo han dado a Raúl', 'Que me asciendan a gerente', true],
  ['The promotion went to Steve', 'Get promoted to manager', true],
  ['Me despidieron hoy, después de 14 años', 'Que me asciendan a gerente', true],
  ['Me quedé sin chamba, recorte de personal', 'Que me asciendan a gerente', true],
  ['El ascenso me lo han dado a mí', 'Que me asciendan a gerente', false],
  ['The promotion went to Steve', 'Send weekly report', false],
  ['Sarah wants a divorce', 'Renew our vows', true],
  ['Ha muerto mi madre', 'Renovar nuestros votos', false],
])('after "%s" somebody is urged no more to "%s": %s', (note, title, isGone) => {
  // A goal needs no reader: the rule gets by with a title and the day it was made. It was set in
  // March and is asked about eight days after the note.
  expect(isGoalOfGone({ title, createdAt: '2026-03-01' }, after(note), '2026-05-20')).toBe(isGone);
});

// The notes differ in who is named and in language, from a bare "She says" to a first name, and
// the habit names nobody. Each wording has to be enough by itself.
test.each([
  'She says she wants to separate',
  'My wife wants to separate.',
  'Kate asked for a divorce tonight',
  'Mi mujer quiere separarse',
  'Kate me ha pedido el divorcio',
])('after "%s" no date night is called to', (note) => {
  // Kept in English for the Spanish notes too, so the language of the note and that of the habit
  // needn't agree.
  const habit = readHabit({ id: 'd', name: 'Date night', createdAt: '2026-03-01' })!;
  expect(isHabitOfGone(habit, after(note), '2026-05-20')).toBe(true);
});

// Neither title has a word for a couple or the name from the note; "juntos" and "together" have to
// be enough once a partner has been violent.
test.each(['Cena juntos sin móvil', 'Dinner together'])('who was hit isn’t called to “%s”', (name) => {
  const habit = readHabit({ id: 'd', name, createdAt: '2026-03-01' })!;
  expect(isHabitOfGone(habit, after('Diego me ha pegado otra vez'), '2026-05-20')).toBe(true);
});

// Goes through `asLived`, which applies the single rules to whole lists at once, where other tests
// ask about one record at a time.
test('a day is lived without what is about them', () => {
  // A weekly shift of eight hours. The two series made from it differ only in id and start, so
  // whatever separates them in the result comes from those.
  const shift = (id: string, date: string) =>
    normalizeEvent({
      id,
      title: 'Turno en la tienda',
      date,
      durationMin: 480,
      recur: { freq: 'weekly', interval: 1 },
    })!;
  // News from two sources is mixed on purpose: the job is lost in the journal, the dog through
  // `goneISO` on its own record. The birthdays fall on the day asked about, so one that disappears
  // does so for its subject and not for its date.
  const lived = asLived(
    {
      ...after('Me han despedido'),
      agenda: [shift('before', '2026-03-03T08:00'), shift('since', '2026-05-18T08:00')],
      reminders: ['Tango', 'Marta'].map(
        (title) => normalizeReminder({ id: title, kind: 'birthday', title, month: 5, day: 20 })!,
      ),
      pets: [readPet({ id: 't', name: 'Tango', species: 'dog', goneISO: DAY })!],
    },
    '2026-05-20',
  );
  // The first series began in March and belongs to the lost job, the second begins six days after
  // the note and is taken for a new one. Neither falls on May 20, a Wednesday: they run on
  // Tuesdays and Mondays, so series are kept or dropped as a whole, whatever the day holds.
  expect(lived.agenda.map(({ id }) => id)).toEqual(['since']);
  // The dog's birthday goes because a pet of that name is gone. The other name belongs to nobody
  // who was lost and stays.
  expect(lived.reminders.map(({ title }) => title)).toEqual(['Marta']);
});

// No journal is passed at all, only a list of health records. The rules have to cope with absent
// lists and take a dated health record as news in its own right.
test('a pregnancy whose loss is only noted in Salud ends what was meant for it', () => {
  const loss = readHealthEvent({ id: 'l', type: 'condition', title: 'Aborto espontáneo', whenISO: DAY })!;
  const habit = readHabit({ id: 'y', name: 'Yoga prenatal', createdAt: '2026-03-01' })!;
  expect(isHabitOfGone(habit, { healthEvents: [loss] }, '2026-05-14')).toBe(true);
});

test('a shift that was noted after a job was lost is one of the next job', () => {
  // The appointment has no `createdAt`; when it was noted is carried by its id, the milliseconds
  // of that day in base 36 with six zeros behind. Everything else is the same for both shifts,
  // including the date they take place on.
  const shiftOf = (day: string) =>
    normalizeEvent({
      id: `${Date.parse(day).toString(36)}000000`,
      title: 'Turno en la tienda',
      date: '2026-05-20T08:00',
      durationMin: 480,
    })!;
  // One shift was noted eleven days before the job was lost and one three days after. Both lie
  // ahead on the day asked about, so only the time of noting can tell them apart.
  const isGone = ['2026-05-01', '2026-05-15'].map((day) =>
    isEventOfGone(shiftOf(day), after('Me han despedido'), '2026-05-16'),
  );
  // The older one belongs to the job that is gone. The newer one can't, because it was written
  // down when that job was already over.
  expect(isGone).toEqual([true, false]);
});

// The news comes from the agenda alone here: an appointment at noon on DAY, with no journal page
// to confirm it.
test('a day in court for a divorce tells of it, but not that of a friend', () => {
  // Turns the title of a court date into the answer for one fixed reminder, the wedding
  // anniversary, so the three titles below are compared on equal terms.
  const isCalledOff = (title: string) =>
    isReminderOfGone(
      remind('Wedding anniversary'),
      { agenda: [normalizeEvent({ id: 'c', title, date: `${DAY}T12:00` })!] },
      '2026-05-14',
    );
  // A bare title is taken to be the writer's own divorce. A name behind it makes it somebody
  // else's, and the anniversary stays.
  expect(['Divorce court', 'Juicio de divorcio', 'Divorce hearing Ana'].map(isCalledOff)).toEqual([
    true,
    true,
    false,
  ]);
});

test('who writes down an assignment after leaving university is reminded of it', () => {
  // As with the shifts, the id tells when the assignment was written down. The title is the same
  // for both and can't decide.
  const madeOn = (day: string) => ({ id: `${Date.parse(day).toString(36)}000000`, title: 'Ensayo' });
  const assignments = ['2026-05-01', '2026-05-15'].map(madeOn);
  const lived = asLived({ ...after('Me han echado de la carrera'), assignments }, '2026-05-16');
  // The one from May 1 was set by the course that is lost and goes. The one from May 15 was noted
  // three days after the note, so it is wanted, and it has to come back unchanged.
  expect(lived.assignments).toEqual(assignments.slice(1));
});

// A birthday goes when it bears the name of the dead, and a wedding anniversary when the spouse
// has died. The anniversary of the parents and the birthday of someone who isn't mentioned stay.
test.each([
  ['We buried Aaron this morning.', 'Aaron', true],
  ['My husband Jim passed away last night', 'Our anniversary', true],
  ['My husband Jim passed away last night', 'Emma', false],
  ['We buried Aaron this morning.', 'Aniversario de mis padres', false],
])('after “%s” the birthday “%s” stands on no list: %s', (note, title, isGone) => {
  // Anniversaries are stored with the kind `birthday` as well, so the title alone says which of
  // the two it is. The date is the day asked about, which would otherwise put it on that day's
  // list.
  const birthday = { id: 'a', kind: 'birthday', title, month: 5, day: 16, createdAt: '2026-03-01' };
  const reminders = [normalizeReminder(birthday)!];
  // Compared with the whole list and not just its length, so a reminder that stays must also come
  // through unaltered.
  expect(asLived({ ...after(note), reminders }, '2026-05-16').reminders).toEqual(isGone ? [] : reminders);
});

// Here the trip comes first and the note second, the other way round than in most tables. A name
// counts as company only after "con" or "with": "Cusco con Diego" goes after "Diego me dejó",
// while the city "San Diego" stays. A honeymoon goes without any name.
test.each([
  ['Cusco con Diego', 'Diego me dejó', true],
  ['Cusco con Diego', 'Terminé con Diego', true],
  ['Cusco con Diego', 'Mi marido murió anoche', true],
  ['Cusco con Diego', 'Murió mi marido Paco', false],
  ['Cusco con mamá', 'Mi marido murió anoche', false],
  ['San Diego', 'Diego me dejó', false],
  ['Luna de miel en Bali', 'Diego me dejó', true],
  ['Honeymoon Sri Lanka', 'The wedding is off', true],
  ['Sri Lanka', 'The wedding is off', false],
  ['Rome with Jack', 'My husband Jack died last night', true],
  ['Rome with Jack', 'Jack came to dinner', false],
])('nobody looks forward to the trip “%s” after “%s”: %s', (dest, note, isGone) => {
  // A trip with nothing but a destination has no dates that could take it off the list, so only
  // the note can.
  const trips = [readTrip({ id: 't', dest })!];
  expect(tripsLeft(trips, after(note), '2026-05-20')).toEqual(isGone ? [] : trips);
});

// Each title is tried both as a goal and as an appointment, and the two rules have to agree. Rows
// that share a word with the loss but not its subject expect false: the celebration of a silver
// wedding after a failed exam, or the air filter of the car after a fire at home.
test.each([
  ['He suspendido la oposición', 'Aprobar la oposición', true],
  ['I failed my boards. Everyone else in my group passed.', 'Pass my boards', true],
  ['I failed my nursing exam', 'Become a nurse', true],
  ['No he sacado la plaza', 'Cena para celebrar la plaza', true],
  ['I failed the NCLEX again', 'Celebration dinner with the girls', true],
  ['Failed my driving test again', 'Get my driving licence', true],
  ['He suspendido la oposición', 'Cena para celebrar las bodas de plata', false],
  ['He suspendido la oposición', 'Correr 10 km', false],
  ['My son failed his exam', 'Pass my boards', false],
  ['I failed my boards', 'Pass my driving test', false],
  ['I failed my practice test', 'Pass my boards', false],
  ['Passed my boards!!', 'Pass my boards', false],
  ['Negativo. Otra vez.', 'Ser mamá', true],
  ['La beta ha salido negativa', 'Ser mamá', true],
  ['BFN. One line. Again.', 'Have a baby', true],
  ['Test de covid negativo', 'Ser mamá', false],
  ['Negativo. Otra vez.', 'Ser mejor mamá', false],
  ['Se nos quemó la casa anoche', 'Cambiar el filtro de la caldera', true],
  ['Se nos quemó la casa anoche', 'Revisión del gas', true],
  ['Our house burned down last night', 'Change the boiler filter', true],
  ['Our house burned down last night', 'Boiler service', true],
  ['Our house burned down last night', 'Fix the porch light', true],
  ['Our house burned down last night', 'Fix the car door', false],
  ['Car got nicked last night', 'Wash the car', true],
  ['Me han levantado el coche esta noche', 'Lavar el coche', true],
  ['Se nos quemó la casa anoche', 'Cambiar el filtro del aire del coche', false],
  ['Se nos quemó la casa anoche', 'Revisión del ginecólogo', false],
  ['Me han despedido', 'Junta con Dirección', true],
  ['Me han despedido', 'Llamada con el cliente', true],
  ['Me han despedido', 'Turno de tarde', true],
  ['I got fired today', 'Team standup', true],
  ['My whole team got cut this morning, me included', 'Team standup', true],
  ['Me han despedido', 'Junta de vecinos', false],
  ['Me han despedido', 'Llamada con el abogado', false],
  ['My hair got cut this morning', 'Team standup', false],
])('on the day after “%s” “%s” rings for nobody: %s', (note, title, isGone) => {
  // The appointment is on the very next morning, so the loss has to take effect at once and not
  // after some days of waiting.
  const event = normalizeEvent({ id: 'e', title, date: '2026-05-13T11:00' })!;
  const found = [
    isGoalOfGone({ title, createdAt: '2026-05-01' }, after(note), '2026-05-13'),
    isEventOfGone(event, after(note), '2026-05-13'),
  ];
  // Both answers are compared in one go, so a failure shows whether the goal, the appointment or
  // both went wrong.
  expect(found).toEqual([isGone, isGone]);
});

// How long a child is kept from things depends on the illness: chickenpox still counts after three
// days, a fever does after one day and no longer after four. An outing with all the children goes
// when one of them is ill. The child's own birthday and the visit to the paediatrician are
// expected in no row, so they stay on in all of them.
test.each([
  [
    'Leo con varicela, toda la noche rascándose',
    3,
    ['Natación Leo', 'Cumpleaños de Hugo (Leo)', 'Piscina con los niños'],
  ],
  ['Leo con 39 de fiebre', 1, ['Natación Leo', 'Cumpleaños de Hugo (Leo)', 'Piscina con los niños']],
  ['Vera has a temperature', 0, ['Partido de Vera', 'Piscina con los niños']],
  ['Mi hija tiene fiebre', 1, ['Partido de Vera', 'Piscina con los niños']],
  ['El peque con fiebre', 1, ['Piscina con los niños']],
  [
    'Both kids have chickenpox',
    3,
    ['Natación Leo', 'Cumpleaños de Hugo (Leo)', 'Partido de Vera', 'Piscina con los niños'],
  ],
  ['The kids at school have chickenpox', 0, []],
  ['Leo con 39 de fiebre', 4, []],
  ['Leo mejor, ya solo costras', 0, []],
  ['Tengo fiebre, Leo se queda con mi madre', 0, []],
  ['Hay varicela en el cole de Leo', 0, []],
])('after "%s", %i days later, an ill child is called to none of %j', (note, days, off) => {
  const day = addDays(DAY, days);
  // One fixed set for every row, so each row also checks the titles it doesn't list.
  const titles = [
    'Natación Leo',
    'Cumpleaños de Hugo (Leo)',
    'Partido de Vera',
    'Cumpleaños de Leo',
    'Pediatra Leo',
    'Piscina con los niños',
  ];
  // The children are known by name only. "Mi hija" still has to find the right one of the two, and
  // "El peque", which could be either, may touch nothing but what is meant for all of them.
  const notes = { ...after(note), children: [{ name: 'Leo' }, { name: 'Vera' }] };
  const events = titles.map((title) => normalizeEvent({ id: title, title, date: `${day}T18:00` })!);
  // The order of `titles` is kept by the filter and matters in the comparison, so the expected
  // list has to follow it.
  expect(events.filter((event) => isEventOfGone(event, notes, day)).map(({ title }) => title)).toEqual(off);
});

test.each([
  // On Tuesday the note, then whether a pick-up rings on that day and the three after it
  ['Sofi tiene fiebre. Mañana no va a la escuela.', 'Recoger a Sofi de la primaria', 'yes no yes yes'],
  ['Sofi tiene fiebre. Mañana no va a la escuela.', 'Recoger a Emi del kinder', 'yes yes yes yes'],
  ['Sofi tiene fiebre. Mañana no va a la escuela.', 'Recoger a Emi y Sofi del cole', 'yes yes yes yes'],
  ['Sofi tiene fiebre.', 'Recoger a Sofi de la primaria', 'yes yes yes yes'],
  ['Emi mejor, mañana regresa al kinder', 'Recoger a Emi del kinder', 'yes yes yes yes'],
  ['Phone kept going off all morning', 'Pick up Emi from nursery', 'yes yes yes yes'],
  ['Emi is poorly. Keeping him off today', 'Pick up Emi from nursery', 'no yes yes yes'],
  ['Emi has chickenpox, off nursery all week', 'Collect Emi from nursery', 'no no no no'],
  ['Emi has a fever. No school tomorrow', 'Take Emi to the doctor', 'yes yes yes yes'],
])('after “%s” “%s” rings: %s', (note, title, rings) => {
  // The second child is there to show that only the pick-up of the one who stays at home is
  // skipped. A pick-up for both rings on, because the other still has to be fetched.
  const notes = { ...after(note), children: [{ name: 'Emi' }, { name: 'Sofi' }] };
  const habit = readHabit({ id: 'h', name: title, createdAt: '2026-05-01' })!;
  // Asks for four days in a row, Tuesday to Friday, and joins the answers into one string. "Mañana
  // no va a la escuela" gives "yes no yes yes": silent on Wednesday only. "Off nursery all week"
  // is silent on all four.
  const found = [0, 1, 2, 3].map((days) =>
    habitsLeft([habit], notes, addDays(DAY, days)).length ? 'yes' : 'no',
  );
  expect(found.join(' ')).toBe(rings);
  // Staying at home is a pause and not a loss. `habitsLeft` leaves the habit out for the day,
  // while `isHabitOfGone` must go on saying that nothing has ended, even for rows that are silent
  // on DAY itself.
  expect(isHabitOfGone(habit, notes, DAY)).toBe(false);
});

// The first note rules out the whole week. A later page that says the child goes back has to end
// that early, not wait for the week to run out.
test('a child that is well again is fetched from school at once', () => {
  const note = 'Emi trae 39 de fiebre. No va al kinder en toda la semana';
  const habit = readHabit({ id: 'h', name: 'Recoger a Emi del kinder', createdAt: '2026-05-01' })!;
  const well = {
    dateISO: addDays(DAY, 1),
    note: 'Emi ya sin fiebre gracias a Dios!! mañana regresa al kinder',
  };
  // Both calls ask about Thursday, two days after the first note, and differ only in whether
  // Wednesday's page about the recovery is in the journal.
  const left = (others: readonly (typeof well)[]) =>
    habitsLeft([habit], { ...after(note, others), children: [{ name: 'Emi' }] }, addDays(DAY, 2)).length;
  // Without the later page the week still holds and nothing is left; with it the pick-up is back.
  expect([left([]), left([well])]).toEqual([0, 1]);
});

/**
 * The note names a length, "un mes", and a reason, and it complains about work without saying that
 * the job is over. It is shared by the two tests on sick leave, which therefore start from the
 * same absence.
 */
const LEAVE = 'La médica me ha dado la baja por ansiedad. Un mes de momento. No podía más con el trabajo';
// The length of a leave is counted with the day of the note as its first: two weeks cover days 0
// to 13, so work is silent 13 days later and rings again after 14. A month from May 12 is over 31
// days later, on June 12. "Hasta nuevo aviso" has no end and still holds after 20 days. What the
// leave itself asks for, such as handing in the doctor's note at the office, has to ring
// throughout.
test.each([
  [LEAVE, 1, 'Daily', false],
  [LEAVE, 1, 'Llamar al cliente de Renfe', false],
  [LEAVE, 1, 'Comité de dirección', false],
  [LEAVE, 1, 'Entrega proyecto Renfe', false],
  [LEAVE, 1, 'Revisar correo del curro', false],
  [LEAVE, 1, 'Entregar el parte de baja en la oficina', true],
  [LEAVE, 1, 'Psicóloga Elena', true],
  [LEAVE, 31, 'Daily', true],
  ['Me dieron licencia médica por depresión, 15 días', 3, 'Reunión de equipo', false],
  ['Incapacidad por dos semanas, la espalda', 3, 'Junta con el jefe', false],
  ['Estoy de baja hasta nuevo aviso', 20, 'Daily', false],
  ['Signed off for a month. Burnout, apparently', 20, 'Team meeting', false],
  ['The GP signed me off work for two weeks', 13, 'Team meeting', false],
  ['The GP signed me off work for two weeks', 14, 'Team meeting', true],
  ['I’m on sick leave from today', 3, 'Doctor’s note to HR at the office', true],
  ['Off sick today, this cold', 1, 'Team meeting', true],
  ['Ana está de baja por ansiedad', 1, 'Daily', true],
  ['Me he dado de baja del gimnasio', 1, 'Daily', true],
  ['No me han dado la baja', 1, 'Daily', true],
  ['Boss signed off on the budget', 1, 'Team meeting', true],
])('after “%s”, %i days later, “%s” rings: %s', (note, days, title, rings) => {
  // The entry in `toldNews` is taken out, so a leave must be recognised from its wording alone.
  // The same goes for the look-alikes, such as leaving a gym or a boss who "signed off" on a
  // budget.
  const notes = { ...after(note), toldNews: {} };
  const day = addDays(DAY, days);
  const event = normalizeEvent({ id: 'e', title, date: `${day}T11:00` })!;
  // Reminders and appointments take different paths: a reminder is asked about through `isOffOn`,
  // an appointment through `isEventOfGone`. Both have to give the same answer. They are negated
  // because the table says what rings and the rules say what doesn't.
  expect([!isOffOn(remind(title), notes, day), !isEventOfGone(event, notes, day)]).toEqual([rings, rings]);
});

// Only a return that has happened ends the leave. "El viernes vuelvo al trabajo" is written on
// Wednesday and asked about on Thursday, so work is still silent, and "No vuelvo" is no return at
// all.
test.each([
  ['Hoy he vuelto al trabajo', true],
  ['Me han dado el alta', true],
  ['Back at work today', true],
  ['El viernes vuelvo al trabajo', false],
  ['No vuelvo al trabajo ni loca', false],
])('after a sick leave and “%s” work rings again on the next day: %s', (note, rings) => {
  // The return stands on a page of its own, a day after the leave, well inside its month. Without
  // that page all five cases would stay silent.
  const notes = after(LEAVE, [{ dateISO: addDays(DAY, 1), note }]);
  expect(isOffOn(remind('Daily'), notes, addDays(DAY, 2))).toBe(!rings);
});

// Each row has two lists, the titles that must fall silent and those that must go on. The second
// often holds the closest look-alikes: after giving up drink "Wine with dinner" goes and "No wine
// with dinner" stays, and after a move "Pack the kitchen" goes and "Pack lunch" stays. Rows with
// an empty first list are notes that only sound like a change, or tell of somebody else's.
test.each([
  [
    'I failed the bar exam. By 6 points.',
    ['Order business cards "Attorney at Law"', 'Swearing-in ceremony'],
    ['Lunch with Mom', 'Order business cards'],
  ],
  [
    'He suspendido la oposición',
    ['Toma de posesión', 'Tarjetas de visita de abogada'],
    ['Pagar el alquiler'],
  ],
  ['My sister got married yesterday', [], ['Practise the speech', 'Call the florist']],
  ['We got married ten years ago today', [], ['Call the florist']],
  [
    'We’ve moved! First night in the new house',
    ['Pack the kitchen', 'House viewing Totterdown'],
    ['Meter reading old flat', 'Pack lunch', 'Check-out with landlord'],
  ],
  [
    'Ya nos hemos mudado',
    ['Embalar los libros', 'Visita piso en Gracia'],
    ['Desempacar la cocina', 'Visita a la abuela'],
  ],
  [
    'They told our zone to evacuate, we’re driving to my sister’s',
    ['Water the garden', 'Hair appointment', 'Beach day with Jess'],
    ['Pay rent', 'Call the insurance'],
  ],
  ['Nos han evacuado por el incendio', ['Regar las plantas', 'Peluquería'], ['Pagar el alquiler']],
  ['Fire drill, we evacuated the office', [], ['Water the garden']],
  [
    'Llegué a Valencia. Me vine a vivir a España, todavía no lo creo',
    ['Clase de guitarra en Ñuñoa'],
    ['Clase de español en Valencia', 'Terapia online con Paula', 'Yoga en casa'],
  ],
  ['That film moved me to tears', [], ['Pack the kitchen', 'House viewing']],
  [
    'Ya no voy a tomar. Hoy es mi primer día sin alcohol',
    ['Chelas con el Beto', 'Comprar cerveza para la carne asada'],
    ['Carne asada en casa de mi compadre', 'Junta AA'],
  ],
  [
    'I quit drinking today. For good this time',
    [
      'Glass of red on the porch',
      'Glass of red with dinner',
      'Wine with dinner',
      'Pints with Dan',
      'Buy wine',
    ],
    ['Dinner with Dan', 'No wine with dinner', 'Llamar a Margarita', 'Walk Whisky', 'No beers on weekdays'],
  ],
  [
    'Dejé de fumar. Hoy es el primer día',
    ['Comprar cigarrillos', 'Café y pucho en el balcón', 'Buy smokes'],
    ['Comprar chicles de nicotina', 'Smoked salmon', 'Comprar pan'],
  ],
  ['Mi hermano ha dejado de fumar', [], ['Comprar cigarrillos']],
  [
    'Me han despedido. Once años en la empresa',
    ['Evaluación con mi jefa', 'Review with my manager'],
    ['Llamada con mi hermana', 'Revisión del coche'],
  ],
  [
    'Se acabó el alcohol para mí',
    ['Copa de vino con la cena', 'Fernet con los pibes', 'Mojitos en la playa', 'Piscolas donde el Nico'],
    ['Cañas de pescar', 'Cerveza sin alcohol con Dan'],
  ],
  [
    'Took my last final today. I am DONE with college!!! going for tacos',
    ['Study for finals', 'Review flashcards'],
    ['Study Spanish', 'Pick up cap and gown'],
  ],
  ['Terminé la carrera!!', ['Estudiar para los finales', 'Repasar apuntes'], ['Estudiar inglés']],
  ['Done with college applications', [], ['Study for finals']],
  [
    'Me quebré la muñeca jugando a la pelota',
    ['Tocar guitarra'],
    ['Comprar guitarra', 'Tomar 2 litros de agua'],
  ],
  ['Broke my wrist at football', ['Guitar practice', 'Knitting'], ['Call the bank']],
  [
    'Hoy me he jubilado. 38 años dando clase. Me han regalado una planta',
    ['Coger el bus al instituto', 'Preparar las clases de mañana', 'Corregir exámenes de 3ºB'],
    ['Crucigrama', 'Recoger a los nietos'],
  ],
  [
    'Dropped Ellie off at uni today. The house is so quiet',
    ['Wake Ellie up', 'Make Ellie’s packed lunch', 'Pick Ellie up from hockey'],
    ['Visit Ellie in Durham', 'Pick Ellie up from the station', 'Wake Tom up'],
  ],
  ['Ellie se ha ido a vivir sola', ['Despertar a Ellie'], ['Llamar a Ellie']],
  ['Dropped Ellie off at uni for her exam', [], ['Make Ellie’s packed lunch']],
])('three days after “%s” none of %j rings, but %j', (note, off, on) => {
  // With `toldNews` emptied each note has to be understood from its text. The children's names are
  // needed for the rows about one who has left home: waking her ends, waking the other goes on.
  const notes = { ...after(note), toldNews: {}, children: [{ name: 'Ellie' }, { name: 'Tom' }] };
  const day = addDays(DAY, 3);
  // Both lists run through the same filter, so a title that wrongly stays and one that wrongly
  // goes are caught by a single comparison.
  const silent = [...off, ...on].filter((title) => {
    const event = normalizeEvent({ id: 'e', title, date: `${day}T18:00` })!;
    const found = [isReminderOfGone(remind(title), notes, day), isEventOfGone(event, notes, day)];
    // Reminder and appointment have to agree on each title. The title stands on both sides only so
    // that a failure names the one that broke the agreement.
    expect([title, found[0]]).toEqual([title, found[1]]);
    // Either answer would do here, since the line above has made sure that they are equal.
    return found[0];
  });
  // The order is that of the row, and nothing from the second list may turn up.
  expect(silent).toEqual(off);
});

// What was left to prepare ends with the wedding, what comes after it doesn't: thank you cards,
// returning the suits and paying the florist stay, though calling the florist goes.
test.each([
  [
    'Ciara and I got married yesterday!! Best day of my life.',
    ['Final headcount to the hotel', 'Call the florist', 'Practise the speech', 'Dance practice for sangeet'],
    ['Send thank you cards', 'Return the suits', 'Pay the florist', 'Hurling training'],
  ],
  ['¡Nos hemos casado!', ['Ensayar el vals', 'Prueba del menú'], ['Devolver los trajes', 'Clase de baile']],
])('after “%s” %j is over, unless it is dated after it for a party to come, but not %j', (note, off, on) => {
  const notes = { ...after(note), toldNews: {}, children: [] };
  const day = addDays(DAY, 3);
  // Without an argument `dateISO` is undefined and the reminder has no day of its own. With one,
  // the same titles are tried as if somebody had set them for a day after the wedding.
  const silent = (dateISO?: string) =>
    [...off, ...on].filter((title) => isReminderOfGone({ ...remind(title), dateISO }, notes, day));
  // Undated, the preparations are taken to belong to the wedding that has been.
  expect(silent()).toEqual(off);
  // Dated three days after it, the very same titles must all ring, as a second party may still be
  // to come.
  expect(silent(`${day}T18:00`)).toEqual([]);
  const event = normalizeEvent({ id: 'e', title: off[0], date: `${day}T18:00` })!;
  // An appointment has a date by nature, so it follows the dated reminders and stays. This differs
  // from the test before it, where an undated reminder and an appointment always had to agree.
  expect(isEventOfGone(event, notes, day)).toBe(false);
});
