import { DAY, readDate } from '#/core/days';
import { rememberFor } from '#/core/remember';
import type { ActivityLogEntry } from '#/rules/today/record';

/** How often and how lately something was done in an area. */
export type ModuleUsage = { count: number; lastTs: number };

const times = rememberFor((log: readonly ActivityLogEntry[]) =>
  log.map(({ module, createdAt }) => ({ module, at: readDate(createdAt)?.getTime() ?? 0 })),
);

const LATELY = 30 * DAY;

/** By the areas' names in the activity log. */
export function usageByModule(
  log: readonly ActivityLogEntry[],
  now: Date = new Date(),
): ReadonlyMap<string, ModuleUsage> {
  const since = now.getTime() - LATELY;
  const usage = new Map<string, ModuleUsage>();
  for (const { module, at } of times(log)) {
    if (!at || at < since) continue;
    const known = usage.get(module);
    usage.set(module, { count: (known?.count ?? 0) + 1, lastTs: Math.max(known?.lastTs ?? 0, at) });
  }
  return usage;
}
