import type { Pair } from '#/i18n/pick';

/** How long one works, and rests after it, in minutes. The first is proposed. */
export const FOCUS_PRESETS = [
  { id: 'ultra', work: 75, rest: 33 },
  { id: 'ninety', work: 90, rest: 20 },
  { id: 'fiftytwo', work: 52, rest: 17 },
  { id: 'pomodoro', work: 25, rest: 5 },
] as const;

export type FocusPreset = (typeof FOCUS_PRESETS)[number];

type Purpose = Pair & { id: string; icon: string };

/** What a block is for. */
export const FOCUS_PURPOSES = [
  { id: 'study', icon: 'school-outline', es: 'Estudio', en: 'Study' },
  { id: 'work', icon: 'briefcase-outline', es: 'Trabajo', en: 'Work' },
  { id: 'create', icon: 'color-palette-outline', es: 'Crear', en: 'Create' },
  { id: 'read', icon: 'book-outline', es: 'Lectura', en: 'Reading' },
  { id: 'other', icon: 'ellipsis-horizontal-circle-outline', es: 'Otra cosa', en: 'Something else' },
] as const satisfies readonly Purpose[];

export type FocusPurpose = (typeof FOCUS_PURPOSES)[number]['id'];

/** How many blocks a day bears, by how rested one is. */
export const READINESS_TARGETS = { ready: 5, ok: 4, tired: 2, none: 4 } as const;
