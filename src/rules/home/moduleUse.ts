import { DAY, readDate } from '#/core/days';
import { rememberFor } from '#/core/remember';
import type { ActivityLogEntry } from '#/rules/today/record';

/** How often and how lately something was done in an area. */
export type ModuleUsage = { count: number; lastTs: number };

const times = rememberFor((log: readonly ActivityLogEntry[]) =>
  log.map(({ module, createdAt }) => ({ module, at: readDate(createdAt)?.getTime() ?? 0 })),
);

/** By the areas' names in the activity log. */
export function usageByModule(
  log: readonly ActivityLogEntry[],
  now: number = Date.now(),
  days = 30,
): ReadonlyMap<string, ModuleUsage> {
  const usage = new Map<string, ModuleUsage>();
  for (const { module, at } of times(log)) {
    if (!at || at < now - days * DAY) continue;
    const known = usage.get(module);
    usage.set(module, { count: (known?.count ?? 0) + 1, lastTs: Math.max(known?.lastTs ?? 0, at) });
  }
  return usage;
}
