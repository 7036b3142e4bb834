/*
 * Reads the stored notification settings and the system permission, and gives a settings screen
 * the functions that change them. Most changes take the same path: the setting is stored, the
 * areas are made to report their reminders, and then the reminders are armed again from what is
 * stored. `allow`, `setMaster`, `setCategory` and `test` run inside `alone`, which shares one lock
 * and turns a failure into a toast. `setTime` and `setPrefs` call `change` directly, without that
 * lock.
 */
import { useEffect, useRef, useState } from 'react';
import { t } from '#/i18n/t';
import { watchAppPhase } from '#/platform/appState';
import { OPENS_SETTINGS } from '#/platform/notificationSettings';
import { REACHES_CLOSED_APP } from '#/platform/notifications';
import { getPermissionStatus, type PermissionStatus } from '#/services/notifications/delivery';
import { primeAndRequestNotifications, requireNotifications } from '#/services/notifications/permission';
import {
  type DailyCategory,
  type NotifCategory,
  type NotifPrefs,
  notifPrefs,
  setNotifPrefs,
} from '#/services/notifications/prefs';
import { cancelAll, sendTestNotification } from '#/services/notifications/schedule';
import { chooseOption } from '#/services/optionSheet';
import { budgetLogReminderId } from '#/services/reminders/budgetLog';
import type { ClockTime } from '#/services/reminders/registry';
import { reminders } from '#/services/reminders/registry';
import { selfCareWanted } from '#/services/reminders/selfCare';
import { showToast } from '#/services/toast';
import { useStored } from '#/storage/stored';
import { followOwnRecords } from './start';

const TEST_SECONDS = 60;

/**
 * The patch is stored before anything is armed, so that arming works with the new values. If
 * storing fails, the promise rejects and the old reminders stay as they are.
 */
async function change(patch: Partial<NotifPrefs>): Promise<void> {
  await setNotifPrefs(patch);
  // Soon after the start, no area has told its reminders yet, and none would be scheduled.
  await followOwnRecords();
  await reminders.arm();
}

