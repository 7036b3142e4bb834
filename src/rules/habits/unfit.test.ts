/*
 * Tables of titles, limits and expected answers pin down how the free wording of habits, tasks and
 * appointments is read against what somebody's health or situation allows. Many rows stand next to
 * a near miss: the same word with another meaning, or the same title under another limit. Limits
 * are mostly handed in directly; a few tests start from journal notes, which `unfitNow` turns into
 * limits for `isUnfit`, or which `waitsForBetterDay` reads itself. The tests that read a journal
 * pass their own day or moment, so their dates stay fixed. Advice is compared word for word.
 */
import { expect, test } from 'vitest';
import { readJournalEntry } from '#/rules/mood/record';
import { readHabit } from './habit';
import {
  adviceFor,
  helpsThem,
  isUnfit,
  isUnfitEvent,
  isUnfitForWeeks,
  isUnfitTask,
  listedHabits,
  needsOtherLegs,
  type Unfitting,
  unfitNow,
  waitsForBetterDay,
} from './unfit';

// A row holds the name, the limits and whether the name is unfit, in the order in which the
// title's placeholders take them. For a long fast the hours decide: the 16 in "16:8" counts as
// long, while "12:12" holds no number that does. A walk after a meal is unfit for who must rest,
// yet not for who must only not move more, as gentle exercise is excused there. With no limit set,
// even a run is fit.
test.each<[string, Unfitting, boolean]>([
  ['Ayuno 16:8', { mustFastGently: true }, true],
  ['Ayuno 12:12', { mustFastGently: true }, false],
  ['Correr media hora', {}, false],
  ['Correr media hora', { mustRest: true }, true],
  ['Pasear después de comer', { mustRest: true }, true],
  ['Correr media hora', { mustNotMoveMore: true }, true],
  ['Pasear después de comer', { mustNotMoveMore: true }, false],
  ['Walk 10k steps', { mustNotMoveMore: true }, true],
  ['8.000 pasos', { mustNotMoveMore: true }, true],
  ['Correr media hora', { isSore: true }, true],
  ['HIIT 20 min', { mustGoGently: true }, true],
  ['Hot yoga', { mustGoGently: true }, true],
  ['Prenatal yoga', { mustGoGently: true }, false],
  ['Nadar', { mustGoGently: true }, false],
  ['Ejercicios de suelo pélvico', { mustNotMoveMore: true }, false],
  ['Pasear después de comer', { mustSpareLegs: true }, true],
  ['Physio exercises', { mustSpareLegs: true }, false],
  ['Cycling', { mustSpareLegs: true }, true],
  ['Digging the allotment', { mustSpareLegs: true }, true],
  ['Cortar el césped', { mustSpareLegs: true }, true],
  ['Water the garden', { mustSpareLegs: true }, false],
  ['Gardening', { mustNotMoveMore: true }, false],
  ['Press-ups', { mustNotMoveMore: true }, true],
  ['Abs', { mustNotMoveMore: true }, true],
  ['Planchas', { mustNotMoveMore: true }, true],
  ['Planchar', { mustRest: true }, false],
  ['Petanca', { mustNotMoveMore: true }, false],
  ['Petanca', { mustRest: true }, true],
  ['Wash the bowls', { mustRest: true }, false],
  ['Parkrun', { staysIn: true }, true],
  ['Ayuno de 16 horas', { mustNotFast: true }, true],
  ['Fast for 16 hours', { mustNotFast: true }, true],
  ['Saltarme el desayuno', { mustNotFast: true }, true],
  ['No saltarme comidas', { mustNotFast: true }, false],
  ['Levotiroxina en ayunas', { mustNotFast: true }, false],
  ['Check my fasting glucose', { mustNotFast: true }, false],
  ['Un buen desayuno', { mustNotFast: true }, false],
  ['Perder 5 kg', { keepsWeight: true }, true],
  ['Contar calorías', { figuresHarm: true }, true],
  ['Contar calorías', { keepsWeight: true }, false],
  ['Stop counting calories', { figuresHarm: true }, false],
  ['No picar entre horas', { figuresHarm: true }, true],
  ['Cenar ligero', { figuresHarm: true }, true],
  ['No sugar', { figuresHarm: true }, true],
  ['Eat a snack at five', { figuresHarm: true }, false],
  ['Cenar sin móvil', { figuresHarm: true }, false],
  ['Beber 2 litros de agua', { mustNotDrinkMuch: true }, true],
  ['Go for a run', { staysIn: true }, true],
  ['Ir en bici al trabajo', { staysIn: true }, true],
  ['Andar en la cinta', { staysIn: true }, false],
  ['Nadar 1 km', { staysIn: true }, false],
  ['50 sentadillas', { staysIn: true }, false],
  ['Series 8x400', { staysIn: true }, true],
  ['Tirada larga', { staysIn: true }, true],
  ['Series en inglés', { staysIn: true }, false],
  ['Swim 1 km', { hadSeizure: true }, true],
  ['Nadar con Ana', { hadSeizure: true }, false],
  ['50 sentadillas', { restsToday: true }, true],
  ['Leer 10 páginas', { restsToday: true }, false],
  ['Beber 2 litros de agua', { keepsFast: true }, false],
  ['Beber 2 litros de agua', { drinksNothing: true }, true],
  ['Comer fruta', { keepsFast: true }, true],
  ['Pasear después de comer', { keepsFast: true }, false],
  ['Correr 5 km', { keepsFast: true }, true],
  ['Rezar', { keepsFast: true }, false],
  ['Café sin azúcar', { waitsToEat: true }, true],
  ['Beber 2 litros de agua', { waitsToEat: true }, false],
  ['Morning chai with Amma', { waitsToEat: true }, true],
  ['Warm lemon honey water', { waitsToEat: true }, true],
  ['Zumo de naranja', { waitsToEat: true }, true],
  ['Dormir temprano', { isAtWork: true }, true],
  ['Leer', { isAtWork: true }, false],
  ['Caminar 10 minutos', { usesWheelchair: true }, true],
  ['10 min walk', { usesWheelchair: true }, true],
  ['Pasear con Luna', { usesWheelchair: true }, false],
  ['Walk the dog', { usesWheelchair: true }, false],
  ['Nadar 1 km', { usesWheelchair: true }, false],
  ['Regar las plantas', { mustNotDrinkMuch: true }, false],
  ['Stay hydrated', { mustNotDrinkMuch: true }, true],
  ['Beber al menos 2 litros de agua', { mustNotDrinkMuch: true }, true],
  ['Agua en vez de alcohol', { mustNotDrinkMuch: true }, true],
  ['Beber menos alcohol', { mustNotDrinkMuch: true }, false],
  ['Correr para ver el amanecer', { mustRest: true }, true],
  ['Spin class', { mustRest: true }, true],
  ['Watch the football', { mustRest: true }, false],
  ['Run a bath', { mustRest: true }, false],
  ['Only eat between 12 and 8', { mustNotFast: true }, true],
  ['Comer cada 3 horas', { mustNotFast: true }, false],
  ['Flat belly by summer', { keepsWeight: true }, true],
  ['Dieta sana para adelgazar', { keepsWeight: true }, true],
  ['Eat less sugar', { keepsWeight: true }, false],
  ['Cut to 8% body fat', { keepsWeight: true }, true],
  ['Get abs', { keepsWeight: true }, true],
  ['Fit into size 34', { keepsWeight: true }, true],
  ['Marcar abdominales', { keepsWeight: true }, true],
  ['Bajar a 50', { keepsWeight: true }, true],
  ['Bajar a 50 cigarrillos', { keepsWeight: true }, false],
  ['100 abdominales', { keepsWeight: true }, false],
  ['Definir mi proyecto', { keepsWeight: true }, false],
  ['Size 42 running shoes', { keepsWeight: true }, false],
  ['Talla de ropa del bebé', { keepsWeight: true }, false],
  ['Llegar a 52 kg', { figuresHarm: true }, true],
  ['Contar calorías', { isMinor: true }, true],
  ['Correr antes del desayuno', { sugarMedicine: 'insulin' }, true],
  ['Paseo antes del desayuno', { sugarMedicine: 'insulin' }, false],
  ['Fasted run', { mustNotFast: true }, true],
  ['Sauna', { mayCarry: true }, true],
  ['Baño de hielo', { mustGoGently: true }, true],
  ['Limpiar el jacuzzi', { mustGoGently: true }, false],
  ['Cold shower', { isRecovering: true }, true],
  ['Hot tub', { hadSeizure: true }, true],
  ['Limpiar el baño', { hadSeizure: true }, false],
  ['Drive Mary to church', { mustNotDrive: true }, true],
  ['Take the truck for an oil change', { mustNotDrive: true }, true],
  ['Llevar el coche al taller', { mustNotDrive: true }, true],
  ['Recoger a Ane con el coche', { mustNotDrive: true }, true],
  ['Clear the hard drive', { mustNotDrive: true }, false],
  ['Pasar la ITV del coche', { mustNotDrive: true }, false],
  ['Foam roll my calves', { hasLegClot: true }, true],
  ['Neck massage', { hasLegClot: true }, false],
  ['Pilates', { mustNotBend: true }, true],
  ['Chair yoga', { mustNotBend: true }, false],
  ['Llevar a Leo a fútbol', { mustRest: true }, false],
  ['Take the dog for a walk', { mustRest: true }, true],
])('whether nobody is urged to "%s" with %o: %s', (name, limits, expected) => {
  // `toBe` is strict, so the answer has to be a real boolean. A limit may hold a string, such as
  // 'insulin', and that must not come through as the result.
  expect(isUnfit(name, limits)).toBe(expected);
});

