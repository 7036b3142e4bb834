import { isRecord, listOr } from '#/core/read';
import { total } from './amount';
import type { Account, FinanceGoal } from './record';

const EMERGENCY = /emergen|imprevisto|colch[oó]n|rainy|safety net/i;

/** Whether a savings goal is the cushion for bad days: by its kind, or by what it is called. */
export const isEmergencyGoal = ({ kind, title }: Pick<FinanceGoal, 'kind' | 'title'>): boolean =>
  kind === 'emergency' || (kind === 'fund' && EMERGENCY.test(title));

/** Savings, and whatever account the user keeps for emergencies. */
const isKeptForEmergencies = (account: Account): boolean =>
  isRecord(account) && (account.type === 'savings' || account.emergency === true);

/**
 * What there is for bad days. The money of an emergency goal mostly lies on a savings account, so the two are not
 * added up: whichever holds more counts.
 */
export const emergencyFundOf = (
  accounts: readonly Account[] | null | undefined,
  goals?: readonly FinanceGoal[] | null,
): number =>
  Math.max(
    total(
      listOr<Account>(accounts)
        .filter(isKeptForEmergencies)
        .map(({ balance }) => balance),
    ),
    total(
      listOr<FinanceGoal>(goals)
        .filter((goal) => isRecord(goal) && isEmergencyGoal(goal as FinanceGoal))
        .map(({ saved }) => saved),
    ),
  );
