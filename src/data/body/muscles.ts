import type { Pair } from '#/i18n/pick';
import type { Gender } from './figure';

/** The muscle groups that can be chosen, and the parts of the figure that show each of them. */
export const GROUP_TO_SLUGS = {
  chest: ['chest'],
  shoulders: ['deltoids'],
  biceps: ['biceps'],
  triceps: ['triceps'],
  back: ['upper-back', 'lower-back', 'trapezius', 'neck'],
  core: ['abs', 'obliques'],
  quads: ['quadriceps', 'adductors', 'knees'],
  hamstrings: ['hamstring'],
  glutes: ['gluteal'],
  calves: ['calves', 'tibialis', 'ankles', 'feet'],
  forearms: ['forearm', 'hands'],
} as const satisfies Record<string, readonly string[]>;

export type MuscleGroupId = keyof typeof GROUP_TO_SLUGS;

export const SLUG_TO_GROUP: Readonly<Record<string, MuscleGroupId>> = Object.fromEntries(
  Object.entries(GROUP_TO_SLUGS).flatMap(([group, slugs]) =>
    slugs.map((slug) => [slug, group as MuscleGroupId]),
  ),
);

export const MUSCLE_NAMES: Record<MuscleGroupId, Pair> = {
  chest: { es: 'Pecho', en: 'Chest' },
  shoulders: { es: 'Hombros', en: 'Shoulders' },
  biceps: { es: 'Bíceps', en: 'Biceps' },
  triceps: { es: 'Tríceps', en: 'Triceps' },
  back: { es: 'Espalda', en: 'Back' },
  core: { es: 'Abdomen', en: 'Core' },
  quads: { es: 'Muslos', en: 'Quads' },
  hamstrings: { es: 'Femorales', en: 'Hamstrings' },
  glutes: { es: 'Glúteos', en: 'Glutes' },
  calves: { es: 'Gemelos', en: 'Calves' },
  forearms: { es: 'Antebrazos', en: 'Forearms' },
};

/** They belong to no group and can't be pressed. */
export const NON_MUSCLE_PARTS = ['head', 'hair'];

/** Which figure shows a person, from whatever their profile says. */
export const sexToGender = (sex: unknown): Gender =>
  typeof sex === 'string' && ['f', 'female'].includes(sex.toLowerCase()) ? 'female' : 'male';
