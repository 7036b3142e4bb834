/*
 * Holds the fixed tables from which a training plan can be put together: repetitions, rest and
 * volume by goal and level, the sessions of each split, and the steps by which load grows. The
 * tables are joined by plain strings. A split gives its session names, and those same Spanish
 * names are the keys of the English labels and the entries that tell where a muscle group is
 * trained. Muscle groups have English keys here and divide the legs into four, so they can't be
 * used to look up rows in the tables of './muscles', from which just a type is taken.
 */
import type { VolumeLandmarks } from './muscles';

/**
 * GOALS is a record over this union, so a goal added here does not compile until it has a row
 * there.
 */
export type GoalKey = 'hypertrophy' | 'strength' | 'endurance' | 'fatloss' | 'health';
/**
 * A new level needs an entry in both LEVEL_MULT and PROGRESSION_RULES.
 */
export type Level = 'beginner' | 'intermediate' | 'advanced';
export type Split = 'fullbody' | 'upperlower' | 'ppl';

/**
 * In each goal repLow is below repHigh. The reserve is text because it is a range such as '1-3',
 * so it can't be used in arithmetic as it stands.
 */
export type TrainingGoal = {
  es: string;
  en: string;
  repLow: number;
  repHigh: number;
  /** Repetitions left in reserve. */
  rir: string;
  restSec: number;
  /**
   * A factor around 1, not a number of sets. Products need not be whole: 16 sets at 0.85 come to
   * 13.6.
   */
  volMult: number;
};

/**
 * This goal has a volMult of 1, so it leaves a volume as it is.
 */
export const DEFAULT_GOAL: GoalKey = 'hypertrophy';

/**
 * The ranges overlap, so a goal can't be told from the repetitions: 12 fits hypertrophy, fatloss
 * and health.
 */
export const GOALS: Record<GoalKey, TrainingGoal> = {
  hypertrophy: {
    es: 'Ganar músculo',
    en: 'Build muscle',
    repLow: 6,
    repHigh: 15,
    rir: '1-3',
    restSec: 120,
    volMult: 1,
  },
  strength: { es: 'Fuerza', en: 'Strength', repLow: 3, repHigh: 6, rir: '1-2', restSec: 210, volMult: 0.85 },
  endurance: {
    es: 'Resistencia / tonificar',
    en: 'Endurance / tone',
    repLow: 15,
    repHigh: 25,
    rir: '1-2',
    restSec: 60,
    volMult: 0.9,
  },
  fatloss: {
    es: 'Pérdida de grasa',
    en: 'Fat loss',
    repLow: 10,
    repHigh: 15,
    rir: '1-2',
    restSec: 60,
    volMult: 0.9,
  },
  health: {
    es: 'Salud general',
    en: 'General health',
    repLow: 8,
    repHigh: 15,
    rir: '2-3',
    restSec: 90,
    volMult: 0.7,
  },
};

/**
 * At 1.25 the mav of each group below still stays under its mrv. Triceps is the tightest, with 14
 * × 1.25 = 17.5 against 18, so a factor of 1.3 would already pass it at 18.2.
 */
export const LEVEL_MULT: Record<Level, number> = { beginner: 0.7, intermediate: 1, advanced: 1.25 };

/** Sets a week that keep a muscle as it is. */
export const MAINTENANCE_SETS = 6;

/**
 * Has the same eleven keys as GROUP_ORDER and GROUP_FOCI; a new group belongs in all three. No mev
 * is below MAINTENANCE_SETS.
 */
export const VOLUME_LANDMARKS_BY_GROUP: Record<string, VolumeLandmarks> = {
  chest: { mev: 8, mav: 16, mrv: 22 },
  back: { mev: 10, mav: 18, mrv: 25 },
  shoulders: { mev: 8, mav: 16, mrv: 22 },
  biceps: { mev: 6, mav: 14, mrv: 20 },
  triceps: { mev: 6, mav: 14, mrv: 18 },
  forearms: { mev: 6, mav: 12, mrv: 18 },
  core: { mev: 6, mav: 12, mrv: 20 },
  quads: { mev: 8, mav: 14, mrv: 20 },
  hamstrings: { mev: 6, mav: 13, mrv: 20 },
  glutes: { mev: 8, mav: 16, mrv: 22 },
  calves: { mev: 8, mav: 14, mrv: 20 },
};