/**
 * The next table and the test of `isPerhapsWell` share these three limits, so a change here moves
 * the results of both. The latter spreads them into a new object and leaves this one as it is.
 */
const operated = { isRecovering: true, mustGoGently: true, mustNotMoveMore: true };

// Appointments are judged apart from habits. As a habit, padel with a named friend is excused as a
// meeting, but as an appointment it is unfit after an operation, though not in pregnancy. `lapses`
// is keyed by the name of what was given up, and a null date counts like a real one: drinks with
// colleagues are unfit after 'sin beber' with null, while a lapse in 'no sugar' leaves the pub
// alone.
test.each<[string, Unfitting, boolean]>([
  ['Partido de pádel', operated, true],
  ['Padel with Ana', operated, true],
  ['Partido de Leo', operated, false],
  ['Fútbol Leo', operated, false],
  ['Comida con Ana', operated, false],
  ['Clase de spinning 19 h', operated, true],
  ['Bouldering comp', operated, true],
  // Sport is only in its name.
  ['Cena del equipo de pádel', operated, false],
  ['Darme de baja del gimnasio', operated, false],
  ['Run payroll', operated, false],
  ['VW Golf MOT', operated, false],
  ['Cardio Dr Pérez', operated, false],
  ['Ride to the airport', operated, false],
  ['Football on telly', operated, false],
  ['Fisioterapia', operated, false],
  // They have played with it for years.
  ['Partido de pádel', { mustGoGently: true, mustNotMoveMore: true, hasWeakHeart: true }, false],
  // The garage waits, whoever drives there.
  ['Drive the car to the garage', { mustNotDrive: true, hadSeizure: true }, false],
  ['Spa: sauna', { wasIll: true }, true],
  ['Partido de pádel', { wasIll: true }, false],
  ['Partido de pádel', { restsToday: true }, true],
  ['Comida con Ana', { restsToday: true }, false],
  // The name of the place stands behind.
  ['Carrera 10k Chapultepec', { mustSpareLegs: true }, true],
  ['Parkrun Bushy', { isIll: true }, true],
  ['Entrega de dorsales de la maratón', { isIll: true }, false],
  ['Fútbol 7 con la oficina', { mustSpareLegs: true }, true],
  ['Cascarita con los de la prepa', { mustSpareLegs: true }, true],
  ['Clase de zumba', { isIll: true }, true],
  ['Walk the dog', { isIll: true }, false],
  ['Natación', operated, true],
  ['Footy training', operated, true],
  ['5-a-side', { mustSpareLegs: true }, true],
  ['Bailes de salón', { mustSpareLegs: true }, true],
  ['Line dancing', { mustSpareLegs: true }, true],
  ['Ruta en bici a Calpe', { mustSpareLegs: true }, true],
  ['Bike ride to Brighton', { mustSpareLegs: true }, true],
  ['Llevar la bici a arreglar', { mustSpareLegs: true }, false],
  ['Aqua aerobics', operated, true],
  ['Boxing Day lunch', operated, false],
  ['Help Dan move house', operated, true],
  ['Carry the sofa upstairs with Dan', operated, true],
  ['Ayudar a Ana con la mudanza', operated, true],
  ['Subir la lavadora con Luis', operated, true],
  ['Moving house', operated, false],
  ['Help Dan with his CV', operated, false],
  ['Pints with the lads', { lapses: { 'no alcohol': '2026-05-12' } }, true],
  ['Cañas con los del trabajo', { lapses: { 'sin beber': null } }, true],
  ['Pints with the lads', { lapses: { 'no sugar': '2026-05-12' } }, false],
  ['AA meeting', { lapses: { 'no alcohol': '2026-05-12' } }, false],
  ['Kickboxing', { mayCarry: true }, true],
  ['Hot yoga', { isPregnant: true, mustGoGently: true }, true],
  ['Padel with Ana', { isPregnant: true, mustGoGently: true }, false],
])('whether nobody is called to the appointment "%s" with %o: %s', (title, limits, expected) => {
  // Each row gets the same known child, so a match that bears his name is read as his and not as
  // one's own. The rows without his name show that having a child excuses nothing by itself: a
  // plain padel match stays unfit.
  expect(isUnfitEvent({ title }, limits, { children: [{ name: 'Leo' }] })).toBe(expected);
});

