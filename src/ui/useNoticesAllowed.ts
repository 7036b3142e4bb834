import { useCallback, useEffect, useState } from 'react';
import { watchAppPhase } from '#/platform/appState';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { requireNotifications } from '#/services/notifications/permission';

/**
 * Whether the system allows notifications. It is checked again whenever the user returns to the app, because they may
 * have changed it in the phone's settings. `allow` asks for the permission.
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