export const SPLIT_FOCI: Record<Split, readonly string[]> = {
  fullbody: ['Cuerpo completo'],
  upperlower: ['Tren superior', 'Tren inferior'],
  ppl: ['Empuje', 'Tirón', 'Pierna'],
};

/**
 * Keys must match the names in SPLIT_FOCI to the letter, accent included, and the compiler does
 * not check this.
 */
export const FOCUS_LABELS_EN: Record<string, string> = {
  'Cuerpo completo': 'Full body',
  'Tren superior': 'Upper body',
  'Tren inferior': 'Lower body',
  Empuje: 'Push',
  Tirón: 'Pull',
  Pierna: 'Legs',
};

/**
 * This list and the next two name one session from each split, so a group that uses one has a
 * place whichever split is chosen. Groups share the array itself: a change to PUSH moves chest,
 * shoulders and triceps together.
 */
const PUSH = ['Tren superior', 'Empuje', 'Cuerpo completo'];
const PULL = ['Tren superior', 'Tirón', 'Cuerpo completo'];
const LEGS = ['Tren inferior', 'Pierna', 'Cuerpo completo'];

/** What a workout begins with, and what stays when time is short: the large muscles first. */
export const GROUP_ORDER: readonly string[] = [
  'quads',
  'chest',
  'back',
  'hamstrings',
  'shoulders',
  'glutes',
  'core',
  'biceps',
  'triceps',
  'forearms',
  'calves',
];

/** In which sessions a muscle group has its place. */
export const GROUP_FOCI: Record<string, readonly string[]> = {
  chest: PUSH,
  shoulders: PUSH,
  triceps: PUSH,
  back: PULL,
  biceps: PULL,
  forearms: PULL,
  core: ['Tren superior', 'Tren inferior', 'Tirón', 'Pierna', 'Cuerpo completo'],
  quads: LEGS,
  hamstrings: LEGS,
  glutes: LEGS,
  calves: LEGS,
};

/**
 * stepPct is a fraction, not a percentage: 0.05 takes 100 kg to 105 kg.
 */
export type ProgressionRule = { cadence: 'session' | 'week' | 'block'; stepPct: number; text: string };

/**
 * A step by fraction can be smaller than the weights in LOAD_STEPS: 0.025 of 40 kg is 1 kg, below
 * the smallest step of 1.25 kg.
 */
export const PROGRESSION_RULES: Record<Level, ProgressionRule> = {
  beginner: {
    cadence: 'session',
    stepPct: 0.05,
    text: 'Sube un poco de peso o 1-2 reps cada sesión que completes bien.',
  },
  intermediate: {
    cadence: 'week',
    stepPct: 0.05,
    text: 'Progresa semana a semana; cuando estanques, ajusta volumen.',
  },
  advanced: {
    cadence: 'block',
    stepPct: 0.025,
    text: 'Progresa por bloques (mesociclos) con descargas planificadas.',
  },
};

/** How much weight an exercise takes at a time. The first row with a term in the name decides. */
export const LOAD_STEPS: readonly { kg: number; terms: readonly string[] }[] = [
  {
    kg: 5,
    terms: [
      'sentadilla',
      'squat',
      'peso muerto',
      'deadlift',
      'prensa',
      'leg press',
      'hip thrust',
      'empuje de cadera',
      'hack',
      'rdl',
    ],
  },
  {
    kg: 2.5,
    terms: [
      'press de banca',
      'press banca',
      'bench',
      'press inclinado',
      'press declinado',
      'press militar',
      'military',
      'overhead',
      'press de hombro',
      'press hombro',
      'remo',
      'row',
      'dominada',
      'pull up',
      'pullup',
      'chin up',
      'jalon',
      'pulldown',
      'fondos',
      'dips',
      'arnold',
    ],
  },
  {
    kg: 1.25,
    terms: [
      'curl',
      'biceps',
      'martillo',
      'hammer',
      'lateral',
      'elevacion',
      'raise',
      'extension',
      'patada',
      'kickback',
      'pushdown',
      'apertura',
      'fly',
      'cruce',
      'crossover',
      'peck',
      'pec deck',
      'encogimiento',
      'shrug',
      'gemelo',
      'pantorrilla',
      'calf',
      'face pull',
      'pajaro',
      'aductor',
      'abductor',
      'concentrado',
      'predicador',
    ],
  },
];