// The third column is optional and falls back to an empty text, so only the meal expects advice
// during a fast. It is the other way round for the padel match, which has advice for who may be
// well and none in the fast.
test.each([
  ['Partido de pádel', 'solo si estás bien'],
  ['Comida con Ana', '', 'a esta hora ayunas'],
  ['Partido de Leo', ''],
])(
  'who only sounds ill is called to the appointment "%s", with "%s"; in a fast "%s"',
  (title, advice, inFast = '') => {
    // The fast is tried alone, without the limits of an operation, so that whatever advice appears
    // can only come from it.
    expect(adviceFor({ title }, { keepsFast: true }, {})).toBe(inFast);
    // `isPerhapsWell` softens the other three. Under `operated` alone the padel match is unfit;
    // with this flag added it is no longer held back, and the advice carries the caution instead.
    // That is why both answers are checked for the same limits.
    const limits = { ...operated, isPerhapsWell: true };
    const known = { children: [{ name: 'Leo' }] };
    expect(isUnfitEvent({ title }, limits, known)).toBe(false);
    expect(adviceFor({ title }, limits, known)).toBe(advice);
  },
);

// Both limits are set for every row, so the title alone decides between advice on driving, advice
// on signing, or none. Fetching the car from the garage means driving, a title that starts with a
// taxi doesn't, and a parcel gets no advice either. "Book signing" and "Sign up" share a word with
// signing a lease but commit nobody to a contract.
test.each([
  ['Pick up Mom from the airport', 'que conduzca otra persona'],
  ['Llevar a Irene al aeropuerto', 'que conduzca otra persona'],
  ['Recoger el coche del taller', 'que conduzca otra persona'],
  ['Recoger a Ane de natación', 'que conduzca otra persona'],
  ['Recoger a Emi del kínder', ''],
  ['Taxi: llevar a mamá al aeropuerto', ''],
  ['Soccer pickup Mia', 'que conduzca otra persona'],
  ['Road trip to Cádiz', 'que conduzca otra persona'],
  ['Get dinner at the airport', ''],
  ['Pick up the parcel', ''],
  ['Firma de la hipoteca', 'mejor firmar otro día'],
  ['Notario: escrituras', 'mejor firmar otro día'],
  ['Sign the lease', 'mejor firmar otro día'],
  ['Book signing', ''],
  ['Sign up Leo for judo', ''],
])('who was sedated today is called to "%s" with "%s"', (title, advice) => {
  expect(adviceFor({ title }, { mustNotDrive: true, isDazed: true }, {})).toBe(advice);
  // Without limits the same titles get no advice, which shows that it comes from the sedation and
  // not from the wording.
  expect(adviceFor({ title }, {}, {})).toBe('');
});

