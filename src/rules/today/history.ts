/*
 * Notes what was done, dismissed or shown, and hands back a new history that the caller has to
 * keep. Each recorder first normalises the old history, then replaces its own part and passes on
 * the rest.
 */
import { MOST_REMEMBERED, normalizeHistory, type OrchHistory } from './record';

/**
 * The newest stand last, so a full list loses its oldest: with room for three, a, b, c and then d
 * leave b, c, d. The limit must stay above zero, as slice(-0) would keep everything.
 */
const add = <T>(list: readonly T[], ...items: T[]): T[] => [...list, ...items].slice(-MOST_REMEMBERED);

export function recordActionDone(history: OrchHistory, id: string, now: Date = new Date()): OrchHistory {
  const { nba, ...rest } = normalizeHistory(history, now);
  if (nba.doneToday.includes(id)) return { ...rest, nba };
  return { ...rest, nba: { ...nba, doneToday: add(nba.doneToday, id) } };
}

/** Every dismissal counts: twice in a day says more than once. */
export function recordActionDismissed(history: OrchHistory, id: string, now: Date = new Date()): OrchHistory {
  const { nba, ...rest } = normalizeHistory(history, now);
  return { ...rest, nba: { ...nba, dismissed: add(nba.dismissed, { id, ms: now.getTime() }) } };
}

/** Takes one id or a list of them. */
export function recordActionShown(
  history: OrchHistory,
  ids: string | readonly string[],
  now: Date = new Date(),
): OrchHistory {
  const { nba, ...rest } = normalizeHistory(history, now);
  // One id and a list take the same path, and all ids of a call share one time.
  const shown = [ids].flat().map((id) => ({ id, ms: now.getTime() }));
  return { ...rest, nba: { ...nba, shownRecently: add(nba.shownRecently, ...shown) } };
}

export function recordDelightShown(
  history: OrchHistory,
  { key, kind }: { key: string; kind?: string },
  now: Date = new Date(),
): OrchHistory {
  const { delight, ...rest } = normalizeHistory(history, now);
  const entry = { key, ms: now.getTime() };
  return {
    ...rest,
    delight: {
      shownDelights: add(delight.shownDelights, entry),
      celebrated: kind === 'celebrate' ? add(delight.celebrated, entry) : delight.celebrated,
    },
  };
}
