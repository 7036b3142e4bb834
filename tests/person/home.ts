import { addDays, addMonths, addYears, type DayKey, lastDays, monthOf, weekdayKey } from '#/core/days';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import type { Area } from '.';
import { between, instant, whole } from './life';

const CHORES = [
  ['Fregar los platos', 'Wash the dishes', 'kitchen', 'daily', null, 15],
  ['Limpiar la encimera', 'Wipe the counter', 'kitchen', 'daily', null, 5],
  ['Hacer las camas', 'Make the beds', 'bedroom', 'daily', null, 5],
  ['Recoger los juguetes', 'Pick up the toys', 'kids', 'daily', null, 10],
  ['Cepillar a Luna', 'Brush Luna', 'pets', 'daily', null, 10],
  ['Baño a fondo', 'Clean the bathroom', 'bathroom', 'weekly', 'sab', 30],
  ['Lavadora', 'Laundry', 'laundry', 'weekly', 'mar', 20],
  ['Aspirar el salón', 'Vacuum the living room', 'living', 'weekly', 'jue', 20],
  ['Limpiar los cristales', 'Clean the windows', 'home', 'monthly', 'sab', 45],
] as const;

/** The chores are done on most days, but some are forgotten. */
function doneOn(days: readonly DayKey[], today: DayKey, frequency: string, day: string | null, at: number) {
  const isDue = (one: DayKey) =>
    frequency === 'daily' || (weekdayKey(one) === day && (frequency === 'weekly' || one.slice(8) < '08'));
  const dates = days.filter((one, nth) => one < today && isDue(one) && (nth + 2 * at) % 9 !== 0);
  const last = dates.at(-1);
  return { dates, done: dates.length > 0, done_at: last ? instant(last, '11:00') : null };
}

const schoolPayment = (fields: Partial<SchoolPayment> & { id: string }): SchoolPayment => ({
  title: '',
  amount: 96,
  category: 'other',
  dueDate: '',
  paid: false,
  paidDate: null,
  notificationIds: [],
  childId: null,
  ...fields,
});

/** The monthly payments for school lunch, and the other payments until summer. */
function schoolYears(days: readonly DayKey[], today: DayKey, say: (es: string, en: string) => string) {
  const lunch = say('Comedor', 'School lunch');
  const months = [...new Set(days.map(monthOf))].filter((month) => !month.endsWith('-08'));
  const coming = (id: string, inDays: number, fields: Partial<SchoolPayment>) =>
    schoolPayment({ id, dueDate: addDays(today, inDays), ...fields });
  return [
    ...months
      .filter((month) => `${month}-05` < today)
      .map((month) =>
        schoolPayment({
          id: `lunch_${month}`,
          title: lunch,
          dueDate: `${month}-05`,
          paid: true,
          paidDate: instant(`${month}-04`, '18:00'),
        }),
      ),
    coming('lunch_next', 3, { title: lunch }),
    coming('trip', 22, {
      title: say('Excursión a la granja', 'Trip to the farm'),
      amount: 18,
      category: 'trips',
    }),
    coming('football', 28, {
      title: say('Fútbol, tercer trimestre', 'Football, third term'),
      amount: 54,
      category: 'extra',
      childId: 'hugo',
    }),
    coming('lunch_later', 34, { title: lunch }),
  ];
}

const payment = (fields: Partial<HouseholdPayment>): HouseholdPayment => ({
  id: '',
  name: '',
  amount: 0,
  currency: '€',
  dueISO: '',
  source: 'manual',
  provider: '',
  category: 'servicios',
  recurrence: 'monthly',
  status: 'pending',
  remindDaysBefore: 2,
  createdAtISO: '',
  agendaId: '',
  notifId: '',
  paidISO: '',
  debtId: '',
  ...fields,
});

