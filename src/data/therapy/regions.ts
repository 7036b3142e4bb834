import type { Pair } from '#/i18n/pick';

/** The parts of the body that can hurt, as they are called within a sentence. */
export const REGION_LABELS = {
  cervical: { es: 'cuello', en: 'neck' },
  thoracic: { es: 'espalda media', en: 'mid back' },
  lumbar: { es: 'espalda baja', en: 'lower back' },
  shoulder: { es: 'hombro', en: 'shoulder' },
  hip: { es: 'cadera', en: 'hip' },
  knee: { es: 'rodilla', en: 'knee' },
  ankle: { es: 'tobillo', en: 'ankle' },
  forearm: { es: 'antebrazo', en: 'forearm' },
} as const satisfies Record<string, Pair>;

export type BodyRegion = keyof typeof REGION_LABELS;

export const BODY_REGIONS = Object.keys(REGION_LABELS) as BodyRegion[];

/** The same as a title of its own, with what lies beside it. */
export const REGION_NAMES: Record<BodyRegion, Pair> = {
  cervical: { es: 'Cuello', en: 'Neck' },
  thoracic: { es: 'Espalda media', en: 'Mid back' },
  lumbar: { es: 'Espalda baja', en: 'Lower back' },
  shoulder: { es: 'Hombro', en: 'Shoulder' },
  hip: { es: 'Cadera', en: 'Hip' },
  knee: { es: 'Rodilla', en: 'Knee' },
  ankle: { es: 'Tobillo · Pantorrilla', en: 'Ankle · Calf' },
  forearm: { es: 'Antebrazo · Codo', en: 'Forearm · Elbow' },
};

/** The muscles of the body figure that can be marked, and the region each belongs to. */
export const SLUG_TO_REGION: Readonly<Record<string, BodyRegion>> = {
  neck: 'cervical',
  trapezius: 'cervical',
  'upper-back': 'thoracic',
  'lower-back': 'lumbar',
  abs: 'lumbar',
  obliques: 'lumbar',
  deltoids: 'shoulder',
  chest: 'shoulder',
  biceps: 'shoulder',
  triceps: 'shoulder',
  gluteal: 'hip',
  adductors: 'hip',
  quadriceps: 'knee',
  hamstring: 'knee',
  calves: 'ankle',
  tibialis: 'ankle',
  forearm: 'forearm',
  // Joints come last: where only a region is known, one of its muscles is shown.
  knees: 'knee',
  ankles: 'ankle',
  feet: 'ankle',
  hands: 'forearm',
};

/** The muscle groups of the training, as they are called within a sentence. */
export const GROUP_LABELS = {
  chest: { es: 'pecho', en: 'chest' },
  back: { es: 'espalda', en: 'back' },
  shoulders: { es: 'hombros', en: 'shoulders' },
  biceps: { es: 'bíceps', en: 'biceps' },
  triceps: { es: 'tríceps', en: 'triceps' },
  forearms: { es: 'antebrazos', en: 'forearms' },
  core: { es: 'abdomen', en: 'core' },
  quads: { es: 'cuádriceps', en: 'quads' },
  hamstrings: { es: 'isquios', en: 'hamstrings' },
  glutes: { es: 'glúteos', en: 'glutes' },
  calves: { es: 'pantorrillas', en: 'calves' },
} as const satisfies Record<string, Pair>;

export type TrainingGroup = keyof typeof GROUP_LABELS;

/** Which muscle groups strain a region when they are loaded. */
export const REGION_TO_TRAINING_GROUPS: Record<BodyRegion, readonly TrainingGroup[]> = {
  cervical: ['shoulders', 'back'],
  thoracic: ['back'],
  lumbar: ['back', 'core'],
  shoulder: ['shoulders', 'chest'],
  hip: ['glutes', 'quads', 'hamstrings'],
  knee: ['quads', 'hamstrings', 'calves'],
  ankle: ['calves'],
  forearm: ['forearms', 'biceps'],
};
