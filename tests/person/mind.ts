/*
 * Builds the habits, goals, self-care, mood and journal of one person for the days of a Life.
 * Fixed tables hold the texts, and named draws decide which past days have an entry and what it
 * says, so a day gives the same entry on each run. The names of the draws start with the day,
 * which makes their wording part of the result: a renamed draw gives those days other data. Dated
 * entries run from the oldest day to the newest, in the order of the period.
 */
import { addDays, type DayKey } from '#/core/days';
import type { Area } from '.';
import { chance, instant, isWeekend, pick, whole } from './life';

/**
 * The id, the name in both languages, the icon, the recurrence, and the probability that the habit
 * is done on a day it applies to. With 0.72, a draw below 0.72 counts as done, so about 72 days in
 * 100. The id is part of the draw's name, so a new id also gives the habit a new history.
 */
const HABITS = [
  ['read', 'Leer 10 páginas', 'Read 10 pages', 'book', 'daily', 0.72],
  ['walk', 'Pasear después de comer', 'Walk after lunch', 'walk', 'weekdays', 0.8],
  ['stretch', 'Estirar la espalda', 'Stretch my back', 'fitness', 'daily', 0.6],
  ['phone', 'Móvil fuera del dormitorio', 'Phone out of the bedroom', 'moon', 'daily', 0.55],
] as const;

/** The steps of self-care, and how many days ago each was last done. */
const CARE = [
  ['face_morning', 'Limpiar la cara', 'Wash my face', 0],
  ['face_morning', 'Protector solar', 'Sunscreen', null],
  ['face_night', 'Crema de noche', 'Night cream', -1],
  ['body_weekly', 'Mascarilla', 'Face mask', -2],
  ['body_weekly', 'Limar las uñas', 'File my nails', -2],
] as const;

/**
 * Read with the score minus one, so a 2 shows the second face and a 5 the last. The order must run
 * from worst to best.
 */
const EMOJI = ['😣', '🙁', '😐', '🙂', '😄'];
const TAGS = ['work', 'family', 'exercise', 'rest', 'friends', 'health'];
/**
 * One draw is multiplied by the number of entries, so adding or removing a moment changes the text
 * on many days, not just on those that get the new one.
 */
const MOMENTS: readonly (readonly [es: string, en: string])[] = [
  ['Un café al sol con Marta', 'Coffee in the sun with Marta'],
  ['Los niños se durmieron pronto', 'The children fell asleep early'],
  ['Terminé el informe que me pesaba', 'I finished the report I had been dreading'],
  ['Paseo largo con Luna', 'A long walk with Luna'],
  ['Cenamos todos juntos', 'We all had dinner together'],
  ['Volví a correr sin dolor', 'I ran again without pain'],
];

/**
 * Progress is written by hand, in step with the other numbers: the run goes from 3 to 10 and
 * stands at 7, so 4 of 7 gives 57, and 4 of 12 books gives 33. Self-care counts past days as
 * negative: -1 is yesterday at 07:40, while null leaves the step undone and without a time.
 */
export const mind: Area = ({ days, today, say }) => {
  // Today is left out, so the current day has no ticked habit, mood or journal entry yet. A period
  // of one day leaves these lists empty.
  const past = days.filter((day) => day !== today);
  // The draw gives 2 to 5 with equal odds, and a weekend day gets one more, up to 5: a 3 on a
  // Saturday becomes 4, a 5 stays 5. The score and the face call this separately and still agree,
  // as the same name gives the same draw.
  const mood = (day: DayKey) => Math.min(5, whole(`${day}:mood`, 2, 5) + (isWeekend(day) ? 1 : 0));
  return {
    habits: HABITS.map(([id, es, en, icon, recurrence, will]) => ({
      id,
      name: say(es, en),
      icon,
      recurrence,
      days: [],
      dates: past.filter(
        (day) => !(recurrence === 'weekdays' && isWeekend(day)) && chance(`${day}:${id}`) < will,
      ),
      createdAt: instant(days[0]!, '09:00'),
      // Until last year it was a habit of the working week.
      ...(id === 'phone' && {
        earlier: [{ before: addDays(today, -400), recurrence: 'weekdays', days: [] }],
      }),
    })),
    goals: [
      {
        id: 'goal_run',
        title: say('Correr 10 km', 'Run 10 km'),
        createdAt: instant(addDays(today, -60), '09:00'),
        deadline: addDays(today, 75),
        baseline: 3,
        current: 7,
        target: 10,
        unit: 'km',
        progress: 57,
        done: false,
      },
      {
        id: 'goal_books',
        title: say('Leer 12 libros este año', 'Read 12 books this year'),
        createdAt: instant(addDays(today, -130), '09:00'),
        deadline: `${today.slice(0, 4)}-12-31`,
        baseline: 0,
        current: 4,
        target: 12,
        unit: say('libros', 'books'),
        progress: 33,
        done: false,
      },
      {
        id: 'goal_english',
        title: say('B2 de inglés', 'B2 in German'),
        createdAt: instant(addDays(today, -73), '09:00'),
        deadline: addDays(today, 39),
        progress: 25,
        done: false,
        plan: {
          summary: '',
          weeks: [{ week: 1 }, { week: 2 }, { week: 4 }],
          linkedHabits: [say('Leer 20 minutos en inglés', 'Read in German for 20 minutes')],
          since: today,
        },
        steps: [
          { text: say('Hacer un examen de muestra', 'Take a sample exam'), done: true, week: 1 },
          { text: say('Repasar pasivas y condicionales', 'Review passives'), done: false, week: 1 },
          { text: say('Escribir dos redacciones', 'Write two essays'), done: false, week: 2 },
          { text: say('Un simulacro completo', 'A full mock exam'), done: false, week: 4 },
        ],
      },
      {
        id: 'goal_swim',
        title: say('Nadar 1 km seguido', 'Swim 1 km without a stop'),
        createdAt: instant(addDays(today, -160), '09:00'),
        progress: 100,
        done: true,
        completedAt: instant(addDays(today, -24), '18:00'),
      },
    ],
    selfcare: CARE.map(([routine, es, en, ticked], at) => ({
      id: `care_${at}`,
      routine,
      name: say(es, en),
      done: ticked !== null,
      done_at: ticked === null ? null : instant(addDays(today, ticked), '07:40'),
    })),
    mood: past
      .filter((day) => chance(`${day}:felt`) > 0.15)
      .map((day) => ({
        date: day,
        score: mood(day),
        emoji: EMOJI[mood(day) - 1]!,
        note: '',
        tags: [pick(`${day}:tag`, TAGS)],
      })),
    journal: past
      .filter((day) => chance(`${day}:journal`) > 0.45)
      .map((day) => ({
        dateISO: day,
        good: [0, 1, 2].map((at) => say(...pick(`${day}:good:${at}`, MOMENTS))),
        note: chance(`${day}:note`) > 0.6 ? say(...pick(`${day}:note`, MOMENTS)) : '',
        mood: null,
      })),
  };
};
