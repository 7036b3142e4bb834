/*
 * Runs a table of everyday requests through the tool executor, each against a freshly filled app
 * and a fixed clock. A row's arguments are first summarized in Spanish and in English, then run
 * once, and the app's collections are compared with the expected parts. The order matters: cards
 * describe the state before the change, such as the old target being replaced. The starting
 * records are chosen with near-duplicates and gaps, so that rows also test which record is picked
 * and what is filled in when an argument is left out.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { setClockPref } from '#/i18n/time';
import { readMealPlan } from '#/rules/meals/eaten';
import { saveMedication } from '../actions/medication';
import { addTrip } from '../actions/travel';
import { addVehicle } from '../actions/vehicles';
import type { CollectionName } from '../collections';
import { newApp } from '../newApp.fixture';
import { buildExecutor } from './executor';

// What somebody says on an ordinary day, as an AI hands it over: the card says what is then stored, in both languages.

beforeEach(() => {
  // Today is Tuesday, May 12, 2026, at 10:00 local time, and relative days are worked out from it:
  // "ayer" is the 11th, "domingo" for a past visit the 10th, "viernes" for a task the 15th. The
  // fasting row expects 08:00Z for this moment, so the expected values hold in a time zone two
  // hours ahead of UTC. Only Date is faked, which leaves real timers to any awaited work.
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 10), toFake: ['Date'] });
  // The cards spell times like 17:00 in both languages, so the clock style must not depend on the
  // language or the machine.
  setClockPref('24h');
});
afterEach(() => {
  // The test body ends with English switched on, and the language is module-wide state, so it is
  // put back for whatever runs next.
  changeLang('es');
  setClockPref('auto');
});

/**
 * Builds the starting state that the rows rely on. Names, order and amounts here are part of the
 * expected results: changing one, or adding a second vehicle, trip or project, can alter which
 * record a row finds.
 */