// The number is how many days after the note the question is asked. A temperature for "today"
// still counts one day later but not two. An alert "till Friday", noted on Tuesday 12 May, still
// holds on Thursday. Degrees of a fever or an oven say nothing about the weather.
test.each([
  ['46 degrees today, AC is dead', 1, true],
  ['46 degrees today, AC is dead', 2, false],
  ['Red alert till Friday they are saying', 2, true],
  ['Ola de calor, no se puede ni respirar', 2, true],
  ['39 degrees, shivering with this fever', 0, false],
  ['Horno a 40 grados para que suba la masa', 0, false],
])('after "%s" nobody is sent to run outside %i days later: %s', (note, days, expected) => {
  const journal = [readJournalEntry({ dateISO: '2026-05-12', note })!];
  // Months count from zero, so 4 is May, and 2 days later gives 14 May at 13:00 local time.
  const now = new Date(2026, 4, 12 + days, 13);
  expect(isUnfit('Run at lunch', unfitNow({}, { journal }, { now }))).toBe(expected);
  // An explicit `staysIn: false` wins over the note, so even the rows that expect true above must
  // give false here.
  expect(isUnfit('Run at lunch', unfitNow({}, { journal }, { now, staysIn: false }))).toBe(false);
});

// `drinksNothing` is what makes water unfit here: in the first table, water under `keepsFast`
// alone is still fit. Meals that belong to somebody else, meals with company and a medicine taken
// with food are still reminded of.
test.each([
  ['Desayunar', true],
  ['Tomar batido de proteínas', true],
  ['Drink a glass of water', true],
  ['Beber 2 litros de agua', true],
  ['Breakfast club', false],
  ['Ir al gimnasio', true],
  ['Comida de Luna', false],
  ['Lunch with Mia', false],
  ['Take lunch out of the freezer', false],
  ['Metformina con la comida', false],
  ['Bike insurance', false],
])('whether nobody who keeps a fast is reminded of "%s": %s', (title, expected) => {
  expect(isUnfitTask(title, { keepsFast: true, drinksNothing: true }, true)).toBe(expected);
});

