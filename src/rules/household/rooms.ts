import { type DayKey, dayKey } from '#/core/days';
import { capitalise } from '#/core/text';
import { ZONES, type Zone } from '#/data/household/zones';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { zoneOf } from './chore';
import { prioritized } from './cleaningState';
import type { CleaningTask } from './record';

/** The areas of the home in which a chore of today is still open. Without a single chore none has light. */
export function darkZones(tasks: readonly CleaningTask[], today: DayKey = dayKey()): Zone[] {
  if (!tasks.length) return [...ZONES];
  const open = new Set(
    prioritized(tasks, today).flatMap(({ task, state }) => (state.daysLeft <= 0 ? [zoneOf(task)] : [])),
  );
  return ZONES.filter((zone) => open.has(zone));
}

/** How far the home is today, in a sentence. From three areas on they are counted. */
export function lightInWords(tasks: readonly CleaningTask[], dark: readonly Zone[]): string {
  if (!tasks.length) return t('household.dark.none');
  if (!dark.length) return t('household.lit');
  if (dark.length > 2) return t('household.dark.many', { count: dark.length });
  const rooms = listed(dark.map((zone) => t(`household.room.${zone}`)));
  return capitalise(t('household.dark.rooms', { count: dark.length, rooms }));
}
