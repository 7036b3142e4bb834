// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own
import { PermissionsAndroid } from 'react-native';

/** Each answers once the user has, whatever they said. Older phones grant both without a question. */
export const FIRST_PERMISSIONS: readonly (() => Promise<unknown>)[] = [
  async () => (await import('./notifications')).askForNotices(),
  async () => {
    const steps = PermissionsAndroid.PERMISSIONS.ACTIVITY_RECOGNITION;
    if (steps) await PermissionsAndroid.request(steps);
  },
];
