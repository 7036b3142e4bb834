/*
 * Keeps a short piece of advice for each of several kinds of habit, in both languages, and hands
 * it out in one. A lookup takes the entry for the kind or else a general tip, then picks the
 * language for the text and for the titles of any books. The tables stay bilingual; only the
 * result is reduced to one language.
 */
import { own } from '#/core/read';
import type { TextPair } from '#/i18n/pick';

/**
 * A title that reads the same in both languages can be a plain string; a pair is for translated
 * ones. Author and colour don't depend on the language.
 */
type Book = { title: string | TextPair; author: string; color: string };
type Tip = TextPair & { books?: readonly Book[] };

const say = (es: string, en: string): TextPair => ({ es, en });

/** Advice for a kind of habit, for whoever taps its name. */
export const KEY_CONTENT: Readonly<Record<string, Tip>> = {
  read: {
    ...say('Lecturas recomendadas para hoy:', 'Recommended reads for today:'),
    books: [
      { title: say('Hábitos atómicos', 'Atomic Habits'), author: 'James Clear', color: '#1E804F' },
      {
        title: say('El poder de los hábitos', 'The Power of Habit'),
        author: 'Charles Duhigg',
        color: '#5B5FC7',
      },
    ],
  },
  meditate: {
    ...say(
      'Busca un sitio tranquilo y respira lento. Con 5–10 min basta para empezar.',
      'Find a quiet spot and breathe slowly. 5–10 min is plenty to start.',
    ),
  },
  water: {
    ...say(
      'Ten el vaso a la vista y bebe un sorbo cada vez que pases por la cocina.',
      'Keep your glass in sight and sip every time you pass the kitchen.',
    ),
  },
  walk: {
    ...say(
      'Un paseo corto suma. Aparca lejos o baja una parada antes.',
      'A short walk adds up. Park farther or get off one stop early.',
    ),
  },
  run: {
    ...say(
      'Empieza suave 5 min, sube el ritmo y termina caminando para soltar.',
      'Ease in for 5 min, pick up the pace, then walk to cool down.',
    ),
  },
  sleep: {
    ...say(
      'Sin pantallas 30 min antes y luz tenue. Tu descanso baja el cortisol.',
      'No screens 30 min before and dim the lights. Rest lowers cortisol.',
    ),
  },
  gym: {
    ...say(
      'Calienta, prioriza los básicos y deja 1–2 repeticiones en reserva.',
      'Warm up, prioritize the basics and leave 1–2 reps in the tank.',
    ),
  },
  stretch: {
    ...say(
      'Estira sin rebotes, mantén cada postura 20–30 s y respira.',
      'Stretch without bouncing, hold each pose 20–30 s and breathe.',
    ),
  },
  vitamins: {
    ...say('Tómalas con una comida para asimilarlas mejor.', 'Take them with a meal so they absorb better.'),
  },
  fruit: say(
    'Una pieza entera sacia más que el zumo y suma fibra.',
    'Whole fruit fills you up more than juice and adds fiber.',
  ),
  journal: {
    ...say(
      'Tres líneas bastan: qué pasó, cómo te sentiste, qué harás distinto.',
      'Three lines is enough: what happened, how you felt, what you’ll change.',
    ),
  },
  gratitude: {
    ...say(
      'Anota una cosa que agradezcas hoy. Sube el ánimo.',
      'Note one thing you’re grateful for today. It lifts your mood.',
    ),
  },
};

/**
 * For kinds without an entry above, such as 'protein' or 'planday'. It has no books, so its result
 * has null there.
 */
const DEFAULT_HABIT_TIP: Tip = say(
  'Pequeño y constante: con marcarlo cada día se vuelve automático.',
  'Small and steady: checking it daily makes it automatic.',
);

export type HabitTip = {
  text: string;
  books: readonly { title: string; author: string; color: string }[] | null;
};

/** The tip for a kind of habit, in one language. */
export function contentFor(habitKey: unknown, en: boolean): HabitTip {
  const lang = en ? 'en' : 'es';
  // The key may be of any type, so callers needn't check it first; a null or undefined result here
  // leads to the general tip.
  const tip = own(KEY_CONTENT, habitKey) ?? DEFAULT_HABIT_TIP;
  // The title has to come after the spread, or the pair from the table would overwrite the chosen
  // string. For 'read' with `en` false the first title is 'Hábitos atómicos'. Each call builds new
  // book objects and leaves the shared table as it was.
  return {
    text: tip[lang],
    books:
      tip.books?.map((book) => ({
        ...book,
        title: typeof book.title === 'string' ? book.title : book.title[lang],
      })) ?? null,
  };
}
