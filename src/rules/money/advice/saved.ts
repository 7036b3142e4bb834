import { DAY, readDate } from '#/core/days';
import { readNumber, recordOr, textOr } from '#/core/read';
import { sum } from '#/core/stats';
import type { ActivityLogEntry } from '#/rules/today/record';
import { fromCents, toCents } from '../amount';

// Money that the user no longer spends thanks to something the app has found.

export const VALUE_KIND = 'money-saved';
export const VALUE_SOURCES = Object.freeze({
  SUBSCRIPTION_CANCELLED: 'subscription-cancelled',
  PRICE_HIKE_DROPPED: 'price-hike-dropped',
} as const);
type ValueSource = (typeof VALUE_SOURCES)[keyof typeof VALUE_SOURCES];

const isSource = (value: unknown): value is ValueSource =>
  Object.values(VALUE_SOURCES).includes(value as ValueSource);

/** As it is kept in the activity log. */
export type MoneySavedFact = {
  module: 'money';
  kind: typeof VALUE_KIND;
  source: 'user';
  title: string;
  detail: { valueSource: ValueSource; monthlyCents: number; label?: string };
  createdAt: string;
};

const LONGEST_LABEL = 80;

export const buildSavedFact = ({
  source,
  monthly,
  label,
  at,
}: {
  source: ValueSource;
  monthly: number;
  label?: string;
  at?: string;
}): MoneySavedFact | null => {
  const monthlyCents = toCents(monthly);
  if (monthlyCents <= 0) return null;
  const name = textOr(label, '', LONGEST_LABEL);
  return {
    module: 'money',
    kind: VALUE_KIND,
    source: 'user',
    title: `+${fromCents(monthlyCents)}/mes${name ? ` · ${name}` : ''}`,
    detail: { valueSource: source, monthlyCents, ...(name && { label: name }) },
    createdAt: at ?? new Date().toISOString(),
  };
};

export type SavedValueSummary = {
  hasValue: boolean;
  monthlySaved: number;
  /** What it has come to by now. */
  annualSaved: number;
  count: number;
  sinceISO: string | null;
  items: { label: string; monthly: number; source: ValueSource; at: string }[];
};

const MONTH = 30.44 * DAY;
const NOTHING: SavedValueSummary = {
  hasValue: false,
  monthlySaved: 0,
  annualSaved: 0,
  count: 0,
  sinceISO: null,
  items: [],
};

/** What was saved with the app's help in the last months; `months: 0` looks at all of it. */
export function valueDelivered(
  entries: readonly ActivityLogEntry[],
  { months = 12, now = new Date() }: { months?: number; now?: Date } = {},
): SavedValueSummary {
  const window = months * MONTH;
  const found = entries.flatMap((entry) => {
    if (entry.kind !== VALUE_KIND) return [];
    const { valueSource, monthlyCents, label } = recordOr(entry.detail);
    const cents = Math.round(readNumber(monthlyCents) ?? 0);
    const time = readDate(entry.createdAt)?.getTime();
    if (!isSource(valueSource) || cents <= 0 || time === undefined) return [];
    const age = now.getTime() - time;
    if (age < 0 || (window > 0 && age > window)) return [];
    return { cents, time, age, source: valueSource, label: textOr(label), at: entry.createdAt };
  });
  if (!found.length) return NOTHING;
  const sumOf = (cents: (fact: (typeof found)[number]) => number) => fromCents(sum(found.map(cents)));
  return {
    hasValue: true,
    monthlySaved: sumOf(({ cents }) => cents),
    annualSaved: sumOf(({ cents, age }) => cents * Math.floor(age / MONTH)),
    count: found.length,
    sinceISO: new Date(Math.min(...found.map(({ time }) => time))).toISOString(),
    items: [...found]
      .sort((a, b) => b.cents - a.cents)
      .map(({ cents, label, source, at }) => ({ label, monthly: fromCents(cents), source, at })),
  };
}
