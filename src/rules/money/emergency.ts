import type { FinanceGoal } from './record';

const EMERGENCY = /emergen|imprevisto|colch[oó]n|rainy|safety net/i;

/** Whether a savings goal is the cushion for bad days: by its kind, or by what it is called. */
export const isEmergencyGoal = ({ kind, title }: Pick<FinanceGoal, 'kind' | 'title'>): boolean =>
  kind === 'emergency' || (kind === 'fund' && EMERGENCY.test(title));
