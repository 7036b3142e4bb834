import { useEffect } from 'react';
import { Linking } from 'react-native';
import { nativeGetInitialAlarmData } from '#/platform/alarm';
import { watchAppPhase } from '#/platform/appState';
import { whenIdle } from '#/platform/idle';
import { onNotificationTap } from '#/platform/notificationTaps';
import { routeFromData, routeFromDeepLink, routeFromNotification } from './links';

type Task = () => Promise<unknown>;

/** What the app does once it stands, in this order. Each is loaded when its turn comes, and none can fail it. */
const AT_START: Task[] = [
  async () => (await import('#/services/modules')).loadFlags(),
  async () => (await import('#/features/notifications/start')).startNotices(),
  async () => (await import('#/services/ai/temporaryUpload')).deleteLeftUploads(),
];

const IN_FRONT: Task[] = [async () => (await import('#/services/modules')).refreshFlags()];

const IN_BACKGROUND: Task[] = [async () => (await import('#/services/backup/cloud')).maybeAutoBackup()];

async function run(tasks: readonly Task[]) {
  for (const task of tasks) await task().catch(() => {});
}

/** Everything that reaches the app from outside while it runs. */
export function useOutsideWorld(): void {
  useEffect(() => {
    const taps = onNotificationTap(routeFromNotification).catch(() => () => undefined);
    void nativeGetInitialAlarmData().then(routeFromData);
    const links = Linking.addEventListener('url', ({ url }) => routeFromDeepLink(url));
    Linking.getInitialURL().then(routeFromDeepLink, () => {});
    const phases = watchAppPhase((phase) => void run(phase === 'active' ? IN_FRONT : IN_BACKGROUND));
    const start = whenIdle(() => void run(AT_START));
    return () => {
      void taps.then((stop) => stop());
      links?.remove?.();
      phases();
      start();
    };
  }, []);
}