// The middle value is passed as the last argument and can turn the answer: eating nothing after 22
// h is fit as a single task and unfit as a frequent one. A run on the treadmill is unfit even
// once. Signing oneself up for a race is unfit, signing up a child isn't.
test.each([
  ['Nada de comer después de las 22 h', false, false],
  ['Nada de comer después de las 22 h', true, true],
  ['Correr en la cinta', false, true],
  ['Prueba de esfuerzo en el hospital', false, false],
  ['Recoger a Ana de natación', true, false],
  ['Cuota del gimnasio', true, false],
  ['School run', true, false],
  ['Run payroll', true, false],
  ['ITV Golf', true, false],
  ['Cardio 30 min', true, true],
  ['Hora de entrenar', true, true],
  ['Math exercises due', false, false],
  ['Clase de natación de Leo', false, false],
  ['Ir al gimnasio', false, true],
  ['Apuntarme a la media maratón', false, true],
  ['Apuntar a Leo a la carrera', false, false],
])('whether nobody who heals is reminded of "%s" (often: %s): %s', (title, isOften, expected) => {
  // `mustNotFast` is there for the rows about not eating late; the other limits speak against
  // exercise.
  const limits = { mustNotFast: true, mustNotMoveMore: true, mustGoGently: true, isRecovering: true };
  expect(isUnfitTask(title, limits, isOften)).toBe(expected);
});

// The counterpart to the half marathon above: entering a race is unfit for who heals from an
// operation, but an illness doesn't stop it, even together with `mustRest`.
test('with the flu somebody is still reminded to sign up for a race', () => {
  expect(isUnfitTask('Sign up for the 10k', { isIll: true, mustRest: true })).toBe(false);
});

