import { dayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { withPatch } from '#/core/lists';
import { fmtMoney } from '#/i18n/money';
import {
  type BNPLPlan,
  billToldBefore,
  debtToldBefore,
  isDuplicateBNPL,
  planToDebt,
  planToPayments,
} from '#/rules/money/bills/bnpl';
import type { Live } from '../store';
import { logActivity } from './activity';
import { addPayment, changePayment } from './bills';

export type BNPLApplyResult = {
  /** It was added before: nothing has changed. */
  duplicated: boolean;
  debtName: string;
  paymentsAdded: number;
};

/**
 * Keeps a purchase in instalments as a debt with a bill for each of them. Paying a bill lowers the debt. What e-mails
 * have told of the same purchase becomes part of it, so that nothing is owed twice.
 */
export function applyBNPLPlan(app: Live, plan: BNPLPlan, now: Date = new Date()): BNPLApplyResult {
  const today = dayKey(now);
  const debtName = plan.displayName;
  if (isDuplicateBNPL(plan, app.debts)) return { duplicated: true, debtName, paymentsAdded: 0 };
  const id = debtToldBefore(plan, app.debts)?.id ?? uid();
  const debt = planToDebt(plan, today);
  app.setDebts((debts) =>
    debts.some((known) => known.id === id)
      ? withPatch(debts, id, debt)
      : [...debts, { ...debt, id, payments: [] }],
  );
  const bills = planToPayments(plan, id, today);
  for (const bill of bills) {
    const told = billToldBefore(bill, app.payments);
    if (told) changePayment(app, told.id, bill, now);
    else addPayment(app, bill, now);
  }
  logActivity(app, () => ({
    module: 'money',
    kind: 'bnpl',
    source: 'user',
    ref: id,
    title: debtName,
    subtitle: fmtMoney(plan.totalAdeudado, plan.moneda),
  }));
  return { duplicated: false, debtName, paymentsAdded: bills.length };
}
