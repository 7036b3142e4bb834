/*
 * Sets out the stages by rising experience, from 0 to 1800, and the moods Vazu can be in;
 * `satisfies` checks both languages yet keeps the literal keys.
 */
import type { Pair } from '#/i18n/pick';

/** What Vazu becomes, and the experience it takes. */
export const STAGES = [
  { key: 'chispa', name: { es: 'Chispa', en: 'Spark' }, xp: 0 },
  { key: 'brote', name: { es: 'Brote', en: 'Sprout' }, xp: 60 },
  { key: 'vazu', name: { es: 'Vazu', en: 'Vazu' }, xp: 180 },
  { key: 'aurora', name: { es: 'Aurora', en: 'Aurora' }, xp: 420 },
  { key: 'constelacion', name: { es: 'Constelación', en: 'Constellation' }, xp: 900 },
  { key: 'faro', name: { es: 'Faro', en: 'Lighthouse' }, xp: 1800 },
] as const satisfies readonly { key: string; name: Required<Pair>; xp: number }[];

/**
 * Six stages give 5, and a stage added at the end moves it along.
 */
export const MAX_STAGE_INDEX = STAGES.length - 1;

export type CompanionMood = 'radiante' | 'animado' | 'sereno' | 'tierno' | 'descansando';
