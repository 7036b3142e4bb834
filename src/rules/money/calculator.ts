import { round } from '#/core/read';

const OPERATORS = ['÷', '×', '−', '+'] as const;
export type Operator = (typeof OPERATORS)[number];
/** A digit, the decimal mark as a point, an operator, or a deed. */
export type CalculatorKey = `${number}` | '.' | Operator | '=' | 'C' | 'back';

export type Calculator = {
  /** What is typed, or the last result, with a point as the decimal mark. */
  shown: string;
  /** The number before the operator, while the second one is typed. */
  first: number | null;
  operator: Operator | null;
  /** The next digit begins a new number. */
  isFresh: boolean;
};

const text = (value: number): string => String(round(value + Number.EPSILON, 2));
const numberOf = (shown: string): number => Number(shown) || 0;

const DEEDS: Record<Operator, (a: number, b: number) => number> = {
  '+': (a, b) => a + b,
  '−': (a, b) => a - b,
  '×': (a, b) => a * b,
  '÷': (a, b) => (b === 0 ? 0 : a / b),
};

export const calculatorFrom = (typed: string): Calculator => {
  const kept = typed.replace(/[^\d.]/g, '');
  return {
    shown: kept && !Number.isNaN(Number(kept)) ? kept : '0',
    first: null,
    operator: null,
    isFresh: true,
  };
};

/** The result of all that has been typed so far. */
export function resultOf({ shown, first, operator }: Calculator): string {
  return text(operator && first !== null ? DEEDS[operator](first, numberOf(shown)) : numberOf(shown));
}

/** What is booked while one calculates: always the number that is shown, until a second one is typed. */
export const amountOf = (state: Calculator): string => (state.isFresh ? state.shown : resultOf(state));

/** Calculates from left to right, as a pocket calculator does: 2 + 3 × 4 is 20. */
export function press(state: Calculator, key: CalculatorKey): Calculator {
  const { shown, first, operator, isFresh } = state;
  if (key === 'C') return calculatorFrom('');
  if (key === 'back') return isFresh ? state : { ...state, shown: shown.slice(0, -1) || '0' };
  if (key === '=')
    return operator ? { shown: resultOf(state), first: null, operator: null, isFresh: true } : state;
  if (key === '.') {
    if (isFresh) return { ...state, shown: '0.', isFresh: false };
    return shown.includes('.') ? state : { ...state, shown: `${shown}.` };
  }
  if (key in DEEDS) {
    const next = key as Operator;
    // A second operator in a row takes the place of the first.
    if (operator === null || isFresh)
      return {
        shown,
        first: operator && first !== null ? first : numberOf(shown),
        operator: next,
        isFresh: true,
      };
    const result = resultOf(state);
    return { shown: result, first: numberOf(result), operator: next, isFresh: true };
  }
  return { ...state, shown: isFresh || shown === '0' ? key : shown + key, isFresh: false };
}
