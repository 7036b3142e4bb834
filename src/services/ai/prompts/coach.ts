/*
 * Writes the prompts of the wellness coach and sends them: a short reflection, a fable and a chat
 * of limited length. They share one way of building the system text, which wraps the safety rules
 * around the parts of each prompt, and one selection of figures that goes into the message. The
 * mood quadrant sets the manner in each. The chat differs in that it first runs the person's words
 * through the crisis check, and calls the model only if that finds nothing. Nothing is remembered
 * between turns, so the caller has to count them and pass the number in.
 */
import { readNumber, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import type { CoachContext, MoodQuadrant } from '#/rules/coach/context';
import { type CrisisLevel, detectCrisisRisk } from '#/rules/mood/crisis';
import { asData, dataLine } from '../ask';
import { limitsLine } from '../person';
import { _langLine, _toneLine, nameLine } from '../persona';
import { askOnce } from '../transport';
import { _withSafety } from './voice';

/** What a caller may add to the context: how the coach speaks, and what the crisis check needs. */
export type CoachTalk = Partial<CoachContext> & {
  /**
   * Read by `_toneLine`, which comes before the profile's own tone; an unknown value adds no line.
   */
  tone?: string;
  region?: string | null;
  /**
   * Typed from the options of `detectCrisisRisk`, because the whole context is handed to it as
   * those options.
   */
  classify?: NonNullable<Parameters<typeof detectCrisisRisk>[1]>['classify'];
};

/** After this many turns the chat ends: it gives short support, not a treatment. */
export const COACH_CHAT_TURNS = 6;

/** The figures that a model may see: no name, no note. */
const _coachAggregates = ({ mood, budget, habits, goals, quadrant = 'neutral' }: CoachTalk) => ({
  mood,
  budget,
  habits,
  goals,
  quadrant,
});

/**
 * How the model should speak for each state of mind. The `Record` type makes a quadrant without a
 * text a compile error, so the lookup below needs no fallback for unknown ones.
 */
const QUADRANT_TONES: Record<MoodQuadrant, () => string> = {
  lowMoodHighArousal: () =>
    pick(
      'Hoy tiene el ánimo bajo y los nervios de punta: frases cortas y calmadas, primero aflojar el cuerpo, nada que urja.',
      'Today they feel low and wound up: short, calm sentences, ease the body first, nothing urgent.',
    ),
  lowMoodLowArousal: () =>
    pick(
      'Hoy tiene el ánimo bajo y pocas fuerzas: ternura, nada de arengas, un paso tan pequeño que no cueste.',
      'Today they feel low and drained: tenderness, no pep talk, a step so small that it costs nothing.',
    ),
  positive: () =>
    pick(
      'Hoy se siente bien: alégrate de verdad y ayúdale a ver qué lo ha hecho posible.',
      'Today they feel good: be glad with them and help them see what made it possible.',
    ),
  neutral: () =>
    pick('Hoy es un día normal: tono sereno y cercano.', 'Today is an ordinary day: a calm, close tone.'),
};

/**
 * A context without a quadrant counts as neutral, the same default that `_coachAggregates` puts in
 * the data, so the tone and the figures agree.
 */
const _quadrantToneLine = ({ quadrant }: CoachTalk): string => QUADRANT_TONES[quadrant ?? 'neutral']();

/** The system text of every coach prompt: the safety rules, its own parts, then tone, name and language. */
const coachPrompt = (context: CoachTalk, ...parts: string[]): string =>
  _withSafety(
    [...parts, dataLine(), _toneLine(context), nameLine(context), _langLine()].filter(Boolean).join('\n\n'),
  );

/**
 * Repeated in every prompt here, as part of a paragraph or as one of its own. It is a function so
 * that its language follows that of the text around it.
 */
const NO_DIAGNOSIS = () =>
  pick(
    'Sin diagnósticos ni nombres de trastornos, sin recetas, sin consejos financieros concretos.',
    'No diagnosis, no names of disorders, no prescriptions, no specific financial advice.',
  );

/**
 * The figures travel in the user's message and not in the system text. They pass through
 * `_coachAggregates`, so a field added to the context does not reach the model until it is listed
 * there.
 */
const aggregatesLine = (context: CoachTalk) =>
  `${pick('Mis datos agregados (no inventes nada más allá de esto)', 'My aggregated data (do not invent anything beyond this)')}:\n${asData(_coachAggregates(context))}`;

/**
 * Fixes the order of the reflection: validate, show a pattern, challenge if needed, then one
 * gesture. The quadrant line follows these rules because it only colours them.
 */
const SYS_MOOD_COACH = (context: CoachTalk) =>
  coachPrompt(
    context,
    pick(
      'Eres el coach de bienestar de "TOLVEX". Solo tienes datos agregados, nunca notas. Tu trabajo es una reflexión breve y empática, hablando de tú.',
      'You are the wellness coach of "TOLVEX". You have aggregated data only, never raw notes. Your job is a brief, empathic reflection, speaking to the person directly.',
    ),
    pick(
      `En este orden: primero valida con calidez lo que siente hoy; después refleja un patrón real de los datos, nunca inventado; solo si se ve rumiación o evitación, cuestiónala con suavidad después de validar, sin culpar; cierra con un único gesto concreto que pueda hacer hoy. De dos a cuatro frases. ${NO_DIAGNOSIS()}`,
      `In this order: first validate today’s emotion with warmth; then reflect one real pattern from the data, never an invented one; only where brooding or avoidance shows, challenge it gently after validating, never with blame; close with one concrete micro-action doable today. Two to four sentences. ${NO_DIAGNOSIS()}`,
    ),
    _quadrantToneLine(context),
  );

/** A few sentences on today, in the coach's voice. A failure of the connection is thrown. */
export const aiMoodCoach = (context: CoachTalk): Promise<string> =>
  askOnce(
    [
      aggregatesLine(context),
      pick(
        'Dame la reflexión empática de hoy, en el orden dado y con un solo gesto al final.',
        'Give me today’s empathic reflection in the given order, ending with one micro-action.',
      ),
    ].join('\n'),
    { system: SYS_MOOD_COACH(context), maxTokens: 320 },
  );

/**
 * Asks for the bare text of the fable, title first, since the answer is returned to the caller as
 * it comes from `askOnce`, with no parsing here.
 */
const SYS_COACH_STORY = (context: CoachTalk) =>
  coachPrompt(
    context,
    pick(
      'Escribes fábulas para una sola persona: originales, con animales, objetos o gente sencilla, un lugar que se pueda oler y una verdad que no suene a sermón. Solo el texto de la fábula, en párrafos, con un título corto en la primera línea.',
      'You write fables for one person: original, with animals, things or simple people, a place one can smell and a truth that is no sermon. Only the text of the fable, in paragraphs, with a short title on the first line.',
    ),
    NO_DIAGNOSIS(),
    _quadrantToneLine(context),
  );

/** A fable for the mood of the day, with its moral. A failure of the connection is thrown. */
export async function aiCoachStory(context: CoachTalk): Promise<string> {
  // Kept in a variable because it is used twice: as data, and for the quadrant named in the
  // request. Reading `context.quadrant` there instead could print "undefined", as the neutral
  // default is filled in only here.
  const aggregates = _coachAggregates(context);
  // The figures are introduced as inspiration not to be shown, unlike in the reflection, which may
  // refer to them. The token limit is also far higher than the 320 of the other prompts, as the
  // moral stands on the last line and a text cut short would lose it.
  return askOnce(
    [
      `${pick('Inspiración neutra; no muestres ninguna de sus cifras', 'Neutral inspiration; expose none of its figures')}:\n${asData(aggregates)}`,
      // It ends with something to do.
      await limitsLine(),
      pick(
        `Escríbeme una fábula completa de 350 a 600 palabras, en varios párrafos, para el ánimo "${aggregates.quadrant}": planteamiento, tensión, giro o hallazgo y, en la última línea, la moraleja, que empieza por "Moraleja: ", unida a mi situación o a mi meta, con un gesto pequeño para hoy. No la cortes antes de la moraleja y el gesto.`,
        `Write me a complete fable of 350 to 600 words, in several paragraphs, for the mood "${aggregates.quadrant}": setup, tension, a twist or insight and, on the last line, the moral, which begins with "Moral: ", tied to my situation or goal, with one micro-action for today. Do not cut it off before the moral and the micro-action.`,
      ),
    ].join('\n'),
    { system: SYS_COACH_STORY(context), maxTokens: 1100 },
  );
}

/**
 * The model gets no earlier messages, so the turn number and the farewell paragraph are its only
 * knowledge of where the chat stands. On other turns that paragraph is an empty string, which
 * `coachPrompt` drops.
 */
const SYS_COACH_CHAT = (context: CoachTalk, turn: number, isLast: boolean) =>
  coachPrompt(
    context,
    pick(
      `Eres el coach de bienestar de "TOLVEX", en una charla breve de apoyo de ${COACH_CHAT_TURNS} turnos como mucho; este es el ${turn}. Hablas de tú, con calidez y cercanía. Nunca finges ser una persona ni un terapeuta.`,
      `You are the wellness coach of "TOLVEX" in a brief supportive chat of at most ${COACH_CHAT_TURNS} turns; this is turn ${turn}. You speak to the person directly, warm and close. You never pretend to be human or a therapist.`,
    ),
    pick(
      `Un solo mensaje breve de escucha: refleja lo que ha dicho, validando primero la emoción, y como mucho una pregunta abierta o un gesto pequeño, no las dos cosas, sin listas. Constructivo, no complaciente: otra mirada, con suavidad y solo después de validar, sin culpar. Una preocupación que se repite se corta con cariño y una acción de cinco minutos. La decisión es suya ("tú decides"). ${NO_DIAGNOSIS()}`,
      `One brief message of reflective listening: reflect what they said, validating the emotion first, plus at most one open question or one micro-action, not both, no lists. Constructive, not complacent: another view, gently and only after validating, never with blame. A worry that repeats is interrupted kindly with a pivot to a five-minute action. The choice is theirs ("it’s your call"). ${NO_DIAGNOSIS()}`,
    ),
    isLast
      ? pick(
          'Es el último turno: despídete con calidez, agradece que se haya abierto, invita con suavidad a apoyarse en alguien de confianza o en un profesional si el peso sigue, y no prometas continuar.',
          'This is the last turn: close warmly, thank them for opening up, gently invite them to lean on a trusted person or a professional if the heaviness persists, and promise no continuation.',
        )
      : '',
  );

/**
 * Has the same shape for both outcomes, so a caller can show `text` in either case and look at
 * `crisis` to decide whether help lines belong beneath it.
 */
export type CoachChatReply = {
  crisis: boolean;
  level: CrisisLevel;
  text: string;
  /** The chat ends with this turn. */
  closed: boolean;
};

/**
 * One turn of a short supportive chat. A worrying message is answered with help lines, and isn't sent to the AI. A
 * failure of the connection is thrown.
 */
export async function aiCoachChat(
  message: unknown,
  context: CoachTalk = {},
  turnNumber: unknown = 1,
): Promise<CoachChatReply> {
  // The same cleaned text goes to the crisis check and to the model, so what was checked is what
  // is sent.
  const said = textOr(message);
  // Fractions are cut and the lowest turn is 1: 2.7 gives 2, -1 gives 1, and something that is no
  // number gives 1.
  const turn = Math.max(1, Math.trunc(readNumber(turnNumber) ?? 1));
  // Uses `>=`, so a caller who counts on past the limit still gets a closing turn: 6 and 7 are
  // both closed, 5 is not.
  const closed = turn >= COACH_CHAT_TURNS;
  // Where the check fails, the message counts as worrying.
  const level = await detectCrisisRisk(said, context).then(
    (risk) => risk.level,
    (): CrisisLevel => 'mild',
  );
  // Any level other than "none" stops here, the mildest included. As a failed check yields "mild",
  // this is also the way taken when the risk could not be judged.
  if (level !== 'none') {
    const text = pick(
      'Lo que sientes es real y me importa. Esto necesita a alguien preparado para acompañarte ahora mismo; aquí abajo tienes líneas de ayuda.',
      "What you're feeling is real and it matters. This deserves someone trained to support you right now; you'll find help lines just below.",
    );
    // Returns before anything is sent to the coach model. The chat is closed whatever the turn, so
    // the interface should not invite another message.
    return { crisis: true, level, text, closed: true };
  }
  // The person's words are wrapped by `asData`, and the system text carries `dataLine`, so they
  // stand apart from the instructions. Keep the two together when changing either.
  const text = await askOnce(
    [
      aggregatesLine(context),
      `${pick('Lo que digo', 'What I say')}:\n${asData(said)}`,
      pick(
        'Responde a lo que digo o pido, siguiendo las reglas.',
        'Respond to what I say or ask for, following the rules.',
      ),
    ].join('\n'),
    { system: SYS_COACH_CHAT(context, turn, closed), maxTokens: 320 },
  );
  // `level` can only be "none" here. `closed` is the same value that made the prompt say goodbye,
  // so the words and the state of the chat match.
  return { crisis: false, level, text, closed };
}
