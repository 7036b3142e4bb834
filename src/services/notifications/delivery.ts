import { instead, noteFailure } from '#/core/failure';
import {
  hasNativeAlarm,
  nativeCanScheduleExact,
  nativeDiagnostics,
  nativeIsIgnoringBattery,
  nativeOpenBattery,
  nativeOpenExactAlarm,
} from '#/platform/alarm';
import { mayPutAppToSleep } from '#/platform/battery';
import {
  allowStayingAwake,
  openBatteryUse,
  openExactAlarms,
  openOwnSettings,
} from '#/platform/notificationSettings';
import { askForNotices, type NoticePermission, noticePermission } from '#/platform/notifications';
import { ensureAndroidSetup } from './schedule';

// Whether reminders reach the user, and what can be done where they don't.

export type PermissionStatus = NoticePermission['status'];

/** Never asks. */
export async function getPermissionStatus(): Promise<PermissionStatus> {
  try {
    return (await noticePermission()).status;
  } catch (error) {
    noteFailure(error);
    return 'undetermined';
  }
}

/** Whether the system would still put the question to the user. */
export async function canStillAsk(): Promise<boolean> {
  try {
    return (await noticePermission()).canAskAgain;
  } catch (error) {
    noteFailure(error);
    return true;
  }
}

/** Whether notices may be shown; asks the user where the system still lets the app ask. */
export async function ensurePermissionsAsync(): Promise<boolean> {
  try {
    // Android asks only for an app that has a channel.
    await ensureAndroidSetup();
    const { status, canAskAgain } = await noticePermission();
    if (status === 'granted') return true;
    return canAskAgain && (await askForNotices()).status === 'granted';
  } catch (error) {
    noteFailure(error);
    return false;
  }
}

export async function requestPermission(): Promise<boolean> {
  try {
    await ensureAndroidSetup();
    return (await askForNotices()).status === 'granted';
  } catch (error) {
    noteFailure(error);
    return false;
  }
}

/** Without the alarm module it can't be asked, and counts as allowed. */
export const canScheduleExact = async (): Promise<boolean> => (await nativeCanScheduleExact()) ?? true;

/** Whether the phone leaves the app awake when it saves battery. */
export async function isIgnoringBattery(): Promise<boolean> {
  const known = await nativeIsIgnoringBattery();
  return known ?? !(await mayPutAppToSleep().catch(instead(false)));
}

export type NotificationDiagnostics = {
  notificationsEnabled: boolean;
  canScheduleExact: boolean;
  ignoringBattery: boolean;
  canUseFullScreenIntent: boolean;
  manufacturer: string;
  native: boolean;
  scheduledCount: number;
};

export async function getDiagnostics(): Promise<NotificationDiagnostics> {
  const [status, known] = await Promise.all([getPermissionStatus(), nativeDiagnostics()]);
  const isGranted = status === 'granted';
  return {
    notificationsEnabled:
      typeof known?.notificationsEnabled === 'boolean' ? known.notificationsEnabled : isGranted,
    canScheduleExact: known ? Boolean(known.canScheduleExact) : true,
    ignoringBattery: known ? Boolean(known.ignoringBattery) : await isIgnoringBattery(),
    canUseFullScreenIntent: known ? Boolean(known.canUseFullScreenIntent) : true,
    manufacturer: known?.manufacturer || '',
    native: hasNativeAlarm,
    scheduledCount: known?.scheduledCount || 0,
  };
}

/** The first page that opens: the one meant, or the app's own, from which the user finds it. */
async function openFirst(...pages: (() => Promise<unknown>)[]): Promise<boolean> {
  for (const open of pages) {
    try {
      await open();
      return true;
    } catch (error) {
      noteFailure(error);
      // The next one may open.
    }
  }
  return false;
}

export const openExactAlarmSettings = async (): Promise<boolean> =>
  nativeOpenExactAlarm() || openFirst(openExactAlarms, openOwnSettings);

export const openBatterySettings = async (): Promise<boolean> =>
  nativeOpenBattery() || openFirst(allowStayingAwake, openBatteryUse, openOwnSettings);

export async function openAppSettings(): Promise<void> {
  try {
    await openOwnSettings();
  } catch (error) {
    console.warn('The settings of the phone could not be opened', error);
  }
}

/** Whether nothing holds reminders back. */
export const isDeliveryReady = (known: NotificationDiagnostics): boolean =>
  known.notificationsEnabled && known.canScheduleExact && known.ignoringBattery;

/** Whether something holds reminders back that the user can change. */
export async function deliveryNeedsHelp(): Promise<boolean> {
  try {
    return !isDeliveryReady(await getDiagnostics());
  } catch (error) {
    noteFailure(error);
    return false;
  }
}
