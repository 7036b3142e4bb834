import { useCallback, useEffect, useState } from 'react';
import { watchAppPhase } from '#/platform/appState';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { notifPrefs } from '#/services/notifications/prefs';
import { allowReminders } from '#/services/reminders/allow';
import { useStored } from '#/storage/stored';

/**
 * Whether reminders can come now: a switch shows one as on only while they can. `allow` asks for what is missing, and
 * answers whether they come from now on.
 */
export function useCanRemind(): { canRemind: boolean; allow: (reason?: string) => Promise<boolean> } {
  const { masterEnabled } = useStored(notifPrefs);
  // Until the system has answered, nobody is told that something is missing.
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
