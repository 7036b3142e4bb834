/*
 * Holds the ready-made habits in Spanish and English, with the moments of the day they can be tied
 * to. A seed is found by its key in the main table, and the two lists at the end choose among
 * those keys by area of life or without one. Moments are checked by the compiler, since their type
 * comes from the table of moments. The lists, kinds, icons and strains are plain strings, so a
 * misspelt one still compiles. Apart from the small helper for text pairs it is all fixed data,
 * built once when the module loads.
 */
import type { TextPair } from '#/i18n/pick';

// Stored habits name these keys and the source: once chosen, neither changes.

/** Marks a habit that the app proposed from what its user had told. */
export const SEED_SOURCE = 'seed';

/**
 * Spanish comes first, then English. Both are plain strings, so the compiler can't tell when they
 * are swapped: `text('al despertar', 'after waking up')` gives `{ es: 'al despertar', en: 'after
 * waking up' }`.
 */
const text = (es: string, en: string): TextPair => ({ es, en });

/** Everyday moments to which a new habit can be tied. */
export const HABIT_ANCHORS = {
  wake: text('al despertar', 'after waking up'),
  coffee: text('con el café', 'with my coffee'),
  afterMeal: text('después de comer', 'after a meal'),
  arriveHome: text('al llegar a casa', 'when I get home'),
  beforeBed: text('antes de dormir', 'before bed'),
  brushTeeth: text('al lavarme los dientes', 'after brushing my teeth'),
  exercise: text('después de entrenar', 'after training'),
} as const;

/**
 * Taken from the keys of the table, so a new moment is allowed in seeds as soon as it has its
 * texts. Renaming one breaks the build wherever a seed still uses the old key, but the compiler
 * can't see habits already stored with it.
 */
export type HabitAnchor = keyof typeof HABIT_ANCHORS;

/**
 * A seed doesn't carry its own key; that is only in `HABIT_SEEDS`. Its `kind` can't stand in for
 * the key, because seeds share kinds: `veggies` and `fruit` are both 'fruit', `message` and
 * `together` both 'callfamily'. The order of the entries therefore matters when one is searched
 * for by anything but its key.
 */
export type HabitSeed = {
  /**
   * Says what to do but leaves the moment to `anchors`. A duration in the words isn't tied to
   * `minutes`: `focus` says 25 in both texts and again in the field, so all three have to change
   * together.
   */
  action: TextPair;
  /** Why it is worth it, in a line. */
  why: TextPair;
  /**
   * Chosen apart from `kind`: `noScreen` and `focus` are both of kind 'noscreen', yet one has
   * 'moon' and the other 'sparkles'.
   */
  icon: string;
  /** As `data/habits/kinds.ts` calls it: it chooses the picture and the tip. */
  kind: string;
  /**
   * Where it is left out the value is undefined, not 'daily'; whoever reads a seed has to decide
   * what that means. `planDay` and `focus` set it to 'weekdays'.
   */
  recurrence?: 'daily' | 'weekdays' | 'weekly';
  /** How long it takes, where that is more than a moment. */
  minutes?: number;
  /** Moments that suit it; the first is the usual one. */
  anchors: readonly HabitAnchor[];
  /** What it would strain, as `strained` in `rules/therapy/bodyCare.ts` calls it. */
  strains?: readonly string[];
};

