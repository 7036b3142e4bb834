import { listOr } from '#/core/read';
import { MOST_REMEMBERED, normalizeHistory, type OrchHistory } from './record';

const add = <T>(list: readonly T[], ...items: T[]): T[] => [...list, ...items].slice(-MOST_REMEMBERED);

const isName = (value: unknown): value is string => typeof value === 'string' && value !== '';

const momentOr0 = (now: unknown): number => (Number.isFinite(now) ? (now as number) : 0);

export function recordActionDone(history: unknown, id: unknown, now: number = Date.now()): OrchHistory {
  const { nba, ...rest } = normalizeHistory(history, now);
  if (!isName(id) || nba.doneToday.includes(id)) return { ...rest, nba };
  return { ...rest, nba: { ...nba, doneToday: add(nba.doneToday, id) } };
}

/** Every dismissal counts: twice in a day says more than once. */
export function recordActionDismissed(history: unknown, id: unknown, now: number = Date.now()): OrchHistory {
  const { nba, ...rest } = normalizeHistory(history, now);
  if (!isName(id)) return { ...rest, nba };
  return { ...rest, nba: { ...nba, dismissed: add(nba.dismissed, { id, ms: momentOr0(now) }) } };
}

/** Takes one id or a list of them. */
export function recordActionShown(history: unknown, ids: unknown, now: number = Date.now()): OrchHistory {
  const { nba, ...rest } = normalizeHistory(history, now);
  const shown = (Array.isArray(ids) ? listOr(ids) : [ids])
    .filter(isName)
    .map((id) => ({ id, ms: momentOr0(now) }));
  return { ...rest, nba: { ...nba, shownRecently: add(nba.shownRecently, ...shown) } };
}

export function recordDelightShown(
  history: unknown,
  shown: { key?: unknown; kind?: unknown } | null | undefined,
  now: number = Date.now(),
): OrchHistory {
  const { delight, ...rest } = normalizeHistory(history, now);
  const key = shown?.key;
  if (!isName(key)) return { ...rest, delight };
  const entry = { key, ms: momentOr0(now) };
  return {
    ...rest,
    delight: {
      shownDelights: add(delight.shownDelights, entry),
      celebrated: shown?.kind === 'celebrate' ? add(delight.celebrated, entry) : delight.celebrated,
    },
  };
}
