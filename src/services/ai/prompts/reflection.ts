/*
 * Writes two texts for the user: a short message of the day and a longer reflection meant to be
 * heard. Both read the clock, turn the known facts into lines and join them with instructions in
 * the language of the app. The short message goes out through askOnce. The reflection first gets a
 * plan, which shapes the prompt and sets the token limit, and then goes through reflectViaGemini.
 * Missing facts change the wording of the request instead of stopping it.
 */
import { instead } from '#/core/failure';
import { readText, recordOr } from '#/core/read';
import { capitalise } from '#/core/text';
import { isEN } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import type { TempUnit } from '#/i18n/temperature';
import { type DayPhase, lensOfTheDay, readWeather, realTimeOfDay } from '#/rules/coach/moment';
import { reflectionDirective } from '#/rules/coach/reflection';
import { dataLine } from '../ask';
import { askAbout, fact, ofHardDay } from '../facts';
import { _langLine } from '../persona';
import { planReflection } from '../reflectionPlan';
import { askOnce } from '../transport';
import { reflectViaGemini } from './voice';

/**
 * A fragment without a capital or a full stop, because both prompts set it into the middle of a
 * sentence.
 */
const noFalseMorning = () =>
  pick(
    'nada de "buenos días" ni de amaneceres por la tarde o por la noche',
    'no "good morning" and no sunrise in the afternoon or at night',
  );

// ---------- the message on the home ----------

const SYS_DAILY = () =>
  [
    pick(
      'Escribes el mensaje del día de una persona: dos o tres frases que hacen pensar y dan ganas de vivir este momento. Una sola idea, una imagen sencilla y verdadera, de tú. Sin frases hechas, sin arengas, sin emojis, sin título ni comillas. No inventas nada de su vida.',
      'You write a person’s message of the day: two or three sentences that make them think and want to live this moment. One single idea, one simple, true image, speaking to them directly. No clichés, no pep talk, no emojis, no title or quotation marks. You invent nothing about their life.',
    ),
    dataLine(),
    _langLine(),
  ].join('\n\n');

/**
 * Every field is optional, and the texts go into the prompt as the caller worded them. Hardness
 * and weekday are no facts in the sense of the prompt: they only add instructions.
 */
export type MotivationFacts = {
  name?: string;
  recentMood?: string;
  trend?: string;
  streak?: string;
  goals?: string;
  /** They feel bad, or have a funeral or a treatment. */
  isHard?: boolean;
  /** A value to lean on. */
  theme?: string;
  /**
   * Only whether it is filled counts. It adds the request to keep the moment to a subtle greeting,
   * and the name of the day itself stays out of the prompt.
   */
  weekday?: string;
};

