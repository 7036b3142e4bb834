import { DAY, dayKey, daysBetween, HOUR, isDayKey, MINUTE, readDate } from '#/core/days';
import { isRecord, own, recordOr } from '#/core/read';
import { t, tx } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { resolveBiText } from './activity';
import { type ActivityLogEntry, normalizeActivity } from './record';

/** What happened in these areas (in all, if none is named), the newest first; `items` are added to the log's entries. */
export function historyOf(
  log: readonly ActivityLogEntry[],
  modules: readonly string[],
  items: readonly Partial<ActivityLogEntry>[] = [],
): ActivityLogEntry[] {
  const ofArea = modules.length ? log.filter(({ module }) => modules.includes(module)) : log;
  const others = items.map((item) =>
    normalizeActivity({ module: modules[0] ?? 'system', source: 'module', ...item }),
  );
  const byId = new Map<string, ActivityLogEntry>();
  for (const entry of [...ofArea, ...others]) if (entry && !byId.has(entry.id)) byId.set(entry.id, entry);
  return [...byId.values()].sort((a, b) => b.createdAt.localeCompare(a.createdAt));
}

/** These events are named by their areas' own words, not by the title that was stored with them. */
const KIND_LABELS: Record<string, string> = {
  'fasting.fast.start': 'fasting.log.startedFast',
  'fasting.eat': 'fasting.log.ate',
  'fasting.completed': 'fasting.log.completed',
  'mood.checkin': 'mood.log.checkin',
  'debt.cleared': 'debt.log.cleared',
};

/** The title of these is only a name. Without a verb, a task just typed would read like one that is done. */
const ADDED: readonly string[] = [
  'meds.add',
  'goals.add',
  'pets.add',
  'vehicles.add',
  'habits.add',
  'agenda.event.add',
  'work.project.add',
  'work.task.add',
  'university.course.add',
  'university.assignment.add',
];

/**
 * Describes in a line what an action of the assistant did, from its parameters. An entry whose title was kept in both
 * languages isn't described anew, since the records that it names may have changed.
 */
export type DescribeAction = (toolId: string, params: Record<string, unknown>) => string | null | undefined;

export function activityLabel(
  { kind, title, detail }: ActivityLogEntry,
  describe?: DescribeAction | null,
): string {
  const { toolId, params } = recordOr(detail);
  const said =
    typeof toolId === 'string' && !isRecord(title) && describe?.(toolId, isRecord(params) ? params : {});
  const key = own(KIND_LABELS, kind);
  const name = resolveBiText(title);
  if (said || !ADDED.includes(kind) || !name) {
    return said || (key && tx(key, { defaultValue: '' })) || name;
  }
  return t('moduleHistory.added', { name });
}

/** How long ago something was: "5 min", "3 h", "2 d", then its day. */
export function relTime(moment: string, now: Date = new Date()): string {
  const date = readDate(moment);
  if (!date) return '';
  const age = isDayKey(moment) ? daysBetween(moment, dayKey(now)) * DAY : now.getTime() - date.getTime();
  if (age < MINUTE) return t('moduleHistory.now');
  if (age < HOUR) return `${Math.floor(age / MINUTE)} min`;
  if (age < DAY) return `${Math.floor(age / HOUR)} h`;
  if (age < 7 * DAY) return `${Math.floor(age / DAY)} d`;
  return writeDate(date, { day: 'numeric', month: 'short' });
}
