import { onNoticeClick } from './notifications.web';

/** Only the page that has shown a notice hears of the click on it. */
export const onNotificationTap = async (listener: (response: unknown) => void): Promise<() => void> =>
  onNoticeClick(listener);