/** The short message of the day. A failure of the connection is thrown. */
export function aiDailyMotivation(known: MotivationFacts = {}): Promise<string> {
  // Time and label come from a single reading of the clock, so the two can't contradict each other
  // around a change of phase.
  const { timeStr, label } = realTimeOfDay();
  // A fact without a value is null and is filtered out here, because the length of this list
  // decides below which request is made.
  const facts = [
    fact(pick('Nombre', 'Name'), known.name),
    fact(pick('Ánimo reciente', 'Recent mood'), known.recentMood),
    fact(pick('Tendencia del ánimo', 'Recent mood trend'), known.trend),
    fact(pick('Racha activa', 'Active streak'), known.streak),
    fact(pick('Metas en las que trabaja', 'Goals being worked on'), known.goals),
    fact(pick('Valor en el que apoyarse (no es una fecha)', 'Value to lean on (not a date)'), known.theme),
  ].filter((line) => line !== null);
  // The instructions about the moment end both kinds of request. Sentences that don't apply are
  // empty texts and are dropped before joining, so no double blanks arise.
  const moment = [
    pick(
      `IMPORTANTE: ahora son las ${timeStr} (${label}). Sé coherente: ${noFalseMorning()}.`,
      `IMPORTANT: it is currently ${timeStr} (${label}). Stay coherent: ${noFalseMorning()}.`,
    ),
    known.isHard ? `${capitalise(ofHardDay())}.` : '',
    known.weekday
      ? pick(
          'Como mucho, usa el momento como un saludo sutil; NO hagas que el día de la semana sea el tema.',
          'At most, use the moment as a subtle greeting; do NOT make the day of the week the theme.',
        )
      : '',
  ]
    .filter(Boolean)
    .join(' ');
  // With a goal and a mood there are two facts, and the message builds on them. With a weekday
  // alone, or only a hard day, the list is empty and a universal reflection is asked for, which
  // must not mention that data is missing.
  const prompt = facts.length
    ? askAbout(
        facts,
        `${pick(
          'Escribe el mensaje reflexivo de hoy para vivir este momento con motivación y hondura. Parte de estos datos y sus patrones, no del día de la semana.',
          'Write today’s reflective message to live this moment with motivation and depth. Build on these facts and their patterns, not on the day of the week.',
        )} ${moment}`,
      )
    : `${pick(
        'Escribe una reflexión universal y genuina sobre la vida, sin mencionar que faltan datos.',
        'Write a universal, genuine reflection on life, without mentioning that data is missing.',
      )} ${moment}`;
  return askOnce(prompt, { system: SYS_DAILY(), maxTokens: 320 });
}

// ---------- the reflection that is read aloud ----------

const SYS_REFLECTION = () =>
  [
    pick(
      'Eres psicólogo y filósofo y hablas como una persona de verdad: cercana, serena, inteligente. Escribes una reflexión breve para escucharse en voz alta: motivación real y con base científica, no una arenga.',
      'You are a psychologist and philosopher who talks like a real person: close, calm, intelligent. You write a short reflection to be heard aloud: real, science-based motivation, not a pep rally.',
    ),
    pick(
      'Desarrollas una sola idea, la base psicológica que recibes, coherente de principio a fin: explicas su mecanismo en palabras llanas, la aterrizas en la vida de quien escucha, dejas un paso pequeño y concreto para hoy y cierras con una frase o pregunta sobria que se quede. Te apoyas en filosofía de verdad (los estoicos, Séneca, Viktor Frankl), no en misticismo. Si citas o cuentas un hecho, solo lo que sabes con certeza.',
      'You develop one single idea, the psychological lens you are given, coherently from start to end: explain its mechanism in plain words, ground it in the listener’s life, leave one small concrete step for today and close with a sober line or question that lingers. You draw on real philosophy (the Stoics, Seneca, Viktor Frankl), not on mysticism. When you quote or tell a fact, only what you know for certain.',
    ),
    pick(
      'Prohibido lo que mata la credibilidad: "enciende tu fuego", "eres un guerrero", "conquista el día", gritos de animadora, épica hueca. Prohibido suponer estados que no te han dado (cansancio, agotamiento, tristeza) o inventar su vida: sin datos, hablas del mecanismo humano universal.',
      'Forbidden is what kills credibility: "ignite your fire", "you are a warrior", "conquer the day", cheerleader shouting, hollow epic. Forbidden is assuming states you were not given (tired, drained, sad) or inventing their life: without data you speak of the universal human mechanism.',
    ),
    pick(
      'El nombre, el clima y la hora son opcionales: solo si elevan la reflexión, como imagen orgánica, nunca anunciados al principio o al final. La hondura y la concisión van antes que los datos.',
      'Name, weather and time of day are optional: only where they lift the reflection, as an organic image, never announced at the start or end. Depth and concision come before data.',
    ),
    pick(
      'Tono cálido y directo, imágenes sencillas y verdaderas, lenguaje hablado natural. Entre 90 y 160 palabras, salvo que se pida otra LONGITUD. Sin títulos, emojis, markdown ni listas: solo texto seguido, listo para la voz.',
      'Warm, direct tone, simple true images, natural spoken language. Between 90 and 160 words, unless another LENGTH is asked for. No titles, emojis, markdown or lists: only flowing text, ready for voice.',
    ),
    dataLine(),
    _langLine(),
  ].join('\n\n');