function ordinaryLife() {
  const { state: app } = newApp();
  const event = { category: 'activity' as const, location: '', notes: '' };
  // The dentist has both a day and an hour so that rescheduling can change one and keep the other:
  // "sábado" gives the 16th still at 17:00, "18:30" stays on the 14th, and a date written as
  // midnight counts as a day alone, keeping 17:00. The dinner is later today, which the rows for
  // completing and for putting off need.
  app.setAgenda([
    { ...event, id: 'd', title: 'Dentista', date: '2026-05-14T17:00' },
    { ...event, id: 'c', title: 'Cena con Ana', date: '2026-05-12T21:00' },
  ]);
  // The longer name comes first on purpose for the lookup: "leer" has to reach the habit "Leer"
  // and not stop at "Leer el correo", which also contains the word. The "as never" lets these
  // short records past the type check.
  app.setHabits([
    { id: 'r', name: 'Leer el correo', dates: [] },
    { id: 'h', name: 'Leer', dates: [] },
  ] as never);
  // There is no target field, so the 12 can only come from the title: 6 books reached gives 6 /
  // 12, or 50 %, replacing the 25 set here.
  app.setGoals([{ id: 'g', title: 'Leer 12 libros', done: false, progress: 25 }]);
  // Only the currency and the setup flag are replaced; the rest of the new app's budget stays. The
  // euro signs in the cards depend on this currency.
  app.setBudget((budget) => ({ ...budget, currency: 'EUR', setup: true }));
  const monthly = { cadence: 'monthly', lastUsedISO: null };
  // Again the longer name stands first. Paying "Spotify" must book 11 and not the 18 of "Spotify
  // Familia", even though that one comes earlier in the list and its anchor day is already past.
  app.setSubscriptions([
    { ...monthly, id: 'f', name: 'Spotify Familia', amount: 18, anchorISO: '2026-05-11' },
    { ...monthly, id: 's', name: 'Spotify', amount: 11, anchorISO: '2026-05-12' },
  ]);
  const debt = { aprPct: 20, minPayment: 30, dueDay: null, payments: [] };
  // An extra payment of 100 takes the balance from 900 to 800. The row asks for "la Visa", so the
  // article must not spoil the match.
  app.setDebts([{ ...debt, id: 'v', name: 'Visa', balance: 900 }]);
  const goal = { kind: 'fund', deadlineISO: null, monthlyContribution: 0, downPaymentPct: null } as const;
  // One goal is fully saved and one is not, and the same tool treats them differently. Asking for
  // "Vacaciones" again creates a second goal with 0 saved, as the old one is at 900 of 900, while
  // asking for "bici" changes the existing target from 500 to 700 and keeps the 100 saved.
  app.setFinanceGoals([
    { ...goal, id: 'old', title: 'Vacaciones', target: 900, saved: 900 },
    { ...goal, id: 'b', title: 'Bici', target: 500, saved: 100 },
  ]);
  // As the sole vehicle, it is the one a reminder goes to when none is named. The odometer lies
  // between the two readings used: an oil change at 78,500 km in the past and brakes due at 95,000
  // km.
  addVehicle(app, { id: 'clio', name: 'Clio', odometer: { value: 80_000, unit: 'km', updatedAt: null } });
  // The trip starts on June 1, so a stop on June 2 is stored as day 2, counting from 1. The stop's
  // row names no trip and expects a single itinerary item.
  addTrip(app, { id: 'roma', dest: 'Roma', startISO: '2026-06-01', endISO: '2026-06-05' });
  // The task row names no project, so its task lands in this one.
  app.setProjects([{ id: 'web', name: 'Web', status: 'active', tasks: [] }]);
  // The assignment row passes "historia" as the course id; what must be stored is the real id,
  // "his".
  app.setCourses([{ id: 'his', name: 'Historia', credits: 6, schedule: [] }]);
  const workout = { type: 'gym', duration: 60 };
  // Rows that change only the duration expect the focus and the exercises to survive. Tuesday is
  // today, so its change to 30 minutes is also stored with onlyOn set to 2026-05-12, while
  // Monday's 45 minutes apply to each week.
  app.setExercise({
    lun: { ...workout, focus: 'Pecho', exercises: 'Press banca 3x10' },
    mar: { ...workout, focus: 'Pierna', exercises: 'Sentadilla 3x10' },
  });
  // "Leonor" is saved before "Leo", whose name is the start of hers, so "Dalsy de Leo" must not
  // settle for the first partial match. The lowercased name serves as id and reappears in the
  // taken log's key, "leo:2026-05-12:09:00".
  for (const name of ['Leonor', 'Leo'])
    saveMedication(app, name.toLowerCase(), { name: `Dalsy ${name}`, times: [{ hour: 9, minute: 0 }] });
  // Only Tuesday's lunch is planned. That leaves dinner free to be added, gives the replacing row
  // a dish to name in its card, and lets "ya he comido" find what was eaten. The "!" states that
  // this plan is readable.
  app.setMeals(readMealPlan({ mar: { lunch: 'Lentejas' } })!);
  app.setShopping([{ id: 'pan', name: 'Pan', qty: null, unit: null, done: false }] as never);
  // A log and not a money book: the visit row sends an amount of 0, which a log accepts because
  // only a non-zero amount is refused. The row also gives the book's name where an id is asked
  // for.
  app.setRegistros([{ id: 'r', name: 'Visitas', type: 'log', entries: [] }] as never);
  return app;
}

/**
 * The phrase in "said" only titles the test and is never parsed; "told" is what goes into the
 * executor. The card pair must stay in the order Spanish, English, since it is compared by
 * position.
 */
type Row = {
  said: string;
  tool: string;
  told: Record<string, unknown>;
  card: readonly [es: string, en: string];
  /** A part of the collection, or of one of its records. */
  stored: Partial<Record<CollectionName, Record<string, unknown>>>;
};

/**
 * Several rows pin down conversions. 154 lb is stored as 69.85 kg and shown as 69.9; 12 st 4 is
 * 172 lb, stored as 78.02 and shown as 78. At 250 ml a glass, 500 ml makes 2 glasses and 2 litres
 * make 8, and taking 500 ml from a day without water leaves 0. For repeats, a series asked from
 * Wednesday the 13th but held on Tuesdays and Thursdays starts on the 14th, with weekdays 2 and 4
 * counted from Monday as 1, and its end date runs until 23:59.
 */
