import { useCallback, useEffect, useState } from 'react';
import { watchAppPhase } from '#/platform/appState';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { requireNotifications } from '#/services/notifications/permission';

/**
 * Whether a reminder can come at all. A switch for one shows itself on only then, and asks with `allow` when it is
 * switched on. The answer may change in the phone's settings, so it is looked up again on every return.
 */
export function useNoticesAllowed() {
  const [isAllowed, setAllowed] = useState(false);
  useEffect(() => {
    const look = () => void getPermissionStatus().then((status) => setAllowed(status === 'granted'));
    look();
    return watchAppPhase((phase) => phase === 'active' && look());
  }, []);
  const allow = useCallback(async (reason?: string): Promise<boolean> => {
    const isWelcome = await requireNotifications(reason);
    setAllowed(isWelcome);
    return isWelcome;
  }, []);
  return { isAllowed, allow };
}
