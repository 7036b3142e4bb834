import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { sum } from '#/core/stats';
import type { TextPair } from '#/i18n/pick';
import { fromCents, money, toCents, total } from '../amount';
import { monthsUntil } from '../month';
import type { EventBudget, EventItem, EventPerson, EventSplitMode } from '../record';

export const eventTotal = ({ items }: Pick<EventBudget, 'items'>): number =>
  total(items.map(({ amount }) => amount));

/** What has been put in. Who left the event keeps what they gave out of it. */
export const eventCollected = ({ contributions, people }: EventBudget): number =>
  total(
    contributions
      .filter(({ personId }) => people.some(({ id }) => id === personId))
      .map(({ amount }) => amount),
  );

export type EventSaving = {
  /** Still missing. */
  missing: number;
  /** To put aside each month until the day; null without a day. */
  monthly: number | null;
  monthsLeft: number;
  /** The day has come, and money is missing. */
  isLate: boolean;
};

/** What has to be saved a month to have the money by the day of the event. */
export function eventSaving(event: EventBudget, today: DayKey = dayKey()): EventSaving {
  const missing = money(Math.max(0, eventTotal(event) - eventCollected(event)));
  const { dateISO } = event;
  if (!dateISO) return { missing, monthly: null, monthsLeft: 0, isLate: false };
  const monthsLeft = Math.max(0, monthsUntil(dateISO, today) ?? 0);
  return {
    missing,
    monthsLeft,
    monthly: money(missing / Math.max(1, monthsLeft)),
    isLate: missing > 0 && daysBetween(today, dateISO) <= 0,
  };
}

/** Divides cents by weight so that the parts add up: those with the largest remainders get the cents left over. */
export function apportion(cents: number, weights: readonly number[]): number[] {
  const positive = weights.map((weight) => Math.max(0, weight));
  const whole = sum(positive);
  const exact = positive.map((weight) => (cents * (whole > 0 ? weight : 1)) / (whole || weights.length));
  const parts = exact.map(Math.floor);
  const largestFirst = exact
    .map((part, at) => ({ at, rest: part - Math.floor(part) }))
    .sort((a, b) => b.rest - a.rest || a.at - b.at);
  for (const { at } of largestFirst.slice(0, cents - sum(parts))) parts[at]! += 1;
  return parts;
}

export type EventShare = { person: EventPerson; share: number; paid: number; owes: number };
export type EventSplit = {
  shares: EventShare[];
  /** By income, but somebody's income is missing: it was split equally. */
  fellBack: boolean;
};

/** Fixed shares stand as they are; the others share what is left. */
function manualParts({ people, shares }: EventBudget, cents: number): number[] {
  const fixed = people.map(({ id }) => toCents(shares[id] ?? 0));
  const rest = Math.max(0, cents - sum(fixed));
  const open = fixed.filter((share) => share <= 0);
  const parts = apportion(rest, open.length ? open.map(() => 1) : []);
  return fixed.map((share) => (share > 0 ? share : (parts.shift() ?? 0)));
}

/** Who pays what, and what each still owes. */
export function eventSplit(event: EventBudget): EventSplit {
  const { people, splitMode, contributions } = event;
  const cents = toCents(eventTotal(event));
  const fellBack = splitMode === 'income' && people.some(({ income }) => income <= 0);
  const mode: EventSplitMode = fellBack ? 'equal' : splitMode;
  const parts =
    mode === 'manual'
      ? manualParts(event, cents)
      : apportion(
          cents,
          people.map(({ income }) => (mode === 'income' ? income : 1)),
        );
  return {
    fellBack,
    shares: people.map((person, at) => {
      const paid = total(
        contributions.filter(({ personId }) => personId === person.id).map(({ amount }) => amount),
      );
      const share = fromCents(parts[at] ?? 0);
      return { person, share, paid, owes: money(Math.max(0, share - paid)) };
    }),
  };
}

export type ProposedItem = { key: string; label: TextPair; amount: number };

/** Lays a proposal over an event: what was guessed before is guessed anew, what the user wrote stays. */
export function withProposal(items: readonly EventItem[], proposal: readonly ProposedItem[]): EventItem[] {
  const known = new Set(items.map(({ key }) => key));
  return [
    ...items.map((item) => {
      const guessed = item.estimated ? proposal.find(({ key }) => key === item.key) : undefined;
      return guessed ? { ...item, label: guessed.label, amount: money(guessed.amount) } : item;
    }),
    ...proposal
      .filter(({ key }) => !known.has(key))
      .map(({ key, label, amount }) => ({ key, label, amount: money(amount), estimated: true })),
  ];
}
