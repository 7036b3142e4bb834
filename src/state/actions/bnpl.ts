import { uid } from '#/core/ids';
import { fmtMoney } from '#/i18n/money';
import { type BNPLPlan, isDuplicateBNPL, planToDebt, planToPayments } from '#/rules/money/bills/bnpl';
import type { Live } from '../store';
import { logActivity } from './activity';
import { addPayment } from './money';

export type BNPLApplyResult = {
  /** It was added before: nothing has changed. */
  duplicated: boolean;
  debtName: string;
  paymentsAdded: number;
};

/** Keeps a purchase in instalments as a debt with a bill for each of them. Paying a bill lowers the debt. */
export function applyBNPLPlan(app: Live, plan: BNPLPlan, now: Date = new Date()): BNPLApplyResult {
  const nowMs = now.getTime();
  const debtName = plan.displayName;
  if (isDuplicateBNPL(plan, app.debts)) return { duplicated: true, debtName, paymentsAdded: 0 };
  const id = uid();
  app.setDebts((debts) => [...debts, { ...planToDebt(plan, { nowMs }), id, payments: [] }]);
  const bills = planToPayments(plan, id, { nowMs });
  for (const bill of bills) addPayment(app, bill, now);
  logActivity(app, {
    module: 'money',
    kind: 'bnpl',
    source: 'user',
    ref: id,
    title: debtName,
    subtitle: fmtMoney(plan.totalAdeudado, plan.moneda),
  });
  return { duplicated: false, debtName, paymentsAdded: bills.length };
}
