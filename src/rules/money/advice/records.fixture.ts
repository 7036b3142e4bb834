import { readPayment } from '#/rules/household/payments';
import { readSchoolPayment } from '#/rules/household/school';
import { readRegistro } from '#/rules/records/record';
import { readTrip } from '#/rules/travel/record';
import { normalizeVehicle } from '#/rules/vehicles/record';
import {
  readAccount,
  readAll,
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
  accounts: readAll(stored.accounts, readAccount),
  budget: readBudget(stored.budget ?? {})!,
  coupleBudget: readCoupleBudget(stored.coupleBudget ?? {})!,
  coupleLedger: readAll(stored.coupleLedger, readCoupleEntry),
  debts: readAll(stored.debts, readDebt),
  financeGoals: readAll(stored.financeGoals, readFinanceGoal),
  payments: readAll(stored.payments, readPayment),
  registros: readAll(stored.registros, readRegistro),
  school: readAll(stored.school, readSchoolPayment),
  statementInsights: readAll(stored.statementInsights, readInsight),
  subscriptions: readAll(stored.subscriptions, readSubscription),
  trips: readAll(stored.trips, readTrip),
  vehicles: readAll(stored.vehicles, normalizeVehicle),
});
