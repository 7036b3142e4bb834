/*
 * Supplies the profile, the children, the agenda, the reminders, the saved plans and the activity
 * of the person. Agenda and activity are drawn by day, so a day keeps its entries when the period
 * grows, while the profile is fixed. Saved plans and the plan intake pass through the readers of
 * the rules. Lists are copied before they are reversed, as the days of the Life are shared with
 * the other areas.
 */
import { addDays, type DayKey, weekdayIndex } from '#/core/days';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { readMiPlanIntake, readSavedPlan } from '#/rules/plan/record';
import type { ActivityLogEntry } from '#/rules/today/record';
import type { Area } from '.';
import { around, chance, instant, type Life, pick } from './life';

/**
 * The title in both languages, the category, the start time and the length in minutes. The
 * position decides which draws lead to an entry, so a new row changes the events of many days.
 */
const HAPPENINGS = [
  ['Dentista', 'Dentist', 'medical', '10:30', 45],
  ['Comida con Marta', 'Lunch with Marta', 'other', '14:00', 90],
  ['Revisión del proyecto', 'Project review', 'meeting', '12:00', 60],
  ['Tutoría del colegio', 'Parents’ evening', 'school', '17:30', 30],
  ['Cumpleaños en el parque', 'Birthday in the park', 'activity', '18:00', 120],
] as const;

/**
 * Fills in the fields that an event leaves out. The given fields are spread last so that they win
 * over the defaults. The type accepts a missing id or date, so the caller has to set them.
 */
const event = (fields: Partial<AgendaEvent>): AgendaEvent => ({
  id: '',
  title: '',
  category: 'other',
  date: '',
  location: '',
  notes: '',
  childId: null,
  notificationId: null,
  recur: null,
  ...fields,
});

function eventsOf({ days, today, say }: Life): AgendaEvent[] {
  // The swimming starts on the Tuesday after the first Monday of the period, counting Monday as 0:
  // a Wednesday start is 2, and 7 - 2 + 1 = 6 days later is a Tuesday. If the period is too short
  // for that, it starts today.
  const series = [
    event({
      id: 'ev_swim',
      title: say('Natación de Hugo', 'Hugo’s swimming'),
      category: 'activity',
      date: `${days[weekdayIndex(days[0]!) ? 7 - weekdayIndex(days[0]!) + 1 : 1] ?? today}T17:00`,
      durationMin: 60,
      childId: 'hugo',
      location: say('Polideportivo', 'Sports centre'),
      recur: { freq: 'weekly', interval: 1, byweekday: [2, 4] },
    }),
    event({
      id: 'ev_team',
      title: say('Reunión de equipo', 'Team meeting'),
      category: 'meeting',
      date: `${days[0]}T10:00`,
      durationMin: 30,
      recur: { freq: 'weekly', interval: 1, byweekday: [2] },
    }),
  ];
  // Starts at tomorrow, since today is already the last of the days; a second today would give two
  // events with the same id.
  const coming = Array.from({ length: 21 }, (_, at) => addDays(today, at + 1));
  // Today is sure to have an event, and other days have one with a probability of 0.22. The three
  // weeks ahead follow the same rule.
  const single = [...days, ...coming]
    .filter((day) => day === today || chance(`${day}:event`) < 0.22)
    .map((day) => {
      const [es, en, category, time, durationMin] = pick(`${day}:what`, HAPPENINGS);
      return event({ id: `ev_${day}`, title: say(es, en), category, date: `${day}T${time}`, durationMin });
    });
  return [...series, ...single];
}

const DONE = [
  ['water', 'water.glass.add', 'Un vaso de agua', 'A glass of water'],
  ['meals', 'food.log', 'Comida registrada', 'Meal logged'],
  ['habits', 'habit.done', 'Hábito hecho', 'Habit done'],
  ['exercise', 'workout.log', 'Entrenamiento guardado', 'Workout saved'],
] as const;

/**
 * Today stops after the entry near 8:00, and earlier days have five. Each time moves by up to 25
 * minutes, far less than the gap between two hours, so the order holds. The name contains the day
 * and the hour, which makes it usable as the id.
 */
function activityOn(day: DayKey, today: DayKey): ActivityLogEntry[] {
  const hours = day === today ? [8] : [8, 12, 15, 19, 21];
  return hours.map((hour) => {
    const name = `${day}:did:${hour}`;
    const [module, kind, es, en] = pick(name, DONE);
    return {
      id: name,
      module,
      kind,
      title: { es, en },
      source: 'user',
      createdAt: instant(day, around(name, hour)),
    };
  });
}

/**
 * The date of creation is empty here because it depends on the period; it is set to the first day
 * when the reminders are put together.
 */
const REMINDERS: Reminder[] = [
  {
    id: 'rem_mum',
    kind: 'birthday',
    title: 'Carmen',
    month: 5,
    day: 28,
    repeat: 'yearly',
    notifId: null,
    done: false,
    createdAt: '',
  },
];

