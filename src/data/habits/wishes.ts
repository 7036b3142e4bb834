/** What somebody may want more of, when they look for a habit. */
export const SUGGESTION_GOALS = [
  { key: 'energy', es: 'Más energía', en: 'More energy', icon: 'flash-outline' },
  { key: 'stress', es: 'Menos estrés', en: 'Less stress', icon: 'leaf-outline' },
  { key: 'health', es: 'Mejor salud', en: 'Better health', icon: 'heart-outline' },
  { key: 'focus', es: 'Más productividad', en: 'More productivity', icon: 'rocket-outline' },
  { key: 'sleep', es: 'Dormir mejor', en: 'Sleep better', icon: 'moon-outline' },
] as const;

/**
 * The `key` is what code can compare, the two texts are only what is shown, so a label can be
 * reworded freely while a changed key is a changed value. The pair to watch is `weekly`: its
 * labels say "Días fijos" and "Set days", so it stands for chosen days and not for once a week.
 * `as const` keeps the keys as literal types, so the union 'daily' | 'weekdays' | 'weekly' can be
 * derived from this list.
 */
export const RECURRENCE_CHOICES = [
  { key: 'daily', es: 'Cada día', en: 'Every day' },
  { key: 'weekdays', es: 'Lun a Vie', en: 'Mon–Fri' },
  { key: 'weekly', es: 'Días fijos', en: 'Set days' },
] as const;

/** From Sunday on, as a date counts them. */
export const DAY_SHORT_LABELS = {
  es: ['Do', 'Lu', 'Ma', 'Mi', 'Ju', 'Vi', 'Sá'],
  en: ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa'],
} as const;

/** How a habit can be cheered. */
export const CELEBRATION_CHOICES = ['🎉', '💪', '✨', '🙌', '🔥', '🌱'] as const;

/**
 * Spanish comes before English, and as both are plain strings the compiler won't notice a swap.
 * Without a fourth argument the `icon` key is still there, holding undefined: the `chips`
 * questions below leave it out, the `single` ones give one. The `as const` on the questions
 * doesn't reach into what a call returns, so `value` has the type string and not 'energy' or
 * 'calm'. It has to stand above the questions, which call it while the module loads.
 */
const option = (value: string, es: string, en: string, icon?: string) => ({ value, es, en, icon });

/** What the coach asks before it proposes habits. */
export const COACH_QUESTIONS = [
  {
    id: 'objetivo',
    type: 'chips',
    es: '¿Qué te gustaría cambiar?',
    en: 'What would you like to change?',
    options: [
      option('energy', 'Tener más energía', 'Have more energy'),
      option('calm', 'Estar más en calma', 'Feel calmer'),
      option('fit', 'Ponerme en forma', 'Get in shape'),
      option('sleep', 'Dormir mejor', 'Sleep better'),
      option('focus', 'Concentrarme', 'Focus better'),
      option('learn', 'Aprender algo', 'Learn something'),
      option('order', 'Poner orden', 'Get organized'),
    ],
  },
  {
    id: 'areas',
    type: 'chips',
    optional: true,
    es: '¿En qué partes de tu vida?',
    en: 'In which parts of your life?',
    options: [
      option('health', 'Salud', 'Health'),
      option('work', 'Trabajo o estudios', 'Work or studies'),
      option('home', 'Casa', 'Home'),
      option('people', 'Familia y amigos', 'Family and friends'),
      option('money', 'Dinero', 'Money'),
      option('self', 'Tiempo para mí', 'Time for myself'),
    ],
  },
  {
    id: 'minutes',
    type: 'number',
    es: '¿Cuántos minutos al día tienes para ello?',
    en: 'How many minutes a day do you have for it?',
    presets: [2, 5, 10, 20, 30],
  },
  {
    id: 'momento',
    type: 'single',
    es: '¿A qué hora te viene mejor?',
    en: 'What time suits you best?',
    options: [
      option('morning', 'Por la mañana', 'In the morning', 'sunny-outline'),
      option('afternoon', 'Por la tarde', 'In the afternoon', 'partly-sunny-outline'),
      option('night', 'Por la noche', 'At night', 'moon-outline'),
      option('any', 'Me da igual', 'Any time', 'time-outline'),
    ],
  },
  {
    id: 'nivel',
    type: 'single',
    es: '¿Cómo se te dan los hábitos?',
    en: 'How are you with habits?',
    options: [
      option('new', 'Empiezo de cero', 'Starting from scratch', 'leaf-outline'),
      option('some', 'Algunos me duran', 'Some of them last', 'trending-up-outline'),
      option('steady', 'Soy constante', 'I am steady', 'flame-outline'),
    ],
  },
] as const;
