/** One's next use for spare money, as keys that screens and prompts put into words. */
export type LadderAdvice = {
  rung: 'starter' | 'killDebt' | 'emergency' | 'goals';
  nextAction: 'buildStarterBuffer' | 'attackHighInterestDebt' | 'fillEmergencyFund' | 'investTowardGoals';
  why: 'starterBufferFirst' | 'highInterestBeatsReturns' | 'fundCushionBeforeGoals' | 'solidBaseInvestNow';
};

/** Above this yearly rate a debt costs more than money could earn. */
export const HIGH_APR_PCT = 8;

/** How many months of expenses are saved. Whoever has saved and noted no expense yet is not told to begin saving. */
export const monthsCovered = (saved: number, monthlyExpenses: number): number =>
  monthlyExpenses > 0 ? saved / monthlyExpenses : saved > 0 ? 3 : 0;

/** A first cushion, then dear debt, then three months of expenses, then goals. */
export function orderOfOperations({
  emergencyMonths,
  highestAprPct,
  hasStarterBuffer = emergencyMonths >= 1,
}: {
  emergencyMonths: number;
  highestAprPct: number;
  hasStarterBuffer?: boolean;
}): LadderAdvice {
  if (!hasStarterBuffer && emergencyMonths < 1)
    return { rung: 'starter', nextAction: 'buildStarterBuffer', why: 'starterBufferFirst' };
  if (highestAprPct > HIGH_APR_PCT)
    return { rung: 'killDebt', nextAction: 'attackHighInterestDebt', why: 'highInterestBeatsReturns' };
  if (emergencyMonths < 3)
    return { rung: 'emergency', nextAction: 'fillEmergencyFund', why: 'fundCushionBeforeGoals' };
  return { rung: 'goals', nextAction: 'investTowardGoals', why: 'solidBaseInvestNow' };
}
