import { NativeModules } from 'react-native';
import { noteFailure } from '#/core/failure';
import { attempt, isRecord, recordOr } from '#/core/read';

/** What the phone's alarm clock is told of one alarm. */
export type AlarmRequest = {
  id: string;
  triggerAtMillis: number;
  hour?: number;
  minute?: number;
  repeatDaily: boolean;
  title?: string;
  body?: string;
  channelId?: string;
  data?: Record<string, unknown>;
};

export type Alarm = { id: string; title?: string; hour?: number; minute?: number; repeatDaily?: boolean };

export type AlarmDiagnostics = {
  canScheduleExact?: unknown;
  ignoringBattery?: unknown;
  canUseFullScreenIntent?: unknown;
  manufacturer?: string;
  scheduledCount?: number;
  notificationsEnabled?: unknown;
};

/** The module isn't part of this repository: a build without it uses the system's own notifications. */
const alarms = NativeModules.GavroAlarm as Record<string, (...args: unknown[]) => unknown> | undefined;

export const hasNativeAlarm = Boolean(alarms);

async function ask<T>(operation: string, args: unknown[], failed: T): Promise<T> {
  try {
    return (await alarms?.[operation]?.(...args)) as T;
  } catch (error) {
    noteFailure(error);
    return failed;
  }
}

const whole = (value: unknown): number => (Number.isInteger(value) ? (value as number) : 0);

/** A truthy answer means that the alarm is in place. */
export async function nativeSchedule(alarm: AlarmRequest): Promise<unknown> {
  const { id, triggerAtMillis, hour, minute, repeatDaily, title, body, channelId, data } = alarm;
  const request = {
    id,
    triggerAtMillis: Number.isFinite(triggerAtMillis) ? triggerAtMillis : 0,
    hour: whole(hour),
    minute: whole(minute),
    repeatDaily: repeatDaily === true,
    title: title ?? '',
    body: body ?? '',
    channelId: channelId ?? '',
    useAlarmClock: false,
    dataJson: JSON.stringify(data ?? {}),
  };
  return (await ask('schedule', [request], null)) ?? null;
}

const done = async (operation: string, ...args: unknown[]): Promise<boolean> =>
  hasNativeAlarm && (await ask(operation, args, 'failed')) !== 'failed';

export const nativeCancel = (id: string): Promise<boolean> => done('cancel', id);
export const nativeCancelAll = (): Promise<boolean> => done('cancelAll');

export async function nativeGetScheduled(): Promise<Alarm[]> {
  const list = await ask<unknown>('getScheduled', [], []);
  return Array.isArray(list) ? list.filter(isRecord).map((alarm) => alarm as Alarm) : [];
}

/** Null without the module: then it isn't known, which is something else than "no". */
const able = async (operation: string): Promise<boolean | null> =>
  hasNativeAlarm ? Boolean(await ask(operation, [], false)) : null;

export const nativeCanScheduleExact = (): Promise<boolean | null> => able('canScheduleExact');
export const nativeIsIgnoringBattery = (): Promise<boolean | null> => able('isIgnoringBattery');

export const nativeDiagnostics = async (): Promise<AlarmDiagnostics | null> =>
  (await ask<AlarmDiagnostics | null>('diagnostics', [], null)) ?? null;

/** What the alarm that opened the app says about itself. */
export async function nativeGetInitialAlarmData(): Promise<Record<string, unknown> | null> {
  const text = await ask<unknown>('getInitialAlarmData', [], null);
  if (typeof text !== 'string' || !text) return null;
  return attempt(
    () => recordOr(JSON.parse(text)),
    () => null,
  );
}

/** Opens one of the phone's settings; false where the module can't. */
function opened(operation: string): boolean {
  try {
    if (typeof alarms?.[operation] !== 'function') return false;
    alarms[operation]();
    return true;
  } catch (error) {
    noteFailure(error);
    return false;
  }
}

export const nativeOpenExactAlarm = (): boolean => opened('openExactAlarmSettings');
export const nativeOpenBattery = (): boolean => opened('openBatterySettings');
export const nativeOpenNotifications = (): boolean => opened('openNotificationSettings');
export const nativeOpenFullScreen = (): boolean => opened('openFullScreenIntentSettings');
export const nativeOpenDnd = (): boolean => opened('openDndSettings');
export const nativeOpenAppSettings = (): boolean => opened('openAppSettings');
