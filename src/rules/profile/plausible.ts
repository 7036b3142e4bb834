import { t } from '#/i18n/t';
import { fmtHeight, fmtWeight } from '#/i18n/units';
import type { Doubt } from '#/rules/questionnaire/engine';
import type { Measures } from './bodyQuestions';
import { isUnderweight } from './safety';

/** Figures outside are mostly a slip of the finger or a wrong unit. */
const LIKELY = {
  age: [12, 100],
  heightCm: [130, 215],
  weightKg: [35, 220],
  goalWeightKg: [35, 180],
} as const;

export type Figure = keyof typeof LIKELY;

/** What to ask before a figure of a body is taken as it was typed; null where it is likely. */
export function doubtOf(figure: Figure, measures: Measures): Doubt | null {
  const value = measures[figure];
  if (!value) return null;
  const [least, most] = LIKELY[figure];
  const { units, heightCm } = measures;
  const isThinGoal = figure === 'goalWeightKg' && isUnderweight(value, heightCm);
  if (value >= least && value <= most && !isThinGoal) return null;
  const written =
    figure === 'age'
      ? String(value)
      : figure === 'heightCm'
        ? fmtHeight(value, units)
        : fmtWeight(value, units);
  return {
    question: t(`profile.doubt.${figure}`, { value: written }),
    reason: t(isThinGoal ? 'profile.doubt.thin' : 'profile.doubt.reason'),
  };
}

/** The question about the first unlikely figure. */
export const firstDoubt = (measures: Measures): Doubt | null =>
  (Object.keys(LIKELY) as Figure[]).reduce<Doubt | null>(
    (found, figure) => found ?? doubtOf(figure, measures),
    null,
  );
