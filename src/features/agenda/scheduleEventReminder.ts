import { instead } from '#/core/failure';
import { momentOf } from '#/rules/agenda/record';
import { nextOccurrence } from '#/rules/agenda/recurrence';
import { getNotifPrefs } from '#/services/notifications/prefs';
import { mayRemind } from '#/ui/mayRemind';

type Timed = Parameters<typeof nextOccurrence>[0];

/** Whether an event hasn't begun yet, so that there is something to remind of. */
export const isToCome = (event: Timed, now: Date = new Date()): boolean =>
  Boolean(momentOf(event?.date) && nextOccurrence(event, now));

/**
 * Events are reminded of automatically. This asks for the permission if needed, and returns false if notifications are
 * turned off.
 */
export async function scheduleEventReminder(event: Timed): Promise<boolean> {
  if (!isToCome(event)) return true;
  const { masterEnabled, agendaEvents } = await getNotifPrefs();
  return masterEnabled && agendaEvents && (await mayRemind().catch(instead(false)));
}
