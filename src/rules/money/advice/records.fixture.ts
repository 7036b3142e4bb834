import { readPayment } from '#/rules/household/payments';
import { readSchoolPayment } from '#/rules/household/school';
import { readRecords } from '#/rules/readOnce';
import { readRegistro } from '#/rules/records/record';
import { readTrip } from '#/rules/travel/record';
import { normalizeVehicle } from '#/rules/vehicles/record';
import {
  readAccount,
  readBudget,
  readCoupleBudget,
  readCoupleEntry,
  readDebt,
  readFinanceGoal,
  readInsight,
  readSubscription,
} from '../record';
import type { MoneyRecords } from './state';

/** Somebody of whose money only this much is stored. */
export const moneyWith = (stored: { [slice in keyof MoneyRecords]?: object }): MoneyRecords => ({
  accounts: readRecords(stored.accounts, readAccount),
  budget: readBudget({ ...stored.budget })!,
  coupleBudget: readCoupleBudget({ ...stored.coupleBudget })!,
  coupleLedger: readRecords(stored.coupleLedger, readCoupleEntry),
  debts: readRecords(stored.debts, readDebt),
  financeGoals: readRecords(stored.financeGoals, readFinanceGoal),
  payments: readRecords(stored.payments, readPayment),
  registros: readRecords(stored.registros, readRegistro),
  school: readRecords(stored.school, readSchoolPayment),
  statementInsights: readRecords(stored.statementInsights, readInsight),
  subscriptions: readRecords(stored.subscriptions, readSubscription),
  trips: readRecords(stored.trips, readTrip),
  vehicles: readRecords(stored.vehicles, normalizeVehicle),
});
