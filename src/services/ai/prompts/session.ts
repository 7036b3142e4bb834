import { pick } from '#/i18n/pick';
import { detectCrisisRiskSync } from '#/rules/mood/crisis';
import { asData } from '../ask';
import { buildSystemPrompt, PERSONA, type Persona } from '../persona';
import { type ChatMessage, prose, sendMessage } from '../transport';
import { _withSafety } from './voice';

/** What the coach is told with each request. */
export type SessionContext = {
  profile: unknown;
  /** Figures and titles, as compact data. */
  pack: object;
  /** The same day on one line. */
  line: string;
  /** What was said in earlier talks. */
  memory: string;
  /** What no advice may overlook: allergies, injuries, a pregnancy. Empty where nothing is known. */
  limits: string;
  /** Who speaks, where it isn't the daily coach. */
  persona?: Persona;
  /** The part of life that the talk is focused on. */
  focus?: string;
  /** What this talk is about, and how to speak in it. */
  note?: string;
};

export type SessionAsk = { maxTokens?: number; model?: string; signal?: AbortSignal };

const spoken = () =>
  pick(
    'Hablas en voz alta con una persona: frases cortas y completas, sin títulos, listas, markdown ni emojis.',
    'You are speaking aloud with a person: short, whole sentences, no headings, lists, markdown or emojis.',
  );

/** Spanish adjectives tell a woman from a man, and nobody was asked. */
const toAnybody = () =>
  pick(
    'No sabes si la persona es hombre o mujer: háblale con formas que valgan para cualquiera ("¿cómo te sientes?", no "¿estás cansada?").',
    '',
  );

const focusLine = (focus: string) =>
  pick(
    `La persona ha pedido enfocar la charla en: ${focus}.`,
    `The person has asked to focus this talk on: ${focus}.`,
  );

const systemOf = ({
  profile,
  pack,
  memory,
  limits,
  focus,
  persona = PERSONA.COACH,
  note = spoken(),
}: SessionContext) =>
  _withSafety(
    buildSystemPrompt({
      persona,
      profile,
      contextPack: pack,
      extraSystem: [limits, memory && asData(memory), focus && focusLine(focus), toAnybody(), note]
        .filter(Boolean)
        .join('\n\n'),
    }),
  );

/** Worrying messages never reach the AI: they are left out of the talk, also later on. */
const isSafe = ({ role, content }: ChatMessage) =>
  role !== 'user' || detectCrisisRiskSync(content).level === 'none';

/** The next line of a talk. A failure of the connection is thrown. */
export async function sessionReply(
  context: SessionContext,
  messages: readonly ChatMessage[],
  { maxTokens = 420, ...options }: SessionAsk = {},
): Promise<string> {
  const system = systemOf(context);
  const { text } = await sendMessage({ ...options, messages: messages.filter(isSafe), system, maxTokens });
  return prose(text).trim();
}

/** A single thing to say, written from the day. */
export const sessionSays = (
  context: SessionContext,
  request: string,
  options?: SessionAsk,
): Promise<string> =>
  sessionReply(
    context,
    [{ role: 'user', content: [context.line && asData(context.line), request].filter(Boolean).join('\n\n') }],
    options,
  );

/** What is asked of the coach in each part of a session. */
export const SESSION_REQUESTS = {
  nudge: (seed: string, facts: object) =>
    `${pick(
      `Acércate de forma proactiva sobre: ${seed}`,
      `Proactively reach out about: ${seed}`,
    )}\n${asData(facts)}\n${pick(
      'Ofrece UN empujón cálido y breve (2-3 oraciones cortas) anclado en sus datos reales. Valida y luego sugiere UN pasito realizable. Sin presión ni clichés.',
      'Offer ONE warm, brief nudge (2-3 short sentences) grounded in their real data. Validate, then suggest ONE tiny doable step. No pressure, no clichés.',
    )}`,
  checkin: (mood: string, words: string) =>
    [
      asData([`${pick('Ánimo ahora', 'Mood now')}: ${mood}`, words].filter(Boolean).join('\n')),
      pick(
        'Valida con calidez cómo se siente ahora mismo y luego ofrece UNA reflexión cálida y constructiva (sin positividad tóxica, sin "arreglar"), anclada en su vida y datos reales. 3-4 oraciones cortas. Cierra invitando a una breve reflexión, sin presión.',
        'Gently validate how they feel right now, then offer ONE warm, constructive reflection (not toxic positivity, not a fix), grounded in their real life and data. 3-4 short sentences. End by inviting them to a brief reflection, no pressure.',
      ),
    ].join('\n\n'),
  close: () =>
    pick(
      'Cierra la sesión: una línea cálida + UNA intención simple y amable para hoy, anclada en su vida. 2 oraciones cortas. Déjala arriba, nunca presionada.',
      'Close the session: one warm line + ONE simple, kind intention for today grounded in their life. 2 short sentences. Leave them uplifted, never pressured.',
    ),
};

/** Without this the model promises reminders that never come. */
export const cannotAct = (): string =>
  pick(
    'No puedes cambiar nada en la app ni poner avisos: propón el cambio y di en qué pantalla se hace; nunca digas que ya está hecho.',
    'You can’t change anything in the app or set reminders: suggest the change and say on which screen it is made; never say that it is already done.',
  );

/** The same for the daily coach, for whom the app moves appointments. */
const cannotActExceptMoving = () =>
  pick(
    'Salvo las citas, que mueve la propia app, no puedes cambiar nada en ella ni poner avisos: propón el cambio y di en qué pantalla se hace; nunca digas que ya está hecho.',
    'Except for appointments, which the app itself moves, you can’t change anything in it or set reminders: suggest the change and say on which screen it is made; never say that it is already done.',
  );

/** How the open talk is led. */
export const openTalk = (line: string): string =>
  [
    line &&
      `${pick('Contexto de la sesión (agregado, respétalo)', 'Session context (aggregate, respect it)')}: ${asData(line)}`,
    pick(
      'Charla abierta con el usuario. Responde con calidez y concreción. Si pregunta qué puede hacer o pide un plan, sugiere cosas ESPECÍFICAS y qué módulo/función de la app le ayuda. Si te pide mover/reprogramar un evento de su agenda, dile que lo pida con su nombre y la hora nueva. Respuestas más bien cortas.',
      'Open chat with the user. Reply warmly and concretely. If they ask what they can do or for a plan, suggest SPECIFIC things and which module/feature of the app helps. If they ask to move/reschedule an event on their agenda, tell them to ask for it by its name and the new time. Keep replies fairly short.',
    ),
    cannotActExceptMoving(),
    spoken(),
  ]
    .filter(Boolean)
    .join('\n\n');