const RUN = [
  ['Caminar deprisa', 'Walk briskly', 20],
  ['Trotar 1 minuto y caminar 2, ocho veces', 'Jog 1 minute and walk 2, eight times', 24],
  ['Trotar 3 minutos y caminar 2, cinco veces', 'Jog 3 minutes and walk 2, five times', 25],
  ['Trotar 5 minutos, caminar 2, cuatro veces', 'Jog 5 minutes, walk 2, four times', 28],
  ['Trotar 8 y caminar 2, tres veces', 'Jog 8 and walk 2, three times', 30],
  ['Trotar 15 minutos seguidos', 'Jog 15 minutes in one go', 15],
  ['Trotar 25 minutos seguidos', 'Jog 25 minutes in one go', 25],
  ['Los 5 km, en el Retiro', 'The 5 km, in the park', 35],
] as const;

/** One active plan, and many completed ones. */
function savedPlansOf({ days, today, say }: Life) {
  // Ticks the first steps in order: 3 marks three of the eight as done, and the full length marks
  // them all.
  const steps = (done: number) =>
    RUN.map(([es, en, minutes], at) => ({ id: `run_${at}`, task: say(es, en), minutes, done: at < done }));
  // Leaves out the last 30 days, then takes one day in each block of 30, at positions 15, 45, 75
  // and so on. A period of 365 days gives 11 plans, and one below 46 days gives none. The second
  // index counts the chosen days, so the two kinds alternate.
  const done = days
    .slice(0, -30)
    .filter((_, at) => at % 30 === 15)
    .map((day, at) => ({
      id: `plan_${day}`,
      kind: at % 2 ? 'selfcare' : 'goal',
      title: at % 2 ? say('Rutina de noche', 'Evening routine') : say('Correr 3 km', 'Run 3 km'),
      steps: steps(RUN.length),
      createdAt: instant(day, '18:00'),
      done: true,
    }));
  const running = {
    id: 'plan_run',
    kind: 'goal',
    title: say('Correr 5 km', 'Run 5 km'),
    meta: { deadline: addDays(today, 47) },
    steps: steps(3),
    createdAt: instant(addDays(today, -12), '18:00'),
    remindAt: '08:00',
  };
  // The active plan comes first, then the completed ones from the newest. A plan for which the
  // reader gives null or undefined is dropped, as an empty list adds nothing.
  return [running, ...done.reverse()].flatMap((plan) => readSavedPlan(plan) ?? []);
}

/**
 * The plan intake is dated on the 23rd day from the end, so 22 days ago, or today if the period is
 * shorter. The activity covers 100 days at most, which makes 99 * 5 + 1 = 496 entries, latest
 * first.
 */
export const plans: Area = (life) => {
  const { days, today, say } = life;
  const since = instant(days[0]!, '09:00');
  return {
    user: { name: 'Lucía' },
    profile: {
      onboarded: true,
      onboardedAt: since,
      sex: 'f',
      age: 34,
      heightCm: 167,
      weightKg: 64,
      goalWeightKg: 62,
      goalRateKgPerWeek: 0.25,
      units: 'metric',
      clock: '24h',
      jobActivity: 'light',
      trainingExperience: 'intermediate',
      primaryGoal: 'recomp',
      dietStyle: 'balanced',
      restrictions: [],
      relationship: 'couple',
      kids: { has: true, count: 2, ages: ['school', 'preschool'] },
      intents: ['organizeDay', 'health', 'money'],
      interests: {
        version: 2,
        areas: [
          'nutrition',
          'fitness',
          'habits',
          'budget',
          'mood',
          'sleep',
          'pets',
          'work',
          'water',
          'mindfulness',
        ],
        prefs: {},
        motivation: 'getOrganized',
        intents: ['organizeDay', 'health', 'money'],
      },
    },
    children: [
      { id: 'hugo', name: 'Hugo' },
      { id: 'vera', name: 'Vera' },
    ],
    agenda: eventsOf(life),
    reminders: [
      ...REMINDERS.map((reminder) => ({ ...reminder, createdAt: since })),
      {
        id: 'rem_plants',
        kind: 'reminder',
        title: say('Regar las plantas', 'Water the plants'),
        dateISO: instant(today, '20:00'),
        repeat: 'none',
        notifId: null,
        done: false,
        createdAt: since,
      },
    ],
    savedPlans: savedPlansOf(life),
    miplanIntake: readMiPlanIntake({
      sex: 'female',
      age: 34,
      weightKg: 64,
      heightCm: 167,
      activity: 'light',
      dietStyle: 'balanced',
      goal: 'recomp',
      goalWeightKg: 62,
      goalRateKgPerWeek: 0.25,
      experience: 'intermediate',
      equipment: ['dumbbells'],
      days: 3,
      sessionMinutes: 45,
      fastingExperience: 'experienced',
      completedAt: instant(days.at(-23) ?? today, '09:00'),
    }),
    freeTime: {
      mode: 'fixed',
      fixedDays: [0, 6],
      weekOverrides: {},
      askedAt: Date.parse(since),
      weeklyReminderOn: false,
      weeklyReminderId: null,
      dismissedUntilMs: 0,
    },
    activityLog: days
      .slice(-100)
      .flatMap((day) => activityOn(day, today))
      .reverse(),
    activeDays: days.slice(-400).reverse(),
    doneDays: days.slice(-400).reverse(),
  };
};
