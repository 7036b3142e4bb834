import { type DayKey, dayKey, daysBetween, isDayKey } from '#/core/days';
import { round } from '#/core/read';
import { median } from '#/core/stats';
import { capitalise, fold } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { dueDay, isPending } from '#/rules/household/payments';
import type { HouseholdPayment } from '#/rules/household/record';
import { money, toCents, total } from '../amount';
import type { Debt } from '../record';
import { areAlike } from '../statement/match';

// Purchases that are paid in instalments: what the seller's schedule says, as a debt and its bills.

export type BNPLInstallment = { fechaISO: DayKey; monto: number };
export type BNPLCadence = 'weekly' | 'biweekly' | 'monthly' | 'mixed' | 'unknown';

export type BNPLPlan = {
  /** The shop. */
  acreedor: string;
  /** The service that is paid back: a key of `PROVIDER_LABELS`, or "otros". */
  proveedor: string;
  displayName: string;
  totalAdeudado: number;
  /** Empty where none was seen. */
  moneda: string;
  /** The earliest first; there is always one. */
  cuotas: BNPLInstallment[];
  /** A usual instalment. */
  cuotaMensual: number;
  cadencia: BNPLCadence;
  sumaCuotas: number;
  /** The instalments add up to the total. */
  cuadra: boolean;
};

export const PROVIDER_LABELS: Readonly<Record<string, string>> = {
  klarna: 'Klarna',
  affirm: 'Affirm',
  afterpay: 'Afterpay',
  sezzle: 'Sezzle',
  zip: 'Zip',
  paypal: 'PayPal',
  splitit: 'Splitit',
  perpay: 'Perpay',
};

const OTHER_PROVIDER = 'otros';

export const providerLabel = (key: string): string => PROVIDER_LABELS[key.trim().toLowerCase()] ?? '';

/** The service that a text names: "Zip (Quadpay)" is "zip". */
export function providerOf(text: string): string {
  const said = fold(text);
  if (said.includes('quadpay')) return 'zip';
  const known = Object.keys(PROVIDER_LABELS).find((key) => said.includes(key));
  return known ?? (/pay[ -]in[ -]4/.test(said) ? 'paypal' : OTHER_PROVIDER);
}

const UNNAMED = 'BNPL';

/** "Klarna · Zara"; one of the two where the other is unknown or says the same. */
export function bnplDisplayName(provider: string, merchant: string): string {
  const label = providerLabel(provider) || (provider === OTHER_PROVIDER ? '' : capitalise(provider.trim()));
  const shop = merchant.trim().toUpperCase() === UNNAMED ? '' : merchant.trim();
  if (!label || !shop) return label || shop || UNNAMED;
  return fold(shop).includes(fold(label)) ? shop : `${label} · ${shop}`;
}

const CADENCES: readonly [BNPLCadence, least: number, most: number][] = [
  ['weekly', 5, 10],
  ['biweekly', 11, 18],
  ['monthly', 25, 38],
];

function cadenceOf(days: readonly DayKey[]): BNPLCadence {
  const kinds = new Set(
    days.slice(1).map((day, at) => {
      const gap = daysBetween(days[at]!, day);
      return CADENCES.find(([, least, most]) => gap >= least && gap <= most)?.[0] ?? 'unknown';
    }),
  );
  return kinds.size > 1 ? 'mixed' : ([...kinds][0] ?? 'unknown');
}

/** A whole plan of what was read or typed; null without an instalment that has a day and an amount. */
export function bnplPlan({
  acreedor = '',
  proveedor = '',
  displayName,
  totalAdeudado = 0,
  moneda = '',
  cuotas,
}: Partial<BNPLPlan> & { cuotas: readonly BNPLInstallment[] }): BNPLPlan | null {
  const usable = cuotas
    .filter(({ fechaISO, monto }) => isDayKey(fechaISO) && money(monto) > 0)
    .map(({ fechaISO, monto }) => ({ fechaISO, monto: money(monto) }))
    .sort((a, b) => (a.fechaISO < b.fechaISO ? -1 : a.fechaISO > b.fechaISO ? 1 : 0));
  if (!usable.length) return null;
  const amounts = usable.map(({ monto }) => monto);
  const sumaCuotas = total(amounts);
  const owed = totalAdeudado > 0 ? money(totalAdeudado) : sumaCuotas;
  return {
    acreedor: acreedor.trim() || UNNAMED,
    proveedor: proveedor || OTHER_PROVIDER,
    displayName: displayName?.trim() || bnplDisplayName(proveedor, acreedor),
    totalAdeudado: owed,
    moneda,
    cuotas: usable,
    cuotaMensual: money(median(amounts)!),
    cadencia: cadenceOf(usable.map(({ fechaISO }) => fechaISO)),
    sumaCuotas,
    // Sellers round, and some add a fee to the first instalment.
    cuadra: Math.abs(sumaCuotas - owed) <= Math.max(1, owed * 0.02),
  };
}

