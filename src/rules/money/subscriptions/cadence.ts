import type { TextPair } from '#/i18n/pick';

/** How often a charge comes. */
export type Cadence = 'weekly' | 'biweekly' | 'monthly' | 'quarterly' | 'yearly';

const PER_YEAR: Readonly<Record<Cadence, number>> = {
  weekly: 52,
  biweekly: 26,
  monthly: 12,
  quarterly: 4,
  yearly: 1,
};

/** The words in which records and statements name a cadence. */
export const CADENCE_ALIASES: Readonly<Record<Cadence, readonly string[]>> = {
  weekly: ['weekly', 'week', 'wk', 'w', 'semanal'],
  biweekly: ['biweekly'],
  monthly: ['monthly', 'month', 'mo', 'mensual', 'mes', 'm'],
  quarterly: ['quarterly', 'quarter', 'trimestral', 'q'],
  yearly: ['yearly', 'year', 'yr', 'annual', 'annually', 'anual', 'y'],
};

const CADENCE_OF_WORD = new Map(
  (Object.keys(CADENCE_ALIASES) as Cadence[]).flatMap((cadence) =>
    CADENCE_ALIASES[cadence].map((word) => [word, cadence] as const),
  ),
);

const wordOf = (value: unknown) => String(value).trim().toLowerCase();

/** The cadence a word means; none at all is monthly, an unknown word is null. */
export const normalizeCadence = (value?: unknown): Cadence | null =>
  value == null || value === '' ? 'monthly' : (CADENCE_OF_WORD.get(wordOf(value)) ?? null);

const warned = new Set<string>();

/** Charges a year. An unknown word counts as monthly, and says so once. */
export function cadencePerYear(value: string): number {
  const cadence = normalizeCadence(value);
  if (!cadence && !warned.has(wordOf(value))) {
    warned.add(wordOf(value));
    console.warn(
      `[cadence] cadencia desconocida "${value}" → se asume mensual (12/año). Normaliza el dato en el origen.`,
    );
  }
  return PER_YEAR[cadence ?? 'monthly'];
}

export const annualFromCadence = (amount: number, cadence: string): number =>
  amount * cadencePerYear(cadence);

export const monthlyFromCadence = (amount: number, cadence: string): number =>
  annualFromCadence(amount, cadence) / 12;

const NAMES: Readonly<Record<Cadence, TextPair>> = {
  weekly: { es: 'Semanal', en: 'Weekly' },
  biweekly: { es: 'Cada dos semanas', en: 'Every two weeks' },
  monthly: { es: 'Mensual', en: 'Monthly' },
  quarterly: { es: 'Trimestral', en: 'Quarterly' },
  yearly: { es: 'Anual', en: 'Yearly' },
};

/** The name of a cadence, in English where `en` is true; an unknown one is called monthly, as it is counted. */
export const cadenceLabel = (cadence: string, en = false): string =>
  NAMES[normalizeCadence(cadence) ?? 'monthly'][en ? 'en' : 'es'];
