/*
 * Builds the two messages that ask the model for a week of strength training and hands back its
 * answer as a plan. The system message joins the trainer persona with a JSON specification of the
 * answer, while the user message gives the person's facts and ends in the request. A value the
 * caller gives wins over the one in the profile, which is consulted only when the caller's is
 * empty. Body facts are awaited before the user message is built, so both messages are complete
 * when the call is made. The answer is checked only for being a record.
 */
import { isRecord, readText, recordOr, textList } from '#/core/read';
import { EQUIPMENT } from '#/data/training/equipment';
import { isEN } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { EXPERIENCES } from '#/rules/profile/record';
import { GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact, told } from '../facts';
import { inAppLanguage, jsonPrompt, oneOfKeys, wishesCount } from '../jsonPrompt';
import { bodyFact } from '../person';
import { buildSystemPrompt, PERSONA } from '../persona';

/** What is left out here is looked for in the profile. */
export type TrainerPlanInput = {
  /**
   * Number of training days; when empty, trainingDaysPerWeek and then trainingDays of the profile
   * stand in.
   */
  daysPerWeek?: unknown;
  experience?: unknown;
  /** Keys or names, or one text. */
  equipment?: unknown;
  focus?: unknown;
  limitations?: unknown;
  sessionMinutes?: unknown;
  trainingStyle?: unknown;
  extra?: unknown;
  profile?: unknown;
  tone?: string;
  name?: string;
  contextPack?: unknown;
};

/** A week of training as the model gives it: whoever takes it over checks that it has days. */
export type TrainerPlan = {
  split?: string;
  daysPerWeek?: number;
  /**
   * The key asked for in the prompt. The answer is cast, not compared with EXPERIENCES, so another
   * text can turn up here at run time.
   */
  experience?: (typeof EXPERIENCES)[number];
  weeklyVolume?: { muscle: string; sets: number }[];
  days?: {
    day: string;
    focus: string;
    durationMin: number;
    warmup: string[];
    /**
     * Reps are text because a range such as "8-12" is asked for, and rpe is text for the same
     * reason, or null when the exercise has none.
     */
    exercises: { name: string; sets: number; reps: string; rpe: string | null; restSec: number }[];
    finisher: string | null;
  }[];
  progression?: string;
  notes?: string;
};

/** The equipment in words; without any, the body. */
export function fmtEquip(equipment: unknown, inEnglish: boolean = isEN()): string {
  // A single value is wrapped in a list first, so one text and an array take the same path. An
  // item that equals a key of EQUIPMENT becomes its label in the chosen language; one that matches
  // no key is kept as written, which lets people name gear the table doesn't have.
  const names = textList(Array.isArray(equipment) ? equipment : [equipment]).map((item) => {
    const label = EQUIPMENT.find(({ key }) => key === item)?.label;
    return label ? label[inEnglish ? 'en' : 'es'] : item;
  });
  // An empty list joins to an empty string, which is falsy, so the model is told of bodyweight
  // instead of getting no equipment at all. The rule that allows listed equipment only needs
  // something to check against.
  return names.join(', ') || (inEnglish ? 'bodyweight only' : 'solo peso corporal');
}

/**
 * A function rather than a constant, so that the texts are picked at each request and not once
 * when the module loads. The keys under answer must match TrainerPlan, because the answer is cast
 * to that type without conversion.
 */
const planSpecification = () =>
  jsonPrompt({
    task: pick(
      'Diseñas una semana de entrenamiento de fuerza a partir del volumen semanal de cada grupo muscular.',
      'You design a week of strength training from the weekly volume of each muscle group.',
    ),
    answer: {
      split: pick(
        'texto corto: "Full Body x3", "Torso/Pierna", "Push/Pull/Legs"',
        'short text: "Full Body x3", "Upper/Lower", "Push/Pull/Legs"',
      ),
      daysPerWeek: pick('número', 'number'),
      experience: oneOfKeys(EXPERIENCES),
      weeklyVolume: [{ muscle: pick('grupo muscular', 'muscle group'), sets: pick('número', 'number') }],
      days: [
        {
          day: pick('"Lun", "Mar" …', '"Mon", "Tue" …'),
          focus: pick('qué se trabaja', 'what is trained'),
          durationMin: pick('número', 'number'),
          warmup: [
            pick(
              '3 o 4 movimientos concretos; de 5 a 8 minutos en total',
              '3 to 4 specific movements; 5 to 8 minutes in all',
            ),
          ],
          exercises: [
            {
              name: pick('ejercicio', 'exercise'),
              sets: pick('número', 'number'),
              reps: pick('texto, "8-12"', 'text, "8-12"'),
              rpe: pick('texto, "7-8", o null', 'text, "7-8", or null'),
              restSec: pick('número', 'number'),
            },
          ],
          finisher: pick('texto corto, o null', 'short text, or null'),
        },
      ],
      progression: pick(
        'cómo subir carga o series de una semana a otra: por ejemplo, doble progresión con descarga cada 4 a 6 semanas',
        'how to add load or sets from week to week: for example double progression with a deload every 4 to 6 weeks',
      ),
      notes: pick('recuperación y seguridad, en pocas palabras', 'recovery and safety, in a few words'),
    },
    rules: [
      pick(
        'Series semanales por grupo muscular, repartidas entre los días: de 8 a 12 para principiantes, de 12 a 18 intermedios, de 16 a 22 avanzados.',
        'Weekly sets per muscle group, spread over the days: about 8 to 12 for beginners, 12 to 18 intermediate, 16 to 22 advanced.',
      ),
      pick(
        'CRÍTICO: solo el material de la lista. Prohibidas las máquinas, poleas, bancos, barras y todo lo que no esté en ella. Con peso corporal o material de casa, cada ejercicio usa el cuerpo o lo que hay (una caminadora da caminata, inclinación e intervalos; unas mancuernas, trabajo con mancuernas). Comprueba cada ejercicio contra la lista y cambia el que falle por uno equivalente.',
        'CRITICAL: only the listed equipment. Machines, cables, benches, barbells and anything not listed are forbidden. With bodyweight or home equipment every exercise uses the body or what is there (a treadmill gives walking, incline and intervals; dumbbells give dumbbell work). Check each exercise against the list and replace one that fails by an equivalent.',
      ),
      pick(
        'Respeta las limitaciones, las lesiones y la salud: nada contraindicado.',
        'Respect limitations, injuries and health: nothing contraindicated.',
      ),
      pick(
        'Como mucho 6 días, 7 ejercicios al día y 8 grupos musculares. Sé conciso para que la respuesta quepa entera.',
        'At most 6 days, 7 exercises a day and 8 muscle groups. Be concise so that the answer fits whole.',
      ),
      wishesCount(),
      inAppLanguage(),
    ],
  });

