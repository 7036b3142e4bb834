/*
 * Builds a flat list of bilingual journal questions, each tagged with the theme it belongs to. The
 * questions are written in groups, one helper call per theme; each call returns a small array, and
 * the spreads join these in source order into a single list. That order is part of the data, since
 * a question is identified by its position and carries no id of its own. The list is built once,
 * when the module loads, and importers share the same objects. Its `readonly` type is a
 * compile-time guard only, as nothing is frozen at run time.
 */
import type { Pair } from '#/i18n/pick';

/**
 * The compiler rejects a group whose theme isn't in this union, so a misspelled theme can't slip
 * in. It doesn't check the other way round: a theme added here with no group below still compiles,
 * and simply has no questions. The order of the members has no effect; only the order of the
 * groups in the list counts.
 */
export type PromptTheme =
  | 'gratitude'
  | 'challenge'
  | 'learning'
  | 'relationships'
  | 'future'
  | 'pride'
  | 'body'
  | 'calm'
  | 'meaning'
  | 'close';

/**
 * Intersecting with `en: string` makes the English text a required plain string here, whatever
 * `Pair` itself demands of it, so a question can't be added in Spanish alone.
 */
export type JournalPrompt = Pair & { en: string; theme: PromptTheme };

/**
 * Stamps one theme on every pair it is given and keeps their order: the three pairs under 'pride'
 * become three objects with that theme. Spanish must come first in a pair. Both halves are
 * strings, so swapping them compiles and would show each text under the wrong language. The result
 * is an array, hence the spread at each call. Positions run on across groups: five 'gratitude'
 * questions take indexes 0 to 4, so 'challenge' starts at 5. A call with no pairs gives an empty
 * array and shifts nothing.
 */
const about = (theme: PromptTheme, ...questions: [es: string, en: string][]): JournalPrompt[] =>
  questions.map(([es, en]) => ({ theme, es, en }));

/** The date chooses a question by its place in this list: adding or moving one changes the questions of all days. */
export const JOURNAL_PROMPTS: readonly JournalPrompt[] = [
  ...about(
    'gratitude',
    ['¿Qué te ha hecho sonreír hoy?', 'What made you smile today?'],
    ['¿Qué tres cosas agradeces ahora mismo?', 'What three things are you grateful for right now?'],
    [
      '¿Qué pequeña comodidad das por hecha cada día?',
      'What small comfort do you take for granted every day?',
    ],
    ['¿Quién te ha hecho el día más fácil?', 'Who made your day easier?'],
    [
      '¿A qué parte de tu cuerpo le darías hoy las gracias?',
      'Which part of your body would you thank today?',
    ],
  ),
  ...about(
    'challenge',
    [
      '¿Cuál ha sido el momento más difícil de hoy y cómo lo has llevado?',
      'What was the hardest moment of today, and how did you meet it?',
    ],
    ['¿Qué te pesa esta semana?', 'What weighs on you this week?'],
    ['¿Qué preocupación puedes dejar aquí por esta noche?', 'What worry can you set down here for tonight?'],
    ['¿Qué harías si no te diera miedo equivocarte?', 'What would you do if you weren’t afraid to fail?'],
    [
      '¿Cuándo has salido hoy de lo que te resulta cómodo?',
      'When did you step out of your comfort zone today?',
    ],
  ),
  ...about(
    'learning',
    [
      '¿Qué has aprendido hoy que no sabías ayer?',
      'What did you learn today that you didn’t know yesterday?',
    ],
    ['¿Qué error te ha enseñado algo últimamente?', 'What mistake has taught you something lately?'],
    ['¿Qué te despierta curiosidad estos días?', 'What are you curious about these days?'],
    [
      '¿Qué le llamaría la atención de tu vida a quien eras hace cinco años?',
      'What would the person you were five years ago notice about your life?',
    ],
    ['¿Qué consejo tuyo te vendría bien seguir?', 'What advice of your own would you do well to follow?'],
  ),
  ...about(
    'relationships',
    ['¿Con quién te gustaría retomar el contacto?', 'Who would you like to get back in touch with?'],
    ['¿Quién te ha demostrado su cariño hace poco?', 'Who made you feel seen or loved recently?'],
    ['¿Qué le dirías a alguien si te atrevieras?', 'What would you tell someone if you dared?'],
    ['¿Cómo has apoyado a alguien estos días?', 'How have you supported someone these days?'],
    ['¿Qué admiras de alguien que tienes cerca?', 'What do you admire in someone close to you?'],
  ),
  ...about(
    'future',
    ['¿Cómo quieres sentirte mañana?', 'How do you want to feel tomorrow?'],
    [
      '¿Qué paso pequeño te acercaría a algo que quieres?',
      'What small step would bring you closer to something you want?',
    ],
    ['¿Dónde te ves dentro de un año?', 'Where do you see yourself in a year?'],
    ['¿Qué hábito pequeño te gustaría empezar?', 'What small habit would you like to start?'],
    ['¿Cómo sería para ti una gran semana?', 'What would a great week look like for you?'],
  ),
  ...about(
    'pride',
    ['¿Qué te da orgullo hoy?', 'What are you proud of today?'],
    ['¿Qué te ha salido bien esta semana?', 'What went well for you this week?'],
    ['¿Qué fortaleza has usado sin darte cuenta?', 'What strength did you use without noticing?'],
  ),
  ...about(
    'body',
    [
      '¿Cómo has andado hoy de energía, y qué la ha cambiado?',
      'How was your energy today, and what changed it?',
    ],
    ['¿Qué te está pidiendo el cuerpo?', 'What is your body asking for?'],
    [
      '¿Qué gesto pequeño has tenido contigo, o podrías tener aún?',
      'What small act of care have you done for yourself, or could you still do?',
    ],
  ),
  ...about(
    'calm',
    [
      '¿Qué emoción ha mandado hoy? Ponle nombre, sin juzgarla.',
      'Which emotion led the day? Name it, without judging it.',
    ],
    ['¿En qué momento de hoy has sentido paz?', 'When did you feel at peace today?'],
    ['¿Qué quieres soltar antes de dormir?', 'What do you want to let go of before you sleep?'],
    ['¿Qué palabra resume tu día?', 'What single word sums up your day?'],
  ),
  ...about(
    'meaning',
    [
      '¿Cuándo has actuado hoy como la persona que quieres ser?',
      'When did you act today like the person you want to be?',
    ],
    [
      '¿Qué te importa de verdad, y cómo lo has cuidado hoy?',
      'What truly matters to you, and how did you honour it today?',
    ],
    ['¿Qué te gustaría dejar por escrito?', 'What would you like to leave in writing?'],
  ),
  ...about(
    'close',
    ['¿Qué te llevas de hoy y qué dejas aquí?', 'What do you keep from today, and what do you leave here?'],
    [
      'Cuéntale tu día a quien serás dentro de un año.',
      'Tell the person you’ll be in a year how your day went.',
    ],
    [
      '¿Qué querrás recordar de hoy dentro de unos años?',
      'What will you want to remember of today years from now?',
    ],
  ),
];