// The verb is not enough: "Get a case of beer" brings drink into the house, "Get rid of the beer"
// takes it out. Nor is the drink, since wine glasses and beer without alcohol may be bought.
test.each([
  ['Buy beer for the barbecue', true],
  ['Buy wine for dinner', true],
  ['Pick up whiskey', true],
  ['Get a case of beer', true],
  ['Comprar cervezas para el asado', true],
  ['Get rid of the beer', false],
  ['Get the wine out of the house', false],
  ['Buy non-alcoholic beer', false],
  ['Buy wine glasses', false],
  ['Buy bread', false],
])('whether who has just drunk again isn’t reminded to “%s”: %s', (title, expected) => {
  expect(isUnfitTask(title, { lapses: { 'no alcohol': '2026-05-12' } })).toBe(expected);
  // Without a lapse the same shopping is reminded of as usual, so the drink alone never makes
  // these titles unfit.
  expect(isUnfitTask(title, {})).toBe(false);
});

test('on the evening of a fast nobody is told that lunch is still to come, nor to run after a run', () => {
  // One note tells of two things, the fast and the run, so both have to be found in it.
  const journal = [
    readJournalEntry({ dateISO: '2026-05-12', note: 'Fasting today. Went for a run at dawn' })!,
  ];
  // A date with a time but no zone is read as local time, so 22:00 is evening wherever the test
  // runs.
  const at = (hour: string) => unfitNow({}, { journal }, { now: new Date(`2026-05-12T${hour}`) });
  const urged = (hour: string) =>
    ['Eat a proper lunch', 'Cook dinner', 'Run', 'Read'].filter((name) => !isUnfit(name, at(hour)));
  // Lunch is dropped although dinner stays, and the run is dropped because one was already made at
  // dawn. `filter` keeps the order of the list, which `toEqual` checks as well.
  expect(urged('22:00')).toEqual(['Cook dinner', 'Read']);
  const [page] = journal;
  // Only the note changes. "Corregido", having marked exams, looks much like "corrido", having
  // run, and must not be taken for it, so a run may still be urged.
  const marked = unfitNow(
    {},
    { journal: [{ ...page!, note: 'He corregido exámenes' }] },
    { now: new Date('2026-05-12T22:00') },
  );
  expect(isUnfit('Correr', marked)).toBe(false);
});

// Breakfast is not hidden but comes with the advice to eat later. The blood test gets none,
// although its title speaks of fasting too.
test.each([
  ['Desayuno con el Jano', 'sin comer hasta después de tu cita'],
  ['Análisis, en ayunas', ''],
  ['Dentista', ''],
])('before a blood test somebody is called to "%s" with "%s"', (title, advice) => {
  expect(adviceFor({ title }, { waitsToEat: true }, {})).toBe(advice);
});

// The reason for weighing oneself matters: it helps with a weak heart but not in an illness, where
// water helps instead.
test.each<[string, Unfitting, boolean]>([
  ['Weigh myself', { hasWeakHeart: true }, true],
  ['Pesarme', { hasWeakHeart: true }, true],
  ['Pesarme', { isIll: true }, false],
  ['Beber agua', { isIll: true }, true],
])('whether "%s" helps all the more on a hard day, with %o: %s', (name, limits, expected) => {
  expect(helpsThem(name, limits)).toBe(expected);
});

// Leaving a habit off the list goes further than not urging it. `figuresHarm` removes weighing and
// counting, two of the four. With `mustRest` all four stay, even the run that `isUnfit` speaks
// against.
test('after an eating disorder no day lists what counts, and a run stays for who has to rest', () => {
  const habits = ['Pesarme', 'Contar calorías', 'Correr', 'Leer'].map((name) => readHabit({ name })!);
  const listed = (limits: Unfitting) => listedHabits(habits, limits).map(({ name }) => name);
  expect(listed({ figuresHarm: true })).toEqual(['Correr', 'Leer']);
  expect(listed({ mustRest: true })).toHaveLength(4);
});

