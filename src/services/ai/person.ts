import { listOr, own } from '#/core/read';
import { pick, type TextPair } from '#/i18n/pick';
import { healthOf, injuriesOf, othersHealth, ownConditions } from '#/rules/profile/health';
import { type Limits, limitsOf, screen } from '#/rules/profile/safety';
import { trainingLimitationsText } from '#/rules/therapy/bodyCare';
import { asData } from './ask';
import { avoidedFact } from './avoidedFood';
import { fact } from './facts';
import type { Say } from './jsonPrompt';
import { toldOfHealth } from './storedPerson';

type InWords = Readonly<Record<string, TextPair>>;

/** What `screen` finds, in words for a model. */
const FLAGS: InWords = {
  pregnancy: { es: 'embarazo', en: 'pregnant' },
  breastfeeding: { es: 'lactancia', en: 'breastfeeding' },
  minor: { es: 'menor de edad', en: 'under age' },
  frail_elderly: { es: 'edad avanzada', en: 'elderly' },
  underweight: { es: 'peso demasiado bajo', en: 'underweight' },
  diabetes_insulin: { es: 'diabetes con insulina', en: 'diabetes with insulin' },
  diabetes_hypoglycemia_med: {
    es: 'diabetes con pastillas que bajan el azúcar',
    en: 'diabetes with pills that lower the blood sugar',
  },
  kidney_disease: { es: 'enfermedad de riñón', en: 'kidney disease' },
  weak_heart: { es: 'problema de corazón', en: 'heart condition' },
  ill_heart: {
    es: 'corazón o pulmones que no aguantan esfuerzos',
    en: 'heart or lungs that bear no strain',
  },
  gliflozins: {
    es: 'toma un inhibidor de SGLT2: ni ayunos ni dietas con muy pocos carbohidratos',
    en: 'takes an SGLT2 inhibitor: no fasting and no very low-carb diet',
  },
  water_pills: { es: 'toma diuréticos', en: 'takes water pills' },
  immunocompromised: { es: 'defensas bajas', en: 'weakened immune system' },
  exercise_clearance: {
    es: 'ningún ejercicio intenso sin el visto bueno de su médico',
    en: 'no intense exercise without their doctor’s approval',
  },
};

/** Answers to the plan's question about health. */
const CONDITIONS: InWords = {
  hypertension: { es: 'tensión alta', en: 'high blood pressure' },
  diabetes: { es: 'diabetes', en: 'diabetes' },
  cholesterol: { es: 'colesterol alto', en: 'high cholesterol' },
  kidney: { es: 'enfermedad de riñón', en: 'kidney disease' },
  thyroid: { es: 'tiroides', en: 'thyroid' },
  reflux: { es: 'reflujo o gastritis', en: 'reflux or gastritis' },
};

const INJURIES: InWords = {
  knee: { es: 'rodilla', en: 'knee' },
  lowerBack: { es: 'espalda baja', en: 'lower back' },
  shoulder: { es: 'hombro', en: 'shoulder' },
  wrist: { es: 'muñeca', en: 'wrist' },
  hip: { es: 'cadera', en: 'hip' },
  ankle: { es: 'tobillo', en: 'ankle' },
  neck: { es: 'cuello', en: 'neck' },
};

/** What a dish, a skin routine or any other advice has to heed; null where nothing is known. */
export async function healthFact(say: Say = pick): Promise<string | null> {
  const told = await toldOfHealth();
  const { care } = told;
  const health = healthOf(told);
  const { flags } = screen(health);
  const limits = limitsOf(told);
  const { mustNotFast, mustNotLose, mustNotMoveMore, keepsWeight, mustNotDrinkMuch } = limits;
  const inWords = (table: InWords, ...keys: readonly unknown[]): string[] =>
    [...new Set(keys.map(String))]
      .filter((key) => key && key !== 'none')
      .map((key) => {
        const words = own(table, key);
        return words ? say(words.es, words.en) : key;
      });
  const pressure = limits.hasHighBloodPressure ? ['hypertension'] : [];
  const conditions = inWords(CONDITIONS, ...listOr(health.conditions), ...pressure);
  const injuries = inWords(INJURIES, ...injuriesOf(told));
  const hadDisorder = flags.some((flag) => flag.startsWith('eating_disorder'));
  return (
    [
      fact(say('Salud', 'Health'), [
        ...new Set([
          ...flags.flatMap((flag) => (own(FLAGS, flag) ? inWords(FLAGS, flag) : [])),
          ...conditions,
        ]),
        ...(injuries.length ? [`${say('lesiones', 'injuries')}: ${injuries.join(', ')}`] : []),
      ]),
      hadDisorder &&
        say(
          'Ha tenido un trastorno de la conducta alimentaria: nada sobre perder peso, contar calorías ni saltarse comidas.',
          'Has had an eating disorder: nothing about losing weight, counting calories or skipping meals.',
        ),
      mustNotLose &&
        !hadDisorder &&
        say(
          'Esta persona no debe perder peso: ninguna dieta para adelgazar ni meta de pesar menos.',
          'This person must not lose weight: no slimming diet and no goal of weighing less.',
        ),
      mustNotLose &&
        mustNotMoveMore &&
        say(
          'No le animes a moverse más, ni a gastar energía ni a dar más pasos.',
          'Never urge them to move more, to burn energy or to take more steps.',
        ),
      keepsWeight &&
        !mustNotLose &&
        say(
          'Esta persona mantiene su peso: ninguna dieta para adelgazar ni meta de pesar menos.',
          'This person keeps their weight: no slimming diet and no goal of weighing less.',
        ),
      mustNotDrinkMuch &&
        say(
          'Cuánto puede beber lo dice su médico: no le propongas beber más agua ni una cantidad al día.',
          'How much they may drink is for their doctor to say: never suggest more water, nor an amount for the day.',
        ),
      mustNotFast &&
        say(
          'Esta persona no debe ayunar: no le propongas ayunos, ni alargarlos, ni saltarse comidas.',
          'This person must not fast: never suggest fasting, a longer fast or skipping meals.',
        ),
      care && trainingLimitationsText(care, say('es', 'en') === 'en'),
    ]
      .filter(Boolean)
      .join(' ') || null
  );
}

