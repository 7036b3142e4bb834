import { t } from '#/i18n/t';
import { requireNotifications } from '#/services/notifications/permission';
import { getNotifPrefs, setNotifPrefs } from '#/services/notifications/prefs';
import { chooseOption } from '#/services/optionSheet';
import { reminders } from './registry';

/**
 * To be called when the user switches a reminder on: asks for the permission and, where all notices were switched off,
 * offers to switch them on again. Answers whether reminders can come now.
 */
export async function allowReminders(reason?: string): Promise<boolean> {
  if (!(await requireNotifications(reason))) return false;
  if (!(await getNotifPrefs()).masterEnabled) {
    const isWelcome = await chooseOption({
      title: t('notifications.silent.title'),
      message: t('notifications.silent.message'),
      icon: 'notifications-off-outline',
      options: [{ label: t('notifications.silent.turnOn'), tone: 'primary', value: true }],
      cancelLabel: t('permissions.notifications.not_now'),
    });
    if (!isWelcome) return false;
    await setNotifPrefs({ masterEnabled: true });
  }
  await reminders.arm();
  return true;
}