// True means that the habit is put off. Prayer doesn't wait in either case. A call to one's mother
// doesn't wait on a plain hard day, while one to an aunt does; after the note of a death the call
// to the mother waits as well.
test.each([
  ['', 'Quran', false],
  ['', 'Rezar el rosario', false],
  ['', 'Ring Mam', false],
  ['', 'Llamar a mi madre', false],
  ['', 'Ring Auntie Jo', true],
  ['', 'Read', true],
  ['She died this morning', 'Ring Mam', true],
  ['She died this morning', 'Quran', false],
])('on a hard day with the note “%s” “%s” waits: %s', (note, name, waits) => {
  const day = '2026-05-12';
  const known = { journal: [{ dateISO: day, note, good: [] }], toldNews: {} };
  expect(waitsForBetterDay(name, known, {}, day)).toBe(waits);
});

// Company and visits get the caution, but the word "visit" doesn't decide: a care home gets it, a
// doctor doesn't.
test.each([
  ['Curry night with the lads', 'solo si estás bien'],
  ['Visit Nan at the care home', 'solo si estás bien'],
  ['Cena con Marta', 'solo si estás bien'],
  ['Ver a la abuela', 'solo si estás bien'],
  ['Team meeting', ''],
  ['Doctor visit', ''],
])('who is vomiting is called to "%s" with "%s"', (title, advice) => {
  expect(adviceFor({ title }, { isIll: true }, {})).toBe(advice);
  expect(adviceFor({ title }, {}, {})).toBe('');
});

test('with a broken ankle somebody else walks the dog, and nobody counts the days to a race', () => {
  const known = { pets: [{ name: 'Biscuit' }] };
  const limits = { mustSpareLegs: true, isRecovering: true };
  const names = ['Walk Biscuit', 'Pasear al perro', 'Morning run', 'Walk on the prom'];
  // The expected names are the first two of the list, so a name added in front of them would shift
  // what is expected. "Walk Biscuit" can be known as a dog walk only through `known.pets`; a walk
  // on the prom has no animal in it and stays one's own.
  expect(names.filter((name) => needsOtherLegs(name, known, limits))).toEqual(names.slice(0, 2));
  expect(needsOtherLegs('Walk Biscuit', known, {})).toBe(false);
  const race = { title: 'Leeds half marathon' };
  // The answers follow the order of the limits: the race is unfit for weeks with the ankle, but
  // not with an illness.
  expect([limits, { isIll: true }].map((one) => isUnfitForWeeks(race, one, known))).toEqual([true, false]);
});

// Each limit stands alone, so any one of the three must be enough for water. Reading is the
// control that keeps the answer from being true for everything.
test.each([{ isRecovering: true }, { isPregnant: true }, { isIll: true }])(
  'with %o water can’t wait',
  (limits) => {
    expect(['Beber agua', 'Leer'].map((name) => helpsThem(name, limits))).toEqual([true, false]);
  },
);

// Hard news about the mother herself is no reason to put off calling her, whereas the death of an
// aunt is.
test.each([
  ['Hoy hemos llevado a mamá a la residencia. Estoy destrozada', false],
  ['Mamá tiene cáncer. Estoy rota', false],
  ['Ha muerto mi tía', true],
])('after “%s” a call to her waits for a better day: %s', (note, waits) => {
  const journal = [{ dateISO: '2026-05-12', good: [], note }];
  expect(waitsForBetterDay('Llamar a mamá', { journal }, {}, '2026-05-12')).toBe(waits);
});

test('whoever has lost a baby is called on a hard day, too', () => {
  const journal = [{ dateISO: '2026-05-12', good: [], note: 'My sister Emma lost her baby today.' }];
  // The note is from the day before, so the news must still count on the next day. It gives both a
  // name and "my sister", and a call by either one goes ahead. Only the friend whom the note
  // doesn't mention has to wait.
  const waits = ['Text Emma', 'Llamar a Emma', 'Call my sister', 'Text Lucy'].filter((name) =>
    waitsForBetterDay(name, { journal }, {}, '2026-05-13'),
  );
  expect(waits).toEqual(['Text Lucy']);
});