/** What may stand among the medicines alone, and exercise has to heed. */
const FOR_EXERCISE = {
  hasThinBones: {
    es: 'huesos frágiles: ni saltos ni ejercicios que encorven la espalda',
    en: 'thin bones: no jumps, and nothing that rounds the back',
  },
  takesBloodThinners: {
    es: 'toma anticoagulantes: nada con golpes ni caídas',
    en: 'takes blood thinners: nothing with blows or falls',
  },
  takesBetaBlockers: {
    es: 'toma betabloqueantes: su pulso no dice cuánto se esfuerza',
    en: 'takes beta blockers: their pulse doesn’t tell how hard an effort is',
  },
} as const satisfies Partial<Record<keyof Limits, TextPair>>;

const inProse = (...known: readonly (string | null)[]): string | null =>
  known.filter(Boolean).join(' ') || null;

/** A longer list hides what matters. */
const MOST_CONDITIONS = 12;

/** Each condition as it was written: there is no list of all that high cholesterol, a slipped disc or a new hip forbid. */
const ownFact = async (say: Say) =>
  fact(
    say('Anotado en su historial de salud', 'Noted in their health record'),
    ownConditions(await toldOfHealth()).slice(-MOST_CONDITIONS),
  );

/** Whoever asks what to give their son for a snack needn't say again that he has diabetes. */
const othersFact = async (say: Say) =>
  fact(
    say('De quienes cuida, no de esta persona', 'Of those they care for, not of this person'),
    othersHealth(await toldOfHealth()).slice(-MOST_CONDITIONS),
  );

/** The same for whatever proposes movement. */
export async function bodyFact(say: Say = pick): Promise<string | null> {
  const limits = limitsOf(await toldOfHealth());
  const heeded = (Object.keys(FOR_EXERCISE) as (keyof typeof FOR_EXERCISE)[]).filter((key) => limits[key]);
  const exercise = fact(
    say('Al hacer ejercicio', 'For exercise'),
    heeded.map((key) => say(FOR_EXERCISE[key].es, FOR_EXERCISE[key].en)),
  );
  return inProse(await healthFact(say), await ownFact(say), exercise);
}

/** The same for whatever is cooked: for this person, and for those who eat with them. */
export const eatersFact = async (): Promise<string | null> =>
  inProse(await healthFact(), await ownFact(pick), await othersFact(pick));

/**
 * All that no proposal may overlook, whether it is a dish, a workout, a habit, a goal or a day out: what somebody must not
 * eat, and their health. `heedLimits` is the rule that goes with it. `said` are restrictions that were told just now.
 */
export async function limitsFact(said?: unknown, say: Say = pick): Promise<string | null> {
  return inProse(await avoidedFact(said, say), await bodyFact(say), await othersFact(say));
}

/** The same for something to eat. */
export const foodLimitsFact = async (said?: unknown): Promise<string | null> =>
  inProse(await avoidedFact(said), await eatersFact());

/** Both in one, for a prompt in prose; "" where nothing is known. */
export async function limitsLine(): Promise<string> {
  const known = await limitsFact();
  return known ? `\n${asData(known)}\n${heedLimits()}` : '';
}

export const heedLimits = (say: Say = pick): string =>
  say(
    'La salud, las alergias y las restricciones de la persona mandan siempre, también sobre lo que pide: ninguna comida, ejercicio, hábito, meta ni plan que propongas va en contra, ni como traza ni como guarnición.',
    'The person’s health, allergies and restrictions always come first, also before what they ask for: no food, exercise, habit, goal or plan you suggest goes against them, not even as traces or sides.',
  );
