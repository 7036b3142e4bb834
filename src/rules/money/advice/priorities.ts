import { readNumber } from '#/core/read';

/** One's next use for spare money, as keys that screens and prompts put into words. */
export type LadderAdvice = {
  rung: 'starter' | 'killDebt' | 'emergency' | 'goals';
  nextAction: 'buildStarterBuffer' | 'attackHighInterestDebt' | 'fillEmergencyFund' | 'investTowardGoals';
  why: 'starterBufferFirst' | 'highInterestBeatsReturns' | 'fundCushionBeforeGoals' | 'solidBaseInvestNow';
};

/** Above this yearly rate a debt costs more than money could earn. */
export const HIGH_APR_PCT = 8;

/** A first cushion, then dear debt, then three months of expenses, then goals. */
export function orderOfOperations({
  emergencyMonths = 0,
  highestAprPct = 0,
  hasStarterBuffer = false,
}: {
  emergencyMonths?: unknown;
  highestAprPct?: unknown;
  hasStarterBuffer?: boolean;
} = {}): LadderAdvice {
  const months = readNumber(emergencyMonths) ?? 0;
  if (!hasStarterBuffer && months < 1)
    return { rung: 'starter', nextAction: 'buildStarterBuffer', why: 'starterBufferFirst' };
  if ((readNumber(highestAprPct) ?? 0) > HIGH_APR_PCT)
    return { rung: 'killDebt', nextAction: 'attackHighInterestDebt', why: 'highInterestBeatsReturns' };
  if (months < 3)
    return { rung: 'emergency', nextAction: 'fillEmergencyFund', why: 'fundCushionBeforeGoals' };
  return { rung: 'goals', nextAction: 'investTowardGoals', why: 'solidBaseInvestNow' };
}