/** The notification settings and the functions that change them. Changes are carried out one after the other. */
export function useNotices() {
  const prefs = useStored(notifPrefs);
  // Stored as text, so only the exact word 'true' counts. A missing value reads as not wanted.
  const isCared = useStored(selfCareWanted) === 'true';
  const [status, setStatus] = useState<PermissionStatus | null>(null);
  const [isBusy, setBusy] = useState(false);
  // A ref next to the state, because `isBusy` only changes with the next render. Two quick taps
  // within the same render would both still see false there, while the ref already blocks the
  // second.
  const running = useRef(false);

  // A change here must take effect at once, even if this is the first screen after the start.
  useEffect(() => void followOwnRecords(), []);
  // The permission can be changed in the system settings while the app is in the background, so it
  // is read again whenever the app becomes active.
  useEffect(() => {
    const look = () => void getPermissionStatus().then(setStatus);
    look();
    return watchAppPhase((phase) => phase === 'active' && look());
  }, []);

  // Runs one task at a time. A call that comes while another runs is dropped, not queued. The
  // error is caught here, so the two lines after it run after a failure too; otherwise the lock
  // would stay closed and the screen busy.
  async function alone(task: () => Promise<unknown>): Promise<void> {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    await task().catch((error) => {
      console.warn('Notifications could not be changed', error);
      showToast({ tone: 'error', message: t('notifications.failed') });
    });
    running.current = false;
    setBusy(false);
  }

  /** Asks for the permission if the user was never asked. If it was refused, explains how to allow it. */
  async function isAllowed(reason: string): Promise<boolean> {
    // Only 'undetermined' leads to the request; its answer is then turned into a status without
    // asking the system again. Example: undetermined, then a yes, gives 'granted' and true. With
    // 'denied' from the start nothing is requested, and the toast explains the way.
    let now = await getPermissionStatus();
    if (now === 'undetermined') now = (await primeAndRequestNotifications(reason)) ? 'granted' : 'denied';
    setStatus(now);
    if (now === 'granted') return true;
    const message = t(
      OPENS_SETTINGS ? 'notifications.permNeeded.message' : 'notifications.permNeeded.browser',
    );
    showToast({ tone: 'warn', title: t('notifications.permNeeded.title'), message });
    return false;
  }

  const allow = () =>
    alone(async () => {
      // The outcome isn't taken from this call: the status is read afresh, so the screen shows
      // what the system really holds.
      await requireNotifications(t('notifications.prime.all'));
      setStatus(await getPermissionStatus());
      await reminders.arm();
    });

  const setMaster = (on: boolean) =>
    alone(async () => {
      if (on) return change({ masterEnabled: true });
      // Switching off needs a confirmation. Closing the sheet without choosing gives no true
      // value, and nothing changes.
      const isSure = await chooseOption({
        title: t('notifications.master.disableTitle'),
        message: t('notifications.master.disableMessage'),
        icon: 'notifications-off-outline',
        options: [{ label: t('notifications.master.disableConfirm'), tone: 'destructive', value: true }],
      });
      if (!isSure) return;
      // The order counts: the setting is stored first so that `arm` finds it switched off, and
      // `arm` comes after `cancelAll` so that nothing it sets is cancelled again.
      await setNotifPrefs({ masterEnabled: false });
      await cancelAll();
      await reminders.arm();
    });

  // Expects to run inside `alone`, which catches the error thrown at the end and shows it to the
  // user.
  async function switchOn(category: NotifCategory): Promise<void> {
    const reason =
      category === 'budgetLogDaily' ? 'notifications.budgetLog.prime' : 'notifications.prime.all';
    if (!(await isAllowed(t(reason)))) return;
    // Set before `change`, which arms the reminders and would otherwise still find self-care
    // unwanted.
    if (category === 'selfcareDaily') await selfCareWanted.set('true');
    await change({ [category]: true });
    // After arming, a stored id is the proof that this reminder was scheduled. Without one the
    // switch goes back to off, so that it doesn't promise a reminder that won't come.
    if (category === 'budgetLogDaily' && !(await budgetLogReminderId.get())) {
      await setNotifPrefs({ budgetLogDaily: false });
      throw new Error('The reminder got no place');
    }
  }

  const setCategory = (category: NotifCategory, on: boolean) =>
    alone(async () => {
      // With the master switch off, a category can't be switched on, but it can still be switched
      // off.
      if (on && !prefs.masterEnabled) {
        const [title, message] = [
          t('notifications.budgetLog.masterOffTitle'),
          t('notifications.budgetLog.masterOffMessage'),
        ];
        return showToast({ tone: 'warn', title, message });
      }
      if (on) return switchOn(category);
      // The reminder for self-care has its own setting, so its category stays on.
      if (category !== 'selfcareDaily') return change({ [category]: false });
      await selfCareWanted.set('false');
      await reminders.arm();
    });

  // The keys are built from the category: 20:30 for a category X is stored as XHour 20 and XMinute
  // 30, in one patch, so that hour and minute never get separated.
  const setTime = (category: DailyCategory, { hour, minute }: ClockTime) =>
    change({ [`${category}Hour`]: hour, [`${category}Minute`]: minute });

  const test = () =>
    alone(async () => {
      if (!(await isAllowed(t('notifications.prime.test')))) return;
      const isSent = await sendTestNotification(TEST_SECONDS);
      const sent = {
        title: t('notifDiag.testLockTitle'),
        message: t(REACHES_CLOSED_APP ? 'notifDiag.testLockBody' : 'notifDiag.testOpenBody'),
      };
      const failed = {
        title: t('notifications.testFailed.title'),
        message: t('notifications.testFailed.message'),
      };
      showToast(isSent ? { tone: 'success', ...sent } : { tone: 'error', ...failed });
    });

  // Self-care needs both its category and its own setting: with the category on and the setting
  // 'false', the switch shows off. The master switch isn't considered here.
  const isOn = (category: NotifCategory): boolean =>
    prefs[category] && (category !== 'selfcareDaily' || isCared);

  return { prefs, status, isBusy, isOn, allow, setMaster, setCategory, setTime, setPrefs: change, test };
}

export type Notices = ReturnType<typeof useNotices>;
