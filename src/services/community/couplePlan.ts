import { numberOr, recordOr, recordsOf, round } from '#/core/read';
import { merge } from '#/storage/merge';

/** A couple's budget, as the phone keeps it or as the backend does: there a goal's amounts are called `contrib`. */
type Plan = Record<string, unknown>;
type Planned = Record<string, unknown>;

const LISTS = ['categories', 'recurring', 'goals'];

const listed = (plan: Plan, list: string): Map<unknown, Planned> =>
  new Map(recordsOf<Planned>(plan[list]).map((one) => [one.id ?? one.key, one]));

const fieldOf = (goal: Planned) => ('contrib' in goal ? 'contrib' : 'contributions');

/** How much more each has put into a goal. */
function added(before: Planned, after: Planned): [who: string, more: number][] {
  const [was, is] = [before, after].map((goal) => recordOr(goal[fieldOf(goal)])) as [Planned, Planned];
  return Object.keys(is).map((who) => [who, numberOr(is[who], 0) - numberOr(was[who], 0)]);
}

const hasMore = (before: Planned, after: Planned) => added(before, after).some(([, more]) => more > 0);

/** What a change has put into a goal, on top of what the goal has by now. */
function withAdded(latest: Planned, before: Planned, after: Planned): Planned {
  const field = fieldOf(after);
  const there = recordOr(latest[field]);
  const sums = added(before, after).map(([who, more]) => [
    who,
    round(Math.max(0, numberOr(there[who], 0) + more), 2),
  ]);
  return sums.length ? { ...after, [field]: { ...there, ...Object.fromEntries(sums) } } : after;
}

/**
 * Brings a change of the plan onto what the other has made of it meanwhile. What one of the two has deleted stays away,
 * whatever the other has changed in it; only a goal into which money was put that they didn't know of is kept. What both
 * have put into a goal adds up.
 */
export function bringPlan(before: Plan, after: Plan, latest: Plan): unknown {
  const [old, own] = [{ ...before }, { ...after }];
  for (const list of LISTS) {
    const [was, mine, there] = [listed(before, list), listed(after, list), listed(latest, list)];
    old[list] = [...was].flatMap(([id, one]) => {
      const now = there.get(id);
      return now && !mine.has(id) && hasMore(one, now) ? [] : [one];
    });
    own[list] = [...mine].flatMap(([id, one]) => {
      const [known, now] = [was.get(id), there.get(id)];
      if (!known) return [one];
      if (now) return [withAdded(now, known, one)];
      return hasMore(known, one) ? [one] : [];
    });
  }
  return merge(old, own, latest);
}
