import { t } from '#/i18n/t';
import { OPENS_SETTINGS } from '#/platform/notificationSettings';
import { chooseOption } from '#/services/optionSheet';
import { createFlag } from '#/storage/stored';
import { canStillAsk, getPermissionStatus, openAppSettings, requestPermission } from './delivery';

export { openAppSettings };

/** Whether the user was ever asked, wherever in the app that was. */
export const wereNoticesAsked = createFlag('@gavro:agenda_notices_asked');

/**
 * The system asks once and never again, so the user first hears why. Answers whether notifications are allowed;
 * a sheet that is closed, or that another one takes the place of, is a "not now".
 */
export async function primeAndRequestNotifications(reason?: string): Promise<boolean> {
  if ((await getPermissionStatus()) === 'granted') return true;
  // Where the system won't ask any more, there is no use in explaining the question.
  if (!(await canStillAsk())) return false;
  await wereNoticesAsked.set(true);
  const isWelcome = await chooseOption({
    title: t('permissions.notifications.title'),
    message: t('permissions.notifications.message', {
      reason: reason?.trim() || t('permissions.notifications.default_reason'),
    }),
    icon: 'notifications-outline',
    options: [{ label: t('permissions.notifications.allow'), tone: 'primary', value: true }],
    cancelLabel: t('permissions.notifications.not_now'),
  });
  return isWelcome === true && requestPermission();
}

/** The same for features that don't work without notifications: where they stay blocked, it offers the settings. */
export async function requireNotifications(reason?: string): Promise<boolean> {
  if (await primeAndRequestNotifications(reason)) return true;
  if ((await getPermissionStatus()) === 'granted') return true;
  const goes = await chooseOption({
    title: t('permissions.notifications.blockedTitle'),
    message: t(
      OPENS_SETTINGS
        ? 'permissions.notifications.blockedMessage'
        : 'permissions.notifications.blockedInBrowser',
    ),
    icon: 'notifications-off-outline',
    options: OPENS_SETTINGS
      ? [{ label: t('permissions.notifications.openSettings'), tone: 'primary', value: true }]
      : [],
    cancelLabel: t('permissions.notifications.not_now'),
  });
  if (goes) void openAppSettings();
  return false;
}
