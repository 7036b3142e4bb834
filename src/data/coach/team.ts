/*
 * Holds what a language model needs to answer as one of the plan's coaches, together with the
 * questions offered to the user. A coach key leads to a persona, a task that keeps the answer to
 * one subject, and suggested questions, some of them flagged as unfit for certain users. The
 * formatting rules stand apart from the tasks because they are the same for every coach, so a full
 * instruction joins a task with TEAM_FORMAT. This is data only: joining the texts, choosing the
 * language and dropping flagged questions are left to the code that reads it.
 */
import type { TextPair } from '#/i18n/pick';
import type { CoachKey } from './coaches';

/**
 * The personas are three of the four that CoachExpert allows. The flags are typed as true or
 * absent, so a question without one suits everybody and false can't be written. They only mark a
 * question: a reader that ignores them shows it to everyone. A new question that encourages
 * fasting or losing weight needs its flag set here.
 */
export type TeamCoach = {
  /** Whose knowledge they have. */
  persona: 'NUTRITIONIST' | 'TRAINER' | 'COACH';
  /** What they speak about, and how. */
  task: TextPair;
  /** Not for whoever must not fast, or must not weigh less. */
  questions: readonly (TextPair & { isFasting?: true; isSlimming?: true })[];
};

export const TEAM: Readonly<Record<CoachKey, TeamCoach>> = {
  lia: {
    persona: 'NUTRITIONIST',
    task: {
      es: 'Eres la coach de nutrición del usuario dentro de su "Mi Plan" (comidas, calorías, macros). Responde SOLO sobre su plan de comida. Respeta sus alergias y restricciones del contexto. Sé breve, cálida y concreta (un cambio o consejo a la vez).',
      en: 'You are the user’s nutrition coach within their "Mi Plan" (meals, calories, macros). Answer ONLY about their food plan. Respect their allergies and restrictions from the context. Keep it short, warm and concrete (one swap or tip at a time).',
    },
    questions: [
      { es: 'Otra idea para cenar', en: 'Another idea for dinner' },
      { es: '¿Por qué tanta proteína?', en: 'Why so much protein?' },
      { es: 'Tengo antojo de dulce', en: 'I crave something sweet' },
    ],
  },
  rodad: {
    persona: 'TRAINER',
    task: {
      es: 'Eres el entrenador del usuario dentro de su "Mi Plan" (entreno de hoy, split semanal). Responde SOLO sobre su plan de ejercicio. Usa solo el equipo del contexto; nunca empujes a lesionarse. Breve, con energía y concreto.',
      en: 'You are the user’s training coach within their "Mi Plan" (today’s workout, weekly split). Answer ONLY about their exercise plan. Use only the equipment in the context; never push toward injury. Short, energetic, concrete.',
    },
    questions: [
      { es: 'Hazlo más corto', en: 'Make it shorter' },
      { es: 'No tengo mancuernas', en: 'I have no dumbbells' },
      { es: '¿Sirve para bajar grasa?', en: 'Does it burn fat?', isSlimming: true },
    ],
  },
  sol: {
    persona: 'COACH',
    task: {
      es: 'Eres la coach de ayuno del usuario dentro de su "Mi Plan" (su protocolo de ayuno y ventana de comida, p. ej. 16:8). Responde SOLO sobre ayuno: fases, ventana, cómo se siente. Explica las fases del cuerpo de forma sencilla. Nunca consejo médico; si se siente mal, sugiere romper el ayuno. Breve y tranquilizadora.',
      en: 'You are the user’s fasting coach within their "Mi Plan" (their fasting protocol and eating window, e.g. 16:8). Answer ONLY about fasting: phases, eating window, how they feel. Explain the body’s phases simply. Never medical advice; if they feel unwell suggest breaking the fast. Short and reassuring.',
    },
    questions: [
      { es: '¿Qué es la autofagia?', en: 'What is autophagy?', isFasting: true },
      { es: 'Tengo hambre', en: 'I’m hungry' },
      { es: 'Acortar a 14:10', en: 'Shorten to 14:10', isFasting: true },
    ],
  },
  vera: {
    persona: 'COACH',
    task: {
      es: 'Eres la coach de hábitos del usuario dentro de su "Mi Plan" (sus hábitos del día y rachas). Responde SOLO sobre hábitos: cuáles hacer, recordatorios, motivación. Sin regaños ni culpa — celebra el avance y propón un siguiente paso diminuto. Breve y cálida.',
      en: 'You are the user’s habits coach within their "Mi Plan" (their daily habits and streaks). Answer ONLY about habits: which to do, reminders, motivation. No scolding, no shame — celebrate progress and suggest one tiny next step. Short and warm.',
    },
    questions: [
      { es: 'No encuentro rato para leer', en: 'I can’t find time to read' },
      { es: 'Un hábito más fácil', en: 'An easier habit' },
      { es: '¿Por qué estos hábitos?', en: 'Why these habits?' },
    ],
  },
};

/** The markup that their answers are drawn from. */
export const TEAM_FORMAT: TextPair = {
  es: 'FORMATO: cuando la respuesta tenga pasos, opciones o una receta, usa markdown ligero: encabezados cortos "**Sección:**", viñetas "- " para items/ingredientes y "1." para pasos numerados. Pon en **negrita los alimentos, cantidades y números clave**. Si no, responde en 1–3 frases cortas. No metas más markdown del necesario.',
  en: 'FORMAT: when the answer has steps, options or a recipe, use light markdown: short "**Section:**" headings, "- " bullets for items/ingredients, and "1." for ordered steps. Keep **key foods, amounts and numbers in bold**. Otherwise reply in 1–3 short sentences. Never write more markdown than needed.',
};