/** Ready-made habits. Where a name fits several, the first one counts. */
export const HABIT_SEEDS: Readonly<Record<string, HabitSeed>> = {
  water: {
    action: text('Beber un vaso de agua', 'Drink a glass of water'),
    kind: 'water',
    why: text('Lo más fácil de empezar, y se nota.', 'The easiest one to start, and you can feel it.'),
    icon: 'water',
    anchors: ['wake', 'coffee', 'brushTeeth', 'exercise', 'arriveHome'],
    strains: ['drinking'],
  },
  walk: {
    action: text('Pasear diez minutos', 'Walk for ten minutes'),
    kind: 'walk',
    why: text('Despeja y ayuda a digerir.', 'It clears your head and helps digestion.'),
    icon: 'walk',
    minutes: 10,
    anchors: ['afterMeal', 'arriveHome', 'coffee'],
    strains: ['walking'],
  },
  sleep: {
    action: text('Bajar las luces', 'Dim the lights'),
    kind: 'sleep',
    why: text('El cuerpo entiende que toca dormir.', 'Your body learns that it is time to sleep.'),
    icon: 'moon',
    anchors: ['beforeBed', 'brushTeeth'],
  },
  protein: {
    action: text('Tomar algo con proteína', 'Eat something with protein'),
    kind: 'protein',
    why: text('Sacia y cuida el músculo.', 'It keeps you full and looks after your muscles.'),
    icon: 'nutrition',
    // Not on waking up: many eat nothing before noon.
    anchors: ['arriveHome', 'exercise'],
    strains: ['protein'],
  },
  veggies: {
    action: text('Preparar verdura para la cena', 'Prepare vegetables for dinner'),
    kind: 'fruit',
    why: text('Lo que está listo se come.', 'What is ready gets eaten.'),
    icon: 'nutrition',
    minutes: 10,
    anchors: ['arriveHome'],
  },
  breathe: {
    action: text('Respirar hondo un minuto', 'Breathe deeply for a minute'),
    kind: 'breathe',
    why: text('Un minuto basta para soltar los hombros.', 'One minute is enough to drop your shoulders.'),
    icon: 'leaf',
    anchors: ['arriveHome', 'wake', 'coffee', 'beforeBed'],
  },
  noScreen: {
    action: text('Dejar el móvil fuera del dormitorio', 'Leave my phone out of the bedroom'),
    kind: 'noscreen',
    why: text('Te duermes antes y te despiertas mejor.', 'You fall asleep sooner and wake up better.'),
    icon: 'moon',
    anchors: ['beforeBed', 'brushTeeth'],
  },
  gratitude: {
    action: text('Anotar una cosa buena', 'Write down one good thing'),
    kind: 'gratitude',
    why: text('Enseña a la cabeza a fijarse en ellas.', 'It teaches your mind to notice them.'),
    icon: 'heart',
    anchors: ['beforeBed', 'coffee'],
  },
  read: {
    action: text('Leer dos páginas', 'Read two pages'),
    kind: 'read',
    why: text('Casi siempre acaban siendo más.', 'They nearly always turn into more.'),
    icon: 'book',
    anchors: ['beforeBed', 'coffee', 'arriveHome'],
  },
  planDay: {
    action: text('Elegir lo más importante del día', 'Choose the one thing that matters today'),
    kind: 'planday',
    why: text('Si solo sale una cosa, que sea esa.', 'If only one thing gets done, let it be that one.'),
    icon: 'pencil',
    recurrence: 'weekdays',
    anchors: ['coffee', 'wake'],
  },
  stretch: {
    action: text('Estirar la espalda', 'Stretch my back'),
    kind: 'stretch',
    why: text('Dos minutos contra un día de silla.', 'Two minutes against a day in a chair.'),
    icon: 'fitness',
    anchors: ['wake', 'exercise', 'arriveHome', 'brushTeeth'],
    strains: ['lowerBack', 'moving'],
  },
  sunlight: {
    action: text('Salir cinco minutos a la luz', 'Get five minutes of daylight'),
    kind: 'sunlight',
    why: text('Pone en hora el sueño de esta noche.', 'It sets the clock for tonight’s sleep.'),
    icon: 'sunny',
    minutes: 5,
    anchors: ['wake', 'coffee', 'afterMeal'],
  },
  squats: {
    action: text('Hacer diez sentadillas', 'Do ten squats'),
    kind: 'gym',
    why: text('Fuerza sin gimnasio ni ropa de deporte.', 'Strength without a gym or a change of clothes.'),
    icon: 'barbell',
    anchors: ['brushTeeth', 'wake', 'arriveHome'],
    strains: ['knee', 'hip', 'ankle', 'lowerBack', 'effort'],
  },
  fruit: {
    action: text('Tomar una pieza de fruta', 'Have a piece of fruit'),
    kind: 'fruit',
    why: text('Un postre que además alimenta.', 'A dessert that feeds you, too.'),
    icon: 'nutrition',
    anchors: ['afterMeal', 'coffee'],
  },
  learn: {
    action: text('Practicar un idioma diez minutos', 'Practice a language for ten minutes'),
    kind: 'language',
    why: text('Poco cada día vence a mucho algún día.', 'A little every day beats a lot some day.'),
    icon: 'book',
    minutes: 10,
    anchors: ['coffee', 'arriveHome', 'afterMeal'],
  },
  message: {
    action: text('Escribir a alguien que me importa', 'Write to somebody I care about'),
    kind: 'callfamily',
    why: text('Los vínculos viven de mensajes cortos.', 'Friendships live on short messages.'),
    icon: 'heart',
    anchors: ['coffee', 'arriveHome', 'afterMeal'],
  },
  together: {
    action: text('Preguntar en casa cómo fue el día', 'Ask at home how the day went'),
    kind: 'callfamily',
    why: text('La mejor conversación empieza así.', 'The best talks begin that way.'),
    icon: 'heart',
    anchors: ['arriveHome'],
  },
  focus: {
    action: text('Trabajar 25 minutos sin avisos', 'Work for 25 minutes without notifications'),
    kind: 'noscreen',
    why: text('Lo difícil sale cuando nadie llama.', 'Hard things get done when nobody calls.'),
    icon: 'sparkles',
    minutes: 25,
    recurrence: 'weekdays',
    anchors: ['coffee'],
  },
};

/** What each area of life wants first. The areas are the answers of the plan's questions. */
export const AREA_SEEDS: Readonly<Record<string, readonly string[]>> = {
  energy: ['walk', 'squats', 'stretch', 'sunlight'],
  sleep: ['sleep', 'noScreen', 'read'],
  food: ['veggies', 'water', 'fruit', 'protein'],
  mind: ['breathe', 'gratitude', 'sunlight'],
  focus: ['planDay', 'focus', 'breathe'],
  learning: ['read', 'learn'],
  relationships: ['message', 'together'],
  screen: ['noScreen', 'read', 'focus'],
};

/**
 * Keys of `HABIT_SEEDS`, to be kept in step by hand as in `AREA_SEEDS`. Their usual moments are
 * spread over the day: on waking up, after a meal and before bed. `gratitude` has no `strains`, so
 * at least one is left when seeds are dropped for what they strain.
 */
export const DEFAULT_SEEDS: readonly string[] = ['water', 'walk', 'gratitude'];
