import { numberOr, recordOr, textOr } from '#/core/read';
import type { QuoteEntry, QuoteMoment } from '#/data/home/quotes';

/** The saying of this part of the day, and those shown before it. */
export type DailyQuoteState = { slotKey: string; quoteId: number; recent: number[] };

const MOST_REMEMBERED = 500;

export function momentOfDay(now: Date = new Date()): QuoteMoment {
  const hour = now.getHours();
  if (hour < 5 || hour >= 19) return 'evening';
  if (hour < 11) return 'morning';
  return hour < 15 ? 'midday' : 'afternoon';
}

export const slotKey = (now: Date = new Date()): string =>
  `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}#${momentOfDay(now)}`;

export function readQuoteState(value: unknown): DailyQuoteState | null {
  const { slotKey: slot, quoteId, recent } = recordOr(value);
  const shown = Array.isArray(recent) ? recent.filter((id) => typeof id === 'number') : [];
  return textOr(slot) ? { slotKey: textOr(slot), quoteId: numberOr(quoteId, -1), recent: shown } : null;
}

/** 32-bit FNV-1a: the same text gives the same number on every device. */
function hash(text: string): number {
  let value = 0x811c9dc5;
  for (let at = 0; at < text.length; at++) value = Math.imul(value ^ text.charCodeAt(at), 0x01000193);
  return value >>> 0;
}

/** One that fits the hour and hasn't been shown yet, as long as there is any. */
export function selectQuote(
  table: readonly QuoteEntry[],
  { moment, seed, shown = [] }: { moment: QuoteMoment; seed: string; shown?: readonly number[] },
): QuoteEntry | null {
  const fitting = table.filter((entry) => !entry.moment || entry.moment === moment);
  const fresh = fitting.filter(({ id }) => !shown.includes(id));
  const from = [fresh, fitting, table].find((list) => list.length > 0);
  return from?.[hash(seed) % from.length] ?? null;
}

/** The saying of a moment; the same one all the while. */
export function nextQuote(
  table: readonly QuoteEntry[],
  state: DailyQuoteState | null,
  now: Date = new Date(),
): { state: DailyQuoteState | null; quote: QuoteEntry | null } {
  const slot = slotKey(now);
  const known = state?.slotKey === slot ? table.find(({ id }) => id === state.quoteId) : null;
  if (known) return { state, quote: known };
  const recent = state?.recent ?? [];
  const quote = selectQuote(table, { moment: momentOfDay(now), seed: slot, shown: recent });
  if (!quote) return { state, quote };
  const shown = [...recent.filter((id) => id !== quote.id), quote.id].slice(-MOST_REMEMBERED);
  return { state: { slotKey: slot, quoteId: quote.id, recent: shown }, quote };
}