export const home: Area = ({ days, today, say }) => {
  const createdAtISO = instant(days[0]!, '10:00');
  const fills = lastDays(today, Math.min(days.length, 3650)).filter((_, at) => at % 16 === 0);
  const odometer = 82_000 + days.length * 32;
  return {
    cleaning: CHORES.map(([es, en, zone, frequency, day, effortMin], at) => ({
      ...doneOn(days, today, frequency, day, at),
      id: `chore_${at}`,
      title: say(es, en),
      name: { es, en },
      zone,
      frequency,
      effortMin,
      day,
      assignee: at % 2 ? 'Lucía' : 'Pablo',
      source: 'ai',
    })),
    payments: [
      payment({
        id: 'pay_power',
        name: say('Luz', 'Electricity'),
        amount: 68.4,
        dueISO: addDays(today, 3),
        createdAtISO,
      }),
      payment({
        id: 'pay_home',
        name: say('Seguro del hogar', 'Home insurance'),
        amount: 214,
        dueISO: addDays(today, 17),
        recurrence: 'yearly',
        createdAtISO,
      }),
    ],
    school: schoolYears(days, today, say),
    pros: [
      ['plumber', 'Nuria', '600 111 222'],
      ['electrician', 'Toni', '600 333 444'],
      ['boiler', 'Ramón', '600 555 666'],
      ['locksmith', 'Llaves Prado', '600 777 888'],
    ].map(([serviceKey = '', name = '', phone = ''], at) => ({
      id: `pro_${at}`,
      name,
      phone,
      serviceKey,
      lastUsedISO: instant(addMonths(today, -at - 1), '10:00'),
      createdAt: createdAtISO,
    })),
    pets: [
      {
        id: 'luna',
        name: 'Luna',
        species: 'dog',
        breed: say('Mestiza', 'Mixed breed'),
        birthdateISO: addYears(today, -5),
        microchip: '',
        allergies: [],
        food: { bagGrams: 12_000, gramsPerDay: 260, openedISO: instant(addDays(today, -35), '18:00') },
        weightLog: lastDays(today, Math.min(days.length, 1800))
          .filter((_, at) => at % 60 === 0)
          .map((day) => ({
            dateISO: instant(day, '18:00'),
            kg: Math.round(between(`${day}:dog`, 17.5, 19) * 10) / 10,
          })),
      },
    ],
    petSymptoms: lastDays(today, days.length)
      .filter((_, at) => at % 170 === 90)
      .map((day, at) => ({
        id: `symptom_${day}`,
        petId: 'luna',
        dateISO: instant(day, '20:00'),
        note:
          at % 2
            ? say('Se rasca la oreja', 'Scratches its ear')
            : say('No quiso cenar', 'Didn’t want dinner'),
        severity: at % 3 ? 'mild' : 'moderate',
      })),
    petAppointments: lastDays(today, days.length)
      .filter((_, at) => at % 365 === 200)
      .map((day) => ({
        id: `visit_${day}`,
        petId: 'luna',
        reason: say('Revisión anual', 'Yearly check-up'),
        doctor: '',
        clinic: 'Clínica Retiro',
        whenISO: `${day}T18:30`,
        code: '',
        status: 'confirmed',
        agendaId: null,
        notificationId: null,
      })),
    vehicles: [
      {
        id: 'car',
        name: say('El coche', 'The car'),
        make: 'Seat',
        model: 'Ibiza',
        year: 2014,
        plate: '1234 BCD',
        vin: null,
        fuelType: 'gasoline',
        odometer: { value: odometer, unit: 'km', updatedAt: instant(addDays(today, -4), '19:00') },
        photoUri: null,
        maintenance: [
          {
            id: 'mnt_1',
            dateISO: addMonths(today, -7),
            odo: odometer - 6800,
            type: 'oil',
            cost: 95,
            shop: null,
            notes: null,
            photoUri: null,
          },
        ],
        fuel: fills.map((day, at) => ({
          id: `fuel_${day}`,
          dateISO: day,
          odo: odometer - (fills.length - at) * 512,
          volume: whole(`${day}:l`, 30, 38),
          volUnit: 'L',
          cost: whole(`${day}:fuel`, 46, 62),
          full: true,
        })),
        documents: [],
        reminders: [],
        createdAt: createdAtISO,
      },
    ],
  };
};
