/*
 * Turns the plan of today, its computed signals and the week into words from the AI coach. The
 * briefing and the weekly story are free text that goes through coachSays, while the advice of the
 * day is JSON that is forced into a card of fixed shape. Figures are computed before they get here
 * and the prompts tell the model not to invent or recompute them. The person's limits are added to
 * the advice and to the weekly story.
 */
import { isRecord, oneOf, recordOr, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData, GEMINI_PRESET, promptCall } from '../ask';
import { inAppLanguage, jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { heedLimits, limitsFact, limitsLine } from '../person';
import { coachSays } from './voice';

/**
 * The object goes to the model as it is, and the briefing prompt explains its fields by name in
 * both languages. Renaming or adding a field here means changing both texts as well.
 */
export type PlanOfToday = {
  meals?: readonly { name: string; kcal: number; done: boolean }[];
  /**
   * Null means there is no workout today; a rest day is a workout with isRest set, and the prompt
   * tells the two apart.
   */
  workout?: { focus: string; duration: number; done: boolean; isRest: boolean } | null;
  /** The protocol, or "none". */
  fasting?: string;
  shoppingPending?: number;
  /**
   * From 0 to 100, as the prompt says, not a fraction of 1.
   */
  progressPct?: number;
};

/** What today holds, to begin the day with. Empty without a plan; a failure of the connection is thrown. */
export async function aiPlanBriefing(plan: PlanOfToday | null | undefined): Promise<string> {
  // An empty list of meals still counts as a plan, since just its being an array is checked.
  // Fasting, shopping or progress alone don't, and the AI is then not asked.
  if (!Array.isArray(plan?.meals) && !plan?.workout) return '';
  const material = asData(plan);
  return coachSays(
    pick(
      `Este es mi plan de hoy, ya calculado:\n${material}\nmeals son las comidas, con su energía y si están hechas; workout, el entreno, con su duración, si está hecho y si toca descanso (null: no hay); fasting, el protocolo de ayuno (none: ninguno); shoppingPending, lo que falta por comprar; progressPct, lo que llevo del día, de 0 a 100.\nEscríbeme un resumen de la mañana, cálido y breve, de dos o tres frases: qué se come hoy, el entreno o el descanso, la ventana de ayuno si la hay, y una frase concreta de ánimo hacia mi meta. Solo con estos datos: no inventes comidas ni números.`,
      `This is my plan for today, already computed:\n${material}\nmeals are the meals with their energy and whether they are done; workout is the workout with its duration, whether it is done and whether today is for rest (null: none); fasting is the fasting protocol or none; shoppingPending is what is still to be bought; progressPct is how much of the day is done, 0 to 100.\nWrite me a warm, brief morning briefing of two or three sentences: what is on the menu today, the workout or the rest, the fasting window if there is one, and one concrete line of encouragement toward my goal. From these data only: invent no meals or numbers.`,
    ),
    340,
  );
}

/**
 * Each of these two lists serves three times: as the type of a card field, as the choices shown to
 * the model and as the check in readCard. The rules in SYS_PLAN_COACH explain the values one by
 * one, so a new value needs a line there too.
 */
const TONES = ['success', 'warn', 'neutral', 'primary'] as const;
const ACTIONS = ['sheet', 'generate', 'fasting', 'meals', 'none'] as const;

/**
 * The field names are the keys the model is asked for, so they must match the answer in
 * SYS_PLAN_COACH and the reads in readCard. A text the model left out is '', not undefined.
 */
export type PlanCoachCard = {
  tono: (typeof TONES)[number];
  titulo: string;
  mensaje: string;
  /**
   * Null when there is no button to show. An action of 'none' is different: the button has a label
   * but opens nothing known.
   */
  cta: { label: string; action: (typeof ACTIONS)[number] } | null;
  porque: string;
};

/**
 * The lengths asked for here (60, 280, 40 and 200 characters) are requests the model may overrun;
 * readCard cuts to the same numbers, so the two must change together.
 */
const SYS_PLAN_COACH = () =>
  jsonPrompt({
    task: pick(
      'Eres el coach del plan de comida, entreno y ayuno de una persona. De las señales ya calculadas de su plan sacas el consejo de hoy: uno solo, concreto y amable, hablando de tú.',
      'You are the coach of a person’s plan of meals, training and fasting. From the computed signals of their plan you draw today’s advice: one single thing, concrete and kind, speaking to them directly.',
    ),
    answer: {
      tono: oneOfKeys(TONES),
      titulo: pick('60 caracteres como mucho', 'at most 60 characters'),
      mensaje: pick('280 caracteres como mucho', 'at most 280 characters'),
      cta: {
        label: pick('40 caracteres como mucho', 'at most 40 characters'),
        action: oneOfKeys(ACTIONS),
      },
      porque: pick(
        'en qué señal se basa, 200 caracteres como mucho',
        'which signal it rests on, at most 200 characters',
      ),
    },
    rules: [
      inAppLanguage(),
      pick(
        'tono: success si va bien, warn si algo pide cuidado, primary si hay algo que hacer, neutral para lo demás.',
        'tono: success when things go well, warn when something needs care, primary when there is something to do, neutral otherwise.',
      ),
      pick(
        'action: sheet abre el detalle del plan; generate hace un plan nuevo; fasting, el ayuno; meals, las comidas. Sin nada que abrir, cta es null.',
        'action: sheet opens the plan’s details; generate makes a new plan; fasting opens the fast; meals the meals. With nothing to open, cta is null.',
      ),
      pick(
        'adherence… es el porcentaje cumplido y solo cuenta si su HasData es true; rateRealKgWk, los kilos que pierde a la semana (negativo: los gana), y rateTargetKgWk, los que quiere perder (0: mantiene su peso); null, que no se sabe.',
        'adherence… is the percentage kept and counts only where its HasData is true; rateRealKgWk is the kilos lost a week (negative: gained), rateTargetKgWk those they want to lose (0: they keep their weight); null means unknown.',
      ),
      pick(
        'El consejo se lee durante todo el día: no digas cuánto va hecho hoy, salvo que ya esté todo.',
        'The advice is read all day long: don’t say how much of today is done, unless all of it is.',
      ),
      pick(
        'Nunca propongas comer por debajo de kcalSafeMin ni perder peso más deprisa. Ninguna cifra que no esté en los datos.',
        'Never suggest eating below kcalSafeMin or losing weight faster. No figure that isn’t in the data.',
      ),
      heedLimits(),
    ],
  });

/**
 * Repairs an answer field by field instead of rejecting it: an unknown tone becomes neutral and a
 * missing text ''. Just an answer that is no record gives null, so an empty object still makes a
 * card with empty texts.
 */
function readCard(answer: unknown): PlanCoachCard | null {
  if (!isRecord(answer)) return null;
  const { label, action } = recordOr(answer.cta);
  // The label decides whether there is a button. { action: 'meals' } without a label gives a null
  // cta, while { label: 'Ver', action: 'shop' } keeps the button with the action 'none'.
  const button = textOr(label, '', 40);
  return {
    tono: oneOf(answer.tono, TONES, 'neutral'),
    titulo: textOr(answer.titulo, '', 60),
    mensaje: textOr(answer.mensaje, '', 280),
    cta: button ? { label: button, action: oneOf(action, ACTIONS, 'none') } : null,
    porque: textOr(answer.porque, '', 200),
  };
}

/** Today's advice from the signals of the plan; null for an answer of no use. A failed connection is thrown. */
export async function aiPlanCoach(signals: object | null | undefined): Promise<PlanCoachCard | null> {
  if (!isRecord(signals)) return null;
  // The flag is repeated in the prompt outside the data block, so it is quoted and escaped: a line
  // break or a quote inside it can't end the literal. Signals without a flag are told as
  // "onTrack".
  const flag = JSON.stringify(textOr(signals.flag, 'onTrack'));
  // The limits are awaited first because they belong in the same data block as the signals; the
  // system prompt's heedLimits rule goes with them. filter(Boolean) leaves no stray empty line
  // when there are none.
  const facts = asData([JSON.stringify(signals), await limitsFact()].filter(Boolean).join('\n'));
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_PLAN_COACH(),
    prompt: pick(
      `Señales de mi plan, ya calculadas; no las recalcules:\n${facts}\nLa señal activa es ${flag}. Dame el consejo de hoy.`,
      `Signals of my plan, already computed; don’t recompute them:\n${facts}\nThe active flag is ${flag}. Give me today’s advice.`,
    ),
    maxTokens: 1600,
    read: readCard,
  });
}

/** The week, told kindly. A failure of the connection is thrown. */
export const aiWeeklyNarrative = async (week: unknown): Promise<string> =>
  coachSays(
    pick(
      `Escríbeme en español un resumen cálido y motivador de mi semana, de cuatro a seis frases: destaca lo bueno, nombra con tacto una cosa que mejorar y cierra con un consejo práctico para la semana que viene.\n${asData(week)}`,
      `Write me, in English, a warm, motivating summary of my week in four to six sentences: highlight the good, mention one area to improve with tact and close with an actionable tip for next week.\n${asData(week)}`,
    ) + (await limitsLine()),
    500,
  );
