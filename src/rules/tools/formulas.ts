import { clamp, round } from '#/core/read';

// Small sums from everyday life. Each takes what is typed, null where nothing is, and answers null where there is
// nothing to say.

type Typed = number | null;

/** The body-mass index of a weight in kilograms and a height in centimetres. */
export function bmi(kg: Typed, cm: Typed): number | null {
  if (!kg || !cm || kg <= 0 || cm <= 0) return null;
  return round(kg / (cm / 100) ** 2, 1) || null;
}

export const BMI_LIMITS = [18.5, 25, 30] as const;
export const BMI_PARTS = ['underweight', 'normal', 'overweight', 'obese'] as const;

export const bmiPart = (value: number): (typeof BMI_PARTS)[number] =>
  BMI_PARTS[BMI_LIMITS.filter((limit) => value >= limit).length]!;

export function tip(bill: Typed, percent: Typed, people: number) {
  if (!bill || bill <= 0) return null;
  const amount = bill * (Math.max(0, percent ?? 0) / 100);
  const total = bill + amount;
  return {
    tip: round(amount, 2),
    total: round(total, 2),
    perPerson: round(total / Math.max(1, Math.floor(people)), 2),
  };
}

/** A loan that is paid back in equal months. `interest` is the share of each month's payment that is interest. */
export function loan(amount: Typed, yearlyRate: Typed, months: Typed) {
  const n = Math.floor(months ?? 0);
  if (!amount || amount <= 0 || n <= 0) return null;
  const rate = Math.max(0, yearlyRate ?? 0) / 1200;
  const growth = (1 + rate) ** n;
  const monthly = growth > 1 ? (amount * rate * growth) / (growth - 1) : amount / n;
  if (!Number.isFinite(monthly)) return null;
  let left = amount;
  const interest = Array.from({ length: n }, () => {
    const due = left * rate;
    left -= monthly - due;
    return due / monthly;
  });
  return {
    monthly: round(monthly, 2),
    total: round(monthly * n, 2),
    totalInterest: round(Math.max(0, monthly * n - amount), 2),
    interest,
  };
}

/** a is to b as c is to the answer. */
export function ruleOfThree(a: Typed, b: Typed, c: Typed): number | null {
  if (!a || b === null || c === null) return null;
  const x = (b * c) / a;
  return Number.isFinite(x) ? round(x, 4) : null;
}

export function percentOff(price: Typed, percent: Typed) {
  if (!price || price <= 0 || !percent || percent <= 0) return null;
  const saved = price * (clamp(percent, 0, 100) / 100);
  return { final: round(price - saved, 2), saved: round(saved, 2) };
}

/** In percent; its sign follows the direction, also from a value below 0. */
export const percentChange = (from: Typed, to: Typed): number | null =>
  !from || to === null ? null : round(((to - from) / Math.abs(from)) * 100, 2);
