import type { Pair } from '#/i18n/pick';

/** From fragile to very resilient: a score takes the first level whose bound it stays below. */
export const RESILIENCE_LEVELS = [
  { key: 'fragil', below: 0.3, es: 'Frágil', en: 'Fragile' },
  { key: 'recuperando', below: 0.45, es: 'Recuperando', en: 'Recovering' },
  { key: 'estable', below: 0.6, es: 'Estable', en: 'Steady' },
  { key: 'resiliente', below: 0.75, es: 'Resiliente', en: 'Resilient' },
  { key: 'muy_resiliente', below: Number.POSITIVE_INFINITY, es: 'Muy resiliente', en: 'Very resilient' },
] as const satisfies readonly (Pair & { en: string; key: string; below: number })[];

export type ResilienceLevel = (typeof RESILIENCE_LEVELS)[number]['key'];