const ROWS: Row[] = [
  {
    said: 'Yoga todos los miércoles a las 7, en el Gimnasio Sol',
    tool: 'agenda.addEvent',
    told: {
      title: 'Yoga',
      date: '2026-05-13T19:00',
      repeat: 'weekly',
      location: 'Gimnasio Sol',
      durationMin: '1 hora',
    },
    card: [
      'Yoga · Mañana · 19:00 · 1 h · cada miércoles · Gimnasio Sol',
      'Yoga · Tomorrow · 19:00 · 1 h · every Wednesday · Gimnasio Sol',
    ],
    stored: {
      agenda: {
        title: 'Yoga',
        date: '2026-05-13T19:00',
        durationMin: 60,
        location: 'Gimnasio Sol',
        recur: { freq: 'weekly', interval: 1 },
      },
    },
  },
  {
    said: 'Inglés los martes y jueves hasta junio',
    tool: 'agenda.addEvent',
    told: { title: 'Inglés', date: '2026-05-13T18:00', weekdays: 'martes y jueves', until: '2026-06-30' },
    card: [
      'Inglés · Jueves 14 · 18:00 · los martes y jueves hasta el 30 de junio',
      'Inglés · Thursday, May 14 · 18:00 · every Tuesday and Thursday until June 30',
    ],
    stored: {
      agenda: {
        title: 'Inglés',
        date: '2026-05-14T18:00',
        recur: { freq: 'weekly', interval: 1, byweekday: [2, 4], until: '2026-06-30T23:59' },
      },
    },
  },
  {
    said: 'Cena con mi hermana el sábado',
    tool: 'agenda.addEvent',
    told: { title: 'Cena con mi hermana', date: '2026-05-16' },
    card: ['Cena con mi hermana · Sábado 16 · 21:00', 'Cena con mi hermana · Saturday, May 16 · 21:00'],
    stored: { agenda: { title: 'Cena con mi hermana', date: '2026-05-16T21:00', placedBy: 'app' } },
  },
  {
    said: 'El dentista, mejor el sábado',
    tool: 'agenda.reschedule',
    told: { title: 'dentista', date: 'sábado' },
    card: [
      'Dentista (Jueves 14): pasa a Sábado 16 · 17:00',
      'Dentista (Thursday, May 14): moves to Saturday, May 16 · 17:00',
    ],
    stored: { agenda: { id: 'd', date: '2026-05-16T17:00' } },
  },
  {
    said: 'El dentista, mejor a las 18:30',
    tool: 'agenda.reschedule',
    told: { title: 'dentista', date: '18:30' },
    card: [
      'Dentista (Jueves 14): pasa a Jueves 14 · 18:30',
      'Dentista (Thursday, May 14): moves to Thursday, May 14 · 18:30',
    ],
    stored: { agenda: { id: 'd', date: '2026-05-14T18:30' } },
  },
  {
    said: 'El dentista, mejor el viernes',
    tool: 'agenda.reschedule',
    // An AI may write a day as its midnight.
    told: { title: 'dentista', date: '2026-05-15T00:00:00' },
    card: [
      'Dentista (Jueves 14): pasa a Viernes 15 · 17:00',
      'Dentista (Thursday, May 14): moves to Friday, May 15 · 17:00',
    ],
    stored: { agenda: { id: 'd', date: '2026-05-15T17:00' } },
  },
  {
    said: 'Brindis el sábado a las doce de la noche',
    tool: 'agenda.addEvent',
    told: { title: 'Brindis', date: '2026-05-16', time: '00:00' },
    card: ['Brindis · Sábado 16 · 00:00', 'Brindis · Saturday, May 16 · 00:00'],
    stored: { agenda: { title: 'Brindis', date: '2026-05-16T00:00' } },
  },
  {
    said: 'Ya he cenado con Ana',
    tool: 'agenda.complete',
    told: { title: 'cena con Ana' },
    card: ['Hecho: Cena con Ana · Hoy · 21:00', 'Done: Cena con Ana · Today · 21:00'],
    stored: { agenda: { id: 'c', completedToday: '2026-05-12' } },
  },
  {
    said: 'Hoy no puedo más',
    tool: 'agenda.rebalance',
    told: {},
    card: ['Dejar para otro día: Cena con Ana', 'Leave for another day: Cena con Ana'],
    stored: { agenda: { id: 'c', deferred: true } },
  },
  {
    said: 'Quiero meditar lunes y miércoles',
    tool: 'habits.add',
    told: { name: 'Meditar', weekdays: ['lun', 'miércoles'], remindAt: '21:00' },
    card: [
      'Crear el hábito “Meditar” · lun, mié · aviso a las 21:00',
      'Create the habit “Meditar” · Mon, Wed · reminder at 21:00',
    ],
    stored: { habits: { name: 'Meditar', recurrence: 'weekly', days: [1, 3], remindAt: '21:00' } },
  },
  {
    said: 'He leído',
    tool: 'habits.markDone',
    told: { name: 'leer' },
    card: ['Marcar “Leer”', 'Tick off “Leer”'],
    stored: { habits: { id: 'h', dates: ['2026-05-12'] } },
  },
  {
    said: 'Quiero leer 12 libros este año',
    tool: 'goals.add',
    told: { title: 'Leer más', target: 12, unit: 'libros', deadline: '2026-12-31' },
    card: [
      'Crear la meta “Leer más” · 0 / 12 libros · Jueves 31 de diciembre',
      'Create the goal “Leer más” · 0 / 12 libros · Thursday, December 31',
    ],
    stored: { goals: { title: 'Leer más', target: 12, unit: 'libros', deadline: '2026-12-31' } },
  },
  {
    said: 'He leído 6 libros',
    tool: 'goals.updateProgress',
    told: { title: 'libros', reached: 6 },
    card: ['“Leer 12 libros” al 50 %', '“Leer 12 libros” at 50%'],
    stored: { goals: { id: 'g', progress: 50 } },
  },
  {
    said: 'He leído los 12 libros',
    tool: 'goals.complete',
    told: { title: 'leer 12 libros' },
    card: ['Meta lograda: “Leer 12 libros”', 'Goal achieved: “Leer 12 libros”'],
    stored: { goals: { id: 'g', done: true } },
  },
  {
    said: 'Crema cada noche',
    tool: 'selfcare.add',
    told: { name: 'Crema', routine: 'night' },
    card: ['Crema · La cara, de noche', 'Crema · Face, nights'],
    stored: { selfcare: { name: 'Crema', routine: 'face_night' } },
  },
  {
    said: 'Hoy estoy bien',
    tool: 'mood.log',
    told: { score: '4', note: 'Vi a Ana' },
    card: ['Ánimo de hoy: 4 de 5 · Vi a Ana', 'Today’s mood: 4 of 5 · Vi a Ana'],
    stored: { mood: { score: 4, note: 'Vi a Ana' } },
  },
  {
    said: 'Escribe en mi diario de ayer',
    tool: 'journal.add',
    told: { note: 'Vi a Ana', date: 'ayer' },
    card: ['En el diario: “Vi a Ana” · Ayer', 'In the journal: “Vi a Ana” · Yesterday'],
    stored: { journal: { dateISO: '2026-05-11', note: 'Vi a Ana' } },
  },
  {
    said: 'He dormido bien, siete horas y media',
    tool: 'sleep.log',
    told: { hours: '7:30', quality: 4 },
    card: ['Anoche dormiste 7,5 h · Calidad: buena', 'You slept 7.5 h last night · Quality: good'],
    stored: { sleep: { hours: 7.5, quality: 4 } },
  },
  {
    said: 'Peso 154 libras',
    tool: 'body.logWeight',
    told: { kg: '154 lb' },
    card: ['Peso de hoy: 69,9 kg', 'Today’s weight: 69.9 kg'],
    stored: { body: { weightLog: [{ kg: 69.85 }] } },
  },
  {
    said: 'I weigh 12 st 4',
    tool: 'body.logWeight',
    told: { kg: '12 st 4' },
    card: ['Peso de hoy: 78 kg', 'Today’s weight: 78 kg'],
    stored: { body: { weightLog: [{ kg: 78.02 }] } },
  },
  {
    said: 'Me vino la regla el lunes',
    tool: 'cycle.logPeriod',
    told: { date: 'el lunes' },
    card: ['Empezó la regla · Ayer', 'Period started · Yesterday'],
    stored: { cycle: { periods: [{ startISO: '2026-05-11' }] } },
  },
  {
    said: 'Leo ya ha tomado su Dalsy',
    tool: 'meds.markTaken',
    told: { name: 'Dalsy de Leo' },
    card: ['Tomado: Dalsy Leo · 09:00', 'Taken: Dalsy Leo · 09:00'],
    stored: { meds: { id: 'leo', takenLog: { 'leo:2026-05-12:09:00': true } } },
  },
  {
    said: 'Ibuprofeno cada ocho horas',
    tool: 'meds.add',
    told: { name: 'Ibuprofeno', dose: '400 mg', everyHours: '8 horas' },
    card: [
      'Añadir la medicina “Ibuprofeno” · 400 mg · cada 8 horas · 08:00, 16:00, 00:00',
      'Add the medicine “Ibuprofeno” · 400 mg · every 8 hours · 08:00, 16:00, 00:00',
    ],
    stored: { meds: { name: 'Ibuprofeno', dose: '400 mg', everyHours: 8 } },
  },
  {
    said: 'He bebido medio litro',
    tool: 'water.logGlass',
    told: { glasses: '500 ml' },
    card: ['Apuntar 2 vasos de agua · 500 ml', 'Log 2 glasses of water · 500 ml'],
    stored: { water: { '2026-05-12': 2 } },
  },
  {
    said: 'Quita medio litro de agua',
    tool: 'water.logGlass',
    told: { ml: -500 },
    card: ['Quitar 2 vasos de agua · 500 ml', 'Take 2 glasses of water away · 500 ml'],
    stored: { water: { '2026-05-12': 0 } },
  },
  {
    said: 'Quiero beber dos litros al día',
    tool: 'water.setGoal',
    told: { ml: '2 litros' },
    card: ['Meta de agua: 8 vasos al día', 'Water goal: 8 glasses a day'],
    stored: { water: { __goal: 8 } },
  },
  {
    said: 'Gasté 20 el lunes',
    tool: 'budget.addExpense',
    told: { amount: '20 euros', note: 'gasolina', date: 'lunes' },
    card: ['Gasto de 20 € · gasolina · Ayer', 'Expense of €20 · gasolina · Yesterday'],
    stored: { budget: { expenses: [{ amount: 20, note: 'gasolina', date: '2026-05-11T10:00:00.000Z' }] } },
  },
  {
    said: '300 al mes en comida',
    tool: 'budget.setLimit',
    told: { category: 'comida', limit: 300 },
    card: ['Límite de Comida: 300 €', 'Food limit: €300'],
    stored: { budget: { categories: [{ key: 'comida', limit: 300 }] } },
  },
  {
    said: 'Gano 2.100',
    tool: 'money.setBudget',
    told: { income: '2.100 €' },
    card: ['Ingreso al mes: 2100 €', 'Monthly income: €2,100'],
    stored: { budget: { income: 2100 } },
  },
  {
    said: 'He pagado Spotify',
    tool: 'money.markPaid',
    told: { name: 'Spotify' },
    card: ['Pagado: Spotify · 11 € · Hoy', 'Paid: Spotify · €11 · Today'],
    stored: { budget: { expenses: [{ amount: 11, note: 'Spotify' }] } },
  },
  {
    said: '100 más para la Visa',
    tool: 'money.payExtraDebt',
    told: { amount: 100, name: 'la Visa' },
    card: ['100 € extra a Visa', '€100 extra to Visa'],
    stored: { debts: { id: 'v', balance: 800 } },
  },
  {
    said: 'Ahorro otra vez para las vacaciones',
    tool: 'money.addGoal',
    told: { title: 'Vacaciones', target: 1000, deadlineISO: '2026-08-01', monthlyContribution: 300 },
    card: [
      'Ahorrar para “Vacaciones” · 1000 € · Sábado 1 de agosto · 300 € al mes',
      'Save for “Vacaciones” · €1,000 · Saturday, August 1 · €300 a month',
    ],
    stored: {
      financeGoals: {
        title: 'Vacaciones',
        target: 1000,
        saved: 0,
        deadlineISO: '2026-08-01',
        monthlyContribution: 300,
      },
    },
  },
  {
    said: 'Para la bici quiero 700',
    tool: 'money.addGoal',
    told: { title: 'bici', target: 700 },
    card: ['Ahorrar para “Bici” · 700 € (en vez de 500 €)', 'Save for “Bici” · €700 (instead of €500)'],
    stored: { financeGoals: { id: 'b', target: 700, saved: 100 } },
  },
  {
    said: 'Me voy a París, sin prisas y en silla de ruedas',
    tool: 'travel.createTrip',
    told: {
      dest: 'París',
      startISO: '2026-07-01',
      endISO: '2026-07-05',
      pace: 'relaxed',
      mobility: 'silla de ruedas',
      itinerary: ['Louvre'],
      hotels: ['Ibis'],
      interests: ['Museos'],
      travelers: '2 adultos',
    },
    card: [
      'Crear el viaje a París · Miércoles 1 de julio · hasta el domingo 5 de julio · 2 personas · Tranquilo · Louvre · Ibis · Museos · silla de ruedas',
      'Create the trip to París · Wednesday, July 1 · until Sunday, July 5 · 2 people · Relaxed · Louvre · Ibis · Museums · silla de ruedas',
    ],
    stored: {
      trips: {
        dest: 'París',
        endISO: '2026-07-05',
        pace: 'relaxed',
        notes: 'silla de ruedas',
        interests: ['museums'],
        travelers: 2,
      },
    },
  },
  {
    said: 'El Coliseo, el segundo día',
    tool: 'travel.addStop',
    told: { place: 'Coliseo', dayISO: '2026-06-02' },
    card: ['Coliseo · Roma · Martes 2 de junio', 'Coliseo · Roma · Tuesday, June 2'],
    stored: { trips: { id: 'roma', itinerary: [{ title: 'Coliseo', day: 2 }] } },
  },
  {
    said: 'Cambié el aceite en marzo',
    tool: 'garage.logMaintenance',
    told: { type: 'oil', vehicleId: 'Clio', date: '2026-03-10', odo: '78.500', cost: '90 €' },
    card: [
      'Aceite · Clio · 78.500 km · 90 € · Martes 10 de marzo',
      'Oil · Clio · 78,500 km · €90 · Tuesday, March 10',
    ],
    stored: {
      vehicles: { id: 'clio', maintenance: [{ type: 'oil', dateISO: '2026-03-10', odo: 78500, cost: 90 }] },
    },
  },
  {
    said: 'Frenos a los 95.000',
    tool: 'garage.addReminder',
    told: { kind: 'brakes', odo: '95.000 km' },
    card: ['Frenos · Clio · a los 95.000 km', 'Brakes · Clio · at 95,000 km'],
    stored: { vehicles: { id: 'clio', reminders: [{ kind: 'brakes', dueOdo: 95000 }] } },
  },
  {
    said: 'Llamar el viernes, es urgente',
    tool: 'work.addTask',
    told: { title: 'Llamar', dueDate: 'viernes', priority: 'high' },
    card: [
      'Tarea: Llamar · Web · Viernes 15 · Prioridad: alta',
      'Task: Llamar · Web · Friday, May 15 · Priority: high',
    ],
    stored: { projects: { id: 'web', tasks: [{ title: 'Llamar', dueISO: '2026-05-15', priority: 'high' }] } },
  },
  {
    said: 'Ayer trabajé tres horas y tres cuartos para Acme',
    tool: 'work.logHours',
    told: { hours: '3 h 45 min', label: 'Acme', date: 'ayer' },
    card: ['3,75 h de trabajo · Acme · Ayer', '3.75 h of work · Acme · Yesterday'],
    stored: { timeBlocks: { label: 'Acme', hours: 3.75, dateISO: '2026-05-11' } },
  },
  {
    said: 'El ensayo de Historia cuenta un 30 %',
    tool: 'university.addAssignment',
    told: { title: 'Ensayo', courseId: 'historia', dueDate: '2026-05-20', weightPct: '30 %' },
    card: [
      'Entrega: Ensayo · Historia · Miércoles 20 · 30 % de la nota',
      'Assignment: Ensayo · Historia · Wednesday, May 20 · 30% of the grade',
    ],
    stored: { assignments: { title: 'Ensayo', courseId: 'his', dueISO: '2026-05-20', weightPct: 30 } },
  },
  {
    said: 'Física, 6 créditos',
    tool: 'university.addClass',
    told: { name: 'Física', credits: 6 },
    card: ['Materia: Física · 6 créditos', 'Course: Física · 6 credits'],
    stored: { courses: { name: 'Física', credits: 6 } },
  },
  {
    said: 'Hoy, pizza para cenar',
    tool: 'mealplan.addMeal',
    told: { name: 'Pizza', slot: 'cena', day: 'martes' },
    card: ['Pizza · cena, martes', 'Pizza · dinner, Tuesday'],
    stored: { meals: { mar: { dinner: { name: 'Pizza' } } } },
  },
  {
    said: 'En vez de lentejas, arroz',
    tool: 'mealplan.modifyMeal',
    told: { name: 'Arroz', slot: 'lunch', day: 'martes' },
    card: ['Arroz · almuerzo, martes (en vez de Lentejas)', 'Arroz · lunch, Tuesday (instead of Lentejas)'],
    stored: { meals: { mar: { lunch: { name: 'Arroz' } } } },
  },
  {
    said: 'He comido paella',
    tool: 'meals.logFromText',
    told: { text: 'Paella', kcal: '1.200 kcal' },
    card: ['Comiste Paella · 1200 kcal', 'You ate Paella · 1200 kcal'],
    stored: { foodLog: { '2026-05-12': [{ name: 'Paella', kcal: 1200 }] } },
  },
  {
    said: 'Ya he comido',
    tool: 'meals.markEaten',
    told: { slot: 'lunch', day: 'martes' },
    card: ['Comido: Lentejas · almuerzo · Hoy', 'Eaten: Lentejas · lunch · Today'],
    stored: { meals: { '2026-05-12': { meals: [{ slot: 'lunch', name: 'Lentejas' }] } } },
  },
  {
    said: 'Dos kilos de arroz, hasta agosto',
    tool: 'pantry.addItem',
    told: { name: 'arroz', qty: '2 kg', expires: '2026-08-01' },
    card: [
      '2 kg arroz a la despensa · caduca el sábado 1 de agosto',
      '2 kg arroz to the pantry · expires on Saturday, August 1',
    ],
    stored: { pantry: { name: 'arroz', qty: 2, unit: 'kg', expiresISO: '2026-08-01' } },
  },
  {
    said: 'Yogures que caducan el 20 y pollo, a la despensa',
    tool: 'pantry.addItem',
    told: { name: 'yogures, pollo', expires: '2026-05-20' },
    card: ['yogures, pollo a la despensa', 'yogures, pollo to the pantry'],
    stored: { pantry: { name: 'pollo' } },
  },
  {
    said: 'Hace falta leche',
    tool: 'shopping.addItem',
    told: { name: 'leche', qty: 6, unit: 'l' },
    card: ['6 l leche a tu lista de la compra', '6 l leche to your shopping list'],
    stored: { shopping: { name: 'leche', qty: 6, unit: 'l' } },
  },
  {
    said: 'Ya tengo el pan',
    tool: 'shopping.toggleDone',
    told: { name: 'pan' },
    card: ['Comprado: Pan', 'Bought: Pan'],
    stored: { shopping: { id: 'pan', done: true } },
  },
  {
    said: 'Los lunes, solo 45 minutos',
    tool: 'exercise.setDay',
    told: { day: 'lunes', duration: 45 },
    card: [
      'Entreno de cada lunes: Pecho, 45 min, Press banca 3x10',
      'Workout every Monday: Pecho, 45 min, Press banca 3x10',
    ],
    stored: { exercise: { lun: { focus: 'Pecho', duration: 45, exercises: 'Press banca 3x10' } } },
  },
  {
    said: 'Hoy, solo media hora',
    tool: 'exercise.adjustDay',
    told: { day: 'martes', duration: '30 min' },
    card: [
      'Entreno del martes: Pierna, 30 min, Sentadilla 3x10 (solo hoy)',
      'Tuesday’s workout: Pierna, 30 min, Sentadilla 3x10 (today only)',
    ],
    stored: { exercise: { mar: { focus: 'Pierna', duration: 30, onlyOn: '2026-05-12' } } },
  },
  {
    said: 'Ya he entrenado',
    tool: 'exercise.markDone',
    told: { day: 'martes' },
    card: ['Entreno del martes hecho · Pierna', 'Tuesday’s workout done · Pierna'],
    stored: { exercise: { mar: { completed: true } } },
  },
  {
    said: 'Empiezo a ayunar',
    tool: 'fasting.start',
    told: {},
    card: ['Empezar el ayuno ahora', 'Start fasting now'],
    stored: { fasting: { startedAt: '2026-05-12T08:00:00.000Z' } },
  },
  {
    said: 'Como desde las 12',
    tool: 'fasting.setWindow',
    told: { protocol: '16:8', windowStart: '12:00' },
    card: ['Ayuno: 16:8 · 12:00', 'Fasting: 16:8 · 12:00'],
    stored: { fasting: { protocol: '16:8', windowStart: '12:00' } },
  },
  {
    said: 'Lleva mis propinas',
    tool: 'registros.create',
    told: { name: 'Propinas', type: 'money' },
    card: ['Crear el registro “Propinas”', 'Create the record book “Propinas”'],
    stored: { registros: { name: 'Propinas', type: 'money' } },
  },
  {
    said: 'El domingo vi a la abuela',
    tool: 'registros.addEntry',
    told: { registroId: 'Visitas', kind: 'Abuela', amount: 0, date: 'domingo' },
    card: ['Visitas · Abuela · Domingo 10', 'Visitas · Abuela · Sunday, May 10'],
    stored: { registros: { id: 'r', entries: [{ kind: 'Abuela', date: '2026-05-10' }] } },
  },
  {
    said: 'Apunta una idea',
    tool: 'recording.note',
    told: { title: 'Salón', transcript: 'Pintarlo' },
    card: ['Nota: Salón · Pintarlo', 'Note: Salón · Pintarlo'],
    stored: { recordings: { title: 'Salón', transcript: 'Pintarlo' } },
  },
];

