import { DIETS } from '#/rules/profile/bodyQuestions';
import { CLOCKS, EXPERIENCES, JOB_ACTIVITIES, PRIMARY_GOALS, SEXES, UNITS } from '#/rules/profile/record';
import type { Colors } from '#/theme/tokens';

/** What can be chosen for a field of the profile. Each value has its words under "profile.opt". */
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

/** Colours that carry a white letter. */
export const buildAvatarColors = ({ modules }: Colors): string[] => [
  ...new Set(Object.values(modules).map(({ fill }) => fill)),
];