/**
 * Each text completes the opening request of aiReflection and so begins in lower case. They are
 * functions so that pick runs when the prompt is built, not once when the module loads. The Record
 * type demands an entry for each phase, so a new phase can't be left without a purpose.
 */
const MOMENTS: Record<DayPhase, () => string> = {
  morning: () =>
    pick(
      'para empezar el día con claridad sobre lo que de verdad importa y un primer paso pequeño y concreto.',
      'to start the day with clarity about what truly matters and one small, concrete first step.',
    ),
  afternoon: () =>
    pick(
      'para mirar con realismo la mitad del día: qué se ha movido y cómo aprovechar lo que queda, sin presión.',
      'for a realistic mid-day perspective: what has moved and how to use the rest of the day, without pressure.',
    ),
  evening: () =>
    pick(
      'para cerrar el día con un balance honesto, una gratitud concreta y permiso para soltar lo que quedó sin hacer.',
      'to close the day with an honest balance, one concrete gratitude and permission to let go of what was left undone.',
    ),
  night: () =>
    pick(
      'para tener calma y perspectiva, sin pedir que se empiece nada, y dejar que la mente descanse.',
      'for calm and perspective, without asking to start anything, settling the mind to rest.',
    ),
};

/**
 * Says what the model may do with the weather. For the condition "Lluvia" and 12 degrees in
 * Celsius, the clause quotes the condition, gives the temperature as 12°C and asks for both to be
 * left unconverted and unchanged.
 */
function weatherClause(weather: unknown, unit: TempUnit): string {
  const known = readWeather(weather, unit);
  // Silence about missing weather would leave room for an invented sky, so the prompt forbids the
  // subject outright.
  if (!known) {
    return pick(
      'No tienes el clima; NO menciones el clima ni inventes cómo está el día afuera.',
      'You do not have the weather; do NOT mention the weather or invent what it is like outside.',
    );
  }
  // Has to name the same unit that readWeather was given above, or the instruction would
  // contradict the written temperature.
  const scale = unit === 'f' ? 'Fahrenheit (°F)' : 'Celsius (°C)';
  // Quoting as JSON escapes quotation marks and line breaks, so the condition stays one quoted
  // string within the sentence. The dash stands in when only the temperature is known.
  const condition = JSON.stringify(known.condition ?? '—');
  // Without a temperature, both its value and the rule on how to say it turn falsy and fall out in
  // the filter, so the model gets no rule for a number it lacks.
  return [
    pick(`Clima real ahora — condición: ${condition}.`, `Real weather now — condition: ${condition}.`),
    known.temperature && `${pick('Temperatura', 'Temperature')}: ${known.temperature}.`,
    pick(
      'La condición puedes decirla solo sin cambiarla, traducida a un español natural (nublado, mayormente nublado, parcialmente nublado, lluvia ligera, despejado o soleado).',
      'The condition may be said only without changing it.',
    ),
    known.temperature &&
      pick(
        `La temperatura, si la dices, exactamente como está escrita, en ${scale}, sin convertirla.`,
        `The temperature, only if said, exactly as written, in ${scale}, never converted.`,
      ),
    pick(
      'El clima es opcional: solo si encaja de forma orgánica y aporta hondura, nunca como un dato pegado al principio o al final.',
      'The weather is optional: only where it fits organically and adds depth, never as a fact tacked on at the start or end.',
    ),
  ]
    .filter(Boolean)
    .join(' ');
}

/**
 * Of the values for the moment, only "morning" and "evening" have an effect. A unit other than "f"
 * counts as Celsius, and the weather may have any shape because readWeather checks it.
 */
export type ReflectionFacts = {
  when?: string;
  name?: string;
  recentMood?: string;
  trend?: string;
  goals?: string;
  needs?: string;
  weather?: unknown;
  tempUnit?: string;
};

