import { DAY, type DayKey } from '#/core/days';
import { money } from '../amount';
import type { InsightStatus, StatementInsight, Subscription } from '../record';
import { serviceKey } from '../subscriptions/catalog';

export const STATUS = {
  NEW: 'nuevo',
  ACTIONED: 'accionado',
  DISMISSED: 'descartado',
} as const satisfies Record<string, InsightStatus>;
const RANKS: readonly InsightStatus[] = [STATUS.NEW, STATUS.ACTIONED, STATUS.DISMISSED];

/** A finding as the analysis of a statement reports it. */
export type StatementAlert = {
  type: string;
  key: string;
  name: string;
  /** What is charged now. */
  amount?: number;
  cadence?: string;
  meta?: { previous?: number; current?: number; pct?: number; day?: DayKey | null };
};
type Insights = readonly StatementInsight[];

/** A dismissed finding is forgotten when no statement has reported it for so long. */
const FORGET_AFTER = 90 * DAY;

/** What two spellings of a name have in common: its letters. "NETFLIX!" is "netflix". */
const normName = (name: string): string =>
  name
    .toLowerCase()
    .replace(/[0-9]+/g, '')
    .replace(/\s+/g, ' ')
    .replace(/[^\p{L}\s]/gu, '')
    .trim();

const insightOf = (
  { type, key, name, amount, cadence, meta = {} }: StatementAlert,
  seenMs: number,
): StatementInsight => ({
  id: `${type}:${key}`,
  type,
  key,
  status: STATUS.NEW,
  firstSeenMs: seenMs,
  lastSeenMs: seenMs,
  payload: {
    type,
    key,
    name,
    amount: amount ?? null,
    cadence: cadence ?? null,
    pct: meta.pct ?? null,
    prev: meta.previous ?? null,
    current: meta.current ?? null,
    day: meta.day ?? null,
    names: null,
    keep: null,
  },
  text: { es: '', en: '' },
});

/** A proposed subscription that the user keeps by now needs no answer any more. */
const closed = (insight: StatementInsight, kept: ReadonlySet<string>): StatementInsight =>
  insight.type === 'new-subscription' &&
  insight.status === STATUS.NEW &&
  kept.has(normName(insight.payload.name ?? ''))
    ? { ...insight, status: STATUS.ACTIONED, autoClosed: true }
    : insight;

/** A price that the user knew of, and that has gone up once more since. */
const hasRisenAgain = (before: StatementInsight, { type, payload }: StatementInsight): boolean =>
  type === 'price-increase' && (payload.current ?? 0) > (before.payload.current ?? Number.POSITIVE_INFINITY);

/** Statements may be imported in any order: what an older one tells doesn't replace what a newer one has told. */
const isOlder = (found: StatementInsight, before: StatementInsight): boolean =>
  (found.payload.day ?? '~') < (before.payload.day ?? '');

/** The findings with those of a new statement. What the user decided about one stays decided. */
export function mergeInsights(
  current: Insights,
  fresh: readonly StatementAlert[],
  {
    ttlMs = FORGET_AFTER,
    existingSubs = [],
    now = new Date(),
  }: { ttlMs?: number; existingSubs?: readonly Pick<Subscription, 'name'>[]; now?: Date } = {},
): StatementInsight[] {
  const seenMs = now.getTime();
  const known = new Map(current.map((insight) => [insight.id, insight]));
  for (const alert of fresh) {
    const found = insightOf(alert, seenMs);
    const before = known.get(found.id);
    if (before && isOlder(found, before)) {
      known.set(found.id, { ...before, lastSeenMs: seenMs });
      continue;
    }
    known.set(
      found.id,
      before && !hasRisenAgain(before, found)
        ? { ...before, payload: found.payload, text: found.text, lastSeenMs: seenMs }
        : found,
    );
  }
  const kept = new Set(existingSubs.map(({ name }) => normName(name)).filter(Boolean));
  return [...known.values()]
    .map((insight) => closed(insight, kept))
    .filter(({ status, lastSeenMs }) => status !== STATUS.DISMISSED || seenMs - lastSeenMs <= ttlMs)
    .sort(
      (a, b) =>
        RANKS.indexOf(a.status) - RANKS.indexOf(b.status) ||
        b.lastSeenMs - a.lastSeenMs ||
        (a.id < b.id ? -1 : 1),
    );
}

/**
 * What each charge cost when it was last seen before a day: the price with which a statement that begins on it is compared.
 */
export function lastAmountByKey(insights: Insights, before?: DayKey): Record<string, number> {
  const seen = insights
    .filter(({ payload }) => !before || !payload.day || payload.day < before)
    .map(({ payload, lastSeenMs }) => ({
      key: payload.key,
      amount: payload.current ?? payload.amount,
      // Of two seen at once the one with a current price knows more, and the larger amount is the later one.
      order: [lastSeenMs, Number(payload.current !== null), payload.current ?? payload.amount ?? 0],
    }))
    .filter(({ key, amount }) => key && amount !== null)
    .sort((a, b) => a.order[0]! - b.order[0]! || a.order[1]! - b.order[1]! || a.order[2]! - b.order[2]!);
  return Object.fromEntries(seen.map(({ key, amount }) => [key, money(amount!)]));
}

const withStatus = (insights: Insights, id: string, status: InsightStatus): StatementInsight[] =>
  insights.map((insight) => (insight.id === id ? { ...insight, status } : insight));

/** The user acted on a finding. */
export const markActioned = (insights: Insights, id: string) => withStatus(insights, id, STATUS.ACTIONED);

/** The user does not want to hear of it. */
export const dismiss = (insights: Insights, id: string) => withStatus(insights, id, STATUS.DISMISSED);

const CANCELLED = 'cancelled';

/** Keeps in mind that a service was cancelled: its earlier charges say nothing of a next one. */
export const withCancelled = (insights: Insights, name: string, day: DayKey): StatementInsight[] => {
  const key = serviceKey(name);
  const known = mergeInsights(insights, [{ type: CANCELLED, key, name, meta: { day } }]);
  return markActioned(known, `${CANCELLED}:${key}`);
};

/** Whether a service was cancelled since its last charge. */
export const isCancelledSince = (insights: readonly StatementInsight[], name: string, day: DayKey): boolean =>
  insights.some(
    ({ type, key, payload }) => type === CANCELLED && key === serviceKey(name) && (payload.day ?? '') >= day,
  );