/** The formatters put narrow blanks before "%" and "€". */
const plain = (text: string) => text.replace(/\s/g, ' ');

/** Whether it is the record of which a part is given: the one with its id or its name. */
const isNamedLike = (record: Record<string, unknown>, part: Record<string, unknown>) =>
  ['id', 'title', 'name', 'dest', 'target'].every(
    (field) => !(field in part) || record[field] === part[field],
  );

test.each(ROWS)('$said', async ({ tool, told, card, stored }) => {
  // Each row gets its own app, so one row's changes can't reach another.
  const app = ordinaryLife();
  const executor = buildExecutor(app);
  // The same executor summarizes twice, so the text has to follow the language at the time of the
  // call and not the one in force when the executor was built. English stays on for the run below,
  // where "2.100 €" must still be read as 2100.
  const cards = (['es', 'en'] as const).map((lang) => {
    changeLang(lang);
    return plain(executor.summarize(tool, told));
  });
  // This is computed before the run. Afterwards "(en vez de 500 €)" could no longer be read from
  // the goal, because its target would already be 700.
  expect(cards).toEqual(card);
  // The arguments pass through exactly before they are run. A result without ok: true fails here,
  // so a mismatch further down means that the tool reported success but stored something else.
  expect(await executor.run(tool, executor.exactly(tool, told))).toMatchObject({ ok: true });
  for (const [name, part] of Object.entries(stored)) {
    // Read from the app after the run, not kept from before, because a setter may put a new object
    // in place of the old one, as the budget's updater above does.
    const now: unknown = app[name as CollectionName];
    // In a list, the first record that agrees on whichever of id, title, name, dest and target the
    // part gives is compared; the target is what separates the new "Vacaciones" (1000) from the
    // old (900). A part with none of these, like the one for timeBlocks, takes the first record,
    // and no match gives undefined, which fails. Collections that are not lists are compared
    // directly. Extra object fields are ignored, but nested arrays must have the same length, so
    // one listed expense also means exactly one stored.
    expect(Array.isArray(now) ? now.find((one) => isNamedLike(one, part)) : now).toMatchObject(part);
  }
});
