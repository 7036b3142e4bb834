import { applicationId } from 'expo-application';
import { manufacturer } from 'expo-device';
import { startActivityAsync } from 'expo-intent-launcher';
import { Linking } from 'react-native';

/** Whether the app can open the page on which the user allows it what it needs. */
export const OPENS_SETTINGS = true;

/** Some makers put apps to sleep in ways of their own. */
export const PHONE_MAKER: string = (manufacturer ?? '').toLowerCase();

/** The app's own page in the phone's settings. Fails where it can't be opened. */
export const openOwnSettings = (): Promise<void> => Linking.openSettings();

const open = (action: string, data?: string) => startActivityAsync(`android.settings.${action}`, { data });

export const openExactAlarms = (): Promise<unknown> =>
  open('REQUEST_SCHEDULE_EXACT_ALARM', `package:${applicationId}`);

/** Asks the user, in one question of the phone's own, to leave this app out when it saves battery. */
export const allowStayingAwake = (): Promise<unknown> =>
  open('REQUEST_IGNORE_BATTERY_OPTIMIZATIONS', `package:${applicationId}`);

export const openBatteryUse = (): Promise<unknown> => open('IGNORE_BATTERY_OPTIMIZATION_SETTINGS');
