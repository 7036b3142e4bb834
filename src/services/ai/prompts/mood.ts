/*
 * Asks the model for short, warm texts about mood, the menstrual cycle and one's partner. The mood
 * reflection first checks the recent notes on the device: where one is worrying, `??` stops at the
 * fixed help text, so neither the limits are looked up nor a request made. The other functions ask
 * for JSON and read it into small objects or lists. Both cycle prompts come from one builder,
 * which adds the health rules and the safety text, and missing facts are written as a dash that
 * those rules explain.
 */
import { isRecord, listOr, readText, recordOr, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { detectCrisisRiskSync } from '#/rules/mood/crisis';
import { asData, promptCall } from '../ask';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { heedLimits, limitsFact, limitsLine } from '../person';
import { _withSafety, reflectViaGemini, SYS_COACH } from './voice';

/** Whether one of these days has a note that speaks of wanting to die or to be hurt. */
export const isWorrying = (days: readonly unknown[]): boolean =>
  days.some((day) => detectCrisisRiskSync(readText(recordOr(day).note)).level !== 'none');

/** The answer where one of the user's notes is worrying: nothing is sent to the AI then. */
const helpFor = (summary: unknown): string | null =>
  isWorrying(listOr(recordOr(summary).recent))
    ? pick(
        'Lo que has escrito estos días pesa, y no tienes que llevarlo a solas. Llama ahora a alguien de confianza o a una línea de ayuda; si estás en peligro, al número de emergencias. Hablarlo con una persona alivia más que cualquier reflexión mía.',
        'What you’ve written lately is heavy, and you don’t have to carry it alone. Call someone you trust or a crisis line now; if you are in danger, your emergency number. Talking to a person will ease it more than any reflection of mine.',
      )
    : null;

/** A few sentences on how the last days felt. Empty when nobody answers; never fails. */
export const aiMoodReflection = async (summary: unknown): Promise<string> =>
  helpFor(summary) ??
  reflectViaGemini(
    _withSafety(SYS_COACH()),
    [
      pick(
        'Este es el resumen de cómo me he sentido estos días, en JSON. Escríbeme una reflexión breve y empática de tres o cuatro frases: nombra un patrón si se ve uno de verdad y propón un gesto pequeño de autocuidado.',
        'This is the summary of how I have felt lately, as JSON. Write me a brief, empathetic reflection of three or four sentences: name a pattern when one really shows, and suggest one small self-care action.',
      ),
      `${pick('Datos:', 'Data:')}\n${asData(summary)}`,
      await limitsLine(),
    ].join('\n'),
    350,
  );

// ---------- the cycle ----------

export type CycleAdvice = {
  /**
   * Any field may be null where the model left it out, but advice that reaches the caller has a
   * headline or a body.
   */
  headline: string | null;
  body: string | null;
  tips: string[];
  nourish: string | null;
  move: string | null;
};

/**
 * Here the headline and the body may both be null, as long as there is at least one insight.
 */
export type CyclePatternInsight = {
  headline: string | null;
  body: string | null;
  insights: string[];
  selfcare: string | null;
};

/**
 * The cap for tips and for insights. Both prompts ask for "2 to 4", so a new value here belongs in
 * their wording too.
 */
const MOST_TIPS = 4;

/**
 * Wraps the finished prompt in _withSafety, so a new cycle prompt built through here can't miss it
 * or the rule against diagnosis. The "—" in the rules is the one that orDash writes: change both
 * together, or the model gets a sign it has not been told about. The caller's own rules come last.
 */
const cyclePrompt = (task: string, answer: object, ...rules: string[]) =>
  _withSafety(
    jsonPrompt({
      task,
      answer,
      rules: [
        inAppLanguage(),
        pick(
          'Orientas, no diagnosticas: nada de medicinas ni de anticoncepción. Un dolor fuerte o un sangrado fuera de lo normal se consulta.',
          'You give orientation, not a diagnosis: nothing about medication or contraception. Strong pain or unusual bleeding is for a doctor.',
        ),
        pick(
          'Solo con los datos dados; "—" es que no se sabe.',
          'From the given data only; "—" means that it isn’t known.',
        ),
        ...rules,
      ],
    }),
  );

const headline = () => pick('una frase corta y cálida', 'one short, warm line');

/**
 * heedLimits tells the model to respect the limits that aiCycleAdvice adds to the facts through
 * limitsFact; one is of little use without the other.
 */
const SYS_CYCLE = () =>
  cyclePrompt(
    pick(
      'Acompañas a una persona en su ciclo menstrual. Con la fase y lo que ha anotado hoy le das un consejo cálido, realista y breve para el día.',
      'You accompany a person through their menstrual cycle. From the phase and what they noted today you give warm, realistic, brief advice for the day.',
    ),
    {
      headline: headline(),
      body: pick('dos o tres frases', 'two or three sentences'),
      tips: [pick('2 a 4 gestos concretos para hoy', '2 to 4 concrete things to do today')],
      nourish: pick('qué sienta bien comer hoy, o null', 'what is good to eat today, or null'),
      move: pick('qué movimiento apetece hoy, o null', 'what movement suits today, or null'),
    },
    heedLimits(),
  );

/**
 * Takes no extra rules: aiCyclePatterns sends only the figures by phase and none of the person's
 * limits.
 */
const SYS_CYCLE_PATTERNS = () =>
  cyclePrompt(
    pick(
      'Lees lo que una persona ha anotado en cada fase de su ciclo y le cuentas qué se repite, con tacto y sin alarmar. Con pocos días en una fase, lo dices.',
      'You read what a person noted in each phase of their cycle and tell them what repeats, tactfully and without alarm. Where a phase has few days, you say so.',
    ),
    {
      headline: headline(),
      body: pick('dos o tres frases', 'two or three sentences'),
      insights: [pick('2 a 4 patrones que se ven en los datos', '2 to 4 patterns that show in the data')],
      selfcare: pick('un gesto para la fase más dura, o null', 'one gesture for the hardest phase, or null'),
    },
  );

/**
 * `mood` is on a scale up to 5, since it is written out as "3/5". Any field may be missing; it
 * then appears as a dash, or for symptoms as "none logged".
 */
export type CycleDay = {
  phase?: unknown;
  dayInCycle?: unknown;
  flow?: unknown;
  symptoms?: unknown;
  mood?: unknown;
  energy?: unknown;
};

const orDash = (value: unknown) => readText(value) ?? '—';

/** Advice for a day of the cycle; null for an answer of no use. A failure of the connection is thrown. */
export async function aiCycleAdvice(day: CycleDay): Promise<CycleAdvice | null> {
  // An empty list is written out as "none logged" and not as a dash, which would tell the model
  // that the symptoms are unknown.
  const symptoms = textList(day.symptoms).join(', ') || pick('ninguno', 'none logged');
  // Read apart from the other facts so that "/5" is added only to a real value: 3 becomes "3/5",
  // while a missing mood is "—" and not "—/5".
  const mood = readText(day.mood);
  // limitsFact may give nothing; `filter(Boolean)` below then removes it, so no empty line ends up
  // among the facts.
  const facts = [
    pick(
      `Fase: ${orDash(day.phase)}, día ${orDash(day.dayInCycle)} del ciclo.`,
      `Phase: ${orDash(day.phase)}, day ${orDash(day.dayInCycle)} of the cycle.`,
    ),
    `${pick('Flujo', 'Flow')}: ${orDash(day.flow)}.`,
    `${pick('Síntomas', 'Symptoms')}: ${symptoms}.`,
    `${pick('Ánimo', 'Mood')}: ${mood ? `${mood}/5` : '—'}.`,
    `${pick('Energía', 'Energy')}: ${orDash(day.energy)}.`,
    await limitsFact(),
  ];
  return promptCall({
    system: SYS_CYCLE(),
    prompt: `${asData(facts.filter(Boolean).join('\n'))}\n${pick('Dame el consejo cálido de hoy.', 'Give me today’s warm advice.')}`,
    maxTokens: 600,
    // Tips alone are no advice: an answer with two tips but neither headline nor body becomes
    // null.
    read: (answer) => {
      const said = recordOr(answer);
      const advice = {
        headline: readText(said.headline),
        body: readText(said.body),
        tips: textList(said.tips, MOST_TIPS),
        nourish: readText(said.nourish),
        move: readText(said.move),
      };
      return advice.headline || advice.body ? advice : null;
    },
  });
}

/** What repeats from cycle to cycle; null without logged phases. A failure of the connection is thrown. */
export async function aiCyclePatterns(patterns: {
  byPhase?: object | null;
  [figure: string]: unknown;
}): Promise<CyclePatternInsight | null> {
  // Without a single phase there is nothing to compare, so the model isn't asked. `?.` and `?? {}`
  // let missing patterns end here as well, because Object.keys would throw on null.
  if (!Object.keys(patterns?.byPhase ?? {}).length) return null;
  // The patterns go out under their own field names, and the prompt explains `days`, `avgMood` and
  // `topSymptoms`. Renaming one of them where the figures are computed means changing this text
  // too.
  return promptCall({
    system: SYS_CYCLE_PATTERNS(),
    prompt: pick(
      `Mis patrones por fase, ya calculados; no los recalcules:\n${asData(patterns)}\nEn cada fase, days son los días anotados; avgMood, el ánimo medio de 1 a 5; topSymptoms, los síntomas más frecuentes. Cuéntame qué patrones se ven.`,
      `My patterns by phase, already computed; don’t recompute them:\n${asData(patterns)}\nIn each phase, days is the number of logged days, avgMood the mean mood from 1 to 5, topSymptoms the most frequent symptoms. Tell me which patterns show.`,
    ),
    maxTokens: 650,
    read: (answer) => {
      const said = recordOr(answer);
      const insight = {
        headline: readText(said.headline),
        body: readText(said.body),
        insights: textList(said.insights, MOST_TIPS),
        selfcare: readText(said.selfcare),
      };
      // More lenient than the daily advice: a list of insights is worth showing without headline
      // or body.
      return insight.headline || insight.body || insight.insights.length ? insight : null;
    },
  });
}

// ---------- the couple ----------

const SYS_COUPLE_DETAIL = () =>
  jsonPrompt({
    task: pick(
      'Propones detalles con los que una persona puede cuidar hoy a su pareja: pequeños, baratos, sinceros y posibles desde donde está.',
      'You suggest small gestures with which a person can care for their partner today: cheap, sincere and possible from where they are.',
    ),
    answer: {
      ideas: [pick('3 ideas, cada una en una frase corta', '3 ideas, each in one short sentence')],
    },
    rules: [
      inAppLanguage(),
      pick(
        'Si están separados, a distancia; si el reencuentro está cerca, con ilusión por él.',
        'While they are apart, from afar; when they meet again soon, looking forward to it.',
      ),
    ],
  });

/** Up to three ideas to support one's partner today. A failure of the connection is thrown. */
export const aiCoupleDetailIdeas = async (partner: {
  partnerMood?: unknown;
  /** Their time of day. */
  partnerPhase?: unknown;
  /**
   * Has to be a real number. Number.isFinite doesn't convert, so "3" as a text, like null, reads
   * as no reunion set, while 0 gives "0 days until you meet".
   */
  daysToReunion?: unknown;
}): Promise<string[]> => {
  const days = partner.daysToReunion;
  const facts = [
    `${pick('Ánimo de mi pareja', 'My partner’s mood')}: ${orDash(partner.partnerMood)}.`,
    `${pick('Su momento del día', 'Their time of day')}: ${orDash(partner.partnerPhase)}.`,
    Number.isFinite(days)
      ? pick(`${days} días para verse.`, `${days} days until you meet.`)
      : pick('Sin reencuentro fijado.', 'No reunion set.'),
  ];
  const ideas = await promptCall({
    system: SYS_COUPLE_DETAIL(),
    prompt: `${asData(facts.join('\n'))}\n${pick('Dame ideas para apoyar hoy a mi pareja.', 'Give me ideas to support my partner today.')}`,
    maxTokens: 400,
    // An empty list of ideas is a valid answer; null is kept for an answer that isn't a record.
    read: (answer) => (isRecord(answer) ? textList(answer.ideas, 3) : null),
  });
  // The caller meets either a list, perhaps empty, or a thrown failure, and never null.
  return ideas ?? [];
};