/** The same purchase has the same key, however often its schedule is read. */
export function bnplPlanKey({ displayName, cuotas }: BNPLPlan): string {
  const name = displayName.trim().toLowerCase().replace(/\s+/g, ' ');
  return ['bnpl', name, cuotas[0]?.fechaISO, cuotas.at(-1)?.fechaISO, cuotas.length].join('|');
}

export const isDuplicateBNPL = (plan: BNPLPlan, debts: readonly Debt[]): boolean =>
  debts.some(({ bnplKey }) => bnplKey === bnplPlanKey(plan));

/** The debt that an e-mail about this purchase has made before its schedule was read. */
export const debtToldBefore = (
  { displayName, totalAdeudado }: BNPLPlan,
  debts: readonly Debt[],
): Debt | undefined =>
  debts.find(
    ({ bnplKey, source, name, balance }) =>
      source === 'bnpl' &&
      !bnplKey &&
      toCents(balance) === toCents(totalAdeudado) &&
      areAlike(name, displayName),
  );

/** A bank's day and the one of a schedule may differ. */
const NEAR_DAYS = 4;

/** The open bill that an e-mail has announced for one of the instalments. */
export const billToldBefore = (
  { amount, dueISO = '' }: InstallmentBill,
  payments: readonly HouseholdPayment[],
): HouseholdPayment | undefined =>
  payments.find((bill) => {
    const day = dueDay(bill.dueISO);
    const isSame = isPending(bill) && bill.source === 'email' && toCents(bill.amount) === toCents(amount);
    return isSame && day !== null && Math.abs(daysBetween(day, dueISO)) <= NEAR_DAYS;
  });

/** What is still to be paid. Of a plan that lies behind as a whole, all of it: nobody has said that it was paid. */
function stillOpen({ cuotas }: BNPLPlan, today: DayKey): readonly BNPLInstallment[] {
  const ahead = cuotas.filter(({ fechaISO }) => fechaISO >= today);
  return ahead.length ? ahead : cuotas;
}

/** The plan as a debt without interest. */
export const planToDebt = (plan: BNPLPlan, today: DayKey = dayKey()): Omit<Debt, 'id' | 'payments'> => ({
  name: plan.displayName,
  balance: total(stillOpen(plan, today).map(({ monto }) => monto)),
  aprPct: 0,
  minPayment: plan.cuotaMensual,
  dueDay: null,
  source: 'bnpl',
  provider: plan.proveedor,
  bnplKey: bnplPlanKey(plan),
});

export type InstallmentBill = Partial<HouseholdPayment> & Pick<HouseholdPayment, 'name' | 'amount'>;

/** A bill for each instalment that is still to be paid, named by its place in the plan: "Klarna · Zara 3/4". */
export function planToPayments(plan: BNPLPlan, debtId: string, today: DayKey = dayKey()): InstallmentBill[] {
  const open = stillOpen(plan, today);
  const paid = plan.cuotas.length - open.length;
  return open.map(({ fechaISO, monto }, at) => ({
    name: `${plan.displayName} ${paid + at + 1}/${plan.cuotas.length}`,
    amount: monto,
    debtId,
    dueISO: fechaISO,
    recurrence: 'once',
    category: OTHER_KEY,
    currency: plan.moneda,
    source: 'bnpl',
    provider: plan.proveedor,
  }));
}

/** What one more usual instalment a month would be good for, in whole units. */
export const extraPerMonth = ({ cuotaMensual }: BNPLPlan): number => Math.max(20, round(cuotaMensual));
