/** Values that the first frame needs, so they are read without waiting. */
export const START_KEYS = [
  'gavro.themePref',
  'gavro.langPref',
  'gavro.clockPref',
  '@velmora:begun',
  '@velmora:user',
  'gavro.homeWidgets.v1',
  'gavro.letterHeight',
] as const;
export type StartKey = (typeof START_KEYS)[number];

export const isStartKey = (key: string): key is StartKey => START_KEYS.includes(key as StartKey);
