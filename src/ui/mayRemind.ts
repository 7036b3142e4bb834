import { useEffect, useState } from 'react';
import { instead } from '#/core/failure';
import { t } from '#/i18n/t';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { primeAndRequestNotifications, wereNoticesAsked } from '#/services/notifications/permission';
import { getNotifPrefs } from '#/services/notifications/prefs';
import { reminders } from '#/services/reminders/registry';

let asking: Promise<boolean> | null = null;

async function ask(reason: string): Promise<boolean> {
  const status = await getPermissionStatus();
  if (status !== 'undetermined' || (await wereNoticesAsked.get())) return status === 'granted';
  if (!(await primeAndRequestNotifications(reason))) return false;
  await reminders.arm();
  return true;
}

/**
 * Whether the phone may show notifications. Asks, once in the life of an install, and says what for; later the user can
 * allow them in the settings. Who adds a record needn't call it: the app asks by itself when something has a reminder.
 */
export function mayRemind(reason = t('agenda.notifPrime')): Promise<boolean> {
  asking ??= ask(reason).finally(() => {
    asking = null;
  });
  return asking;
}

/** Whether notifications are turned off, as far as the app knows. */
export function useRemindersOff(kind: 'events' | 'reminders' = 'events'): boolean {
  const [isOff, setOff] = useState(false);
  useEffect(() => {
    let isHere = true;
    const look = async () => {
      const [status, prefs, asked] = await Promise.all([
        getPermissionStatus(),
        getNotifPrefs(),
        wereNoticesAsked.get(),
      ]);
      const isSwitchedOff = !prefs.masterEnabled || (kind === 'events' && !prefs.agendaEvents);
      if (isHere) setOff(isSwitchedOff || status === 'denied' || (status === 'undetermined' && asked));
    };
    look().catch(instead(undefined));
    return () => {
      isHere = false;
    };
  }, [kind]);
  return isOff;
}

/** What was saved, and that nothing will ring for it where notifications are off. */
export const savedNote = (saved: string, isOff: boolean): string =>
  isOff ? `${saved}. ${t('agenda.nobodyReminds')}` : saved;