/**
 * The persona and the specification come after the spread input, so no field of the input can
 * replace them. What the input holds besides, such as tone, name, profile and contextPack, passes
 * through to buildSystemPrompt.
 */
export const SYS_TRAINER_PLAN = (input: TrainerPlanInput = {}): string =>
  buildSystemPrompt({ ...input, persona: PERSONA.TRAINER, extraSystem: planSpecification() });

/**
 * Turns the input into the user message: facts about the person first, then the request. The
 * health text is passed in because getting it is asynchronous, which keeps this function
 * synchronous; null stands for no such text.
 */
function trainerPrompt(input: TrainerPlanInput, health: string | null): string {
  // Falls back to an empty record when there is no usable profile, so the lookups below give
  // undefined instead of throwing.
  const profile = recordOr(input.profile);
  // Gives back the first value that has content, unchanged and not as text, so a list of equipment
  // reaches fmtEquip still as a list. An empty array counts as missing: with equipment [] in the
  // input and two items in the profile, the two items are used. For an array only the length
  // counts, not what its items hold.
  const first = (...values: unknown[]) =>
    values.find((value) => (Array.isArray(value) ? value.length : readText(value)));
  const days = first(input.daysPerWeek, profile.trainingDaysPerWeek, profile.trainingDays);
  const minutes = first(input.sessionMinutes, profile.sessionMinutes);
  const style = first(input.trainingStyle, profile.trainingStyle);
  // The order here is the order in the message. Equipment has a value even when nobody gave any,
  // since fmtEquip then answers with bodyweight.
  const facts = [
    fact(
      pick('Mi experiencia entrenando', 'My training experience'),
      first(input.experience, profile.trainingExperience, profile.experience),
    ),
    fact(
      pick(
        'Material disponible (usa SOLO este, nada más)',
        'Available equipment (use ONLY these, nothing else)',
      ),
      fmtEquip(first(input.equipment, profile.equipment)),
    ),
    fact(pick('Mi objetivo principal', 'My main focus/goal'), first(input.focus, profile.primaryGoal)),
    fact(
      pick('Limitaciones o lesiones', 'Limitations or injuries'),
      first(input.limitations, profile.injuries, profile.limitations),
    ),
    health,
    fact(pick('Estilo de entrenamiento preferido', 'Preferred training style'), style),
    readText(input.extra),
  ];
  // The number of days is repeated for "days", daysPerWeek and the weekly volume so that the three
  // agree: with 4, the model is asked for 4 entries, the number 4 and sets spread over 4 days.
  // Rest days are ruled out because they would add entries to "days".
  const request = [
    told(days, (n) =>
      pick(
        `OBLIGATORIO: "days" tiene exactamente ${n} días de entrenamiento, ni más ni menos; daysPerWeek es ${n}; los días de descanso no van en "days", y el volumen semanal se reparte entre esos ${n} días.`,
        `MANDATORY: "days" contains exactly ${n} training days, no fewer and no more; daysPerWeek equals ${n}; rest days are not in "days", and the weekly volume is spread across exactly those ${n} days.`,
      ),
    ),
    pick(
      'Cada ejercicio se puede hacer con ese material y nada más.',
      'Any exercise must be doable with exactly this gear.',
    ),
    told(minutes, (m) =>
      pick(
        `Cada sesión dura unos ${m} minutos: ajusta el volumen para que quepa y pon durationMin en consecuencia.`,
        `Each session should last about ${m} minutes — size the volume so a session fits that time, and set durationMin accordingly.`,
      ),
    ),
    told(style, () =>
      pick(
        'Inclina el reparto y los ejercicios hacia el estilo preferido.',
        'Bias the split and exercise selection toward the preferred style.',
      ),
    ),
    pick('Diseña mi semana de entrenamiento.', 'Design my weekly training split.'),
  ];
  // Sentences that came out empty are dropped before joining, so a missing number of days or
  // minutes leaves no gap in the text.
  return askAbout(facts, request.filter(Boolean).join(' '));
}

/** A week of strength training for this person. A failure of the connection is thrown. */
export const aiTrainerPlan = async (input: TrainerPlanInput = {}): Promise<TrainerPlan | null> =>
  promptCall({
    ...GEMINI_PRESET,
    system: SYS_TRAINER_PLAN(input),
    prompt: trainerPrompt(input, await bodyFact()),
    maxTokens: 3000,
    // An answer that is no record becomes null. The cast converts nothing, so the optional fields
    // of TrainerPlan can really be absent.
    read: (answer) => (isRecord(answer) ? (answer as TrainerPlan) : null),
  });
