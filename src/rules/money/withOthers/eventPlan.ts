import { clamp, isRecord, listOr, readText, recordOr, round } from '#/core/read';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { EVENT_TEMPLATES } from '#/data/money/events';
import type { TextPair } from '#/i18n/pick';
import { fromDollars } from '#/rules/freeday/plan';
import { readMoney } from '../amount';
import type { EventKind } from '../record';
import type { ProposedItem } from './eventBudget';

export type EventQuestion = {
  type: EventKind;
  guests?: number | null;
  targetBudget?: number | null;
  currency?: string;
};

export const guestsOf = (guests?: number | null): number => clamp(round(guests || 1), 1, 100_000);

/** Amounts that together cost more than there is shrink alike; what rounding adds is taken off the largest. */
function within(amounts: readonly number[], most: number): number[] {
  const whole = sum(amounts);
  if (most <= 0 || whole <= most) return [...amounts];
  const scaled = amounts.map((amount) => round((amount * most) / whole));
  const over = sum(scaled) - most;
  const largest = scaled.indexOf(Math.max(...scaled));
  return over > 0
    ? scaled.map((amount, at) => (at === largest ? Math.max(0, amount - over) : amount))
    : scaled;
}

/** What such an event usually costs. It works without a connection. */
export function usualEventPlan({ type, guests, targetBudget, currency }: EventQuestion): ProposedItem[] {
  const template = EVENT_TEMPLATES[type];
  const target = Math.max(0, round(targetBudget ?? 0));
  const people = guestsOf(guests);
  const hasShares = target > 0 && template.some(({ share }) => share);
  const usual = template.map(({ fixed = 0, perGuest = 0, share = 0 }) =>
    round(hasShares ? target * share : fromDollars(fixed + perGuest * people, currency)),
  );
  const amounts = hasShares ? usual : within(usual, target);
  const plan = template
    .map(({ key, es, en }, at) => ({ key, label: { es, en }, amount: amounts[at] ?? 0 }))
    .filter(({ amount }) => amount > 0);
  const [first] = template;
  return plan.length || !first
    ? plan
    : [{ key: first.key, label: { es: first.es, en: first.en }, amount: target || 1 }];
}

const pairOf = (es: unknown, en: unknown): TextPair | null => {
  const [spanish, english] = [readText(es), readText(en)];
  const either = spanish ?? english;
  return either ? { es: spanish ?? either, en: english ?? either } : null;
};

/** The items that a model proposed; null where none can be used. */
export function readEventPlan(answer: unknown): ProposedItem[] | null {
  const items = listOr(recordOr(answer).items)
    .filter(isRecord)
    .flatMap((item): ProposedItem[] => {
      const own = recordOr(item.label);
      const label = pairOf(item.label_es ?? own.es, item.label_en ?? own.en);
      const amount = round(readMoney(item.amount));
      if (!label || amount <= 0) return [];
      const slug = fold(label.en)
        .replace(/[^a-z0-9]+/g, '_')
        .slice(0, 24);
      return [{ key: readText(item.key) ?? (slug || 'item'), label, amount }];
    });
  // Two items with one key would be one on the screen.
  const byKey = new Map(items.map((item) => [item.key, item]));
  return byKey.size ? [...byKey.values()] : null;
}
