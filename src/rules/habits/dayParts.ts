import { readClock } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { hasAnyWord, withinSentence } from '#/core/text';
import { countWord } from '#/i18n/countWord';
import { isEN } from '#/i18n/language';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import type { Habit } from './record';
import { seedDisplayName } from './seeds';

/** The parts of a day in which habits stand together. */
export const TIME_OF_DAY_GROUPS = [
  { key: 'morning', icon: 'sunny-outline', es: 'Mañana', en: 'Morning' },
  { key: 'afternoon', icon: 'partly-sunny-outline', es: 'Tarde', en: 'Afternoon' },
  { key: 'night', icon: 'moon-outline', es: 'Noche', en: 'Night' },
  { key: 'anytime', icon: 'time-outline', es: 'En el día', en: 'Any time' },
] as const;

export type TimeOfDay = (typeof TIME_OF_DAY_GROUPS)[number]['key'];

const partOf = (minutes: number): TimeOfDay =>
  minutes < 4 * 60 || minutes >= 20 * 60 ? 'night' : minutes < 13 * 60 ? 'morning' : 'afternoon';

const OF_ANCHOR: Readonly<Record<string, TimeOfDay>> = {
  wake: 'morning',
  coffee: 'morning',
  afterMeal: 'afternoon',
  arriveHome: 'afternoon',
  beforeBed: 'night',
};

const WORDS: readonly (readonly [TimeOfDay, readonly string[]])[] = [
  [
    'night',
    [
      'noche',
      'dormir',
      'dormitorio',
      'acostarme',
      'acostar',
      'cenar',
      'cena',
      'cama',
      'night',
      'bed',
      'bedroom',
      'bedtime',
      'evening',
      'dinner',
      'sleep',
    ],
  ],
  [
    'morning',
    [
      'despertar',
      'despertarme',
      'levantarme',
      'madrugar',
      'manana',
      'desayuno',
      'desayunar',
      'cafe',
      'waking',
      'wake',
      'morning',
      'breakfast',
      'coffee',
    ],
  ],
  [
    'afternoon',
    ['tarde', 'mediodia', 'comer', 'comida', 'merienda', 'trabajo', 'afternoon', 'lunch', 'noon', 'work'],
  ],
];

/** When a habit has its place: at the hour of its reminder, else where its words put it. */
export const habitTimeOfDay = rememberFor((habit: Habit): TimeOfDay => {
  const name = `${habit.name} ${habit.anchorText ?? ''}`;
  const clock = readClock(habit.remindOn ? habit.remindAt : /\b\d{1,2}:\d{2}\b/.exec(name)?.[0]);
  if (clock !== null) return partOf(clock);
  const words = `${name} ${habit.anchor ?? ''}`;
  return OF_ANCHOR[habit.anchor ?? ''] ?? WORDS.find(([, some]) => hasAnyWord(words, some))?.[0] ?? 'anytime';
});

/** "Leer un rato" becomes "leer un rato"; in English languages keep their capital: "Spanish lesson". */
const nameWithin = (name: string): string => (isEN() ? name : withinSentence(name));

/** From then on nothing is "still to do": it may only not have been ticked. */
const LATE = 22;

/** "Te faltan leer y las dos cosas de la noche": what is left of the day, as somebody would say it. */
export function leftInWords(open: readonly Habit[], now: Date = new Date()): string {
  if (!open.length) return t('habits.hill.allDone');
  const parts = TIME_OF_DAY_GROUPS.flatMap(({ key }) => {
    const habits = open.filter((habit) => habitTimeOfDay(habit) === key);
    return habits.length > 1 && open.length > 2
      ? t(`habits.hill.of.${key}`, { things: countWord(habits.length) })
      : habits.map((habit) => nameWithin(seedDisplayName(habit) || t('habits.unnamed')));
  });
  if (now.getHours() >= LATE) return t('today.sentence.unticked', { things: listed(parts) });
  return t(open.length === 1 ? 'habits.hill.leftOne' : 'habits.hill.left', { things: listed(parts) });
}
