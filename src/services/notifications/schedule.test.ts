import 'fake-indexeddb/auto';
import { beforeEach, describe, expect, test, vi } from 'vitest';

/** The alarm clock of a phone, as the native module offers it. */
const alarms = {
  list: [] as { id: string; dataJson: string; [field: string]: unknown }[],
  schedule: vi.fn(async (request: (typeof alarms.list)[number]) => {
    alarms.list.push(request);
    return true;
  }),
  getScheduled: async () => alarms.list,
  cancel: async (id: string) => {
    alarms.list = alarms.list.filter((alarm) => alarm.id !== id);
  },
  cancelAll: async () => {
    alarms.list = [];
  },
  diagnostics: async () => ({ canScheduleExact: false, ignoringBattery: true, manufacturer: 'samsung' }),
  getInitialAlarmData: async () => '{"kind":"daily-coach"',
  openBatterySettings: vi.fn(),
};

const battery = vi.hoisted(() => ({ mayPutAppToSleep: async () => false }));
vi.mock('#/platform/battery', () => ({ mayPutAppToSleep: () => battery.mayPutAppToSleep() }));

const NOW = new Date('2026-05-12T08:00:00');

/** The app as it starts on a phone with the alarm module, or without. */
async function start({ native = false } = {}) {
  vi.resetModules();
  const { NativeModules } = await import('react-native');
  NativeModules.GavroAlarm = native ? alarms : undefined;
  const schedule = await import('./schedule');
  await schedule.cancelAll();
  const { setNotifPrefs } = await import('./prefs');
  await setNotifPrefs({ masterEnabled: true });
  return {
    ...schedule,
    setNotifPrefs,
    ...(await import('./delivery')),
    phone: await import('#/platform/alarm'),
  };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: NOW });
  vi.stubGlobal('Notification', { permission: 'granted' });
  alarms.list = [];
});

const later = new Date('2026-05-12T10:00:00');
const dose = { title: 'a', body: 'bc', data: { kind: 'med', medId: '7' } };

test('the same notice at the same time has the same id, and is there once', async () => {
  const { scheduleAt, scheduleDaily, scheduleDailyAlarm, listScheduled } = await start();
  const ids = [
    await scheduleAt(later, { title: 'abc' }),
    await scheduleAt(later, { title: 'abc' }),
    await scheduleDaily(8, 5, dose),
    await scheduleDailyAlarm(20, 0, { data: { kind: 'petMed' } }),
  ];
  expect(ids).toEqual([
    `nat:reminder:${later.getTime()}:3772q3`,
    `nat:reminder:${later.getTime()}:3772q3`,
    'nat:med:8-5:3772q3',
    'nat:coach:20-0:45h',
  ]);
  expect(await listScheduled()).toMatchObject(ids.slice(1).map((id) => ({ id, native: false })));
});

test('a time in the past is shown in two seconds, and an invalid date throws', async () => {
  const { scheduleAt, scheduleDaily, listScheduled } = await start();
  const id = await scheduleAt(new Date('2026-05-12T07:00:00'), { title: 'a' });
  expect(id).not.toContain('nat:');
  expect(await listScheduled()).toMatchObject([{ id, trigger: { seconds: 2 } }]);
  await expect(scheduleAt(new Date('x'), {})).rejects.toThrow('scheduleAt: invalid Date');
  await expect(scheduleDaily(24, 0, {})).rejects.toThrow('scheduleDaily: hour 0-23');
  await expect(scheduleDaily(7, 7.5, {})).rejects.toThrow('scheduleDaily: minute 0-59');
});

test('switched off, nothing is scheduled but what the user asks for at this moment', async () => {
  const { scheduleAt, scheduleDaily, sendTestNotification, setNotifPrefs, getScheduledCount } = await start();
  await setNotifPrefs({ masterEnabled: false });
  expect([await scheduleAt(later, dose), await scheduleDaily(8, 5, dose)]).toEqual([null, null]);
  expect(await sendTestNotification(0)).toBeTruthy();
  expect(await getScheduledCount()).toBe(1);
});

test('a wellness notice waits for the morning, unless the user has picked a time at night', async () => {
  const { scheduleDaily, scheduleAt, cancel } = await start();
  const nudge = (userChosen: boolean) => ({ data: { kind: 'wellness-nudge', userChosen } });
  expect(await scheduleDaily(23, 0, nudge(false))).toBe('nat:wellness-nudge:7-0:45h');
  const own = await scheduleDaily(23, 0, nudge(true));
  expect(own).toBe('nat:wellness-nudge:23-0:45h');
  expect(await scheduleAt(later, nudge(false))).toBeNull();
  await cancel(own);
  expect(await scheduleAt(new Date('2026-05-15T10:00:00'), nudge(false))).toBeTruthy();
});

describe('with the alarm module', () => {
  test('a dose is an exact alarm, and is cancelled as one', async () => {
    const { scheduleDaily, scheduleAt, cancel, listScheduled } = await start({ native: true });
    const id = await scheduleDaily(7, 30, dose);
    expect(alarms.list).toEqual([
      {
        id,
        triggerAtMillis: new Date('2026-05-13T07:30').getTime(),
        hour: 7,
        minute: 30,
        repeatDaily: true,
        title: 'a',
        body: 'bc',
        channelId: 'meds-v2',
        useAlarmClock: false,
        dataJson: '{"kind":"med","medId":"7"}',
      },
    ]);
    await scheduleAt(later, {});
    expect(alarms.list[1]).toMatchObject({ hour: 0, repeatDaily: false, dataJson: '{}' });
    expect(await listScheduled()).toMatchObject([
      { id, native: true, trigger: { hour: 7 } },
      { native: true },
    ]);
    await cancel(id);
    expect(alarms.list).toHaveLength(1);
  });

  test('an alarm that the phone refuses becomes a notification', async () => {
    const { scheduleAt, listScheduled } = await start({ native: true });
    alarms.schedule.mockRejectedValueOnce(new Error('No'));
    expect(await scheduleAt(later, dose)).toMatch(/^nat:med/);
    expect(await listScheduled()).toMatchObject([{ native: false }]);
  });

  test('it says what holds reminders back, and opens the setting', async () => {
    const { getDiagnostics, openBatterySettings, phone } = await start({ native: true });
    expect(await getDiagnostics()).toMatchObject({ canScheduleExact: false, manufacturer: 'samsung' });
    expect(await openBatterySettings()).toBe(true);
    expect([phone.nativeOpenDnd(), await phone.nativeGetInitialAlarmData()]).toEqual([false, null]);
  });
});

test('without it exact alarms count as allowed, and the phone is asked whether it puts the app to sleep', async () => {
  const { getDiagnostics, canScheduleExact, deliveryNeedsHelp } = await start();
  expect(await canScheduleExact()).toBe(true);
  expect(await getDiagnostics()).toMatchObject({
    canScheduleExact: true,
    ignoringBattery: true,
    native: false,
  });
  expect(await deliveryNeedsHelp()).toBe(false);
  battery.mayPutAppToSleep = async () => true;
  expect(await getDiagnostics()).toMatchObject({ ignoringBattery: false });
  expect(await deliveryNeedsHelp()).toBe(true);
});
