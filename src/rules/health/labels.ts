/*
 * Turns the key of an outcome into its Spanish or English word: each table goes through one shared
 * helper, whose lookup gives null for a key it can't find.
 */
import { own } from '#/core/read';
import { getLang } from '#/i18n/language';
import type { TextPair } from '#/i18n/pick';

// The scores name their outcome by a key; these are the words for it.

const READINESS = {
  descansado: { es: 'Con energía', en: 'Rested' },
  normal: { es: 'Normal', en: 'Steady' },
  cansado: { es: 'Con cansancio', en: 'Tired' },
} as const;

const DAY_SCORE = {
  genial: { es: 'Genial', en: 'Great' },
  bien: { es: 'Bien', en: 'Good' },
  flojo: { es: 'Flojo', en: 'Low' },
} as const;

export const READINESS_KEYS = Object.keys(READINESS) as (keyof typeof READINESS)[];
export const DAY_SCORE_KEYS = Object.keys(DAY_SCORE) as (keyof typeof DAY_SCORE)[];

/**
 * The default for `en` is worked out at each call, so a language changed later is followed.
 */
const labelIn =
  (labels: Readonly<Record<string, TextPair>>) =>
  (key: unknown, en = getLang() === 'en'): string | null =>
    own(labels, key)?.[en ? 'en' : 'es'] ?? null;

export const readinessLabel = labelIn(READINESS);
export const dayScoreLabel = labelIn(DAY_SCORE);
