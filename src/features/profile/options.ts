import { DIETS } from '#/rules/profile/bodyQuestions';
import { CLOCKS, EXPERIENCES, JOB_ACTIVITIES, PRIMARY_GOALS, SEXES, UNITS } from '#/rules/profile/record';
import type { Colors } from '#/theme/tokens';

/** The options for the fields of the profile. Their texts are under "profile.opt". */
export const CHOICES = {
  sex: SEXES,
  units: UNITS,
  clock: CLOCKS,
  activity: JOB_ACTIVITIES,
  experience: EXPERIENCES,
  goal: PRIMARY_GOALS,
  diet: DIETS,
} as const;

export type ChoiceKey = keyof typeof CHOICES;

export const AVATAR_EMOJIS = [
  '😊',
  '😎',
  '🤓',
  '🥳',
  '😌',
  '🤠',
  '🐱',
  '🐶',
  '🦊',
  '🐼',
  '🦉',
  '🐢',
  '🌞',
  '🌙',
  '🌊',
  '🌵',
  '🌻',
  '⛰️',
  '🚴',
  '🏃',
  '🧘',
  '🎸',
  '📚',
  '☕',
];

/** Colours on which a white letter is readable. */
export const buildAvatarColors = ({ modules }: Colors): string[] => [
  ...new Set(Object.values(modules).map(({ fill }) => fill)),
];
