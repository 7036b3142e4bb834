import { isBatteryOptimizationEnabledAsync } from 'expo-battery';

/** Whether the phone may put the app to sleep to save battery, and with it what the app wanted to do meanwhile. */
export const mayPutAppToSleep = (): Promise<boolean> => isBatteryOptimizationEnabledAsync();
