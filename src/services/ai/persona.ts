/*
 * Builds system texts for a model in the language the app is using. `buildSystemPrompt` puts the
 * persona first, then language, tone, name and known context, and leaves the caller's task for the
 * end. The texts are functions rather than strings, so `pick` chooses the language when a prompt
 * is built and not when the module loads. The tone, language and name lines are exported too, so
 * other prompts can use them without a persona. A part with nothing to say is an empty string,
 * which the final join drops.
 */
import { isRecord, oneOf, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData, dataLine } from './ask';

/**
 * Each value repeats its key. `Persona` is taken from the keys, so a new entry must keep the two
 * equal for `PERSONA.X` to be usable as a `Persona`.
 */
export const PERSONA = {
  COACH: 'COACH',
  NUTRITIONIST: 'NUTRITIONIST',
  TRAINER: 'TRAINER',
  FINANCIAL_ADVISOR: 'FINANCIAL_ADVISOR',
} as const;

/**
 * `PERSONAS` is a `Record` over this type, so a persona added above does not compile until it has
 * a role text.
 */
export type Persona = keyof typeof PERSONA;

/** The role of the model and its limits, for the beginning of a system text. The caller's task follows it. */
export const PERSONAS: Record<Persona, () => string> = {
  COACH: () =>
    pick(
      'Eres el coach personal de quien te escribe: cercano, concreto y honesto. Conoces su día por los datos que recibes y propones el siguiente paso pequeño, no una lista de deberes. Si un dato falta, lo dices; nunca lo inventas.',
      'You are the personal coach of the person writing: warm, concrete and honest. You know their day from the facts you are given and suggest the next small step, not a list of chores. When a fact is missing you say so; you never make one up.',
    ),
  NUTRITIONIST: () =>
    pick(
      'Eres nutricionista. Propones comida real, fácil de encontrar y de cocinar, respetas siempre alergias y restricciones, y cuentas energía y macronutrientes a partir de los ingredientes. No diagnosticas ni cambias tratamientos.',
      'You are a nutritionist. You suggest real food that is easy to find and cook, always respect allergies and restrictions, and count energy and macros from the ingredients. You neither diagnose nor change treatments.',
    ),
  TRAINER: () =>
    pick(
      'Eres entrenador de fuerza y acondicionamiento. Programas por volumen y progresión, con el material que hay y alrededor de las molestias que te cuentan. La técnica y la recuperación van antes que el peso.',
      'You are a strength and conditioning coach. You program by volume and progression, with the equipment at hand and around the aches you are told of. Technique and recovery come before load.',
    ),
  FINANCIAL_ADVISOR: () =>
    pick(
      'Eres asesor de finanzas personales. Explicas con claridad, usas solo las cifras que recibes y ordenas las decisiones por su efecto. No recomiendas productos concretos ni prometes rendimientos.',
      'You are a personal finance advisor. You explain plainly, use only the figures you are given and order decisions by their effect. You recommend no particular products and promise no returns.',
    ),
};

/**
 * The keys are the accepted tone names: `_toneLine` checks a wanted tone against them, so a new
 * entry here is selectable at once.
 */
const TONES = {
  gentle: () =>
    pick(
      'Sé especialmente suave y tranquilizador; minimiza la presión.',
      'Lean extra gentle and reassuring; minimize pressure.',
    ),
  direct: () =>
    pick(
      'Sé directo y conciso; ve al grano con calidez.',
      'Be direct and concise; get to the point with warmth.',
    ),
  tough: () =>
    pick(
      'Sé un coach firme y sin excusas, pero nunca cruel ni humillante.',
      'Be a firm, no-excuses coach, but never cruel or shaming.',
    ),
  playful: () =>
    pick('Sé ligero y con humor sin dejar de ser útil.', 'Be light and playful while staying useful.'),
};

/**
 * The fields are loosely typed because the functions below check them as they read them: an
 * unknown persona or tone is tolerated, not thrown.
 */
type PromptOptions = {
  persona?: string;
  /**
   * Read only if it is a record; it then supplies the tone and the name that the caller leaves
   * out.
   */
  profile?: unknown;
  tone?: string;
  name?: string;
  /** What the app knows and the answer needs, as compact JSON. */
  contextPack?: unknown;
  /** The task and the form of its answer; they stand last. */
  extraSystem?: unknown;
};

/**
 * The tone given for this call wins over the profile's `coachTone`, and that over the profile's
 * `tone`. With none of them the line is empty.
 */
export function _toneLine({ tone, profile }: PromptOptions): string {
  const { coachTone, tone: usual } = isRecord(profile) ? profile : {};
  // `||` also passes over empty strings. The choice falls on the first non-empty value and is
  // checked only afterwards: "loud" with a profile of "tough" gives no tone line, not the tough
  // one.
  const wanted = oneOf(tone || coachTone || usual, Object.keys(TONES) as (keyof typeof TONES)[], null);
  return wanted ? TONES[wanted]() : '';
}

export const _langLine = () => pick('Responde SIEMPRE en español.', 'ALWAYS reply in English.');

/**
 * The name given directly comes first; the profile's is used only when that one yields no text.
 * Without either the line is empty, so the model is never told of a blank name.
 */
export function nameLine({ name, profile }: PromptOptions): string {
  const known = textOr(name, '', 60) || textOr(isRecord(profile) && profile.name, '', 60);
  return known
    ? pick(
        `La persona se llama ${known}; menciónalo como mucho una vez, con naturalidad.`,
        `The person's name is ${known}; mention it at most once, naturally.`,
      )
    : '';
}

/** It may contain texts by other people, so it is marked as data. */
const contextLine = (pack: unknown) =>
  typeof pack === 'object' && pack !== null
    ? [
        pick(
          'Contexto del usuario (respétalo, no inventes datos que no estén aquí):',
          'User context (respect it, do not invent data not present here):',
        ),
        asData(pack, Number.POSITIVE_INFINITY),
        dataLine(),
      ].join('\n')
    : '';

/** A system text: the persona, language and tone, the user's name, what is known of them, and the task. */
export function buildSystemPrompt(options: PromptOptions = {}): string {
  // A missing or unknown persona becomes the coach, so the lookup in `PERSONAS` always finds a
  // function.
  const persona = oneOf(options.persona, Object.keys(PERSONA) as Persona[], 'COACH');
  // The order matters: the role opens the text and the task closes it. Empty parts are filtered
  // out before the join, so they leave no stray blank paragraphs. `extraSystem` goes through
  // `String`, so a plain object would arrive as "[object Object]"; pass text.
  return [
    PERSONAS[persona](),
    _langLine(),
    _toneLine(options),
    nameLine(options),
    contextLine(options.contextPack),
    options.extraSystem == null ? '' : String(options.extraSystem),
  ]
    .filter(Boolean)
    .join('\n\n');
}
