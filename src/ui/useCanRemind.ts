import { useCallback, useEffect, useState } from 'react';
import { watchAppPhase } from '#/platform/appState';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { notifPrefs } from '#/services/notifications/prefs';
import { allowReminders } from '#/services/reminders/allow';
import { useStored } from '#/storage/stored';

/**
 * Whether reminders can appear: notifications are allowed by the system and turned on in the app. `allow` asks for what
 * is missing and returns the result.
 */
export function useCanRemind(): { canRemind: boolean; allow: (reason?: string) => Promise<boolean> } {
  const { masterEnabled } = useStored(notifPrefs);
  // True until the system has answered, so that no warning flashes up.
  const [isAllowed, setAllowed] = useState(true);
  const look = useCallback(
    () => getPermissionStatus().then((status) => setAllowed(status === 'granted')),
    [],
  );
  useEffect(() => {
    void look();
    return watchAppPhase((phase) => phase === 'active' && void look());
  }, [look]);
  const allow = useCallback(
    async (reason?: string) => {
      const can = await allowReminders(reason);
      await look();
      return can;
    },
    [look],
  );
  return { canRemind: isAllowed && masterEnabled, allow };
}
