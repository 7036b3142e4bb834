import { DAY, type DayKey, dayKey } from '#/core/days';
import { rank } from '#/core/stats';
import { DEFAULT_SPACE, HUB_ROUTES } from '#/data/hub';
import { MODULES } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { hasDeclaredInterests, interestBoost, moduleToArea } from '#/rules/profile/interests';
import type { UserProfile } from '#/rules/profile/record';
import type { ActivityLogEntry } from '#/rules/today/record';
import { seededRng } from './chance';
import type { ModuleUsage } from './moduleUse';

const SIZE = 8;

type Given = {
  /** What the user chose, in their order; none for whoever hasn't chosen yet. */
  pins?: readonly string[];
  /** What they wanted of the app in the first questions. */
  wanted?: readonly string[] | null;
  hidden?: readonly string[];
  profile: UserProfile | null;
  /** How often each area was used lately. */
  usage?: ReadonlyMap<string, ModuleUsage>;
};

/**
 * The modules that somebody has at hand: exactly those they chose; until then, first those that suit them, and last what
 * they use most.
 */
export function buildSpace({ pins, wanted, hidden = [], profile, usage }: Given): RouteName[] {
  const offered = HUB_ROUTES.filter((route) => !hidden.includes(route));
  const among = (routes: readonly string[]) =>
    [...new Set(routes)].filter((route): route is RouteName => offered.includes(route as RouteName));
  if (pins) return among(pins);
  const worth = (route: RouteName) =>
    hasDeclaredInterests(profile) ? interestBoost(moduleToArea(route), profile) : 0;
  const fitting = offered.filter((route) => worth(route) > 0).sort((a, b) => worth(b) - worth(a));
  const timesUsed = (route: RouteName) => usage?.get(MODULES[route].log)?.count ?? 0;
  const used = rank(offered.filter(timesUsed), timesUsed);
  return among([...(wanted ?? []), ...fitting, ...DEFAULT_SPACE, ...used]).slice(0, SIZE);
}

/** The modules in which something was done lately, by the names of the activity log. */
export function usedModules(
  log: readonly ActivityLogEntry[],
  days = 30,
  now: Date = new Date(),
): Set<string> {
  const since = new Date(now.getTime() - days * DAY).toISOString();
  return new Set(log.flatMap(({ module, createdAt }) => (createdAt >= since ? module : [])));
}

/** One of them for today, rather one that hasn't been used: the same all day. */
export function discoveryPick<C extends { route: RouteName }>(
  candidates: readonly C[],
  used: ReadonlySet<string>,
  day: DayKey = dayKey(),
): C | null {
  const fresh = candidates.filter(({ route }) => !used.has(MODULES[route].log));
  const from = fresh.length ? fresh : candidates;
  return from[Math.floor(seededRng(`discover|${day}`)() * from.length)] ?? null;
}
