/*
 * Asks the AI for everything around habits: encouragement, patterns, the design of one habit,
 * suggestions and the weekly steps of a goal. Encouragement and patterns come back as prose
 * through coachSays, the rest as JSON that a read function reduces to a usable shape or null. Each
 * request ends with the person's limits, and text from the user is quoted or wrapped as data
 * before it enters a prompt. Empty input returns early where a function checks for it, so no
 * request is spent. Nothing is cached here: each call that gets past those checks asks anew.
 */
import { dayKey } from '#/core/days';
import { isRecord, listOr, readText, recordOr, recordsOf, textList, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { RECURRENCE } from '#/rules/agenda/routine';
import { asData, GEMINI_PRESET, promptCall } from '../ask';
import { inAppLanguage, jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { limitsLine } from '../person';
import { coachSays } from './voice';

/** Cheers somebody on after a streak broke. A failure of the connection is thrown. */
export const aiHabitMotivation = async (habit: string, lostDays: number): Promise<string> => {
  // Quoting as JSON escapes quotes and line breaks, so that any name remains one string inside the
  // sentence: Leer "más" becomes "Leer \"más\"".
  const name = JSON.stringify(textOr(habit));
  return coachSays(
    pick(
      `He roto una racha de ${lostDays} días en el hábito ${name}. Escríbeme un mensaje corto, de dos o tres frases, que me anime a retomarlo hoy sin culpa.`,
      `I broke a streak of ${lostDays} days on the habit ${name}. Write me a short message of two or three sentences that encourages me to pick it back up today, without guilt.`,
    ) + (await limitsLine()),
    220,
  );
};

export type HabitAggregates = {
  /**
   * The aggregates go to the model as they are, under these field names, so a renamed field also
   * changes what the model reads.
   */
  name: string;
  recurrence?: string;
  adherencePct?: number;
  currentStreak?: number;
  bestStreak?: number;
  weekDoneCount?: number;
};

/** A pattern in how the habits are kept. Empty without habits; a failure of the connection is thrown. */
export async function aiHabitPatterns(
  habits: readonly HabitAggregates[] | null | undefined,
): Promise<string> {
  // Null and undefined become an empty list here, which ends the call without a request. Only the
  // first twenty habits are sent, so the caller's order decides which ones count when there are
  // more.
  const aggregates = listOr(habits).slice(0, 20);
  if (!aggregates.length) return '';
  return coachSays(
    pick(
      `Estos son los agregados de mis hábitos:\n${asData(aggregates)}\nDime con calidez un patrón que veas (qué va bien, qué se queda atrás, en qué día o hábito) y un solo microajuste concreto. Tres o cuatro frases, sin culpa.`,
      `These are the aggregates of my habits:\n${asData(aggregates)}\nTell me warmly one pattern you see (what goes well, what lags, on which day or habit) and one concrete micro-adjustment. Three or four sentences, no guilt.`,
    ) + (await limitsLine()),
    400,
  );
}

// ---------- the design of one habit ----------

export type HabitDesign = { anchor: string; tinyVersion: string; ifThen: string; identity: string };

/**
 * A function rather than a constant, like the other system prompts here, because pick chooses the
 * language when it runs. Built once at load, the text would stay in the language the app started
 * with.
 */
const SYS_HABIT_DESIGN = () =>
  jsonPrompt({
    task: pick(
      'Diseñas un hábito para que se sostenga solo: colgado de algo que la persona ya hace y tan pequeño que no dé pereza.',
      'You design a habit so that it holds by itself: hung on something the person already does, and so small that it takes no effort to start.',
    ),
    answer: {
      anchor: pick(
        'la rutina que ya existe y lo dispara: "después de cepillarme los dientes"',
        'the existing routine that triggers it: "after I brush my teeth"',
      ),
      tinyVersion: pick('su versión de dos minutos', 'its two-minute version'),
      ifThen: pick(
        'un plan para el obstáculo más probable: "si llego tarde, entonces…"',
        'a plan for the most likely obstacle: "if I get home late, then…"',
      ),
      identity: pick('en quién te convierte: "alguien que…"', 'who it makes of you: "someone who…"'),
    },
    rules: [
      inAppLanguage(),
      pick(
        'Cada campo, una frase corta en primera persona.',
        'Each field is one short sentence in the first person.',
      ),
    ],
  });

/**
 * A trigger, a two-minute version and a plan for obstacles; null for an answer of no use. A failure of the connection
 * is thrown.
 */
export async function aiDesignHabit(habit: unknown, frequency?: string | null): Promise<HabitDesign | null> {
  // Blank input gives null, the same result as a useless answer, so a caller cannot tell the two
  // apart.
  const name = readText(habit);
  if (!name) return null;
  const often = readText(frequency);
  // The quotes mark where the name ends and the frequency begins: "Leer" (daily). Without a
  // frequency there are no empty brackets.
  const material = asData(often ? `${JSON.stringify(name)} (${often})` : JSON.stringify(name));
  return promptCall({
    system: SYS_HABIT_DESIGN(),
    prompt:
      pick(`Mi hábito:\n${material}\nDiséñalo.`, `My habit:\n${material}\nDesign it.`) + (await limitsLine()),
    maxTokens: 500,
    // Each field is read on its own, so one that is missing does not spoil the others.
    read: (answer) => {
      const said = recordOr(answer);
      const design = {
        anchor: textOr(said.anchor),
        tinyVersion: textOr(said.tinyVersion),
        ifThen: textOr(said.ifThen),
        identity: textOr(said.identity),
      };
      // One filled field is enough. An answer with only an anchor is returned with the other three
      // empty, so whoever shows a design must cope with empty texts; four empty fields give null.
      return Object.values(design).some(Boolean) ? design : null;
    },
  });
}

// ---------- habits worth having ----------

/** The icons a suggestion may choose from; the editor knows more. */
const ICONS = 'water,walk,book,moon,barbell,heart,leaf,sparkles,sunny,nutrition'.split(',');

/** As the model gives it: whoever shows it checks the icon and the rhythm. */
export type HabitSuggestion = {
  name?: unknown;
  icon?: unknown;
  recurrence?: unknown;
  why?: unknown;
  /**
   * Requested only by aiSuggestHabitsForGoals, so suggestions made from a free wish normally come
   * without it.
   */
  forGoal?: unknown;
};

/**
 * The icons and rhythms offered come from the lists in code, so a new RECURRENCE value reaches the
 * prompt by itself. There is no general rule about language here: the English wording asks for
 * English field by field instead.
 */
const SYS_HABIT_SUGGEST = () =>
  jsonPrompt({
    task: pick(
      'Eres un coach de hábitos de alto nivel. Propones hábitos que construyen de verdad la vida de una persona: salud, energía, mente, foco, productividad, relaciones, finanzas o crecimiento personal.',
      'You are a high-level habits coach. You propose habits that genuinely build up a person’s life: health, energy, mind, focus, productivity, relationships, finances or personal growth.',
    ),
    answer: {
      habits: [
        {
          name: pick('corto y concreto', 'short and concrete, in English'),
          icon: oneOfKeys(ICONS),
          recurrence: oneOfKeys(Object.values(RECURRENCE)),
          why: pick(
            'una o dos frases: el beneficio real y cómo mejora a la persona',
            'one or two sentences in English: the real benefit and how it improves the person',
          ),
        },
      ],
    },
    rules: [
      pick(
        'Entre 12 y 15 hábitos variados, de varias áreas de la vida, del que más impacto tiene al que menos.',
        'Between 12 and 15 varied habits from several areas of life, from the highest to the lowest impact.',
      ),
      pick(
        'Primero los hábitos clave y las prácticas con evidencia: ejercicio, sueño, lectura, diario, planificación, gratitud, aprendizaje, finanzas, vínculos, naturaleza, respiración. Nada trivial ni de relleno.',
        'Keystone habits and practices with evidence first: exercise, sleep, reading, journaling, planning, gratitude, learning, finances, social connection, nature, breathing. Nothing trivial, no filler.',
      ),
      pick(
        'Cada uno accionable, con un disparador claro de cuándo o cuánto.',
        'Each one actionable, with a clear trigger of when or how much.',
      ),
    ],
  });

/**
 * Shared by both kinds of suggestion, which differ only in the prompt they pass. The limits are
 * added here, so neither caller should add them again. Null from promptCall becomes an empty list,
 * while a rejection goes through to the caller.
 */
const suggestHabits = async (prompt: string): Promise<HabitSuggestion[]> =>
  (await promptCall({
    ...GEMINI_PRESET,
    system: SYS_HABIT_SUGGEST(),
    prompt: prompt + (await limitsLine()),
    maxTokens: 2200,
    // Keeps the entries that are records and checks none of their fields; a missing list of habits
    // gives no suggestions.
    read: (answer) => recordsOf(recordOr(answer).habits),
  })) ?? [];

/** Habits for what somebody wants of their life. A failure of the connection is thrown. */
export const aiSuggestHabits = (goal: string): Promise<HabitSuggestion[]> =>
  suggestHabits(
    pick(
      `Lo que busco:\n${asData(goal)}\nDame una lista larga y variada de hábitos que me eleven, cada uno con su beneficio.`,
      `What I am after:\n${asData(goal)}\nGive me a long, varied list of uplifting habits, each with its benefit.`,
    ),
  );

/** Habits that carry the active goals. None without goals; a failure of the connection is thrown. */
export async function aiSuggestHabitsForGoals(titles: unknown): Promise<HabitSuggestion[]> {
  // The titles become one line, so ['Correr 10 km', 'Ahorrar'] is sent as "Correr 10 km ·
  // Ahorrar". If no usable title is left, the joined text is empty and no request is made.
  const goals = textList(titles).join(' · ');
  if (!goals) return [];
  // The extra field "forGoal" is described in this prompt because the system prompt is shared with
  // aiSuggestHabits, where there is no goal to name. Asking for the exact title lets a suggestion
  // be matched to its goal.
  return suggestHabits(
    pick(
      `Mis metas activas:\n${asData(goals)}\nDame hábitos que sostengan cada meta. Empieza "why" diciendo a qué meta sirve el hábito y por qué, y añade a cada uno el campo "forGoal" con el título exacto de esa meta.`,
      `My active goals:\n${asData(goals)}\nGive me habits that support each goal. Begin "why" by saying which goal the habit serves and why, and add to each the field "forGoal" with the exact title of that goal.`,
    ),
  );
}

// ---------- a goal, week by week ----------

/** As the model gives it: the goals screen takes it only with its weeks. */
export type GoalBreakdown = {
  /**
   * Every field is optional and unchecked, even inside a week, so each has to be tested before
   * use.
   */
  summary?: unknown;
  weeks?: { week?: unknown; focus?: unknown; actions?: unknown }[];
  linkedHabits?: unknown;
};

/**
 * The numbers and texts asked for here are only a request to the model. The limit of four weeks is
 * not enforced when the answer is read, so a longer list comes through whole.
 */
const SYS_GOAL = () =>
  jsonPrompt({
    task: pick(
      'Eres un coach de metas. Divides una meta en pasos semanales realistas.',
      'You are a goals coach. You break a goal into realistic weekly steps.',
    ),
    answer: {
      summary: pick('una frase corta que motiva', 'one short motivating sentence'),
      weeks: [
        {
          week: pick('número, desde 1', 'a number, from 1'),
          focus: pick('en qué se centra la semana', 'what the week is about'),
          actions: [pick('acciones concretas', 'concrete actions')],
        },
      ],
      linkedHabits: [
        pick('nombres de hábitos diarios que ayudarían', 'names of daily habits that would help'),
      ],
    },
    rules: [
      inAppLanguage(),
      pick(
        'Cuatro semanas como mucho; menos, si la fecha límite llega antes.',
        'At most 4 weeks; fewer when the deadline comes sooner.',
      ),
      pick(
        'Si la meta va contra la salud de la persona, "summary" lo dice con tacto y las semanas planean algo seguro en su lugar.',
        'Where the goal goes against the person’s health, "summary" says so tactfully and the weeks plan something safe instead.',
      ),
    ],
  });

/** The first weeks towards a goal, as the model gives them, or null. A failure of the connection is thrown. */
export async function aiBreakdownGoal(
  goal: string,
  { deadline }: { deadline?: string | null } = {},
): Promise<GoalBreakdown | null> {
  // Empty when there is no deadline, which removes its line from the prompt below.
  const until = readText(deadline);
  // Today's date is sent because the model has no clock: without it, a deadline could not be
  // turned into a number of weeks. The parts are joined one to a line after the empty ones are
  // dropped.
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_GOAL(),
    prompt: [
      `${pick('Mi meta', 'My goal')}:\n${asData(goal)}`,
      until && `${pick('Fecha límite', 'Deadline')}: ${until}.`,
      `${pick('Hoy es', 'Today is')} ${dayKey()}.`,
      pick('Divídela en pasos.', 'Break it down.'),
      await limitsLine(),
    ]
      .filter(Boolean)
      .join('\n'),
    maxTokens: 1300,
    // The cast checks nothing beyond the answer being a record. An answer without weeks still
    // passes, and only one that is not a record becomes null.
    read: (answer) => (isRecord(answer) ? (answer as GoalBreakdown) : null),
  });
}