/** Asks the model to write for this person without listing what it knows of them. Empty without facts. */
function adaptation(known: ReflectionFacts): string {
  // Missing facts stay in this list as null, unlike in aiDailyMotivation, so the test below has to
  // look for a filled entry and not at the length.
  const facts = [
    fact(pick('Nombre', 'Name'), known.name),
    fact(pick('Último ánimo que apuntó', 'The mood they last noted'), known.recentMood),
    fact(pick('Tendencia del ánimo', 'Recent mood trend'), known.trend),
    fact(pick('Hacia dónde trabaja', 'What they work toward'), known.goals),
    fact(pick('Lo que parece necesitar hoy', 'What they seem to need today'), known.needs),
  ];
  if (!facts.some(Boolean)) return '';
  // Brings its own blank line, since the caller appends the result directly to the prompt. That is
  // why the case without facts returns an empty text and leaves no gap at the end.
  return `\n\n${askAbout(
    facts,
    pick(
      'Adapta la reflexión a esta persona sin decir que conoces sus datos y sin enumerar nada: solo dan el tono. Si los datos hablan de ánimo bajo, valida primero y levanta con autocompasión; si hablan de energía, ayúdale a llevarla a lo que importa. Tiene que sentirse escrita para quien escucha, hoy.',
      'Adapt the reflection to this person without saying that their data is known and without listing anything: it only sets the tone. Where the data say low mood, validate first and lift with self-compassion; where they say energy, help direct it to what matters. It must feel written for this person, today.',
    ),
  )}`;
}

/** The reflection of the day, written to be listened to. A failure is thrown. */
export async function aiReflection(given: ReflectionFacts = {}): Promise<string> {
  // The default covers only undefined. recordOr also turns null or another value that is no record
  // into an empty one, so the fields below can be read.
  const known = recordOr(given) as ReflectionFacts;
  const clock = realTimeOfDay();
  // A wished morning or evening wins over the clock; anything else falls back to the real phase.
  // Asked for an evening text at 9, the model gets the purpose of the evening, but the sentence
  // about the present still says morning.
  const phase = known.when === 'morning' || known.when === 'evening' ? known.when : clock.phase;
  // Awaited before the prompt is built, because the directive depends on it. A failed plan becomes
  // null and doesn't stop the reflection: the directive is then made without a plan, and no token
  // limit is passed on.
  const plan = await planReflection().catch(instead(null));
  const prompt = [
    pick(
      'Dame una reflexión profunda y con base psicológica',
      'Give me a deep, psychology-grounded reflection',
    ),
    MOMENTS[phase](),
    pick(
      `Ahora es ${clock.label}. NUNCA digas la hora ni los minutos: puede escucharse más tarde. El momento, solo a grandes rasgos ("esta mañana", "esta tarde", "esta noche"); ${noFalseMorning()}.`,
      `It is ${clock.label} now. NEVER say an exact time or minute: it may be listened to later. Name the moment only broadly ("this morning", "this afternoon", "tonight"); ${noFalseMorning()}.`,
    ),
    weatherClause(known.weather, known.tempUnit === 'f' ? 'f' : 'c'),
    reflectionDirective(plan, isEN()).trim(),
    pick(
      `BASE PSICOLÓGICA DE HOY (apóyala explicando su mecanismo en llano): ${lensOfTheDay()}`,
      `TODAY'S PSYCHOLOGICAL BASE (support it, explaining its mechanism plainly): ${lensOfTheDay()}`,
    ),
  ];
  // Parts without text are left out, and the rest become one paragraph. The adaptation is added
  // after joining, so its facts stay apart from the instructions. A rejection is not caught here
  // and reaches the caller.
  return reflectViaGemini(
    SYS_REFLECTION(),
    prompt.filter((part) => readText(part)).join(' ') + adaptation(known),
    plan?.maxTokens,
  );
}
