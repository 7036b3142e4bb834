import type { Colors } from '#/theme/tokens';

/** What can be chosen for a field of the profile. Each value has its words under "profile.opt". */
export const CHOICES = {
  sex: ['f', 'm', 'other'],
  units: ['metric', 'imperial'],
  clock: ['auto', '12h', '24h'],
  activity: ['sedentary', 'light', 'moderate', 'active', 'very_active'],
  experience: ['beginner', 'intermediate', 'advanced'],
  goal: ['loseFat', 'maintain', 'gainMuscle', 'recomp'],
  diet: ['balanced', 'keto', 'highProtein'],
} as const;

export type ChoiceKey = keyof typeof CHOICES;

export const AVATAR_EMOJIS = [
  ...['😊', '😎', '🤓', '🥳', '😌', '🤠'],
  ...['🐱', '🐶', '🦊', '🐼', '🦉', '🐢'],
  ...['🌞', '🌙', '🌊', '🌵', '🌻', '⛰️'],
  ...['🚴', '🏃', '🧘', '🎸', '📚', '☕'],
];

/** Colours that carry a white letter. */
export const buildAvatarColors = ({ modules }: Colors): string[] => [
  ...new Set(Object.values(modules).map(({ fill }) => fill)),
];
