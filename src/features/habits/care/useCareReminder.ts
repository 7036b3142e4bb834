import { t } from '#/i18n/t';
import { dailyTime, isCategoryEnabled, notifPrefs, setNotifPrefs } from '#/services/notifications/prefs';
import { type ClockTime, reminders } from '#/services/reminders/registry';
import { selfCareWanted } from '#/services/reminders/selfCare';
import { showToast } from '#/services/toast';
import { useStored } from '#/storage/stored';
import { useOnce } from '#/ui/secondTap';
import { useCanRemind } from '#/ui/useCanRemind';

/** The daily reminder of the care routine. The notification settings change the same time. */
export function useCareReminder() {
  const prefs = useStored(notifPrefs);
  const isWanted = useStored(selfCareWanted) === 'true';
  const { canRemind, allow } = useCanRemind();
  const { once, busy } = useOnce();

  async function change(on: boolean) {
    if (on && !(await allow(t('selfCare.reminder.primeReason')))) return;
    if (on && !(await isCategoryEnabled('selfcareDaily'))) {
      const [title, message] = [
        t('selfCare.reminder.categoryOffTitle'),
        t('selfCare.reminder.categoryOffMessage'),
      ];
      return showToast({ tone: 'warn', title, message });
    }
    await selfCareWanted.set(String(on));
    await reminders.arm();
  }

  async function setTime({ hour, minute }: ClockTime) {
    await setNotifPrefs({ selfcareDailyHour: hour, selfcareDailyMinute: minute });
    await reminders.arm();
  }

  return {
    isOn: isWanted && canRemind && prefs.selfcareDaily,
    busy,
    time: dailyTime(prefs, 'selfcareDaily'),
    setOn: (on: boolean) => once(() => change(on)),
    setTime,
  };
}
